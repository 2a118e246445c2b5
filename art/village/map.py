#!/usr/bin/env python3
"""Draws the parts of the world map. For a look at one:  map.py village/island-9 > island.svg

village/island-0 to 26                     0 0 is the island's middle
village/bank-left-0 to 7, bank-right-0 to 8  the shores from the bottom up, each 1190 high; the right ones lie half a tile
                                           lower. x 0 is the edge of a phone's screen
village/water                              from the last tribe down to the first; stretched over the whole map

The map is 9460 high. Where the islands and stepping stones lie is told by content/data/WorldMap.xml."""
import math
import random
import re
import sys

from building import THEMES, Building

HEIGHT, TILE = 9460, 1190
SHORES = [  # from the first tribe to the last: water light and deep, bank light, main and deep, leaves light and deep
    ("#8FE9DC", "#2FB2C4", "#CBEB78", "#86C858", "#3F8F4C", "#7CC65C", "#2A7A4E"), ("#96ECD4", "#34B4B8", "#DCEE84", "#9CC858", "#5A9444", "#A4CC50", "#3C8448"),
    ("#A0E8F0", "#3FA6DC", "#E8EE88", "#A8C850", "#6C9440", "#C4C450", "#5C8A40"), ("#98ECE4", "#36B0CC", "#DCF08C", "#A0D45C", "#5C9C48", "#90CC58", "#348450"),
    ("#A0F0EC", "#2CA8DC", "#FFF4C8", "#F4DC9C", "#C49C5C", "#6CC878", "#2C8C68"), ("#90ECE0", "#34A4C8", "#FFE0A8", "#E8A868", "#A4643C", "#DCA850", "#94583C"),
    ("#B4B4F4", "#6C64C0", "#C8A8E0", "#8C68A8", "#4C3470", "#B07CB8", "#543878"), ("#A4E4F0", "#4C9CD0", "#C0E498", "#78B07C", "#3C7864", "#5CAC84", "#246058"),
    ("#C4ECFC", "#5CA4DC", "#FFFFFF", "#DCEAF8", "#94B4DC", "#A4D0DC", "#4C84A8"), ("#C4B4FC", "#6C58C8", "#E4D8FF", "#A890E4", "#6448A8", "#A48CE8", "#5440A4")]


def mix(one, two, part):
    return "#" + "".join(f"{round(int(one[i:i + 2], 16) * (1 - part) + int(two[i:i + 2], 16) * part):02X}" for i in (1, 3, 5))


def shore(height, tone):
    place = min(max(height / HEIGHT, 0), .9999) * (len(SHORES) - 1)
    return mix(SHORES[int(place)][tone], SHORES[int(place) + 1][tone], place % 1)


def clay(name, size, glow="#FFF6D8", shade="#3A1466", strong=.5):
    return f"""<filter id="{name}" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="{size}" result="soft"/><feOffset in="soft" dx="{size * .9:.1f}" dy="{size * 1.3:.1f}" result="down"/>
<feFlood flood-color="{glow}" flood-opacity=".6"/><feComposite in2="down" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="lit"/>
<feOffset in="soft" dx="{size * -.9:.1f}" dy="{size * -1.7:.1f}" result="up"/><feFlood flood-color="{shade}" flood-opacity="{strong}"/>
<feComposite in2="up" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="dark"/>
<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="dark"/><feMergeNode in="lit"/></feMerge></filter>"""


CROWN = "M-26,-22C-40,-26 -40,-46 -26,-50C-26,-68 -6,-76 4,-66C18,-72 32,-58 28,-48C42,-42 38,-22 24,-22C14,-14 -14,-14 -26,-22Z"
TOP = "M-168,-2C-172,-48 -104,-68 -24,-66S164,-58 170,-8S112,60 8,62S-164,50 -168,-2Z"
CLIFF = "M-168,-2V20C-166,74 -60,98 8,96S170,70 170,18V-8Z"


def building(kind, tribe, level, name):
    """A building of the village, with names of its own so that it can stand in another picture."""
    art = Building(kind, tribe, level).picture()
    art = art[art.index(">", art.index("<svg")) + 1:art.rindex("</svg>")]
    art = re.sub(r"<title>.*?</title>", "", art, flags=re.S)
    return re.sub(r'(\bid="|url\(#|href="#)', rf"\g<1>{name}", art)


