"""The icons. The colourful ones have a dark edge of one width; the white ones stand on buttons, and take any tint."""
import math

from drawing import fill, line, write

ROUND = 'stroke-linejoin="round" stroke-linecap="round"'


def thing(color, shape, edge=7):
    return f'<{shape} fill="{fill(color)}" stroke="${color}-dark" stroke-width="{edge}" {ROUND}/>\n'


def shine(path, width=9):
    return line(path, "#FFFFFF", width, 0.7)


def polar(radius, degrees, center=64):
    return (
        f"{center + radius * math.sin(math.radians(degrees)):.1f} "
        f"{center - radius * math.cos(math.radians(degrees)):.1f}"
    )


def star(outer, inner, count=5, turn=0):
    points = [polar(inner if i % 2 else outer, turn + i * 180 / count) for i in range(2 * count)]
    return "M" + " L".join(points) + "Z"


def gear():
    teeth = 8
    step = 360 / teeth
    corners = [
        polar(r, i * step + a) for i in range(teeth) for r, a in ((40, -15), (54, -9), (54, 9), (40, 15))
    ]
    hole = "M64 46 A18 18 0 1 0 64 82 A18 18 0 1 0 64 46Z"
    return "M" + " L".join(corners) + "Z " + hole


BULB = "M64 9C39 9 20 28 20 52C20 68 28 77 36 86C40 91 42 94 42 99H86C86 94 88 91 92 86C100 77 108 68 108 52C108 28 89 9 64 9Z"
HEART = "M64 114C22 84 10 62 10 42C10 24 24 13 39 13C51 13 60 20 64 30C68 20 77 13 89 13C104 13 118 24 118 42C118 62 106 84 64 114Z"
PUZZLE = (
    "M16 46Q16 38 24 38H42C38 30 40 12 56 12C72 12 74 30 70 38H88Q96 38 96 46V62C104 58 120 60 120 76"
    "C120 92 104 94 96 90V108Q96 116 88 116H24Q16 116 16 108Z"
)
BELL = "M64 14C42 14 32 30 32 50C32 76 22 82 18 92Q16 98 22 98H106Q112 98 110 92C106 82 96 76 96 50C96 30 86 14 64 14Z"
CROWN = "M14 38L38 60L64 20L90 60L114 38L104 102Q103 108 97 108H31Q25 108 24 102Z"
SPEAKER = '<path d="M18 50H36L60 28V100L36 78H18Z" fill="#FFFFFF" stroke="#FFFFFF" stroke-width="12" stroke-linejoin="round"/>'
LEAF = "M46 82C40 58 52 42 84 42C88 72 72 88 46 82Z"

