"""The envoys who show their skin. Each people's function answers the head and the body for a Mien."""

import numpy

from noise import ramp
from world import faces
from world.dress import collar, crumpled, folded, necklace, on, pauldrons, plate, trunk
from world.faces import eyes, face, make_up, neck, teeth
from world.materials import GLASS, GOLD, IVORY, RUBBER, Material, cloth, creases, grain, inside, lamp, mottled
from world.materials import paint, panels, ribs, seam, shining, skin, steel
from world.solids import Model, above, ball, beyond, blend, box, curve, leaf, limb, ring, rod, slab, strand
from world.woman import woman


def goggle(radius, brass, length=0.25):
    rings = lambda x, y, z: (0.35 + 0.65 * ramp(numpy.sin(numpy.hypot(x, y) / radius * 17), 0, 1)) * numpy.exp(
        -(((numpy.hypot(x, y) / radius - 0.36) / 0.2) ** 2)
    )
    model = Model().add(brass.plus(ribs(2, 0.06, 0.006)), rod((0, 0, -length), (0, 0, 0), radius * 1.2, radius * 1.08))
    model.add(brass, ring((0, 0, 0), radius, radius * 0.13, (90, 0, 0)))
    return model.add(GLASS.plus(shining("#FF80E8", 1.8, rings)), ball((0, 0, 0), (radius, radius, radius * 0.4)))


def devudo(mien):
    hide = skin("#A88080", "#785868", creases((0.3, 0.09, 0.3), 0.004, 0.22))
    brass, leather = steel("#B88C50", size=0.15), Material(
        "#4A3426", mottled("#241A14", 0.25), creases(0.07, 0.002, 0.2), rough=0.5
    )
    skull = ball((0, 0.30, -0.08), (0.80, 0.66, 0.88))
    flap = (
        ball((0, 0, 0), (0.58, 0.25, 0.12))
        .carve(0.04, ball((0.05, 0, 0.19), (0.46, 0.18, 0.16)))
        .turned(0, 18, 20)
        .at(1.12, 0.05, -0.15)
    )
    shape = blend(0.14, face(mien, skull, jaw=0.75, nose=1.35, gaunt=0.5, lips=0.55, mouth=0.25), flap).mirrored()
    head = Model().add(hide.plus(*make_up("#7A5058", "#584048", mien)), shape).put(teeth())
    cap = skull.grown(0.07) & beyond((0, 0.33, 0.6), (0, 1, -0.25))
    head.add(leather.plus(seam(box((0, 0, 0), (0.25, 3, 3))), seam(above(0.78))), cap)
    head.add(RUBBER, skull.grown(0.11) & box((0, 0.14, 0), (2, 0.085, 2)))
    for x, y, z, radius in (
        (-0.31, 0.03, 0.98, 0.23),
        (0.31, 0.02, 0.90, 0.19),
        (0.03, 0.40, 0.93, 0.11),
        (0.42, 0.47, 0.88, 0.14),
        (-0.38, 0.52, 0.80, 0.10),
        (0.67, 0.17, 0.68, 0.085),
    ):
        head.put(goggle(radius, brass), (x, y, z), (-y * 22, x * 20, 0))
    head.add(
        brass,
        strand((-0.8, 0.2, 0.1, 0.03), (-1.1, 1.0, 0.3, 0.02), (-0.7, 1.05, 0.75, 0.02)),
        ring((1.35, -0.1, -0.18), 0.1, 0.018, (80, 0, 0)),
    )
    head.add(lamp("#FFD0A0"), ball((-0.69, 1.04, 0.78), 0.05))
    shoulders = trunk(0.85, 0.9).at(0, 0.3, 0)
    body = Model().add(hide, neck(0.33)).add(cloth("#4C5460"), crumpled(shoulders, 0.04))
    scarf = cloth("#8A5478")
    for step in range(3):
        body.add(
            scarf,
            crumpled(ring((0, 0, 0), 0.48 + 0.11 * step, 0.15), 0.035)
            .turned(16 + 4 * step, 0, 8 - 8 * step)
            .at(0, -1.08 - 0.16 * step, -0.12),
        )
    body.add(
        leather.plus(seam(box((0, 0, 0), (0.73, 9, 9)), 0.008)),
        plate(shoulders, box((0.72, -3, 0), (0.15, 2, 2)).mirrored(), 0.09),
        plate(shoulders, box((0, -3.6, 1), (0.8, 1.0, 1)), 0.12),
    )
    body.both(brass, box(on(shoulders, 0.72, -2.2), (0.19, 0.12, 0.17), 0.04, (-20, 15, 0)))
    for x in (-0.4, -0.22, 0, 0.3):
        body.add(
            steel("#9098A0"),
            rod(
                on(shoulders, x, -2.9) + (0, 0, 0.13),
                on(shoulders, x * 1.1, -2.35 + x * 0.3) + (0, 0, 0.2),
                0.04,
                0.055,
            ),
        )
    body.put(pauldrons(steel("#4C7074", panels(0.35), metal=0.3), brass, 0.85, 0.85, 2), (0, 0.3, 0))
    return head, body


