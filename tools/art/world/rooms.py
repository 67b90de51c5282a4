"""The rooms in which the peoples receive. They are only ever seen out of focus, so each is a few large shapes and lights."""

import numpy
from scipy import signal

from noise import ramp
from registry import random
from world import finish, studio
from world.marcher import Camera
from world.materials import Material, grain, lamp, linear, panels, shining, steel
from world.solids import Model, ball, box, lathe, limb, ring, rod, strand


def grove(room, wall, glow, rng):
    for _ in range(22):
        x, z = rng.uniform(-13, 13), rng.uniform(-22, -6)
        room.add(wall, strand((x, -9, z, 0.8), (x + rng.normal(0, 2), 0, z, 0.1), (x + rng.normal(0, 3), 9, z, 0.3)))


def workshop(room, wall, glow, rng):
    for _ in range(16):
        x, y, z = rng.uniform(-11, 11), rng.uniform(-5, 5), rng.uniform(-16, -7)
        room.add(wall, limb((x, -9, z), (x, y, z), 0.25), limb((x, y, z), (x * 2.5, y, z), 0.25))
    for x, y, size in ((-5, 2.2, 2.4), (6, -1, 3)):
        wheel = ring((0, 0, 0), size, 0.35) | box((0, 0, size), (0.25, 0.2, 0.8)).around(12)
        room.add(wall, wheel.turned(90).at(x, y, -10))
    room.add(glow, box((-6, -2, -8), (0.9, 0.5, 0.1)))


def treasury(room, wall, glow, rng):
    for z in (-7, -13, -20):
        room.both(wall, rod((5.5, -9, z), (5.5, 3, z), 0.7)).add(wall, ring((0, 2, z), 6, 0.7, (90, 0, 0)))
        room.both(glow, ring((5.5, 1, z), 0.8, 0.06))


def gullet(room, wall, glow, rng):
    for step in range(7):
        room.add(wall, ring((0, 0, 0), 5.4, 0.6, (90, 0, 0)).stretched(1, 1.4, 1).at(0.4 * step, -1, -5 - 3.5 * step))


def bridge(room, wall, glow, rng):
    def clouds(x, y, z):
        return ramp(x * 0.4 + y, -9, 1) * (0.3 + ramp(grain(x, y, z, 2.5, 3), 0, 0.8))

    for x in (2.2, 7):
        room.both(wall, box((x, 0, -9), (0.3, 9, 0.4), 0, (0, 0, -x * 2)))
    room.add(wall, box((0, 6.4, -9), (14, 2.6, 1)), box((0, -5.4, -8), (14, 2.6, 1)))
    room.add(glow, box((-8, -3.2, -6.9), (0.3, 0.06, 0.1)).row(10, 1.7))
    room.add(Material("#000000", shining("#70B0FF", 1.6, clouds)), ball((-9, -7, -22), 8.5))


def ranks(room, wall, glow, rng):
    room.add(wall, box((-12, 0, -12), (0.9, 9, 0.9)).row(9, 3)).add(
        glow, box((-10.5, 2, -12), (0.06, 3.5, 0.1)).row(8, 3)
    )


def crystals(room, wall, glow, rng):
    for _ in range(20):
        shard = lathe((0.9, -9), (0.8, 0), (0, 2.5), sides=5).turned(0, 20, rng.normal(0, 22))
        room.add(wall, shard.at(rng.choice((-1, 1)) * rng.uniform(3, 11), rng.uniform(-3, 3), rng.uniform(-20, -8)))


def forge(room, wall, glow, rng):
    for x, z in ((5, -7), (5.5, -14), (3, -22)):
        room.both(
            wall, box((x + 2, 0, z), (1, 11, 1), 0.3, (0, 0, 14)), rod((x, -4.5, z + 2), (x, -2.6, z + 2), 0.2, 0.9)
        )
        room.both(glow, limb((x, -2.4, z + 2), (x + 0.1, -1.3, z + 2), 0.45, 0.05))


def cloister(room, wall, glow, rng):
    room.add(wall, ring((0, 0.5, -12), 7.4, 2.2, (90, 0, 0))).add(glow, ring((0, 0.5, -10), 5.3, 0.05, (90, 0, 0)))
    room.both(wall, rod((8, -9, -7), (8, 9, -7), 1.2))


