"""The small service robot of the main menu: seven rows of 32 frames."""

import numpy

import look
from registry import job
from world import studio
from world.arms import BRIGHT, GUNMETAL
from world.marcher import Camera
from world.materials import GLASS, haze, lamp, seam, steel
from world.solids import Model, above, ball, box, limb, pillow, ring, rod

CELL = 120

SHELL = steel("#C08830", seam(box((0, 0, 0), (0.25, 0.25, 2))), metal=0.2, wear=0.7)
PALE = steel("#B8BEC6", seam(above(0.98)), metal=0.15)


def arm(reach):
    elbow, hand = (0.30, -0.22, 0), (0.30 + reach * 0.42, -0.51 + reach * 0.28, 0.12)
    model = Model().add(GUNMETAL, ball((0, 0, 0), 0.14), ball(elbow, 0.08), box(hand, 0.09, 0.05))
    return model.add(PALE, limb((0, 0, 0), elbow, 0.08, 0.06), limb(elbow, hand, 0.07, 0.05))


def robot_picture(eye, lid, look, nod, left, right, reach_left, reach_right, flame, turn, lean, height, gears):
    glow = lamp("#58CCFF", 4 * eye)
    head = (
        Model()
        .add(PALE, pillow((0, 0.74, 0), (0.5, 0.34, 0.4), 0.28))
        .add(GLASS, pillow((0, 0.74, 0.28), (0.38, 0.2, 0.16), 0.14))
    )
    head.both(glow, ball((0.15, 0.75, 0.43), (0.07, lid, 0.04))).add(glow, ball((0.28, 1.38, 0), 0.055)).add(
        BRIGHT, limb((0.2, 1.05, 0), (0.28, 1.35, 0), 0.02)
    )
    body = (
        Model()
        .add(SHELL, ball((0, 0, 0), (0.62, 0.52, 0.55)))
        .add(GUNMETAL, ring((0, 0, 0), 0.57, 0.06), rod((0, -0.45, 0), (0, -0.72, 0), 0.3, 0.2))
    )
    body.add(haze("#58CCFF", 5 * eye), ball((0, -0.78, 0), (0.17, flame * 1.3, 0.17))).put(head, turn=(-nod, -look, 0))
    body.put(arm(reach_left), (0.6, 0.02, 0.05), (0, 0, left), flip=True).put(
        arm(reach_right), (0.6, 0.02, 0.05), (0, 0, right)
    )
    model = body.moved((0, height, 0), (0, -turn, lean))
    cog = ring((0, 0, 0), 0.1, 0.045) | box((0, 0, 0.16), (0.03, 0.04, 0.035)).around(6)
    for x, y, spin in gears:
        model.add(BRIGHT, cog.turned(0, spin).turned(90).at(x, y, 0.6))
    camera = Camera((0, 3, 30), (0, 0.12, 0), 3.1, CELL - 2, CELL - 2)
    return studio.photograph(model, camera, studio.house_lights("#80C0FF", ((0, 0.2, 0), 1.7), 0.3, strength=1.9))


STILL = {
    "eye": 1.0,
    "lid": 0.10,
    "look": 0.0,
    "nod": 0.0,
    "left": 0.0,
    "right": 0.0,
    "reach_left": 0.3,
    "reach_right": 0.3,
    "flame": 0.16,
    "turn": 0.0,
    "lean": 0.0,
    "height": 0.0,
    "gears": (),
}


def pose(row, t):
    """What the robot does at the moment t (0 to 1) of a row."""
    wave, half = numpy.sin(2 * numpy.pi * t), numpy.sin(numpy.pi * t)
    ease = t * t * (3 - 2 * t)
    here = dict(STILL, height=0.07 * wave, flame=0.16 + 0.05 * numpy.sin(10 * numpy.pi * t))
    if row == 0:  # hovers and looks around
        here.update(look=22 * wave, lid=0.10 if not 0.46 < t < 0.54 else 0.015)
    elif row == 1:  # turns to the button
        here.update(turn=-65 * ease, look=-15 * half, lean=-5 * ease)
    elif row == 2:  # arrives: leans into its flight, then straightens up
        here.update(turn=-65, lean=-5 - 16 * half, flame=0.16 + 0.16 * half)
    elif row == 3:  # settles
        here.update(turn=-65 + 45 * ease, lean=-5 + 5 * ease, height=0.10 * half)
    elif row == 4:  # points and waits
        here.update(
            turn=-20,
            right=58 + 7 * wave,
            reach_right=1.0,
            look=-18 + 12 * wave,
            lid=0.10 if not 0.7 < t < 0.77 else 0.015,
        )
    elif row == 5:  # juggles gears
        gears = []
        for index in range(3):
            part = (t * 2 + index / 3) % 1
            x, y = 0.95 * numpy.cos(numpy.pi * part), 0.35 + 1.05 * numpy.sin(numpy.pi * part)
            gears.append((x, y, part * 720))
        here.update(
            turn=0,
            left=30 + 18 * numpy.sin(4 * numpy.pi * t),
            right=30 - 18 * numpy.sin(4 * numpy.pi * t),
            reach_left=0.8,
            reach_right=0.8,
            nod=-10,
            look=12 * numpy.sin(4 * numpy.pi * t),
            gears=gears,
        )
    else:  # waves goodbye, sinks and switches off
        gone = max(0.0, (t - 0.6) / 0.4)
        here.update(
            right=(88 + 22 * numpy.sin(8 * numpy.pi * t)) * (1 - gone),
            reach_right=0.9 * (1 - gone),
            nod=28 * gone,
            eye=max(0.06, 1 - gone),
            lid=0.10 * (1 - 0.8 * gone),
            flame=0.16 * (1 - gone) + 0.01,
            height=-0.22 * gone,
        )
    return here