def duduvo(mien):
    gap = 0.035 + 0.06 * mien.jaw
    curl = 0.34 - 0.42 * mien.anger

    def smiling(solid):
        return solid.bent(lambda x, y, z: (x, y - curl * x * x, z), 0.4)

    shape = blend(
        0.3,
        ball((0, 0.22, -0.1), (0.80, 0.72, 0.9)),
        ball((0, -0.16, 0.42), (0.80, 0.32, 0.72)),
        ball((0, -0.62 - gap, 0.22), (0.86, 0.36, 0.74)),
        ball((0, -1.0, -0.05), (0.92, 0.45, 0.78)),
    )
    inner = shape.grown(-0.075)
    eye = (0.47, 0.24, 0.62)
    shape = blend(
        0.09,
        shape,
        ball(eye, 0.19),
        limb((0.26, 0.38 - 0.08 * mien.anger, 0.72), (0.66, 0.42, 0.42), 0.07),
        ball((0.82, -0.12, 0.35), 0.17),
    )
    slit = ball((0.5, 0.22, 0.76), (0.17, 0.008 + 0.05 * (1 - mien.blink), 0.17), (0, 25, 6 + 10 * mien.anger))
    mouth = smiling(ball((0, -0.47 - gap / 2, 0.7), (0.92, gap + 0.06, 0.75)))
    shape = (
        shape.carve(0.02, slit, ball((0.13, -0.02, 1.12), (0.06, 0.02, 0.09), (0, 0, 30))).carve(0.05, mouth).mirrored()
    )
    belly = paint(
        "#989CA0",
        lambda x, y, z: ramp(y - 0.3 * x * x + 0.1 * grain(x, y, z, 0.2, 2), -0.05, -0.45) * ramp(z, -0.2, 0.4),
    )
    spots = paint("#28303C", lambda x, y, z: ramp(grain(x, y, z, 0.09), 0.45, 0.7) * ramp(y, 0, 0.5) * 0.7)
    gums = paint("#38141C", inside(mouth.grown(0.012), 0.015))
    hide = skin("#56667A", "#3C4858", belly, spots, creases((0.6, 0.12, 0.6), 0.002, 0.1), rough=0.36, flesh=0.3)
    head = Model().add(hide.plus(gums), shape)

    def bite(x, y, z):  # two rows of points that mesh
        tooth = numpy.abs(numpy.arctan2(x, z) * 5.5 % 1 - 0.5)
        return (0.014 + gap - 0.035 - numpy.abs(y - curl * x * x + 0.47 + gap / 2 - (tooth - 0.25) * 0.16)) * 0.5

    head.add(Material("#E0D8C4", rough=0.3), inner.shell(0.02) & mouth.grown(0.05) & mouth.changed(bite, 0.1))
    head.add(Material("#200608"), inner.grown(-0.12) & mouth.grown(0.1))
    pupil = paint("#020202", inside(ball((0.49, 0.23, 0.8), (0.022, 0.07, 0.2))))
    head.both(Material("#D8A030", pupil, rough=0.12, glow=0.12), ball(eye, 0.165))
    head.add(
        GOLD,
        ring((0.52, 0.23, 0.83), 0.2, 0.016, (86, 25, 0)),
        strand((0.7, 0.15, 0.76, 0.008), (1.15, -0.6, 0.6, 0.008), (0.95, -1.2, 0.4, 0.008)),
    )
    shoulders = trunk(1.2, 1.3).at(0, 0.15, 0)
    brocade = paint("#6A5080", lambda x, y, z: ramp(numpy.abs(grain(numpy.abs(x), y, z, 0.22)), 0.16, 0.08), rough=0.4)
    body = (
        Model()
        .add(hide, limb((0, -0.7, -0.1), (0, -1.6, -0.1), 0.8))
        .add(cloth("#301C44", brocade), folded(shoulders, 0.03))
    )
    wall, rim = collar(0.98, 1.32, -0.85, 0.45, 0.45)
    silver = steel("#C8CCD4", rough=0.25, wear=0.2)
    body.add(cloth("#241434", brocade, paint("#D8A850", rim, 0.3, 1)), wall).put(
        pauldrons(silver, GOLD, 1.2, 1.0, 2), (0, 0.15, 0)
    )
    body.add(
        GOLD.plus(ribs(0, 0.1, 0.02, 0.7)),
        necklace(shoulders, -2.5, 1.05, 0.06, 0.03),
        necklace(shoulders, -2.85, 1.25, 0.04, 0.03),
    )
    coin = on(shoulders, 0, -2.75)
    return head, body.add(GOLD.plus(seam(ball(coin, (0.2, 0.2, 3)), 0.02)), rod(coin, coin + (0, 0.03, 0.18), 0.28))


