"""The landmarks of a colony's sites. Each function builds on a model for a level from 1 to 4: the landmark, about 4 high at
the middle, from the start, and more on both sides with each level."""

import numpy

from noise import ramp
from world import settlers
from world.architecture import WALLS, buildings
from world.materials import Material, grain, haze, lamp, panels, ribs, shining, steel, windows
from world.solids import Model, above, ball, beyond, box, lathe, limb, ring, rod, slab, strand

STEEL = steel("#98A0AA", panels(0.35, 0.2), size=0.6, metal=0.35)
DARK = steel("#4C545E", panels(0.3), size=0.6, metal=0.5)
OFFICES = steel("#7C8894", windows(0.24, lit=0.5, wide=1.1), size=0.6, metal=0.5)

# Where the additions of the levels 2, 3 and 4 stand, and their sizes.
PLOTS = [
    (),
    ((-4.6, -0.5, 0.62), (4.9, -1.5, 0.7)),
    ((8.2, -0.5, 0.6), (-8.2, -3, 0.85)),
    ((3.4, -7, 1.25), (-4.2, -8, 1.3), (11, -7, 1.15), (-13, -9, 1.1)),
]


def additions(model, level, *kinds):
    for index, (x, z, size) in enumerate(plot for plots in PLOTS[:level] for plot in plots):
        model.put(kinds[index % len(kinds)], (x, 0, z), (0, index * 40 - 20, 0), size)


def farm(model, level, accent):
    def crops(x, y, z):
        angle = numpy.arctan2(x, z) * 3.2
        bars = numpy.minimum.reduce(
            [numpy.abs(line % 1 - 0.5) for line in (y * 1.7, angle + y * 0.85, angle - y * 0.85)]
        )
        return ramp(bars, 0.04, 0.1) * (0.08 + numpy.exp(-y * 0.9) * (0.9 + 0.6 * grain(x, y, z, 0.4, 2)))

    glass = Material("#30484C", shining("#B0F070", 0.9, crops), rough=0.2, metal=0.6)
    dome = (
        Model()
        .add(glass, ball((0, 0.2, 0), 2.3) & above(0))
        .add(STEEL, lathe((2.5, 0), (2.4, 0.3)), rod((0, 2.4, 0), (0, 2.6, 0), 0.45))
    )
    tower = Model().add(
        STEEL,
        rod((0, 0, 0), (0, 4.1, 0), 0.3),
        rod((0, 0.5, 0), (0, 0.62, 0), 1.0).row(6, 0.62, 1),
        limb((0, 0, 0.95), (0, 3.7, 0.95), 0.05).around(5),
    )
    tower.add(
        Material("#204018", shining("#A0F060", 0.45, lambda *p: 0.7 + 0.6 * grain(*p, 0.25))),
        rod((0, 0, 0), (0, 3.6, 0), 0.8),
    ).add(accent, ball((0, 4.15, 0), 0.07))
    model.put(dome, (-0.8, 0, 0)).put(tower, (2.0, 0, -0.6))
    for side in (-1, 1):
        model.add(glass, limb((side * 2.6, 0, 1.5), (side * 2.6, 0, 4), 0.3).row(1 + level, side * 0.8))
    additions(model, level, dome, dome, tower)


def industry(model, level, accent):
    furnace = Model().add(
        STEEL,
        lathe(
            (1.25, 0), (1.25, 0.5), (0.95, 0.7), (1.1, 1.5), (0.62, 2.7), (0.62, 3.2), (0.8, 3.3), (0.35, 3.7), sides=10
        ),
    )
    furnace.add(
        accent,
        ring((0, 1.5, 0), 1.1, 0.05),
        box((0, 0.25, 1.2), (0.2, 0.17, 0.1)).around(7),
        ring((0, 3.0, 0), 0.63, 0.03),
    )
    furnace.add(
        DARK,
        limb((0, 0, 1.55), (0, 2.8, 0.9), 0.07).around(6),
        ring((0, 2.2, 0), 1.1, 0.08),
        strand((0, 3.5, 0, 0.2), (1.6, 4.4, 0, 0.17), (2.0, 1.6, 0, 0.17)),
        box((-1.9, 1.5, 0), (2.0, 0.1, 0.2), 0, (0, 0, 42)),
    )
    furnace.add(STEEL, limb((2.0, 0, 0), (2.0, 1.9, 0), 0.45)).add(
        OFFICES, slab(((-3.6, 0), (-1.4, 0), (-1.4, 1.1), (-3.1, 1.1)), 0.9, 0.1).at(0, 0, 0.6)
    )
    columns = Model().add(
        STEEL,
        *(limb((x, 0, z), (x, high, z), 0.3) for x, z, high in ((-0.8, 0, 3.6), (0, 0.4, 2.7), (0.8, 0, 3.1))),
        ball((1.7, 0.8, 0.8), 0.8)
    )
    columns.add(DARK, box((0, 0.8, 0.1), (1.25, 0.04, 0.65)).row(3, 0.8, 1)).add(
        accent, ball((-1.1, 0.95, 0.75), 0.06).row(3, 0.8, 1).row(3, 1.1)
    ).add(haze("#FF8020", 4), limb((-0.8, 4.0, 0), (-0.65, 4.6, 0), 0.16, 0.03))
    crane = (
        Model()
        .both(DARK, limb((1.9, 0, 0), (1.5, 3, 0), 0.13))
        .add(steel("#C88028", metal=0.1), box((0.3, 3, 0), (2.4, 0.17, 0.2)))
        .add(OFFICES, box((0, 0.7, 0), (1.3, 0.7, 1), 0.25), box((0.6, 2.6, 0), 0.28))
    )
    model.put(furnace, (0.3, 0, 0))
    additions(model, level, columns, crane, furnace)


