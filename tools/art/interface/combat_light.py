"""The shapes of light that shots and blasts are painted with: white, for the game to tint. Cells of 256, four in a row,
in the order of `Light` in src/combat_fx/Canvas.h. What has a direction points to the right, a shield upward."""

import math

import numpy

from noise import ramp
from registry import job, random

SIZE, COLUMNS = 256, 4


def bell(distance, width):
    return numpy.exp(-((distance / width) ** 2))


def honeycomb(x, y):
    """1 on the seams between six-sided cells of width 1."""
    height = math.sqrt(3)
    nearest = [(abs((x + shift) % 1 - 0.5), abs((y + shift * height) % height - height / 2)) for shift in (0, 0.5)]
    inside = numpy.minimum(*(numpy.maximum(a, a / 2 + b * height / 2) for a, b in nearest))
    return ramp(inside, 0.36, 0.5)


def bubble(x, y, radius):
    """A ball of force that shows at its rim, and as a mesh where it is struck."""
    on_ball = numpy.minimum(radius / 0.93, 1)
    bend = numpy.arcsin(on_ball) / numpy.maximum(radius, 1e-3)
    struck = bell(numpy.hypot(x, y + 0.9), 0.85)
    mesh = honeycomb(x * bend * 4.5, y * bend * 4.5)
    skin = 0.04 + on_ball**9 * (0.3 + 0.7 * struck) + struck * (0.14 + 0.5 * mesh * struck)
    return skin * ramp(0.97 - radius, 0, 0.05)


def shock(x, y, radius):
    """A sharp front with ragged streaks behind it."""
    rng, turn = random("Shock"), numpy.arctan2(y, x)
    coarse, fine = (numpy.interp(turn, numpy.linspace(0, math.tau, n, False), rng.random(n), period=math.tau) for n in (17, 140))
    behind = 0.93 - radius
    wake = numpy.exp(-abs(behind) / (0.03 + 0.12 * coarse * fine))
    return numpy.where(behind < 0, bell(behind, 0.025), wake) * (0.45 + 0.55 * coarse)


def shapes():
    y, x = (numpy.mgrid[0:SIZE, 0:SIZE].astype(numpy.float32) + 0.5 - SIZE / 2) / (SIZE / 2 - 2)
    radius = numpy.hypot(x, y)
    rim, sides = ramp(1 - radius, 0, 0.3), ramp(1 - abs(y), 0, 0.3)
    ahead = numpy.clip((x + 1) / 2, 0, 1)
    rays = sum(
        strength * bell(across, 0.012 + 0.03 * (1 - radius) ** 4) * numpy.clip(1 - radius / reach, 0, 1) ** 2
        for across, reach, strength in ((y, 1, 1), (x, 0.6, 0.8), (x + y, 0.35, 0.5), (x - y, 0.35, 0.5))
    )
    return {
        "Stroke": 1 - abs(y),  # strokes that lie a half width apart add up to an even band
        "Haze": (0.55 * bell(y, 0.2) + 0.45 * bell(y, 0.55)) * sides * ramp(1 - abs(x), 0, 0.12),
        "Trail": bell(y, 0.15 + 0.35 * ahead) * sides * ahead**1.8 * ramp(1 - x, 0, 0.25),
        "Spot": ramp(1 - radius, 0, 0.75),
        "Glow": (0.6 * bell(radius, 0.2) + 0.4 * bell(radius, 0.55)) * rim,
        "Star": (bell(radius, 0.1) + 0.3 * bell(radius, 0.3) + rays) * ramp(1 - radius, 0, 0.05),
        "Hoop": bell(radius - 0.72, 0.17) * ramp(1 - radius, 0, 0.1),
        "Shock": shock(x, y, radius),
        "Bubble": bubble(x, y, radius),
    }


def combat_light(out):
    cells = list(shapes().values())
    sheet = numpy.ones((SIZE * math.ceil(len(cells) / COLUMNS), SIZE * COLUMNS, 4), numpy.float32)
    sheet[..., 3] = 0
    for index, alpha in enumerate(cells):
        top, left = index // COLUMNS * SIZE, index % COLUMNS * SIZE
        sheet[top : top + SIZE, left : left + SIZE, 3] = numpy.clip(alpha, 0, 1)
    out.save("misc/CombatLight.tga", sheet)


job(combat_light, need="must", cost=0.5)