ICONS = {
    "coin": thing("honey", 'circle cx="64" cy="64" r="54"')
    + '<circle cx="64" cy="64" r="39" fill="none" stroke="$honey-dark" stroke-opacity="0.45" stroke-width="6"/>'
    + f'<path d="{LEAF}" fill="$honey-dark" fill-opacity="0.8"/>'
    + line("M50 78L72 56", "$honey-light", 5)
    + shine("M22 50A44 44 0 0 1 44 25"),
    "star": thing("honey", f'path d="{star(55, 29)}"', edge=13)
    + f'<path d="{star(51, 27)}" fill="{fill("honey")}" stroke="{fill("honey")}" stroke-width="4" stroke-linejoin="round"/>'
    + shine("M36 53L52 50L58 36"),
    "life": thing("tomato", f'path d="{HEART}"') + shine("M24 46C22 34 30 26 39 26", 10),
    "hint": thing("honey", f'path d="{BULB}"')
    + line("M50 58L58 68L64 56L70 68L78 58M58 68V92M70 68V92", "$honey-dark", 5)
    + thing("ash", 'rect x="42" y="97" width="44" height="14" rx="6"')
    + line("M54 120H74", "$ash-dark", 9)
    + shine("M33 50C34 36 42 26 54 23"),
    "gift": thing("tomato", 'path d="M20 58H108V106Q108 116 98 116H30Q20 116 20 106Z"')
    + '<rect x="52" y="58" width="24" height="55" fill="$honey"/>'
    + thing("honey", 'path d="M64 36C52 8 28 8 30 24C31 34 48 36 64 36Z"')
    + thing("honey", 'path d="M64 36C76 8 100 8 98 24C97 34 80 36 64 36Z"')
    + thing("tomato", 'rect x="11" y="36" width="106" height="26" rx="9"')
    + '<rect x="52" y="39.5" width="24" height="19" fill="$honey-light"/>'
    + shine("M24 48H40", 7),
    "ad": thing("sky", 'path d="M12 52H116V104Q116 116 104 116H24Q12 116 12 104Z"')
    + '<path d="M54 68Q54 64 58 66L80 80Q84 83 80 86L58 100Q54 102 54 98Z" fill="#FFFFFF"/>'
    + thing("sky", 'path d="M10 36L108 10L114 31L16 57Z"')
    + "".join(
        f'<path d="M{x} {y}L{x + 15} {y - 4}L{x + 25} {y + 11.5}L{x + 10} {y + 15.5}Z" fill="#FFFFFF"/>'
        for x, y in ((24, 36), (53, 28.3), (82, 20.6))
    ),
    "lock": line("M38 60V42C38 8 90 8 90 42V60", "$ash-dark", 21)
    + line("M38 60V42C38 8 90 8 90 42V60", "$ash-light", 9)
    + thing("honey", 'rect x="18" y="54" width="92" height="63" rx="16"')
    + '<circle cx="64" cy="80" r="9" fill="$honey-dark"/>'
    + line("M64 82V98", "$honey-dark", 9)
    + shine("M32 68H44", 8),
    "crown": thing("honey", f'path d="{CROWN}"')
    + "".join(
        f'<circle cx="{x}" cy="{y}" r="8" fill="$tomato" stroke="$tomato-dark" stroke-width="5"/>'
        for x, y in ((14, 34), (64, 17), (114, 34))
    )
    + line("M36 92H92", "$honey-dark", 7)
    + shine("M30 66L34 84", 7),
    "bell": line("M64 8V16", "$honey-dark", 15)
    + thing("tomato", 'circle cx="64" cy="104" r="14"')
    + thing("honey", f'path d="{BELL}"')
    + shine("M44 58C44 42 47 32 56 28"),
    "cart": line("M8 18H22Q27 18 28 24L38 78", "$tomato-dark", 11)
    + thing("tomato", 'path d="M27 34H113Q119 34 118 40L110 76Q108 84 100 84H42Q36 84 35 78Z"')
    + line("M58 46L61 72M76 46V72M94 46L91 72", "$tomato-dark", 6)
    + thing("ash", 'circle cx="50" cy="107" r="10"')
    + thing("ash", 'circle cx="94" cy="107" r="10"'),
    "trophy": line("M34 28H16C14 52 24 64 42 66M94 28H112C114 52 104 64 86 66", "$honey-dark", 11)
    + thing("honey", 'path d="M56 74H72V100H56Z"')
    + thing("honey", 'path d="M32 12H96C98 58 88 82 64 82C40 82 30 58 32 12Z"')
    + thing("wood", 'rect x="34" y="98" width="60" height="20" rx="7"')
    + shine("M44 28C44 42 46 52 52 62"),
    "puzzle": thing("basil", f'path d="{PUZZLE}"') + shine("M28 56V50H44", 8),
}

GLYPHS = {
    "settings": f'<path d="{gear()}" fill="#FFFFFF" fill-rule="evenodd" stroke="#FFFFFF" stroke-width="8" stroke-linejoin="round"/>',
    "close": line("M34 34L94 94M94 34L34 94", "#FFFFFF", 20),
    "back": line("M76 28L40 64L76 100", "#FFFFFF", 20),
    "play": '<path d="M44 30L98 64L44 98Z" fill="#FFFFFF" stroke="#FFFFFF" stroke-width="16" stroke-linejoin="round"/>',
    "pause": line("M44 34V94M84 34V94", "#FFFFFF", 22),
    "check": line("M26 68L52 94L102 36", "#FFFFFF", 20),
    "plus": line("M64 28V100M28 64H100", "#FFFFFF", 22),
    "info": line("M64 62V100", "#FFFFFF", 20) + '<circle cx="64" cy="32" r="13" fill="#FFFFFF"/>',
    "sound-off": SPEAKER + line("M84 48L116 80M116 48L84 80", "#FFFFFF", 12),
    "sound": SPEAKER + line("M82 46C91 56 91 72 82 82M97 30C115 48 115 80 97 98", "#FFFFFF", 12),
    "music": line("M48 94V30L104 18V82", "#FFFFFF", 14)
    + '<ellipse cx="34" cy="95" rx="21" ry="17" fill="#FFFFFF"/><ellipse cx="90" cy="83" rx="21" ry="17" fill="#FFFFFF"/>',
    "vibration": '<rect x="42" y="18" width="44" height="92" rx="10" fill="none" stroke="#FFFFFF" stroke-width="13"/>'
    + line("M22 42V86M106 42V86M6 54V74M122 54V74", "#FFFFFF", 11),
    "shuffle": line(
        "M14 40H30C60 40 62 90 94 90H104M14 90H30C40 90 47 84 52 76M74 52C79 45 85 40 94 40H104",
        "#FFFFFF",
        14,
    )
    + line("M96 22L114 40L96 58M96 72L114 90L96 108", "#FFFFFF", 14),
    "undo": line("M44 24L20 48L44 72M24 48H74C118 48 118 104 74 104H44", "#FFFFFF", 18),
}

for name, body in (ICONS | GLYPHS).items():
    write(f"icons/{name}", 128, 128, body)
