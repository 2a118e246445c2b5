#!/usr/bin/env python3
"""Draws the shaman's later masks from a few parts:  mask.py NAME > mask.svg     without a name: lists them all

0,0 is the middle of the face; the shaman wears it at -10,-178 at .86 of its size. A mask is a list of parts, from back
to front. Its first colour outlines all of them."""
import math
import sys

FILTERS = """<radialGradient id="glow-eye"><stop stop-color="#FFF"/><stop offset=".45" stop-color="#FFF3A0"/><stop offset="1" stop-color="#FFB52E"/></radialGradient>
<filter id="shadow" x="-20%" y="-20%" width="140%" height="160%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="3"/><feOffset dy="4" result="fall"/>
<feFlood flood-color="#2B1548" flood-opacity=".45"/><feComposite in2="fall" operator="in"/>
<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>
<filter id="clay" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="4.5" result="soft"/>
<feOffset in="soft" dx="4" dy="6" result="down"/><feFlood flood-color="#FFF6D8" flood-opacity=".6"/>
<feComposite in2="down" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="lit"/>
<feOffset in="soft" dx="-4" dy="-7.8" result="up"/><feFlood flood-color="#3A1466" flood-opacity=".5"/>
<feComposite in2="up" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="dark"/>
<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="dark"/><feMergeNode in="lit"/></feMerge></filter>"""

# Outlines
EGG = "M0,-92C54,-92 90,-52 88,-6C86,50 46,94 0,94S-86,50 -88,-6C-90,-52 -54,-92 0,-92Z"
SHIELD = "M-88,-58C-50,-88 50,-88 88,-58C98,0 66,64 0,98C-66,64 -98,0 -88,-58Z"
WIDE = "M-112,6C-112,-46 -62,-78 0,-78S112,-46 112,6C108,58 62,86 0,86S-108,58 -112,6Z"
ROUND = "M-94,6C-94,-44 -52,-70 0,-70S94,-44 94,6C92,56 54,86 0,86S-92,56 -94,6Z"
SLIM = "M0,-92C42,-92 68,-52 66,-6C64,50 36,94 0,94S-64,50 -66,-6C-68,-52 -42,-92 0,-92Z"
DROP = "M0,-158C14,-100 94,-64 94,6C94,62 50,94 0,94S-94,62 -94,6C-94,-64 -14,-100 0,-158Z"
HEART = "M0,-72C26,-96 84,-90 94,-44C102,0 66,52 0,94C-66,52 -102,0 -94,-44C-84,-90 -26,-96 0,-72Z"
EAR_ROUND = "M40,-66C30,-120 104,-126 104,-78C104,-54 84,-40 70,-42Z"
EAR_POINTED = "M26,-70C36,-112 62,-140 92,-150C102,-112 98,-70 80,-40Z"
HORN = "M34,-72C40,-108 64,-116 68,-158C100,-132 100,-84 66,-54Z"
CRYSTAL = "M22,-80L44,-150L72,-136L70,-62Z"
FEATHER = "M0,-60C-30,-96 -24,-150 0,-182C24,-150 30,-96 0,-60Z"
PETAL = "M0,-40C-40,-66 -38,-128 0,-142C38,-128 40,-66 0,-40Z"
DISC = "M-80,0a80,80 0 1 1 160,0a80,80 0 1 1 -160,0Z"
CAP = "M-104,-34C-110,-108 -54,-140 0,-140S110,-108 104,-34C60,-12 -60,-12 -104,-34Z"
WING = "M56,-10C70,-80 112,-104 142,-92C140,-40 126,14 78,40Z"


def ring(count, inner, outer):
    """A flower's, a cloud's or a sun's edge: round bumps, or spikes when `outer` is much larger."""
    at = lambda k, r: f"{r * math.sin(math.pi * k / count):.1f},{-r * math.cos(math.pi * k / count):.1f}"
    bumps = "".join(f"Q{at(2 * k + 1, outer)} {at(2 * k + 2, inner)}" for k in range(count))
    return f"M{at(0, inner)}{bumps}Z"


made = 0


