"""What players win, buy and use: boosters, lives, and the small pictures inside texts."""
from drawing import line, write
from icons import HEART, ICONS, shine, thing
from kitchen import ellipse, group, path

ENDLESS = "M64 64C50 42 28 46 28 64C28 82 50 86 64 64C78 42 100 46 100 64C100 82 78 86 64 64Z"


def coin(x, y, size=1, turn=0):
    return group(x, y, group(-64, -64, ICONS["coin"]), size, turn)


def coins(x, y, count, width=52):
    """A pile of coins seen from the side; stands on (x, y)."""
    height = width * 0.26
    return "".join(
        thing(
            "honey",
            f'rect x="{x - width / 2 + (i * 5 % 3 - 1) * width / 18:g}" y="{y - height * (i + 1):g}" width="{width}" '
            f'height="{height:g}" rx="{height / 2.2:g}"',
            5,
        )
        + line(f"M{x - width * .2:g} {y - height * (i + .52):g}H{x + width * .1:g}", "$honey-light", 4)
        for i in range(count)
    )


def tile(letter, x=64, y=64, size=1, turn=0):
    """A wooden letter, its strokes given within (-24, -26, 24, 26)."""
    body = (
        thing("wood", 'rect x="-46" y="-48" width="92" height="98" rx="18"')
        + '<rect x="-42.5" y="-44.5" width="85" height="79" rx="15" fill="#FFF1D2"/>'
        + group(0, -5, line(letter, "$ink", 12))
    )
    return group(x, y, body, size, turn)


LETTER_A = "M-21 25L0 -25L21 25M-13 9H13"


def token(color, sign, x, y, size=1):
    """A round mark on the corner of a picture."""
    body = f'<circle r="24" fill="${color}-dark"/><circle r="17.5" fill="${color}"/>' + line(
        sign, "#FFFFFF", 7
    )
    return group(x, y, body, size)


PLUS = "M0 -9V9M-9 0H9"

CANDLE = (
    "".join(ellipse(64, 34, s, s, "$honey-light", 0.3) for s in (66, 54))
    + thing("sky", 'path d="M12 92H116C114 110 102 119 88 119H40C26 119 14 110 12 92Z"')
    + thing("tomato", 'path d="M44 68Q44 60 52 60H76Q84 60 84 68V100H44Z"')
    + path(
        "M47.5 63.5H80.5V72C80.5 80 72 80 72 74C72 68 64 68 64 75V84C64 91 55 91 55 84V74C55 69 47.5 70 47.5 70Z",
        "$paper-light",
    )
    + line("M64 59V48", "$ink", 6)
    + thing("honey", 'path d="M64 5C76 19 83 26 83 36A19 18 0 0 1 45 36C45 26 52 19 64 5Z"')
    + path("M64 26C70 33 73 36 73 41A9 8.5 0 0 1 55 41C55 36 58 33 64 26Z", "#FFFFFF", 'fill-opacity="0.85"')
    + shine("M28 104C31 109 35 110 40 110", 7)
)

BOOK_WORM = (
    line("M40 88C38 62 46 52 60 46", "$basil-dark", 38)
    + line("M40 88C38 62 46 52 60 46", "$basil", 24)
    + line("M33 72L47 76M38 56L49 64", "$basil-dark", 5, 0.5)
    + thing("basil", 'circle cx="76" cy="40" r="32"')
    + line("M66 60C73 66 84 65 90 58", "$basil-dark", 6)
    + "".join(
        f'<circle cx="{x}" cy="38" r="13" fill="#FFFFFF" stroke="$tomato-dark" stroke-width="6"/>'
        f'<circle cx="{x + 3}" cy="39" r="5.5" fill="$ink"/>'
        for x in (64, 95)
    )
    + thing("tomato", 'path d="M20 80H112Q118 80 118 86V91H20Z"')
    + path("M22 89H112V108H22Z", "$paper-light", 'stroke="$tomato-dark" stroke-width="7"')
    + line("M34 98H104", "$ash", 4)
    + line("M114 85H24C8 85 8 113 24 113H114", "$tomato-dark", 15)
    + line("M114 85H24C8 85 8 113 24 113H114", "$tomato", 5)
)

CLUE_JAR = (
    thing(
        "sky",
        'path d="M34 30H94C94 40 112 42 112 60V100Q112 118 94 118H34Q16 118 16 100V60C16 42 34 40 34 30Z"',
    )
    + path(
        "M37 42H91C95 48 108 50 108 62V98Q108 114 94 114H34Q20 114 20 98V62C20 50 33 48 37 42Z",
        "#FFFFFF",
        'fill-opacity="0.5"',
    )
    + "".join(ellipse(64, 78, s, s, "$honey-light", 0.35) for s in (78, 62))
    + group(33, 45, ICONS["hint"], 0.5)
    + thing("tomato", 'rect x="26" y="9" width="76" height="25" rx="9"')
    + shine("M38 21H54", 7)
    + shine("M29 66V90", 8)
)

