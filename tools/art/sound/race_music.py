"""The eleven races' themes, heard softly in every talk with them, and the music of the films that show them.
Each bends the motif in its people's own way, with a scale, a beat and instruments that nobody else has."""

from collections.abc import Callable
from dataclasses import dataclass

from sound import instruments as play
from sound.score import Score, accompany, moved
from sound.synth import RATE


def hold(score, instrument, numbers, chords, when, strength, beats=4):
    """The chords' notes, such as "234" for the upper three, each from its own place on the stage."""
    for index, number in enumerate(numbers):
        side = 1.2 * index / (len(numbers) - 1) - 0.6
        score.line(instrument, accompany(f"{{{number}}}:{beats}", chords), when, strength, side)


def share(score, players, notes, when, strength):
    """A tune of which each player, (instrument, side), has one note in turn."""
    beats = "1"
    for index, note in enumerate(notes.replace("|", " ").split()):
        name, _, length = note.partition(":")
        beats = length or beats
        instrument, side = players[index % len(players)]
        when = score.line(instrument, f"{name}:{beats}", when, strength, side)


def ruzoruv(score):
    """Roots in warm mud. Marimbas think together, a note each, and pause; a wooden flute says what they found."""
    thoughts = """
        F2:.75 C3 A3:.5 C4 G4:1.5 -:4      | D2:.75 A2 F3:.5 C4 E4:1.5 -:4                       |
        Bb2:.75 F3 A3:.5 D4 F4 A4:1 -:4    | C2:.75 G2 Bb3:.5 F4 E4:1.5 -:1 G3:.5 C4 E4:1 -:1    |
        A2:.75 F3 C4:.5 F4 G4:1.5 -:4      | Bb2:.75 F3 D4:.5 F4 G4:1.5 -:1 D3:.5 F3 Bb3:1 -:1   |
        G2:.75 D3 Bb3:.5 D4 F4:1.5 C3:.75 G3 Bb3:.5 D4 E4:1.5  | Db2:1.5 Ab2 F3:1 C4 Ab3:2 -:1   |
        Bb2:1.5 F3 Ab3:1 Db4 C4 Ab3:2      | C2:.75 G2 F3:.5 Bb3 D4:1.5 -:1 F3:.5 G3 Bb3 D4 -:1  |
        C2:.75 A2 F3:.5 C4 F4:1.5 C3:.75 G3 Bb3:.5 D4 E4:1.5"""
    found = """
        -:4 C5:1.5 A4:.5 G4:1.5 -:.5       | -:4 D5:1.5 C5:.5 A4:1.5 -:.5                        |
        -:4 F5!:1.5 E5:.5 D5:1 C5:.5 A4    | G4:3 -:5                                            |
        -:4 C5:1.5 A4:.5 F5:.15 G5 F5:1.2 E5:.5 | D5:2 -:2 G5!:1.5 F5:.5 D5:1 C5                 |
        Bb4:1.5 A4:.5 G4:1.5 -:.5 E4:1 G4:.5 Bb4 A4:1 G4   | Ab4:4 -:4                           |
        -:2 Db5:1.5 C5:.5 Ab4:1 F4:2 -:1   | -:4 G4:1 C5:1.5 Bb4:.5 G4:1                         |
        A4:3 -:1 C5:1.5 Bb4:.5 G4:1.5"""
    together = """F3 A3 C4 G4 8 | D3 A3 C4 F4 8 | Bb2 F3 A3 D4 8 | C3 G3 Bb3 F4 6 | C3 G3 Bb3 E4 2 |
        A2 F3 C4 G4 8 | Bb2 F3 D4 G4 8 | G2 F3 Bb3 D4 4 | C3 E3 Bb3 D4 4 | Db3 F3 Ab3 C4 8 |
        Bb2 F3 Ab3 Db4 8 | C3 F3 Bb3 D4 8 | C3 F3 A3 C4 4 | C3 E3 Bb3 C4 4"""
    share(score, ((play.marimba, -0.6), (play.marimba, 0.5), (play.marimba, 0.0)), thoughts, 0, 0.6)
    score.line(play.recorder, found, 0, 0.38, 0.15)
    hold(score, play.hum, "0123", together, 0, 0.2, "{4}")
    hold(score, play.shimmer, "23", moved(together, 12), 0, 0.14, "{4}")
    score.drum(play.shaker, "........x.x...x." + "..........x.x...", 0, 88, 0.5, 0.6)  # reeds
    for when, drops in ((6, "C5:.5 F5"), (30, "G5:.5 C5 Bb5"), (58, "C5:1 Ab4 F5"), (70, "F4:.5 Db5"), (86, "G5 C6")):
        score.line(play.drop, drops, when, 0.12, -0.5)


