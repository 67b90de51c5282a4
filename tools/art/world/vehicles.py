"""The vehicles of the ground war. Each stands on or hovers over y = 0, is about 4 long and heads toward x. `idle` runs from
-1 to 1 and moves what moves; a kick of 1 is the moment in which the guns fire."""

import numpy

import files
from noise import ramp
from registry import job
from world import soldiers
from world.arms import BRIGHT, GUNMETAL
from world.marcher import Camera
from world.materials import RUBBER, Material, grain, haze, lamp, paint, panels, ribs, steel
from world.soldiers import flash, on_ground, standing
from world.solids import Model, above, ball, beyond, blend, box, lathe, limb, pillow, ring, rod, slab

DIRT = paint("#54442E", lambda x, y, z: ramp(y + 0.3 * grain(x, y, z, 0.3, 2), 0.85, 0.15) * 0.8, rough=0.9, metal=0)
BLOTCHES = paint("#444C48", lambda *p: ramp(grain(*p, 0.9, 2), 0.1, 0.16))
FIELD = steel("#7C8070", BLOTCHES, panels(0.36, 0.18), metal=0.2, rough=0.5, wear=0.9)
ARMOUR = FIELD.plus(DIRT)
AIR = steel(
    "#8C96A2", paint("#505A68", lambda *p: ramp(grain(*p, 1.1), 0.15, 0.2)), panels(0.32, 0.16), metal=0.35, wear=0.7
)
MARK = steel("#D88828", metal=0.1)
CANOPY = Material("#4C4028", rough=0.2, metal=0.9)
EYE, FLAME = lamp("#70D0FF"), haze("#60A8FF", 3)


def sides(*parts):
    """Pairs of material and solid, on both sides of the keel."""
    side = Model()
    for material, solid in parts:
        side.add(material, solid)
    return Model().pair(side.moved(turn=(0, 90, 0))).moved(turn=(0, -90, 0))


def tapered(solid, height, half, slope=0.5):
    """Its flanks lean in above this height."""
    return solid & beyond((0, height, half), (0, -slope, -1)) & beyond((0, height, -half), (0, -slope, 1))


def barrel(start, long, bore, kick):
    """The shot drives it back."""
    x, y, z = start = (start[0] - 0.25 * long * kick, *start[1:])
    gun = Model().add(GUNMETAL, rod(start, (x + long, y, z), bore), rod(start, (x + long * 0.4, y, z), bore * 1.6))
    if kick == 1:
        gun.put(flash(numpy.array((x + long, y, z)), 0.2 + 3 * bore, "#FFA030"))
    return gun.add(
        GUNMETAL.plus(ribs(0, 0.09, 0.03, 0.8)), box((x + long, y, z), (bore * 2.4, bore * 1.4, bore * 1.7), bore * 0.5)
    )


def wheel(x, y, z, radius, tyre=RUBBER):
    tread = rod((0, -0.16, 0), (0, 0.16, 0), radius * 0.94) | box(
        (0, 0, radius * 0.9), (radius * 0.11, 0.16, radius * 0.1)
    ).around(14)
    hub = rod((0, 0, 0), (0, 0.2, 0), radius * 0.3) | ring((0, 0.15, 0), radius * 0.55, radius * 0.09)
    return (tyre.plus(DIRT), tread.turned(90).at(x, y, z)), (FIELD, hub.turned(90).at(x, y, z))


def tank(idle, kick=0):
    belt = slab(((-1.45, 0.12), (1.3, 0.12), (1.75, 0.52), (1.6, 0.66), (-1.7, 0.66), (-1.75, 0.45)), 0.18).grown(0.08)
    belt = belt - slab(((-1.42, 0.14), (1.28, 0.14), (1.7, 0.52), (-1.7, 0.52)), 1)
    skirt = slab(((-1.8, 0.62), (1.55, 0.62), (1.85, 0.74), (1.5, 0.9), (-1.75, 0.9)), 0.3, 0.06)
    wheels = [part for x in numpy.linspace(-1.25, 1.15, 6) for part in wheel(x, 0.34, 1.0, 0.23, GUNMETAL)]
    model = sides(
        (GUNMETAL.plus(ribs(0, 0.15, 0.04, 0.8), DIRT), belt.at(0, 0, 0.95)),
        (ARMOUR, skirt.at(0, 0, 0.97)),
        *wheels,
        (lamp("#FFE8B0"), box((1.68, 0.84, 0.55), (0.04, 0.035, 0.1))),
        (GUNMETAL, box((-1.3, 0.98, 0.95), (0.3, 0.1, 0.18), 0.04)),
    )
    model.add(ARMOUR, slab(((-1.7, 0.3), (1.4, 0.3), (1.85, 0.7), (0.9, 1.05), (-1.7, 1.1)), 0.72, 0.1))
    turret = Model().add(
        FIELD,
        tapered(
            slab(((-1.1, 0.12), (-0.6, 0), (0.7, 0), (0.95, 0.18), (0.45, 0.5), (-1.0, 0.52)), 0.75, 0.08), 0.15, 0.75
        ),
    )
    turret.put(barrel((0.7, 0.26, 0), 1.6, 0.07, kick)).add(
        GUNMETAL,
        rod((-0.35, 0.5, 0.22), (-0.35, 0.62, 0.22), 0.22),
        limb((-0.85, 0.5, -0.35), (-0.95, 1.3, -0.35), 0.014),
    )
    turret.add(MARK, box((-0.5, 0.3, 0.66), (0.25, 0.07, 0.05), 0, (-26, 0, 0))).add(
        EYE, box((0.3, 0.55, -0.25), (0.07, 0.04, 0.1))
    ).put(barrel((-0.3, 0.7, 0.22), 0.55, 0.025, 0))
    return model.put(turret, (-0.15, 1.08, 0), (0, 7 * idle, 3))


