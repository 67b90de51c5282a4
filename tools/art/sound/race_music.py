"""The eleven races' themes, heard softly in every talk with them, and the music of the films that show them.
Each bends the motif in its people's own way, with a scale, a beat and instruments that nobody else has."""

import math
from collections.abc import Callable
from dataclasses import dataclass

import numpy
from scipy.ndimage import uniform_filter1d

from sound import instruments as play
from sound.instruments import Sampled
from sound.score import Score, moved
from sound.synth import RATE, fall, glide, place, tone


@dataclass(frozen=True)
class Singing:
    """An instrument for tunes: a note begins at once, grows, sinks, and doesn't waver as some samples do."""

    plays: Callable
    late: float = 0.0  # the seconds of a slow beginning that are left out

    def __call__(self, frequency, seconds):
        sound = self.plays(frequency, seconds + self.late)[int(self.late * RATE) :]
        held, tenth = int(seconds * RATE), RATE // 10
        level = numpy.sqrt(uniform_filter1d(sound[: held + tenth].astype(float) ** 2, tenth)[:held])
        gain = numpy.clip(level.max() * 0.8 / (level + 1e-6), 0.5, 3)
        depth = 0.4 * min(seconds / 2, 1)
        shape = numpy.interp(numpy.arange(held) / held, (0, 0.4, 1), (1 - depth / 2, 1, 1 - depth))
        shape[:400] *= numpy.linspace(0, 1, 400)
        return sound * numpy.append(gain * shape, numpy.full(len(sound) - held, gain[-1] * shape[-1]))


# How much too deep the choir's samples are, up to a key and in hundredths of a half tone.
FLAT = ((48, 22), (52, 38), (57, 29), (60, 10), (63, 22), (66, 12), (127, 0))


def choir_in_tune(frequency, seconds):
    key = round(69 + 12 * math.log2(frequency / 440))
    flat = next(flat for highest, flat in FLAT if key <= highest)
    sound = play.choir(frequency, seconds)
    return numpy.interp(numpy.arange(0, len(sound) - 1, 2 ** (flat / 1200)), numpy.arange(len(sound)), sound)


def heart(frequency, seconds):
    """A heartbeat with overtones, so that small speakers play it, too."""
    thud = tone(glide(78, 48, 0.25, 0.4), 0.25, (0.5, 0.5, 0.4, 0.3, 0.15)) * fall(0.25, 0.05, 0.008)
    return place((thud, 0, 1), (thud, 0.26, 0.7))


men = Singing(choir_in_tune, 0.18)
hum = Sampled(53, 0.30, 1.2)  # voices without words
voices = Singing(hum)
glass = Singing(play.glass)
violins = Singing(play.strings, 0.1)
cellos = Singing(Sampled(48, 0.42, 0.8), 0.15)
horn = Singing(play.horn)
far_horns = Singing(Sampled(60, 0.42, force=70))
trumpet = Singing(Sampled(56, 0.40, force=70))
trombones = Singing(Sampled(57, 0.42, force=80))
tuba = Sampled(58, 0.42, 0.3, force=90)
clarinet = Singing(play.clarinet)
recorder = Singing(Sampled(74, 0.45))
pan_flute = Singing(play.pan_flute)
pipe = Sampled(79, 0.42, 0.6)  # of an organ
bandoneon = Singing(Sampled(23, 0.34))
upright = Sampled(32, 0.42, held=0.5)
guitar = Sampled(24, 0.38, held=0.8, lowest=40)
muted_guitar = Sampled(28, 0.30, held=0.3)
banjo = Sampled(105, 0.42, held=0.6)
pizzicato = Sampled(45, 0.40, held=0.5)
music_box = Sampled(10, 0.30, 1.5, 1.5)
celesta = Sampled(8, 0.32, 1.0, 2.0)
crystal = Sampled(98, 0.30, 1.5, 2.0)
great_drum = Sampled(116, 0.50, held=1.2, lowest=33, force=100)
deep_tom = Sampled(0, 0.40, 0.5, 0.6, drum=41)
sticks = Sampled(0, 0.16, 0.2, 0.2, drum=37)
hand_drum = Sampled(0, 0.36, 0.3, 0.4, drum=64)
small_drum = Sampled(0, 0.24, 0.3, 0.3, drum=62)
cowbell = Sampled(0, 0.16, 0.2, 0.3, drum=56)
triangle = Sampled(0, 0.16, 0.8, 1.0, drum=81)
wood = Sampled(0, 0.20, 0.2, 0.2, drum=77)


