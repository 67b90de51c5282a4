"""Great ships from close by, for films. As in battle, each has the outline of its people's emblem from above."""

import numpy

from noise import ramp
from registry import random
from world.architecture import WALLS
from world.materials import Material, creases, grain, lamp, mottled, paint, panels, ribs, shining, steel, windows
from world.races import RIMS
from world.solids import Model, Solid, ball, below, blend, box, lathe, limb, polygon, ring, rod, slab, strand

ENGINES = ((0, 0.0, 0.55), (0, 1.3, 0.42), (0, -1.3, 0.42))  # y, z, radius; they lie at the end of the hull
EXHAUSTS = [colour if race in (0, 3, 6, 7, 9, 10) else "#8CC4FF" for race, colour in enumerate(RIMS)]
DARK = steel("#2C323C", panels(0.2), size=0.3, wear=0.3)
NACELLE = steel("#4C5462", panels(0.2, 0.15), size=0.4, metal=0.6, wear=0.3)
BARK = Material("#7A5C3C", creases((1.6, 0.16, 0.16), 0.05, 0.6), mottled("#4C5C2C", 0.8), rough=0.6)
WRINKLES = creases((0.9, 0.25, 0.9), 0.04, 0.5), mottled("#8A62A0", 0.8, 0.5)
SHELL = steel("#54386A", *WRINKLES, size=0.5, metal=0.3, rough=0.28, wear=0.2)
GROWN = {0: (BARK, 0), 3: (SHELL, 0), 6: (WALLS[6][0], 6)}  # race: of what its ship has grown, and in how many flat sides


def plated(colour, size=0.2, contrast=0.12, **more):
    return steel(colour, panels(size, contrast), size=0.5, **{"metal": 0.4, "rough": 0.4, "wear": 0.35, **more})


def rooms(race):
    """Walls with lit windows."""
    return Material("#14181E", windows(0.05, WALLS[race][1], 0.62, 4, 1.8), rough=0.3)


# --- Parts. Outlines are points (x, z); the nose lies at x = -5, the stern at 5.


def portholes(race, level=0.0, step=0.13, half=0.022):
    """A row of lights round the hull."""

    def where(x, y, z):
        return ramp(abs(y - level), half * 1.2, half * 0.8) * (abs((x + 0.6 * z) / step % 1 - 0.5) < 0.3)

    return shining(WALLS[race][1], 4, where)


def mirrored(*side):
    """The whole outline, from what lies on one side."""
    return [*side, *((x, -z) for x, z in reversed(side) if z)]


def floor(outline, inset, half, level=0.0, bevel=0.0):
    """The outline given thickness, drawn in by so much."""
    edge = polygon(outline)

    def distance(x, y, z):
        side, face = edge(x, z) + inset, abs(y - level) - half
        return numpy.maximum(numpy.maximum(side, face), (side + face + bevel) * 0.7071)

    (a, b), (c, d) = numpy.min(outline, 0), numpy.max(outline, 0)
    return Solid(distance, (a + inset, level - half, b + inset), (c - inset, level + half, d - inset))


def storeys(skin, lit, outline, *insets, half=0.2, gap=0.09):
    """Decks over one another, drawn in by so much, with lit windows between them."""
    model, level = Model().add(skin, floor(outline, 0.04, half, -half - gap, half)), -gap
    for inset in (0, *insets):
        model.add(lit, floor(outline, inset + 0.1, gap + 0.02, level + gap))
        model.add(skin, floor(outline, inset, half, level + 2 * gap + half, half))
        level, half = level + 2 * gap + 2 * half, half * 0.75
    return model


def hoop(inner, outer, half, bevel=0.0, sides=0):
    """A flat ring."""
    edge = [(outer, -half), (outer, half)]
    if bevel:
        edge = [(outer - bevel, -half), (outer, bevel - half), (outer, half - bevel), (outer - bevel, half)]
    return lathe(*edge, sides=sides) - rod((0, -half - 1, 0), (0, half + 1, 0), inner)


def spike(*profile, corners):
    """Radii, and how far before x = 0 they lie."""
    return lathe(*profile, sides=corners).turned(0, 0, 90)


