"""Makes sounds out of sines and noise. A sound is a row of floats, 44,100 a second."""

import os
import subprocess
import wave

import numpy
from scipy import fft, signal

RATE = 44100
KEYS = {"C": 12, "D": 14, "E": 16, "F": 17, "G": 19, "A": 21, "B": 23}  # of the lowest octave


def key_of(name):
    """The piano's key of a note such as "Bb4", from 21 to 108."""
    return KEYS[name[0]] + 12 * int(name[-1]) + name.count("#") - name.count("b")


def note(name):
    """The frequency of a note such as "A4"."""
    return 440 * 2 ** ((key_of(name) - 69) / 12)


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


def shade(sound, heard):
    """Lets each tone through as far as heard(tones, part) says: both are grids, part runs from 0 to 1 with the time."""
    tones, when, spectrum = signal.stft(sound, RATE, nperseg=1024, noverlap=768)
    spectrum *= heard(tones[:, None] + 20, (when / max(when[-1], 1e-9))[None, :])
    return signal.istft(spectrum, RATE, nperseg=1024, noverlap=768)[1][: len(sound)]


def darken(sound, first, last, bend=0.5):
    """What lies above the limit is lost, and the limit falls: fire burns out, a sound gets further away."""
    return shade(sound, lambda tones, part: 1 / (1 + (tones / (first * (last / first) ** part**bend)) ** 3))


def rush(rng, centre, width=0.5):
    """Noise whose middle moves; `centre` is a row of frequencies, the width is in octaves."""
    middles = numpy.interp(numpy.linspace(0, 1, 200), numpy.linspace(0, 1, len(centre)), centre)

    def heard(tones, part):
        middle = numpy.interp(part, numpy.linspace(0, 1, 200), middles)
        return numpy.exp(-0.5 * (numpy.log2(tones / middle) / width) ** 2) * numpy.sqrt(1000 / tones)

    total = shade(rng.standard_normal(len(centre)), heard)
    return total / (numpy.abs(total).max() + 1e-9)


def bell(frequency, seconds, half=0.3, bright=0.5):
    """Partials of struck metal; the high ones die first."""
    parts = ((1, 1), (2.0, 0.6), (2.76, 0.5), (4.07, 0.3), (5.40, 0.25), (8.93, 0.12))
    return sum(
        strength * bright**index * tone(frequency * ratio, seconds) * fall(seconds, half / ratio**0.6)
        for index, (ratio, strength) in enumerate(parts)
        if frequency * ratio < 18000
    )


def plate(rng, lowest, seconds, half, count=26):
    """The ring of a sheet of metal: crowded partials, out of tune with each other; the high ones die first."""
    ratios = numpy.arange(1, count + 1)[:, None] ** 1.25 * rng.uniform(0.88, 1.12, (count, 1))
    ratios = ratios[lowest * ratios[:, 0] < 11000]
    t, turn = clock(seconds), rng.random((len(ratios), 1))
    waves = numpy.sin(2 * numpy.pi * (lowest * ratios * t + turn)) * 0.5 ** (t / half * ratios**0.5) / ratios**0.4
    return waves.sum(axis=0) / 4


def pulses(rng, rate, uneven=0.3):
    """Single knocks at a rate that may change (a row), early or late and stronger or weaker by chance."""
    phase = numpy.cumsum(rate) / RATE
    beats = numpy.arange(phase[-1]) + rng.uniform(0, uneven, int(numpy.ceil(phase[-1])))
    row = numpy.zeros(len(phase))
    row[numpy.searchsorted(phase, beats).clip(0, len(row) - 1)] = rng.uniform(1 - uneven, 1, len(beats))
    return row


def shower(rng, seconds, half, count):
    """Single knocks, many at first, then ever fewer and weaker: sparks and debris."""
    when = rng.exponential(half / 0.69, count)
    strength = rng.uniform(0.2, 1, count) ** 2 * 0.5 ** (when / half / 2) * rng.choice((-1, 1), count)
    row = numpy.zeros(int(seconds * RATE))
    inside = when < seconds
    row[(when[inside] * RATE).astype(int)] = strength[inside]
    return row