def accompany(score, instrument, patterns, chords, when, strength, side=0.0):
    """A pattern for each chord, where {1} is its lowest note; patterns take turns. Both are parted by commas."""
    patterns = patterns.split(",")
    for index, chord in enumerate(chords.split(",")):
        notes = patterns[index % len(patterns)].format("", *chord.split())
        when = score.line(instrument, notes, when, strength, side)


def hold(score, instrument, numbers, chords, when, strength, beats=4):
    """The chords' notes, such as "345" for the upper three, each from its own place on the stage."""
    for index, number in enumerate(numbers):
        side = 1.2 * index / (len(numbers) - 1) - 0.6
        accompany(score, instrument, f"{{{number}}}:{beats}", chords, when, strength, side)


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
    together = """F3 A3 C4 G4 8, D3 A3 C4 F4 8, Bb2 F3 A3 D4 8, C3 G3 Bb3 F4 6, C3 G3 Bb3 E4 2,
        A2 F3 C4 G4 8, Bb2 F3 D4 G4 8, G2 F3 Bb3 D4 4, C3 E3 Bb3 D4 4, Db3 F3 Ab3 C4 8,
        Bb2 F3 Ab3 Db4 8, C3 F3 Bb3 D4 8, C3 F3 A3 C4 4, C3 E3 Bb3 C4 4"""
    share(score, ((play.marimba, -0.6), (play.marimba, 0.5), (play.marimba, 0.0)), thoughts, 0, 0.6)
    score.line(recorder, found, 0, 0.38, 0.15)
    hold(score, hum, "1234", together, 0, 0.2, "{5}")
    hold(score, play.shimmer, "34", moved(together, 12), 0, 0.14, "{5}")
    score.beat_out(play.shaker, "........x.x...x." + "..........x.x...", 0, 88, 0.5, side=0.6)  # reeds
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
    tools = (banjo, -0.4), (pizzicato, 0.5), (play.plucked, 0.1)
    share(score, tools, find + mend, 0, 0.5)
    share(score, tools[::-1], again + mend, 28, 0.5)
    score.line(music_box, box, 56, 0.42, 0.2)
    share(score, tools, looks, 84, 0.4)
    share(score, tools[1:] + tools[:1], find + mend, 98, 0.5)
    share(score, tools, stuck + mend + mend, 126, 0.5)

    finding = "D2 A2 F3 A3 D4, D2 A2 F3 B3 D4, G2 D3 G3 B3 D4, A2 E3 G3 C4 E4,"
    mending = "F2 C3 F3 A3 C4, C3 G2 E3 G3 C4, G2 D3 G3 B3 D4, A2 E3 G3 C#4 E4"
    dreaming = """Bb2 F2 D3 F3 Bb3, F2 C3 F3 A3 C4, G2 D3 G3 Bb3 D4, D3 A2 F3 A3 D4,
        Eb3 Bb2 G3 Bb3 Eb4, Bb2 F2 D3 F3 Bb3, C3 G2 E3 G3 C4, A2 E3 G3 C#4 E4"""
    waiting = ", A2 E2 G3 C#4 E4" * 4
    walk = "{1}!:.75 -:.25 {2}:.75 -:.25 {1}:1 {2}:.5, {1}!:.75 -:.25 {2}:.75 -:.25 {3}:1 {2}:.5"
    strum = "-:.5 ({3} {4} {5}) - ({3} {4} {5}) - ({3} {4} {5}) -"
    whole = finding + mending
    for when, chords in ((0, whole), (28, whole), (98, whole), (140, mending), (154, mending)):
        accompany(score, tuba, walk, chords, when, 0.36)
        accompany(score, muted_guitar, strum, chords, when, 0.3 if when else 0.2, -0.2)
    accompany(score, tuba, "{1}:2 {2}:1.5", dreaming + waiting, 56, 0.3)
    hold(score, play.pad, "345", dreaming + waiting, 56, 0.2, 3.5)
    for first, last in ((0, 56), (98, 126), (140, 168)):
        score.beat_out(play.clang, "x...x..x.x..x.", first, last, 0.4)
        score.beat_out(cowbell, "....x.....x.xx", first + 14, last, 0.5, side=0.5)
    score.beat_out(triangle, "x......x...x..", 56, 98, 0.5, side=-0.5)
    score.beat_out(wood, "x.x.x..", 84, 140, 0.5, side=-0.5)
    for when in (129.5, 136.5):  # a hammer helps
        score.beat_out(play.clang, "x.x.x..", when, when + 3.5, 0.6, side=0.3)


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
    score.line(violins, thinks, 32, 0.36, -0.2)
    score.line(play.harpsichord, offer + deal + bows, 64, 0.6, 0.1)

    offered = """G2 D3 Bb3 D4, F#2 D3 A3 C4, Eb2 C3 G3 C4, F2 C3 A3 Eb4,
        Bb2 F3 Bb3 D4, C3 G2 G3 C4, D3 A2 F#3 C4, G2 D3 G3 Bb3,"""
    thought = """Eb2 Bb2 G3 Bb3, D3 Bb2 F3 Bb3, C3 G2 Eb3 Bb3, F2 C3 A3 Eb4,
        Bb2 F3 D4 F4, G2 D3 Bb3 D4, A2 Eb3 C4 G4, D3 A2 A3 C4,"""
    bowed = "D3 A2 F#3 C4, F#2 D3 A3 C4, A2 D3 F#3 C4, D3 A2 A3 C4"
    accompany(score, upright, "{1}:1.5 {2}:.5 {3}:1 {2}", offered + thought + offered + bowed, 0, 0.5)
    hold(score, play.strings, "34", offered + thought + offered + bowed, 0, 0.2)
    accompany(score, play.harpsichord, "-:.5 {3} {4} {3} - {3} {4} {3}", thought[:-1], 32, 0.3, 0.3)
    score.beat_out(play.shaker, "x..xx.x.", 8, 96, 0.9, side=0.4)
    for when, coins in ((6, "D6:.25 F#6:1"), (14, "F6:.25 A6:1"), (30, "G6:.25 Bb6:1"), (94, "G6:.25 Bb6 D7:1")):
        score.line(play.glockenspiel, coins, when, 0.14, 0.6)