def horn(x, z, reach, thick, start=170, end=-10):
    """An arc round the point; its thick end comes first."""
    angles = numpy.radians(numpy.linspace(start, end, 15))
    path = [(x - reach * numpy.cos(a), 0, z + reach * numpy.sin(a)) for a in angles]
    radii = thick * (1 - 0.94 * numpy.linspace(0, 1, 15))
    return blend(0, *(limb(*pair, *ends) for *pair, ends in zip(path, path[1:], zip(radii, radii[1:]))))


def both_sides(model, other, *placing, **more):
    """Puts it, and its mirror image on the far side."""
    turned = Model().put(other, *placing, **more)
    model.put(turned)
    model.parts += [(s, stuff, numpy.diag((1, 1, -1)) @ m, at * (1, 1, -1)) for s, stuff, m, at in turned.parts]
    return model


def roofs(model, x, z):
    """How high it reaches there, below 0 where it isn't, and by how many degrees it slopes to the side."""
    places = numpy.float32([numpy.tile(x, 2), numpy.full(2 * len(x), 4), numpy.concatenate([z - 0.03, z + 0.03])])
    parts = [(solid, matrix, at[:, None], numpy.linalg.norm(matrix[0])) for solid, _, matrix, at in model.parts]
    for _ in range(50):
        away = [solid.distance(*numpy.float32(m.T @ (places - at) / size**2)) * size for solid, m, at, size in parts]
        places[1] = numpy.maximum(places[1] - numpy.min(away, 0), -1)
    near, far = places[1].reshape(2, -1)
    return (near + far) / 2, numpy.degrees(numpy.arctan2(near - far, 0.06))


def fit_out(model, skin, name, guns, hatches=50):
    """Guns at these places (x, z) and on the other side, and hatches anywhere."""
    rng, gun = random(name), turret(skin)
    places = [*guns, *((x, -z) for x, z in guns), *rng.uniform((-4.6, -4.2), (3.6, 4.2), (4 * hatches, 2))]
    x, z = numpy.float32(places).T
    high, slope = roofs(model, x, z)
    for index in numpy.flatnonzero((high > 0.1) & (abs(slope) < 50))[: hatches + 2 * len(guns)]:
        thing = gun
        if index >= 2 * len(guns):
            half = rng.uniform((0.04, 0.02, 0.03), (0.17, 0.05, 0.07))
            thing = Model().add(DARK if rng.random() < 0.6 else skin, box((0, 0, 0), half, 0.015))
        model.put(thing, (x[index], high[index], z[index]), (slope[index], 0, 0))
    return model


def turret(skin):
    model = Model().add(DARK, rod((0, -0.15, 0), (0, 0.04, 0), 0.27))
    model.add(skin, lathe((0.24, 0.02), (0.26, 0.1), (0.13, 0.25), sides=8))
    return model.add(DARK, *(limb((-0.1, 0.13, z), (-0.85, 0.17, z), 0.032) for z in (-0.08, 0.08)))


def bridge(skin, lit):
    neck = slab(((-0.95, -0.1), (0.7, -0.1), (0.42, 0.33), (-0.3, 0.33)), 0.4, 0.1)
    model = Model().add(skin, neck, box((0, 0.47, 0), (0.36, 0.09, 0.72), 0.08))
    model.add(lit, box((0, 0.35, 0), (0.33, 0.05, 0.66)))
    return model.add(DARK, *(limb((0.15, 0.5, z), (0.2, 1.0, z), 0.014) for z in (-0.4, 0.4)))


# --- The ships


