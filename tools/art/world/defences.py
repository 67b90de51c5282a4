"""What guards a colony on the ground: barracks, missiles, the beam cannon; and their blueprints while they aren't built."""

import numpy
from scipy import ndimage

import look
from registry import job
from world import studio
from world.architecture import buildings
from world.arms import BRIGHT, GUNMETAL
from world.marcher import Camera
from world.materials import lamp, paint, panels, ribs, steel
from world.races import RACES, RIMS
from world.solids import Model, box, lathe, limb, ring, rod, slab
from world.vehicles import MARK

PLATES = steel("#8C96A2", panels(0.35, 0.2), metal=0.35, wear=0.8)
CONCRETE = steel("#585C64", panels(0.6, 0.15), metal=0, rough=0.7)


def outline(picture):
    """The same thing not built yet: thin dim lines."""
    alpha = ndimage.gaussian_filter(picture[..., 3], 0.8)
    light = ndimage.gaussian_filter(picture[..., :3].max(axis=2) * picture[..., 3], 0.8)
    edge = numpy.hypot(ndimage.sobel(alpha, 0), ndimage.sobel(alpha, 1)) * 0.5
    inner = numpy.hypot(ndimage.sobel(light, 0), ndimage.sobel(light, 1)) * 0.6
    lines = numpy.clip(numpy.maximum(edge, inner), 0, 1) * 0.55 + 0.07 * alpha
    return numpy.dstack([look.rgb("#5885AA") * numpy.ones((*lines.shape, 1)), lines])


def placed(model, height, size, middle, part, fine=2):
    """A picture of this size (rows, columns), in which the model fills a square part. The colony's screen draws each of these files at a
    place of its own: `middle` is the texel that comes to lie in the middle of the box."""
    camera = Camera((0, height + 11, 20), (0, height, 0), 4.5, part, part)
    lighting = studio.house_lights("#80B0FF", ((0, height, 0), 2.8), 0.4, strength=1.7, fill=0.7)
    picture, (left, top) = numpy.zeros((*size, 4), numpy.float32), numpy.subtract(middle, part // 2)
    picture[top : top + part, left : left + part] = studio.photograph(
        model.moved(turn=(0, -30, 0)), camera, lighting, fine
    )
    return picture


def barracks(out, race):
    tower, hall = buildings(race, 0.09)
    model = Model().add(
        CONCRETE, lathe((1.95, -0.15), (1.85, 0), sides=8), box((0, 0.15, 1.75), (0.55, 0.2, 0.08)).around(8)
    )
    model.add(lamp(RIMS[race], 3), box((0, 0.22, 1.83), (0.2, 0.03, 0.02)).around(8))
    model.put(hall, (-0.3, 0, 0.45), (0, 10, 0), 2.3).put(tower, (0.5, 0, -0.8), (0, 0, 0), 3.0).put(
        hall, (1.0, 0, 0.4), (0, 0, 0), 1.1
    )
    # The screen takes 128 x 128 texels, and its box has the middle at 100: the model goes as far right as it can.
    picture = placed(model, 0.9, (128, 131), (83, 76), 96, 1 if out.draft else 3)[:, :128]
    file = f"planet/barracks/{RACES[race][:3].lower()}_barrack"
    out.save(f"{file}0000.tga", outline(picture))
    out.save(f"{file}1000.tga", picture)


def footing(glow):
    model = (
        Model()
        .add(CONCRETE, lathe((1.75, 0), (1.6, 0.25), sides=8))
        .add(PLATES, slab(((0.9, 0), (1.95, 0), (1.8, 0.3), (0.9, 0.6)), 0.2, 0.06, 0).around(4))
    )
    return model.add(GUNMETAL.plus(ribs(1, 0.1, 0.02)), rod((0, 0, 0), (0, 0.65, 0), 1.0)).add(
        glow, ring((0, 0.45, 0), 1.0, 0.03)
    )


def cradle(load, turn, lift):
    turret = Model().both(PLATES, slab(((-0.7, 0), (0.7, 0), (0.3, 1.0), (-0.4, 1.1)), 0.14, 0.07, 0).at(0.72, 0, 0))
    turret.add(PLATES, rod((0, -0.05, 0), (0, 0.15, 0), 1.05, 0.95)).add(
        GUNMETAL, rod((-0.95, 0.75, 0), (0.95, 0.75, 0), 0.22)
    )
    return turret.put(load, (0, 0.75, 0), (-lift, 0, 0)).moved((0, 0.65, 0), (0, turn, 0))


def beam_cannon(swing):
    glow = lamp("#60C8FF")
    gun = (
        Model()
        .add(PLATES, box((0, 0, -0.1), (0.52, 0.4, 0.8), 0.18))
        .both(PLATES, box((0.22, 0, 1.4), (0.08, 0.17, 0.95), 0.06))
    )
    gun.add(glow, limb((0, 0, 0.7), (0, 0, 2.0), 0.06)).add(
        GUNMETAL, box((0, 0, 0.9), (0.35, 0.24, 0.06), 0.05).row(3, 0.35, 2)
    ).add(MARK, box((0, 0.4, -0.2), (0.12, 0.015, 0.45)))
    return placed(footing(glow).put(cradle(gun, 85 + 22 * swing, 40)), 1.15, (256, 256), (141, 106), 208)


def missile_battery(swing):
    rack = (
        Model()
        .add(PLATES, box((0, 0.25, 0), (0.58, 0.55, 0.85), 0.1))
        .add(GUNMETAL, box((0, 0.25, -0.5), (0.61, 0.58, 0.06), 0.05).row(2, 1.1, 2))
    )
    tips = paint("#B02818", lambda x, y, z: z > 1.3)
    rack.add(
        BRIGHT.plus(tips),
        (
            limb((-0.28, -0.02, 0.5), (-0.28, -0.02, 1.15), 0.19)
            | limb((-0.28, -0.02, 1.15), (-0.28, -0.02, 1.65), 0.19, 0.03)
        )
        .row(2, 0.56)
        .row(2, 0.54, 1),
    )
    return placed(
        footing(lamp("#FF8030")).put(cradle(rack, 80 + 18 * swing, 38 + 6 * swing)), 1.1, (256, 256), (152, 108), 208
    )


GUNS = {"planet/beamr/beamr1": beam_cannon, "planet/missi/missi1": missile_battery}


def guns(out, file):
    """They sweep the sky; the way back has the pictures of the way there."""
    if out.draft:
        pictures = [GUNS[file](0.0)] * 17
    else:
        pictures = [GUNS[file](float(numpy.cos(step / 16 * numpy.pi))) for step in range(17)]
    out.save(f"{file}.tga", outline(pictures[8]))
    for frame in range(32):
        out.save(f"{file}{frame:04}.tga", pictures[abs((frame + 8) % 32 - 16)])


for race in range(len(RACES)):
    job(barracks, race, need="should", cost=1)
for file in GUNS:
    job(guns, file, need="should", cost=10)