def devudo(score):
    """All found and mended: a beat that limps, and a tune of which each plucked string has only some notes."""
    find = "D5!:.5 A4 G4 E4 A4:1.5 | D5!:.5 A4 G4 E4 C5:1 B4:.5 | B4!:.5 D5 B4 G4 D5:1 B4:.5 | C5!:.5 A4 G4 E4 A4:1.5 |"
    again = "D5!:.5 A4 G4 E4 A4:1 C5:.5 | D5 F5! D5 A4 C5:1 B4:.5 | B4 D5 G5! D5 B4:1 G4:.5 | A4 C5 E5! C5 A4:1.5 |"
    mend = "F5!:.5 C5 A4 F4 C5:1.5 | E5!:.5 C5 G4 E4 G4:1 C5:.5 | D5! B4 A4 G4 B4:1 D5:.5 | C#5! A4 G4 E4 A4:1.5 |"
    box = """F5:2 D5:1.5 | C5:2 A4:1.5 | Bb4:2 D5:1.5 | A4:3.5 |
        G5!:2 Eb5:1.5 | F5:2 D5:1.5 | E5:1 D5 C5:1.5 | C#5:2 E5:1.5"""
    looks = "A4:.5 C#5 E5 G4 A4:1.5 | -:3.5 | A4:.5 C#5 E5 G4 Bb4:1.5 | -:2 A4:.5 G4 E4 |"
    stuck = "D5:.5 A4 G4 E4 -:1.5 | -:3.5 | D5:.5 A4 G4 E4 -:1.5 | -:2 A4:.5 A4 A4 |"
    tools = (play.banjo, -0.4), (play.pizzicato, 0.5), (play.plucked, 0.1)
    share(score, tools, find + mend, 0, 0.5)
    share(score, tools[::-1], again + mend, 28, 0.5)
    score.line(play.music_box, box, 56, 0.42, 0.2)
    share(score, tools, looks, 84, 0.4)
    share(score, tools[1:] + tools[:1], find + mend, 98, 0.5)
    share(score, tools, stuck + mend + mend, 126, 0.5)

    finding = "D2 A2 F3 A3 D4 | D2 A2 F3 B3 D4 | G2 D3 G3 B3 D4 | A2 E3 G3 C4 E4 |"
    mending = "F2 C3 F3 A3 C4 | C3 G2 E3 G3 C4 | G2 D3 G3 B3 D4 | A2 E3 G3 C#4 E4"
    dreaming = """Bb2 F2 D3 F3 Bb3 | F2 C3 F3 A3 C4 | G2 D3 G3 Bb3 D4 | D3 A2 F3 A3 D4 |
        Eb3 Bb2 G3 Bb3 Eb4 | Bb2 F2 D3 F3 Bb3 | C3 G2 E3 G3 C4 | A2 E3 G3 C#4 E4"""
    waiting = " | A2 E2 G3 C#4 E4" * 4
    walk = "{0}!:.75 -:.25 {1}:.75 -:.25 {0}:1 {1}:.5, {0}!:.75 -:.25 {1}:.75 -:.25 {2}:1 {1}:.5"
    strum = "-:.5 ({2} {3} {4}) - ({2} {3} {4}) - ({2} {3} {4}) -"
    whole = finding + mending
    for when, chords in ((0, whole), (28, whole), (98, whole), (140, mending), (154, mending)):
        score.line(play.tuba, accompany(walk, chords), when, 0.36)
        score.line(play.muted_guitar, accompany(strum, chords), when, 0.3 if when else 0.2, -0.2)
    score.line(play.tuba, accompany("{0}:2 {1}:1.5", dreaming + waiting), 56, 0.3)
    hold(score, play.pad, "234", dreaming + waiting, 56, 0.2, 3.5)
    for first, last in ((0, 56), (98, 126), (140, 168)):
        score.drum(play.clang, "x...x..x.x..x.", first, last, 0.4)
        score.drum(play.cowbell, "....x.....x.xx", first + 14, last, 0.5, 0.5)
    score.drum(play.triangle, "x......x...x..", 56, 98, 0.5, -0.5)
    score.drum(play.wood, "x.x.x..", 84, 140, 0.5, -0.5)
    for when in (129.5, 136.5):  # a hammer helps
        score.drum(play.clang, "x.x.x..", when, when + 3.5, 0.6, 0.3)