def leaves(race):
    """They have grown from one root, with glowing sap."""
    sap = shining(RIMS[race], 3, lambda x, y, z: ramp(abs(grain(x, y, z, (4, 0.9, 0.9))), 0.03, 0.005))
    bark = BARK.plus(sap, portholes(race, 0.3, 0.2, 0.035))

    def leaf(length, wide):
        def vein(x, y, z):
            along = (x + abs(z) * 0.9) / 0.62 % 1
            rib = ramp(abs(along - 0.5), 0.07, 0.02) * ramp(abs(z), wide * 0.85, wide * 0.5)
            return numpy.maximum(rib * 0.7, ramp(abs(z), 0.07, 0.03))

        green = Material("#3E5C18", mottled("#7C7A28", 2.5, 0.5), creases((0.6, 0.5, 0.3), 0.01, 0.25), rough=0.45)
        green = green.plus(paint("#3A0A04", vein), shining("#FF2008", 3, vein))
        share = numpy.linspace(0, 1, 12)
        half = wide * numpy.sin(numpy.pi * share**0.8) ** 0.8 + 0.02
        blade = floor(mirrored(*zip(-length * share[::-1], half[::-1])), 0, 0.12, 0, 0.1)
        curled = blade.bent(lambda x, y, z: (x, y - 0.28 * abs(z) + 0.021 * x * x, z), 0)
        curled.low[1], curled.high[1] = -0.022 * length**2 - 0.2, 0.28 * wide + 0.2
        return Model().add(green, curled)

    body = blend(0.6, ball((2.0, 0.35, 0), (2.4, 1.05, 1.35)), ball((0, 0.45, 0), (2.2, 0.5, 0.6)))
    model = Model().add(bark, body.raised(lambda *p: grain(*p, (2.4, 0.7, 0.7), 2), 0.1))
    model.put(leaf(6.6, 1.35), (1.7, 0.35, 0))
    both_sides(model, leaf(5.2, 1.05), (2.2, 0.2, 0.5), (0, 48, 0))
    roots = (((3.0, y, z, 0.3), (4.8, y, z * 1.5, 0.16), (5.6, y * 2, z, 0.02)) for y, z in ((-0.3, 1.5), (0.5, 0.8)))
    return both_sides(model, Model().add(bark, *(strand(*root) for root in roots)))


def cogwheel(race):
    """A hull of many wrecks through a great wheel."""
    copper, lit = plated("#B8684C", 0.2, 0.35), rooms(race)
    tooth = slab(((-0.75, 2.7), (0.75, 2.7), (0.5, 3.65), (-0.5, 3.65)), 0.32, 0.1, 1)
    wheel = Model().add(copper, hoop(2.0, 2.9, 0.42, 0.12), tooth.around(8)).add(lit, hoop(1.94, 2.1, 0.22))
    wheel.add(DARK, limb((0, 0, -2), (0, 0, 2), 0.2).around(4))
    for turn in (-50, 0, 50, 180):  # each between two lamps
        aside = numpy.radians(turn)
        wheel.put(turret(copper), (2.45 * numpy.sin(aside), 0.42, 2.45 * numpy.cos(aside)))
    lamps = Model().add(lamp(RIMS[race], 5), ball((0, 0.4, 3.2), 0.16).around(8))
    place, rng = ((-0.6, 0, 0.6), (0, 12, 0)), random("wrecks")
    model = Model().put(wheel, *place)
    for number, colour in enumerate("#A08470 #5C8084 #B89C58 #A89984 #8C5048 #A08470 #6C7478".split()):
        x, high, wide = -4 + 1.214 * number, rng.uniform(0.5, 0.85), rng.uniform(0.75, 1.1)
        skin = plated(colour, 0.16, 0.3, wear=0.7).plus(windows(0.07, WALLS[race][1], 0.3, 3, 1.8))
        model.add(skin, box((x, 0.35, -0.6), (0.557, high, wide), 0.12))
        model.add(copper, box((x, 0.35 + high, -0.6), (0.34, 0.16, wide * 0.6), 0.05))
    model.add(DARK, box((-0.3, 0.35, -0.6), (4.0, 0.4, 0.6))).put(bridge(copper, lit), (2.2, 1.15, -0.6))
    model.add(copper, slab(((-4.55, -0.3), (-4.55, 0.95), (-5.1, 0.6), (-5.2, -0.1)), 0.8, 0.1).at(0, 0, -0.6))
    model.add(lamp(WALLS[race][1], 4), box((-5.1, 0.32, -0.6), (0.12, 0.1, 0.6)))
    return fit_out(model, copper, "wheel", (), 60).put(lamps, *place)  # last, for a hatch would darken them


