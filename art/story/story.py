#!/usr/bin/env python3
"""Draws the story's pictures that show people, bricks, buildings and the valley:  story.py NAME > picture.svg

They are placed from where the game has them, so whoever changes there changes here as well. NAME is one of PICTURES, such
as 3/shaman-magic. Everything stands where the screen of 1080 x 1920 shows it. What the story alone has lies beside this
script, each thing a picture of its own."""
import importlib
import math
import pathlib
import random
import re
import subprocess
import sys

sys.dont_write_bytecode = True  # the pictures' folder stays clean
ART = pathlib.Path(__file__).resolve().parents[1]
sys.path[1:1] = [str(ART / "village"), str(ART / "scene")]
from building import Building

valley_home = importlib.import_module("valley-home")

TONES = {  # light, main, deep, line
    "red": ("#FFB09A", "#FF6060", "#C92A4B", "#7A1036"), "yellow": ("#FFF5A0", "#FFCE00", "#E58A00", "#8C4200"),
    "teal": ("#B4F7E2", "#58C9B2", "#1F8C80", "#0B4F50"), "blue": ("#B9E2FF", "#5BA4EF", "#2E6ACB", "#173A86"),
    "pink": ("#FFD0EE", "#E88FCD", "#B4529F", "#6E2569")}
COLOURS = tuple(TONES)
INK = "#2B1548"
SCREEN = "0 -240 1080 2400"
GREY = ".23 .45 .08 0 .24  .24 .46 .09 0 .16  .15 .29 .06 0 .42  0 0 0 1 0"
GHOST = "0 0 0 0 1  0 0 0 0 .93  0 0 0 0 .78  0 0 0 .42 0"
made = 0


# Tools
def number():
    global made
    made += 1
    return f"n{made}"


def at(x, y, art, size=1, turn=0):
    return f'<g transform="translate({x:g} {y:g}) rotate({turn:g}) scale({size:g})">{art}</g>'


def fade(*stops, box=""):
    """A gradient from top to bottom, or round with box="round"; stops are (place, colour, opacity)."""
    name, kind = number(), "radial" if box == "round" else "linear"
    where = "" if box == "round" else box or 'x2="0" y2="1"'
    colours = "".join(f'<stop offset="{place}" stop-color="{colour}" stop-opacity="{opacity}"/>' for place, colour, opacity in stops)
    return f'<{kind}Gradient id="{name}" {where}>{colours}</{kind}Gradient>', f'fill="url(#{name})"'


def veil(*stops):
    gradient, fill = fade(*stops)
    return f'{gradient}<rect y="-240" width="1080" height="2400" {fill}/>'


def glow(x, y, wide, high, colour, opacity):
    gradient, fill = fade((0, colour, .95), (.5, colour, .4), (1, colour, 0), box="round")
    return f'{gradient}<ellipse cx="{x}" cy="{y}" rx="{wide}" ry="{high}" {fill} opacity="{opacity}"/>'


def shadow(x, y, wide, high, opacity=.28, colour=INK):
    return f'<ellipse cx="{x:g}" cy="{y:g}" rx="{wide:g}" ry="{high:g}" fill="{colour}" opacity="{opacity}"/>'


def sparkle(x, y, r, colour="#fff"):
    near = .16 * r
    return (f'<path d="M{x},{y - r}Q{x + near:g},{y - near:g} {x + r},{y}Q{x + near:g},{y + near:g} {x},{y + r}'
            f'Q{x - near:g},{y + near:g} {x - r},{y}Q{x - near:g},{y - near:g} {x},{y - r}Z" fill="{colour}"/>')


def tinted(art, matrix):
    name = number()
    return (f'<filter id="{name}" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB"><feColorMatrix values="{matrix}"/></filter>'
            f'<g filter="url(#{name})">{art}</g>')


def inside(svg):
    """What a picture shows, with names of its own, so that it can stand in another one."""
    art = re.sub(r"<title>.*?</title>|<!--.*?-->", "", svg[svg.index(">", svg.index("<svg")) + 1:svg.rindex("</svg>")], flags=re.S)
    name = number()
    art = re.sub(r'(\bid="|url\(#|href="#)', rf"\g<1>{name}-", art)
    return re.sub(r"(^\s*|class=\"| )(\.?)(edge|sleeve|arm)\b(?=[ \"])", rf"\g<1>\g<2>{name}-\g<3>", art, flags=re.M)