def duduvo(score):
    """A smile before the bargain and a wider one after it: the harpsichord's phrases end in leaps that grow."""
    offer = """G4:.5 D5:1 C5:.25 D5 C5:.5 Bb4 A4:1 | F#4:1 D5!:2 -:1 |
        G4:.5 Eb5:1 D5:.25 Eb5 D5:.5 C5 Bb4:1 | F4:1 F5!:2 -:1 |"""
    praise = """D5:.5 F5:1 Eb5:.25 F5 Eb5:.5 D5 C5:1 | Eb5:1 G5:1.5 F5:.5 Eb5:1 |
        D5:.5 C5 A4 F#4 A4:1 C5 | Bb4:1 G4:2 -:1"""
    deal = """D5:.5 F5:1 Eb5:.25 F5 G5:.5 F5 D5:1 | Eb5:1 Bb5:1.5 A5:.5 G5:1 |
        F#5:.5 G5 A5 F#5 D5:1 C5 | Bb4:1 G5!:2 -:1 |"""
    bows = "-:2 F#4:1 D5 | -:2 F#4:1 F#5 | -:2 F#4:1 A5 | -:1 A5:.5 F#5 D5 C5 A4 F#4"
    thinks = """Bb4:2 G4:1 Eb5 | D5:3 Bb4:1 | C5:2 Bb4:.5 C5 Eb5:1 | A4:3 C5:1 |
        D5:2 F5!:1 D5 | Bb4:3 D5:1 | C5:1.5 Bb4:.5 A4:1 G4 | F#4:3"""
    score.line(play.harpsichord, offer + praise, 0, 0.6, 0.1)
    score.line(play.violins, thinks, 32, 0.36, -0.2)
    score.line(play.harpsichord, offer + deal + bows, 64, 0.6, 0.1)

    offered = """G2 D3 Bb3 D4 | F#2 D3 A3 C4 | Eb2 C3 G3 C4 | F2 C3 A3 Eb4 |
        Bb2 F3 Bb3 D4 | C3 G2 G3 C4 | D3 A2 F#3 C4 | G2 D3 G3 Bb3 |"""
    thought = """Eb2 Bb2 G3 Bb3 | D3 Bb2 F3 Bb3 | C3 G2 Eb3 Bb3 | F2 C3 A3 Eb4 |
        Bb2 F3 D4 F4 | G2 D3 Bb3 D4 | A2 Eb3 C4 G4 | D3 A2 A3 C4 |"""
    bowed = "D3 A2 F#3 C4 | F#2 D3 A3 C4 | A2 D3 F#3 C4 | D3 A2 A3 C4"
    score.line(play.plucked_bass, accompany("{0}:1.5 {1}:.5 {2}:1 {1}", offered + thought + offered + bowed), 0, 0.5)
    hold(score, play.strings, "23", offered + thought + offered + bowed, 0, 0.2)
    score.line(play.harpsichord, accompany("-:.5 {2} {3} {2} - {2} {3} {2}", thought), 32, 0.3, 0.3)
    score.drum(play.shaker, "x..xx.x.", 8, 96, 0.9, 0.4)
    for when, coins in ((6, "D6:.25 F#6:1"), (14, "F6:.25 A6:1"), (30, "G6:.25 Bb6:1"), (94, "G6:.25 Bb6 D7:1")):
        score.line(play.glockenspiel, coins, when, 0.14, 0.6)