def crescent(race):
    """A coin in the arms of the moon, with a smile of lights."""
    silver = steel("#98A4B8", panels(0.3, 0.05), size=0.6, metal=0.75, rough=0.25, wear=0.1)
    silver = silver.plus(portholes(race, 0.16), portholes(race, -0.16))
    gold, lit = steel("#F0B43C", panels(0.25, 0.06), size=0.6, metal=0.8, rough=0.25, wear=0.1), rooms(race)
    hollow = rod((2.1, -3, 0), (2.1, 3, 0), 2.95)
    moon = ball((0, 0, 0), (4.6, 0.95, 4.6)) - hollow
    model = Model()
    for radius, level in ((4.25, 0), (3.86, 0.38), (3.2, 0.58)):
        moon -= hoop(radius, 9, 0.1).at(0, level, 0)
        model.add(lit, hoop(radius - 0.3, radius + 0.02, 0.11).at(0, level, 0) - hollow)
    model.add(silver, moon)
    for turn in numpy.arange(-5, 6) * 11:
        model.add(lamp(WALLS[race][1], 5), ball((-2.75, 0.74, 0), (0.2, 0.09, 0.2)).turned(0, turn))
    coin = Model().add(gold, lathe((1.9, -0.5), (2.15, -0.3), (2.15, 0.34), (1.95, 0.42), (1.85, 0.3)))
    coin.add(gold, lathe((1.1, 0.2), (1.1, 0.55), (0.95, 0.6)), ball((0, 0.85, 0), (0.9, 0.3, 0.9)))
    coin.add(lit, lathe((0.8, 0.55), (0.8, 0.85))).add(lamp("#FFE0A0", 3), ring((0, 0.32, 0), 1.5, 0.05))
    model.put(coin, (1.6, 0.2, 0))
    model.add(DARK, box((2.4, -0.2, 0), (2.1, 0.22, 0.5), 0.1), box((1.6, -0.2, 0), (0.4, 0.2, 3.1), 0.1))
    return fit_out(model, silver, "crescent", ((-1.6, 2.2),), 30)


def hooks(race):
    """They reach round a guest that glows."""
    shell = SHELL.plus(portholes(race, 0, 0.2, 0.035))
    model = both_sides(Model(), Model().add(shell, horn(0, 1.5, 2.45, 0.85).stretched(1, 0.8, 1)))
    model.add(rooms(race), box((1.6, 0.1, 0), (2.5, 0.42, 1.1), 0.2))
    for step in range(4):
        plate = ball((0.2 + step * 1.15, 0.2, 0), (1.1, 1.05 - 0.08 * step, 1.5 - 0.1 * step))
        model.add(shell, plate.carve(0, ball((0.85 + step * 1.15, 0.1, 0), (1.25, 0.9, 1.42))))
    return model.add(lamp(RIMS[race], 4), ball((-1.5, 0.2, 0), 0.6)).add(shell, ring((-1.5, 0.2, 0), 0.78, 0.17))


def drums(race):
    """Drums in a row, and solar wings."""
    rows = [portholes(race, level) for level in (-0.3, -0.12, 0.3, 0.42)]
    white, lit = plated("#A8B0B8", 0.2, 0.16, metal=0.3, wear=0.5), rooms(race)
    drum, green = white.plus(*rows), plated("#2EB44C", 0.3, 0.05, metal=0.1)
    cells = Material("#1C3270", panels(0.09, 0.25), rough=0.2, metal=0.6)
    model = Model().add(white, rod((-4.4, 0, 0), (-3.7, 0, 0), 0.45, 0.95))
    model.add(DARK, rod((-4.7, 0, 0), (-4.3, 0, 0), 0.36)).add(green, ring((-4.7, 0, 0), 0.36, 0.05, (0, 0, 90)))
    model.add(lit, rod((-4.05, 0, 0), (-3.95, 0, 0), 0.76))
    for start in (-3.65, -1.75, 0.15, 2.05):
        model.add(drum, rod((start, 0, 0), (start + 1.65, 0, 0), 1.05))
        model.add(lit, rod((start + 1.6, 0, 0), (start + 1.95, 0, 0), 0.92))
        model.add(DARK, *(ring((start + along, 0, 0), 1.05, 0.035, (0, 0, 90)) for along in (0.04, 1.61)))
    model.add(green, rod((-2.5, 0, 0), (-2.15, 0, 0), 1.07), rod((2.9, 0, 0), (3.2, 0, 0), 1.07))
    side = Model().add(drum, rod((0.6, 0, 1.6), (3.7, 0, 1.6), 0.62), ball((0.6, 0, 1.6), (0.5, 0.62, 0.62)))
    side.add(green, rod((1.3, 0, 1.6), (1.5, 0, 1.6), 0.64))
    side.add(DARK, *(ring((x, 0, 1.6), 0.62, 0.035, (0, 0, 90)) for x in (0.65, 2.2, 3.65)))
    side.add(DARK, limb((-3.6, 0.75, 0.78), (3.6, 0.75, 0.78), 0.05))
    for x in (-2.75, -0.75):
        side.add(DARK, limb((x, 0, 0.9), (x, 0, 4.5), 0.07), ball((x, 0, 1.1), (0.3, 0.25, 0.25)))
        side.add(cells, *(box((x, 0, z), (0.82, 0.03, 0.5)) for z in (1.9, 2.95, 4.0)))
        side.add(white, *(box((x, 0, z), (0.86, 0.05, 0.03)) for z in (1.37, 2.42, 3.47, 4.52)))
    both_sides(model, side).put(bridge(white, lit), (2.6, 0.98, 0))
    dish = (ball((0, 0.5, 0), (0.5, 0.5, 0.5)).shell(0.02) & below(0.3)).turned(20, 0, 30)
    model.add(white, dish.at(-0.9, 1.2, 0)).add(DARK, limb((-0.9, 1, 0), (-0.9, 1.3, 0), 0.05))
    return fit_out(model, white, "drums", ((2.4, 1.6), (-1.2, 0.3)), 70)


