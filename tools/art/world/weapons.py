"""Weapons as the pictures of technologies show them: firing toward x, each in the colour of its kind of energy."""

import numpy

from noise import ramp
from registry import random
from world.arms import BRIGHT, GUNMETAL, rifle
from world.materials import Material, grain, haze, lamp, linear, mottled, paint, panels, ribs, shining, steel
from world.solids import Model, above, ball, blend, box, lathe, limb, pillow, ring, rod, slab, threads

HULL = steel("#8C98A6", panels(0.62, 0.10), metal=0.72, rough=0.30, wear=0.35)
COPPER = steel("#B0703C", ribs(1, 0.05, 0.008), wear=0.6)


def crystal(colour):
    return Material(
        linear(colour) * 0.5,
        mottled("#203048", 0.3),
        shining(colour, 0.9, lambda *p: ramp(grain(*p, 0.35), -0.2, 0.9)),
        rough=0.18,
        metal=0.5,
    )


def shard(long, wide):
    return lathe((wide * 0.6, 0), (wide, long * 0.65), (0, long), sides=5)


def lying(model):
    """What was built along y, along x."""
    return model.moved(turn=(0, 0, -90))


def lightning(start, end, jag, name):
    path = numpy.linspace(start, end, 26)
    path[1:] += random(name).normal(0, jag, (25, 3))
    return threads(path, 0.012)


def shot(kind, colour, wide=1.0):
    """What leaves a muzzle at 0 along y."""
    model, glow = Model(), haze(colour, 1.2)
    model.add(haze(colour, 4, -4), ball((0, 0.12, 0), (0.26 * wide, 0.42, 0.26 * wide)))
    if kind == "beam":
        model.add(haze(colour, 9, -1), limb((0, 0, 0), (0, 9, 0), 0.028 * wide)).add(
            glow, limb((0, 0, 0), (0, 9, 0), 0.1 * wide)
        )
    elif kind == "bolts":
        model.add(haze(colour, 9, -2), limb((0, 0.55, 0), (0, 1.0, 0), 0.015, 0.07 * wide).row(6, 0.85, 1))
    elif kind == "ball":
        model.add(haze(colour, 7, -4), ball((0, 1.3, 0), 0.36 * wide)).add(
            glow, limb((0, 0.2, 0), (0, 1.25, 0), 0.04, 0.3 * wide)
        )
    elif kind == "waves":
        model.add(
            haze(colour, 4, -1), *(ring((0, 0.3 + 0.33 * n, 0), (0.12 + 0.075 * n) * wide, 0.02) for n in range(9))
        )
    elif kind == "arcs":
        for n in range(3):
            model.add(haze(colour, 9, -1), *lightning((0, 0, 0), (0.7 * n - 0.7, 3.6, 0), 0.06 * wide, f"arc {n}"))
    elif kind == "helix":
        along = numpy.linspace(0, 4, 81)
        model.add(
            haze(colour, 7, -1),
            *threads(numpy.column_stack((0.14 * numpy.cos(along * 11), along, 0.14 * numpy.sin(along * 11))), 0.014),
        )
        model.add(haze(colour, 5, -1), limb((0, 0, 0), (0, 9, 0), 0.02))
    else:  # a spray
        for x, y, z in random("spray").normal(0, 1, (40, 3)):
            way = numpy.array((x * 0.09, 1, z * 0.09))
            model.add(haze(colour, 8, -1), limb(way * abs(y) * 1.6, way * (abs(y) * 1.6 + 0.25), 0.006, 0.018))
    return model