def harkan(score):
    """The host speaks, deep and slow, to the beat of his heart; the guest whispers each word after him, then leads."""
    host = """-:1 D3:1.5 A3!:1 Ab3:.5 | Eb3:1 D3:2 -:1 | -:1 Db3:1.5 Bb3!:1 A3:.5 | F3:1 E3:2 -:1 |
        -:1 D3:1 F3:.5 A3:1 C4:.5 | Db4!:2 Bb3:1 F3 | C#4:1.5 A3:1 F#3:.5 C#3:1 | D3:3"""
    guest = """F4:1.5 Bb4!:1 A4:.5 F4:1 | Db4:3 -:1 | F#4:1.5 C#5!:1 B4:.5 A4:1 | F#4:3 -:1 |
        A4:1.5 D5!:1 Db5:.5 Bb4:1 | A4:1 F4:2 -:1 | Bb4:1.5 A4:.5 G4:1 E4 | D4:3"""
    score.line(clarinet, host, 0, 0.55, -0.15)
    score.line(glass, moved(host, 24), 1, 0.14, 0.6)
    score.line(glass, guest, 32, 0.32, 0.5)
    score.line(clarinet, moved(guest, -12), 33, 0.48, -0.15)
    asleep = """D2 D3 F3 A3, D2 A2 F3 A3, Bb2 Db3 F3 Bb3, A2 C#3 E3 A3,
        D2 D3 F3 A3, Bb2 Db3 F3 Bb3, F#2 C#3 F#3 A3, D2 D3 F3 A3"""
    awake = """Bb2 Db3 F3 Bb3, Bb2 Db3 F3 Bb3, F#2 C#3 F#3 A3, F#2 C#3 F#3 A3,
        D2 D3 F3 A3, D2 D3 F3 A3, G2 D3 G3 Bb3, D2 D3 A3 D4"""
    accompany(score, cellos, "{1}:4", asleep + "," + awake, 0, 0.2)
    hold(score, hum, "234", asleep + "," + awake, 0, 0.22)
    hold(score, play.tremolo, "34", moved(awake, 24), 32, 0.06)
    score.beat_out(heart, "x...", 0, 30, 0.7)
    score.beat_out(heart, "x.", 30, 54, 0.75)
    score.beat_out(heart, "x...", 54, 64, 0.7)