def harkan(score):
    """The host speaks, deep and slow, to the beat of his heart; the guest whispers each word after him, then leads."""
    host = """-:1 D3:1.5 A3!:1 Ab3:.5 | Eb3:1 D3:2 -:1 | -:1 Db3:1.5 Bb3!:1 A3:.5 | F3:1 E3:2 -:1 |
        -:1 D3:1 F3:.5 A3:1 C4:.5 | Db4!:2 Bb3:1 F3 | C#4:1.5 A3:1 F#3:.5 C#3:1 | D3:3"""
    guest = """F4:1.5 Bb4!:1 A4:.5 F4:1 | Db4:3 -:1 | F#4:1.5 C#5!:1 B4:.5 A4:1 | F#4:3 -:1 |
        A4:1.5 D5!:1 Db5:.5 Bb4:1 | A4:1 F4:2 -:1 | Bb4:1.5 A4:.5 G4:1 E4 | D4:3"""
    score.line(play.clarinet, host, 0, 0.55, -0.15)
    score.line(play.singing_glass, moved(host, 24), 1, 0.14, 0.6)
    score.line(play.singing_glass, guest, 32, 0.32, 0.5)
    score.line(play.clarinet, moved(guest, -12), 33, 0.48, -0.15)
    asleep = """D2 D3 F3 A3 | D2 A2 F3 A3 | Bb2 Db3 F3 Bb3 | A2 C#3 E3 A3 |
        D2 D3 F3 A3 | Bb2 Db3 F3 Bb3 | F#2 C#3 F#3 A3 | D2 D3 F3 A3"""
    awake = """Bb2 Db3 F3 Bb3 | Bb2 Db3 F3 Bb3 | F#2 C#3 F#3 A3 | F#2 C#3 F#3 A3 |
        D2 D3 F3 A3 | D2 D3 F3 A3 | G2 D3 G3 Bb3 | D2 D3 A3 D4"""
    score.line(play.cellos, accompany("{0}:4", asleep + " | " + awake), 0, 0.2)
    hold(score, play.hum, "123", asleep + " | " + awake, 0, 0.22)
    hold(score, play.tremolo, "23", moved(awake, 24), 32, 0.06)
    score.drum(play.heartbeat, "x...", 0, 30, 0.7)
    score.drum(play.heartbeat, "x.", 30, 54, 0.75)
    score.drum(play.heartbeat, "x...", 54, 64, 0.7)


def human(score):
    """Young and curious: the horn asks, the trumpet answers, and the answer is another question."""
    asks = "D4:1.5 A4:1 G4:.5 E4:1 | A4:3 -:1 | G4:1.5 D5!:1 C#5:.5 A4:1 | B4:3 -:1 |"
    answers = "F#5:1.5 E5:.5 D5:1 A4 | B4:1.5 C#5:.5 D5:2 | E5:1 D5:.5 B4 G4:1 A4 | A4:3 -:1"
    concludes = "F#5:1.5 E5:.5 D5:1 A4 | B4:1.5 C#5:.5 D5:2 | E5:1.5 F#5:.5 G5!:1 B4 | A4:3 -:1"
    wonders = """F#4:1 B4 C#5 D5 | C#5:3 A4:1 | B4:1 D5 E5 F#5 | F#5:1.5 E5:.5 D5:2 |
        G5!:1.5 F#5:.5 E5:1 B4 | D5:1.5 C#5:.5 B4:2 | C5:1.5 E5!:1 D5:.5 G4:1 | A4:3 -:1"""
    score.line(play.horn, asks, 0, 0.46, -0.2)
    score.line(play.trumpet, answers, 16, 0.32, 0.2)
    score.line(play.violins, wonders, 32, 0.44, -0.2)
    score.line(play.horn, asks, 64, 0.46, -0.2)
    score.line(play.violins, "F#5:3 E5:1 | D5:4 | B4:3 C#5:1 | D5:2 E5", 64, 0.22, 0.3)
    score.line(play.trumpet, concludes, 80, 0.32, 0.2)
    steady = """D2 D3 F#3 A3 D4 | B2 D3 F#3 B3 D4 | G2 D3 G3 B3 D4 | E2 E3 G3 B3 E4 |
        F#2 D3 A3 D4 F#4 | G2 D3 G3 B3 D4 | E2 B2 G3 B3 E4 | A2 E3 A3 C#4 E4"""
    wandering = """B2 F#3 B3 D4 F#4 | F#2 C#3 A3 C#4 F#4 | G2 D3 G3 B3 D4 | F#2 D3 A3 D4 F#4 |
        E2 B2 G3 B3 E4 | D2 B2 F#3 B3 D4 | C3 G3 C4 E4 G4 | A2 E3 A3 C#4 E4"""
    hold(score, play.pad, "234", " | ".join((steady, wandering, steady)), 0, 0.28)
    score.line(play.cellos, accompany("{0}:4", steady), 0, 0.26)
    score.line(play.piano, accompany("-:1 {2}:.5 {3} {4}:2, -:1 {3}:.5 {2} {3}:2", steady), 0, 0.16, 0.2)
    score.line(play.piano, accompany("{0}:1 {2}:.5 {3} {4}:1 {3}", wandering), 32, 0.32, 0.2)
    score.line(play.cellos, accompany("{0}:2 {1}", steady), 64, 0.30)
    score.line(play.piano, accompany("-:.5 {2} {3} {4} -:.5 {2} {3} {4}", steady), 64, 0.2, 0.2)