# What the game has
def picture(path, without=(), only=""):
    """One of art/. Groups that stand right below the picture itself can be left out, or shown alone."""
    svg = (ART / f"{path}.svg").read_text(encoding="utf-8")
    for name in without:
        svg = re.sub(rf'\n  <g id="{name}">.*?\n  </g>', "", svg, flags=re.S)
    if only:
        group = re.search(rf'\n  <g id="{only}">.*?\n  </g>', svg, re.S)[0]
        svg = svg[:svg.index("</defs>") + 7] + group + "</svg>"
    return inside(svg)


def valley(look):
    """With a cloud, as none drifts by here."""
    sky, ground = valley_home.draw(look, "sky"), valley_home.draw(look, "land")
    cloud = '<use href="#cloud" transform="translate(880 150) scale(.95)" opacity=".9"/>'
    return inside(sky.replace("</svg>", cloud + ground[ground.index("</defs>") + 7:]))


def shaman(*more, shade=True):
    parts = ["shadow"] * shade + ["staff", "cloak", "arm-right", "arm-left", "collar", "mask", *more]
    return "".join(picture(f"rigs/shaman/{part}") for part in parts)


def monster(**parts):
    return picture("people/monster", **parts)


def house(kind, level):
    return inside(Building(kind, 0, level).picture())


def houses(level, grey=False):
    art = (at(196, 1096, house("tree", level), .74), at(886, 1096, house("statue", level), .74),
           at(172, 1520, house("shamanHouse", level), .98), at(908, 1520, house("totemPillar", level), .98))
    return "".join(tinted(each, GREY) if grey else each for each in art)


def brick(colour, length, eyes="open"):
    for part in ("brick.sh", "brick.svg.in"):  # the build draws anew when one of them has changed
        (ART / "bricks" / part).read_bytes()
    return inside(subprocess.run(["sh", ART / "bricks/brick.sh", colour, str(length), eyes], check=True, capture_output=True, text=True).stdout)


def shamo(colour, mood="awake", look=(0, 0)):
    """Awake, amazed or full of joy; `look` moves the pupils."""
    side, down = look
    icon = (ART / "icons/shamo-red.svg").read_text(encoding="utf-8")
    clay = re.search(r'<filter id="clay-s".*?</filter>', icon, re.S)[0].replace("clay-s", name := number())
    body = re.search(r'<path d="([^"]+)"', icon)[1]
    light, main, deep, line = TONES[colour]
    skin = number()
    art = (f'{clay}<radialGradient id="{skin}" cx=".42" cy=".66" r=".62"><stop stop-color="#FFFFF0"/><stop offset=".3" stop-color="{light}"/>'
           f'<stop offset=".66" stop-color="{main}"/><stop offset="1" stop-color="{deep}"/></radialGradient>'
           f'<path d="{body}" fill="{line}" stroke="{line}" stroke-width="12" stroke-linejoin="round"/>'
           f'<g filter="url(#{name})"><path d="{body}" fill="url(#{skin})"/></g>')
    if mood != "joy":
        for x in (-17, 17):
            art += (f'<ellipse cx="{x}" cy="14" rx="11" ry="13" fill="#fff"/><ellipse cx="{x + side:g}" cy="{14 + down:g}" rx="7" ry="8.6" fill="{INK}"/>'
                    f'<circle cx="{x - 2.5 + side:g}" cy="{10.5 + down:g}" r="2.8" fill="#fff"/>')
    if mood == "awake":
        art += f'<path d="M-9,31Q0,41 9,31Z" fill="{line}" stroke="{line}" stroke-width="4" stroke-linejoin="round"/>'
    elif mood == "amazed":
        art += f'<ellipse cy="35" rx="6" ry="7" fill="{line}"/>'
    else:
        art += (f'<path d="M-26,17Q-17,3 -8,17M8,17Q17,3 26,17" fill="none" stroke="{INK}" stroke-width="5" stroke-linecap="round"/>'
                f'<path d="M-11,28Q0,32 11,28Q9,42 0,42T-11,28Z" fill="{line}"/>')
    return (art + '<path d="M-31,29v.1M31,29v.1" stroke="#FF8A8A" stroke-width="9" stroke-linecap="round" opacity=".6"/>'
            '<path d="M-33,4Q-30,-10 -19,-18" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".85"/>')


