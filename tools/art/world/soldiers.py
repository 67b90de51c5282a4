"""Soldiers: seven heads high, armoured in their people's metal, with both hands on the rifle. A head is 1 high."""

import numpy

import files
from noise import ramp
from registry import job
from world import finish, studio
from world.arms import GUNMETAL, rifle
from world.envoys import ENVOYS
from world.faces import Mien
from world.marcher import Camera, unit
from world.materials import GLASS, Material, creases, haze, lamp, linear, mottled, panels, ribs, steel
from world.races import RACES, RIMS
from world.solids import Model, ball, blend, box, leaf, limb, pillow, ring, rod, slab, strand

# armour, its trimming, breadth, how round its plates are, whether the people's own mask or head is its helmet
KITS = [
    (
        Material("#7A6044", creases((0.12, 0.7, 0.12), 0.02, 0.6), mottled("#4C5C2C", 0.6), rough=0.45),
        "#A82818",
        1.2,
        1,
        True,
    ),
    (steel("#9A8468", panels(0.45, 0.5), metal=0.3), "#C878B0", 0.9, 0, True),
    (steel("#C0C6D0", rough=0.28, metal=0.7, wear=0.2), "#D8A850", 1.25, 1, False),
    (steel("#6A587C", ribs(1, 0.2, 0.02), metal=0.4), "#C030C0", 0.9, 1, False),
    (steel("#B4BABE", panels(0.6, 0.12), metal=0.1), "#2C9C48", 1.0, 0, False),
    (steel("#8CA0B4", panels(0.5, 0.12), metal=0.2), "#D0E0EC", 1.05, 0, True),
    (Material("#7468C8", mottled("#302870", 0.5), rough=0.2, metal=0.4, glow=0.1), "#C8C0FF", 0.95, 0, False),
    (steel("#A87440", mottled("#4C3820", 0.4), metal=0.6, wear=0.9), "#502018", 1.25, 0, True),
    (Material("#C8BCB0", mottled("#98A0B8", 0.5), rough=0.3, metal=0.3), "#D8A850", 0.88, 1, False),
    (steel("#B08C40", ribs(1, 0.25, 0.015), metal=0.5), "#584078", 0.85, 1, True),
    (steel("#5C6872", metal=0.6), "#18A0B0", 0.92, 0, True),
]
DROID = (steel("#8C949C", panels(0.4), wear=0.9), "#D08020", 0.85, 0, False)
FIRE = haze("#FFE8C0", 9)
SUIT = Material("#2C3038", ribs(1, 0.12, 0.015), rough=0.55)


def helmet(race, armour, trim, glow):
    model = Model()
    if race == 6:  # a knot of light needs no helmet, only a cage
        return model.add(glow, ball((0, 0, 0), 0.24)).add(
            armour, *(ring((0, 0, 0), 0.45, 0.05, (90, turn, 0)) for turn in (0, 60, 120))
        )
    crown = {2: ball((0, -0.1, 0.1), (0.56, 0.36, 0.6)), 8: ball((0, 0.38, -0.14), (0.42, 0.55, 0.5))}.get(race)
    dome = blend(
        0.15,
        ball((0, 0.08, 0), (0.44, 0.46, 0.52)),
        pillow((0, -0.25, 0.1), (0.3, 0.22, 0.38), 0.12),
        *filter(None, [crown]),
    )
    slit = box((0, 0.02, 0.5), (0.6, 0.12, 0.42))
    model.add(armour, dome - slit).add(GLASS, dome.grown(-0.03) & slit).add(
        glow, dome & box((0, 0.02, 0.6), (0.3, 0.022, 0.3))
    ).add(trim, dome.grown(0.03) & box((0, 0.7, 0), (0.07, 0.5, 1)))
    model.both(SUIT, rod((0.35, -0.08, -0.05), (0.5, -0.08, -0.05), 0.17))
    if race == 3:
        model.add(armour, strand((0, 0.3, 0.2, 0.2), (0, 0.9, -0.4, 0.16), (0, 0.1, -1.0, 0.02)))
    return model


def joint(start, end, bone, toward):
    """Where elbow or knee lies between two bones of this length."""
    way = numpy.subtract(end, start)
    aside = unit(toward - way * numpy.dot(toward, way) / numpy.dot(way, way))
    return start + way / 2 + aside * max(bone**2 - numpy.dot(way, way) / 4, 0.01) ** 0.5


