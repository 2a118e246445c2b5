#!/usr/bin/env python3
"""Draws a gift box:  gift.py COLOUR STATE > gift.svg

COLOUR  yellow, plum, orange, teal, red, or night for one that rests
STATE   closed: asleep;  opening: the lid is up a little and somebody looks out;  open: the lid is off, light comes out
All states share one place: 0,0 is the middle of the box's foot."""
import os
import sys

sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "cards"))
from pen import about, blush, box, define, edge, eyes, flat, glow, inside, line, picture, put, shadow, shine, solid, sparks  # noqa: E402

RIBBON = {"yellow": "red", "plum": "gold", "orange": "teal", "teal": "orange", "red": "yellow", "night": "lilac"}


def bow(colour):
    loop = "M-6,2C-22,-46 -76,-44 -70,-10C-66,18 -26,16 -6,8Z"
    tail = "M-6,4C-20,14 -34,26 -52,30L-44,40L-46,54C-24,48 -8,30 2,10Z"
    half = solid(tail, colour, width=5, small=True) + solid(loop, colour, width=5, small=True)
    return (half + f'<g transform="scale(-1 1)">{half}</g>' + line("M-54,-22q10,-12 24,-6", "#FFFFFF", 6, opacity=.7) + line("M34,-26q12,0 18,10", "#FFFFFF", 6, opacity=.45)
        + solid(box(-16, -14, 32, 30, 13), colour, width=5, small=True) + line("M-7,-6h6", "#FFFFFF", 5, opacity=.8))


def lid(colour, ribbon):
    body = box(-118, -62, 236, 62, 22)
    return (solid(body, colour, width=7) + inside(body, flat("M-24,-70H24V10H-24Z", ribbon), line("M-24,-70V10M24,-70V10", edge(ribbon), 5))
            + shine("M-96,-46h44", 8) + put(0, -64, bow(ribbon)))


def gift(colour, state):
    ribbon = RIBBON[colour]
    body = "M-102,-122H102L96,-26C94,-8 84,0 66,0H-66C-84,0 -94,-8 -96,-26Z"
    parts = shadow(0, 2, 124, 16)
    if state == "open":
        parts += glow(0, -150, 180, "#FFF3B0", .8)
        parts += put(76, -138, lid(colour, ribbon), size=.9, turn=32)
        light = define("light", '<linearGradient id="light" x2="0" y1="1" y2="0"><stop stop-color="#FFF3B0" stop-opacity=".6"/>'
                       '<stop offset="1" stop-color="#FFF3B0" stop-opacity="0"/></linearGradient>')
        parts += f'<path d="M-92,-122L-170,-340H170L92,-122Z" fill="{light}"/>'
        parts += solid("M-102,-122C-60,-142 60,-142 102,-122C60,-104 -60,-104 -102,-122Z", "#7A3A08", edge(colour), clay=False)
        parts += flat("M-90,-122C-50,-136 50,-136 90,-122C50,-110 -50,-110 -90,-122Z", "#FFF3B0")
    elif state == "opening":
        parts += solid("M-96,-166H96V-100H-96Z", "#2B1548", edge(colour), clay=False)
        parts += glow(0, -138, 110, "#FFE07A", .5)
        parts += eyes(-142, 34, 21, x=0, look=(-.3, .2))
    parts += solid(body, colour, width=7)
    parts += inside(body, flat("M-22,-130H22V10H-22Z", ribbon), line("M-22,-130V10M22,-130V10", edge(ribbon), 5),
                    flat("M-110,-130H110V-108H-110Z", "#2B1548", opacity=.22 if state == "closed" else 0))
    parts += shine("M-82,-92L-78,-50", 8, .55)
    if state == "closed":
        parts += line("M-74,-62q14,14 28,0M46,-62q14,14 28,0", edge(colour), 7) + blush(-42, 62, 0)
        parts += put(0, -118, lid(colour, ribbon))
    elif state == "opening":
        parts += about(-110, -160, -9, put(0, -168, lid(colour, ribbon)))
    else:
        parts += line("M-76,-56q15,-20 30,0M46,-56q15,-20 30,0", edge(colour), 8) + blush(-38, 66, 0)
        parts += sparks("-84,-210 74,-250 16,-300 -36,-256 110,-196", "#FFFFFF", 18)
    return parts


def draw(colour, state):
    return picture(gift(colour, state), f"Gift box, {colour}, {state}", -210, -340, 440, 370)


def pictures():
    boxes = [("yellow", "opening"), ("yellow", "open"), ("plum", "closed"), ("orange", "closed"), ("night", "closed")]
    return [(f"treasure/gift-{colour}-{state}", draw(colour, state)) for colour, state in boxes]


if __name__ == "__main__":
    if len(sys.argv) != 3 or sys.argv[1] not in RIBBON or sys.argv[2] not in ("closed", "opening", "open"):
        sys.exit(__doc__)
    print(draw(*sys.argv[1:]))