def barrels(kind, colour):
    """A cannon's front, from 0 to 2 along y."""
    model, glow = Model(), lamp(colour, 3)
    if kind == "lens":
        model.add(HULL, lathe((0.3, 0), (0.2, 0.5), (0.14, 1.6), (0.24, 1.75), (0.24, 2))).add(
            GUNMETAL, rod((0, 0.6, 0), (0, 0.64, 0), 0.3).row(7, 0.11, 1)
        ).add(glow, ring((0, 1.8, 0), 0.24, 0.02))
    elif kind == "rotary":
        model.add(BRIGHT, rod((0, 0, 0.22), (0, 2, 0.22), 0.07).around(6)).add(
            GUNMETAL, rod((0, 0.3, 0), (0, 0.45, 0), 0.34).row(3, 0.7, 1)
        ).add(glow, rod((0, 0, 0), (0, 1.7, 0), 0.1))
    elif kind == "coils":
        model.add(
            COPPER, *(rod((0, 0.15 + 0.38 * n, 0), (0, 0.38 + 0.38 * n, 0), 0.42 - 0.055 * n) for n in range(5))
        ).add(glow, rod((0, 0, 0), (0, 2, 0), 0.16, 0.08))
    elif kind == "rails":
        model.both(HULL, slab(((0.1, 0), (0.42, 0), (0.3, 1.5), (0.1, 2.2)), 0.16, 0.07)).add(
            glow, box((0, 0.2, 0), (0.1, 0.025, 0.08)).row(8, 0.22, 1)
        )
    elif kind == "prongs":
        model.add(
            HULL, slab(((0.15, 0), (0.45, 0), (0.62, 0.9), (0.2, 2.1), (0.42, 0.9)), 0.07, 0.04, 0).around(3)
        ).add(glow, ball((0, 0.9, 0), 0.25), limb((0, 0, 0), (0, 1.9, 0), 0.03))
    elif kind == "drum":
        model.add(
            HULL, lathe((0.35, 0), (0.55, 0.3), (0.55, 1.2), (0.3, 1.5), (0.42, 2), (0.28, 2), (0.2, 1.6), sides=10)
        ).add(glow, box((0, 0.75, 0.55), (0.05, 0.32, 0.02)).around(10))
    elif kind == "twin":
        model.both(
            GUNMETAL, box((0.22, 0.7, 0), (0.17, 0.7, 0.2), 0.07), box((0.22, 1.9, 0), (0.14, 0.15, 0.15), 0.05)
        ).both(BRIGHT, rod((0.22, 1, 0), (0.22, 1.9, 0), 0.08)).both(glow, box((0.22, 0.7, 0), (0.025, 0.5, 0.21)))
    elif kind == "dish":
        model.add(HULL, lathe((0.25, 0), (0.2, 0.8), (0.85, 1.4), (0.8, 1.42), (0.1, 1.0))).add(
            BRIGHT, rod((0, 1, 0), (0, 2, 0), 0.09, 0.03)
        ).add(glow, ring((0, 1.42, 0), 0.83, 0.02))
    elif kind == "rings":
        model.add(GUNMETAL, limb((0, 0, 0.4), (0, 1.9, 0.4), 0.04).around(3)).add(
            HULL, ring((0, 0.4, 0), 0.42, 0.09).row(4, 0.5, 1)
        ).add(glow, ring((0, 0.4, 0), 0.32, 0.025).row(4, 0.5, 1))
    else:
        model.add(crystal(colour), shard(2.1, 0.26), shard(1.1, 0.12).turned(14).at(0, 0, 0.22).around(5)).add(
            BRIGHT, ring((0, 0.25, 0), 0.4, 0.08)
        )
    return model


