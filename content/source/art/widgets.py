"""Parts of widgets, most of them cut into nine so that their corners keep their shape. Between the corners lie
only two pixels: a wide middle would be drawn blurred wherever a widget is narrower than its picture."""
import math

from drawing import box, fill, write


def sliced(path, radius, layers, bottom=0):
    """Layers are (paint, inset, top, bottom[, more]), from back to front; `bottom` makes room for a thick lower
    edge."""
    width, height = 2 * radius + 2, 2 * radius + 2 + bottom
    write(
        path,
        width,
        height,
        "".join(box(width, height, radius, *layer) for layer in layers),
        f' data-border="{radius} {radius + bottom} {radius} {radius}"',
        light=radius,
    )


def soft(radius, blur):
    """A white shadow, to be tinted, that fades over `blur` pixels."""
    before = 0
    for i in range(1, blur // 2 + 1):
        share = 2 * i / blur
        wanted = share * share * (3 - 2 * share)
        yield "#FFFFFF", blur * share, 0, 0, f'fill-opacity="{(wanted - before) / max(1 - before, 1e-6):.4f}"'
        before = wanted


GLEAM = 'stroke="url(#gleam)" stroke-width="5"'
for color in ("tomato", "basil", "honey", "sky", "ash"):
    for state, top, lip in (("", 0, 18), ("-pressed", 12, 6)):
        sliced(
            f"ui/button-{color}{state}",
            64,
            [(f"${color}-dark", 0, top, 0), (fill(color), 0, top, lip), ("none", 6, top, lip, GLEAM)],
            bottom=18,
        )
for color in ("tomato", "basil", "honey"):
    # Light enough for a count in ink.
    sliced(f"ui/bar-{color}", 32, [(f"${color}",), (f"${color}-light", 0, 0, 8), ("none", 6, 0, 5, GLEAM)])

sliced("ui/shadow", 112, soft(112, 56))
sliced("ui/panel", 72, [("$paper-dark",), ("$paper-light", 0, 0, 8)], bottom=8)
sliced("ui/window", 96, [("$paper-dark",), ("$paper-light", 0, 0, 12), ("$paper", 20, 0, 12)], bottom=12)
sliced("ui/row", 44, [("$paper-dark",), ("$paper-light", 0, 0, 6)], bottom=6)
sliced("ui/field", 44, [("$wood-light",), ("$paper-dark", 4), ("#FFFFFF", 4, 8, 0)])
sliced("ui/pill", 48, [("$paper-dark",), ("$paper-light", 0, 0, 6)])
sliced("ui/bar", 40, [("$wood-light",), ("$paper-dark", 0, 6, 0)])
sliced("ui/badge", 40, [("#FFFFFF",), ("$tomato-dark", 6), (fill("tomato"), 6, 0, 4)])
sliced("ui/tile", 40, [("$wood-dark",), ("$wood-light", 0, 0, 16), ("#FFF1D2", 4, 0, 18)], bottom=16)
write(
    "ui/window-title",
    194,
    128,
    '<path d="M0 128V96A96 96 0 0 1 96 0H98A96 96 0 0 1 194 96V128Z" fill="$tomato-dark"/>'
    '<path d="M0 116V96A96 96 0 0 1 96 0H98A96 96 0 0 1 194 96V116Z" fill="url(#tomato)"/>'
    f'<path d="M8 96A88 88 0 0 1 96 8H98A88 88 0 0 1 186 96" fill="none" {GLEAM}/>',
    ' data-border="96 24 96 96"',
    light=96,
)

KNOB = (
    '<circle cx="{0}" cy="54" r="42" fill="$ink" fill-opacity="0.25"/><circle cx="{0}" cy="48" r="42" fill="$paper-dark"/>'
    '<circle cx="{0}" cy="46" r="40" fill="#FFFFFF"/>'
)
for name, color, knob in (("on", "basil", 126), ("off", "ash", 54)):
    write(
        f"ui/toggle-{name}",
        180,
        104,
        box(180, 104, 52, f"${color}-dark") + box(180, 104, 52, f"${color}", top=6) + KNOB.format(knob),
    )
write("ui/knob", 104, 104, KNOB.format(52) + '<circle cx="52" cy="46" r="16" fill="$tomato"/>')
write(
    "ui/spinner",
    160,
    160,
    "".join(
        f'<circle cx="{80 + 60 * math.sin(a):.1f}" cy="{80 - 60 * math.cos(a):.1f}" r="{6 + i}" fill="$tomato" fill-opacity="{0.15 + 0.85 * i / 8:.2f}"/>'
        for i in range(9)
        for a in [2 * math.pi * i / 9]
    ),
)
