"""The peaceful devices on the pictures of technologies. Each function takes the colour of what glows in it first."""

import numpy

from noise import ramp
from registry import random
from world import soldiers
from world.arms import BRIGHT, GUNMETAL
from world.envoys import ENVOYS
from world.faces import Mien
from world.materials import RUBBER, Material, bumps, creases, grain, haze, lamp, linear, lot, mottled, paint, panels
from world.materials import ribs, shining, steel, windows
from world.solids import Model, above, ball, beyond, blend, box, lathe, leaf, limb, pillow, ring, rod, slab, strand
from world.solids import threads
from world.vehicles import MARK, fighter
from world.weapons import COPPER, HULL, lightning, lying, shot, studded

FLESH = Material("#6C7848", mottled("#683848", 0.4), creases(0.25, 0.015), rough=0.3, flesh=0.5)
ROCK = Material("#6C645C", mottled("#403830", 0.4), bumps(0.12, 0.015), rough=0.9)
GREEN = Material("#4C8030", ribs(0, 0.05, 0.003, 0.3), rough=0.4, flesh=0.4)


def stand(colour, wide=1.0):
    model = Model().add(HULL, lathe((wide * 1.15, -0.35), (wide * 1.1, -0.12), (wide * 0.9, 0), sides=12))
    return model.add(lamp(colour, 3), ring((0, 0, 0), wide * 0.8, 0.025)).add(
        GUNMETAL, box((0, -0.25, wide * 1.1), (0.14, 0.12, 0.14), 0.05).around(6)
    )


# --- What is kept in tanks and on stands; about 2 high, from y = 0


def helix(colour):
    model, along = Model(), numpy.linspace(0.1, 1.9, 41)
    for turn in (0, numpy.pi):
        model.add(
            lamp(colour, 1.5),
            *threads(
                numpy.column_stack((0.36 * numpy.cos(along * 4.5 + turn), along, 0.36 * numpy.sin(along * 4.5 + turn))),
                0.045,
            )
        )
    return model.add(
        BRIGHT, *(limb((-0.36, y, 0), (0.36, y, 0), 0.02).turned(0, -numpy.degrees(y * 4.5)) for y in along[::3])
    )


def germ(colour):
    body = Material(
        linear(colour) * 0.3,
        creases(0.12, 0.01),
        shining(colour, 1.5, lambda *p: ramp(grain(*p, 0.15), 0.3, 0.8)),
        rough=0.3,
    )
    stud = Model().add(body, limb((0, 0.3, 0), (0, 0.6, 0), 0.025) | ball((0, 0.62, 0), 0.06))
    return studded(Model().add(body, ball((0, 0, 0), 0.4)), stud, 26).moved((0, 1, 0))


def molecule(colour):
    places = [
        numpy.array((0.45 * numpy.cos(n * 1.047), 1 + 0.45 * numpy.sin(n * 1.047), 0.12 * (-1) ** n)) for n in range(7)
    ]
    model = Model().add(
        BRIGHT, *(limb(a, b, 0.035) | limb(a, a * 1.6 - (0, 0.6, 0), 0.025) for a, b in zip(places, places[1:]))
    )
    return model.add(lamp(colour, 1.2), *(ball(a, 0.13) for a in places[:6])).add(
        BRIGHT, *(ball(a * 1.6 - (0, 0.6, 0), 0.08) for a in places[:6])
    )


def creature(colour):
    arms = strand((0, 1.2, 0.15, 0.1), (0, 0.8, 0.6, 0.07), (0.2, 0.5, -0.1, 0.05), (0, 0.15, 0.45, 0.01)).around(5)
    return (
        Model()
        .add(FLESH, blend(0.1, ball((0, 1.45, 0), (0.4, 0.42, 0.4)), arms))
        .add(lamp(colour), ball((0, 1.35, 0.36), 0.07).around(5))
    )


