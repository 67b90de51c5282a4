"""Great ships from close by, for films: decks over one another, all cut from one plan for each people."""

import numpy

from noise import ramp
from registry import random
from world.architecture import FORMS, WALLS
from world.materials import Material, creases, grain, lamp, mottled, paint, panels, ribs, shining, steel, windows
from world.races import RIMS
from world.solids import Model, Solid, ball, blend, box, lathe, limb, ring, rod, slab, strand

# x and half width, from the nose to the stern
WEDGE = ((-5, 0.06), (-4.7, 0.3), (-0.6, 1.15), (2.6, 1.75), (4.2, 1.75), (4.6, 1.4))
STEPS = ((-5, 0.5), (-3.6, 0.6), (-3.4, 0.95), (-1.2, 1), (-1, 1.4), (1.6, 1.45), (1.8, 1.8), (4.3, 1.8), (4.6, 1.5))
WINGS = ((-5, 0.06), (-4.6, 0.28), (-1.0, 0.8), (1.2, 1.1), (4.5, 2.1), (4.0, 1.2), (4.6, 1.0))
NEEDLE = ((-5, 0.03), (-1.5, 0.62), (1.0, 0.95), (4.5, 1.6), (4.1, 1.0), (4.6, 0.9))
OVAL = tuple((4.8 * x - 0.2, 1.9 * (1 - x * x) ** 0.5 + 0.02) for x in numpy.sin(numpy.linspace(-1.57, 1.57, 11)))
DROP = ((-5, 0.1), (-4.4, 0.55), (-2.4, 1.1), (0, 1.55), (2, 1.8), (3.6, 1.75), (4.4, 1.4), (4.6, 1.1))
BLUNT = ((-3.7, 0.6), (-3.3, 0.8), (-2, 1.0), (1, 1.25), (3.4, 1.55), (4.6, 1.2))

# people: plan, colour
DECKED = {
    1: (WEDGE, "#8C7464"),
    2: (DROP, "#A8B0BC"),
    3: (BLUNT, "#645074"),
    4: (WEDGE, "#98A2AE"),
    5: (STEPS, "#7C94A8"),
    7: (WINGS, "#7E5434"),
    8: (OVAL, "#A0948C"),
    9: (WINGS, "#806850"),
    10: (NEEDLE, "#48545E"),
}
RUZORUV, HARKAN, REZIDIV = 0, 3, 6

STERN = 4.6
ENGINES = ((0, 0.0, 0.55), (0.62, 0.78, 0.34), (0.62, -0.78, 0.34))  # y, z, radius; they lie at the end of the hull
EXHAUSTS = [colour if race in (0, 3, 7, 9, 10) else "#8CC4FF" for race, colour in enumerate(RIMS)]
DARK = steel("#2C323C", panels(0.2), size=0.3, wear=0.3)


def cut(plan, size, half, level=0.0, bevel=0.0):
    """A floor in the plan's form. Smaller ones lie nearer to the stern."""
    side = [(STERN + (x - STERN) * size, z * size) for x, z in plan]
    wide, (nose, _), (stern, _) = max(z for _, z in side), side[0], side[-1]
    one = slab([(nose, -wide), *side, (stern, -wide)], half, bevel, 1)  # mirrored, it has fewer edges to measure from
    return Solid(lambda x, y, z: one.distance(x, y, abs(z)), one.low, one.high).at(0, level, 0)


def deck(plan, size, half, level=0.0):
    """Its sides slope."""
    return cut(plan, size, half, level, half * 0.95)


def roof(solid, x, z):
    """How high the solid reaches there, below 0 where it isn't, and by how many degrees it slopes to the side."""
    x, z = numpy.float32((x, x)), numpy.float32((z - 0.03, z + 0.03))
    y = numpy.full_like(x, 4)
    for _ in range(60):
        y = numpy.maximum(y - solid.distance(x, y, z), -1)
    return y.mean(0), numpy.degrees(numpy.arctan2(y[0] - y[1], 0.06))


def turret(skin):
    model = Model().add(DARK, rod((0, -0.15, 0), (0, 0.04, 0), 0.27))
    model.add(skin, lathe((0.24, 0.02), (0.26, 0.1), (0.13, 0.25), sides=8))
    return model.add(DARK, *(limb((-0.1, 0.13, z), (-0.85, 0.17, z), 0.032) for z in (-0.08, 0.08)))


def bridge(skin, lit):
    neck = slab(((-0.95, -0.1), (0.7, -0.1), (0.42, 0.33), (-0.3, 0.33)), 0.4, 0.1)
    model = Model().add(skin, neck, box((0, 0.47, 0), (0.36, 0.09, 0.72), 0.08))
    model.add(lit, box((0, 0.35, 0), (0.33, 0.05, 0.66)))
    return model.add(DARK, *(limb((0.15, 0.5, z), (0.2, 1.0, z), 0.014) for z in (-0.4, 0.4)))


