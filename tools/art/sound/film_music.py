"""The films' sound: music that follows the cuts, and under it what the pictures would sound like."""

import film
from registry import random
from sound import film_sounds as hear
from sound import instruments as play
from sound.film_sounds import Scene, course
from sound.score import MARCH, ROLL, TUNE, bars, moved, ripple


def intro(score):
    """A ship passes (0 s), leaves its world (7 s), leaps (13 s), and a galaxy lights up (16 s)."""
    first = 4 / 3  # the bars begin at the first second
    score.together(
        0,
        (play.pad, 0.34, 0.3, "(D3 A3):1.33"),
        (play.shimmer, 0.20, 0.0, "(A4 E5):5.33 | (G4 E5):4"),
    )
    # A horn calls,
    score.together(
        first,
        (play.horn, 0.55, -0.2, bars(TUNE, 0, 2)),
        (play.pad, 0.30, -0.4, "A3:4 | E4:3 C4:1"),
        (play.pad, 0.30, 0.0, "F#3:4 | G3:4"),
        (play.pad, 0.42, 0.4, "D3:4 | C3:4"),
        (play.harp, 0.42, 0.4, "D3:.5 A3 E4 A4 D5 E5 A5:1 | C3:.5 G3 E4 G4 C5 E5 G5:1"),
        (play.violins, 0.45, -0.4, "-:6.5 G3:.5 A3 C4", 1.2),
    )
    # and the violins leave with the ship.
    score.together(
        first + 8,
        (play.violins, 0.55, -0.4, bars(TUNE, 4, 6), 1.2),
        (play.horn, 0.42, -0.2, "A3:3 F#3:1 | G3:2 B3:1 D4", 1.3),
        (play.short_strings, 0.36, 0.1, ripple("01210121", "A3 D4 F#4 | B3 D4 G4"), 1.3),
        (play.strings, 0.32, 0.4, "F#3:4 | G3:2 B2", 1.2),
        (play.bass, 0.45, 0.4, "F#2:3 F#2:1 | G2:2 B2", 1.2),
        (play.drum, 0.45, 0.2, "F#2!:3 A2:.5 A2 | G2!:2 B2:.5 B2 B2 B2", 1.2),
        (play.cymbal, 0.45, 0.0, "D3:4"),
    )
    # All hold their breath
    score.together(
        first + 16,
        (play.violins, 0.55, -0.4, "E5:1 F#5:.5 G5 A5:1 C#6:.5", 1.5),
        (play.tremolo, 0.30, 0.3, "(C#4 E4 A4):3.5", 1.5),
        (play.horn, 0.50, -0.2, "A3:2 E4:1.5", 1.4),
        (play.bass, 0.45, 0.4, "A1:3.5"),
        (play.drum, 0.20, 0.2, "A2:.25" * 14, 3.0),
        (play.gong, 0.50, 0.0, "A1:3"),
        (play.harp, 0.40, 0.5, "-:2.5 A3:.125 C#4 E4 G4 A4 C#5 E5 A5"),
    )
    # until they see it: the call again, answered at once.
    score.together(
        first + 20,
        (play.violins, 0.66, -0.4, moved(bars(TUNE, 0, 1) + "|" + bars(TUNE, 2, 3), 12) + "| D5:3"),
        (play.brass, 0.56, 0.2, bars(TUNE, 0, 1) + "|" + bars(TUNE, 2, 3) + "| D4:3"),
        (play.horn, 0.60, -0.3, "F#4:2 A4 | D4 C#4 | A3:1 D4 F#4:2"),
        (play.choir, 0.30, 0.0, "(F#4 A4):4 | (G4 B4):2 (E4 A4) | (F#4 A4):3"),
        (play.strings, 0.36, 0.4, "D3:4 | G3:2 A3 | D3:3"),
        (play.bass, 0.60, 0.4, "D2:4 | G2:2 A2 | D2:3"),
        (play.drum, 0.60, 0.2, "D2!:4 | G2!:2 A2:.5 A2 A2 A2 | D2!:4"),
        (play.cymbal, 0.70, 0.0, "D3:8 | D3"),
        (play.harp, 0.42, 0.5, "D5:.5 E5 F#5 A5 D6 A5 F#5 E5 | D5 G5 B5 D6 A5 E5 C#5 A4 | D4 A4 D5 E5 F#5 A5:3"),
        (play.glockenspiel, 0.20, 0.4, "D6:2.5 D6:.5 A6:1 | B6:1.5 G6:.5 E6:1 A6 | D7:1 A6 F#6 D6"),
    )
    score.rise((0, 0.7), (8, 0.8), (20, 0.95), (22, 1.1), (33, 0.9))
    scene = Scene(score)
    scene.add(0, -25, 0, hear.space, course((0, 1), (7, 1), (13, 0.5), (16, 0.2), (17, 1), (25, 1)))
    ship = course((0, 0.4), (4, 0.7), (6.5, 1), (7, 0.9), (10, 0.6), (13, 0.4))
    scene.add(0, -17, (0.8, -0.2), hear.engine, ship)
    scene.add(13, -11, 0, hear.leap, 3)


