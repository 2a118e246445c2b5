#!/usr/bin/env python3
"""Draws one layer of a scenery behind the board:  valley.py LAYER LEVEL [LOOK] > layer.svg

LAYER  bg, mountains, left, mid or right; the first is the farthest. top hangs over tall screens
LEVEL  1 to 5, in the order in which the levels show them
LOOK   classic (default), cat or winter: these have some layers of their own

A phone shows the middle 1080 of 1440 pixels. Left and right plants grow in from the screen's edge at x 0."""
import math
import random
import sys

# Colours from light to deep, or from top to bottom.
LEVELS = {
    1: dict(  # morning in the green valley
        sky=["#58C4CF", "#A8E6D2", "#FFF2C4", "#FFE2A0"], sun="#FFF3B8", sun_at=(190, 70), cloud=["#FFFFFF", "#FFEFCB"],
        far=["#7CC9C6", "#D7F0CC"], mid=["#4FAE9B", "#B5E0A8"], near=["#3F9A63", "#6DB85F", "#A7D36B"],
        ground=["#4E9F4C", "#1C5F47"], mist="#FFF6D0", peaks="round",
        tree="crown", crown=["#7CC28C", "#4C9F83"], trunk="#7A4A2C",
        leaf=["#8CD25A", "#1F7A50"], vein="#D3F28A", dark=["#2E8A5A", "#0E4A48"], dark_vein="#4BAE74",
        bloom="#FF7D6B", bloom_line="#B52C4B"),
    2: dict(  # orange trees in the afternoon
        sky=["#5FC3DC", "#BFE9DC", "#FFE9B0", "#FFCB86"], sun="#FFE9A0", sun_at=(860, 80), cloud=["#FFFFFF", "#FFE0B8"],
        far=["#E9A978", "#FCE3B4"], mid=["#C98A4E", "#F3CF8A"], near=["#B5893A", "#D3AC4A", "#E9CE6E"],
        ground=["#9A8A34", "#4A5A2C"], mist="#FFEFC8", peaks="table",
        tree="crown", crown=["#FFB648", "#D96A2C"], trunk="#7A4A2C",
        leaf=["#E9C84A", "#8A7A24"], vein="#FFF0A0", dark=["#B07A2C", "#5A4620"], dark_vein="#DDA64E",
        bloom="#FFD84A", bloom_line="#B86A10"),
    3: dict(  # waterfalls
        sky=["#3FA6DC", "#8CD3EE", "#DDF6F0", "#FFF4D0"], sun="#FFFBE0", sun_at=(540, 60), cloud=["#FFFFFF", "#D8F0F6"],
        far=["#7FB6DA", "#CDE9EE"], mid=["#4C93B8", "#A6D8DC"], near=["#2F8F8A", "#58B49A", "#9AD6A8"],
        ground=["#2F8C84", "#14505E"], mist="#F0FFFF", peaks="steep", falls=True,
        tree="fir", crown=["#58B49A", "#1F7A78"], trunk="#5A4A3C",
        leaf=["#6FD6A8", "#147A78"], vein="#C8F7DC", dark=["#1F8C84", "#0A4456"], dark_vein="#4CBAA8",
        bloom="#8CD8FF", bloom_line="#1A70BE"),
    4: dict(  # a blue evening
        sky=["#5A6FD0", "#8FA2EA", "#CDBEF0", "#F6CFDC"], sun="#FFF9E0", sun_at=(830, 95), cloud=["#E6E4FF", "#B9B4EC"],
        far=["#8C92DC", "#C9C4F0"], mid=["#6470C0", "#A8A8E4"], near=["#46609C", "#6A86B8", "#94ACD4"],
        ground=["#3C5C94", "#222C66"], mist="#E4DCFF", peaks="round", moon=True,
        tree="fir", crown=["#6E8CC8", "#3A4E98"], trunk="#3A3260",
        leaf=["#7FB4D0", "#2C4C94"], vein="#CDE4FF", dark=["#3C5CA0", "#1E2460"], dark_vein="#6C8CD0",
        bloom="#FFE07A", bloom_line="#8A6A10"),
    5: dict(  # mushrooms at dusk
        sky=["#A86AD0", "#E08FCB", "#FFC0B0", "#FFE2A8"], sun="#FFF0B0", sun_at=(250, 110), cloud=["#FFE9F6", "#F3B4DC"],
        far=["#C58AD6", "#F6CBDC"], mid=["#9A62BC", "#DDA0D4"], near=["#80509C", "#A870B4", "#CF96C4"],
        ground=["#6E3F90", "#3A1E5C"], mist="#FFE4EC", peaks="steep",
        tree="mushroom", crown=["#FF9A86", "#C92A5B"], trunk="#FFE4CF",
        leaf=["#C58ADA", "#6A3A9A"], vein="#F6D0FF", dark=["#7A48A4", "#341E60"], dark_vein="#AA74D0",
        bloom="#8CF0DC", bloom_line="#1F8C80"),
}
WINTER = dict(
    far=["#B4D4EC", "#EAF6FC"], mid=["#8FB9DC", "#DDEEF8"], near=["#C4DDF0", "#E6F3FC", "#FFFFFF"],
    ground=["#BCD8EE", "#6F96C4"], mist="#FFFFFF", tree="fir", crown=["#7FB0B4", "#3C6C8C"], trunk="#5A4A5C",
    snow=True, falls=False, leaf=["#F4FBFF", "#8FB9DC"], vein="#FFFFFF", dark=["#B4D4EC", "#5C88B8"], dark_vein="#E6F3FC",
    bloom="#FF8A7A", bloom_line="#B52C4B")