# Scenes
def rainbow():
    gradient, fill = fade((.55, "#fff", 1), (1, "#000", 1))
    mask = number()
    art = f'{gradient}<mask id="{mask}" maskUnits="userSpaceOnUse" x="-100" y="360" width="1300" height="720"><rect x="-100" y="360" width="1300" height="720" {fill}/></mask>'
    for i, colour in enumerate(("#FF6060", "#FF9E2C", "#FFCE00", "#7CCB32", "#38AEEA", "#9A5FE0")):
        r = 660 - 26 * i
        art += f'<path d="M{560 - r},1060A{r},{r} 0 0 1 {560 + r},1060" fill="none" stroke="{colour}" stroke-width="27" stroke-linecap="round" mask="url(#{mask})" opacity=".62"/>'
    return art


def night():
    sky = random.Random(3)
    gradient, fill = fade((0, "#FFFFF0", 1), (.5, "#FFF3C0", 1), (1, "#E9D08A", 1), box="round")
    moon = (f'{gradient}<circle cx="170" cy="250" r="84" {fill}/><ellipse cx="150" cy="228" rx="14" ry="12" fill="#E0C88A" opacity=".5"/>'
            '<ellipse cx="196" cy="270" rx="18" ry="14" fill="#E0C88A" opacity=".5"/>')
    return moon + "".join(sparkle(sky.randint(290, 980), sky.randint(-220, 560), sky.choice((5, 7, 9, 13)), "#FFF6D0") for _ in range(25))


def standing(colour, x, y, size, turn=0):
    return shadow(x, y + 62 * size, 36 * size, 8.5 * size) + at(x, y, shamo(colour, "joy"), size, turn)


def watching():
    """All colours, who look up at the shaman."""
    art = ""
    for colour, x, y, size in zip(COLOURS, (150, 300, 540, 780, 930), (1560, 1700, 1668, 1700, 1560), (1.7, 1.85, 1.95, 1.85, 1.7)):
        art += shadow(x, y + 62 * size, 36 * size, 9 * size, .3) + at(x, y, shamo(colour, "awake", ((540 - x) / 130, -3)), size)
    return art


def flying(places, mood, goal, width, length):
    """Shamos with a trail of light: away from a goal, or towards it when the length is below 0."""
    art = ""
    for i, (x, y, size, turn) in enumerate(places):
        main = TONES[COLOURS[i % 5]][1]
        way = math.atan2(y - goal[1], x - goal[0]) if (x, y) != goal else -math.pi / 2
        w, far = width * size, length * size
        gradient, fill = fade((0, main, .75), (1, main, 0), box=f'gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="{far:g}" y2="0"')
        trail = f'<path d="M0,{-w:g}Q{far / 2:g},{-.7 * w:g} {far:g},0Q{far / 2:g},{.7 * w:g} 0,{w:g}Z" {fill}/>'
        look = [2.7 * ((there > here) - (there < here)) for here, there in zip((x, y), goal)]
        art += gradient + at(x, y, trail, 1, math.degrees(way)) + at(x, y, shamo(COLOURS[i % 5], mood, look), size, turn)
    return art


def shaman_calls():
    art = glow(764, 992, 260, 260, "#BFF6FF", .9)
    ways = ("C744,662 720,560 560,330S260,150 -60,120L-260,101", "C728,676 570,554 440,382S190,236 -60,224L-260,214",
            "C712,690 420,548 320,434S120,322 -60,328L-260,335", "C696,704 270,542 200,486S50,408 -60,432L-260,476",
            "C680,718 120,536 80,538S-60,520 -260,486")
    for colour, way in zip(COLOURS, ways):
        for tone, width, opacity in ((1, 30, .55), (0, 10, .7)):
            art += f'<path d="M764,992{way}" fill="none" stroke="{TONES[colour][tone]}" stroke-width="{width}" stroke-linecap="round" opacity="{opacity}"/>'
    stars = ((300, 250, 26), (560, 420, 20), (130, 420, 18), (690, 640, 22), (420, 560, 14), (60, 300, 14))
    return art + "".join(sparkle(*star) for star in stars) + at(500, 1560, shaman(), 2.75)


