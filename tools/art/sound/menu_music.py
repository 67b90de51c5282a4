"""The music of the main menu and of the credits."""

from sound import instruments as play
from sound.score import LONGING, MARCH, ROLL, TUNE, bars, moved, ripple

# What slow strings hold below the two tunes, the bass last.
BELOW_TUNE = (
    "A3:4  | E4:3 C4:1 | D4:2 B3:2 | B3:2 A3:2 | A3:2 C4:2 | B3:4 | E4:2 D4:2 | D4:2 C#4:2",
    "F#3:4 | G3:4      | G3:4      | F#3:4     | D3:4      | D3:4 | G3:4      | E3:4",
    "D3:4  | C3:4      | G2:4      | B2:2 A2:2 | F#2:4     | G2:4 | C3:3 B2:1 | A2:4",
)
BELOW_LONGING = (
    "Bb4:4 | A4:4 | G4:4 | F4:4 | Bb3:4 | Bb3:4 | C4:4 | E4:5",
    "F4:4  | F4:4 | D4:4 | D4:4 | G3:4  | F3:4  | G3:4 | G3:5",
    "Bb2:4 | A2:4 | G2:4 | F2:4 | Eb2:4 | D2:4  | C2:4 | A2:5",
)
REACHING = bars(LONGING, 4, 7) + "| D5:2.5 C#5:2.5"  # its end, with a fifth beat to take breath


def held(score, when, voices, strength=0.28, swell=1.0):
    """Slow strings in three voices, the lowest the strongest."""
    high, middle, low = voices
    score.together(
        when,
        (play.pad, strength, -0.4, high, swell),
        (play.pad, strength, 0.0, middle, swell),
        (play.pad, strength * 1.4, 0.4, low, swell),
    )


