"""The home worlds of the races, with their capitals: each has its own hour, ground, camera and foreground."""

from dataclasses import dataclass, replace

import numpy
from scipy import ndimage

from noise import ramp
from registry import job, random
from world import finish, studio
from world.architecture import buildings
from world.marcher import Camera
from world.materials import Material, bumps, creases, grain, linear, mottled
from world.outdoors import Weather, land
from world.solids import Model, ball, blend, box, lathe, leaf, limb


@dataclass
class Home:
    weather: Weather
    ground: tuple  # colours: level, patches, rock
    water: str  # or none
    hills: float
    eye: tuple  # the capital stands at 0
    aim: tuple
    near: str  # what grows or lies about
    tallest: float = 9.0


HOMES = [
    Home(
        Weather("#2C4848", "#E0A070", "#FFC890", (-0.45, 0.16, -1), 2.6, 95, 0.6),
        ("#3C4820", "#5C5428", "#40382C"),
        "#182820",
        6,
        (6, 1.5, 30),
        (4, 4, 0),
        "reeds",
        11,
    ),
    Home(
        Weather(
            "#3C6884", "#E0B4AC", "#FFE0C8", (0.9, 0.45, 0.2), 2.2, 120, 0.3, 0, ((-0.25, 0.13, -1), 0.05, "#C09080")
        ),
        ("#8A6A54", "#6A4838", "#5A4840"),
        None,
        7,
        (-14, 7, 29),
        (-4, 3, 0),
        "scrap",
    ),
    Home(
        Weather("#2860B0", "#C8DCEC", "#FFF0D8", (-0.7, 0.6, 0.4), 2.2, 190, 0.55),
        ("#A8A088", "#4C7C58", "#70747C"),
        "#0C5870",
        5,
        (12, 8, 31),
        (-3, 2.5, 0),
        "palms",
        8,
    ),
    Home(
        Weather(
            "#100820", "#68307C", "#90E8C8", (0.8, 0.3, -0.4), 1.2, 100, 0.6, 0.6, ((0.2, 0.26, -1), 0.09, "#70C0A0")
        ),
        ("#383040", "#4C3858", "#282430"),
        "#140820",
        11,
        (-3, 2, 31),
        (3, 5, 0),
        "thorns",
        11,
    ),
    Home(
        Weather(
            "#2C5CA4", "#F0CCA8", "#FFDCA8", (-0.9, 0.3, 0.15), 2.8, 170, 0.5, 0, ((-0.36, 0.24, -1), 0.016, "#C8C8C0")
        ),
        ("#3C5828", "#6C7438", "#686460"),
        "#143C58",
        10,
        (5, 3.2, 33),
        (-4, 4, 0),
        "firs",
        10,
    ),
    Home(
        Weather("#586478", "#DCC8A8", "#FFE4B8", (0.8, 0.25, -0.2), 2.1, 100, 0.35),
        ("#C8A478", "#A87C54", "#705440"),
        None,
        5,
        (0, 9, 33),
        (0, 2.5, 0),
        "rocks",
        8,
    ),
    Home(
        Weather(
            "#060620",
            "#3C48A8",
            "#80D8FF",
            (-0.7, 0.35, -0.3),
            1.3,
            130,
            0.1,
            1.5,
            ((-0.42, 0.17, -1), 0.15, "#C080C8"),
        ),
        ("#2C2850", "#484080", "#302C58"),
        "#0C0C30",
        9,
        (8, 1.6, 31),
        (-4, 4.5, 0),
        "crystals",
        11,
    ),
    Home(
        Weather("#18283C", "#98A8BC", "#FFC098", (0.5, 0.17, -1), 2.2, 110, 0.8),
        ("#D0DCE8", "#A0B4C8", "#2C3038"),
        "#10283C",
        12,
        (-9, 4.5, 29),
        (3, 4.5, 0),
        "rocks",
        10,
    ),
    Home(
        Weather(
            "#6878B8", "#F8D0C0", "#FFE0C8", (0.3, 0.09, -1), 2.0, 150, 0.35, 0, ((0.5, 0.26, -1), 0.04, "#E0E0FF")
        ),
        ("#C8B498", "#B09C88", "#988878"),
        "#487880",
        4,
        (-4, 1.3, 32),
        (4, 3.6, 0),
        "rocks",
    ),
    Home(
        Weather(
            "#302868", "#F0A850", "#FFC878", (-0.9, 0.2, -0.3), 2.6, 140, 0.4, 0.4, ((0.52, 0.17, -1), 0.06, "#F0E0C8")
        ),
        ("#D0CCD8", "#B4B0C8", "#5C5C78"),
        None,
        8,
        (-10, 3.5, 30),
        (5, 3.5, 0),
        "reeds",
    ),
    Home(
        Weather("#02080E", "#145C68", "#FF7050", (-0.2, 0.15, -1), 1.5, 110, 0.35, 1.0),
        ("#283038", "#3C444C", "#20242C"),
        "#041418",
        9,
        (2, 1.4, 34),
        (-1, 5.5, 0),
        "thorns",
        13,
    ),
]


