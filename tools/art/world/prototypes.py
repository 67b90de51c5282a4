"""What the research screen shows of its six fields: a hologram of a device on each display, and models on a bench."""

import numpy

from world import finish, studio
from world.devices import aerial
from world.marcher import Camera
from world.materials import lamp, panels, steel
from world.proving_grounds import FIELDS
from world.solids import Model, box
from world.technologies import DEVICES, FIRING, HEIGHT, WIDTH, framed

SHOWN = {
    "propulsion": "fusionEngines",
    "armor": "combatSuit",
    "electronics": "interstellarCom",
    "biotech": "geneticManipulations",
    "construction": "precisionTooling",
    "weapons": "laserCannon",
}


def device(field):
    build, *arguments = DEVICES[field][SHOWN[field]]
    return build(*arguments).moved(turn=(0, -28, 0))


def hologram(field, rough=False):
    """As a mask: the farther a surface turns away from the viewer, the more it shines."""
    model = device(field)
    camera = framed(model, 0.25, 0)[0].finer(0.4 if rough else 1.5)
    view = studio.View([part for part in model.parts if not part[1].veil], camera)
    facing = numpy.abs((view.normals * view.rays).sum(1)).clip(0, 1)
    return finish.resized(view.picture(0.12 + 0.88 * (1 - facing) ** 1.6)[..., None], WIDTH, HEIGHT)[..., 0]


def bench(width, height, rough=False):
    """All six in a row, each in the light of its field."""
    model, lamps = Model(), []
    for place, field in enumerate(SHOWN):
        one, colour, x = device(field), FIELDS[field], 2.4 * place - 6
        if DEVICES[field][SHOWN[field]][0] in (*FIRING, aerial):  # its fire or its waves would reach the next one
            one.parts = [part for part in one.parts if not part[1].veil]
        corners = numpy.vstack([s.corners() @ m.T + p for s, stuff, m, p in one.parts if not stuff.veil])
        low, high = corners.min(0), corners.max(0)
        size = min(1.7 / (high[1] - low[1]), 1.8 / (high[0] - low[0]))
        model.put(one, (x - size * (low[0] + high[0]) / 2, -size * low[1], -size * (low[2] + high[2]) / 2), size=size)
        lamps += ((x + 0.7, 1.9, 1.3), colour, 5, 0.9), ((x, 1.2, -1.7), colour, 5, 0.8)
        model.add(lamp(colour, 2), box((x, 0.06, -1.6), (0.8, 0.03, 0.03)))
    top = steel("#2C3430", panels(2.4, 0.2), size=1, metal=0.6, rough=0.3)
    model.add(top, box((0, -0.2, 0), (9, 0.2, 2)), box((0, 1, -2.2), (9, 2, 0.1)))
    camera = Camera((0, 2.2, 16), (0, 0.85, 0), 2.25, width, height)
    lighting = studio.house_lights("#80FFA0", ((0, 1, 0), 8), 0.25, strength=0.7, fill=0.3)
    lighting.lamps += tuple(lamps)
    return studio.photograph(model, camera, lighting, 0.5 if rough else 1.5)
