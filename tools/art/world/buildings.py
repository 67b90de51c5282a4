"""What stands on a colony: its six sites in four levels, barracks, planetary guns, and the ship builders' line above it.

A site is drawn once for each level; the frames of its animation differ in lights that blink and travel over it.
"""

import numpy
from scipy import ndimage

import files
import look
import noise
from registry import job, random
from world.landscapes import WORLDS
from world.orbitals import outline
from world.tracer import colour, trace

reads = ["world/buildings.inc", "world/ships.inc"]

# folder, macro, the files' names by level, the ground's colour
SITES = [
    ("agric", "Farm", ("agriOne", "agriTwo", "agriThree", "agriFour"), "#4E7030"),
    ("indus", "Industry", ("industryOne", "industryTwo", "industryThree", "industryFour"), "#6E5A4C"),
    ("resea", "Research", ("researchOne", "researchTwo", "researchThree", "researchFour"), "#46647A"),
    ("trade", "Trade", ("tradeOne", "tradeTwo", "tradeThree", "tradeFour"), "#86704C"),
    ("enter", "Entertainment", ("EntertainOne", "EntertainThree", "EntertainTwo", "EntertainFour"), "#4C8038"),
]
GOVERNMENT = ("governmentOne", "governmentTwo", "governmentThree")
BARRACKS = "ruz dev dud har hum kam rez vud lez dov riv".split()

EYE, AIM, ANGLE = numpy.array((0, 4.9, -8.5)), numpy.array((0, 1.35, 3.0)), 71

LIGHTS = """
global_settings { assumed_gamma 1 max_trace_level 5 }
light_source { <-45, 50, -40> * 50 srgb <1.0, 0.93, 0.82> * %s parallel point_at 0 }
light_source { <50, 30, -20> * 50 srgb <0.40, 0.55, 0.95> * 0.35 parallel point_at 0 shadowless }
light_source { <0, 60, -40> * 50 rgb 0.16 parallel point_at 0 shadowless }
"""


def flight(sun=1.4, ground="#46647A", zenith="#33507C", horizon="#C8D8E8"):
    """Sky, ground and the camera of all sites."""
    return (
        LIGHTS % sun
        + f"""
#include "buildings.inc"
sky_sphere {{ pigment {{ gradient y color_map {{ [0 {colour(horizon, sun * 0.8)}] [0.4 {colour(zenith, sun * 0.8)}] }} }} }}
plane {{ y, 0 texture {{ pigment {{ granite turbulence 0.4 color_map {{ [0 {colour(ground, 0.75)}] [1 {colour(ground, 1.1)}] }} scale 5 }} normal {{ bumps 0.12 scale 0.4 }} finish {{ ambient 0 diffuse 0.9 }} }} }}
fog {{ fog_type 2 fog_offset 1 fog_alt 2 distance 130 {colour(horizon, sun * 0.8)} }}
camera {{ location <{EYE[0]}, {EYE[1]}, {EYE[2]}> look_at <{AIM[0]}, {AIM[1]}, {AIM[2]}> up y right x * 3.2 angle {ANGLE} }}
"""
    )


def on_screen(point, width=256, height=80):
    """Where the sites' camera sees a point, in texels."""
    ahead = (AIM - EYE) / numpy.linalg.norm(AIM - EYE)
    right = numpy.array((1, 0, 0))
    up = numpy.cross(ahead, right)
    x, y, z = ((point - EYE) @ axis for axis in (right, up, ahead))
    reach = width / 2 / numpy.tan(numpy.radians(ANGLE / 2))
    return width / 2 + x / z * reach, height / 2 - y / z * reach


def with_lights(name, picture, frames, level, draft=False):
    """The same site in all its frames: lamps that blink, and carriers that travel along its roads and above it."""
    rng = random("lights of " + name)
    y, x = numpy.mgrid[0:80, 0:256].astype(numpy.float32) + 0.5
    lamps = [
        ((rng.uniform(-7.5, 7.5), 0.1, rng.uniform(-0.5, 6)), rng.random(), rng.integers(1, 4))
        for _ in range(4 + 4 * level)
    ]
    roads = [
        (rng.uniform(-1.2, 7), rng.choice((0.15, 0.15, 2.5)), rng.choice((-1, 1)), rng.random())
        for _ in range(2 + 2 * level)
    ]
    for frame in range(frames):
        moment = frame / frames
        light = numpy.zeros((80, 256, 3), numpy.float32)
        spots = []
        for place, shift, turns in lamps:
            spots.append(
                (place, max(0, numpy.sin(2 * numpy.pi * (turns * moment + shift))) * 0.8, (1.0, 0.75, 0.35), 0.8)
            )
        for depth, high, way, shift in roads:
            along = (moment + shift) % 1
            fade = min(1, 6 * min(along, 1 - along))
            spots.append(
                ((way * (along * 18 - 9), high, depth), 0.95 * fade, (0.75, 0.92, 1.0), 0.75 if high < 1 else 1.0)
            )
        for place, strength, tint, size in spots:
            column, row = on_screen(numpy.array(place))
            near = (x - column) ** 2 + (y - row) ** 2
            light += (numpy.exp(-near / size**2) * strength + 0.16 * strength * numpy.exp(-near / 14))[
                ..., None
            ] * tint
        yield noise.opaque(numpy.clip(picture[..., :3] + light, 0, 1))