def kamzak(score):
    """Everybody in his place: five equal notes and five equal strokes, row after row, all men in unison."""
    stand = "D3:1 A3 G3 E3 A3:3 -:1 | D3:1 A3 G3 E3 D3:3 -:1 | F3:1 C4 Bb3 G3 C4:3 -:1 | A3:1 G3 F3 E3 D3:3 -:1 |"
    march = "G3:1 D4 C4 A3 D4:3 -:1 | G3:1 D4 C4 A3 G3:3 -:1 | Bb3:1 F4 Eb4 C4 F4:3 -:1 | E4:1 D4 C#4 B3 A3:3 -:1 |"
    report = "-:8 | G3:1 G3 G3 G3 G3:3 -:1 | -:8 | A3:1 A3 A3 A3 A3:3 -:1 |"
    officer = "D4:1 F4 E4 C4 D4:3 -:1 | -:8 | F4:1 A4 G4 E4 F4:3"
    score.line(play.men, stand + march + report + stand, 0, 0.5)
    score.line(play.trombones, stand + march + report + stand, 0, 0.2, 0.3)
    score.line(play.men, moved(march, -5), 32, 0.25, -0.4)
    score.line(play.far_horn, officer, 64, 0.32, -0.4)
    score.line(play.violins, "D5:12 F5:4 | E5:12 C#5:4 | D5:8 | F5:4 D5 | G5:4 E5 | F5:4 D5", 64, 0.12, 0.4)
    grounds = """D2 D3 | D2 D3 | F2 F3 | D2 D3 | G2 G3 | G2 G3 | Bb2 Bb3 | A2 A3 |
        D2 D3 | G2 G3 | F2 F3 | A2 A3 | D2 D3 | D2 D3 | F2 F3 | D2 D3"""
    steps = "{0}:.5 {0} {0} {0} {0} {0} {0} {0} {0} {0} {1} {0} {0} {0} {1} {0}"
    score.line(play.bass, accompany(steps, grounds), 0, 0.28)
    score.drum(play.snare, "X.X.X.X.X.......", 0, 128, 0.5, 0.1)
    score.drum(play.snare, "..........x.xxx." + "..........x.xxxx", 16, 112, 0.32, 0.1)


