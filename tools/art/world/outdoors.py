"""Sky, sun and haze for what stands on a world."""

from dataclasses import dataclass

import numpy
from scipy import ndimage

import noise
from noise import ramp
from registry import random
from world import studio
from world.marcher import unit
from world.materials import grain, linear, lot
from world.solids import Solid


@dataclass
class Weather:
    zenith: str
    horizon: str
    sunlight: str
    sun: tuple  # where it stands
    strength: float = 2.0
    sight: float = 90.0  # the distance at which haze hides two thirds
    clouds: float = 0.5
    stars: float = 0.0
    moon: tuple = None  # where it stands, its radius, its colour
    band: float = 9.0  # the higher, the narrower the horizon's colour

    def air(self, rays):
        """The clear sky, brighter toward the sun."""
        near = numpy.maximum(rays @ unit(self.sun), 0)[:, None]
        low = numpy.exp(-numpy.abs(rays[:, 1:2]) * self.band)
        return (
            linear(self.zenith) * (1 - low)
            + linear(self.horizon) * low
            + linear(self.sunlight) * (near**8 * 0.3 + near**120 * 0.7)
        )

    def sky(self, rays):
        light, (x, y, z) = self.air(rays), rays.T
        light += linear(self.sunlight) * (ramp(rays @ unit(self.sun), 0.9996, 0.9998) * 8)[:, None]
        stars = self.stars * ramp(lot(x * 1300, y * 1300), 0.998, 1) ** 3 * ramp(y, 0.03, 0.25)
        if self.moon:
            toward, radius, colour = self.moon
            off = (rays - unit(toward)) / radius
            depth = numpy.sqrt(numpy.maximum(1 - (off * off).sum(1), 0))
            day = ramp(
                (off - unit(toward) * depth[:, None]) @ unit(numpy.add(unit(self.sun), (0, 0.2, 0.7))), -0.1, 0.7
            )
            light += (
                linear(colour)
                * (ramp(depth, 0, 0.15) * day * (0.75 + 0.22 * grain(*off.T, (1.1, 0.45, 1), 4)))[:, None]
            )
            stars *= depth == 0
        light += stars[:, None]
        layer = 1 / (numpy.maximum(y, 0) + 0.09)
        cover = grain(x * layer, y * 0, z * layer, 1.9, 5)
        shade = ramp(grain(x * layer + 0.15 * self.sun[0], y * 0, z * layer - 0.15, 1.9, 4) - cover, -0.3, 0.3)[:, None]
        cloud = (linear(self.horizon) * 0.6 + linear(self.sunlight) * 0.2) * (1 - shade) + (
            linear(self.zenith) * 0.7 + linear(self.horizon) * 0.12
        ) * shade
        return (
            light
            + (cloud - light) * (ramp(cover, 0.75 - self.clouds, 1.5 - self.clouds) * ramp(y, 0, 0.06) * 0.9)[:, None]
        )

    def mist(self, light, points, away, rays):
        thick = away / self.sight * (0.55 + 0.6 * numpy.exp(-numpy.maximum(points[:, 1], 0) / 2))
        return light + (self.air(rays) * 0.8 - light) * (1 - numpy.exp(-(thick**1.5)))[:, None]

    def lighting(self, stage, nook, lamps=()):
        lights = [
            studio.Light(self.sun, self.sunlight, self.strength, 0.004),
            studio.Light((-numpy.sign(self.sun[0]) * 0.6, 0.5, 0.7), linear(self.zenith) ** 0.5, 0.4),
        ]
        sky = studio.dome((linear(self.zenith) + 0.04, 1.3), (self.horizon, 0.45), (self.zenith, 0.3))
        return studio.Lighting(lights, stage, sky, nook, lamps, self.mist)


def land(name, reach, shape):
    """Ground from -reach to reach. shape(x, z, rolling, crests) answers its heights from two kinds of noise, each 0 to 1."""
    rng, size = random(name), 768
    z, x = numpy.mgrid[-reach : reach : size * 1j, -reach : reach : size * 1j].astype(numpy.float32)
    crests = 1 - numpy.abs(2 * noise.cloud(rng, size, size, 2.5, 0.25) - 1)
    heights = ndimage.gaussian_filter(shape(x, z, noise.cloud(rng, size, size, 2.3, 0.3), crests), 1.2).astype(
        numpy.float32
    )
    step = 2 * reach / (size - 1)

    def distance(x, y, z):
        return (
            y - ndimage.map_coordinates(heights, ((z + reach) / step, (x + reach) / step), order=1, mode="nearest")
        ) * 0.6

    return Solid(distance, (-reach, heights.min() - 1, -reach), (reach, heights.max(), reach))