# What feeds a ship's cannon with such a front, from -1.6 to 0 along y; -x is above. Lamps and crystals get its colour.
BREECHES = {
    "lens": (
        (HULL, box((0, -0.55, 0), (0.48, 0.65, 0.5), 0.2)),
        (GUNMETAL.plus(ribs(1, 0.1, 0.03)), box((0, -1.2, 0), (0.34, 0.2, 0.36), 0.08)),
        (lamp, box((-0.1, -0.85, 0), (0.1, 0.03, 0.51)).row(4, 0.14, 1)),
    ),
    "rotary": (
        (HULL, box((0.05, -0.6, 0), (0.36, 0.7, 0.32), 0.1)),
        (GUNMETAL.plus(ribs(1, 0.1, 0.03)), rod((-0.5, -0.65, -0.5), (-0.5, -0.65, 0.5), 0.52)),
        (lamp, ring((-0.5, -0.65, 0.5), 0.36, 0.03, (90, 0, 0))),
    ),
    "coils": (
        (COPPER, rod((0, -1.35, 0.42), (0, -0.15, 0.42), 0.24).turned(0, 45).around(4)),
        (HULL, lathe((0.72, -0.2), (0.6, 0), sides=8), lathe((0.6, -1.5), (0.72, -1.3), sides=8)),
        (lamp, rod((0, -1.3, 0), (0, 0, 0), 0.3)),
    ),
    "crystal": (
        (HULL, lathe((0.25, -1.5), (0.68, -0.9), (0.68, -0.45), (0.34, 0), sides=6)),
        (crystal, shard(0.8, 0.2).turned(0, 0, 60).at(-0.45, -0.75, 0), shard(0.6, 0.16).at(0, -1.9, 0)),
    ),
    "dish": (
        (HULL, ball((0, -0.6, 0), 0.72)),
        (GUNMETAL, ring((0, -0.6, 0), 0.72, 0.09), ring((0, -0.15, 0), 0.5, 0.07)),
        (lamp, ball((0, -0.9, 0.55), 0.14), ball((0, -0.3, 0.58), 0.1)),
    ),
    "rings": (
        (HULL, ring((0, -1.4, 0), 0.52, 0.1).row(4, 0.36, 1)),
        (GUNMETAL, limb((0, -1.5, 0.6), (0, 0, 0.45), 0.05).around(4)),
        (lamp, limb((0, -1.3, 0), (0, -0.2, 0), 0.24)),
    ),
    "drum": (
        (HULL, pillow((0.1, -0.6, 0), (0.42, 0.7, 0.5), 0.2)),
        (COPPER, ball((-0.5, -0.9, 0), 0.44), ball((-0.42, -0.2, 0), 0.32)),
        (lamp, ring((-0.5, -0.9, 0), 0.45, 0.03, (0, 0, 90))),
    ),
    "rails": (
        (HULL, slab(((-0.3, 0), (0.3, 0), (0.62, -1.2), (0.3, -1.7), (-0.62, -1.7), (-0.4, -0.8)), 0.36, 0.12)),
        (lamp, box((0, -1.35, 0.36), (0.3, 0.03, 0.02), 0, (0, 0, 20)).row(5, 0.2, 1)),
    ),
    "twin": (
        (HULL, slab(((-0.95, -0.5), (-0.8, 0.1), (0.5, 0.25), (0.6, 0.1), (-0.6, -0.15)), 0.95, 0.1)),
        (GUNMETAL, box((0, -0.85, 0), (0.4, 0.75, 0.62), 0.1)),
        (lamp, box((0, -1.35, 0.62), (0.25, 0.04, 0.02)).row(4, 0.2, 1)),
    ),
    "prongs": (
        (HULL, slab(((0.2, 0), (0.5, -0.3), (0.95, -1.7), (0.5, -1.2), (0.2, -1.1)), 0.1, 0.05, 0).around(3)),
        (GUNMETAL, lathe((0.2, -1.3), (0.42, -0.8), (0.42, -0.3), (0.25, 0))),
        (lamp, ball((0, -1.35, 0), 0.26)),
    ),
}


def mount(kind):
    """What a ship's cannon turns on; its middle lies at (-0.6, 0, 0)."""
    model = Model()
    if kind == "post":
        model.add(HULL, slab(((-1.1, -0.8), (0.1, -0.8), (-0.3, -0.15), (-0.7, -0.15)), 0.62, 0.1))
        model.add(GUNMETAL, lathe((0.95, -1.05), (0.9, -0.85), (0.6, -0.8), (0.55, -0.5), sides=12).at(-0.5, 0, 0))
    elif kind == "fork":
        arm = slab(((-1.2, -1.25), (0, -1.25), (-0.35, 0.2), (-0.85, 0.2)), 0.1, 0.06)
        model.add(HULL, arm.at(0, 0, 0.78), arm.at(0, 0, -0.78))
        model.add(BRIGHT, rod((-0.6, 0, -0.95), (-0.6, 0, 0.95), 0.16))
        model.add(GUNMETAL, lathe((1.25, -1.5), (1.2, -1.25), (0.9, -1.15), sides=8).at(-0.6, 0, 0))
    else:  # a dome
        model.add(HULL, ball((-0.6, -1.2, 0), (1.15, 1.0, 1.15)) & above(-1.2))
        model.add(GUNMETAL, ring((-0.6, -1.2, 0), 1.2, 0.12))
    return model


