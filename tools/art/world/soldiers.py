"""Soldiers: the envoys of their peoples, armed, about 7 high. Each people has a stance, armour and a gun of its own."""

import numpy

import files
from noise import ramp
from registry import job
from world import finish, studio
from world.arms import GUNMETAL
from world.envoys import ENVOYS
from world.faces import Mien
from world.kits import KITS
from world.marcher import Camera, unit
from world.materials import grain, haze, linear
from world.races import RACES, RIMS
from world.solids import Model, above, ball, beyond, blend, box, limb, pillow, rod, strand

FIRE = haze("#FFE8C0", 9)
DUST = linear("#C8A888") / (linear("#C8A888") @ finish.LUMA)
BUST = 0.56  # the size of an envoy
NECK = 2.74  # how high above the hips his head's middle is
KAMZAK = 5


def joint(start, end, bone, toward):
    """Where elbow or knee lies between two bones of this length."""
    way = numpy.subtract(end, start)
    aside = unit(toward - way * numpy.dot(toward, way) / numpy.dot(way, way))
    return start + way / 2 + aside * max(bone**2 - numpy.dot(way, way) / 4, 0.01) ** 0.5


def between(start, end, low, high):
    """What lies between these shares of the way from start to end."""
    way = numpy.subtract(end, start)
    return beyond(start + way * low, way) & beyond(start + way * high, -way)


def member(model, sleeve, kit, start, middle, end, thick):
    """An arm or leg: muscles in their sleeve, plates on them, and a cap that covers the joint from outside."""
    bend = unit(middle * 2 - start - end)
    for one, other, radii in ((start, middle, (0.88, 1.02, 0.7)), (middle, end, (0.68, 0.86, 0.46))):
        thickest = one + (other - one) * 0.32 - bend * thick * 0.1
        first, full, last = numpy.multiply(radii, thick)
        flesh = blend(thick * 0.2, limb(one, thickest, first, full), limb(thickest, other, full, last))
        model.add(sleeve, flesh)
        model.add(kit.plate, flesh.grown(thick * 0.13) & between(one, other, 0.24, 0.84))
    model.add(kit.trim, rod(start + (middle - start) * 0.62, start + (middle - start) * 0.72, thick * 1.02))
    model.add(kit.plate, cap(middle, bend, unit(end - start), thick))


def cap(place, bend, along, thick):
    """It bends with a knee or an elbow, and has a keel."""
    peak, side = place + bend * thick * 0.2, numpy.cross(bend, along) * 0.75
    pad = blend(thick * 0.1, *(limb(peak, place + way * thick, thick * 0.82, thick * 0.45) for way in (along, -along)))
    for face in (-bend, -bend + side, -bend - side):
        pad = pad.within(thick * 0.05, beyond(place + bend * thick * 1.05, face))
    return pad.within(thick * 0.05, beyond(place + bend * thick * 0.3, bend))


def fist(thick):
    """It holds what runs along x through 0."""
    fingers = strand((0, -0.5, -0.2, 0.27), (0, -0.75, 0.75, 0.27), (0, 0.35, 0.8, 0.23), pieces=3).at(-0.72, 0, 0)
    thumb = limb((-0.75, -0.1, -0.5), (-0.35, 0.65, 0.25), 0.3, 0.24)
    hand = pillow((0, -0.25, -0.35), (0.95, 0.62, 0.5), 0.3) | fingers.row(4, 0.48) | thumb
    return hand.stretched(thick, thick, thick)


def flash(muzzle, size, colour):
    """Fire that leaves a muzzle toward x."""
    model, way = Model(), numpy.array((1, 0, 0)) * size
    model.add(haze(colour, 4), ball(muzzle + way, (1.15 * size, 0.34 * size, 0.34 * size)))
    model.add(haze(colour, 3), ball(muzzle + way * 0.5, (0.16 * size, 0.85 * size, 0.85 * size)))
    return model.add(FIRE, ball(muzzle + way * 0.55, (0.6 * size, 0.2 * size, 0.2 * size)))


def without_arms(body, wide):
    """An envoy's body without the arms that hang at its sides."""
    hanging = box((1.2 * wide + 2, -4.9, 0), (2, 2.6, 4)).mirrored()
    model = Model()
    for solid, stuff, matrix, place in body.parts:
        if not place.any() and (numpy.abs(matrix) == numpy.eye(3)).all():
            solid = solid - hanging
        model.parts.append((solid, stuff, matrix, place))
    return model


