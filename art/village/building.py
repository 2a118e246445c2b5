#!/usr/bin/env python3
"""Draws the buildings of the village. For a look at one:  building.py KIND TRIBE LEVEL > building.svg

KIND   as in content/data/TribesData.xml: statue, shamanHouse, tree, totemPillar or one of the six cat houses
TRIBE  0 to 26, LEVEL 0 (an empty site) to 5 (finished)
0,0 is the middle of the building's foot."""
import json
import math
import pathlib
import random
import re
import sys
from xml.etree import ElementTree

sys.dont_write_bytecode = True  # the pictures' folder stays clean

from drawing import GLOW, Picture, at, blend
from folk import FOLK
from shapes import CROWNS, MARKS, PLANTS, ROOFS, disc, rays, ring, star

BOX = (-230, -480, 460, 540)
HERE = pathlib.Path(__file__).parent
THEMES = json.loads((HERE / "themes.json").read_text(encoding="utf-8"))
for theme, tribe in zip(THEMES, ElementTree.parse(HERE / "../../content/data/TribesData.xml").iter("Tribe")):
    theme["width"] = int(tribe.get("Width"))
    theme["buildings"] = [{"kind": b.get("Kind"), "at": tuple(map(int, b.get("Place").split()))} for b in tribe.iter("Building")]
COATS = {"CatHouseWhite": "#FFF4E4", "CatHouseBrown": "#B4764A", "CatHouseGray": "#A4A8C4", "CatHousePink": "#FF9CBC",
         "CatHouseBlue": "#6CA8F0", "CathouseOrange": "#F79E4C"}  # in the cats' own village


def top(table):
    """The highest point of a table of parts."""
    return min(float(y) for part in table for y in re.findall(r"-?\d*\.?\d+", part[2])[1::2])


