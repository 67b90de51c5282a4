"""The peoples of the galaxy: portraits, envoys and soldiers, all from the bodies in people.inc."""

import numpy
from scipy import ndimage

import files
import look
import noise
from registry import job, random
from world.tracer import trace, trace_all

reads = ["world/people.inc"]

RACES = [
    "Ruzoruv",
    "Devudo",
    "Duduvo",
    "Harkan",
    "Human",
    "Kamzak",
    "Rezidiv",
    "Vudaziz",
    "Lezgoon",
    "Dovevi",
    "Rivozad",
]
ACCENTS = [
    "#C00000",
    "#FFC0FF",
    "#C0C0C0",
    "#E028E0",
    "#40FF40",
    "#BDDFEF",
    "#ADA2FF",
    "#B96C2B",
    "#CEAE92",
    "#CEB52F",
    "#00FFFF",
]

# Where a portrait's camera looks (height) and how high its picture is, in the bodies' own lengths.
VIEWS = {
    0: (0.15, 4.9),
    1: (-0.35, 4.2),
    2: (-0.45, 4.3),
    3: (-0.35, 4.1),
    4: (-0.42, 3.9),
    5: (-0.35, 4.3),
    6: (-0.15, 4.4),
    7: (0.05, 4.8),
    8: (0.15, 4.9),
    9: (0.05, 4.6),
    10: (0.15, 5.2),
}

# Left, top, right, bottom on the smaller portrait: what the frames of the opponents leave free.
FACE = (27, 19, 222, 214)
CLOSER = {0: 0.95, 7: 0.95, 6: 0.85, 10: 0.9}

LIGHTS = """
global_settings { assumed_gamma 1 max_trace_level 6 }
light_source { <-40, 45, -60> srgb <1.0, 0.95, 0.86> * 1.05 %s }
light_source { <50, -30, -30> srgb <0.35, 0.50, 0.85> * 0.30 shadowless }
light_source { <38, 42, 95> srgb <%s> * 0.8 }
light_source { <-5, 5, -80> rgb 0.13 shadowless }
"""
SOFT = "area_light <12, 0, 0>, <0, 12, 0>, 4, 4 adaptive 1 circular orient"


def person_scene(
    race,
    middle,
    height,
    aspect,
    jaw=0.0,
    blink=0.0,
    nod=0.0,
    turn=-10.0,
    sway=0.0,
    left=(-1.6, -4.9, -0.6),
    right=(1.6, -4.9, -0.6),
    glow=1.0,
    soft=True,
    more="",
    yaw=0.0,
    body="Person()",
):
    """A person in parallel-like view from the front; `middle` is the height that the camera looks at."""
    accent = ", ".join(f"{value:.3f}" for value in 0.55 + 0.45 * look.rgb(ACCENTS[race]))
    distance = 24
    vector = "<{:.4f}, {:.4f}, {:.4f}>".format
    return (
        LIGHTS % (SOFT if soft else "", accent)
        + f"""
#declare Race = {race}; #declare Jaw = {jaw:.4f}; #declare Blink = {blink:.4f}; #declare Nod = {nod:.4f}; #declare Turn = {turn:.4f};
#declare Sway = {sway:.4f}; #declare Glow = {glow:.4f}; #declare Hand_Left = {vector(*left)}; #declare Hand_Right = {vector(*right)};
#include "people.inc"
camera {{ location <0, {middle}, -{distance}> look_at <0, {middle}, 0> up y * {height} right x * {height * aspect} direction z * {distance} }}
union {{ {body} rotate y * {yaw} }}
{more}
"""
    )


def shine(picture, strength=0.8):
    """Lets what is very bright and coloured glow into its surroundings."""
    alpha = picture[..., 3:]
    light = picture[..., :3] * alpha
    high, low = light.max(axis=2, keepdims=True), light.min(axis=2, keepdims=True)
    bright = light * numpy.clip(high - 0.72, 0, 1) * 3 * numpy.clip(high - low + 0.1, 0, 1)
    height, width = picture.shape[:2]
    bright = numpy.pad(bright, ((0, -height % 4), (0, -width % 4), (0, 0)))  # soft light needs a quarter of the size
    rows, columns = bright.shape[0] // 4, bright.shape[1] // 4
    bright = bright.reshape(rows, 4, columns, 4, 3).mean((1, 3))
    size = height / 240
    halo = sum(
        share * ndimage.gaussian_filter(bright, (size * reach, size * reach, 0)) for share, reach in ((1, 1), (0.6, 3))
    )
    halo = ndimage.zoom(halo, (4, 4, 1), order=1, mode="nearest", grid_mode=True)[:height, :width]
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
    light = 0.05 + 0.34 * numpy.exp(-(x**2 + y**2) / 0.16) * (0.6 + 0.8 * mist) + 0.05 * mist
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
    card[top:bottom, left:right] = files.shrink(
        picture[upper : upper + part, start : start + across], wide, bottom - top
    )
    y, x = numpy.mgrid[0:256, 0:256]
    corner = numpy.minimum(x - left, right - 1 - x) + numpy.minimum(y - top, bottom - 1 - y)
    card[corner < 13] = 0  # the frames' corners are cut
    out.save(f"races/Race{race:02}/mugshot2.png", card)