def human(score):
    """Young and curious: the horn asks, the trumpet answers, and the answer is another question."""
    asks = "D4:1.5 A4:1 G4:.5 E4:1 | A4:3 -:1 | G4:1.5 D5!:1 C#5:.5 A4:1 | B4:3 -:1 |"
    answers = "F#5:1.5 E5:.5 D5:1 A4 | B4:1.5 C#5:.5 D5:2 | E5:1 D5:.5 B4 G4:1 A4 | A4:3 -:1"
    concludes = "F#5:1.5 E5:.5 D5:1 A4 | B4:1.5 C#5:.5 D5:2 | E5:1.5 F#5:.5 G5!:1 B4 | A4:3 -:1"
    wonders = """F#4:1 B4 C#5 D5 | C#5:3 A4:1 | B4:1 D5 E5 F#5 | F#5:1.5 E5:.5 D5:2 |
        G5!:1.5 F#5:.5 E5:1 B4 | D5:1.5 C#5:.5 B4:2 | C5:1.5 E5!:1 D5:.5 G4:1 | A4:3 -:1"""
    score.line(horn, asks, 0, 0.38, -0.2)
    score.line(trumpet, answers, 16, 0.42, 0.2)
    score.line(violins, wonders, 32, 0.38, -0.2)
    score.line(horn, asks, 64, 0.38, -0.2)
    score.line(violins, "F#5:3 E5:1 | D5:4 | B4:3 C#5:1 | D5:2 E5", 64, 0.22, 0.3)
    score.line(trumpet, concludes, 80, 0.42, 0.2)
    steady = """D2 D3 F#3 A3 D4, B2 D3 F#3 B3 D4, G2 D3 G3 B3 D4, E2 E3 G3 B3 E4,
        F#2 D3 A3 D4 F#4, G2 D3 G3 B3 D4, E2 B2 G3 B3 E4, A2 E3 A3 C#4 E4"""
    wandering = """B2 F#3 B3 D4 F#4, F#2 C#3 A3 C#4 F#4, G2 D3 G3 B3 D4, F#2 D3 A3 D4 F#4,
        E2 B2 G3 B3 E4, D2 B2 F#3 B3 D4, C3 G3 C4 E4 G4, A2 E3 A3 C#4 E4"""
    hold(score, play.pad, "345", ",".join((steady, wandering, steady)), 0, 0.28)
    accompany(score, cellos, "{1}:4", steady, 0, 0.26)
    accompany(score, play.piano, "-:1 {3}:.5 {4} {5}:2, -:1 {4}:.5 {3} {4}:2", steady, 0, 0.16, 0.2)
    accompany(score, play.piano, "{1}:1 {3}:.5 {4} {5}:1 {4}", wandering, 32, 0.32, 0.2)
    accompany(score, cellos, "{1}:2 {2}", steady, 64, 0.30)
    accompany(score, play.piano, "-:.5 {3} {4} {5} -:.5 {3} {4} {5}", steady, 64, 0.2, 0.2)