def theme(score):
    """A horn calls out of the quiet; all set out, get lost in thought, arrive, and remember."""
    # The call is heard in halves, far away.
    held(score, 0, ("(E4 A4):4 | (F#4 A4):4 | (E4 G4):4 | (E4 A4):4", "A3:8 | C4:4 | C#4:4", "D3:16"), 0.30)
    score.together(
        0,
        (play.far_horn, 0.42, -0.3, "-:4 | D3:1.5 A3:2.5 | -:4 | G3:.5 E3:1 A3:2.5"),
        (play.harp, 0.50, 0.4, "D3:.5 A3 E4 A4 D5 E5 A5:1 | -:4 | C3:.5 G3 E4 G4 C5 E5 G5:1 | -:4"),
        (play.shimmer, 0.20, 0.0, "(A4 E5):8 | (G4 E5):4 | (A4 E5):4"),
    )
    # The horn asks and answers; the violins go on.
    held(score, 16, BELOW_TUNE)
    score.together(16, (play.horn, 0.55, -0.2, bars(TUNE, 0, 4)))
    score.together(
        32,
        (play.violins, 0.50, -0.4, bars(TUNE, 4, 8)),
        (play.horn, 0.50, -0.2, "-:4 | -:1 B3 D4 G4 | G4:3 E4:1 | E4:4"),
    )
    # What they long for, from the cellos to all strings.
    held(score, 48, BELOW_LONGING, swell=1.3)
    score.together(
        48,
        (play.cellos, 0.52, 0.3, moved(bars(LONGING, 0, 4), -12)),
        (play.harp, 0.30, 0.5, ripple("01232321", "F4 Bb4 D5 F5 | F4 A4 C5 F5 | D4 G4 Bb4 D5 | D4 F4 A4 D5")),
    )
    score.together(
        64,
        (play.violins, 0.54, -0.4, REACHING, 1.5),
        (play.flute, 0.24, 0.2, moved(REACHING, 12), 1.5),
        (play.horn, 0.26, -0.2, "Bb3:2 Eb4 | F4:4 | G4 | G4:2 E4:3", 1.8),
        (play.harp, 0.26, 0.5, ripple("01232321", "Eb3 Bb3 G4 Bb4 | D3 Bb3 F4 Bb4 | C3 G3 E4 G4 | A2 E3 E4 G4")),
        (play.harp, 0.34, 0.5, "-:16 A3:.125 C#4 E4 G4 A4 C#5 E5 G5"),
        (play.drum, 0.17, 0.2, "-:12" + "A2:.25" * 20, 3.0),
    )
    # All set out; the horns answer the call.
    score.together(
        81,
        (play.violins, 0.68, -0.4, moved(bars(TUNE, 0, 4), 12)),
        (play.brass, 0.66, 0.2, bars(TUNE, 0, 4)),
        (play.horn, 0.40, -0.3, "-:4 | A3:1 C4 F4:2 | -:4 | Bb3:1 D4 F4:2"),
        (play.short_strings, 0.29, 0.1, ripple("01210121", "A3 D4 F#4 | A3 C4 F4 | B3 D4 G4 | Bb3 D4 F4")),
        (play.strings, 0.24, 0.4, "D3:4 | F3 | G3 | Bb3:2 F3"),
        (play.bass, 0.42, 0.4, "D2:3 D2:1 | F2:3 F2:1 | G2:3 G2:1 | Bb2:2 F2"),
        (play.drum, 0.45, 0.2, "D2!:3 A2:.5 A2 | F2!:4 | G2!:3 D2:.5 D2 | Bb2!:2 F2:1 F2:.5 F2"),
        (play.cymbal, 0.60, 0.0, "D3:4"),
    )
    score.together(
        97,
        (play.violins, 0.73, -0.4, moved(bars(TUNE, 4, 8), 12)),
        (play.brass, 0.68, 0.2, bars(TUNE, 4, 8)),
        (play.choir, 0.21, 0.0, "(F#4 A4):4 | (G4 B4) | (G4 B4) | (E4 A4):3"),
        (play.horn, 0.40, -0.3, "A4:3 F#4:1 | G4:2 D4 | G4:3 E4:1 | D4:2 C#4:1"),
        (play.short_strings, 0.29, 0.1, ripple("02120212", "A3 D4 F#4 | B3 D4 G4 | C4 E4 G4")),
        (play.short_strings, 0.29, 0.1, "-:12" + ripple("020", "A3 D4 E4 | A3 C#4 E4")),
        (play.strings, 0.24, 0.4, "A3:2 F#3 | G3 D3 | C3:3 B2:1 | A2:3"),
        (play.bass, 0.42, 0.4, "A2:2 F#2 | G2 D2 | C2:3 B1:1 | A1:3"),
        (play.drum, 0.45, 0.2, "A2!:2 A2 | G2 D2 | C3 C3:1 B2 | A2!:1 A2:.5 A2 A2!:1"),
        (play.cymbal, 0.60, 0.0, "D3:4"),
    )
    # Lost in thought: a flute, far above everything.
    score.together(
        113,
        (play.flute, 0.41, 0.1, moved(bars(LONGING, 0, 4), 12)),
        (play.harp, 0.24, 0.5, ripple("01230123", "F5 D5 Bb4 F4 | F5 C5 A4 F4 | D5 Bb4 G4 D4 | D5 A4 F4 D4")),
        (play.chimes, 0.25, -0.3, "D3:4"),
        (play.shimmer, 0.16, 0.0, "(F5 Bb5):4 | (F5 A5) | (D5 G5) | (D5 F5)"),
        (play.choir, 0.17, 0.2, "(F4 Bb4):4 | (F4 A4) | (D4 G4) | (D4 F4)"),
        (play.pad, 0.32, 0.4, "Bb2:4 | A2 | G2 | F2"),
    )
    # Something calls; now the bass climbs as well.
    score.together(
        129,
        (play.violins, 0.56, -0.4, bars(LONGING, 4, 6) + "| G5:3 F5:.5 E5 | F5:2.5 E5:2", 1.5),
        (play.horn, 0.32, -0.2, "G3:2 Eb4 | F4:4 | Bb3:2 Eb4 | G4:4.5", 1.6),
        (play.choir, 0.21, 0.2, "(Eb4 G4):4 | (F4 Bb4) | (G4 Bb4) | F4:2.5 E4:2", 1.4),
        (play.short_strings, 0.17, 0.1, ripple("01210121", "C4 Eb4 G4 | D4 F4 Bb4 | Eb4 G4 Bb4"), 1.6),
        (play.short_strings, 0.28, 0.1, "-:12" + ripple("01210", "C4 F4 G4") + ripple("0121", "C4 E4 G4"), 1.2),
        (play.pad, 0.35, 0.4, "C3:4 | D3 | Eb3 | C3:2.5 E3:2", 1.3),
        (play.drum, 0.16, 0.2, "-:8 | G2:1 G2 G2 G2:.5 G2" + "C3:.25" * 20, 3.0),
        (play.harp, 0.36, 0.5, "-:16 C4:.125 E4 G4 Bb4 C5 E5 G5 Bb5"),
    )
    # They arrive, higher than they set out,
    score.together(
        146,
        (play.violins, 0.73, -0.4, moved(bars(TUNE, 0, 4), 15)),
        (play.trumpet, 0.81, 0.2, moved(bars(TUNE, 0, 4), 3)),
        (play.glockenspiel, 0.30, 0.4, moved(bars(TUNE, 0, 4), 27)),
        (play.flute, 0.29, 0.3, "-:6 Eb5:.25 F5 G5 Ab5 Bb5 C6 D6 Eb6 | D6:2 -:4 Db5:.25 Eb5 F5 G5 Ab5 Bb5 C6 Eb6"),
        (play.horn, 0.37, -0.3, "F3:1.5 C4:1 A3:.5 C4:1 | C4 Eb4 Ab4:2 | F4:4 | Db4:1 F4 Ab4:2"),
        (play.choir, 0.27, 0.0, "(F4 A4):4 | (Eb4 Ab4) | (F4 Bb4) | (F4 Ab4)"),
        (play.short_strings, 0.32, 0.1, ripple("02120212", "A3 C4 F4 | Ab3 C4 Eb4 | Bb3 D4 F4 | Ab3 Db4 F4")),
        (play.strings, 0.25, 0.4, "F3:4 | Ab3 | Bb3 | Db4:2 Ab3"),
        (play.bass, 0.45, 0.4, "F2:3 F2:1 | Ab2:3 Ab2:1 | Bb2:3 Bb2:1 | Db3:2 Ab2"),
        (play.drum, 0.45, 0.2, "F2!:3 C3:.5 C3 | Ab2!:3 Ab2:.5 Ab2 | Bb2!:3 F2:.5 F2 | Db3!:2 Ab2:1 Ab2:.5 Ab2"),
        (play.snare, 0.35, 0.2, MARCH * 3 + "D3!:2" + ROLL),
        (play.cymbal, 0.70, 0.0, "D3:8 | D3"),
    )
    # and turn home.
    score.together(
        162,
        (play.violins, 0.77, -0.4, moved(bars(TUNE, 4, 7), 15) + "| A5:5"),
        (play.trumpet, 0.80, 0.2, moved(bars(TUNE, 4, 7), 3) + "| A4:5"),
        (play.glockenspiel, 0.30, 0.4, moved(bars(TUNE, 4, 7), 27)),
        (play.flute, 0.34, 0.3, "F6:2"),
        (play.horn, 0.41, -0.3, "C5:3 A4:1 | Bb4:2 F4 | G4:3 Eb4:1 | D4:2 C#4:3"),
        (play.choir, 0.27, 0.0, "(F4 A4):4 | (F4 Bb4) | (Eb4 G4) | (D4 E4):2 (C#4 E4):3"),
        (play.short_strings, 0.32, 0.1, ripple("01210121", "A3 C4 F4 | Bb3 D4 F4 | Bb3 Eb4 G4")),
        (play.strings, 0.25, 0.4, "C4:2 A3 | Bb3 F3 | Eb3:3 G3:1 | A3:5"),
        (play.bass, 0.45, 0.4, "C3:2 A2 | Bb2 F2 | Eb2:3 G2:1 | A2:5"),
        (play.drum, 0.49, 0.2, "C3!:2 A2 | Bb2! F2 | Eb2!:4 | A2"),
        (play.snare, 0.35, 0.2, MARCH + "D3!:2" + ROLL),
        (play.cymbal, 0.70, 0.0, "D3:8 | D3"),
    )
    # They remember; under the last note the chord comes to rest.
    score.together(
        179,
        (play.far_horn, 0.50, -0.2, bars(TUNE, 0, 2)),
        (play.violins, 0.36, -0.4, "-:8 | B5:1.5 A5:.5 G5:1.5 E5 D5:11", 0.8),
        (play.pad, 0.28, 0.0, "(A3 F#4):4 | (C4 F4) | (B3 D4):5 (Bb3 F4):3 | (A3 F#4):8"),
        (play.pad, 0.40, 0.4, "D3:4 | C3 | G2:5 Bb2:3 | D3:8"),
        (play.shimmer, 0.20, 0.0, "-:16 | (A4 E5):8"),
        (play.harp, 0.45, 0.4, "-:16 | D3:.5 A3 D4 E4 A4 D5 E5 A5:4"),
    )
    score.rise((0, 1), (40, 1.1), (50, 0.9), (105, 1.1), (113, 0.8), (146, 1), (166, 1.1), (179, 0.7), (180, 0.95))