def harkan(mien):
    veins = paint(
        "#6A2070",
        lambda x, y, z: ramp(numpy.abs(grain(x, y, z, 0.3, 2)), 0.09, 0.02) * ramp(x - y * 0.4, -0.1, 0.8),
        height=0.004,
    )
    hide = skin("#86828C", "#585264", creases(0.12, 0.002, 0.15), veins)
    guest = Material(
        "#481050",
        creases(0.12, 0.01, 0.6),
        shining("#FF30F0", 2.2, lambda *p: ramp(grain(*p, 0.13, 2), 0.15, 0.9)),
        rough=0.22,
    )
    skull = ball((0, 0.36, -0.18), (0.68, 0.78, 1.0))
    shape = blend(
        0.06,
        face(mien, skull, jaw=0.85, brow=1.25, nose=0, gaunt=1.3, lips=0.5, opening=0.06, slant=14),
        limb((0, 0.5, 0.64), (0, 1.08, -0.1), 0.06),
    )
    head = Model().add(hide.plus(*make_up("#4A3C54", "#2A2034", mien)), shape.mirrored()).put(teeth())
    head.put(eyes("#0A060C", "#FF50F0", 4, 0.036, (0.012, 0.012)))
    for end, via in (
        ((0.42, -0.22, 0.62), (0.75, -0.5, 0.45)),
        ((0.45, 0.62, 0.48), (0.88, 0.1, 0.25)),
        ((0.2, -0.92, 0.62), (0.55, -0.9, 0.5)),
        ((0.5, 0.9, -0.1), (0.98, 0.3, -0.2)),
    ):
        head.add(guest, strand((0.58, -0.85, 0, 0.1), (*via, 0.05), (*end, 0.012)))
    shoulders = trunk(0.95, 0.85)
    shell = steel("#3C3048", ribs(1, 0.16, 0.015), metal=0.4, rough=0.3)
    body = Model().add(hide, neck(0.31)).add(cloth("#282030"), folded(shoulders))
    lobes = [
        ball((*place[:3],), (place[3], place[3] * 0.62, place[3]))
        for place in curve(((0.55, -0.7, 0, 0.14), (0.62, -1.2, 0.3, 0.42), (0.15, -1.75, 0.5, 0.1)), 7)
    ]
    body.add(
        guest,
        blend(0.03, *lobes),
        strand((0.4, -1.2, 0.2, 0.08), (0, -1.2, 0.5, 0.05), (-0.36, -1.05, 0, 0.02)),
        strand((0.3, -1.6, 0.4, 0.08), (-0.1, -1.7, 0.6, 0.05), (-0.45, -1.4, 0.1, 0.02)),
    )
    wall, rim = collar(0.72, 1.22, -0.45, 0.55, 0.7)
    body.add(shell.plus(paint("#8A8094", rim)), wall).put(pauldrons(shell, steel("#8A8094"), 0.95, 0.9))
    body.both(shell, strand((1.5, -1.7, -0.2, 0.2), (2.1, -1.2, -0.3, 0.12), (1.7, -0.65, -0.3, 0.01)))
    for step in range(4):
        body.add(shell, necklace(shoulders, -2.2 - 0.3 * step, 0.9 + 0.1 * step, 0.06, 0.04))
    return head.moved((0, 0.05, 0), size=1.02), body