def body(colour):
    figure = soldiers.trooper(4, armed=False)
    plain = Material(linear(colour) * 0.4 + 0.1, rough=0.4, glow=0.3)
    figure.parts = [(solid, plain, *place) for solid, _, *place in figure.parts]
    return figure.moved(size=0.26)


def syringe(colour):
    model = Model().add(haze(colour, 0.6, 1.5), rod((0, -0.9, 0), (0, 1.3, 0), 0.42)).add(
        lamp(colour, 1.2), rod((0, -0.85, 0), (0, 0.5, 0), 0.34)
    )
    model.add(RUBBER, rod((0, 0.5, 0), (0, 0.68, 0), 0.4)).add(BRIGHT, limb((0, -1.2, 0), (0, -2.1, 0), 0.035, 0.015))
    plunger = rod((0, 0.6, 0), (0, 2, 0), 0.09) | rod((0, 1.98, 0), (0, 2.1, 0), 0.36)
    model.add(HULL, lathe((0.1, -1.25), (0.2, -1.1), (0.46, -0.9), (0.46, -0.8), sides=10), plunger)
    model.add(HULL, box((0, 1.32, 0), (0.85, 0.06, 0.3), 0.05), ring((0, -0.2, 0), 0.42, 0.03))
    return model.add(lamp(colour, 2), ball((0, -2.25, 0), 0.07)).moved(turn=(0, 0, -52))


def hourglass(colour):
    return (
        Model()
        .add(lamp(colour, 1.5), lathe((0.45, 0.1), (0.02, 0.55), (0.02, 1), (0.3, 1.45)))
        .add(haze(colour, 1.5, 2), lathe((0.55, 0.1), (0.5, 0.5), (0.07, 1), (0.5, 1.5), (0.55, 1.9)))
    )


def sprout(colour):
    model, rng = Model().add(ROCK, rod((0, 0.95, 0), (0, 1.05, 0), 0.65)), random("roots")
    model.add(GREEN, *(leaf(1.0 - 0.05 * n, 0.11, 0.1 + 0.08 * n).turned(5 * n, n * 137).at(0, 1, 0) for n in range(9)))
    return model.add(
        lamp(colour, 0.8),
        *(
            strand((0, 1, 0, 0.04), (x, 0.7, z, 0.03), (x * 0.4, 0.4, z, 0.02), (x * 1.3, 0.05, z * 1.3, 0.005))
            for x, z in rng.normal(0, 0.25, (9, 2))
        )
    )


def globe(colour):
    def living(x, y, z):
        return ramp(x + 0.3 * grain(x, y, z, 0.4, 2), -0.05, 0.05)

    seas = paint("#1C5C9C", lambda *p: living(*p) * ramp(grain(*p, 0.5, 4), -0.05, 0), rough=0.3)
    model = Model().add(
        Material("#A06038", mottled("#603820", 0.3), paint("#4C8838", living), seas, bumps(0.1, 0.01)),
        ball((0, 1.1, 0), 0.95),
    )
    return model.add(lamp(colour), ring((0, 1.1, 0), 1.05, 0.015, (0, 0, 90))).add(
        HULL, ring((0, 1.1, 0), 1.13, 0.06, (0, 0, 90))
    )


def wheel(colour):
    cog = (rod((0, -0.12, 0), (0, 0.12, 0), 0.62) | box((0, 0, 0.68), (0.1, 0.12, 0.14), 0.03).around(10)) - rod(
        (0, -1, 0), (0, 1, 0), 0.28
    )
    cog = cog.turned(90).at(0, 0.95, 0)
    return (
        Model()
        .add(BRIGHT, cog - above(1.1))
        .add(haze(colour, 2, 0.8).plus(shining(colour, 2, lambda x, y, z: y * 14 % 1 < 0.2)), cog & above(1.1))
    )


