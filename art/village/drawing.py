"""Tools that draw the village: colours with light and shade, outlined clay shapes, surfaces.

A drawing is a list of parts from back to front. Most pictures are made of tables of parts (shapes.py, folk.py):
  ("shape", COLOUR, PATH)         outlined and rounded          ("pair", ...)   the same, mirrored as well
  ("line", COLOUR, PATH, WIDTH)   painted on                    ("lines", ...)  mirrored as well
  ("tube", COLOUR, PATH, WIDTH)   a line with an outline        ("tubes", ...)  mirrored as well
  ("patch", COLOUR, PATH)         without an outline            ("patches", ...)  mirrored as well
  ("flat", COLOUR, PATH)          small and plain               ("dots", COLOUR, "x,y x,y", WIDTH)
  ("eyes", COLOUR OF THE LID, "x,y x,y", RADIUS, MOOD)
COLOUR is a name in the tribe's palette or #RRGGBB, with + for its light, - for its deep and = for its line tone.
Paths use pairs of numbers only (no H, V or A), so that they can be stretched without stretching their outlines."""
import colorsys
import functools
import re

INK, CREAM, GOLD, GLOW = "#2B1548", "#FFF3D6", "#FFC93A", "#FFC24A"
COMMON = {"wood": "#C98A50", "stone": "#A9B2C6", "gold": GOLD, "cream": "#FFEFD0", "ink": INK, "white": "#FFFFFF",
          "glow": "#FFB23A", "earth": "#C89A62", "gem": "#3FC6EC", "red": "#F4605A", "rope": "#E3BE84"}


def blend(a, b, part):
    numbers = [round(int(a[i:i + 2], 16) * (1 - part) + int(b[i:i + 2], 16) * part) for i in (1, 3, 5)]
    return "#%02X%02X%02X" % tuple(numbers)


def green(hue):
    return .17 < hue < .5


@functools.lru_cache(None)
def tones(colour):
    """Light, main, deep, line: light turns towards yellow, shade towards violet."""
    hue, light, rich = colorsys.rgb_to_hls(*(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)))
    rich *= 1 - 2 * max(0, light - .76)  # pale things have soft shades

    def turned(goal, amount, new_light, new_rich):
        way = goal - hue - (1 if goal > .5 and hue < .17 else 0)
        turn = max(-amount, min(amount, way))
        rgb = colorsys.hls_to_rgb((hue + turn) % 1, min(new_light, .97), min(new_rich, 1))
        return "#%02X%02X%02X" % tuple(round(255 * c) for c in rgb)

    return (blend(turned(.15, .03, light + (1 - light) * .5, rich), "#FFF6D0", .2), colour,
            blend(turned(.76, .05, light * .7, rich * .95), "#5A2A90", .04 if green(hue) else .1),
            blend(turned(.76, .08, light * .36, rich * .9), INK, .12 if green(hue) else .3))


