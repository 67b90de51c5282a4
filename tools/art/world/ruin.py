"""What is left when a war is lost: a world that burns, and a banner lowered before its ruins."""

import numpy
from scipy import ndimage

from noise import ramp
from registry import random
from world import finish, globes, studio
from world.marcher import Camera
from world.materials import Material, bumps, cloth, grain, linear, mottled, steel, windows
from world.outdoors import Weather, land
from world.planets import world
from world.solids import Model, Solid, beyond, box, limb


def burning_worlds(size, *spreads, wide=1536):
    """The night side, with fires on each of these shares of its cities, their smoke, and a red rim. Wide: of its map."""
    colour, _, water = world("earth", wide)
    points, dry, texel = globes.map_points(wide), 1 - water, wide / 2048
    towns = globes.fractal("burning cities", points, 4, 7) + 0.5 * globes.fractal("burning lands", points, 2, 2)
    streets = ramp(numpy.abs(globes.fractal("burning streets", points, 4, 45)), 0.35, 0)
    clouded = 1 + 0.5 * globes.fractal("smoke", points, 4, 20)
    night = colour**2.2 * numpy.float32((0.07, 0.045, 0.05)) + dry[..., None] * 0.004

    y, x = ((numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1) / 0.9
    reach = numpy.hypot(x, y)
    depth = numpy.sqrt(numpy.maximum(1 - reach**2, 0))
    lands = dry[int(250 * texel) : int(560 * texel)].mean(0)
    longitude = numpy.argmax(ndimage.uniform_filter1d(lands, int(500 * texel), mode="wrap"))  # where most land is
    row = (0.5 + numpy.arcsin(y.clip(-1, 1)) / numpy.pi) * (wide / 2 - 1)
    places = row, numpy.arctan2(x, depth) / numpy.pi * wide / 2 + longitude
    alpha = ramp(reach, 1, 1 - 3 / size)
    rim = numpy.exp(-numpy.abs(reach - 1) * numpy.where(reach < 1, 22, 70)) * (0.15 + ramp(-x - y, -0.4, 1.4))

    for spread in spreads:
        fire = ramp(towns, 1.1 - spread, 2.1 - spread) ** 2 * (0.1 + streets) * ramp(dry, 0.6, 1)
        drifted = sum(numpy.roll(fire, (-step, 3 * step), (0, 1)) for step in range(2, int(22 * texel) + 1, 2))
        smoke = ramp(ndimage.gaussian_filter(drifted / texel, 3 * texel) * clouded, 0, 1.2)[..., None]
        glow = ndimage.gaussian_filter(fire, 9 * texel)[..., None] * linear("#FF4010")
        chart = (
            night * (1 - smoke)
            + smoke * linear("#4C3028")
            + fire[..., None] * linear("#FF7820") * 6 * (1 - 0.6 * smoke)
            + glow * 0.7
        )
        light = [ndimage.map_coordinates(chart[..., n], places, order=1, mode="grid-wrap") for n in range(3)]
        light = numpy.dstack(light) * alpha[..., None] + rim[..., None] * linear("#FF4018")
        yield finish.develop(numpy.dstack([light, alpha]), reach=size / 400)


def banner():
    """It hangs from a pole that leans far over, and gathers into folds."""

    def distance(x, y, z):
        drop = 1.0 + 0.62 * x - y
        along = (x - 0.8) * (1 + 0.16 * drop) + 0.1 * numpy.sin(drop * 2)
        fold = (0.11 * numpy.sin(along * 8 + drop * 1.5) + 0.04 * numpy.sin(along * 19 - drop * 2)) * numpy.clip(
            drop, 0.05, 1.2
        )
        hem = drop - 1.75 - 0.25 * grain(x, y * 0, z * 0, 0.25, 2) - 0.3 * along
        return numpy.maximum.reduce([numpy.abs(z - fold) - 0.02, numpy.abs(along) - 0.8, -drop, hem]) * 0.5

    white = cloth("#D8D4CC", mottled("#786C60", 0.7, 0.5))
    return (
        Model()
        .add(white, Solid(distance, (-0.3, -1.2, -0.3), (1.9, 2.2, 0.3)))
        .add(steel("#70747C"), limb((-3.6, -1.22, 0), (1.8, 2.13, 0), 0.04))
    )


def tower(rng, wall, wide, high):
    """Its top is torn off."""
    broken = beyond((0, high - 1, 0), (rng.normal(0, 0.7), -1, 0)).raised(
        lambda x, y, z: grain(numpy.floor(x * 3), numpy.floor(y * 2), z * 0, 1.5), 0.6
    )
    model = Model().add(wall, box((0, high / 2, 0), (wide, high / 2 + 1, wide)) & broken)
    return model.add(wall, limb((-wide, 0, 0), (-wide, high, 0), 0.05).row(3, wide))


def surrender_picture(width, height):
    rng, model = random("ruins"), Model().put(banner(), (-0.3, 1.0, 17), (0, -14, 0))
    wall = steel("#50545C", windows(0.5, "#FF6820", 0.2, 4, 1), size=1, metal=0.1)
    for _ in range(46):
        model.put(
            tower(rng, wall, rng.uniform(0.7, 1.6), rng.uniform(2, 10)),
            (rng.uniform(-30, 30), 0, rng.uniform(-45, -12)),
            (0, rng.uniform(0, 90), rng.normal(0, 4)),
        )
    rubble = Material("#484440", mottled("#282624", 0.5), bumps(0.1, 0.01), rough=0.9)
    model.add(rubble, land("ruins", 70, lambda x, z, rolling, crests: rolling * 0.4 + crests * 0.3 - 0.5))
    for _ in range(90):
        model.add(
            rubble,
            box((rng.normal(-1, 3), 0, rng.uniform(8, 19)), rng.uniform(0.06, 0.4, 3), 0.03, rng.uniform(0, 90, 3)),
        )
    weather = Weather("#242838", "#C06838", "#FFC090", (-0.8, 0.3, 0.25), 1.7, 85, 1.0)
    camera = Camera((0, 1.3, 24), (0, 2.0, 17), 4.6, width, height)
    return finish.develop(studio.expose(model, camera, weather.lighting(((0, 1, 16), 5), 0.5), 1, weather.sky)[0])