def human(mien):
    """A woman in the uniform of her people's office."""
    head, hide = woman(mien)
    white, dark, green = (
        steel("#A8AEB4", metal=0.05, rough=0.35, wear=0.3),
        steel("#30363E", metal=0.5),
        lamp("#40FF60", 3),
    )
    head.add(RUBBER, ball((0, 0.30, -0.08), (0.875, 0.86, 1.0)).within(0.03, box((0, 0.5, -0.02), (1, 0.7, 0.055))))
    head.add(dark, rod((-0.7, -0.08, 0), (-0.90, -0.08, 0), 0.21, 0.17))
    head.add(green, ring((-0.905, -0.08, 0), 0.11, 0.013, (0, 0, 90)))
    shoulders = trunk(1.05)
    navy = cloth("#2C3A52")
    shade = paint("#4A2014", lambda x, y, z: 0.85 * ramp(y, -1.30, -0.78))  # below her jaw
    body = (
        Model()
        .add(hide.plus(shade), limb((0, -0.4, -0.18), (0, -1.7, -0.25), 0.31, 0.40))
        .add(navy.plus(seam(box((0.42, 0, 0), (0.42, 9, 9)), 0.02)), crumpled(shoulders))
    )
    wall, rim = collar(0.66, 0.64, -1.0, 0.03, 0.28)
    body.add(navy.plus(paint("#C8A858", rim, 0.3, 1)), wall)
    yoke = slab(((0, -2.5), (0.55, -2.35), (1.15, -1.9), (1.15, -1), (0, -1)), 2).mirrored() - ball(
        (0, -1.3, 0), (0.72, 0.55, 3)
    )
    body.add(white.plus(seam(box((0, 0, 0), (0.5, 9, 9)))), plate(shoulders, yoke, 0.09)).put(
        pauldrons(white.plus(paint("#2C8C44", lambda x, y, z: ramp(numpy.abs(x - 0.35), 0.09, 0.08))), dark, 1.05, 0.9)
    )
    body.add(green, plate(shoulders, box((0, -2.17, 1), (0.16, 0.02, 1)), 0.1))
    for step, colour in enumerate(("#A03030", "#C8A858", "#3C70B0")):
        body.add(cloth(colour), plate(shoulders, box((0.52 + 0.17 * step, -2.72, 1), (0.078, 0.05, 1)), 0.05))
    return head, body.add(GOLD, plate(shoulders, ball((-0.68, -2.75, 1), (0.14, 0.14, 2)).shell(0.025), 0.05))


def vudaziz(mien):
    scar = box((-0.34, 0.05, 0.6), (0.016, 0.55, 0.4), 0, (0, 0, 15))
    hide = skin("#8A5630", "#54301C", creases(0.11, 0.006, 0.35), rough=0.42, flesh=0.3)
    horn = Material("#4A3C30", mottled("#A08C68", 0.7), creases((0.07, 0.5, 0.5), 0.01, 0.5), rough=0.4)
    angry = faces.Mien(mien.jaw, mien.blink, 0.5 + 0.6 * mien.anger)
    shape = face(angry, jaw=1.35, brow=1.9, nose=0.55, gaunt=0.4, lips=0.9, mouth=0.3, opening=0.055, slant=12)
    knobs = [ball((0, 0.3 + 0.19 * n, 0.78 - 0.035 * n * n), (0.13, 0.07, 0.09)) for n in range(4)]
    shape = blend(
        0.07,
        shape,
        *knobs,
        limb((0.62, 0, -0.1), (1.0, 0.12, -0.4), 0.13, 0.02),
        limb((0.5, -0.66, 0.1), (0.72, -0.85, 0.05), 0.1, 0.015)
    )
    marks = paint("#C08868", inside(scar), height=-0.012)
    head = Model().add(hide.plus(*make_up("#4A2818", "#24120A", mien, 0.29), marks), shape.mirrored()).put(teeth())
    head.put(eyes("#502808", "#FFB020", 3.5, 0.07, (0.014, 0.05)))
    head.both(
        horn,
        strand(
            (0.42, 0.58, 0.2, 0.26), (1.3, 1.0, -0.1, 0.24), (1.65, 0.55, 0.3, 0.13), (1.15, 1.5, 0.6, 0.01), pieces=14
        ),
    )
    drop = 0.1 * mien.jaw
    head.both(
        IVORY,
        strand((0.22, -0.7 - drop, 0.68, 0.06), (0.3, -0.6 - drop, 0.86, 0.05), (0.33, -0.36 - drop, 0.84, 0.006)),
    )
    bronze, iron = steel("#8A6038", mottled("#3C3020", 0.3), creases(0.25, 0.003, 0.3), wear=0.8), steel(
        "#3A3634", wear=0.8
    )
    shoulders = trunk(1.2, 1.15).at(0, 0.25, 0)
    body = Model().add(hide, neck(0.56)).add(Material("#30221A", creases(0.08, 0.004), rough=0.55), shoulders)
    for step in range(3):
        wall, rim = collar(0.8 + 0.13 * step, 0.78 + 0.13 * step, -1.05 - 0.19 * step, 0, 0.3)
        body.add(iron.plus(paint("#A06C38", rim)), wall)
    for step in range(4):
        chevron = box((0.7, -2.1 - 0.45 * step, 1), (0.85, 0.24, 1.2), 0, (0, 0, 16)).mirrored()
        body.add(bronze, plate(shoulders, chevron, 0.2 - 0.04 * step))
    body.put(pauldrons(bronze, iron, 1.2, 1.25), (0, 0.35, 0))
    for step in range(3):
        body.both(
            horn,
            strand(
                (1.5 + 0.35 * step, -1.25 - 0.12 * step, -0.1, 0.15),
                (1.7 + 0.5 * step, -0.8 - 0.2 * step, -0.1, 0.09),
                (1.6 + 0.6 * step, -0.4 - 0.25 * step, -0.2, 0.008),
            ),
        )
    return head, body


