"""Settlers come to a new world: their ship sets down in the evening, and at night its huts stand round it, lit."""

import math

import cairo
import numpy
from scipy import ndimage

import noise
from noise import ramp
from registry import random
from world import finish, studio
from world.marcher import Camera
from world.materials import Material, bumps, creases, grain, lamp, linear, mottled, panels, shining
from world.outdoors import Weather, land
from world.settlers import DARK, LIT, TILES, garden, hut, legs, loaded, mast, rover, settler, unloaded
from world.solids import Model, ball, box, limb
from world.stage import between, ease, glow, planet, shots, space, surface

# zenith, horizon, sunlight; the ground and its patches; how high its hills are, how thick its clouds
GROUNDS = {
    "terran": ("#1C3C70", "#E0A880", "#FFD0A0", "#3C4C28", "#6A6238", 7, 0.6),
    "oceanic": ("#1C4878", "#B8C8D0", "#FFE0C0", "#8C8468", "#4C6C50", 3, 0.8),
    "metallic": ("#202838", "#8C8C98", "#E8E0F0", "#48505C", "#78685C", 8, 0.2),
    "barren": ("#0C1018", "#4C4640", "#FFF0E0", "#6C6054", "#4C4238", 7, 0.0),
    "toxic": ("#38481C", "#B8B040", "#F0F090", "#5C6420", "#7C5828", 6, 1.0),
    "arctic": ("#305078", "#C0D0E8", "#FFD8C8", "#B8C8D8", "#8CA4BC", 8, 0.5),
    "volcanic": ("#1C1414", "#A04020", "#FF9050", "#2C2422", "#48302A", 12, 0.9),
    "desert": ("#38487C", "#F0B070", "#FFD090", "#B08048", "#8C5C34", 5, 0.1),
}

# What fills the hollows of the land
POOLS = {
    "terran": Material("#184860", bumps((1.6, 1, 0.4), 0.05), rough=0.3),
    "oceanic": Material("#0C3040", bumps((1.6, 1, 0.4), 0.05), rough=0.1),
    "metallic": Material("#A0A4AC", bumps(0.8, 0.003), rough=0.15, metal=1),
    "toxic": Material("#5C6C10", mottled("#A0A820", 2), bumps((1.6, 1, 0.4), 0.05), rough=0.5, glow=0.1),
    "arctic": Material("#80B8D0", creases(1.5, 0.01, 0.3), rough=0.12, metal=0.3),
    "volcanic": Material(
        "#180C08", shining("#FF5010", 2.5, lambda *p: ramp(numpy.abs(grain(*p, 1.6, 2)), 0.25, 0.02)), rough=0.7
    ),
}

CAMERA = Camera((0, 2.6, 22), (0, 2.7, 0), 13, 2020, 1136)
PLACE, SIZE = numpy.array((-3.9, 0.3, 5.0)), 0.8  # where the ship lands, and its size there
SUN = numpy.array((0.62, 0.42, -0.5))
# x, z, and the turn or the colour and strength
HUTS = ((-0.7, 4.0, 30), (0.9, 5.6, -10), (1.3, 1.0, 0), (4.9, 4.9, -30), (6.4, 2.6, -40), (3.6, -1.2, 10))
LAMPS = ((-3.9, 6.0, LIT, 7), (0.2, 7.2, LIT, 7), (5.0, 6.6, LIT, 6), (3.2, 4.8, "#A8F070", 3))
MAST = numpy.array((8.0, 0.2, 1.0))
CAMP = 0.22  # how high the ground lies there
WALK, ROAD = 7.7, 8.2  # z of where people walk and the rover drives, in front of all that is built