def credits(score):
    """A piano remembers the tune, all strings carry it on, and the piano ends alone, together with the film."""
    score.together(
        0,
        (play.right_hand, 0.55, 0.1, "-:1 D5 A5 G5:.5 E5 | A5:4"),
        (play.piano, 0.40, -0.1, "D3:.5 A3 E4:3 | C3:.5 G3 D4:3"),
    )
    held(score, 8, [bars(voice, 0, 4) for voice in BELOW_TUNE], 0.17, 1.5)
    score.together(
        8,
        (play.right_hand, 0.80, 0.1, moved(bars(TUNE, 0, 4), 12)),
        (play.right_hand, 0.50, 0.1, "-:4 | E5:3 -:1 | G5:1.5 -:2.5 | F#4:3"),
        (play.piano, 0.30, -0.1, ripple("01232121", "D3 A3 D4 F#4 | C3 G3 C4 E4 | G2 D3 B3 D4 | B2 F#3 B3 D4")),
    )
    score.together(
        24,
        (play.violins, 0.60, -0.4, moved(bars(TUNE, 4, 8), 12)),
        (play.strings, 0.40, -0.1, bars(TUNE, 4, 8)),
        (play.cellos, 0.44, 0.3, "A4:3 F#4:1 | G4:2 D4 | G4:3 E4:1 | D4:2 C#4:1"),
        (play.strings, 0.40, 0.4, "A2:2 F#2 | G2 D2 | C2:3 B2:1 | A2:3"),
        (play.piano, 0.34, 0.1, ripple("01232321", "A2 D4 F#4 A4 | G2 D4 G4 B4 | C3 G3 E4 G4") + "A2:.5 E3 D4:1 C#4"),
    )
    score.together(
        40,
        (play.right_hand, 0.55, 0.1, "B4:1.5 A4:.5 G4:1.5 E4 D4:3"),
        (play.piano, 0.36, -0.1, "G2:.5 D3 B3:4 Bb2:.5 F3 D4:2 | D3:.5 A3 D4 E4 A4 D5 F#5 A5:4"),
        (play.pad, 0.24, 0.0, "-:8 | (D3 A3 F#4):8"),
    )
    score.rise((0, 1.1), (22, 1.1), (24, 0.75), (40, 0.75), (41, 1.1))
