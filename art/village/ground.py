#!/usr/bin/env python3
"""Draws the land on which a tribe's village stands. For a look at one:  ground.py LAYER TRIBE > land.svg

LAYER  far: sky and mountains, moves at a third of the land's speed, painted softly; balloon: what flies there, sharp, not at
       night; near: the land itself with the path from plot to plot
TRIBE  0 to 26. The land is as wide as TribesData.xml says, with 180 more on both sides, and 2400 high, from -240."""
import math
import random
import sys

sys.dont_write_bytecode = True  # the pictures' folder stays clean

from building import THEMES, Building
from drawing import Picture, at, blend
from life import Life
from shapes import CROWNS, PLANTS

PEAKS = {  # x and height of the far mountains, repeated, and how pointed they are
    "round": ([(0, 250), (130, 120), (270, 290), (420, 170), (560, 300)], .5),
    "table": ([(0, 280), (44, 214), (96, 210), (126, 146), (262, 150), (300, 236), (372, 240), (420, 286), (470, 206),
               (540, 210), (590, 290)], .5),
    "steep": ([(0, 300), (120, 30), (250, 280), (390, 90), (540, 310)], .36),
    "cloud": ([(0, 240), (90, 150), (180, 230), (300, 110), (420, 230), (500, 180), (580, 250)], .5)}


def ridge(points, bottom, swell=.5):
    path = f"M{points[0][0]},{bottom}L{points[0][0]},{points[0][1]}"
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        reach = (x1 - x0) * swell
        path += f"C{x0 + reach:.0f},{y0} {x1 - reach:.0f},{y1} {x1},{y1}"
    return path + f"L{points[-1][0]},{bottom}Z"


def through(points):
    """A smooth way through the points."""
    path = f"M{points[0][0]},{points[0][1]}"
    for i in range(len(points) - 1):
        before, a, b, after = points[max(i - 1, 0)], points[i], points[i + 1], points[min(i + 2, len(points) - 1)]
        path += (f"C{a[0] + (b[0] - before[0]) / 5:.0f},{a[1] + (b[1] - before[1]) / 5:.0f} "
                 f"{b[0] - (after[0] - a[0]) / 5:.0f},{b[1] - (after[1] - a[1]) / 5:.0f} {b[0]},{b[1]}")
    return path


