"""The envoys on the screen of a call, each in a room of its people: calm, speaking or furious."""

import numpy

import film
import files
from registry import job
from world import finish
from world.faces import Mien
from world.people import POSES, Puppet, facing, in_room, wave
from world.rooms import room

WIDTH, HEIGHT = 640, 480
FRAMES = 50  # four seconds; the clip has them twice

# How far each mood moves the jaw and the head, and its anger.
MOODS = {"Idle": (0.0, 1.0, 0), "Talk": (0.75, 1.6, 0), "Angry": (1.15, 2.6, 1)}


def calls(out, race):
    middle, span, (nod, turn, lean), body = POSES[race]
    camera = facing(middle, span * 1.12, WIDTH, HEIGHT)
    puppet = Puppet(race, camera, head_turn=(nod, turn / 2, lean), body_turn=body, fine=1.5, company=True)
    calm = room(race, WIDTH, HEIGHT)
    for mood, (talk, head, anger) in MOODS.items():
        pictures = []
        for frame in range(FRAMES):
            t = frame / FRAMES
            mien = Mien(talk * (0.45 + 0.4 * wave(11, t) + 0.35 * wave(7, t, 0.3)), 0, anger)
            if frame in (20, 21) and not anger:
                mien = Mien(blink=1)
            light = puppet.frame(mien, head * wave(2, t) + 2 * anger, 1.4 * head * wave(1, t, 0.25), wave(1, t))
            alarm = numpy.float32((1.0, 0.1, 0.05)) * calm.max(axis=2, keepdims=True) * (1.1 + 0.3 * wave(2, t))
            pictures.append(files.to_bytes(finish.develop(in_room(light, calm * 0.3 + alarm if anger else calm))))
        film.save(
            {out.path(f"races/Race{race:02}/anims/diplomacy/{mood}.ogv"): (WIDTH, HEIGHT)}, pictures * 2, quality=8
        )


for race in range(len(POSES)):
    job(calls, race, need="should", cost=70, film=True)
