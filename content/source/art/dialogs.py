"""The pictures of small dialogs, of the settings and of the profile."""

from drawing import line, write
from icons import shine, star, thing
from kitchen import group, path


def picture(name, body, width=360):
    """On a pale round ground, 240 high around (0, 0)."""
    write(f"dialogs/{name}", width, 240, group(width / 2, 120, '<circle r="118" fill="$paper-dark"/>' + body))


def steam(*places):
    return "".join(line(f"M{x} {y}c-12 -12 12 -20 0 -34", "#FFFFFF", 8) for x, y in places)


def boiled_over():
    foam = "M-76 -14C-92 -40 -62 -54 -46 -44C-40 -70 -2 -72 8 -50C26 -66 56 -58 56 -40C80 -46 92 -24 76 -10"
    drips = "V8a10 10 0 0 1 -20 0C56 -6 34 -6 34 6V32a11 11 0 0 1 -22 0V8C12 -8 -34 -8 -36 6V14a10 10 0 0 1 -20 0C-56 0 -76 4 -76 -14Z"
    lid = thing("tomato", 'circle cy="-22" r="9"', 6) + thing("tomato", 'path d="M-62 4C-50 -22 50 -22 62 4Z"', 6)
    return (
        line("M-72 18H-98M72 18H98", "$tomato-dark", 16)
        + thing("tomato", 'path d="M-72 -16H72V52Q72 82 42 82H-42Q-72 82 -72 52Z"', 6)
        + shine("M-54 40V52Q-54 64 -42 64", 7)
        + path(foam + drips, "$paper-light", 'stroke="$wood" stroke-width="5" stroke-linejoin="round"')
        + group(14, -70, lid, 0.95, 14)
    )


def tea():
    return (
        thing("sky", 'path d="M-88 66H88Q78 88 46 88H-46Q-78 88 -88 66Z"', 6)
        + line("M58 -4C104 -14 100 44 46 42", "$sky-dark", 20)
        + line("M58 -4C104 -14 100 44 46 42", "$sky-light", 8)
        + thing("sky", 'path d="M-66 -24H66C66 34 44 66 0 66C-44 66 -66 34 -66 -24Z"', 6)
        + '<ellipse cy="-24" rx="66" ry="13" fill="$honey-dark" stroke="$sky-dark" stroke-width="6"/>'
        + shine("M-48 4Q-44 30 -28 44", 7)
        + steam((-28, -50), (2, -58), (32, -50))
    )


def cloud(color, sign):
    outline = "M-58 46C-104 46 -104 -16 -60 -16C-62 -72 22 -82 36 -30C94 -40 108 46 52 46Z"
    badge = thing(color, 'circle r="36"', 6) + line(sign, "#FFFFFF", 10)
    return thing("sky", f'path d="{outline}"', 6) + shine("M-40 -20Q-36 -46 -12 -48", 7) + group(44, 46, badge)


def shield():
    outline = "M0 -88Q36 -62 74 -62C78 14 54 64 0 92C-54 64 -78 14 -74 -62Q-36 -62 0 -88Z"
    return thing("basil", f'path d="{outline}"', 6) + line("M-32 2L-8 28L36 -24", "#FFFFFF", 17)


def stars():
    one = group(-64, -64, thing("honey", f'path d="{star(58, 30)}"', 6))
    return group(-112, 26, one, 0.85, -14) + group(112, 26, one, 0.85, 14) + group(0, 2, one, 1.5)


picture("boiled-over", boiled_over())
picture("tea", tea())
picture("offline", cloud("tomato", "M-13 -13L13 13M13 -13L-13 13"))
picture("shield", shield())
picture("stars", stars())

write("dialogs/ring", 128, 128, '<circle cx="64" cy="64" r="56" fill="none" stroke="#FFFFFF" stroke-width="13"/>')
write("dialogs/rim", 128, 128, '<rect x="2" y="2" width="124" height="124" rx="27" fill="$paper-light" stroke="$paper-dark" stroke-width="3"/>')
write("dialogs/rim-chosen", 128, 128, thing("basil", 'rect x="2" y="2" width="124" height="124" rx="27"', 3))
write("dialogs/tick", 128, 128, thing("basil", 'circle cx="64" cy="64" r="58"') + line("M38 66L57 85L91 45", "#FFFFFF", 16))
write(
    "dialogs/bell",
    128,
    128,
    path("M64 14C38 14 30 36 30 56C30 80 16 84 16 96H112C112 84 98 80 98 56C98 36 90 14 64 14Z", "#FFFFFF")
    + path("M49 104a15 15 0 0 0 30 0Z", "#FFFFFF"),
)
write(
    "dialogs/pencil",
    128,
    128,
    group(
        64,
        64,
        thing("wood", 'path d="M-17 34L0 70L17 34Z"')
        + thing("tomato", 'rect x="-17" y="-62" width="34" height="34" rx="10"')
        + thing("honey", 'rect x="-17" y="-38" width="34" height="72"'),
        1,
        45,
    ),
)


def portrait(name, ground, color):
    figure = thing(color, 'path d="M52 222C52 136 204 136 204 222Z"') + thing(color, 'circle cx="128" cy="98" r="48"')
    write(name, 256, 256, f'<rect width="256" height="256" rx="52" fill="{ground}"/>' + figure)


picture("cloud-save", cloud("basil", "M-16 1L-4 13L17 -12"))
portrait("dialogs/nobody", "$paper-dark", "ash")
portrait("StandIns/Portrait", "$sky-light", "honey")
write(
    "dialogs/linked",
    128,
    128,
    thing("sky", 'circle cx="64" cy="64" r="58"') + line("M64 92V40M42 60L64 38L86 60", "#FFFFFF", 15),
)
