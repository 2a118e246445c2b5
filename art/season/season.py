#!/usr/bin/env python3
"""Draws what a season brings along:  season.py NAME [PART] > picture.svg     without a name: lists the seasons

PART   emblem      the season's sign on a medal, 0,0 in its middle
       symbol      the sign alone: marks the bricks whose length a quest asks for, and flies to the quest
       header      ribbon with the sign above it; the season's name is written round 0,0, at most 470 wide
       background  1080 x 2400, the middle 1920 are always seen: behind the loader and the season's dialogs
       valley      the same without its road: behind the stages
       road        a piece of road for one stage; it repeats every 212 pixels
       all         the three together, to look at (without PART)
A season is a line in SEASONS: title, its four tones, its sky from top to bottom, its hills from far to near, the light in
the sky, the prize of its last stage (a mask of masks/mask.py), and what its sign, its scenery and its air look like."""
import math
import random
import sys

SEASONS = {
    # light, main, deep, line
    "fireflies": dict(title="Firefly Nights", tones=("#DDB4FF", "#9A5FE0", "#6532AE", "#341466"),
                      sky=("#241356", "#4A2C92", "#9A5CB4", "#F2A08C"), hills=("#6A48A8", "#4C3490", "#33267A", "#221A5C"),
                      crown=("#5C6AC0", "#2A2C78"), path=("#C9A2E4", "#7450B0"), light=("#FFF6C8", "#FFE07A", 800, 330, 84), mask="44-firefly"),
    "blossom": dict(title="Blossom Wind", tones=("#FFD6EA", "#F08ABE", "#C04A90", "#6E1A52"),
                    sky=("#6CC4E8", "#A8E0F0", "#FFE4EC", "#FFD0C0"), hills=("#A8CCE0", "#9AD0B0", "#7CC07A", "#4E9F5C"),
                    crown=("#FFC4DC", "#E077AC"), path=("#FFEBC0", "#E8B080"), light=("#FFFDE8", "#FFF0B0", 260, 330, 92), mask="45-blossom"),
    "tide": dict(title="Songs of the Tide", tones=("#B4F7F0", "#35BFC4", "#147A90", "#0B4258"),
                 sky=("#2E9AD0", "#74D0E4", "#D4F6E4", "#FFF0C0"), hills=("#7CC8D8", "#38AEC4", "#F4D898", "#DCA862"),
                 crown=("#8CDA7C", "#2E8A5A"), path=("#FFF0C8", "#E0B070"), light=("#FFFDE8", "#FFF0B0", 800, 300, 96), mask="46-crab"),
    "harvest": dict(title="Harvest Moon", tones=("#FFD98A", "#FF9E2C", "#CC5A18", "#6E260A"),
                    sky=("#5A2E78", "#B4506E", "#FF9A5C", "#FFD88A"), hills=("#B4607A", "#C8703C", "#D08A34", "#8A5624"),
                    crown=("#FFB04A", "#B8481E"), path=("#FFE0A0", "#C88440"), light=("#FFF9DC", "#FFE09A", 280, 350, 130), mask="47-maize"),
}

GOLD = "#FFF6B8", "#FFCB3D", "#D97A12"
made = 0


def fade(*colours, flat=False):
    """A gradient from the top left; returns its definition and how to use it."""
    global made
    made += 1
    stops = "".join(f'<stop offset="{i / max(len(colours) - 1, 1):.2f}" stop-color="{c}"/>' for i, c in enumerate(colours))
    return f'<linearGradient id="g{made}" x2="{0 if flat else .15}" y2="1">{stops}</linearGradient>', f"url(#g{made})"


def glow(x, y, r, colour, strength=1.0):
    global made
    made += 1
    return (f'<radialGradient id="g{made}"><stop stop-color="{colour}" stop-opacity="{strength}"/><stop offset=".3" stop-color="{colour}" '
            f'stop-opacity="{strength * .5:.2f}"/><stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>'
            f'<circle cx="{x}" cy="{y}" r="{r}" fill="url(#g{made})"/>')


def shape(path, line, *colours, width=12, turns=(0,), clay="clay", mirrored=False):
    """Outlined in its own line tone and rounded."""
    gradient, fill = fade(*colours)
    paths = "".join(f'<path d="{path}" transform="rotate({t})"/>' for t in turns)
    if mirrored:
        paths += f'<g transform="scale(-1 1)">{paths}</g>'
    return (f'{gradient}<g fill="{line}" stroke="{line}" stroke-width="{width}" stroke-linejoin="round">{paths}</g>'
            f'<g fill="{fill}" filter="url(#{clay})">{paths}</g>')


