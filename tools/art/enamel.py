"""Emblems: pieces of fired enamel and struck metal, one over the other, on a plate of dark steel."""

import functools

import numpy
from scipy import ndimage

import files
import look
import noise
from registry import random

SIZE, MARGIN, OUTLINE = 220, 18, 16  # in texels
RIM, WIRE, BAND = 3.2, 1.8, 13  # the metal edge of a glass, the wire between its two fields, and the outer field
CHAMFER = 7  # the sloping edge of struck metal


@functools.cache
def _surface(side):
    """What all emblems share: brush strokes, grain, the engraving below the glass (each around 0), and the light that
    the room throws on them (0 to 1)."""
    rng = random("enamel")
    white = rng.standard_normal((2, side, side)).astype(numpy.float32)
    strokes = ndimage.gaussian_filter(white[0], (0.9, 26), mode="wrap")
    grain = ndimage.gaussian_filter(white[1], 1.1, mode="wrap")
    y, x = (numpy.mgrid[0:side, 0:side].astype(numpy.float32) + 0.5 - side / 2) / look.SCALE
    engraved = numpy.sin((numpy.hypot(x, y) + 1.5 * numpy.sin(numpy.arctan2(y, x) * 24)) * (2 * numpy.pi / 5))
    across = (x + 1.5 * y) / 100 + (noise.cloud(rng, side, side, roughness=3.2) - 0.5) * 0.9
    room = numpy.exp(-((across + 0.45) / 0.3) ** 2) + 0.5 * numpy.exp(-((across - 0.62) / 0.12) ** 2)
    return strokes / strokes.std(), grain / grain.std(), engraved, room


def _metal(height, colour, brushed):
    """Metal of this relief, in texels: its slopes mirror the light of the upper left, or the dark, and its crests are
    worn bright."""
    strokes, grain, _, room = _surface(len(height))
    height = ndimage.gaussian_filter(height * look.SCALE, 1.1)
    worn = height - ndimage.gaussian_filter(height, 3)
    down, across = numpy.gradient(height)
    toward = (0.75 * across + down) / numpy.sqrt(across**2 + down**2 + 1)
    light = 0.86 + 0.8 * toward + 0.22 * worn + 0.4 * (room - 0.35) + brushed * strokes + 0.015 * grain
    light = numpy.clip(light, 0.1, 1.6)[..., None]
    tint, lit = look.rgb(colour), numpy.minimum(light, 1)
    return tint ** (1.6 - 0.6 * lit) * lit + (1 - tint) * (light - lit) * 1.5


def _struck(deep, metal):
    """Brushed metal with a cut edge and an engraved line along it."""
    room = noise.ramp(ndimage.maximum_filter(deep, 8 * look.SCALE), CHAMFER + 7, CHAMFER + 9)
    line = numpy.exp(-(((deep - CHAMFER - 3.5) / 0.9) ** 2)) * room
    return _metal(numpy.minimum(deep, CHAMFER) * 0.8 - 1.1 * line, metal, 0.045)


def _fired(deep, colour, metal):
    """Glass over engraved metal, held by a rim. Where there is room, a wire parts it into a deep and a pale field."""
    _, grain, engraved, room = _surface(len(deep))
    fields, count = ndimage.label(deep > BAND)
    tops = ndimage.maximum(deep, fields, range(count + 1))
    pale = (tops > BAND + 8)[fields] & (fields > 0)
    wire = numpy.clip(WIRE / 2 + 0.5 - numpy.abs(deep - BAND), 0, 1) * ndimage.maximum_filter(pale, 7)
    wall = numpy.maximum(numpy.clip(RIM + 0.5 - deep, 0, 1), wire)
    soft = ndimage.gaussian_filter(wall, 2.5)
    shade, caught = numpy.roll(soft, (4, 3), (0, 1)), numpy.roll(soft, (-5, -4), (0, 1))
    depth = 0.9 + 0.17 * pale + 0.045 * engraved + 0.015 * grain - 0.5 * shade + 0.22 * caught + 0.16 * (room - 0.35)
    depth = numpy.clip(depth, 0.1, 1.15)[..., None]
    glass = look.rgb(colour) ** (2.0 - depth) * depth + (0.2 * room**3)[..., None]
    return glass + (_metal(wall * 1.6, metal, 0.02) - glass) * wall[..., None]


def emblem(metal, *parts):
    """The picture, 256 by 256. The parts, from the lowest to the uppermost, are the name of a sign and the colour of
    its glass, or None for a piece of the metal alone."""
    shapes = [numpy.pad(look.sign_shape(name, SIZE), MARGIN * look.SCALE) for name, _ in parts]
    # The map shows an emblem some 12 pixels wide, on its race's own colour: the outline has to be nearly one of them.
    away = ndimage.distance_transform_edt(numpy.max(shapes, 0) < 0.5)
    plate = ndimage.binary_fill_holes(away < OUTLINE * look.SCALE).astype(numpy.float32)
    alpha = ndimage.gaussian_filter(plate, 0.8)
    picture = _metal(ndimage.gaussian_filter(plate, 2) * 3, "#5A86D0", 0.02) * 0.13
    for shape, (_, colour) in zip(shapes, parts):
        shadow = numpy.roll(ndimage.gaussian_filter(shape, 5), (4, 3), (0, 1))
        picture *= 1 - numpy.clip(shadow * 1.5, 0, 0.92)[..., None]
        deep = ndimage.distance_transform_edt(shape > 0.5) / look.SCALE
        piece = _fired(deep, colour, metal) if colour else _struck(deep, metal)
        picture += (piece - picture) * shape[..., None]
    picture = numpy.clip(picture, 0, 1) * alpha[..., None]
    return look.straight(files.halve(numpy.dstack([picture, alpha])) * 255)
