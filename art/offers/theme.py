#!/usr/bin/env python3
"""Draws what a themed offer is dressed in:  theme.py NAME PART > picture.svg     without a name: lists the themes

PART  panel   the whole panel, 956 x 1180 from 0,0; its ornaments reach further
      glow    the light behind it, 0,0 in its middle
      sign    the board at its foot, with room for a line of text; it stretches
      clock   the plate for the time left; it stretches
      button  the button on the home screen, 0,0 in its middle;  button-pressed
A theme is a line in THEMES: title, the colours of panel, paper, sign and button, the ribbon that goes with it, and its ornament."""
import os
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "cards"))
from pen import COLOURS, blush, box, dots, edge, eyes, flat, flower, glow, inside, leaf, line, mouth, oval, picture, put, ring, shadow, shine, shroom, solid, sparks  # noqa: E402

THEMES = {
    "snow": dict(title="Snow Lights", panel="sky", paper="#FFFFFF #DDF1FF", sign="blue", button="blue", ribbon="blue", glow="#BFEFFF"),
    "mushroom": dict(title="Mushroom Fair", panel="bark", paper="#FFF6DC #F7D6A0", sign="moss", button="green", ribbon="red", glow="#FFE9A0"),
    "blossom": dict(title="Blossom Picnic", panel="rose", paper="#FFFDF6 #FFE3E4", sign="rose", button="pink", ribbon="plum", glow="#FFD8F0"),
}


def snowman(hat=True):
    return (shadow(0, 0, 62, 9) + solid([oval(0, -42, 54, 46), oval(0, -106, 40, 38)], "white", width=6)
            + line("M-40,-74Q0,-56 40,-74", "#7A1036", 24) + line("M-40,-74Q0,-56 40,-74", "#F4504E", 14) + line("M26,-68l8,36", "#7A1036", 24) + line("M26,-68l8,36", "#F4504E", 14)
            + eyes(-112, 15, 9.5, x=0) + solid("M-4,-100L26,-94L-2,-90Z", "orange", width=3, small=True) + blush(-94, 24, 0, r=6)
            + dots("0,-46 0,-24", "#44267C", 9) + (solid("M-36,-132C-34,-176 34,-176 36,-132Z", "teal", width=5, small=True)
            + solid(box(-42, -142, 84, 20, 9), "white", width=4, small=True) + solid(oval(0, -176, 12), "white", width=4, small=True) if hat else ""))


def friend(size=1, colour="red"):
    return put(0, 0, shadow(0, 0, 50, 8), solid("M-26,0C-32,-30 -26,-56 -22,-70H22C26,-56 32,-30 26,0Q0,8 -26,0Z", "cream", colour, 6),
               solid("M-70,-60C-70,-118 -36,-142 0,-142S70,-118 70,-60Q0,-38 -70,-60Z", colour, width=6), dots("-34,-92 10,-116 38,-82 -6,-76", "#FFF6DC", 19),
               eyes(-34, 11, 7.5, x=0), mouth("tiny", 0, -18, .7), blush(-22, 19, 0, r=5), size=size)


def bloom(size=1, turn=0):
    return put(0, 0, solid(ring(0, 0, 5, 20, 92), "pink", width=6), solid(oval(0, 0, 22), "yellow", width=4, small=True),
               eyes(-3, 8, 5, "happy", x=0), size=size, turn=turn)


def ornament(name):
    """Behind the panel, and before it."""
    if name == "snow":
        drift = "M-22,44C-34,-4 20,-40 84,-26C130,-66 226,-60 262,-30C330,-58 420,-40 446,-20H520C560,-52 650,-56 706,-28C752,-62 850,-58 884,-26C946,-38 990,0 978,44C974,76 938,70 928,42C912,62 892,58 880,38C850,30 760,36 716,30C690,52 664,46 650,28H300C288,52 262,54 244,32C196,30 120,30 84,38C74,62 44,66 34,42C22,74 -18,74 -22,44Z"
        front = solid(drift, "white", "#4A6CB4", width=6) + line("M60,-6q30,-14 70,-10M760,-24q40,-10 70,0", "#FFFFFF", 9)
        for x, y, h in ((10, 62, 64), (54, 54, 40), (262, 44, 44), (688, 42, 50), (902, 54, 42), (948, 62, 70)):
            front += solid(f"M{x - 11},{y}H{x + 11}Q{x + 6},{y + h * .6:.0f} {x},{y + h}Q{x - 6},{y + h * .6:.0f} {x - 11},{y}Z", "#FFFFFF #8CD8F8", "#3A9AD8", width=3, small=True)
        heap = "M-40,1196C-50,1140 20,1112 80,1130C130,1116 190,1140 210,1196Z"
        front += solid(heap, "white", "#4A6CB4", width=6) + f'<g transform="translate(956 0) scale(-1 1)">{solid(heap, "white", "#4A6CB4", width=6)}</g>'
        return "", front + put(62, 1152, snowman(), size=1.0) + put(892, 1150, snowman(False), size=.74)
    if name == "mushroom":
        moss = "M-16,60C-30,0 20,-26 70,-14C120,-36 190,-26 232,-8C250,4 240,26 220,26C206,60 176,54 168,30C150,30 140,34 132,58C120,84 92,78 88,50C70,52 62,70 56,96C46,118 16,112 16,86C2,94 -12,80 -16,60Z"
        half = solid(moss, "moss", width=6) + dots("30,20 76,6 122,12 176,4", "#EAFB9A", 7)
        back = put(120, -6, friend(.9), turn=-8) + put(770, -18, friend(.78, "orange"), turn=6)
        front = half + f'<g transform="translate(956 0) scale(-1 1)">{half}</g>'
        grass = "".join(leaf(x, 1192, s, t, "moss") for x, s, t in ((8, 1.3, -40), (44, 1.6, -12), (88, 1.4, 18), (126, 1.1, 44)))
        front += grass + f'<g transform="translate(956 0) scale(-1 1)">{grass}</g>'
        return back, front + put(64, 1196, friend(1.0)) + put(142, 1198, friend(.62, "orange")) + put(890, 1196, friend(.86, "plum")) + put(820, 1198, friend(.5))
    front = "".join(put(x, y, bloom(s, t)) for x, y, s, t in ((18, 22, 1.0, 0), (96, -4, .66, 30), (14, 104, .6, 12), (938, 22, 1.0, 20), (862, -4, .62, 0), (944, 106, .66, 44), (30, 1156, 1.0, 10), (112, 1176, .62, 30), (926, 1156, 1.0, 36), (846, 1176, .6, 0)))
    green = "".join(leaf(x, y, s, t, "green") for x, y, s, t in ((60, 10, 1.7, 70), (10, 60, 1.7, 170), (70, 1160, 1.7, 96), (16, 1116, 1.7, 8)))
    return "", green + f'<g transform="translate(956 0) scale(-1 1)">{green}</g>' + front


