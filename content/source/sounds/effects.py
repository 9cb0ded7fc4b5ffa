"""What taps, windows, letters and rewards sound like. All are in C without half tones, as the music is, so that
they fit to it at any moment."""
from synth import AIR, BELL, FELT, KALIMBA, MARIMBA, PAD, WOOD, Table


def effect(name, seconds, peak, *phrases):
    """Each phrase: instrument, notes, step, and what else Table.phrase takes."""
    table = Table(seconds)
    for instrument, notes, step, *more in phrases:
        table.phrase(instrument, notes, step, **(more[0] if more else {}))
    table.room()
    table.save(f"sound_common/{name}", peak)


def later(at, gain=1.0, held=0.0):
    return {"at": at, "gain": gain, "held": held}


# Buttons and windows
effect("button_activation", 0.35, 0.40, (WOOD, "G5", 0), (MARIMBA, "C6", 0, later(0.01, 0.35)))
effect("button_deactivation", 0.35, 0.35, (WOOD, "D5", 0), (MARIMBA, "G5", 0, later(0.01, 0.35)))
effect("window_open", 0.80, 0.35, (AIR, "C5", 0, later(0, 3, 0.30)), (MARIMBA, "G4 C5 E5", 0.055, later(0.03)))
effect("window_close", 0.70, 0.32, (AIR, "A4", 0, later(0, 3, 0.26)), (MARIMBA, "E5 C5 G4", 0.05, later(0.02)))
effect("bubble_appear", 0.60, 0.35, (KALIMBA, "D5 A5", 0.06))

# Letters and words. A phone's speaker loses what lies below C5, so even the mistakes stay above it.
effect("letter_click", 0.25, 0.125, (WOOD, "C6", 0), (KALIMBA, "G5", 0, later(0, 0.2)))
effect("letter_selection", 0.25, 0.12, (WOOD, "A5", 0))
effect("right_letter", 0.90, 0.36, (KALIMBA, "G5 C6", 0.07), (WOOD, "C5", 0, later(0, 0.3)))
effect("wrong_letter", 0.60, 0.38, (MARIMBA, "E5 D5", 0.11), (WOOD, "D5", 0.11, later(0, 0.6)))
effect("rido_success", 1.40, 0.45, (KALIMBA, "C5 E5 G5 C6", 0.07), (BELL, "E6", 0, later(0.28, 0.35)))
effect("rido_error", 0.80, 0.38, (MARIMBA, "E5 E5 D5", 0.10))

# Coins and rewards
effect("coin_count", 0.30, 0.30, (BELL, "E6", 0), (BELL, "A6", 0, later(0.03, 0.5)))
effect("flying_soft", 1.00, 0.38, (BELL, "G5 A5 C6 E6", 0.06, later(0, 0.8)))
effect("flying_reward", 1.00, 0.40, (KALIMBA, "E5 A5 E6", 0.07), (BELL, "C6", 0, later(0.21, 0.4)))
effect("rewards", 1.80, 0.45, (AIR, "C5", 0, later(0, 2, 0.5)), (KALIMBA, "C5 G5 C6 E6 G6", 0.08),
       (PAD, "C4+G4+E5", 0, later(0, 0.25, 1.7)))
effect("reward_music", 2.90, 0.45, (KALIMBA, "G5 - A5 G5 C6 - E6 - D6 E6 G6", 0.13),
       (FELT, "C3+G3 - F3+C4 - G3+D4 - C3+G3+E4", 0.26, later(0, 0.6)))
effect("store_open", 1.00, 0.38, (BELL, "E6 C6", 0.13, later(0, 0.6)), (MARIMBA, "C5 G5", 0.13))
effect("store_buy", 1.30, 0.42, (BELL, "C6 E6", 0.07, later(0, 0.6)), (KALIMBA, "G5+C6+E6", 0, later(0.16, 0.6)))
effect("total_appear", 0.90, 0.42, (MARIMBA, "C5+G5 E5+C6", 0.09))

# Upgrades: each grander than the last
effect("upgrade_1", 1.20, 0.42, (MARIMBA, "C5 E5 G5", 0.09), (KALIMBA, "C6", 0, later(0.27, 0.6)))
effect("upgrade_2", 1.50, 0.44, (MARIMBA, "C5 E5 G5 C6", 0.08), (KALIMBA, "E6+G5", 0, later(0.32, 0.6)),
       (FELT, "C4", 0, later(0, 0.4)))
effect("upgrade_3", 2.20, 0.46, (MARIMBA, "C5 E5 G5 C6 E6", 0.08), (BELL, "G6+C6", 0, later(0.40, 0.45)),
       (FELT, "C3+G3 F3+C4 C3+G3+E4", 0.20, later(0, 0.5)))
effect("cascadeevent_levelup", 1.80, 0.45, (KALIMBA, "G4 C5 D5 G5 C6 D6 G6", 0.065),
       (PAD, "C4+G4+D5", 0, later(0, 0.25, 1.7)))

# Combos: each step higher than the last
for step, notes in enumerate(("G4 C5", "C5 E5", "E5 G5", "G5 C6", "C6 E6"), 1):
    effect(f"combo_{step}", 0.70, 0.38, (KALIMBA, notes, 0.06))

# The end of a level
effect("level_win", 2.90, 0.48, (MARIMBA, "G4 C5 E5 G5 - E5 G5 C6", 0.11), (BELL, "C6+E6", 0, later(0.90, 0.4)),
       (FELT, "C3+E4 - - G3+D4 - - - C3+G3+E4", 0.11, later(0, 0.6)))
effect("sounds_of_victory", 2.20, 0.45, (KALIMBA, "C5+E5 C5+E5 D5+G5 E5+C6", 0.16), (BELL, "G6", 0, later(0.64, 0.25)))
effect("window_lose", 1.30, 0.36, (MARIMBA, "A4 G4 E4", 0.14), (PAD, "A3+E4", 0, later(0, 0.25, 1.2)))
effect("jingle_lose", 2.80, 0.38, (FELT, "E5 D5 C5 - A4 - G4", 0.20), (FELT, "A3+E4 - - F3+C4 - - C3+G3", 0.20, later(0, 0.6)))
effect("jingle_continue", 1.60, 0.42, (KALIMBA, "G4 A4 C5 - E5 G5", 0.09), (FELT, "F3+C4 - - - C3+G3", 0.09, later(0, 0.5)))
effect("clock", 1.00, 0.32, (WOOD, "E5 A4", 0.5))
