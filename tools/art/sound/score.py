"""How music is written: notes as text, and a stage on which instruments play them.

  score.line(play.horn, "D4:1.5 A4!:1 G4:.5 E4:1 | A4:3 -:1", 16, 0.5, -0.2)

From beat 16 on, the horn plays a D of one and a half beats, a stressed A of one, and so on, with half its strength and a
little to the left. Tunes can be quoted (bars), moved and slowed; chords are broken up by ripple and accompany."""

import itertools
import math
import re

import numpy

from registry import random
from sound import instruments as play
from sound.synth import RATE, echoing, fall, hiss, key_of, save_ogg

# The tune of the whole game and its quiet counterpart, eight bars of four beats. All music is made from the first five
# notes, D A G E A.
# TUNE stands over D, C, G, Bm, D7/F#, G, C, A; when it is grand, over D, F, G, Bb, D7/A, G, C, A.
# LONGING stands over Bb, F/A, Gm, Dm/F, Eb, Bb/D, C, A.
TUNE = """
    D4:1.5 A4!:1 G4:.5 E4:1 | A4:3 -:1       | B4!:1.5 A4:.5 G4:1 E4:1 | D4:3 -:1 |
    D4:1.5 A4!:1 B4:.5 C5:1 | D5:2 B4:1 D5:1 | E5!:1.5 D5:.5 B4:1 G4:1 | A4:3 -:1 """
LONGING = """
    D5!:3 C5:.5 Bb4:.5      | C5:2 F4:2      | Bb4!:3 A4:.5 G4:.5      | A4:2 D4:2 |
    G4:1 A4:1 Bb4:1 C5:1    | D5:2 F5!:2     | E5!:3 D5:.5 C5:.5       | D5:2 C#5:2 """

# For the snare drum
MARCH = "D3!:1 D3:.5 D3:.25 D3:.25 D3:1 D3:.5 D3:.5"
ROLL = "D3:.25" * 8

NAMES = "C C# D D# E F F# G G# A A# B".split()


def bars(notes, first, last):
    """Some bars of a tune, counted from 0."""
    return "|".join(notes.split("|")[first:last])


def moved(notes, steps):
    """The same notes so many half tones higher."""

    def other(found):
        octave, name = divmod(key_of(found[0]) + steps, 12)
        return f"{NAMES[name]}{octave - 1}"

    return re.sub(r"[A-G][#b]?\d", other, notes)


def slowed(notes, times=2):
    return re.sub(r":([\d.]+)", lambda beats: f":{times * float(beats[1])}", notes)


def parted(chords):
    return [chord.split() for chord in chords.split("|") if chord.strip()]


def ripple(order, chords):
    """Each chord of "D3 A3 F#4 | C3 G3 E4" note by note, half a beat each, in an order such as "0121.1": "." is a rest."""
    return " ".join("-:.5" if sign == "." else f"{chord[int(sign)]}:.5" for chord in parted(chords) for sign in order)


def accompany(patterns, chords):
    """Each chord in a pattern such as "{0}:1.5 ({1} {2}):.5". More patterns, with commas between them, take turns."""
    patterns = patterns.split(",")
    return " ".join(patterns[index % len(patterns)].format(*chord) for index, chord in enumerate(parted(chords)))


