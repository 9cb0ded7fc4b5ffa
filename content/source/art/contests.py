"""What all live events share: medals and gifts for places, the lock, and the parts of leaderboards."""

from drawing import box, fill, line, write
from events import confetti
from icons import ICONS, shine, star, thing
from kitchen import area, group, path
from shop import rays
from widgets import sliced

# Face, edge and ribbon
METALS = {
    "gold": ("#FFD666", "#BF7108", "tomato"),
    "silver": ("#E4E9EE", "#7D8B99", "sky"),
    "bronze": ("#EDB184", "#9A5526", "basil"),
}
DIGITS = ("M-10 -14L3 -24V24", "M-14 -14C-8 -30 16 -26 14 -10C12 2 -14 12 -14 24H16", "M-13 -24H13L-2 -5C20 -6 20 25 -2 25Q-10 25 -15 19")


def disc(metal):
    """Of a medal, 112 wide around its middle."""
    face, edge, _ = METALS[metal]
    return (
        f'<circle r="53" fill="{face}" stroke="{edge}" stroke-width="7"/>'
        f'<circle r="41" fill="none" stroke="{edge}" stroke-opacity="0.35" stroke-width="4"/>'
        + shine("M-42 -18A46 46 0 0 1 -20 -42", 6)
    )


def medal(metal, digit):
    """On its ribbon, in a box of 160."""
    _, edge, ribbon = METALS[metal]
    return (
        thing(ribbon, 'path d="M126 6H92L62 62H96Z"', 5)
        + thing(ribbon, 'path d="M34 6H68L98 62H64Z"', 5)
        + group(80, 100, disc(metal) + line(digit, edge, 11))
    )


def gift(paper, ribbon, is_open=False):
    """In a box of 128."""
    lid = (
        thing(ribbon, 'path d="M64 36C52 8 28 8 30 24C31 34 48 36 64 36Z"')
        + thing(ribbon, 'path d="M64 36C76 8 100 8 98 24C97 34 80 36 64 36Z"')
        + thing(paper, 'rect x="11" y="36" width="106" height="26" rx="9"')
        + area(52, 39.5, 24, 19, 0, f"${ribbon}-light")
        + shine("M24 48H40", 7)
    )
    return (
        thing(paper, 'path d="M20 58H108V106Q108 116 98 116H30Q20 116 20 106Z"')
        + area(52, 61, 24, 52, 0, f"${ribbon}")
        + (group(0, 8, lid, 0.92, -14) if is_open else lid)
    )


for digit, (metal, paper, ribbon) in zip(
    DIGITS, (("gold", "honey", "tomato"), ("silver", "sky", "honey"), ("bronze", "wood", "basil"))
):
    write(f"contests/place-{metal}", 128, 128, group(64, 64, disc(metal), 1.1))
    write(f"contests/medal-{metal}", 640, 640, group(0, 0, medal(metal, digit), 4))
    write(f"contests/gift-{metal}", 256, 256, group(0, 0, gift(paper, ribbon), 2))
write("contests/gift", 256, 256, group(0, 0, gift("tomato", "honey"), 2))
write("contests/gift-open", 256, 256, group(0, 0, gift("tomato", "honey", is_open=True), 2))
write("contests/no-gift", 256, 256, group(32, 32, ICONS["trophy"], 1.5))
write("contests/done", 128, 128, thing("basil", 'circle cx="64" cy="64" r="54"') + line("M38 66L56 84L90 46", "#FFFFFF", 14))

SHACKLE = "M38 84V42C38 8 90 8 90 42V66"
write("contests/lock-shackle", 384, 384, group(0, 0, line(SHACKLE, "$ash-dark", 21) + line(SHACKLE, "$ash-light", 9), 3))
write(
    "contests/lock-body",
    384,
    384,
    group(
        0,
        0,
        thing("honey", 'rect x="18" y="54" width="92" height="63" rx="16"')
        + '<circle cx="64" cy="80" r="9" fill="$honey-dark"/>'
        + line("M64 82V98", "$honey-dark", 9)
        + shine("M32 68H44", 8),
        3,
    ),
)
write(
    "contests/burst",
    256,
    256,
    "".join(
        group(128, 128, group(-19, -127, path(star(55, 27), "$honey-light", 'stroke="$honey-dark" stroke-width="7"'), 0.3), 1, i * 45)
        for i in range(8)
    ),
)
write(
    "contests/chest",
    256,
    256,
    group(
        0,
        0,
        thing("wood", 'path d="M14 60H114V104Q114 114 104 114H24Q14 114 14 104Z"')
        + thing("wood", 'path d="M14 62V48C14 26 28 18 44 18H84C100 18 114 26 114 48V62Z"')
        + "".join(thing("honey", f'rect x="{x}" y="17" width="14" height="98" rx="4"', 5) for x in (28, 86))
        + thing("honey", 'rect x="52" y="50" width="24" height="28" rx="8"', 5)
        + shine("M50 30H70", 6),
        2,
    ),
)

sliced("contests/row-player", 44, [("$basil-dark",), ("#E4F5CF", 6, 0, 4)], bottom=6)
sliced("contests/score", 40, [("$paper-dark",)])
sliced("contests/score-player", 40, [("$basil-light",)])
write(
    "contests/frame",
    98,
    98,
    box(98, 98, 48, "none", 12, more='stroke="$wood-dark" stroke-width="24"')
    + box(98, 98, 48, "none", 12, more='stroke="$wood-light" stroke-width="13"'),
    ' data-border="48 48 48 48"',
)
write("contests/stage", 1240, 420, area(0, 0, 1240, 420, 0, fill("sky")) + group(620, 230, rays(0, 0, 900, opacity=0.18, count=18)))
write("contests/confetti", 1240, 420, confetti(1240, 420))
