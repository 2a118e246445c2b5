#!/usr/bin/env python3
"""Draws all pictures of one script in one go:  draw.py ROOT SCRIPT FOLDER

The script has a function pictures(): pairs of a picture's name in the game and its SVG text. They become files of
FOLDER, and FOLDER/inputs lists what was read for them in ROOT: every file, and every folder that was searched."""
import importlib
import pathlib
import sys

root, script, folder = (pathlib.Path(argument).resolve() for argument in sys.argv[1:])
read = set()


def note(event, arguments):
    if event in ("open", "os.listdir", "os.scandir") and isinstance(arguments[0], (str, pathlib.Path)):
        path = pathlib.Path(arguments[0]).absolute()
        if path.is_relative_to(root) and not path.is_relative_to(folder):
            read.add(str(path.relative_to(root)))


sys.dont_write_bytecode = True
sys.pycache_prefix = str(folder)  # or a module might come from where nobody looks for changes
sys.addaudithook(note)
sys.path[0] = str(script.parent)
for name, svg in importlib.import_module(script.stem).pictures():
    file = folder / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(svg, encoding="utf-8")
(folder / "inputs").write_text("".join(f"{path}\n" for path in sorted(read)), encoding="utf-8")