def ground_of(race):
    """The capital lies on a low shelf, with a bay before it and mountains behind."""
    home = HOMES[race]

    def shape(x, z, rolling, crests):
        out = numpy.hypot(x / 1.5, z)
        bay = numpy.exp(-(((x - home.eye[0] * 0.3) / 22) ** 2 + ((z - 17) / 7) ** 2)) * 1.5 * bool(home.water)
        mountains = (
            ramp(numpy.hypot(x, numpy.minimum(z, 12) - 12), 28, 85) * home.hills * (0.7 * crests + 0.8 * rolling)
        )
        return 0.3 + ramp(out, 7, 15) * ((rolling - 0.5) * 1.1 + 0.25 * crests - bay) + mountains

    level, patches, rock = home.ground

    def cliffs(s):
        s.tint(rock, ramp(s.normal[1] + 0.1 * grain(*s.points, 2, 2), 0.88, 0.72))

    return land(f"landscape {race}", 110, shape), Material(
        level, mottled(patches, 4, 1), cliffs, bumps(1.2, 0.08), bumps(0.15, 0.012), rough=0.9
    )


def water(home):
    return Material(linear(home.water) * 0.6 + 0.1, bumps((1.2, 1, 0.3), 0.008), rough=0.17, metal=0.9)


def scatter(kind, home):
    """One of the things that grow or lie about, 1 high."""
    rock = Material(home.ground[2], mottled(home.ground[1], 0.2), creases(0.15, 0.006), bumps(0.03, 0.002), rough=0.8)
    green = Material(
        "#3C5424" if kind != "reeds" else linear(home.ground[1]) * 1.3,
        mottled("#243818", 0.2),
        bumps(0.04, 0.01),
        flesh=0.3,
    )
    if kind == "firs":
        tree = lathe((0.24, 0.12), (0, 1)).raised(
            lambda x, y, z: grain(x, y, z, (0.07, 0.05, 0.07)) + numpy.sin(y * 55) * 0.6, 0.035
        )
        return Model().add(green, tree, limb((0, -0.2, 0), (0, 0.3, 0), 0.02))
    if kind == "reeds":
        return Model().add(green, *(leaf(1 - 0.13 * n, 0.022, 0.15 + 0.14 * n).turned(0, n * 137) for n in range(5)))
    if kind == "palms":
        return (
            Model()
            .add(rock, limb((0, -0.2, 0), (0, 0.8, 0), 0.025, 0.015))
            .add(green, leaf(0.36, 0.05, 0.5).turned(55).around(8).at(0, 0.8, 0))
        )
    if kind == "scrap":
        return buildings(1, 0.2, 0)[1].moved((0, -0.05, 0), (14, 0, 20), 0.8)
    if kind == "crystals":
        return buildings(6, light=0.5)[1].moved(size=0.9)
    if kind == "thorns":
        return Model().add(
            rock,
            blend(0.08, *(limb((0, -0.1, 0), (0.2 * n - 0.15, 1 - 0.25 * n, 0.1 * n), 0.12, 0.004) for n in range(3))),
        )
    return Model().add(
        rock, ball((0, 0.05, 0), (0.45, 0.3, 0.35)).raised(lambda *p: 1 - 2 * numpy.abs(grain(*p, 0.5, 2)), 0.06)
    )


