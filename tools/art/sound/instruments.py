"""The orchestra: each instrument answers one note, a row of floats that may ring on after its length."""

import functools

import numpy
from scipy import signal

from registry import random
from sound.synth import RATE, clock, crush, dull, fall, glide, hiss, saw, swell, tone


def wobble(seconds, rate=5.2, depth=0.004, after=0.3):
    """Vibrato that comes in after a while, as a factor of the frequency."""
    t = clock(seconds)
    return 1 + depth * numpy.sin(2 * numpy.pi * rate * t) * numpy.clip((t - after) / 0.5, 0, 1)


def ensemble(frequency, seconds, spread, players, bright, overtones=14):
    """Several players, none of them quite in tune."""
    rng = random(f"players {frequency:.2f} {players}")
    total = numpy.zeros(int(seconds * RATE))
    for _ in range(players):
        drift = wobble(seconds, rng.uniform(4.6, 5.8), 0.0035) * (1 + rng.normal(0, spread))
        total += tone(
            frequency * drift, seconds, [bright**index / (index + 1) for index in range(overtones)], rng.random()
        )
    return total / players


def pad(frequency, seconds):
    seconds += 2.5
    voice = ensemble(frequency, seconds, 0.0025, 4, 0.80, 10)
    return (
        voice
        * swell(seconds, min(2.2, seconds / 3), 2.8)
        * (1 + 0.15 * numpy.sin(2 * numpy.pi * clock(seconds) / 7))
        * 0.5
    )


def strings(frequency, seconds):
    seconds += 0.6
    return ensemble(frequency, seconds, 0.003, 4, 0.92, 18) * swell(seconds, min(0.30, seconds / 3), 0.6) * 0.8


def short_strings(frequency, seconds):
    return ensemble(frequency, 0.35, 0.003, 3, 0.95, 16) * fall(0.35, 0.06, 0.008) * 1.3


def horn(frequency, seconds):
    seconds += 0.25
    t = clock(seconds)
    opening = numpy.clip(t / 0.16, 0, 1)
    soft = tone(frequency * wobble(seconds, 4.8, 0.003, 0.5), seconds, (1, 0.75, 0.45, 0.2, 0.1))
    loud = tone(frequency * wobble(seconds, 4.8, 0.003, 0.5), seconds, (0, 0.3, 0.5, 0.45, 0.35, 0.22, 0.15, 0.1))
    return (soft + loud * opening**2 * 0.8) * swell(seconds, 0.07, 0.25) * 0.45


def brass(frequency, seconds):
    return crush(horn(frequency, seconds) + 0.35 * horn(frequency * 1.003, seconds), 1.6) * 0.8


def flute(frequency, seconds):
    seconds += 0.15
    rng = random(f"flute {frequency:.1f}")
    air = hiss(rng, seconds, frequency * 0.9, frequency * 3) * 0.10
    return (
        (tone(frequency * wobble(seconds, 5, 0.006, 0.25), seconds, (1, 0.22, 0.10, 0.03)) + air)
        * swell(seconds, 0.07, 0.15)
        * 0.7
    )


def clarinet(frequency, seconds):
    seconds += 0.15
    return (
        tone(frequency * wobble(seconds, 4.5, 0.002), seconds, (1, 0.04, 0.55, 0.03, 0.32, 0.02, 0.15, 0, 0.08))
        * swell(seconds, 0.06, 0.15)
        * 0.5
    )


def organ(frequency, seconds):
    seconds += 0.3
    pipes = sum(
        strength * tone(frequency * ratio * (1 + 0.0007 * index), seconds, (1, 0.25, 0.1))
        for index, (ratio, strength) in enumerate(((0.5, 0.6), (1, 1), (2, 0.55), (3, 0.25), (4, 0.28)))
    )
    return pipes * swell(seconds, 0.08, 0.3) * 0.32


