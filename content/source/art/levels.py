"""What phrases and crosswords are played with: keys, cells, the plate on its cloth, and the lights of boosters."""
import math
import re

from drawing import APP, box, fill, line, write
from widgets import GLEAM, sliced, soft


def circle(center, radius, paint, down=0, more=""):
    return f'<circle cx="{center}" cy="{center + down}" r="{radius}" fill="{paint}" {more}/>\n'


# The keyboard
sliced("level/board", 72, [("#6E4020",), ("#B9773F", 0, 0, 16), ("$wood-dark", 10, 0, 16)], bottom=16)
for name, edge, face in (
    ("key", "$wood", "#FFF6E0"),
    ("key-found", "$basil-light", "#E4F5CF"),
    ("key-right", "#24520F", "$basil-dark"),
    ("key-wrong", "#7C1B10", "$tomato-dark"),
):
    sliced(f"level/{name}", 30, [(edge,), (face, 0, 0, 14)], bottom=14)
sliced("level/key-pressed", 30, [("$honey-dark", 0, 10), ("$honey-light", 0, 10, 4)], bottom=14)
sliced("level/key-off", 30, [("#855028", 0, 10)], bottom=14)
write("level/arrow", 96, 96, line("M36 18L66 48L36 78", "$ink", 16))

# The phrase
for name, color, thickness in (("", "$ink-soft", 8), ("-chosen", "$tomato-dark", 14), ("-booster", "$sky-dark", 14)):
    margin = (14 - thickness) / 2
    write(f"level/line{name}", 104, 14, box(104, 14, thickness / 2, color, 0, margin, margin))
sliced("level/cell-chosen", 28, [("$honey",), ("$honey-light", 5)])
sliced("level/cell-lit", 28, [("$honey",), ("#FFF0C4", 5)])
sliced("level/cell-locked", 28, [("$paper-dark",), ("#F7E9CF", 4)])
write(
    "level/fade",
    8,
    52,
    '<linearGradient id="fade" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="$paper-light" stop-opacity="0"/>'
    '<stop offset="1" stop-color="$paper-light"/></linearGradient>' + box(8, 52, 0, "url(#fade)"),
)
sliced("level/thumb", 7, [("$wood",)])
write("level/slot", 128, 128, circle(64, 62, "$wood") + circle(64, 56, "$paper-dark") + circle(64, 53, "$paper-light", 3))
CROSS = "M30 30L98 98M98 30L30 98"
write("level/mistake", 128, 128, line(CROSS, "$tomato-dark", 34) + line(CROSS, "$tomato", 22))

# The crossword
sliced("level/tile-closed", 30, [("$wood-light",), ("#F7E9CF", 4, 4)])
sliced("level/tile-open", 30, [("$tomato-dark",), ("$tomato", 0, 0, 9)], bottom=9)
sliced("level/word", 64, [("$tomato-dark",), ("$tomato", 0, 0, 9)], bottom=9)
write("level/disc", 232, 232, circle(116, 116, "$tomato"))
write(
    "level/plate",
    1080,
    1080,
    circle(540, 516, "$ink", 22, 'fill-opacity="0.18"')
    + circle(540, 510, "$paper-dark", 12)
    + circle(540, 510, "#FFFFFF")
    + circle(540, 488, "none", 0, 'stroke="$sky-light" stroke-width="9"')
    + circle(540, 212, "#F3E7D2")
    + circle(540, 206, "$paper-light", 6),
)
for color in ("sky", "basil", "honey"):
    stripes = "".join(
        f'<rect x="{x}" y="{y}" width="{width}" height="{height}" fill="${color}" fill-opacity="0.32"/>'
        for x, y, width, height in [(i, 12, 100, 1100) for i in range(100, 1700, 200)]
        + [(12, i, 1676, 100) for i in range(100, 1100, 200)]
    )
    hem = f'<rect x="11" y="11" width="1678" height="1200" rx="30" fill="none" stroke="${color}" stroke-width="22"/>'
    write(f"level/cloth-{color}", 1700, 1100, box(1700, 1200, 41, "$paper-light") + stripes + hem)

