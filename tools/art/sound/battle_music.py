"""The music of battles in space and on the ground. All share a tune: a question that climbs, an answer that falls."""

import re

from sound import film_sounds as hear
from sound import instruments as play
from sound.score import moved, slowed
from sound.synth import RATE


def joined(*phrases):
    """Phrases one after the other, each of a tune, its bass and its chords."""
    return [" ".join(layer) for layer in zip(*phrases)]


# Each bar of the tune begins with the same three blows.
BLOWS = "X..x..x.X......."
QUESTION = (
    "D4:.75 A4 G#4:.5 A4:2 | F4:.75 G4 A4:.5 E4:2 | D4:.75 A4 G#4:.5 A4:1 C5 | Bb4:.75 A4 G4:.5 A4:1 C#5 |",
    "D2:3 C2:1 | Bb1:2 C2:2 | D2:2 F2:2 | G2:2 A2:2 |",
    "(A3 D4 F4):4 | (Bb3 D4 F4):2 (G3 C4 E4):2 | (A3 D4 F4):2 (A3 C4 F4):2 | (Bb3 D4 G4):2 (A3 C#4 E4):2 |",
)
ANSWER = (
    "D5:.75 C5 Bb4:.5 A4:2 | Bb4:.75 A4 G4:.5 F4:2 | G4:.75 F4 Eb4:.5 D4:1 C#4 |",
    "Bb2:2 A2:2 | G2:2 F2:2 | Eb2:2 A1:2 |",
    "(Bb3 D4 F4):2 (A3 C4 F4):2 | (G3 Bb3 D4):2 (F3 A3 D4):2 | (G3 Bb3 Eb4):2 (A3 E4 G4):2 |",
)
BRIGHTER = (  # the same question, when the fight turns
    QUESTION[0],
    "Bb2:2 A2:2 | G2:2 C3:2 | Bb2:2 A2:2 | G2:2 A2:2 |",
    """(Bb3 D4 F4):2 (A3 C4 F4):2 | (Bb3 D4 G4):2 (G3 C4 E4):2 |
    (Bb3 D4 F4):2 (A3 C4 F4):2 | (Bb3 D4 G4):2 (A3 C#4 E4):2 |""",
)
HOME = ("D4:3 -:1 |", "D2:4 |", "(A3 D4 F4):4 |")
AWAY = ("D4:2 G4:1 C5 |", "Bb1:2 C2:2 |", "(Bb3 D4 F4):2 (G3 C4 E4):2 |")
FIGHT, FIGHT_BASS, FIGHT_CHORDS = joined(QUESTION, ANSWER, HOME)

# The fight hangs in the balance: hope climbs on one side, on the other its mirror image sinks.
HOPE = (
    "F4:1.5 G4:.5 A4:1 C5 | Bb4 A4 G4:2 |",
    "F2:4 | Bb2:2 C3:2 |",
    "(A3 C4 F4):4 | (D4 F4):2 (G3 C4 E4):2 |",
)
THREAT = (
    "F4:1.5 Eb4:.5 Db4:1 Bb3 | C4 Db4 Eb4:2 |",
    "Db3:4 | C3:4 |",
    "(Bb3 Db4 F4):4 | (Ab3 C4 Eb4):4 |",
)
MORE_HOPE = (
    "G4:1.5 A4:.5 Bb4:1 D5 | C5 Bb4 A4:2 |",
    "Bb2:4 | A2:4 |",
    "(G3 Bb3 D4):4 | (F3 C4):4 |",
)
MORE_THREAT = (
    "G4:1.5 F4:.5 Eb4:1 C4 | D4 Eb4 E4:2 |",
    "Ab2:4 | G2:2 A2:2 |",
    "(C4 Eb4):4 | (G3 Bb3):2 (G3 A3 C#4):2 |",
)
SETTLED = (  # what hope comes to when no threat answers it
    "A4:1.5 Bb4:.5 C5:1 F5 | E5 D5 C5:2 | D5:1.5 C5:.5 Bb4:1 G4 | A4 G4 F4:2 |",
    "A2:2 F2:2 | C3:2 A2:2 | Bb2:2 G2:2 | C3:2 F2:2 |",
    """(F3 A3 C4):4 | (G3 C4 E4):2 (A3 C4 E4):2 | (F3 Bb3 D4):2 (G3 Bb3 D4):2 |
    (A3 C4 F4):1 (Bb3 C4 E4):1 (A3 C4 F4):2 |""",
)
_, BALANCE_BASS, BALANCE_CHORDS = joined(HOPE, THREAT, MORE_HOPE, MORE_THREAT)


