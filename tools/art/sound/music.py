"""The music. One motif, five notes (D, A, G, E, A), goes through all of it. A piece is a few layers over a row of chords."""

import math
import os
import shutil

import numpy

import film
from registry import job, random
from sound import instruments as play
from sound.synth import RATE, echoing, fall, hiss, save_ogg

MOTIF = ((0, 1.5), (7, 1.0), (5, 0.5), (2, 1.0), (7, 4.0))  # half tones above the ground note, beats

# Chords as half tones above D: the root, then the voices.
CALM = (
    (0, 7, 14, 17),
    (-4, 3, 8, 15),
    (-2, 5, 10, 17),
    (-7, 5, 12, 14),
    (0, 7, 12, 16),
    (-5, 2, 9, 14),
    (-4, 3, 12, 15),
    (-2, 5, 12, 14),
)
WIDE = (
    (0, 7, 12, 16),
    (-2, 5, 10, 14),
    (-5, 2, 7, 14),
    (0, 5, 12, 17),
    (-4, 3, 8, 12),
    (-2, 5, 10, 17),
    (0, 7, 14, 16),
    (-5, 7, 11, 14),
)
DARK = (
    (0, 7, 12, 15),
    (0, 8, 12, 15),
    (-2, 5, 10, 13),
    (-4, 3, 8, 12),
    (0, 7, 13, 15),
    (-7, 5, 8, 12),
    (-5, 2, 8, 11),
    (0, 7, 12, 15),
)
# For middle parts: it begins away from D, and its last chord leads back.
STRAYING = (
    (-7, 0, 5, 8),
    (-4, 3, 8, 12),
    (-9, -2, 3, 7),
    (-2, 5, 10, 14),
    (-7, 0, 8, 12),
    (-4, 3, 7, 12),
    (-5, 2, 7, 12),
    (-5, 2, 7, 11),
)
GRIM = (0, 0, 0, -1, -1)  # a change of the motif

GROUND = {"low": 73.42, "middle": 146.83, "high": 293.66, "top": 587.33}  # all D


