"""Who reads the Galactic News: a machine with a gilded microphone for a head, in a dinner jacket of red lacquer."""

import numpy

from noise import ramp
from world.dress import on, plate
from world.materials import GOLD, RUBBER, Material, lamp, ribs, seam, shining, steel
from world.solids import Model, above, ball, beyond, blend, box, limb, pillow, ring, rod, rotation, slab

LIGHT = "#FFC470"
BRASS = steel("#C8A468", rough=0.3, wear=0.15, metal=0.8)
IVORY = steel("#D0C8B8", metal=0.05, rough=0.32, wear=0.1, size=1.5)
LACQUER = Material("#64101A", rough=0.3, metal=0.25)
SATIN = Material("#1C0A12", rough=0.42)
DARK = steel("#20242C", metal=0.6, wear=0.2)

EYE, EYE_WIDE, MOUTH = (0.315, 0.17, 0.74), 0.20, -0.45


def everywhere(x, y, z):
    return numpy.ones_like(x)


def grille():
    """Slits through which his voice shines: level ones before the mouth, upright ones on the crown."""
    level = pillow((0, -0.81, 0.7), (0.6, 0.036, 0.9), 0.035).row(6, 0.114, 1)
    upright = pillow((-0.474, 0.80, 0.7), (0.05, 0.26, 0.9), 0.048).row(7, 0.158)
    return level & ball((0, -0.22, 0.7), (0.47, 0.70, 9)) | upright


def eye(lit, closed):
    """A lens below a lid that turns down over it."""
    x, y, z = EYE
    fall = numpy.radians(-28 + 95 * closed)
    lid = ball(EYE, 0.262).shell(0.016) & beyond(EYE, (0.06, numpy.cos(fall), numpy.sin(fall)))
    model = Model().add(DARK, rod((x, y, 0.5), (x, y, 0.79), 0.235)).add(BRASS, lid)
    model.add(GOLD, ring((x, y, 0.79), 0.215, 0.034, (90, 0, 0)))
    lens = Material("#06080C", shining(LIGHT, 5 * lit, everywhere), rough=0.12)
    return model.add(lens, ball((x, y, 0.78), (EYE_WIDE, EYE_WIDE, 0.08)))


def head(lit, closed):
    """Lit: whether the lenses and the voice behind the grille shine."""
    shape = blend(
        0.25, pillow((0, 0.10, -0.02), (0.77, 0.98, 0.74), 0.58), ball((0, -0.45, 0.05), (0.60, 0.64, 0.66))
    )
    model = Model().add(Material("#1A0F08", shining(LIGHT, 5 * lit, everywhere), rough=0.4), shape.grown(-0.09))
    model.add(BRASS.plus(seam(box((0, 0, -0.35), (3, 3, 0.01)))), shape - grille())
    band = box((0, EYE[1], 0), (3, 0.235, 3))
    model.add(BRASS, shape.grown(0.03) & band)
    for x, y in ((0.04, 0), (0.04, 0.34), (0.66, 0), (0.66, 0.34)):
        model.both(GOLD, ball(on(shape, x, y) + (0, 0, 0.03), 0.024))
    model.add(GOLD, shape.grown(0.05) & (box((0, EYE[1], 0), (2, 0.262, 2)) - band))
    model.add(GOLD, shape.grown(0.045) & box((0, 0.7, -0.02), (0.03, 0.9, 2)) & above(0.43))
    model.pair(eye(lit, closed))
    model.both(DARK, rod((0.68, 0.1, -0.05), (0.90, 0.1, -0.05), 0.30, 0.25))
    model.both(GOLD, ring((0.90, 0.1, -0.05), 0.2, 0.03, (0, 0, 90)))
    return model.both(BRASS, ball((0.88, 0.1, -0.05), (0.07, 0.15, 0.15)))


WAIST = numpy.array((0, -3.92, 0))


def leant(point, lean):
    """Where a point of the torso comes to when that turns so far about the waist."""
    return WAIST + rotation(*lean) @ (point - WAIST)