def carrier(idle, kick=0):
    hull = tapered(
        slab(((-1.8, 0.5), (1.4, 0.5), (1.95, 0.95), (1.0, 1.55), (-1.65, 1.6), (-1.9, 1.1)), 0.9, 0.1), 1.0, 0.9, 0.4
    )
    wheels = [part for x in (-1.3, -0.45, 0.4, 1.25) for part in wheel(x, 0.4, 0.88, 0.4)]
    model = sides(
        *wheels,
        (ARMOUR, box((-0.05, 0.92, 0.9), (1.7, 0.05, 0.2), 0.04)),
        (CANOPY, box((-1.1, 1.32, 0.76), (0.16, 0.06, 0.04), 0, (-22, 0, 0)).row(3, 0.6)),
        (lamp("#FFE8B0"), box((1.87, 0.98, 0.55), (0.04, 0.04, 0.12))),
        (MARK, box((0.75, 1.15, 0.83), (0.16, 0.08, 0.03), 0, (-22, 0, 0))),
    )
    model.add(ARMOUR, hull).add(CANOPY, hull.grown(0.015) & box((1.35, 1.36, 0), (0.3, 0.08, 0.55))).add(
        GUNMETAL, box((-1.2, 1.63, 0), (0.25, 0.06, 0.45), 0.04).row(2, 0.6)
    )
    turret = Model().add(FIELD, lathe((0.42, 0), (0.42, 0.12), (0.28, 0.3), sides=6))
    turret.put(barrel((0.2, 0.17, 0), 0.9, 0.04, kick))
    return model.put(turret, (0.35, 1.55, 0), (0, 12 * idle, 5))


def mech(idle, kick=0):
    model, sink = Model(), 0.04 * idle
    for z, step in ((0.62, -0.35), (-0.62, 0.45)):
        hip, knee, hock, foot = (
            (0, 2.0 + sink, z),
            (step + 0.5, 1.4, z * 1.15),
            (step - 0.35, 0.75, z * 1.2),
            (step, 0.15, z * 1.2),
        )
        model.add(
            GUNMETAL,
            limb(knee, hock, 0.16) | limb(hock, foot, 0.14),
            *(rod(numpy.add(p, (0, 0, -0.23)), numpy.add(p, (0, 0, 0.23)), 0.21) for p in (hip, knee, hock)),
        )
        model.add(
            ARMOUR,
            rod(hip, knee, 0.33, 0.22),
            slab(((-0.45, 0), (0.7, 0), (0.5, 0.18), (-0.1, 0.32), (-0.35, 0.2)), 0.27, 0.07).at(step, 0, z * 1.2),
        ).add(BRIGHT, limb(knee, foot, 0.045))
    cab = tapered(slab(((-0.8, 0.1), (0.4, -0.1), (1.0, 0.25), (0.5, 0.9), (-0.7, 1.0)), 0.62, 0.14), 0.4, 0.62, 0.3)
    body = sides(
        (FIELD, box((0, 0.3, 0.9), (0.5, 0.22, 0.22), 0.09)),
        (FIELD, box((-0.3, 1.08, 0.7), (0.38, 0.24, 0.26), 0.06)),
        (MARK, limb((0, 0.98, 0.58), (0.12, 0.98, 0.58), 0.07).row(2, 0.2, 1).row(2, 0.22, 2)),
    )
    body.add(FIELD, cab).add(lamp("#FF6030", 2.5), cab.grown(0.012) & box((0.75, 0.55, 0), (0.3, 0.05, 0.36)))
    body.put(barrel((0.4, 0.3, 0.9), 1.0, 0.065, kick)).put(barrel((0.4, 0.3, -0.9), 1.0, 0.065, kick))
    return model.add(GUNMETAL, box((0, 2.0, 0), (0.3, 0.25, 0.5), 0.1)).put(body, (0, 2.2 + sink, 0), (0, 6 * idle, 0))


