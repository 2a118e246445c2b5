"""What the bundles of the jigsaw stages hold besides their levels: the picture with its names, its pieces, and both
previews."""
import json
import math
import pathlib
import re
import sys

HERE = pathlib.Path(__file__).resolve().parent.parent / "pictures"
sys.path.insert(0, str(HERE))
from picture import own_names, picture, read  # noqa: E402

# Stored smaller where nobody sees the difference.
SCALES = {"sketch": 0.75, "glow": 0.4, "grey": 0.5}


def scaled(svg, scale):
    return re.sub(r'\b(width|height)="([\d.]+)"', lambda m: f'{m[1]}="{float(m[2]) * scale:g}"', svg, count=2)


def names(number):
    """By language: a game that is older than the picture has no text for it."""
    texts = {file.stem: re.search(rf"^txt_Picture_{number} *= *(.*?) *$", file.read_text(encoding="utf-8"), re.M)
             for file in sorted((HERE.parent / "texts").glob("*.txt"))}
    if not texts["English"]:
        sys.exit(f"Picture {number} has no name: txt_Picture_{number} is missing in content/texts/")
    return {language: found[1] for language, found in texts.items() if found and found[1]}


def sheet(what, files):
    """One picture with all that is always shown together, and where each lies in it."""
    gap, widest = 2, 1024
    drawn = {file.stem: scaled(picture(what, file), SCALES[what]) for file in files}
    sizes = {name: [float(n) for n in re.search(r'width="([\d.]+)" height="([\d.]+)"', svg).groups()]
             for name, svg in drawn.items()}
    cuts, body, left, top, row = {}, "", 0, 0, 0
    for name in sorted(drawn, key=lambda name: -sizes[name][1]):
        width, height = (math.ceil(n) for n in sizes[name])
        if left and left + width > widest:
            left, top, row = 0, top + row + gap, 0
        cuts[name] = {"left": left, "top": top, "width": width, "height": height}
        body += own_names(drawn[name], name + "-").replace("<svg ", f'<svg x="{left}" y="{top}" ', 1)
        left, row = left + width + gap, max(row, height)
    width = max(cut["left"] + cut["width"] for cut in cuts.values())
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{top + row}">{body}</svg>\n', cuts


def stage(folder):
    number = folder.name
    target = f"puzzlestage_{number}/Assets/ActivityGameEditor/PuzzleStages/PuzzleStage_{number}"
    art = json.loads((folder / "stage.json").read_text())
    art["id"] = int(number)
    art["names"] = names(number)
    art["places"] = {}
    yield f"{target}/Pieces/backdrop", (folder / "backdrop.svg").read_text()
    for piece in art["paint"]:
        file = folder / f"{piece}.svg"
        art["places"][piece] = read(file)[0]
        yield f"{target}/Pieces/{piece}", file.read_text()
        yield f"{target}/Pieces/grey/{piece}", scaled(picture("grey", file), SCALES["grey"])
    for what in "sketch", "glow":
        drawn, cuts = sheet(what, [folder / f"{piece}.svg" for piece in art["paint"]])
        yield f"{target}/Pieces/{what}", drawn
        yield f"{target}/Pieces/{what}.cuts", json.dumps(cuts)
    yield f"{target}/Preview_Normal", scaled(picture("whole", folder), 0.75)
    yield f"{target}/Preview_Grayscale", scaled(picture("whole", folder, "grey"), 0.75)
    for file, part in {"Animations": "alive", "Effects": "effects"}.items():
        if part in art:
            yield f"{target}/{file}.prefab", json.dumps({part: art.pop(part)})
    yield f"{target}/ArtObject.prefab", json.dumps(art)


def pictures():
    return [pair for folder in sorted(HERE.iterdir()) if (folder / "stage.json").exists() for pair in stage(folder)]