def rezidiv(score):
    """A knot of three loops, of three, five and six beats, which meet when it closes. It turns through three keys."""
    turns = (
        (0, "E5:3 B5:2 A#5:1 F#5:2 B5:6 -:1 | C#6:3 B5:1 G#5:2 F#5:6"),
        (-4, "G5:3 F#5:2 E5:1 B5:2 A5:6 -:1 | G5:3 E5:1 F#5:2 D5:6"),
        (4, "Ab4:3 Eb5:2 D5:1 Bb4:2 Eb5:6 -:1 | F5:3 G5:1 Eb5:2 Bb4:6"),
    )
    for when, (steps, tune) in zip((0, 30, 60), turns):
        score.line(play.celesta, moved("B5:.5 F#6 -:2 ", steps) * 10, when, 0.3, -0.6)
        score.line(play.music_box, moved("G#5:1 D#6:.5 -:3.5 ", steps) * 6, when, 0.3, 0.6)
        score.line(play.crystal, moved("E5:.5 B5 A#5 -:4.5 ", steps) * 5, when, 0.3)
        score.line(play.singing_glass, tune, when, 0.44)
        hold(score, play.pad, "012", moved("E3 B3 G#4 | C#3 B3 F#4", steps), when, 0.36, 15)
        hold(score, play.shimmer, "01", moved("E4 B4 | C#4 F#4", steps), when, 0.25, 15)


def vudaziz(score):
    """Clans round a fire: great drums that count three, three, two, two, two, and horns that call over them."""
    call = "A3:3 D4:5 F4:2 G4 | A4!:8 -:4 | C5!:3 A4:5 G4:2 F4 | G4:8 -:4 |"
    vow = "F4:3 G4 A4!:2 G4 F4 | D4:3 C4 F4:6 | G4!:3 F4 Eb4:2 F4 Eb4 | D4:9 -:3 |"
    elders = "D3:3 F3 G3:6 | A3:3 G3 F3:6 | Eb3:3 F3 G3:6 | A3:3 G3 A3:6"
    for when in (0, 96, 240):
        score.line(play.horn, call + vow, when, 0.42, -0.2)
    score.line(play.far_horn, call, 108, 0.2, 0.7)  # from the next hill
    score.line(play.far_horn, moved(call + vow, -5), 240, 0.2, 0.4)
    score.line(play.trombones, elders, 192, 0.55, 0.3)
    oath = "D2 A2 D3 | D2 A2 D3 | F2 C3 F3 | C3 G2 C3 | F2 C3 F3 | Bb2 F2 Bb2 | Eb2 Bb2 Eb3 | D2 A2 D3"
    council = "D2 A2 D3 | F2 C3 F3 | Eb2 Bb2 Eb3 | A2 E2 A2"
    score.line(play.bass, accompany("{0}!:3 {0} {0}:2 {1} {2}", " | ".join((oath, oath, council, oath))), 0, 0.3)
    for when in (96, 240):
        score.line(play.trombones, accompany("({0} {1} {2}):8 -:4", oath), when, 0.14, 0.3)
    for drum, strength in ((play.war_drum, 0.33), (play.deep_tom, 0.40)):
        score.drum(drum, "X..x..X.x.x." * 3 + "X..x..X.xxx.", 0, 336, strength, -0.1, every=1)
    score.drum(play.sticks, "............" + "..x..x.x.x.x", 0, 336, 0.5, 0.4, every=1)
    score.drum(play.clang, "." * 20 + "x.x.", 96, 336, 0.5, 0.6, every=1)  # blades


def lezgoon(score):
    """They hear what others think: the voices hum each phrase before the harp has said it."""
    thought = """G4:2 E5:1 | D5:3 | -:6 | A4:2 G5:1 | E5:3 | -:6 | C5:2 B4:1 | G4:3 | A4:1 B4 C5 | D5:3 |
        C5:2 G5:1 | Eb5:3 | -:6 | C5:2 Ab4:1 | G4:3 | -:6 | E5:2 D5:1 | G4:3"""
    said = """-:6 | G5:2 E6:1 | D6:3 | -:6 | A5:2 G6:1 | E6:3 | E5:2 D5:1 | B4:3 | C5:1 D5 E5 | G5:3 |
        -:6 | C6:2 G6:1 | Eb6:3 | -:6 | C6:2 A5:1 | G5:3 | -:6 | E6:2 D6:1 | G5:3"""
    minds = """C3 G3 D4 E4 | E3 B3 D4 G4 | F3 C4 E4 G4 | D3 A3 C4 F4 | A2 E3 G3 C4 | F2 C3 A3 E4 |
        Ab2 Eb3 Bb3 C4 | Db3 Ab3 C4 F4 | F2 C3 Ab3 Eb4 | G2 D3 A3 C4 | C3 G3 D4 E4 | G2 F3 A3 D4"""
    score.line(play.singers, thought, 0, 0.42, -0.2)
    score.line(play.harp, said, 0, 0.5, 0.2)
    score.line(play.harp, accompany("{0}:.5 {1} {2} {3}:1.5 | -:1 {1}:.5 {2}:1.5", minds), 0, 0.42, 0.3)
    hold(score, play.pad, "0123", minds, 0, 0.2, 6)
    hold(score, play.shimmer, "23", minds, 0, 0.12, 6)


