"""What solids are made of. A material is a plain ground and layers; each layer changes the Surface that it is given."""

import numpy
from numpy import abs as absolute
from scipy import ndimage

import look
from noise import ramp
from registry import random

LATTICE = ndimage.gaussian_filter(random("lattice").normal(size=(64, 64, 64)), 1.2, mode="wrap").astype(numpy.float32)
LATTICE = numpy.pad(LATTICE / (2.2 * LATTICE.std()), (0, 1), "wrap")


def linear(colour):
    """The light that a colour such as "#43C161" stands for."""
    return (numpy.asarray(look.rgb(colour), numpy.float32) ** 2.2) if isinstance(colour, str) else numpy.float32(colour)


def grain(x, y, z, size=1.0, octaves=1):
    """Noise in space, about from -1 to 1, with shapes of this size (one number, or one for each axis)."""
    places = numpy.array((x, y, z)) * (3 / numpy.broadcast_to(size, 3)).astype(numpy.float32)[:, None]
    return sum(
        ndimage.map_coordinates(LATTICE, (places * 2.1**step + 17 * step) % 64, order=1) * 0.55**step
        for step in range(octaves)
    )


def lot(*cells):
    """A number from 0 to 1 for each cell of a grid."""
    mixed = sum(numpy.floor(cell).astype(numpy.float64) * weight for cell, weight in zip(cells, (12.99, 78.23, 37.72)))
    return (numpy.sin(mixed + 1.3) * 43758.5 % 1).astype(numpy.float32)


class Surface:
    """The visible points of one part, in the part's own space. Edge is above 0 on ridges and below in creases."""

    def __init__(self, points, normal, edge, material):
        self.x, self.y, self.z = self.points = points
        self.normal, self.edge = normal, edge
        ones = numpy.ones_like(edge)
        self.colour, self.glow = ones[:, None] * material.colour, ones[:, None] * material.glow
        self.rough, self.metal, self.height = ones * material.rough, ones * material.metal, ones * 0

    def tint(self, colour, share):
        self.colour += (linear(colour) - self.colour) * numpy.clip(share, 0, 1)[:, None]

    def flat(self):
        """Two coordinates along the face that each point lies on, and whether that face is a wall."""
        nx, ny, nz = absolute(self.normal)
        wall = ny < 0.75
        return numpy.where(wall & (nx > nz), self.z, self.x), numpy.where(wall, self.y, self.z), wall


class Material:
    """Flesh lets light creep round into the shadow. A veil only adds its glow: above 0 most at its rim, below 0 most in its
    middle."""

    def __init__(self, colour, *layers, rough=0.6, metal=0.0, glow=0.0, flesh=0.0, veil=0.0):
        self.colour, self.layers, self.rough, self.metal = linear(colour), layers, rough, metal
        self.glow, self.flesh, self.veil = self.colour * glow, flesh, veil

    def plus(self, *layers):
        other = Material(self.colour, *self.layers, *layers)
        vars(other).update({**vars(self), "layers": other.layers})
        return other


# --- Layers. `where` is a function of x, y, z that answers shares from 0 to 1.


def inside(solid, soft=0.01):
    return lambda *p: ramp(solid.distance(*p), soft, -soft)


def paint(colour, where, rough=None, metal=None, height=0.0):
    def layer(s):
        share = where(*s.points)
        s.tint(colour, share)
        s.height += share * height
        if rough is not None:
            s.rough += (rough - s.rough) * share
        if metal is not None:
            s.metal += (metal - s.metal) * share

    return layer


def shining(colour, strength, where):
    def layer(s):
        s.glow += where(*s.points)[:, None] * linear(colour) * strength

    return layer


def mottled(colour, size, share=0.7):
    return lambda s: s.tint(colour, ramp(grain(*s.points, size, 3), -0.4, 0.9) * share)


def bumps(size, height):
    def layer(s):
        s.height += grain(*s.points, size, 2) * height

    return layer


def creases(size, depth, dark=0.4):
    """A net of furrows: wrinkles, scales, bark."""

    def layer(s):
        furrow = ramp(absolute(grain(*s.points, size, 2)), 0.38, 0)
        s.height -= furrow * depth
        s.colour *= (1 - dark * furrow)[:, None]

    return layer