def panel(name, look):
    back, front = ornament(name)
    body = box(0, 0, 956, 1180, 70)
    grain = line("M0,300Q10,500 2,700M954,240Q944,420 952,640M300,1170Q480,1162 660,1170", "#FFFFFF", 5, opacity=.25)
    return (f'<g transform="translate(0 14)" opacity=".5">{flat(body, "#2B1548", soft=True)}</g>' + back + flat(box(-6, -6, 968, 1200, 75), edge(look["panel"]))
            + flat(box(0, 0, 956, 1186, 70), COLOURS[look["panel"]][2]) + flat(box(0, 0, 956, 1168, 70), look["panel"]) + grain
            + f'<path d="{box(6, 6, 944, 1156, 65)}" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="5"/>'
            + flat(box(32, 32, 892, 1104, 50), edge(look["panel"]), opacity=.6) + flat(box(37, 38, 882, 1096, 46), look["paper"]) + front)


def light(name, look):
    return glow(0, 0, 700, look["glow"], .9)


def sign(name, look):
    body = box(0, 0, 240, 110, 30)
    return (f'<g transform="translate(0 8)" opacity=".35">{flat(body, "#2B1548", soft=True)}</g>' + flat(box(-5, -5, 250, 120, 34), edge(look["sign"])) + flat(body, look["paper"])
            + f'<path d="{box(12, 12, 216, 86, 22)}" fill="none" stroke="{COLOURS[look["sign"]][1]}" stroke-width="4.5" stroke-dasharray="12 10" stroke-linecap="round"/>')


def clock(name, look):
    return flat(box(0, 0, 160, 76, 36), edge(look["sign"])) + flat(box(6, 6, 148, 64, 30), "#2B1548") + flat(box(6, 6, 148, 64, 30), look["sign"], opacity=.35)


def button(name, look, pressed=0):
    c = look["button"]
    sign = {"snow": put(0, 58, snowman(), size=.72), "mushroom": put(0, 48, friend(.74)), "blossom": put(0, -6, bloom(.74))}[name]
    return (f'<g transform="translate(0 8)" opacity=".45">{flat(box(-76, -76 + pressed, 152, 152 - pressed, 50), "#2B1548", soft=True)}</g>'
            + flat(box(-76, -76 + pressed, 152, 152 - pressed, 50), edge(c)) + flat(box(-71, -71 + pressed, 142, 142 - pressed, 46), COLOURS[c][2])
            + flat(box(-71, -71 + pressed, 142, 128, 46), c) + f'<path d="{box(-67, -67 + pressed, 134, 120, 43)}" fill="none" stroke="#FFF6D8" stroke-opacity=".5" stroke-width="4.5"/>'
            + glow(0, -6 + pressed, 66, "#FFFFFF", .7) + put(0, pressed, sign))


PARTS = {"panel": (panel, -70, -160, 1096, 1400, ""), "glow": (light, -700, -700, 1400, 1400, ""), "sign": (sign, -16, -8, 272, 142, "56 48 56 62"),
         "clock": (clock, 0, 0, 160, 76, "44 0 44 0"), "button": (button, -88, -96, 176, 196, ""),
         "button-pressed": (lambda name, look: button(name, look, 8), -88, -96, 176, 196, "")}

def draw(name, part):
    paint, x, y, w, h, border = PARTS[part]
    text = picture(paint(name, THEMES[name]), f"{THEMES[name]['title']}: {part}", x, y, w, h)
    return text.replace("><title>", f' data-border="{border}"><title>', 1) if border else text


def pictures():
    return [(f"offers/{name}/{part}", draw(name, part)) for name in THEMES for part in PARTS]


if __name__ == "__main__":
    if len(sys.argv) < 2:
        sys.exit("\n".join(f"{name:10} {look['title']}, ribbon {look['ribbon']}" for name, look in THEMES.items()))
    if len(sys.argv) != 3 or sys.argv[1] not in THEMES or sys.argv[2] not in PARTS:
        sys.exit(__doc__)
    print(draw(*sys.argv[1:]))
