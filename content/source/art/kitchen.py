"""The kitchen in which the game takes place, in parts, so that it fills any screen."""

from drawing import fill, line, write


def ellipse(x, y, width, height, paint, opacity=1):
    return f'<ellipse cx="{x}" cy="{y}" rx="{width / 2}" ry="{height / 2}" fill="{paint}" fill-opacity="{opacity}"/>\n'


def path(outline, paint, more=""):
    return f'<path d="{outline}" fill="{paint}" {more}/>\n'


def area(x, y, width, height, radius, paint, opacity=1):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{paint}" fill-opacity="{opacity}"/>\n'


def group(x, y, body, scale=1, turn=0):
    return f'<g transform="translate({x} {y}) rotate({turn}) scale({scale})">\n{body}</g>\n'


def leaf(length):
    """Grows to the right from (0, 0)."""
    w = length * 0.42
    return path(
        f"M0 0C{length * .15} {-w} {length * .7} {-w} {length} 0C{length * .7} {w * .8} {length * .2} {w * .8} 0 0Z",
        fill("basil"),
    ) + line(f"M{length * .08} 0H{length * .75}", "$basil-dark", max(3, length / 24))


def stem(size):
    """What a tomato hangs on, around (0, 0)."""
    return "".join(group(0, 0, leaf(size * 0.5), turn=a) for a in (-8, 35, 90, 145, 188)) + line(
        f"M0 0L{size * .1:g} {-size * .34:g}", "$basil-dark", size * 0.1
    )


def tomato(size):
    """Around (0, 0)."""
    r = size / 2
    body = ellipse(0, r * 0.16, size * 1.06, size * 0.92, "$tomato-dark") + ellipse(
        0, 0, size * 1.06, size * 0.92, fill("tomato")
    )
    return (
        body
        + ellipse(-r * 0.45, -r * 0.32, size * 0.26, size * 0.15, "#FFFFFF", 0.55)
        + group(0, -r * 0.62, stem(size * 0.62))
    )


def pot(width):
    """A basil in its pot; stands on (0, 0)."""
    w, h = width / 2, width * 0.78
    bush = "".join(
        group(x * w, -h - y * w, leaf(w * size), turn=turn)
        for x, y, size, turn in (
            (-0.1, 0.7, 0.9, 250),
            (0.15, 0.75, 0.9, -66),
            (-0.2, 0.45, 0.95, 215),
            (0.2, 0.45, 0.95, -35),
            (0, 0.6, 0.95, 274),
            (-0.3, 0.1, 0.95, 196),
            (0.3, 0.1, 0.95, -16),
            (-0.15, 0.15, 0.9, 236),
            (0.2, 0.15, 0.9, -58),
            (0.02, 0.05, 0.85, 268),
        )
    )
    return (
        bush
        + path(
            f"M{-w * .8:g} {-h:g}H{w * .8:g}L{w * .62:g} -8Q{w * .6:g} 0 {w * .5:g} 0H{-w * .5:g}Q{-w * .6:g} 0 {-w * .62:g} -8Z",
            fill("wood"),
        )
        + path(
            f"M{w * .3:g} {-h:g}H{w * .8:g}L{w * .62:g} -8Q{w * .6:g} 0 {w * .5:g} 0H{w * .2:g}Z",
            "$wood-dark",
            'fill-opacity="0.25"',
        )
        + area(-w * 0.92, -h - w * 0.14, w * 1.84, w * 0.4, w * 0.12, fill("wood"))
        + area(-w * 0.8, -h + w * 0.26, w * 1.6, w * 0.1, 0, "$wood-dark", 0.3)
    )


def jar(width, color, lid="tomato"):
    """Stands on (0, 0)."""
    w, h = width, width * 1.2
    return (
        area(-w / 2, -h, w, h, w * 0.2, fill(color))
        + area(-w / 2, -h, w, h * 0.3, w * 0.2, "#FFFFFF", 0.45)
        + area(-w * 0.36, -h * 0.62, w * 0.72, h * 0.36, w * 0.06, "$paper-light")
        + line(f"M{-w * .2} {-h * .44}H{w * .2}", "$ink-soft", w * 0.05)
        + area(-w * 0.4, -h * 0.9, w * 0.1, h * 0.7, w * 0.05, "#FFFFFF", 0.5)
        + area(-w * 0.46, -h - w * 0.14, w * 0.92, w * 0.26, w * 0.08, f"${lid}-dark")
        + area(-w * 0.46, -h - w * 0.14, w * 0.92, w * 0.2, w * 0.08, fill(lid))
    )


