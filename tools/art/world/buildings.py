"""What stands on a colony: its six sites in their levels, seen from low down at dusk, and the ship builders' line above it.

A site is drawn once for each level; the frames of its animation differ in lights that blink and travel over it.
"""

import numpy
from scipy import ndimage

import files
import noise
from noise import ramp
from registry import job, random
from world import finish, sites, studio
from world.marcher import Camera
from world.materials import Material, bumps, lamp, mottled
from world.outdoors import Weather, land
from world.races import RIMS
from world.solids import Model, box, limb
from world.tracer import trace

reads = ["world/ships.inc"]

# folder: what builds it, its accent, the files' names by level
SITES = {
    "agric": (sites.farm, "#90F060", ("agriOne", "agriTwo", "agriThree", "agriFour")),
    "indus": (sites.industry, "#FF7820", ("industryOne", "industryTwo", "industryThree", "industryFour")),
    "resea": (sites.research, "#50D0FF", ("researchOne", "researchTwo", "researchThree", "researchFour")),
    "trade": (sites.trade, "#FFC840", ("tradeOne", "tradeTwo", "tradeThree", "tradeFour")),
    "enter": (sites.entertainment, "#FF50D0", ("EntertainOne", "EntertainThree", "EntertainTwo", "EntertainFour")),
}
GOVERNMENT = ("governmentOne", "governmentTwo", "governmentThree")
HUMAN = 4

CAMERA = Camera((0, 1.5, 19), (0, 1.85, 0), 5.9, 256, 80)
DUSK = Weather("#142C58", "#B88068", "#FFC898", (-0.9, 0.28, 0.1), 2.0, 170, 0.3, band=20)
GROUND = Material("#3C4048", mottled("#24282E", 2.5), bumps(0.5, 0.04), rough=0.8)  # at dusk it fits every world


def at_dusk(name, model, accent=None, fine=2):
    """The light of a site; its accent lights up the ground round the landmark."""
    model.add(GROUND, land(name, 110, lambda x, z, rolling, crests: ramp(-z, 25, 90) * (crests * 2.2 + rolling * 2.5)))
    lamps = (((0, 0.8, 3.2), accent, 0.9, 2.4),) if accent else ()
    return studio.expose(model, CAMERA, DUSK.lighting(((0, 1, -2), 13), 0.8, lamps), fine, DUSK.sky)[0]


def with_lights(name, picture, level):
    """The same site in all its frames: lamps that blink, and carriers that travel along its road and above it."""
    rng = random("lights of " + name)
    y, x = numpy.mgrid[0:80, 0:256].astype(numpy.float32) + 0.5
    lamps = [
        ((rng.uniform(-7, 7), 0.4, rng.uniform(-1, 4)), rng.random(), rng.integers(1, 4)) for _ in range(3 * level)
    ]
    ways = [
        ((0.25, sites.ROAD) if n % 3 else (rng.uniform(2.5, 4), 3), rng.choice((-9, 9)), rng.random())
        for n in range(2 + 2 * level)
    ]
    for frame in range(51):
        moment, lit = frame / 51, picture.copy()
        spots = [
            (place, max(0, numpy.sin(2 * numpy.pi * (turns * moment + shift))) * 0.7, (1, 0.6, 0.3))
            for place, shift, turns in lamps
        ]
        spots += [((way * ((moment + shift) % 1 * 2 - 1), *lane), 0.9, (0.75, 0.92, 1)) for lane, way, shift in ways]
        for place, strength, tint in spots:
            column, row, _ = CAMERA.see(numpy.float32(place))
            near = (x - column) ** 2 + (y - row) ** 2
            lit[..., :3] += ((numpy.exp(-near / 0.6) + 0.14 * numpy.exp(-near / 10)) * strength)[
                ..., None
            ] * numpy.float32(tint)
        yield files.to_bytes(lit)


def save_site(out, file, model, accent, level):
    sites.outskirts(model, level, lamp(accent), random(f"outskirts {accent}"))
    picture = finish.develop(at_dusk(accent, model, accent, 1 if out.draft else 2), 1.0)
    for frame, lit in enumerate(with_lights(file, picture, level)):
        out.save(f"{file}{frame:04}.tga", lit)


def deserted(name, model):
    return finish.develop(at_dusk(name, model) * numpy.float32((0.35, 0.38, 0.45, 1)))


def site(out, folder, level):
    build, accent, names = SITES[folder]
    model, file = Model(), f"planet/{folder}/L{level}/{names[level - 1]}"
    build(model, level, lamp(accent))
    save_site(out, file, model, accent, level)
    if level == 1:  # before anything stands, the ground is only marked out
        marks = Model().add(
            sites.STEEL,
            box((0, 0, 0), (3.4, 0.08, 3.4), 0.05),
            limb((-3.3, 0, -3.3), (-3.3, 0.8, -3.3), 0.04).row(4, 2.2).row(2, 6.6, 2),
        )
        marks.add(lamp(accent, 9), box((-3.3, 0.85, -3.3), 0.05).row(4, 2.2).row(2, 6.6, 2))
        out.save(f"{file}.tga", deserted(accent, marks.moved(turn=(0, 25, 0))))


def abandoned_post(race):
    model = Model()
    sites.government(model, 1, race, 0)
    return deserted(RIMS[race], model)


def government(out, race, level):
    model, file = Model(), f"races/Race{race:02}/planet/gover/L{level}/{GOVERNMENT[level - 1]}"
    sites.government(model, level, race)
    save_site(out, file, model, RIMS[race], level)
    if level == 1:
        out.save(f"{file}.tga", abandoned_post(race))


def abandoned(out):
    """What a world has that nobody governs."""
    picture = abandoned_post(HUMAN)
    out.save("planet/gover/L1/governmentOne.tga", picture)
    out.save("planet/gover/L4/governmentThree0000.tga", picture)


LIGHTS = """
global_settings { assumed_gamma 1 max_trace_level 5 }
light_source { <-45, 50, -40> * 50 srgb <1.0, 0.93, 0.82> * 1.2 parallel point_at 0 }
light_source { <50, 30, -20> * 50 srgb <0.40, 0.55, 0.95> * 0.35 parallel point_at 0 shadowless }
light_source { <0, 60, -40> * 50 rgb 0.16 parallel point_at 0 shadowless }
"""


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
        if not (frame and out.draft):
            picture = finish.polish(trace(LIGHTS + base + hulls, 308, 56))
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


for folder in SITES:
    for level in range(1, 5):
        job(site, folder, level, need="should", cost=3)
for race in range(11):
    for level in range(1, 4):
        job(government, race, level, need="should", cost=3)
job(abandoned, need="can wait", cost=1)
job(building_line, need="should", cost=25)
