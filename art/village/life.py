"""What the tribe's folk do on their land: campfires, gardens, stalls and boats, drawn with a building's tools."""
from drawing import at
from shapes import disc, ring, star


class Life:
    """Each scene stands with its foot at 0,0 and is about 300 wide."""

    def __init__(self, pen):
        self.pen = pen

    def shadow(self, half):
        return f'<ellipse cx="5" cy="5" rx="{half}" ry="{half * .17:.0f}" fill="#1E1040" opacity=".26"/>'

    def villager(self, x=0, y=0, size=.46, turn=0):
        return at(x, y, self.shadow(62) + self.pen.figure(1), size, turn)

    def log(self, x, y):
        return at(x, y, self.pen.tube("M-40,0L40,0", "wood", 20) + self.pen.dots("40,0", "wood+", 13))

    def campfire(self):
        pen = self.pen
        flame = [("shape", "glow", "M0,8C-44,2 -34,-36 -14,-52C-14,-36 -4,-34 2,-78C14,-56 42,-36 34,-8Q24,8 0,8Z"),
                 ("patch", "#FFF3A8", "M0,2C-20,-2 -14,-20 0,-36C12,-20 20,-4 0,2Z")]
        art = pen.halo(0, -30, 130, "#FFD870", .7) + self.villager(-98, -18) + self.villager(98, -22)
        for i in range(7):
            art += pen.shape(disc((-42, -28, -2, 26, 42, 18, -16)[i], (6, 16, 20, 17, 6, 18, 20)[i], 12, 9), "stone", small=True, edge=7)
        return art + pen.tube("M-26,10L22,-4M26,10L-22,-4", "wood", 11) + pen.parts(flame, small=True) + self.log(-96, 26) + self.log(100, 24)

    def garden(self):
        pen = self.pen
        art = self.shadow(150) + pen.shape("M-144,0C-148,-44 -130,-56 -100,-58Q0,-66 100,-58C130,-56 148,-44 144,0Q0,20 -144,0Z", "earth", edge=9)
        for y, row in ((-40, (-84, -28, 30, 86)), (-8, (-104, -40, 28, 96))):
            art += pen.line(f"M-118,{y + 4}Q0,{y + 12} 118,{y + 4}", "earth-", 12, .7)
            art += "".join(pen.plant(x, y, .9) for x in row)
        art += self.villager(176, -8, .46)
        return art + at(-168, 4, pen.tube("M0,0L0,-54", "wood", 9) + pen.shape("M-34,-88Q0,-94 34,-88L32,-48Q0,-44 -34,-48Z", "wood", small=True)
                        + pen.mark(0, -68, .95, "cream", 6), 1, -4)

    def cart(self):
        pen = self.pen
        art = self.shadow(110) + pen.tube("M-78,-30L-78,-136M78,-30L78,-136", "wood", 9)
        awning = "".join(f'<path d="M{x},-150h30l4,38q-19,18 -38,0z" fill="{pen.colour("cream" if i % 2 else "second")}"/>'
                         for i, x in enumerate(range(-105, 105, 30)))
        for i, x in enumerate((-54, -27, 0, 27, 54)):
            art += pen.shape(disc(x, -66 - 8 * (i % 2), 16), ("bloom", "gold", "roof")[i % 3], small=True, edge=7)
        art += pen.shape("M-98,-62Q0,-56 98,-62L86,-20Q0,-14 -86,-20Z", "wood", pen.mark(0, -40, 1, "cream", 6))
        for x in (-56, 56):
            art += pen.shape(disc(x, -14, 25), "trim", small=True) + pen.shape(disc(x, -14, 9), "gold", small=True, edge=6)
        art += pen.shape("M-90,-152Q0,-160 90,-152L108,-114Q90,-96 72,-113Q54,-96 36,-113Q18,-96 0,-113Q-18,-96 -36,-113Q-54,-96 -72,-113Q-90,-96 -108,-114Z",
                         "second", awning, small=True)
        return self.villager(146, -6, .48) + art

    def hut(self):
        """A playhouse below the tribe's own roof."""
        pen = self.pen
        house = self.shadow(74) + pen.house(0, 96, 50, 76, pen.door(0, 42, 34), "second")
        line = pen.tube("M150,0L150,-96", "wood", 8) + pen.bunting(48, -64, 150, -88, 22)
        ball = pen.shape(disc(112, 14, 17), "trim", pen.line("M94,14Q112,4 130,14", "cream", 8), small=True)
        return at(-40, 0, house + line, 1.15) + self.villager(60, 14, .42) + ball

    def picnic(self):
        pen = self.pen
        checks = pen.line("M-70,-60L-92,8M-20,-62L-28,14M30,-62L36,14M78,-60L98,8M-140,-40L140,-40M-150,-14L150,-14", "cream", 10, .8)
        art = pen.shape("M-118,-56Q0,-66 118,-56L146,4Q0,20 -146,4Z", "roof", checks, edge=8)
        art += pen.shape("M-30,-46Q0,-40 30,-46L24,-12Q0,-6 -24,-12Z", "wood", small=True) + pen.tube("M-26,-46Q0,-88 26,-46", "wood", 6)
        art += "".join(pen.shape(disc(x, y, 10), c, small=True, edge=6) for x, y, c in ((-12, -50, "bloom"), (8, -52, "gold"), (56, -6, "second")))
        return art + self.villager(-92, -20, .45) + self.villager(88, -24, .45)

    def boat(self):
        pen = self.pen
        art = pen.tube("M34,-20L34,-150", "wood", 8)
        art += pen.shape("M42,-146C92,-130 108,-92 106,-58Q70,-48 42,-56Z", "roof", pen.mark(66, -88, 1, "cream", 6), small=True)
        art += at(-36, -14, pen.figure(.5))
        art += pen.shape("M-112,-40Q0,-20 112,-40C108,-4 84,16 50,16L-50,16C-84,16 -108,-4 -112,-40Z", "wood",
                         pen.line("M-110,-22Q0,-2 110,-22", "trim", 9))
        return art + pen.line("M-128,16q18,-12 36,0t36,0t36,0t36,0t36,0t36,0t36,0", "white", 7, .9)

    def raft(self):
        """A bather in a swimming ring."""
        pen = self.pen
        stripes = "".join(pen.line(f"M{x},-28L{x * 1.2:.0f},20", "cream", 15) for x in (-52, -18, 18, 52))
        art = at(0, -36, pen.head(0, -30, .62))
        art += pen.shape("M-76,-8C-76,-34 -40,-28 0,-28S76,-34 76,-8C76,20 40,26 0,26S-76,20 -76,-8Z", "second", stripes)
        return art + pen.line("M-104,24q17,-12 34,0t34,0t34,0t34,0t34,0t34,0", "white", 7, .9)

    def balloon(self):
        """In the sky: its foot is the basket."""
        pen = self.pen
        art = pen.line("M-22,-26L-46,-84M22,-26L46,-84", "rope=", 5)
        art += pen.shape("M-20,-30Q0,-26 20,-30L16,0Q0,4 -16,0Z", "wood", small=True)
        stripes = (pen.parts([("patch", "second", "M-26,-70Q-44,-150 0,-206Q44,-150 26,-70Z")]) + pen.line("M-64,-100Q0,-76 64,-100", "gold", 9))
        return art + pen.shape("M-30,-70C-60,-86 -84,-118 -84,-146C-84,-186 -44,-210 0,-210S84,-186 84,-146C84,-118 60,-86 30,-70Q0,-62 -30,-70Z",
                               "roof", stripes) + at(0, -140, pen.mark(0, 0, 1.5, "cream", 6))