def countryside():
    return (
        path("M70 760C220 640 380 650 520 730C680 800 820 690 970 700V990H70Z", "#B9DE8C")
        + path("M70 850C260 760 420 800 580 850C720 890 860 820 970 800V990H70Z", "#8FC765")
        + "".join(
            ellipse(x, y, s, s * 1.25, "#6DB04A")
            + area(x - s * 0.06, y + s * 0.4, s * 0.12, s * 0.5, 0, "$wood-dark")
            for x, y, s in ((400, 716, 96), (462, 752, 70), (905, 742, 100))
        )
    )


def window():
    sky = (
        '<linearGradient id="day" gradientUnits="userSpaceOnUse" x1="0" y1="120" x2="0" y2="900">'
        '<stop offset="0" stop-color="#8AD3F2"/><stop offset="1" stop-color="#EAF8F4"/></linearGradient>'
    )
    sun = "".join(
        ellipse(740, 400, 130 + 40 * i, 130 + 40 * i, "#FFF6C8", 0.16) for i in range(6, -1, -1)
    ) + ellipse(740, 400, 130, 130, "#FFF3B0")
    cloud = (
        ellipse(0, 0, 190, 66, "#FFFFFF")
        + ellipse(-34, -26, 96, 80, "#FFFFFF")
        + ellipse(34, -18, 80, 64, "#FFFFFF")
    )
    outside = (
        area(70, 90, 900, 900, 20, "url(#day)")
        + sun
        + group(270, 430, cloud, 1.15)
        + group(610, 560, cloud, 0.75)
        + countryside()
    )
    light = "".join(
        path(f"M{x} 90H{x + w}L{x + w - 330} 990H{x - 330}Z", "#FFFFFF", 'fill-opacity="0.16"')
        for x, w in ((470, 90), (600, 200))
    )
    bars = (
        area(503, 90, 34, 900, 0, "$paper-light")
        + area(537, 90, 8, 900, 0, "$wood", 0.25)
        + area(70, 600, 900, 30, 0, "$paper-light")
        + area(70, 630, 900, 8, 0, "$wood", 0.25)
    )
    frame = "".join(
        f'<rect x="{46 - i}" y="{66 - i}" width="{948 + 2 * i}" height="{948 + 2 * i}" rx="{36 + i}" fill="none" stroke="{c}" stroke-width="{s}"/>'
        for i, c, s in ((0, "$wood-light", 60), (0, "$paper-light", 48))
    )
    stripes = ""
    for i in range(9):
        x = 25 + i * 110
        color = ("$tomato", "$paper-light")[i % 2]
        stripes += path(
            f"M{x} 40H{x + 110}V230A55 55 0 0 1 {x} 230Z",
            "$ink",
            'fill-opacity="0.12" transform="translate(0 16)"',
        )
        stripes += path(f"M{x} 40H{x + 110}V230A55 55 0 0 1 {x} 230Z", color)
    stripes += (
        area(25, 40, 990, 60, 0, "#FFFFFF", 0.18)
        + area(0, 16, 1040, 36, 18, "$wood-dark")
        + area(0, 12, 1040, 32, 16, fill("wood"))
    )
    sill = (
        area(6, 1040, 1028, 46, 14, "$wood-dark", 0.3)
        + area(0, 1000, 1040, 62, 18, "$wood-light")
        + area(0, 1000, 1040, 50, 18, "$paper-light")
    )
    return (
        sky
        + outside
        + light
        + bars
        + frame
        + stripes
        + sill
        + group(210, 1004, pot(200))
        + group(800, 1004, jar(130, "honey"))
        + group(690, 1004, jar(96, "tomato", "basil"))
    )


def board(width, height):
    x, y = 10, 10
    grain = "".join(
        line(
            f"M{x + 90 + i * 37 % 120} {y + height * (i + 1) / 7:.0f}H{x + width - 110 - i * 53 % 160}",
            "$wood",
            5,
            0.4,
        )
        for i in range(6)
    )
    return (
        area(x, y + 28, width, height, 90, "$ink", 0.25)
        + area(x, y + 16, width, height, 90, "$wood-dark")
        + area(x, y, width, height, 90, "#F3C78F")
        + f'<rect x="{x + 8}" y="{y + 8}" width="{width - 16}" height="{height - 16}" rx="82" fill="none" stroke="#FFE3B8" stroke-width="7"/>'
        + grain
    )


