#!/usr/bin/python3
"""Draws the game's typeface: the letters of Andika, a face made for people who learn to read, drawn with a
thick round pen. Writes OrvantaRound-Regular.ttf and OrvantaRound-Bold.ttf into content/app/fonts.

    apt install fonttools fonts-sil-andika python3-shapely && ./make.py
"""
import itertools
import pathlib
import sys

SOURCE = "/usr/share/fonts/truetype/andika/Andika-Regular.ttf"
try:
    from fontTools import subset
    from fontTools.pens.recordingPen import DecomposingRecordingPen
    from fontTools.pens.ttGlyphPen import TTGlyphPen
    from fontTools.ttLib import TTFont, newTable
    from fontTools.ttLib.tables._k_e_r_n import KernTable_format_0
    from shapely.affinity import affine_transform, translate
    from shapely.geometry import Polygon
    from shapely.ops import unary_union

    open(SOURCE, "rb").close()
except (ImportError, FileNotFoundError) as missing:
    sys.exit(f"{missing}. Install what this needs: apt install fonttools fonts-sil-andika python3-shapely")

WEIGHTS = {"Regular": 0.017, "Bold": 0.04}  # radius of the pen, as a share of the font size
CAPITALS = 0.74  # height of capital letters
TOLERANCE = 1.2  # of the outlines, in font units

CHARACTERS = [*range(0x20, 0x7F), *range(0xA0, 0x180), *range(0x400, 0x460), 0x490, 0x491, 0x218, 0x219, 0x21A, 0x21B,
              *map(ord, "‐‑–—‘’‚“”„†•…‰′″‹›€₴₸₽№™←↑→↓−∞≈≠≤≥✓◊")]

KERNED = ["ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz",
          "АБВГДЕЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯЁабвгдежзийклмнопрстуфхцчшщъыьэюяё"]

# Lines follow each other closely in the languages that we speak; texts ask for that with a line spacing of
# -48. The gap is what is left for Asian ones.
ASCENT, DESCENT, LINE_GAP = 0.98, 0.24, 0.40


def polygon_of(glyph_set, name):
    """The glyph as one shape. Overlapping outlines join; those that run the other way are holes."""
    pen = DecomposingRecordingPen(glyph_set)
    glyph_set[name].draw(pen)
    rings, ring = [], []
    for operator, points in pen.value:
        if operator == "moveTo":
            ring = [points[0]]
        elif operator == "lineTo":
            ring.append(points[0])
        elif operator == "qCurveTo":
            *controls, end = points
            ends = [((a[0] + b[0]) / 2, (a[1] + b[1]) / 2) for a, b in itertools.pairwise(controls)] + [end]
            for c, e in zip(controls, ends):
                s = ring[-1]
                ring += [tuple((1 - t) ** 2 * s[i] + 2 * t * (1 - t) * c[i] + t * t * e[i] for i in (0, 1))
                         for t in (n / 12 for n in range(1, 13))]
        else:
            rings.append(ring)
    rings = [r for r in rings if len(r) > 2]
    area = lambda r: sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(r, r[1:] + r[:1]))
    filled = unary_union([Polygon(r).buffer(0) for r in rings if area(r) < 0])
    return filled.difference(unary_union([Polygon(r).buffer(0) for r in rings if area(r) > 0]))


def draw(shape):
    pen = TTGlyphPen(None)
    for part in getattr(shape, "geoms", [shape]):
        for ring, clockwise in [(part.exterior, True), *((hole, False) for hole in part.interiors)]:
            points = [(round(x), round(y)) for x, y in ring.coords[:-1]]
            if ring.is_ccw == clockwise:
                points.reverse()
            pen.moveTo(points[0])
            for point in points[1:]:
                pen.lineTo(point)
            pen.closePath()
    return pen.glyph()


def kerning_pairs(characters, shapes, advances):
    """The source has none. Letters that stand further from each other than two "n", as in "To", come closer."""
    def far(first, second, kerning):
        a, b = characters[ord(first)], characters[ord(second)]
        return shapes[a].distance(translate(shapes[b], advances[a] + kerning)) - wanted

    wanted = 0
    wanted = far("n", "n", 0)
    limit = 0.2 * advances[characters[ord("n")]]
    pairs = {}
    for script in KERNED:
        for first, second in itertools.product(script, script + ".,"):
            kerning = 0
            for _ in range(3):
                kerning -= max(0, far(first, second, kerning))
            kerning = round(max(0.7 * kerning, -limit))
            if kerning < -0.1 * limit:
                pairs[characters[ord(first)], characters[ord(second)]] = kerning
    return pairs


def make(weight, radius):
    font = TTFont(SOURCE, recalcTimestamp=False)  # the same file every time
    options = subset.Options(notdef_outline=True, hinting=False, glyph_names=False)
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=CHARACTERS)
    cutter.subset(font)

    em = font["head"].unitsPerEm
    pen = radius * em
    scale = CAPITALS * em / (font["OS/2"].sCapHeight + 2 * pen)
    glyph_set, glyphs, metrics = font.getGlyphSet(), font["glyf"], font["hmtx"]
    shapes = {name: polygon_of(glyph_set, name) for name in font.getGlyphOrder()}
    for name, shape in shapes.items():
        grown = shape.buffer(pen, resolution=12)
        placed = affine_transform(grown, [scale, 0, 0, scale, pen * scale * 0.85, pen * scale])
        shapes[name] = placed = placed.simplify(TOLERANCE)
        glyphs[name] = draw(placed) if not placed.is_empty else TTGlyphPen(None).glyph()
        advance = metrics[name][0]
        metrics[name] = (round((advance + 1.7 * pen * bool(advance)) * scale), round(placed.bounds[0]) if not placed.is_empty else 0)

    table = KernTable_format_0()
    table.coverage, table.apple, table.tupleIndex = 1, False, None
    table.kernTable = kerning_pairs(font.getBestCmap(), shapes, {name: advance for name, (advance, _) in metrics.metrics.items()})
    font["kern"] = newTable("kern")
    font["kern"].version, font["kern"].kernTables = 0, [table]
    for tag in set(font.keys()) - {"head", "hhea", "hmtx", "maxp", "cmap", "glyf", "loca", "name", "OS/2", "post", "kern", "GlyphOrder"}:
        del font[tag]

    header, os2 = font["hhea"], font["OS/2"]
    header.ascent, header.descent, header.lineGap = round(ASCENT * em), -round(DESCENT * em), round(LINE_GAP * em)
    os2.sTypoAscender, os2.sTypoDescender, os2.sTypoLineGap = header.ascent, header.descent, header.lineGap
    os2.sCapHeight, os2.usWeightClass = round(CAPITALS * em), {"Regular": 500, "Bold": 800}[weight]
    names = font["name"]
    copyright = names.getDebugName(0)
    names.names = []
    for number, text in {0: copyright, 1: "Orvanta Round", 2: weight, 3: f"Orvanta Round {weight} 1.0",
                         4: f"Orvanta Round {weight}", 5: "Version 1.0", 6: f"OrvantaRound-{weight}",
                         13: "This Font Software is licensed under the SIL Open Font License, Version 1.1.",
                         14: "https://openfontlicense.org"}.items():
        names.setName(text, number, 3, 1, 0x409)
    font.save(pathlib.Path(__file__).parents[2] / f"app/fonts/OrvantaRound-{weight}.ttf")


for weight, radius in WEIGHTS.items():
    make(weight, radius)