def site(out, folder, level):
    _, macro, names, ground = next(row for row in SITES if row[0] == folder)
    scene = flight(ground=ground) + f"{macro}({level})"
    picture = trace(scene, 256, 80, sky=True)
    for frame, lit in enumerate(with_lights(f"{folder} {level}", picture, 51, level)):
        out.save(f"planet/{folder}/L{level}/{names[level - 1]}{frame:04}.tga", lit)
    if level == 1:  # before anything stands
        empty = trace(flight(0.5, ground) + "Marks()", 256, 80, sky=True)
        out.save(f"planet/{folder}/L1/{names[0]}.tga", noise.opaque(empty[..., :3]))


def race_flight(race, sun=1.4):
    low, _, _, _, zenith, horizon = WORLDS[race][:6]
    return (
        flight(sun, low, zenith, horizon)
        + f"""
#declare Style = {race}; #declare Class = 1; #declare Variant = 0;
#include "ships.inc"
Choose_Style()
#declare Tall = union {{ union {{ Body(<0, 0, 0>, 0.95, 0.24, 0.24) rotate z * -90 translate y * 0.9 }} cylinder {{ 0, y * 0.9, 0.06 texture {{ Second }} }} }}
#declare Low = union {{ Body(<0, 0, 0>, 0.55, 0.42, 0.35) translate y * 0.2 }}
"""
    )


def government(out, race, level):
    """Listening post, colony hall, capital."""

    def put(shape, *places):
        return "".join(
            f"object {{ {shape} scale <{wide}, {high}, {wide}> rotate y * 20 translate <{x}, 0, {z}> }}\n"
            for x, z, wide, high in places
        )

    town = (
        put("Low", (-1.2, 1.6, 1.5, 1.2))
        + "cylinder { <0.9, 0, 1.6>, <0.9, 1.9, 1.6>, 0.05 texture { Second } } union { Sensor(<0, 0, 0>, 0.55) translate <0.9, 2.0, 1.6> }"
    )
    if level > 1:
        town += put("Tall", (-3.6, 2.6, 2.0, 1.5), (3.4, 2.4, 2.0, 1.5)) + put(
            "Low", (3.4, 0.8, 1.6, 1.3), (-4.2, 0.7, 1.4, 1.2), (0.2, 3.8, 2.8, 2.2)
        )
    if level > 2:
        town += put(
            "Tall",
            (0, 5.2, 3.2, 2.5),
            (-2.2, 5.0, 2.6, 1.9),
            (2.3, 5.0, 2.6, 1.9),
            (-6.4, 4.4, 2.2, 1.6),
            (6.4, 4.4, 2.2, 1.6),
        )
        town += put("Low", (-7.4, 1.4, 1.9, 1.5), (7.2, 1.2, 1.9, 1.5), (5.6, 2.8, 1.5, 1.3), (-5.8, 2.6, 1.5, 1.3))
    folder = f"races/Race{race:02}/planet/gover"
    picture = trace(race_flight(race) + town, 256, 80, sky=True)
    for frame, lit in enumerate(with_lights(f"government {race} {level}", picture, 51, level)):
        out.save(f"{folder}/L{level}/{GOVERNMENT[level - 1]}{frame:04}.tga", lit)
    if level == 1:
        out.save(
            f"{folder}/L1/governmentOne.tga",
            noise.opaque(trace(race_flight(race, 0.45) + town, 256, 80, sky=True)[..., :3]),
        )


def abandoned(out):
    """What a world has that nobody governs."""
    picture = trace(flight(0.45) + "House(-0.6, 1.8, 0.9, 0.7, 0.6) Dish(1.6, 1.8, 0.6, 70)", 256, 80, sky=True)
    out.save("planet/gover/L1/governmentOne.tga", noise.opaque(picture[..., :3]))
    out.save("planet/gover/L4/governmentThree0000.tga", noise.opaque(picture[..., :3]))


ABOVE = "camera { orthographic location <-6, 7.2, -12> * 2 look_at <0, %s, 0> up y * %s right x * %s }\n"