def kamzak(score):
    """Everybody in his place: five equal notes and five equal strokes, row after row, all men in unison."""
    stand = "D3:1 A3 G3 E3 A3:3 -:1 | D3:1 A3 G3 E3 D3:3 -:1 | F3:1 C4 Bb3 G3 C4:3 -:1 | A3:1 G3 F3 E3 D3:3 -:1 |"
    march = "G3:1 D4 C4 A3 D4:3 -:1 | G3:1 D4 C4 A3 G3:3 -:1 | Bb3:1 F4 Eb4 C4 F4:3 -:1 | E4:1 D4 C#4 B3 A3:3 -:1 |"
    report = "-:8 | G3:1 G3 G3 G3 G3:3 -:1 | -:8 | A3:1 A3 A3 A3 A3:3 -:1 |"
    officer = "D4:1 F4 E4 C4 D4:3 -:1 | -:8 | F4:1 A4 G4 E4 F4:3"
    score.line(men, stand + march + report + stand, 0, 0.5)
    score.line(trombones, stand + march + report + stand, 0, 0.2, 0.3)
    score.line(men, moved(march, -5), 32, 0.25, -0.4)
    score.line(far_horns, officer, 64, 0.32, -0.4)
    score.line(violins, "D5:12 F5:4 | E5:12 C#5:4 | D5:8 | F5:4 D5 | G5:4 E5 | F5:4 D5", 64, 0.12, 0.4)
    grounds = """D2 D3, D2 D3, F2 F3, D2 D3, G2 G3, G2 G3, Bb2 Bb3, A2 A3,
        D2 D3, G2 G3, F2 F3, A2 A3, D2 D3, D2 D3, F2 F3, D2 D3"""
    steps = "{1}:.5 {1} {1} {1} {1} {1} {1} {1} {1} {1} {2} {1} {1} {1} {2} {1}"
    accompany(score, play.bass, steps, grounds, 0, 0.28)
    score.beat_out(play.snare, "X.X.X.X.X.......", 0, 128, 0.5, side=0.1)
    score.beat_out(play.snare, "..........x.xxx." + "..........x.xxxx", 16, 112, 0.32, side=0.1)


def rezidiv(score):
    """A knot of three loops, of three, five and six beats, which meet when it closes. It turns through three keys."""
    turns = (
        (0, "E5:3 B5:2 A#5:1 F#5:2 B5:6 -:1 | C#6:3 B5:1 G#5:2 F#5:6"),
        (-4, "G5:3 F#5:2 E5:1 B5:2 A5:6 -:1 | G5:3 E5:1 F#5:2 D5:6"),
        (4, "Ab4:3 Eb5:2 D5:1 Bb4:2 Eb5:6 -:1 | F5:3 G5:1 Eb5:2 Bb4:6"),
    )
    for when, (steps, tune) in zip((0, 30, 60), turns):
        score.line(celesta, moved("B5:.5 F#6 -:2 ", steps) * 10, when, 0.3, -0.6)
        score.line(music_box, moved("G#5:1 D#6:.5 -:3.5 ", steps) * 6, when, 0.3, 0.6)
        score.line(crystal, moved("E5:.5 B5 A#5 -:4.5 ", steps) * 5, when, 0.3)
        score.line(glass, tune, when, 0.32)
        hold(score, play.pad, "123", moved("E3 B3 G#4, C#3 B3 F#4", steps), when, 0.36, 15)
        hold(score, play.shimmer, "12", moved("E4 B4, C#4 F#4", steps), when, 0.25, 15)


def vudaziz(score):
    """Clans round a fire: great drums that count three, three, two, two, two, and horns that call over them."""
    call = "A3:3 D4:5 F4:2 G4 | A4!:8 -:4 | C5!:3 A4:5 G4:2 F4 | G4:8 -:4 |"
    vow = "F4:3 G4 A4!:2 G4 F4 | D4:3 C4 F4:6 | G4!:3 F4 Eb4:2 F4 Eb4 | D4:9 -:3 |"
    elders = "D3:3 F3 G3:6 | A3:3 G3 F3:6 | Eb3:3 F3 G3:6 | A3:3 G3 A3:6"
    for when in (0, 96, 240):
        score.line(horn, call + vow, when, 0.42, -0.2)
    score.line(far_horns, call, 108, 0.2, 0.7)  # from the next hill
    score.line(far_horns, moved(call + vow, -5), 240, 0.2, 0.4)
    score.line(trombones, elders, 192, 0.55, 0.3)
    oath = "D2 A2 D3, D2 A2 D3, F2 C3 F3, C3 G2 C3, F2 C3 F3, Bb2 F2 Bb2, Eb2 Bb2 Eb3, D2 A2 D3"
    council = "D2 A2 D3, F2 C3 F3, Eb2 Bb2 Eb3, A2 E2 A2"
    accompany(score, play.bass, "{1}!:3 {1} {1}:2 {2} {3}", ",".join((oath, oath, council, oath)), 0, 0.3)
    for when in (96, 240):
        accompany(score, trombones, "({1} {2} {3}):8 -:4", oath, when, 0.14, 0.3)
    for drum in (great_drum, deep_tom):
        score.beat_out(drum, "X..x..X.x.x." * 3 + "X..x..X.xxx.", 0, 336, 0.4, every=1, side=-0.1)
    score.beat_out(sticks, "............" + "..x..x.x.x.x", 0, 336, 0.5, every=1, side=0.4)
    score.beat_out(play.clang, "." * 20 + "x.x.", 96, 336, 0.5, every=1, side=0.6)  # blades