def stones(colour):
    rng = random("stones")
    return (
        Model()
        .add(
            ROCK,
            *(
                ball((x, 0.3 + 0.2 * n, z), 0.12 + 0.02 * (n % 4)).raised(lambda *p: grain(*p, 0.2), 0.04)
                for n, (x, z) in enumerate(rng.normal(0, 0.3, (8, 2)))
            )
        )
        .add(haze(colour, 3, -1), ring((0, 0.3, 0), 0.75, 0.015).row(4, 0.45, 1))
    )


def tank(colour, content, count=1):
    one = (
        stand(colour, 0.85)
        .put(content(colour))
        .add(haze(colour, 0.5, 2), rod((0, 0, 0), (0, 2, 0), 0.72))
        .add(haze(colour, 0.08, -1), rod((0, 0, 0), (0, 2, 0), 0.7))
    )
    one.add(HULL, lathe((0.8, 2), (0.8, 2.15), (0.4, 2.35), sides=12)).add(
        RUBBER.plus(ribs(1, 0.07, 0.02)), strand((0, 2.3, 0, 0.09), (1.5, 2.7, -0.7, 0.09), (1.1, -0.3, -0.7, 0.09))
    )
    model = Model()
    for n in range(count):
        model.put(one, (2.0 * n, 0, -0.5 * n))
    return model if count > 1 else model.put(console(colour, "bars"), (-1.9, 0.1, 0.2), (0, 25, 0), 0.55)


def pad(colour, content):
    model = stand(colour, 1.3).put(content(colour)).add(haze(colour, 0.25, 1.5), rod((0, 0, 0), (0, 2.2, 0), 1.0))
    return model.both(HULL, slab(((1.3, -0.3), (1.9, -0.3), (1.7, 1.3), (1.2, 2.1), (1.45, 1.2)), 0.2, 0.08)).both(
        lamp(colour), ball((1.22, 2.05, 0), 0.08)
    )


# --- Machines


def reactor(colour, form):
    model, core = stand(colour, 1.25).moved((0, -1, 0)), lamp(colour, 4)
    if form == "rods":
        model.add(core, rod((0, -1, 0.55), (0, 0.6, 0.55), 0.09).around(9)).add(
            HULL,
            lathe((0.95, 0.55), (0.95, 0.8), (0.5, 1.1), sides=12),
            box((0, -0.2, 0.9), (0.1, 0.8, 0.08), 0.03).around(6),
        ).add(BRIGHT, rod((0, 1, 0.3), (0, 1.4, 0.3), 0.05).around(5))
    elif form == "torus":
        model.add(core, ring((0, -0.3, 0), 1.1, 0.22)).add(
            COPPER, ring((0, -0.3, 1.1), 0.4, 0.11, (0, 0, 90)).around(12)
        ).add(HULL, lathe((0.5, -1), (0.4, 0.5), (0.7, 0.65), (0.2, 0.85), sides=12))
    elif form == "heart":
        model.add(
            FLESH.plus(shining(colour, 3, lambda *p: ramp(numpy.abs(grain(*p, 0.5)), 0.15, 0))),
            blend(
                0.25,
                ball((0, 0.1, 0), (0.7, 0.85, 0.7)),
                strand((0, 0.7, 0.2, 0.2), (0, 1.3, 1.4, 0.12), (0, -1, 0.95, 0.14)).around(5),
            ),
        )
    elif form == "spheres":
        model.add(HULL, ball((0, -0.4, 0.75), 0.58).around(3)).add(
            core, ring((0, -0.4, 0.75), 0.58, 0.025).around(3), rod((0, 0, 0), (0, 0.8, 0), 0.15)
        ).add(COPPER, strand((0, 0.1, 0.75, 0.07), (0, 1.0, 0.75, 0.07), (0, 0.9, 0, 0.07)).around(3))
    elif form == "coils":
        model.both(COPPER, rod((0.8, -1, 0), (0.8, 0.3, 0), 0.25, 0.16)).both(
            BRIGHT, ring((0.8, 0.4, 0), 0.25, 0.13), ring((0.8, -0.6, 0), 0.3, 0.03).row(3, 0.3, 1)
        ).add(haze(colour, 9, -1), *lightning((-0.6, 0.4, 0), (0.6, 0.4, 0), 0.07, "coils"))
    elif form == "filters":
        model.add(HULL, box((0, -0.1, 0), (0.6, 0.9, 0.5), 0.15)).both(
            steel(linear(colour) * 0.4, metal=0.2), limb((0.9, -0.7, 0.2), (0.9, 0.4, 0.2), 0.27)
        ).add(core, ring((0, 0.1, 0.5), 0.4, 0.03, (90, 0, 0)))
        model.add(
            GUNMETAL, box((0, 0, 0.2), (0.08, 0.02, 0.18), 0, (0, 0, 30)).around(7).turned(90).at(0, 0.1, 0.53)
        ).both(COPPER, strand((0.9, 0.6, 0.2, 0.05), (0.8, 1.3, 0.1, 0.05), (0.2, 0.8, 0, 0.05)))
    else:  # a funnel over a furnace
        model.add(HULL, lathe((0.8, -1), (0.8, -0.1), (0.35, 0.2), (1.0, 0.9), (0.9, 0.9), (0.2, 0.3), sides=8)).add(
            core, box((0, -0.55, 0.8), (0.2, 0.2, 0.02)).around(8)
        ).put(stones(colour), (0, 0.7, 0), size=0.5)
    return model