def gradient(name, colours, x2=0, y2=1):
    last = len(colours) - 1
    stops = "".join(f'<stop offset="{i / last:.2f}" stop-color="{c}"/>' for i, c in enumerate(colours))
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="{x2}" y2="{y2}">{stops}</linearGradient>'


def clay(light, dark, size=6):
    return f"""<filter id="clay" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="{size}" result="soft"/><feOffset in="soft" dx="4" dy="{size}" result="down"/>
<feFlood flood-color="{light}" flood-opacity=".5"/><feComposite in2="down" operator="out"/>
<feComposite in2="SourceAlpha" operator="in" result="lit"/><feOffset in="soft" dx="-4" dy="{-size * 1.3:.1f}" result="up"/>
<feFlood flood-color="{dark}" flood-opacity=".55"/><feComposite in2="up" operator="out"/>
<feComposite in2="SourceAlpha" operator="in" result="dark"/>
<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="dark"/><feMergeNode in="lit"/></feMerge></filter>"""


def ridge(points, bottom, swell=.5):
    """Soft hills: flat at each point, swinging from one to the next."""
    path = f"M{points[0][0]},{bottom}V{points[0][1]}"
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        reach = (x1 - x0) * swell
        path += f"C{x0 + reach:.0f},{y0} {x1 - reach:.0f},{y1} {x1},{y1}"
    return path + f"V{bottom}Z"


def height_at(points, x):
    (x0, y0), (x1, y1) = next(pair for pair in zip(points, points[1:]) if pair[1][0] >= x)
    t = (x - x0) / (x1 - x0)
    return y0 + (y1 - y0) * t * t * (3 - 2 * t)


PEAKS = {  # x and height of the far mountains, and how pointed they are
    "round": ([(-190, 300), (-60, 210), (60, 290), (150, 340), (262, 148), (372, 290), (560, 190), (700, 270), (838, 116),
               (930, 270), (1030, 190), (1140, 260), (1270, 170)], .5),
    "table": ([(-190, 250), (-90, 170), (10, 172), (90, 300), (180, 330), (230, 160), (390, 158), (470, 300), (640, 320),
               (720, 140), (900, 138), (980, 290), (1060, 180), (1180, 182), (1270, 320)], .72),
    "steep": ([(-190, 320), (-70, 130), (60, 330), (160, 96), (290, 320), (420, 180), (560, 330), (700, 170), (800, 310),
               (930, 90), (1060, 320), (1170, 150), (1270, 300)], .34),
}


