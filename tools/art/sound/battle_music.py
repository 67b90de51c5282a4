"""The music of battles in space and on the ground. All share a tune: a question that climbs, an answer that falls."""

import re

from sound import instruments as play
from sound.score import half_tones


def together(*phrases):
    """Joins phrases of (tune, bass, chords)."""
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
TUNE, BASS, CHORDS = together(QUESTION, ANSWER, HOME)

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
_, BALANCE_BASS, BALANCE_CHORDS = together(HOPE, THREAT, MORE_HOPE, MORE_THREAT)


def moved(notes, by):
    """The same notes so many half tones higher."""

    def other(note):
        above_c = half_tones(note[0]) + 2 + by
        return "C C# D D# E F F# G G# A A# B".split()[above_c % 12] + str(3 + above_c // 12)

    return re.sub(r"[A-G][#b]?\d", other, notes)


def low(notes):
    return moved(notes, -12)


def slow(notes):
    return re.sub(r":([\d.]+)", lambda beats: f":{2 * float(beats[1])}", notes)


def figure(score, instrument, signs, harmony, when, strength=0.3, side=0.0):
    """Plays "(D3 F3 A3):4 C3:2" in sixteenths. Signs: "x" all notes, "X" louder, "0" to "3" only this one, "." none."""
    first = when
    for notes, beats in re.findall(r"([A-G][^:)]*)\)?:([\d.]+)", harmony):
        notes, end = notes.split(), when + float(beats)
        while when < end - 0.01:
            sign = signs[round((when - first) * 4) % len(signs)]
            if sign != ".":
                some = notes if sign in "xX" else [notes[int(sign) % len(notes)]]
                score.line(instrument, f"({' '.join(some)}):.25", when, strength * (0.7 if sign == "x" else 1), side)
            when += 0.25


def strike(score, instrument, notes, when, strength=0.6, side=0.0):
    """A line whose notes are hit and let go, as brass does in battle."""
    beats = 1.0
    for note, length in re.findall(r"([-A-G][#b]?\d?)(?::([\d.]+))?", notes):
        beats = float(length or beats)
        score.line(instrument, f"{note}:{beats - min(0.3, beats / 2)}", when, strength, side)
        when += beats


def drums(score, when, beats, strength, war="", toms="", snare=""):
    late = 0.08  # skins answer sooner than strings and lips
    for drum, signs, key, share, side in (
        (play.war_drum, war, "A1", 0.5, 0.0),
        (play.tom, toms, "D3", 1.0, 0.3),
        (play.snare, snare, "D3", 0.65, -0.2),
    ):
        if signs:
            figure(score, drum, signs, f"{key}:{beats}", when + late, strength * share, side)


def combat_waiting(score):
    line = score.line
    now_and_then = BLOWS + 16 * "."

    # The pulse never stops. Above it lies a chord of which one voice at a time moves.
    figure(score, play.heartbeat, "X...............", "D2:288", 0, 0.4)
    figure(score, play.bass, now_and_then, "D2:32", 0, 0.9)
    line(play.pad, "(D3 A3 F4):8 (D3 Bb3 F4):8 (D3 Bb3 G4):8 (E3 A3 C#4):8", 0, 0.42)
    line(play.harp, "-:12 A5:.75 A5 A5:.5 -:14 A5:.75 A5 A5:.5", 0, 0.35, -0.7)

    # The tune, half as fast: someone asks, someone else knows the answer.
    line(play.clarinet, slow(QUESTION[0]), 32, 0.34, -0.3)
    line(play.horn, slow(ANSWER[0] + HOME[0]), 64, 0.34, 0.3)
    line(play.pad, slow(CHORDS), 32, 0.25)
    figure(score, play.bass, BLOWS, slow(BASS), 32, 0.7)
    line(play.harp, "-:6 E5:.75 E5 E5:.5 -:14 A5:.75 A5 A5:.5", 64, 0.3, -0.7)

    # Two ships sound each other out. Nothing else moves.
    line(play.harp, "A5:.75 A5 A5:.5 -:14 G5:.75 G5 G5:.5", 96, 0.4, -0.7)
    line(play.glass, "-:8 D5:.75 D5 D5:.5 -:14 C#5:.75 C#5 C#5:.5", 96, 0.3, 0.7)
    line(play.tremolo, "(A4 D5):16 (G4 D5):8 (G4 C#5):8", 96, 0.12)
    figure(score, play.bass, now_and_then, "D2:8 C2:8 Bb1:8 A1:8", 96, 0.9)

    # Hope and fear, weighed against each other.
    line(play.cello, low(slow(HOPE[0])), 128, 0.38, -0.4)
    line(play.bassoon, low(slow(THREAT[0])), 144, 0.4, 0.4)
    line(play.cello, low(slow(MORE_HOPE[0])), 160, 0.4, -0.4)
    line(play.bassoon, low(slow(MORE_THREAT[0])), 176, 0.42, 0.4)
    line(play.pad, moved(slow(BALANCE_CHORDS), 12), 128, 0.25)
    figure(score, play.bass, "X...............", slow(BALANCE_BASS), 128, 0.7)

    # They load their guns.
    figure(score, play.bass, BLOWS, "D2:16 Bb1:8 A1:8", 192, 0.9)
    figure(score, play.bowed_short, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):8 (D3 F3):8 (E3 C#3):8", 192, 0.4, 0.3)
    line(play.pad, "(D3 A3 F4):8 (D3 Bb3 F4):8 (Bb2 F3 D4):8 (A2 G3 C#4):8", 192, 0.4)
    drums(score, 200, 24, 0.4, toms="............x.x.............x...")

    # From far away comes what they would fight for; then the answer, and they wait on.
    line(play.horn, "D4:3 A4:2 G4:1 E4:2 A4:8", 224, 0.32, -0.3)
    line(play.pad, "(D3 A3 F4):5 (C3 G3 E4):3 (F3 C4 F4):4 (E3 A3 C#4):4", 224, 0.3)
    line(play.cello, low(slow(ANSWER[0] + HOME[0])), 240, 0.38, 0.3)
    line(play.pad, moved(slow(ANSWER[2] + HOME[2]), 12), 240, 0.25)
    figure(score, play.bass, BLOWS, "D2:16" + slow(ANSWER[1]) + "D2:20", 224, 0.7)
    line(play.pad, "(D3 A3 F4):16", 272, 0.4)


def combat_fight(score):
    line = score.line

    # The pulse, and low strings that join it.
    drums(score, 0, 12, 1.2, war=BLOWS)
    drums(score, 12, 4, 1.2, war="X..x..x.X.....X.", toms="..........x.x.xx")
    figure(score, play.bass, BLOWS, "D2:16", 0, 0.9)
    figure(score, play.bowed_short, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):4 (Eb3 A3):4", 0, 0.7, 0.3)

    # Trombones ask and answer, close to the ground. Whenever they hold a note, the others move.
    strike(score, play.trombone, low(TUNE), 16, 0.7, -0.2)
    strike(score, play.horn, low(TUNE), 16, 0.35, 0.1)
    figure(score, play.bass, "X..x..x.X...x...", BASS, 16, 0.6)
    figure(score, play.bowed_short, "........0.1.2.1.", CHORDS, 16, 0.6, 0.4)
    drums(score, 16, 28, 0.8, war="X.......X.......", toms="..........x...x...........x.x.x.")
    drums(score, 44, 4, 0.8, war="X..X..X.X...X...", toms="........xxx.xxxx")

    # Blow and parry, from side to side.
    strike(score, play.horn, "D4:.75 A4 G#4:.5 A4:2 | -:4 | F4:.75 C5 B4:.5 C5:2 |", 48, 0.6, -0.5)
    strike(score, play.trombone, "-:4 | Eb3:.75 Bb3 A3:.5 Bb3:2 | -:4 | E3:.75 A3 G3:.5 C#4:2 |", 48, 0.7, 0.5)
    parry = "(D3 A3 D4):4 (Eb3 Bb3 Eb4):4 (F3 C4 F4):4 (E3 A3 C#4):4"
    figure(score, play.bowed_short, "0.1.2.1.", parry, 48, 0.45, 0.2)
    figure(score, play.bass, "X.......x.....x.", "D2:4 C2:4 Ab1:4 A1:4", 48, 0.65)
    drums(score, 48, 8, 0.8, war="X..x..x.....x...", toms="..........x...xx")
    drums(score, 56, 8, 0.8, war="X..x..x.X.......", snare="........x.x.xxxxX.x.xxxxXxxxXxxx")

    # The whole fleet: horns have the tune, violins float above it, the other strings run on under its long notes.
    score.note(play.cymbal, 0, 64, 4, 0.5)
    strike(score, play.horn, TUNE, 64, 0.65, -0.2)
    strike(score, play.trombone, low(TUNE), 64, 0.4, 0.2)
    line(play.strings, "A5:3 G5:1 | F5:2 E5 | F5 A5 | G5 E5 | F5 C5 | D5 A4 | Bb4 G4 | F4:4", 64, 0.25, 0.3)
    figure(score, play.bass, "X..x..x.X.x.X.xx", BASS, 64, 0.6)
    figure(score, play.bowed_short, "X..x..x.01210121X..x..x.02120212", CHORDS, 64, 0.45, 0.4)
    battery = {
        "war": "X..x..x.X.......X..x..x.X.....x.",
        "toms": "............x.x.........x.x.x.xx",
        "snare": "....x.......x.......x.......x.xx",
    }
    drums(score, 64, 32, 0.9, **battery)

    # In the balance. The drums hold their breath.
    line(play.strings, HOPE[0], 96, 0.5, -0.6)
    line(play.clarinet, HOPE[0], 96, 0.3, -0.5)
    line(play.trombone, low(THREAT[0]), 104, 0.5, 0.6)
    line(play.strings, MORE_HOPE[0], 112, 0.55, -0.6)
    line(play.horn, MORE_HOPE[0], 112, 0.3, -0.5)
    line(play.trombone, low(MORE_THREAT[0]), 120, 0.6, 0.6)
    line(play.pad, BALANCE_CHORDS, 96, 0.25)
    figure(score, play.bass, "X.......x.......", BALANCE_BASS, 96, 0.6)
    figure(score, play.bowed_short, "....1.2.....1.2.", BALANCE_CHORDS, 96, 0.4, 0.1)
    figure(score, play.heartbeat, "X...............", "D2:32", 96, 0.5)

    # Each side strikes higher than the other, until both break off.
    strike(score, play.trombone, "D3:.75 A3 G#3:.5 A3:2 | -:4 | Ab3:.75 Eb4 D4:.5 Eb4:2 |", 128, 0.65, 0.5)
    strike(score, play.horn, "-:4 | F3:.75 C4 B3:.5 C4:2 | -:4 | B3:.75 F#4 F4:.5 F#4:2 |", 128, 0.65, -0.5)
    strike(score, play.horn, "D4:.75 A4 G#4:.5 F4:.75 C5 B4:.5 | A4:.75 E5 Eb5:.5 E5:2 |", 144, 0.7, -0.2)
    strike(score, play.horn, "F5:.75 E5 D5:.5 C#5:.75 Bb4 A4:.5 | G#4:2", 152, 0.75, -0.2)
    chase = """(D3 F3 A3):4 | (F3 Ab3 C4):4 | (Ab3 B3 Eb4):4 | (B3 D4 F#4):4 |
        (A3 D4 F4):2 (A3 C4 F4):2 | (A3 C#4 E4):4 | (Bb3 D4 F4):2 (A3 C#4 E4):2 | (G#3 B3 D4 F4):2"""
    figure(score, play.bowed_short, "XxxXxxXx", chase, 128, 0.19, 0.1)
    figure(score, play.bass, "X..x..x.", "D2:4 F2:4 Ab2:4 B2:4 A1:12 G#1:2", 128, 0.65)
    drums(score, 128, 16, 0.8, war="X..x..x.X.......", toms="............x.x...........x.x.xx")
    drums(score, 144, 12, 0.9, war="X..x..x.", snare="x...x...x...x...x.x.x.x.x.x.x.x.X.xxX.xxXxxxXxxx")
    drums(score, 156, 0.25, 1.4, war="X", toms="X")

    # Silence. From far away comes what they fight for.
    line(play.horn, "D4:3 A4:2 G4:1 E4:2 A4:7", 160, 0.5, -0.3)
    line(play.pad, "(D3 A3 F4):5 (C3 G3 E4):3 (F3 C4 F4):4 (A2 E3 C#4):4", 160, 0.25)
    figure(score, play.heartbeat, "X.......", "D2:16", 160, 0.4)

    # They gather: hope has the drums on its side now.
    line(play.strings, low(HOPE[0] + MORE_HOPE[0]), 176, 0.55, -0.3)
    line(play.horn, low(MORE_HOPE[0]), 184, 0.4, 0.2)
    line(play.horn, "A4:1.5 B4:.5 C#5:1 E5 | D5 C#5 B4:2 |", 192, 0.6, -0.2)
    strike(score, play.horn, "A4:.75 A4 G#4:.5 A4:2 | A4:.75 A4 B4:.5 C#5:2 |", 200, 0.75, -0.2)
    gather = """(F3 A3 C4):4 | (G3 Bb3 D4):2 (G3 C4 E4):2 | (G3 Bb3 D4):4 | (A3 C4 F4):4 |
        (A3 C#4 E4):4 | (G#3 B3 E4):4 | (A3 D4 F4):4 | (A3 C#4 G4):4 |"""
    figure(score, play.bowed_short, "0.1.2.1.", gather, 176, 0.5, 0.3)
    figure(score, play.bass, BLOWS, "F2:4 Bb2:2 C3:2 Bb2:4 A2:4 | A2:4 G#2:4 D2:4 A1:4", 176, 0.65)
    drums(score, 176, 16, 0.7, war=BLOWS)
    drums(score, 192, 8, 0.8, war="X..x..x.X.......", toms="............x.x.", snare="x...x...x...x...x.x.x.x.x.x.x.x.")
    drums(score, 200, 8, 0.9, war="X..X..X.X...X...", toms="............xxxx", snare="X.xxX.xxX.xxX.xxXxxxXxxxXxxxXxxx")

    # The decision. But the answer doesn't come home.
    tune, bass, chords = together(BRIGHTER, ANSWER, AWAY)
    score.note(play.cymbal, 0, 208, 4, 0.7)
    strike(score, play.brass, tune, 208, 0.55, -0.2)
    strike(score, play.horn, tune, 208, 0.5, 0.2)
    strike(score, play.trombone, low(tune), 208, 0.4, -0.4)
    strike(score, play.strings, moved(tune, 12) + "D6:3", 208, 0.3, 0.1)
    figure(score, play.bass, "X.xxX.x.X.x.X.xx", bass, 208, 0.65)
    figure(score, play.bowed_short, "X..X..X.XxxxXxxx", chords, 208, 0.28, 0.4)
    drums(score, 208, 32, 1.1, **battery)

    # It does so now that the smoke has settled. The pulse goes on: the next wave will come.
    tune, bass, chords = together(ANSWER, HOME)
    line(play.horn, tune, 240, 0.6, -0.2)
    line(play.pad, chords, 240, 0.25)
    figure(score, play.bass, BLOWS, bass + "D2:28", 240, 0.7)
    drums(score, 240, 44, 0.8, war=BLOWS)
    strike(score, play.trombone, "D3:.75 A3 G#3:.5 A3:6 | D3:.75 A3 G#3:.5 F3:6", 256, 0.5, 0.4)
    figure(score, play.bowed_short, "..0...0...0.1.0.", "(D3 A3):8 (D3 Bb3):8 (D3 A3):12", 256, 0.5, 0.3)
    line(play.pad, "(D3 A3 D4):8 (Bb2 F3 D4):8 (D3 A3 D4 F4):16", 256, 0.3)

    score.rise(
        *((0, 1), (16, 0.8), (48, 0.8), (62, 1), (94, 1), (98, 0.8), (126, 0.8)),
        *((157, 1.2), (160, 1), (206, 1), (208, 1.2), (238, 1.2), (242, 1)),
    )


def march(score):
    line = score.line
    steps, between = "X.......x.......", "....x.......x..."
    cadence = "X...x.x.X...x.xxX...x.x.X.xxX.x.X...x.x.X...x.xxX.xxX.xxX.x.X..."

    # They come over the hill.
    drums(score, 0, 16, 1.0, snare=cadence)
    figure(score, play.bass, steps, "D2:2 A1:2 D2:2 A1:2 D2:2 A1:2 D2:2 A1:2", 0, 0.7)
    strike(score, play.trombone, "-:8 D3:.75 D3 D3:.5 D3:2 | D3:.75 D3 D3:.5 A2:2", 0, 0.35, 0.3)

    # The tune, low and in step.
    strike(score, play.trombone, low(TUNE), 16, 0.5, 0.2)
    strike(score, play.horn, low(TUNE), 16, 0.4, -0.2)
    figure(score, play.bass, steps, BASS, 16, 0.7)
    figure(score, play.bowed_short, between, CHORDS, 16, 0.6, -0.3)
    drums(score, 16, 32, 0.8, war=steps, snare=cadence)

    # Calls from both wings.
    strike(score, play.bugle, "A4:.75 A4 A4:.5 D5:2 | -:4 | A4:.75 A4 A4:.5 F5:2 | E5:.75 E5 D5:.5 C#5:2", 48, 0.5, 0.6)
    strike(score, play.horn, "-:4 | F4:.75 F4 F4:.5 Bb4:2 | -:4 | G4:.75 G4 F4:.5 E4:2", 48, 0.6, -0.6)
    figure(score, play.bowed_short, "X.......x.x.x.x.", "(D3 F3 A3):4 (D3 F3 Bb3):4 (D3 F3 A3):4 (E3 G3 A3):4", 48, 0.4)
    figure(score, play.bass, steps, "D2:4 Bb1:4 D2:4 A1:4", 48, 0.7)
    drums(score, 48, 16, 0.8, war=steps, toms="........x.x.x.x.", snare="X.xxX.xxX.......")

    # At the double, with flags.
    score.note(play.cymbal, 0, 64, 4, 0.6)
    strike(score, play.bugle, TUNE, 64, 0.6, 0.2)
    strike(score, play.horn, TUNE, 64, 0.55, -0.2)
    line(play.flute, "A5:3 G5:1 | F5:2 E5 | F5 A5 | G5 E5 |", 64, 0.22, 0.5)
    line(play.flute, "F5:.5 G5 A5 Bb5 C6:2 | D5:.5 E5 F5 G5 A5:2 | Bb5 G5 | F5:4", 80, 0.25, 0.5)
    line(play.trombone, "D3:3 C3:1 | D3:2 E3 | F3 A3 | G3 E3 | F3 C4 | Bb3 A3 | G3 E3 | D3:4", 64, 0.25, 0.4)
    figure(score, play.bass, "X...x...X...x...", BASS, 64, 0.7)
    figure(score, play.bowed_short, "X..X..X...x.x.x.", CHORDS, 64, 0.45, -0.4)
    drums(score, 64, 32, 1.0, war="X.......X...X...", toms="..............x...............xx", snare=cadence)

    # What they sing in the evening.
    song, bass, chords = together(HOPE, MORE_HOPE, SETTLED)
    line(play.horn, song, 96, 0.5, -0.3)
    line(play.cello, low(song), 96, 0.35, 0.3)
    line(play.strings, chords, 96, 0.16)
    figure(score, play.bass, steps, bass, 96, 0.6)
    drums(score, 96, 32, 0.4, snare="X...........x.x.")
    line(play.strings, moved(song, 12), 128, 0.4, 0.2)
    line(play.trumpet, song, 128, 0.4, -0.2)
    line(play.choir, chords, 128, 0.25)
    line(play.trombone, "-:6 F3:1 E3 | D3:2 Bb3 | C4 F3 | -:6 G3:1 A3 | Bb3:2 G3 | C3 F3", 128, 0.45, 0.4)
    figure(score, play.bass, steps, bass, 128, 0.7)
    drums(score, 128, 32, 0.6, war="X...............", snare="X...x.x.X...x.xx")

    # An ambush: blow and parry, ever closer, and a last shot.
    strike(score, play.trombone, "D3:.75 A3 G#3:.5 A3:2 | -:4 | F3:.75 C4 B3:.5 C4:2 | -:4 |", 160, 0.75, 0.5)
    strike(score, play.bugle, "-:4 | D5:.75 C5 Bb4:.5 A4:2 | -:4 | F5:.75 Eb5 D5:.5 C5:2 |", 160, 0.55, -0.5)
    strike(score, play.trombone, "Ab3:.75 Eb4 D4:.5 -:2 | A3:.75 E4 D#4:.5 -:2 |", 176, 0.8, 0.5)
    strike(score, play.bugle, "-:2 Ab5:.75 Gb5 Eb5:.5 | -:2 A5:.75 G5 E5:.5 |", 176, 0.55, -0.5)
    strike(score, play.brass, "C#5:.75 C#5 C#5:.5 E5:.75 E5 F5:.5 | E5:1", 184, 0.7)
    ambush = "(D3 F3 A3):4 (D3 F3 Bb3):4 (F3 Ab3 C4):4 (F3 A3 C4):4 (Ab3 C4 Eb4):4 (A3 C#4 E4):9"
    figure(score, play.bowed_short, "XxxXxxXx", ambush, 160, 0.2, 0.1)
    figure(score, play.bass, "X..x..x.", "D2:4 Bb1:4 F2:8 Ab2:4 A1:9", 160, 0.7)
    drums(score, 160, 16, 0.8, war="X..x..x.X.......", toms="............x.xx")
    drums(score, 176, 12, 0.9, war="X..x..x.", snare="x.x.x.x.x.x.x.x.X.xxX.xxX.xxX.xxXxxxXxxxXxxxXxxx")
    drums(score, 188, 0.25, 1.4, war="X", toms="X", snare="X")

    # They storm.
    tune, bass, chords = together(BRIGHTER, ANSWER, AWAY)
    score.note(play.cymbal, 0, 192, 4, 0.9)
    strike(score, play.brass, tune, 192, 0.6, -0.1)
    strike(score, play.bugle, tune, 192, 0.45, 0.3)
    strike(score, play.trombone, low(tune), 192, 0.45, 0.4)
    strike(score, play.strings, moved(tune, 12), 192, 0.3, -0.4)
    figure(score, play.bass, "X.x.x.x.X.x.x.xx", bass, 192, 0.7)
    figure(score, play.bowed_short, "X..X..X.XxxxXxxx", chords, 192, 0.28, 0.4)
    drums(score, 192, 32, 1.1, war="X..x..x.X...X...", toms="..........x.................xxxx", snare=cadence)

    # The song of the evening, on the enemy's wall.
    song, bass, chords = (moved(part, -3) for part in together(HOPE, MORE_HOPE, SETTLED))
    score.note(play.cymbal, 0, 224, 4, 0.9)
    line(play.brass, song, 224, 0.6, -0.1)
    line(play.horn, song, 224, 0.5, 0.3)
    line(play.strings, moved(song, 12), 224, 0.4, -0.4)
    line(play.choir, chords, 224, 0.3)
    line(play.trombone, chords, 224, 0.12, 0.4)
    figure(score, play.bass, "X...x...X...x.x.", bass, 224, 0.7)
    drums(score, 224, 32, 1.0, war="X.......X...X...", snare=cadence)

    # And what they all fight for.
    line(play.trumpet, "D5:1.5 A5:1 G5:.5 E5:1 A5:4", 256, 0.6, 0.1)
    last = "(D3 A3 D4 F#4):2.5 (E3 A3 C#4):1.5 (Bb2 F3 D4):2 (C3 G3 E4):2 (D3 A3 D4 F#4):11"
    line(play.brass, last, 256, 0.22)
    line(play.strings, moved(last, 12), 256, 0.18)
    figure(score, play.bass, "X..x..x.", "D2:2.5 A1:1.5 Bb1:2 C2:2 D2:4", 256, 0.7)
    drums(score, 256, 8, 1.0, war="X..x..x.", toms="................xxxxxxxxxxxxxxxx", snare="X..x..x.")
    drums(score, 264, 4, 1.0, war=BLOWS, snare=BLOWS)
    score.note(play.cymbal, 0, 264, 4, 0.9)
    score.rise(
        *((0, 1.2), (16, 0.75), (64, 0.9), (94, 1), (98, 0.8), (160, 0.9), (188, 1)),
        *((192, 1.15), (222, 1.15), (225, 0.95), (256, 1.3)),
    )
