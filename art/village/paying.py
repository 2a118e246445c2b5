#!/usr/bin/env python3
"""Draws wisdom, a small owl, and sets it and the gem into the plates that shamo has:  paying.py NAME > picture.svg"""
import pathlib
import re
import sys

HERE = pathlib.Path(__file__).parent
BODY = ("M0,54C-32,54 -48,34 -47,6C-47,-14 -45,-32 -43,-50C-42,-60 -33,-60 -27,-53C-19,-45 -9,-43 0,-43"
        "C9,-43 19,-45 27,-53C33,-60 42,-60 43,-50C45,-32 47,-14 47,6C48,34 32,54 0,54Z")
OWL_LIGHT = ('<radialGradient id="owl" cx=".4" cy=".3" r=".8"><stop offset="0" stop-color="#DDB4FF"/>'
         '<stop offset=".45" stop-color="#9A5FE0"/><stop offset="1" stop-color="#6532AE"/></radialGradient>')
OWL = f'''<g id="owl-of-wisdom">
    <path d="{BODY}" fill="#341466" stroke="#341466" stroke-width="12" stroke-linejoin="round"/>
    <g filter="url(#clay-i)">
      <path d="{BODY}" fill="url(#owl)"/>
    </g>
    <path d="M0,48C-20,48 -28,36 -26,22Q0,34 26,22C28,36 20,48 0,48Z" fill="#F0D6FF"/>
    <path d="M-12,35q5,5 10,0M2,35q5,5 10,0M-5,42q5,5 10,0" fill="none" stroke="#9A5FE0" stroke-width="4" stroke-linecap="round"/>
    <circle cx="-19" cy="-6" r="20" fill="#FFE07A"/>
    <circle cx="19" cy="-6" r="20" fill="#FFE07A"/>
    <circle cx="-18" cy="-5" r="15" fill="#fff"/>
    <circle cx="18" cy="-5" r="15" fill="#fff"/>
    <ellipse cx="-15" cy="-4" rx="8.5" ry="10" fill="#2B1548"/>
    <ellipse cx="15" cy="-4" rx="8.5" ry="10" fill="#2B1548"/>
    <circle cx="-18" cy="-9" r="3.4" fill="#fff"/>
    <circle cx="12" cy="-9" r="3.4" fill="#fff"/>
    <path d="M-7,8Q0,3 7,8L0,21Z" fill="#FF9E2C" stroke="#7A2E0C" stroke-width="4" stroke-linejoin="round"/>
    <path d="M-36,-30Q-36,-40 -34,-47" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".8"/>
  </g>'''


def read(name):
    return (HERE / name).read_text(encoding="utf-8")


def in_place_of_shamo(name, title, figure, light):
    art = re.sub(r"<title>.*?</title>", f"<title>{title}</title>", read(name))
    art = re.sub(r'<radialGradient id="shamo-f-red".*?</radialGradient>', light, art, flags=re.S)
    return re.sub(r'<g id="shamo-red">.*?\n  </g>(?=</g>)', figure, art, flags=re.S)


def gem():
    light, figure = re.search(r"<defs>(.*?)</defs>(.*)</svg>", read("../icons/gem.svg"), re.S).groups()
    return f'<g transform="scale(1.2)">{figure}</g>', light


def icon():
    clay = re.search(r'<filter id="clay-i".*?</filter>', read("cost.svg"), re.S)[0]
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144" viewBox="-72 -72 144 144">'
            f"<title>Icon: wisdom</title><defs>{OWL_LIGHT}{clay}</defs>{OWL}</svg>")


def pictures():
    yield "village/wisdom", icon()
    yield "village/cost-wisdom", in_place_of_shamo("cost.svg", "Plate for what wisdom pays", OWL, OWL_LIGHT)
    yield "village/cost-gem", in_place_of_shamo("cost.svg", "Plate for what gems pay", *gem())
    yield "village/counter-wisdom", in_place_of_shamo("counter-red.svg", "Counter for wisdom, without its number",
                                                        OWL, OWL_LIGHT)


if __name__ == "__main__":
    print(dict(pictures())["village/" + sys.argv[1]])
