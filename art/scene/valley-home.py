#!/usr/bin/env python3
"""Draws the valley of the home screen in another look:  valley-home.py LOOK > valley.svg

LOOK   winter   snow on roofs, trees and meadows
       grey     without its colours, as the story tells it
       dawn     half of the colours are back
       night    by moonlight
       colour   as it is; with a second word all looks draw only one layer of it:
LAYER  sky      the sky with its sun and clouds
       land     everything below it
It reads valley-home.svg, so both pictures always show the same valley."""
import pathlib
import re
import sys

PICTURE = pathlib.Path(__file__).with_suffix(".svg")

WINTER = {  # gradient: colours from top to bottom
    "sky": ["#6FB6E6", "#A9DCF2", "#E4EFFA", "#FFE9CF"], "cloud-f": ["#FFFFFF", "#DCEBFA"], "far": ["#9CC4E6", "#DDEFFA"],
    "rock-face": ["#DCEBF8", "#A3BFDF", "#7596C4"], "mid": ["#83B2DA", "#D3E8F6"], "near": ["#A6CBE8", "#CFE4F4", "#E8F3FB"],
    "path": ["#DCE4F8", "#A9B9E2"], "crown-far": ["#7FB6BE", "#558FAA"], "crown-mid": ["#5A9CA4", "#3A7490"],
    "crown-near": ["#478A92", "#2C5C7C"], "thatch": ["#E8C08A", "#B9804E", "#7A4A34"], "cap": ["#FF9A86", "#F0484E", "#A81E42"]}
SWAP = {"#3F8F45": "#86AEDA", "#FFF3C4": "#FFFFFF", "#B97A38": "#6E86BE", "#6DBB63": "#F4FAFF", "#4E8A7E": "#6E90C0", "#E9F7A0": "#FFFFFF",
        "#C9F07A": "#FFFFFF", "#062F3A": "#123A6A", "#58C4CF": "#6FB6E6", "#7A4A2C": "#6A4A4C", "#C9EE7A": "#8DB6DE"}
SNOW = {  # lies on top of a shape
    "tree": "M-61,-94C-68,-128 -34,-144 -18,-132C-8,-158 34,-154 36,-128C60,-136 82,-108 65,-90Q54,-104 44,-92Q32,-76 20,-94Q6,-112 -6,-96Q-20,-78 -32,-96Q-48,-110 -61,-94Z",
    "hut": "M0,-160C14,-132 60,-88 94,-60Q84,-48 74,-62Q62,-78 50,-66Q36,-54 26,-78Q12,-98 0,-82Q-12,-64 -24,-82Q-38,-96 -52,-70Q-66,-48 -76,-62Q-84,-48 -94,-60C-58,-90 -14,-132 0,-160Z",
    "shroom": "M-31,-34C-27,-58 -14,-66 0,-66S27,-58 31,-34Q22,-44 14,-36Q4,-28 -6,-38Q-18,-46 -31,-34Z"}


def winter(text):
    for name, colours in WINTER.items():
        left = iter(colours)
        text = re.sub(rf'(id="{name}".*?</)', lambda m: re.sub(r'stop-color="#\w+"', lambda _: f'stop-color="{next(left)}"', m[1]), text, count=1)
    for old, new in SWAP.items():
        text = text.replace(old, new)
    for shape, path in SNOW.items():
        snow = f'<path d="{path}" fill="url(#snow)"/>'
        text = re.sub(rf'(<g id="{shape}[\w-]*">.*?)(\n    </g>)', rf'\1{snow}\2', text, flags=re.S)
    text = re.sub(r'\n  <use href="#flower".*', "", text)
    return text.replace("<defs>", '<defs><linearGradient id="snow" x2=".3" y2="1"><stop stop-color="#FFF"/><stop offset=".6" stop-color="#F2F9FF"/><stop offset="1" stop-color="#B9D6F0"/></linearGradient>', 1)


def fade(text, left):
    """Turns the colours to mauve grey; `left` is the share that stays."""
    def grey(match):
        r, g, b = (int(match[0][i:i + 2], 16) for i in (1, 3, 5))
        light = .3 * r + .59 * g + .11 * b
        tired = (.7 * light + 52, .66 * light + 46, .68 * light + 72)
        return "#" + "".join(f"{min(255, round(left * c + (1 - left) * t)):02X}" for c, t in zip((r, g, b), tired))
    return re.sub(r"#[0-9A-Fa-f]{6}\b", grey, text)


def night(text):
    def dark(match):
        r, g, b = (int(match[0][i:i + 2], 16) for i in (1, 3, 5))
        return f"#{round(.34 * r + 14):02X}{round(.36 * g + 14):02X}{round(.44 * b + 62):02X}"
    warm = {name: re.search(rf'id="{name}".*?</', text)[0] for name in ("lamp", "sun")}  # windows and the moon still shine
    text = re.sub(r"#[0-9A-Fa-f]{6}\b", dark, text)
    for name, gradient in warm.items():
        text = re.sub(rf'id="{name}".*?</', lambda _: gradient.replace('".95"', '".34"').replace('".45"', '".12"'), text, count=1)
    return text


def draw(look, layer=""):
    text = PICTURE.read_text(encoding="utf-8")
    if look == "winter":
        text = winter(text)
    elif look == "night":
        text = night(text)
    elif look != "colour":
        text = fade(text, {"grey": 0, "dawn": .5}[look])
    if layer:
        end = text.index("</defs>") + 7
        ground = text.index('<path d="M-20,1300')
        text = text[:ground] + "</svg>" if layer == "sky" else text[:end] + text[ground:]
    return text


def pictures():
    return [("scene/valley-home-winter", draw("winter"))]


if __name__ == "__main__":
    print(draw(*sys.argv[1:]))