# Who sings, what ripples below, what holds; the order of the ripples, in half beats; the tune, an upbeat and four bars
# of three beats; their chords
COLONIES = {
    "terran": (
        (play.flute, play.harp, play.pad),
        "012321",
        "D5:1 | A5!:1.5 G5:.5 E5:1 | A5:2 D5:1 | B5!:1 A5:.5 G5:.5 E5:1 | D5:2",
        ("D3 A3 D4 F#4", "C3 G3 C4 E4", "G2 D3 G3 B3", "D3 A3 D4 F#4"),
    ),
    "oceanic": (
        (play.clarinet, play.harp, play.choir),
        "013231",
        "F4:1 | D5!:2 C5:.5 Bb4:.5 | C5:2 F4:1 | G4:1 Bb4 C5 | D5:2",
        ("Bb2 F3 Bb3 D4", "A2 F3 A3 C4", "Eb3 Bb3 Eb4 G4", "Bb2 F3 Bb3 D4"),
    ),
    "metallic": (
        (play.glass, play.marimba, play.shimmer),
        "021323",
        "D5:1 | A5!:1.5 G#5:.5 E5:1 | B5:2 G#5:1 | A5!:1 G#5:.5 E5:.5 C#5:1 | F#5:2",
        ("D3 A3 D4 F#4", "D3 B3 E4 G#4", "A2 E3 A3 C#4", "D3 A3 E4 F#4"),
    ),
    "barren": (
        (play.far_horn, play.piano, play.pad),
        "0..2..",
        "D4:1 | A4!:1.5 G4:.5 E4:1 | F4:3 | G4:1 E4 C4 | D4:2",
        ("D3 A3 D4 A4", "Bb2 F3 Bb3 D4", "C3 G3 C4 E4", "D3 A3 D4 F#4"),
    ),
    "toxic": (
        (play.clarinet, play.plucked, play.tremolo),
        "0.2.31",
        "D4:1 | Bb4!:1.5 A4:.5 F4:1 | Ab4:2 F4:1 | G4:1 E4 C#4 | D4:2",
        ("D3 F3 Bb3 D4", "B2 F3 Ab3 D4", "A2 E3 C#4 G4", "D3 A3 D4 F#4"),
    ),
    "arctic": (
        (play.violins, play.glockenspiel, play.choir),
        "3.2.1.",
        "B4:1 | F#5!:1.5 E5:.5 C#5:1 | F#5:2 A5:1 | G5!:1 F#5:.5 E5:.5 B4:1 | D5:2",
        ("B2 F#3 B3 D4", "A2 F#3 A3 C#4", "G2 E3 B3 E4", "D3 A3 D4 F#4"),
    ),
    "volcanic": (
        (play.horn, play.short_strings, play.tremolo),
        "001001",
        "D4:1 | A4!:1.5 G4:.5 F4:1 | Bb4:2 A4:1 | G4!:1 F4:.5 Eb4:.5 Bb3:1 | D4:2",
        ("D3 A3 D4 F4", "Bb2 F3 Bb3 D4", "Eb3 Bb3 Eb4 G4", "D3 A3 D4 F#4"),
    ),
    "desert": (
        (play.pan_flute, play.plucked, play.pad),
        "01.232",
        "A4:1 | D5!:1 E5:.5 F5 E5:1 | C5:2 E5:1 | D5:.5 C5 B4:1 C5 | D5:2",
        ("D3 A3 D4 F4", "C3 G3 C4 E4", "G2 D3 G3 B3", "D3 A3 D4 F#4"),
    ),
}

