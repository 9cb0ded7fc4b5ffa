"""Small instruments of wood, metal and felt, and a table on which their notes are mixed.

A note is a sum of partials, each with its own loudness and its own time to die away: that is what makes a bar of
wood sound unlike a string. Everything begins and ends at silence, so that nothing clicks.
"""
import array
import cmath
import functools
import math
import pathlib
import random
import shutil
import subprocess
import sys
import tempfile
import wave

RATE = 44100
BUNDLES = pathlib.Path(__file__).parents[2] / "bundles"

# Partials: times the note's frequency, loudness, seconds until a third is left (for the A above middle C).
MARIMBA = ((1, 1, 0.30), (3.93, 0.22, 0.08), (9.2, 0.05, 0.03))
KALIMBA = ((1, 1, 0.65), (2.0, 0.10, 0.35), (5.4, 0.06, 0.08))
BELL = ((1, 1, 0.70), (2.76, 0.18, 0.30), (5.4, 0.06, 0.12))
FELT = ((1, 1, 0.90), (2, 0.30, 0.60), (3, 0.12, 0.40), (4, 0.05, 0.30))
WOOD = ((1, 1, 0.035), (2.42, 0.45, 0.018), (4.1, 0.15, 0.01))
PAD = ((0.998, 0.5, 0), (1.002, 0.5, 0), (2.001, 0.12, 0), (3.003, 0.05, 0))  # sounds as long as it is held
AIR = ()  # a breath instead of a note


def need(program, package):
    """Ends the script when a program is missing that it cannot do without."""
    if not shutil.which(program):
        sys.exit(f"The program {program} is missing. Install it: apt install {package}")


def frequency(note):
    """Of "C#5": the A above middle C is "A4"."""
    steps = "C C# D D# E F F# G G# A A# B".split().index(note[:-1]) + 12 * int(note[-1])
    return 440 * 2 ** ((steps - 57) / 12)


@functools.cache
def play(instrument, note, held=0.0):
    """The samples of one note. `held` counts for pads and breaths: seconds from silence to silence."""
    pitch = frequency(note)
    if not instrument:
        return breath(pitch, held)
    slowness = math.sqrt(440 / pitch)
    length = int(RATE * (held or 6 * slowness * max(decay for _, _, decay in instrument)))
    samples = array.array("d", bytes(8 * length))
    for ratio, loudness, decay in instrument:
        turn = cmath.exp(complex(-1 / (decay * slowness * RATE) if decay else 0, 2 * math.pi * pitch * ratio / RATE))
        state = complex(loudness, 0)
        for i in range(length):
            samples[i] += state.imag
            state *= turn
    if held:
        return swell(samples)
    attack, release = int(0.004 * RATE), length // 5
    for i in range(attack):
        samples[i] *= i / attack
    for i in range(release):
        samples[-1 - i] *= i / release
    return samples


def breath(pitch, held):
    """Noise without its high part."""
    source, low, lower = random.Random(int(pitch)), 0.0, 0.0
    samples = array.array("d")
    for _ in range(int(held * RATE)):
        low += (source.uniform(-1, 1) - low) * pitch * 6 / RATE
        lower += (low - lower) * pitch * 6 / RATE
        samples.append(lower)
    return swell(samples)


def swell(samples):
    for i in range(len(samples)):
        samples[i] *= math.sin(math.pi * i / len(samples)) ** 2
    return samples


class Table:
    """Where notes are mixed into left and right. What reaches over the end of a loop sounds at its beginning."""

    def __init__(self, seconds, loops=False):
        self.length = round(seconds * RATE)
        self.loops = loops
        self.sides = [array.array("d", bytes(8 * self.length)) for _ in range(2)]

    def add(self, samples, at, gain=1.0, pan=0.0):
        """`pan` from -1, left, to 1, right."""
        start = round(at * RATE)
        for side, share in zip(self.sides, (1 - pan, 1 + pan)):
            share *= gain
            for i, sample in enumerate(samples, start):
                if i >= self.length:
                    if not self.loops:
                        break
                    i %= self.length
                side[i] += sample * share

    def phrase(self, instrument, notes, step, at=0.0, gain=1.0, held=0.0, pan=0.0):
        """Notes at even steps: "C5 E5+G5 -" is a note, two together, a rest."""
        for i, together in enumerate(notes.split()):
            for note in together.split("+") if together != "-" else ():
                self.add(play(instrument, note, held), at + i * step, gain, pan)

    def room(self, loudness=0.22):
        """The first echoes of a small room, other ones on each side."""
        for side, delays in enumerate(((0.023, 0.041, 0.067), (0.029, 0.037, 0.073))):
            for delay in delays:
                shift, dry = int(delay * RATE), self.sides[side]
                wet = (dry[-shift:] if self.loops else array.array("d", bytes(8 * shift))) + dry[:-shift]
                self.sides[side] = array.array("d", (a + loudness * b for a, b in zip(dry, wet)))

    def save_wave(self, sound, peak, channels=1):
        """Its loudest sample at `peak`."""
        if self.loops:  # begins where nothing jumps out of the silence
            start = min(range(RATE // 10), key=lambda i: abs(self.sides[0][i]) + abs(self.sides[1][i]))
            self.sides = [side[start:] + side[:start] for side in self.sides]
        else:  # what still rings dies away
            tail = self.length // 4
            for side in self.sides:
                for i in range(tail):
                    side[-1 - i] *= (i / tail) ** 2
        left, right = self.sides
        mixed = [left, right] if channels == 2 else [[(a + b) / 2 for a, b in zip(left, right)]]
        scale = 32767 * peak / max(max(abs(sample) for sample in side) for side in mixed)
        with wave.open(str(sound), "wb") as file:
            file.setparams((channels, 2, RATE, 0, "NONE", ""))
            file.writeframes(array.array("h", (round(scale * s) for frame in zip(*mixed) for s in frame)).tobytes())

    def save(self, path, peak, channels=1):
        """As an OGG file below content/bundles."""
        need("oggenc", "vorbis-tools")
        target = BUNDLES / f"{path}.ogg"
        target.parent.mkdir(parents=True, exist_ok=True)
        with tempfile.NamedTemporaryFile(suffix=".wav") as sound:
            self.save_wave(sound.name, peak, channels)
            subprocess.run(["oggenc", "--quiet", "--serial", "1", "-q", "2", "-o", str(target), sound.name], check=True)