def fan(x, y, z, radius, idle):
    blades = box((0, 0, radius / 2), (0.05, 0.015, radius / 2), 0, (0, 0, 25)).around(5).turned(0, 30 * idle)
    duct = rod((0, -0.12, 0), (0, 0.12, 0), radius + 0.08) - rod((0, -1, 0), (0, 1, 0), radius)
    return (
        (AIR, duct.grown(0.02).at(x, y, z)),
        (GUNMETAL, (blades | ball((0, 0, 0), 0.12)).at(x, y, z)),
        (EYE, ring((x, y - 0.14, z), radius, 0.025)),
    )


def drone(idle, kick=0):
    model = sides(
        *fan(-0.1, 0.15, 1.2, 0.55, idle),
        (GUNMETAL, box((-0.1, 0.1, 0.55), (0.2, 0.06, 0.2))),
        (MARK, slab(((-0.6, 0.2), (-1.3, 0.75), (-1.45, 0.75), (-1.1, 0.1)), 0.03).at(0, 0, 0.25)),
    )
    model.add(
        AIR,
        tapered(
            slab(((-1.2, 0), (-0.5, -0.35), (0.7, -0.3), (1.05, 0.05), (0.5, 0.42), (-0.8, 0.38)), 0.48, 0.15),
            0.1,
            0.48,
        ),
    )
    model.add(GUNMETAL, rod((0.7, 0.05, 0), (1.08, 0.05, 0), 0.25)).add(lamp("#FF3020"), ball((1.03, 0.05, 0), 0.16))
    model.put(barrel((0, -0.48, 0.25), 1.3, 0.045, kick)).put(barrel((0, -0.48, -0.25), 1.3, 0.045, kick))
    return model.moved((0, 1.5 + 0.08 * idle, 0), (3 * idle, 0, -6), 1.15)


def hoverpod(idle, kick=0):
    egg = ball((0, 0, 0), (1.05, 0.72, 0.68))
    model = sides(
        (AIR, rod((-0.5, -0.55, 0.88), (-0.4, 0.25, 0.88), 0.32, 0.25)),
        (GUNMETAL, rod((-0.52, -0.72, 0.88), (-0.5, -0.5, 0.88), 0.2, 0.26)),
        (FLAME, limb((-0.52, -0.8, 0.88), (-0.6, -1.35, 0.88), 0.2, 0.04)),
        (MARK, ring((-0.42, 0.05, 0.88), 0.26, 0.05)),
        (
            BRIGHT,
            limb((-0.3, -0.85, 0.42), (0.85, -0.85, 0.42), 0.04) | limb((0.3, -0.85, 0.42), (0.2, -0.4, 0.3), 0.04),
        ),
    )
    model.add(
        AIR,
        egg,
        box((-0.95, 0.1, 0), (0.3, 0.38, 0.42), 0.14),
        slab(((-0.6, 0.5), (-1.3, 1.1), (-1.5, 1.1), (-1.2, 0.3)), 0.04),
    )
    model.add(CANOPY, egg.grown(0.04) & beyond((0.1, 0.1, 0), (0.6, 1, 0)) & above(0.02)).put(
        barrel((0.5, -0.35, 0.35), 0.95, 0.045, kick)
    )
    return model.moved((0.1, 1.65 + 0.08 * idle, 0), (0, 0, -5), 1.1)


def hovercraft(idle, kick=0):
    model = Model().add(RUBBER.plus(ribs(0, 0.22, 0.04), DIRT), pillow((0, 0.32, 0), (1.85, 0.26, 1.1), 0.25))
    deck = tapered(slab(((-1.75, 0.5), (1.85, 0.5), (1.3, 0.8), (-1.7, 0.85)), 1.0, 0.08), 0.55, 1.0)
    cabin = tapered(slab(((-0.7, 0.8), (1.0, 0.8), (0.5, 1.3), (-0.6, 1.3)), 0.62, 0.08), 0.8, 0.62, 0.35)
    model.add(FIELD, deck, cabin).add(CANOPY, cabin.grown(0.015) & box((0.45, 1.1, 0), (0.5, 0.07, 1))).add(
        MARK, deck.grown(0.01) & box((1.35, 0.7, 0), (0.08, 0.3, 2))
    )
    for z in (-0.55, 0.55):
        model.put(sides(*fan(0, 0, 0, 0.42, idle)), (-1.3, 1.35, z), (0, 0, -90))
    model.add(GUNMETAL, lathe((0.28, 1.3), (0.2, 1.52), sides=6)).put(barrel((0.1, 1.43, 0), 1.0, 0.04, kick))
    return model.moved((0, 0.1 + 0.04 * idle, 0))