def torso(lean):
    """It ends where the desk hides the rest."""
    desk = beyond(WAIST, (-0.017, 1, -0.17) @ rotation(*lean))
    body = blend(
        0.3,
        ball((0, -2.55, -0.15), (1.08, 1.05, 0.76)),
        limb((0.2, -1.62, -0.25), (0.95, -1.98, -0.22), 0.24, 0.26),
        limb((0.2, -3.3, -0.15), (0.16, -5.4, -0.15), 0.66),
    ).mirrored() & desk
    opening = slab(((0, -1.0), (0.50, -1.2), (0, -3.45)), 3).mirrored()
    lapel = slab(((0.36, -1.35), (0.86, -1.85), (0.72, -2.12), (0.84, -2.25), (0.06, -3.4), (0.02, -3.2)), 3)
    model = Model().add(RUBBER.plus(ribs(1, 0.11, 0.02)), limb((0, -0.6, -0.15), (0, -1.9, -0.2), 0.25, 0.28))
    model.add(IVORY.plus(seam(box((0, 0, 0), (0.16, 9, 9)), 0.01)), body)
    jacket = plate(body, box((0, -3.5, 0), (4, 2.3, 4)) - opening, 0.05)
    model.add(LACQUER.plus(seam(box((0, 0, 0), (0.93, 9, 9)))), jacket)
    model.both(SATIN, plate(body, lapel, 0.085))
    model.both(GOLD, plate(body, lapel.grown(0.016) - lapel.grown(-0.010), 0.09))
    for y in (-2.1, -2.45, -2.8):
        model.add(GOLD, ball(on(body, 0, y), (0.045, 0.045, 0.03)))
    bow = blend(0.05, limb((0.05, 0, 0), (0.3, 0.02, -0.02), 0.05, 0.13), ball((0.33, 0.02, -0.02), (0.05, 0.17, 0.07)))
    tie = Model().both(DARK, bow).add(GOLD, pillow((0, 0, 0.03), (0.07, 0.085, 0.08), 0.04))
    model.put(tie, on(body, 0, -1.55))
    pin = on(body, 0.62, -2.0) + (0, 0, 0.125)
    model.add(GOLD, ring(pin, 0.075, 0.016, (80, 25, 0))).add(lamp(LIGHT, 3), ball(pin, 0.04))
    return model.moved(leant((0, 0, 0), lean), lean)


def hand():
    """Of the right arm in the picture: its fingers toward the viewer, its palm down."""
    thumb, model = (-0.34, 0, 0.30), Model().add(IVORY, pillow((0, 0, 0.18), (0.20, 0.07, 0.22), 0.065))
    for x, long in ((0.15, 0.27), (0.05, 0.33), (-0.05, 0.34), (-0.15, 0.30)):
        knuckle, joint, tip = (x, 0, 0.40), (x * 1.12, 0.03, 0.40 + long * 0.55), (x * 1.16, -0.06, 0.40 + long * 1.05)
        model.add(IVORY, limb(knuckle, joint, 0.045, 0.042), limb(joint, tip, 0.042, 0.034))
        model.add(GOLD, ball(knuckle, 0.05), ball(joint, 0.046))
    model.add(IVORY, limb((-0.2, 0, 0.12), thumb, 0.05, 0.045), limb(thumb, (-0.36, -0.04, 0.46), 0.045, 0.036))
    return model.add(GOLD, ball(thumb, 0.05), ball((0, 0, -0.05), 0.11))


# The place of a wrist and the turn of its hand: on the desk, raised to stress a word, and open toward the pictures
RESTS = numpy.array(((0.76, -3.47, 1.42), (10, -24, 0)))
STRESSES = numpy.array(((1.02, -2.80, 1.32), (-38, -24, -70)))
SHOWS = numpy.array(((1.86, -2.66, 1.24), (-26, 24, -150)))


def arm(gesture, share, lean):
    """The right one in the picture, so far on its way from the desk."""
    shoulder, elbow = numpy.array(((1.20, -2.02, -0.2), (1.58, -3.34, 0.05)))
    shoulder, elbow = leant(shoulder, lean), (leant(elbow, lean) + elbow) / 2
    wrist, turn = RESTS + (gesture - RESTS) * share
    way = (wrist - elbow) / numpy.linalg.norm(wrist - elbow)
    model = Model().add(LACQUER, ball(shoulder, 0.35), limb(shoulder, elbow, 0.23, 0.19))
    model.add(LACQUER, limb(elbow, wrist, 0.19, 0.145)).add(DARK, ball(elbow, 0.205))
    model.add(GOLD, ring(shoulder + (0.09, -0.30, 0.05), 0.235, 0.02, (0, 0, 16)))
    model.add(GOLD, rod(wrist - way * 0.16, wrist - way * 0.08, 0.17))
    return model.add(IVORY, rod(wrist - way * 0.08, wrist + way * 0.03, 0.16)).put(hand(), wrist + way * 0.11, turn)


def shine(x, y, z, wide, tall):
    """The share of the face's light at these places of it: two eyes, and a mouth that is so wide and tall."""
    off = numpy.hypot(numpy.abs(x) - EYE[0], y - EYE[1])
    iris = 0.13 * ramp(numpy.abs(off - 0.095), 0.050, 0.038) + 0.5 * ramp(numpy.abs(off - 0.062), 0.016, 0.006)
    eyes = numpy.where((off < EYE_WIDE) & (z < 0.87), 0.015 + iris, 0.25)  # the lids lie before the lenses
    mouth = 0.004 + 0.45 * ramp(numpy.hypot(x / wide, (y - MOUTH - 0.2 * x * x) / tall), 1.15, 0.8)
    return numpy.select([y > 0.48, y > -0.08], [0.15 * tall, eyes], mouth)
