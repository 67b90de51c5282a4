"""The field on which two armies meet: a burning city at dusk, mirrored in the wet plain before it. It is the same upside
down, and dark where letters stand on it."""

import numpy

import noise
from noise import ramp
from registry import random
from world import finish, studio
from world.marcher import Camera
from world.materials import grain, linear, steel, windows
from world.outdoors import Weather
from world.ruin import tower
from world.solids import Model

DUSK = Weather("#0C1424", "#7C8CA8", "#FFB078", (0.62, 0.02, -1), 1.5, 110, 0.9, band=7)
# Where the fires are, and how far each shines; half the picture's height is 1
FIRES = ((-2.8, 0.5), (-1.2, 0.8), (0.0, 0.5), (0.95, 1.0), (2.5, 0.7), (3.5, 0.5))


def city():
    rng, model = random("front"), Model()
    wall = steel("#50545C", windows(0.35, "#FF9848", 0.16, 4, 1), size=1, metal=0.1)
    for _ in range(110):
        x, z = rng.uniform(-40, 40), rng.uniform(-50, -14)
        high = rng.uniform(0.6, 2.0) + 4.5 * rng.random() ** 2
        model.put(tower(rng, wall, rng.uniform(0.4, 1.1), high), (x, 0, z), (0, rng.uniform(0, 90), rng.normal(0, 3)))
    return model


def glare(x, y):
    """The light of the fires, on whatever is there."""
    return sum(size * numpy.exp(-numpy.hypot(x - place, 2.2 * y) / (0.34 * size)) for place, size in FIRES)


def near_by(x, y):
    """What hides the city far from the horizon: smoke overhead, or churned ground. How thick it is, and its light."""
    far = 1 / (y + 0.1)
    rolls, behind = (
        grain(*map(numpy.ravel, (x * far, 0 * y, far - back)), 1.1, 5).reshape(y.shape) for back in (0, 0.25)
    )
    thick = ramp(y + 0.4 * rolls, 0.4, 0.8)
    shine = ramp(rolls - behind, -0.1, 0.7)
    return thick, linear("#141A24") * (0.5 + shine) + linear("#FF9050") * (0.35 * glare(x, 0.6 * y) * (0.2 + shine))


def battlefield(width, height, most, rough=False):
    """Most: the strongest light that letters bear, for each texel."""
    share = 0.3 if rough else 1
    wide, high = round(width * share), round(height * share / 2)
    camera = Camera((0, 0, 24), (0, 0, -10), 11, wide, 2 * high)
    light = studio.expose(city(), camera, DUSK.lighting(((0, 3, -25), 40), 0.8), 1, DUSK.sky)[0][:high, :, :3]
    y, x = numpy.mgrid[high:0:-1, -wide / 2 : wide / 2].astype(numpy.float32)[..., None] / high  # from its middle
    light += linear("#FF7830") * 1.5 * glare(x, y)
    thick, smoke = near_by(x, y)
    light += (smoke - light) * thick
    light *= 1 - 0.8 * numpy.exp(-((y / 0.025) ** 2))  # the shore
    light = finish.resized(numpy.vstack([light, light[::-1]]), width, height)
    light *= most / (most + 0.75)
    light *= most / (most + finish.strongest(light))
    return noise.opaque(finish.graded(light))