def ribs(axis, step, depth, dark=0.4):
    def layer(s):
        furrow = (0.5 + 0.5 * numpy.cos(s.points[axis] * (2 * numpy.pi / step))) ** 3
        s.height -= furrow * depth
        s.colour *= (1 - dark * furrow)[:, None]

    return layer


def seam(solid, width=0.012):
    """A groove where the solid's skin crosses the surface."""

    def layer(s):
        groove = ramp(absolute(solid.distance(*s.points)), width, width * 0.3)
        s.height -= groove * width * 0.6
        s.colour *= (1 - 0.8 * groove)[:, None]

    return layer


def panels(size, contrast=0.3):
    """Plates in rows and columns, a third of them parted across and a third along, with fine joints."""

    def layer(s):
        u, v, _ = s.flat()
        u, v = u / (size * 2.6) + 0.37, v / (size * 1.7) + 0.37
        kind, cut = 3 * lot(u, v), 0.28 + 0.44 * lot(u, v, 2)
        across, along = u % 1, v % 1
        parting = numpy.select([kind < 1, kind < 2], [(across - cut) * 2.6, (along - cut) * 1.7], 9)
        joint = numpy.minimum(numpy.minimum(across, 1 - across) * 2.6, numpy.minimum(along, 1 - along) * 1.7)
        joint = numpy.minimum(joint, absolute(parting))
        groove, edge = ramp(joint, 0.028, 0.012), ramp(joint, 0.06, 0.03)
        tone = lot(u, v, 3 + (parting > 0)) - 0.5
        s.colour *= ((1 + contrast * 2 * tone) * (1 + 0.12 * edge) * (1 - 0.65 * groove))[:, None]
        s.rough += tone * 0.15
        s.height -= groove * size * 0.015

    return layer


def worn(size, amount=0.6):
    """Bright chipped edges, and stains that run down."""

    def layer(s):
        stain = ramp(grain(*s.points, (size, size * 2.5, size), 3), -0.3, 1.1) * amount
        s.colour *= (1 - 0.55 * stain)[:, None]
        s.rough += stain * 0.2
        chip = ramp(s.edge + 0.25 * grain(*s.points, size * 0.25), 0.22, 0.5) * amount
        s.tint("#C8C8C4", chip * 0.7)

    return layer


def windows(size, colour="#FFC880", lit=0.55, strength=3.0, wide=2.0):
    """Ribbons of glass round the walls, with light in some of their rooms."""

    def layer(s):
        u, v, wall = s.flat()
        u, v = u / (size * wide), v / size
        glass = wall * (absolute(v % 1 - 0.5) < 0.2) * (lot(v, v) < 0.85)
        room = glass * (absolute(u % 1 - 0.5) < 0.42) * (lot(u, v) * 0.6 + lot(u / 3, v) * 0.4 < lit)
        s.tint("#101820", glass * 0.9)
        s.rough = numpy.where(glass, numpy.float32(0.15), s.rough)
        s.glow += (room * (0.25 + lot(v, u) ** 2) * strength)[:, None] * linear(colour)

    return layer


# --- Materials that many models use


def skin(colour, blotches, *layers, rough=0.55, flesh=0.6):
    return Material(colour, mottled(blotches, 0.45), bumps(0.03, 0.0011), *layers, rough=rough, flesh=flesh)


def cloth(colour, *layers, rough=0.8):
    return Material(colour, mottled(linear(colour) * 0.6, 0.5), bumps(0.025, 0.0012), *layers, rough=rough)


def steel(colour, *layers, size=0.3, rough=0.36, metal=0.85, wear=0.5):
    return Material(colour, *layers, worn(size, wear), rough=rough, metal=metal)


def lamp(colour, strength=4.0):
    return Material(colour, glow=strength, rough=0.3)


def haze(colour, strength=1.0, veil=-2.5):
    return Material(colour, glow=strength, veil=veil)


GLASS = Material("#06080C", rough=0.12)
RUBBER = Material("#1C1D21", rough=0.6)
GOLD = steel("#D8A850", wear=0.35, rough=0.3)
IVORY = Material("#CFC0A0", mottled("#7A6444", (0.06, 0.4, 0.06)), rough=0.4)
