"""What all pictures share: the colours of Style.xml, light from above, and the file format.

The game's rasteriser knows shapes, strokes and gradients, but neither filters nor masks: soft shadows are
many thin layers.
"""
import pathlib
import re

APP = pathlib.Path(__file__).parents[2] / "app"
COLORS = dict(re.findall(r'<color name="([^"]+)" value="([^"]+)"', (APP / "Style.xml").read_text()))


def fill(name):
    """A thing of that colour in the light from above."""
    return f"url(#{name})"


def gradient(name, light):
    """From light to dark over the whole shape, or within the upper `light` pixels of the picture. "gleam" is the
    light on an edge."""
    if name == "gleam":
        top, bottom = '#FFFFFF" stop-opacity="0.6', '#FFFFFF" stop-opacity="0.1'
    else:
        top, bottom = COLORS[f"{name}-light"], COLORS[name]
    where = (
        f'gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="{light}"'
        if light
        else 'x1="0" y1="0" x2="0" y2="1"'
    )
    return (
        f'<linearGradient id="{name}" {where}><stop offset="0" stop-color="{top}"/>'
        f'<stop offset="1" stop-color="{bottom}"/></linearGradient>\n'
    )


def write(path, width, height, body, attributes="", light=None):
    missing = set(re.findall(r"url\(#([a-z]+)\)", body)) - set(re.findall(r'id="([a-z]+)"', body))
    gradients = "".join(gradient(name, light) for name in sorted(missing))
    body = re.sub(r"\$([a-z-]+)", lambda match: COLORS[match[1]], body)
    target = APP / f"{path}.svg"
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}"{attributes}>\n'
        f"{gradients}{body.strip()}\n</svg>\n"
    )


def line(path, color, width=7, opacity=1):
    return (
        f'<path d="{path}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" '
        f'stroke-linejoin="round" stroke-opacity="{opacity}"/>\n'
    )


def box(width, height, radius, paint, inset=0, top=0, bottom=0, more=""):
    return (
        f'<rect x="{inset:g}" y="{inset + top:g}" width="{width - 2 * inset:g}" '
        f'height="{height - 2 * inset - top - bottom:g}" rx="{radius - inset:g}" fill="{paint}" {more}/>\n'
    )
