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
from world.architecture import buildings
from world.marcher import Camera
from world.materials import Material, bumps, lamp, mottled, panels, steel
from world.outdoors import Weather, land
from world.races import RIMS
from world.solids import Model, ball, beyond, box, limb, rod, slab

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
    rows, columns = (numpy.arange(size, dtype=numpy.float32) + 0.5 for size in (CAMERA.height, CAMERA.width))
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
        seen = [(*CAMERA.see(numpy.float32(place))[:2], numpy.multiply(tint, strength)) for place, strength, tint in spots]
        across, down, tints = (numpy.float32(values) for values in zip(*seen))
        for reach, share in ((0.6, 1), (10, 0.14)):
            upright = numpy.exp(-((rows[:, None] - down) ** 2) / reach)
            level = numpy.exp(-((columns[:, None] - across) ** 2) / reach)[..., None] * tints * share
            lit[..., :3] += numpy.tensordot(upright, level, (1, 1))
        yield files.to_bytes(lit)


def save_site(out, file, model, accent, level, *home):
    sites.outskirts(model, level, lamp(accent), random(f"outskirts {accent}"), *home)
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
    save_site(out, file, model, RIMS[race], level, buildings(race, 0.2)[1])
    if level == 1:
        out.save(f"{file}.tga", abandoned_post(race))


def abandoned(out):
    """What a world has that nobody governs."""
    picture = abandoned_post(HUMAN)
    out.save("planet/gover/L1/governmentOne.tga", picture)
    out.save("planet/gover/L4/governmentThree0000.tga", picture)


# The ship builders' line: its size in pixels, how far apart the hulls are, and the pixels of a length of 1.
LINE, SLOT, SCALE = (308, 56), 62, 26
BARE = steel("#7C848C", panels(0.16, 0.16), size=0.15, metal=0.5)  # who builds it paints it later


def hull(stage):
    """From the keel to the finished ship, its nose toward x."""
    profile = (-0.95, -0.16), (0.55, -0.24), (1.02, -0.06), (0.7, 0.1), (0.3, 0.18), (0.2, 0.36), (-0.25, 0.36), (-0.4, 0.2)
    whole = slab((*profile, (-0.95, 0.2)), 0.24, 0.08)
    ship = Model().add(sites.DARK, box((0, -0.16, 0), (0.92, 0.035, 0.05)))
    ribs = box((-0.88, 0.05, 0), (0.018, 0.5, 0.5)).row(14, 0.138)
    ship.add(steel("#C09050", metal=0.3), whole.grown(-0.06).shell(0.02) & ribs & beyond((0.2 + stage, 0, 0), (-1, 0, 0)))
    if stage > 1:
        primer = mottled("#A08060", 0.2, 0.3 * (stage < 4))
        ship.add(BARE.plus(primer), whole & beyond((stage - 2.2, 0, 0), (-1, 0, 0)))
    if stage > 2:
        ship.add(sites.DARK, rod((-1.16, 0.02, 0), (-0.9, 0.02, 0), 0.17, 0.12), box((0.1, -0.28, 0.1), (0.3, 0.05, 0.1), 0.02))
    if stage > 3:
        ship.add(lamp("#60B0FF", 5), ball((-1.16, 0.02, 0), (0.06, 0.13, 0.13)))
        ship.add(lamp("#FFE0A0", 5), box((-0.1, 0.28, 0.24), (0.03, 0.016, 0.02)).row(4, 0.09), box((-0.4, 0.02, 0.24), (0.02, 0.014, 0.02)).row(8, 0.12))
    return ship


def building_line(out):
    """Hulls move along a line in orbit, from the bare keel to the finished ship; welders spark."""
    (width, height), rng = LINE, random("assembly line")

    def seen(model, wide):
        camera = Camera((0, 9, 70), (0, 0, 0), height / SCALE, wide, height)
        lighting = studio.house_lights("#70B0FF", ((0, 0, 0), wide / SCALE / 2), 0.12)
        return finish.develop(studio.expose(model, camera, lighting, 1 if out.draft else 3)[0])

    ships, step = Model(), SLOT / SCALE
    for stage in range(6):
        ships.put(hull(stage - 1 if stage else 0), ((stage - 2.5) * step, -0.06, 0))
    ships = seen(ships, 6 * SLOT)
    yard = Model().add(sites.DARK, box((0, -0.66, 0), (7, 0.07, 0.3)), box((0, 0.86, -0.4), (7, 0.05, 0.1)))
    yard.add(sites.STEEL, box((-5.8, 0.1, -0.5), (0.05, 0.8, 0.05)).row(11, 1.16))
    yard.add(lamp("#FFF0D0", 5), box((-5.2, 0.79, -0.3), (0.16, 0.015, 0.04)).row(10, 1.16))
    yard.add(lamp("#FFB040", 4), box((-5.9, -0.62, 0.31), (0.03, 0.02, 0.02)).row(21, 0.58))
    y = numpy.linspace(0, 1, height)[:, None, None]
    orbit = numpy.float32((0.012, 0.02, 0.045)) + numpy.float32((0.05, 0.13, 0.26)) * y**3 + numpy.zeros((height, width, 1))
    ground = finish.over(noise.opaque(orbit + noise.stars(rng, height, width, 60, 0.8) * (1 - y)), seen(yard, width))
    out.save("planet/shipc/shipc2.tga", noise.opaque(ground[..., :3] * 0.4))
    for frame in range(32):
        moved = ndimage.shift(ships * (*[1] * 4,), (0, frame / 32 * SLOT - SLOT, 0), order=1)[:, :width]
        picture = finish.over(ground, moved)[..., :3]
        sparks = numpy.zeros((height, width), numpy.float32)
        for place in range(4):  # the last ship is ready
            if rng.random() < 0.6:
                sparks[int(rng.integers(18, 40)), int((place + frame / 32) * SLOT + rng.integers(-22, 22)) % width] = 1
        light = ndimage.gaussian_filter(sparks, 0.8) * 7 + ndimage.gaussian_filter(sparks, 4) * 22
        picture = picture + light[..., None] * numpy.float32((0.7, 0.88, 1.0))
        out.save(f"planet/shipc/shipc2{frame:04}.tga", noise.opaque(numpy.clip(picture, 0, 1)))


for folder in SITES:
    for level in range(1, 5):
        job(site, folder, level, need="should", cost=3)
for race in range(11):
    for level in range(1, 4):
        job(government, race, level, need="should", cost=3)
job(abandoned, need="can wait", cost=1)
job(building_line, need="should", cost=2)