class Picture:
    def __init__(self, palette):
        self.palette = {**COMMON, **palette}
        self.defs, self.filters, self.count = {}, set(), 0

    def colour(self, name):
        tone = {"+": 0, "-": 2, "=": 3}.get(name[-1], 1)
        name = name.rstrip("+-=")
        return tones(self.palette.get(name, name))[tone]

    def shade(self, colours, turn=".15"):
        """A gradient from top to bottom."""
        key = ",".join(colours) + turn
        if key not in self.defs:
            last = max(len(colours) - 1, 1)
            stops = "".join(f'<stop offset="{round(i / last, 2):g}" stop-color="{c}"/>' for i, c in enumerate(colours))
            self.defs[key] = f"g{len(self.defs)}", f'<linearGradient id="g{len(self.defs)}" x1="0" y1="0" x2="{turn}" y2="1">{stops}</linearGradient>'
        return f"url(#{self.defs[key][0]})"

    def shape(self, path, colour, detail="", edge=10, small=False, both=False):
        self.count += 1
        me = f"s{self.count}"
        light, main, deep, line = (self.colour(colour.rstrip("+-=") + t) for t in ("+", "", "-", "="))
        if colour[-1] == "+":
            main = blend(main, light, .6)
        if colour[-1] == "-":
            light, main = main, blend(main, deep, .6)
        fill = self.shade([light, main, main, deep])
        hue, _, rich = colorsys.rgb_to_hls(*(int(main[i:i + 2], 16) / 255 for i in (1, 3, 5)))
        filter_name = ("leaf" if green(hue) and rich > .2 else "clay") + ("-s" if small else "")
        self.filters.add(filter_name)
        art = (f'<defs><path id="{me}" d="{path}"/></defs>'
               f'<use href="#{me}" fill="{line}" stroke="{line}" stroke-width="{edge}" stroke-linejoin="round"/>'
               f'<use href="#{me}" fill="{fill}" filter="url(#{filter_name})"/>')
        if detail:
            art += f'<clipPath id="c{me}"><use href="#{me}"/></clipPath><g clip-path="url(#c{me})">{detail}</g>'
        return art + (f'<g transform="scale(-1 1)">{art.replace(me, me + "m")}</g>' if both else "")

    def line(self, path, colour, width=5, opacity=1, both=False):
        faint = f' opacity="{opacity}"' if opacity < 1 else ""
        paths = f'<path d="{path}"/>' + (f'<path d="{path}" transform="scale(-1 1)"/>' if both else "")
        return (f'<g fill="none" stroke="{self.colour(colour)}" stroke-width="{width}" stroke-linecap="round" '
                f'stroke-linejoin="round"{faint}>{paths}</g>')

    def tube(self, path, colour, width=10, both=False, edge=9):
        return (self.line(path, colour.rstrip("+-") + "=", width + edge, both=both) + self.line(path, colour, width, both=both)
                + f'<g transform="translate({-width * .14:.1f} {-width * .2:.1f})">'
                + self.line(path, colour.rstrip("+-") + "+", width * .3, .8, both=both) + "</g>")

    def dots(self, places, colour, width):
        return self.line("".join(f"M{place}v.1" for place in places.split()), colour, width)

    def eyes(self, lid, places, r, mood="open"):
        art = ""
        for i, place in enumerate(places.split()):
            x, y = map(float, place.split(","))
            inward = 1 if x < 0 else -1
            if mood == "asleep" or mood == "wink" and i:
                art += self.line(f"M{x - r},{y}Q{x},{y + r * 1.1} {x + r},{y}", lid + "=", r * .42)
                continue
            art += (f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" stroke="{self.colour(lid + "=")}" stroke-width="{r * .3:.1f}"/>'
                    f'<circle cx="{x + inward * r * .16:.1f}" cy="{y + r * .1:.1f}" r="{r * .62:.1f}" fill="{INK}"/>'
                    f'<circle cx="{x - r * .12:.1f}" cy="{y - r * .24:.1f}" r="{r * .22:.1f}" fill="#fff"/>')
            if mood == "calm":
                art += f'<path d="M{x - r},{y - r * .1}Q{x},{y - r * .5} {x + r},{y - r * .1}A{r},{r} 0 0 0 {x - r},{y - r * .1}Z" fill="{self.colour(lid)}" stroke="{self.colour(lid + "=")}" stroke-width="{r * .26:.1f}" stroke-linejoin="round"/>'
        return art

    def parts(self, table, sx=1, sy=None, small=False):
        """Draws a table of parts, stretched."""
        sy = sx if sy is None else sy
        art = ""
        for kind, colour, where, *rest in table:
            where = fit(where, sx, sy)
            both = kind in ("pair", "lines", "tubes")
            size = (sx * sy) ** .5
            if kind == "flat":
                art += f'<path d="{where}" fill="{self.colour(colour)}" stroke="{self.colour(colour + "=")}" stroke-width="{4 * size:.1f}" stroke-linejoin="round"/>'
            elif kind in ("patch", "patches"):
                fill = self.shade([self.colour(colour + "+"), self.colour(colour),
                    blend(self.colour(colour), self.colour(colour + "-"), .45)])
                art += (f'<path d="{where}" fill="{fill}"/>'
                    + (f'<path d="{where}" fill="{fill}" transform="scale(-1 1)"/>' if kind == "patches" else ""))
            elif kind in ("shape", "pair"):
                art += self.shape(where, colour, both=both, small=small or size < .6)
            elif kind in ("line", "lines"):
                art += self.line(where, colour, round(max(rest[0] * size, 2.5), 1), both=both)
            elif kind in ("tube", "tubes"):
                art += self.tube(where, colour, round(rest[0] * size, 1), both=both)
            elif kind == "dots":
                art += self.dots(where, colour, round(rest[0] * size, 1))
            elif kind == "eyes":
                art += self.eyes(colour, where, rest[0] * size, *rest[1:])
        return art

    def halo(self, x, y, r, colour="#FFE08A", strength=.8):
        key = "halo" + colour
        if key not in self.defs:
            name = f"g{len(self.defs)}"
            self.defs[key] = name, (f'<radialGradient id="{name}"><stop stop-color="{colour}" stop-opacity="{strength}"/>'
                                    f'<stop offset=".4" stop-color="{colour}" stop-opacity="{strength * .4:.2f}"/>'
                                    f'<stop offset=".72" stop-color="{colour}" stop-opacity="{strength * .11:.2f}"/>'
                                    f'<stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>')
        return f'<circle cx="{x}" cy="{y}" r="{r}" fill="url(#{self.defs[key][0]})"/>'

    def svg(self, art, box):
        x, y, width, height = box
        return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{x} {y} {width} {height}">'
                f'<defs>{"".join(d for _, d in self.defs.values())}{"".join(map(clay, sorted(self.filters)))}</defs>{art}</svg>')


def clay(name):
    soft = 2.2 if name.endswith("-s") else 4.5
    light, dark = ("#D9F78A", "#06303A") if name.startswith("leaf") else ("#FFF6D8", "#3A1466")
    return f"""<filter id="{name}" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
<feGaussianBlur in="SourceAlpha" stdDeviation="{soft}" result="soft"/><feOffset in="soft" dx="{soft * .9:.1f}" dy="{soft * 1.3:.1f}" result="down"/>
<feFlood flood-color="{light}" flood-opacity=".6"/><feComposite in2="down" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="lit"/>
<feOffset in="soft" dx="{-soft * .9:.1f}" dy="{-soft * 1.7:.1f}" result="up"/><feFlood flood-color="{dark}" flood-opacity=".42"/>
<feComposite in2="up" operator="out"/><feComposite in2="SourceAlpha" operator="in" result="dark"/>
<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="dark"/><feMergeNode in="lit"/></feMerge></filter>"""


@functools.lru_cache(None)
def fit(path, sx, sy):
    """Stretches a path: its numbers are x and y by turns."""
    turn = [0]

    def scaled(number):
        turn[0] += 1
        return f"{float(number.group()) * (sx if turn[0] % 2 else sy):.1f}".replace(".0", "")
    return re.sub(r"-?\d*\.?\d+", scaled, path)


def at(x, y, art, size=1, turn=0):
    more = (f" rotate({turn})" if turn else "") + (f" scale({size:.3g})" if size != 1 else "")
    return f'<g transform="translate({x:.4g} {y:.4g}){more}">{art}</g>'