def member(model, armour, trim, start, middle, end, thick):
    """An arm or leg: the suit, a plate round each bone, and a cap on the joint."""
    model.add(SUIT, limb(start, middle, thick * 0.85, thick * 0.7) | limb(middle, end, thick * 0.7, thick * 0.55))
    for one, other, radii in ((start, middle, (1.08, 0.88)), (middle, end, (0.98, 0.74))):
        model.add(armour, rod(one + (other - one) * 0.17, one + (other - one) * 0.86, *numpy.multiply(radii, thick)))
    model.add(
        GUNMETAL, box(middle + unit(middle * 2 - start - end) * thick * 0.35, thick * 0.68, thick * 0.4, (0, 30, 0))
    )
    model.add(trim, rod(start + (middle - start) * 0.55, start + (middle - start) * 0.66, thick))


def flash(muzzle, size, colour):
    """Fire that leaves a muzzle toward x."""
    model, way = Model(), numpy.array((1, 0, 0)) * size
    model.add(haze(colour, 4), ball(muzzle + way, (1.15 * size, 0.34 * size, 0.34 * size)))
    model.add(haze(colour, 3), ball(muzzle + way * 0.5, (0.16 * size, 0.85 * size, 0.85 * size)))
    return model.add(FIRE, ball(muzzle + way * 0.55, (0.6 * size, 0.2 * size, 0.2 * size)))


def trooper(race, sway=0.0, armed=True, aim=0.0, kick=0.0):
    """He faces z, the left foot ahead, and holds the rifle across his body; an aim of 1 has it at his shoulder, and a kick
    of 1 is the moment of the shot. A race of None is the droid."""
    armour, trimming, wide, round_, own_head = DROID if race is None else KITS[race]
    light = "#FF5030" if race is None else RIMS[race]
    trim, glow = steel(linear(trimming) * 0.7, metal=0.3), lamp(light, 3.5)

    def shell(middle, half, turn=(0, 0, 0)):
        return (pillow if round_ else box)(middle, half, min(half) * (0.9 if round_ else 0.55), turn)

    chest = Model().add(SUIT, limb((0, 0.1, 0), (0, 1.2, 0), 0.5 * wide) | limb((0, 1.5, 0), (0, 2.3, 0.05), 0.24))
    chest.add(
        armour,
        shell((0, 1.42, 0.05), (0.8 * wide, 0.56, 0.56), (8, 0, 0)),
        shell((0, 0.42, 0.08), (0.52 * wide, 0.13, 0.46)).row(2, 0.27, 1),
    )
    chest.add(armour, ring((0, 2.0, 0), 0.38, 0.11, (14, 0, 0))).add(glow, box((0.3, 1.6, 0.6), (0.14, 0.035, 0.04)))
    chest.add(armour, shell((0, 1.35, -0.78), (0.58, 0.68, 0.32))).both(
        trim, limb((0.36, 0.7, -1.1), (0.36, 1.7, -1.1), 0.18)
    )
    chest.both(armour, shell((1.02 * wide, 1.8, 0), (0.42, 0.3, 0.44), (0, 0, -28))).both(
        trim, shell((1.1 * wide, 1.93, 0), (0.13, 0.22, 0.46), (0, 0, -28))
    )
    if race == 9:
        chest.pair(Model().add(armour, leaf(3.0, 0.5, -0.1)), (0.3, 1.9, -1.0), (0, -30, -160))
    elif race in (1, 4, None):
        chest.add(SUIT, limb((-0.45, 1.9, -0.85), (-0.5, 3.0, -0.95), 0.03))
    head = ENVOYS[race](Mien())[0].moved(size=0.45) if own_head else helmet(race, armour, trim, glow)
    chest.put(head, (0, 2.6, 0.1), (3 + 3 * aim, 30 + 8 * sway + 34 * aim, -7 * aim))
    gun = (
        Model()
        .put(rifle(GUNMETAL, light, 2.7, 0.08), size=1.12)
        .add(SUIT, ball((-0.05, -0.08, 0), 0.21), ball((1.2, 0.05, 0), 0.21))
    )
    if kick == 1:
        gun.put(flash(numpy.array((2.95, 0.4, 0)), 0.62, light))
    gun = gun.moved(
        (-0.35 + 0.45 * aim - 0.32 * kick, 0.72 + 0.93 * aim, 1.05 - 0.2 * aim),
        (0, -12 + 8 * aim, (13 + 2.5 * sway) * (1 - aim) + 5 * kick),
    )
    matrix, grip = gun.parts[0][2:]
    for side, hand in ((-1, grip), (1, grip + matrix @ (1.2, 0, 0))):
        hand = hand if armed else numpy.array((side * 1.4, -0.25, 0.2))
        shoulder = numpy.array((side * wide, 1.65, 0))
        member(
            chest, armour, trim, shoulder, joint(shoulder, hand, 1.0, numpy.array((side, -1, -0.3))), hand, 0.29 * wide
        )
    hips = numpy.array((0.07 * sway, 3.62 - 0.04 * sway * sway, 0))
    lean = (4 + 2 * aim, 8, -2 - 4 * aim + 4 * kick)
    model = Model().put(chest.put(gun) if armed else chest, hips + (0, 0.15, 0), lean)
    model.add(armour, shell(hips, (0.6 * wide, 0.3, 0.44))).add(
        SUIT, box(hips + (-0.45, 0.2, 0.42), (0.13, 0.16, 0.12), 0.04).row(4, 0.3)
    )
    for side, foot, turn in ((-1, (-1.2, 0.45, 0.2), 5), (1, (1.25, 0.45, -0.05), 62)):
        hip, ahead = hips + (side * 0.4 * wide, -0.1, 0), numpy.array((numpy.sin(numpy.radians(turn)), 0, 0.8))
        member(model, armour, trim, hip, joint(hip, foot, 1.66, ahead), numpy.array(foot), 0.42 * wide**0.7)
        boot = slab(((-0.35, 0), (0.75, 0), (0.72, 0.24), (0.28, 0.45), (0.26, 0.7), (-0.32, 0.7)), 0.29, 0.1, axis=0)
        model.put(
            Model().add(armour, boot).add(SUIT, box((0, 0.04, 0.2), (0.31, 0.06, 0.58))),
            (foot[0], 0, foot[2]),
            (0, turn, 0),
        )
    return model