def marked(notes):
    """Each note is hit and let go, as brass does in battle."""
    beats, marks = 1.0, []
    for name, length in re.findall(r"([-A-G][#b]?\d?)(?::([\d.]+))?", notes):
        beats = float(length or beats)
        rest = min(0.3, beats / 2)
        marks.append(f"{name}:{beats - rest:g} -:{rest:g}")
    return " ".join(marks)


def drums(score, when, beats, strength, war="", toms="", snare=""):
    for drum, signs, key, share, side in (
        (play.war_drum, war, "A1", 0.5, 0.0),
        (play.tom, toms, "D3", 1.0, 0.3),
        (play.snare, snare, "D3", 0.65, -0.2),
    ):
        if signs:
            score.figure(drum, signs, f"{key}:{beats}", when, strength * share, side)


def combat_waiting(score):
    now_and_then = BLOWS + 16 * "."

    # The pulse never stops. Above it lies a chord of which one voice at a time moves.
    score.figure(play.heartbeat, "X...............", "D2:288", 0, 0.4)
    score.figure(play.bass, now_and_then, "D2:32", 0, 0.9)
    score.line(play.pad, "(D3 A3 F4):8 (D3 Bb3 F4):8 (D3 Bb3 G4):8 (E3 A3 C#4):8", 0, 0.42)
    score.line(play.harp, "-:12 A5:.75 A5 A5:.5 -:14 A5:.75 A5 A5:.5", 0, 0.35, -0.7)

    # The tune, half as fast: someone asks, someone else knows the answer.
    score.line(play.clarinet, slowed(QUESTION[0]), 32, 0.34, -0.3)
    score.line(play.horn, slowed(ANSWER[0] + HOME[0]), 64, 0.34, 0.3)
    score.line(play.pad, slowed(FIGHT_CHORDS), 32, 0.25)
    score.figure(play.bass, BLOWS, slowed(FIGHT_BASS), 32, 0.7)
    score.line(play.harp, "-:6 E5:.75 E5 E5:.5 -:14 A5:.75 A5 A5:.5", 64, 0.3, -0.7)

    # Two ships sound each other out. Nothing else moves.
    score.line(play.harp, "A5:.75 A5 A5:.5 -:14 G5:.75 G5 G5:.5", 96, 0.4, -0.7)
    score.line(play.glass, "-:8 D5:.75 D5 D5:.5 -:14 C#5:.75 C#5 C#5:.5", 96, 0.3, 0.7)
    score.line(play.tremolo, "(A4 D5):16 (G4 D5):8 (G4 C#5):8", 96, 0.12)
    score.figure(play.bass, now_and_then, "D2:8 C2:8 Bb1:8 A1:8", 96, 0.9)

    # Hope and fear, weighed against each other.
    score.line(play.cello, moved(slowed(HOPE[0]), -12), 128, 0.38, -0.4)
    score.line(play.bassoon, moved(slowed(THREAT[0]), -12), 144, 0.4, 0.4)
    score.line(play.cello, moved(slowed(MORE_HOPE[0]), -12), 160, 0.4, -0.4)
    score.line(play.bassoon, moved(slowed(MORE_THREAT[0]), -12), 176, 0.42, 0.4)
    score.line(play.pad, moved(slowed(BALANCE_CHORDS), 12), 128, 0.25)
    score.figure(play.bass, "X...............", slowed(BALANCE_BASS), 128, 0.7)

    # They load their guns.
    score.figure(play.bass, BLOWS, "D2:16 Bb1:8 A1:8", 192, 0.9)
    score.figure(play.short_strings, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):8 (D3 F3):8 (E3 C#3):8", 192, 0.4, 0.3)
    score.line(play.pad, "(D3 A3 F4):8 (D3 Bb3 F4):8 (Bb2 F3 D4):8 (A2 G3 C#4):8", 192, 0.4)
    drums(score, 200, 24, 0.4, toms="............x.x.............x...")

    # From far away comes what they would fight for; then the answer, and they wait on.
    score.line(play.horn, "D4:3 A4:2 G4:1 E4:2 A4:8", 224, 0.32, -0.3)
    score.line(play.pad, "(D3 A3 F4):5 (C3 G3 E4):3 (F3 C4 F4):4 (E3 A3 C#4):4", 224, 0.3)
    score.line(play.cello, moved(slowed(ANSWER[0] + HOME[0]), -12), 240, 0.38, 0.3)
    score.line(play.pad, moved(slowed(ANSWER[2] + HOME[2]), 12), 240, 0.25)
    score.figure(play.bass, BLOWS, "D2:16" + slowed(ANSWER[1]) + "D2:20", 224, 0.7)
    score.line(play.pad, "(D3 A3 F4):16", 272, 0.4)


def combat_fight(score):
    # The pulse, and low strings that join it.
    drums(score, 0, 12, 1.2, war=BLOWS)
    drums(score, 12, 4, 1.2, war="X..x..x.X.....X.", toms="..........x.x.xx")
    score.figure(play.bass, BLOWS, "D2:16", 0, 0.9)
    score.figure(play.short_strings, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):4 (Eb3 A3):4", 0, 0.7, 0.3)

    # Trombones ask and answer, close to the ground. Whenever they hold a note, the others move.
    score.line(play.trombone, marked(moved(FIGHT, -12)), 16, 0.7, -0.2)
    score.line(play.horn, marked(moved(FIGHT, -12)), 16, 0.35, 0.1)
    score.figure(play.bass, "X..x..x.X...x...", FIGHT_BASS, 16, 0.6)
    score.figure(play.short_strings, "........0.1.2.1.", FIGHT_CHORDS, 16, 0.6, 0.4)
    drums(score, 16, 28, 0.8, war="X.......X.......", toms="..........x...x...........x.x.x.")
    drums(score, 44, 4, 0.8, war="X..X..X.X...X...", toms="........xxx.xxxx")

    # Blow and parry, from side to side.
    score.line(play.horn, marked("D4:.75 A4 G#4:.5 A4:2 | -:4 | F4:.75 C5 B4:.5 C5:2 |"), 48, 0.6, -0.5)
    score.line(play.trombone, marked("-:4 | Eb3:.75 Bb3 A3:.5 Bb3:2 | -:4 | E3:.75 A3 G3:.5 C#4:2 |"), 48, 0.7, 0.5)
    parry = "(D3 A3 D4):4 (Eb3 Bb3 Eb4):4 (F3 C4 F4):4 (E3 A3 C#4):4"
    score.figure(play.short_strings, "0.1.2.1.", parry, 48, 0.45, 0.2)
    score.figure(play.bass, "X.......x.....x.", "D2:4 C2:4 Ab1:4 A1:4", 48, 0.65)
    drums(score, 48, 8, 0.8, war="X..x..x.....x...", toms="..........x...xx")
    drums(score, 56, 8, 0.8, war="X..x..x.X.......", snare="........x.x.xxxxX.x.xxxxXxxxXxxx")

    # The whole fleet: horns have the tune, violins float above it, the other strings run on under its long notes.
    score.line(play.cymbal, "D3:4", 64, 0.5)
    score.line(play.horn, marked(FIGHT), 64, 0.65, -0.2)
    score.line(play.trombone, marked(moved(FIGHT, -12)), 64, 0.4, 0.2)
    score.line(play.strings, "A5:3 G5:1 | F5:2 E5 | F5 A5 | G5 E5 | F5 C5 | D5 A4 | Bb4 G4 | F4:4", 64, 0.25, 0.3)
    score.figure(play.bass, "X..x..x.X.x.X.xx", FIGHT_BASS, 64, 0.6)
    score.figure(play.short_strings, "X..x..x.01210121X..x..x.02120212", FIGHT_CHORDS, 64, 0.45, 0.4)
    battery = {
        "war": "X..x..x.X.......X..x..x.X.....x.",
        "toms": "............x.x.........x.x.x.xx",
        "snare": "....x.......x.......x.......x.xx",
    }
    drums(score, 64, 32, 0.9, **battery)

    # In the balance. The drums hold their breath.
    score.line(play.strings, HOPE[0], 96, 0.5, -0.6)
    score.line(play.clarinet, HOPE[0], 96, 0.3, -0.5)
    score.line(play.trombone, moved(THREAT[0], -12), 104, 0.5, 0.6)
    score.line(play.strings, MORE_HOPE[0], 112, 0.55, -0.6)
    score.line(play.horn, MORE_HOPE[0], 112, 0.3, -0.5)
    score.line(play.trombone, moved(MORE_THREAT[0], -12), 120, 0.6, 0.6)
    score.line(play.pad, BALANCE_CHORDS, 96, 0.25)
    score.figure(play.bass, "X.......x.......", BALANCE_BASS, 96, 0.6)
    score.figure(play.short_strings, "....1.2.....1.2.", BALANCE_CHORDS, 96, 0.4, 0.1)
    score.figure(play.heartbeat, "X...............", "D2:32", 96, 0.5)

    # Each side strikes higher than the other, until both break off.
    score.line(play.trombone, marked("D3:.75 A3 G#3:.5 A3:2 | -:4 | Ab3:.75 Eb4 D4:.5 Eb4:2 |"), 128, 0.65, 0.5)
    score.line(play.horn, marked("-:4 | F3:.75 C4 B3:.5 C4:2 | -:4 | B3:.75 F#4 F4:.5 F#4:2 |"), 128, 0.65, -0.5)
    score.line(play.horn, marked("D4:.75 A4 G#4:.5 F4:.75 C5 B4:.5 | A4:.75 E5 Eb5:.5 E5:2 |"), 144, 0.7, -0.2)
    score.line(play.horn, marked("F5:.75 E5 D5:.5 C#5:.75 Bb4 A4:.5 | G#4:2"), 152, 0.75, -0.2)
    chase = """(D3 F3 A3):4 | (F3 Ab3 C4):4 | (Ab3 B3 Eb4):4 | (B3 D4 F#4):4 |
        (A3 D4 F4):2 (A3 C4 F4):2 | (A3 C#4 E4):4 | (Bb3 D4 F4):2 (A3 C#4 E4):2 | (G#3 B3 D4 F4):2"""
    score.figure(play.short_strings, "XxxXxxXx", chase, 128, 0.19, 0.1)
    score.figure(play.bass, "X..x..x.", "D2:4 F2:4 Ab2:4 B2:4 A1:12 G#1:2", 128, 0.65)
    drums(score, 128, 16, 0.8, war="X..x..x.X.......", toms="............x.x...........x.x.xx")
    drums(score, 144, 12, 0.9, war="X..x..x.", snare="x...x...x...x...x.x.x.x.x.x.x.x.X.xxX.xxXxxxXxxx")
    drums(score, 156, 0.25, 1.4, war="X", toms="X")

    # Silence. From far away comes what they fight for.
    score.line(play.horn, "D4:3 A4:2 G4:1 E4:2 A4:7", 160, 0.5, -0.3)
    score.line(play.pad, "(D3 A3 F4):5 (C3 G3 E4):3 (F3 C4 F4):4 (A2 E3 C#4):4", 160, 0.25)
    score.figure(play.heartbeat, "X.......", "D2:16", 160, 0.4)

    # They gather: hope has the drums on its side now.
    score.line(play.strings, moved(HOPE[0] + MORE_HOPE[0], -12), 176, 0.55, -0.3)
    score.line(play.horn, moved(MORE_HOPE[0], -12), 184, 0.4, 0.2)
    score.line(play.horn, "A4:1.5 B4:.5 C#5:1 E5 | D5 C#5 B4:2 |", 192, 0.6, -0.2)
    score.line(play.horn, marked("A4:.75 A4 G#4:.5 A4:2 | A4:.75 A4 B4:.5 C#5:2 |"), 200, 0.75, -0.2)
    gather = """(F3 A3 C4):4 | (G3 Bb3 D4):2 (G3 C4 E4):2 | (G3 Bb3 D4):4 | (A3 C4 F4):4 |
        (A3 C#4 E4):4 | (G#3 B3 E4):4 | (A3 D4 F4):4 | (A3 C#4 G4):4 |"""
    score.figure(play.short_strings, "0.1.2.1.", gather, 176, 0.5, 0.3)
    score.figure(play.bass, BLOWS, "F2:4 Bb2:2 C3:2 Bb2:4 A2:4 | A2:4 G#2:4 D2:4 A1:4", 176, 0.65)
    drums(score, 176, 16, 0.7, war=BLOWS)
    drums(score, 192, 8, 0.8, war="X..x..x.X.......", toms="............x.x.", snare="x...x...x...x...x.x.x.x.x.x.x.x.")
    drums(score, 200, 8, 0.9, war="X..X..X.X...X...", toms="............xxxx", snare="X.xxX.xxX.xxX.xxXxxxXxxxXxxxXxxx")

    # The decision. But the answer doesn't come home.
    tune, bass, chords = joined(BRIGHTER, ANSWER, AWAY)
    score.line(play.cymbal, "D3:4", 208, 0.7)
    score.line(play.brass, marked(tune), 208, 0.55, -0.2)
    score.line(play.horn, marked(tune), 208, 0.5, 0.2)
    score.line(play.trombone, marked(moved(tune, -12)), 208, 0.4, -0.4)
    score.line(play.strings, marked(moved(tune, 12) + "D6:3"), 208, 0.3, 0.1)
    score.figure(play.bass, "X.xxX.x.X.x.X.xx", bass, 208, 0.65)
    score.figure(play.short_strings, "X..X..X.XxxxXxxx", chords, 208, 0.28, 0.4)
    drums(score, 208, 32, 1.1, **battery)

    # It does so now that the smoke has settled. The pulse goes on: the next wave will come.
    tune, bass, chords = joined(ANSWER, HOME)
    score.line(play.horn, tune, 240, 0.6, -0.2)
    score.line(play.pad, chords, 240, 0.25)
    score.figure(play.bass, BLOWS, bass + "D2:28", 240, 0.7)
    drums(score, 240, 44, 0.8, war=BLOWS)
    score.line(play.trombone, marked("D3:.75 A3 G#3:.5 A3:6 | D3:.75 A3 G#3:.5 F3:6"), 256, 0.5, 0.4)
    score.figure(play.short_strings, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):8 (D3 A3):12", 256, 0.5, 0.3)
    score.line(play.pad, "(D3 A3 D4):8 (Bb2 F3 D4):8 (D3 A3 D4 F4):16", 256, 0.3)

    score.rise(
        *((0, 1), (16, 0.8), (48, 0.8), (62, 1), (94, 1), (98, 0.8), (126, 0.8)),
        *((157, 1.2), (160, 1), (206, 1), (208, 1.2), (238, 1.2), (242, 1)),
    )


def all_around(score):
    """Armies fight behind the hills, now here, now there."""
    scene, rng, end = hear.Scene(score), score.rng, score.length / RATE - 8
    for sound, strongest, pause in ((hear.bomb, -6, 3.5), (hear.gunfire, -8, 1.6)):
        second = rng.uniform(0.5, 1.5)
        while second < end:
            scene.add(second, strongest - rng.uniform(0, 8), rng.uniform(-0.9, 0.9), sound)
            second += pause * rng.uniform(0.3, 1.7)


def march(score):
    steps, between = "X.......x.......", "....x.......x..."
    cadence = "X...x.x.X...x.xxX...x.x.X.xxX.x.X...x.x.X...x.xxX.xxX.xxX.x.X..."

    # They come over the hill.
    drums(score, 0, 16, 1.0, snare=cadence)
    score.figure(play.bass, steps, "D2:2 A1:2 D2:2 A1:2 D2:2 A1:2 D2:2 A1:2", 0, 0.7)
    score.line(play.trombone, marked("-:8 D3:.75 D3 D3:.5 D3:2 | D3:.75 D3 D3:.5 A2:2"), 0, 0.35, 0.3)

    # The tune, low and in step.
    score.line(play.trombone, marked(moved(FIGHT, -12)), 16, 0.5, 0.2)
    score.line(play.horn, marked(moved(FIGHT, -12)), 16, 0.4, -0.2)
    score.figure(play.bass, steps, FIGHT_BASS, 16, 0.7)
    score.figure(play.short_strings, between, FIGHT_CHORDS, 16, 0.6, -0.3)
    drums(score, 16, 32, 0.8, war=steps, snare=cadence)

    # Calls from both wings.
    score.line(
        play.bugle, marked("A4:.75 A4 A4:.5 D5:2 | -:4 | A4:.75 A4 A4:.5 F5:2 | E5:.75 E5 D5:.5 C#5:2"), 48, 0.5, 0.6
    )
    score.line(play.horn, marked("-:4 | F4:.75 F4 F4:.5 Bb4:2 | -:4 | G4:.75 G4 F4:.5 E4:2"), 48, 0.6, -0.6)
    score.figure(
        play.short_strings, "X.......x.x.x.x.", "(D3 F3 A3):4 (D3 F3 Bb3):4 (D3 F3 A3):4 (E3 G3 A3):4", 48, 0.4
    )
    score.figure(play.bass, steps, "D2:4 Bb1:4 D2:4 A1:4", 48, 0.7)
    drums(score, 48, 16, 0.8, war=steps, toms="........x.x.x.x.", snare="X.xxX.xxX.......")

    # At the double, with flags.
    score.line(play.cymbal, "D3:4", 64, 0.6)
    score.line(play.bugle, marked(FIGHT), 64, 0.6, 0.2)
    score.line(play.horn, marked(FIGHT), 64, 0.55, -0.2)
    score.line(play.flute, "A5:3 G5:1 | F5:2 E5 | F5 A5 | G5 E5 |", 64, 0.22, 0.5)
    score.line(play.flute, "F5:.5 G5 A5 Bb5 C6:2 | D5:.5 E5 F5 G5 A5:2 | Bb5 G5 | F5:4", 80, 0.25, 0.5)
    score.line(play.trombone, "D3:3 C3:1 | D3:2 E3 | F3 A3 | G3 E3 | F3 C4 | Bb3 A3 | G3 E3 | D3:4", 64, 0.25, 0.4)
    score.figure(play.bass, "X...x...X...x...", FIGHT_BASS, 64, 0.7)
    score.figure(play.short_strings, "X..X..X...x.x.x.", FIGHT_CHORDS, 64, 0.45, -0.4)
    drums(score, 64, 32, 1.0, war="X.......X...X...", toms="..............x...............xx", snare=cadence)

    # What they sing in the evening.
    song, bass, chords = joined(HOPE, MORE_HOPE, SETTLED)
    score.line(play.horn, song, 96, 0.5, -0.3)
    score.line(play.cello, moved(song, -12), 96, 0.35, 0.3)
    score.line(play.strings, chords, 96, 0.16)
    score.figure(play.bass, steps, bass, 96, 0.6)
    drums(score, 96, 32, 0.4, snare="X...........x.x.")
    score.line(play.strings, moved(song, 12), 128, 0.4, 0.2)
    score.line(play.trumpet, song, 128, 0.4, -0.2)
    score.line(play.choir, chords, 128, 0.25)
    score.line(play.trombone, "-:6 F3:1 E3 | D3:2 Bb3 | C4 F3 | -:6 G3:1 A3 | Bb3:2 G3 | C3 F3", 128, 0.45, 0.4)
    score.figure(play.bass, steps, bass, 128, 0.7)
    drums(score, 128, 32, 0.6, war="X...............", snare="X...x.x.X...x.xx")

    # An ambush: blow and parry, ever closer, and a last shot.
    score.line(play.trombone, marked("D3:.75 A3 G#3:.5 A3:2 | -:4 | F3:.75 C4 B3:.5 C4:2 | -:4 |"), 160, 0.75, 0.5)
    score.line(play.bugle, marked("-:4 | D5:.75 C5 Bb4:.5 A4:2 | -:4 | F5:.75 Eb5 D5:.5 C5:2 |"), 160, 0.55, -0.5)
    score.line(play.trombone, marked("Ab3:.75 Eb4 D4:.5 -:2 | A3:.75 E4 D#4:.5 -:2 |"), 176, 0.8, 0.5)
    score.line(play.bugle, marked("-:2 Ab5:.75 Gb5 Eb5:.5 | -:2 A5:.75 G5 E5:.5 |"), 176, 0.55, -0.5)
    score.line(play.brass, marked("C#5:.75 C#5 C#5:.5 E5:.75 E5 F5:.5 | E5:1"), 184, 0.7)
    ambush = "(D3 F3 A3):4 (D3 F3 Bb3):4 (F3 Ab3 C4):4 (F3 A3 C4):4 (Ab3 C4 Eb4):4 (A3 C#4 E4):9"
    score.figure(play.short_strings, "XxxXxxXx", ambush, 160, 0.2, 0.1)
    score.figure(play.bass, "X..x..x.", "D2:4 Bb1:4 F2:8 Ab2:4 A1:9", 160, 0.7)
    drums(score, 160, 16, 0.8, war="X..x..x.X.......", toms="............x.xx")
    drums(score, 176, 12, 0.9, war="X..x..x.", snare="x.x.x.x.x.x.x.x.X.xxX.xxX.xxX.xxXxxxXxxxXxxxXxxx")
    drums(score, 188, 0.25, 1.4, war="X", toms="X", snare="X")

    # They storm.
    tune, bass, chords = joined(BRIGHTER, ANSWER, AWAY)
    score.line(play.cymbal, "D3:4", 192, 0.9)
    score.line(play.brass, marked(tune), 192, 0.6, -0.1)
    score.line(play.bugle, marked(tune), 192, 0.45, 0.3)
    score.line(play.trombone, marked(moved(tune, -12)), 192, 0.45, 0.4)
    score.line(play.strings, marked(moved(tune, 12)), 192, 0.3, -0.4)
    score.figure(play.bass, "X.x.x.x.X.x.x.xx", bass, 192, 0.7)
    score.figure(play.short_strings, "X..X..X.XxxxXxxx", chords, 192, 0.28, 0.4)
    drums(score, 192, 32, 1.1, war="X..x..x.X...X...", toms="..........x.................xxxx", snare=cadence)

    # The song of the evening, on the enemy's wall.
    song, bass, chords = (moved(part, -3) for part in joined(HOPE, MORE_HOPE, SETTLED))
    score.line(play.cymbal, "D3:4", 224, 0.9)
    score.line(play.brass, song, 224, 0.6, -0.1)
    score.line(play.horn, song, 224, 0.5, 0.3)
    score.line(play.strings, moved(song, 12), 224, 0.4, -0.4)
    score.line(play.choir, chords, 224, 0.3)
    score.line(play.trombone, chords, 224, 0.12, 0.4)
    score.figure(play.bass, "X...x...X...x.x.", bass, 224, 0.7)
    drums(score, 224, 32, 1.0, war="X.......X...X...", snare=cadence)

    # And what they all fight for.
    score.line(play.trumpet, "D5:1.5 A5:1 G5:.5 E5:1 A5:4", 256, 0.6, 0.1)
    last = "(D3 A3 D4 F#4):2.5 (E3 A3 C#4):1.5 (Bb2 F3 D4):2 (C3 G3 E4):2 (D3 A3 D4 F#4):11"
    score.line(play.brass, last, 256, 0.22)
    score.line(play.strings, moved(last, 12), 256, 0.18)
    score.figure(play.bass, "X..x..x.", "D2:2.5 A1:1.5 Bb1:2 C2:2 D2:4", 256, 0.7)
    drums(score, 256, 8, 1.0, war="X..x..x.", toms="................xxxxxxxxxxxxxxxx", snare="X..x..x.")
    drums(score, 264, 4, 1.0, war=BLOWS, snare=BLOWS)
    score.line(play.cymbal, "D3:4", 264, 0.9)
    score.rise(
        *((0, 2.6), (15, 2.2), (16, 1.35), (63, 1.35), (64, 1), (94, 1), (98, 0.8), (160, 0.9), (188, 1)),
        *((192, 1.15), (222, 1.15), (225, 0.95), (256, 1.3)),
    )
    all_around(score)
