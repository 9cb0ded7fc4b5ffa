"""What the shop sells, and how it praises it."""

from drawing import fill, line, write
from icons import HEART, ICONS, polar, shine, star, thing
from kitchen import area, ellipse, group, path, tomato
from rewards import BOOSTERS, THINGS
from widgets import GLEAM, sliced

EDGE = 6


def coin(x, y, r=26):
    return (
        thing("honey", f'circle cx="{x:g}" cy="{y:g}" r="{r}"', EDGE)
        + f'<circle cx="{x:g}" cy="{y:g}" r="{r * .62:g}" fill="$honey" stroke="$honey-dark" stroke-opacity="0.45" stroke-width="4"/>'
        + line(
            f"M{x - r * .66:g} {y - r * .2:g}A{r * .7:g} {r * .7:g} 0 0 1 {x - r * .2:g} {y - r * .66:g}",
            "#FFFFFF",
            5,
            0.7,
        )
    )


def heap(x, y, *rows):
    """Coins in rows of so many, the highest first, the lowest one around (x, y)."""
    return "".join(
        coin(x + (i - (count - 1) / 2) * 36, y - (len(rows) - 1 - row) * 24 + (i * 7 + row * 3) % 5 * 2)
        for row, count in enumerate(rows)
        for i in range(count)
    )


def steam(x, y):
    return "".join(
        line(
            f"M{x + d} {y}C{x + d - 14} {y - 14} {x + d + 14} {y - 26} {x + d} {y - 40}",
            "$ash-light",
            9,
            0.85,
        )
        for d in (-26, 0, 26)
    )


def mug(color, x=0, y=0):
    """Open at the top, 108 wide; stands on (x + 100, y + 236)."""
    handle = "M152 150C206 146 206 212 150 210"
    return group(
        x,
        y,
        line(handle, f"${color}-dark", 27)
        + line(handle, f"${color}", 15)
        + thing(color, 'path d="M46 124H154V208Q154 236 126 236H74Q46 236 46 208Z"', EDGE)
        + shine("M62 146V196", 9),
    )


def sandwich():
    return (
        thing("wood", 'path d="M22 196H234V210Q234 222 222 222H34Q22 222 22 210Z"', EDGE)
        + thing(
            "basil",
            'path d="M14 190C22 176 36 200 50 188C64 176 78 200 92 188C106 176 120 200 134 188C148 176 162 200 176 188C190 176 204 200 218 188C230 178 242 184 242 192L234 200H22Z"',
            EDGE,
        )
        + thing("tomato", 'rect x="24" y="164" width="208" height="20" rx="10"', EDGE)
        + thing("honey", 'path d="M18 150H238L214 168L186 152L160 176L130 152H30Z"', EDGE)
        + thing("wood", 'path d="M22 150C14 84 62 64 128 64C194 64 242 84 234 150Z"', EDGE)
        + "".join(
            group(x, y, ellipse(0, 0, 15, 9, "#FFF1D2"), turn=t)
            for x, y, t in ((84, 100, -24), (124, 84, 8), (168, 98, 22), (146, 120, -8), (102, 126, 12))
        )
        + line("M128 72V30", "$wood-dark", 8)
        + thing("tomato", 'circle cx="128" cy="26" r="12"', EDGE)
        + shine("M42 118C46 100 58 90 72 86", 9)
    )


def soup():
    return (
        steam(128, 92)
        + thing("ash", 'path d="M196 116L222 34Q228 18 240 24Q250 30 244 44L212 122Z"', EDGE)
        + thing("sky", 'ellipse cx="128" cy="126" rx="106" ry="30"', EDGE)
        + f'<ellipse cx="128" cy="128" rx="88" ry="19" fill="{fill("tomato")}"/>'
        + "".join(ellipse(x, y, 22, 10, "$basil") for x, y in ((96, 126), (132, 134), (164, 122)))
        + thing(
            "sky",
            'path d="M22 128C40 164 216 164 234 128C234 190 204 222 164 222H92C52 222 22 190 22 128Z"',
            EDGE,
        )
        + thing("sky", 'path d="M84 222H172V232Q172 240 164 240H92Q84 240 84 232Z"', EDGE)
        + shine("M42 160C48 180 58 192 72 202", 9)
    )