def capital(race, light=1.0):
    """A few great towers in the middle, smaller ones and halls all round."""
    home, rng, model = HOMES[race], random(f"capital {race}"), Model()
    for index in range(95):
        reach, angle = (2 + 8 * (index / 95) ** 0.7) * bool(index), index * 2.4 + rng.normal(0, 0.2)
        x, z = reach * numpy.cos(angle) * 1.55, reach * numpy.sin(angle)
        if race == 5:  # they build in rows
            x, z = round(x / 2.4) * 2.4, round(z / 2.4) * 2.4
        tall = index < 6 or rng.random() < 0.4
        size = (
            home.tallest * (0.17 + 0.83 * numpy.exp(-((reach / 5) ** 2)) * rng.uniform(0.35, 0.95) ** bool(index))
            if tall
            else rng.uniform(1.2, 2.8)
        )
        turn = 0 if race == 5 else rng.uniform(-50, 50)
        model.put(
            buildings(race, 0.13 / size, light * (0.7 if home.weather.stars else 0.4))[not tall],
            (x, 0.25, z),
            (0, turn, 0),
            size,
        )
    return model


def mirror_in_water(light, depth, camera):
    """All that the bay mirrors is taken to stand as far away as the capital's front."""
    points = camera.eye + camera.rays() * numpy.minimum(depth, 1e4)[..., None]
    rows, columns = numpy.nonzero((points[..., 1] < 0.015) & (points[..., 2] > 5))
    wet = points[rows, columns]
    axis = camera.see(wet * numpy.float32((1, 0, 0)) + numpy.float32((0, 0, 5)))[1]
    ripple = grain(*wet.T, (1.2, 1, 0.22), 2) * camera.height
    places = 2 * axis - rows + ripple * 0.012, columns + ripple * 0.004
    for channel in range(3):
        seen = ndimage.map_coordinates(light[..., channel], places, order=1, mode="nearest")
        light[rows, columns, channel] = light[rows, columns, channel] * 0.25 + seen * 0.45


def landscape(race, width, height, closer=0.0, fine=1.2, clear=False):
    """Closer: the share of its way to the capital that the camera has gone. Clear: without clouds."""
    home, rng, model = HOMES[race], random(f"foreground {race}"), capital(race)
    weather = replace(home.weather, clouds=-1) if clear else home.weather
    ground, soil = ground_of(race)
    model.add(soil, ground)
    if home.water:
        model.add(water(home), box((0, -1, 0), (400, 1, 400)))
    eye, thing = numpy.array(home.eye, float), scatter(home.near, home)
    for index in range(110):
        x, z = eye[0] * 0.7 + rng.choice((-1, 1)) * rng.uniform(2.5, 15), rng.uniform(9, eye[2] - 4)
        level = -float(ground.distance(*numpy.float32([[x], [0], [z]]))[0]) / 0.6
        if level > 0 or not home.water:
            model.put(thing, (x, level, z), (0, rng.uniform(0, 360), 0), rng.uniform(0.6, 1.5))
    camera = Camera(eye + (home.aim - eye) * closer, home.aim, 21 * (1 - closer), width, height)
    side = -numpy.sign(home.aim[0]) or 1  # a crag close by, at the side that the capital leaves free
    crag = eye + camera.ahead * 6 - camera.right * side * 2.5 * width / height / 1.33 - camera.up * 2.3
    model.put(scatter("rocks", home), crag, size=3.2)
    for _ in range(7):
        model.put(
            thing,
            crag + rng.normal(0, 0.45, 3) * (1, 0, 1) + (0, 0.75, 0),
            (0, rng.uniform(0, 360), 0),
            rng.uniform(0.5, 1.3),
        )
    light, depth = studio.expose(model, camera, weather.lighting(((0, 2, 6), 27), 1.2), fine, weather.sky)
    if home.water:
        mirror_in_water(light, depth, camera)
    light[..., :3] *= 0.8
    return finish.develop(light)


def homeworld(out, race):
    out.save(f"races/Race{race:02}/homeworld.tga", landscape(race, 1024, 768, fine=0.35 if out.draft else 1.2))


for race in range(len(HOMES)):
    job(homeworld, race, need="should", cost=20)
