"""The ground on which two armies meet, seen from above at night: craters, a trench, tracks of tanks, a burning town. The moon
stands low at its side, so it is right upside down, too. Along the lower edge runs the front."""

import itertools

import numpy

import noise
from noise import ramp
from registry import random
from world import finish
from world.materials import linear

ASLANT = 0.66  # how much lower the ground looks than it is wide
MOON = 0.34  # the steepness of its rays
LETTERS = 0.2  # the ground stays darker than this, as pale letters stand on it
TRACKS = ((0.13, 90, 0.2), (0.49, 130, 2), (0.74, 80, 4.2))  # where each begins, and how it winds
# Place and size. No letters stand where they burn
FIRES = (
    (502, 206, 14), (822, 318, 14), (982, 108, 13), (1142, 212, 22), (1302, 108, 12), (1462, 206, 24), (1608, 104, 17),
)
BLASTS = ((90, -4, 0.6), (360, 3, 0.7), (600, -3, 1.1), (905, 4, 0.7), (1110, 3, 0.9), (1290, -4, 1.6), (1530, 0, 1.1))


def around(field, x, y, reach):
    """The part of the field near a place, with each point's way from there."""
    top, left = max(int(y - reach), 0), max(int(x - reach), 0)
    part = field[top : int(y + reach), left : int(x + reach)]
    down, across = numpy.mgrid[top : top + part.shape[0], left : left + part.shape[1]].astype(numpy.float32)
    return part, across - x, down - y


def crater(land, ragged, x, y, size):
    part, across, down = around(land, x, y, 2 * size)
    away = numpy.hypot(across, down) / size + 0.3 * (around(ragged, x, y, 2 * size)[0] - 0.5)
    part -= 0.32 * size * ramp(away, 1.2, 0.8) * (1 - 0.6 * away**2)
    part += 0.12 * size * numpy.exp(-(((away - 1.15) / 0.22) ** 2))


def house(land, ragged, x, y, long, wide):
    """What is left of one."""
    part, across, down = around(land, x, y, 0.5 * (long + wide))
    inside = numpy.minimum(long / 2 - numpy.abs(across), wide / 2 - numpy.abs(down))
    roof = 10 * ramp(around(ragged, x, y, 0.5 * (long + wide))[0], 0.3, 0.5)
    part += (part.mean() - part + roof + 4 * ramp(inside, 6, 4)) * ramp(inside, -1, 1)


def trench(land, line, wide, deep):
    """Line: how far each point is from its middle."""
    line = numpy.abs(line) / wide
    land -= deep * ramp(line, 1, 0.5)
    land += 0.45 * deep * numpy.exp(-(((line - 1.6) / 0.45) ** 2))


def relief(rng, height, width):
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    ragged = noise.cloud(rng, height, width, 2.4, 0.2)
    land = 34 * noise.cloud(rng, height, width, 5, 0.6) + 4 * ragged
    corners = 30 * ramp(numpy.abs((x / 115 + 0.6) % 2 - 1), 0.3, 0.7)
    trench(land, y - 0.385 * height - corners + 12 * numpy.sin(x / 300), 13, 11)
    for place, bend, turn in TRACKS:
        path = x - width * place - bend * numpy.sin(y / 330 + turn) - 0.5 * (y - height / 2)
        land -= (4 + 2.5 * numpy.sin(y / 2.8)) * ramp(numpy.abs(numpy.abs(path) - 30), 15, 11)
    for left, top in itertools.product(range(1130, 1600, 112), range(40, 520, 98)):
        at = left + rng.normal(0, 9), top + rng.normal(0, 6)
        house(land, ragged, *at, rng.uniform(48, 84), rng.uniform(42, 70))
    for _ in range(46):
        crater(land, ragged, rng.uniform(0, width), rng.uniform(0, height), 14 + 56 * rng.random() ** 3)
    return land


def moonlight(land):
    """From the left, with long shadows."""
    rays = land + MOON * numpy.arange(land.shape[1], dtype=numpy.float32)
    in_sight = ramp(numpy.maximum.accumulate(rays, axis=1) - rays, 2.5, 0)
    down, across = numpy.gradient(land)
    return in_sight * numpy.maximum(across + MOON, 0) / numpy.sqrt(1 + across**2 + down**2)


def burning(heat):
    """The light of flames: dark red, orange, nearly white."""
    return linear("#FF3C08") * 0.7 * heat + linear("#FF9A30") * 1.6 * heat**3 + linear("#FFF0C0") * 2 * heat**7


def fires(rng, height, width):
    """For each point its heat, its smoke, and how much light comes from all fires and from the front."""
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    tongues, rolls = noise.cloud(rng, height, width, 1.8, 0.08), noise.cloud(rng, height, width, 2.4, 0.2)
    heat, smoke, glow = 0 * x, 0 * x, 5 * numpy.exp((y - height) / 120)
    for left, top, size in FIRES:
        across, down = (x - left) / size, (y - top / ASLANT) / size
        away = numpy.hypot(across, down)
        heat = numpy.maximum(heat, ramp(tongues - 0.35 * away, 0, 0.7))
        glow += 2.4 / (1 + 0.15 * away**2) ** 1.5
        drift = numpy.maximum(across, 0)
        smoke += ramp(across, -0.5, 2) * numpy.exp(-((down / (0.8 + 0.25 * drift)) ** 2) - drift / 11)
    return heat[..., None], ramp(smoke * (0.3 + 2 * rolls), 0.05, 1)[..., None], glow[..., None]


def battlefield(width, height):
    rng = random("front")
    deep = round(height / ASLANT)
    land = relief(rng, deep, width)
    above = (land - noise.blur(land, 18))[..., None]  # the ground around it
    soil = linear("#7C8080") * (0.5 + noise.cloud(rng, deep, width, 2.6, 0.5)[..., None]) * (1 + ramp(above, 2, 8))
    heat, smoke, glow = fires(rng, deep, width)
    firelight = linear("#FF7028") * 0.42 * glow
    light = linear("#E8F0F8") * 0.44 * moonlight(land)[..., None]
    light = soil * (light + (linear("#90A8D0") * 0.08 + firelight) * ramp(above, -22, 10))
    light += (linear("#505258") * (0.1 + 0.7 * firelight) - light) * 0.85 * smoke
    light *= LETTERS / (LETTERS + finish.strongest(light))
    return finish.graded(finish.resized(light + burning(heat), width, height))


def firing_line(width, height, middle):
    """Flames, blasts and sparks along a row, as light that lies on what is there."""
    rng = random("firing line")
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    rolls, push = noise.cloud(rng, height, width, 2.6, 0.3), noise.cloud(rng, height, width, 3, 0.6)
    heat = 0.6 * numpy.exp(-(((y - middle + 24 * (push - 0.5)) / 14) ** 2))
    for across, down, size in BLASTS:
        heat += 0.8 * numpy.exp(-(((x - across) / 46) ** 2 + ((y - middle - down) / 27) ** 2) / size**2)
    sparks = noise.stars(rng, height, width, 2600, 3, rays=False)
    sparks *= numpy.clip(noise.blur(heat, 12) - 0.15, 0, 0.5)[..., None]
    flames = ramp(heat * (0.1 + 1.5 * noise.warp(rolls, push, push[::-1], 24)), 0.2, 1.6)[..., None]
    return finish.develop(numpy.dstack([burning(flames) + linear("#FF9040") * 2 * sparks, 0 * x]), 1.2, 5)
