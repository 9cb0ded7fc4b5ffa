"""The events that come and go: each has a set of pictures under its own name."""

from drawing import fill, line, write
from icons import ICONS, polar, shine, star, thing
from kitchen import area, group, path
from rewards import LETTER_A, tile
from shop import EDGE, coin, rays

LETTERS = {
    "A": LETTER_A,
    "B": "M-14 -24V24H4C24 24 24 0 4 0H-14M-14 -24H2C19 -24 19 0 2 0",
    "C": "M18 -16C4 -32 -20 -22 -20 0C-20 22 4 32 18 16",
    "D": "M-15 -24V24H-5C24 24 24 -24 -5 -24Z",
    "E": "M16 -24H-14V24H16M-14 0H10",
    "O": "M0 -24C-28 -24 -28 24 0 24C28 24 28 -24 0 -24Z",
    "R": "M-16 24V-24H2C22 -24 22 2 2 2H-16M4 4L18 24",
    "S": "M16 -17C6 -30 -16 -26 -16 -12C-16 4 17 -4 17 12C17 27 -8 30 -17 15",
    "T": "M-20 -24H20M0 -24V24",
    "W": "M-24 -24L-13 24L0 -12L13 24L24 -24",
}


def biscuit(letter, x=0, y=0, size=1.0, turn=0):
    """With a letter of icing, or without; 120 wide around (x, y)."""
    rim = (
        "M" + " ".join(f"{polar(50, i * 30, 0)} A13.5 13.5 0 0 1" for i in range(12)) + f" {polar(50, 0, 0)}Z"
    )
    return group(
        x,
        y,
        thing("wood", f'path d="{rim}"')
        + '<circle r="42" fill="#FFF1D2" fill-opacity="0.35"/>'
        + (line(LETTERS[letter], "$wood-dark", 19) + line(LETTERS[letter], "#FFFFFF", 11) if letter else ""),
        size,
        turn,
    )


def ribbon(width, height, color):
    """A banner with folded ends; the title goes on it."""
    fold, top, bottom = 66, height * 0.08, height * 0.8
    ends = (
        f"M4 {height * .22}H{fold + 40}V{height * .96}H4L{fold * .5} {height * .59}Z"
        f"M{width - 4} {height * .22}H{width - fold - 40}V{height * .96}H{width - 4}L{width - fold * .5} {height * .59}Z"
    )
    return (
        path(ends, f"${color}", f'stroke="${color}-dark" stroke-width="7" stroke-linejoin="round"')
        + path(
            f"M{fold} {bottom}L{fold + 43} {height * .96}V{bottom}ZM{width - fold} {bottom}L{width - fold - 43} {height * .96}V{bottom}Z",
            f"${color}-dark",
        )
        + thing(
            color, f'rect x="{fold}" y="{top}" width="{width - 2 * fold}" height="{bottom - top}" rx="14"'
        )
        + line(f"M{fold + 22} {top + 16}H{width - fold - 22}", "#FFFFFF", 6, 0.45)
    )


def table(width, height, edge):
    """Of wood, from the edge down."""
    return (
        area(0, edge, width, height - edge, 0, "$wood-light")
        + area(0, edge, width, 12, 0, "#FFE3B8")
        + "".join(area(0, edge + (height - edge) * share, width, 5, 0, "$wood", 0.7) for share in (0.3, 0.64))
    )


def tray(x, y, rows):
    """Of biscuits, fresh from the oven; around (x, y)."""
    width, height = 800, 128 * len(rows) + 56
    return group(
        x - width / 2,
        y - height / 2,
        area(8, 26, width, height, 44, "$ink", 0.2)
        + thing("ash", f'rect x="0" y="0" width="{width}" height="{height}" rx="44"', 9)
        + area(22, 22, width - 44, height - 44, 28, "$ash-dark", 0.35)
        + "".join(
            biscuit(
                letter,
                100 + i * 120 + (0 if len(row) == 6 else 60),
                92 + r * 128,
                1,
                (i * 37 + r * 23) % 31 - 15,
            )
            for r, row in enumerate(rows)
            for i, letter in enumerate(row)
        ),
    )