def lezgoon(score):
    """They hear what others think: the voices hum each phrase before the harp has said it."""
    thought = """G4:2 E5:1 | D5:3 | -:6 | A4:2 G5:1 | E5:3 | -:6 | C5:2 B4:1 | G4:3 | A4:1 B4 C5 | D5:3 |
        C5:2 G5:1 | Eb5:3 | -:6 | C5:2 Ab4:1 | G4:3 | -:6 | E5:2 D5:1 | G4:3"""
    said = """-:6 | G5:2 E6:1 | D6:3 | -:6 | A5:2 G6:1 | E6:3 | E5:2 D5:1 | B4:3 | C5:1 D5 E5 | G5:3 |
        -:6 | C6:2 G6:1 | Eb6:3 | -:6 | C6:2 A5:1 | G5:3 | -:6 | E6:2 D6:1 | G5:3"""
    minds = """C3 G3 D4 E4, E3 B3 D4 G4, F3 C4 E4 G4, D3 A3 C4 F4, A2 E3 G3 C4, F2 C3 A3 E4,
        Ab2 Eb3 Bb3 C4, Db3 Ab3 C4 F4, F2 C3 Ab3 Eb4, G2 D3 A3 C4, C3 G3 D4 E4, G2 F3 A3 D4"""
    score.line(voices, thought, 0, 0.42, -0.2)
    score.line(play.harp, said, 0, 0.5, 0.2)
    accompany(score, play.harp, "{1}:.5 {2} {3} {4}:1.5 | -:1 {2}:.5 {3}:1.5", minds, 0, 0.42, 0.3)
    hold(score, play.pad, "1234", minds, 0, 0.2, 6)
    hold(score, play.shimmer, "34", minds, 0, 0.12, 6)


def dovevi(score):
    """Always on the road: a dance in nine, and in each port another key and another player."""
    dance = """D5!:.5 A4 D5 E5 F5!:1 E5:.5 D5 C5 | A4!:1 G4:.5 E4 A4:1 A4:1.5 | D5!:.5 A4 D5 E5 F5!:1 G5:.5 F5 E5 |
        F5!:.5 E5 D5 C5 D5:1 D5:1.5 | F5:1 A5!:.5 G5 F5:1 C5:1.5 | E5:1 G5!:.5 F5 E5:1 C5:1.5 |
        Bb4:.5 D5! C5 Bb4 A4:1 G4:1.5 |"""
    leave = "A4:.5 C#5 E5 D5 C#5:1 A4:1.5 |"
    abroad = """A4:1 Bb4 C#5 D5:1.5 | C#5:2 Bb4:1 A4:1.5 | G4:1 A4 Bb4 C#5:1.5 | A4:3 -:1.5 |
        D5:1 E5 F5! E5:1.5 | D5:2 Bb4:1 D5:1.5 | C#5:.5 D5 C#5 Bb4 A4:1 G4:1.5 | A4:3 -:1.5 |"""
    farewell = "D5:.5 A4 D5 E5 F5:1 -:1.5 | -:4.5 | D5:.5 A4 D5 E5 F5:1 -:1.5 |" + leave
    score.line(pan_flute, dance + moved(leave, 3), 0, 0.42, -0.2)
    score.line(play.dulcimer, moved(dance, 3) + leave, 36, 0.62, 0.2)
    score.line(bandoneon, abroad, 72, 0.55, 0.3)
    score.line(pan_flute, dance + leave, 108, 0.42, -0.2)
    score.line(bandoneon, moved(dance + leave, -12), 108, 0.25, 0.3)
    score.line(play.dulcimer, farewell, 144, 0.55, 0.2)

    home, gate = "D3 A3 F4, C3 A3 E4, D3 A3 F4, D3 A3 F4, F3 A3 C4, C3 G3 E4, G3 Bb3 D4,", "A3 C#4 E4,"
    port = "A3 C#4 E4, A3 C#4 G4, G3 Bb3 E4, A3 C#4 E4, D3 A3 F4, G3 Bb3 D4, A3 C#4 G4, A3 C#4 E4,"
    road = home + moved(gate + home, 3) + gate + port + home + gate + "D3 A3 F4, C3 A3 E4, D3 A3 F4, A3 C#4 E4"
    strum = "{1}!:.5 ({2} {3}) {1} ({2} {3}) {1} ({2} {3}) {1}! ({2} {3}) ({2} {3})"
    accompany(score, play.dulcimer, strum, road, 0, 0.14, 0.4)
    accompany(score, guitar, "{1}!:2 {1}:1 {1}:1.5, {1}!:1 {1} {1} {1}:1.5", moved(road, -12), 0, 0.45)
    for first, last in ((0, 72), (108, 162)):
        score.beat_out(play.tambourine, "X.x.x.X.x" + "X.x.x.Xxx", first, last, 0.9, side=0.3)
        score.beat_out(small_drum, "..x..x..x" + "..x.x..xx", first + 18, last, 0.5, side=-0.4)
    score.beat_out(hand_drum, "X...x.X.." + "X...x.X.x", 0, 162, 0.5, side=-0.3)