def dinner():
    """Under a lifted cover."""
    return (
        group(
            126,
            70,
            thing("ash", 'path d="M-84 34C-84 -58 84 -58 84 34Z"', EDGE)
            + thing("honey", 'circle cx="0" cy="-42" r="12"', EDGE)
            + shine("M-62 16C-58 -4 -46 -18 -32 -24", 9),
            turn=-12,
        )
        + thing("wood", 'path d="M52 196C44 136 92 116 134 120C190 124 214 160 204 196Z"', EDGE)
        + line("M196 164L222 148", "$ash-dark", 21)
        + line("M196 164L222 148", "#FFFFFF", 9)
        + ellipse(226, 140, 18, 18, "#FFFFFF")
        + ellipse(232, 152, 18, 18, "#FFFFFF")
        + shine("M72 166C78 150 90 140 104 138", 9)
        + thing("basil", 'path d="M28 198C30 172 56 172 62 190C72 176 92 180 94 198Z"', EDGE)
        + thing("tomato", 'circle cx="192" cy="188" r="19"', EDGE)
        + thing("honey", 'path d="M8 196H248C244 220 226 232 204 232H52C30 232 12 220 8 196Z"', EDGE)
        + shine("M34 212C38 218 44 220 52 221", 8)
    )


def pantry():
    shelf = "".join(
        thing("wood", f'rect x="26" y="{y}" width="204" height="16" rx="4"', EDGE) for y in (122, 222)
    )
    jars = "".join(
        thing(color, f'rect x="{x}" y="{y - 58}" width="56" height="58" rx="13"', EDGE)
        + path(
            f"M{x + 3} {y - 32}H{x + 53}V{y - 14}Q{x + 53} {y - 3} {x + 42} {y - 3}H{x + 14}Q{x + 3} {y - 3} {x + 3} {y - 14}Z",
            fill("honey"),
        )
        + thing(lid, f'rect x="{x + 4}" y="{y - 70}" width="48" height="15" rx="6"', EDGE)
        for x, y, color, lid in ((40, 122, "sky", "tomato"), (160, 122, "sky", "basil"))
    )
    return (
        thing("wood", 'rect x="14" y="14" width="228" height="230" rx="18"', EDGE)
        + area(26, 26, 204, 206, 10, "$wood-dark")
        + heap(128, 100, 1, 2)
        + jars
        + heap(128, 202, 3, 4, 5)
        + shelf
        + line("M30 20H90", "#FFFFFF", 6, 0.5)
    )


def basket(things):
    """Woven, with a handle; the things stand in it."""
    handle = "M40 150C40 0 216 0 216 150"
    weave = "".join(
        line(f"M{x} {y}H{x + 22}", "$wood-dark", 6, 0.55)
        for row, y in enumerate((176, 196, 216))
        for x in range(44 + row % 2 * 20, 196, 40)
    )
    return (
        line(handle, "$wood-dark", 22)
        + line(handle, "$wood-light", 10)
        + things
        + thing("wood", 'path d="M24 154H232L214 224Q210 240 194 240H62Q46 240 42 224Z"', EDGE)
        + weave
        + thing("wood", 'rect x="14" y="138" width="228" height="24" rx="12"', EDGE)
    )


def stall():
    """Of a market, with an awning."""
    stripes = "".join(
        thing(
            color,
            f'path d="M{12 + i * 46.4:g} 30H{58.4 + i * 46.4:g}V88A23.2 21 0 0 1 {12 + i * 46.4:g} 88Z"',
            EDGE,
        )
        if color == "tomato"
        else f'<path d="M{12 + i * 46.4:g} 30H{58.4 + i * 46.4:g}V88A23.2 21 0 0 1 {12 + i * 46.4:g} 88Z" fill="$paper-light" stroke="$tomato-dark" stroke-width="{EDGE}"/>'
        for i, color in enumerate(("tomato", "paper", "tomato", "paper", "tomato"))
    )
    return (
        line("M34 80V230M222 80V230", "$wood-dark", 17)
        + line("M34 80V230M222 80V230", "$wood-light", 6)
        + group(74, 150, tomato(54))
        + group(116, 148, tomato(54), turn=14)
        + group(96, 126, tomato(54), turn=-10)
        + heap(180, 148, 1, 2)
        + thing("wood", 'path d="M14 166H242V232Q242 240 234 240H22Q14 240 14 232Z"', EDGE)
        + line("M26 190H230M26 214H230", "$wood-dark", 5, 0.4)
        + stripes
        + thing("tomato", 'rect x="8" y="18" width="240" height="24" rx="12"', EDGE)
    )