def row():
    soft = number()
    art = (f'<filter id="{soft}" x="-60%" y="-60%" width="220%" height="220%"><feGaussianBlur stdDeviation="8"/></filter>'
           f'<rect x="344" y="1584" width="392" height="92" rx="30" fill="#fff" stroke="#fff" stroke-width="26" opacity=".95" filter="url(#{soft})"/>')
    art += glow(540, 1625, 330, 170, "#FFFBD0", .8)
    for x, colour, length in ((348.6, "blue", 2), (540, "yellow", 1), (635.7, "red", 1)):
        art += at(x, 1578.8, brick(colour, length), .92)
    return art + "".join(sparkle(*star) for star in ((350, 1529, 20), (450, 1489, 14), (560, 1519, 22), (650, 1479, 16), (730, 1529, 18)))


def supper():
    step, art = 149.5, ""
    for column, line, colour, length in ((-2, 0, "blue", 2), (0, 0, "yellow", 2), (-2, 1, "red", 1), (-1, 1, "teal", 2), (1, 1, "pink", 1), (-.6, 2, "yellow", 1)):
        art += at(540 + step * column, 1478 - step * line, brick(colour, length, "shut"), 1.438)
    return art


AWAY = ((-455, -560, 2, -20), (0, -500, 1.7, 20), (455, -540, 2.1, 20), (-465, -190, 1.8, -20), (460, -130, 1.9, 20), (-440, 200, 2, -20),
        (445, 260, 2.2, 20), (-210, 500, 1.9, -20), (200, 520, 1.8, 20), (-250, 130, 1.3, -20), (270, 90, 1.25, 20), (0, 330, 1.5, 20))
HOME = ((0, 640, .95, 0), (-130, 190, 1.25, -7), (120, 110, 1.3, 7), (-30, -50, 1.5, -2), (-300, 30, 1.55, -17), (310, -40, 1.6, 17),
        (-170, -250, 1.75, -9), (180, -300, 1.8, 10), (-420, -270, 1.8, -23), (430, -400, 1.9, 24), (0, -500, 1.95, 0))
ROUND = ((180, 1499, -10), (312, 1576, 8), (540, 1642, 0), (768, 1576, -8), (900, 1499, 10))