def ringing(knocks, thing):
    """The knocks on a thing: each gives the thing's whole sound."""
    sound = signal.fftconvolve(knocks, thing)[: len(knocks)]
    return sound / (numpy.abs(sound).max() + 1e-9)


def passing(sound, near=0.3):
    """The sound comes, is nearest at this part of its time, and goes away: lower, darker and softer."""
    part = numpy.linspace(0, 1, len(sound))
    speed = 1.08 - 0.3 / (1 + numpy.exp((near - part) * 14))
    moved = numpy.interp(numpy.cumsum(speed), numpy.arange(len(sound)), sound, right=0)
    return darken(moved, 9000, 1200, 0.8) / (1 + ((part - near) / 0.22) ** 2)


def place(*parts):
    """Lays sounds at their seconds: (sound, when, strength)."""
    length = max(int(when * RATE) + len(sound) for sound, when, _ in parts)
    total = numpy.zeros(length)
    for sound, when, strength in parts:
        start = int(when * RATE)
        total[start : start + len(sound)] += sound * strength
    return total


def room(rng, sound, seconds=1.2, share=0.3, low=200, high=6000):
    """Adds the echo of a hall, which gets darker while it dies."""
    echo = darken(hiss(rng, seconds, low, high), high, high / 8) * fall(seconds, seconds / 6, 0.01)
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


def loudness(sound):
    """Of its loudest 0.4 seconds, in decibels, as small speakers give it to our ears: without much bass."""
    heard = signal.sosfilt(signal.butter(2, 200, "high", fs=RATE, output="sos"), sound)
    heard = heard + 0.6 * signal.sosfilt(signal.butter(1, 1500, "high", fs=RATE, output="sos"), heard)
    power = signal.fftconvolve(heard**2, numpy.full(int(0.4 * RATE), 2.5 / RATE))
    return 10 * numpy.log10(power.max() + 1e-12)


def bend_peaks(sound, highest):
    """Rounds off what lies above two thirds of the highest value."""
    straight, bent = highest * 0.65, sound.copy()
    peaks = sound[loud := numpy.abs(sound) > straight]
    bent[loud] = numpy.sign(peaks) * (
        straight + (highest - straight) * numpy.tanh((numpy.abs(peaks) - straight) / (highest - straight))
    )
    return bent


def save_wav(path, sound, seconds, loudest=-3.0, loud=None):
    """One channel of 16 bits, faded out at its end, its loudest point at so many decibels. Where `loud` is given, the
    sound is heard that loud, whatever its shape, and the loudest point is only a limit."""
    sound = numpy.asarray(sound, numpy.float64)[: int(seconds * RATE)]
    fade = len(sound) // 8
    sound[-fade:] *= numpy.linspace(1, 0, fade)
    peak = numpy.abs(sound).max()
    if not peak > 0:
        raise ValueError(f"{path}: the sound is silent")
    highest = 10 ** (loudest / 20)
    if loud is None:
        sound = sound / peak * highest
    else:
        for _ in range(3):  # rounding off takes some of the loudness
            sound = bend_peaks(sound * 10 ** ((loud - loudness(sound)) / 20), highest)
    write_wav(path, (sound * 32767).astype("<i2"), 1)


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
    low = signal.butter(2, 100, "high", fs=RATE, output="sos").astype(numpy.float32)
    heard = signal.sosfilt(low, both, axis=0)  # low tones sound softer
    blocks = (heard[: len(heard) // RATE * RATE].reshape(-1, RATE, 2) ** 2).mean(axis=(1, 2)) * 2
    loud = blocks[blocks > blocks.max() * 0.01].mean()
    both = bend_peaks(both * (10 ** ((loudness - 0.2) / 20) / numpy.sqrt(loud)), 0.98)
    source, beside = f"{path}.{os.getpid()}.wav.part", f"{path}.{os.getpid()}.part"
    write_wav(source, (both * 32767).astype("<i2"), 2)
    try:
        command = ["oggenc", "-Q", "-q", "5", "--serial", "1", "-o", beside, source]  # else its number is random
        answer = subprocess.run(command, capture_output=True, text=True)
        if answer.returncode != 0:
            raise RuntimeError("oggenc can't write the music:\n" + answer.stderr[-800:])
        os.replace(beside, path)
    finally:
        os.remove(source)
