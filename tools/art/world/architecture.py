"""How each people builds. A tower stands on y = 0, is 1 high and about a quarter as wide; a hall is 1 wide and half as high."""

import numpy

from world.materials import Material, creases, grain, lamp, mottled, panels, ribs, steel, windows
from world.races import RIMS
from world.solids import Model, above, ball, beyond, blend, box, lathe, limb, ring, rod, slab, strand

# the walls, the windows' light
WALLS = [
    (Material("#7A6448", creases((0.03, 0.2, 0.03), 0.004, 0.5), mottled("#4C5C2C", 0.2), rough=0.5), "#FF8840"),
    (steel("#A08470", panels(0.05, 0.6), size=0.1, metal=0.3), "#FFC8A0"),
    (steel("#A8B0BC", size=0.1, metal=0.6, rough=0.28, wear=0.2), "#FFE0A0"),
    (steel("#645074", ribs(1, 0.04, 0.004), size=0.1, metal=0.3), "#FF60F0"),
    (steel("#8494A4", panels(0.06, 0.15), size=0.1, metal=0.25), "#FFD8A0"),
    (steel("#8898A8", panels(0.05, 0.12), size=0.1, metal=0.15), "#B0E0FF"),
    (Material("#7870C8", mottled("#383080", 0.15), rough=0.2, metal=0.5, glow=0.08), "#D0C8FF"),
    (steel("#8C6440", panels(0.07, 0.3), size=0.1, metal=0.4, wear=0.9), "#FF8020"),
    (Material("#D0C8C0", mottled("#A8B0C4", 0.2), rough=0.3, metal=0.2), "#FFD8A0"),
    (Material("#B89050", ribs(1, 0.035, 0.002, 0.25), rough=0.55), "#FFD060"),
    (steel("#48525C", panels(0.12, 0.2), size=0.1, metal=0.5), "#20E8F8"),
]


def _trees(wall, lit, glow):
    trunk = blend(
        0.05,
        strand((0, 0, 0, 0.09), (0.06, 0.4, 0, 0.02), (0, 0.85, 0, 0.03)),
        strand((0, 0.25, 0.02, 0.03), (0, 0.05, 0.08, 0.03), (0, 0, 0.22, 0.012), pieces=3).around(6),
    )
    crown = Material("#3C5424", mottled("#702818", 0.1), creases(0.02, 0.004), rough=0.6)
    tower = Model().add(wall, trunk)
    for x, y, wide in ((0, 0.9, 0.24), (0.15, 0.62, 0.15), (-0.13, 0.44, 0.13)):
        tower.add(crown, ball((x, y, 0), (wide, wide * 0.3, wide)).raised(lambda *p: grain(*p, 0.06), 0.015))
        tower.add(lit, ball((x, y - wide * 0.35, 0), (wide * 0.55, wide * 0.4, wide * 0.55)))
        tower.add(wall, limb((0.02, y - 0.22, 0), (x, y - 0.05, 0), 0.018))
    return tower, Model().add(lit, ball((0, 0.12, 0), (0.42, 0.32, 0.42))).add(
        wall, strand((0, 0.52, 0, 0.02), (0, 0.42, 0.5, 0.04), (0, 0, 0.52, 0.05), pieces=4).around(7)
    )


def _junk(wall, lit, glow):
    tower = Model().add(
        wall,
        rod((0, 0, 0), (0.02, 1, 0), 0.03, 0.006),
        limb((0.16, 0, 0), (0.03, 0.6, 0), 0.012),
        limb((-0.25, 0.86, 0), (0.12, 0.8, 0), 0.008),
        rod((-0.12, 0, 0.05), (-0.12, 0.3, 0.05), 0.06),
    )
    tower.add(
        lit,
        *(
            box(
                (0.05 * numpy.sin(n * 2.3), 0.08 + 0.14 * n, 0), (0.125 - 0.012 * n, 0.055, 0.08), 0.012, (0, n * 50, 0)
            )
            for n in range(6)
        )
    ).add(glow, ball((0.02, 1, 0), 0.012))
    return tower, Model().add(
        lit, box((-0.1, 0.14, 0), (0.36, 0.14, 0.3), 0.03), box((-0.15, 0.36, 0), (0.18, 0.08, 0.2), 0.03, (0, 25, 0))
    ).add(wall, limb((0.36, 0.14, -0.25), (0.36, 0.14, 0.3), 0.14), rod((0.15, 0, 0), (0.15, 0.65, 0), 0.03))