# What is heard outdoors, and how strong. Barren worlds have no air.
OUTDOORS = {
    "terran": ((-14, hear.wind, 200, 600), (-22, hear.crickets)),
    "oceanic": ((-10, hear.surf),),
    "metallic": ((-13, hear.wind, 260, 420, 0.15),),
    "barren": (),
    "toxic": ((-10, hear.bubbles), (-18, hear.wind, 150, 400)),
    "arctic": ((-13, hear.wind, 450, 1200, 0.3),),
    "volcanic": ((-10, hear.lava),),
    "desert": ((-14, hear.wind, 900, 3000, 0.9),),
}


def outdoors(scene, second, climate, strong):
    for level, make, *arguments in OUTDOORS[climate]:
        scene.surround(second, level, make, strong, *arguments)


def colony(kind):
    """A ship falls (0 s), comes down (2.8 s), stands (4.9 s), and lights go on round it (7 s): a bar for each."""
    (sings, ripples, holds), order, tune, chords = COLONIES[kind]
    last = chords[3].split()

    def make(score):
        score.together(
            0,
            (sings, 0.55, -0.1, tune),
            (holds, 0.36, 0.0, "-:1" + "".join(f"({' '.join(chord.split()[1:])}):3" for chord in chords)),
            (play.pad, 0.55, 0.4, "-:1" + "".join(f"{chord.split()[0]}:3" for chord in chords)),
            (ripples, 0.48, 0.4, "-:4" + ripple(order, "|".join(chords[1:3]))),
            (play.harp, 0.48, 0.3, "-:10" + moved("".join(f"{note}:.25" for note in last + last[1:]), 12)),
            (play.shimmer, 0.20, 0.0, "-:10" + moved(f"({last[1]} {last[3]}):3", 12)),
        )
        score.rise((0, 0.75), (7, 0.9), (10, 1.05), (12.5, 0.7))
        scene = Scene(score)
        scene.add(0, -12, (0.4, 0), hear.ember, course((0, 0.2), (1, 0.4), (2.6, 1), (2.8, 0.9), (3, 0)))
        scene.add(2.8, -9, -0.3, hear.thrust, course((0, 0.5), (1.8, 1), (2.1, 0.8), (2.4, 0)))
        scene.add(4.9, -7, -0.3, hear.touch_down)
        outdoors(scene, 2.8, kind, course((0, 0), (0.5, 0.7), (3.5, 1), (6.2, 1)))

    return make