def choir(frequency, seconds):
    """Voices on "ah": a buzz through the resonances of a mouth."""
    seconds += 0.9
    buzz = ensemble(frequency, seconds, 0.004, 5, 0.99, max(4, min(30, int(4200 / frequency))))
    total = numpy.zeros_like(buzz)
    for middle, strength in ((640, 1.0), (1120, 0.6), (2700, 0.22)):
        top = signal.iirpeak(middle, 4, fs=RATE)
        total += strength * signal.lfilter(*top, buzz)
    return total * swell(seconds, min(0.8, seconds / 3), 0.9) * 1.5


def struck(frequency, seconds, parts, half, hard=0.001):
    """A string or a bar that is hit and rings out."""
    length = min(max(seconds, 0.3) + half * 4, half * 9)
    return sum(
        strength * tone(frequency * ratio, length) * fall(length, half / ratio**0.7, hard)
        for ratio, strength in parts
        if frequency * ratio < 15000
    )


def piano(frequency, seconds):
    stiff = 0.0004
    return (
        struck(
            frequency, seconds, [(n * (1 + stiff * n * n) ** 0.5, 0.75 ** (n - 1)) for n in range(1, 12)], 0.9, 0.003
        )
        * 0.42
    )


def harp(frequency, seconds):
    return struck(frequency, seconds, [(n, 0.55 ** (n - 1)) for n in range(1, 9)], 0.45) * 0.55


def plucked(frequency, seconds):
    return struck(frequency, seconds, [(n, 0.8 ** (n - 1) * (1 if n % 3 else 0.4)) for n in range(1, 14)], 0.25) * 0.42


def harpsichord(frequency, seconds):
    return (
        struck(frequency, seconds, [(n, 0.9 ** (n - 1) * (1 if n % 2 else 0.7)) for n in range(1, 20)], 0.40, 0.0005)
        * 0.26
    )


def dulcimer(frequency, seconds):
    return (
        struck(frequency, seconds, [(n, 0.7 ** (n - 1)) for n in range(1, 10)], 0.5)
        + struck(frequency * 1.004, seconds, [(n, 0.7 ** (n - 1)) for n in range(1, 10)], 0.5)
    ) * 0.28


def marimba(frequency, seconds):
    return struck(frequency, seconds, ((1, 1), (3.93, 0.35), (9.2, 0.12)), 0.14) * 0.8


def bells(frequency, seconds):
    return struck(frequency, seconds, ((0.5, 0.25), (1, 1), (2, 0.5), (2.76, 0.35), (5.4, 0.15)), 1.1) * 0.45


def glass(frequency, seconds):
    """A glass harmonica: rubbed, not struck."""
    seconds += 0.8
    return (
        tone(frequency * wobble(seconds, 3.4, 0.002, 0), seconds, (1, 0.08, 0.12, 0.02))
        * swell(seconds, min(0.4, seconds / 3), 0.8)
        * (1 + 0.2 * numpy.sin(2 * numpy.pi * 3.4 * clock(seconds)))
        * 0.55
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


def bass(frequency, seconds):
    return dull(saw(frequency, seconds + 0.1), 420) * swell(seconds + 0.1, 0.02, 0.1) * 0.9


def drum(frequency, seconds):
    """Deep skin; the note is its pitch."""
    rng = random("drum")
    return tone(glide(frequency * 1.7, frequency, 0.9, 0.25), 0.9) * fall(0.9, 0.13) + 0.25 * hiss(
        rng, 0.9, 60, 900
    ) * fall(0.9, 0.03)


def snare(frequency, seconds):
    rng = random("snare")
    return 0.6 * hiss(rng, 0.25, 900, 9000) * fall(0.25, 0.035) + 0.4 * tone(glide(260, 180, 0.25), 0.25) * fall(
        0.25, 0.03
    )


def shaker(frequency, seconds):
    rng = random("shaker")
    return 0.35 * hiss(rng, 0.12, 5000, 14000) * fall(0.12, 0.018, 0.006)


def clang(frequency, seconds):
    return struck(frequency, 0.2, ((1, 1), (1.51, 0.8), (2.32, 0.7), (3.77, 0.5), (5.9, 0.3)), 0.09) * 0.35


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
