"""The envoys behind bark, masks, veils or light. Each people's function answers the head and the body for a Mien."""

import numpy

from noise import ramp
from registry import random
from world import faces
from world.dress import folded, necklace, on, plate, trunk
from world.faces import both_sides, eyes, face, make_up, neck
from world.materials import GOLD, Material, bumps, cloth, creases, grain, haze, inside, lamp, mottled, paint, panels
from world.materials import ribs, seam, shining, steel
from world.solids import Model, ball, beyond, blend, box, curve, lathe, leaf, limb, pillow, ring, slab, strand
from world.solids import threads


def ruzoruv(mien):
    furrows = creases((0.13, 0.75, 0.13), 0.022, 0.7)
    moss = paint("#46562A", lambda x, y, z: ramp(grain(x, y, z, 0.55, 3), 0.15, 0.6), rough=0.9)
    bark = Material("#6A523C", mottled("#3A2C22", 0.4), furrows, moss, bumps(0.04, 0.003), rough=0.42)
    reed = Material("#4C6428", mottled("#8A4020", 0.9), ribs(0, 0.035, 0.002, 0.3), rough=0.38, flesh=0.3)
    rng = random("reeds")

    def gnarled(solid, depth):
        return solid.raised(lambda x, y, z: 1 - 2 * numpy.abs(grain(x, y, z, (0.34, 1.5, 0.34))), depth)

    shape = face(mien, jaw=1.2, brow=1.9, nose=0.6, gaunt=0.8, lips=0, mouth=0.3, opening=0.06).mirrored()
    head = Model().add(bark.plus(*make_up("#241810", "#140C08", mien, 0.3)), gnarled(shape, 0.028))
    head.put(eyes("#301004", "#FF7018", 6, 0.085, (0.012, 0.05)))
    for x in numpy.linspace(-0.5, 0.5, 9):  # a beard of roots
        sway, start = rng.normal(0, 0.14, 2), (x, -0.9 + 0.9 * x * x, 0.55 - 1.3 * x * x, 0.085)
        end = (x * 0.9 + sway[1], -rng.uniform(1.6, 2.2), 0.95 - abs(x) * 0.4, 0.012)
        head.add(bark, strand(start, (x * 1.2 + sway[0], -1.3, 0.85, 0.07), (x - sway[0], -1.5, 0.6, 0.04), end))
    for x, high in ((0.28, 1.75), (0.55, 1.35)):
        head.both(
            bark,
            strand(
                (x * 0.7, 0.45, 0.42, 0.17),
                (x * 1.1, 1.0, 0.3, 0.12),
                (x * 2.1, 1.0, 0, 0.07),
                (x * 2, high, -0.1, 0.015),
            ),
        )
    for index in range(46):
        turn = rng.uniform(70, 290)
        blade = Model().add(reed, leaf(rng.uniform(1.1, 1.9), 0.085, rng.uniform(0.15, 0.5)))
        head.put(
            blade.moved((0, 0, 0.3), (10 + 1.7 * index, 0, rng.normal(0, 9))),
            (0, 0.55 - 0.014 * index, -0.1),
            (0, turn, 0),
        )
    shoulders = trunk(1.15, 1.1)
    heart = on(shoulders, 0, -2.75)
    body = (
        Model()
        .add(bark, gnarled(blend(0.3, shoulders, neck(0.6)), 0.07))
        .add(lamp("#FF3010", 3), ball(heart, (0.13, 0.22, 0.12)))
    )
    for step in range(4):
        path = (
            (0.45, -0.7, -0.1 * step, 0.1),
            (0.5, -1.6, 0.6 - 0.2 * step, 0.16),
            (*on(shoulders, 0.5 + 0.4 * step, -2.1) + (0, 0.2, 0.25), 0.13),
        )
        body.both(bark, strand(*path, (*on(shoulders, 0.2 + 0.5 * step, -3.4), 0.05)))
    for index in range(14):
        blade = Model().add(reed, leaf(rng.uniform(0.8, 1.4), 0.12, 0.5))
        body.pair(
            blade,
            (1.1 + 0.06 * index, -1.75 - 0.02 * index, rng.uniform(-0.5, 0.1)),
            (rng.uniform(20, 60), rng.uniform(30, 150), 0),
        )
    return head.moved(size=1.05), body