def research(model, level, accent):
    bowl = (ball((0, 2.2, 0), 2.2).shell(0.04) & beyond((0, 0.7, 0), (0, -1, 0))) & box((0, 0.35, 0), (1.7, 0.45, 1.7))
    mirror = (
        Model()
        .add(steel("#D0D6DC", panels(0.4, 0.1), metal=0.1), bowl)
        .add(DARK, limb((0, 0.68, 1.55), (0, 1.7, 0), 0.03).around(3))
        .add(accent, ball((0, 1.7, 0), 0.1), ring((0, 0.7, 0), 1.62, 0.018))
    )
    dish = Model().put(mirror, (0, 2.3, 0), (52, -48, 0)).add(STEEL, lathe((0.75, 0), (0.35, 1.6), (0.4, 2.3), sides=6))
    glass = steel("#607888", windows(0.26, "#90E0FF", 0.75, 2.5, 1), metal=0.5)
    model.put(dish, (0.3, 0.1, 0)).add(glass, lathe((2.1, 0), (2.4, 0.55), (1.5, 0.58), (1.6, 1.05), (0, 1.1))).add(
        STEEL, ring((0, 0.58, 0), 2.38, 0.07)
    )
    watch = (
        Model()
        .add(glass, rod((0, 0, 0), (0, 1.5, 0), 1.4, 1.25))
        .add(STEEL, ball((0, 1.5, 0), 1.3) - box((0, 2.5, 1), (0.22, 0.9, 1)))
        .add(accent, ball((0, 1.5, 0), 1.0))
    )
    coil = (
        Model()
        .add(STEEL, ring((0, 2.1, 0), 1.5, 0.24, (90, 0, 0)))
        .add(accent, ring((0, 2.1, 0), 1.25, 0.04, (90, 0, 0)), ball((0, 2.1, 0), 0.16))
        .add(glass, lathe((1.5, 0), (0.9, 0.8), sides=4))
    )
    additions(model, level, watch, dish, coil)


