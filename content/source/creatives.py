#!/usr/bin/python3 -B
"""Makes the ads that ship with the game, for four apps that do not exist: their icons, two pictures, two short
videos, and the config that lists them. Needs the program ffmpeg, which also draws the SVG."""
import json
import math
import os
import pathlib
import re
import subprocess
import sys
import tempfile

SOURCE = pathlib.Path(__file__).resolve().parent
sys.path += [str(SOURCE / "art"), str(SOURCE / "sounds")]

from drawing import APP, COLORS, line  # noqa: E402
from synth import KALIMBA, MARIMBA, Table, need  # noqa: E402

TARGET = APP / "AdSystem"
WIDTH, HEIGHT = 540, 960
SECONDS, FRAME_RATE = 8, 24


def at(x, y, body, scale=1, turn=0):
    return f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f}) scale({scale:.3f})">{body}</g>'


def shape(path, color):
    return f'<path d="{path}" fill="${color}" stroke="${color}-dark" stroke-width="6" stroke-linejoin="round"/>'


def disc(x, y, radius, paint, opacity=1):
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{radius}" fill="{paint}" opacity="{opacity}"/>'


def ground(top, bottom, width=WIDTH, height=HEIGHT, radius=0):
    return (
        f'<linearGradient id="ground" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/>'
        f'</linearGradient><rect width="{width}" height="{height}" rx="{radius}" fill="url(#ground)"/>'
    )


def words(text, y, size):
    return (
        f'<text x="{WIDTH / 2}" y="{y}" font-family="Orvanta Round" font-weight="bold" font-size="{size}" '
        f'text-anchor="middle" fill="$paper-light" stroke="$ink" stroke-width="{size / 6:.1f}" '
        f'stroke-linejoin="round" paint-order="stroke">{text}</text>'
    )


# Each app's hero, about 200 across, and the scene around it at the second t.

BALLOON = (
    line("M-30 52L-18 88M30 52L18 88", "$wood-dark", 4)
    + shape("M-30 54C-110 -10 -86 -112 0 -112C86 -112 110 -10 30 54Z", "tomato")
    + shape("M-12 54C-48 -10 -38 -112 0 -112C38 -112 48 -10 12 54Z", "honey")
    + shape("M-24 86H24L19 116H-19Z", "wood")
)
CLOUD = "".join(disc(x, y, r, "#FFFFFF") for x, y, r in ((-52, 8, 28), (-14, -8, 42), (30, 2, 34), (62, 12, 22)))
STAR = shape("M0 -30L9 -10L30 -8L14 7L19 28L0 17L-19 28L-14 7L-30 -8L-9 -10Z", "honey")


def sky(t):
    def course(t):
        return WIDTH / 2 + 120 * math.sin(t * math.pi / 2)

    clouds = [at(70 + i * 197 % 420, (i * 190 + t * 130) % 1140 - 90, CLOUD, 0.8 + i % 3 * 0.25) for i in range(6)]
    stars = [at(course(due), 500 - (due - t) * 190, STAR, min(1, 0.2 + (due - t) * 4, max(0, 1.1 - (due - t)) * 6), t * 90)
             for due in (i * 2 / 3 for i in range(1, 12)) if t < due < t + 1.1]
    return "".join(clouds + stars) + at(course(t), 620, BALLOON, 1.2, 9 * math.cos(t * math.pi / 2))


def fish(color):
    return (
        shape("M-52 0L-104 -44Q-90 0 -104 44Z", color)
        + shape("M-66 0C-30 -76 62 -70 100 0C62 70 -30 76 -66 0Z", color)
        + line("M14 -34Q-2 0 14 34", f"${color}-dark", 6)
        + disc(54, -12, 14, "#FFFFFF")
        + disc(58, -12, 7, "$ink")
    )


def sea(t):
    bubbles = [disc(40 + i * 113 % 470 + 9 * math.sin(t * 2 + i), (i * 131 - t * 90) % HEIGHT, 7 + i % 4 * 4, "#FFFFFF", 0.4)
               for i in range(14)]
    weeds = [line(f"M{x} 930q{sway:.1f} -70 0 -130t0 -{80 + x % 70}", "$basil", 22)
             for x in (40, 95, 430, 495) for sway in [34 * math.sin(t * 1.6 + x)]]
    school = [at((t * 110 + i * 170) % 700 - 80, 370 + i * 131 % 400 + 14 * math.sin(t * 3 + i), fish("tomato"), 0.36)
              for i in range(5)]
    sand = f'<path d="M0 880Q140 840 290 885T540 870V{HEIGHT}H0Z" fill="$wood-light"/>'
    hero = at(WIDTH / 2 + 50 * math.sin(t * 0.8), 560 + 60 * math.sin(t * 1.6), fish("honey"), 1.4, 14 * math.cos(t * 1.6))
    return "".join(bubbles + weeds + school) + sand + hero


LEAF = shape("M0 0C-38 -44 -30 -104 0 -136C30 -104 38 -44 0 0Z", "basil") + line("M0 -10V-100", "$basil-light", 5)
FERN = (
    "".join(at(0, 30, LEAF, 1 - abs(turn) / 300, turn) for turn in (-64, 64, -32, 32, 0))
    + shape("M-46 40H46L34 112H-34Z", "tomato")
    + shape("M-54 22H54V48H-54Z", "tomato")
)