def settlement():
    """All that came with the ship, a few days later."""
    model = Model().put(unloaded(), PLACE, size=SIZE)
    for x, z, turn in HUTS:
        model.put(hut(True), (x, 0.25, z), (0, turn, 0), 1.05)
    model.put(garden(), (3.5, 0.22, 2.2), size=1.1)
    model.add(TILES, limb((0.9, 0.6, 5.0), (3.2, 0.6, 2.6), 0.22), limb((4.9, 0.6, 4.6), (3.7, 0.6, 2.6), 0.22))
    model.put(mast(), MAST, size=1.15)
    cells = Material("#182C60", panels(0.2, 0.25), rough=0.2, metal=0.7)
    model.add(cells, box((0, 0, 0), (0.52, 0.02, 0.42), 0, (38, 0, 0)).at(5.9, 0.65, 5.4).row(2, 1.15))
    model.add(DARK, limb((5.9, 0.2, 5.3), (5.9, 0.6, 5.3), 0.04).row(2, 1.15))
    model.add(DARK, box((-2.0, 0.4, 3.2), (0.22, 0.17, 0.2), 0.03).row(3, 0.5))
    for step in range(8):  # along the path
        x, z = 1.5 * step - 3.7, 7.4 - 0.05 * (step - 2) ** 2
        model.add(DARK, limb((x, 0.1, z), (x, 0.4, z), 0.015)).add(lamp(LIT, 8), ball((x, 0.43, z), 0.04))
    return model


def weather(kind, night):
    zenith, horizon, sunlight, *_, cloudy = GROUNDS[kind]
    if not night:
        return Weather(zenith, horizon, sunlight, SUN, 2.2, 120, cloudy, 0.3 * (cloudy < 0.3))
    dim = linear(zenith) * 0.36, linear(horizon) * 0.34
    return Weather(*dim, linear(sunlight) * 0.4, (0.35, -0.02, -0.9), 1.0, 120, cloudy, 1.0)


def scenery(kind):
    """The bare land, level where the settlers will build."""
    *_, soil, patches, hills, _ = GROUNDS[kind]
    rng, model = random("colony"), Model()
    stains = mottled(patches, 4), mottled(linear(soil) * 0.5, 0.5, 0.5)
    ground = Material(soil, *stains, creases(3, 0.08, 0.3), bumps(0.5, 0.03), rough=0.9)

    def heights(x, z, rolling, crests):
        crests = ndimage.gaussian_filter(crests, 1)  # low light would show every edge
        camp = ramp(numpy.hypot((x - 1) * 0.75, z - 3), 5, 12)
        far = ramp(numpy.hypot(x, z), 22, 90) * hills
        return CAMP + (rolling - 0.5) * (0.08 + camp) + far * (0.6 * rolling + 0.9 * crests)

    model.add(ground, land("colony " + kind, 110, heights))
    if kind in POOLS:
        level = 0.14 if kind == "oceanic" else 0.06
        model.add(POOLS[kind], box((0, 0, 0), (60, level, 60)))
    for _ in range(90):
        x, z, size = rng.normal(-3, 6), rng.uniform(ROAD + 1, 17), 0.04 + 0.3 * rng.random() ** 4
        rock = box((0, 0, 0), (1, 0.7, 0.8), 0.7, rng.uniform(0, 90, 3)).raised(lambda *p: grain(*p, 1.2, 2), 0.3)
        model.put(Model().add(ground, rock), (x, 0.2, z), size=size)
    return model


def seen(model, air, lamps=(), behind=True):
    """The light of a picture, and how far off everything is."""
    return studio.expose(model, CAMERA, air.lighting(((0, 1, 2), 16), 0.8, lamps), 1, air.sky if behind else None)


def first_night(kind):
    """The settlement before its lights go on, and after."""
    lamps = [((x, 0.8, z), colour, strength, 1.5) for x, z, colour, strength in LAMPS]
    light, away = seen(scenery(kind).put(settlement()), weather(kind, True), lamps)
    dark = light.copy()
    dark[away < 40, :3] *= numpy.float32((0.03, 0.038, 0.05)) / (finish.strongest(light)[away < 40] + 0.01) ** 0.75
    return surface(finish.develop(dark)), surface(finish.develop(light))


def dust(colour, number, size=360):
    """A soft cloud of it, lit from the upper right. However bright the ground is, it stays visible before that."""
    y, x = numpy.mgrid[-1 : 1 : size * 1j, -1 : 1 : size * 1j].astype(numpy.float32)
    rolls = noise.cloud(random(f"dust {number}"), size, size, 2.2, 0.4)
    thick = ramp(1.15 - numpy.hypot(x, y) - 0.7 * rolls, 0, 0.8)
    slope = ndimage.gaussian_filter(thick - ndimage.shift(thick, (size / 20, -size / 20), order=1), 3)
    shade = 0.6 + 0.9 * ramp(slope, -0.25, 0.25)[..., None]
    colour = colour * min(1, 0.55 / max(colour)) * shade
    return surface(numpy.dstack([colour ** (1 / 2.2), 0.8 * thick]))


