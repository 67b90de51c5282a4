"""The laboratories of the research broadcast: a ribbed hall with a window on a planet, and one device that glows."""

import numpy

from noise import ramp
from world import devices, finish, studio, weapons
from world.arms import GUNMETAL
from world.marcher import Camera, unit
from world.materials import RUBBER, grain, haze, lamp, linear, lot, panels, ribs, steel
from world.solids import Model, box, limb, rod, slab, strand

VIEWER, DEVICE, MIDDLE = (1.0, 1.9, 9), (-2.6, 0.35, -1.0), (-2.6, 1.55, -1.0)

# the colour of its light, the device, the planet's sea and land
HALLS = {
    1: ("#58FF80", lambda colour: devices.pad(colour, lambda _: Model()), "#184C98", "#5C7840"),
    2: (
        "#6FC0FF",
        lambda colour: devices.reactor(colour, "torus")
        .moved((0, 1, 0), size=1.1)
        .put(devices.molecule(colour), (0, 1.9, 0), size=0.7),
        "#985830",
        "#D0A870",
    ),
}


def hall(colour):
    wall, model = steel("#48525E", ribs(2, 0.32, 0.03), size=1, metal=0.4), Model()
    rib = slab(((6.2, 0), (7.4, 0), (7.4, 6.4), (0, 6.4), (0, 5.5), (4.6, 5.5), (6.6, 3.4)), 0.22, 0.1)
    for z in numpy.arange(-13, 4, 2.6):
        model.both(wall, rib.at(0, 0, z)).both(lamp("#B0D0FF", 2.5), limb((6.2, 0.8, z), (6.46, 2.9, z), 0.04)).add(
            lamp("#B0D0FF", 2), box((0, 5.48, z), (1.6, 0.02, 0.08))
        )
    model.add(steel("#343C46", panels(1.3, 0.2), size=1, metal=0.6, rough=0.3), box((0, -0.5, -4), (8, 0.5, 14))).add(
        wall, box((0, 6.7, -4), (8, 0.4, 14))
    )
    model.both(wall, box((7.6, 3, -4), (0.4, 4, 14))).both(
        GUNMETAL, rod((6.9, 3.6, -14), (6.9, 3.6, 6), 0.14).row(3, 0.4, 1)
    ).both(lamp(colour, 1.5), box((5.4, 0, -4), (0.03, 0.01, 10)))
    model.add(wall, box((0, 0.3, -14), (8, 0.5, 0.3), 0.1)).both(
        wall, box((2.6, 3, -14), (0.12, 4, 0.2), 0, (0, 0, -10))
    )
    for z, shows in ((-5.2, "wave"), (-9.1, "map")):
        model.pair(devices.console(colour, shows), (5.4, 0.6, z), (0, -60, 0), 0.8)
    return model.add(
        RUBBER.plus(ribs(0, 0.1, 0.02)),
        *(strand((-3.4, 0.1, z, 0.08), (-5, 0.1, z + 1.5, 0.08), (-7, 0.1, z * 3 + 1, 0.08)) for z in (-1.2, -0.2))
    )


def view(sea, land):
    def outside(rays):
        toward = unit((-0.2, -0.13, -1))
        off = (rays - toward) / 0.27
        reach = numpy.linalg.norm(off, axis=1)
        ball = off - toward * numpy.sqrt(numpy.maximum(1 - reach**2, 0))[:, None]
        ground = linear(sea) + (linear(land) - linear(sea)) * ramp(grain(*ball.T, 0.5, 5), 0.1, 0.2)[:, None]
        ground += (0.8 - ground) * ramp(grain(*ball.T[::-1], (0.4, 0.15, 0.4), 5), 0.1, 0.9)[:, None]
        day = ramp(ball @ unit((-0.6, 0.7, 0.3)), -0.3, 0.9)
        air = linear("#70B0FF") * (numpy.exp(-numpy.abs(reach - 1) * 22) * day)[:, None]
        stars = ramp(lot(rays[:, 0] * 1200, rays[:, 1] * 1200), 0.997, 1) ** 3 * (reach > 1)
        return ground * (day * (reach < 1))[:, None] + air + stars[:, None]

    return outside


def cogwheels(colour):
    """Two that mesh."""
    model = Model()
    for x, y, radius, teeth, turn in ((-0.28, 0.8, 0.55, 12, 0), (0.42, 1.40, 0.27, 6, 20)):
        disk = rod((0, -0.12, 0), (0, 0.12, 0), radius) - rod((0, -1, 0), (0, 1, 0), radius / 2)
        wheel = disk | box((0, 0, radius + 0.05), (0.07, 0.12, 0.09)).around(teeth)
        model.add(lamp(colour), wheel.turned(0, turn).turned(90).at(x, y, 0))
    return model


# What the empty pad shows, one after the other: the thing, its height above the pad, its turn and its size
HOLOGRAMS = (
    (devices.helix, 0.1, (0, 20, 0), 1.1),
    (lambda colour: devices.small_ship(), 1.4, (42, 10, 12), 1.3),
    (lambda colour: weapons.cannon(colour, "rails", "beam"), 1.15, (0, 15, 0), 0.62),
    (cogwheels, 0.25, (0, 42, 0), 1.1),
)


def holograms():
    """Light that is added to the film of the Humans' laboratory, round the device's middle."""
    colour, camera = HALLS[1][0], Camera(VIEWER, MIDDLE, 2.9, 580, 480)

    def edges(s):
        s.glow += ramp(s.edge, 0.1, 0.5)[:, None] * linear(colour) * 5

    light, dark = haze(colour, 1.5, 1.3).plus(edges), studio.Lighting((), None, numpy.zeros_like, 1)
    for thing, lifted, turn, size in HOLOGRAMS:
        model = thing(colour).moved(numpy.add(DEVICE, (0, lifted, 0)), turn, size)
        model.parts = [(solid, light, *place) for solid, stuff, *place in model.parts if not stuff.veil]
        yield finish.develop(studio.expose(model, camera, dark, 1.5)[0])


def laboratory_picture(number, width, height):
    """The picture, and the column and row of the device's middle."""
    colour, device, sea, land = HALLS[number]
    model = hall(colour).put(device(colour), DEVICE, (0, 20, 0), 1.1)
    camera = Camera(VIEWER, (0.6, 2.0, -1), 6.6, width, height)

    def mist(light, points, away, rays):
        passing = numpy.linalg.norm(numpy.cross(rays, MIDDLE - camera.eye), axis=1)
        return (
            light
            + linear("#385880") * (ramp(away, 6, 30) * 0.2)[:, None]
            + linear(colour) * (0.06 / (1 + passing**2))[:, None]
        )

    lights = [studio.Light((-0.2, 0.25, -1), "#A0C0FF", 0.3), studio.Light((-0.5, 0.7, 0.6), "#FFEEDC", 0.35)]
    sky = studio.dome(("#8098C0", 0.3), ("#506080", 0.3), ("#202830", 0.2))
    lighting = studio.Lighting(lights, None, sky, 0.9, ((numpy.add(MIDDLE, (0, 0.3, 0.6)), colour, 2.6, 2.2),), mist)
    light, _ = studio.expose(model, camera, lighting, 1.2, view(sea, land))
    return finish.develop(light), camera.see(numpy.float32(MIDDLE))[:2]