def _shells(wall, lit, glow):
    sail = ball((0, 0.3, 0), (0.17, 0.7, 0.11)).carve(0.02, ball((0.16, 0.62, 0), (0.17, 0.4, 0.3))) & above(0)
    tower = Model().add(lit, sail).add(glow, ball((0.07, 0.66, 0), 0.035)).add(wall, ring((0, 0.2, 0), 0.19, 0.012))
    return tower, Model().add(
        wall,
        *(ball((0.2 * n - 0.2, 0, 0), (0.3, 0.46 - 0.1 * n, 0.42 - 0.06 * n), (0, 0, -20)) & above(0) for n in range(3))
    ).add(lit, rod((0, 0, 0), (0, 0.09, 0), 0.5))


def _hooks(wall, lit, glow):
    tower = (
        Model()
        .add(
            lit, strand((0, 0, 0, 0.14), (-0.1, 0.5, 0, 0.07), (-0.2, 1.25, 0, 0.06), (0.2, 0.85, 0, 0.003), pieces=10)
        )
        .add(glow, ball((0.04, 0.72, 0), (0.03, 0.045, 0.03)))
    )
    tower.add(wall, strand((0, 0.1, 0.08, 0.05), (0, 0.2, 0.25, 0.03), (0, 0.42, 0.17, 0.002), pieces=4).around(3))
    return tower, Model().add(lit, ball((0, 0, 0), (0.46, 0.3, 0.4)) & above(0)).add(
        wall, strand((0, 0, 0.42, 0.07), (0, 0.4, 0.5, 0.04), (0, 0.52, 0.15, 0.004), pieces=4).around(5)
    )


def _glass(wall, lit, glow):
    tower = Model().add(
        lit,
        box((0, 0.45, 0), (0.075, 0.45, 0.07), 0.02) & beyond((0, 0.84, 0), (0.8, -1, 0)),
        box((-0.08, 0.3, 0.03), (0.06, 0.3, 0.06), 0.015),
        box((0, 0.06, 0), (0.19, 0.06, 0.14), 0.015),
    )
    tower.add(
        wall,
        box((0.08, 0.46, 0), (0.012, 0.46, 0.04)),
        limb((0.08, 0.9, 0), (0.08, 1.03, 0), 0.004),
        rod((-0.1, 0.6, 0.03), (-0.1, 0.61, 0.03), 0.09),
    ).add(glow, box((0.08, 0.6, 0.04), (0.004, 0.28, 0.003)))
    return tower, Model().add(lit, lathe((0.5, 0), (0.46, 0.12), (0.38, 0.12), (0.35, 0.24), sides=8)).add(
        wall, ball((0, 0.2, 0), (0.28, 0.2, 0.28))
    ).add(glow, ring((0, 0.25, 0), 0.29, 0.008))


def _blocks(wall, lit, glow):
    tower = (
        Model()
        .add(lit, box((0, 0.08, 0), (0.11, 0.074, 0.11), 0.01).row(6, 0.165, 1))
        .add(glow, box((0, 0.48, 0), (0.008, 0.47, 0.112)), box((0, 0.48, 0), (0.112, 0.47, 0.008)))
    )
    return tower, Model().add(lit, box((-0.4, 0.18, 0), (0.085, 0.18, 0.36), 0.02).row(5, 0.2))