def human_triumph(score):
    """The fleet's leader passes (0 s), the fleet (7 s), and home celebrates (14 s): the open tune finds its end."""
    score.together(
        0,
        (play.short_strings, 0.36, 0.1, ripple("01210121", "A3 D4 F#4"), 1.5),
        (play.bass, 0.50, 0.4, "D2:3 D2:1"),
        (play.snare, 0.24, 0.2, MARCH, 1.4),
        (play.drum, 0.50, 0.2, "D2!:2 -:1 A2:.5 A2"),
    )
    score.together(
        4,
        (play.horn, 0.66, -0.3, bars(TUNE, 0, 1) + "| A4:4"),
        (play.brass, 0.55, 0.2, "D4:3 C4:1 | A3:4"),
        (play.short_strings, 0.40, 0.1, ripple("01210121", "A3 D4 F#4 | A3 C4 F4")),
        (play.strings, 0.34, 0.4, "D3:4 | F3"),
        (play.bass, 0.55, 0.4, "D2:3 D2:1 | F2:3 F2:1"),
        (play.drum, 0.55, 0.2, "D2!:3 A2:.5 A2 | F2!:2 F2:1 C3:.5 C3"),
        (play.snare, 0.28, 0.2, MARCH * 2),
    )
    # The answer, and a fanfare
    score.together(
        12,
        (play.trumpet, 0.60, 0.2, bars(TUNE, 2, 3) + "| D4:2 -:1 A4:.5 A4 | A4:1 C#5:.5 C#5 E5:2"),
        (play.violins, 0.56, -0.4, moved(bars(TUNE, 2, 4), 12) + "| -:1.5 A3:.25 B3 C#4 D4 E4 F#4 G4 A4 B4 C#5"),
        (play.horn, 0.62, -0.3, "D4:2 B3 | Bb3:1 D4 F4:2 | E4:1 A4:.5 A4 A4:2"),
        (play.short_strings, 0.40, 0.1, ripple("01210121", "B3 D4 G4 | Bb3 D4 F4 | A3 C#4 E4")),
        (play.strings, 0.34, 0.4, "G3:4 | Bb3:2 F3 | A3:4"),
        (play.bass, 0.60, 0.4, "G2:3 G2:1 | Bb2:2 F2 | A2:2 A2:1 A2"),
        (play.drum, 0.58, 0.2, "G2!:3 D2:.5 D2 | Bb2!:2 F2:1 F2:.5 F2 | A2!:2" + "A2:.25" * 8),
        (play.snare, 0.32, 0.2, MARCH * 2 + "D3!:2" + ROLL),
        (play.cymbal, 0.50, 0.0, "D3:4"),
    )
    # to which the town lights up.
    home = "| E5!:1.5 D5:.5 B4:1 C#5:1 | D5:4"
    score.together(
        24,
        (play.violins, 0.68, -0.4, moved(bars(TUNE, 4, 6) + home, 12)),
        (play.trumpet, 0.62, 0.2, bars(TUNE, 4, 6) + home),
        (play.glockenspiel, 0.26, 0.4, moved(bars(TUNE, 4, 6) + home, 24)),
        (play.horn, 0.66, -0.3, "F#4:2 A4 | B4:2 G4 | G4:2 E4 | F#4:1 D4:1 A4:3"),
        (play.choir, 0.32, 0.0, "(F#4 A4):4 | (G4 B4) | (G4 B4):2 (E4 A4) | (F#4 A4):4"),
        (play.short_strings, 0.44, 0.1, ripple("02120212", "A3 D4 F#4 | B3 D4 G4")),
        (play.short_strings, 0.44, 0.1, "-:8" + ripple("0212", "B3 E4 G4 | A3 C#4 G4")),
        (play.strings, 0.36, 0.4, "D3:2 F#3 | G3:4 | E3:2 A3 | D3:4"),
        (play.bass, 0.65, 0.4, "D2:2 F#2 | G2:3 G2:1 | E2:2 A2 | D2:4"),
        (play.drum, 0.65, 0.2, "D2!:2 F#2 | G2!:3 G2:.5 G2 | E2!:2 A2!:1 A2:.5 A2 | D2!:1 A2:.5 A2 D2!:2"),
        (play.snare, 0.35, 0.2, MARCH * 2 + "D3!:2" + ROLL + "| D3!:1"),
        (play.cymbal, 0.70, 0.0, "D3:12 | D3:4"),
    )
    score.rise((0, 0.75), (22, 0.9), (25, 1.05), (36, 1.05), (41, 0.9))
    leader = course((0, 0.4), (4, 0.7), (6.4, 1), (7, 0.8), (12, 0.6), (14, 0.4))
    scene = Scene(score)
    scene.add(0, -14, (0.7, -0.3), hear.engine, leader)
    scene.surround(14, -13, hear.cheers, course((0, 0.6), (1.5, 1), (7, 0.9), (10, 0.5)))
    bursts = random("fireworks")  # where they are in the picture
    for index in range(16):
        x, _ = bursts.uniform(250, 1650), bursts.uniform(90, 430)
        scene.add(14.9 + 0.55 * index, score.rng.uniform(-15, -8), (x - 950) / 1000, hear.firework)