def dovevi(score):
    """Always on the road: a dance in nine, and in each port another key and another player."""
    dance = """D5!:.5 A4 D5 E5 F5!:1 E5:.5 D5 C5 | A4!:1 G4:.5 E4 A4:1 A4:1.5 | D5!:.5 A4 D5 E5 F5!:1 G5:.5 F5 E5 |
        F5!:.5 E5 D5 C5 D5:1 D5:1.5 | F5:1 A5!:.5 G5 F5:1 C5:1.5 | E5:1 G5!:.5 F5 E5:1 C5:1.5 |
        Bb4:.5 D5! C5 Bb4 A4:1 G4:1.5 |"""
    leave = "A4:.5 C#5 E5 D5 C#5:1 A4:1.5 |"
    abroad = """A4:1 Bb4 C#5 D5:1.5 | C#5:2 Bb4:1 A4:1.5 | G4:1 A4 Bb4 C#5:1.5 | A4:3 -:1.5 |
        D5:1 E5 F5! E5:1.5 | D5:2 Bb4:1 D5:1.5 | C#5:.5 D5 C#5 Bb4 A4:1 G4:1.5 | A4:3 -:1.5 |"""
    farewell = "D5:.5 A4 D5 E5 F5:1 -:1.5 | -:4.5 | D5:.5 A4 D5 E5 F5:1 -:1.5 |" + leave
    score.line(play.pan_flute, dance + moved(leave, 3), 0, 0.42, -0.2)
    score.line(play.dulcimer, moved(dance, 3) + leave, 36, 0.62, 0.2)
    score.line(play.bandoneon, abroad, 72, 0.55, 0.3)
    score.line(play.pan_flute, dance + leave, 108, 0.42, -0.2)
    score.line(play.bandoneon, moved(dance + leave, -12), 108, 0.25, 0.3)
    score.line(play.dulcimer, farewell, 144, 0.55, 0.2)

    home, gate = "D3 A3 F4 | C3 A3 E4 | D3 A3 F4 | D3 A3 F4 | F3 A3 C4 | C3 G3 E4 | G3 Bb3 D4 |", "A3 C#4 E4 |"
    port = "A3 C#4 E4 | A3 C#4 G4 | G3 Bb3 E4 | A3 C#4 E4 | D3 A3 F4 | G3 Bb3 D4 | A3 C#4 G4 | A3 C#4 E4 |"
    road = home + moved(gate + home, 3) + gate + port + home + gate + "D3 A3 F4 | C3 A3 E4 | D3 A3 F4 | A3 C#4 E4"
    strum = "{0}!:.5 ({1} {2}) {0} ({1} {2}) {0} ({1} {2}) {0}! ({1} {2}) ({1} {2})"
    score.line(play.dulcimer, accompany(strum, road), 0, 0.14, 0.4)
    score.line(play.guitar, accompany("{0}!:2 {0}:1 {0}:1.5, {0}!:1 {0} {0} {0}:1.5", moved(road, -12)), 0, 0.45)
    for first, last in ((0, 72), (108, 162)):
        score.drum(play.tambourine, "X.x.x.X.x" + "X.x.x.Xxx", first, last, 0.9, 0.3)
        score.drum(play.small_drum, "..x..x..x" + "..x.x..xx", first + 18, last, 0.5, -0.4)
    score.drum(play.hand_drum, "X...x.X.." + "X...x.X.x", 0, 162, 0.5, -0.3)