def big(icon, size=2):
    return group(128 - 64 * size, 128 - 64 * size, icon, size)


PACKS = {
    "coins_1": ("honey", group(-77, -105, heap(128, 162, 1, 3), 1.6)),
    "coins_2": ("honey", group(-14, -36, heap(100, 122, 1, 2, 2) + mug("sky"), 1.15)),
    "coins_3": (
        "honey",
        heap(128, 138, 2, 3, 5)
        + thing("tomato", 'path d="M22 140H234C234 202 204 232 164 232H92C52 232 22 202 22 140Z"', EDGE)
        + thing("tomato", 'rect x="12" y="130" width="232" height="24" rx="12"', EDGE)
        + shine("M44 172C50 188 60 200 74 208", 9)
        + "".join(ellipse(x, y, 15, 15, "#FFFFFF", 0.85) for x, y in ((104, 184), (138, 202), (172, 184))),
    ),
    "coins_4": (
        "honey",
        line("M34 164H8V184H34M222 164H248V184H222", "$sky-dark", 15)
        + heap(128, 118, 1, 3, 4, 5)
        + thing("sky", 'path d="M32 126H224V208Q224 240 192 240H64Q32 240 32 208Z"', EDGE)
        + thing("sky", 'rect x="20" y="114" width="216" height="24" rx="12"', EDGE)
        + shine("M52 156V200", 10),
    ),
    "coins_5": ("honey", pantry()),
    "bundle_small": ("basil", sandwich()),
    "bundle_medium": ("basil", soup()),
    "bundle_large": ("basil", dinner()),
    "no_ads": ("sky", big(THINGS["no-ads"], 1.75)),
}
SALES = {
    "starter": (
        "basil",
        basket(
            group(74, 126, tomato(84), turn=-8)
            + group(
                118,
                52,
                thing("wood", 'path d="M-20 100V14C-20 -14 24 -14 24 14V100Z"', EDGE)
                + line("M-8 24L14 12M-8 48L14 36", "#FFE9C4", 8),
                1,
                10,
            )
            + heap(176, 132, 1, 2)
        ),
    ),
    "weekly": ("honey", stall()),
    "video": ("sky", group(20, 4, ICONS["ad"], 1.45) + heap(150, 214, 1, 3, 4)),
    "gift": ("sky", big(ICONS["gift"], 1.8)),
    "second_wind": (
        "tomato",
        group(
            -26,
            -62,
            steam(100, 106) + mug("honey") + group(72, 152, f'<path d="{HEART}" fill="$tomato"/>', 0.44),
            1.27,
        ),
    ),
}


def rays(x, y, length, color="#FFFFFF", opacity=0.3, count=12):
    step = 360 / count
    return "".join(
        f'<path d="M{x} {y}L{polar(length, i * step, 0)}L{polar(length, (i + 0.5) * step, 0)}Z" fill="{color}" fill-opacity="{opacity}"/>'
        for i in range(count)
    )


def burst(color):
    """Shines behind a picture."""
    return group(
        128,
        128,
        "".join(f'<circle r="{r}" fill="${color}-light" fill-opacity="0.22"/>' for r in (126, 106, 86))
        + rays(0, 0, 124, "#FFFFFF", 0.45, 10),
    )


def sale_room(width, height, color, picture, x, y, size):
    """A coloured wall with rays of light, and a table on which the sale stands."""
    table = height * 0.8
    turned = group(x, y + 128 * size, rays(0, 0, width * 1.1, opacity=0.16, count=16))
    return (
        area(0, 0, width, height, 0, fill(color))
        + turned
        + area(0, table, width, height - table, 0, "$wood-light")
        + area(0, table, width, 10, 0, "#FFE3B8")
        + area(0, table + height * 0.1, width, 5, 0, "$wood", 0.7)
        + ellipse(x, y + 240 * size, 250 * size, 30 * size, "$ink", 0.2)
        + group(x - 128 * size, y, picture, size)
    )