def _crystals(wall, lit, glow):
    def shard(high, wide):
        return lathe((wide * 0.7, 0), (wide, high * 0.7), (0, high), sides=5)

    tower = (
        Model()
        .add(wall, shard(1, 0.06), shard(0.5, 0.04).turned(16).at(0, 0, 0.05).around(4))
        .add(glow, ring((0, 0.62, 0), 0.15, 0.004, (10, 0, 8)), ring((0, 0.76, 0), 0.1, 0.004, (10, 0, -8)))
    )
    return tower, Model().add(wall, shard(0.55, 0.09).turned(-28).at(0, -0.03, 0.44).around(7)).add(
        glow, ball((0, 0.22, 0), 0.09)
    )


def _keeps(wall, lit, glow):
    tower = (
        Model()
        .add(lit, lathe((0.18, 0), (0.11, 0.25), (0.08, 0.66), (0.13, 0.7), (0.13, 0.77), sides=4))
        .add(glow, ball((0, 0.8, 0), (0.04, 0.06, 0.04)))
    )
    tower.both(wall, slab(((0.08, 0.55), (0.22, 0.75), (0.13, 1.02), (0.14, 0.78), (0.08, 0.74)), 0.02, 0.015))
    return tower, Model().add(lit, lathe((0.48, 0), (0.36, 0.26), (0.4, 0.3), (0.15, 0.38), sides=4)).add(
        wall, slab(((0.3, 0), (0.56, 0), (0.42, 0.3), (0.5, 0.55), (0.3, 0.3)), 0.035, 0.02, 0).around(4)
    )


def _discs(wall, lit, glow):
    tower = Model().add(wall, lathe((0.13, 0), (0.05, 0.1), (0.028, 0.4), (0.02, 0.85), (0, 1.02)))
    for high, wide in ((0.8, 0.2), (0.6, 0.13), (0.43, 0.09)):
        tower.add(wall, ball((0, high, 0), (wide, 0.035, wide))).add(glow, ring((0, high - 0.006, 0), wide, 0.004))
    return tower, Model().add(wall, ball((0, 0.2, 0), (0.5, 0.09, 0.5)), ball((0, 0.25, 0), (0.22, 0.16, 0.22))).add(
        lit, rod((0, 0, 0), (0, 0.18, 0), 0.3, 0.38)
    )


def _sails(wall, lit, glow):
    tower = (
        Model()
        .add(lit, lathe((0.07, 0), (0.025, 0.3), (0.06, 0.5), (0.02, 0.68), (0, 1.02)))
        .add(glow, ball((0, 0.74, 0), 0.022))
    )
    tower.add(wall, slab(((0.02, 0.25), (0.24, 0.6), (0.2, 0.92), (0.03, 0.62)), 0.005, 0, 0).around(3))
    return tower, Model().add(wall, lathe((0.5, 0.1), (0.22, 0.24), (0.07, 0.4), (0, 0.65), sides=7)).add(
        lit, rod((0, 0, 0), (0, 0.12, 0), 0.42)
    )


def _obelisks(wall, lit, glow):
    needle = lathe((0.085, 0), (0.05, 0.86), (0, 1), sides=4)
    tower = (
        Model()
        .add(wall, needle, lathe((0.18, 0), (0.14, 0.07), sides=4))
        .add(glow, needle.grown(0.001) & (box((0, 0.45, 0), (0.004, 0.36, 1)) | box((0, 0.45, 0), (1, 0.36, 0.004))))
    )
    return tower, Model().add(
        wall, lathe((0.48, 0), (0.22, 0.3), sides=4), lathe((0.18, 0.35), (0, 0.56), sides=4)
    ).add(glow, box((0, 0.32, 0), (0.15, 0.025, 0.15)))


FORMS = [_trees, _junk, _shells, _hooks, _glass, _blocks, _crystals, _keeps, _discs, _sails, _obelisks]


def buildings(race, storey=0.04, light=1.0):
    """The tower and the hall. Storey: the height of a row of windows; light: 0 when nobody is there."""
    wall, colour = WALLS[race]
    lit = wall.plus(windows(storey, colour, 0.5, 3.5 * light, 1.2))
    return FORMS[race](wall, lit, lamp(RIMS[race], 4 * light))
