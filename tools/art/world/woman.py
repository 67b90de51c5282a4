"""The head of the Humans' envoy: a woman who has seen much, and is amused by some of it."""

import numpy

from noise import ramp
from registry import random
from world.faces import EYE, both_sides, eyes
from world.marcher import unit
from world.materials import Material, bumps, grain, inside, lamp, mottled, paint
from world.solids import Model, ball, blend, curve, limb

LENS, MOUTH = 0.156, -0.535

# How her hair falls to each side of the parting: how many locks, and the curves of the first and the last of them.
FALLS = [
    (
        24,
        (
            (-0.26, 0.66, 0.62, 0.03),
            (0.00, 0.84, 0.96, 0.05),
            (0.55, 0.55, 1.10, 0.08),
            (0.95, 0.10, 0.52, 0.10),
            (0.92, -0.60, 0.20, 0.10),
            (0.46, -1.00, 0.52, 0.02),
        ),
        (
            (-0.24, 0.90, -0.50, 0.03),
            (0.05, 1.55, -0.66, 0.11),
            (1.00, 1.20, -0.75, 0.11),
            (0.96, 0.10, -0.45, 0.11),
            (0.90, -0.60, -0.40, 0.11),
            (0.52, -1.15, -0.30, 0.02),
        ),
    ),
    (
        15,
        (
            (-0.26, 0.66, 0.62, 0.03),
            (-0.46, 0.76, 0.70, 0.06),
            (-0.80, 0.46, 0.52, 0.07),
            (-0.84, 0.15, -0.10, 0.08),
            (-0.74, -0.30, -0.35, 0.08),
            (-0.58, -1.00, -0.26, 0.03),
        ),
        (
            (-0.24, 0.90, -0.50, 0.03),
            (-0.45, 1.22, -0.60, 0.09),
            (-0.86, 0.62, -0.60, 0.09),
            (-0.90, 0.05, -0.50, 0.09),
            (-0.74, -0.30, -0.55, 0.08),
            (-0.58, -1.00, -0.46, 0.03),
        ),
    ),
]


def lids(mien, lash=0.0):
    """What parts them; for the lashes it is a little larger."""
    x, y, z = EYE
    half = max(0.058 * (1 - mien.blink) * (1 - 0.25 * mien.anger), 0.006)
    radii = 0.153 + lash, half + lash, 0.18
    return ball((x + lash, y + 1.5 * lash - 0.055 * mien.blink, z + 0.13), radii, (0, 12, 6 + 7 * mien.anger))


def arched(solid, mien):
    """As the mouth runs: the corners lie further back; they rise to a smile and sink with anger."""
    lift = 1.8 - 2.2 * mien.anger
    return solid.bent(lambda x, y, z: (x, y - lift * x * x, z + 1.2 * x * x), 0.12)


def parted(mien):
    """Half of how far the lips are apart; in anger they never close, nor open wide."""
    return 0.045 * mien.jaw + mien.anger * (0.024 - 0.022 * mien.jaw)


def mouth(mien):
    """The lips, and what parts them."""
    gap, wide, full = parted(mien), 0.135 + 0.025 * mien.anger, 1 - 0.25 * mien.anger
    upper = ball((0.040, MOUTH + 0.024, 0.662), (wide - 0.017, 0.030 * full, 0.060), (0, 0, -8))
    lower = ball((0, MOUTH - 0.033 - 2 * gap, 0.648), (wide, 0.036 * full, 0.066))
    slit = ball((0, MOUTH - gap, 0.66), (wide + 0.003, 0.004 + gap, 0.17))
    return arched(upper | lower, mien), arched(slit, mien)


def behind_lips(mien):
    """Her upper teeth and the tongue; in anger, she speaks through clenched teeth."""
    model, gap, ivory = Model(), parted(mien), Material("#E0D4C4", glow=0.20, rough=0.3)
    if mien.anger:
        rows = [ball((0, MOUTH - gap + side * 0.042, 0.52), (0.17, 0.043, 0.165)) for side in (1, -1)]
        return model.add(ivory, *(arched(row, mien) for row in rows))
    if gap:
        model.add(ivory, arched(ball((0, MOUTH + 0.012, 0.52), (0.17, 0.042, 0.165)), mien))
        tongue = ball((0, MOUTH - 2 * gap - 0.02, 0.49), (0.11, 0.045, 0.17))
        model.add(Material("#B05A52", glow=0.12, rough=0.4), tongue)
    return model


def shape(mien):
    """The right half of her face."""
    drop = 0.10 * mien.jaw
    head = blend(
        0.20,
        ball((0, 0.30, -0.08), (0.67, 0.70, 0.86)),
        ball((0, -0.18, 0.18), (0.50, 0.62, 0.54)),
        limb((0.42, -0.15, -0.05), (0.33, -0.45, 0.02), 0.09),
        limb((0.33, -0.45, 0.02), (0.05, -0.73 - drop, 0.42), 0.08, 0.09),
        ball((0, -0.50 - drop / 2, 0.42), (0.20, 0.24, 0.24)),
        ball((0, -0.755 - drop, 0.54), (0.10, 0.085, 0.11)),
    )
    bone, cheek = ball((0.31, -0.21, 0.49), (0.20, 0.17, 0.17), (0, 0, 12)), ball((0.27, -0.41, 0.40), 0.135)
    head = blend(0.20, head, bone, cheek)
    head = head.carve(0.12, ball((0.27, 0.08, 0.86), (0.13, 0.07, 0.14)))
    head = blend(0.08, head, limb((0, 0.05, 0.655), (0, -0.25, 0.805), 0.036, 0.058))
    head = blend(0.045, head, ball((0.062, -0.280, 0.740), (0.044, 0.040, 0.058)))
    head = head.carve(0.02, ball((0.046, -0.333, 0.770), (0.018, 0.014, 0.030)))
    head = blend(0.09, head, ball(EYE, (LENS + 0.026, LENS + 0.004, LENS + 0.014))).carve(0.012, lids(mien))
    if mien.anger:  # a fold from her nose to the corner of her mouth
        head = head.carve(0.05, limb((0.125, -0.29, 0.735), (0.215, -0.48, 0.665), 0.008 * mien.anger))
    lips, slit = mouth(mien)
    return blend(0.035, head, lips).carve(0.006, slit)


