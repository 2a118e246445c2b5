"""What the bundles of the jigsaw stages hold besides their levels: the picture, its pieces, and both previews."""
import json
import pathlib
import re
import sys

HERE = pathlib.Path(__file__).resolve().parent.parent / "pictures"
sys.path.insert(0, str(HERE))
from picture import picture, read  # noqa: E402

# Stored smaller where nobody sees the difference.
SCALES = {"sketch": 0.75, "glow": 0.4, "grey": 0.5}


def scaled(svg, scale):
    return re.sub(r'\b(width|height)="([\d.]+)"', lambda m: f'{m[1]}="{float(m[2]) * scale:g}"', svg, count=2)


def stage(folder):
    number = folder.name
    target = f"puzzlestage_{number}/Assets/ActivityGameEditor/PuzzleStages/PuzzleStage_{number}"
    art = json.loads((folder / "stage.json").read_text())
    art["id"] = int(number)
    art["places"] = {}
    yield f"{target}/Pieces/backdrop", (folder / "backdrop.svg").read_text()
    for piece in art["paint"]:
        file = folder / f"{piece}.svg"
        art["places"][piece] = read(file)[0]
        yield f"{target}/Pieces/{piece}", file.read_text()
        for what, scale in SCALES.items():
            yield f"{target}/Pieces/{what}/{piece}", scaled(picture(what, file), scale)
    yield f"{target}/Preview_Normal", scaled(picture("whole", folder), 0.75)
    yield f"{target}/Preview_Grayscale", scaled(picture("whole", folder, "grey"), 0.75)
    for file, part in {"Animations": "alive", "Effects": "effects"}.items():
        if part in art:
            yield f"{target}/{file}.prefab", json.dumps({part: art.pop(part)})
    yield f"{target}/ArtObject.prefab", json.dumps(art)


def pictures():
    return [pair for folder in sorted(HERE.iterdir()) if (folder / "stage.json").exists() for pair in stage(folder)]
