"""Great ships as films show them, in hard light; and a probe."""

import math

import cairo
import numpy

import look
from noise import mix, ramp
from world import studio
from world.cruisers import ENGINES, EXHAUSTS, hull
from world.marcher import Camera
from world.materials import Material, lamp, panels, steel
from world.solids import Model, ball, below, box, limb, rod, rotation
from world.stage import glow, surface

JET = 4  # what trails from the engines is so soft that it is drawn so much smaller


def sailing(race, width, height, eye, aim, room, sun=(-0.55, 0.65, -0.1), fine=1.2, sunlight="#FFF0DC", fill=0.3):
    """A picture of it in hard light, and there the places of its engines, their radii, and where their light ends."""
    camera = Camera(eye, aim, max(room[1], room[0] * height / width), width, height)
    lights = [
        studio.Light(sun, sunlight, 3.4, 0.002),
        studio.Light((0.5, 0.15, -0.9), "#8CB0F0", 1.2),
        studio.Light((0.3, -0.5, 0.5), "#5080D0", 0.35 * fill),
    ]
    sky = studio.dome(("#304870", 0.5 * fill), ("#304870", 0.4 * fill), ("#203050", 0.4 * fill))
    lighting = studio.Lighting(lights, ((0, 0, 0), 6), sky, 0.5)
    picture = studio.photograph(hull(race), camera, lighting, fine, bloom=0.8)
    engines = []
    for y, z, radius in ENGINES:
        columns, rows, depths = camera.see(numpy.float32([(5.1, y, z), (5.1 + 9 * radius, y, z)]))
        (x, end), (down, low) = columns - width / 2, rows - height / 2
        engines.append((x, down, radius / (depths[0] * camera.pixel), end, low))
    return picture, engines


def jets(engines, colour, width, height):
    """Light that trails from the engines, on a picture so wide and high."""
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32) + 0.5
    light, core = numpy.zeros((2, height, width), numpy.float32)
    for engine in engines:
        across, down, radius, end, low = numpy.divide(engine, JET)
        ahead, aside, reach = end - across, low - down, math.hypot(end - across, low - down)
        u, v = x - width / 2 - across, y - height / 2 - down
        along, off = (u * ahead + v * aside) / reach**2, (u * aside - v * ahead) / reach
        part = ramp(along, -0.03, 0.03) * numpy.clip(1 - along, 0, 1)
        wide = radius * (1.25 - 0.7 * along.clip(0, 1))
        light = numpy.maximum(light, part * numpy.exp(-((off / wide) ** 2)))
        core = numpy.maximum(core, part * numpy.exp(-((off / wide * 1.4) ** 2)))
    return surface(numpy.dstack([mix(look.rgb(colour) * numpy.ones((height, width, 1)), numpy.ones(3), core), light]))


def turned(eye, aim, bank, yaw):
    """What makes of a ship's picture, as well as it goes, one of the ship when it has turned a little."""
    camera, reach = Camera(eye, aim, 1, 1, 1), (5, 1, 4)
    seen = numpy.array((camera.right, -camera.up))
    (xx, xy), (yx, yy) = (seen @ rotation(bank, yaw) * reach) @ numpy.linalg.pinv(seen * reach)
    return cairo.Matrix(xx, yx, xy, yy)


class Vessel:
    """A still picture of a ship that flies over a stage in a slow curve, with engines that flicker."""

    def __init__(self, race, width, height, eye, aim, room, **light):
        picture, self.engines = sailing(race, width, height, eye, aim, room, **light)
        self.view = eye, aim
        self.sprite, self.behind = surface(picture), eye[0] > 4  # only from behind does one look into the engines
        if self.behind:
            self.flame = glow(EXHAUSTS[race], 400)
        else:
            self.flame = jets(self.engines, EXHAUSTS[race], int(width * 1.8 / JET), int(height * 1.4 / JET))

    def lay(self, stage, x, y, size=1.0, t=0.0, burn=1.0, alpha=1.0, mirrored=False, curve=12):
        """Curve: how many degrees it turns to each side while t runs from one whole number to the next."""
        stage.pen.save()
        stage.pen.translate(x, y)
        if mirrored:
            stage.pen.scale(-1, 1)
        stage.pen.transform(turned(*self.view, curve * math.sin(math.pi * t) ** 2, curve * (2 * (t % 1) - 1)))
        if not self.behind:  # the hull hides their beginning
            stage.lay(self.flame, 0, 0, size * JET, alpha=alpha * (0.85 + 0.15 * math.sin(310 * t)), light=True)
        stage.lay(self.sprite, 0, 0, size, alpha=alpha)
        for index, (across, down, *_) in enumerate(self.engines if self.behind else ()):
            flicker = 0.85 + 0.1 * math.sin(310 * t + 2 * index) + 0.05 * math.sin(733 * t)
            reach = size * flicker * (1.3 if index == 0 else 0.85)
            stage.lay(self.flame, across * size, down * size, reach, alpha=burn * alpha * 0.8, light=True)
        stage.pen.restore()


# From where they are seen, high enough to show their outlines, and how much room they need: past the nose, the whole
# flank, from behind
AHEAD = {"eye": (-11, 6.6, 8.5), "aim": (0, -0.35, 0), "room": (12, 7)}
FLANK = {"eye": (-4, 7.6, 14.5), "aim": (0.1, -0.45, 0), "room": (11.8, 6.6)}
BEHIND = {"eye": (12, 5, 7.5), "aim": (0, -0.7, 0), "room": (12, 6)}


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
