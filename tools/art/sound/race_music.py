"""The eleven races' themes, heard in talks with them."""

from sound import instruments as play
from sound.score import CALM, DARK, WIDE, Score

# race: tempo, key, chords, what holds, what moves, what sings, what beats, its pattern, changes of the motif
THEMES = [
    (58, -3, CALM, play.pad, play.marimba, play.flute, play.drum, "X.......x.......", (0, 0, 0, 0, 0)),
    (112, 0, WIDE, play.pad, play.plucked, play.plucked, play.clang, "X..x.x..xx.x..x.", (0, 0, 1, 0, 0)),
    (84, 2, WIDE, play.strings, play.harpsichord, play.strings, play.shaker, "..x...x...x...x.", (0, 0, 0, 2, 0)),
    (60, -4, DARK, play.choir, play.clarinet, play.clarinet, play.heartbeat, "X.......", (0, 0, 0, -1, -1)),
    (76, 0, WIDE, play.strings, play.harp, play.brass, play.drum, "X...........x...", (0, 0, 0, 0, 0)),
    (100, 1, DARK, play.choir, play.short_strings, play.choir, play.snare, "X.xxX.xxX.xxXxxx", (0, 0, 0, 0, 0)),
    (66, 5, CALM, play.glass, play.bells, play.glass, play.bells, "x...............", (0, 0, 2, 0, 0)),
    (92, -2, DARK, play.horn, play.short_strings, play.brass, play.drum, "X..xX.x.X..xXxx.", (0, 0, -1, -1, 0)),
    (54, 3, CALM, play.choir, play.harp, play.choir, play.bells, "x...............", (0, 0, 0, 0, 0)),
    (104, 4, WIDE, play.pad, play.dulcimer, play.pan_flute, play.tambourine, "X.xxx.x.X.xxx.xx", (0, 0, 2, 0, 0)),
    (
        50,
        -5,
        DARK,
        play.organ,
        play.organ,
        play.organ,
        play.gong,
        "X...............................",
        (0, -1, 0, -1, 0),
    ),
]

# What is held high above a theme that would be dull without it: the instruments with their strengths.
TOPS = {
    0: ((play.strings, 0.10), (play.shimmer, 0.12)),
    3: ((play.tremolo, 0.08), (play.shimmer, 0.25)),
    6: ((play.shimmer, 0.10),),
    7: ((play.shimmer, 0.12),),
    8: ((play.shimmer, 0.10),),
    10: ((play.shimmer, 0.25),),
}

# Drafts are heard for the first minutes after the first start, and end early. The menu's music is made only once.


def race_theme(out, race):
    tempo, key, chords, holds, moves, sings, beats, pattern, change = THEMES[race]
    bar = 8 * 60 / tempo
    length = 30 if out.draft else 75
    score = Score(f"race {race}", round(length / bar) * bar, tempo, key)  # whole bars, because it repeats
    end = score.beats
    score.chords(holds, chords, 0, end, 8, 0.20)
    for instrument, strength in TOPS.get(race, ()):
        score.chords(instrument, chords, 0, end, 8, strength, "top")
    score.broken(
        moves, chords, 8, end, 8, 0.5 if tempo > 80 else 1.0, 0.34, "middle" if race in (3, 10) else "high", 0.8, since=0
    )
    score.beat_out(
        beats,
        pattern,
        0,
        end,
        0.45,
        -2 if beats is play.drum else 0,
        ground="middle" if beats in (play.bells, play.gong, play.clang) else "low",
    )
    for index, when in enumerate(range(8, int(end) - 8, 16)):
        score.motif(
            sings,
            when,
            1.0,
            0.62,
            "middle" if race in (3, 4, 5, 7, 10) else "high",
            change=change if index % 2 else (0,) * 5,
            over=chords,
        )
    score.finish(out.path(f"races/Race{race:02}/Theme.ogg"), 3.0, 0.35, loops=True)