def barracks(out, race):
    pad = """cylinder { <0, -0.12, 0>, <0, 0, 0>, 1.75 texture { Second } } torus { 1.6, 0.045 texture { Accent } }
#local K = 0; #while (K < 4) box { <-0.10, 0, 1.15>, <0.10, 0.02, 1.5> texture { Accent } rotate y * (K * 90 + 45) } #local K = K + 1; #end\n"""
    halls = """object { Low scale 1.75 rotate y * 20 } object { Low scale <0.95, 1.1, 0.95> rotate y * 20 translate <0.95, 0, -0.75> } object { Low scale <0.95, 1.1, 0.95> rotate y * 20 translate <-0.95, 0, -0.80> }
object { Tall scale <1.1, 0.95, 1.1> translate <0.75, 0, 0.75> } Gun(<-0.9, 0.15, 0.9>)\n"""
    style = race_flight(race).split("#declare Style", 1)[1]
    scene = LIGHTS % 1.35 + "#declare Style" + style + ABOVE % (0.45, 3.9, 3.9)
    for number, town in (("0000", ""), ("1000", halls)):
        out.save(f"planet/barracks/{BARRACKS[race]}_barrack{number}.tga", trace(scene + pad + town, 128, 128))


def guns(out, file, body, height):
    """Planetary guns: 32 frames that end where they begin, and the outline of what isn't built."""
    for frame in range(32):
        value = 0.5 + 0.5 * numpy.sin(2 * numpy.pi * frame / 32)
        picture = trace(
            LIGHTS % 1.3 + '#include "buildings.inc"\n' + ABOVE % (height, 4.2, 4.2) + body.format(value=value),
            256,
            256,
        )
        out.save(f"{file}{frame:04}.tga", picture)
        if frame == 0:
            out.save(f"{file}.tga", outline(picture))


def building_line(out):
    """Hulls move along a line in orbit, from bare ribs to painted; welders spark."""
    rng = random("assembly line")
    base = """#declare Style = 4; #declare Class = 2; #declare Variant = 0;
#include "ships.inc"
Choose_Style()
camera { orthographic location <0, 5, -12> look_at <0, 0.1, 0> up y * 2.2 right x * 12.1 }
cylinder { <-7, -0.75, 0.6>, <7, -0.75, 0.6>, 0.09 texture { Second } } cylinder { <-7, 0.85, 0.9>, <7, 0.85, 0.9>, 0.06 texture { Second } }
#local K = -6; #while (K <= 6) cylinder { <K + 0.5, -0.75, 0.6>, <K + 0.5, 0.85, 0.9>, 0.045 texture { Second } } #local K = K + 1; #end
"""
    for frame in range(32):
        hulls = "".join(
            f"union {{ {'Body(<0, 0, 0>, 0.85, 0.34, 0.30)' if spot > 1 else 'Body(<0.25, 0, 0>, 0.45, 0.30, 0.28)'} translate <{-6 + (spot + frame / 32) * 2.4:.3f}, 0, 0> }}\n"
            for spot in range(-1, 6)
        )
        picture = trace(LIGHTS % 1.2 + base + hulls, 308, 56)
        ground = numpy.array((0.015, 0.022, 0.045)) * numpy.ones((56, 308, 1))
        picture = ground * (1 - picture[..., 3:]) + picture[..., :3] * picture[..., 3:]
        if frame == 0:
            out.save("planet/shipc/shipc2.tga", noise.opaque(picture * 0.35))
        sparks = numpy.zeros((56, 308), numpy.float32)
        for place in range(6):
            if rng.random() < 0.6:
                sparks[int(rng.integers(16, 42)), int(28 + place * 51 + rng.integers(-9, 9))] = 1
        light = ndimage.gaussian_filter(sparks, 0.8) * 7 + ndimage.gaussian_filter(sparks, 4) * 22
        out.save(
            f"planet/shipc/shipc2{frame:04}.tga",
            noise.opaque(numpy.clip(picture + light[..., None] * (0.7, 0.88, 1.0), 0, 1)),
        )


for folder, _, _, _ in SITES:
    for level in range(1, 5):
        job(site, folder, level, need="should", cost=5)
for race in range(11):
    for level in range(1, 4):
        job(government, race, level, need="should", cost=5)
    job(barracks, race, need="should", cost=2)
job(abandoned, need="can wait", cost=1)
job(guns, "planet/beamr/beamr1", "Beam_Cannon(-40 + 80 * {value})", 0.9, need="should", cost=20)
job(guns, "planet/missi/missi1", "Missile_Silos({value})", 0.5, need="should", cost=20)
job(building_line, need="should", cost=25)