def sill(_):
    board = f'<rect y="764" width="{WIDTH}" height="196" fill="$wood"/><rect y="764" width="{WIDTH}" height="26" fill="$wood-light"/>'
    return disc(270, 540, 215, "$paper-light", 0.55) + board + at(270, 572, FERN, 1.75)


def block(color):
    return shape("M-50 -34H50Q62 -34 62 -22V22Q62 34 50 34H-50Q-62 34 -62 22V-22Q-62 -34 -50 -34Z", color) + line(
        "M-44 -18H-14", "#FFFFFF", 7, 0.6
    )


TOWER = at(-8, 72, block("basil")) + at(14, 2, block("sky")) + at(-10, -76, block("tomato"), turn=-9)


def yard(_):
    lawn = f'<path d="M0 800Q270 750 540 800V{HEIGHT}H0Z" fill="$basil-light"/>'
    return at(90, 440, CLOUD) + at(460, 560, CLOUD, 0.8) + lawn + at(284, 740, block("honey"), 1.5) + at(270, 526, TOWER, 1.5)


APPS = {
    "skyhop": ("Skyhop", "Catch every star", "Float up and catch the stars.", ("sky", "sky-light"), BALLOON, sky),
    "finfolk": ("Finfolk", "Grow your own reef", "A calm sea in your pocket.", ("sky", "sky-dark"), fish("honey"), sea),
    "fernly": ("Fernly", "Never forget to water", "Keeps your plants happy.", ("basil-light", "paper"), FERN, sill),
    "wobblestack": ("Wobblestack", "One more block?", "Build high, don't topple.", ("honey", "paper"), TOWER, yard),
}
TUNES = {
    "skyhop": (MARIMBA, "C5 E5 G5 E5 A5 G5 E5 - F5 A5 C6 A5 G5 E5 D5 - E5 G5 C6 G5 C5+E5+C6", "C4 A3 F3 G3 C4 C4"),
    "finfolk": (KALIMBA, "A4 - C5 E5 D5 - C5 - G4 - B4 D5 C5 - E5 - A5 G5 E5 D5 A4+E5", "A3 F3 G3 C4 F3 A3"),
}


def write_svg(file, body, width=WIDTH, height=HEIGHT, scale=1):
    body = re.sub(r"\$([a-z-]+)", lambda match: COLORS[match[1]], body)
    file.write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{width * scale}" height="{height * scale}" '
        f'viewBox="0 0 {width} {height}">{body}</svg>'
    )
    return file


def ffmpeg(*arguments):
    subprocess.run(["ffmpeg", "-v", "error", "-y", *map(str, arguments[:-1]), "-bitexact", arguments[-1]], check=True)


def make(name, work):
    """Gives the app's entry in the config."""
    title, slogan, description, colors, hero, scene = APPS[name]

    def frame(t):
        return ground(*colors) + scene(t) + words(title, 190, 74) + words(slogan, 256, 38)

    icon = write_svg(work / "icon.svg", ground(*colors, 256, 256, 56) + at(128, 128, hero, 0.92), 256, 256)
    ffmpeg("-i", icon, TARGET / f"{name}-icon.png")
    entry = {"Id": name, "AppId": f"com.example.{name}", "AppIcon": f"{name}-icon.png", "AppTitle": title,
             "AppDescription": description, "Url": f"https://example.com/?app={name}"}
    if name not in TUNES:
        ffmpeg("-i", write_svg(work / "picture.svg", frame(0), scale=2), "-q:v", 3, TARGET / f"{name}.jpg")
        return entry | {"Image": f"{name}.jpg"}

    for i in range(SECONDS * FRAME_RATE):
        write_svg(work / f"{i}.svg", frame(i / FRAME_RATE))
    instrument, melody, bass = TUNES[name]
    tune = Table(SECONDS)
    tune.phrase(instrument, melody, 1 / 3)
    tune.phrase(instrument, bass, 4 / 3, gain=0.6)
    tune.room()
    tune.save_wave(work / "tune.wav", 0.35)
    ffmpeg("-framerate", FRAME_RATE, "-i", work / "%d.svg", "-i", work / "tune.wav", "-c:v", "libx264", "-preset", "slow",
           "-crf", 26, "-pix_fmt", "yuv420p", "-c:a", "aac", "-b:a", "48k", "-movflags", "+faststart", TARGET / f"{name}.mp4")
    return entry | {"Video": f"{name}.mp4"}


need("ffmpeg", "ffmpeg")
with tempfile.TemporaryDirectory() as folder:
    fonts = pathlib.Path(folder) / "fonts.conf"
    fonts.write_text(f"<fontconfig><dir>{APP}/fonts</dir><cachedir>{folder}</cachedir></fontconfig>")
    os.environ["FONTCONFIG_FILE"] = str(fonts)
    TARGET.mkdir(exist_ok=True)
    entries = [make(name, pathlib.Path(folder)) for name in APPS]
config = {
    "Version": "1",
    "Interstitials": [entry for entry in entries if "Image" in entry],
    "RewardedVideos": [entry for entry in entries if "Video" in entry],
}
(TARGET / "adconfig.json").write_text(json.dumps(config, indent=4) + "\n")
