"""The envoys on the screen of a call: before a window of their home world, calm, speaking or furious."""

import numpy
from scipy import ndimage

import film
import files
import look
from registry import job, random
from world.landscapes import hills, towers, world_scene
from world.people import ACCENTS, TOPS, person_scene, shine, wave
from world.tracer import trace, trace_all

WIDTH, HEIGHT = 640, 480
FRAMES = 50  # four seconds; the clip has them twice

# How each mood moves: jaw, hands, head.
MOODS = {"Idle": (0.0, 0.05, 1.0), "Talk": (0.55, 0.55, 1.5), "Angry": (0.95, 1.1, 3.2)}


def window(race):
    """The home world out of focus, behind the frame of a window; the room is dark."""
    camera = "camera { location <-3, Ground + 4.6, 3> look_at <2.5, Ground + 3.0, 26> up y right x * 4 / 3 angle 44 }"
    picture = trace(
        world_scene(race, camera, towers(race, random(f"capital {race}"))), WIDTH, HEIGHT, ground=hills(race), sky=True
    )[..., :3]
    picture = ndimage.gaussian_filter(picture, (2.2, 2.2, 0)) * 0.62
    y, x = numpy.mgrid[0:HEIGHT, 0:WIDTH].astype(numpy.float32)
    accent = look.rgb(ACCENTS[race])
    frame = numpy.zeros((HEIGHT, WIDTH), numpy.float32)
    for bar, wide in ((58, 20), (236, 7), (404, 7), (582, 20)):  # upright bars lean a little toward the middle
        frame = numpy.maximum(
            frame, numpy.clip(wide + 0.5 - numpy.abs(x - bar - (y - HEIGHT / 2) * (bar - WIDTH / 2) * 0.0004), 0, 1)
        )
    frame = numpy.maximum(frame, numpy.clip(1 - (y - 26), 0, 1))
    frame = numpy.maximum(frame, numpy.clip(y - 392, 0, 1))
    frame = numpy.maximum(frame, numpy.clip(1 - (x - 40), 0, 1) + numpy.clip(x - 600, 0, 1))
    steel = (numpy.array((0.055, 0.070, 0.10)) + accent * 0.035) * (1.2 - 0.5 * y / HEIGHT)[..., None]
    edge = ndimage.gaussian_gradient_magnitude(frame, 1.0)
    picture = picture * (1 - frame[..., None]) + steel * frame[..., None] + accent * (edge * 0.35)[..., None]
    return numpy.clip(picture, 0, 1)


def call_scene(race, mood, frame):
    top = TOPS.get(race, 1.45) + 0.25
    high = 5.4 + 0.5 * (race in (0, 2, 7, 10))
    talk, hands, head = MOODS[mood]
    angry = mood == "Angry"
    t = frame / FRAMES
    jaw = talk * numpy.clip(0.45 + 0.4 * wave(11, t) + 0.35 * wave(7, t, 0.3), 0, 1)
    return person_scene(
        race,
        top - high / 2 - 0.02 * wave(1, t),
        high,
        WIDTH / HEIGHT,
        jaw=float(jaw),
        blink=0.9 * (frame in (20, 21)) * (not angry),
        nod=head * wave(2, t) + (5 if angry else 0),
        turn=-2 + 1.6 * head * wave(1, t, 0.25),
        sway=0.25 * wave(1, t),
        glow=1.25 + 0.25 * wave(3, t) if angry else 1,
        left=(
            -1.35 - 0.35 * hands * (1 + wave(3 if angry else 2, t)),
            -4.0 + 0.75 * hands * (1 + wave(2, t, 0.1)),
            -1.3 - 0.25 * hands,
        ),
        right=(
            1.35 + 0.35 * hands * (1 + wave(2, t)),
            -3.9 + 0.85 * hands * (1 + wave(3 if angry else 1, t, 0.6)),
            -1.3 - 0.25 * hands,
        ),
        soft=False,
        yaw=-5,
    )


def call(out, race, mood):
    behind, pictures = window(race), []
    for person in trace_all([call_scene(race, mood, frame) for frame in range(FRAMES)], 480, 360):
        person = files.shrink(shine(person), WIDTH, HEIGHT) / numpy.float32(255)
        picture = behind * (1 - person[..., 3:]) + person[..., :3] * person[..., 3:]
        if mood == "Angry":  # the room's light turns red
            picture = picture * (1.08, 0.86, 0.82)
        pictures.append(files.to_bytes(picture))
    film.save({out.path(f"races/Race{race:02}/anims/diplomacy/{mood}.ogv"): (WIDTH, HEIGHT)}, pictures * 2, quality=8)


for race in range(11):
    for mood in MOODS:
        job(call, race, mood, need="should", cost=60)
