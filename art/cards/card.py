#!/usr/bin/env python3
"""Draws the cards' pictures, and one for each collection. To see one alone:  card.py 3-7 > 3-7.svg  or  card.py deck-3 > deck-3.svg

A collection's file holds one function for each of its nine cards; pen.py has what they draw with. 0-1 is the wild card."""
import sys

sys.dont_write_bytecode = True
import cousins
import garden
import pen
import pond
import spirits
import sweets
import tools
import wild

COLLECTIONS = {0: wild, 1: sweets, 2: spirits, 3: cousins, 4: garden, 5: tools, 6: pond}
DECKS = {1: (3, "orange"), 2: (5, "teal"), 3: (3, "plum"), 4: (1, "lime"), 5: (1, "red"), 6: (3, "blue")}  # the card on top, the backs


def deck(top, colour):
    """Three cards of a collection, fanned out."""
    def blank(x, turn):
        return pen.put(x, 154, pen.solid(pen.box(-80, -94, 160, 190, 24), colour, width=5),
                       pen.line(pen.box(-64, -78, 128, 158, 14), pen.COLOURS[colour][0], 5, opacity=.8), turn=turn)
    picture = pen.put(-78, -94, f'<g clip-path="url(#card)">{"".join(top())}</g>', size=156 / 300)
    return (pen.flat(pen.oval(154, 262, 108, 12), "#2B1548", opacity=.4, soft=True) + blank(106, -16) + blank(194, 14) + pen.put(
        150, 148, pen.solid(pen.box(-88, -104, 176, 208, 26), "cream", "wood", 5), f'<g clip-path="url(#window)">{picture}</g>',
        pen.line(pen.box(-78, -94, 156, 188, 18), "wood", 4), turn=-2))


def draw(collection, number):
    if collection == "deck":
        top, colour = DECKS[number]
        pen.define("window", f'<clipPath id="window"><path d="{pen.box(-78, -94, 156, 188, 18)}"/></clipPath>')
        return pen.picture(deck(COLLECTIONS[number].CARDS[top - 1], colour), f"Collection {number}", 0, 14, 300, 266)
    card = COLLECTIONS[collection].CARDS[number - 1]
    return pen.picture(f'<g clip-path="url(#card)">{"".join(card())}</g>', card.__name__.replace("_", " ").capitalize())


def pictures():
    cards = [(c, i + 1) for c, module in COLLECTIONS.items() for i in range(len(module.CARDS))]
    return [(f"cards/{c}/{i}", draw(c, i)) for c, i in cards] + [(f"cards/deck-{c}", draw("deck", c)) for c in DECKS]


if __name__ == "__main__":
    name = sys.argv[1:] or ["0-1"]
    collection, number = name[0].split("-")
    print(draw(collection if collection == "deck" else int(collection), int(number)))