def rivozad(score):
    """Older than the stars: the motif is the ground, five seconds a note. At last they remember the first light."""
    night = "A4:3 Bb4:1 | C5:2 A4 | Bb4:3 A4:1 | G4:2 C5 | D5 C#5"
    stars = "D5:1.5 A5:1 G5:.5 E5:1 | A5:2 F5 | G5:1.5 D5:1 C5:.5 Bb4:1 | C5:2 E5 | D5:1 E5:.5 D5 C#5:2 |"
    light = "F#5:3 E5:1 | A5:3 F#5:1 | G5:2 B5 | G5:1.5 F#5:1 E5:.5 B4:1 | E5:2 C#5"
    score.line(play.organ, "D2:4 A2 G2 E2 A2 " * 3, 0, 0.45)
    score.line(play.pipe, night, 0, 0.45, 0.2)
    score.line(play.organ, stars + light, 20, 0.40, 0.1)
    dark, bright = "A3 F4 | C4 F4 | Bb3 D4 | G3 E4 | A3 E4", "A3 D4 F#4 | A3 D4 F#4 | B3 D4 G4 | B3 E4 G4 | A3 C#4 E4"
    hold(score, play.organ, "01", dark, 0, 0.1)
    hold(score, play.organ, "01", dark, 20, 0.14)
    hold(score, play.organ, "012", bright, 40, 0.12)
    hold(score, play.shimmer, "012", moved(bright, 12), 40, 0.2)
    for when in (0, 20, 40):
        score.line(play.gong, "D2:4", when, 0.5)


@dataclass(frozen=True)
class Theme:
    compose: Callable
    tempo: float
    beats: float
    part: float  # the beats of its first part: drafts have no more
    words: float  # the beats of its first words, with which a film begins
    holds: Callable  # what plays the film's last chord
    chord: str
    key: int = 0
    hall: float = 3.0  # seconds


THEMES = [
    Theme(ruzoruv, 70, 88, 32, 8, play.hum, "(F2 C3 A3 C4 G4)"),
    Theme(devudo, 132, 168, 56, 14, play.strings, "(D3 A3 D4 F4)", hall=1.2),
    Theme(duduvo, 88, 112, 32, 8, play.strings, "(G2 D3 Bb3 D4)", hall=2.0),
    Theme(harkan, 52, 64, 32, 6, play.hum, "(D3 F3 A3)", hall=4.0),
    Theme(human, 76, 96, 32, 8, play.strings, "(D3 A3 F#4 A4)"),
    Theme(kamzak, 100, 128, 32, 12, play.men, "(D3 A3 D4)"),
    Theme(rezidiv, 72, 90, 30, 8, play.singing_glass, "(E4 B4 F#5)", hall=4.0),
    Theme(vudaziz, 264, 336, 96, 24, play.horn, "(D3 A3 D4 A4)"),
    Theme(lezgoon, 58, 72, 24, 6, play.hum, "(C3 G3 E4 D5)", key=1, hall=4.0),
    Theme(dovevi, 130, 162, 72, 13.5, play.bandoneon, "(D3 A3 D4 F4)", hall=1.6),
    Theme(rivozad, 48, 60, 20, 4, play.organ, "(D2 A2 D3 A3)", hall=5.0),
]


def race_theme(out, race):
    theme = THEMES[race]
    beats = theme.part if out.draft else theme.beats
    score = Score(f"race {race}", beats * 60 / theme.tempo, theme.tempo, theme.key)
    theme.compose(score)
    score.finish(out.path(f"races/Race{race:02}/Theme.ogg"), theme.hall, 0.35, loops=True)


def race_scene(race, seconds):
    """For a film: the first words of the race's theme, and a chord that comes with the envoy's face, after 6.5 s."""
    theme = THEMES[race]
    score = Score(f"film {race}", seconds, theme.words * 60 / 6.5, theme.key)
    whole, score.length = score.length, int(theme.words * score.beat * RATE)
    theme.compose(score)
    score.length = whole
    score.line(theme.holds, f"{theme.chord}:{score.beats - theme.words}", theme.words, 0.35)
    return score