def cannon(colour, front, fired, turns_on="post"):
    gun = barrels(front, colour).put(shot(fired, colour), (0, 2, 0))
    for stuff, *solids in BREECHES[front]:
        gun.add(stuff if isinstance(stuff, Material) else stuff(colour), *solids)
    return lying(gun).moved(turn=(0, 0, 10)).put(mount(turns_on))


def handgun(colour, front, fired, long=1.0, stock=True):
    model = rifle(
        steel(linear(colour) * 0.12 + 0.06, metal=0.4, wear=0.9),
        colour,
        2.5 * long if not front else 1.55 * long,
        0.07,
        0,
        stock,
        stock and long >= 1,
    )
    muzzle = Model().put(shot(fired, colour), (0, 1.1 * bool(front), 0), size=0.7)
    if front:
        muzzle.put(barrels(front, colour), size=0.55)
    return model.put(lying(muzzle), (1.05 * long if front else 2.5 * long, 0.36, 0))


def fins(count, root, span, long, sweep):
    return slab(
        ((0.1, root), (span, root - sweep), (span, root - sweep + long * 0.4), (0.1, root + long)), 0.025, 0.02, 0
    ).around(count)


def missile(colour, wide, count, boosters=0, canards=False, crystals=False):
    band = paint(linear(colour) * 0.5, lambda x, y, z: numpy.abs(y - 0.9) < 0.09, metal=0)
    model = (
        Model()
        .add(HULL.plus(band), lathe((wide * 0.8, -1.5), (wide, -1.3), (wide, 1.1)))
        .add(
            GUNMETAL, fins(count, -1.3, wide + 0.45, 0.9, 0.3), rod((0, -1.7, 0), (0, -1.4, 0), wide * 0.8, wide * 0.5)
        )
    )
    model.add(
        *(
            (crystal(colour), shard(1.1, wide * 1.1).at(0, 1.05, 0))
            if crystals
            else (GUNMETAL, ball((0, 1.1, 0), (wide, 0.85, wide)))
        )
    ).add(lamp(colour), ring((0, 1.1, 0), wide, 0.018))
    model.add(haze(colour, 6, -3), limb((0, -1.8, 0), (0, -3.4, 0), wide * 0.7, 0.03)).add(
        haze(colour, 0.5), limb((0, -2.1, 0), (0, -7, 0), wide, wide * 2)
    )
    if boosters:
        model.add(BRIGHT, limb((0, -1.3, wide + 0.1), (0, -0.1, wide + 0.1), 0.12).around(boosters).turned(0, 45))
    if canards:
        model.add(GUNMETAL, fins(count, 0.35, wide + 0.25, 0.45, 0.1))
    return lying(model).moved(turn=(0, 0, 16))


def torpedo(colour, cage, crystals=False):
    """Its charge burns in the open, between so many bars."""
    model = (
        Model()
        .add(
            HULL,
            lathe((0.2, -1.6), (0.5, -0.9), (0.52, -0.35)),
            lathe((0.52, 0.55), (0.45, 1.0), (0.12, 1.45), sides=cage * 2),
        )
        .add(GUNMETAL, box((0, 0.1, 0.5), (0.07, 0.65, 0.06), 0.03).around(cage), fins(cage, -1.4, 0.62, 0.6, 0.1))
    )
    model.add(
        crystal(colour) if crystals else lamp(colour, 4),
        shard(2.4, 0.36).at(0, -0.4, 0) if crystals else ball((0, 0.1, 0), 0.34),
    ).add(BRIGHT, ring((0, -1.45, 0), 0.62, 0.04))
    model.add(haze(colour, 0.5, -6), ball((0, 0.1, 0), 1.1)).add(
        haze(colour, 3), limb((0, -1.7, 0), (0, -5, 0), 0.22, 0.02)
    )
    return lying(model).moved(turn=(0, 0, -8))


