"""The orchestra: each instrument answers one note, a row of floats that may ring on after its length. Most are sampled."""

import functools
import math
from dataclasses import dataclass, replace

import numpy

from sound import sampler
from sound.synth import RATE, dull, fall, glide, tone


@dataclass(frozen=True)
class Sampled:
    """An instrument of General MIDI. All its notes are made equally loud, so that the score alone balances a piece."""

    program: int
    level: float  # of a note's loudest tenth of a second
    rings: float = 0.8  # seconds after the note's end
    held: float = 0.0  # struck ones aren't damped before so many seconds
    lowest: int = 24  # deeper notes are played octaves higher
    drum: int = 0  # the key of one that belongs to the drum kit
    force: int = 105
    breath: float = 0.0  # how much a long note grows and fades

    def __call__(self, frequency, seconds):
        key = round(69 + 12 * math.log2(frequency / 440))
        while key < self.lowest:
            key += 12
        bank = sampler.KIT if self.drum else 0
        sides = sampler.note(bank, self.program, self.drum or key, self.force, max(seconds, self.held), self.rings)
        left, right = (numpy.frombuffer(side, numpy.float32) for side in sides)
        sound, tenth = left + right, RATE // 10
        if breath := self.breath * min(seconds / 2, 1):
            shape = (1 - breath / 2, 1, 1 - breath)
            sound *= numpy.interp(numpy.arange(len(sound)) / RATE, (0, seconds * 0.4, seconds), shape)
        power = (sound[: len(sound) // 90 * 90].reshape(-1, 90) ** 2).sum(axis=1, dtype=numpy.float64)
        loudest = math.sqrt(numpy.convolve(power, numpy.ones(tenth // 90), "valid").max() / tenth)
        if loudest < 1e-5:
            raise ValueError(f"instrument {self.program} has no note {key}")
        sound[-tenth:] *= numpy.linspace(1, 0, tenth)
        return sound * (self.level / loudest)


pad = Sampled(49, 0.24, 2.0, force=90)  # slow strings
strings = Sampled(48, 0.50, 1.2)
short_strings = Sampled(48, 0.31, 0.3, force=124)
tremolo = Sampled(44, 0.45, 1.0)
bass = Sampled(43, 0.36, 0.3, force=120)
horn = Sampled(60, 0.55, force=115)
brass = Sampled(61, 0.52, force=120)
trumpet = Sampled(56, 0.45, force=120)
flute = Sampled(73, 0.50)
pan_flute = Sampled(75, 0.50)
clarinet = Sampled(71, 0.42)
organ = Sampled(19, 0.36, 1.2)
choir = Sampled(52, 0.32, 1.2)
glass = Sampled(92, 0.44, 1.5)
piano = Sampled(0, 0.42, held=2.5, force=100)
harp = Sampled(46, 0.42, held=2.0, force=118)
plucked = Sampled(25, 0.36, held=0.8)
harpsichord = Sampled(6, 0.30, held=0.8)
dulcimer = Sampled(15, 0.44, held=1.5)
marimba = Sampled(12, 0.47, 0.3, 0.8, force=124)
bells = Sampled(14, 0.33, 1.5, 4.0)
glockenspiel = Sampled(9, 0.30, 1.5, 1.5)
shimmer = Sampled(94, 0.30, 2.0)  # a pad with overtones up to where hearing ends
chimes = Sampled(0, 0.25, 2.5, 3.0, drum=84)  # a hand along thin bars
drum = Sampled(47, 0.50, held=1.2, lowest=36, force=120)
snare = Sampled(48, 0.22, 0.3, 0.4, drum=38, force=118)
cymbal = Sampled(48, 0.20, 1.0, 3.0, drum=57)
shaker = Sampled(0, 0.07, 0.2, 0.2, drum=70)
tambourine = Sampled(0, 0.10, 0.2, 0.4, drum=54)
clang = Sampled(0, 0.16, 0.3, 0.8, drum=53)

# For tunes
violins = replace(strings, breath=0.4)
cellos = replace(strings, breath=0.4)
first_horn = replace(horn, breath=0.4)
far_horn = replace(horn, force=60, breath=0.4)
first_flute = replace(flute, breath=0.4)
right_hand = replace(piano, held=0.9)


def struck(frequency, seconds, parts, half, hard=0.001):
    """A string or a bar that is hit and rings out."""
    length = min(max(seconds, 0.3) + half * 4, half * 9)
    return sum(
        strength * tone(frequency * ratio, length) * fall(length, half / ratio**0.7, hard)
        for ratio, strength in parts
        if frequency * ratio < 15000
    )


def gong(frequency, seconds):
    return (
        struck(
            frequency,
            seconds,
            ((1, 1), (1.48, 0.7), (1.93, 0.6), (2.71, 0.5), (3.62, 0.4), (5.13, 0.25), (7.4, 0.15)),
            2.2,
            0.06,
        )
        * 0.4
    )


def heartbeat(frequency, seconds):
    beat = tone(glide(70, 42, 0.25, 0.4), 0.25) * fall(0.25, 0.05)
    total = numpy.zeros(int(0.6 * RATE))
    total[: len(beat)] += beat
    total[int(0.26 * RATE) : int(0.26 * RATE) + len(beat)] += 0.7 * beat
    return total


def drop(frequency, seconds):
    """Water falling into water."""
    return tone(glide(frequency, frequency * 1.9, 0.16, 1.6), 0.16) * fall(0.16, 0.03, 0.004) * 0.6


@functools.lru_cache(maxsize=600)
def play(instrument, frequency, seconds):
    return instrument(frequency, seconds).astype(numpy.float32)


def accented(instrument):
    """Speaks hard and then eases off."""

    def accent(frequency, seconds):
        sound = instrument(frequency, seconds)
        return sound * (0.7 + 0.6 * 0.5 ** (numpy.arange(len(sound)) / RATE / 0.1)).astype(numpy.float32)

    return accent


def bowed_short(frequency, seconds):
    """Strings whose bows bite at once, for quick notes."""
    sound = short_strings(frequency, seconds + 0.04)[RATE // 25 :]
    sound[:200] *= numpy.linspace(0, 1, 200)
    return sound


trombone = accented(Sampled(57, 0.52, force=115))
bugle = accented(trumpet)
bassoon = Sampled(70, 0.42)
cello = Sampled(42, 0.45)
war_drum = Sampled(116, 0.60, held=1.0, lowest=33, force=120)
tom = Sampled(117, 0.40, held=0.8, force=115)




@dataclass(frozen=True)
class Soft:
    """Another instrument whose notes come and go like breath, without its sharp overtones."""

    plays: Sampled
    comes: float  # seconds in which a note grows
    goes: float  # seconds in which it sinks after its end
    high: float  # where its overtones end

    def __call__(self, frequency, seconds):
        sound = dull(self.plays(frequency, seconds + self.goes), self.high)
        shape = (0, self.comes, max(seconds, self.comes), seconds + self.goes)
        return sound * numpy.sin(numpy.interp(numpy.arange(len(sound)) / RATE, shape, (0, numpy.pi / 2, numpy.pi / 2, 0)))


veil = Soft(pad, 1.6, 2.2, 650)  # strings behind a curtain, which leave room for a tune
bows = Soft(strings, 0.9, 1.5, 3500)
hum = Soft(Sampled(53, 0.30), 1.2, 2.0, 4000)  # voices without words
engine = Soft(organ, 2.5, 2.5, 700)
felt = Soft(piano, 0.02, 2.5, 1800)  # a piano with a cloth over its strings
soft_cello = Soft(Sampled(42, 0.42), 0.3, 0.5, 1800)
english_horn = Soft(Sampled(69, 0.42), 0.1, 0.5, 4000)
celesta = Sampled(8, 0.32, 1.0, 2.0)
stage_piano = Sampled(4, 0.40, 1.5, 4.0)
plucked_bass = Sampled(32, 0.40, 0.3, 0.4)
