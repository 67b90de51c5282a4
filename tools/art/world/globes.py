"""Noise on a sphere, maps of it, and how a globe looks from afar."""

import numpy
from scipy import ndimage

from registry import random

GRAIN = 96  # the block of noise that all fractals read from; it repeats


def _block():
    field = random("block of noise").standard_normal((GRAIN,) * 3).astype(numpy.float32)
    field = ndimage.gaussian_filter(field, 1.1, mode="wrap")
    return field / field.std()


_noise = None


def fractal(name, points, octaves=8, first=1.0, gain=0.5, ridged=False):
    """Fractal noise at points in space (rows of x, y, z), about -1 to 1. `first` is the number of its largest shapes on a
    sphere's radius. Ridged noise has sharp crests."""
    global _noise
    if _noise is None:
        _noise = _block()
    rng = random(name)
    total, weight, size = 0, 1.0, 4.0 * first
    for _ in range(octaves):
        shift = rng.random(3) * GRAIN
        places = [points[..., axis] * size + shift[axis] for axis in range(3)]
        layer = ndimage.map_coordinates(_noise, places, order=1, mode="grid-wrap")
        total = total + weight * (1 - 2 * numpy.abs(layer) if ridged else layer)
        weight, size = weight * gain, size * 2.03
    return total * (1 - gain) * 1.3


def map_points(width):
    """The points of the unit sphere that the texels of a map (longitude by latitude) stand for; z is north."""
    height = width // 2
    longitude = ((numpy.arange(width, dtype=numpy.float32) + 0.5) / width * 2 - 1) * numpy.pi
    latitude = (0.5 - (numpy.arange(height, dtype=numpy.float32) + 0.5) / height) * numpy.pi
    level = numpy.cos(latitude)[:, None]
    return numpy.dstack(
        [
            level * numpy.cos(longitude),
            level * numpy.sin(longitude),
            numpy.repeat(numpy.sin(latitude)[:, None], width, 1),
        ]
    )


def relief(height, strength):
    """The slopes of a map's height field (to the east, to the south), the same at all latitudes."""
    rows, columns = height.shape
    latitude = (0.5 - (numpy.arange(rows) + 0.5) / rows) * numpy.pi
    east = (numpy.roll(height, -1, 1) - numpy.roll(height, 1, 1)) / 2
    east /= numpy.maximum(numpy.cos(latitude), 0.15)[:, None]
    south = numpy.gradient(height, axis=0)
    return east * strength * columns / 2048, south * strength * columns / 2048


SUN = numpy.array((-0.50, -0.52, 0.69))  # x right, y down, z toward the viewer


def globe(colours, size, turn, tilt=0.35, slopes=None, air=None, radius=0.98, edge=2):
    """A map seen as a ball, lit from the upper left. Turn from 0 to 1; air is the colour of the haze at the rim. The
    slopes are those of relief()."""
    wide = size * edge
    y, x = ((numpy.mgrid[0:wide, 0:wide].astype(numpy.float32) + 0.5) / (wide / 2) - 1) / radius
    distance = numpy.hypot(x, y)
    inside = numpy.minimum(distance, 0.9999)
    shrink = inside / numpy.maximum(distance, 1e-6)
    x, y = x * shrink, y * shrink
    depth = numpy.sqrt(1 - inside**2)
    across, up = x * numpy.cos(tilt) + y * numpy.sin(tilt), -y * numpy.cos(tilt) + x * numpy.sin(tilt)
    rows, columns = colours.shape[:2]
    row = (0.5 - numpy.arcsin(numpy.clip(up, -1, 1)) / numpy.pi) * rows - 0.5
    column = ((numpy.arctan2(across, depth) / (2 * numpy.pi) + turn) % 1) * columns - 0.5
    places = (numpy.clip(row, 0, rows - 1), column)
    surface = numpy.dstack(
        [ndimage.map_coordinates(colours[..., channel], places, order=1, mode="grid-wrap") for channel in range(3)]
    )
    light = x * SUN[0] + y * SUN[1] + depth * SUN[2]
    if slopes is not None:
        east, south = (ndimage.map_coordinates(slope, places, order=1, mode="grid-wrap") for slope in slopes)
        light = light - east * SUN[0] * 0.9 - south * SUN[1] * 0.9
    day = numpy.clip(light * 1.12 + 0.04, 0, None) ** 0.85
    cold = numpy.clip(-(x * SUN[0] + y * SUN[1]) + 0.1, 0, 1) * 0.10  # the weak blue light from the other side
    colour = surface * (0.035 + day)[..., None] + surface * cold[..., None] * (0.5, 0.8, 1.5)
    if air is not None:
        rim = (1 - depth) ** 2.2 * numpy.clip(light + 0.35, 0, 1)
        colour = colour + numpy.asarray(air) * rim[..., None] * 0.85
    alpha = numpy.clip((1 - distance) * radius * wide / 2 + 0.5, 0, 1)
    picture = numpy.dstack([numpy.clip(colour, 0, 1) * alpha[..., None], alpha])
    picture = picture.reshape(size, edge, size, edge, 4).mean((1, 3))
    picture[..., :3] /= numpy.maximum(picture[..., 3:], 1e-4)
    return picture