def bomb(colour, long, sides, charges, crystals=False):
    """Falling, with the air glowing before it."""
    case = lathe(
        (0.2, -long - 0.4), (0.7, -long * 0.4), (0.75, long * 0.4), (0.55, long * 0.8), (0.15, long), sides=sides
    )
    warning = paint(
        "#C09020",
        lambda x, y, z: (numpy.abs(y + long * 0.25) < 0.1) & ((numpy.arctan2(x, z) * 2 + y * 3) % 1 < 0.5),
        metal=0,
    )
    model = (
        Model()
        .add(GUNMETAL.plus(warning), case)
        .add(
            HULL,
            fins(4, -long - 0.6, 0.8, 1.0, 0.1),
            rod((0, -long - 0.75, 0), (0, -long - 0.45, 0), 0.8).shell(0.02) - rod((0, -9, 0), (0, 9, 0), 0.77),
        )
    )
    model.add(
        *(
            (crystal(colour), shard(0.8, 0.16).turned(50).at(0, 0, 0.55).around(charges))
            if crystals
            else (lamp(colour), limb((0, 0, 0.68), (0, long * 0.3, 0.7), 0.11).around(charges))
        )
    )
    air = haze(colour, 0, 2).plus(shining(colour, 1.8, lambda x, y, z: ramp(y, 0.1 * long, 1.1 * long)))
    return lying(model.add(air, ball((0, 0.1, 0), (0.93, long + 0.1, 0.93)))).moved(turn=(0, 0, -28))


def studded(model, stud, count):
    """With so many of what grows up from 0, evenly in all directions."""
    for n in range(count):
        model.put(stud, turn=(numpy.degrees(numpy.arccos(1 - (2 * n + 1) / count)), n * 137.5, 0))
    return model


def mine(colour, spikes, long, hoops=0, crystals=False):
    gaps = box((0, 0, 0), (2, 0.06, 2)) | box((0, 0, 0), (0.04, 2, 2))
    model = (
        Model()
        .add(HULL, ball((0, 0, 0), 0.8) - gaps)
        .add(lamp(colour), ball((0, 0, 0), 0.74))
        .add(haze(colour, 0.1, -4), ball((0, 0, 0), 1.4 + long))
    )
    horn = (
        Model().add(crystal(colour), shard(long + 0.3, 0.17).at(0, 0.6, 0))
        if crystals
        else Model()
        .add(GUNMETAL, lathe((0.17, 0.7), (0.14, 0.9), (0.06, 0.92), (0.035, 0.8 + long)))
        .add(lamp(colour), ball((0, 0.8 + long, 0), 0.05))
    )
    model.add(BRIGHT, *(ring((0, 0, 0), 1.1 + 0.18 * n, 0.05, (25 + 50 * n, 30, 20)) for n in range(hoops)))
    return studded(model, horn, spikes)


def emitter(colour, claws, fired):
    """An orb that is held without being touched."""
    swirl = shining(colour, 3, lambda *p: ramp(numpy.abs(grain(*p, 0.4, 2)), 0.3, 0))
    model = (
        Model()
        .add(Material("#101018", swirl, rough=0.2), ball((0, 0.5, 0), 0.55))
        .put(shot(fired, colour, 2.2), (0, 1.0, 0))
    )
    claw = slab(((0.1, -1.3), (0.5, -0.5), (1.0, 0.3), (0.7, 1.3), (0.75, 0.35), (0.2, -0.3)), 0.08, 0.05, 0)
    return lying(
        model.add(HULL, claw.around(claws)).add(
            COPPER, blend(0.1, rod((0, -1.6, 0), (0, -0.4, 0), 0.25), ball((0, -1.6, 0), 0.35))
        )
    )