def shape(outline, *colours, both=False, turns=(0,), shade=True):
    """Outlined and rounded; `both` sides of the face, or turned round its middle."""
    global made
    made += 1
    stops = "".join(f'<stop offset="{i / max(len(colours) - 1, 1):.2f}" stop-color="{c}"/>' for i, c in enumerate(colours))
    paths = "".join(f'<path d="{outline}" transform="rotate({turn})"/>' for turn in turns)
    if both:
        paths += f'<g transform="scale(-1 1)">{paths}</g>'
    shadow = ' filter="url(#shadow)"' if shade else ""
    return (f'<linearGradient id="f{made}" x2=".2" y2="1">{stops}</linearGradient>'
            f'<g fill="currentColor" stroke="currentColor" stroke-width="13" stroke-linejoin="round"{shadow}>{paths}</g>'
            f'<g filter="url(#clay)" fill="url(#f{made})">{paths}</g>')


def at(x, y, part, size=1):
    return f'<g transform="translate({x} {y}) scale({size})">{part}</g>'


def line(path, colour="currentColor", width=7, both=False):
    strokes = f'<path d="{path}"/>'
    if both:
        strokes += f'<path d="{path}" transform="scale(-1 1)"/>'
    return (f'<g fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
            f'stroke-linejoin="round">{strokes}</g>')


def dots(places, colour, width=11):
    """Mirrored: "x,y x,y"."""
    return line("".join(f"M{place}v.1" for place in places.split()), colour, width, both=True)


def patch(path, colour, both=False):
    mirrored = f'<path d="{path}" transform="scale(-1 1)"/>' if both else ""
    return f'<g fill="{colour}"><path d="{path}"/>{mirrored}</g>'


def eyes(mood="merry", y=-14, x=40, r=22, lid="#E9B878", around=None):
    parts = ""
    for side in (-1, 1):
        if mood == "winking" and side > 0:
            parts += line(f"M{x - 20},{y + 4}Q{x},{y - 18} {x + 20},{y + 4}", width=8)
            continue
        parts += f'<g transform="translate({side * x} {y})">'
        if around:
            parts += f'<circle r="{r * 1.5}" fill="{around}" stroke="currentColor" stroke-width="4"/>'
        parts += (f'<circle r="{r}" fill="#2B1048" stroke="currentColor" stroke-width="4"/>'
                  f'<circle r="{r * .8}" fill="url(#glow-eye)"/>'
                  f'<circle cx="{-side * 2.5}" cy="1" r="{r * .45}" fill="#2B1048"/>'
                  f'<circle cx="{-side * 2.5 - 4}" cy="-3" r="{r * .17}" fill="#fff"/>')
        if mood == "sleepy":
            parts += f'<path d="M{-r},1a{r},{r} 0 0 1 {2 * r},0Z" fill="{lid}" stroke="currentColor" stroke-width="5"/>'
        if mood == "cross":
            parts += line(f"M{side * (r + 4)},{-r - 8}L{-side * (r - 4)},{-r + 8}", width=11)
        if mood == "shy":
            parts += line(f"M{-side * (r - 4)},{-r - 12}Q{side * 6},{-r - 14} {side * (r + 4)},{-r - 2}", width=7)
        parts += "</g>"
    return parts


MOUTH = 'stroke="currentColor" stroke-width="5" stroke-linejoin="round"'
MOUTHS = {
    "smile": line("M-28,40Q0,62 28,40", width=9),
    "small": line("M-12,46Q0,54 12,46", width=8),
    "pout": line("M-22,54Q0,36 22,54", width=9),
    "o": f'<ellipse cy="48" rx="12" ry="14" fill="#5A1430" {MOUTH}/><ellipse cy="55" rx="7" ry="5" fill="#FF7A8B"/>',
    "laugh": f'<path d="M-34,32Q0,42 34,32Q28,68 0,68T-34,32Z" fill="#5A1430" {MOUTH}/><path d="M-17,60Q0,46 17,60Q8,67 0,67T-17,60Z" fill="#FF7A8B"/>',
    "teeth": f'<path d="M-34,32Q0,42 34,32Q28,68 0,68T-34,32Z" fill="#5A1430" {MOUTH}/><path d="M-18,37l2,14h14v-12zM2,39v12h14l2,-14z" fill="#FFF6E0"/>',
    "fangs": f'<path d="M-34,36Q0,46 34,36Q24,62 0,62T-34,36Z" fill="#5A1430" {MOUTH}/><path d="M-25,40l6,16 6,-14zM25,40l-6,16 -6,-14z" fill="#FFF6E0"/>',
    "tongue": f'<path d="M0,52h20q4,26 -10,26t-10,-26Z" fill="#FF7A8B" {MOUTH}/>' + line("M-28,40Q0,62 28,44", width=9),
}
BEAK = "M-17,4Q0,-12 17,4Q12,30 0,44Q-12,30 -17,4Z"
BLUSH = "#FF9AA8"