def brows(mien):
    """They rise to their last third and end thin, one a little higher; with anger they meet lower."""

    def where(x, y, z):
        amused = 0.035 * (x < 0) * (1 - mien.anger)
        along = (numpy.abs(x) - 0.11) / 0.40
        height = 0.190 + (0.12 + 2 * amused) * along * (1.15 - along) + amused * 0.5 - 0.08 * mien.anger * (1 - along)
        thick = 0.054 - 0.034 * along
        return ramp(numpy.abs(y - height), thick, thick * 0.3) * ramp(numpy.abs(along - 0.5), 0.55, 0.35) * (z > 0.2)

    return where


def combed(path, shade):
    """Threads that run along a path, round which the hair is smooth."""
    way = unit(numpy.gradient(path, axis=0))
    side = unit(numpy.cross(way, path - (0, 0.2, -0.1)))
    out = numpy.cross(side, way)

    def layer(s):
        near = numpy.argmin([((s.points.T - place) ** 2).sum(1) for place in path], 0)
        off = s.points.T - path[near]
        across, up = (off * side[near]).sum(1), (off * out[near]).sum(1)
        s.normal[:] = unit(across[:, None] * side[near] + up[:, None] * out[near]).T
        thread = grain(numpy.arctan2(across, up), s.y * 0.2, s.x * 0.2 + shade, 0.45, 2)
        s.height += thread * 0.006
        s.colour *= (1 + 0.6 * thread)[:, None]

    return layer


def lock(points, colour, shade):
    """Hair along the curve that the points (x, y, z, radius) pull, but always on the skull: its material and shape."""
    path, middle, radii = curve(points, 49), (0, 0.32, -0.08), (0.69, 0.74, 0.88)
    off = (path[:, :3] - middle) / radii
    path[:, :3] = middle + off / numpy.minimum(numpy.linalg.norm(off, axis=1), 1)[:, None] * radii
    strand = blend(0, *(limb(a[:3], b[:3], a[3], b[3]) for a, b in zip(path[::4], path[4::4])))
    return Material(colour, combed(numpy.float32(path[:, :3]), shade), rough=0.5), strand


def hair():
    """It falls over one cheek, and behind the other ear."""
    model, rng = Model(), random("hair")
    model.add(Material("#3A2014", rough=0.8), ball((0, 0.36, -0.17), (0.70, 0.70, 0.90)))
    model.add(Material("#180C07", rough=1), ball((0, -0.30, -0.36), (0.70, 0.72, 0.46)))  # in the shade of her neck
    for count, first, last in FALLS:
        for points in numpy.linspace(last, first, count):
            points += rng.normal(0, 0.02, points.shape) * (1, 1, 1, 0.3)
            model.add(*lock(points, ("#4A2A1C", "#603C28", "#382016")[int(rng.integers(3))], rng.uniform(0, 9)))
    return model


def flushed(x, y, z):
    """Where blood shows through her skin: cheeks, and the tip of her nose."""
    cheeks = numpy.exp(-(((numpy.abs(x) - 0.36) / 0.17) ** 2) - ((y + 0.25) / 0.13) ** 2)
    nose = numpy.exp(-((x / 0.09) ** 2) - ((y + 0.27) / 0.07) ** 2)
    return (0.26 * cheeks + 0.24 * nose) * (z > 0)


def woman(mien):
    """Her head, and her skin."""
    hide = Material(
        "#D2A284",
        mottled("#BC8262", 0.35, 0.35),
        mottled("#A86A4C", 0.03, 0.16),
        paint("#C0503C", flushed),
        bumps(0.02, 0.0006),
        rough=0.5,
        flesh=0.6,
    )
    lips, slit = mouth(mien)
    made_up = hide.plus(
        paint("#A44A42", both_sides(inside(lips.grown(0.010), 0.012)), rough=0.4),
        paint("#3A1612", both_sides(inside(slit.grown(0.003), 0.005)), rough=1),
        paint("#2A1810", brows(mien), 0.9),
        paint("#0C0705", both_sides(inside(lids(mien, 0.016))), 0.8),
    )
    head = Model().add(made_up, shape(mien).mirrored()).put(behind_lips(mien))
    head.put(eyes("#D8D4CC", "#4A8458", 0, 0.082, (0.036, 0.036), 11, "#12201A", LENS))
    if not mien.blink:
        for x in (-EYE[0], EYE[0]):  # a window is mirrored in them
            head.add(lamp("#FFFFFF", 2), ball((x - 0.055, 0.045, EYE[2] + LENS * 0.88), 0.018))
    return head.put(hair()), hide