def bars(race):
    """Five, of blocks; the middle one is the longest."""
    grey = plated("#4C6C8C", 0.18, 0.2)
    lined = grey.plus(*(portholes(race, level) for level in (-0.3, 0.12, 0.24)))
    lit, glow = rooms(race), lamp(RIMS[race], 4)
    model = Model().add(DARK, box((2.6, -0.1, 0), (0.7, 0.3, 3.1)), box((0.6, -0.1, 0), (0.3, 0.25, 2.8)))
    for aside in range(-2, 3):
        length, z, high = 8.4 - 1.7 * abs(aside), 1.34 * aside, 0.78 - 0.12 * abs(aside)
        count, nose = round(length / 1.2), 4.2 - length
        step = length / count
        for block in range(count):
            x, top = nose + step * (block + 0.5), high * (1 - 0.1 * (block % 2))
            model.add(lined, box((x, 0, z), (step / 2 - 0.03, top, 0.48), 0.08))
            model.add(glow, box((x, top, z), (step * 0.4, 0.02, 0.04)))
        model.add(lit, box((nose + length / 2, 0, z), (length / 2 - 0.1, high * 0.6, 0.44)))
        model.add(grey, slab(((nose, -0.5), (nose, 0.5), (nose - 0.75, 0)), high * 0.6, 0.1, 1).at(0, 0, z))
    return fit_out(model.put(bridge(grey, lit), (3.0, 0.75, 0)), grey, "bars", ((2.2, 1.34), (1.0, 2.68)))


def loops(race):
    """Three rings of crystal round a core."""
    crystal = WALLS[race][0].plus(portholes(race, 0, 0.2, 0.035))
    glow, white = lamp(RIMS[race], 3), lamp("#C0B4FF", 2)
    loop = Model().add(crystal, hoop(1.5, 2.15, 0.36, 0.22, 12), spike((0.42, 2.05), (0, 3.55), corners=5))
    loop.add(glow, ring((0, 0.37, 0), 1.74, 0.04))
    model = Model().add(white, ball((0.5, 0.2, 0), 0.72)).add(glow, ring((0.5, 0.2, 0), 1.0, 0.05, (12, 0, 10)))
    for turn in (0, 120, 240):
        aside = numpy.radians(turn)
        model.put(loop, (0.5 - 2.0 * numpy.cos(aside), 0, 2.0 * numpy.sin(aside)), (0, turn, 0))
    return model.add(crystal, spike((0.5, -0.6), (0.55, 0.4), (0, 5), corners=6), limb((0.5, 0, 0), (4, 0, 0), 0.4))


