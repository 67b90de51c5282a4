"""The orchestra's paper: notes on a wide stage, and the motif and the chords that all pieces share."""

import math
import re

import numpy

from registry import random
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

# The tune of the whole game and its quiet counterpart, eight bars of four beats. bars() and moved() help to quote them.
# TUNE stands over D, C, G, Bm, D7/F#, G, C, A; when it is grand, over D, F, G, Bb, D7/A, G, C, A.
# LONGING stands over Bb, F/A, Gm, Dm/F, Eb, Bb/D, C, A.
TUNE = """
    D4:1.5 A4!:1 G4:.5 E4:1 | A4:3 -:1       | B4!:1.5 A4:.5 G4:1 E4:1 | D4:3 -:1 |
    D4:1.5 A4!:1 B4:.5 C5:1 | D5:2 B4:1 D5:1 | E5!:1.5 D5:.5 B4:1 G4:1 | A4:3 -:1 """
LONGING = """
    D5!:3 C5:.5 Bb4:.5      | C5:2 F4:2      | Bb4!:3 A4:.5 G4:.5      | A4:2 D4:2 |
    G4:1 A4:1 Bb4:1 C5:1    | D5:2 F5!:2     | E5!:3 D5:.5 C5:.5       | D5:2 C#5:2 """

LETTERS = {"C": -2, "D": 0, "E": 2, "F": 3, "G": 5, "A": 7, "B": 9}  # half tones above D
GROUND = {"low": 73.42, "middle": 146.83, "high": 293.66, "top": 587.33}  # all D


def half_tones(name):
    """From the middle D to a note such as "Bb4"."""
    return LETTERS[name[0]] + 12 * (int(name[-1]) - 3) + name.count("#") - name.count("b")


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

    def line(self, instrument, notes, when, strength=0.5, side=0.0, swell=1.0):
        """Notes one after the other, such as "D4:1.5 A4:1 G4:.5 -:2 (D3 F#3 A3):4 | E4! D4": each with its octave and its
        beats (without them, those of the note before), "-" for a rest, parentheses around what sounds together, "!" for
        a stress, "|" only to be read. The strength grows to `swell` times as much. Returns the beat after the last."""
        beats, played = 1.0, []
        for chord, single, stress, length in re.findall(r"(?:\(([^)]*)\)|([-A-G][#b]?\d?))(!?)(?::([\d.]+))?", notes):
            beats = float(length or beats)
            played.append(((chord or single).split(), 1.3 if stress else 1.0, when, beats))
            when += beats
        for index, (names, stress, start, beats) in enumerate(played):
            loud = strength * stress * swell ** (index / max(len(played) - 1, 1)) * self.rng.uniform(0.92, 1.04)
            late = self.rng.uniform(0, 0.012) / self.beat  # nobody plays like a clock
            for name in names:
                if name != "-":
                    self.note(instrument, half_tones(name), start + late, beats, loud, side)
        return when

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

    def finish(self, path, hall=3.0, share=0.35, loops=False, fade=4.0):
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
                sound = sound[:length] * numpy.clip((length - numpy.arange(length)) / (fade * RATE), 0, 1) ** 0.7
            wet.append(sound)
        save_ogg(path, *wet)


def bars(notes, first, last):
    """Some bars of a tune, counted from 0."""
    return "|".join(notes.split("|")[first:last])


def moved(notes, steps):
    """A tune so many half tones higher."""

    def name(found):
        step = half_tones(found[0]) + steps
        return "D D# E F F# G G# A A# B C C#".split()[step % 12] + str((step + 2) // 12 + 3)

    return re.sub(r"[A-G][#b]?\d", name, notes)