def tent(room, wall, glow, rng):
    for step in range(6):
        room.both(wall, strand((step * 1.2, 7, -10, 0.7), (2 + step * 1.3, -1, -10, 0.7), (9, -3, -10, 0.4)))
    for x, y in ((-4.6, 1.6), (5.2, 0.4), (-6.3, -1.5), (3.6, 3)):
        room.add(glow, ball((x, y, -8), (0.3, 0.42, 0.3)))


def tomb(room, wall, glow, rng):
    for step in range(4):
        x, z = 5 + 0.6 * step, -7 - 6 * step
        room.both(wall, lathe((1.1, -9), (0.6, 3.5), (0, 5), sides=4).at(x, 0, z)).both(
            glow, box((x, -1, z + 0.9), (0.03, 3, 0.05))
        )


# what stands there, its colour, its lamps, the air in the distance, sparks in the air
ROOMS = [
    (grove, "#30281C", "#FF7030", "#A04830", 26),
    (workshop, "#6A5040", "#FFB070", "#885878", 14),
    (treasury, "#A0A8B8", "#FFD890", "#6878A0", 8),
    (gullet, "#402848", "#F040F0", "#882890", 12),
    (bridge, "#485468", "#50F0A0", "#203C60", 0),
    (ranks, "#506070", "#A0D8FF", "#486078", 0),
    (crystals, "#484090", "#A090FF", "#342878", 30),
    (forge, "#40302A", "#FF7018", "#904018", 20),
    (cloister, "#887868", "#FFD8A0", "#607898", 0),
    (tent, "#6A4020", "#FFC040", "#383868", 14),
    (tomb, "#303840", "#00E0FF", "#186068", 0),
]


def room(race, width, height):
    return out_of_focus(f"room {race}", width, height, *ROOMS[race])


def blurred_by_lens(light, radius):
    """Each point becomes a disk."""
    reach = int(numpy.ceil(radius))
    y, x = numpy.mgrid[-reach : reach + 1, -reach : reach + 1]
    disk = numpy.clip(radius - numpy.hypot(x, y), 0, 1)[..., None]
    wider = numpy.pad(light, ((reach, reach), (reach, reach), (0, 0)), "edge")
    return signal.fftconvolve(wider, disk / disk.sum(), "valid", (0, 1))


def out_of_focus(name, width, height, build, wall, lamps, air, sparks, fine=240):
    """A place's light, to be laid behind a figure. Fine: the rows that are traced; the fewer, the more is blurred."""
    model, rng, air = Model(), random(name), linear(air)
    build(model, steel(wall, panels(1.6), size=2, metal=0.3), lamp(lamps, 3), rng)
    for _ in range(sparks):
        model.add(
            lamp(lamps, 9), ball((rng.uniform(-8, 8), rng.uniform(-5, 5), rng.uniform(-9, -4)), rng.uniform(0.04, 0.09))
        )

    def distance(rays):
        return (
            air
            * (
                0.12
                + numpy.exp(-((rays[:, 0] + 0.06) ** 2 + (rays[:, 1] - 0.03) ** 2) * 22)
                * (0.8 + 0.3 * grain(*rays.T, 0.15, 2))
            )[:, None]
        )

    def mist(light, points, away, rays):
        return light + (distance(rays) - light) * ramp(away, 14, 55)[:, None]

    lights = [studio.Light((-0.6, 0.5, 0.3), "#B0C0E0", 0.25), studio.Light((0.2, 0.3, -1), lamps, 1.2)]
    sky = studio.dome((air, 0.5), (air, 0.3), (air, 0.1))
    lighting = studio.Lighting(
        lights, None, sky, 1.5, (((-4, -2, -5), lamps, 1.0, 4), ((5, -2, -8), lamps, 1.0, 4)), mist
    )
    camera = Camera((0, 0, 14), (0, 0, 0), 6.4, fine * width // height, fine)
    light = studio.expose(model, camera, lighting, 1, distance)[0][..., :3]
    light = blurred_by_lens(light, 4.6)
    y, x = numpy.mgrid[-1 : 1 : light.shape[0] * 1j, -1 : 1 : light.shape[1] * 1j]
    return finish.resized(
        light * (0.62 / (1 + (x * x + y * y) * 0.7))[..., None], width, height, finish.Image.Resampling.BICUBIC
    )