def wave(turns, moment, shift=0.0):
    """A slow sine with whole periods in the loop."""
    return numpy.sin(2 * numpy.pi * (turns * moment + shift))


TOPS = {0: 2.1, 6: 1.5, 7: 1.65, 8: 2.15, 9: 2.1, 10: 2.5}  # how high above its middle a head reaches
WAIST = -4.75


def envoy_scene(race, mood, frame):
    """The idle envoy breathes and blinks; the speaking one uses its hands."""
    top = TOPS.get(race, 1.45)
    high = top - WAIST
    moment, speaking = frame / 30, mood == "Talk"
    jaw = speaking * (0.30 + 0.32 * wave(7, moment) + 0.30 * wave(4, moment, 0.3))
    lift = 0.55 * speaking
    breath = 0.05 * wave(1, moment)
    return person_scene(
        race,
        (top + WAIST) / 2 - breath * 0.4,
        high,
        1,
        jaw=float(numpy.clip(jaw, 0, 1)),
        blink=0.9 * (frame in (17, 18)),
        nod=2.5 * wave(1, moment) + 3.5 * speaking * wave(2, moment, 0.2),
        turn=-8 + 3 * wave(1, moment, 0.25),
        sway=0.25 * wave(1, moment),
        glow=1 + 0.15 * wave(2, moment),
        left=(
            -1.2 - 0.45 * lift * (1 + wave(2, moment)),
            -3.95 + lift * (1 + wave(2, moment, 0.1)) + breath,
            -1.25 - 0.3 * lift,
        ),
        right=(
            1.3 + 0.25 * lift * (1 + wave(1, moment)),
            -3.75 + lift * (1 + wave(1, moment, 0.6)) + breath,
            -1.3 - 0.3 * lift,
        ),
        soft=False,
        yaw=-12,
    )


def envoy(out, race, mood):
    """From the waist up, looking slightly right."""
    name = RACES[race]
    file = f"anims/council/{name}/{name.lower()}_{'idle' if (race, mood) == (0, 'Idle') else mood}"
    scenes = [envoy_scene(race, mood, frame) for frame in range(1 if out.draft else 30)]
    size = 90 if out.draft else 180
    pictures = [shine(picture) for picture in trace_all(scenes, size, size, smooth=not out.draft)]
    save_frames(out, file, pictures, 30, 180)


def save_frames(out, file, pictures, count, size):
    """A rough animation has one picture for all its frames."""
    for frame in range(count):
        out.save(f"{file}{frame:04}.tga", files.shrink(pictures[frame % len(pictures)], size, size))


SOLDIERS = [
    "ruzoruv/ruz",
    "devudo/dev",
    "duduvo/dud",
    "harkan/har",
    "human/hum",
    "kamzak/kam",
    "rezidiv/rez",
    "vudaziz/vud",
    "lezgoon/lez",
    "dovevi/dov",
    "rivozad/riv",
]


def soldier_scene(race, moment):
    top = TOPS.get(race, 1.45) + 0.1
    foot = -7.4 if race == 6 else -9.3
    sway = 0.06 * wave(2, moment)
    return person_scene(
        race,
        (top + foot) / 2,
        top - foot,
        1,
        turn=10 + 4 * wave(1, moment),
        nod=2 * wave(2, moment),
        sway=0.4 * wave(1, moment),
        left=(-0.30, -2.75 + sway, -2.35),
        right=(0.75, -3.25 + sway, -0.95),
        soft=False,
        yaw=-52,
        body=f"Soldier({wave(1, moment):.4f})",
    )


def soldier(out, race):
    """Full figure, weapon ready, marking time."""
    count = 30 if race == 2 else 32
    scenes = [soldier_scene(race, frame / count) for frame in range(1 if out.draft else count)]
    size = 64 if out.draft else 128
    pictures = [shine(picture, 0.4) for picture in trace_all(scenes, size, size, smooth=not out.draft)]
    save_frames(out, f"invasion/{SOLDIERS[race]}sol", pictures, count, 128)


for race in range(11):
    job(mugshots, race, cost=12)
    for mood in ("Talk", "Idle"):
        job(envoy, race, mood, cost=35)
    job(
        soldier, race, need="must" if race in (0, 4) else "should", cost=25
    )  # the others' pictures are asked for in battle only