def trade(model, level, accent):
    ship = (
        Model()
        .add(
            STEEL,
            slab(((-0.9, 0), (0.7, 0), (1.1, 0.12), (0.5, 0.32), (-0.9, 0.36)), 0.26, 0.08),
            box((-0.5, 0.12, 0), (0.3, 0.03, 0.7)),
        )
        .add(lamp("#80C8FF"), ball((-0.92, 0.18, 0), 0.11))
    )
    port = (
        Model()
        .add(OFFICES, lathe((1.3, 0), (1.1, 0.5), (0.5, 0.9), (0.38, 3.0), (0.9, 3.35), (0.9, 3.65), (0.2, 3.9)))
        .add(DARK, limb((0, 3.8, 0), (0, 4.4, 0), 0.03))
    )
    for x, y in ((-1.7, 2.2), (1.8, 1.4)):
        port.add(
            STEEL,
            lathe((0.3, -0.3), (1.15, -0.06), (1.15, 0)).at(x, y, 0.2),
            limb((x, y - 0.25, 0.2), (0, y - 1.1, 0), 0.1),
        ).add(accent, ring((x, y - 0.03, 0.2), 1.16, 0.025)).put(ship, (x, y + 0.05, 0.2), (0, 20, 0), 0.85)
    twins = (
        Model()
        .add(
            OFFICES,
            box((-0.6, 2, 0), (0.45, 2, 0.5), 0.12),
            box((0.6, 1.6, 0), (0.45, 1.6, 0.5), 0.12),
            box((0, 2.3, 0), (0.6, 0.14, 0.2)),
        )
        .add(accent, box((-0.6, 3.8, 0), (0.47, 0.03, 0.52)), box((0.6, 3, 0), (0.47, 0.03, 0.52)))
    )
    for index in range(6 + 4 * level):
        crate = steel(("#A07828", "#485C78", "#784034")[index % 3], ribs(0, 0.1, 0.02), metal=0.1)
        model.add(
            crate,
            box(
                ((-1) ** index * (2.4 + index // 4 * 0.8), 0.15 + 0.3 * (index % 4 // 2), 3 + index % 3 * 0.15),
                (0.35, 0.14, 0.16),
            ),
        )
    for index in range(level):
        model.put(ship, ((4, -6.5, 7.5, -3.4)[index], 3.3 + 0.3 * index, -2), (0, 160 * index, 8), 0.6)
    additions(model.put(port), level, twins, twins, port)


def entertainment(model, level, accent):
    arena = Model().add(
        steel("#9098A4", windows(0.26, "#FFB8E0", 0.8, 2.5, 0.8), metal=0.4),
        lathe((2.0, 0), (2.7, 1.3), (2.5, 1.35), (1.6, 0.6)),
    )
    arena.add(STEEL, strand((0, 0, 2.3, 0.1), (0, 1.6, 3.2, 0.09), (0, 2.5, 2.0, 0.015), pieces=4).around(12)).add(
        accent, ring((0, 1.35, 0), 2.68, 0.035)
    )
    stripes = shining("#FF80E0", 1.5, lambda x, y, z: ramp(grain(x, y, z, 0.7, 2), 0, 0.3) * (y * 7 % 1 < 0.6))
    arena.add(haze("#8060FF", 1.0, 1.2).plus(stripes), ball((0, 2.9, 0), 1.1)).add(
        haze("#C060FF", 0.3), rod((0, 0.7, 0), (0, 2.6, 0), 0.4, 1.2)
    ).add(lamp("#70E0FF", 2.5), ring((0, 2.9, 0), 1.5, 0.015, (14, 0, 16)))
    screen = Material(
        "#000000",
        shining("#FF40C0", 2, lambda *p: ramp(grain(*p, 0.7), -0.3, 0.5)),
        shining("#30B0FF", 2, lambda *p: ramp(grain(*p, 0.7), 0.2, -0.6)),
    )
    hotel = (
        Model()
        .add(OFFICES, slab(((-0.9, 0), (0.9, 0), (0.6, 3.2), (-0.5, 3.9)), 0.5, 0.12))
        .add(screen, box((0, 2.2, 0.52), (0.38, 0.7, 0.02)))
        .add(accent, limb((-0.9, 0, 0.5), (-0.5, 3.9, 0.5), 0.03))
    )
    hall = (
        Model()
        .add(STEEL, *(ball((n * 0.9 - 0.9, 0, 0), (1.0, 2.6 - 0.6 * n, 1.3), (0, 0, 22)) & above(0) for n in range(3)))
        .add(screen, rod((0, 0, 0), (0, 0.3, 0), 1.9))
    )
    for side in (-1, 1):
        model.add(haze("#B090FF", 0.2), rod((side * 3, 0, -2), (side * 5.5, 9, -3), 0.05, 0.7))
    additions(model.put(arena), level, hotel, hall, hotel)


def government(model, level, race, light=1.0):
    """Listening post, colony hall, capital: the third level has all that the others' fourth has."""
    tower, hall = buildings(race, 0.055, light)
    model.put(hall, (-0.3, 0, 0.8), (0, 20, 0), 3.6)
    if level < 3:
        model.put(settlers.mast(light), (-2.7, 0, 0.2), size=0.95)
        if light:  # the ship that brought them
            model.put(settlers.unloaded(WALLS[race][1]), (2.7, 0, 0), (0, -20, 0), 0.6)
    if level > 1:
        model.put(tower, (0.5, 0, -1.2), (0, 20, 0), 3.4 + 0.45 * level)
    additions(model, (1, 2, 4)[level - 1], hall.moved(size=4.6), tower.moved(size=4.2), tower.moved(size=4.2))


BARRACK = (
    Model().add(OFFICES, box((0, 0, 0), (0.42, 0.37, 0.35), 0.07)).add(DARK, box((0.1, 0.37, 0), (0.21, 0.07, 0.15)))
)


def outskirts(model, level, accent, rng, home=BARRACK):
    """Homes, tanks, masts and pipes, and the road that passes before them."""
    for _ in range(26 * level - 14):
        x, z = rng.normal(0, 2.4 + 1.6 * level), rng.uniform(-9, 4.2)
        if abs(x) < 4 and abs(z) < 2.8:
            continue
        high, kind = rng.uniform(0.24, 0.5) + max(-z, 0) * 0.09, rng.random()
        if kind < 0.62:
            model.put(home, (x, 0, z), (0, 25, 0), 2.2 * high)
        elif kind < 0.8:
            model.add(STEEL, limb((x, 0, z), (x, high * 0.7, z), 0.22).row(2, 0.5))
        elif kind < 0.9:
            model.add(DARK, limb((x, 0, z), (x, 1 + high, z), 0.025)).add(accent, ball((x, 1 + high, z), 0.045))
        else:
            model.add(STEEL, limb((x, 0.15, z), (x * 0.3, 0.15, z), 0.06))
    model.add(DARK, box((0, 0.1, ROAD), (16, 0.04, 0.22))).add(
        lamp("#FFD8A0", 3), ball((-11, 0.24, ROAD - 0.25), 0.03).row(21, 1.1)
    )


ROAD = 4.8
