"""What each people's soldiers wear and carry, and how they stand; besides, a droid and the suits that any people may wear.
From the waist up a soldier is the envoy of his people, unless his kit has a body of its own. His hips are at 0 here, and his
chin is 2 higher."""

from dataclasses import dataclass, field

import numpy

from noise import ramp
from registry import random
from world.arms import BRIGHT, GUNMETAL, rifle
from world.dress import pauldrons, plate, trunk
from world.envoys import ENVOYS
from world.faces import Mien
from world.materials import GLASS, GOLD, Material, cloth, creases, grain, haze, lamp, mottled, paint
from world.materials import panels, ribs, steel
from world.races import RIMS
from world.solids import Model, ball, blend, box, lathe, leaf, limb, pillow, ring, rod, slab, strand

WIDE = ((-1.15, 0.45, 0.2, -20), (1.2, 0.45, -0.05, 60))
NARROW = ((-0.6, 0.45, 0.1, -10), (0.65, 0.45, 0.1, 50))
SCORCHED = paint("#4A4038", lambda *p: ramp(grain(*p, 0.9, 3), 0.15, 0.75) * 0.8, rough=0.8, metal=0)


@dataclass
class Kit:
    gun: Model  # the grip at 0, the muzzle toward x
    muzzle: tuple
    plate: Material  # on arms and legs
    trim: Material
    held: tuple = ((-0.35, 0.72, 1.05), (0, -12, 13))  # the grip's place, and the gun's turn in degrees
    aimed: tuple = ((0.0, 1.5, 0.9), (0, -4, 0))
    other_hand: float = 1.3  # how far along the gun it holds; at 0 it hangs, and the gun is in the one on the right
    arm: float = 0.3  # how thick
    leg: float = 0.42
    wide: float = 1.0  # from shoulder to shoulder
    hips: float = 3.2
    lean: tuple = (4, 8, -2)
    feet: tuple = WIDE  # x, y, z of the ankles, and where the toes point; none where no legs show
    knees: tuple = (None, None)  # where they point, if not ahead
    gear: Model = field(default_factory=Model)  # moves with the trunk
    skirt: Model = field(default_factory=Model)  # hangs from the hips
    head: Model = None  # instead of the envoy's, and of his size
    body: Model = None  # the same
    sleeve: Material = None  # instead of the envoy's clothes
    fire: str = None  # the colour of his shots, if it isn't his people's
    size: float = 1.0


def robe(material, wide, long, folds=9, depth=0.07, slit=0.0):
    """Cloth that falls from the waist, and opens in front so far."""
    fall = lathe((wide, -long), (wide * 0.62, -long * 0.55), (0.52, 0), (0.42, 0.45)).stretched(1, 1, 0.8)
    fall = fall.raised(lambda x, y, z: numpy.sin(numpy.arctan2(x, z) * folds + y) * ramp(y, 0.2, -2), depth)
    if slit:
        opening = slab(((-slit, -long - 1), (slit, -long - 1), (0.1, 0.3), (-0.1, 0.3)), 3)
        fall = fall.shell(0.05) - opening.at(0.25, 0, 3)
    return Model().add(material, fall)