def robot(out):
    sheet = numpy.zeros((7 * CELL, 32 * CELL, 4), numpy.float32)
    cells = [(row, frame) for row in range(7) for frame in range(32)]
    last = {1: 31, 2: 31, 3: 31, 6: 31}  # the others repeat, and don't show their beginning twice
    for row, frame in cells:
        place = sheet[row * CELL + 1 : (row + 1) * CELL - 1, frame * CELL + 1 : (frame + 1) * CELL - 1]
        if frame % 4 == 0 or frame == 31 or not out.draft:
            picture = robot_picture(**pose(row, frame / last.get(row, 32)))
        place[:] = picture
    out.save("misc/Bot_Anim.tga", sheet)


def point(distance, turn, height=0.0):
    return distance * numpy.cos(turn), height, distance * numpy.sin(turn)


def planet_scan(out, number):
    """A wire globe that a scan line draws; it turns, and fades in the last 24 frames. 2 has a ring, 3 has moons."""
    for frame in range(128):
        c = look.Canvas(256, 256)
        drawn, fade, spin = min(1.0, frame / 56), min(1.0, (127 - frame) / 24), frame / 128 * numpy.pi * 1.2
        scan = 128 - 92 + 184 * drawn
        tilt = 0.38

        def seen(x, y, z):
            """On the picture, and whether it lies on the near side; y is up."""
            return (
                128 + 84 * x,
                128 - 84 * (y * numpy.cos(tilt) - z * numpy.sin(tilt)),
                y * numpy.sin(tilt) + z * numpy.cos(tilt) < 0,
            )

        def path(points, colour, width, strength):
            for (x0, y0, near), (x1, y1, _) in zip(points, points[1:]):
                if (y0 + y1) / 2 < scan:
                    c.line([(x0, y0), (x1, y1)], colour, width, strength * fade * (1 if near else 0.28))

        steps = numpy.linspace(0, 2 * numpy.pi, 49)
        for latitude in numpy.radians((-60, -30, 0, 30, 60)):
            path([seen(*point(numpy.cos(latitude), turn, numpy.sin(latitude))) for turn in steps], "#7FB8FF", 1.6, 0.85)
        for meridian in range(6):
            turn = spin + meridian * numpy.pi / 6
            path(
                [seen(numpy.sin(a) * numpy.cos(turn), numpy.cos(a), numpy.sin(a) * numpy.sin(turn)) for a in steps],
                "#5885AA",
                1.3,
                0.8,
            )
        c.ring(128, 128, 85, "#C0C0FF", 2, 0.7 * fade * drawn)
        if number == 1:  # mountains and craters
            for index in range(9):
                turn, high = spin + index * 2.4, numpy.sin(index * 1.7) * 0.7
                reach = numpy.sqrt(1 - high * high)
                x, y, near = seen(*point(reach, turn, high))
                if near and y < scan:
                    c.ring(x, y, 4 + index % 4 * 2, "#C0C0FF", 1.6, 0.9 * fade)
        if number == 2:
            for radius in (1.28, 1.38, 1.46):
                path([seen(*point(radius, turn)) for turn in steps], "#C0C0FF", 1.8, 0.9)
        if number == 3:
            for index, radius in enumerate((1.22, 1.42)):
                path([seen(*point(radius, turn)) for turn in steps], "#5885AA", 1.2, 0.5)
                x, y, near = seen(*point(radius, spin * (2 - index * 0.8) + index * 2))
                if y < scan:
                    c.dot(x, y, 6 - index * 1.5, "#E0E8FF", fade * (1 if near else 0.5))
        if drawn < 1:
            c.fading_line(20, scan, 236, scan, "#A4FFF0", 2.5, 0.95)
            c.spot(128, scan, 40, "#58FFD0", 0.25, 2.8)
        out.save(f"anims/start/{number}/PlanetScan_{frame:04}.png", c.pixels())


def target_scan(out):
    """A bracket closes on a star, pulses and fades."""
    for frame in range(128):
        c = look.Canvas(128, 128)
        closed, fade = min(1.0, frame / 30), min(1.0, (127 - frame) / 24)
        reach = 58 - 32 * closed * (2 - closed) + (2.5 * numpy.sin(frame / 4) if frame > 30 else 0)
        c.spot(64, 64, 16 + 3 * numpy.sin(frame / 6), "#C4DBFF", 0.9 * fade)
        c.dot(64, 64, 2.6, "#FFFFFF", fade)
        for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1)):
            corner = 64 + x * reach, 64 + y * reach
            c.line(
                [(corner[0] - x * 12, corner[1]), corner, (corner[0], corner[1] - y * 12)],
                "#A4C6FF",
                2.5,
                fade * min(1, 0.3 + closed),
            )
        if frame > 34:
            pulse = (frame - 34) % 30 / 30
            c.ring(64, 64, 8 + 30 * pulse, "#58FF80", 1.5, 0.7 * (1 - pulse) * fade)
        out.save(f"anims/start/5/PlanetScan_{frame:04}.png", c.pixels())


job(robot, need="should", cost=60)
for number in (1, 2, 3):
    job(planet_scan, number, need="should", cost=20)
job(target_scan, need="should", cost=4)
