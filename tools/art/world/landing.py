"""The first town on a new world, at dusk."""

import numpy

from noise import ramp
from registry import random
from world import finish, studio
from world.architecture import buildings
from world.marcher import Camera
from world.materials import Material, bumps, creases, grain, lamp, mottled, panels
from world.outdoors import Weather, land
from world.solids import Model, ball, box, rod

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


CAMERA = Camera((0, 2.6, 22), (0, 2.7, 0), 13, 2020, 1136)
PLACE = numpy.array((-4.6, 0.55, 6.0))  # where the ship lands
PAD = [float(seen) - margin for seen, margin in zip(CAMERA.see(numpy.float32(PLACE))[:2], (50, 28))]  # on the stage


def colony(kind, light):
    """Light: 0 before anybody lives there, 1 when all windows are lit."""
    zenith, horizon, sunlight, soil, patches, hills, cloudy = GROUNDS[kind]
    weather = Weather(zenith, horizon, sunlight, (0.75, 0.16, -0.7), 1.9, 120, cloudy, 0.5 * (cloudy < 0.3))
    rng, model = random("colony"), Model()
    ground = Material(soil, mottled(patches, 4), creases(3, 0.08, 0.3), bumps(0.5, 0.03), rough=0.9)
    model.add(
        ground,
        land(
            "colony " + kind,
            110,
            lambda x, z, rolling, crests: (
                0.4 * rolling + ramp(numpy.hypot(x, z), 22, 90) * hills * (0.6 * rolling + 0.9 * crests)
            ),
        ),
    )
    tower, hall = buildings(4, 0.06, light)
    for index in range(26):
        x, z = (index % 13 - 4.5) * 1.9 + rng.normal(0, 0.5), -3 - 6 * rng.random() - 5 * (index > 12)
        if x > -9:
            model.put(
                *(
                    (tower, (x, 0.2, z), (0, rng.uniform(0, 90), 0), rng.uniform(2.5, 5.5))
                    if index % 4 == 0
                    else (hall, (x, 0.2, z), (0, rng.uniform(0, 90), 0), rng.uniform(1.4, 2.4))
                )
            )
    for _ in range(60):
        x, z, size = rng.uniform(-9, 9), rng.uniform(8, 17), rng.uniform(0.06, 0.4)
        rock = ball((0, 0, 0), (1, 0.6, 0.8), (0, rng.uniform(0, 180), 0)).raised(lambda *p: grain(*p, 0.9, 2), 0.25)
        model.put(Model().add(ground, rock), (x, 0.22, z), size=size)
    model.add(Material("#50565E", panels(0.8), rough=0.6), rod(PLACE - (0, 1, 0), PLACE, 2.5))
    if light:
        model.put(Model().add(lamp("#FFC070", 6), box((0, 0.05, 2.4), (0.1, 0.05, 0.05)).around(12)), PLACE)
    lamps = (((0, 1.5, -1), "#FFC080", 1.4 * light, 5), (PLACE + (0, 1, 0), "#FFC080", 0.8 * light, 3))
    return finish.develop(
        studio.expose(model, CAMERA, weather.lighting(((0, 1, 2), 16), 0.8, lamps), 1, weather.sky)[0]
    )