def alien_triumph(score):
    """A strange ship (0 s), then many peoples, each with a bar of the tune (6 s); together to the stars (14 s)."""
    score.together(
        0,
        (play.harp, 0.50, 0.4, ripple("012321", "D3 A3 D4 F#4 | D3 A3 D4 F#4 | C3 G3 C4 E4")),
        (play.horn, 0.62, -0.2, "-:2 D4:1 | A4!:1.5 G4:.5 E4:1 | A4:3"),
        (play.pad, 0.30, 0.0, "(A3 F#4):6 | (G3 E4):3"),
        (play.pad, 0.45, 0.4, "D3:6 | C3:3"),
        (play.drum, 0.40, 0.2, "D2!:2 A2:1 | D2!:2 A2:1 | C3!:2 G2:.5 G2"),
    )
    score.together(
        9,
        (play.pan_flute, 0.52, -0.4, "B5!:1.5 A5:.5 G5:1 | E5:2 -:1"),
        (play.harpsichord, 1.10, 0.4, "-:3 | E5!:1.5 D5:.5 B4:1 | G4:2"),
        (play.choir, 1.00, -0.1, "-:6 | C5!:1 E5 G5 | E5:3"),
        (play.harp, 0.60, -0.1, "-:6 | C5!:1 E5 G5 | E5:3"),
        (play.violins, 0.50, -0.4, "-:9 | E4:.5 F#4 G4 A4 B4 C#5", 1.4),
        (play.harp, 0.48, 0.4, ripple("012321", "G2 D3 G3 B3 | E3 B3 E4 G4 | C3 G3 C4 E4 | A2 E3 A3 C#4")),
        (play.pad, 0.30, 0.0, "(G3 D4):3 | (G3 B3) | (G3 E4) | (A3 E4)", 1.3),
        (play.pad, 0.45, 0.4, "G2:3 | E3 | C3 | A2", 1.3),
        (play.drum, 0.40, 0.2, "G2!:2 D2:1 | E2!:2 B2:1 | C3!:2 G2:1 | A2!:1" + "A2:.25" * 8, 1.3),
        (play.tambourine, 0.60, 0.5, "D3!:1 D3:.5 D3 D3:1" * 4),
    )
    score.together(
        21,
        (play.violins, 0.66, -0.4, "D5:1 A5!:1.5 G5:.5 | E5:1 B5!:1.5 A5:.5 | G5:1 E5 C#5 | D5:4"),
        (play.choir, 0.45, 0.0, "(D4 F#4 A4):3 | (D4 G4 B4) | (E4 G4 A4) | (D4 F#4 A4):4"),
        (play.brass, 0.50, 0.2, "D4:1 A4!:1.5 G4:.5 | E4:1 B4!:1.5 A4:.5 | G4:1 E4 C#4 | D4:4"),
        (play.pan_flute, 0.36, -0.2, "-:9 | F#5:1 A5:3"),
        (play.horn, 0.56, -0.3, "F#4:3 | G4:2 D4:1 | E4:2 A3:1 | D4:1 A4:3"),
        (play.harp, 0.50, 0.4, ripple("012321", "D3 A3 D4 F#4 | G2 D3 G3 B3 | A2 E3 G3 C#4")),
        (play.harp, 0.50, 0.4, "-:9 D4:.5 F#4 A4 D5 F#5 A5 D6:1"),
        (play.glockenspiel, 0.22, 0.5, "-:1.5 A6 | D7:1 B6:2 | G6:1 A6:2 | F#6:1 A6 D7:2"),
        (play.bass, 0.60, 0.4, "D2:3 | G2 | A2 | D2:4"),
        (play.drum, 0.55, 0.2, "D2!:2 A2:1 | G2!:2 D2:1 | A2!:2 A2:.5 A2 | D2!:4"),
        (play.cymbal, 0.60, 0.0, "D3:9 | D3:4"),
    )
    score.rise((0, 0.85), (20, 0.9), (22, 1.05), (34, 0.95))
    leader = course((0, 0.4), (4, 0.8), (5.5, 1), (6, 0.9), (10, 0.6), (14, 0.4), (16, 0))
    Scene(score).add(0, -15, (0.7, -0.4), hear.engine, leader, 62)


