"""Pictures that the news show: what befell a world."""

import math

import numpy

import files
import noise
from registry import job, random
from world.films import HEIGHT, Stage, defeat, glow, planet, ship, space, surface
from world.orbitals import orbital
from world.ruin import surrender_picture
from world.ships import model


def destruction(stage):
    defeat()(stage, 0.6)


def surrender(stage):
    """A lowered banner before ruins, over which the victor's fleet waits."""
    stage.lay(surface(surrender_picture(1440, HEIGHT)), 960, 540)
    for kind, x, y, size in ((3, 560, 190, 0.8), (2, 930, 95, 0.36), (2, 1500, 170, 0.5)):
        stage.lay(ship(7, kind, 0, 200, 520, -10), x, y, size, alpha=0.85)


def accident(stage):
    """A scaffold in orbit, torn in two."""
    stage.lay(space("accident", "#1E4FA8", "#2E8C9C"), 960, 540)
    stage.lay(planet("terran", 1000), 1550, 1100, 1.1)
    yard = surface(orbital(model(4, 1, 0, "Shipyard(0.3)"), 900, 25, sun=1.25))
    for side, x, turn in ((0, 760, -0.22), (1, 1180, 0.30)):
        stage.pen.save()
        stage.pen.translate(x, 500 + 60 * side)
        stage.pen.rotate(turn)
        stage.pen.rectangle(-470 if side == 0 else 10, -600, 460, 1200)
        stage.pen.clip()
        stage.lay(yard, 0, 0)
        stage.pen.restore()
    rng, spark, fire = random("sparks"), glow("#FFC860", 120), glow("#FF7A20", 500)
    stage.lay(fire, 960, 520, 1.1, alpha=0.9, light=True)
    for _ in range(90):
        angle, reach = rng.uniform(0, 2 * math.pi), 420 * rng.random() ** 0.7
        stage.lay(
            spark,
            960 + reach * math.cos(angle),
            520 + reach * math.sin(angle) * 0.8,
            rng.uniform(0.08, 0.4),
            light=True,
        )


def poison(stage):
    stage.lay(space("poison", "#5A7A1E", "#1E4FA8"), 960, 540)
    stage.lay(glow("#C8E850", 1400, 3), 960, 560, 1.15, alpha=0.6, light=True)
    stage.lay(planet("toxic", 1000), 960, 560, 0.92)


PICTURES = {
    "defeat_reports/Destruction": destruction,
    "defeat_reports/Surrender": surrender,
    "other_reports/constructionAccident": accident,
    "other_reports/toxicPlanet": poison,
}


def report(out, name):
    stage = Stage()
    stage.clear()
    PICTURES[name](stage)
    picture = stage.pixels()[:, 240:1680] / numpy.float32(255)  # the middle, four to three
    out.save(f"misc/{name}.png", files.shrink(noise.opaque(picture), 512, 384))


for name in PICTURES:
    job(report, name, need="should", cost=12)
