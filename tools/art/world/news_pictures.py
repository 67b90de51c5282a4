"""Pictures that the news show: what befell a world."""

import math

import numpy

import files
import noise
from registry import job, random
from world.orbitals import orbital
from world.ruin import burning_worlds, surrender_picture
from world.ships import model
from world.stage import Stage, glow, planet, space, surface


def lay(stage, sprite, x, y, wide, **how):
    """However fine the sprite is."""
    stage.lay(sprite, x, y, wide / sprite.get_width(), **how)


# Each is seen in the middle of a stage, at a quarter of its size. Fine: 1, or less for a rough picture.


def destruction(stage, fine):
    """The night side of a world, as the fires spread."""
    lay(stage, space("defeat", "#7A2A1C", "#3A1E5C", size=0.4 * fine), 960, 540, 2160)
    stage.shade(0.45)
    (fires,) = burning_worlds(int(800 * fine), 0.9, wide=int(1280 * fine))
    lay(stage, surface(fires), 960, 640, 1400)


def surrender(stage, fine):
    """A lowered banner before ruins. Nobody's ships: any people may win."""
    lay(stage, surface(surrender_picture(int(960 * fine), int(720 * fine))), 960, 540, 1440)


def accident(stage, fine):
    """A scaffold in orbit, torn in two."""
    lay(stage, space("accident", "#1E4FA8", "#2E8C9C", size=0.4 * fine), 960, 540, 2160)
    lay(stage, planet("terran", int(600 * fine)), 1550, 1100, 1100)
    yard = surface(orbital(model(4, 1, 0, "Shipyard(0.3)"), int(500 * fine), 25, sun=1.25))
    for side, x, turn in ((0, 760, -0.22), (1, 1180, 0.30)):
        stage.pen.save()
        stage.pen.translate(x, 500 + 60 * side)
        stage.pen.rotate(turn)
        stage.pen.rectangle(-470 if side == 0 else 10, -600, 460, 1200)
        stage.pen.clip()
        lay(stage, yard, 0, 0, 900)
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


def poison(stage, fine):
    """A world that nobody can live on any more."""
    lay(stage, space("poison", "#5A7A1E", "#1E4FA8", size=0.4 * fine), 960, 540, 2160)
    stage.lay(glow("#C8E850", 700, 3), 960, 560, 2.3, alpha=0.6, light=True)
    lay(stage, planet("toxic", int(600 * fine)), 960, 560, 920)


PICTURES = {
    "defeat_reports/Destruction": destruction,
    "defeat_reports/Surrender": surrender,
    "other_reports/constructionAccident": accident,
    "other_reports/toxicPlanet": poison,
}


def report(out, name):
    stage = Stage()
    stage.clear()
    PICTURES[name](stage, 0.5 if out.draft else 1)
    picture = numpy.asarray(stage.picture().crop((240, 0, 1680, 1080))) / numpy.float32(255)  # four to three
    out.save(f"misc/{name}.png", files.shrink(noise.opaque(picture), 512, 384))


for name in PICTURES:
    job(report, name, need="should", cost=5)