def fit_out(model, plan, decks, skin, name):
    """Three pairs of guns, and hatches."""
    rng, things = random(name), [turret(skin)] * 3
    for _ in range(44):
        half = rng.uniform((0.04, 0.02, 0.03), (0.17, 0.05, 0.07))
        things.append(Model().add(DARK if rng.random() < 0.6 else skin, box((0, 0, 0), half, 0.015)))
    x = numpy.concatenate([(-1.9, 0.6, 3.0), rng.uniform(-4.3, 4.3, 44)])
    z = numpy.interp(x, *zip(*plan)) * numpy.concatenate([(0.55, 0.66, 0.72), rng.uniform(0.08, 0.92, 44)])
    for thing, along, aside, high, slope in zip(things, x, z, *roof(decks, x, z)):
        if high > 0.1:
            for side in (-1, 1):
                model.put(thing, (along, high, side * aside), (side * slope, 0, 0))


def decked(race):
    plan, colour = DECKED[race]
    stripes = paint(RIMS[race], lambda x, y, z: 0.55 * ((abs(x - 1.35) < 0.13) | (abs(x - 1.72) < 0.05)), metal=0.1)
    plates = ribs(0, 0.22, 0.02, 0.3) if race == HARKAN else panels(0.2, 0.10)
    skin = steel(colour, plates, stripes, size=0.5, metal=0.45, rough=0.4, wear=0.35)
    lit = Material("#14181E", windows(0.05, WALLS[race][1], 0.6, 4, 1.8), rough=0.3)
    slot = box((plan[0][0] + 5.5, 0, 0), (5, 0.075, 9))  # the nose stays whole
    decks = deck(plan, 1, 0.6) - slot, deck(plan, 0.73, 0.2, 0.72), deck(plan, 0.46, 0.17, 1.06)
    model = Model().add(skin, *decks)
    model.add(lit, cut(plan, 0.965, 0.08), cut(plan, 0.70, 0.1, 0.5), cut(plan, 0.43, 0.1, 0.9))
    fit_out(model, plan, blend(0, *decks), skin, f"hull {race}")
    if race == HARKAN:
        hook = ((-1.6, 0, 0.8, 0.4), (-2.6, 0, 2.6, 0.36), (-5.6, 0, 2.2, 0.24), (-5.0, 0.1, 0.25, 0.02))
        model.add(skin, *(strand(*((x, y, z * side, r) for x, y, z, r in hook), pieces=12) for side in (-1, 1)))
    return model.put(bridge(skin, lit), (3.3, 1.2, 0))


def crystals():
    """A tower of a Rezidiv town laid down, with smaller ones at its sides."""
    wall, colour = WALLS[REZIDIV]
    lit = wall.plus(windows(0.007, colour, 0.30, 1.6, 1.4))
    tower = FORMS[REZIDIV](wall, lit, lamp(RIMS[REZIDIV], 2.2))[0]
    model = Model().put(tower, (4.6, 0, 0), (0, 0, 90), 9.4)
    for side in (-1, 1):
        model.put(tower, (4.3, -0.35, side * 1.15), (side * 70, 0, 90), 5.2)
    return model


def pod():
    """It has grown: bark over glowing sap, with thorns and roots."""
    veins = shining(RIMS[RUZORUV], 3, lambda x, y, z: ramp(abs(grain(x, y, z, (4, 0.9, 0.9))), 0.03, 0.005))
    bark = Material("#7A5C3C", creases((1.6, 0.16, 0.16), 0.05, 0.6), mottled("#4C5C2C", 0.8), veins, rough=0.6)
    body = blend(
        0.6,
        ball((-0.6, 0, 0), (4.4, 0.8, 1.15)),
        ball((1.9, 0.25, 0), (2.6, 1.15, 1.5)),
        *(ball((1.6, -0.2, side * 1.5), (2.7, 0.45, 0.5)) for side in (-1, 1)),
    )
    model = Model().add(bark, body.raised(lambda x, y, z: grain(x, y, z, (2.4, 0.7, 0.7), 2), 0.12))
    thorns = (
        ((-2.2, 0.4, 0.6, 0.2), (-3.0, 1.3, 1.4, 0.14), (-4.4, 1.5, 1.1, 0.01)),
        ((0.6, 0.9, 0.9, 0.2), (0.6, 1.9, 1.6, 0.12), (-0.8, 2.2, 1.5, 0.01)),
    )
    roots = (
        ((3.0, y, z, 0.3), (4.6, y, z * 1.4, 0.16), (5.4, y * 1.8, z, 0.02))
        for y, z in ((-0.3, 1.7), (0.5, 1.2), (-0.5, 0.7))
    )
    for horn in (*thorns, *roots):
        model.add(bark, *(strand(*((x, y, z * side, r) for x, y, z, r in horn)) for side in (-1, 1)))
    return model


def hull(race):
    """10 long from nose (-x) to stern, with its engines."""
    model = decked(race) if race in DECKED else pod() if race == RUZORUV else crystals()
    model.add(DARK, box((4.3, 0.1, 0), (0.55, 0.75, 1.2), 0.3))
    for y, z, radius in ENGINES:
        model.add(DARK, rod((4.4, y, z), (5.1, y, z), radius * 0.9, radius * 1.15))
        model.add(lamp(EXHAUSTS[race], 7), rod((5.0, y, z), (5.12, y, z), radius * 0.95))
        model.add(DARK, ring((5.12, y, z), radius * 1.05, 0.05, (0, 0, 90)))
    return model