def tree(kind, x, y, size, snow=False):
    parts = {
        "crown": """<path d="M-8,0C-4,-30 -6,-50 -14,-70H14C6,-50 6,-30 10,0Z" fill="url(#trunk)"/>
<path filter="url(#clay)" fill="url(#crown)" d="M-58,-52C-84,-56 -86,-92 -60,-98C-66,-128 -34,-142 -18,-130C-8,-156 34,-152 36,-126C60,-134 80,-108 64,-92C88,-82 82,-50 56,-52C46,-36 20,-38 10,-46C-4,-34 -44,-34 -58,-52Z"/>""",
        "fir": """<path d="M-9,0V-34H9V0Z" fill="url(#trunk)"/>
<path filter="url(#clay)" fill="url(#crown)" d="M-56,-24C-70,-30 -36,-52 -30,-66C-52,-64 -26,-96 -20,-106C-38,-104 -8,-150 0,-160C8,-150 38,-104 20,-106C26,-96 52,-64 30,-66C36,-52 70,-30 56,-24C36,-16 -36,-16 -56,-24Z"/>""",
        "mushroom": """<path d="M-16,2C-12,-30 -14,-56 -12,-76H12C14,-56 12,-30 16,2Q0,10 -16,2Z" fill="url(#trunk)"/>
<path filter="url(#clay)" fill="url(#crown)" d="M-74,-66C-70,-122 -34,-146 0,-146S70,-122 74,-66Q0,-44 -74,-66Z"/>
<path d="M-34,-104v.1M16,-122v.1M40,-86v.1M-8,-82v.1" stroke="#FFF3D6" stroke-width="17" stroke-linecap="round" opacity=".9"/>""",
    }[kind]
    if snow:
        parts += """<path d="M-20,-106C-10,-96 -4,-108 4,-98C10,-92 14,-104 20,-106C38,-104 8,-150 0,-160C-8,-150 -38,-104 -20,-106Z" fill="#fff" opacity=".92"/>
<path d="M-56,-24C-70,-30 -44,-46 -36,-58C-24,-44 -14,-54 0,-46C14,-54 24,-44 36,-58C44,-46 70,-30 56,-24C40,-34 24,-26 0,-32C-24,-26 -40,-34 -56,-24Z" fill="#fff" opacity=".75"/>"""
    return f'<g transform="translate({x} {y}) scale({size})">{parts}</g>'


def leaf(x, y, turn, size, tone, vein):
    veins = "".join(f"M0,{-54 - 42 * i}q{25 + 6 * (i % 3)},-14 {39 + 8 * (i % 3)},-46M0,{-54 - 42 * i}q{-25 - 6 * (i % 3)},-14 {-39 - 8 * (i % 3)},-46"
                    for i in range(5))
    return f"""<g transform="translate({x:.0f} {y:.0f}) rotate({turn:.0f}) scale({size:.2f})">
<path filter="url(#clay)" d="M0,10C-20,-10 -64,-60 -70,-140C-74,-210 -34,-270 0,-320C34,-270 74,-210 70,-140C64,-60 20,-10 0,10Z" fill="url(#{tone})"/>
<path d="M0,40V-290" stroke="{vein}" stroke-width="7" stroke-linecap="round"/>
<path d="{veins}" fill="none" stroke="{vein}" stroke-width="3.5" stroke-linecap="round" opacity=".6"/></g>"""


def frond(x, y, turn, size, tone, vein):
    leaflets = ""
    for i in range(10):
        t = i / 9
        cx, cy = 42 * t * t, -33 - 284 * t
        reach, lift = 112 * (1 - .55 * t) * (.8 + .5 * math.sin(math.pi * t)), 46
        for side in (-1, 1):
            tip = cx + side * reach, cy - lift
            leaflets += (f"M{cx:.0f},{cy:.0f}Q{cx + side * reach * .35:.0f},{cy - lift * 1.15:.0f} {tip[0]:.0f},{tip[1]:.0f}"
                         f"Q{cx + side * reach * .6:.0f},{cy - lift * .1:.0f} {cx:.0f},{cy:.0f}Z")
    return f"""<g transform="translate({x:.0f} {y:.0f}) rotate({turn:.0f}) scale({size:.2f})">
<path filter="url(#clay)" d="{leaflets}" fill="url(#{tone})"/>
<path d="M0,50Q2,-160 46,-336" fill="none" stroke="{vein}" stroke-width="7" stroke-linecap="round"/></g>"""


def flower(x, y, size, v):
    petals = "".join(f'<ellipse cy="-16" rx="10" ry="14" transform="rotate({72 * i})"/>' for i in range(5))
    return (f'<g transform="translate({x:.0f} {y:.0f}) scale({size})"><g fill="{v["bloom"]}" stroke="{v["bloom_line"]}" '
            f'stroke-width="2.5">{petals}</g><circle r="9" fill="#FFF3D6" stroke="{v["bloom_line"]}" stroke-width="2.5"/></g>')


