"""Makes sounds out of sines and noise. A sound is a row of floats, 44,100 a second."""

import os
import subprocess
import wave

import numpy
from scipy import fft, signal

RATE = 44100
NOTES = {name: number for number, name in enumerate("C C# D D# E F F# G G# A A# B".split())}


def note(name):
    """The frequency of a note such as "A4"."""
    return 440 * 2 ** ((NOTES[name[:-1]] - 9) / 12 + int(name[-1]) - 4)


def clock(seconds):
    return numpy.arange(int(seconds * RATE)) / RATE


def glide(first, last, seconds, bend=1.0):
    """A frequency that slides; a bend above 1 moves late, below 1 early."""
    return first * (last / first) ** (numpy.linspace(0, 1, int(seconds * RATE)) ** bend)


def tone(frequency, seconds, overtones=(1,), shift=0.0):
    """A frequency may be a row that changes; overtones are strengths of its multiples."""
    frequency = numpy.broadcast_to(frequency, int(seconds * RATE))
    phase = 2 * numpy.pi * (numpy.cumsum(frequency) / RATE + shift)
    highest = frequency.max()
    return sum(
        strength * numpy.sin((index + 1) * phase)
        for index, strength in enumerate(overtones)
        if strength and highest * (index + 1) < RATE * 0.45
    )


def saw(frequency, seconds, dull=1.0, count=24):
    return tone(frequency, seconds, [1 / (index + 1) ** dull for index in range(count)]) * 0.6


def fall(seconds, half, attack=0.002):
    """Loud at once, then half as loud after each `half` seconds."""
    t = clock(seconds)
    return numpy.minimum(1, t / attack) * 0.5 ** (t / half)


def swell(seconds, attack, release):
    t = clock(seconds)
    return numpy.clip(numpy.minimum(t / attack, (seconds - t) / release), 0, 1) ** 1.5


def hiss(rng, seconds, low=20, high=18000):
    """Noise between two frequencies."""
    count = int(seconds * RATE)
    spectrum = numpy.fft.rfft(rng.standard_normal(count))
    frequency = numpy.fft.rfftfreq(count, 1 / RATE)
    spectrum /= numpy.sqrt(1 + (low / numpy.maximum(frequency, 1)) ** 6) * numpy.sqrt(1 + (frequency / high) ** 6)
    sound = numpy.fft.irfft(spectrum, count)
    return sound / (numpy.abs(sound).max() + 1e-9)


def rush(rng, centre, width=0.5, bands=14):
    """Noise whose middle moves; `centre` is a row of frequencies, the width is in octaves."""
    seconds = len(centre) / RATE
    middles = numpy.geomspace(centre.min() * 0.7, centre.max() * 1.4, bands)
    total = numpy.zeros(len(centre))
    for middle in middles:
        total += hiss(rng, seconds, middle * 0.85, middle * 1.18)[: len(centre)] * numpy.exp(
            -((numpy.log2(centre / middle) / width) ** 2)
        )
    return total / (numpy.abs(total).max() + 1e-9)


def bell(frequency, seconds, half=0.3, bright=0.5):
    """Partials of struck metal; the high ones die first."""
    parts = ((1, 1), (2.0, 0.6), (2.76, 0.5), (4.07, 0.3), (5.40, 0.25), (8.93, 0.12))
    return sum(
        strength * bright**index * tone(frequency * ratio, seconds) * fall(seconds, half / ratio**0.6)
        for index, (ratio, strength) in enumerate(parts)
        if frequency * ratio < 18000
    )


def place(*parts):
    """Lays sounds at their seconds: (sound, when, strength)."""
    length = max(int(when * RATE) + len(sound) for sound, when, _ in parts)
    total = numpy.zeros(length)
    for sound, when, strength in parts:
        start = int(when * RATE)
        total[start : start + len(sound)] += sound * strength
    return total


def room(rng, sound, seconds=1.2, share=0.3, low=200, high=6000):
    """Adds the echo of a hall."""
    echo = hiss(rng, seconds, low, high) * fall(seconds, seconds / 6, 0.01)
    echo /= numpy.sqrt((echo**2).sum())
    wet = signal.fftconvolve(sound, echo)
    dry = numpy.pad(sound, (0, len(wet) - len(sound)))
    return dry * (1 - share) + wet * share * 1.6


def echoing(sound, echo):
    """The sound in a hall, of which `echo` is the answer to a clap. For minutes of music in short floats."""
    size = fft.next_fast_len(6 * len(echo), real=True)
    step, hall = size - len(echo) + 1, fft.rfft(echo, size)
    total = numpy.zeros(len(sound) + size, numpy.float32)
    for start in range(0, len(sound), step):
        total[start : start + size] += fft.irfft(fft.rfft(sound[start : start + step], size) * hall, size)
    return total[: len(sound)]


def dull(sound, high):
    return signal.sosfiltfilt(signal.butter(2, high, fs=RATE, output="sos"), sound)


def crush(sound, strength):
    """Soft overload."""
    return numpy.tanh(sound * strength) / numpy.tanh(strength)


def save_wav(path, sound, seconds, loudest=-3.0):
    """One channel of 16 bits, faded out at its end, its loudest point at so many decibels."""
    sound = numpy.asarray(sound, numpy.float64)[: int(seconds * RATE)]
    fade = min(len(sound) // 4, int(0.02 * RATE))
    sound[-fade:] *= numpy.linspace(1, 0, fade)
    peak = numpy.abs(sound).max()
    if not peak > 0:
        raise ValueError(f"{path}: the sound is silent")
    data = (sound / peak * 10 ** (loudest / 20) * 32767).astype("<i2")
    write_wav(path, data, 1)


def write_wav(path, data, channels):
    beside = f"{path}.{os.getpid()}.part"
    with wave.open(beside, "wb") as file:
        file.setnchannels(channels)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(data.tobytes())
    os.replace(beside, path)


def save_ogg(path, left, right, loudness=-16.0):
    """Two channels as Vorbis, at an even loudness, peaks rounded off."""
    both = numpy.stack([left, right], axis=1)
    heard = signal.sosfilt(signal.butter(2, 100, "high", fs=RATE, output="sos"), both, axis=0)  # low tones sound softer
    blocks = (heard[: len(heard) // RATE * RATE].reshape(-1, RATE, 2) ** 2).mean(axis=(1, 2)) * 2
    loud = blocks[blocks > blocks.max() * 0.01].mean()
    both = both * 10 ** ((loudness - 0.2) / 20) / numpy.sqrt(loud)
    loudest = numpy.abs(both) > 0.7
    peaks = both[loudest]
    both[loudest] = numpy.sign(peaks) * (0.7 + 0.28 * numpy.tanh((numpy.abs(peaks) - 0.7) / 0.28))
    source, beside = f"{path}.{os.getpid()}.wav.part", f"{path}.{os.getpid()}.part"
    write_wav(source, (both * 32767).astype("<i2"), 2)
    try:
        answer = subprocess.run(["oggenc", "-Q", "-q", "5", "-o", beside, source], capture_output=True, text=True)
        if answer.returncode != 0:
            raise RuntimeError("oggenc can't write the music:\n" + answer.stderr[-800:])
        os.replace(beside, path)
    finally:
        os.remove(source)