def lights_out(score):
    """A world goes dark (3 s), then star after star (7 s), and what has done it looks at us (15 s)."""
    score.together(
        0,
        (play.flute, 0.45, -0.2, "D5:1 A5 G5:.5 E5 A5:.7"),
        (play.pad, 0.40, 0.0, "(D3 A3 F#4):3.5 | (D3 Ab3 F4):3.5"),
        (play.glass, 0.40, 0.4, "-:3 Eb5:2 D5", 1.4),
        (play.tremolo, 0.24, 0.3, "-:3.5 (Ab4 D5):3.5", 1.6),
    )
    # The call loses note after note.
    score.together(
        7,
        (play.bells, 0.55, 0.2, "D5:.4 A5 G5 E5 A5 | D5 A5 G5 E5 - | D5 A5 G5 - - | D5 A5 - - -"),
        (play.harp, 0.40, 0.2, "D4:.4 A4 G4 E4 A4 | D4 A4 G4 E4 - | D4 A4 G4 - - | D4 A4 - - -"),
        (play.pad, 0.34, -0.3, "(F4 A4):2 | (E4 A4) | (Eb4 G4) | (D4 F4)", 0.8),
        (play.pad, 0.48, 0.4, "D3:2 | C#3 | C3 | B2"),
    )
    score.together(
        15,
        (play.glass, 0.55, 0.0, "D4:1.5 A4:1 G4:.5 Eb4:1 | Ab4:2"),
        (play.choir, 0.44, -0.2, "(D3 Ab3):5"),
        (play.shimmer, 0.28, 0.2, "(D5 Ab5):5"),
        (play.gong, 0.40, 0.0, "D2:4"),
        (play.heartbeat, 0.60, 0.0, "D2:.94" * 5),  # as its light flickers
    )
    scene = Scene(score)
    for gone in (3.2, 7.3, 9.3, 11.3, 13.3):
        scene.add(gone, -10, score.rng.uniform(-0.6, 0.6), hear.extinguished)
    scene.add(0, -12, (0.7, 0.2), hear.engine, course((0, 0.3), (6, 1), (7, 0.9), (7.4, 0)), 58)


def dark_ring(score):
    """A dark ship before the sun (0 s); many close round it (7 s), until its light is gone; a face (16 s)."""
    score.together(
        0,
        (play.organ, 0.50, 0.0, "D2:2 A2:2 G2:1 Eb2:2"),
        (play.organ, 0.34, 0.1, "(D3 F3 A3):4 | (D3 G3 Bb3):1 | (Eb3 G3 Bb3):2"),
        (play.tremolo, 0.28, 0.3, "(D5 A5):4 | (D5 Bb5):3", 1.4),
        (play.drum, 0.50, 0.2, "D2!:3 D2:.5 D2 | G2!:1 Eb2:1.5 Eb2:.5"),
    )
    # From above and below all voices draw together.
    score.together(
        7,
        (play.violins, 0.55, -0.4, "D6:1 C6 Bb5 A5 G5 F5 Eb5 D5 C#5"),
        (play.organ, 0.34, 0.1, "D5:1 C5 Bb4 A4 G4 F4 Eb4 D4 C#4"),
        (play.brass, 0.50, 0.3, "D3:1 Eb3 G3 A3 Bb3 Bb3 C4 Bb3 A3", 1.4),
        (play.organ, 0.50, 0.0, "D2:1 Eb2 G2 A2 Bb2 Bb2 C3 Bb2 A2"),
        (play.snare, 0.26, 0.2, "D3!:.5 D3:.25 D3" * 9, 1.8),
        (play.drum, 0.40, 0.2, "D2!:1 D2 D2 D2 D2 D2:.5 D2 D2 D2" + "A2:.25" * 8, 1.6),
    )
    score.together(
        16.3,
        (play.organ, 0.42, 0.0, "(D2 A2):4.7"),
        (play.organ, 0.22, 0.1, "(D3 F3 A3):4.7"),
        (play.choir, 1.10, -0.2, "D4:1 A4 G4:.5 Eb4 D4:2.7"),
        (play.shimmer, 0.22, 0.0, "(A4 D5):4.5"),
        (play.gong, 0.70, 0.0, "D2:4"),
    )
    score.rise((0, 0.75), (7, 0.75), (15, 1.1), (16, 1), (20, 0.9))
    ships = course((0, 0.4), (6, 1), (7, 0.9), (12, 0.5), (15.8, 0.9), (16, 0))
    Scene(score).add(0, -14, (0.7, 0), hear.engine, ships, 44)


