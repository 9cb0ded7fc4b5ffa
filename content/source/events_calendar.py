#!/usr/bin/python3 -B
"""Writes the calendar of the live events into their configs; rewards and opponents there stay as they are.

Everything repeats after two weeks. The letter hunt and the word cup overlap, so that one of them is always on,
and both are cut for somebody who wins five levels a day. Days begin at midnight UTC.
"""
import datetime
import itertools
import pathlib
import re

CONFIGS = pathlib.Path(__file__).parents[1] / "app/Configs/Events"
FIRST_MONDAY = datetime.date(2026, 12, 21)
LAST_DAY = datetime.date(2035, 12, 31)

# Stages: the items that each needs, its reward, and whether another one lies half way
HUNT_STAGES = ((10, "stage_1", False), (20, "stage_2", True), (30, "stage_3", True), (40, "stage_4", True))
HUNT_LETTERS = ("ETAO", "AENR", "EIST")
CUP_STAGES = ((1, None, False), (4, "stage_1", False), (7, "stage_2", False), (12, "stage_3", True), (20, "stage_4", True))


def rounds(name, first_day, days):
    """Id, start and end of each; the first day counts from the Monday."""
    for week in itertools.count(0, 2):
        start = FIRST_MONDAY + datetime.timedelta(weeks=week, days=first_day)
        if start > LAST_DAY:
            return
        yield f"{name}_{start:%Y_%m_%d}", start, start + datetime.timedelta(days=days)


def stage(items, reward, has_half):
    opening = f'<stage required_items="{items}"' + (f' reward_id="{reward}"' if reward else "")
    half = f'<sub_stage required_items="{items // 2}" reward_id="{reward}_half"/>'
    return f"{opening}>{half}</stage>" if has_half else f"{opening}/>"


def staged_events(events, view, min_level, stages):
    for name, start, end in events:
        yield f'<event id="{name}" view_id="{view}" start_time="{start}" end_time="{end}" min_level="{min_level}">'
        yield f'    <stages>{"".join(stage(*each) for each in stages)}</stages>'
        yield "</event>"


def fill(config, element, lines):
    path = CONFIGS / f"{config}.xml"
    body = "".join(f"        {line}\n" for line in ("<!-- Written by content/source/events_calendar.py -->", *lines))
    path.write_text(re.sub(f"(?s)<{element}>.*</{element}>", f"<{element}>\n{body}    </{element}>", path.read_text()))


hunts = list(rounds("letters", 0, 11))
cups = list(rounds("tournament", 4, 10))
races = list(rounds("trophies", 0, 14))

fill("CascadeEventConfig", "main", staged_events(hunts, "letter_hunt", 17, HUNT_STAGES))
fill(
    "CascadeEventPatternConfig",
    "main",
    (
        f'<pattern id="{name}">' + "".join(f'<stage letter="{letter}"/>' for letter in letters) + "</pattern>"
        for (name, _, _), letters in zip(hunts, itertools.cycle(HUNT_LETTERS))
    ),
)
fill("TournamentConfig", "main", staged_events(cups, "word_cup", 30, CUP_STAGES))
fill(
    "PrestigeLeaderboardConfig",
    "events",
    (f'<event event_id="{name}" start_time="{start}" end_time="{end}"/>' for name, start, end in races),
)
