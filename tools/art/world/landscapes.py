"""The home worlds of the races, with their capitals: the same ground, sky and way of building for all pictures of a race."""

import numpy

import files
import noise
from noise import ramp
from registry import job, random
from world.tracer import colour, trace

reads = ["world/ships.inc"]

# ground low, ground high, rock, water (or none), sky above, sky at the horizon, sunlight, haze (distance), height of hills
WORLDS = [
    ("#4A4A20", "#7A7434", "#4E3C28", "#3A4A38", "#5A3A3A", "#E8A878", "#FFD0A0", 70, 3.0),
    ("#8A6A5A", "#B08C74", "#6A5048", None, "#5C3C6C", "#FFB8C8", "#FFD8D0", 80, 3.5),
    ("#7C8C94", "#A8B4BC", "#66727C", "#4C86B4", "#3A6CA8", "#E4F0FA", "#FFF4E0", 110, 4.0),
    ("#3C3044", "#5A4A64", "#2E2636", "#241430", "#1C0C28", "#A04CA8", "#E8B8F0", 60, 6.5),
    ("#4C7A34", "#82984A", "#7A7468", "#2C6CA4", "#2C64B8", "#D4E8F8", "#FFF0D4", 120, 4.5),
    ("#6A7680", "#8A98A4", "#58646E", None, "#5C7C98", "#D8E6F0", "#F4F8FF", 90, 1.6),
    ("#2E2A54", "#5C54A0", "#3A3470", "#1C1848", "#0A0824", "#6A5CD8", "#C8C0FF", 80, 7.5),
    ("#5C2C18", "#8C4A24", "#3C1E14", "#FF5A10", "#3A1410", "#E8702C", "#FFC080", 70, 8.0),
    ("#C8AC8C", "#E8D4B4", "#A88C70", "#8CB4BC", "#7C94B8", "#FFE8D0", "#FFF0D8", 100, 2.5),
    ("#A8883C", "#D8B850", "#8A6A3C", "#6C9088", "#4C5C9C", "#FFD070", "#FFE0A0", 100, 3.5),
    ("#20262C", "#3A444C", "#181C22", "#062A30", "#020A10", "#1A7C8C", "#B8F4FF", 75, 9.0),
]
SHAPES = ("Tall", "Broad", "Low")
MIDDLE = 26  # how far away the capital stands


def hills(race, size=512):
    """Level ground where the town stands and before it, hills around, mountains behind."""
    rng = random(f"landscape {race}")
    y, x = numpy.mgrid[0:size, 0:size].astype(numpy.float32) / size  # row 0 is the far edge
    rough = noise.cloud(rng, size, size, 2.3)
    crests = 1 - numpy.abs(2 * noise.cloud(rng, size, size, 2.7) - 1)
    far = ramp(0.62 - y, 0.0, 0.45)
    aside = ramp(numpy.abs(x - 0.5), 0.07, 0.40)
    return numpy.clip(
        0.10
        + 0.13 * (rough - 0.5) * (0.25 + aside)
        + (0.12 + 0.62 * far) * numpy.maximum(aside, far * 0.55) * crests**1.5,
        0,
        1,
    )


def towers(race, rng, count=70, reach=9.0, tallest=4.6):
    """The race's own hulls, stood on end: tall ones in the middle."""
    text = f"""
#declare Style = {race}; #declare Class = 1; #declare Variant = 0;
#include "ships.inc"
Choose_Style()
#declare Tall = union {{ union {{ Body(<0, 0, 0>, 0.95, 0.20, 0.20) rotate z * -90 translate y * 0.9 }} cylinder {{ 0, y * 0.9, 0.05 texture {{ Second }} }} }}
#declare Broad = union {{ Body(<0, 0, 0>, 0.90, 0.30, 0.26) rotate z * -90 rotate y * 40 translate y * 0.85 }}
#declare Low = union {{ Body(<0, 0, 0>, 0.55, 0.42, 0.35) translate y * 0.2 }}
"""
    for _ in range(count):
        distance, angle = reach * rng.random() ** 0.75, rng.uniform(0, 2 * numpy.pi)
        x, z = distance * numpy.cos(angle) * 1.35, MIDDLE + distance * numpy.sin(angle)
        height = (0.55 + tallest * numpy.exp(-((distance / reach) ** 2) * 5) * rng.uniform(0.4, 1)) * 0.9
        kind = 2 if rng.random() < 0.35 or height < 0.8 else int(rng.integers(0, 2))
        wide = rng.uniform(0.8, 1.4) * (1 if kind == 2 else 0.7 + 0.25 * height)
        text += (
            f"object {{ {SHAPES[kind]} scale <{wide:.3f}, {height if kind < 2 else wide:.3f}, {wide:.3f}> rotate y * {rng.integers(0, 4) * 90 + 20} "
            f"translate <{x:.3f}, Ground, {z:.3f}> }}\n"
        )
    return text


