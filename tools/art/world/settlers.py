"""What settlers bring to a new world: a ship that lands on legs and carries their huts round its waist."""

import numpy

from noise import ramp
from world.materials import Material, grain, lamp, mottled, panels, shining, steel
from world.solids import Model, above, ball, box, lathe, limb, ring, rod

LIT = "#FFC070"

TILES = steel("#C8C0B0", panels(0.3, 0.12), size=0.6, metal=0.1, rough=0.5)
ORANGE = steel("#C05A20", size=0.4, metal=0.1, rough=0.5)
SHIELD = Material("#2A221E", mottled("#6A4630", 0.6), panels(0.2, 0.3), rough=0.7)
DARK = steel("#3C424A", size=0.4, metal=0.5)


def hut(light):
    """A settler's house, 1.3 high. The ship has carried it at its waist."""
    room = lathe((0.5, 0), (0.6, 0.1), (0.6, 0.9), (0.44, 1.18), (0.14, 1.3))
    model = Model().add(TILES, room).add(ORANGE, rod((0, 0.86, 0), (0, 0.95, 0), 0.615))
    model.add(DARK, box((0, 0.38, 0.57), (0.2, 0.34, 0.06), 0.05), rod((0, 1.25, 0), (0, 1.36, 0), 0.12))
    door, pane = box((0, 0.38, 0.62), (0.13, 0.27, 0.03), 0.04), box((0, 0.6, 0.58), (0.1, 0.07, 0.04))
    return model.add(lamp(LIT, 5) if light else DARK, door, pane.turned(0, 52, 0).around(5))


def ship(shine=LIT):
    """The hull over a shield against the heat of the fall, 5 high when it stands on its legs."""
    model = Model().add(SHIELD, lathe((0.2, 0.72), (1.35, 0.9), (1.78, 1.2), (1.78, 1.3), (1.0, 1.42)))
    model.add(TILES, lathe((0.8, 1.3), (0.8, 2.7), (1.25, 2.85), (1.3, 3.2), (1.0, 3.95), (0.5, 4.6), (0.16, 4.8)))
    model.add(ORANGE, lathe((1.28, 2.82), (1.33, 2.88), (1.34, 3.0), (1.28, 3.02)))
    model.add(DARK, ring((0, 1.44, 0), 1.3, 0.07), ring((0, 3.86, 0), 1.05, 0.03))
    model.add(DARK, rod((0, 0.45, 0.75), (0, 0.85, 0.75), 0.3, 0.16).around(4), limb((0, 4.7, 0), (0, 5.5, 0), 0.025))
    return model.add(lamp(shine, 3), box((0, 3.42, 1.2), (0.13, 0.13, 0.06), 0.05, (-22, 0, 0)).around(12))


def legs():
    beams = limb((0, 1.25, 1.5), (0, 0.12, 2.35), 0.08), limb((0, 0.9, 0.9), (0, 0.3, 2.2), 0.05)
    model = Model().add(DARK, *(beam.around(4) for beam in beams))
    return model.add(TILES, rod((0, 0, 2.38), (0, 0.09, 2.38), 0.34, 0.26).around(4)).moved(turn=(0, 32, 0))


def loaded():
    """The ship with its huts still on board."""
    model = ship()
    for angle in range(0, 360, 60):
        turn = numpy.radians(angle)
        model.put(hut(False), (1.22 * numpy.sin(turn), 1.46, 1.22 * numpy.cos(turn)), (0, angle, 0), 0.98)
    return model


def unloaded(shine=LIT):
    """Its door is open, and a ladder leads down."""
    way = Model().add(DARK, limb((0, 0, 2.2), (0, 2.0, 1.72), 0.03).row(2, 0.4))
    way.add(DARK, box((0.2, 0.2, 2.15), (0.2, 0.02, 0.02)).row(6, 0.22, 1), box((0, 2.0, 0.8), (0.3, 0.46, 0.06), 0.06))
    way.add(lamp(shine, 5), box((0, 2.0, 0.84), (0.21, 0.38, 0.05), 0.05))
    return ship(shine).put(legs()).put(way, turn=(0, 12, 0))


def garden():
    """A dome of glass over the first crops."""

    def crops(x, y, z):
        return (0.25 + ramp(grain(x, y, z, 0.35, 2), -0.4, 0.7)) * numpy.exp(-1.3 * y)

    glass = Material("#26383A", shining("#A8F070", 1.6, crops), rough=0.15, metal=0.5)
    dome = ball((0, 0, 0), 1.5) & above(0)
    arch = ring((0, 0, 0), 1.5, 0.03, (90, 0, 0))
    model = Model().add(glass, dome).add(TILES, lathe((1.62, 0), (1.56, 0.16), (1.4, 0.2)))
    model.add(DARK, *(arch.turned(0, angle, 0) & above(0) for angle in range(0, 180, 36)))
    return model.add(DARK, ring((0, 0.75, 0), 1.31, 0.025))


def mast(light=1.0):
    """It calls home."""
    bowl = ball((0, 1, 0), 1).shell(0.02) & box((0, 0.1, 0), (0.8, 0.22, 0.8))
    dish = Model().add(TILES, bowl).add(DARK, limb((0, 0, 0), (0, 0.7, 0), 0.02))
    dish.add(lamp("#A0E0FF", 5 * light), ball((0, 0.72, 0), 0.05))
    model = Model().add(DARK, limb((0, 0, 0.22), (0, 3.4, 0.03), 0.03).around(3))
    model.add(DARK, *(ring((0, y, 0), 0.25 - 0.05 * y, 0.02) for y in (0.8, 1.6, 2.4)))
    return model.put(dish, (0, 2.5, 0.12), (48, -40, 0), 0.9).add(lamp("#FF4020", 9 * light), ball((0, 3.48, 0), 0.07))


def rover():
    model = Model().add(TILES, box((-0.1, 0.5, 0), (0.5, 0.17, 0.3), 0.1))
    model.add(ORANGE, box((0.45, 0.3, 0), (0.28, 0.07, 0.3), 0.04)).add(DARK, box((0, 0.3, 0), (0.6, 0.05, 0.25)))
    wheels = (rod((x, 0.17, -0.4), (x, 0.17, 0.4), 0.17) - box((0, 0, 0), (2, 2, 0.26)) for x in (-0.5, 0, 0.5))
    return model.add(DARK, *wheels).add(lamp("#FFF0D0", 8), box((0.74, 0.32, 0), (0.02, 0.04, 0.2)))


def settler(stride):
    """Half as high as a hut, on the way to the right. Stride: from -1 to 1, how far one leg is ahead of the other."""
    model = Model()
    for side in (-1, 1):
        foot, hand = (side * stride * 0.12, 0.03, side * 0.05), (-side * stride * 0.09 + 0.03, 0.28, side * 0.125)
        knee = (foot[0] / 2 + 0.03, 0.15, side * 0.05)
        model.add(TILES, limb((0, 0.27, side * 0.045), knee, 0.045, 0.036), limb(knee, foot, 0.036, 0.03))
        model.add(ORANGE, limb((0, 0.44, side * 0.09), hand, 0.032, 0.026))
        model.add(DARK, box(foot, (0.05, 0.025, 0.03), 0.02))
    model.add(TILES, limb((0, 0.27, 0), (0, 0.43, 0), 0.075, 0.085), ball((0, 0.57, 0), 0.078))
    model.add(ORANGE, box((-0.1, 0.4, 0), (0.045, 0.1, 0.075), 0.03))
    return model.add(lamp(LIT, 2.5), ball((0.03, 0.572, 0.012), 0.066))