def ruzoruv():
    bark = Material("#7C6248", creases((0.2, 0.9, 0.2), 0.02, 0.5), rough=0.5)
    green = Material("#3C5C20", mottled("#2C401C", 0.6), rough=0.6, flesh=0.1)
    charred = Material("#3C2C22", creases((0.1, 0.5, 0.1), 0.02, 0.7), rough=0.45)
    gun = Model().add(
        charred,
        strand((-1.2, 0.5, 0, 0.06), (-0.3, 0.1, 0, 0.3), (0.8, 0.0, 0, 0.32), (2.3, 0.3, 0, 0.3)),
        *(
            strand((0.6, 0, 0, 0.14), (1.4, y, z, 0.14), (2.3, y * 0.8, z, 0.1), (2.9, 0.3 + y * 0.7, z * 0.6, 0.02))
            for y, z in ((0.6, 0.1), (-0.4, 0.3), (0.0, -0.5))
        )
    )
    gun.add(lamp("#FF5818", 4), ball((2.35, 0.3, 0), 0.3))
    rng, roots = random("soldier's roots"), Model()
    for side in (-1, 1):
        for turn in range(0, 360, 60):
            x, z = numpy.sin(numpy.radians(turn)), numpy.cos(numpy.radians(turn))
            long = rng.uniform(0.6, 1.0)
            roots.add(
                bark,
                strand(
                    (side * 0.85, -2.1, 0, 0.26),
                    (side * 0.85 + x * 0.3, -2.8, z * 0.3, 0.2),
                    (side * 0.85 + x * long, -2.95, z * long, 0.03),
                ),
            )
    leaves = Model()
    for turn in range(0, 360, 24):
        x, z = numpy.sin(numpy.radians(turn)), numpy.cos(numpy.radians(turn))
        blade = leaf(rng.uniform(1.2, 1.6), 0.26, 0.45)
        leaves.put(Model().add(green, blade), (0.75 * x, 1.8, 0.4 * z - 0.1), (rng.uniform(95, 120), turn, 0))
    return Kit(
        gun,
        (2.8, 0.3, 0),
        bark,
        bark,
        held=((-0.55, 0.25, 1.05), (0, -14, -14)),
        aimed=((-0.3, 0.7, 1.05), (0, -8, 4)),
        other_hand=1.1,
        arm=0.36,
        leg=0.46,
        wide=1.2,
        hips=3.0,
        lean=(10, 10, -3),
        feet=((-0.85, 0.8, 0, 0), (0.85, 0.8, 0, 0)),
        gear=leaves,
        skirt=roots,
        sleeve=bark,
        size=0.99,
    )


def devudo():
    brass, leather = steel("#C89850", size=0.15), Material("#5A4030", creases(0.07, 0.002, 0.2), rough=0.5)
    teal = steel("#4C8084", panels(0.35), metal=0.3)
    gun = Model().add(brass, rod((0.2, 0.3, 0), (1.5, 0.3, 0), 0.2), rod((1.5, 0.3, 0), (2.15, 0.3, 0), 0.16, 0.5))
    gun.add(leather, slab(((-0.9, 0.1), (-0.8, 0.5), (0.4, 0.5), (0.4, 0.1), (-0.3, 0.1)), 0.12, 0.05))
    gun.add(lamp("#FF80E8", 3), ring((0.55, 0.3, 0), 0.24, 0.05, (0, 0, 90)).row(3, 0.32), ball((2.1, 0.3, 0), 0.36))
    gun.add(GLASS, ball((0.3, 0.75, 0), 0.2)).add(lamp("#FF80E8", 2), ball((0.3, 0.75, 0), 0.16))
    pack = (
        Model()
        .add(leather, pillow((0, 1.2, -0.95), (0.8, 0.75, 0.42), 0.2))
        .add(
            brass,
            rod((-0.55, 0.8, -1.2), (-0.55, 2.5, -1.2), 0.2),
            rod((0.1, 0.8, -1.3), (0.1, 2.1, -1.3), 0.24),
            strand((-0.55, 2.4, -1.2, 0.1), (-0.6, 3.3, -1.2, 0.1), (-1.1, 3.2, -1.1, 0.1), (-1.3, 2.8, -1, 0.12)),
            limb((0.75, 1.6, -1.1), (1.0, 3.9, -1.3), 0.03),
        )
        .add(lamp("#FFD0A0", 5), ball((1.0, 3.9, -1.3), 0.11))
    )
    return Kit(
        gun,
        (2.5, 0.3, 0),
        teal,
        brass,
        held=((-0.35, 0.35, 1.05), (0, -10, 8)),
        aimed=((-0.25, 0.85, 1.0), (0, -6, 2)),
        other_hand=1.1,
        arm=0.25,
        leg=0.36,
        wide=0.85,
        hips=2.2,
        lean=(12, 14, -4),
        feet=((-1.1, 0.45, 0.2, -30), (1.15, 0.45, 0.1, 55)),
        gear=pack,
        size=1.14,
    )


def revolving(metal, band):
    """A heavy gun of five barrels."""
    gun = Model().add(metal, pillow((0.35, 0.05, 0), (0.9, 0.33, 0.27), 0.12), rod((1.2, 0.1, 0), (1.45, 0.1, 0), 0.42))
    gun.add(metal, rod((0, 1.1, 0.26), (0, 2.5, 0.26), 0.12).around(5).turned(0, 0, -90).at(0, 0.1, 0))
    return gun.add(band, rod((2.2, 0.1, 0), (2.35, 0.1, 0), 0.4))


