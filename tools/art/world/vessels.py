"""Great ships as films show them, in hard light; and a probe."""

import math

import numpy

from world import studio
from world.cruisers import ENGINES, EXHAUSTS, hull
from world.marcher import Camera
from world.materials import Material, lamp, panels, steel
from world.solids import Model, ball, below, box, limb, rod
from world.stage import glow, surface


def sailing(race, width, height, eye, aim, span, sun=(-0.55, 0.65, -0.1), fine=1.2, sunlight="#FFF0DC", fill=0.3):
    """A picture of it in hard light, and the places of its engines there."""
    camera = Camera(eye, aim, span, width, height)
    lights = [
        studio.Light(sun, sunlight, 3.4, 0.002),
        studio.Light((0.5, 0.15, -0.9), "#8CB0F0", 1.2),
        studio.Light((0.3, -0.5, 0.5), "#5080D0", 0.35 * fill),
    ]
    sky = studio.dome(("#304870", 0.5 * fill), ("#304870", 0.4 * fill), ("#203050", 0.4 * fill))
    lighting = studio.Lighting(lights, ((0, 0, 0), 6), sky, 0.5)
    picture = studio.photograph(hull(race), camera, lighting, fine, bloom=0.8)
    columns, rows, _ = camera.see(numpy.float32([(5.2, y, z) for y, z, _ in ENGINES]))
    return picture, list(zip(columns - width / 2, rows - height / 2))


class Vessel:
    """A still picture of a ship that flies over a stage, with engines that flicker."""

    def __init__(self, race, width, height, eye, aim, span, **light):
        picture, self.engines = sailing(race, width, height, eye, aim, span, **light)
        self.sprite, self.flame = surface(picture), glow(EXHAUSTS[race], 400)
        self.behind = eye[0] > 4  # only then are the engines seen

    def lay(self, stage, x, y, size=1.0, t=0.0, burn=1.0, alpha=1.0, mirrored=False):
        stage.pen.save()
        stage.pen.translate(x, y)
        if mirrored:
            stage.pen.scale(-1, 1)
        if self.behind:
            stage.lay(self.sprite, 0, 0, size, alpha=alpha)
        for index, (across, down) in enumerate(self.engines):
            flicker = 0.85 + 0.1 * math.sin(310 * t + 2 * index) + 0.05 * math.sin(733 * t)
            reach = (1.3 if index == 0 else 0.85) * (1 if self.behind else 0.6)
            stage.lay(
                self.flame, across * size, down * size, reach * size * flicker, alpha=burn * alpha * 0.8, light=True
            )
        if not self.behind:  # the hull hides them
            stage.lay(self.sprite, 0, 0, size, alpha=alpha)
        stage.pen.restore()


# From where they are seen: past the nose, the whole flank, from behind
AHEAD = {"eye": (-12, 4.2, 8), "aim": (-0.2, 0, 0), "span": 6}
FLANK = {"eye": (-4, 3.6, 15.5), "aim": (-0.25, 0.2, 0), "span": 5}
BEHIND = {"eye": (13, 2.4, 7), "aim": (0.2, 0, 0), "span": 7}


def probe(width, height):
    """A small craft that listens: a dish, a mast, two wings that catch the light."""
    foil, white = steel("#C89040", panels(0.3, 0.3), size=0.4, metal=0.8), steel("#C8CCD0", size=0.4, metal=0.2)
    cells = Material("#16264C", panels(0.28, 0.25), rough=0.2, metal=0.7)
    model = Model().add(foil, box((0, 0, 0), (0.62, 0.55, 0.62), 0.12)).add(white, rod((0, 0.5, 0), (0, 0.8, 0), 0.18))
    bowl = (ball((0, 1.35, 0), (1.25, 1.25, 1.25)).shell(0.03) & below(0.72)).at(0, 0.45, 0)
    dish = (
        Model()
        .add(white, bowl, limb((0, 0.6, 0), (0, 1.6, 0), 0.035))
        .add(lamp("#A0E0FF", 6), ball((0, 1.65, 0), 0.08))
    )
    model.put(dish, (0, 0.25, 0), (18, 0, 26))
    for side in (-1, 1):
        model.add(white, rod((side * 0.6, 0, 0), (side * 1.1, 0, 0), 0.05))
        model.add(cells, box((side * 2.15, 0, 0), (1.05, 0.03, 0.5)))
    model.add(white, limb((0, -0.5, 0), (0, -2.1, 0), 0.03)).add(lamp("#FF5030", 6), ball((0, -2.1, 0), 0.07))
    lighting = studio.house_lights("#8CC4FF", ((0, 0, 0), 4), 0.4, (-0.7, 0.5, 0.4), 2.8, 0.3)
    return studio.photograph(model, Camera((-3, 2.0, 13), (0, 0.2, 0), 5.4, width, height), lighting, 1.5)