for color in ("honey", "basil", "sky"):
    write(f"shop/back-{color}", 384, 384, group(0, 0, burst(color), 1.5))
for name, (color, body) in PACKS.items():
    write(f"shop/{name}", 360, 360, group(0, 0, body, 360 / 256))
for name, (color, body) in SALES.items():
    write(f"Sales/sale_{name}_icon", 256, 256, body)
    write(f"Sales/sale_{name}_background", 1200, 1000, sale_room(1200, 1000, color, body, 600, 400, 1.9))
    write(f"Sales/sale_{name}_shop_background", 1320, 480, sale_room(1320, 480, color, body, 220, 60, 1.4))

write("shop/empty-basket", 256, 256, basket(""))

# The stall: one pair of stripes of its awning, and the board above them
write(
    "shop/awning",
    256,
    150,
    "".join(
        f'<path d="M{x} 0H{x + 128}V{70 + drop}A64 58 0 0 1 {x} {70 + drop}Z" fill="{color}" fill-opacity="{opacity}"/>'
        for x, face, edge in ((0, "$tomato", "$tomato-dark"), (128, "$paper-light", "$ash-light"))
        for drop, color, opacity in ((20, "$ink", 0.14), (8, edge, 1), (0, face, 1))
    )
    + area(0, 0, 256, 36, 0, "$ink", 0.16),
)
write(
    "shop/board",
    64,
    64,
    area(0, 0, 64, 64, 0, "$wood-dark") + area(0, 0, 64, 52, 0, "$wood-light") + area(0, 0, 64, 44, 0, "$wood"),
    ' data-border="8 28 8 8"',
)
# Hides the corners of a sale's picture
write(
    "shop/frame",
    146,
    154,
    "".join(
        f'<rect x="14" y="{y}" width="118" height="118" rx="48" fill="none" stroke="{color}" stroke-width="{width}"/>'
        for y, color, width in ((22, "$honey-dark", 28), (14, "$honey-dark", 28), (14, "$honey-light", 17))
    ),
    ' data-border="72 80 72 72"',
)
write(
    "shop/plate",
    230,
    230,
    ellipse(115, 121, 216, 216, "$ink", 0.22)
    + thing("honey", 'circle cx="115" cy="111" r="106"', EDGE)
    + ellipse(115, 111, 182, 182, "$paper-light"),
)

# Boosters that are given together
for i, first in enumerate(BOOSTERS):
    for second in list(BOOSTERS)[i + 1 :]:
        write(
            f"boosters/{first}-{second}",
            192,
            128,
            group(0, 8, BOOSTERS[first], 0.86) + group(82, 8, BOOSTERS[second], 0.86),
        )
write(
    "boosters/Many",
    192,
    160,
    group(4, 4, BOOSTERS["CandleLight"], 0.75)
    + group(92, 4, BOOSTERS["ClueBonus"], 0.75)
    + group(46, 52, BOOSTERS["LetterClue"], 0.8),
)

for name, color in {"best-value": "basil", "most-popular": "tomato"}.items():
    write(
        f"shop/label-{name}",
        122,
        96,
        f'<path d="M0 4H122L100 46L122 88H0L22 46Z" fill="${color}-dark"/><path d="M8 4H114L92 42L114 80H8L30 42Z" fill="{fill(color)}"/>'
        + line("M18 12H104", "#FFFFFF", 5, 0.45),
        ' data-border="60 0 60 0"',
    )
for name, color in {"orange": "honey", "green": "basil", "blue": "sky"}.items():
    sliced(
        f"shop/header-{name}",
        48,
        [(f"${color}-dark",), (fill(color), 0, 0, 10), ("none", 5, 0, 10, GLEAM)],
        bottom=10,
    )
for name, color in {"discount": "tomato", "surcharge": "sky"}.items():
    write(
        f"shop/{name}",
        192,
        192,
        group(
            96,
            96,
            group(
                -64,
                -64,
                thing(color, f'path d="{star(60, 50, 12)}"', 5) + shine("M26 48C30 36 38 28 48 24", 6),
            ),
            1.5,
        ),
    )