def duduvo():
    silver = steel("#C0C6D0", rough=0.28, metal=0.5)
    shell = blend(0.3, ball((0, 0.5, 0.1), (1.02, 0.85, 0.98)), ball((0, 1.25, 0.05), (1.12, 0.72, 0.95)))
    return Kit(
        revolving(GUNMETAL, GOLD),
        (2.65, 0.1, 0),
        silver,
        silver,
        held=((-0.25, 0.3, 1.25), (0, -14, -12)),
        aimed=((-0.1, 0.6, 1.25), (0, -8, 0)),
        other_hand=0.95,
        arm=0.4,
        leg=0.56,
        wide=1.25,
        hips=2.6,
        lean=(2, 12, 2),
        feet=((-0.95, 0.45, 0.1, -15), (1.0, 0.45, 0, 50)),
        gear=Model().add(silver, shell).add(GOLD, ring((0, 0.1, 0.05), 0.97, 0.11)),
        sleeve=cloth("#3C2C58"),
        size=1.2,
    )


def harkan():
    shell = steel("#4C3C5C", ribs(1, 0.2, 0.02), metal=0.4, rough=0.3)
    black = cloth("#54407C")
    staff = Model().add(shell, rod((-1.8, 0, 0), (2.0, 0, 0), 0.08), ball((1.9, 0, 0), 0.2))
    staff.add(BRIGHT, slab(((1.7, 0.1), (2.2, 0.75), (3.3, 0.75), (2.6, 0.45), (2.25, 0.1)), 0.06, 0.05))
    staff.add(BRIGHT, slab(((1.7, -0.1), (2.1, -0.6), (2.9, -0.6), (2.5, -0.35), (2.25, -0.1)), 0.06, 0.05))
    staff.add(lamp("#FF50F0", 4), ball((2.3, 0, 0), 0.22)).add(shell, limb((-1.8, 0, 0), (-2.3, 0, 0), 0.12, 0.01))
    return Kit(
        staff,
        (2.9, 0, 0),
        shell,
        steel("#8A8094"),
        held=((1.2, -0.1, 0.75), (0, -5, 80)),
        aimed=((-0.1, 0.95, 0.95), (0, -6, 3)),
        other_hand=0.9,
        arm=0.24,
        leg=0.36,
        wide=0.95,
        hips=3.4,
        lean=(2, 14, 0),
        feet=NARROW,
        skirt=robe(black, 1.5, 3.2, slit=0.9),
        size=1.03,
    )


def helmet(shell, light):
    dome = blend(0.2, ball((0, 0.12, -0.08), (0.92, 0.95, 1.05)), pillow((0, -0.55, 0.25), (0.62, 0.45, 0.75), 0.25))
    slot = pillow((0, 0.05, 0.9), (0.74, 0.27, 0.7), 0.12)
    head = Model().add(shell, dome - slot).add(GLASS, dome.grown(-0.05) & slot)
    head.add(light, dome & box((0, 0.24, 1), (0.5, 0.045, 0.8)))
    head.add(
        GUNMETAL, dome.grown(0.05) & box((0, 1, 0), (0.13, 0.9, 2)), box((0, -0.72, 0.92), (0.28, 0.14, 0.14), 0.06)
    )
    return head.both(GUNMETAL, rod((0.75, -0.1, -0.05), (1.05, -0.1, -0.05), 0.32))


def human():
    white = steel("#B4BABE", panels(0.6, 0.12), SCORCHED, metal=0.1, wear=0.9)
    green = lamp(RIMS[4], 3.5)
    olive = cloth("#3C5040")
    gun = Model().put(rifle(white, RIMS[4], 2.7, 0.09), size=1.2)
    pack = (
        Model()
        .add(olive, pillow((0, 1.3, -0.85), (0.75, 0.7, 0.36), 0.15))
        .add(cloth("#6C6048"), limb((-0.7, 2.15, -0.9), (0.7, 2.15, -0.9), 0.24))
        .add(GUNMETAL, limb((-0.65, 1.9, -0.95), (-0.8, 3.5, -1.1), 0.035))
    )
    belt = Model().add(olive, box((-0.55, 0.12, 0.42), (0.17, 0.2, 0.14), 0.05).row(4, 0.37))
    return Kit(
        gun,
        (3.2, 0.43, 0),
        white,
        steel("#2C9C48", metal=0.2),
        gear=pack,
        hips=3.4,
        skirt=belt,
        head=helmet(white, green).moved(size=0.93),
        size=1.04,
    )


