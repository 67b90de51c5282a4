"""The head of the Humans' envoy: a woman's face, soft and even, and her hair."""

import numpy

from noise import ramp
from registry import random
from world.faces import EYE, MOUTH, both_sides, eyes, teeth, with_mouth
from world.materials import Material, bumps, grain, inside, mottled, paint
from world.solids import Model, ball, beyond, blend, curve, limb


def lids(mien):
    """What parts them."""
    x, y, z = EYE
    half = max(0.042 * (1 - mien.blink) * (1 - 0.25 * mien.anger), 0.006)
    return ball((x, y - 0.045 * mien.blink, z + 0.13), (0.128, half, 0.16), (0, 12, 6 + 7 * mien.anger))


def shape(mien):
    drop = 0.10 * mien.jaw
    head = blend(
        0.20,
        ball((0, 0.30, -0.08), (0.68, 0.70, 0.86)),
        ball((0, -0.14, 0.16), (0.55, 0.66, 0.56)),
        limb((0.32, -0.50, 0.05), (0.15, -0.77 - drop, 0.32), 0.08),
        ball((0, -0.83 - drop, 0.45), (0.15, 0.12, 0.14)),
        ball((0, -0.56 - drop / 2, 0.46), (0.18, 0.20, 0.23)),
    )
    head = blend(0.16, head, ball((0.27, -0.20, 0.44), (0.15, 0.12, 0.21)))
    head = head.carve(0.12, ball((0.26, 0.06, 0.86), (0.15, 0.06, 0.13)))
    head = blend(0.08, head, limb((0, 0.04, 0.66), (0, -0.30, 0.80), 0.042, 0.054))
    wing, nostril = ball((0.06, -0.34, 0.735), (0.044, 0.04, 0.055)), ball((0.046, -0.385, 0.77), (0.022, 0.02, 0.034))
    head = blend(0.045, head, wing).carve(0.02, nostril)
    head = blend(0.07, head, ball(EYE, (0.165, 0.143, 0.150))).carve(0.012, lids(mien))
    return with_mouth(head, mien, 0.71, 0.165, 0.8, 1.5 - 1.2 * mien.anger)


def brows(mien):
    """They rise to their last third and end thin; with anger they meet lower."""

    def where(x, y, z):
        along = (x - 0.12) / 0.38
        height = 0.225 + 0.11 * along * (1 - along) - 0.015 * along - 0.07 * mien.anger * (1 - along)
        thick = 0.026 - 0.014 * along
        return ramp(numpy.abs(y - height), thick, thick * 0.4) * ramp(numpy.abs(along - 0.5), 0.53, 0.42) * (z > 0.2)

    return both_sides(where)


def strands(s):
    """Hair that falls to both sides of a parting."""
    across = s.z + 0.8 * numpy.abs(s.x - 0.2) + 0.06 * grain(*s.points, (0.5, 0.9, 0.5))
    thread = grain(across, s.y * 0.12, s.x * 0.15, 0.045, 3)
    s.height += thread * 0.004
    s.colour *= (1 + 0.55 * thread)[:, None]


def lock(*points):
    """Hair along the curve that the points (x, y, z, radius) pull, but always on the skull."""
    path, middle, radii = curve(points, 11), (0, 0.30, -0.08), (0.70, 0.73, 0.88)
    off = (path[:, :3] - middle) / radii
    path[:, :3] = middle + off / numpy.minimum(numpy.linalg.norm(off, axis=1), 1)[:, None] * radii
    return blend(0, *(limb(a[:3], b[:3], a[3], b[3]) for a, b in zip(path, path[1:])))


def hair():
    """It falls from a parting to the chin, and over a part of the forehead."""
    browns = [Material(colour, strands, rough=0.45) for colour in ("#3C2118", "#4C2C1C", "#2C1810")]
    cap, nape = ball((0, 0.32, -0.14), (0.74, 0.72, 0.90)), ball((0, -0.22, -0.30), (0.74, 0.60, 0.46))
    model = Model().add(Material("#1C0E08", rough=1), cap & beyond((0, 0.75, 0.30), (0, 0.4, -1)), nape)
    locks, rng = [], random("hair")
    for side, front in ((-1, 0.56), (1, 0.36)):
        for back in numpy.linspace(1, 0, 15):
            root, over = (0.2, 1.02, 0.36 - 0.85 * back, 0.05), (side * 0.6, 1.12, 0.60 - 1.35 * back, 0.12)
            ear = (side * (0.98 - 0.2 * back**2), 0.25, front - 1.4 * back, 0.14)
            locks.append((root, over, ear, (side * (0.56 - 0.1 * back), -0.84, front - 0.22 - back, 0.04)))
    for low in numpy.linspace(0, 1, 7):
        root, over = (0.24, 0.98 - 0.08 * low, 0.32 + 0.1 * low, 0.05), (-0.02, 0.95 - 0.25 * low, 0.85, 0.11)
        locks.append((root, over, (-0.60, 0.85 - 0.25 * low, 0.72, 0.11), (-0.72, 0.1 - 0.6 * low, 0.34, 0.02)))
    for low in numpy.linspace(0, 1, 4):
        root, over = (0.22, 0.98 - 0.06 * low, 0.32 + 0.08 * low, 0.05), (0.42, 0.95 - 0.1 * low, 0.62, 0.08)
        locks.append((root, over, (0.78, 0.7, 0.55, 0.10), (0.68, -0.3 * low, 0.36, 0.02)))
    for points in locks:
        points = numpy.array(points) + rng.normal(0, 0.02, (4, 4)) * (1, 1, 1, 0.3)
        model.add(browns[int(rng.integers(3))], lock(*points))
    return model


def woman(mien):
    """Her head, and her skin."""
    cheeks = both_sides(lambda x, y, z: 0.12 * numpy.exp(-(((x - 0.36) / 0.17) ** 2) - ((y + 0.28) / 0.15) ** 2))
    hide = Material("#CC9C82", mottled("#BC8C74", 0.45, 0.4), bumps(0.03, 0.0003), rough=0.5, flesh=0.4)
    lashes = inside(lids(mien).at(0.004, 0.022, 0), 0.01)
    middle = MOUTH - 0.05 * mien.jaw
    made_up = hide.plus(
        paint("#A84C4C", cheeks),
        paint("#A84C4C", inside(ball((0, middle, 0.8), (0.175, 0.07 + 0.05 * mien.jaw, 0.3)), 0.025), rough=0.5),
        paint("#200C0A", inside(ball((0, middle, 0.5), (0.16, 0.012 + 0.05 * mien.jaw, 0.2)), 0.012), rough=1),
        paint("#3A241C", brows(mien), 0.8),
        paint("#0C0705", both_sides(lashes), 0.8),
    )
    head = Model().add(made_up, shape(mien).mirrored()).put(teeth(), (0, 0, -0.13))
    return head.put(hair()).put(eyes("#B4AEA6", "#41604E", 0, 0.06, (0.025, 0.025), 11, "#100C0A")), hide