def stroke(path, colour, width):
    return f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round"/>'


def face(y, line, gap=17, size=1.0):
    eyes = "".join(f'<g transform="translate({x} {y}) scale({size})"><ellipse rx="9" ry="11" fill="{line}"/><circle cx="-3" cy="-4" r="3.6" fill="#fff"/></g>' for x in (-gap, gap))
    return (eyes + stroke(f"M{-9 * size},{y + 12 * size}Q0,{y + 22 * size} {9 * size},{y + 12 * size}", line, 5 * size)
            + "".join(f'<circle cx="{x}" cy="{y + 13 * size}" r="{6 * size}" fill="#FF8A7A" opacity=".55"/>' for x in (-gap - 12 * size, gap + 12 * size)))


# The signs: about 130 wide, 0,0 in their middle

def fireflies_sign():
    return (shape("M14,-14C40,-66 84,-62 82,-34C80,-8 44,4 18,6Z", "#2A2470", "#F0FAFF", "#B4D8FF", "#7C9CE8", mirrored=True)
            + stroke("M-12,-46Q-20,-72 -38,-76M12,-46Q20,-72 38,-76", "#2A1450", 8)
            + '<circle cx="-39" cy="-76" r="7" fill="#2A1450"/><circle cx="39" cy="-76" r="7" fill="#2A1450"/>'
            + shape("M0,-54C34,-54 50,-26 50,8C50,44 28,66 0,66S-50,44 -50,8C-50,-26 -34,-54 0,-54Z", "#4A2408", "#FFFFE0", "#FFE45C", "#FFB52E")
            + shape("M0,-54C30,-54 46,-34 49,-10Q24,-24 0,-8Q-24,-24 -49,-10C-46,-34 -30,-54 0,-54Z", "#2A1450", "#9A74E0", "#5A34A4", "#3A1E7C", width=7, clay="clay-s")
            + face(14, "#4A2408"))


def blossom_sign():
    return (shape("M0,-14C-38,-36 -42,-78 -13,-76L0,-64L13,-76C42,-78 38,-36 0,-14Z", "#7A1A52", "#FFF0F8", "#FFACD2", "#E468A6", turns=(0, 72, 144, 216, 288))
            + shape("M-30,0a30,30 0 1 1 60,0a30,30 0 1 1 -60,0Z", "#8C3A10", "#FFF9C0", "#FFD84A", "#F09A1E", width=8, clay="clay-s") + face(-5, "#6E260A", 12, .8))


def tide_sign():
    return (shape("M0,60C-30,58 -40,46 -42,34C-82,2 -86,-24 -66,-40Q-56,-66 -28,-62Q0,-84 28,-62Q56,-66 66,-40C86,-24 82,2 42,34C40,46 30,58 0,60Z", "#6A1E3C", "#FFEFD8", "#FF9E8C", "#DC5470")
            + stroke("M-12,36Q-26,0 -28,-46M-28,34Q-54,4 -58,-26M12,36Q26,0 28,-46M28,34Q54,4 58,-26M0,-4V-58", "#C8405C", 5) + face(16, "#5A1430", 16))


def harvest_sign():
    corn = "".join(f"M{x},{y}v.1" for y, row in ((-52, (-8, 8)), (-36, (-20, 0, 20)), (-20, (-27, -9, 9, 27)), (44, (-16, 0, 16))) for x in row)
    return (shape("M0,-78C30,-66 42,-28 42,6C42,46 24,64 0,64S-42,46 -42,6C-42,-28 -30,-66 0,-78Z", "#7A3408", "#FFF9B8", "#FFD23A", "#F09A1E")
            + stroke(corn, "#F2A41E", 11) + stroke(corn, "#FFF3A0", 5) + face(6, "#6E260A", 15)
            + shape("M6,70C20,52 30,20 70,-16C80,32 58,70 12,76Z", "#1E5A28", "#E4F58A", "#86C93A", "#3A8A3A", mirrored=True))


# What grows, and what is in the air

