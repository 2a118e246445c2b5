#!/usr/bin/env python3
"""Draws what the shaman's treasure is dressed in at some times of the year:  season.py NAME PART > picture.svg

NAME  snow, blossom
PART  lantern  hangs from above the screen, like lantern.svg
      second   lies on the lower edge of the second gift's box, 0,0 in its middle
      third    the same for the third one"""
import os
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "cards"))
from pen import eyes, glow, leaf, line, mouth, oval, picture, put, ring, solid  # noqa: E402

LIGHT = {"snow": ("#F4FDFF #9ADCF6 #4A98DC", "#144A80", "#BFEFFF"), "blossom": ("#FFF6FA #FFB0D4 #E0609C", "#7A1440", "#FFD0E8")}


def bloom(size, turn=0, colour="pink"):
    return put(0, 0, solid(ring(0, 0, 5, 20, 92), colour, width=6), solid(oval(0, 0, 20), "yellow", width=4, small=True), size=size, turn=turn)


def icicle(x, y, h):
    return solid(f"M{x - 10},{y}H{x + 10}Q{x + 6},{y + h * .6:.0f} {x},{y + h}Q{x - 6},{y + h * .6:.0f} {x - 10},{y}Z", "#FFFFFF #8CD8F8", "#3A9AD8", width=3, small=True)


def lantern(name):
    paper, edge, shine = LIGHT[name]
    body = "M-44,-6C-60,28 -60,62 -40,92H40C60,62 60,28 44,-6Z"
    parts = line("M0,-330V-20", "#5A2A10", 8) + line("M0,-330V-20", "#E9BE7C", 4) + glow(0, 44, 120, shine, .55) + solid(body, paper, edge)
    parts += glow(0, 44, 46, "#FFFFFF", .9) + line("M-22,40q7,7 14,0M8,40q7,7 14,0M-7,56q7,7 14,0", edge, 5)
    parts += solid("M-34,-20H34V0H-34Z", "wood", width=5, small=True) + solid("M-30,86H30V102H-30Z", "wood", width=5, small=True)
    if name == "snow":
        return parts + solid("M-46,-8C-52,-34 -18,-46 0,-40C20,-48 52,-32 46,-8C34,2 22,-8 10,0C-4,6 -14,-8 -26,0Q-40,4 -46,-8Z", "white", width=5, small=True) + icicle(-18, 106, 26) + icicle(2, 106, 38) + icicle(20, 106, 22)
    return parts + put(-26, -12, bloom(.46)) + put(22, -18, bloom(.36, 30, "rose")) + line("M0,108v14M-12,108v8M12,108v8", "#F4504E", 6)


def drift(mirrored):
    heap = "M-466,18C-476,-30 -410,-52 -352,-36C-300,-66 -214,-46 -190,-10C-160,-30 -100,-24 -84,2C-60,20 -100,26 -150,22H-440Q-462,24 -466,18Z"
    small = "M300,20C310,-14 360,-24 392,-10C430,-26 470,-6 466,16Q462,24 440,22H320Q304,24 300,20Z"
    icicles = icicle(-400, 20, 34) + icicle(-360, 20, 22) + icicle(-236, 20, 30) + icicle(430, 20, 26)
    parts = icicles + solid(heap, "white", "#4A6CB4") + solid(small, "white", "#4A6CB4") + line("M-430,-20q30,-16 60,-10M350,-6q20,-8 34,-4", "#FFFFFF", 8)
    if mirrored:
        return f'<g transform="scale(-1 1)">{parts}</g>'
    return parts + put(-352, -22, eyes(-2, 13, 9, x=0), mouth("tiny", 0, 18, .7))


def garland(mirrored):
    green = "".join(leaf(x, y, s, t, "green") for x, y, s, t in ((-440, 10, 1.5, -60), (-380, 6, 1.6, 64), (-306, 14, 1.3, 80), (408, 10, 1.4, -74), (452, 4, 1.3, 40)))
    flowers = ((-424, -4, .82, 0, "pink"), (-352, 10, .6, 30, "rose"), (-296, 12, .42, 12, "pink"), (432, -2, .74, 20, "rose"), (372, 12, .48, 0, "pink"))
    parts = green + "".join(put(x, y, bloom(s, t, c)) for x, y, s, t, c in flowers)
    return f'<g transform="scale(-1 1)">{parts}</g>' if mirrored else parts


def draw(name, part):
    if part == "lantern":
        return picture(lantern(name), f"Lantern, {name}", -124, -330, 248, 500)
    lies = {"snow": drift, "blossom": garland}[name]
    return picture(lies(part == "third"), f"On the {part} gift's box: {name}", -500, -90, 1000, 160)


def pictures():
    return [(f"treasure/{name}-{part}", draw(name, part)) for name in LIGHT for part in ("lantern", "second", "third")]


if __name__ == "__main__":
    if len(sys.argv) != 3 or f"treasure/{sys.argv[1]}-{sys.argv[2]}" not in dict(pictures()):
        sys.exit(__doc__)
    print(draw(*sys.argv[1:]))
