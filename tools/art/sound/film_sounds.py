"""What is heard besides the music, in films and on the ground. The course of a sound says how strong it is when."""

import numpy
from scipy import signal

from sound import instruments as play
from sound.synth import RATE, bell, clock, dull, fall, glide, hiss, place, rush, saw, swell, tone


def course(*points):
    """Points: (second, strength), and straight between them."""
    seconds, strengths = zip(*points)
    return numpy.interp(clock(seconds[-1]), seconds, strengths)


def lasting(row):
    """Its seconds, and half a sample more, or rounding could take one away."""
    return (len(row) + 0.5) / RATE


def wander(rng, seconds, low, high):
    """Slowly to and fro between two values, never twice the same way."""
    t = clock(seconds)
    turns = [t * rng.uniform(0.7, 1.3) / period + rng.random() for period in (1.7, 3.1, 5.3)]
    return low * (high / low) ** (0.5 + sum(numpy.sin(2 * numpy.pi * turn) for turn in turns) / 6)


def crackling(rng, seconds, each_second, low, high):
    """Many small snaps, most of them faint."""
    snaps = numpy.zeros(int(seconds * RATE))
    where = rng.integers(0, len(snaps), int(each_second * seconds))
    snaps[where] = rng.choice((-1, 1), len(where)) * rng.random(len(where)) ** 4
    return signal.sosfilt(signal.butter(2, (low, high), "band", fs=RATE, output="sos"), snaps) * 3