TREE = "M-58,-52C-84,-56 -86,-92 -60,-98C-66,-128 -34,-142 -18,-130C-8,-156 34,-152 36,-126C60,-134 80,-108 64,-92C88,-82 82,-50 56,-52C46,-36 20,-38 10,-46C-4,-34 -44,-34 -58,-52Z"


def tree(x, y, size, season, trunk="#6A3A3C"):
    gradient, fill = fade(*season["crown"])
    return (f'{gradient}<g transform="translate({x} {y}) scale({size})"><path d="M-9,0C-4,-30 -7,-50 -15,-70H15C7,-50 7,-30 11,0Z" fill="{trunk}"/>'
            f'<path d="{TREE}" fill="{fill}" filter="url(#clay-leaf)"/>'
            f'{stroke("M-44,-96q10,-16 26,-10M6,-124q14,-8 22,4M-34,-66q12,-8 22,0M28,-84q12,-8 22,0", "#FFF6D8", 5).replace("/>", chr(32) + "opacity=" + chr(34) + ".35" + chr(34) + "/>")}</g>')


def trees(season, *places):
    return "".join(tree(*place, season) for place in places)


def lantern(x, y, size):
    return (f'{glow(x, y, 120 * size, "#FFD86A", .75)}<g transform="translate({x} {y}) scale({size})">'
            + stroke("M0,-46V-30", "#3A1A10", 6) + shape("M-30,-22Q0,-34 30,-22Q42,6 26,34Q0,42 -26,34Q-42,6 -30,-22Z", "#5A2408", "#FFFBD0", "#FFCE3A", "#FF8F2A", width=9, clay="clay-s")
            + stroke("M-11,-26Q-18,6 -10,36M11,-26Q18,6 10,36", "#E07A1E", 4) + stroke("M-20,-28H20M-16,38H16", "#7A3A18", 9) + "</g>")


def fireflies_scene(season, rnd):
    cords = stroke("M-20,60Q270,230 560,90T1100,70", "#1C0E44", 6)
    lights = "".join(glow(rnd.randint(20, 1060), rnd.randint(520, 2080), rnd.randint(18, 34), "#FFF08A", .95) for _ in range(44))
    stars = "".join(f"M{rnd.randint(10, 1070)},{rnd.randint(-230, 620)}v.1" for _ in range(60))
    return (stroke(stars, "#FFF6D8", 5).replace("/>", ' opacity=".7"/>'),
            trees(season, (70, 1010, 1.5), (250, 985, 1.05), (1000, 1020, 1.6), (846, 985, 1)),
            lights + cords + "".join(lantern(*place) for place in ((120, 170, 1), (330, 190, .8), (790, 152, .85), (985, 130, 1.05))))


def blossom_scene(season, rnd):
    petals = "".join(f'<path d="M0,-15C14,-11 14,9 0,15C-14,9 -14,-11 0,-15Z" transform="translate({rnd.randint(0, 1080)} {rnd.randint(-200, 2100)}) rotate({rnd.randint(0, 180)}) scale({rnd.uniform(.7, 1.5):.2f})"/>' for _ in range(54))
    branch = (stroke("M-20,-60Q150,40 330,26M120,16Q210,110 300,128M1100,-20Q960,80 820,60", "#7A3A3C", 20)
              + "".join(f'<g transform="translate({x} {y}) rotate({t}) scale({s})">{blossom_sign()}</g>' for x, y, t, s in
                        ((30, 8, 10, .9), (150, 46, -20, .75), (262, 22, 20, .62), (300, 128, 0, .7), (1040, 40, 14, .9), (930, 78, -12, .7), (836, 60, 30, .55))))
    return "", trees(season, (80, 1010, 1.7), (280, 990, 1.15), (1000, 1020, 1.8), (830, 985, 1.1)), f'<g fill="#FFB4D4" stroke="#E077AC" stroke-width="2">{petals}</g>', branch


