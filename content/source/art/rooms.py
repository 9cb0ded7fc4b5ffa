"""The room of the main screen, and the same one newly painted, for those who have played everything. Nothing in it
calls for attention: buttons lie in front. Walls and cupboards repeat every 768, so that pictures fit beside each
other."""
from drawing import fill, write
from kitchen import (
    area,
    bowl,
    ceramic,
    countryside,
    ellipse,
    group,
    jar,
    lamp,
    leaf,
    loaf,
    path,
    pot,
    shelf,
    spoons,
    tomato,
    window,
)

HEIGHT = 3326
TILES, TOP, CUPBOARDS = 1484, 1868, 2030

# What the paint changes
FRESH = {
    "#FFF3CF": "#EAF7F3",
    "#FFE0A6": "#C3E5E2",
    "#F6DFB6": "#93C9C3",
    "#FBEBCB": "#A9D7D0",
    "#E2C08C": "#6FABA6",
}


def cupboard(x):
    """A door 384 wide, above it a drawer."""
    return (
        area(x, CUPBOARDS, 384, HEIGHT - CUPBOARDS, 0, "#F6DFB6")
        + "".join(
            area(x + 22, y, 340, height, 26, "#E2C08C")
            + area(x + 22, y, 340, height - 8, 26, "#FBEBCB")
            + area(x + 60, y + 38, 264, height - 84, 14, "#E2C08C", 0.75)
            + area(x + 60, y + 45, 264, height - 91, 14, "#F6DFB6")
            for y, height in ((CUPBOARDS + 40, 230), (CUPBOARDS + 296, 830))
        )
        + ellipse(x + 192, CUPBOARDS + 160, 44, 40, "$ink", 0.15)
        + ellipse(x + 192, CUPBOARDS + 152, 42, 42, "$honey-dark")
        + ellipse(x + 192, CUPBOARDS + 148, 40, 38, fill("honey"))
    )


def wall(width):
    return f'<linearGradient id="wall" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="{TILES}"><stop offset="0" stop-color="#FFF3CF"/>' '<stop offset="1" stop-color="#FFE0A6"/></linearGradient>' + area(
        0, 0, width, HEIGHT, 0, "url(#wall)"
    ) + "".join(
        group(x, y, ceramic(), 192 / 190) for y in (TILES, TILES + 192) for x in range(0, width, 192)
    ) + area(
        0, TILES - 16, width, 22, 0, "$wood-light"
    ) + "".join(
        cupboard(x) for x in range(0, width, 384)
    ) + area(
        0, HEIGHT - 96, width, 96, 0, "#C2966A"
    ) + area(
        0, CUPBOARDS, width, 34, 0, "$ink", 0.14
    ) + area(
        0, TOP, width, CUPBOARDS - TOP, 0, "#E7AE72"
    ) + area(
        0, TOP, width, 9, 0, "#FFE3B8", 0.8
    ) + area(
        0, TOP + 52, width, 5, 0, "$wood-dark", 0.3
    ) + area(
        0, CUPBOARDS - 52, width, 52, 0, "#C98449"
    ) + area(
        0, CUPBOARDS - 52, width, 8, 0, "#F6CB95"
    )


def middle():
    return (
        wall(1536)
        + group(357, 780, window(), 0.79)  # below the bars, also on a phone with a notch
        + group(316, 1602, bowl(), 0.82)  # beside the column of offers
        + group(1140, 1226, spoons(), 0.98)
        + ellipse(880, 1944, 150, 26, "$ink", 0.2)
        + group(880, 1876, tomato(150))
        + ellipse(1050, 1952, 110, 30, "$ink", 0.14)
        + group(986, 1954, leaf(130), turn=-14)
    )


def side():
    return (
        wall(2304)
        + group(180, 0, lamp(), 0.9)
        + group(1790, 0, lamp(), 0.9)
        + group(700, 700, shelf())
        + group(300, 1650, loaf(), 0.85)
        + group(1150, 1936, pot(230), 1.1)
        + group(1420, 1940, jar(170, "honey"))
        + group(1600, 1944, jar(130, "tomato", "basil"))
    )


# Half as large as they are shown: the screen draws them at the size it needs.
for name, width, body in (("middle", 1536, middle()), ("side", 2304, side())):
    painted = body.replace(window(), window().replace("$tomato", "$honey"))
    for old, new in FRESH.items():
        painted = painted.replace(old, new)
    for folder, picture in (("room", body), ("prestige_room", painted)):
        write(
            f"../bundles/roombackground_rido/{folder}/{name}",
            width // 2,
            HEIGHT // 2,
            group(0, 0, picture, 0.5),
        )

# Those who play crosswords look out on the sea.
SEA = (
    area(70, 720, 900, 270, 0, "#5DB8DE")
    + area(70, 720, 900, 26, 0, "$sky-dark", 0.25)
    + "".join(area(x, y, width, 9, 5, "#FFFFFF", 0.55) for x, y, width in ((380, 790, 90), (590, 830, 150), (820, 780, 110)))
    + path("M672 560V700H590Z M688 600V700H744Z", "#FFFFFF")
    + path("M580 712H756L724 752H610Z", "$tomato")
    + path("M70 900C300 850 620 940 970 880V990H70Z", "#F6DFA8")
)
write("../bundles/roombackground_rido/room/sea", 768, HEIGHT // 2, group(0, 0, middle().replace(countryside(), SEA), 0.5))