def kamzak(mien):
    still = faces.Mien()
    shape = face(still, jaw=0.95, nose=0.7, lips=0.6, mouth=0.15, opening=0.042, slant=2).grown(0.012).mirrored()
    bars = inside(box((-0.16, 0.58, 0.7), (0.016, 0.15, 0.4)).row(5, 0.08))
    tears = seam(
        slab(((0.3, -0.05), (0.3, -0.4), (0.2, -0.75), (0.2, -1.2), (0.9, -1.2), (0.9, -0.05)), 2).mirrored(), 0.009
    )
    mask = Material(
        "#A8B4C0",
        mottled("#8894A0", 0.6),
        tears,
        paint("#204058", bars),
        shining("#70C8FF", 0.6 + 3 * mien.jaw, bars),
        rough=0.28,
    )
    dark = steel("#2A3440", metal=0.5)
    head = (
        Model()
        .add(mask, shape & beyond((0, 0, 0.12), (0, 0.1, 1)))
        .put(eyes("#04080C", "#80D8FF", 5 * (1 - mien.blink), 0.2, (0.001, 0.001)))
    )
    hood = pillow((0, 0.1, -0.25), (0.76, 1.02, 0.72), 0.5)
    head.add(dark.plus(ribs(1, 0.13, 0.012)), hood).both(mask, box((0.77, -0.05, -0.1), (0.07, 0.42, 0.24), 0.07))
    shoulders, armour = trunk(), steel("#7C90A0", panels(0.7, 0.1), metal=0.25)
    body = Model().add(dark.plus(ribs(1, 0.09, 0.012)), neck(0.42), shoulders)
    body.add(armour, box((0, -1.55, -0.15), (0.72, 0.3, 0.68), 0.22) - box((0, -1.2, -0.1), (0.56, 0.4, 0.54), 0.2))
    body.both(
        armour,
        box((1.52, -2.05, -0.2), (0.58, 0.42, 0.66), 0.24, (0, 0, -12)),
        box((1.75, -2.9, -0.2), (0.46, 0.42, 0.56), 0.18),
    )
    body.add(
        armour,
        box((0, -2.65, 0.3), (0.98, 0.72, 0.6), 0.3),
        box((0, -3.7, 0.25), (0.8, 0.26, 0.55), 0.15).row(3, -0.56, 1),
    )
    return head, body.add(lamp("#80D8FF", 2), box((-0.28, -2.6, 0.9), (0.025, 0.24, 0.02)).row(5, 0.14))


def rezidiv(mien):
    head, turn = Model(), numpy.linspace(0, 2 * numpy.pi, 91)
    for index, (colour, strength, radius) in enumerate(
        (
            ("#C8B8FF", 3, 0.022),
            ("#7058FF", 3, 0.012),
            ("#50A0FF", 2.5, 0.008),
            ("#E070FF", 2, 0.007),
            ("#8070FF", 2, 0.006),
        )
    ):
        knot = numpy.column_stack(
            (
                numpy.sin(turn) + 2 * numpy.sin(2 * turn),
                2 * numpy.cos(2 * turn) - numpy.cos(turn),
                -1.6 * numpy.sin(3 * turn),
            )
        )
        knot *= (0.27 + 0.016 * index + 0.018 * mien.jaw * numpy.sin(9 * turn + index))[:, None]
        pulse = shining(colour, strength, lambda *p: ramp(grain(*p, 0.5), -0.4, 0.6))
        head.put(
            Model().add(lamp(colour, 0.3).plus(pulse), *threads(knot, radius)),
            (0, 0.1, 0),
            (index * 6, index * -9, 180 + index * 6),
        )
    head.add(lamp("#F0E8FF", 6), ball((0, 0.1, 0), 0.11 + 0.04 * mien.jaw)).add(
        haze("#8060FF", 0.9 + 0.6 * mien.jaw, -7), ball((0, 0.1, 0), 0.85)
    )
    wisps = shining("#8C78FF", 1.3, lambda *p: ramp(numpy.abs(grain(*p, 0.55, 3)), 0.35, 0))
    head.add(haze("#6050E0", 0.3, 2.2).plus(wisps), ball((0, 0.1, 0), 1.22))
    crystal = Material(
        "#50489C",
        mottled("#201850", 0.5),
        shining("#7860FF", 0.25, lambda *p: ramp(grain(*p, 0.4), 0, 1)),
        rough=0.2,
        metal=0.6,
    )
    body, rng = Model(), random("shards")
    for index in range(9):
        long = 0.75 - 0.035 * index + rng.uniform(0, 0.3)
        shard = Model().add(crystal, lathe((0, -long), (0.17, -0.1), (0.13, long * 0.3), (0, long * 0.7), sides=5))
        body.pair(
            shard,
            (0.3 + 0.2 * index, -2.35 + 0.17 * index - 0.017 * index**2, 0.8 - 0.16 * index),
            (10, index * 40, -10 - 5 * index),
        )
    body.add(crystal, ring((0, -1.45, 0), 0.85, 0.06, (14, 0, 0))).add(
        lamp("#B0A0FF", 3), ring((0, -1.58, 0), 1.05, 0.012, (14, 0, 0))
    )
    down = numpy.linspace(0, 1, 31)
    for index in range(7):
        reach, angle = 0.12 + 0.75 * numpy.sin(down * 2.6) ** 2, down * 5 + index * 0.9
        body.add(
            lamp("#8070FF", 2),
            *threads(
                numpy.column_stack((reach * numpy.cos(angle), -0.7 - 4.4 * down, reach * numpy.sin(angle) * 0.6)), 0.009
            )
        )
    return head, body.add(haze("#5040D0", 0.12, 1.8).plus(wisps), trunk(0.9))