def tide_scene(season, rnd):
    waves = "".join(stroke(f"M{rnd.randint(-40, 980)},{y}q22,-14 44,0t44,0t44,0", "#E8FFFF", 7).replace("/>", ' opacity=".65"/>') for y in range(800, 1070, 24) for _ in (0, 1))
    bubbles = "".join(f'<circle cx="{rnd.randint(20, 1060)}" cy="{rnd.randint(1100, 2100)}" r="{rnd.randint(7, 12)}"/>' for _ in range(24))
    shells = "".join(f'<g transform="translate({x} {y}) rotate({t}) scale({s})">{tide_sign()}</g>' for x, y, t, s in ((96, 1290, -16, .7), (1000, 1420, 18, .85), (70, 1790, 10, .8), (1010, 1960, -14, .75)))
    palm = "M0,0C-16,-120 10,-230 60,-300L84,-290C46,-220 36,-120 50,0Z"
    leaves = "M0,0C30,-60 110,-70 160,-10C110,-26 50,-20 0,0Z"
    sand = '<path d="M-66,14C-48,-12 -20,-20 8,-14C30,-28 66,-22 78,-8C96,-8 108,2 116,14C70,30 -20,30 -66,14Z" fill="#F4D69C"/>'  # where they grow
    def palm_tree(x, y, s):
        return (f'<g transform="translate({x} {y}) scale({s} {abs(s)})">{shape(palm, "#5A2E14", "#E8B06A", "#B0703A", "#7A4420", width=8)}<g transform="translate(72 -296)">'
                + shape(leaves, "#145038", *["#B4E86A", "#4CB060", "#1F7A50"], width=8, turns=(-150, -195, -75, -110, -25, 20)) + f"</g>{sand}</g>")
    return "", waves, f'<g fill="#C89654" opacity=".45">{bubbles}</g>' + palm_tree(-10, 1180, 1.25) + palm_tree(1092, 1160, -1.1) + shells


def harvest_scene(season, rnd):
    wheat = stroke("M-24,0Q-20,-50 -34,-84M0,0V-104M24,0Q20,-50 34,-84", "#7A4A1C", 15) + stroke("M-24,0Q-20,-50 -34,-84M0,0V-104M24,0Q20,-50 34,-84", "#F2B84A", 7) + stroke(
        "M-34,-88v-26M-46,-80v-20M-22,-82v-20M0,-108v-28M-12,-98v-22M12,-98v-22M34,-88v-26M22,-82v-20M46,-80v-20", "#7A4A1C", 20) + stroke(
        "M-34,-88v-26M-46,-80v-20M-22,-82v-20M0,-108v-28M-12,-98v-22M12,-98v-22M34,-88v-26M22,-82v-20M46,-80v-20", "#FFD05A", 11)
    sheaves = "".join(f'<g transform="translate({x} {y}) rotate({t}) scale({s})">{wheat}</g>' for x, y, t, s in
                      ((190, 1130, -4, .62), (290, 1100, 4, .5), (880, 1130, 5, .62), (790, 1100, -4, .5), (250, 1330, -6, .8), (850, 1500, 6, .9), (190, 1620, 5, 1), (880, 1760, -5, 1.05), (190, 1960, -4, 1.15)))
    leaves = "".join(f'<path d="M0,-18C16,-10 14,10 0,18C-14,10 -16,-10 0,-18Z" transform="translate({rnd.randint(0, 1080)} {rnd.randint(-200, 1500)}) rotate({rnd.randint(0, 180)}) scale({rnd.uniform(.6, 1.3):.2f})" fill="{rnd.choice(("#FFCE3A", "#FF8F3A", "#F4604E"))}"/>' for _ in range(36))
    cobs = "".join(f'<g transform="translate({x} {y}) rotate({t}) scale({s})">{harvest_sign()}</g>' for x, y, t, s in ((84, 1440, -12, 1.1), (1004, 1330, 12, .95), (60, 1860, 8, 1.2), (1020, 1930, -10, 1.25)))
    return "", trees(season, (70, 1010, 1.6), (260, 985, 1.05), (1004, 1020, 1.7), (846, 985, 1)), sheaves + leaves + cobs


def road_ahead(season, ground, rnd):
    """It comes down the valley towards the player."""
    path, fill = fade(*season["path"], flat=True)
    road = "M500,%dC566,1040 %d,1080 %d,1150C%d,1260 %d,1500 %d,2160H%dC%d,1500 %d,1240 %d,1150C%d,1090 636,1040 596,%dZ"
    pebbles = "".join(f'<ellipse cx="{rnd.randint(430, 650)}" cy="{y}" rx="{rnd.randint(9, 18)}" ry="{rnd.randint(6, 11)}"/>' for y in range(1190, 2150, 66))
    return (f'<path d="{road % (1000, 470, 424, 366, 338, 296, 784, 742, 690, 640, 606, 1000)}" fill="{ground}" opacity=".5"/>'
            f'{path}<path d="{road % (996, 486, 444, 390, 366, 330, 750, 712, 660, 616, 586, 996)}" fill="{fill}"/>'
            f'<g fill="{season["path"][1]}" opacity=".55">{pebbles}</g>')