HELPING = (
    coins(42, 93, 3)
    + coins(88, 93, 2)
    + coin(64, 44, 0.52)
    + thing("sky", 'path d="M8 88H120C116 106 102 116 88 116H40C26 116 12 106 8 88Z"')
    + shine("M25 99C28 104 33 106 38 107", 7)
    + token("basil", PLUS, 101, 34, 1.05)
)

BOOSTERS = {
    "CandleLight": CANDLE,
    "AdditionalReward": HELPING,
    "BookWorm": BOOK_WORM,
    "ClueBonus": CLUE_JAR,
    "LetterClue": tile(LETTER_A, 55, 72, 0.98, -6) + group(68, 1, ICONS["hint"], 0.47),
}

CLOCK = (
    line("M34 104L24 116M94 104L104 116", "$tomato-dark", 13)
    + thing("honey", 'path d="M14 42C8 24 26 8 44 16Z"')
    + thing("honey", 'path d="M114 42C120 24 102 8 84 16Z"')
    + thing("tomato", 'circle cx="64" cy="66" r="49"')
    + '<circle cx="64" cy="66" r="34" fill="$paper-light" stroke="$tomato-dark" stroke-width="5"/>'
    + line("M64 46V67L77 75", "$ink", 9)
)

THINGS = {
    "endless-life": thing("tomato", f'path d="{HEART}"')
    + group(64, 56, group(-64, -64, line(ENDLESS, "$tomato-dark", 23) + line(ENDLESS, "#FFFFFF", 11)), 0.78),
    # Lies on the corner of a booster that does not run out for a while
    "endless": thing("sky", 'circle cx="64" cy="64" r="56"') + line(ENDLESS, "#FFFFFF", 13),
    "no-ads": group(16, 18, ICONS["ad"], 0.75)
    + '<circle cx="64" cy="64" r="52" fill="none" stroke="$tomato-dark" stroke-width="22"/>'
    + line("M27 101L101 27", "$tomato-dark", 22)
    + '<circle cx="64" cy="64" r="52" fill="none" stroke="$tomato" stroke-width="10"/>'
    + line("M27 101L101 27", "$tomato", 10),
    "gem": thing("sky", 'path d="M34 18H94L118 50L64 114L10 50Z"')
    + path("M34 22L44 50H14ZM94 22L84 50H114Z", "$sky-dark", 'fill-opacity="0.25"')
    + path("M44 50H84L64 108Z", "#FFFFFF", 'fill-opacity="0.3"')
    + line("M14 50H114M44 50L64 108L84 50L64 20Z", "$sky-dark", 4, 0.6)
    + shine("M38 30H52", 7),
    "clock": CLOCK,
    "dish": thing("ash", 'path d="M14 88C14 20 114 20 114 88Z"')
    + thing("honey", 'circle cx="64" cy="26" r="11"')
    + thing("sky", 'rect x="5" y="86" width="118" height="22" rx="11"')
    + shine("M30 72C33 58 42 50 52 47"),
    "like": thing("sky", 'rect x="10" y="56" width="28" height="60" rx="8"')
    + thing(
        "honey",
        'path d="M42 62L62 14C80 10 84 24 76 48H106C120 48 122 62 114 68C122 76 118 86 110 88C114 98 108 104 100 105'
        'C102 112 96 116 88 116H58Q48 116 42 110Z"',
    )
    + line("M92 68H112M92 88H108M88 105H98", "$honey-dark", 5),
    "money": coins(40, 114, 6, 56) + coins(90, 114, 4, 56) + coin(90, 40, 0.44),
    "people": thing("sky", 'path d="M14 118C14 90 32 78 64 78C96 78 114 90 114 118Z"')
    + thing("wood", 'circle cx="64" cy="60" r="28"')
    + thing(
        "honey", 'path d="M34 62C26 22 52 14 68 18C92 14 102 36 94 62C90 50 84 44 76 42C62 50 44 48 34 62Z"'
    )
    + "".join(ellipse(x, 62, 7, 9, "$ink") for x in (54, 74))
    + line("M56 74C61 78 67 78 72 74", "$ink", 5),
}

for name, body in BOOSTERS.items():
    write(f"boosters/{name}", 128, 128, body)
for name, body in THINGS.items():
    write(f"icons/{name}", 128, 128, body)

# Texts name them so; they lie where nothing but the name leads to them.
ALL = ICONS | THINGS
for name, icon in {
    "icon_resource_star": "star",
    "icon_resource_coin": "coin",
    "icon_resource_soft": "coin",
    "icon_resource_hard": "gem",
    "icon_resource_energy": "life",
    "icon_puzzle": "puzzle",
    "Goal_dishes": "dish",
    "Goal_likes": "like",
    "Goal_money": "money",
    "Goal_people": "people",
    "Goal_time": "clock",
}.items():
    write(name, 128, 128, ALL[icon])