def cloud(x, y, size, opacity, cat):
    ears = '<path d="M-62,-14L-64,-62Q-44,-52 -26,-36ZM22,-40Q42,-58 62,-66L66,-16Z"/>' if cat else ""
    eyes = ('<path d="M-22,-8q7,-9 14,0M22,-8q7,-9 14,0M2,4q5,6 10,0M12,4q5,6 10,0" fill="none" stroke="#7A5A8C" '
            'stroke-width="3.5" stroke-linecap="round" opacity=".55"/>') if cat else ""
    return (f'<g transform="translate({x} {y}) scale({size})" opacity="{opacity}" fill="url(#cloud)">{ears}'
            '<path d="M-120,30C-150,30 -150,-8 -116,-8C-112,-40 -66,-46 -52,-22C-40,-64 32,-66 42,-20C62,-40 102,-24 98,2'
            f'C130,0 136,30 108,30Z"/>{eyes}</g>')


def mountains(v, chance):
    points, swell = PEAKS[v["peaks"]]
    art = f'<path d="{ridge(points, 961, swell)}" fill="url(#far)"/>'
    if v.get("falls"):
        for x, w in ((14, 38), (1030, 34), (292, 26), (800, 26)):
            y = height_at(points, x + w / 2) + 6
            art += (f'<path d="M{x},{y:.0f}q{w / 2},-8 {w},0V{y + 320:.0f}H{x}Z" fill="#F6FFFF" opacity=".9"/>'
                    f'<path d="M{x + w * .35},{y + 20:.0f}v220M{x + w * .7},{y + 50:.0f}v180" stroke="#9ADCEC" stroke-width="3" opacity=".7"/>')
    art += '<rect x="-180" y="210" width="1440" height="320" fill="url(#mist)" opacity=".65"/>'
    middle = [(-190, 330), (70, 350), (200, 480), (540, 540), (860, 470), (1000, 330), (1270, 350)]
    art += f'<path d="{ridge(middle, 961)}" fill="url(#mid)"/>'
    for x, y, size in ((-130, 372, .7), (-6, 372, .64), (1086, 366, .66), (1210, 374, .72), (-76, 424, .85), (34, 428, .78),
                       (1046, 424, .8), (1160, 430, .9), (112, 470, .5), (962, 462, .52)):
        art += tree(v["tree"], x, y + chance.randint(-6, 6), size, v.get("snow"))
    art += '<rect x="-180" y="440" width="1440" height="300" fill="url(#mist)" opacity=".75"/>'
    front = [(-190, 600), (60, 590), (300, 720), (800, 720), (1020, 580), (1270, 600)]
    return art + f'<path d="{ridge(front, 961)}" fill="url(#near)"/>'


def plants(v, right, chance):
    art = ""
    for i in range(14):
        y = 165 + 105 * i
        light = i < 3
        tone, vein = ("leaf", v["vein"]) if light else ("dark", v["dark_vein"])
        draw = frond if i % 2 else leaf
        art += draw(-42 + chance.randint(-8, 6), y, (38, 52, 66)[(i + right) % 3] + chance.randint(-5, 5),
                    (.62 if i % 2 else .72) * chance.uniform(.92, 1.08), tone, vein)
        if i % 4 == 2:
            art += flower(chance.randint(44, 92), y - 96, 1.15, v)
    return f'<g transform="translate(320 0) scale(-1 1)">{art}</g>' if right else art


def bushes(v, chance):
    art = ""
    for x in range(-170, 1280, 62):
        turn, size = chance.randint(-24, 24), chance.uniform(.34, .52)
        draw = frond if chance.random() < .4 else leaf
        light = chance.random() < .45
        art += draw(x, 270, turn, size, "leaf" if light else "dark", v["vein"] if light else v["dark_vein"])
    for x in (-110, 18, 60, 1010, 1066, 1190):
        art += flower(x, chance.randint(150, 220), 1.2, v)
    return art


def canopy(v, chance):
    art = ""
    for i, x in enumerate(range(-170, 1280, 56)):
        aside = abs(x - 540) / 720
        light = i % 3 == 1
        draw = frond if i % 2 else leaf
        art += draw(x, -46 + 26 * aside, 180 + chance.randint(-20, 20), .3 + .26 * aside, "leaf" if light else "dark",
                    v["vein"] if light else v["dark_vein"])
    for x in (40, 210, 880, 1030):
        art += flower(x, chance.randint(24, 60), 1.1, v)
    return art