def bowl():
    """Of tomatoes, 520 wide."""
    heap = (
        group(150, 150, tomato(170), turn=-14)
        + group(372, 146, tomato(176), turn=12)
        + group(262, 110, tomato(186))
        + group(208, 190, tomato(160), turn=-6)
        + group(322, 196, tomato(160), turn=8)
    )
    return (
        ellipse(260, 408, 430, 50, "$ink", 0.2)
        + heap
        + path("M20 200H500C500 330 420 410 340 410H180C100 410 20 330 20 200Z", fill("sky"))
        + path(
            "M330 200H500C500 330 420 410 340 410H250C320 380 340 300 330 200Z",
            "$sky-dark",
            'fill-opacity="0.25"',
        )
        + area(8, 186, 504, 44, 22, "$sky-light")
        + line("M60 262C66 306 88 338 116 360", "#FFFFFF", 12, 0.6)
        + "".join(
            ellipse(x, y, 26, 26, "#FFFFFF", 0.8)
            for x, y in ((150, 290), (210, 320), (270, 290), (330, 320), (390, 290))
        )
    )


def spoons():
    """A jug with wooden spoons, 360 wide."""
    spoon = (
        area(-11, -330, 22, 330, 11, fill("wood"))
        + ellipse(0, -350, 84, 120, "$wood-dark")
        + ellipse(0, -354, 84, 116, fill("wood"))
        + ellipse(0, -346, 50, 78, "$wood", 0.9)
    )
    turner = (
        area(-11, -330, 22, 330, 11, fill("wood"))
        + path("M-38 -420Q-38 -440 -20 -440H20Q38 -440 38 -420L26 -300H-26Z", fill("wood"))
        + line("M-12 -410V-330M12 -410V-330", "$wood-dark", 8)
    )
    return (
        ellipse(180, 716, 300, 44, "$ink", 0.2)
        + group(130, 470, spoon, turn=-16)
        + group(236, 470, spoon, turn=15)
        + group(182, 480, turner, 1.05, -1)
        + line("M300 470C380 470 380 620 290 630", "$honey-dark", 34)
        + line("M300 466C376 466 376 612 290 622", "$honey", 24)
        + path("M50 420H310L296 690Q294 716 268 716H92Q66 716 64 690Z", fill("honey"))
        + path(
            "M236 420H310L296 690Q294 716 268 716H190C230 680 240 560 236 420Z",
            "$honey-dark",
            'fill-opacity="0.3"',
        )
        + area(40, 404, 280, 40, 20, "$honey-light")
        + line("M88 480L94 610", "#FFFFFF", 13, 0.6)
        + path(
            "M180 622C140 592 128 574 128 554C128 538 140 528 154 528C166 528 175 535 180 545C185 535 194 528 206 528C220 528 232 538 232 554C232 574 220 592 180 622Z",
            "$tomato",
        )
    )


def loaf():
    """Stands on (270, 350)."""
    crust = (
        "M60 350C20 350 14 290 40 232C70 160 150 120 270 120C390 120 470 160 500 232C526 290 520 350 480 350Z"
    )
    return (
        ellipse(270, 350, 480, 40, "$ink", 0.2)
        + path(crust, "$wood-dark")
        + path(crust, "#D98B45", 'transform="translate(0 -12)"')
        + path(
            "M60 290C70 190 160 140 270 136",
            "none",
            'stroke="#F2B878" stroke-width="16" stroke-linecap="round" stroke-opacity="0.7"',
        )
        + "".join(line(f"M{x} 236Q{x + 30} 190 {x + 66} 156", "#FFE9C4", 24) for x in (130, 230, 330))
    )


def breakfast():
    """Bread and honey on a blue towel, 860 wide."""
    towel = "".join(
        path(f"M{x} 330H{x + 60}L{x + 30} 440H{x - 34}Z", "$sky" if i % 2 else "$paper-light")
        for i, x in enumerate(range(60, 780, 60))
    )
    return (
        path("M60 346H780L746 456H22Z", "$ink", 'fill-opacity="0.18"')
        + towel
        + group(70, 40, loaf())
        + ellipse(690, 404, 190, 30, "$ink", 0.2)
        + group(690, 404, jar(180, "honey"))
    )


