"""Clouds, stars and soft light, as arrays of floats. All of it joins at opposite edges."""

import numpy
from scipy import fft, ndimage


def cloud(rng, height, width, roughness=2.0, largest=1.0):
    """Fractal noise from 0 to 1, evenly spread. A higher roughness number is smoother; `largest` leaves out shapes
    larger than this share of the picture."""
    down = numpy.fft.fftfreq(height).astype(numpy.float32)[:, None] * height
    across = numpy.fft.rfftfreq(width).astype(numpy.float32)[None, :] * height  # the same scale both ways
    frequency = numpy.hypot(down, across)
    frequency[0, 0] = 1
    power = frequency ** numpy.float32(-(roughness / 2 + 0.5))
    power[frequency < 1 / largest] = 0
    power[0, 0] = 0
    turn = rng.random(frequency.shape).astype(numpy.float32) * numpy.float32(2 * numpy.pi)
    waves = numpy.empty(frequency.shape, numpy.complex64)  # single precision takes a tenth of the time
    waves.real, waves.imag = power * numpy.cos(turn), power * numpy.sin(turn)
    return spread(fft.irfft2(waves, (height, width)))


def spread(field):
    """Puts the field's values between 0 and 1, the middle ones near 0.5."""
    field = (field - field.mean()) / (field.std() + 1e-9)
    return 0.5 + 0.5 * numpy.tanh(field * 0.8)


def warp(field, push_x, push_y, strength):
    """Draws the field out of place by two other fields (0 to 1), `strength` texels at most."""
    height, width = field.shape
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    places = (y + (push_y - 0.5) * 2 * strength, x + (push_x - 0.5) * 2 * strength)
    return ndimage.map_coordinates(field, places, order=1, mode="grid-wrap")


def blur(field, sigma):
    return ndimage.gaussian_filter(field, sigma, mode="wrap")


def ramp(field, low, high):
    """0 below low, 1 above high, smooth between them."""
    t = numpy.clip((field - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def mix(one, other, share):
    """Blends two colours or pictures; the share may be a field."""
    share = numpy.asarray(share, numpy.float32)
    if share.ndim == 2:
        share = share[..., None]
    return numpy.asarray(one, numpy.float32) * (1 - share) + numpy.asarray(other, numpy.float32) * share


def stars(rng, height, width, count, brightest=1.0, rays=True):
    """Light of many small stars, red, green, blue; nearly all are faint, and one in two hundred has rays."""
    light = numpy.zeros((height, width, 3), numpy.float32)
    strength = brightest * (0.08 + 0.92 * rng.random(count) ** 7)
    tints = numpy.array([(0.62, 0.76, 1), (0.85, 0.92, 1), (1, 1, 1), (1, 0.92, 0.78), (1, 0.78, 0.6)], numpy.float32)
    colour = tints[rng.integers(0, len(tints), count)] * strength[:, None]
    y, x = rng.random(count) * height, rng.random(count) * width
    row, column = numpy.floor(y).astype(int), numpy.floor(x).astype(int)
    part_y, part_x = (y - row)[:, None], (x - column)[:, None]
    for down, share_y in ((0, 1 - part_y), (1, part_y)):
        for right, share_x in ((0, 1 - part_x), (1, part_x)):
            numpy.add.at(light, ((row + down) % height, (column + right) % width), colour * share_y * share_x)
    glow = numpy.zeros_like(light)
    large = numpy.flatnonzero(strength > 0.45 * brightest)
    numpy.add.at(glow, (row[large] % height, column[large] % width), colour[large])
    light += ndimage.gaussian_filter(glow, (1.0, 1.0, 0), mode="wrap") * 4
    light += ndimage.gaussian_filter(glow, (4, 4, 0), mode="wrap") * 14
    if rays:
        for star in numpy.argsort(-strength)[:max(1, count // 200)]:
            length = int(5 + 9 * strength[star])
            fall = (1 - numpy.abs(numpy.arange(-length, length + 1)) / (length + 1)) ** 3 * 0.7
            reach = numpy.arange(-length, length + 1)
            light[row[star] % height, (column[star] + reach) % width] += fall[:, None] * colour[star]
            light[(row[star] + reach) % height, column[star] % width] += fall[:, None] * colour[star]
    return light


def opaque(colour):
    """Adds the alpha that a picture without holes has."""
    return numpy.concatenate([colour, numpy.ones((*colour.shape[:2], 1), colour.dtype)], axis=2)