def far_layer(v, look, chance):
    x, y = v["sun_at"]
    art = f'<rect x="-180" y="-240" width="1440" height="241" fill="{v["sky"][0]}"/>'
    art += '<rect x="-180" width="1440" height="640" fill="url(#sky)"/>'
    if v.get("moon"):
        for _ in range(40):
            art += (f'<circle cx="{chance.randint(-170, 1250)}" cy="{chance.randint(-230, 200)}" '
                    f'r="{chance.uniform(2, 5):.1f}" fill="#FFF9E0" opacity="{chance.uniform(.5, 1):.2f}"/>')
    art += f'<circle cx="{x}" cy="{y}" r="330" fill="url(#sun)"/>'
    if v.get("moon"):
        art += f'<circle cx="{x}" cy="{y}" r="56" fill="#FFF6D8"/><path d="M{x - 16},{y - 4}q7,-8 14,0M{x + 14},{y - 4}q7,-8 14,0M{x - 2},{y + 14}q8,8 16,0" fill="none" stroke="#C9A45A" stroke-width="4" stroke-linecap="round"/>'
    cat = look == "cat"
    for cx, cy, size, opacity in ((800, 90, .9, .85), (330, 190, .5, .7), (90, -90, .8, .8), (960, -130, .7, .7),
                                  (520, -40, .6, .6), (-90, 120, .7, .75), (1170, 140, .75, .75)):
        art += cloud(cx, cy, size, opacity, cat)
    art += f'<rect x="-180" y="640" width="1440" height="321" fill="{v["near"][-1]}"/>'
    art += '<rect x="-180" y="960" width="1440" height="1200" fill="url(#ground)"/>'
    if look == "winter":
        art += mountains(v, chance)
        for i in range(11):
            for side in (0, 1):
                art += tree("fir", (1120 if side else -40) + chance.randint(-26, 26), 830 + 120 * i, 1.5, True)
    return art


def draw(layer, level, look="classic"):
    v = dict(LEVELS[level])
    if look == "winter":
        v.update(WINTER)
    chance = random.Random(f"{layer} {level}")
    boxes = {"bg": (-180, -240, 1440, 2400), "mountains": (-180, 60, 1440, 900), "left": (0, 0, 320, 1600),
             "right": (0, 0, 320, 1600), "mid": (-180, 0, 1440, 290),
             "top": (-180, 0, 1440, 180)}
    art = {"bg": lambda: far_layer(v, look, chance), "mountains": lambda: mountains(v, chance),
           "left": lambda: plants(v, False, chance), "right": lambda: plants(v, True, chance),
           "mid": lambda: bushes(v, chance), "top": lambda: canopy(v, chance)}[layer]()
    sun, mist = v["sun"], v["mist"]
    x, y, width, height = boxes[layer]
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{x} {y} {width} {height}"><defs>
{gradient("sky", v["sky"])}{gradient("cloud", v["cloud"])}{gradient("far", v["far"])}{gradient("mid", v["mid"])}
{gradient("near", v["near"])}{gradient("ground", [v["near"][-1]] + v["ground"])}{gradient("crown", v["crown"])}{gradient("trunk", [v["trunk"], v["trunk"]])}
{gradient("leaf", v["leaf"], 1)}{gradient("dark", v["dark"], 1)}{clay(v["vein"], v["dark"][1])}
<radialGradient id="sun"><stop offset="0" stop-color="#FFFBE0"/><stop offset=".2" stop-color="{sun}" stop-opacity=".95"/><stop offset=".5" stop-color="{sun}" stop-opacity=".4"/><stop offset="1" stop-color="{sun}" stop-opacity="0"/></radialGradient>
<linearGradient id="mist" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{mist}" stop-opacity="0"/><stop offset=".5" stop-color="{mist}" stop-opacity=".75"/><stop offset="1" stop-color="{mist}" stop-opacity="0"/></linearGradient>
</defs>{art}</svg>"""


def pictures():
    layers = [("valley", layer, "classic") for layer in ("mountains", "left", "mid", "right", "top")]
    layers += [("valley/sky", "bg", "classic"), ("skin-cat/sky", "bg", "cat"), ("winter/sky", "bg", "winter"), ("winter", "top", "winter")]
    return [(f"{folder}/{layer}_{level}", draw(layer, level, look)) for folder, layer, look in layers for level in LEVELS]


if __name__ == "__main__":
    print(draw(sys.argv[1], int(sys.argv[2]), *sys.argv[3:]))
