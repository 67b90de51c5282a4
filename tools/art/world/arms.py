"""Guns that are carried. The grip is at 0 and the muzzle toward x; a rifle is about 3.5 long."""

from world.materials import RUBBER, lamp, panels, ribs, steel
from world.solids import Model, box, ring, rod, slab

GUNMETAL = steel("#4A5058", panels(0.3, 0.2), metal=0.6, wear=0.8)
BRIGHT = steel("#A0A6AC")


def rifle(shell, glow, long=2.5, bore=0.07, coils=0, stock=True, scope=True):
    gun, front = Model(), min(long * 0.62, 1.5)
    outline = (
        (-0.35, 0.12),
        (front, 0.12),
        (front + 0.15, 0.3),
        (front + 0.05, 0.5),
        (0.5, 0.5),
        (0.35, 0.58),
        (-0.3, 0.58),
        (-0.42, 0.4),
    )
    gun.add(GUNMETAL, slab(outline, 0.11, 0.05))
    gun.add(shell, slab(((0.55, 0.08), (front - 0.1, 0.08), (front + 0.1, 0.3), (0.7, 0.3)), 0.14, 0.05))
    gun.add(RUBBER.plus(ribs(1, 0.07, 0.01)), box((-0.05, -0.1, 0), (0.1, 0.27, 0.08), 0.04, (0, 0, -16)))
    gun.add(GUNMETAL, ring((0.17, 0.06, 0), 0.13, 0.018, (90, 0, 0)))
    if stock:
        gun.add(
            shell,
            slab(((-0.35, 0.5), (-1.05, 0.48), (-1.1, -0.08), (-0.9, -0.08), (-0.7, 0.22), (-0.35, 0.2)), 0.09, 0.04),
        )
        gun.add(GUNMETAL, box((0.5, -0.12, 0), (0.13, 0.28, 0.07), 0.03, (0, 0, 10)))
    if scope:
        gun.add(GUNMETAL, rod((-0.1, 0.72, 0), (0.6, 0.72, 0), 0.07, 0.1), box((0.2, 0.62, 0), (0.15, 0.06, 0.04)))
    gun.add(BRIGHT, rod((front, 0.36, 0), (long, 0.36, 0), bore))
    gun.add(
        GUNMETAL.plus(ribs(0, 0.08, 0.02, 0.8)), rod((long - 0.28, 0.36, 0), (long, 0.36, 0), bore * 1.5, bore * 1.8)
    )
    if coils:
        gun.add(
            lamp(glow, 2.5),
            ring((front + 0.2, 0.36, 0), bore + 0.05, 0.025, (0, 0, 90)).row(coils, (long - front - 0.45) / coils),
        )
    return gun.add(lamp(glow, 3), box((0.0, 0.4, 0), (0.04, 0.035, 0.115)).row(4, 0.13))