def axe(race):
    """Two blades with bright edges."""
    bronze, lit, glow = plated("#A8642C", 0.22, 0.25, metal=0.6, wear=0.7), rooms(race), lamp(RIMS[race], 4)
    edge = steel("#A87848", size=0.5, metal=0.7, rough=0.4, wear=0.3)
    blade = [(-0.7, 0.4), (-1.0, 1.8), (-2.9, 2.9), (-2.1, 3.9), (-1.0, 4.45), (0, 4.6)]
    blade += [(-x, z) for x, z in blade[-2::-1]]
    side = Model().add(edge, floor(blade, 0, 0.1, 0, 0.08))
    side.put(storeys(bronze, lit, [(x * 0.86, 0.4 + (z - 0.4) * 0.9) for x, z in blade], 0.45, half=0.13))
    side.add(glow, box((0, 0.7, 3.1), (1.1, 0.04, 0.05)))
    model = both_sides(Model(), side, (-1.2, 0, 0))
    keel = mirrored((-4.9, 0.05), (-4.4, 0.5), (-2.6, 0.72), (1.6, 0.85), (3.4, 1.5), (4.3, 1.4))
    upper = mirrored((-2.9, 0.1), (-2.2, 0.4), (1.6, 0.55), (3.2, 1.0), (4.0, 0.9))
    model.put(storeys(bronze, lit, keel), (0, 0.1, 0)).put(storeys(bronze, lit, upper, half=0.13), (0, 0.9, 0))
    model.add(glow, box((-0.2, 1.26, 0), (1.7, 0.05, 0.06)))
    return fit_out(model.put(bridge(bronze, lit), (3.0, 1.2, 0)), bronze, "axe", ((-1.2, 1.9), (3.3, 1.15)))


def petals(race):
    """A closed eye over a collar."""
    pearl = Material("#8E8A94", mottled("#6078A4", 1.4, 0.7), panels(0.35, 0.08), rough=0.25, metal=0.45)
    rose, lit, glow = steel("#A88880", size=0.5, rough=0.3, wear=0.1), rooms(race), lamp(RIMS[race], 4)
    model = Model()
    for turn in numpy.linspace(-130, 130, 11):
        share = numpy.linspace(0, 1, 9)
        outline = mirrored(*zip(-1.8 - 3.1 * share[::-1], (0.78 * numpy.cos(numpy.pi / 2 * share**1.6) + 0.01)[::-1]))
        petal = Model().add(rose, floor(outline, 0, 0.16, 0, 0.15)).add(glow, box((-3.1, 0.16, 0), (1.0, 0.03, 0.04)))
        model.put(petal, (0.1, -0.1, 0), (0, turn + 180, -5))
    disc = Model().add(pearl, ball((0, 0, 0), (3.1, 0.85, 3.1)) - hoop(2.7, 9, 0.075).at(0, 0.125, 0))
    disc.add(lit, lathe((2.82, 0.04), (2.82, 0.21)), lathe((1.85, 0.5), (1.85, 0.78)))

    def closed(x, y, z):
        reach, lash = numpy.hypot(x - 1.2, z), abs(numpy.arctan2(z, 1.2 - x) / 0.2 % 1 - 0.5) > 0.36
        return ramp(x, 0.6, 0.5) * numpy.maximum(ramp(abs(reach - 2.0), 0.07, 0.04), lash * (abs(reach - 2.2) < 0.2))

    disc.add(pearl.plus(shining(RIMS[race], 4, closed)), ball((0, 0.7, 0), (1.75, 0.55, 1.75)))
    return fit_out(model.put(disc, (-0.8, 0.3, 0)), pearl, "petals", ((-0.8, 2.2),), 16)


def moth(race):
    """Golden wings with eyes on them."""
    brown, lit = plated("#7E4A26", 0.2, 0.2), rooms(race)
    gold = Material("#D8A03C", ribs(0, 0.5, 0.01, 0.3), panels(0.3, 0.1), rough=0.35, metal=0.4)
    fore = [(-2.1, 2.0), (-0.8, 2.4), (0.7, 1.4), (1.0, -0.5), (0.5, -2.2), (-0.5, -2.2), (-1.5, 0)]
    hind = [(1.7, 0.8), (1.0, 1.4), (-0.3, 1.3), (-1.2, 0.2), (-1.3, -1.4), (0, -1.3), (1.2, -0.5)]
    side = Model()
    for outline, place, eye in ((fore, (-0.9, 0.1, 2.4), 0.62), (hind, (1.8, 0, 1.9), 0.45)):
        wing = storeys(brown, lit, outline, half=0.08, gap=0.05).add(gold, floor(outline, 0.28, 0.1, 0.2, 0.08))
        wing.add(DARK, rod((-0.2, 0.1, 0.5), (-0.2, 0.36, 0.5), eye))
        wing.add(lamp(RIMS[race], 3), ball((-0.2, 0.34, 0.5), (eye * 0.55, 0.14, eye * 0.55)))
        side.put(wing, place, (-8, 0, 0))
    side.add(gold, strand((-3.6, 0.3, 0.2, 0.09), (-4.6, 0.9, 0.4, 0.05), (-5.2, 0.6, 1.6, 0.02)))
    model = both_sides(Model(), side).add(gold, ball((-3.5, 0.35, 0), (0.6, 0.5, 0.5)))
    lined = brown.plus(*(portholes(race, level) for level in (0.2, 0.36, 0.6)))
    for x, long, wide in ((-2.3, 1.0, 0.75), (-0.7, 1.1, 0.9), (0.9, 1.1, 0.85), (2.4, 1.1, 0.75), (3.6, 0.9, 0.62)):
        model.add(lined, ball((x, 0.3, 0), (long, wide, wide)))
        model.add(lit, rod((x + 0.55, 0.3, 0), (x + 0.95, 0.3, 0), wide * 0.86))
    return model


