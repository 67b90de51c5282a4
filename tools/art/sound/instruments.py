"""The orchestra: each instrument answers one note, a row of floats that may ring on after its length. Most are sampled."""

import functools
import math
from collections.abc import Callable
from dataclasses import dataclass, replace

import numpy
from scipy import ndimage, signal

from sound import sampler
from sound.synth import RATE, dull, fall, glide, place, tone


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
    late: float = 0.0  # seconds of a slow beginning that are left out
    slow: float = 0.0  # seconds before a note is there; it begins so much earlier
    breath: float = 0.0  # how much a long note grows and sinks
    accent: float = 0.0  # how much harder a note begins than it goes on
    vibrato: float = 0.0  # for samples that stand still: hundredths of a half tone
    flat: tuple = ()  # how much too deep the samples are: (highest key, hundredths of a half tone)
    section: tuple = (0,)  # half tones to the samples that play together; each repeats itself at a pace of its own
    slur: float = 0.0  # seconds of a sample that are left out where the same bow goes on

    def __call__(self, frequency, seconds):
        key = round(69 + 12 * math.log2(frequency / 440))
        while key < self.lowest:
            key += 12
        keys = [(self.drum, 0)] if self.drum else [self.tuned(key + steps, -100 * steps) for steps in self.section]
        bank, length = sampler.KIT if self.drum else 0, max(seconds + self.late, self.held)
        sides = sampler.note(bank, self.program, keys, self.force, length, self.rings, self.vibrato)
        left, right = (numpy.frombuffer(side, numpy.float32) for side in sides)
        sound, tenth = (left + right)[int(self.late * RATE) :], RATE // 10
        if self.breath or self.accent:
            sound = self.shaped(sound, frequency, seconds)
        comes = int(self.late * RATE / 3)
        sound[:comes] *= numpy.linspace(0, 1, comes)
        power = (sound[: len(sound) // 90 * 90].reshape(-1, 90) ** 2).sum(axis=1, dtype=numpy.float64)
        loudest = math.sqrt(numpy.convolve(power, numpy.ones(tenth // 90), "valid").max() / tenth)
        if loudest < 1e-5:
            raise ValueError(f"instrument {self.program} has no note {key}")
        sound[-tenth:] *= numpy.linspace(1, 0, tenth)
        return sound * (self.level / loudest)

    def tuned(self, key, higher):
        """The key whose sample sounds, and by how much it is tuned."""
        return key, higher + next((flat for highest, flat in self.flat if key <= highest), 0)

    def within_slur(self, follows, goes_on):
        """For a note that flows out of the one before, or into the next."""
        begins = {"late": self.slur, "slow": 0} if follows else {}
        ends = {"rings": 0.1} if goes_on else {}
        return replace(self, breath=self.breath / 2, **begins, **ends)

    def shaped(self, sound, frequency, seconds):
        """As somebody blows, bows or sings: without the sample's wavering; the overtones come and go with the strength."""
        held, tenth = int(seconds * RATE), RATE // 10
        loud = numpy.sqrt(ndimage.uniform_filter1d(sound[: held + tenth] ** 2, tenth)[:held]) + 1e-6
        steady = numpy.clip(0.8 * loud.max() / loud, 0.5, 3)
        depth, part = self.breath * min(seconds / 2, 1), numpy.linspace(0, 1, held)
        shape = numpy.interp(part, (0, 0.4, 1), (1 - depth / 2, 1, 1 - depth))
        if self.accent:
            shape *= 1 + self.accent * (0.5 ** (part * seconds / 0.1) - 0.5)
        steady, shape = (numpy.append(row, numpy.full(len(sound) - held, row[-1])) for row in (steady * shape, shape))
        stays = math.exp(-4 * math.pi * frequency / RATE)
        body = signal.lfilter([1 - stays], [1, -stays], sound)
        return steady * (body + shape**2 * (sound - body))


@dataclass(frozen=True)
class Soft:
    """Another instrument whose notes come and go like breath, without its sharp overtones."""

    plays: Callable
    comes: float  # seconds in which a note grows
    goes: float  # seconds in which it sinks after its end
    high: float  # where its overtones end

    def __call__(self, frequency, seconds):
        sound = dull(self.plays(frequency, seconds + self.goes), self.high)
        when = (0, self.comes, max(seconds, self.comes), seconds + self.goes)
        part = numpy.interp(numpy.arange(len(sound)) / RATE, when, (0, 1, 1, 0))
        return sound * numpy.sin(part * numpy.pi / 2)


def gong(frequency, seconds):
    length = max(seconds, 0.3) + 8.8
    parts = ((1, 1), (1.48, 0.7), (1.93, 0.6), (2.71, 0.5), (3.62, 0.4), (5.13, 0.25), (7.4, 0.15))
    return 0.4 * sum(
        strength * tone(frequency * ratio, length) * fall(length, 2.2 / ratio**0.7, 0.06) for ratio, strength in parts
    )


def heartbeat(frequency, seconds):
    """With overtones, so that small speakers play it, too."""
    thud = tone(glide(78, 48, 0.25, 0.4), 0.25, (0.5, 0.5, 0.4, 0.3, 0.15)) * fall(0.25, 0.05, 0.008)
    return place((thud, 0, 1), (thud, 0.26, 0.7))


def drop(frequency, seconds):
    """Water falling into water."""
    return tone(glide(frequency, frequency * 1.9, 0.16, 1.6), 0.16) * fall(0.16, 0.03, 0.004) * 0.6


SECTION = (0, 5, -5)  # a sample is made for up to five keys

# --- Bowed
strings = Sampled(48, 0.50, 1.2, slow=0.05, section=SECTION, slur=0.35)
violins = replace(strings, level=0.42, late=0.1, slow=0, breath=0.4)  # for tunes, as the cellos
cellos = replace(violins, level=0.39, late=0.15)
short_strings = Sampled(48, 0.31, 0.3, force=124, late=0.04)  # their bows bite at once, for quick notes
tremolo = Sampled(44, 0.45, 1.0, slow=0.07, section=SECTION)
pad = Sampled(49, 0.24, 2.0, force=90, slow=0.17, section=SECTION)  # slow strings
veil = Soft(pad, 1.6, 2.2, 650)  # behind a curtain, they leave room for a tune
bows = Soft(strings, 0.9, 1.5, 3500)
cello = Sampled(42, 0.45, slow=0.12, slur=0.35)
far_cello = Soft(cello, 0.3, 0.5, 1800)
bass = Sampled(43, 0.36, 0.3, force=120, slow=0.06)

# --- Blown
horn = Sampled(60, 0.42, force=115, breath=0.4)
far_horn = replace(horn, level=0.40, force=60)
brass = Sampled(61, 0.52, force=120)
trumpet = Sampled(56, 0.50, force=120, breath=0.4, vibrato=8)
bugle = replace(trumpet, level=0.54, accent=0.6)
trombone = Sampled(57, 0.61, force=115, breath=0.4, accent=0.6, vibrato=6)
trombones = Sampled(57, 0.35, force=80, breath=0.4, vibrato=6)  # for tunes
tuba = Sampled(58, 0.42, 0.3, force=90)
flute = Sampled(73, 0.50, breath=0.4)
pan_flute = Sampled(75, 0.45, breath=0.4)
recorder = Sampled(74, 0.37, breath=0.4)
clarinet = Sampled(71, 0.44, breath=0.4, vibrato=4)
english_horn = Soft(Sampled(69, 0.42), 0.1, 0.5, 4000)
bassoon = Sampled(70, 0.42, breath=0.4)
bandoneon = Sampled(23, 0.29, breath=0.4)
organ = Sampled(19, 0.36, 1.2, slow=0.06)
pipe = Sampled(79, 0.42, 0.6)  # of an organ
engine = Soft(organ, 2.5, 2.5, 700)

# --- Sung
FLAT = (48, 22), (52, 37), (57, 28), (60, 6), (63, 20), (66, 11), (69, -8), (72, 0), (75, 25), (78, 5), (127, 12)
choir = Sampled(52, 0.32, 1.2, slow=0.09, flat=FLAT, section=SECTION)
men = replace(choir, level=0.27, late=0.18, slow=0, breath=0.4)
hum = Sampled(53, 0.30, 1.2)  # without words
singers = replace(hum, level=0.25, breath=0.4)
far_hum = Soft(hum, 1.2, 2.0, 4000)
applause = Sampled(126, 0.30)
glass = Sampled(92, 0.44, 1.5)  # rubbed
singing_glass = replace(glass, level=0.36, breath=0.4)
shimmer = Sampled(94, 0.30, 2.0)  # a pad with overtones up to where hearing ends

# --- Plucked, and keys
piano = Sampled(0, 0.42, held=2.5, force=100)
right_hand = replace(piano, held=0.9)
felt = Soft(piano, 0.02, 2.5, 1800)  # a piano with a cloth over its strings
stage_piano = Sampled(4, 0.40, 1.5, 4.0)
harpsichord = Sampled(6, 0.30, held=0.8)
harp = Sampled(46, 0.42, held=2.0, force=118)
plucked = Sampled(25, 0.36, held=0.8)
plucked_bass = Sampled(32, 0.40, 0.3, 0.4)
guitar = Sampled(24, 0.38, held=0.8, lowest=40)
muted_guitar = Sampled(28, 0.30, held=0.3)
banjo = Sampled(105, 0.42, held=0.6)
pizzicato = Sampled(45, 0.40, held=0.5)
dulcimer = Sampled(15, 0.44, held=1.5)

# --- Bars and bells
marimba = Sampled(12, 0.47, 0.3, 0.8, force=124)
bells = Sampled(14, 0.33, 1.5, 4.0)
glockenspiel = Sampled(9, 0.30, 1.5, 1.5)
celesta = Sampled(8, 0.32, 1.0, 2.0)
music_box = Sampled(10, 0.30, 1.5, 1.5)
crystal = Sampled(98, 0.30, 1.5, 2.0)
chimes = Sampled(0, 0.25, 2.5, 3.0, drum=84)  # a hand along thin bars

# --- Drums
drum = Sampled(47, 0.50, held=1.2, lowest=36, force=120)
war_drum = Sampled(116, 0.60, held=1.0, lowest=33, force=120)
tom = Sampled(117, 0.40, held=0.8, force=115)
deep_tom = Sampled(0, 0.40, 0.5, 0.6, drum=41)
hand_drum = Sampled(0, 0.36, 0.3, 0.4, drum=64)
small_drum = Sampled(0, 0.24, 0.3, 0.3, drum=62)
snare = Sampled(48, 0.22, 0.3, 0.4, drum=38, force=118)
sticks = Sampled(0, 0.16, 0.2, 0.2, drum=37)
cymbal = Sampled(48, 0.20, 1.0, 3.0, drum=57)
shaker = Sampled(0, 0.07, 0.2, 0.2, drum=70)
tambourine = Sampled(0, 0.10, 0.2, 0.4, drum=54)
triangle = Sampled(0, 0.16, 0.8, 1.0, drum=81)
cowbell = Sampled(0, 0.16, 0.2, 0.3, drum=56)
clang = Sampled(0, 0.16, 0.3, 0.8, drum=53)
wood = Sampled(0, 0.20, 0.2, 0.2, drum=77)


@functools.lru_cache(maxsize=300)
def play(instrument, frequency, seconds):
    return instrument(frequency, seconds).astype(numpy.float32)
