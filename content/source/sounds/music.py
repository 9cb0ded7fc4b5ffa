"""Two calm loops: one for the main screen, and one with much silence in it for those who think about a word."""
import random

from synth import BELL, FELT, KALIMBA, PAD, Table, play

CHORDS = {
    "C": "C3 G3 C4 E4 G4", "F": "F2 C3 A3 C4 F4", "G": "G2 D3 B3 D4 G4", "Am": "A2 E3 A3 C4 E4",
    "Em": "E2 B2 G3 B3 E4", "Dm": "D3 A3 D4 F4 A4",
}


def loop(name, tempo, bars, accompaniment, melody_gain, peak, octaves_up=0):
    """Each bar: a chord, and a melody of eight half beats. The accompaniment says which notes of the chord the felt
    hammers touch in them, the lowest first; an octave up, a phone's speaker can play them."""
    beat = 60 / tempo
    table = Table(4 * beat * len(bars), loops=True)
    hand = random.Random(name)  # nobody plays like a clock

    def touch(instrument, note, at, gain, pan):
        table.add(play(instrument, note), at + hand.uniform(0, 0.012), gain * hand.uniform(0.85, 1), pan)

    for number, (chord, melody) in enumerate(bars):
        start = 4 * beat * number
        notes = [f"{note[:-1]}{int(note[-1]) + octaves_up}" for note in CHORDS[chord].split()]
        for note in notes[1:4]:
            table.add(play(PAD, note, round(6 * beat, 3)), start, 0.10)
        for half, (string, note) in enumerate(zip(accompaniment.split(), melody.split())):
            at = start + half * beat / 2
            if string != "-":
                touch(FELT, notes[int(string)], at, 0.34, -0.25)
            if note != "-":
                touch(KALIMBA, note, at, melody_gain, 0.2)
        if number % 4 == 3:
            touch(BELL, "G6", start + 3 * beat, 0.05, 0.5)
    table.room()
    table.save(f"sound_music_{name.lower()}/{name}", peak, channels=2)


loop("Main_Theme", 92, [
    ("C", "E5 - G5 - C6 - G5 -"), ("Am", "A5 - G5 E5 - - - -"),
    ("F", "F5 - A5 - C6 - A5 -"), ("G", "G5 - - - D5 - E5 -"),
    ("C", "E5 - G5 - C6 - D6 -"), ("Em", "B5 - G5 - E5 - - -"),
    ("F", "F5 - G5 - A5 - C6 -"), ("G", "B5 - - A5 G5 - - -"),
    ("Am", "C6 - A5 - E5 - A5 -"), ("F", "A5 - G5 - F5 - C5 -"),
    ("C", "E5 - - G5 - - E5 -"), ("G", "D5 - - - - - B4 -"),
    ("F", "C5 - F5 - A5 - G5 -"), ("G", "B5 - A5 - G5 - D5 -"),
    ("C", "E5 - D5 - C5 - - -"), ("C", "- - - - G4 - C5 D5"),
], "0 - 2 3 1 - 4 3", 0.42, 0.34)

loop("Level_Theme", 70, [
    ("F", "A5 - - - - - - -"), ("C", "G5 - - - E5 - - -"), ("Dm", "F5 - - - - - - -"), ("C", "- - - - - - - -"),
    ("F", "A5 - - - C6 - - -"), ("Em", "B5 - - - - - - -"), ("Am", "- - - - E5 - - -"), ("Am", "- - - - - - - -"),
    ("Dm", "F5 - - - A5 - - -"), ("G", "G5 - - - - - D5 -"), ("C", "E5 - - - - - - -"), ("C", "- - - - - - - -"),
    ("Am", "C6 - - - - - A5 -"), ("F", "- - - - A5 - - -"), ("C", "G5 - - - - - E5 -"), ("G", "D5 - - - - - - -"),
    ("Am", "E5 - - - A5 - - -"), ("Em", "G5 - - - B5 - - -"), ("F", "C6 - - - - - - -"), ("F", "- - - - - - A5 -"),
    ("C", "G5 - - - C6 - - -"), ("Dm", "D6 - - - A5 - - -"), ("G", "B5 - - - - - - -"), ("G", "- - - - - - - -"),
    ("C", "E6 - - - D6 - - -"), ("Am", "C6 - - - - - - -"), ("F", "- - A5 - - - G5 -"), ("C", "E5 - - - - - - -"),
    ("Dm", "- - - - F5 - A5 -"), ("Am", "C6 - - - - - - -"), ("Em", "- - - - B5 - G5 -"), ("Em", "- - - - - - - -"),
    ("F", "A5 - - - F5 - - -"), ("G", "D5 - - - G5 - - -"), ("C", "C5 - - - - - - -"), ("C", "- - - - - - G5 -"),
], "0 - 1 - 3 - 2 -", 0.34, 0.22, octaves_up=1)