def obelisk(race):
    """It stands before the sun."""
    stone, lit, glow = plated("#3C4856", 0.26, 0.2, metal=0.6, rough=0.3), rooms(race), lamp(RIMS[race], 4)
    needle = lathe((0.95, -4.2), (0.5, 3.9), (0, 5), sides=4).turned(0, 45, 0).turned(0, 0, 90).stretched(1, 0.95, 1)
    slots = blend(0, *(box((0.5, level, 0), (3.4 - 2 * level, 0.06, 3)) for level in (-0.15, 0.15, 0.42)))
    rows = (portholes(race, level) for level in (0, 0.29, 0.6))
    model = Model().add(stone.plus(*rows), needle - slots).add(lit, needle.grown(-0.1))
    model.add(glow, limb((-3.2, 0.74, 0), (2.2, 1.14, 0), 0.05))
    disc = Model().add(stone, hoop(1.75, 2.4, 0.32, 0.14))
    disc.add(glow, ring((0, 0.36, 0), 2.05, 0.07))
    for turn in (35, 62, 89, 116, 143):
        ray = Model().add(stone, spike((0.42, 2.2), (0, 4.7), corners=4).stretched(1, 1, 0.7))
        both_sides(disc, ray, (0, 0, 0), (0, turn, 0))
    return fit_out(model.put(disc, (1.0, 0, 0)), stone, "obelisk", ((1.0, 2.05),), 40)


FORMS = [leaves, cogwheel, crescent, hooks, drums, bars, loops, axe, petals, moth, obelisk]


def bell(skin, radius, sides, *body):
    """Turned from what it measures across, in radii, and from where that is before its mouth."""
    return Model().add(skin, lathe(*((radius * wide, along) for wide, along in body), sides=sides).turned(0, 0, -90))


def built_engine(race, radius):
    body = (0.2, -1.9), (0.75, -1.5), (0.95, -1.1), (0.95, -0.72), (0.7, -0.68), (0.7, -0.56), (0.8, -0.52), (1.15, 0)
    model = bell(NACELLE, radius, 16, *body)
    for along, wide in ((-1.1, 0.95), (-0.26, 1), (0, 1.1)):
        model.add(DARK, ring((along, 0, 0), radius * wide, 0.05, (0, 0, 90)))
    return model.add(lamp(EXHAUSTS[race], 3), ring((-0.62, 0, 0), radius * 0.74, 0.05, (0, 0, 90)))


def grown_engine(race, radius):
    """A throat with thorns round it."""
    skin, sides = GROWN[race]
    thorn = limb((0, -0.9, radius), (0, 0.3, radius * 1.25), radius * 0.3, 0.03)
    model = bell(skin, radius, sides, (0.3, -2.4), (0.9, -1.7), (1.05, -1.1), (0.78, -0.55), (0.9, -0.2), (1.1, 0))
    return model.add(skin, thorn.around(7).turned(0, 0, -90))


def hull(race):
    """10 long from nose (-x) to stern, with its engines."""
    skin, engine = (GROWN[race][0], grown_engine) if race in GROWN else (NACELLE, built_engine)
    model = FORMS[race](race).add(skin, ball((3.6, 0, 0), (0.7, 0.3, 1.7)))
    for y, z, radius in ENGINES:
        light = Model().add(lamp(EXHAUSTS[race], 7), rod((-0.1, 0, 0), (0.02, 0, 0), radius))
        model.put(engine(race, radius).put(light), (5.1, y, z))
    return model
