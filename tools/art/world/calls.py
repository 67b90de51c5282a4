"""The envoys on the screen of a call, each in a room of its people: calm, speaking or furious."""

import functools

import numpy
from PIL import Image

import film
import files
from registry import job
from world import finish
from world.faces import Mien
from world.people import POSES, Puppet, facing, in_room, sitting, wave
from world.rooms import room

WIDTH, HEIGHT = 640, 480

# The seconds of each mood's clip and the nods in them, how far it moves the jaw and the head, and its anger. The envoy
# changes his mood only when a clip ends, so all are short; when an answer comes, he mostly idles.
MOODS = {"Idle": (2, 1, 0.0, 0.7, 0), "Talk": (3, 2, 0.75, 1.6, 0), "Angry": (3, 2, 1.15, 2.6, 1)}


def calls(out, race):
    middle, span, (nod, turn, lean), body = POSES[race]
    camera = facing(middle, span * 1.12, WIDTH, HEIGHT)
    posed = {"head_turn": (nod, turn / 2, lean), "body_turn": body, "fine": 1.25, "company": True}
    puppet = Puppet(camera, functools.partial(sitting, race, camera=camera, **posed))
    calm = room(race, WIDTH, HEIGHT)
    alarm = numpy.float32((1.0, 0.1, 0.05)) * finish.strongest(calm)
    for mood, (seconds, nods, talk, head, anger) in MOODS.items():
        pictures, frames = [], seconds * film.RATE // 2  # each is shown for two pictures of the film
        for frame in range(frames):
            t = frame / frames
            mien = Mien(talk * (0.45 + 0.4 * wave(8, t) + 0.35 * wave(5, t, 0.3)), 0, anger)
            if frame in (20, 21) and not anger:
                mien = Mien(blink=1)
            light = puppet.frame(mien, head * wave(nods, t) + 2 * anger, 1.4 * head * wave(1, t, 0.25), wave(1, t))
            behind = calm * 0.3 + alarm * (1.1 + 0.3 * wave(2, t)) if anger else calm
            picture = finish.develop(in_room(light, behind))
            pictures += [Image.fromarray(files.to_bytes(picture[..., :3]))] * 2
        path = out.path(f"races/Race{race:02}/anims/diplomacy/{mood}.ogv")
        film.save({path: (WIDTH, HEIGHT)}, pictures, 8)


for race in range(len(POSES)):
    job(calls, race, need="should", cost=70, film=True)