def defeat(score):
    """Bombs on the night side (0 s), more of them from near by (7 s), a white flag (14 s)."""
    score.together(
        0,
        (play.brass, 0.55, 0.2, "D3:1.5 A3!:1 G3:.5 Eb3:1 | Ab3:4", 1.2),
        (play.tremolo, 0.34, -0.3, "(D4 F4):4 | (D4 F4 Ab4)", 1.4),
        (play.bass, 0.55, 0.4, "D2:4 | B1:4"),
        (play.drum, 0.50, 0.2, "D2!:1 D2:3 | D2!:1 D2:1.5 D2:.5 D2 D2", 1.3),
    )
    score.together(
        8,
        (play.violins, 0.62, -0.4, "D5!:3 C5:.5 Bb4 | A4:1 F5!:2 E5:.5 D5"),
        (play.tremolo, 0.34, 0.1, "(G4 Bb4):4 | (F4 A4):2 (E4 G4)"),
        (play.horn, 0.50, -0.2, "G3:2 Bb3 | D4:2 C#4"),
        (play.strings, 0.40, 0.4, "G3:4 | D3:2 A2"),
        (play.bass, 0.55, 0.4, "G2:4 | D2:2 A1"),
    )
    # What is left of the tune
    score.together(
        16.6,
        (play.far_horn, 0.50, -0.1, "D4:1.5 A4:1 G4:.5 E4:1 | D4:3"),
        (play.pad, 0.30, 0.2, "(D3 A3):4 | (D3 F3):3.5"),
    )
    score.rise((0, 0.8), (8, 1), (16, 1), (16.1, 1.1))
    scene = Scene(score)
    hits = random("bombs")  # the same as in the picture
    for _ in range(60):
        x, _, when = *hits.uniform(-420, 420, 2), hits.uniform(1.2, 12.6)
        scene.add(when, score.rng.uniform(-17, -6) - (5 if when < 7 else 0), x / 600, hear.bomb)
    scene.surround(14, -17, hear.wind, course((0, 0.3), (1, 1), (5, 0.8), (8, 0)), 150, 500)


def discovery(score):
    """A probe calls, five times (0 s); ten peoples answer (6 s); one of them comes (14 s)."""
    call = "D5:2 A5 G5 E5 A5"
    score.together(
        0,
        (play.bells, 0.60, -0.2, call),
        (play.glockenspiel, 0.40, -0.2, moved(call, 12)),
        (play.pad, 0.22, 0.3, "(D3 A3):10"),
    )
    score.line(play.bells, call, 0.75, 0.20, 0.7)  # its echo
    first = 6.64 / score.beat
    answers = (
        (play.marimba, 0.90, "D5"),
        (play.plucked, 0.90, "A5"),
        (play.harpsichord, 0.80, "G5"),
        (play.clarinet, 0.36, "E5"),
        (play.choir, 0.60, "A5"),
        (play.glass, 0.45, "B5"),
        (play.horn, 0.50, "A4"),
        (play.harp, 0.90, "G5"),
        (play.pan_flute, 0.36, "E5"),
        (play.organ, 0.45, "D5"),
    )
    for index, (people, strength, answer) in enumerate(answers):
        score.line(people, answer + ":3", first + index, strength, (-0.7, 0.5, -0.2, 0.8)[index % 4])
    score.together(first, (play.pad, 0.34, 0.0, "(D3 A3 E4):5 | (G3 D4):3 (A3 E4):4", 1.4))
    score.together(
        14 / score.beat,
        (play.cellos, 0.60, 0.2, "D4:1.5 A4!:1 G4:.5 E4:1 | E4:1.5 B4!:1 A4:.5 F#4:1 | A4:4", 1.2),
        (play.choir, 0.40, -0.2, "(D4 F4):4 | (E4 G4) | (F#4 A4 D5)", 1.3),
        (play.tremolo, 0.26, -0.4, "(D5 F5):4 | (E5 G5) | (F#5 A5)", 1.3),
        (play.pad, 0.50, 0.4, "Bb2:4 | C3 | D3"),
        (play.drum, 0.40, 0.2, "Bb2:4 | C3 | D2!"),
    )
    scene = Scene(score)
    scene.add(0, -20, 0, hear.space, course((0, 1), (14, 1), (16, 0)))
    scene.add(14, -11, (0.8, 0.2), hear.engine, course((0, 0.4), (5, 1), (8, 0.7)), 38)