def kamzak():
    steel_blue = steel("#8CA0B4", panels(0.5, 0.12), SCORCHED, metal=0.3)
    gun = (
        Model()
        .add(steel_blue, box((0.1, 0, 0), (0.6, 0.37, 0.37), 0.15))
        .add(GUNMETAL, rod((0.6, 0, 0), (1.9, 0, 0), 0.13))
    )
    gun.add(lamp(RIMS[5], 3), ring((0.85, 0, 0), 0.17, 0.04, (0, 0, 90)).row(4, 0.25))
    gun.add(GUNMETAL, rod((1.75, 0, 0), (1.95, 0, 0), 0.22))
    return Kit(
        gun,
        (2.0, 0, 0),
        steel_blue,
        GUNMETAL,
        held=((1.25, -0.1, 0.3), (0, -5, -70)),
        aimed=((1.75, 1.4, 0.35), (0, -4, 0)),
        other_hand=0,
        arm=0.31,
        hips=3.3,
        lean=(0, 12, 0),
        feet=NARROW,
        size=1.05,
    )


def rezidiv():
    crystal = Material("#6058B4", mottled("#302870", 0.5), rough=0.2, metal=0.5, glow=0.25)
    light = lamp("#A090FF", 3)
    orb = Model().add(light, ball((0.2, 0, 0), 0.2)).add(haze("#8060FF", 2, -4), ball((0.2, 0, 0), 0.6))
    orb.add(crystal, *(ring((0.2, 0, 0), 0.5, 0.05, (90, turn, 0)) for turn in (0, 60, 120)))
    tail, down = Model(), numpy.linspace(0, 1, 12)
    for index in range(7):
        angle, reach = down * 4 + index * 0.9, 0.62 * (1 - down) ** 0.7 + 0.04
        path = numpy.column_stack(
            (reach * numpy.cos(angle) - 0.5 * down**2, 0.6 - 3.2 * down, reach * numpy.sin(angle))
        )
        tail.add(
            light,
            *(blend(0, *(limb(a, b, 0.035) for a, b in zip(path[n : n + 4], path[n + 1 : n + 5]))) for n in (0, 4, 8))
        )
    for index in range(5):
        shard = lathe((0, -0.7), (0.24, 0), (0, 0.4), sides=5)
        tail.pair(Model().add(crystal, shard), (0.65 - 0.11 * index, -0.1 - 0.4 * index, 0.2), (0, 30 * index, 10))
    return Kit(
        orb,
        (0.9, 0, 0),
        crystal,
        light,
        held=((1.3, 0.5, 0.7), (0, 0, 0)),
        aimed=((1.85, 1.35, 0.5), (0, 0, 0)),
        other_hand=0,
        arm=0.2,
        leg=0.3,
        wide=0.95,
        hips=3.7,
        lean=(4, 12, -6),
        feet=(),
        skirt=tail,
        size=0.98,
    )


def vudaziz():
    bronze, iron = steel("#C08040", mottled("#5C3C20", 0.4), metal=0.4, wear=0.8), steel("#4A4442", wear=0.9)
    gun = Model().add(iron, box((0.3, 0.15, 0), (1.0, 0.36, 0.3), 0.12), rod((1.2, 0.2, 0), (2.5, 0.2, 0), 0.26, 0.32))
    gun.add(bronze, ring((1.5, 0.2, 0), 0.28, 0.08, (0, 0, 90)).row(3, 0.4))
    gun.add(
        steel("#C8C4BC", metal=0.2),
        slab(((0.9, -0.15), (2.2, -0.15), (2.5, -0.5), (2.2, -1.15), (1.5, -0.95), (1.15, -0.5)), 0.07, 0.07),
    )
    gun.add(
        lamp("#FFA020", 4),
        rod((2.3, 0.2, 0), (2.53, 0.2, 0), 0.22),
        box((0.1, 0.2, 0.3), (0.06, 0.18, 0.04)).row(4, 0.22),
    )
    tanks = Model().both(iron, limb((0.42, 0.6, -1.15), (0.42, 1.9, -1.15), 0.36))
    return Kit(
        gun,
        (2.7, 0.2, 0),
        bronze,
        iron,
        held=((-0.55, 0.2, 1.25), (0, -14, -10)),
        aimed=((-0.4, 0.5, 1.25), (0, -8, 2)),
        other_hand=1.1,
        arm=0.38,
        leg=0.48,
        wide=1.25,
        hips=2.8,
        lean=(14, 14, -4),
        feet=((-1.35, 0.45, 0.1, -25), (1.35, 0.45, 0, 55)),
        gear=tanks,
        size=1.16,
    )