class Score:
    """Notes on a wide stage; everything is in beats. A draft ends after so many seconds of the piece."""

    def __init__(self, name, seconds, tempo, key=0, ends=math.inf):
        self.seconds, self.beat = seconds, 60 / tempo
        self.rng = random("music " + name)
        self.key = 2 ** (key / 12)
        self.length = int(min(seconds, ends) * RATE)
        self.sides = numpy.zeros((2, self.length + 14 * RATE), numpy.float32)

    @property
    def beats(self):
        return self.seconds / self.beat

    def note(self, instrument, step, when, length, strength=1.0, side=0.0, ground="middle"):
        """A step is half tones above D; side from -1 (left) to 1."""
        start = int(when * self.beat * RATE)
        if start >= self.length:
            return
        sound = play.play(
            instrument, round(GROUND[ground] * self.key * 2 ** (step / 12), 3), round(length * self.beat, 3)
        )
        sound = sound[: self.sides.shape[1] - start]
        self.sides[0, start : start + len(sound)] += sound * strength * numpy.sqrt(0.5 - side / 2)
        self.sides[1, start : start + len(sound)] += sound * strength * numpy.sqrt(0.5 + side / 2)

    def chords(self, instrument, row, first, last, length=8, strength=0.3, ground="middle", since=None):
        """Held chords from beat to beat. A layer that joins others counts its chords `since` the same beat as they."""
        since = first if since is None else since
        when = first
        while when < last - 0.01:
            count = int((when - since) / length + 0.01)
            end = min(since + (count + 1) * length, last)
            for index, step in enumerate(row[count % len(row)]):
                self.note(
                    instrument, step, when, end - when, strength * (0.9 if index else 1.1), (index - 1.5) * 0.4, ground
                )
            when = end

    def broken(
        self, instrument, row, first, last, length=8, every=1.0, strength=0.4, ground="high", chance=1.0, since=None
    ):
        """The chords' notes one after the other, up and down."""
        order = (0, 2, 1, 3, 2, 3, 1, 2)
        since = first if since is None else since
        for index in range(int((last - first) / every)):
            when = first + index * every
            chord = row[int((when - since) / length + 0.01) % len(row)]
            if self.rng.random() < chance:
                self.note(
                    instrument,
                    chord[order[index % 8]],
                    when,
                    every,
                    strength * self.rng.uniform(0.75, 1),
                    self.rng.uniform(-0.5, 0.5),
                    ground,
                )

    def motif(
        self, instrument, when, stretch=1.0, strength=0.8, ground="high", side=0.0, change=(0,) * 5, over=(), length=8
    ):
        """Over a row of chords its long note gives way to them."""
        for (step, beats), shift in zip(MOTIF, change):
            step += shift
            if over and beats > 2:
                chord = over[int(when / length + 0.01) % len(over)]
                if any((step - other) % 12 in (1, 11) for other in chord):
                    near = [other + 12 * octave for other in chord for octave in (-1, 0, 1)]
                    step = min(near, key=lambda other: abs(other - step))
            self.note(instrument, step, when, beats * stretch, strength, side, ground)
            when += beats * stretch
        return when

    def beat_out(
        self, instrument, pattern, first, last, strength=0.6, step=0, side=0.0, ground="low", every=0.5, row=(), length=8
    ):
        """A pattern such as "x..x.x..", a sign for each half beat; a capital is louder. A row of chords gives the steps."""
        for index in range(int((last - first) / every)):
            sign = pattern[index % len(pattern)]
            if row:
                step = row[int(index * every / length) % len(row)][0]
            if sign != ".":
                self.note(
                    instrument,
                    step,
                    first + index * every,
                    every,
                    strength * (1.0 if sign == "X" else 0.65),
                    side,
                    ground,
                )

    def far_bells(self, first, last, strength=0.25, gap=5.0, instrument=None):
        """Single notes here and there, none of them twice in the same place."""
        when = first
        while when < last:
            self.note(
                instrument or play.bells,
                self.rng.choice((0, 2, 5, 7, 9, 12, 14)),
                when,
                2,
                strength * self.rng.uniform(0.5, 1),
                self.rng.uniform(-0.8, 0.8),
                "high",
            )
            when += gap * self.rng.uniform(0.6, 1.6)

    def rise(self, *points):
        """Makes all that is played so far swell and sink: (beat, strength), and straight between them."""
        beats, strengths = zip(*points)
        self.sides *= numpy.interp(numpy.arange(self.sides.shape[1]) / RATE / self.beat, beats, strengths)

    def finish(self, path, hall=3.0, share=0.35, loops=False):
        """Adds the hall. A piece that loops takes its echo's end back to its beginning; others fade in their last seconds."""
        length = self.length
        wet = []
        for side in range(2):
            rng = random(f"hall {side} {hall}")
            echo = hiss(rng, hall, 120, 12000) * fall(hall, hall / 7, 0.02)
            echo /= numpy.sqrt((echo**2).sum())
            sound = self.sides[side] * (1 - share)
            sound += echoing(self.sides[side], echo.astype(numpy.float32)) * share * 1.5
            if loops:
                rest = sound[length:]
                sound = sound[:length].copy()
                sound[: len(rest)] += rest
            else:
                sound = sound[:length] * numpy.clip((length - numpy.arange(length)) / (4.0 * RATE), 0, 1) ** 0.7
            wet.append(sound)
        save_ogg(path, *wet)


# --- Pieces