class Score:
    """Notes on a wide stage; everything is in beats. A draft ends after so many seconds of the piece."""

    def __init__(self, name, seconds, tempo, key=0, ends=math.inf):
        self.seconds, self.beat = seconds, 60 / tempo
        self.rng = random("music " + name)
        self.key = key  # so many half tones higher than it is written
        self.length = int(min(seconds, ends) * RATE)
        self.sides = numpy.zeros((2, self.length + 14 * RATE), numpy.float32)

    @property
    def beats(self):
        return self.seconds / self.beat

    def note(self, instrument, name, when, length, strength, side):
        start = int(when * self.beat * RATE)
        frequency = 440 * 2 ** ((key_of(name) + self.key - 69) / 12)
        sound = play.play(instrument, round(frequency, 3), round(length * self.beat, 3))
        sound = sound[: self.sides.shape[1] - start]
        self.sides[0, start : start + len(sound)] += sound * strength * numpy.sqrt(0.5 - side / 2)
        self.sides[1, start : start + len(sound)] += sound * strength * numpy.sqrt(0.5 + side / 2)

    def line(self, instrument, notes, when, strength=0.5, side=0.0, swell=1.0):
        """Notes one after the other, such as "D4:1.5 A4:1 G4:.5 -:2 (D3 F#3 A3):4 | E4! D4": each with its octave and its
        beats (without them, those of the note before), "-" for a rest, parentheses around what sounds together, "!" for
        a stress, "|" only to be read. Side is from -1 (left) to 1; the strength grows to `swell` times as much. Returns
        the beat after the last."""
        beats, played = 1.0, []
        sign = r"(?:\(([^)]*)\)|([-A-G][#b]?\d?))(!?)(?::([\d.]+))?"
        if unread := re.sub(sign + r"|[|\s]", "", notes):
            raise ValueError(f"{unread} is no note in: {notes}")
        for chord, single, stress, length in re.findall(sign, notes):
            beats = float(length or beats)
            played.append(((chord or single).split(), 1.3 if stress else 1.0, when, beats))
            when += beats
        bowed = getattr(instrument, "slur", 0) > 0
        flows = [False, *(bowed and self.is_slur(*two) for two in itertools.pairwise(played)), False]
        for index, (names, stress, start, beats) in enumerate(played):
            loud = strength * stress * swell ** (index / max(len(played) - 1, 1)) * self.rng.uniform(0.92, 1.04)
            late = self.rng.uniform(0, 0.012) / self.beat  # nobody plays like a clock
            follows, goes_on = flows[index : index + 2]
            player = instrument.within_slur(follows, goes_on) if follows or goes_on else instrument
            early = getattr(player, "slow", 0) / self.beat
            beats += early + 0.06 / self.beat if goes_on else 0
            for name in names:
                if name != "-" and start * self.beat * RATE < self.length:
                    self.note(player, name, max(0, start - early) + late, beats, loud, side)
        return when

    def is_slur(self, before, after):
        """One bow plays on until a note is stressed, heard again, or comes after a rest. Very short ones need a bite."""
        (names, _, _, beats), (others, stress, _, last) = before, after
        return "-" not in names + others and names != others and stress == 1 and min(beats, last) * self.beat > 0.25

    def together(self, when, *parts):
        """Lines that begin together. Each part: its instrument, strength and side, its notes, and how much it swells."""
        for instrument, strength, side, notes, *swell in parts:
            self.line(instrument, notes, when, strength, side, *swell)

    def voices(self, instrument, staves, when, strength):
        """A line for each voice. The first carries the others: it stands in the middle, and is the strongest."""
        for index, notes in enumerate(staves.strip().splitlines()):
            self.line(instrument, notes, when, strength * 0.82**index, (0, -0.6, 0.6, 0)[index])

    def figure(self, instrument, signs, harmony, when, strength=0.3, side=0.0, every=0.25):
        """Repeats a row of signs over "(D3 F3 A3):4 C3:2", a sign for each quarter of a beat: "x" for all notes, "X" for a
        stress, "0" to "3" for one of them, "." for none."""
        first = when
        for notes, beats in re.findall(r"([A-G][^:)]*)\)?:([\d.]+)", harmony):
            notes, end = notes.split(), when + float(beats)
            while when < end - 0.01:
                sign = signs[round((when - first) / every) % len(signs)]
                if sign != ".":
                    some = notes if sign in "xX" else [notes[int(sign) % len(notes)]]
                    loud = strength * (0.7 if sign == "x" else 1)
                    self.line(instrument, f"({' '.join(some)}):{every}", when, loud, side)
                when += every

    def drum(self, drum, signs, first, last, strength, side=0.0, every=0.5):
        """Repeats a row of signs from beat to beat, a sign for each half beat."""
        self.figure(drum, signs, f"D2:{last - first}", first, strength, side, every)

    def rise(self, *points):
        """Makes all that is played so far swell and sink: (beat, strength), and straight between them."""
        beats, strengths = zip(*points)
        self.sides *= numpy.interp(numpy.arange(self.sides.shape[1]) / RATE / self.beat, beats, strengths)

    def finish(self, path, hall=3.0, share=0.35, loops=False, fade=4.0):
        """Adds the hall. A piece that loops takes its echo's end back to its beginning; others fade out."""
        play.play.cache_clear()  # the hall needs the room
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
                soft = numpy.linspace(0, 1, RATE // 200)  # the first time, nothing is heard before it
                sound[: len(soft)] *= soft
                sound[-len(soft) :] *= soft[::-1]
            else:
                sound, end = sound[:length], int(fade * RATE)
                sound[-end:] *= numpy.linspace(1, 0, end) ** 0.7
            wet.append(sound)
        save_ogg(path, *wet)