GREEN, DEEP_GREEN = ["#D9F56E", "#86C93A", "#3A8A3A"], ["#7CCB6A", "#2F8C4C", "#14543C"]
WOOD, DARK_WOOD = ["#FFE2B0", "#E0A05C", "#A8602C"], ["#C98A50", "#8A4E24", "#5A2A10"]
GOLD, ORANGE, RED = ["#FFF5A0", "#FFCE3A", "#E58A00"], ["#FFD07A", "#FF8F3A", "#C94E1A"], ["#FFB09A", "#F4504E", "#A81C3E"]
SKY, SEA = ["#E4FAFF", "#8CD3F4", "#3A8CCB"], ["#A6F4E6", "#3ABFB4", "#147A80"]
PINK, PLUM, NIGHT = ["#FFE0F0", "#FF94BE", "#C0448A"], ["#E4C4FF", "#A066E0", "#5A2CA0"], ["#8C9AF0", "#4A50B8", "#2A2470"]
CREAM, STONE = ["#FFFDF0", "#FBE6C0", "#D8A878"], ["#DCE4EC", "#9CAABC", "#5C6A84"]

MASKS = {
    "13-acorn": ["#3A180A",
        shape(EGG, *ORANGE), shape(CAP, *DARK_WOOD), shape("M-8,-136Q-4,-160 14,-174L28,-162Q10,-152 10,-134Z", *WOOD),
        line("M-66,-104L-10,-30M-24,-124L52,-32M24,-126L84,-48M66,-104L10,-30M24,-124L-52,-32M-24,-126L-84,-48", "#5A2A10", 5),
        eyes("merry", 10), dots("62,42", BLUSH, 16), MOUTHS["smile"]],
    "14-pumpkin": ["#6A2408",
        shape("M-10,-70Q-14,-112 12,-136L34,-120Q16,-106 16,-70Z", *DEEP_GREEN), shape(WIDE, *ORANGE),
        line("M34,-70Q64,0 34,78M72,-58Q100,4 72,64", "#C94E1A", 6, both=True), eyes("cross", -10), MOUTHS["fangs"]],
    "15-raindrop": ["#12407C",
        shape(DROP, *SKY), line("M-30,-84Q-62,-56 -68,-22", "#FFFFFF", 9), eyes("shy", -4), dots("62,28", BLUSH, 16),
        MOUTHS["o"]],
    "16-fox": ["#5A1E0C",
        shape(EAR_POINTED, *ORANGE, both=True), patch("M50,-80Q62,-110 82,-126Q86,-94 74,-62Z", "#5A2A3C", both=True),
        shape(SHIELD, *ORANGE),
        patch("M0,94C-50,66 -84,20 -86,-4C-50,-6 -24,10 0,34C24,10 50,-6 86,-4C84,20 50,66 0,94Z", "#FFF6E4"),
        eyes("sleepy", -18, lid="#FFB060"), patch("M-14,30Q0,22 14,30Q10,46 0,48Q-10,46 -14,30Z", "#3A1420"),
        line("M-22,62Q0,74 22,58", width=7)],
    "17-bee": ["#4A2408",
        line("M22,-76Q30,-128 58,-142", width=9, both=True), dots("60,-144", "#FFCE3A", 20),
        shape(WING, *SKY, both=True), shape(EGG, *GOLD),
        patch("M-86,-34Q0,-58 86,-34L78,-56Q0,-84 -78,-56ZM-70,58Q0,80 70,58L52,78Q0,98 -52,78Z", "#5A2A10"),
        eyes("merry", -6), dots("62,30", "#FF9E5A", 16), MOUTHS["laugh"]],
    "18-cactus": ["#134A34",
        shape("M76,20C116,24 134,-6 130,-40Q128,-58 112,-56T100,-38Q102,-16 76,-18Z", *GREEN, both=True),
        shape(EGG, *GREEN), line("M30,-84Q54,0 30,84", "#3A8A3A", 5, both=True),
        dots("70,-40 74,22 56,62", "#F4FFC4", 7), at(0, -104, shape(ring(5, 15, 44), *PINK)), eyes("winking", -12),
        MOUTHS["smile"]],
    "19-shell": ["#6A1E4E",
        shape("M0,94C-40,92 -60,74 -66,50C-118,10 -124,-40 -98,-62Q-82,-106 -44,-102Q0,-136 44,-102Q82,-106 98,-62C124,-40 118,10 66,50C60,74 40,92 0,94Z", *PINK),
        line("M14,68Q30,0 34,-88M32,66Q72,16 82,-52M0,70V-104", "#E070A8", 6, both=True),
        eyes("sleepy", -4, lid="#FFC4DC"), MOUTHS["small"]],
    "20-coral": ["#7A1430",
        line("M22,-70C20,-108 40,-118 34,-160M30,-112C54,-116 62,-128 66,-148M58,-58C76,-84 100,-84 108,-112", width=28, both=True),
        line("M22,-70C20,-108 40,-118 34,-160M30,-112C54,-116 62,-128 66,-148M58,-58C76,-84 100,-84 108,-112", "#FF7A78", 16, both=True),
        shape(HEART, *RED), dots("70,-50 78,-20 62,38 44,58", "#FFD4C4", 10), eyes("merry", -12, around="#FFC0A8"),
        MOUTHS["o"]],
    "21-hedgehog": ["#3A1C10",
        shape(ring(17, 88, 158), *DARK_WOOD),
        shape("M0,-44C30,-76 82,-56 82,-6C82,50 40,86 0,86S-82,50 -82,-6C-82,-56 -30,-76 0,-44Z", *CREAM),
        eyes("shy", -8, 36), patch("M-15,24a15,13 0 1 0 30,0a15,13 0 1 0 -30,0Z", "#3A1420"), dots("56,32", BLUSH, 16),
        line("M-16,52Q0,64 16,52")],
    "22-raven": ["#1A1038",
        shape(FEATHER, *NIGHT, turns=(-34, 34, 0)), shape(SHIELD, *NIGHT),
        line("M40,56Q54,50 64,36M26,74Q40,70 50,58", "#8C9AF0", 6, both=True), eyes("cross", -18, around="#6C74D8"),
        shape("M-20,-2Q0,-18 20,-2Q16,40 0,64Q-16,40 -20,-2Z", *GOLD, shade=False)],
    "23-ladybird": ["#4A0F24",
        line("M20,-82Q28,-118 50,-130", width=9, both=True), dots("52,-132", "#4A0F24", 20), shape(WIDE, *RED),
        patch("M-72,-54Q0,-100 72,-54Q40,-30 0,-30T-72,-54Z", "#4A0F24"), dots("86,-18 88,32 58,60", "#4A0F24", 24),
        eyes("merry", -8, 36), MOUTHS["teeth"]],
    "24-berry": ["#2A1458",
        shape(HEART, *PLUM),
        shape("M0,-62L-30,-48L-34,-78L-66,-84L-36,-104L-40,-132L-12,-116L0,-146L12,-116L40,-132L36,-104L66,-84L34,-78L30,-48Z", *GREEN),
        dots("70,-34 80,-10 66,24 44,52 18,74", "#E4C4FF", 8), eyes("winking", -6), MOUTHS["tongue"]],
    "25-sun": ["#8A3408",
        shape(ring(12, 86, 164), *ORANGE), shape(DISC, *GOLD), eyes("merry", -12, 34), dots("54,24", "#FF9E5A", 18),
        MOUTHS["laugh"]],
    "26-thunder": ["#232A5C",
        shape("M10,30L-26,90H-4L-16,118L36,70H12L30,30Z", *GOLD),
        shape("M-70,60C-128,64 -140,-4 -94,-20C-104,-76 -44,-104 -14,-74C16,-118 90,-96 84,-40C136,-40 140,52 82,60Z", *STONE),
        eyes("cross", -12), line("M-26,42Q-13,30 0,42T26,42", width=9)],
    "27-dewdrop": ["#0F5060",
        shape(PETAL, *GREEN, turns=(-52, 52, 0)), shape(EGG, *SEA), line("M-62,-40Q-50,-68 -24,-76", "#FFFFFF", 9),
        eyes("sleepy", -6, lid="#8CE4D8"), dots("60,26", BLUSH, 16), MOUTHS["smile"]],
    "28-pinecone": ["#3A1A10",
        shape(DROP, *DARK_WOOD),
        line("M0,-118Q20,-88 40,-92M0,-84Q30,-54 66,-62M28,60Q48,72 60,50M64,34Q82,34 88,10", "#E0A05C", 8, both=True),
        shape("M0,-44C30,-62 72,-46 72,-4C72,40 36,66 0,66S-72,40 -72,-4C-72,-46 -30,-62 0,-44Z", *WOOD, shade=False),
        eyes("cross", -8, 34, 20), MOUTHS["small"]],
    "29-bear": ["#3A180C",
        shape(EAR_ROUND, *DARK_WOOD, both=True), dots("82,-82", "#E8A878", 28), shape(WIDE, *DARK_WOOD),
        patch("M0,8C36,8 52,30 48,50C42,76 20,80 0,80S-42,76 -48,50C-52,30 -36,8 0,8Z", "#F4CFA0"),
        eyes("sleepy", -22, 46, lid="#B87840"), patch("M-17,24Q0,14 17,24Q12,42 0,42T-17,24Z", "#3A180C"),
        line("M0,42V50M-16,56Q-8,62 0,50Q8,62 16,56", width=6)],
    "30-fish": ["#12406A",
        shape("M0,-66Q-20,-124 -54,-136Q10,-168 44,-120Q54,-92 40,-64Z", *ORANGE), shape(WING, *ORANGE, both=True),
        shape(EGG, *SKY), line("M-60,-48q12,12 24,0q12,12 24,0q12,12 24,0q12,12 24,0q12,12 24,0", "#3A8CCB", 6),
        eyes("merry", -10, 44, 25), MOUTHS["o"]],
    "31-turtle": ["#14462C",
        shape(ring(9, 104, 142), *DARK_WOOD), shape(ROUND, *GREEN), dots("62,-34 76,-16 40,-52", "#3A8A3A", 12),
        eyes("sleepy", -6, lid="#B4DC5A"), MOUTHS["smile"], dots("8,22", "#3A8A3A", 6)],
    "32-peacock": ["#12305C",
        shape(FEATHER, *SEA, turns=(-52, 52, -26, 26, 0)),
        "".join(f'<g transform="rotate({t})"><circle cy="-140" r="15" fill="#FFCE3A"/><circle cy="-138" r="9" fill="#4A50B8"/></g>' for t in (-52, -26, 0, 26, 52)),
        shape(SHIELD, *NIGHT), eyes("shy", -16, around="#A6F4E6", r=20), shape(BEAK, *GOLD, shade=False),
        dots("54,34 40,52", "#A6F4E6", 9)],
    "33-walnut": ["#4A2410",
        shape(HEART, *WOOD),
        line("M0,-66Q-8,-50 0,-38M70,-62Q50,-54 60,-38M80,-18Q66,-8 76,8M58,40Q48,30 34,66", "#A8602C", 7, both=True),
        eyes("cross", -10, lid="#E0A05C"), MOUTHS["pout"]],
    "34-bat": ["#20103E",
        shape("M48,-30C80,-96 122,-98 144,-84Q130,-60 136,-34Q114,-36 106,-6Q88,-14 72,16Z", *NIGHT, both=True),
        shape(EAR_POINTED, *PLUM, both=True), shape(EGG, *PLUM), eyes("merry", -14),
        patch("M-11,18Q0,10 11,18L0,28Z", "#20103E"), MOUTHS["fangs"]],
    "35-star": ["#7A3A08",
        shape(ring(5, 78, 226), *GOLD, turns=(36,)), dots("76,-34", "#FFFBE0", 14), eyes("winking", -4, 30, 20),
        dots("48,26", "#FF9E5A", 16), at(0, -4, MOUTHS["laugh"], .9)],
    "36-honey": ["#6A3008",
        shape("M-52,-96L52,-96L104,0L52,92L-52,92L-104,0Z", *ORANGE),
        shape("M-60,-104H60L92,-40C84,-20 70,-24 64,-44C54,-60 44,-50 42,-34C36,-14 22,-22 20,-44C12,-62 0,-58 -4,-44C-12,-26 -24,-36 -28,-48C-40,-62 -48,-50 -52,-30C-60,-8 -78,-20 -92,-40Z", *GOLD, shade=False),
        eyes("merry", 6), MOUTHS["tongue"], dots("64,36", "#FFE9A0", 14)],
    "37-clover": ["#124A24",
        shape("M0,0C-40,-36 -100,-60 -84,-106C-66,-142 -14,-122 0,-92C14,-122 66,-142 84,-106C100,-60 40,-36 0,0Z", *GREEN, turns=(90, -90, 0, 180)),
        at(0, 0, shape(DISC, *GREEN, shade=False), .82), eyes("merry", -12, 28, 19), dots("46,16", BLUSH, 14),
        line("M-20,28Q0,46 20,28", width=8)],
    "38-magma": ["#3A0F1C",
        shape(HORN, *ORANGE, both=True),
        shape("M-66,-84L66,-84L98,-20L70,56L20,96H-20L-70,56L-98,-20Z", "#7A4A5C", "#4A2440", "#2A1030"),
        line("M92,-18L64,-2L70,24M-30,-82L-18,-56L-34,-40M-52,70L-36,52M40,80L32,66", "#FF9E2C", 7),
        eyes("cross", -10), MOUTHS["fangs"]],
    "39-tulip": ["#6A1438",
        shape("M0,92C-70,92 -102,40 -96,-20L-108,-118L-54,-78L0,-150L54,-78L108,-118L96,-20C102,40 70,92 0,92Z", *PINK),
        line("M54,-70Q66,-40 60,-20", "#C0448A", 6, both=True), eyes("sleepy", 0, lid="#FFC0DA"),
        dots("62,34", "#FF6A94", 16), MOUTHS["small"]],
    "40-snail": ["#4A2050",
        shape("M-18,-60C-30,-120 40,-168 86,-128C126,-84 90,-34 40,-40Z", *PLUM),
        line("M22,-64C-4,-100 40,-136 68,-112C88,-88 60,-62 46,-78Q40,-90 52,-94", "#5A2CA0", 8),
        line("M-34,-66Q-46,-104 -66,-116M-58,-56Q-80,-80 -98,-84", width=11),
        f'<g fill="#FFCE3A" {MOUTH}><circle cx="-68" cy="-118" r="10"/><circle cx="-100" cy="-85" r="10"/></g>',
        shape(ROUND, *CREAM), eyes("shy", -8), dots("64,30", BLUSH, 16), MOUTHS["smile"]],
    "41-rainbow": ["#3A2468",
        "".join(line(f"M{-r},0A{r},{r} 0 0 1 {r},0", c, 20 if i else 58) for i, (r, c) in enumerate([(107, "#3A2468"), (118, "#F4504E"), (102, "#FFCE3A"), (88, "#58C9B2")])),
        shape("M-84,70C-140,70 -136,4 -92,2C-92,-52 -36,-70 0,-50C36,-70 92,-52 92,2C136,4 140,70 84,70Q0,96 -84,70Z", "#FFFFFF", "#E8F4FF", "#A8C4EC"),
        eyes("merry", 8), dots("66,42", BLUSH, 18), at(0, 8, MOUTHS["smile"])],
    "42-dragonfly": ["#0F4460",
        shape("M20,-40C60,-120 120,-132 138,-104C146,-70 90,-34 30,-16Z", *SKY, both=True),
        shape("M24,0C70,-14 126,4 130,34C122,60 70,46 24,30Z", *SKY, both=True), shape(SLIM, *SEA),
        line("M-34,64Q0,76 34,64M-24,82Q0,90 24,82", "#147A80", 6), eyes("merry", -28, 34, 28),
        at(0, -10, MOUTHS["smile"])],
    "43-dawn": ["#5A1E5C",
        shape(FEATHER, *GOLD, turns=(-52, 52, -26, 26, 0)), shape(EGG, "#FFE9A0", "#FF9EA0", "#8A5AD0"),
        patch("M-24,-58a24,24 0 0 1 48,0Z", "#FFF5C0"), line("M-44,-56H44", "#FFF5C0", 7),
        eyes("sleepy", -10, lid="#FFC49A"), dots("62,26 52,44", "#FFE9A0", 10), MOUTHS["smile"]],
    "44-firefly": ["#20103E",
        line("M20,-82Q28,-124 54,-136", width=9, both=True), dots("56,-138", "#FFE45C", 24),
        shape(WING, *SKY, both=True), shape(EGG, "#FFFFE0", "#FFE45C", "#FFA82E"),
        patch("M-88,-6C-90,-52 -54,-92 0,-92S90,-52 88,-6Q44,-40 0,-6Q-44,-40 -88,-6Z", "#4A2C9A"),
        line("M-56,-62Q-34,-80 -8,-80", "#9A74E0", 7), eyes("merry", 4, 38, 23), dots("62,38", "#FF9E5A", 16), MOUTHS["smile"]],
    "45-blossom": ["#6E1A52",
        shape("M0,-30C-50,-60 -56,-140 -18,-136L0,-120L18,-136C56,-140 50,-60 0,-30Z", *PINK, turns=(72, 144, 216, 288, 0)),
        at(0, 0, shape(DISC, "#FFFDE0", "#FFE08A", "#F2A84A", shade=False), .92), eyes("sleepy", -8, 32, 20, lid="#FFCFA0"),
        dots("52,20", BLUSH, 16), at(0, -6, MOUTHS["small"])],
    "46-crab": ["#6A1430",
        shape("M78,10C120,0 128,-44 104,-70C70,-72 60,-120 92,-146L104,-112L124,-148C166,-128 158,-76 130,-66C156,-24 134,30 84,42Z", *RED, both=True),
        line("M34,-66V-92", width=22, both=True), line("M34,-66V-92", "#FF8A78", 10, both=True), shape(WIDE, "#FFC0A8", "#FF7A5E", "#C93A4B"),
        dots("74,-28 88,-4 62,54", "#FFE0C0", 10), eyes("shy", -84, 36, 24), dots("66,26", "#FFC09A", 18), at(0, -16, MOUTHS["laugh"])],
    "47-maize": ["#5A2A08",
        shape("M0,-168C54,-148 84,-80 84,-10C84,50 46,94 0,94S-84,50 -84,-10C-84,-80 -54,-148 0,-168Z", "#FFF9B8", "#FFD23A", "#EE9A1E"),
        dots("12,-142 14,-116 40,-110 14,-88 42,-82 64,-70 14,-60 44,-54", "#F2A41E", 20), dots("12,-144 14,-118 40,-112 14,-90 42,-84 64,-72 14,-62 44,-56", "#FFF3A0", 9),
        shape("M20,98C50,72 64,30 128,-44C150,40 104,102 24,110Z", *GREEN, both=True), line("M46,88Q92,60 118,-8", "#3A8A3A", 6, both=True),
        eyes("winking", -12, 36), MOUTHS["laugh"]],
    "48-cherry": ["#5E0E22",
        line("M-44,-64Q-34,-124 22,-156M44,-64Q52,-112 22,-156", "#3A7A30", 12), shape("M22,-156C50,-190 104,-180 118,-150C92,-126 46,-128 22,-156Z", *GREEN),
        shape(HEART, "#FFB0B8", "#F0405E", "#A81440"), line("M-66,-44Q-54,-62 -34,-62", "#FFE4E4", 10),
        eyes("merry", -4, 38, 24), dots("66,26", "#FF8AA0", 16), MOUTHS["smile"]],
    "49-pearl": ["#2A2A6E",
        shape("M0,20C-60,-20 -128,-30 -126,-78C-84,-150 84,-150 126,-78C128,-30 60,-20 0,20Z", "#FFE0F0", "#E89AC8", "#9A5AB0"),
        line("M0,-20V-128M-34,-28L-62,-116M34,-28L62,-116", "#B070C0", 6), shape(ROUND, "#FFFFFF", "#E4F0FF", "#A8B4E8"),
        dots("-44,-34", "#FFFFFF", 26), eyes("sleepy", -2, 34, 22, lid="#E0D0FF"), dots("62,30", BLUSH, 16), MOUTHS["small"]],
}


def draw(name):
    colour, *parts = MASKS[name]
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="330" height="352" viewBox="-165 -220 330 352" color="{colour}">'
            f'<defs>{FILTERS}</defs>{"".join(parts)}</svg>')


def pictures():
    return [(f"masks/{name}", draw(name)) for name in MASKS]


if __name__ == "__main__":
    print(draw(sys.argv[1]) if len(sys.argv) > 1 else "\n".join(MASKS))