def rivozad(score):
    """Older than the stars: the motif is the ground, five seconds a note. At last they remember the first light."""
    night = "A4:3 Bb4:1 | C5:2 A4 | Bb4:3 A4:1 | G4:2 C5 | D5 C#5"
    stars = "D5:1.5 A5:1 G5:.5 E5:1 | A5:2 F5 | G5:1.5 D5:1 C5:.5 Bb4:1 | C5:2 E5 | D5:1 E5:.5 D5 C#5:2 |"
    light = "F#5:3 E5:1 | A5:3 F#5:1 | G5:2 B5 | G5:1.5 F#5:1 E5:.5 B4:1 | E5:2 C#5"
    score.line(play.organ, "D2:4 A2 G2 E2 A2 " * 3, 0, 0.45)
    score.line(pipe, night, 0, 0.45, 0.2)
    score.line(play.organ, stars + light, 20, 0.40, 0.1)
    dark, bright = "A3 F4, C4 F4, Bb3 D4, G3 E4, A3 E4", "A3 D4 F#4, A3 D4 F#4, B3 D4 G4, B3 E4 G4, A3 C#4 E4"
    hold(score, play.organ, "12", dark, 0, 0.1)
    hold(score, play.organ, "12", dark, 20, 0.14)
    hold(score, play.organ, "123", bright, 40, 0.12)
    hold(score, play.shimmer, "123", moved(bright, 12), 40, 0.2)
    for when in (0, 20, 40):
        score.note(play.gong, -12, when, 4, 0.5)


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
    Theme(ruzoruv, 70, 88, 32, 8, hum, "(F2 C3 A3 C4 G4)"),
    Theme(devudo, 132, 168, 56, 14, play.strings, "(D3 A3 D4 F4)", hall=1.2),
    Theme(duduvo, 88, 112, 32, 8, play.strings, "(G2 D3 Bb3 D4)", hall=2.0),
    Theme(harkan, 52, 64, 32, 6, hum, "(D3 F3 A3)", hall=4.0),
    Theme(human, 76, 96, 32, 8, play.strings, "(D3 A3 F#4 A4)"),
    Theme(kamzak, 100, 128, 32, 12, men, "(D3 A3 D4)"),
    Theme(rezidiv, 72, 90, 30, 8, glass, "(E4 B4 F#5)", hall=4.0),
    Theme(vudaziz, 264, 336, 96, 24, horn, "(D3 A3 D4 A4)"),
    Theme(lezgoon, 58, 72, 24, 6, hum, "(C3 G3 E4 D5)", key=1, hall=4.0),
    Theme(dovevi, 130, 162, 72, 13.5, bandoneon, "(D3 A3 D4 F4)", hall=1.6),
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