def lezgoon(mien):
    skull = blend(0.3, ball((0, 0.3, -0.08), (0.66, 0.7, 0.85)), ball((0, 0.85, -0.35), (0.80, 0.95, 1.0)))
    closed = faces.Mien(mien.jaw * 0.7, 1, mien.anger)
    lines = inside(
        ball((0, 0.42, 0.8), (0.2, 0.2, 2)).shell(0.005)
        | ball((0, 0.42, 0.8), (0.48, 0.62, 2)).shell(0.004) & above(0.5)
        | box((0, 1.3, 0), (0.006, 0.68, 2)),
        0.005,
    )
    freckles = paint("#8A7068", lambda x, y, z: ramp(grain(x, y, z, 0.05), 0.4, 0.8) * ramp(y + numpy.abs(x), 0.5, 1.4))
    hide = skin("#A89888", "#887C84", freckles, rough=0.45)
    shape = face(closed, skull, jaw=0.8, brow=0.7, nose=0.6, gaunt=0.5, lips=0.8, mouth=0.16, slant=10).mirrored()
    head = Model().add(
        hide.plus(
            *make_up("#9C7C78", "#84707C", closed, 0.15),
            paint("#C89840", lines, 0.3, 1),
            shining("#FFC070", 1.2 + mien.jaw, lines)
        ),
        shape,
    )
    head.put(eyes("#100808", "#100808")).add(lamp("#FFE0B0", 4), ball(on(shape, 0, 0.42), (0.05, 0.075, 0.03)))
    head.both(
        GOLD,
        strand((0.6, -0.4, 0.05, 0.02), (0.78, 0, 0.1, 0.07), (0.95, 0.9, -0.5, 0.01)),
        limb((0.62, -0.4, 0.05), (0.62, -0.85, 0.05), 0.008, 0.03),
    )
    shoulders = trunk(0.88, 0.85).at(0, -0.15, 0)
    pearl = Material("#B0A8A0", mottled("#8088A0", 0.5), rough=0.28, metal=0.35)
    body = Model().add(hide, neck(0.29)).add(cloth("#A89880"), folded(shoulders, 0.06))
    body.add(GOLD, ring((0, -1.15, -0.17), 0.37, 0.04).row(5, -0.095, 1))
    for step in range(3):
        region = ball((0, -1.3, 0), (1.15 + 0.3 * step, 0.85 + 0.33 * step, 9))
        body.add(
            pearl.plus(paint("#D8A850", inside(region.shell(0.05)), 0.3, 1)),
            plate(shoulders, region, 0.2 - 0.05 * step),
        )
    for step in range(5):
        petal = Model().add(pearl.plus(ribs(0, 0.09, 0.004, 0.15)), leaf(2.1 - 0.14 * step, 0.3, 0.12))
        body.pair(petal, (0.25 + 0.08 * step, -1.8, -1.15 + 0.08 * step), (-10, 0, -14 - 12 * step))
    return head, body