def mitt(x, y, turn):
    return group(
        x,
        y,
        thing(
            "tomato",
            'path d="M-52 70V-40C-52 -96 40 -96 44 -40L46 -24C60 -44 86 -34 78 -10C70 14 60 26 44 34V70Z"',
            9,
        )
        + thing("paper", 'rect x="-64" y="62" width="122" height="44" rx="16"', 9)
        + shine("M-32 -36C-30 -52 -20 -60 -8 -62", 11),
        1.1,
        turn,
    )


def cup(letter="W"):
    """A golden teacup that is a trophy, in a box of 256."""
    handles = "M58 70H36C14 70 12 132 66 138M198 70H220C242 70 244 132 190 138"
    return (
        line(handles, "$honey-dark", 25)
        + line(handles, "$honey", 12)
        + thing("honey", 'path d="M110 158H146L152 204H104Z"', EDGE)
        + thing("honey", 'path d="M52 46H204C204 128 184 172 128 172C72 172 52 128 52 46Z"', EDGE)
        + thing("honey", 'rect x="42" y="34" width="172" height="22" rx="11"', EDGE)
        + thing("wood", 'rect x="70" y="200" width="116" height="40" rx="12"', EDGE)
        + group(128, 108, line(LETTERS[letter], "$honey-dark", 12), 1.15)
        + shine("M72 74C74 100 80 120 90 134", 10)
    )


def confetti(width, height):
    colors = ("tomato", "basil", "honey", "sky", "paper-light")
    return "".join(
        group(
            i * 0.618 % 1 * width,
            i * 0.755 % 1 * height,
            area(-9, -5, 18, 10, 3, f"${colors[i % 5]}"),
            1.2,
            i * 47 % 180,
        )
        for i in range(46)
    )


LETTER_HUNT = "Events/CascadeEvent/letter_hunt"
# The game writes each stage's letter on it.
write(f"{LETTER_HUNT}_event_icon", 128, 128, biscuit(None, 64, 64, 1.02))
write(f"{LETTER_HUNT}_meta_header", 480, 136, ribbon(480, 136, "basil"))
write(
    f"{LETTER_HUNT}_window_background",
    1200,
    720,
    area(0, 0, 1200, 720, 0, fill("sky"))
    + group(600, 330, rays(0, 0, 900, opacity=0.16, count=16))
    + table(1200, 720, 250)
    + tray(600, 400, ("SWEET", "WORDS"))
    + mitt(118, 420, -16)
    + group(1082, 420, group(0, 0, mitt(0, 0, -16)), "-1 1"),
)

WORD_CUP = "Events/Tournament/word_cup"
write(
    f"{WORD_CUP}_window_icon",
    128,
    128,
    group(4, 4, tile(LETTERS["W"], 52, 64, 1) + group(62, 62, ICONS["star"], 0.48)),
)
write(f"{WORD_CUP}_meta_icon", 256, 256, cup())
write(f"{WORD_CUP}_window_header", 1100, 230, ribbon(1100, 230, "tomato"))


def podium(x, y, width, height, place):
    return thing("wood", f'rect x="{x}" y="{y}" width="{width}" height="{height + 30}" rx="16"', 9) + "".join(
        f'<path d="{star(22, 12)}" transform="translate({x + width / 2 - 64 + (i - (place - 1) / 2) * 46} {y + height / 2 - 64})" fill="$honey-light"/>'
        for i in range(place)
    )


def stage(color, on_it):
    return (
        area(0, 0, 1200, 720, 0, fill(color))
        + group(600, 300, rays(0, 0, 900, opacity=0.18, count=18))
        + on_it
    )


STEPS = (
    podium(240, 500, 240, 100, 2)
    + podium(720, 530, 240, 70, 1)
    + podium(480, 440, 240, 160, 3)
    + table(1200, 720, 600)
)
write(f"{WORD_CUP}_window_active_background", 1200, 720, stage("sky", STEPS + group(472, 186, cup())))
write(
    f"{WORD_CUP}_window_complete_background",
    1200,
    720,
    stage(
        "honey",
        confetti(1200, 430)
        + STEPS
        + group(432, 110, cup(), 1.3)
        + group(284, 354, ICONS["gift"], 1.2)
        + group(764, 384, ICONS["gift"], 1.2)
        + "".join(coin(x, y, 34) for x, y in ((90, 640), (150, 660), (1060, 650), (1120, 634))),
    ),
)