PICTURES = {  # name: window, and what is drawn into it
    "1/back": (SCREEN, lambda: valley("colour") + rainbow()),
    "1/bricks": ("72 1592 936 212", lambda: shadow(176, 1782, 96, 14, .3, "#12403F") + at(96, 1610, brick("teal", 1), 1.5, -6)
                 + shadow(904, 1782, 96, 14, .3, "#12403F") + at(826, 1606, brick("pink", 1), 1.5, 6)),
    "1/dance": ("100 1388 880 364", lambda: "".join(standing(colour, x, y, 1.42, turn) for colour, (x, y, turn) in zip(COLOURS, ROUND))),
    "1/village": ("32 808 1056 756", lambda: at(226, 1236, house("tree", 5), .92) + at(868, 1240, house("shamanHouse", 5), .92)
                  + shadow(540, 1500, 250, 44, .35, "#B97A38") + at(540, 1440, house("totemPillar", 5), 1.34)),
    "2/back": (SCREEN, lambda: valley("colour") + veil((0, "#F4705A", .34), (.45, "#FFD08A", .3), (1, "#5A2A8A", .42)) + glow(540, 900, 640, 640, "#FFF0B0", .9)),
    "2/colours": ("52 1432 976 468", watching),
    "2/ghost": ("156 640 700 928", lambda: tinted(at(500, 1560, shaman(shade=False), 2.75), GHOST)),
    "2/shaman": ("-284 40 1308 1576", shaman_calls),
    "3/back": (SCREEN, lambda: valley("night") + night()),
    "3/gem-light": ("564 884 288 288", lambda: at(516, 1440, picture("rigs/shaman/gem-light"), 2)),
    "3/shaman-before": ("260 768 520 712", lambda: at(516, 1440, shaman(), 2)),
    "3/shaman-magic": ("260 768 520 712", lambda: at(516, 1440, shaman("eyes-magic"), 2)),
    "4/all-shamos": ("-216 180 1532 1644", lambda: at(540, 1010, flying(AWAY, "amazed", (0, 0), 32, 175))),
    "4/back": (SCREEN, lambda: valley("grey") + veil((0, "#5A3A8A", .5), (.4, "#9A74C0", .1), (1, INK, .55))),
    "4/monster": ("-212 388 1640 1692", lambda: at(-567, -773.5, monster(without=("supper", "treat")), 2.05)),
    "5/all-shamos": ("236 1172 608 460", supper),
    "5/arms": ("60 1076 816 628", lambda: at(-162, -62, monster(only="front"), 1.3)),
    "5/back": (SCREEN, lambda: valley("grey")),
    "5/monster": ("92 668 1016 1080", lambda: at(-162, -62, monster(without=("supper", "treat", "front")), 1.3)),
    "5/shaman": ("-20 1376 336 452", lambda: tinted(shadow(140, 1800, 150, 20, .4) + at(150, 1800, shaman("eyes-shut"), 1.25), GREY)),
    "6/all-shamos": ("28 56 1056 1500", lambda: at(540, 700, flying(HOME, "joy", (0, 640), 33, -230))),
    "6/arms": ("124 1248 704 544", lambda: at(-64.8, 269.2, monster(only="front"), 1.12)),
    "6/hand": ("668 1656 168 184", lambda: at(748, 1742, picture("icons/hand"), 1.39, -14)),
    "6/monster": ("152 900 880 928", lambda: at(-64.8, 269.2, monster(without=("supper", "treat", "front")), 1.12)),
    "6/rays": ("-508 8 2096 2244", lambda: at(540, 1130, picture("ui/rays"), 2.3)),
    "6/row": ("212 1452 656 344", row),
    "6/sky": (SCREEN, lambda: valley("dawn") + veil((0, "#5A78D8", .7), (.32, "#F79AB0", .62), (.56, "#FFE3A0", .6), (.78, "#FFE3A0", 0))),
    "7/ls1": (SCREEN, lambda: valley("grey")),
    "7/ls2": (SCREEN, lambda: valley("dawn")),
    "7/ls3": (SCREEN, lambda: valley("colour") + rainbow()),
    "7/shamo1": ("396 1288 288 372", lambda: shadow(540, 1632, 120, 18, .3) + at(540, 1480, shamo("red"), 2.6)),
    "7/shamo2": ("268 1352 544 416", lambda: standing("yellow", 380, 1500, 2) + standing("teal", 700, 1500, 2) + standing("red", 540, 1590, 2.4)),
    "7/shamo3": ("288 1084 540 556", lambda: at(180.3, 718.24, monster(), .66)),
    "7/shamo31": ("156 1384 292 400", lambda: at(300, 1760, shaman(), 1.1)),
    "7/shamo32": ("452 1596 176 228", lambda: standing("red", 540, 1712, 1.5)),
    "7/shamo33": ("616 1584 308 264", lambda: standing("yellow", 700, 1690, 1.4, 8) + standing("teal", 840, 1742, 1.4, -6)),
    "7/shamo34": ("72 1604 960 320", lambda: at(150, 1830, shamo("blue", "joy"), 1.4, -8) + at(960, 1700, shamo("pink", "joy"), 1.3, 10)),
    "7/te1": ("-8 872 1112 696", lambda: houses(0, grey=True)),
    "7/te2": ("4 840 1060 732", lambda: houses(2)),
    "7/te3": ("-56 768 1172 812", lambda: houses(5)),
}


def draw(name):
    window, drawing = PICTURES[name]
    _, _, wide, high = window.split()
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{wide}" height="{high}" viewBox="{window}"><title>Story: {name}</title>{drawing()}</svg>'


def pictures():
    return ((f"story/{name}", draw(name)) for name in PICTURES)


if __name__ == "__main__":
    print(draw(sys.argv[1]) if len(sys.argv) > 1 else "\n".join(PICTURES))
