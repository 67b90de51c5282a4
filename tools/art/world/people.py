"""The peoples of the galaxy as they show themselves: portraits, and the envoys of the council."""

import functools

import numpy
from scipy import ndimage

import files
from noise import ramp
from registry import job
from world import finish, studio
from world.envoys import ENVOYS
from world.faces import Mien
from world.marcher import Camera
from world.races import RACES, RIMS
from world.rooms import room
from world.solids import Model

HUMAN, KAMZAK = 4, 5

# The height that a portrait's camera looks at and how much it sees; the head's nod, turn and lean; the body's turn.
POSES = [
    (-0.25, 4.7, (3, 14, 0), 8),
    (-0.35, 3.9, (2, -14, 7), 14),
    (-0.55, 4.1, (-2, 16, -3), -8),
    (-0.45, 3.9, (9, -16, -3), 10),
    (-0.33, 3.3, (1, 14, -4), 24),
    (-0.50, 4.2, (2, 0, 0), 0),
    (-0.50, 4.4, (0, 10, 0), 0),
    (-0.30, 4.4, (9, 12, 0), -14),
    (-0.20, 4.6, (5, 20, -2), 10),
    (-0.20, 4.5, (4, -12, -6), 16),
    (-0.15, 4.8, (6, -6, 0), -10),
]

# Left, top, right, bottom on the smaller portrait: what the frames of the opponents leave free.
FACE = (27, 19, 222, 214)


def sitting(race, mien, camera, head_turn, body_turn, fine=2, fill=0.3, company=False):
    """The light of an envoy, low-key: half the face lies in shadow, and the chest fades. Answers it and the distances."""
    head, body = ENVOYS[race](mien)
    model = Model().put(head, turn=head_turn).put(body, turn=(0, body_turn, 0))
    if company and race == KAMZAK:  # never seen alone
        model = model.moved().pair(model, (2.5, 0, -4)).pair(model, (5.2, 0, -10))
    key = (-0.80, 0.52, 0.22 + 0.3 * fill + head_turn[1] * 0.008)
    if race == HUMAN:  # a smooth face wants its light from the front
        key, fill = (-0.60, 0.58, 0.74), max(fill, 0.38)
    lighting = studio.house_lights(RIMS[race], ((0, -0.6, 0), 3.3), 0.4, key, 1.9, fill)
    if race == HUMAN:
        lighting.lights[0].soft = 0.02  # or her nose would throw a hard shadow
        lighting.lights[2].strength = 0.3  # it has no shadow, and would shine through her hair

    def spot(light, points, away, rays):
        return (
            light
            * ((1 - (0.85 - fill * 0.6) * ramp(points[:, 1], -0.7, -3.0)) * (1 - 0.8 * ramp(points[:, 2], -1.5, -5)))[
                :, None
            ]
        )

    lighting.mist = spot
    return studio.expose(model, camera, lighting, fine)


def facing(middle, span, width, height):
    return Camera((0, middle + 0.2, 14), (0, middle, 0), span, width, height)


def in_room(light, behind):
    return numpy.dstack([light[..., :3] + behind * (1 - light[..., 3:]), numpy.ones(light.shape[:2], numpy.float32)])


def portrait(race, width, height, fine, closer=1.0):
    middle, span, head, body = POSES[race]
    camera = facing(middle + (1 - closer) * 1.3, span * closer, width, height)
    light, _ = sitting(race, Mien(), camera, head, body, fine, company=True)
    return finish.develop(in_room(light, room(race, width, height)))


def mugshots(out, race):
    """The portrait, and the same head closer, cut out for the row of opponents: it is drawn over their frames, so all
    around the place for a face stays clear."""
    out.save(f"races/Race{race:02}/mugshot.tga", portrait(race, 512, 426, 0.5 if out.draft else 1.5))
    left, top, right, bottom = FACE
    card = numpy.zeros((256, 256, 4), numpy.float32)
    card[top:bottom, left:right] = portrait(race, right - left, bottom - top, 0.6 if out.draft else 2, 0.8)
    y, x = numpy.mgrid[0:256, 0:256]
    corner = numpy.minimum(x - left, right - 1 - x) + numpy.minimum(y - top, bottom - 1 - y)
    card[corner < 13] = 0  # the frames' corners are cut
    out.save(f"races/Race{race:02}/mugshot2.png", card)


def wave(turns, moment, shift=0.0):
    """A slow sine with whole periods in the loop."""
    return float(numpy.sin(2 * numpy.pi * (turns * moment + shift)))


class Puppet:
    """An envoy that moves. Only its miens are traced; nods, turns and breath shift the picture, near things more than far."""

    def __init__(self, camera, trace):
        """Trace answers the light of a mien, and the distances."""
        self.camera, self.trace, self.lights, self.shape = camera, trace, {}, None

    def _light(self, mien):
        if mien not in self.lights:
            self.lights[mien], depth = self.trace(mien)
            if self.shape is None:
                points = self.camera.eye + self.camera.rays() * numpy.minimum(depth, 14.4)[..., None]
                self.shape = numpy.moveaxis(finish.blurred(points, self.camera.height / 50), 2, 0)
        return self.lights[mien]

    def frame(self, mien, nod, turn, breath, added=0):
        """Angles in degrees; the jaw has four places. Added: more light."""
        light = self._light(Mien(round(float(numpy.clip(mien.jaw, 0, 1)) * 3) / 3, mien.blink, mien.anger)) + added
        x, y, z = self.shape
        aside = numpy.abs(x)
        head = ramp(y - 0.45 * numpy.minimum(aside, 2), -1.7, -0.9) * ramp(aside, 2.6, 1.6)
        nod, turn, texels = numpy.radians(nod), numpy.radians(turn), self.camera.height / self.camera.span
        across = head * turn * (z + 0.5 + 0.25 * (y + 1.2))
        down = head * nod * (z + 0.6) - 0.022 * (1 + breath) * ramp(y, -3.1, -1.8)
        rows, columns = numpy.indices(x.shape, numpy.float32)
        places = rows - down * texels, columns - across * texels
        return numpy.dstack([ndimage.map_coordinates(light[..., n], places, order=1, mode="nearest") for n in range(4)])


def envoy(out, race):
    """Looking slightly right. The head stays below the upper bar of the relations screen's frame."""
    name = RACES[race]
    camera = facing(-0.25, 6.2, 180, 180)
    fine = 1 if out.draft else 2
    posed = functools.partial(sitting, race, camera=camera, head_turn=(2, 13, 0), body_turn=12, fine=fine, fill=0.75)
    puppet = Puppet(camera, posed)
    fade = ramp(numpy.arange(180), 180, 160)[:, None]
    for mood in ("Idle", "Talk"):
        file = f"anims/council/{name}/{name.lower()}_{'idle' if (race, mood) == (0, 'Idle') else mood}"
        for frame in range(30):
            if not (out.draft and (frame or mood == "Talk")):  # a rough animation has one picture for all its frames
                t, speaking = frame / 30, mood == "Talk"
                mien = (
                    Mien(blink=1) if frame == 17 else Mien(speaking * (0.4 + 0.4 * wave(7, t) + 0.35 * wave(4, t, 0.3)))
                )
                nod = 1.5 * wave(1, t) + 2.5 * speaking * wave(2, t, 0.2)
                picture = finish.develop(puppet.frame(mien, nod, 3 * wave(1, t, 0.25), wave(1, t)))
                picture[..., 3] *= fade
                picture = files.to_bytes(picture)
            out.save(f"{file}{frame:04}.tga", picture)


for race in range(len(RACES)):
    job(mugshots, race, cost=8)
    job(envoy, race, cost=10)