def on_stage(place):
    """Where it lies on the pictures of the land, from their middle."""
    across, down, _ = CAMERA.see(numpy.float32(place))
    return float(across) - CAMERA.width / 2, float(down) - CAMERA.height / 2


class Lander:
    """The ship as it comes down over the land, with its shadow, its fire and the dust."""

    REACH, BELOW = 320, 60  # of its picture, from its middle and below its feet

    def __init__(self, kind):
        zenith, horizon, sunlight, soil, *_ = GROUNDS[kind]
        ship, (x, y) = loaded().put(legs()).moved(PLACE, size=SIZE), on_stage(PLACE)
        picture = finish.develop(seen(ship, weather(kind, False), behind=False)[0])
        left, foot = round(x + CAMERA.width / 2) - self.REACH, round(y + CAMERA.height / 2) + self.BELOW
        picture = picture[foot - 2 * self.REACH : foot, left : left + 2 * self.REACH]
        self.sprite, self.shadow = surface(picture), surface(picture * (0, 0, 0, 0.6) + (*linear(zenith), 0))
        self.fire = glow("#CFE6FF", 400)
        stirred = (linear(soil) * 1.5 + linear(horizon) * 0.3) * linear(sunlight) ** 0.5
        self.dust = [dust(stirred, number) for number in range(3)]
        self.x, self.y = x, y
        away = SUN * (-1 / SUN[1], 0, -1 / SUN[1])  # the shadow of what is 1 high
        aside = numpy.cross((0, 1, 0), away / numpy.linalg.norm(away))
        unit = on_stage(PLACE + (1, 0, 0))[0] - x
        self.up, self.right = (numpy.subtract(on_stage(PLACE + way), (x, y)) / unit for way in (away, aside))

    def lay(self, stage, high, burn):
        """High: in pixels above the ground."""
        pen = stage.pen
        pen.save()
        pen.transform(cairo.Matrix(*self.right, *-self.up, *(self.up * high + (self.x, self.y))))
        stage.lay(self.shadow, 0, self.BELOW - self.REACH)
        pen.restore()
        for side in (-36, 36):
            stage.lay(self.fire, self.x + side, self.y - high - 5, 0.5 * burn, alpha=burn, flat=2.2, light=True)
        stage.lay(self.sprite, self.x, self.y - high + self.BELOW - self.REACH)

    def stir(self, stage, age):
        """The dust that it drives away. Age: 0 to 1."""
        for index in range(22):
            way, near = index * 0.618 % 1 * 2 - 1, index % 3
            x, y = self.x + 640 * way * age**0.6, self.y + 14 * near - 10 - 50 * age * abs(way)
            size = (0.4 + 1.1 * age) * (0.7 + 0.2 * near)
            turn = 0.4 * math.sin(2.4 * index) + 0.5 * way * age  # little, or the light would come from elsewhere
            stage.lay(self.dust[near], x, y, size, turn, (1 - age) * min(1, 5 * age), 0.55)


class Traveller:
    """Somebody or something that goes over the land at night, to the right. Models: the pictures of one step."""

    SIZE = 240

    def __init__(self, kind, models, z):
        middle, self.z = numpy.float32((0, 0.5, z)), z
        span = self.SIZE * CAMERA.pixel * CAMERA.see(middle)[2]
        camera = Camera(CAMERA.eye, middle, span, self.SIZE, self.SIZE)
        lighting = weather(kind, True).lighting((middle, 1.2), 0.3, [((-1.5, 2.0, z - 1), LIT, 5, 1.5)])
        models = (model.moved((0, CAMP, z)) for model in models)
        pictures = [studio.photograph(model, camera, lighting, 1.5) for model in models]
        self.steps = [(surface(picture), surface(picture * (0, 0, 0, 0.7))) for picture in pictures]

    def lay(self, stage, x, step=0, alpha=1.0, back=False):
        """Back: on the way to the left."""
        picture, shadow = self.steps[int(step) % len(self.steps)]
        (across, middle), (_, foot) = on_stage((x, 0.5, self.z)), on_stage((x, CAMP, self.z))
        stage.pen.save()
        stage.pen.translate(across, middle)
        stage.pen.scale(-1 if back else 1, 1)
        stage.lay(shadow, 0, foot - middle, alpha=alpha, flat=0.2)
        stage.lay(picture, 0, 0, alpha=alpha)
        stage.pen.restore()