def theme(score):
    end = score.beats
    score.chords(play.pad, WIDE, 0, end, strength=0.26)
    score.chords(play.strings, WIDE, 24, end, strength=0.17, ground="high", since=0)
    score.motif(play.horn, 14, 1.0, 0.30, "middle")
    score.motif(play.flute, 38, 1.0, 0.35)
    score.motif(play.horn, 60, 1.0, 0.85, "middle")
    score.motif(play.brass, 76, 1.0, 0.80, "high")
    score.motif(play.strings, 76, 1.0, 0.5, "top")
    score.motif(play.brass, 92, 1.0, 0.85, "high", change=(0, 0, 2, 0, 5))
    score.broken(play.harp, WIDE, 56, 112, every=0.5, strength=0.26, since=0)
    score.beat_out(play.drum, "X.......x...x...", 60, 108, 0.6, -12)
    score.note(play.gong, -12, 60, 8, 0.35, ground="middle")
    score.note(play.cymbal, 0, 76, 4, 0.6)
    score.chords(play.choir, WIDE, 76, 108, strength=0.18, ground="middle", since=0)
    score.motif(play.horn, 118, 1.4, 0.45, "middle")
    score.far_bells(4, 56, 0.16, 7)


def credits(score):
    end = score.beats
    for first, last in ((0, 64), (104, end)):
        score.chords(play.strings, WIDE, first, last, strength=0.18)
        score.broken(play.piano, WIDE, first, min(last, end - 8), every=1, strength=0.42, ground="middle")
        for when in (first + 8, first + 32):
            score.motif(play.piano, when, 1.2, 0.65, "top")
            score.motif(play.strings, when + 12, 1.0, 0.36, "top", change=(0, 0, 2, 0, 0))
    score.chords(play.pad, STRAYING[3:], 64, 104, strength=0.26, ground="high")
    score.broken(play.harp, STRAYING[3:], 64, 104, every=0.5, strength=0.28, ground="top")
    score.motif(play.flute, 72, 2.0, 0.40, "top")
    score.rise((0, 0.75), (60, 1), (68, 0.75), (104, 1.1))


