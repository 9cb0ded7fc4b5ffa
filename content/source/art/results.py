"""How a level ends: the feast of the win window with its wheel, and the mishap of a third mistake."""
import math

from drawing import line, write
from icons import HEART, ICONS, polar, shine, star, thing
from kitchen import ellipse, group, leaf, path
from rewards import tile

SOFT = ' data-soft="true"'
LETTERS = {
    "W": "M-24 -24L-13 25L0 -10L13 25L24 -24",
    "O": "M0 -25C28 -25 28 25 0 25C-28 25 -28 -25 0 -25Z",
    "N": "M-18 25V-25L18 25V-25",
    "Y": "M-20 -25L0 2L20 -25M0 2V25",
    "U": "M-18 -25V6C-18 32 18 32 18 6V-25",
}


def picture(name, width, height, body, attributes=""):
    write(f"../bundles/common_kitchen_windows/results/{name}", width, height, body, attributes)


def radial(name, x, y, radius, *stops):
    body = "".join(f'<stop offset="{at}" stop-color="{color}" stop-opacity="{opacity}"/>' for at, color, opacity in stops)
    return f'<radialGradient id="{name}" gradientUnits="userSpaceOnUse" cx="{x}" cy="{y}" r="{radius}">{body}</radialGradient>\n'


def wedge(radius, start, end, center):
    return f"M{center} {center}L{polar(radius, start, center)}A{radius} {radius} 0 0 1 {polar(radius, end, center)}Z"


def sky(middle, edge):
    stops = (0, "$paper", 1), (0.4, middle, 1), (1, edge, 1)
    return radial("sky", 128, 88, 176, *stops) + '<rect width="256" height="256" fill="url(#sky)"/>'


def rays(count):
    step = 360 / count
    fading = radial("light", 256, 256, 256, (0, "#FFFFFF", 0.9), (0.45, "#FFFFFF", 0.45), (1, "#FFFFFF", 0))
    return fading + path("".join(wedge(256, i * step, (i + 0.5) * step, 256) for i in range(count)), "url(#light)")


def bunting():
    """One sag of the line, 768 wide; side by side they make a garland."""
    flags = ""
    for i, color in enumerate(("tomato", "sky", "honey", "basil")):
        x = 96 + i * 192
        y, slope = 12 + 96 * (1 - ((x - 384) / 384) ** 2), -192 * (x - 384) / 384**2
        flag = thing(color, 'path d="M-70 0H70L0 150Z"', 8) + shine("M-38 26L-22 60", 10)
        flags += group(x, round(y), flag, turn=round(math.degrees(math.atan(slope))))
    return flags + line("M0 12Q384 204 768 12", "$wood-dark", 10)


def ribbon():
    """The title's bow: 84 units down at 520 from the middle."""
    tail = (
        thing("tomato", 'path d="M-470 166Q-580 196 -690 250L-596 316L-612 440Q-520 396 -420 372Z"', 10)
        + path("M-470 166Q-580 196 -690 250L-596 316L-612 440Q-520 396 -420 372Z", "$tomato-dark", 'fill-opacity="0.3"')
        + path("M-490 326L-420 372L-428 300Z", "$tomato-dark", 'stroke="$tomato-dark" stroke-width="10" stroke-linejoin="round"')
    )
    band = (
        thing("tomato", 'path d="M-560 108Q0 -88 560 108L490 326Q0 176 -490 326Z"', 10)
        + line("M-520 126Q0 -50 520 126", "$honey-light", 7)
        + line("M-470 290Q0 152 470 290", "$honey-light", 7)
    )
    return group(700, 0, tail + f'<g transform="scale(-1 1)">{tail}</g>' + band)


def sprig(length, bend, leaves):
    """Basil that grows to the right from (0, 0), and bends up by so many degrees."""
    radius = length / math.radians(bend)

    def at(degrees):
        return round(radius * math.sin(math.radians(degrees)), 1), round(radius * (math.cos(math.radians(degrees)) - 1), 1)

    body = line(f"M0 0A{radius:.1f} {radius:.1f} 0 0 0 {at(bend)[0]} {at(bend)[1]}", "$basil-dark", length / 45 + 2)
    size = length / leaves * 1.25
    for i in range(1, leaves + 1):
        turn = bend * i / leaves
        for side in (0,) if i == leaves else (-42, 42):
            body += group(*at(turn), leaf(round(size)), turn=round(side - turn))
    return body


