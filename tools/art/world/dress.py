"""Shoulders and what is worn on them. They go with the heads of faces.py: the neck ends at -1.5, the chest at -5."""

import numpy

from world.materials import grain
from world.solids import Model, above, ball, below, beyond, blend, box, lathe, limb, ring


def trunk(wide=1.0, deep=1.0):
    shoulder = (1.48 * wide, -2.12, -0.22)
    body = blend(
        0.35,
        ball((0, -3.0, -0.15), (1.38 * wide, 1.55, 0.98 * deep)),
        limb((0.2, -1.5, -0.35), shoulder, 0.38, 0.40),
        limb((0.3 * wide, -3.5, -0.15), (0.25 * wide, -5.6, -0.15), 0.85 * deep),
    )
    return blend(0.10, body, limb((1.55 * wide, -2.25, -0.22), (1.85 * wide, -5.6, -0.3), 0.50, 0.42)).mirrored()


def folded(solid, depth=0.05, count=13):
    """Cloth that falls from the neck."""

    def folds(x, y, z):
        angle = numpy.arctan2(x, 0.9 - y * 0.45)
        wave = numpy.sin(angle * count * 2 + 1.6 * numpy.sin(angle * count * 0.83 + y * 0.7))
        return (1 - 2 * numpy.abs(wave)) * numpy.clip(-1.3 - y, 0, 1)

    return solid.raised(folds, -depth)


def crumpled(solid, depth=0.02):
    return solid.raised(lambda x, y, z: grain(numpy.abs(x) + y * 0.5, y, z, (0.3, 1.1, 0.9)), depth)


def plate(body, region, lift=0.07):
    """A piece that lies on the body, cut out by a region."""
    return body.grown(lift).within(0.025, region)


def collar(low, high, top, opening=0.0, dip=0.3):
    """It stands round the neck with these radii, lower in front, and open there by so much."""
    wall = lathe((low, -2.6), (low, -1.6), (high, top), (high, top + 0.4)).shell(0.035).at(0, 0, -0.17)
    edge = beyond((0, top, -0.17), (0, -1, -dip))
    wall = wall & edge & above(-2.2)
    if opening:
        wall = wall - (beyond((opening, -1.5, 0), (-1, 0.3, 0)).mirrored() & beyond((0, 0, 0), (0, 0, 1)))
    return wall, lambda x, y, z: numpy.clip((edge.distance(x, y, z) + 0.055) * 80, 0, 1)


def pauldrons(material, trim, wide=1.0, size=1.0, count=3):
    """Plates that overlap down each shoulder."""
    model = Model()
    for step in range(count):
        shrink = size * (1 - 0.07 * step)
        cap = ball((0, 0, 0), (0.74 * shrink, 0.50 * shrink, 0.74 * shrink)) & above(-0.12)
        ridge = box((0, 0.2, 0), (0.8 * shrink, 0.32 * shrink, 0.035)) & cap.grown(0.035)
        piece = Model().add(material, cap | ridge).add(trim, ring((0, -0.11, 0), 0.72 * shrink, 0.035))
        model.pair(piece, (1.42 * wide + 0.15 * step, -2.0 - 0.30 * step, -0.22), (0, 0, -24 - 13 * step))
    return model


def necklace(body, sag, wide, thick, lift=0.0):
    """A cord that lies on the body, hanging down to `sag`."""
    loop = ball((0, -1.2, 0), (wide, -1.2 - sag, 30))

    def distance(*p):
        return numpy.hypot(body.distance(*p) - lift - thick * 0.6, loop.distance(*p)) * 0.8 - thick

    return (body & box((0, sag / 2, 0), (wide + 0.1, -sag / 2 + 0.1, 2))).changed(distance, lift + 2 * thick) & below(
        -1.2
    )


def on(body, x, y):
    """The point of the body's front at this place."""
    z = numpy.linspace(3, -1, 800, dtype=numpy.float32)
    distance = body.distance(numpy.full_like(z, x), numpy.full_like(z, y), z)
    return numpy.array((x, y, z[numpy.argmax(distance < 0)]))