class Building(Picture):
    def __init__(self, kind, tribe, level):
        self.theme, self.kind, self.level = THEMES[tribe], kind, level
        self.fur, self.face = FOLK[self.theme["folk"]]
        super().__init__({**self.theme["colours"], "fur": self.fur})
        place = next((i for i, b in enumerate(self.theme["buildings"]) if b["kind"] == kind), 0)
        if tribe == 1 and kind in COATS:
            self.palette["roof"] = COATS[kind]
        elif place % 2 and kind in PLANS and kind != "shamanHouse":  # neighbours wear their colours the other way round
            self.palette.update(roof=self.palette["second"], second=self.palette["roof"])
        self.dreaming = False
        self.chance = random.Random(f"{kind} {tribe}")

    # Small things
    def mark(self, x, y, size=1, colour="trim", width=5):
        return at(x, y, self.line(MARKS[self.theme["mark"]], colour, width), size)

    def plant(self, x, y=6, size=1):
        return at(x, y, self.parts(PLANTS[self.theme["plant"]]), size)

    def head(self, x, y, size=.5, turn=0):
        return at(x, y, self.parts(self.face), size, turn)

    def lamp(self, x, y=6, height=74):
        return at(x, y, self.halo(0, -height - 12, 46) + self.tube(f"M0,0L0,{-height + 8}", "wood", 7)
                  + self.shape(disc(0, -height - 10, 14, 16), "glow", small=True, edge=8)
                  + self.line(f"M-9,{-height + 6}L9,{-height + 6}M-6,{-height - 27}L6,{-height - 27}", "wood=", 6)
                  + self.dots(f"-4,{-height - 15}", "white", 6))

    def banner(self, x, y=6, height=150, colour="second"):
        cloth = f"M4,{-height + 8}Q24,{-height + 16} 46,{-height + 8}L46,{-height + 68}L25,{-height + 56}L4,{-height + 68}Z"
        return at(x, y, self.tube(f"M0,0L0,{-height}", "wood", 7) + self.shape(cloth, colour, small=True, edge=8)
                  + self.mark(25, -height + 34, .75, "cream", 6)
                  + self.shape(disc(0, -height - 4, 8), "gold", small=True, edge=7))

    def bunting(self, x1, y1, x2, y2, sag=34):
        cloth, count = "", max(4, round(abs(x2 - x1) / 32))
        for i in range(count):
            t = (i + .5) / count
            x = x1 + (x2 - x1) * t
            y = y1 + (y2 - y1) * t + 4 * sag * t * (1 - t) * .5
            colour = ("roof", "cream", "second", "gold")[i % 4]
            cloth += f'<path d="M{x - 9:.0f},{y:.0f}h18l-9,20z" fill="{self.colour(colour)}" stroke="{self.colour(colour + "=")}" stroke-width="3" stroke-linejoin="round"/>'
        return self.line(f"M{x1},{y1}Q{(x1 + x2) / 2},{(y1 + y2) / 2 + sag} {x2},{y2}", "rope=", 4) + cloth

    def sparkles(self, places):
        art = ""
        for i, place in enumerate(places):
            x, y = place
            r = (13, 9)[i % 2]
            art += f'<path d="M{x},{y - r}Q{x},{y} {x + r},{y}Q{x},{y} {x},{y + r}Q{x},{y} {x - r},{y}Q{x},{y} {x},{y - r}Z" fill="#FFFBE0"/>'
        return art

    def flag(self, x, y, colour="trim"):
        return self.tube(f"M{x},{y}L{x},{y - 34}", "wood", 5, edge=7) + self.shape(
            f"M{x + 3},{y - 36}Q{x + 18},{y - 42} {x + 40},{y - 30}Q{x + 20},{y - 22} {x + 3},{y - 14}Z", colour, small=True,
            edge=7)

    def ground(self, width):
        """What the building stands on: earth, then a ring of stones, then paving, then two steps with a golden edge."""
        level, half = self.level, width / 2
        art = f'<g transform="translate(8 16) scale(1 .17)">{self.halo(0, 0, half * 1.22, "#1E1040", .75)}</g>'
        plate = lambda r, y, h, drop: (f"M{-r},{y}C{-r},{y - h} {-r * .5:.0f},{y - h * 1.25:.0f} 0,{y - h * 1.25:.0f}S{r},{y - h} {r},{y}L{r},{y + drop}"
                                       f"C{r},{y + drop + h} {r * .5:.0f},{y + drop + h * 1.25:.0f} 0,{y + drop + h * 1.25:.0f}S{-r},{y + drop + h} {-r},{y + drop}Z")
        if level < 3:
            art += self.shape(plate(half, 4, 15, 4), "earth", edge=8)
            for i in range(5 + 3 * level):
                a = math.tau * (i + .3) / (5 + 3 * level)
                if math.sin(a) > -.5:
                    art += self.shape(disc(round(half * math.cos(a)), round(7 + 19 * math.sin(a)), 11 + i % 3 * 2, 8
                        + i % 2 * 2), "stone", small=True, edge=6)
            return art
        top = 0
        if level == 5:
            art += (self.shape(plate(half, 12, 17, 10), "stone", edge=9)
                + self.line(f"M{-half + 3:.0f},14C{-half + 3:.0f},31 {-half * .5:.0f},36 0,36S{half - 3:.0f},31 {half - 3:.0f},14", "gold", 5))
            half, top = half - 18, -4
        art += self.shape(plate(half, 4 + top, 16, 10), "stone" if level > 3 else "earth", edge=9)
        art += f'<ellipse cy="{3 + top}" rx="{half - 6:.0f}" ry="17" fill="{self.colour("cream" if level > 3 else "earth+")}" opacity=".75"/>'
        return art + self.line(f"M{-half * .7:.0f},{20 + top}v9M{-half * .3:.0f},{24 + top}v10M{half * .1:.0f},{25 + top}v10M{half * .5:.0f},{23 + top}v9",
            "stone-" if level > 3 else "earth-", 4)

    # Houses
    def surface(self, w, h):
        kind, mark, marks = self.theme["surface"], "", []
        cells = [(x, y) for y in range(-int(h) + 12, -12, 27) for x in range(-int(w / 2) + 4, int(w / 2) - 22, 42)]
        spots = [(x + self.chance.randint(0, 10), y + self.chance.randint(0, 7)) for x, y in cells
            if self.chance.random() < .62]
        if kind in ("planks", "reed", "straw"):
            step = {"planks": 24, "reed": 12, "straw": 15}[kind]
            marks = [f"M{x:.0f},{-h}L{x * .95:.0f},0" for x in range(-int(w / 2), int(w / 2), step)]
        elif kind == "logs":
            marks = [f"M{-w / 2 - 4:.0f},{-y}Q0,{-y + 5} {w / 2 + 4:.0f},{-y}" for y in range(18, int(h), 20)]
        elif kind == "knit":
            marks = [f"M{x},{-y}l6,6l6,-6" for y in range(8, int(h), 17) for x in range(-int(w / 2), int(w / 2), 18)]
        elif kind in ("brick", "ice"):
            marks = [f"M{x:.0f},{y:.0f}h22v12h-22z" for x, y in spots]
        elif kind == "stone":
            marks = [f"M{x:.0f},{y:.0f}q2,-11 14,-11t14,10q-2,9 -14,9t-14,-8z" for x, y in spots]
        elif kind == "cloud":
            marks = [f"M{x:.0f},{y:.0f}q10,-14 22,0" for x, y in spots]
        else:
            marks = [f"M{x:.0f},{y:.0f}l9,1" for x, y in spots]
        return self.line("".join(marks), "wall-", 3.5, .55)

    def window(self, x, y, size=1):
        lit = self.level > 2
        frame = {"cap": disc(0, 0, 17), "hive": "M-17,-9L0,-19L17,-9L17,9L0,19L-17,9Z", "boat": disc(0, 0, 17),
            "bobble": "M0,18C-28,-2 -16,-24 0,-11C16,-24 28,-2 0,18Z",
                 "crystal": "M0,-22L16,-6L12,16L-12,16L-16,-6Z", "planet": disc(0, 0, 17), "barrel": disc(0, 0, 17),
                 "snail": disc(0, 0, 17), "scallop": disc(0, 0, 17),
                 "stones": "M-14,-16L14,-16L17,16L-17,16Z",
                 "tent": "M0,-22Q18,-6 16,16L-16,16Q-18,-6 0,-22Z"}.get(self.theme["roof"],
                 "M-15,16L-15,-4Q-15,-20 0,-20T15,-4L15,16Z")
        pane = self.shade(["#FFF6C0", GLOW, "#F0902E"] if lit else ["#7C86C8", "#4C4C98"])
        line = self.colour("trim=")
        glow = self.halo(0, 0, 40, "#FFD870", .7) if lit else ""
        return at(x, y, f'{glow}<path d="{frame}" fill="{pane}" stroke="{line}" stroke-width="14" stroke-linejoin="round"/><path d="{frame}" fill="{pane}" stroke="{self.colour("trim")}" stroke-width="7" stroke-linejoin="round"/>'
                  f'<path d="M0,-17V16M-15,0H15" stroke="{self.colour("trim")}" stroke-width="4"/>', size)

    def door(self, x, h=58, w=42):
        round_top = f"M{-w / 2},0L{-w / 2},{-h * .55:.0f}C{-w / 2},{-h * 1.15:.0f} {w / 2},{-h * 1.15:.0f} {w / 2},{-h * .55:.0f}L{w / 2},0Z"
        if self.level > 3:
            inside = self.shade(["#FFF6C0", GLOW, "#F0902E"])
            return at(x, 0, self.halo(0, -h * .4, h * .9, "#FFD870", .6) + self.shape(round_top, "trim", edge=16, small=True)
                      + f'<path d="{round_top}" fill="{inside}" transform="translate(0 2) scale(.74 .86)"/>')
        return at(x, 0, self.shape(round_top, "trim", edge=14, small=True)
            + self.line(f"M{-w * .17:.0f},{-h * .86:.0f}L{-w * .17:.0f},-5M{w * .17:.0f},{-h * .86:.0f}L{w * .17:.0f},-5",
            "trim-", 3.5) + self.dots(f"{w * .3:.0f},{-h * .4:.0f}", "gold", 8))

    def wall(self, w, h):
        a = w / 2
        if self.theme["surface"] == "stem":
            path = f"M{-a * .8:.0f},{-h}Q{-a * .66:.0f},{-h * .5:.0f} {-a:.0f},-6Q0,12 {a:.0f},-6Q{a * .66:.0f},{-h * .5:.0f} {a * .8:.0f},{-h}Z"
        elif self.theme["surface"] in ("knit", "cloud", "straw"):
            path = f"M{-a * .86:.0f},{-h}C{-a * 1.12:.0f},{-h * .66:.0f} {-a * 1.1:.0f},-8 {-a * .78:.0f},0Q0,10 {a * .78:.0f},0C{a * 1.1:.0f},-8 {a * 1.12:.0f},{-h * .66:.0f} {a * .86:.0f},{-h}Z"
        else:
            path = f"M{-a},{-h}L{-a * .94:.0f},-10Q{-a * .93:.0f},0 {-a * .86:.0f},1Q0,9 {a * .86:.0f},1Q{a * .93:.0f},0 {a * .94:.0f},-10L{a},{-h}Z"
        under = f'<path d="M{-a - 9},{-h - 8}H{a + 9}V{-h + 17}Q0,{-h + 34} {-a - 9},{-h + 17}Z" fill="{self.colour("wall=")}" opacity=".38"/>'
        return self.shape(path, "wall", self.surface(w, h) + under)

    def roof(self, w, h, y, colour=None, peak=False):
        kept, table = self.palette["roof"], ROOFS[self.theme["roof"]]
        self.palette["roof"] = self.palette[colour or "roof"]
        art, highest = "", top(table) * h / 140
        if peak and self.level == 4:
            art += self.flag(0, highest - 2, "trim") + self.tube(f"M0,{highest - 10}L0,{-h * .5:.0f}", "wood", 5, edge=7)
        if peak and self.level == 5:
            art += (self.halo(0, highest - 26, 62, "#FFE88A", .9)
                + self.tube(f"M0,{highest - 12:.0f}L0,{-h * .5:.0f}", "gold", 6, edge=8)
                + at(0, highest - 24, self.shape(star(5, 12, 26), "gold", small=True)))
        art = at(0, y, art + self.parts(table, (w + 34) / 216, h / 140))
        self.palette["roof"] = kept
        return art

    def house(self, x, w, h, roof, openings="", colour=None, y=0, main=False):
        """A wall w wide and h high below its roof; windows on each floor unless told otherwise."""
        art = self.wall(w, h)
        if openings == "":
            for high in range(-int(h) + 48, -26, 66) if h > 80 else (-h * .5 + 4,):
                for side in ((0,) if w < 108 else (-w * .24, w * .24)):
                    art += self.window(round(side), round(high), .8 if w < 100 else .9)
        if main and self.level > 3 and not y:
            openings += self.bunting(-w / 2 + 2, -h + 20, w / 2 - 2, -h + 20, 22)
        return at(x, y, art + openings + self.roof(w, roof, -h + 6, colour, main))

    def front(self, w, h):
        """The main house's face: a door between two windows, and more windows on the floors above."""
        art = self.door(0, min(66, h * .72))
        if w > 130:
            art += self.window(round(-w * .31), -38, .86) + self.window(round(w * .31), -38, .86)
        return art + self.floors(w, h)

    def floors(self, w, h, first=84, sides=(-.28, 0, .28)):
        art = ""
        for y in range(first, int(h) - 50, 68):
            art += (self.line(f"M{-w * .47:.0f},{-y}Q0,{-y + 8} {w * .47:.0f},{-y}", "wood=", 13)
                + self.line(f"M{-w * .47:.0f},{-y}Q0,{-y + 8} {w * .47:.0f},{-y}", "wood", 7))
            art += "".join(self.window(round(side * w), -y - 30, .86) for side in sides)
        return art

    def cottage(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (142, 68, 100), (166, 84, 116), (170, 98, 126), (176, 156, 132), (196, 160, 146)][level]
        art = ""
        if level > 2:
            art += self.house(-100, (0, 0, 0, 96, 96, 84)[level], (0, 0, 0, 70, 92, 232)[level], 66 + 6 * level,
                colour="second")
        if level > 3:
            art += self.house(102, 92, 58 + 60 * (level - 4), 92, colour="second")
        elif level > 1 and self.theme["roof"] != "dandelion":
            art += self.chimney(48, -h - 38)
        return art + self.house(10 if level == 3 else 0, w, h, roof, self.front(w, h), main=True)

    def chimney(self, x, y):
        puffs = "".join(f'<circle cx="{x + 8 * i}" cy="{y - 62 - 22 * i}" r="{9 + 4 * i}" fill="#fff" opacity="{.75 - .2 * i}"/>'
            for i in range(3)) if self.level > 2 else ""
        return (puffs + self.shape(f"M{x - 13},{y + 40}L{x - 15},{y - 40}L{x + 15},{y - 40}L{x + 13},{y + 40}Z", "stone",
            small=True) + self.shape(f"M{x - 20},{y - 38}Q{x},{y - 46} {x + 20},{y - 38}L{x + 19},{y - 28}Q{x},{y - 24} {x - 19},{y - 28}Z",
            "trim", small=True))

    def tower(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (108, 86, 92), (112, 130, 100), (116, 176, 106), (120, 214, 112), (126, 258, 118)][level]
        art = ""
        if level > 2:
            art += self.house(66, 84, 44 + 13 * level, 62 + 4 * level, colour="second")
        if level > 3:
            art += self.house(-72, 80, 60 + 13 * level, 66 + 3 * level, colour="second")
        front = self.door(0, 56, 38)
        for i, y in enumerate(range(-h + 50, -80, 74 if level > 3 else 56)):
            front += self.window(0, y, 1 if i else 1.1)
        if level > 3:  # a balcony round the tower
            y = -h + 90
            front += self.shape(f"M{-w / 2 - 16},{y}Q0,{y + 12} {w / 2 + 16},{y}L{w / 2 + 12},{y + 14}Q0,{y + 28} {-w / 2 - 12},{y + 14}Z",
                "wood", small=True)
            front += self.tube("".join(f"M{x:.0f},{y - 18 + 6 - abs(x) * .08:.0f}L{x:.0f},{y + 4}"
                for x in (-w * .56, -w * .3, 0, w * .3, w * .56)), "wood", 5, edge=6)
            front += self.tube(f"M{-w / 2 - 16},{y - 20}Q0,{y - 6} {w / 2 + 16},{y - 20}", "trim", 7, edge=7)
        return art + self.house(0, w, h, roof, front, main=True)

    def hall(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (180, 66, 88), (212, 80, 102), (236, 92, 114), (244, 100, 110), (250, 112, 112)][level]
        art = ""
        if level > 3:  # a lantern storey on the roof
            if level > 4:
                art += self.house(-122, 68, 168, 84, colour="second") + self.house(122, 68, 168, 84, colour="second")
            art += self.house(0, 116, 92 + 8 * (level - 4), 76 + 18 * (level - 4), self.window(-27, -58, .9)
                + self.window(27, -58, .9), "second", -h - roof * .5, True)
        front = self.door(0, min(72, h * .8), 54)
        for side in (-1, 1):
            front += self.window(round(side * w * .3), round(-h * .46), 1)
            for at_x in ((.17, .44) if level > 2 else (.44,)) if level > 1 else ():
                x = side * w * at_x
                front += (self.shape(f"M{x - 8:.0f},2L{x - 7:.0f},{-h + 4}L{x + 7:.0f},{-h + 4}L{x + 8:.0f},2Z", "cream",
                    small=True) + self.line(f"M{x - 11:.0f},0h22M{x - 11:.0f},{-h + 22}h22", "gold" if level > 4 else "second",
                    7))
        if level > 3:
            front += self.bunting(-w / 2 + 2, -h + 20, w / 2 - 2, -h + 20, 26)
        art += self.house(0, w, h, roof, front)
        if level > 2:
            art += (self.shape("M-40,-2Q0,-8 40,-2L46,10Q0,18 -46,10Z", "cream", small=True)
                + self.shape("M-50,10Q0,4 50,10L58,24Q0,32 -58,24Z", "cream", small=True))
        return art

    def stall(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (144, 84, 0), (164, 96, 92), (172, 102, 108), (180, 170, 118), (190, 196, 130)][level]
        art = ""
        if level > 2:
            art += self.house(100, 88, (0, 0, 0, 72, 96, 150)[level], 64 + 6 * level, colour="second")
        if level > 3:
            art += self.house(-102, 84, (64, 112)[level - 4], 88, colour="second")
        dark = self.shade(["#5A3468", "#8A4A5C"]) if level < 3 else self.shade(["#FFF0B0", GLOW, "#E88A30"])
        front = f'<path d="M{-w * .38:.0f},-74H{w * .38:.0f}V-30H{-w * .38:.0f}Z" fill="{dark}" stroke="{self.colour("wood=")}" stroke-width="7" stroke-linejoin="round"/>'
        for i in range(3 + (level > 2) * 2):  # goods
            x = (i - (3 + (level > 2) * 2 - 1) / 2) * w * .66 / (3 + (level > 2) * 2)
            front += self.shape(disc(round(x), -40, 11, 12), ("bloom", "gold", "second")[i % 3], small=True, edge=6)
        front += self.floors(w, h, 96, (-.31, .31))
        if level > 3:
            y = -h + 62 if level > 4 else -124
            front += at(0, y, self.shape(disc(0, 0, 35), 'gold', small=True) + self.parts([('patch', 'cream', disc(0, 0, 29))])
                + at(0, 4, self.parts(self.face), .36))
        if roof:
            art += self.house(0, w, h, roof, front, main=True)
        else:
            art += self.wall(w, h) + front
        awning = ""
        for i in range(7):
            a, b = (i - 3.5) / 7, (i - 2.5) / 7
            path = f"M{a * w * 1.02:.0f},-92L{b * w * 1.02:.0f},-92L{b * w * 1.24:.0f},-64Q{(a + b) * w * .62:.0f},-46 {a * w * 1.24:.0f},-64Z"
            awning += f'<path d="{path}" fill="{self.colour("cream" if i % 2 else "trim")}"/>'
        whole = (f"M{-w * .51:.0f},-92L{w * .51:.0f},-92L{w * .62:.0f},-64"
            + "".join(f"Q{(2.5 - i + 3.5 - i) / 7 * w * .62:.0f},-46 {(2.5 - i) / 7 * w * 1.24:.0f},-64" for i in range(7))
            + "Z")
        art += self.shape(whole, "trim", awning, small=True)
        counter = f"M{-w * .52:.0f},-32Q0,-28 {w * .52:.0f},-32L{w * .5:.0f},-18Q0,-14 {-w * .5:.0f},-18Z"
        art += self.shape(counter, "wood", small=True)
        return art

    def workshop(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (150, 74, 94), (180, 88, 108), (186, 100, 118), (190, 172, 122), (198, 206, 134)][level]
        art = self.chimney(-52, -h - 44) if level > 1 else ""
        if level > 2:
            art += self.house(106, 90, (0, 0, 0, 72, 100, 140)[level], 64 + 6 * level, colour="second")
        if level > 3:
            art += self.house(-106, 86, (72, 116)[level - 4], 70 + 4 * level, colour="second")
        gate = f"M-46,0L-46,{-h * .42 if h < 130 else -46:.0f}C-46,{-h if h < 130 else -104:.0f} 46,{-h if h < 130 else -104:.0f} 46,{-h * .42 if h < 130 else -46:.0f}L46,0Z"
        inside = self.shade(["#6A3A5C", "#E8803A", "#FFD060"] if level > 2 else ["#4A2C5C", "#8A5070"])
        front = f'<path d="{gate}" fill="{inside}" stroke="{self.colour("wood=")}" stroke-width="17" stroke-linejoin="round"/><path d="{gate}" fill="{inside}" stroke="{self.colour("wood")}" stroke-width="9" stroke-linejoin="round"/>'
        front += (self.shape("M-26,0L-22,-18L-32,-26L32,-26L20,-16L24,0Z", "stone-", small=True)
            + self.shape(disc(2, -34, 12, 10), "bloom", small=True, edge=6))
        front += self.floors(w, h, 112, (-.32, .32))
        if level > 2:
            front += at(0, -h + 10 if level == 3 else -h + 50, self.shape(star(10, 27, 37), 'gold', small=True)
                + self.shape(disc(0, 0, 14), 'trim', small=True), .8 + .1 * (level - 3))
        for side in (-1, 1):
            front += self.mark(side * w * .38, -h * .36 if h < 130 else -44, .8, "trim", 5)
        return art + self.house(0, w, h, roof, front, main=True)

    def mill(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (116, 92, 88), (122, 132, 96), (128, 166, 104), (132, 202, 110), (138, 238, 118)][level]
        reach = [0, 48, 74, 96, 112, 128][level]
        art = ""
        if level > 2:
            art += self.house(90, 90, (0, 0, 0, 70, 92, 128)[level], 62 + 6 * level, colour="second")
        wheel = self.theme["land"]["water"] in ("river", "falls", "pond")
        if level > 3 and not wheel:
            art += self.house(-92, 86, (64, 100)[level - 4], 84, colour="second")
        art += self.house(0, w, h, roof, self.door(0, 56, 40) + (self.floors(w, h, 78, (0,)) if wheel else ""), main=True)
        if wheel:
            r = reach * .56 + 16
            spokes = "".join(f"M0,0L{r * math.cos(math.tau * k / 8):.0f},{r * math.sin(math.tau * k / 8):.0f}"
                for k in range(8))
            paddles = "".join(f"M{(r - 4) * math.cos(math.tau * k / 8):.0f},{(r - 4) * math.sin(math.tau * k / 8):.0f}L{(r + 13) * math.cos(math.tau * k / 8):.0f},{(r + 13) * math.sin(math.tau * k / 8):.0f}"
                for k in range(8))
            wheel = (self.tube(paddles, "wood", 13, edge=8) + self.tube(spokes, "wood", 8, edge=7)
                + self.tube(disc(0, 0, round(r)), "trim", 11) + self.shape(disc(0, 0, 13), "gold", small=True))
            pool = f"M{-r - 16:.0f},4Q{-r * .5:.0f},-8 0,-7T{r + 16:.0f},4C{r + 12:.0f},34 {-r - 12:.0f},34 {-r - 16:.0f},4Z"
            water = (self.shape(pool, "gem", small=True, edge=8)
                + self.line(f"M{-r * .7:.0f},9q10,-8 20,0t20,0M{r * .1:.0f},17q10,-8 20,0t20,0", "white", 4))
            return art + at(-w * .56 - r * .35, -r * .72, wheel) + at(-w * .56 - r * .35, 2, water)
        blade = f"M7,-14L7,{-reach}Q{reach * .18 + 12:.0f},{-reach - 5} {reach * .24 + 14:.0f},{-reach + 5}L{reach * .16 + 10:.0f},-20Z"
        sails = ""
        for k in range(4):
            grid = self.line("".join(f"M7,{-y}L{reach * .25 + 12:.0f},{-y + 3}" for y in range(30, int(reach), 18)), "cream-",
                3.5)
            sails += f'<g transform="rotate({90 * k + 24})">{self.shape(blade, "cream" if k % 2 else "trim", grid if k % 2 else "", small=True, edge=8)}{self.tube(f"M4,0L4,{-reach - 4}", "wood", 7, edge=7)}</g>'
        return art + at(0, -h + 40 - 6 * (level < 3), sails + self.shape(disc(0, 0, 14), "gold", small=True))

    def shaman(self):
        level = self.level
        w, h, roof = [(0, 0, 0), (122, 68, 118), (140, 78, 138), (148, 88, 156), (154, 150, 156), (162, 214, 160)][level]
        art = ""
        if level > 2:
            art += self.house(-96, 86, (0, 0, 0, 70, 92, 138)[level], 74 + 7 * level, colour="second")
        if level > 3:
            art += self.house(96, 86, (72, 116)[level - 4], 74 + 7 * level, colour="second")
        twigs = (self.tube("M34,0C58,-14 70,-34 74,-62M58,-18C76,-22 88,-32 94,-46", "wood", 9, both=True)
            + self.shape("M74,-60C62,-74 64,-92 78,-100C92,-88 90,-72 74,-60Z", "leaf", small=True, both=True)
            + self.shape("M94,-46C96,-60 108,-68 120,-64C118,-50 108,-42 94,-46Z", "leaf", small=True, both=True))
        art += self.house(0, w, h, roof, self.door(0, 58, 44)
            + (self.window(-w * .32, -36, .8) + self.window(w * .32, -36, .8) if level > 1 else "")
            + self.floors(w, h - 56, 84, (-.26, .26)), main=True)
        size = (0, .56, .68, .78, .88, 1)[level]
        glow = self.halo(0, 0, 100, "#8CF4FF", .55) if level > 3 else ""
        gem = at(0, -66, self.parts([("shape", "gem", "M-13,-8L-7,-18L7,-18L13,-8L0,12Z")], small=True)
            + self.line("M-5,-10L0,4", "white", 3.5)) if level > 2 else ""
        art += at(0, -h - 8 - 12 * size, glow + twigs + self.parts(self.face) + gem, size)
        if level > 1:  # the cauldron
            steam = self.halo(0, -50, 40, "#A8FFE0", .8) if level > 2 else ""
            art += at(w / 2 + 18 if level < 3 else 104, 24, steam
                + self.shape("M-24,-32Q0,-26 24,-32C34,-8 20,2 0,2S-34,-8 -24,-32Z", "#6A5A8C", small=True)
                + f'<ellipse cy="-32" rx="23" ry="7" fill="#7CF0C0" stroke="#2B1548" stroke-width="5"/>'
                + self.dots("-8,-44 8,-54 -2,-64", "#7CF0C0", 8), .7 + .06 * level)
        return art

    # Tree, statue, totem
    def tree(self):
        level, crown = self.level, self.theme["crown"]
        size = (0, .52, .78, 1.05, 1.3, 1.5)[level]
        parts = CROWNS[crown]
        mood = ("", "asleep", "calm", "open", "open", "open")[level]
        fruit = self.theme["mark"] in ("clover", "heart", "spiral", "acorn", "cup", "fir")
        if crown in ("cactus", "coral"):
            art = ""
            if level > 2:
                kept = self.palette["leaf"]
                self.palette["leaf"] = self.palette["second" if crown == "coral" else "leaf"]
                art += at(-112, 2, self.parts(parts), size * .5) + at(116, 2, self.parts(parts), size * .42)
                self.palette["leaf"] = kept
            big = size * (1.14 if crown == 'coral' else 1.24)
            art += self.halo(0, -90 * big, 130 * big, "#FFF0C0", .5) if level > 3 else ""
            art += at(0, -24 * big if crown == "cactus" else -8 * big, self.parts(parts), big)
            art += at(0, 4, self.shape("M-58,2Q-60,-18 -30,-16Q-8,-30 12,-18Q44,-24 60,2Q0,16 -58,2Z", "earth"
                if crown == "cactus" else "stone"), .6 + .14 * level)
            art += at(0, -74 * big, self.eyes("leaf", "-13,0 13,0", 9.5, mood) + self.line("M-8,15Q0,22 8,15", "leaf=", 4),
                big * .8)
            top = -150 * big
        else:
            thick, tall = 14 + 9 * level, 26 + 28 * level
            wood = {"cap": "cream", "cloud": "#A88AC0", "crystal": "second"}.get(crown, "wood")
            flare = .45 if crown == "palm" else 1
            trunk = (f"M{-thick * 1.5:.0f},4Q{-thick * .7:.0f},{-tall * .2:.0f} {-thick * .62:.0f},{-tall * .5:.0f}Q{-thick * .6:.0f},{-tall * .8:.0f} {-thick * flare:.0f},{-tall - 16}L{thick * flare:.0f},{-tall - 16}"
                     f"Q{thick * .6:.0f},{-tall * .8:.0f} {thick * .62:.0f},{-tall * .5:.0f}Q{thick * .7:.0f},{-tall * .2:.0f} {thick * 1.5:.0f},4Q{thick * .5:.0f},-4 0,8Q{-thick * .5:.0f},-4 {-thick * 1.5:.0f},4Z")
            art, body = "", self.shape(trunk, wood)
            if crown == "bonsai" or level > 3 and crown in ("round", "cloud", "willow"):
                body = (self.tube(f"M0,{-tall * .7:.0f}Q{-50 * size:.0f},{-tall - 6} {-66 * size:.0f},{-tall - 34 * size:.0f}M0,{-tall * .7:.0f}Q{46 * size:.0f},{-tall - 10} {60 * size:.0f},{-tall - 50 * size:.0f}",
                    wood, 16) + body)
            if level > 3 and crown in ("round", "cloud", "willow"):
                art += at(-96, -tall - 26, self.parts(parts), size * .56) + at(98, -tall - 34, self.parts(parts), size * .54)
            if level > 3 and crown in ("fir", "cap", "palm", "bonsai", "crystal"):
                art += (at(-116, 2, self.tube("M0,0L0,-30", wood, 12) + at(0, -26, self.parts(parts), size * .36))
                    + at(118, 2, self.tube("M0,0L0,-24", wood, 12) + at(0, -20, self.parts(parts), size * .3)))
            wide = {"willow": 1.05, "palm": 1.1, "fir": 1.08}.get(crown, 1)
            high = {"fir": 1.04, "palm": 1, "willow": .95}.get(crown, .92)
            crown_art = at(0, -tall, self.parts(parts, size * wide, size * high))
            art += body + crown_art
            if crown == "palm":
                art += "".join(at(x * size, -tall + y * size, self.shape(disc(0, 0, 13), "#A8602C", small=True, edge=7)) for x,
                    y in ((-16, -44), (16, -42), (0, -34)))
            if fruit and level > 1 or crown in ("round", "bonsai") and level > 2:
                spots = [(-62, -34), (-24, -66), (30, -92), (64, -36), (8, -28), (-40, -100)][:1 + level]
                for x, y in spots:
                    colour = "gold" if level > 4 and x > 0 else "bloom"
                    art += at(x * size * wide, -tall + y * size * high,
                        self.shape(disc(0, 0, 11, 12), colour, small=True, edge=6) + self.dots("-3,-4", "white", 5), .8
                        + .09 * level)
            if level > 1:
                face = .42 + .15 * level
                lower = -tall * .5
                if level < 5:
                    art += at(0, lower, self.eyes(wood, "-12,0 12,0", 9, mood) + self.line("M-8,13Q0,21 8,13", "ink", 4), face)
                else:
                    art += (self.door(0, 62, 42)
                        + at(0, -92, self.eyes(wood, "-13,0 13,0", 9.5, mood) + self.line("M-9,14Q0,23 9,14", "ink", 4), 1.1))
            top = -tall - 150 * size * high
            if level > 3:  # a swing and lanterns in the branches
                art += (self.tube(f"M-92,{-tall - 6}L-92,-34M-62,{-tall - 6}L-62,-34", "rope", 3, edge=5)
                    + self.shape("M-102,-36L-52,-36L-54,-26L-100,-26Z", "trim", small=True))
                for x, drop in ((62, 34), (96, 20)):
                    art += at(x, -tall + drop, self.halo(0, 0, 34) + self.line("M0,-12L0,-44", "rope=", 4)
                        + self.shape(disc(0, 0, 11, 13), "glow", small=True, edge=7))
            if level > 4 and crown not in ("fir", "palm", "crystal"):  # a tree house
                art += at(2, -tall - 58, self.house(0, 76, 42, 50, self.window(0, -20, .7), "roof"), 1)
        if level > 4:
            art += self.sparkles([(-130, top + 90), (126, top + 70), (-60, top + 8), (80, top + 14)])
        return art

    def figure(self, size):
        """The whole animal, sitting."""
        body = [("shape", "fur", "M-50,-2C-72,-44 -42,-104 0,-104S72,-44 50,-2Q0,12 -50,-2Z"),
            ("patch", "cream", "M-30,-8C-46,-36 -26,-78 0,-78S46,-36 30,-8Q0,0 -30,-8Z"), ("pair", "fur", disc(36, -4, 24, 14))]
        arms = [("pair", "fur", "M40,-80C66,-72 70,-40 48,-26C34,-22 24,-34 34,-46Z")]
        return at(0, 0, self.parts(body) + self.mark(0, -34, 1, "trim", 6) + self.parts(arms)
            + at(0, -134, self.parts(self.face)), size)

    def statue(self):
        level, art = self.level, ""
        base = lambda w, h, colour, y=0: self.shape(f"M{-w / 2},{y - h}L{-w / 2 + 5},{y - 6}Q{-w / 2 + 4},{y + 3} {-w / 2 + 14},{y + 4}Q0,{y + 12} {w / 2 - 14},{y + 4}Q{w / 2 - 4},{y + 3} {w / 2 - 5},{y - 6}L{w / 2},{y - h}Q0,{y - h + 10} {-w / 2},{y - h}Z",
            colour) + self.shape(
            f"M{-w / 2 - 9},{y - h - 7}Q0,{y - h - 19} {w / 2 + 9},{y - h - 7}L{w / 2 + 8},{y - h + 5}Q0,{y - h + 17} {-w / 2 - 8},{y - h + 5}Z",
            colour, small=True)
        colours = dict(self.palette)
        if level < 3:  # still bare stone
            grey = {name: blend(c, "#A4AEC4", .86) for name, c in self.palette.items()
                if name not in ("ink", "wood", "earth", "stone")}
            kept_face = self.face
            self.face = [tuple(blend(v, "#A4AEC4", .86) if i == 1 and v.startswith("#") else v for i, v in enumerate(part))
                for part in self.face]
            self.face = [part[:4] + ("asleep",) if part[0] == "eyes" else part for part in self.face if part[1] != "#FF9AA8"]
            self.palette.update(grey)
        if level == 1:  # the head looks out of the rock already
            art += (at(0, -58, self.parts(self.face), .95)
                + self.shape("M-74,2C-92,-30 -70,-56 -44,-46Q-22,-60 0,-40Q24,-58 46,-46C76,-54 90,-26 74,2Q0,16 -74,2Z",
                "stone"))
            art += self.line("M-48,-22l14,8l-4,12M36,-24l-10,10l8,10", "stone=", 4, .7)
        elif level == 2:
            art += base(112, 30, "stone") + at(0, -42, self.figure(.92))
        self.palette.update(colours)
        if level < 3:
            self.face = kept_face
            if self.dreaming:
                return art
            art += at(88, 6, self.tube("M-10,0L16,-50", "wood", 8)
                + self.shape("M2,-58L34,-44L28,-30L-4,-44Z", "trim", small=True), .95)  # the hammer
            return art
        if level == 3:
            art += base(132, 40, "stone") + self.mark(0, -16, 1, "gold", 6) + at(0, -54, self.figure(1.12))
        else:
            art += self.halo(0, -210, 190, "#FFF0A8", .7)
            if level == 5:
                art += base(214, 24, "second") + base(164, 38, "cream", -30)
            else:
                art += base(186, 20, "stone") + base(146, 36, "cream", -26)
            high = 80 if level == 5 else 74
            art += (self.mark(0, -high + 30, 1, "trim", 6) + self.mark(-46, -high + 28, .7, "second", 6)
                + self.mark(46, -high + 28, .7, "second", 6))
            size = min(1.26 if level == 4 else 1.42, (425 - high) / (134 - top(self.face)))
            art += at(0, -high, self.figure(size))
            wreath = "".join(self.shape(ring(5, 5, 14, round(x), round(-high - 74 * size - x * x * .012)),
                ("bloom", "gold", "second")[i % 3], small=True, edge=5) for i,
                x in enumerate(range(-44, 45, 15 if level == 5 else 18)))
            art += wreath
            if level == 5:  # fountains on both sides
                for side in (-1, 1):
                    art += f'<path d="M{side * 78},-62C{side * 84},-118 {side * 118},-118 {side * 124},-22" fill="none" stroke="#6CCBF0" stroke-width="15" stroke-linecap="round"/><path d="M{side * 78},-62C{side * 84},-118 {side * 118},-118 {side * 124},-22" fill="none" stroke="#E4FBFF" stroke-width="6" stroke-linecap="round"/>'
                    art += at(side * 128, 8, self.shape("M-38,-30Q0,-22 38,-30Q36,0 0,2T-38,-30Z", "cream", small=True)
                        + f'<ellipse cy="-30" rx="36" ry="8" fill="#8CDCF8" stroke="{self.colour("gem=")}" stroke-width="4"/><path d="M-16,-31q8,-5 16,0t16,0" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round"/>')
                art += self.sparkles([(-110, -250), (118, -280), (-96, -340), (104, -180)])
        return art

    def totem(self):
        level, art = self.level, ""
        tones = ["second", "roof", "trim", "leaf"]
        forms = ["M-{a},-66Q-{b},-34 -{a},0Q0,10 {a},0Q{b},-34 {a},-66Q0,-56 -{a},-66Z",
            "M-{a},-64L-{a},-2Q0,8 {a},-2L{a},-64Q0,-54 -{a},-64Z",
                 "M-{c},-66L-{b},-34L-{c},0Q0,8 {c},0L{b},-34L{c},-66Q0,-58 -{c},-66Z"]
        form = forms[self.theme["id"] % 3]
        blocks = (0, 1, 2, 3, 3, 4)[level]
        width = 58 + 2 * level
        y = 0
        if level > 2:
            art += self.shape(f"M{-width - 22},-14Q0,-22 {width + 22},-14L{width + 18},4Q0,16 {-width - 18},4Z", "stone")
            y = -14
        back = ""
        for i in range(blocks):
            a = width - 5 * i
            colour = tones[i]
            path = form.format(a=a, b=a + 12, c=a - 8)
            mood = ("calm", "open", "wink", "open")[i] if level > 1 else "asleep"
            mouth = (self.line("M-20,-20Q0,-4 20,-20", colour + "=", 6),
                self.parts([("flat", "#7A1E3C", "M-22,-24Q0,-18 22,-24Q16,-4 0,-4T-22,-24Z"),
                ("flat", "white", "M-12,-22L-4,-20L-6,-12L-12,-14ZM12,-22L4,-20L6,-12L12,-14Z")]),
                     self.parts([("flat", "#7A1E3C", disc(0, -16, 9, 8))]),
                     self.line("M-18,-18Q-9,-10 0,-18T18,-18", colour + "=", 6))[i]
            pattern = (self.line(f"M{-a + 4},-56Q0,-46 {a - 4},-56", colour + "+", 5, .9)
                + self.mark(-a + 17, -22, .5, "cream", 8) + self.mark(a - 17, -22, .5, "cream", 8))
            if i == 1 and level > 2:  # wings
                far = 118 + 8 * level
                limb = self.theme["id"] % 4
                if limb == 0:  # feathers
                    feathers = "".join(self.shape(f"M30,-30C{70 + 10 * k},{-66 + 22 * k} {far - 14 - 14 * k},{-74 + 24 * k} {far - 18 * k},{-62 + 26 * k}C{far - 10 - 10 * k},{-30 + 18 * k} 70,{-8 + 4 * k} 30,-10Z",
                        ("gold", "trim", "bloom")[k], small=True, both=True)
                        for k in range(3))
                elif limb == 1:  # arms in the air
                    feathers = (self.tube(f"M40,-24C{far - 40},-14 {far - 20},-40 {far - 26},-92", "trim", 24, both=True)
                        + self.shape(disc(far - 26, -98, 21), "gold", small=True, both=True)
                        + self.line(f"M{far - 30},-62L{far - 8},-60M{far - 34},-48L{far - 12},-42", "cream", 6, both=True))
                elif limb == 2:  # leaves
                    feathers = "".join(self.shape(f"M36,-26C{60 + 8 * k},{-70 + 30 * k} {far - 34},{-96 + 42 * k} {far},{-84 + 46 * k}C{far - 12},{-44 + 34 * k} {far - 50},{-16 + 14 * k} 36,-16Z",
                        ("leaf", "bloom")[k], small=True, both=True)
                                       + self.line(f"M60,{-34 + 10 * k}L{far - 24},{-74 + 42 * k}", "leaf+" if k == 0
                                       else "bloom+", 5, both=True) for k in range(2))
                else:  # round ears like a butterfly
                    feathers = (self.shape(f"M34,-30C60,-104 {far},-116 {far},-66C{far},-40 70,-24 34,-20Z", "bloom",
                        both=True) + self.shape(f"M34,-24C70,-30 {far - 14},-24 {far - 18},2C{far - 30},22 60,10 34,-8Z",
                        "trim", both=True) + self.dots(f"{far - 30},-70 -{far - 30},-70", "cream", 20))
                back += at(0, y, feathers)
            if i == 0 and level > 3 or i == 2 and level > 4:
                back += at(0, y, self.shape(f"M{a - 8},-44C{a + 26},-52 {a + 34},-22 {a - 6},-16Z", "bloom", small=True,
                    both=True))
            art += at(0, y, self.shape(path, colour, pattern) + self.eyes(colour, "-20,-38 20,-38", 12, mood) + mouth)
            y -= 62
        art = back + art
        size = min((0, 0, .62, .8, 1, 1)[level], (428 + y) / (34 - top(self.face)))
        if size:
            art = (at(0, y - 34, self.halo(0, 0, 150, "#FFE88A", .8)) if level > 3 else "") + art
            rays_ = self.tube(rays(11, 90, 114, 0, 0, -.32, .704), "gold", 11, edge=8) if level > 4 else ""
            art += at(0, y - 34 * size, rays_ + self.parts(self.face), size)
        else:
            art += (self.shape("M-60,-64Q0,-80 60,-64Q0,-50 -60,-64Z", "wood+", small=True)
                + self.line("M-24,-65Q0,-72 24,-65", "wood-", 4))
        if level > 4:
            art += self.sparkles([(-120, -300), (124, -330), (-104, -190), (130, -170)])
        return art

    # The whole picture
    def site(self):
        """Level 0: pegs and a rope, what the house will be made of, and the house to come as a dream in chalk."""
        self.level, self.dreaming = 2, True
        dream = DRAW[self.kind](self)
        self.level = 0
        art = self.ground(250)
        art += f'<g filter="url(#dream)">{dream}</g>'
        art += self.tube("M-112,12L-112,-28M112,12L112,-28M-70,28L-70,-10M70,28L70,-10", "wood", 9)
        art += (self.line("M-112,-20Q-92,0 -70,-2Q0,16 70,-2Q92,0 112,-20", "rope=", 8)
            + self.line("M-112,-20Q-92,0 -70,-2Q0,16 70,-2Q92,0 112,-20", "rope", 4))
        for i, colour in enumerate(("roof", "second", "roof")):
            art += at(-142 + 12 * i - 24 * (i == 2), 20 - 17 * i,
                self.shape("M-32,-14Q0,-18 32,-14L32,0Q0,4 -32,0Z", colour if self.kind != "tree" else "leaf", small=True,
                edge=8))
        sign = (self.tube("M0,0L0,-52", "wood", 9)
            + self.shape("M-34,-86Q0,-92 34,-86L32,-46Q0,-42 -34,-46Z", "wood", small=True)
            + self.mark(0, -66, .95, "cream", 6))
        return art + at(142, 22, sign, 1, 4) + self.plant(168, 30, .7)

    def draw(self):
        level = self.level
        if level == 0:
            return self.site()
        wide = self.kind in PLANS
        width = (0, 210, 250, 320, 356, 384)[level] if wide else (0, 190, 214, 250, 292, 336)[level]
        half = width / 2
        art = self.ground(width)
        if level > 4:
            art += (self.banner(-half + 16, 4, 186)
                + at(half - 16, 0, f'<g transform="scale(-1 1)">{self.banner(0, 4, 186, "roof")}</g>'))
        art += DRAW[self.kind](self)
        # the garden in front, and who lives there
        if level > 1:
            art += self.plant(-half + 34, 22, .74 + .05 * level) + self.plant(half - 30, 20, .68 + .05 * level)
            if wide:
                art += at(half - 66, 30, self.figure(.3))
        if level > 2:
            art += self.plant(half - 68, 30, .7) if not wide else ""
            art += self.lamp(-half + 10, 22, 62)
        if level > 3:
            art += self.lamp(half - 10, 22, 62) + (at(-half + 78, 32, self.figure(.3)) if wide else self.plant(-half + 76, 32, .7))
        if level > 4 and wide:
            art += self.sparkles([(-150, -250), (156, -266), (-110, -350), (112, -360)])
        return art

    def picture(self):
        dream = ('<filter id="dream" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB"><feMorphology in="SourceAlpha" operator="dilate" radius="3" result="big"/>'
                 '<feFlood flood-color="#FFF6DC" flood-opacity=".95"/><feComposite in2="big" operator="in"/><feComposite in2="SourceAlpha" operator="out" result="rim"/>'
                 '<feFlood flood-color="#FFF6DC" flood-opacity=".34"/><feComposite in2="SourceAlpha" operator="in" result="fill"/><feMorphology in="SourceAlpha" operator="dilate" radius="6" result="wide"/><feFlood flood-color="#3A2060" flood-opacity=".3"/><feComposite in2="wide" operator="in"/><feComposite in2="big" operator="out" result="dark"/><feMerge><feMergeNode in="dark"/><feMergeNode in="fill"/><feMergeNode in="rim"/></feMerge></filter>') if self.level == 0 else ""
        return self.svg(dream + at(0, 0, self.draw(), (1, 1.24, 1.14, 1.05, 1, 1)[self.level]), BOX)


PLANS = {"CatHouseWhite": Building.cottage, "CatHouseBrown": Building.workshop, "CatHouseGray": Building.tower,
    "CatHousePink": Building.stall,
         "CatHouseBlue": Building.mill, "CathouseOrange": Building.hall, "shamanHouse": Building.shaman}
DRAW = {**PLANS, "tree": Building.tree, "statue": Building.statue, "totemPillar": Building.totem}


def pictures():
    return ((f"village/{theme['id']}/{building['kind']}-{level}", Building(building["kind"], theme["id"], level).picture())
            for theme in THEMES for building in theme["buildings"] for level in range(6))


if __name__ == "__main__":
    print(Building(sys.argv[1], int(sys.argv[2]), int(sys.argv[3])).picture())