def drive(colour, nozzles, form="bell"):
    one = (
        Model()
        .add(HULL if form != "grown" else FLESH, lathe((0.3, -1.6), (0.6, -1.3), (0.6, -0.4), (0.3, -0.1)))
        .add(lamp(colour, 3), ring((0, -0.85, 0), 0.6, 0.03))
    )
    if form == "rings":
        one.add(BRIGHT, *(ring((0, 0.1 + 0.4 * n, 0), 0.8 - 0.14 * n, 0.07) for n in range(4))).put(
            shot("waves", colour, 1.2), (0, 0.6, 0)
        )
    else:
        one.add(
            FLESH if form == "grown" else GUNMETAL.plus(ribs(1, 0.12, 0.015)),
            lathe((0.28, -0.2), (0.55, 0.3), (0.68, 0.9), (0.62, 0.9), (0.2, 0)),
        ).add(haze(colour, 4, -3), limb((0, 0.8, 0), (0, 3.6, 0), 0.5, 0.05))
    one.add(
        FLESH if form == "grown" else COPPER,
        strand((0, -1.3, 0.6, 0.07), (0, -0.5, 0.95, 0.07), (0, 0.2, 0.5, 0.05)).around(5),
    )
    model = Model()
    for n in range(nozzles):
        model.put(
            one,
            numpy.array((numpy.cos(n * 6.283 / nozzles), 0, numpy.sin(n * 6.283 / nozzles))) * 0.42 * (nozzles > 1),
            size=0.6 if nozzles > 1 else 1,
        )
    return lying(model)


def small_ship():
    return fighter(0).moved((0, -0.65, 0), size=0.5)


def portal(colour, rings):
    model = Model().put(small_ship(), (0, 0, 0))
    for n in range(rings):
        hoop = (
            Model()
            .add(HULL, lathe((1.15, -0.1), (1.15, 0.1), sides=12) - rod((0, -1, 0), (0, 1, 0), 0.95))
            .add(lamp(colour), ring((0, 0, 0), 0.94, 0.025))
            .add(GUNMETAL, box((0, 0, 1.1), 0.15, 0.05).around(6))
        )
        model.put(lying(hoop), (0.5 - 0.9 * n, 0, 0))
    return model


def projector(colour, fired):
    model = (
        Model()
        .add(HULL, lathe((0.5, -1), (0.6, -0.4), (0.35, 0), (0.7, 0.4), (0.6, 0.42), (0.1, 0.1), sides=10))
        .add(COPPER, limb((0, -0.6, 0.62), (0, 0.7, 0.5), 0.08, 0.03).around(4))
        .put(shot(fired, colour, 1.8), (0, 0.4, 0))
    )
    return lying(model).put(small_ship(), (2.6, 0, 0), (20, 150, 10), 0.7)