def on_ground(model, camera, rim, stage, shadow, fine):
    """With a soft shadow beneath it, whose half width and half depth are given. The fire of its guns lights it."""
    lighting = studio.house_lights(rim, stage, stage[1] * 0.14, strength=1.8, fill=0.7)
    for solid, material, matrix, place in model.parts:
        if material is FIRE:
            lighting.lamps += ((matrix @ (solid.low + solid.high) / 2 + place, FIRE.colour, 5, 1),)
    picture = studio.photograph(model, camera, lighting, fine, bloom=0.8)
    rays = camera.rays()
    ground = camera.eye + rays * (camera.eye[1] / numpy.maximum(-rays[..., 1:2], 1e-3))
    dark = 0.7 * numpy.exp(-(((ground[..., 0] / shadow[0]) ** 2 + (ground[..., 2] / shadow[1]) ** 2) ** 2))
    dark *= ramp(numpy.arange(camera.height), camera.height - 1, camera.height - 9)[:, None]
    return finish.over(numpy.dstack([numpy.zeros_like(rays), dark]), picture)


def standing(race, fine=2, **pose):
    camera = Camera((0.45, 11, 30), (0.45, 3.5, 0), 8.2, 128, 128)
    model = trooper(race, **pose).moved(turn=(0, 14, 0))
    return on_ground(
        model, camera, RIMS[race or 0] if race is not None else "#80C0FF", ((0, 3.6, 0), 4.3), (2.1, 1.4), fine
    )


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
SQUAD = ((0.66, -33, 17, 0.84, 21), (0.64, 25, 21, 0.84, 10), (0.90, -3, 0, 1, 0))


def squad(pictures):
    """Three of a kind on one picture."""
    whole = numpy.zeros((256, 256, 4), numpy.float32)  # alpha is multiplied in
    for picture, (size, aside, up, bright, _) in zip(pictures, SQUAD):
        side, alpha = round(128 * size), picture[..., 3:]
        one = finish.resized(numpy.dstack([picture[..., :3] * alpha * bright, alpha]), side, side)
        top, left = 192 - side - up, 128 - side // 2 + aside
        place = whole[top : top + side, left : left + side]
        place[:] = place * (1 - one[..., 3:]) + one
    whole = whole[64:192, 64:192]
    return numpy.dstack([whole[..., :3] / numpy.maximum(whole[..., 3:], 1e-4), whole[..., 3:]])


def soldier(out, race):
    """They raise their rifles, fire two bursts and lower them again, one after the other."""
    name, traced, groups = RACES[race].lower(), {}, {}
    course = ("-" * 32 if out.draft else ROUND)[: 30 if race == 2 else 32]
    for frame in range(len(course)):
        poses = tuple(course[(frame + ahead) % len(course)] for *_, ahead in SQUAD)
        for pose in set(poses) - set(traced):
            traced[pose] = standing(race, 1 if out.draft else 2, **POSES[pose])
        if poses not in groups:
            groups[poses] = files.to_bytes(squad([traced[pose] for pose in poses]))
        out.save(f"invasion/{name}/{name[:3]}sol{frame:04}.tga", groups[poses])


for race in range(len(RACES)):
    job(soldier, race, need="must" if race in (0, 4) else "should", cost=5)  # the others' are asked for in battle only