def dovevi(mien):
    fur = Material("#B09C74", mottled("#8A6C40", 0.3), creases((0.03, 0.2, 0.03), 0.004, 0.3), rough=0.85, flesh=0.5)
    shape = blend(0.25, ball((0, 0.25, -0.05), (0.6, 0.66, 0.72)), ball((0, -0.4, 0.22), (0.36, 0.55, 0.42)))
    socket = ball((0.36, 0.05, 0.42), (0.31, 0.21, 0.28), (0, 25, 30 + 10 * mien.anger))
    head = Model().add(
        fur.plus(paint("#3A2814", both_sides(inside(socket.grown(0.07), 0.06)))),
        blend(0.06, shape, socket.at(0, 0.07 - 0.05 * mien.blink, -0.03).mirrored()),
    )
    facets = lambda s: s.height.__iadd__(0.0007 * numpy.sin(s.x * 190) * numpy.sin(s.y * 190))
    head.both(
        Material(
            "#181020",
            facets,
            shining("#E0A030", 0.7 * (1 - mien.blink), inside(ball((0.36, 0.0, 0.7), 0.07), 0.13)),
            rough=0.22,
            metal=0.4,
        ),
        socket,
    )
    silk = cloth("#584078", rough=0.45)
    fall = blend(0.3, shape.grown(0.04), limb((0, -0.5, 0.3), (0, -1.45, 0.5 + 0.06 * mien.jaw), 0.36, 0.03))
    fall = fall.raised(
        lambda x, y, z: numpy.sin((y - 2.2 * x * x) * 21 + mien.jaw) * numpy.clip(-0.3 - y, 0, 0.6), 0.022
    )
    hem = beyond((0, -0.17, 0.7), (-0.18, -1, 0)).mirrored()
    head.add(silk.plus(paint("#E0B850", lambda x, y, z: hem.distance(x, y, z) > -0.06, 0.3, 1)), fall & hem)
    head.add(GOLD, shape.grown(0.03) & box((0, 0.52, 0), (1, 0.03, 1), 0, (-12, 0, 0))).add(
        lamp("#FFD050"), ball((0, 0.6, 0.6), (0.05, 0.085, 0.05))
    )
    path = curve(((0.17, 0.75, 0.35), (0.3, 1.6, 0.4), (1.35, 1.65, 0)), 31)
    head.both(fur, *threads(path, 0.02))
    for index in range(4, 30):
        way = path[index + 1] - path[index]
        aside = numpy.array((-way[1], way[0], 0)) / numpy.hypot(*way[:2]) * 0.24 * numpy.sin(index / 9.8)
        head.both(
            fur, blend(0, *(limb(path[index], path[index] + side * aside + way * 3, 0.012, 0.004) for side in (-1, 1)))
        )
    shoulders, rng = trunk(0.8, 0.8), random("ruff")
    body = Model().add(fur, neck(0.27)).add(cloth("#5A3418", rough=0.5), folded(shoulders, 0.06))
    for index in range(110):
        low = index / 110
        tuft = (
            Model()
            .add(fur, leaf(rng.uniform(0.5, 0.8), 0.075, 0.3))
            .moved((0, 0, 0.3 + 0.42 * low), (55 + 65 * low, 0, rng.normal(0, 10)))
        )
        body.put(tuft, (0, -1.25 - 0.5 * low, -0.2), (0, index * 137.5 % 260 - 130, 0))
    spot = lambda radius: inside(ball((0.12, 2.45, 0), (radius, radius, 9)), 0.04)
    wing = Material(
        "#8A6428",
        mottled("#3C2810", 0.4),
        creases((0.16, 2.5, 9), 0.006, 0.6),
        paint("#1C1008", spot(0.4)),
        paint("#D8B040", spot(0.3)),
        paint("#141020", spot(0.18)),
        rough=0.7,
    )
    body.pair(Model().add(wing, leaf(3.5, 0.8, 0.03)), (0.5, -3.3, -1.35), (0, 0, -24))
    return head, body.add(GOLD, necklace(shoulders, -2.9, 0.8, 0.03, 0.05))