def road(name):
    """Both ends are alike, so the pieces join."""
    light, deep = SEASONS[name]["path"]
    ground, rnd = SEASONS[name]["hills"][3], random.Random(name)
    edge = "M%d,0C%d,36 %d,70 %d,106S%d,176 %d,212H%dC%d,176 %d,142 %d,106S%d,36 %d,0Z"
    pebbles = "".join(f'<ellipse cx="{rnd.choice((-1, 1)) * rnd.randint(74, 100)}" cy="{y}" rx="{rnd.randint(8, 14)}" ry="{rnd.randint(5, 9)}"/>' for y in range(20, 200, 34))
    return (f'<path d="{edge % (-142, -142, -156, -156, -142, -142, 142, 142, 156, 156, 142, 142)}" fill="{ground}" opacity=".6"/>'
            f'<path d="{edge % (-126, -126, -140, -140, -126, -126, 126, 126, 140, 140, 126, 126)}" fill="{deep}"/>'
            f'<path d="{edge % (-114, -114, -128, -128, -114, -114, 114, 114, 128, 128, 114, 114)}" fill="{light}" opacity=".38"/>'
            f'<g fill="{light}" opacity=".45">{pebbles}</g>')


def background(name, with_road=True):
    season, rnd = SEASONS[name], random.Random(name)
    far, mid, near, ground = season["hills"]
    light, halo, x, y, r = season["light"]
    high, middle, front, *overhead = globals()[name + "_scene"](season, rnd)
    sky, sky_fill = fade(*season["sky"], flat=True)
    parts = f'{sky}<path d="M0,-240H1080V2160H0Z" fill="{sky_fill}"/>{high}{glow(x, y, r * 4.2, halo, .8)}<circle cx="{x}" cy="{y}" r="{r}" fill="{light}"/>'
    cloud = "M-120,30C-150,30 -150,-8 -116,-8C-112,-40 -66,-46 -52,-22C-40,-64 32,-66 42,-20C62,-40 102,-24 98,2C130,0 136,30 108,30Z"
    parts += "".join(f'<path d="{cloud}" transform="translate({cx} {cy}) scale({s})" fill="{season["sky"][3]}" opacity=".55"/>' for cx, cy, s in ((150, 560, 1.2), (930, 500, .9), (560, 420, .7)))

    def hill(path, top, bottom):
        gradient, fill = fade(top, bottom, flat=True)
        return f'{gradient}<path d="{path}V2160H0Z" fill="{fill}"/>'
    parts += hill("M0,760C60,690 90,560 140,560C200,560 230,720 330,740C420,750 470,620 540,620C610,620 640,740 740,730C830,720 850,540 920,540C990,540 1010,690 1080,720", far, mid)
    parts += hill("M0,860C180,790 330,800 540,850S900,800 1080,840", mid, near) + middle
    parts += hill("M0,1010C200,950 380,985 540,1000S880,950 1080,1010", near, ground)
    parts += road_ahead(season, ground, rnd) if with_road else ""
    tufts = ""
    for y in range(1080, 2150, 74):  # grass, larger as it comes nearer
        x, size = rnd.choice((rnd.randint(20, 330), rnd.randint(760, 1060))), .6 + (y - 1080) / 1300
        tufts += f'<path d="M-26,-34Q-14,-24 -5,0H5Q14,-24 26,-34Q4,-26 0,-50Q-4,-26 -26,-34Z" transform="translate({x} {y}) scale({size:.2f})"/>'
    parts += f'<g fill="{near if name != "tide" else season["crown"][0]}" stroke="{season["crown"][1]}" stroke-opacity=".35" stroke-width="4">{tufts}</g>'
    return parts + front + ("".join(overhead) if with_road else "")


def sign(name):
    return globals()[name + "_sign"]()