def lezgoon():
    pearl = Material("#C8BCB0", mottled("#98A0B8", 0.5), rough=0.3, metal=0.3)
    silk = cloth("#B8A890")
    lance = Model().add(GOLD, rod((-1.9, 0, 0), (2.3, 0, 0), 0.06), ring((2.3, 0, 0), 0.42, 0.06, (90, 0, 0)))
    lance.add(
        pearl,
        limb((-0.5, 0, 0), (1.3, 0, 0), 0.11),
        *(leaf(1.2, 0.16, 0.1).turned(0, 0, turn).at(2.6, 0, 0) for turn in (-90, -60, -120))
    )
    lance.add(lamp("#FFD8A0", 5), ball((2.3, 0, 0), 0.2))
    sash = robe(silk, 1.2, 3.5, 11, 0.05).add(GOLD, ring((0, 0.25, 0), 0.52, 0.07))
    return Kit(
        lance,
        (3.0, 0, 0),
        pearl,
        GOLD,
        held=((1.15, -0.1, 0.7), (0, -5, 84)),
        aimed=((0.0, 1.15, 0.95), (0, -6, 0)),
        other_hand=0.8,
        arm=0.2,
        leg=0.36,
        wide=0.88,
        hips=3.5,
        lean=(0, 14, 0),
        feet=(),
        skirt=sash,
        size=0.96,
    )


def dovevi():
    gold = steel("#D0A040", ribs(1, 0.25, 0.015), metal=0.6)
    gun = Model().put(rifle(gold, RIMS[9], 2.6, 0.07, coils=4, stock=False), size=1.0)
    wing = Material("#B08038", mottled("#5C4018", 0.4), creases((0.16, 2.5, 9), 0.006, 0.5), rough=0.6, flesh=0.5)
    wings = Model()
    for turn, long, wide in ((-48, 3.0, 0.9), (-98, 2.2, 0.75)):
        wings.pair(
            Model()
            .add(wing, leaf(long, wide, 0.05))
            .add(lamp("#F0C040", 1.2), ball((0, long * 0.68, 0.1), (0.2, 0.24, 0.1))),
            (0.2, 1.3, -0.75),
            (0, 0, turn),
        )
    tail = Model().add(
        Material("#7C5C34", ribs(1, 0.28, 0.03), rough=0.7),
        strand((0, 0.3, -0.1, 0.45), (0, -0.7, -0.2, 0.5), (-0.3, -1.7, 0, 0.06)),
    )
    return Kit(
        gun,
        (2.65, 0.36, 0),
        gold,
        steel("#584078", metal=0.3),
        held=((-0.4, 0.6, 0.95), (0, -12, -14)),
        aimed=((-0.1, 1.2, 0.9), (0, -6, 0)),
        other_hand=1.1,
        arm=0.19,
        leg=0.26,
        wide=0.85,
        hips=3.5,
        lean=(14, 12, -5),
        feet=((-0.75, 1.3, -0.7, -10), (0.15, 0.95, -0.4, 10)),
        gear=wings,
        skirt=tail,
    )


def rivozad():
    iron, grey = steel("#708894", metal=0.4), cloth("#64808C")
    gun = Model().put(rifle(iron, RIMS[10], 3.3, 0.1), size=1.05).add(lamp(RIMS[10], 3), ball((3.4, 0.38, 0), 0.2))

    def folded(*profile):
        return lathe(*profile).raised(lambda x, y, z: numpy.sin(numpy.arctan2(x, z) * 8), 0.06)

    cape = Model().add(grey, folded((1.15, -1.9), (0.85, -0.6), (0.6, 0.9)).at(-0.25, 0, -0.7))
    mantle = Model().add(grey, folded((1.3, 0.75), (1.12, 1.3), (0.4, 2.1)).stretched(1, 1, 0.75))
    return Kit(
        gun,
        (3.5, 0.38, 0),
        iron,
        grey,
        held=((-0.7, 0.65, 1.0), (0, -10, -10)),
        aimed=((-0.45, 1.3, 0.9), (0, -4, 0)),
        other_hand=1.4,
        arm=0.25,
        leg=0.36,
        wide=0.9,
        hips=2.05,
        lean=(10, 12, -3),
        feet=((-1.5, 0.35, -0.3, 60), (1.05, 0.45, 0.3, 55)),
        knees=((0.5, -1, 0.5), None),
        gear=mantle,
        skirt=cape,
        size=1.12,
    )