def aircraft(idle, kick, wing, engines, load):
    body = blend(0.2, ball((0.3, 0, 0), (1.75, 0.22, 0.3)), box((-0.6, 0, 0), (0.9, 0.16, 0.42), 0.14))
    panel, tip = slab(wing, 0.05, 0.07, axis=1), max(z for _, z in wing)
    fin = slab(((-0.8, 0), (-1.4, 0.7), (-1.65, 0.7), (-1.5, 0)), 0.03).turned(20).at(0, 0.1, 0.38)
    parts = [(AIR, panel), (MARK, panel.grown(0.008) & box((0, 0, tip * 0.8), (3, 1, 0.07))), (AIR, fin)]
    for z in engines:
        parts += [
            (GUNMETAL, rod((-1.65, 0.06, z), (0.1, 0.06, z), 0.17, 0.2)),
            (FLAME, limb((-1.68, 0.06, z), (-2.1 - 0.06 * idle, 0.06, z), 0.16, 0.03)),
        ]
    parts += [(BRIGHT, limb((-0.8, -0.17, z), (0.45 - 0.3 * z, -0.17, z), 0.075, 0.05)) for z in load]
    model = sides(*parts).add(AIR, body).add(CANOPY, ball((0.9, 0.16, 0), (0.5, 0.17, 0.17)))
    for z in (-0.42, 0.42):
        model.put(barrel((0.1, -0.1, z), 1.0, 0.03, kick))
    return model.moved((0, 1.35 + 0.07 * idle, 0), (12 + 2 * idle, 0, 5))


def fighter(idle, kick=0):
    return aircraft(
        idle,
        kick,
        ((1.1, 0), (0.2, 0.55), (-0.75, 1.55), (-1.15, 1.55), (-1.05, 0.5), (-1.55, 0.8), (-1.55, 0)),
        (0.24,),
        (0.8, 1.15),
    )


def bomber(idle, kick=0):
    wing = ((1.7, 0), (-0.6, 2.05), (-1.05, 2.0), (-0.65, 1.2), (-1.4, 0.5), (-1.2, 0))
    return aircraft(idle, kick, wing, (0.45, 0.88), (1.25, 1.5))


FILES = {
    "drone/drone": drone,
    "lander/lander": carrier,
    "tank/tank": tank,
    "mech/mech": mech,
    "hoverpod/hoverpod": hoverpod,
    "hovercraft/hover": hovercraft,
    "fighter/combatftr": fighter,
    "bomber/sbomber": bomber,
    "droid/android": None,
}


# How what moves stands, and the kick of the guns. The droid is a soldier with his rifle at his shoulder.
POSES = {"-": (0, 0), "*": (0.5, 1), "~": (1, 0.5), ".": (0.5, 0.15)}
DROID = {"-": "=", "*": "*", "~": "~", ".": "="}
HEAVY = ("tank/tank", "bomber/sbomber")


# How far they are turned to the viewer, the height that he looks at, and how much he sees there
VIEWS = {mech: (35, 1.65, 4.3), fighter: (38, 1.45, 4.8), bomber: (38, 1.45, 4.8)}
PLATOON = ((0.62, -25, 40, 0.5, 9), (0.62, 25, 46, 0.5, 7), (1, 0, 0, 1, 0))  # as a SQUAD of soldiers


def fighting(file, pose):
    if not FILES[file]:
        return standing("droid", **soldiers.POSES[DROID[pose]])
    idle, kick = POSES[pose]
    turn, middle, span = VIEWS.get(FILES[file], (50, 1.4, 4.4))
    camera = Camera((0.05, middle + 6.5, 16), (0.05, middle, 0), span, 128, 128)
    model = FILES[file](idle, kick).moved((-0.1 * kick, 0, 0), (0, 0, 1.5 * kick)).moved(turn=(0, -turn, 0))
    return on_ground(model, camera, "#80C0FF", ((0, middle, 0), 2.8), (1.85, 1.6), 2)


def vehicle(out, file):
    """Three-quarter view, heading right. They fire a heavy shot or a burst, one after the other."""
    traced, groups, course = {}, {}, "-*~.------" if file in HEAVY else "-*~*~*~.--"
    for frame in range(len(course)):
        poses = tuple("-" if out.draft else course[(frame + ahead) % len(course)] for *_, ahead in PLATOON)
        for pose in set(poses) - set(traced):
            traced[pose] = fighting(file, pose)
        if poses not in groups:
            groups[poses] = files.to_bytes(soldiers.squad([traced[pose] for pose in poses], PLATOON))
        out.save(f"invasion/{file}{frame:04}.tga", groups[poses])


for file in FILES:
    job(vehicle, file, need="should", cost=2)
