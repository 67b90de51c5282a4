"""The peoples of the galaxy: portraits, envoys and soldiers, all from the bodies in people.inc."""

import numpy
from scipy import ndimage

import files
import look
import noise
from registry import job, random
from world.tracer import trace

RACES = ["Ruzoruv", "Devudo", "Duduvo", "Harkan", "Human", "Kamzak", "Rezidiv", "Vudaziz", "Lezgoon", "Dovevi", "Rivozad"]
ACCENTS = ["#C00000", "#FFC0FF", "#C0C0C0", "#E028E0", "#40FF40", "#BDDFEF", "#ADA2FF", "#B96C2B", "#CEAE92", "#CEB52F", "#00FFFF"]

# Where a portrait's camera looks (height) and how high its picture is, in the bodies' own lengths.
VIEWS = {0: (0.15, 4.9), 1: (-0.35, 4.2), 2: (-0.45, 4.3), 3: (-0.35, 4.1), 4: (-0.42, 3.9), 5: (-0.35, 4.3), 6: (-0.15, 4.4),
         7: (0.05, 4.8), 8: (0.15, 4.9), 9: (0.05, 4.6), 10: (0.15, 5.2)}

FACE = (36, 33, 218, 226)  # left, top, right, bottom on the smaller portrait
CLOSER = {0: 0.95, 7: 0.95, 6: 0.85, 10: 0.9}

LIGHTS = """
global_settings { assumed_gamma 1 max_trace_level 6 }
light_source { <-40, 45, -60> srgb <1.0, 0.95, 0.86> * 1.05 %s }
light_source { <50, -30, -30> srgb <0.35, 0.50, 0.85> * 0.30 shadowless }
light_source { <45, 30, 50> srgb <%s> * 0.8 }
light_source { <-5, 5, -80> rgb 0.13 shadowless }
"""
SOFT = "area_light <12, 0, 0>, <0, 12, 0>, 4, 4 adaptive 1 circular orient"


def person_scene(race, middle, height, aspect, jaw=0.0, blink=0.0, nod=0.0, turn=-10.0, sway=0.0, left=(-1.6, -4.9, -0.6),
                 right=(1.6, -4.9, -0.6), glow=1.0, soft=True, more="", yaw=0.0):
    """A person in parallel-like view from the front; `middle` is the height that the camera looks at."""
    accent = ", ".join(f"{value:.3f}" for value in 0.55 + 0.45 * look.rgb(ACCENTS[race]))
    distance = 24
    vector = "<{:.4f}, {:.4f}, {:.4f}>".format
    return LIGHTS % (SOFT if soft else "", accent) + f"""
#declare Race = {race}; #declare Jaw = {jaw:.4f}; #declare Blink = {blink:.4f}; #declare Nod = {nod:.4f}; #declare Turn = {turn:.4f};
#declare Sway = {sway:.4f}; #declare Glow = {glow:.4f}; #declare Hand_Left = {vector(*left)}; #declare Hand_Right = {vector(*right)};
#include "people.inc"
camera {{ location <0, {middle}, -{distance}> look_at <0, {middle}, 0> up y * {height} right x * {height * aspect} direction z * {distance} }}
union {{ Person() rotate y * {yaw} }}
{more}
"""


def shine(picture, strength=0.8):
    """Lets what is very bright and coloured glow into its surroundings."""
    alpha = picture[..., 3:]
    light = picture[..., :3] * alpha
    vivid = numpy.clip(light.max(axis=2, keepdims=True) - 0.72, 0, 1) * 3 * numpy.clip(light.max(axis=2, keepdims=True) - light.min(axis=2, keepdims=True) + 0.1, 0, 1)
    size = picture.shape[0] / 60
    halo = ndimage.gaussian_filter(light * vivid, (size, size, 0)) + 0.6 * ndimage.gaussian_filter(light * vivid, (size * 3, size * 3, 0))
    light = light + halo * strength * 2
    alpha = numpy.clip(numpy.maximum(alpha, halo.max(axis=2, keepdims=True) * strength * 2), 0, 1)
    return numpy.dstack([numpy.clip(light / numpy.maximum(alpha, 1e-3), 0, 1), alpha])


def portrait_ground(race, width, height):
    """Dark, in the race's colour, with faint drifting mist and light behind the head."""
    rng = random(f"portrait {race}")
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    x, y = (x / width - 0.5) * width / height, y / height - 0.42
    mist = noise.cloud(rng, 512, 640, 2.4)[:height, :width]
    accent = look.rgb(ACCENTS[race])
    light = 0.05 + 0.34 * numpy.exp(-(x ** 2 + y ** 2) / 0.16) * (0.6 + 0.8 * mist) + 0.05 * mist
    return accent * light[..., None] * 0.8 + numpy.array((0.012, 0.018, 0.035))


def mugshots(out, race):
    """The portrait, and the same head closer, cut out for the row of opponents: it is drawn over their frames, so all
    around the place for a face stays clear."""
    middle, high = VIEWS[race]
    others = ((-2.6, 6), (2.6, 6), (-4.2, 14), (4.2, 14)) if race == 5 else ()  # never seen alone
    more = "".join(f"union {{ Person() translate <{x}, {0.06 * z}, {z}> }}\n" for x, z in others)
    width, height = (256, 213) if out.draft else (512, 426)
    scene = person_scene(race, middle, high, 512 / 426, turn=-14, soft=not out.draft, more=more, yaw=-6)
    picture = shine(trace(scene, width, height, smooth=not out.draft))
    ground = portrait_ground(race, width, height)
    picture = noise.opaque(ground * (1 - picture[..., 3:]) + picture[..., :3] * picture[..., 3:])
    out.save(f"races/Race{race:02}/mugshot.tga", files.shrink(picture, 512, 426))

    left, top, right, bottom = FACE
    wide, share = right - left, CLOSER.get(race, 0.80)
    part = round(height * share)
    across = round(part * wide / (bottom - top))
    upper, start = round((height - part) * 0.30), (width - across) // 2
    card = numpy.zeros((256, 256, 4), numpy.uint8)
    card[top:bottom, left:right] = files.shrink(picture[upper:upper + part, start:start + across], wide, bottom - top)
    out.save(f"races/Race{race:02}/mugshot2.png", card)


for race in range(11):
    job(mugshots, race, cost=12)
