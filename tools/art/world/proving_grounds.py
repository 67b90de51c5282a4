"""Where new technologies are tried out: a place for each field of research, seen out of focus behind the device."""

import numpy

from noise import ramp
from world.materials import Material, grain, haze, shining
from world.rooms import out_of_focus
from world.solids import ball, box, leaf, limb

FIELDS = {
    "biotech": "#4FD45A",
    "weapons": "#FF5236",
    "construction": "#E8C07A",
    "propulsion": "#FFAE2E",
    "electronics": "#35D8EE",
    "armor": "#8FB4E0",
    "equipment": "#B8C4D4",
}


def glasshouse(place, wall, glow, rng):
    for z in (-7, -13, -20):
        place.both(wall, limb((6.4, -9, z), (6.4, 2.5, z), 0.3), limb((6.4, 2.5, z), (0, 7.5, z), 0.3))
        place.both(glow, limb((2.2, 4.4, z), (3.6, 3.7, z), 0.12))
    for _ in range(24):
        x, z = rng.choice((-1, 1)) * rng.uniform(1.5, 9), rng.uniform(-16, -5)
        blade = leaf(rng.uniform(2.5, 6), rng.uniform(0.4, 0.9), 1.5).turned(rng.uniform(-10, 30), rng.uniform(0, 360))
        place.add(wall, blade.at(x, -6, z))


def battlefield(place, wall, glow, rng):
    def fires(x, y, z):
        return ramp(numpy.abs(grain(x, y, z, 6, 3)), 0.14, 0) + 0.05

    burning = Material("#100404", shining("#FF5020", 3, fires))
    world = rng.uniform(-13, 13), rng.choice((-24, 25)), -24
    place.add(burning, ball(world, 20)).add(haze("#FF4020", 1.2, 2), ball(world, 20.8))
    place.add(glow, ball((-7, 3.5, -22), 1.2), ball((8, 1, -30), 0.8))
    for _ in range(15):
        wreck = box((0, 0, 0), rng.uniform(0.15, 1.1, 3), 0.1, rng.uniform(0, 90, 3))
        place.add(wall, wreck.at(rng.uniform(-10, 10), rng.uniform(-1, 6), rng.uniform(-16, -6)))


def ruins(place, wall, glow, rng):
    for _ in range(26):
        x, z, high = rng.uniform(-11, 11), rng.uniform(-20, -7), rng.uniform(0.5, 5)
        house = box((x, high - 7, z), (rng.uniform(0.5, 1.6), high, 0.8)) - box((x, 0, z), (9, 0.3, 9), 0, (0, 0, 35))
        place.add(wall, house)
    for _ in range(7):
        place.add(glow, ball((rng.uniform(-9, 9), rng.uniform(-4, -2), rng.uniform(-18, -8)), rng.uniform(0.2, 0.6)))


def above_clouds(place, wall, glow, rng):
    start = rng.uniform(0, 90)
    clouds = box((0, -9, -18), (30, 4, 15)).raised(lambda x, y, z: grain(x + start, y, z, (7, 5, 4), 3), 1.6)
    place.add(Material("#B8A8B8", rough=0.9, flesh=0.6), clouds).add(glow, ball((rng.uniform(-6, 6), 0.5, -34), 1.8))


def rocks(place, wall, glow, rng):
    for _ in range(24):
        x, y, z, size = rng.uniform(-12, 12), rng.uniform(-6, 6), rng.uniform(-22, -7), rng.uniform(0.3, 1.5)
        place.add(wall, ball((x, y, z), (size * 1.3, size, size)).raised(lambda *p: grain(*p, 1.2, 2), 0.35 * size))
    place.add(glow, ball((rng.uniform(-8, 8), rng.uniform(1, 5), -30), 0.9))


def yard(place, wall, glow, rng):
    place.add(wall, box((0, -6, -14), (20, 1.4, 14)), box((0, 7, -10), (20, 1.2, 0.8)))
    place.add(glow, box((0, 0, -30), (8, 5.5, 0.1)))
    for x, z in ((4.5, -14), (6.6, -8)):
        place.both(wall, box((x, 0, z), (0.3, 9, 0.3)), limb((x, 2.2, z), (x - 3.5, 3.6, z), 0.2))
    for _ in range(16):
        x, z = rng.choice((-1, 1)) * rng.uniform(2, 9), rng.uniform(-17, -8)
        place.add(wall, box((x, -4, z), rng.uniform(0.5, 1.5, 3), 0.1))


def full_speed(place, wall, glow, rng):
    for _ in range(46):
        way, out, near = rng.uniform(0, 2 * numpy.pi), rng.uniform(2.5, 12), rng.uniform(-30, 0)
        x, y = out * numpy.cos(way), out * numpy.sin(way)
        place.add(glow, limb((x, y, near - rng.uniform(5, 18)), (x, y, near), rng.uniform(0.03, 0.11)))


def towers(place, wall, glow, rng):
    for _ in range(18):
        x, z, high = rng.uniform(-11, 11), rng.uniform(-20, -7), rng.uniform(-1, 4.5)
        place.add(wall, box((x, high - 9, z), (0.9, 9, 0.9)))
        window = box((x - 0.5, high - 5, z + 0.95), (0.12, 0.1, 0.05))
        place.add(glow, window.row(3, 0.5).row(int(rng.integers(4, 9)), 0.6, 1))


def vault(place, wall, glow, rng):
    for z in (-7, -12, -18):
        place.both(wall, box((7, 0, z), (2.2, 11, 0.9), 0.5, (0, 0, 24))).both(
            glow, box((4.3, 0, z + 0.95), (0.07, 4.5, 0.05), 0, (0, 0, 24))
        )
    place.add(wall, box((0, -6, -14), (20, 1.6, 14)))


# what stands there, its colour, its lamps, the air in the distance, sparks in the air
GROUNDS = {
    "biotech": (glasshouse, "#24442C", "#58E860", "#2C8038", 7),
    "weapons": (battlefield, "#50302C", "#FF5236", "#802010", 5),
    "torpedo": (full_speed, "#302848", "#7868E0", "#302070", 0),
    "missile": (above_clouds, "#8878A0", "#FFB070", "#5878A8", 0),
    "bomb": (towers, "#202C48", "#B47428", "#28406C", 6),
    "mine": (rocks, "#A0A8A0", "#A0E0D0", "#287078", 0),
    "handgun": (ruins, "#48403C", "#FF8038", "#806048", 12),
    "emitter": (vault, "#583050", "#F070D0", "#602060", 5),
    "construction": (yard, "#685038", "#FFC878", "#A87030", 8),
    "propulsion": (full_speed, "#504030", "#FFA030", "#B86810", 0),
    "electronics": (towers, "#203C48", "#35D8EE", "#106888", 0),
    "armor": (vault, "#485870", "#A0C4FF", "#4868A0", 6),
    "equipment": (vault, "#484C54", "#D0DCF0", "#505C70", 0),
}


def ground(kind, name, width, height):
    """For a field of research, or a kind of weapon that has a ground of its own."""
    return out_of_focus("ground " + name, width, height, *GROUNDS[kind], fine=160)