def world_scene(race, camera, town, light=1.0):
    low, high, rock, water, zenith, horizon, sun, haze, height = WORLDS[race]
    sea = (
        ""
        if water is None
        else f"""plane {{ y, 0.09 * {height * 2.2} hollow texture {{ pigment {{ {colour(water)} }} normal {{ bumps 0.12 scale <2, 1, 0.5> }}
  finish {{ ambient 0 diffuse 0.5 specular 0.6 roughness 0.02 reflection {{ 0.15, 0.75 }} {'emission 0.8' if race == 7 else ''} }} }} }}"""
    )
    return f"""
global_settings {{ assumed_gamma 1 max_trace_level 5 }}
#declare Ground = {0.105 * height * 2.2:.4f};
sky_sphere {{ pigment {{ gradient y color_map {{ [0 {colour(horizon)}] [0.16 {colour(horizon, 0.85)}] [0.55 {colour(zenith)}] [1 {colour(zenith, 0.7)}] }} }}
  pigment {{ wrinkles turbulence 0.5 octaves 6 color_map {{ [0.35 rgbt 1] [0.75 {colour(horizon)} transmit 0.45] [1 rgbt <1, 1, 1, 0.25>] }} scale <0.5, 0.12, 0.5> }} }}
light_source {{ <-60, 42, -10> * 100 {colour(sun)} * {1.35 * light} parallel point_at 0 }}
light_source {{ <60, 40, -60> * 100 {colour(horizon)} * {0.35 * light} parallel point_at 0 shadowless }}
light_source {{ <0, 100, -30> * 100 {colour(zenith)} * {0.45 * light} parallel point_at 0 shadowless }}
fog {{ fog_type 2 fog_offset 1.5 fog_alt 2.2 distance {haze * 0.62} {colour(horizon, 0.9)} }}
sphere {{ 0, {16 + race * 5 % 17} hollow texture {{ pigment {{ bozo turbulence 0.6 color_map {{ [0 {colour(horizon)}] [1 {colour(zenith, 1.3)}] }} scale 9 }} finish {{ ambient 0 diffuse 0.6 emission 0.42 }} }}
  translate <{-95 + race * 47 % 190}, 74, 260> }}
height_field {{ png "ground.png" smooth translate <-0.5, 0, 0> scale <90, {height * 2.2}, 90> translate <0, 0, -12>
  texture {{ pigment {{ slope {{ y }} pigment_map {{ [0.60 {colour(rock)}] [0.82 granite color_map {{ [0 {colour(high)}] [1 {colour(rock)}] }} scale 5]
    [0.97 granite turbulence 0.3 color_map {{ [0.2 {colour(low, 0.7)}] [0.5 {colour(low)}] [0.8 {colour(high)}] }} scale 14] }} }} normal {{ granite 0.18 scale 3 }} finish {{ ambient 0 diffuse 0.85 }} }} }}
{sea}
{town}
{camera}
"""


def homeworld(out, race):
    rng = random(f"capital {race}")
    camera = "camera { location <-4, Ground + 4.4, 1> look_at <0.5, Ground + 3.2, 26> up y right x * 4 / 3 angle 46 }"
    picture = trace(world_scene(race, camera, towers(race, rng)), 1024, 768, ground=hills(race), sky=True)
    out.save(f"races/Race{race:02}/homeworld.tga", noise.opaque(picture[..., :3]))


for race in range(11):
    job(homeworld, race, need="should", cost=40)
