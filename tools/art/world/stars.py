"""Stars as the galaxy map and the panels of a system show them: white, because the code tints them."""

import numpy
from scipy import ndimage

import noise
from noise import ramp
from registry import job, random

SIZE = 512
RIM = 0.56  # radius of the star's surface, as a share of half the picture


def polar(size=SIZE):
    """Distance from the middle (1 at the picture's edge) and angle."""
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    return numpy.hypot(x, y), numpy.arctan2(y, x)


def white(alpha, light=1.0):
    colour = numpy.ones((*alpha.shape, 3), numpy.float32) * numpy.asarray(light, numpy.float32).reshape(
        (*numpy.shape(light), 1) if numpy.ndim(light) else ()
    )
    return numpy.dstack([colour, numpy.clip(alpha, 0, 1)])


def around(rng, angle, distance, turns, depth, roughness=1.8):
    """Noise that runs round the middle without a seam."""
    field = noise.cloud(rng, 512, 1024, roughness)
    places = (distance * depth % 1 * 512, (angle / (2 * numpy.pi) * turns % 1) * 1024)
    return ndimage.map_coordinates(field, places, order=1, mode="grid-wrap")


def disk(out):
    distance, _ = polar()
    light = (0.36 / numpy.maximum(distance, 0.01)) ** 1.7 * ramp(distance, 1, 0.3)
    out.save("planet/texture/Special/StarDisk.tga", white(1 - numpy.exp(-1.6 * light)))


def core(out):
    """The one picture that is never tinted. It lies over the others, and their grain shows through toward the rim."""
    distance, _ = polar()
    light = 3.2 * numpy.exp(-((distance / 0.30) ** 2)) + 0.30 * ramp(distance, RIM + 0.16, RIM - 0.2)
    out.save("planet/texture/Special/StarCore.tga", white(1 - numpy.exp(-light)))


def back_glow(out):
    distance, _ = polar()
    fall = numpy.clip(1 - distance, 0, 1)
    out.save("planet/texture/Special/StarBackMap.tga", white(0.85 * fall**1.7 + 0.25 * fall**5))


def flare(out):
    distance, angle = polar()
    rays = numpy.zeros_like(distance)
    for index in range(6):
        turn = angle - index * numpy.pi / 3 - 0.26
        along, aside = distance * numpy.cos(turn), distance * numpy.abs(numpy.sin(turn))
        length = 0.97 if index % 3 == 0 else 0.72
        fall = numpy.clip(1 - along / length, 0, 1) * (along > 0)
        rays += fall**1.6 * numpy.exp(-((aside / (0.006 + 0.020 * fall)) ** 2))
    glow = 0.95 * numpy.exp(-((distance / 0.13) ** 2)) + 0.42 * numpy.exp(-distance / 0.16) * ramp(distance, 1, 0.5)
    out.save("planet/texture/Special/StarFlare.tga", white(rays + glow))


def surface(out):
    """Boiling grains, drawn as they lie on a ball: larger in the middle, flat at the rim."""
    rng = random("star surface")
    distance, _ = polar()
    y, x = (numpy.mgrid[0:SIZE, 0:SIZE].astype(numpy.float32) + 0.5) / (SIZE / 2) - 1
    reach = numpy.clip(distance / RIM, 0, 0.999)
    bulge = numpy.arcsin(reach) / numpy.maximum(reach, 1e-3)
    places = [(axis / RIM * bulge * 0.22 + 0.5) * 1024 for axis in (y, x)]
    push = [noise.cloud(rng, 1024, 1024, 2.6) for _ in range(2)]
    large = noise.warp(noise.cloud(rng, 1024, 1024, 2.0), *push, 70)
    fine = noise.warp(noise.cloud(rng, 1024, 1024, 1.7, largest=0.06), *push, 40)
    cells = 1 - numpy.abs(2 * noise.warp(noise.cloud(rng, 1024, 1024, 2.4, largest=0.16), *push, 60) - 1)
    boiling = 0.45 * large + 0.15 * fine + 0.45 * cells**1.6
    boiling = ndimage.map_coordinates(boiling, places, order=1, mode="grid-wrap")
    alpha = (0.72 + 0.4 * ramp(boiling, 0.30, 0.88)) * ramp(distance, RIM + 0.004, RIM - 0.01)
    out.save("planet/texture/Special/StarMap.tga", white(alpha))


def flames(out):
    """The corona, and the hot middle: these are the layers that the code gives a star's lightest colours."""
    rng = random("star flames")
    distance, angle = polar()
    height = numpy.maximum(distance - RIM, 0)
    tongues = around(rng, angle + 0.5 * height, height * 0 + 0.3, 1, 1, 1.2)
    ragged = around(rng, angle + 1.3 * height, height, 3, 1.1, 1.5)
    reach = 0.05 + 0.20 * ramp(tongues, 0.45, 0.95)
    flame = numpy.exp(-height / reach * 1.7) * (0.35 + 0.9 * ramp(ragged, 0.25, 0.8))
    inside = ramp(distance, RIM - 0.14, RIM) ** 2
    corona = 0.5 * numpy.exp(-height / 0.13) + 0.3 * flame
    alpha = numpy.maximum(corona * inside * ramp(distance, 0.99, 0.75), ramp(distance, RIM * 1.1, RIM * 0.45))
    out.save("planet/texture/Special/StarMap2.tga", white(alpha))