def ambience(row, instrument):
    def make(score):
        end = score.beats
        for first, last in ((0, 96), (144, end)):
            score.chords(play.pad, row, first, last, 12, 0.30, "middle")
            score.chords(play.pad, row, first + 6, last - 6, 12, 0.10, "high", since=first)
            score.chords(play.shimmer, row, first, last, 12, 0.12, "top")
            for step, when in enumerate(range(first, int(last) - 12, 24)):
                score.note(play.pad, row[step % 8][0] - 12, when, 20, 0.35, ground="middle")
        score.chords(play.choir, STRAYING[4:], 96, 144, 12, 0.18, "high")  # the ground falls away for a while
        score.chords(play.shimmer, STRAYING[4:], 96, 144, 12, 0.12, "top")
        score.broken(play.harp, STRAYING[4:], 96, 144, 12, 1.0, 0.22, "top", 0.7)
        score.far_bells(8, end - 12, 0.16, 6)
        score.far_bells(20, end - 12, 0.25, 9, play.glockenspiel)
        for when in (34, 94, 146, 202):
            score.note(play.chimes, 0, when, 4, 0.05)
        for when in range(40, int(end) - 30, 62):
            score.motif(instrument, when, 2.0, 0.16, "high", (-1) ** (when // 62) * 0.5)

    return make


def combat_waiting(score):
    end = score.beats
    for first, last in ((0, 96), (160, end - 8)):
        score.chords(play.pad, DARK, first, last, 16, 0.26)
        score.beat_out(play.bass, "x.x.x.x.", first, last, 0.34, row=DARK, length=16)
        score.beat_out(play.drum, "X...............x...............", first + 8, last, 0.55, -5)
        score.beat_out(play.shaker, "..x...x...x..xx.", first + 16, last, 0.5, side=0.4)
        score.motif(play.horn, first + 32, 2.0, 0.24, "middle", change=(0, 0, 0, -1, 0))
    # The pulse stops, and something draws near.
    score.chords(play.tremolo, STRAYING, 96, 160, 8, 0.13, "high")
    score.beat_out(play.heartbeat, "X...", 112, 160, 0.35)
    score.motif(play.clarinet, 120, 2.0, 0.26, change=GRIM)
    score.far_bells(16, end - 8, 0.16, 9, play.clang)
    score.chords(play.pad, DARK, end - 8, end, 8, 0.26)
    score.rise((0, 0.8), (92, 1), (100, 0.7), (158, 1.15), (164, 1))


def combat_fight(score):
    end = score.beats
    for first, last, lead in ((0, 96, play.brass), (160, end - 8, play.trumpet)):
        score.chords(play.strings, DARK, first, last, 16, 0.17)
        score.beat_out(play.bass, "X.x.x.x.", first, last, 0.42, row=DARK, length=16)
        score.beat_out(play.drum, "X...x..xX..xx...", first, last, 0.75, -3)
        score.beat_out(play.snare, "........x......x", first + 16, last, 0.5)
        score.broken(play.short_strings, DARK, first + 16, last, 16, 0.5, 0.50, "high", 0.85, since=first)
        score.note(play.cymbal, 0, first + 32, 4, 0.6)
        for when in (first + 32, first + 64):
            score.motif(lead, when, 1.0, 0.60, "high", change=(0, 0, 0, -1, 0))
    # A lull, out of which the drums come back.
    score.chords(play.tremolo, STRAYING, 96, 160, 8, 0.16, "high")
    score.beat_out(play.bass, "X.......x.......", 96, 160, 0.42, 0)
    score.motif(play.horn, 104, 2.0, 0.45, "middle", change=GRIM)
    score.broken(play.short_strings, STRAYING[4:], 128, 160, 8, 0.5, 0.45, "high")
    score.beat_out(play.snare, "Xxxx", 148, 160, 0.45, every=0.25)
    score.chords(play.strings, DARK, end - 8, end, 8, 0.22)
    score.rise((0, 0.7), (92, 1), (100, 0.65), (160, 1.15))


def march(score):
    """The troops come near and attack; the field lies still; they gather, and storm."""
    end = score.beats
    for first, last in ((0, 96), (176, end - 11)):
        score.beat_out(play.snare, "X.xxX.x.X.xxXxxx", first, last, 0.50, side=0.2)
        score.beat_out(play.drum, "X...X...X...X.X.", first, last, 0.70, -2)
        score.beat_out(play.bass, "X...x...X...x...", first, last, 0.55, 0)
    score.chords(play.horn, DARK, 16, 96, 8, 0.20)
    score.broken(play.short_strings, DARK[4:] + DARK[:4], 48, 96, 8, 0.5, 0.42, "high")
    for index, when in enumerate(range(32, 96, 16)):
        score.motif(play.brass, when, 1.0, 0.75, "high" if index % 2 else "middle", change=(0, 0, 0, -1, 0))

    score.note(play.gong, -12, 96, 4, 0.4)
    score.chords(play.tremolo, STRAYING, 96, 176, 8, 0.16, "high")
    score.beat_out(play.drum, "X...............", 96, 144, 0.6, -2)
    score.motif(play.clarinet, 104, 1.5, 0.45, change=GRIM)
    score.motif(play.horn, 124, 1.5, 0.55, "middle", change=GRIM)
    score.beat_out(play.drum, "X...x...", 144, 176, 0.7, -2)
    score.broken(play.short_strings, STRAYING[6:] + STRAYING[:6], 144, 176, 8, 0.5, 0.5, "high")
    score.beat_out(play.snare, "Xxxx", 160, 176, 0.45, side=0.2, every=0.25)

    score.chords(play.brass, DARK, 176, end - 11, 8, 0.17)
    score.chords(play.choir, DARK, 208, end - 11, 8, 0.22, "high", since=176)
    score.broken(play.short_strings, DARK, 176, end - 11, 8, 0.5, 0.45, "high")
    for index, when in enumerate(range(176, int(end) - 19, 16)):
        score.motif(play.trumpet, when, 1.0, 0.80, change=(0, 0, 0, -1, 5 * (index % 2)))
        score.note(play.cymbal, 0, when, 4, 0.7)
    score.chords(play.brass, DARK, end - 11, end, 11, 0.32)
    score.note(play.cymbal, 0, end - 11, 4, 0.9)
    score.rise((0, 0.5), (48, 0.9), (95, 1), (100, 0.6), (144, 0.65), (176, 1.1), (end, 1.25))


def news_call(score):
    score.motif(play.brass, 0, 0.5, 0.9, "high")
    score.motif(play.brass, 0, 0.5, 0.6, "middle")
    score.beat_out(play.drum, "X.xxX.x.X...", 0, 6, 0.6, 0)
    score.chords(play.brass, ((0, 7, 12, 16),), 6, 12, 6, 0.30)
    score.chords(play.strings, ((0, 7, 12, 16),), 2, 14, 12, 0.22, "high")


def news_loop(score):
    end = score.beats
    score.beat_out(play.bass, "X.x.x.x.", 0, end, 0.40, row=WIDE)
    score.beat_out(play.shaker, "x.xxx.xx", 0, end, 0.45, side=0.4)
    score.beat_out(play.drum, "X...x...", 0, end, 0.35, -3)
    score.broken(play.marimba, WIDE, 0, end, 8, 0.5, 0.28, "high", 0.7)
    score.broken(play.short_strings, WIDE, 0, end, 8, 0.5, 0.25, "top", 0.7)
    score.chords(play.strings, WIDE, 0, end, 8, 0.10)


def laboratory(score):
    end = score.beats
    for step, strength in ((-12, 0.5), (-5, 0.3), (0, 0.25), (4, 0.15)):  # machines that hum
        score.note(play.organ, step, 0, end, strength * 0.5, step / 14)
    score.chords(play.glass, CALM, 0, end, 10, 0.08, "high")
    score.chords(play.shimmer, CALM, 0, end, 10, 0.10, "top")
    score.far_bells(3, end - 4, 0.20, 4, play.glockenspiel)
    when = 1.0
    while when < end - 3:
        score.note(
            play.drop,
            score.rng.choice((0, 3, 7, 10, 12)),
            when,
            1,
            score.rng.uniform(0.15, 0.4),
            score.rng.uniform(-0.8, 0.8),
            "top",
        )
        when += score.rng.uniform(0.7, 3.5)


def curious(score):
    end = score.beats
    score.beat_out(play.plucked, "X..x.x.x..", 0, end - 5, 0.55, 0, -0.2, "middle")
    score.broken(play.plucked, CALM, 5, end - 5, 10, 0.5, 0.38, "high", 0.75, since=0)
    score.beat_out(play.shaker, "..x.x..x.x", 10, end - 5, 0.35)
    for when in range(20, int(end) - 12, 30):
        score.motif(play.clarinet, when, 1.25, 0.45)
    score.chords(play.pad, CALM, 10, end, 10, 0.12, since=0)


# file: seconds, tempo, how it is made
PIECES = {
    "ambience": (240, 60, ambience(CALM, play.horn)),
    "ambience1": (240, 56, ambience(WIDE, play.flute)),
    "QuorvexTheme": (150, 60, theme),
    "Combat_Ambient_1": (180, 84, combat_waiting),
    "Combat_Ambient_2": (180, 84, combat_fight),
    "combat": (150, 110, march),
    "credits": (150, 66, credits),
    "NewsStingerIntro": (8, 120, news_call),
    "NewsBackgroundLoop": (60, 96, news_loop),
    "LabAmbient": (60, 60, laboratory),
    "LabMusic": (90, 120, curious),
}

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
DRAFT_SECONDS = 80
MENU_MUSIC = "QuorvexTheme"


def piece(out, name):
    seconds, tempo, compose = PIECES[name]
    ends = DRAFT_SECONDS if name != MENU_MUSIC and out.draft else math.inf
    score = Score(name, seconds, tempo, ends=ends)
    compose(score)
    score.finish(
        out.path(f"music/{name}.ogg"),
        4.0 if name.startswith("amb") else 2.4,
        0.45 if name.startswith("amb") else 0.3,
        loops="Loop" in name,
    )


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


# --- Films


def scene_music(row, lead, grand=0.0, change=(0, 0, 0, 0, 0)):
    """Quiet at first; `grand` adds drums and voices toward the end."""

    def make(score):
        end = score.beats
        score.chords(play.pad, row, 0, end, 8, 0.28)
        score.chords(play.strings, row, end * 0.3, end, 8, 0.16, "high", since=0)
        if grand:
            score.chords(play.choir, row, end * 0.5, end, 8, 0.20 * grand, since=0)
            score.beat_out(play.drum, "X.......x...x...", end * 0.4, end - 4, 0.65 * grand, -5)
        when = max(1.0, end * 0.12)
        while when < max(end - 8, 1.5):
            score.motif(lead, when, 1.0, 0.4 + 0.35 * grand * when / end, change=change)
            when += 16

    return make


def logo_music(score):
    score.chords(play.pad, ((0, 7, 12, 16),), 0, score.beats, 8, 0.3)
    for index, step in enumerate((0, 7, 5, 2, 12)):
        score.note(play.bells, step, 0.4 + 0.45 * index, 2, 0.5, (index - 2) * 0.3)
    score.note(play.gong, -12, 2.6, 2, 0.5)


# File below anims/<size>/: tempo, how it is made. The menu's film has none, or the theme wouldn't be heard there.
FILM_MUSIC = {
    "Vantor": (60, logo_music),
    "Tessmar": (60, logo_music),
    "intro": (64, scene_music(WIDE, play.horn, 1.0)),
    "Discovery": (64, scene_music(CALM, play.flute, 0.5)),
    "HumanWin": (72, scene_music(WIDE, play.brass, 1.0)),
    "AlienWin": (72, scene_music(WIDE, play.horn, 1.0)),
    "RezidivWin": (60, scene_music(DARK, play.glass, 0.4, GRIM)),
    "RivozadWin": (56, scene_music(DARK, play.organ, 0.7, GRIM)),
    "Final_Defeat": (54, scene_music(DARK, play.clarinet, 0.4, GRIM)),
    **{f"col/{kind}": (72, scene_music(WIDE, play.flute, 0.6)) for kind in film.COLONIES},
}
SHOWN_FIRST = ("Vantor", "Tessmar")


def copy(path, to):
    beside = f"{to}.{os.getpid()}.part"
    shutil.copyfile(path, beside)
    os.replace(beside, to)


def film_music(out, name):
    tempo, compose = FILM_MUSIC[name]
    score = Score("film " + name, film.SECONDS[name], tempo)
    compose(score)
    first = out.path(f"anims/720p/{name}.ogg")
    score.finish(first, 2.6, 0.35)
    copy(first, out.path(f"anims/1080p/{name}.ogg"))


def race_film_music(out, race, name):
    """In the manner of the race's theme."""
    tempo, key, chords, _, _, sings, _, _, change = THEMES[race]
    score = Score(f"{name} {race}", film.SECONDS[name], tempo, key)
    scene_music(chords, sings, 0.5, change)(score)
    first = out.path(f"races/Race{race:02}/anims/720p/{name}.ogg")
    score.finish(first, 2.6, 0.35)
    copy(first, out.path(f"races/Race{race:02}/anims/1080p/{name}.ogg"))


for name in FILM_MUSIC:
    job(film_music, name, need="should" if name in SHOWN_FIRST else "can wait", cost=3, film=True)
for race in range(len(THEMES)):
    if race != 4:
        job(race_film_music, race, "encounter", need="can wait", cost=3, film=True)
    job(race_film_music, race, "homeworld", need="can wait", cost=3, film=True)
for name in PIECES:
    job(piece, name, need="can wait" if name == "LabMusic" else "should", cost=PIECES[name][0] / 10)
for race in range(len(THEMES)):
    job(race_theme, race, need="should", cost=8)