def aerial(colour, form):
    model = stand(colour, 0.8).add(HULL, lathe((0.4, 0), (0.16, 0.4), (0.13, 1.1), sides=6))
    head = Model().put(shot("waves", colour, 1.5), (0, 0.6, 0))
    if form in ("dish", "dishes"):
        head.add(HULL, lathe((0.15, -0.1), (0.6, 0.08), (1.0, 0.4), (0.96, 0.42), (0.55, 0.14), (0.1, 0.04))).add(
            BRIGHT, limb((0, 0.38, 0.92), (0, 0.9, 0), 0.02).around(3)
        )
    elif form == "array":
        head.add(GUNMETAL, box((0, 0, 0), (0.8, 0.08, 1.0), 0.05)).add(
            lamp(colour, 1.5), box((-0.6, 0.09, -0.8), (0.07, 0.02, 0.07)).row(5, 0.3).row(5, 0.4, 2)
        )
    elif form == "horns":
        head.add(HULL, ball((0, 0, 0), 0.4)).add(BRIGHT, rod((0, 0, 0.2), (0, 0.6, 0.8), 0.06, 0.22).around(5)).put(
            shot("arcs", colour), (0, 0.3, 0)
        )
    else:  # a mast that sends all round
        return model.add(
            BRIGHT, limb((0, 1, 0), (0, 2.4, 0), 0.06, 0.02), ring((0, 1.2, 0), 0.3, 0.03).row(3, 0.3, 1)
        ).add(haze(colour, 4, -1), *(ring((0, 2.1, 0), 0.5 + 0.45 * n, 0.018) for n in range(5)))
    model.put(head, (0, 1.25, 0), (0, 0, -62))
    return (
        model.moved().put(model, (-1.9, 0, -1), size=0.7).put(model, (1.6, 0, -2), size=0.7)
        if form == "dishes"
        else model
    )


def console(colour, shows):
    def picture(x, y, z):
        y = y - 1.15
        reach = numpy.hypot(x, y)
        return (
            0.04
            + {
                "sight": lambda: (numpy.abs(reach * 4 % 1 - 0.5) < 0.06) * (reach < 0.7)
                + (numpy.minimum(abs(x), abs(y)) < 0.01),
                "wave": lambda: numpy.abs(y)
                < 0.5 * numpy.abs(numpy.sin(x * 40) * numpy.sin(x * 4 + 1)) * numpy.exp(-x * x),
                "signs": lambda: (lot(x * 22, y * 22) > 0.45) * (x * 5.5 % 1 < 0.75) * (y * 4.4 % 1 < 0.7),
                "bars": lambda: (y + 0.55 < lot(x * 6)) * (x * 6 % 1 < 0.65),
                "map": lambda: grain(x, y, z, 0.9, 2) * 4 % 1 < 0.16,
            }[shows]()
        )

    model = (
        Model()
        .add(HULL, slab(((-0.4, -0.7), (0.5, -0.7), (0.3, -0.1), (0.95, 0), (0.95, 0.12), (-0.4, 0.4)), 1.15, 0.06, 0))
        .add(GUNMETAL, box((0, 1.15, -0.3), (1.2, 0.75, 0.08), 0.07))
    )
    model.add(Material("#040608", shining(colour, 2, picture), rough=0.3), box((0, 1.15, -0.23), (1.1, 0.65, 0.02)))
    return model.add(
        lamp(colour, 1), box((-0.9, 0, 0), (0.06, 0.02, 0.05)).row(10, 0.2).row(3, 0.18, 2).turned(12).at(0, 0.25, 0.35)
    )