def falling():
    """The ship on its way through the air, its shield ahead."""
    model, lighting = loaded().moved(turn=(14, 0, -58)), studio.house_lights("#FF9050", ((1.5, 1, 0), 5), 0.4)
    return studio.photograph(model, Camera((2.0, 1.2, 20), (2.0, 1.2, 0), 6.6, 760, 760), lighting, 1.2)


def landing(kind):
    """The lowest eighth stays calm."""
    globe, sky = planet(kind, 1500, 0.3), space("landing " + kind, "#1E4FA8", "#2E8C9C")
    vessel, heat, lander = surface(falling()), glow("#FF7828", 700, 1.3), Lander(kind)
    evening = surface(finish.develop(seen(scenery(kind), weather(kind, False))[0]))
    dark, lit = first_night(kind)
    strides = [settler(math.cos(math.pi * step / 4)) for step in range(8)]
    walker, car = Traveller(kind, strides, WALK), Traveller(kind, [Model().put(rover(), size=0.9)], ROAD)
    beam, beacon = glow("#FFE8C0", 400), glow("#FF4020", 200)
    dusk = cairo.LinearGradient(0, 740, 0, 920)  # or the caption would stand on white clouds
    dusk.add_color_stop_rgba(0, 0, 0, 0, 0)
    dusk.add_color_stop_rgba(1, 0, 0, 0, 0.5)

    def night_life(stage, t):
        """The rover comes home, and people walk from hut to hut."""
        there = between(t, 0.1, 0.3)
        walker.lay(stage, 0.2 + 2.2 * t, 30 * t, there)
        walker.lay(stage, 5.4 - 2.0 * t, 28 * t, there, back=True)
        x = -8.6 + 6.6 * (1 - (1 - t) ** 2)
        stage.lay(beam, *on_stage((x + 0.8, 0.3, ROAD)), 2.0, alpha=0.5, flat=0.2, light=True)
        car.lay(stage, x)
        stage.lay(beacon, *on_stage(MAST + (0, 4.0, 0)), 1, alpha=max(0, math.sin(9 * t)) ** 2, light=True)

    def fall(stage, t):
        stage.lay(sky, 960, 540 - 20 * t)
        stage.lay(globe, 900, 1210 - 70 * t, 1.25 + 0.1 * t)
        x, y, size, hot = 1500 - 640 * t, 170 + 400 * t, 0.9 - 0.5 * ease(t), between(t, 0.3, 0.9)
        for wide, light in ((0.34, False), (0.24, True)):
            stage.lay(heat, x + 130 * size, y - 81 * size, 2.4 * size, 0, hot, wide, -0.56, light)
        stage.lay(vessel, x, y, size)
        for wide, light in ((1.1, False), (0.9, True)):
            stage.lay(heat, x - 180 * size, y + 106 * size, wide * size, 0, hot, 0.4, 1.01, light)
        stage.pen.set_source(dusk)
        stage.pen.paint()

    def settle(stage, t):
        stage.pen.save()
        stage.pen.translate(960, 540)
        stage.pen.scale(1 + 0.05 * t, 1 + 0.05 * t)
        late, down = between(t, 0.38, 0.58), min(1, t / 0.34)
        if late < 1:
            stage.lay(evening, 0, 0)
            lander.lay(stage, 860 * (1 - down) ** 2, 1 - between(t, 0.32, 0.37))
            if 0.21 < t < 0.59:
                lander.stir(stage, (t - 0.21) / 0.38)
        stage.lay(dark, 0, 0, alpha=late)
        edge = -800 + 2200 * between(t, 0.54, 0.78)  # the lights go on from the ship outward
        if edge > -800:
            shine = cairo.LinearGradient(edge - 350, 0, edge, 0)
            shine.add_color_stop_rgba(0, 0, 0, 0, 1)
            shine.add_color_stop_rgba(1, 0, 0, 0, 0)
            stage.pen.set_source_surface(lit, -CAMERA.width / 2, -CAMERA.height / 2)
            stage.pen.mask(shine)
        if late == 1:
            night_life(stage, (t - 0.58) / 0.42)
        stage.pen.restore()

    return shots((2.8, fall), (6.2, settle), dark=0)