def loudest(sound):
    """How strong its loudest quarter of a second is, without tones that are felt more than heard."""
    sound, quarter = numpy.atleast_2d(sound - dull(sound, 100)), RATE // 4
    parts = sound[:, : sound.shape[1] // quarter * quarter].reshape(len(sound), -1, quarter)
    return numpy.sqrt((parts**2).mean(axis=2).sum(axis=0).max())


class Scene:
    """What the pictures sound like, under music that is complete. Levels are decibels beside its loudest moment."""

    def __init__(self, score):
        self.score, self.music = score, loudest(score.sides)

    def add(self, second, level, side, make, *arguments):
        """Side: from -1 (left) to 1, or the two between which it moves."""
        sound, start = make(self.score.rng, *arguments), int(second * RATE)
        sound = sound * (10 ** (level / 20) * self.music / loudest(sound))
        sound = sound[: self.score.sides.shape[1] - start]
        side = numpy.linspace(*(side if isinstance(side, tuple) else (side, side)), len(sound))
        self.score.sides[0, start : start + len(sound)] += sound * numpy.sqrt(0.5 - side / 2)
        self.score.sides[1, start : start + len(sound)] += sound * numpy.sqrt(0.5 + side / 2)

    def surround(self, second, level, make, *arguments):
        """Air and crowds, which are everywhere: two that differ."""
        for side in (-0.8, 0.8):
            self.add(second, level - 3, side, make, *arguments)


# --- Ships


def engine(rng, near, deep=50):
    """A large ship far off only rumbles; near by its jets roar."""
    seconds = lasting(near)
    drone = dull(saw(deep * wander(rng, seconds, 0.98, 1.02), seconds, count=8), 300)
    rumble = dull(hiss(rng, seconds, 40, 300), 280) * 2 + 0.4 * drone
    return near * rumble + near**2 * 3 * hiss(rng, seconds, 250, 2600) * wander(rng, seconds, 0.6, 1)


def thrust(rng, strong):
    """The fire on which a ship sets down."""
    seconds = lasting(strong)
    flutter = 0.75 + 0.25 * dull(numpy.sign(hiss(rng, seconds, 20, 60)), 60)
    roar = hiss(rng, seconds, 60, 700) + 0.35 * hiss(rng, seconds, 700, 4500)
    return strong * flutter * (roar + 0.3 * crackling(rng, seconds, 900, 300, 3000))


def touch_down(rng):
    """Legs on the ground, their springs, and what is loose on board."""
    ground = tone(glide(150, 60, 0.5, 0.5), 0.5) * fall(0.5, 0.06) + 0.8 * hiss(rng, 0.5, 90, 900) * fall(0.5, 0.04)
    springs = hiss(rng, 0.7, 900, 5000) * swell(0.7, 0.08, 0.6)
    clank = sum(bell(frequency, 0.5, 0.05, 0.7) for frequency in (171, 263, 411))
    return place((ground, 0, 1), (clank, 0.02, 0.15), (clank, 0.19, 0.06), (springs, 0.12, 0.13))


def leap(rng, seconds):
    """A ship draws space together, and is gone."""
    pull = rush(rng, glide(160, 5200, seconds, 1.6), 0.7) * swell(seconds, seconds * 0.95, 0.05)
    whine = tone(glide(73, 587, seconds, 2.0), seconds, (1, 0.4, 0.3, 0.1)) * swell(seconds, seconds * 0.95, 0.05)
    clap = tone(glide(120, 36, 1.8, 0.4), 1.8) + 0.6 * hiss(rng, 1.8, 60, 1800)
    return place((pull, 0, 0.8), (whine, 0, 0.12), (clap * fall(1.8, 0.25), seconds - 0.03, 0.8))


def ember(rng, hot):
    """Air that burns round a falling ship."""
    seconds = lasting(hot)
    return hot * (rush(rng, wander(rng, seconds, 250, 700), 0.9) + 0.5 * crackling(rng, seconds, 400, 500, 5000))


def space(rng, strong):
    """The deep hum between the worlds: a D, as most films end on it."""
    seconds = lasting(strong)
    hum = sum(tone(pitch, seconds, (1, 0.5, 0.3), rng.random()) for pitch in (36.5, 36.9, 55.0, 73.2, 73.6))
    return strong * (hum / 5 + 0.5 * hiss(rng, seconds, 60, 260)) * wander(rng, seconds, 0.6, 1)


# --- Worlds


def wind(rng, strong, low=200, high=700, width=0.5):
    """It blows in gusts: the stronger, the higher. In the strongest it sings; a narrow one whistles."""
    seconds = lasting(strong)
    gust = numpy.clip(wander(rng, seconds, 0.35, 1) * (1 + 0.6 * hiss(rng, seconds, 0.3, 5)), 0.1, 1.3)
    pitch = low * (high / low) ** gust
    air = rush(rng, pitch, 1.2) + 0.4 * hiss(rng, seconds, 50, low)
    return strong * gust * (air + gust**2 * rush(rng, pitch * 1.3, width / 2))


def surf(rng, strong):
    """Waves that run up a beach, each of them with foam."""
    seconds = lasting(strong)
    waves = numpy.maximum(0, numpy.sin(2 * numpy.pi * (clock(seconds) / 2.9 + 0.1)))
    foam = numpy.maximum(0, numpy.sin(2 * numpy.pi * (clock(seconds) / 2.9 - 0.03)))
    return strong * (hiss(rng, seconds, 80, 900) * (0.45 + waves) + 0.4 * hiss(rng, seconds, 1200, 8000) * foam**2)


def crickets(rng, strong):
    """Three chirps and a pause."""
    t = clock(lasting(strong))
    total = numpy.zeros(len(t))
    for pitch, pace, part in ((4150, 0.62, 1.0), (4620, 0.71, 0.5)):
        beat = (t / pace + rng.random()) % 1 * 7
        chirp = numpy.sin(numpy.pi * beat) ** 2 * (beat < 3)
        total += part * chirp * numpy.sin(2 * numpy.pi * pitch * t)
    return strong * total


def bubbles(rng, strong):
    """Thick mud that boils."""
    seconds = lasting(strong)
    pops = []
    for _ in range(int(seconds * 5)):
        deep, length = rng.uniform(90, 330), rng.uniform(0.06, 0.16)
        pop = tone(glide(deep, deep * 2.1, length, 1.8), length) * swell(length, length * 0.7, 0.01)
        pops.append((pop, rng.uniform(0, seconds - length), rng.uniform(0.2, 1)))
    return strong * place((strong, 0, 0), *pops)[: len(strong)]


def lava(rng, strong):
    """The ground growls, and embers snap."""
    seconds = lasting(strong)
    growl = hiss(rng, seconds, 35, 170) * wander(rng, seconds, 0.4, 1.2)
    return strong * (growl + 0.5 * crackling(rng, seconds, 60, 700, 5000))


# --- People and war


def cheers(rng, strong, voices=260):
    """A crowd far away. All clap, and each calls out at a pitch of his own."""
    seconds = lasting(strong)
    claps = sum(play.applause(pitch, seconds) for pitch in rng.choice((196, 233, 277, 330, 392), 3, replace=False))
    calls = []
    for _ in range(voices):
        sung = play.play(play.choir, rng.choice((175, 208, 247, 294, 349, 415, 494)), 2.4)
        length = rng.uniform(0.4, 1.3)
        pace = glide(1, rng.uniform(0.65, 1.25), length, rng.uniform(1, 2.5)) * rng.uniform(0.85, 1.15)
        pace *= 1 + 0.25 * numpy.sin(numpy.linspace(0, rng.uniform(2.5, 4), len(pace)))  # up and down
        call = numpy.interp(rng.uniform(2000, 20000) + numpy.cumsum(pace), numpy.arange(len(sung)), sung)
        calls.append((call * swell(length, 0.08, length * 0.6), rng.uniform(0, seconds - length), rng.uniform(0.3, 1)))
    return strong * place((claps, 0, 0.9), *calls)[: len(strong)]


def firework(rng):
    """A dull crack over the town, then sparks."""
    crack = 2 * hiss(rng, 0.5, 110, 1600) + 0.5 * tone(glide(190, 80, 0.5, 0.5), 0.5)
    sparks = crackling(rng, 1.2, 500, 1800, 8000) * swell(1.2, 0.25, 0.9)
    return place((crack * fall(0.5, 0.05), 0, 1), (sparks, 0.15, 0.5))


def bomb(rng):
    """Heard from orbit, if one could."""
    boom = tone(glide(170, rng.uniform(38, 60), 2.4, 0.4), 2.4) * fall(2.4, 0.3)
    return dull(boom + 2 * hiss(rng, 2.4, 90, 900) * fall(2.4, 0.25, 0.02), 700)


def gunfire(rng):
    """A few shots behind the next hill. The farther, the duller."""
    low = hiss(rng, 0.4, 90, 500) * fall(0.4, 0.07)
    shots, pace = rng.integers(3, 9), rng.uniform(0.09, 0.16)
    burst = []
    for index in range(shots):
        crack = hiss(rng, 0.4, 300, 3500) * fall(0.4, 0.018) + 0.7 * low
        burst.append((crack, index * pace * rng.uniform(0.95, 1.05), rng.uniform(0.7, 1)))
    return dull(place(*burst), rng.uniform(1000, 3000))


def extinguished(rng):
    """The light of a world is drawn out of it."""
    hum = saw(glide(330, 41, 1.6, 0.5), 1.6, 1.2, 10) * fall(1.6, 0.3, 0.05)
    return place((hum, 0, 0.6), (dull(hiss(rng, 0.9, 60, 900), 700) * fall(0.9, 0.12), 0, 0.8))