def pair(body):
    return body + f'<g transform="scale(-1 1)">{body}</g>'


def big_star(x, y, size, turn=0):
    return group(x, y, group(-64, -64, ICONS["star"]), size, turn)


def crossword():
    """A solved grid in a wreath."""
    cells = (("Y", 0, -1), ("W", -1, 0), ("O", 0, 0), ("N", 1, 0), ("U", 0, 1))
    grid = "".join(tile(LETTERS[letter], 176 * x, 184 * y, 1.75) for letter, x, y in cells)
    return group(520, 700, pair(group(20, 0, sprig(720, 112, 9)))) + group(520, 330, grid, turn=-4) + big_star(520, 700, 1.1)


def wheel():
    """The sector at the top is the first; the best ones are red."""
    colors = ["tomato" if i % 6 == 0 else "paper-light" if i % 2 else "honey-light" for i in range(12)]
    sectors = "".join(
        path(wedge(372, i * 30 - 15, i * 30 + 15, 420), f"${color}", 'stroke="$wood-dark" stroke-width="5"')
        for i, color in enumerate(colors)
    )
    pegs = "".join(
        '<circle cx="{}" cy="{}" r="12" fill="$paper-light" stroke="$wood-dark" stroke-width="5"/>'.format(*polar(393, i * 30 + 15, 420).split())
        for i in range(12)
    )
    return '<circle cx="420" cy="420" r="414" fill="$wood" stroke="$wood-dark" stroke-width="10"/>' + sectors + pegs


def mishap():
    """Three wrong letters, tumbled about a cracked heart."""
    cross = "M-17 -17L17 17M17 -17L-17 17"
    wrong = tile("", 0, 0) + group(0, -5, line(cross, "$tomato", 13))
    heart = thing("tomato", f'path d="{HEART}"', 5) + shine("M26 42C26 34 30 29 37 28", 7) + line("M64 32L55 54L73 68L59 86L64 110", "$tomato-dark", 5)
    return (
        ellipse(400, 394, 720, 44, "$paper-dark")
        + group(238, 62, heart, 2.55)
        + group(130, 306, wrong, 1.6, -14)
        + group(640, 316, wrong, 1.55, 8)
        + group(668, 150, wrong, 1.3, 24)
    )


picture("sky-honey", 256, 256, sky("$honey-light", "$honey"), SOFT)
picture("sky-sky", 256, 256, sky("$sky-light", "$sky"), SOFT)
# Pale, for a green button stands on it.
picture("sky-basil", 256, 256, sky("#D5EBAE", "#B0DB84"), SOFT)
picture("rays", 640, 640, group(0, 0, rays(14), 1.25), SOFT)
picture("glow", 128, 128, radial("light", 64, 64, 64, (0, "#FFFFFF", 1), (0.5, "#FFFFFF", 0.6), (1, "#FFFFFF", 0)) + ellipse(64, 64, 128, 128, "url(#light)"), SOFT)
picture("sparkle", 64, 64, path("M32 0Q36 28 64 32Q36 36 32 64Q28 36 0 32Q28 28 32 0Z", "#FFFFFF"))
picture("confetti", 32, 20, '<rect width="32" height="20" rx="5" fill="#FFFFFF"/>')
for letter in "WON":
    picture(f"letter-{letter}", 128, 128, tile(LETTERS[letter]))
picture("bunting", 768, 270, bunting())
picture("ribbon", 1400, 450, ribbon())
picture("stars", 640, 260, big_star(130, 176, 1.35, -18) + big_star(510, 176, 1.35, 18) + big_star(320, 130, 2))
picture("flourish", 480, 100, group(240, 60, pair(group(26, 0, sprig(165, 8, 4))) + group(-22, -24, group(0, 0, thing("honey", f'path d="{star(54, 26)}"', 10), 0.35))))
picture("crossword", 1040, 780, crossword())
picture("wheel", 840, 840, wheel())
picture("pointer", 128, 160, thing("sky", 'path d="M64 152L22 76A48 48 0 1 1 106 76Z"', 9) + ellipse(64, 54, 36, 36, "$paper-light"))
picture("mishap", 800, 420, mishap())