def shelf():
    """With jars and plates, 900 wide."""
    plate = (
        lambda x, s, c: ellipse(x, 286 - s / 2, s, s, f"${c}-dark", 0.5)
        + ellipse(x, 280 - s / 2, s, s, "$paper-light")
        + ellipse(x, 280 - s / 2, s * 0.66, s * 0.66, f"${c}-light", 0.6)
        + ellipse(x, 280 - s / 2, s * 0.56, s * 0.56, "$paper-light")
    )
    return (
        plate(150, 230, "sky")
        + plate(300, 190, "tomato")
        + group(440, 284, jar(130, "tomato", "basil"))
        + group(590, 284, jar(150, "honey"))
        + group(770, 284, pot(190))
        + area(20, 320, 860, 40, 8, "$ink", 0.14)
        + "".join(path(f"M{x} 300H{x + 36}V400Q{x + 18} 420 {x} 360Z", "$wood-dark") for x in (120, 744))
        + area(0, 280, 900, 50, 14, "$wood-dark")
        + area(0, 280, 900, 38, 14, fill("wood"))
    )


def lamp():
    return (
        area(176, 0, 8, 620, 0, "$ink-soft")
        + ellipse(180, 806, 120, 100, "#FFF3B0")
        + path("M150 610H210L214 650C300 670 352 730 356 800H4C8 730 60 670 146 650Z", fill("tomato"))
        + path(
            "M230 654C300 670 352 730 356 800H270C272 740 262 690 230 654Z",
            "$tomato-dark",
            'fill-opacity="0.3"',
        )
        + area(0, 790, 360, 24, 12, "$tomato-dark")
        + line("M60 750C74 720 96 700 124 688", "#FFFFFF", 12, 0.6)
    )


def still_life():
    """What stands around the middle of the table, below the window; 1480 wide."""
    return (
        group(220, 10, window())
        + group(30, 1250, bowl())
        + group(1060, 946, spoons())
        + ellipse(850, 1718, 166, 30, "$ink", 0.22)
        + group(850, 1642, tomato(166))
        + ellipse(648, 1664, 126, 40, "$ink", 0.16)
        + group(570, 1668, leaf(150), turn=-18)
        + group(75, 1752, board(1400, 460), 0.937)
    )


def side():
    """What a wide screen shows at the right, and mirrored at the left; 1600 wide."""
    return group(1220, 0, lamp()) + group(10, 996, shelf()) + group(350, 2156, breakfast())


def room():
    """The wall and the table, which run on to both sides."""
    edge, height = 1328, 720
    planks = "".join(
        area(-8, edge + y, 48, height - y, 0, color)
        for y, color in (
            (0, "#F6CB95"),
            (24, "#C98449"),
            (32, "#E7AE72"),
            (95, "#E0A366"),
            (178, "#E7AE72"),
            (270, "#E0A366"),
            (371, "#E7AE72"),
            (482, "#E0A366"),  # the widest: texts lie on it
        )
    )
    gaps = "".join(
        area(-8, edge + y, 48, 5, 0, "$wood-dark", 0.45) + area(-8, edge + y + 5, 48, 4, 0, "#FFFFFF", 0.25)
        for y in (95, 178, 270, 371, 482)
    )
    return (
        f'<linearGradient id="wall" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="{edge}"><stop offset="0" stop-color="#FFF0C4"/>'
        '<stop offset="1" stop-color="#FFD996"/></linearGradient>'
        + area(-8, 0, 48, edge + 1, 0, "url(#wall)")
        + planks
        + gaps
    )


def ceramic():
    return (
        area(0, 0, 190, 190, 0, "#EBCF9C")
        + area(5, 5, 180, 180, 16, "#F6E3BF")
        + area(5, 5, 180, 172, 16, "#FFF4DC")
        + path("M24 58Q24 22 60 22H86L24 84Z", "#FFFFFF", 'fill-opacity="0.7"')
    )


# Few large pictures: the more of them a screen shows, the longer it takes to draw.
write("kitchen/room", 32, 2048, room())
write("kitchen/ceramic", 190, 190, ceramic())
write("kitchen/still-life", 1480, 2260, still_life())
write("kitchen/side", 1600, 2640, side())
write("kitchen/stem", 200, 150, group(96, 74, stem(180)))