def plates(colour, metal, form):
    """Armour that turns a shot away."""
    stuff = (
        FLESH.plus(shining(colour, 2 * (form == "charged"), lambda *p: ramp(numpy.abs(grain(*p, 0.5)), 0.12, 0)))
        if metal is None
        else steel(metal, bumps(0.4, 0.004), wear=0.9)
    )
    model = Model().add(GUNMETAL, box((0, 0, -0.2), (1.5, 1.05, 0.08), 0.05))
    if form == "sheets":
        model.add(
            stuff.plus(panels(0.7)),
            *(box((0.18 * n - 0.2, -0.08 * n, 0.2 * n), (1.3 - 0.2 * n, 0.95 - 0.12 * n, 0.07), 0.05) for n in range(3))
        )
    elif form == "bands":
        model.add(stuff, pillow((0, -0.85, 0), (1.45, 0.3, 0.26), 0.2, (-14, 0, 0)).row(5, 0.43, 1)).add(
            BRIGHT, box((-0.95, 0, 0.1), (0.1, 1.15, 0.22), 0.06).row(3, 0.95)
        )
    elif form == "bricks":
        model.add(stuff, box((-1.1, -0.7, 0), (0.33, 0.3, 0.18), 0.1).row(4, 0.73).row(3, 0.7, 1)).add(
            lamp(colour, 2), box((0, 0, -0.1), (1.35, 0.9, 0.03))
        )
    else:
        tile = (
            lathe((0.3, -0.1), (0.3, 0.08), (0.2, 0.18), sides=6).turned(90)
            if form == "cells"
            else slab(((-0.34, 0.4), (0.34, 0.4), (0.3, -0.15), (0, -0.48), (-0.3, -0.15)), 0.08, 0.09).turned(-16)
        )
        model.add(stuff, *(tile.at(0.56 * n - 1.12, 0.32 * (n % 2) - 0.72, 0).row(3, 0.64, 1) for n in range(5)))
    model.put(shot("beam", "#FF5030"), (0.3, 0.1, 0.4), (50, 70, 0)).put(
        shot("spray", "#FFB050"), (0.3, 0.1, 0.4), (60, -50, 0), 0.6
    )
    return model


def shielded(colour, model, middle, radius):
    cells = shining(
        colour, 2, lambda x, y, z: ramp(numpy.cos(x * 14) + 2 * numpy.cos(x * 7) * numpy.cos(y * 12.1), -0.6, -1.1)
    )
    bubble = (
        Model()
        .add(haze(colour, 0.8, 2).plus(cells), ball((0, 0, 0), 1.3))
        .put(shot("beam", "#FF5030"), (1.15, 0.6, 0.1), (0, 0, -65))
    )
    return model.put(
        bubble.add(lamp(colour), ball((0, -1.3, 0), 0.02), ball((0, 1.3, 0), 0.02)), middle, size=radius / 1.3
    )


def fading(colour, model, beyond_x, tip=(2.0, 1.5, 0)):
    """What lies beyond a plane is only a shimmer. A spark at its tip makes the camera leave room for it."""
    ghost, parts = haze(colour, 1.2, 1.5), []
    for solid, stuff, matrix, place in model.parts:
        way = matrix.T @ (1, 0, 0)
        cut = beyond(way * (beyond_x - place[0]) / (way @ way), way)
        parts += [(solid - cut, stuff, matrix, place), (solid & cut, ghost, matrix, place)]
    model.parts = parts
    return model.add(lamp(colour), ball(tip, 0.03))


def robot_arm(colour):
    joints = (0, 0.4, 0), (-0.5, 1.7, 0), (1.0, 2.0, 0), (1.7, 1.0, 0)
    model = stand(colour, 0.7).add(
        MARK, *(rod(a, b, 0.24 - 0.05 * n, 0.19 - 0.05 * n) for n, (a, b) in enumerate(zip(joints, joints[1:])))
    )
    model.add(GUNMETAL, *(rod((x, y, -0.27), (x, y, 0.27), 0.32 - 0.06 * n) for n, (x, y, _) in enumerate(joints))).add(
        BRIGHT, limb(joints[3], (1.85, 0.55, 0), 0.06, 0.015)
    ).add(HULL, box((1.9, 0, 0), (0.6, 0.35, 0.5), 0.08))
    return model.put(shot("spray", colour), (1.87, 0.4, 0), (20, 0, -40), 0.5)