def emblem(name):
    light, main, deep, line = SEASONS[name]["tones"]
    return (shape("M-92,0a92,92 0 1 1 184,0a92,92 0 1 1 -184,0Z", "#6A300C", *GOLD, width=10)
            + shape("M-74,0a74,74 0 1 1 148,0a74,74 0 1 1 -148,0Z", line, deep, main, light, width=8, clay="none")
            + glow(0, 0, 84, "#FFFBD0", .7) + f'<g transform="translate(0 -4)" filter="url(#shadow)">{sign(name)}</g>')


def header(name):
    light, main, deep, line = SEASONS[name]["tones"]
    back, back_fill = fade(main, deep)
    front, front_fill = fade(light, main, main, deep)
    tail = f'<path d="M-420,-36L-274,-48V74L-420,84L-388,22Z" fill="{back_fill}" stroke="{line}" stroke-width="6" stroke-linejoin="round"/><path d="M-274,74L-330,54V38H-274Z" fill="{line}"/>'
    side = f'<g transform="translate(-352 -44) rotate(-18) scale(.62)" filter="url(#shadow)">{sign(name)}</g>'
    return (f'{back}{front}{tail}<g transform="scale(-1 1)">{tail}</g>'
            f'<path d="M-332,-52Q0,-90 332,-52V60Q0,22 -332,60Z" fill="{front_fill}" stroke="{line}" stroke-width="6" stroke-linejoin="round" filter="url(#shadow)"/>'
            f'{stroke("M-320,-41Q0,-79 320,-41", "#fff", 4).replace("/>", chr(32) + "opacity=" + chr(34) + ".7" + chr(34) + "/>")}'
            f'<path d="M-318,48Q0,10 318,48" fill="none" stroke="#FFE07A" stroke-width="4" stroke-dasharray="2 11" stroke-linecap="round"/>'
            f'{side}<g transform="scale(-1 1)">{side}</g><g transform="translate(0 -128) scale(.92)" filter="url(#shadow)">{emblem(name)}</g>')


FILTERS = """<filter id="none"><feOffset/></filter>
<filter id="shadow" x="-20%" y="-20%" width="140%" height="160%" color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="4"/><feOffset dy="5" result="fall"/>
<feFlood flood-color="#2B1548" flood-opacity=".45"/><feComposite in2="fall" operator="in"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>""" + "".join(
    f"""<filter id="{name}" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="{blur}" result="soft"/>
<feOffset in="soft" dx="{dx}" dy="{dx * 1.5}" result="down"/><feFlood flood-color="{lit}" flood-opacity=".6"/><feComposite in2="down" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="lit"/>
<feOffset in="soft" dx="{-dx}" dy="{-dx * 1.9:.1f}" result="up"/><feFlood flood-color="#3A1466" flood-opacity=".5"/><feComposite in2="up" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="dark"/>
<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="dark"/><feMergeNode in="lit"/></feMerge></filter>""" for name, blur, dx, lit in
    (("clay", 4.5, 4, "#FFF6D8"), ("clay-s", 2.2, 2, "#FFF6D8"), ("clay-leaf", 6, 4, "#FFF6D8")))

PARTS = {"emblem": ("-112 -112 224 232", emblem), "symbol": ("-92 -92 184 184", sign), "header": ("-440 -240 880 350", header), "background": ("0 -240 1080 2400", background),
         "valley": ("0 -240 1080 2400", lambda name: background(name, False)), "road": ("-160 0 320 212", road)}


def picture(name, part):
    window, draw = PARTS[part]
    return wrap(name, part, window, draw(name))


def wrap(name, part, window, drawing):
    _, _, wide, high = window.split()
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{wide}" height="{high}" viewBox="{window}"><title>{SEASONS[name]["title"]}: {part}</title><defs>{FILTERS}</defs>{drawing}</svg>'


def pictures():
    return [(f"season/{name}/{part}", picture(name, part)) for name in SEASONS for part in PARTS]


def main():
    if len(sys.argv) < 2:
        return print("\n".join(f"{name:10} {season['title']}, prize: mask {season['mask']}" for name, season in SEASONS.items()))
    name, part = sys.argv[1], sys.argv[2] if len(sys.argv) > 2 else "all"
    if part != "all":
        return print(picture(name, part))
    drawing = background(name) + f'<g transform="translate(540 360)">{header(name)}</g><g transform="translate(540 760) scale(1.6)">{emblem(name)}</g>'
    print(wrap(name, part, "0 0 1080 1920", drawing))


if __name__ == "__main__":
    main()