def gun_in_hand(kit, light, sway, aim, kick):
    place, turn = (numpy.array(held) * (1 - aim) + numpy.array(aimed) * aim for held, aimed in zip(kit.held, kit.aimed))
    gun = Model().put(kit.gun)
    if kick == 1:
        gun.put(flash(numpy.array(kit.muzzle), 0.5, light))
    return gun.moved(place - (0.3 * kick, 0, 0), turn + (0, 0, 2.5 * sway * (1 - aim) + 4 * kick))


def add_arms(chest, kit, sleeve, gun):
    hands, hold = [numpy.array((side * 1.3 * kit.wide, -0.2, 0.25)) for side in (-1, 1)], numpy.eye(3)
    if gun:
        matrix, grip = gun.parts[0][2:]
        hands = [grip, grip + matrix @ (kit.other_hand, 0, 0)] if kit.other_hand else [hands[0], grip]
        hold = matrix / numpy.linalg.norm(matrix[0])
    for side, hand in zip((-1, 1), hands):
        shoulder = numpy.array((side * 0.83 * kit.wide, 1.55, -0.08))
        member(chest, sleeve, kit, shoulder, joint(shoulder, hand, 1.02, (side, -1, -0.3)), hand, kit.arm)
        chest.parts.append((fist(kit.arm), sleeve, hold, hand))


def add_legs(model, kit, sleeve, hips):
    model.add(sleeve, pillow(hips + (0, 0.05, 0), (0.62 * kit.wide, 0.4, 0.46), 0.3))
    shape = blend(0.15, limb((0, 0.7, -0.05), (0, 0.25, -0.08), 0.27), ball((0, 0.2, 0.25), (0.3, 0.28, 0.55)))
    boot = Model().add(kit.plate, shape & above(0.1))
    boot.add(GUNMETAL, pillow((0, 0.06, 0.18), (0.32, 0.07, 0.6), 0.06))
    for side, (x, y, z, turn), knee in zip((-1, 1), kit.feet, kit.knees):
        hip, ahead = hips + (side * 0.36 * kit.wide, -0.1, 0), (numpy.sin(numpy.radians(turn)), 0, 0.8)
        member(model, sleeve, kit, hip, joint(hip, (x, y, z), 1.55, knee or ahead), numpy.array((x, y, z)), kit.leg)
        model.put(boot, (x, y - 0.45, z), (0, turn, 0), size=(kit.leg / 0.42) ** 0.7)


def trooper(wearer, sway=0.0, armed=True, aim=0.0, kick=0.0):
    """The wearer of one of the KITS. He faces z and waits. With an aim of 1 he takes aim, and a kick of 1 is the moment of
    the shot."""
    kit = KITS[wearer]()
    head, body = (kit.head, kit.body) if kit.body else ENVOYS[wearer](Mien())
    sleeve = kit.sleeve or body.parts[1][1]  # the first part is the neck
    chest = Model().put(without_arms(body, kit.wide), (0, NECK, 0), size=BUST)
    chest.put(kit.head or head, (0, NECK + 0.1, 0.05), (3, 12 + 6 * sway + 16 * aim, -5 * aim), size=BUST * 1.18)
    gun = gun_in_hand(kit, kit.fire or RIMS[wearer], sway, aim, kick) if armed else None
    add_arms(chest, kit, sleeve, gun)
    if armed:
        chest.put(kit.gear).put(gun)
    hips = numpy.array((0.07 * sway, kit.hips - 0.04 * sway * sway, 0))
    model = Model().put(chest, hips, numpy.add(kit.lean, (0, 0, 3 * kick))).put(kit.skirt, hips)
    if kit.feet:
        add_legs(model, kit, sleeve, hips)
    return model.moved(size=kit.size)


def muddy(light, points, away, rays):
    """Dust of the field lies on the legs, and less light falls there."""
    dirt = ramp(points[:, 1] + 0.5 * grain(*points.T, 0.7, 2), 2.6, 0.1)[:, None]
    return light * (1 - 0.6 * dirt) + (light @ finish.LUMA)[:, None] * DUST * 0.4 * dirt