def spider(colour, plate=True):
    leg = limb((0, 0.7, 0.4), (0, 1.1, 1.0), 0.1, 0.07) | limb((0, 1.1, 1.0), (0, 0, 1.4), 0.09, 0.025)
    model = (
        Model()
        .add(MARK.plus(panels(0.3)), pillow((0, 0.8, 0), (0.6, 0.28, 0.5), 0.22))
        .add(GUNMETAL, leg.around(6), limb((0.5, 0.7, 0), (1.1, 0.15, 0.3), 0.06, 0.02))
        .add(lamp(colour), ball((0.56, 0.85, -0.15), 0.09).row(2, 0.3, 2))
    )
    if plate:
        model.add(HULL, box((0, -0.08, 0), (1.8, 0.06, 1.4), 0.04))
    return model.put(shot("spray", colour), (1.1, 0.05, 0.3), (0, 0, -30), 0.5)


def miner(colour):
    rock = ball((0, 0, 0), (1.3, 1.0, 1.0)).raised(lambda *p: grain(*p, 0.9, 3), 0.2)
    model = Model().add(ROCK.plus(shining(colour, 2, lambda *p: ramp(numpy.abs(grain(*p, 0.8, 2)), 0.05, 0))), rock)
    return model.put(spider(colour, False), (-0.6, 0.85, 0.3), (15, 0, 30), 0.45).put(
        stones(colour), (1.2, 0.3, 0), (0, 0, -60), 0.7
    )


def modules(colour, form):
    lit = HULL.plus(windows(0.45, colour, 0.8, 3, 0.6))
    model = Model()
    if form == "stack":
        model.add(
            lit,
            box((-1.1, 0, 0), (0.52, 0.36, 0.7), 0.12).row(3, 1.1),
            box((-1.1, 0.75, 0), (0.52, 0.36, 0.7), 0.12),
            box((0.4, 1.3, 0), (0.52, 0.36, 0.7), 0.12, (0, 15, 6)),
        ).add(MARK, limb((0.4, 1.6, 0), (0.4, 2.1, 0), 0.02), box((-0.4, 2.1, 0), (1.3, 0.06, 0.06)))
    elif form == "station":
        model.add(lit, limb((-1.2, 0, 0), (1.2, 0, 0), 0.42), ring((0, 0, 0), 1.1, 0.17, (0, 0, 90))).both(
            steel("#243C78", panels(0.14), metal=0.7), box((1.9, 0, 0), (0.32, 0.015, 1.3))
        ).add(BRIGHT, limb((-2, 0, 0), (2, 0, 0), 0.05), limb((0, -1.1, 0), (0, 1.1, 0), 0.06))
    elif form == "crates":
        model.add(MARK.plus(ribs(0, 0.12, 0.02)), box((-1, 0, 0), (0.46, 0.36, 0.8), 0.06).row(3, 1)).add(
            HULL, box((-0.6, 0.7, 0), (0.5, 0.32, 0.6), 0.08), limb((0.5, 0.66, -0.5), (0.5, 0.66, 0.5), 0.3)
        )
    else:  # pods on a keel
        model.add(GUNMETAL, box((0, 0, 0), (1.7, 0.12, 0.15), 0.04)).add(
            lit, lathe((0.5, 0.15), (0.45, 0.6), (0.15, 1.1), sides=form).at(-1.1, 0, 0).row(3, 1.1)
        )
    return model


def android():
    head, chest = ENVOYS[5](Mien())
    return head.put(chest).moved(size=0.5)