class Land(Picture):
    def __init__(self, tribe):
        self.theme = THEMES[tribe]
        self.land = self.theme["land"]
        super().__init__({**self.theme["colours"], **{name: c for name, c in self.land.items() if c.startswith("#")}})
        self.left, self.width = -180, self.theme["width"] + 360
        self.right = self.left + self.width
        self.chance = random.Random(tribe)
        self.dark = "light" in self.land
        pen = Building("statue", tribe, 4)
        pen.defs, pen.filters, pen.count = self.defs, self.filters, 10000  # both draw into one picture
        self.life = Life(pen)

    def fill(self, path, *colours):
        return f'<path d="{path}" fill="{self.shade(list(colours), "0")}"/>'

    def far(self):
        l = self.land
        art = f'<rect x="{self.left}" y="-240" width="{self.width}" height="1100" fill="{self.shade([l["sky"], blend(l["sky"], l["glow"], .35), l["glow"]], "0")}"/>'
        x, y = self.left + self.width * (.3 if self.dark else .22), 150
        art += self.halo(x, y, 420, "#FFF8D0", .95)
        if self.dark:
            for _ in range(70):
                art += f'<circle cx="{self.chance.randint(self.left, self.right)}" cy="{self.chance.randint(-230, 420)}" r="{self.chance.uniform(2, 5):.1f}" fill="#FFF9E0" opacity="{self.chance.uniform(.5, 1):.2f}"/>'
            art += (f'<circle cx="{x}" cy="{y}" r="64" fill="#FFF6D8"/>'
                + self.line(f"M{x - 30},{y - 4}q9,9 18,0M{x + 12},{y - 4}q9,9 18,0M{x - 8},{y + 18}q8,8 16,0", "#C9A45A", 5))
        cloud = "M-120,30C-150,30 -150,-8 -116,-8C-112,-40 -66,-46 -52,-22C-40,-64 32,-66 42,-20C62,-40 102,-24 98,2C130,0 136,30 108,30Z"
        white = self.shade(["#FFFFFF", blend("#FFFFFF", l["glow"], .7)], "0")
        for i, cx in enumerate(range(self.left + 120, self.right, 330)):
            art += f'<path transform="translate({cx} {(60, 250, -90)[i % 3]}) scale({(.95, .6, .8)[i % 3]})" d="{cloud}" fill="{white}" opacity="{.45 if self.dark else .85}"/>'
        points, swell = PEAKS[l["peaks"]]
        for i, (tone, y, size) in enumerate(((blend(l["far"], l["glow"], .22), 250, 1.6), (l["far"], 440, 1.1))):
            span = points[-1][0] * size
            row = [(round(self.left - 260 * i + px * size + span * k), round(y + py * size))
                for k in range(int(self.width / span) + 3) for px, py in points[:-1]]
            art += self.fill(ridge(row, 1000, swell), tone, blend(tone, l["glow"], .75))
            if l["water"] == "falls" and i:
                for fx in range(self.left + 330, self.right, 470):
                    art += self.fill(f"M{fx - 120},1000Q{fx - 104},520 {fx - 84},430Q{fx - 70},384 {fx - 20},392Q{fx + 40},372 {fx + 80},396Q{fx + 112},420 {fx + 116},500Q{fx + 136},700 {fx + 150},1000Z",
                        blend(l["hill"], l["glow"], .3), l["hill"])
                    art += (f'<path d="M{fx - 26},398q28,-14 56,0L{fx + 40},1000H{fx - 36}Z" fill="#F0FFFF" opacity=".92"/>'
                        + self.line(f"M{fx - 10},430v120M{fx + 8},470v140M{fx + 20},420v90", "#9ADCEC", 5))
            if l["peaks"] == "steep" and self.theme["id"] > 19 and not i:  # snow
                for px, py in row:
                    if py < y + 110:
                        art += f'<path d="M{px - 34},{py + 48}Q{px - 14},{py + 2} {px},{py}Q{px + 14},{py + 2} {px + 34},{py + 48}q-12,14 -22,0q-12,16 -24,2q-12,12 -22,-2Z" fill="#fff" opacity=".85"/>'
        return art

    def balloon(self):
        tribe = self.theme["id"]
        x = 548 if self.width < 1500 or tribe % 2 else 1070
        return at(x, (440, 380, 460)[tribe % 3], self.life.balloon(), (.8, .62, .9)[tribe % 3])

    def tree(self, x, y, size):
        crown = self.theme["crown"]
        trunk = "" if crown in ("cactus", "coral", "crystal") else self.tube("M0,0L0,-56",
            {"cap": "cream", "cloud": "#A88AC0"}.get(crown, "wood"), 22)
        return at(x, y, f'<ellipse cx="8" cy="4" rx="76" ry="15" fill="#1E1040" opacity=".25"/>' + trunk
            + at(0, -48 if trunk else 0, self.parts(CROWNS[crown])), size)

    def rock(self, x, y, size):
        return at(x, y, '<ellipse cx="6" cy="4" rx="66" ry="13" fill="#1E1040" opacity=".25"/>'
            + self.shape("M-58,2C-70,-30 -40,-48 -20,-44C-8,-70 34,-66 36,-38C62,-36 66,-8 54,2Q0,14 -58,2Z", "stone")
                  + self.shape("M-50,-26C-46,-46 -26,-48 -20,-44C-8,-70 34,-66 36,-38Q22,-28 10,-36Q-6,-22 -20,-32Q-34,-20 -50,-26Z",
                  "leaf", small=True, edge=6), size)

    def water(self):
        kind, left, right, w = self.land["water"], self.left, self.right, self.width
        colours = {"lava": ("#FFE27A", "#FF8F2C", "#D8402C"), "ice": ("#FFFFFF", "#BCE6FA", "#8CC4EE")}.get(kind,
            ("#B8F4F4", "#54C4E8", "#2A8CD0"))
        shore = self.colour("path" if kind != "ice" else "white")
        if kind in ("none", "sky"):
            return ""
        if kind == "pond" or kind == "ice":
            art = ""
            for x, y, r in ((left + w * .2, 1690, 250), (left + w * .78, 1770, 280)):
                path = f"M{x - r:.0f},{y}C{x - r:.0f},{y - 70} {x - r * .4:.0f},{y - 66} {x:.0f},{y - 78}S{x + r:.0f},{y - 60} {x + r:.0f},{y}S{x + r * .4:.0f},{y + 74} {x:.0f},{y + 70}S{x - r:.0f},{y + 66} {x - r:.0f},{y}Z"
                art += (f'<path d="{path}" fill="{shore}" stroke="{shore}" stroke-width="30" stroke-linejoin="round"/><path d="{path}" fill="{self.colour("path-")}" transform="translate(0 -7)"/>'
                    + self.fill(path, *colours))
                art += self.line(f"M{x - r * .6:.0f},{y - 12}q16,-12 32,0t32,0M{x + r * .1:.0f},{y + 26}q16,-12 32,0t32,0M{x + r * .2:.0f},{y - 36}q14,-10 28,0",
                    "white", 7, .8)
                if self.theme["plant"] == "lily" or kind == "pond":
                    art += (at(x + r * .5, y + 6, self.parts(PLANTS["lily"]), 1.3)
                        + at(x - r * .3, y + 34, self.parts(PLANTS["lily"]), 1.1))
            return art
        top = 1620 if kind == "sea" else 1660
        deep = {"sea": 2200, "river": 1850, "stream": 1760, "falls": 1800, "lava": 1780}[kind]
        waves = lambda y, lift: [(x, y + (lift if i % 2 else 0)) for i, x in enumerate(range(left - 20, right + 220, 200))]
        bank = waves(top, 34)
        path = through(bank) + "L" + through([(x, y - top + deep) for x, y in reversed(bank)])[1:] + "Z"
        art = (f'<path d="{path}" fill="{shore}" stroke="{shore}" stroke-width="56" stroke-linejoin="round"/>'
            + self.fill(path, *colours))
        art += f'<path d="{through(bank)}" fill="none" stroke="#fff" stroke-width="12" opacity=".85" stroke-linecap="round"/>'
        for i, x in enumerate(range(left + 60, right, 170)):
            art += self.line(f"M{x},{top + 66 + (i * 53) % max(deep - top - 80, 40)}q16,-12 32,0t32,0", "white"
                if kind != "lava" else "gold+", 7, .7)
        return art

    def bridge(self, x):
        top = 1650 if self.land["water"] == "river" else 1640
        long = {"river": 250, "falls": 200, "lava": 190}.get(self.land["water"], 170)
        art = f'<path d="M{x - 62},{top + 8}h124v{long}h-124Z" fill="#1E1040" opacity=".3"/>'
        for y in range(top, top + long, 26):
            art += self.shape(f"M{x - 66},{y}Q{x},{y - 8} {x + 66},{y}L{x + 66},{y + 19}Q{x},{y + 11} {x - 66},{y + 19}Z",
                "wood", small=True, edge=7)
        for side in (-1, 1):
            rail = f"M{x + side * 72},{top - 8}" + f"Q{x + side * 84},{top + long / 2} {x + side * 72},{top + long + 4}"
            art += self.tube(rail.replace(f"{top - 8}", f"{top - 40}").replace(f"{top + long + 4}", f"{top + long - 28}"),
                "rope", 7, edge=8)
            art += self.tube(f"M{x + side * 72},{top - 52}L{x + side * 72},{top + 8}M{x + side * 72},{top + long - 40}L{x + side * 72},{top + long + 18}", "wood", 14)
        return art

    def scenes(self):
        """Where the folk are busy: y, x, what they do, size. Neighbouring tribes do different things.
        The middle below is the shaman's."""
        water, wide, tribe = self.land["water"], self.width > 1500, self.theme["id"]
        busy = ["campfire", "garden", "cart", "hut", "picnic"]
        what = lambda n: busy[(tribe + n) % 5]
        made = []
        if len(self.theme["buildings"]) == 5:
            made += [(1452, 152, what(0), .84), (1462, 1466, what(2), .84), (1136, 812, "villager", .9)]
        if water == "none":
            made += [(1690, 460, what(1), .95), (1716, 1115, what(3), .95), (1696, 1465, what(4), .95)]
        elif water == "pond":
            made += [(1672, 236, "raft", .68)]
        elif water == "ice":
            made += [(1690, 250, "villager", 1)]
        elif water in ("stream", "river", "falls", "sea"):
            deep = {"stream": 1728, "river": 1766, "falls": 1756, "sea": 1760}[water]
            made += [(deep, 226, "boat", .8 if water == "stream" else .95)]
            made += [(deep - 6, 1280 if wide else 880, "raft", .7 if water == "stream" else .85)]
        return made

    def near(self):
        l, left, right = self.land, self.left, self.right
        wave = lambda y, lift, step, shift=0: [(x, y + (lift if i % 2 else 0)) for i,
            x in enumerate(range(left - 40 - shift, right + step + 40, step))]
        light, deep = self.colour("ground+"), self.colour("ground-")
        art = self.fill(ridge(wave(650, 60, 330), 1100), l["hill"], blend(l["hill"], l["ground"], .6))
        near = dict(self.palette)
        haze = .3 if self.theme["crown"] in ("coral", "cactus", "cap") else .6  # these would turn grey
        self.palette.update(leaf=blend(near["leaf"], l["hill"], haze), wood=blend(near["wood"], l["hill"], .4))
        trees = "".join(self.tree(x + self.chance.randint(-24, 24), 690 + self.chance.randint(0, 26), .46 + .12 * (i % 3))
            for i, x in enumerate(range(left + 20, right, 128)))
        self.palette = near
        art += f'<g opacity=".62">{trees}</g>'
        art += self.fill(ridge(wave(724, 34, 400, 120), 2200), blend(l["ground"], light, .35), l["ground"], l["ground"], deep)
        self.defs["step"] = "step", f'<linearGradient id="step" x1="0" y1="0" x2="0" y2="1"><stop stop-color="{light}" stop-opacity=".6"/><stop offset="1" stop-color="{light}" stop-opacity="0"/></linearGradient>'
        for y in (1080, 1560):  # soft steps in the land
            art += f'<path d="{ridge(wave(y, 54, 380, 200), y + 330)}" fill="url(#step)"/>'
        places = [tuple(b["at"]) for b in self.theme["buildings"]]
        road = [(x, 1132 + (26 if i % 2 else -22)) for i, x in enumerate(range(left - 60, right + 260, 260))]
        way = through(road)
        for x, y in places:
            way += f"M{x},{y + 30}C{x},{y + 120} {x + 60},{y + 130} {x + 80},1106" if y < 1100 else f"M{x},{y}C{x},{y - 130} {x - 50},{y - 150} {x - 70},1160"
        crossing = self.theme["width"] // 2 + (0 if len(places) != 5 else -6)
        bridge = l["water"] in ("stream", "river", "falls", "lava")
        if bridge:
            way += f"M{crossing},1162C{crossing + 30},1300 {crossing - 20},1500 {crossing},2220"
        clear = "".join(f"M{x - 236},{y + 16}a236,62 0 1 0 472,0a236,62 0 1 0 -472,0Z" for x, y in places)
        dark, sand, pale = blend(l["path"], self.colour("path-"), .45), l["path"], self.colour("path+")
        art += self.water()
        if l["water"] == "sky":
            art += self.sky_edge()
        for colour, drop, width in ((deep, 13, 92), (dark, 8, 82), (sand, 0, 78)):
            art += f'<g transform="translate(0 {drop})"><path d="{way}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/><path d="{clear}" fill="{colour}" stroke="{colour}" stroke-width="{width - 78}"/></g>'
        art += f'<path d="{way}" fill="none" stroke="{pale}" stroke-width="36" opacity=".4" stroke-linecap="round"/>'
        if bridge:
            art += self.bridge(crossing)
        # what grows and lies about, away from the path and the houses
        free = lambda x, y, room: (all(abs(x - px) > 230 + room or abs(y - 10 - py) > 76 + room * .5 for px,
            py in places) and abs(y - 1140) > 66 + room
                                   and not (bridge and y > 1100 and abs(x - crossing) < 90 + room)
                                   and all(not min(py, 1140) < y < max(py,
                                   1140) or abs(x - px - (40 if py < 1100 else -40)) > 110 + room for px, py in places))
        wet = (1590, 2200) if l["water"] in ("sea", "river", "stream", "falls", "lava", "sky") else (1590,
            1860) if l["water"] != "none" else (9999, 9999)
        scenes = self.scenes()
        behind = lambda x, y: any(abs(x - px) < 200 and py - 430 < y < py for px, py in places)  # would peep out over a roof
        clear_of_life = lambda x, y: all(abs(x - sx) > 250 * size or not -190 < y - sy < 50 for sy, sx, _, size in scenes)
        dry = lambda x, y: free(x, y, 12) and not wet[0] < y < wet[1] and not behind(x, y) and clear_of_life(x, y)
        things = list(scenes)
        for _ in range(self.width // 16):  # single tufts and stones, and beds of the tribe's plant
            x, y = self.chance.randint(left + 20, right - 20), self.chance.randint(790, 2100)
            if not dry(x, y) or any(math.hypot(x - a, (y - b) * 1.6) < 130 for b, a, *_ in things):
                continue
            kind = self.chance.choice(("bed", "bed", "tuft", "tuft", "big"))
            things.append((y, x, kind, 1))
            for dx, dy, size in ((-46, 10, .72), (40, 18, .8), (4, 34, .6))[:self.chance.randint(1, 3) if kind == "bed" else 0]:
                if dry(x + dx, y + dy):
                    things.append((y + dy, x + dx, kind, size))
        props = 0
        for y, x, kind, size in sorted(things):
            if hasattr(Life, kind):
                art += at(x, y, getattr(self.life, kind)(), size)
            elif kind == "tuft":
                art += self.line(f"M{x - 10},{y - 12}q6,4 8,12M{x},{y - 20}v20M{x + 11},{y - 12}q-6,4 -8,12", "ground+"
                    if not self.dark else "leaf+", 6, .9)
            elif kind == "big":
                if not (free(x, y, 44) and free(x, y - 80, 60) and free(x, y - 150, 60) and clear_of_life(x, y)
                        and clear_of_life(x, y - 110)):
                    continue
                art += self.rock(x, y, .7) if props % 2 else self.tree(x, y, .8)
                props += 1
            else:
                art += at(x, y, f'<ellipse cx="3" cy="2" rx="26" ry="6" fill="#1E1040" opacity=".2"/>'
                    + self.parts(PLANTS[self.theme["plant"]]), size)
        # the foreground frames the view
        for x, size in ((left + 60, 1.5), (left + 190, 1.1), (right - 60, 1.5), (right - 190, 1.1)):
            art += self.tree(x, 2010 if size > 1.2 else 2080, size)
        return art

    def sky_edge(self):
        """The land ends in clouds; the sky goes on below."""
        l, art = self.land, ""
        art += f'<rect x="{self.left}" y="1700" width="{self.width}" height="480" fill="{self.shade([l["glow"], l["sky"]], "0")}"/>'
        puff = "M-120,30C-150,30 -150,-8 -116,-8C-112,-40 -66,-46 -52,-22C-40,-64 32,-66 42,-20C62,-40 102,-24 98,2C130,0 136,30 108,30Q0,44 -120,30Z"
        for i, x in enumerate(range(self.left - 40, self.right + 160, 300)):
            art += f'<path transform="translate({x} {1850 + 90 * (i % 2)}) scale({1 + .3 * (i % 2)})" d="{puff}" fill="#fff" opacity=".55"/>'
        for i, x in enumerate(range(self.left + 70, self.right + 160, 216)):
            art += at(x, 1706 + 24 * (i % 2), self.shape(puff, blend("#FFFFFF", l["ground"], .4), edge=8), 1.3)
        return art


def draw(layer, tribe):
    land = Land(tribe)
    return land.svg(getattr(land, layer)(), (land.left, -240, land.width, 2400))


def pictures():
    return ((f"village/{theme['id']}/{layer}", draw(layer, theme["id"])) for theme in THEMES
            for layer in ("far", "near", "balloon") if layer != "balloon" or "light" not in theme["land"])


if __name__ == "__main__":
    print(draw(sys.argv[1], int(sys.argv[2])))