def island(tribe):
    """Everything that floats and bobs: the land, the tribe's first house and its totem. Returns definitions and drawing."""
    theme = THEMES[tribe]
    main, way = theme["land"]["ground"], theme["land"]["path"]
    glow, deep = mix(main, "#FFFFC8", .5), mix(main, "#2C5C68", .3)
    cliff, root, edge = mix(way, "#D08848", .45), mix(way, "#8A4A48", .72), mix(way, "#4A1C48", .88)
    defs = (clay("land", 4, "#FFFFFF", deep, .5) + clay("root", 5, "#FFF0D0", root, .6) +
            f'<linearGradient id="top" x1="0" y1="0" x2=".2" y2="1"><stop offset="0" stop-color="{glow}"/><stop offset=".6" stop-color="{main}"/><stop offset="1" stop-color="{mix(main, deep, .3)}"/></linearGradient>'
            f'<linearGradient id="cliff" x1="0" y1="0" x2="0" y2="1"><stop offset=".3" stop-color="{cliff}"/><stop offset="1" stop-color="{root}"/></linearGradient>')
    house = next(b["kind"] for b in theme["buildings"] if b["kind"] not in ("statue", "tree", "totemPillar"))
    art = (f'<path d="{CLIFF}{TOP}" fill="{edge}" stroke="{edge}" stroke-width="11" stroke-linejoin="round"/><path d="{CLIFF}" fill="url(#cliff)" filter="url(#root)"/><path d="M-118,50l-4,14M-64,68l3,12M70,69l-3,12M128,46l4,12" fill="none" stroke="{root}" stroke-width="6" stroke-linecap="round" opacity=".45"/>'
           f'<path d="{TOP}" fill="url(#top)" filter="url(#land)"/><path d="M-52,12C-46,30 -40,40 -30,60Q4,65 30,60C14,42 4,30 2,12Z" fill="{way}" opacity=".9"/>'
           f'<g transform="translate(112 2) scale(.45)">{building("totemPillar", tribe, 3, f"t{tribe}")}</g>'
           f'<g transform="translate(-34 18) scale(.62)">{building(house, tribe, 4, f"h{tribe}")}</g>')
    return defs, art


def bank(tile, right=False):
    """A shore; x 0 is the edge of a phone's screen, wider screens see more of it. The right one lies half a tile higher."""
    low, chance, side = tile * TILE + right * TILE / 2, random.Random(5 + right), -1 if right else 1
    edge = lambda y: 44 + 26 * math.sin(y * math.tau / TILE) + 16 * math.sin(y * 3 * math.tau / TILE + 1)
    tones = lambda y: [shore(y, i) for i in range(7)]
    stops = lambda i: "".join(f'<stop offset="{k / 4}" stop-color="{shore(low + TILE * (1 - k / 4), i)}"/>' for k in range(5))
    defs = clay("leaf", 5, "#FFFFD0", "#123A50", .5) + "".join(f'<linearGradient id="{n}" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="{TILE}">{stops(i)}</linearGradient>' for n, i in (("glow", 2), ("main", 3), ("deep", 4), ("foam", 0)))
    rim = lambda out: "M-400,-60L" + " ".join(f"{edge(TILE - y) + out:.0f},{y}" for y in range(-60, TILE + 61, 20)) + f" -400,{TILE + 60}Z"
    art = f'<g transform="scale({side} 1)"><path d="{rim(30)}" fill="url(#foam)" opacity=".55"/><path d="{rim(15)}" fill="url(#deep)"/><path d="{rim(2)}" fill="url(#main)"/><path d="{rim(-12)}" fill="url(#glow)" opacity=".6"/></g>'
    plants = [(96, edge(TILE - 96) - 40, 1.2, "r"), (62, edge(TILE - 62) - 150, 1, "r")]  # nothing tall grows across a tile's edge
    for n in range(11):
        y = 150 + n * (TILE - 190) / 10
        plants.append((y + chance.uniform(-8, 16), edge(TILE - y) - chance.uniform(26, 70), chance.uniform(1.1, 1.6), chance.choice("tttr")))
        plants.append((y + 12, edge(TILE - y) - 190 - chance.uniform(0, 40), chance.uniform(1.3, 1.6), "t"))
    for y, x, size, kind in sorted(plants):
        tone = tones(low + TILE - y)
        crown = CROWN if kind != "r" else "M-40,0C-56,-6 -44,-36 -26,-32C-20,-52 14,-52 18,-34C38,-42 54,-6 36,0Q0,8 -40,0Z"
        art += f'<g transform="translate({x * side:.0f} {y:.0f}) scale({size:.2f})"><ellipse cx="6" cy="2" rx="34" ry="9" fill="{tone[4]}" opacity=".6"/>'
        art += ("" if kind == "r" else f'<path d="M-5,2L-6,-26H6L5,2Z" fill="{mix("#7A4A2C", tone[6], .3)}"/>')
        art += f'<path filter="url(#leaf)" fill="{mix(tone[5], tone[6], .25 if kind == "t" else .5)}" d="{crown}"/></g>'
    return defs, art


def water():
    stops = "".join(f'<stop offset="{i / 8}" stop-color="{mix(shore(HEIGHT * (1 - i / 8), 0), shore(HEIGHT * (1 - i / 8), 1), .55)}"/>' for i in range(9))
    return f'<linearGradient id="water" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient>'


def picture(box, defs, art=""):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{box[2]}" height="{box[3]}" viewBox="{" ".join(map(str, box))}"><defs>{defs}</defs>{art}</svg>'


def pictures():
    for tribe in range(len(THEMES)):
        yield f"village/island-{tribe}", picture((-190, -270, 380, 380), *island(tribe))
    for tile in range(8):
        yield f"village/bank-left-{tile}", picture((-180, 0, 330, TILE), *bank(tile))
    for tile in range(9):
        yield f"village/bank-right-{tile}", picture((-150, 0, 330, TILE), *bank(tile - 1, True))
    yield "village/water", picture((0, 0, 32, 1024), water(), '<rect width="32" height="1024" fill="url(#water)"/>')


if __name__ == "__main__":
    print(dict(pictures())[sys.argv[1]])