def on_ground(model, camera, rim, stage, shadow, fine, strength=1.8, mist=None):
    """With a soft shadow beneath it, whose half width and half depth are given. The fire of its guns lights it."""
    lighting = studio.house_lights(rim, stage, stage[1] * 0.14, strength=strength, fill=0.7)
    lighting.mist = mist
    for solid, material, matrix, place in model.parts:
        if material is FIRE:
            lighting.lamps += ((matrix @ (solid.low + solid.high) / 2 + place, FIRE.colour, 5, 1),)
    picture = studio.photograph(model, camera, lighting, fine, bloom=0.8)
    rays = camera.rays()
    ground = camera.eye + rays * (camera.eye[1] / numpy.maximum(-rays[..., 1:2], 1e-3))
    dark = 0.7 * numpy.exp(-(((ground[..., 0] / shadow[0]) ** 2 + (ground[..., 2] / shadow[1]) ** 2) ** 2))
    dark *= ramp(numpy.arange(camera.height), camera.height - 1, camera.height * 0.93)[:, None]
    return finish.over(numpy.dstack([numpy.zeros_like(rays), dark]), picture)


def standing(wearer, size=128, fine=2, **pose):
    camera = Camera((1.2, 11, 30), (1.2, 3.55, 0), 8.0, size, size)
    model = trooper(wearer, **pose).moved(turn=(0, 14, 0))
    rim = RIMS[wearer] if isinstance(wearer, int) else "#80C0FF"
    return on_ground(model, camera, rim, ((0, 3.6, 0), 4.3), (2.1, 1.4), fine, 2.3, muddy)


READY, AIMED = {"sway": -1}, {"aim": 1}
POSES = {
    "-": READY,
    "/": {"sway": -0.6, "aim": 0.35},
    "^": {"sway": -0.2, "aim": 0.8},
    "=": AIMED,
    "*": {"aim": 1, "kick": 1},
    "~": {"aim": 1, "kick": 0.5},
}
ROUND = "-/^==*~=*~=*~===*~=*~====^/-----"


# Two behind and the one in front: size, how far right and up, brightness, and how many pictures ahead in the round.
# Nobody fires on the first picture: it is also on the soldiers' cards.
SQUAD = ((0.68, -23, 24, 0.55, 21), (0.68, 24, 27, 0.55, 10), (1, 0, 0, 1, 0))


def squad(pictures, places=SQUAD):
    """Three of a kind on one picture; those behind lie in the shadow of the one in front."""
    whole = numpy.zeros((256, 256, 4), numpy.float32)  # alpha is multiplied in
    for picture, (size, aside, up, bright, _) in zip(pictures, places):
        side, alpha = round(128 * size), picture[..., 3:]
        dim = bright + (1 - bright) * ramp(finish.strongest(picture[..., :3]), 0.85, 1)  # but what glows still does
        one = numpy.dstack([picture[..., :3] * alpha * dim, alpha])
        one = finish.resized(one, side, side, finish.Image.Resampling.HAMMING)
        top, left = 192 - side - up, 128 - side // 2 + aside
        place = whole[top : top + side, left : left + side]
        place[..., :3] *= 1 - 0.8 * finish.blurred(one[..., 3:], 2.5)
        place[:] = place * (1 - one[..., 3:]) + one
    whole = whole[64:192, 64:192]
    return numpy.dstack([whole[..., :3] / numpy.maximum(whole[..., 3:], 1e-4), whole[..., 3:]])


def soldier(out, race):
    """They raise their guns, fire two bursts and lower them again, one after the other; the Kamzak do all at once."""
    name, traced, groups = RACES[race].lower(), {}, {}
    course = ("-" * 32 if out.draft else ROUND)[: 30 if race == 2 else 32]
    for frame in range(len(course)):
        poses = tuple(course[(frame + ahead * (race != KAMZAK)) % len(course)] for *_, ahead in SQUAD)
        for pose in set(poses) - set(traced):
            traced[pose] = standing(race, 128 if out.draft else 256, 1, **POSES[pose])
        if poses not in groups:
            groups[poses] = files.to_bytes(squad([traced[pose] for pose in poses]))
        out.save(f"invasion/{name}/{name[:3]}sol{frame:04}.tga", groups[poses])


for race in range(len(RACES)):
    job(soldier, race, need="must" if race in (0, 4) else "should", cost=5)  # the others' are asked for in battle only