def first_logo(score):
    """A light draws a ring; it closes with the call's last note (3 s)."""
    score.together(
        0.25 / score.beat,
        (play.harp, 0.60, 0.0, bars(TUNE, 0, 1) + "| A4:3"),
        (play.glockenspiel, 0.30, 0.0, moved(bars(TUNE, 0, 1), 24) + "| A6:3"),
        (play.pad, 0.30, 0.0, "(D3 A3):4 | (D3 A3 F#4):3", 1.5),
        (play.choir, 0.40, 0.0, "-:4 | (D4 F#4 A4):2.5"),
        (play.gong, 0.40, 0.0, "-:4 | D2:2"),
    )
    Scene(score).add(0.2, -13, (0.6, -0.6), hear.wind, course((0, 0.2), (2.7, 1), (3.2, 0)), 1500, 4000, 0.3)


def second_logo(score):
    """A galaxy turns into a star, with the answer's last note (2.75 s)."""
    score.together(
        0,
        (play.harp, 0.60, 0.0, bars(TUNE, 2, 3) + "| D4:3"),
        (play.horn, 0.50, 0.0, bars(TUNE, 2, 3) + "| D4:2.7"),
        (play.pad, 0.30, 0.0, "(G3 D4):4 | (D3 A3 F#4):3", 1.5),
        (play.choir, 0.40, 0.0, "-:4 | (D4 F#4 A4):2.5"),
        (play.gong, 0.50, 0.0, "-:4 | D2:2"),
    )
    Scene(score).add(0.3, -13, 0, hear.wind, course((0, 0.1), (2.4, 1), (3.2, 0)), 300, 1500, 0.6)


# File below anims/<size>/: tempo, how it is made. The menu's film has none, or the theme wouldn't be heard there.
FILM_MUSIC = {
    "Vantor": (4 * 60 / 2.75, first_logo),
    "Tessmar": (4 * 60 / 2.75, second_logo),
    "intro": (80, intro),
    "Discovery": (100, discovery),
    "HumanWin": (12 * 60 / 7, human_triumph),
    "AlienWin": (90, alien_triumph),
    "RezidivWin": (60, lights_out),
    "RivozadWin": (60, dark_ring),
    "Final_Defeat": (8 * 60 / 7, defeat),
    **{f"col/{kind}": (3 * 60 / 2.1, colony(kind)) for kind in film.COLONIES},
}
SHOWN_FIRST = ("Vantor", "Tessmar")


# --- The peoples

# For each people, how deep its ships hum, and the climate of its capital
PEOPLES = (
    (40, "oceanic"),
    (68, "desert"),
    (58, "terran"),
    (36, "volcanic"),
    (50, "terran"),
    (46, "desert"),
    (82, "metallic"),
    (42, "arctic"),
    (62, "oceanic"),
    (74, "arctic"),
    (33, "barren"),
)


def race_sounds(score, race, name):
    """A ship comes near, passes (4 s), and is gone when its envoy appears (6.5 s); or it sinks to the capital (3 s)."""
    (deep, climate), scene = PEOPLES[race], Scene(score)
    if name == "encounter":
        near = course((0, 0.4), (4, 0.7), (4.1, 0.9), (5.5, 1), (6.5, 0.8), (6.9, 0))
        scene.add(0, -10, (0.6, -0.5), hear.engine, near, deep)
    else:
        near = course((0, 0.8), (1, 1), (3, 0.5), (6, 0.35), (9, 0.2))
        scene.add(0, -12, (0.6, -0.4), hear.engine, near, deep)
        outdoors(scene, 3, climate, course((0, 0), (0.4, 0.8), (6, 1)))