for draw in (disk, core, back_glow, flare, surface, flames):
    job(draw, cost=1)


def black_hole_picture(size, turn, name="black hole"):
    """A dark disk, its thin ring of light, and matter that swirls in. The whole turns by `turn` (0 to 1) in its plane."""
    rng = random(name)
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    x, y = x * numpy.cos(0.3) + y * numpy.sin(0.3), y * numpy.cos(0.3) - x * numpy.sin(0.3)
    flat = 0.42
    distance, angle = numpy.hypot(x, y / flat), numpy.arctan2(y / flat, x)
    round_distance = numpy.hypot(x, y)
    wind = angle - 2.2 * numpy.log(numpy.maximum(distance, 0.05)) - 2 * numpy.pi * turn
    arms = around(rng, wind, distance, 2, 0.35, 1.9)
    grain = around(rng, wind * 1.0, distance, 2, 2.6, 1.4)
    disk = (
        ramp(distance, 0.95, 0.45)
        * ramp(distance, 0.27, 0.36)
        * (0.12 + 1.0 * ramp(arms, 0.35, 0.85))
        * (0.55 + 0.6 * grain)
    )
    disk *= 1 + 0.5 * numpy.cos(angle - 2.9)  # the side that comes nearer is brighter
    hole = ramp(round_distance, 0.275, 0.262)
    ring = numpy.exp(-(((round_distance - 0.285) / 0.012) ** 2)) + 0.35 * numpy.exp(
        -numpy.abs(round_distance - 0.285) / 0.05
    ) * (1 - hole)
    front = y > 0
    shadow = hole * numpy.where(front & (distance > 0.27), 1 - numpy.clip(disk * 1.6, 0, 1), 1)
    light = numpy.clip(disk * (1 - shadow) + ring, 0, 1.6)
    hot = ramp(light, 0.25, 1.1)[..., None]
    violet, pale = numpy.array((0.50, 0.30, 1.0)), numpy.array((1.0, 0.96, 1.0))
    colour = (violet * (1 - hot) + pale * hot) * (1 - shadow[..., None] * (light < 0.1)[..., None])
    alpha = numpy.clip(numpy.maximum(light * 1.25, shadow), 0, 1) * ramp(round_distance, 0.99, 0.9)
    colour = colour * numpy.where(shadow > 0.5, numpy.clip(light, 0, 1), 1)[..., None]
    return numpy.dstack([numpy.clip(colour, 0, 1), alpha]).astype(numpy.float32)


def black_hole_on_map(out):
    out.save("planet/texture/Special/Blackhole.dds", black_hole_picture(SIZE, 0))


def black_hole(out, frame):
    out.save(
        f"Stars/bHole/bHole{frame:04}.tga", black_hole_picture(SIZE, frame / 32 / 2)
    )  # two arms: half a turn repeats


def neutron_star(out, frame):
    rng = random("neutron star")
    size = SIZE
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    distance = numpy.hypot(x, y)
    turn = 2 * numpy.pi * frame / 32
    tip = numpy.array((0.92 * numpy.cos(turn), -0.78 + 0.12 * numpy.sin(turn)))  # the beams sweep over a cone
    length = numpy.hypot(*tip)
    along, aside = (x * tip[0] + y * tip[1]) / length, (x * tip[1] - y * tip[0]) / length
    spread = 0.012 + 0.085 * numpy.abs(along)
    depth = 0.8 + 0.35 * numpy.sin(turn) * numpy.sign(along)
    beam = numpy.exp(-((aside / spread) ** 2)) * numpy.clip(1 - numpy.abs(along) / 0.98, 0, 1) ** 1.3 * depth
    haze = noise.cloud(rng, size, size, 2.2)
    core = numpy.exp(-((distance / 0.075) ** 4)) * 1.5 + 0.8 * numpy.exp(-distance / 0.085)
    shell = 0.10 * ramp(haze, 0.4, 0.9) * ramp(distance, 0.85, 0.2)
    light = (core + 0.85 * beam + shell) * ramp(distance, 0.99, 0.9)
    hot = ramp(light, 0.3, 1.0)[..., None]
    colour = numpy.array((0.36, 0.62, 1.0)) * (1 - hot) + numpy.array((0.95, 0.98, 1.0)) * hot
    out.save(f"Stars/nstar/nstar{frame:04}.tga", numpy.dstack([colour, numpy.clip(light, 0, 1)]))


job(black_hole_on_map, need="should", cost=0.6)
for frame in range(32):
    job(black_hole, frame, need="should", cost=0.6)
    job(neutron_star, frame, need="should", cost=0.6)