# What lessons cut out of their veil. The picture is stretched over the whole hole, which is larger than what it shows.
for name, (hole_width, hole_height), (width, height) in (
    ("note", (708, 283), (660, 140)),
    ("slots", (283, 142), (250, 112)),
    ("letter", (142, 283), (142, 270)),
    ("cell", (212, 212), (156, 156)),
):
    shape = "".join(box(width, height, 36, *layer) for layer in soft(36, 14))
    write(f"level/hole-{name}", hole_width, hole_height, f'<g transform="translate({(hole_width - width) / 2} {(hole_height - height) / 2})">{shape}</g>')

# Boosters
RAYS = " ".join(
    "M256 256" + "".join(f"L{256 + 256 * math.sin(a):.1f} {256 + 256 * math.cos(a):.1f}" for a in (turn - 0.13, turn + 0.13)) + "Z"
    for turn in (i * math.pi / 6 for i in range(12))
)
write(
    "level/glow",
    512,
    512,
    '<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="256" cy="256" r="256"><stop offset="0" stop-color="#FFFFFF"/>'
    '<stop offset="0.35" stop-color="$honey-light" stop-opacity="0.7"/><stop offset="1" stop-color="$honey" stop-opacity="0"/></radialGradient>'
    + circle(256, 256, "url(#light)", 0, 'fill-opacity="0.6"')
    + f'<path d="{RAYS}" fill="url(#light)"/>',
)
write("level/spark", 64, 64, '<path d="M32 0Q36 28 64 32Q36 36 32 64Q28 36 0 32Q28 28 32 0Z" fill="#FFFFFF"/>')
for name, color in (("socket", "paper"), ("socket-chosen", "basil")):
    write(
        f"boosters/{name}",
        240,
        252,
        circle(120, 120, f"${color}-dark", 12) + circle(120, 120, fill(color)) + circle(120, 113, "none", 0, GLEAM),
    )


def faded(match):
    red, green, blue = bytes.fromhex(match[1])
    light = 90 + (0.3 * red + 0.6 * green + 0.1 * blue) * 0.6
    return "#" + bytes(round(light * share) for share in (1, 0.95, 0.89)).hex().upper()


for booster in ("LetterClue", "CandleLight", "BookWorm", "ClueBonus", "AdditionalReward"):
    picture = (APP / f"boosters/{booster}.svg").read_text()
    (APP / f"boosters/{booster}-locked.svg").write_text(re.sub(r"#([0-9A-Fa-f]{6})\b", faded, picture))

# Tutorials. The picture's pivot is the tip of the finger.
write(
    "level/hand",
    220,
    280,
    '<path d="M52 34C52 6 94 6 94 34V104C100 86 130 88 133 110C142 94 169 100 170 122C182 110 206 118 206 140V188'
    'C206 216 194 230 186 242H84C66 222 36 190 16 162C2 140 26 122 42 140L52 152Z" fill="#FFFFFF" stroke="$ink" '
    'stroke-width="9" stroke-linejoin="round"/>'
    + line("M94 104V138M133 110V142M170 122V148", "$ink", 7)
    + '<rect x="74" y="236" width="122" height="38" rx="14" fill="$tomato" stroke="$ink" stroke-width="9"/>',
    ' data-pivot="0.33 0.94"',
)

# Before a level, and in the kitchen
for name, width in (("note", 640), ("note-wide", 960)):
    write(f"level/{name}", width, 260, box(width, 260, 44, "$honey") + box(width, 260, 44, "#FFF0C4", 6))
FLAME = "M150 8C170 90 280 140 280 262C280 340 222 392 150 392C78 392 20 340 20 262C20 210 48 178 66 140C84 166 92 180 104 186C100 120 112 56 150 8Z"
for color in ("tomato", "sky"):
    write(
        f"level/flame-{color}",
        300,
        400,
        f'<path d="{FLAME}" fill="{fill(color)}" stroke="${color}-dark" stroke-width="10" stroke-linejoin="round"/>'
        f'<path d="{FLAME}" transform="translate(67 165) scale(0.55)" fill="{fill("honey")}"/>',
        ' data-pivot="0.5 0"',
    )