def rivozad(mien):
    still = faces.Mien(mien.jaw * 0.4, 0, mien.anger)
    shape = face(still, jaw=0.8, brow=1.3, nose=0.8, gaunt=1.5, lips=0, mouth=0.17, opening=0.04, slant=16).mirrored()
    cuts = inside(
        box((0.29, -0.45, 0.6), (0.006, 0.36, 0.5), 0, (0, 0, -6)).mirrored() | box((0, 0.6, 0.6), (0.008, 0.36, 0.5)),
        0.005,
    )
    mask = steel(
        "#78848C",
        mottled("#2C5450", 0.3),
        creases(0.35, 0.003, 0.4),
        paint("#001010", cuts),
        shining("#00F0FF", 1.5 + 2 * mien.jaw, cuts),
        rough=0.33,
    )
    head = Model().add(mask, shape).put(eyes("#002028", "#20F0FF", 6 * (1 - 0.8 * mien.blink), 0.2, (0.001, 0.001)))
    head.add(lamp("#00E0FF", 4 * mien.jaw), ball((0, -0.62, 0.55), (0.16, 0.06, 0.17)))
    black, iron = cloth("#242C34"), steel("#3C464E")
    cowl = blend(0.5, ball((0, 0.25, -0.1), (0.92, 1.02, 1.05)), ball((0, -1.1, -0.2), (0.95, 0.7, 0.8)))
    cowl = cowl.raised(lambda x, y, z: numpy.sin(z * 11 + 2 * numpy.sin(y * 2 + x)), 0.025).carve(
        0.06, ball((0, -0.25, 0.65), (0.66, 1.12, 1.1))
    )
    head.add(black, cowl)
    for step in range(5):
        long = 1.25 - 0.14 * step
        blade = Model().add(
            iron,
            slab(((-0.09, 0.9), (0.09, 0.9), (0.06, 0.7 + long), (0, 0.95 + long), (-0.06, 0.7 + long)), 0.04, 0.035),
        )
        head.pair(
            blade.add(lamp("#00E0FF", 2), box((0, 0.85 + long / 2, 0.04), (0.007, long * 0.3, 0.006))),
            (0, 0, -0.2),
            (0, 0, -19 * step),
        )
    shoulders = trunk(0.95, 0.85)
    body = Model().add(iron.plus(ribs(0, 0.07, 0.02)), neck(0.25)).add(black, folded(shoulders, 0.07))
    for step in range(3):
        fin = slab(
            ((0.7, -1.75), (2.35 - 0.12 * step, -1.25 - 0.1 * step), (1.85, -2.0), (0.9, -2.15)),
            0.62 - 0.05 * step,
            0.22,
        )
        body.pair(Model().add(iron, fin), (0.05 * step, -0.36 * step, -0.2))
    stole = slab(((0, -4.2), (0.62, -2.0), (0, -1.6)), 2).mirrored()
    return head, body.add(
        iron.plus(shining("#00E0FF", 2, inside(stole.grown(-0.1).shell(0.008)))), plate(shoulders, stole, 0.14)
    )
