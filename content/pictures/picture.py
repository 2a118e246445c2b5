#!/usr/bin/env python3
"""Draws what follows from the pieces of a jigsaw picture, as SVG on standard output:

  picture.py sketch N/PIECE.svg    the outline that waits in the picture for its piece
  picture.py glow   N/PIECE.svg    the light behind that outline, when the piece comes near
  picture.py grey   N/PIECE.svg    the piece in the tray, not won yet
  picture.py whole  N [grey]       the finished picture, in colour or asleep in lilac: the previews on the home

A new picture needs only a folder with its pieces and its stage.json."""
import json
import pathlib
import re
import sys

CREAM, INK, GOLD = "#FFF3D6", "#2B1548", "#FFD23E"

# Solid parts only (shadows and halos drop out); then lines wherever the piece is darker than around.
SKETCH = f"""
<feComponentTransfer in="SourceAlpha" result="solid"><feFuncA type="linear" slope="6" intercept="-3"/></feComponentTransfer>
<feMorphology in="solid" operator="erode" radius="3.4" result="inside"/>
<feComposite in="solid" in2="inside" operator="out" result="edge"/>
<feColorMatrix in="SourceGraphic" type="luminanceToAlpha" result="light"/>
<feGaussianBlur in="light" stdDeviation="7" result="around"/>
<feComposite in="around" in2="light" operator="arithmetic" k2="5" k3="-5" result="lines"/>
<feComposite in="lines" in2="inside" operator="in" result="drawn"/>
<feFlood flood-color="{INK}" flood-opacity=".38"/><feComposite in2="solid" operator="in" result="hollow"/>
<feFlood flood-color="{CREAM}" flood-opacity=".6"/><feComposite in2="drawn" operator="in" result="chalk"/>
<feFlood flood-color="{CREAM}"/><feComposite in2="edge" operator="in" result="rim"/>
<feMerge><feMergeNode in="hollow"/><feMergeNode in="chalk"/><feMergeNode in="rim"/></feMerge>"""
GLOW = f"""
<feComponentTransfer in="SourceAlpha" result="solid"><feFuncA type="linear" slope="6" intercept="-3"/></feComponentTransfer>
<feMorphology in="solid" operator="dilate" radius="7" result="wide"/>
<feGaussianBlur in="wide" stdDeviation="10" result="soft"/>
<feFlood flood-color="{GOLD}"/><feComposite in2="soft" operator="in" result="halo"/>
<feFlood flood-color="{CREAM}" flood-opacity=".45"/><feComposite in2="solid" operator="in" result="fill"/>
<feMerge><feMergeNode in="halo"/><feMergeNode in="halo"/><feMergeNode in="fill"/></feMerge>"""
GREY = '<feColorMatrix values=".23 .45 .08 0 .24  .24 .46 .09 0 .16  .15 .29 .06 0 .42  0 0 0 1 0"/>'
MARGIN = {"glow": 32}


def read(path):
    found = re.search(r'<svg\b[^>]*\bviewBox="([-\d. ]+)"[^>]*>(.*)</svg>', path.read_text(), re.S)
    if not found:
        sys.exit(f"{path}: this SVG is cut off, or has no viewBox of four numbers")
    x, y, w, h = (float(n) for n in found[1].split())
    return (x, y, w, h), found[2]


def wrap(box, body, effect=None, margin=0):
    x, y, w, h = box[0] - margin, box[1] - margin, box[2] + 2 * margin, box[3] + 2 * margin
    area = f'x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}"'
    if effect:
        body = (f'<defs><filter id="effect" filterUnits="userSpaceOnUse" {area} color-interpolation-filters="sRGB">'
                f'{effect}</filter></defs>\n<g filter="url(#effect)">{body}</g>\n')
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{w:g}" height="{h:g}" viewBox="{x:g} {y:g} {w:g} {h:g}">{body}</svg>\n'


def own_names(body, prefix):
    return re.sub(r'(\bid="|url\(#|href="#)', lambda m: m.group(1) + prefix, body)


def whole(folder):
    names = ["backdrop"] + json.loads((folder / "stage.json").read_text())["paint"]
    parts = []
    for name in names:
        (x, y, w, h), body = read(folder / f"{name}.svg")
        parts.append(f'<svg x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" viewBox="{x:g} {y:g} {w:g} {h:g}">'
                     + own_names(body, name + "-") + "</svg>\n")
    return "".join(parts)


def picture(what, path, *more):
    """What the program prints, as text."""
    path = pathlib.Path(path)
    if what == "whole":
        picture = json.loads((path / "stage.json").read_text())["size"]
        return wrap((0, 0, *picture), whole(path), GREY if more else None)
    box, body = read(path)
    return wrap(box, body, {"sketch": SKETCH, "glow": GLOW, "grey": GREY}[what], MARGIN.get(what, 0))


if __name__ == "__main__":
    if len(sys.argv) < 3 or sys.argv[1] not in ("sketch", "glow", "grey", "whole"):
        sys.exit(__doc__)
    sys.stdout.write(picture(*sys.argv[1:]))
