"""The universe behind the interface: nebulae, dust, fields of stars."""

import numpy

import look
import noise
from noise import mix, ramp
from registry import job, random


def deep_space(name, hues, strength, star_count, height=1200, width=1920, calm=0.55, dark=0.72):
    """Layers of warped clouds in neighbouring hues, darkest in the middle, where the interface stands (`calm`), with dark
    dust before them."""
    rng = random(name)
    push_x, push_y = (noise.cloud(rng, height, width, 2.6) for _ in range(2))
    colour = numpy.zeros((height, width, 3), numpy.float32) + look.rgb("#03050B")
    y, x = numpy.mgrid[-1:1:height * 1j, -1:1:width * 1j].astype(numpy.float32)
    rim = 1 - calm * numpy.exp(-(x * x / 0.5 + y * y / 0.42))
    for index, hue in enumerate(hues):
        body = noise.warp(noise.cloud(rng, height, width, 2.3), push_x, push_y, 190 - 40 * index)
        threads = 1 - numpy.abs(noise.warp(noise.cloud(rng, height, width, 2.0), push_y, push_x, 120) * 2 - 1)
        light = ramp(body, 0.38, 1.0) * (0.45 + 0.85 * threads ** 3)
        colour += light[..., None] * look.rgb(hue) * strength * rim[..., None]
    dust = noise.warp(noise.cloud(rng, height, width, 1.9), push_x, push_y, 150)
    colour *= 1 - dark * ramp(dust, 0.52, 0.86)[..., None]
    veil = 1 - 0.6 * ramp(dust, 0.5, 0.8)
    colour += noise.stars(rng, height, width, star_count, 0.9) * (veil * (0.55 + 0.45 * rim))[..., None]
    colour += (rng.random((height, width, 1), numpy.float32) - 0.5) / 200  # against bands in the dark
    return colour


def nebula(out):
    """The ground of nearly all screens."""
    out.save("screens/NebulaeBkg.tga", noise.opaque(deep_space("NebulaeBkg", ("#24468F", "#4A2F8C", "#1F5F8F"), 0.44, 5200)))


def galaxy_ground(out):
    """Near black, with a faint band of dust across it."""
    height, width = 1200, 1920
    rng = random("galaxybg")
    y, x = numpy.mgrid[-1:1:height * 1j, -1:1:width * 1j].astype(numpy.float32)
    band = numpy.exp(-((y + 0.32 * x) / 0.42) ** 2)
    push_x, push_y = (noise.cloud(rng, height, width, 2.6) for _ in range(2))
    dust = noise.warp(noise.cloud(rng, height, width, 2.0), push_x, push_y, 160)
    colour = mix(look.rgb("#03060D"), look.rgb("#142341"), band * ramp(dust, 0.25, 0.95) * 0.85)
    colour = colour + look.rgb("#2B2350") * (band * ramp(noise.cloud(rng, height, width, 2.4), 0.5, 1) * 0.35)[..., None]
    colour += noise.stars(rng, height, width, 3800, 0.5, rays=False) * (0.35 + 0.65 * band)[..., None]
    colour += (rng.random((height, width, 1), numpy.float32) - 0.5) / 200
    out.save("screens/galaxyMap/galaxybg.tga", noise.opaque(colour))


def star_field(out):
    """Tiles on all sides."""
    rng = random("StarField")
    colour = noise.stars(rng, 512, 512, 420, 0.6, rays=False) + look.rgb("#010207")
    out.save("screens/StarField.dds", noise.opaque(colour))


job(nebula, cost=6)
job(galaxy_ground, cost=4)
job(star_field, cost=0.5)