def droid():
    rusty = steel("#8C949C", panels(0.4), SCORCHED, wear=0.9)
    orange = steel("#D08020", metal=0.3)
    eye = lamp("#FF5030", 4)
    head = (
        Model().add(rusty, box((0, -0.1, 0), (0.68, 0.75, 0.75), 0.3)).add(eye, box((0, 0.1, 0.75), (0.45, 0.1, 0.05)))
    )
    head.add(GUNMETAL, limb((0.4, 0.4, -0.3), (0.5, 1.7, -0.4), 0.04)).add(
        orange, box((0, 0.5, 0), (0.2, 0.2, 0.78), 0.05)
    )
    _, body = ENVOYS[5](Mien())
    gun = Model().put(rifle(GUNMETAL, "#FF5030", 2.7, 0.09), size=1.15)
    return Kit(gun, (3.1, 0.42, 0), rusty, orange, arm=0.24, leg=0.34, wide=0.95, head=head, body=body, fire="#FF5030")


PALE = "#DCE8F0"
SIGNAL = lamp(PALE, 2.5)
DARK = steel("#50565C")
UNDERSUIT = cloth("#30343A")


def cuirass(shell, wide):
    """It closes up to the chin, with plates that overlap down the belly."""
    torso = trunk(wide, 1.1)
    body = Model().add(UNDERSUIT, limb((0, -0.9, -0.15), (0, -1.9, -0.2), 0.62), torso)
    chest = slab(((0, -3.45), (0.9, -3.2), (1.25, -2.2), (0.7, -1.5), (0, -1.5)), 2).mirrored()
    body.add(shell, plate(torso, chest, 0.16), ring((0, -1.5, -0.15), 0.72, 0.16))
    body.add(shell, *(plate(torso, box((0, -3.8 - 0.42 * step, 0), (1, 0.17, 2)), 0.12) for step in range(3)))
    body.add(SIGNAL, plate(torso, box((0, -2.5, 1), (0.28, 0.05, 1)), 0.18))
    return body.put(pauldrons(shell, GUNMETAL, wide, 1.0, 2))


def combat_suit():
    grey = steel("#90959A", panels(0.6, 0.12), metal=0.2)
    return Kit(
        Model().put(rifle(grey, PALE, 2.7, 0.09), size=1.2),
        (3.2, 0.43, 0),
        grey,
        DARK,
        hips=3.4,
        head=helmet(grey, SIGNAL).moved(size=0.93),
        body=cuirass(grey, 1.0),
        sleeve=UNDERSUIT,
        fire=PALE,
    )


def powered_frame():
    """Motors and struts carry the suit, and a cage guards its low head."""
    grey = steel("#7C8288", panels(0.7, 0.12), metal=0.3, wear=0.6)
    bar = strand((0.95, 1.5, -0.7, 0.11), (0.95, 3.9, -0.8, 0.11), (0.75, 3.3, 0.9, 0.11), (0.8, 1.5, 0.75, 0.11))
    cage = Model().both(GUNMETAL, bar).add(GUNMETAL, limb((-0.85, 2.95, -0.4), (0.85, 2.95, -0.4), 0.1))
    cage.add(grey, pillow((0, 1.2, -1.1), (0.95, 0.95, 0.5), 0.2))
    cage.both(grey, rod((1.5, 1.7, -0.5), (1.5, 1.7, 0.4), 0.4))
    cage.both(GUNMETAL, rod((0.5, 1.9, -1.2), (0.5, 2.6, -1.4), 0.2, 0.28))
    return Kit(
        revolving(GUNMETAL, grey),
        (2.65, 0.1, 0),
        grey,
        DARK,
        held=((-0.25, 0.3, 1.25), (0, -14, -12)),
        other_hand=0.95,
        arm=0.44,
        leg=0.6,
        wide=1.3,
        hips=3.0,
        feet=((-1.05, 0.45, 0.1, -15), (1.1, 0.45, 0, 40)),
        gear=cage,
        head=helmet(grey, SIGNAL).moved((0, -0.25, 0.1), size=0.85),
        body=cuirass(grey, 1.3),
        sleeve=UNDERSUIT,
        fire=PALE,
    )


KITS = dict(enumerate((ruzoruv, devudo, duduvo, harkan, human, kamzak, rezidiv, vudaziz, lezgoon, dovevi, rivozad)))
KITS.update({"droid": droid, "combat suit": combat_suit, "powered frame": powered_frame})
