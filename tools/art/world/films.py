"""The films. Each prepares its pictures and answers what draws a moment between 0 and 1."""

import functools
import math

import cairo
import numpy

import film
import look
from noise import mix, ramp
from registry import job, random
from world.laboratory import laboratory
from world.landing import landing
from world.landscapes import landscape
from world.newsroom import news
from world.people import portrait
from world.planets import ring_picture
from world.races import RACES, RIMS
from world.ruin import burning_worlds, surrender_picture
from world.stage import (
    CALM,
    HEIGHT,
    WIDTH,
    Stage,
    between,
    ease,
    galaxy,
    glow,
    in_and_out,
    lettering,
    planet,
    shots,
    space,
    sun,
    surface,
)
from world.vessels import AHEAD, BEHIND, FLANK, Vessel, probe

# --- What runs without end or stands at the beginning


def menu():
    sky, world_, ring = (
        space("menu film", "#1E4FA8", "#5A2E9C"),
        planet("gas", 1100, 0.35, 0.30),
        surface(ring_picture("Bright")),
    )
    moon, star = planet("moon", 150), sun()

    def draw(stage, t):
        angle = 2 * math.pi * t  # drifts on a long oval, so that the end meets the beginning
        x, y = math.sin(angle), math.cos(angle)
        stage.lay(sky, 960 + 60 * x, 540 + 24 * y, 1.0)
        stage.lay(star, 210 + 40 * x, 170 + 14 * y, 1.2, light=True)
        stage.lay(ring, 690 + 110 * x, 640 + 36 * y, 1.85, turn=angle / 9, flat=0.23, tilt=-0.24, clip=-1)
        stage.lay(world_, 690 + 110 * x, 640 + 36 * y, 0.80)
        stage.lay(ring, 690 + 110 * x, 640 + 36 * y, 1.85, turn=angle / 9, flat=0.23, tilt=-0.24, clip=1)
        stage.lay(moon, 1130 + 170 * x, 330 + 60 * y, 0.8)
        dark = cairo.LinearGradient(1100, 0, 1500, 0)  # the column of the menu stands there
        dark.add_color_stop_rgba(0, 0.01, 0.015, 0.03, 0)
        dark.add_color_stop_rgba(1, 0.01, 0.015, 0.03, 0.72)
        stage.pen.set_source(dark)
        stage.pen.paint()

    return draw


def first_logo():
    """A ring of light closes round the word Quorvex."""
    word, spark = lettering("QUORVEX", 120), glow("#7FB0FF", 260)

    def draw(stage, t):
        closed = between(t, 0.05, 0.6)
        pen = stage.pen
        pen.set_line_cap(cairo.LINE_CAP_ROUND)
        for width, alpha in ((26, 0.10), (12, 0.22), (4, 0.95)):
            pen.set_source_rgba(0.64, 0.78, 1, alpha * (1 - between(t, 0.85, 1)))
            pen.set_line_width(width)
            pen.save()
            pen.translate(960, 540)
            pen.scale(1, 0.42)
            pen.new_path()
            pen.arc(0, 0, 820, -math.pi / 2, -math.pi / 2 + 2 * math.pi * closed + 0.001)
            pen.restore()
            pen.stroke()
        angle = -math.pi / 2 + 2 * math.pi * closed
        stage.lay(
            spark,
            960 + 820 * math.cos(angle),
            540 + 344 * math.sin(angle),
            1 + between(t, 0.55, 0.62) * 3,
            alpha=1 - between(t, 0.58, 0.75),
            light=True,
        )
        stage.lay(word, 960, 540, 0.96 + 0.06 * t, alpha=between(t, 0.35, 0.65) * (1 - between(t, 0.86, 1)))

    return draw


def second_logo():
    """The galaxy turns into the game's emblem: a four-pointed star in a broken ring."""
    spiral = galaxy(1)
    c = look.Canvas(700, 700)
    for start in (12, 102, 192, 282):
        c.ring(350, 350, 290, "#C4DBFF", 26, 1, start, start + 66)
    points = [
        (350 + r * math.cos(a), 350 + r * math.sin(a))
        for a, r in ((k * math.pi / 4, 330 if k % 2 == 0 else 62) for k in range(8))
    ]
    c.fill(points, "#FFFFFF", bottom="#A4C6FF")
    emblem, light = surface(c.pixels() / numpy.float32(255)), glow("#A4C6FF", 900)

    def draw(stage, t):
        change = between(t, 0.42, 0.62)
        stage.lay(
            spiral,
            960,
            540,
            1.1 - 0.5 * ease(min(1, t / 0.6)),
            turn=1.8 * t,
            alpha=between(t, 0, 0.12) * (1 - change),
            light=True,
        )
        stage.lay(
            light,
            960,
            540,
            0.4 + 2.2 * math.sin(math.pi * between(t, 0.36, 0.74)),
            alpha=math.sin(math.pi * between(t, 0.36, 0.74)),
            light=True,
        )
        stage.lay(emblem, 960, 540, 0.62 + 0.05 * t, alpha=change * (1 - between(t, 0.88, 1)))

    return draw


# --- Stories


def jump(stage, t, colour=(0.65, 0.8, 1)):
    """Stars become lines; then all is light."""
    rng, pen = random("jump"), stage.pen
    reach = 1 + 30 * t**3
    pen.set_line_cap(cairo.LINE_CAP_ROUND)
    for _ in range(260):
        angle, start, wide = rng.uniform(0, 2 * math.pi), rng.uniform(60, 1100), rng.uniform(0.8, 3)
        near = start * (1 + 0.5 * t)
        x, y = math.cos(angle), math.sin(angle)
        pen.set_source_rgba(*colour, 0.25 + 0.6 * t)
        pen.set_line_width(wide)
        pen.move_to(960 + near * x, 500 + near * y)
        pen.line_to(960 + (near + start * 0.03 * reach) * x, 500 + (near + start * 0.03 * reach) * y)
        pen.stroke()
    stage.shade(between(t, 0.78, 0.97), (0.86, 0.93, 1))


def intro():
    """A ship leaves the home world, jumps, and lights its way from star to star."""
    sky, earth, star = space("intro near", "#1E4FA8", "#2E8C9C"), planet("earth", 1500, 0.45), sun(size=900)
    moon, spiral, spark = planet("moon", 200), galaxy(1), glow("#A8D8FF", 200)
    flank, leaving = Vessel(4, 1790, 1000, **FLANK), Vessel(4, 1100, 760, **BEHIND)

    def passing(stage, t):
        stage.lay(sky, 960 - 30 * t, 540)
        stage.lay(star, 1560 - 20 * t, 190, 1.2, light=True)
        stage.lay(earth, 640 - 50 * t, 1150 - 30 * t, 1.15)
        flank.lay(stage, 2650 - 2500 * t, 470 + 50 * t, 1.05, t)

    def farther(stage, t):
        stage.lay(sky, 900 + 20 * t, 560, 1.0, turn=math.pi)
        stage.lay(star, 760, 330 + 30 * t, 1.5, light=True)
        stage.lay(earth, 1560 + 60 * t, 900 + 50 * t, 0.92)
        stage.lay(moon, 1010 + 20 * t, 250, 0.5)
        gone = 1 - (1 - t) ** 2
        for x, y, size, late in ((1050, 130, 0.2, 0.1), (1500, 300, 0.28, 0.05), (1120, 640, 0.95, 0)):
            there = 1 - 0.72 * max(0, gone - late)
            leaving.lay(stage, 800 + (x - 800) * there, 380 + (y - 380) * there, size * there, t)

    def leap(stage, t):
        stage.lay(sky, 960, 540, 1 + 0.25 * t * t, turn=math.pi)
        leaving.lay(stage, 960, 520, 0.36 * (1 - 0.9 * between(t, 0.55, 0.9)), t, 1 + t, curve=0)
        jump(stage, t)

    rng = random("the way")
    stars = ((rng.normal(0, 360), rng.normal(0, 170)) for _ in range(46))
    stars = sorted(
        (place for place in stars if math.hypot(place[0] / 760, place[1] / 330) < 1),
        key=lambda place: math.hypot(place[0] + 330, place[1] - 90),
    )

    def arrival(stage, t):
        stage.lay(sky, 960, 540, 1.0)
        stage.shade(0.72)
        size, turn = 1.75 - 0.45 * ease(t), 0.10 * t
        for alpha in (1, 0.25 + 0.75 * t):  # it grows brighter
            stage.lay(spiral, 960, 540, size, turn=turn, flat=0.62, tilt=-0.16, alpha=alpha, light=True)
        pen, lit = stage.pen, 1 + (len(stars) - 1) * between(t, 0.05, 0.8)
        places = []
        for x, y in stars:
            x, y = x * math.cos(turn) - y * math.sin(turn), x * math.sin(turn) + y * math.cos(turn)
            places.append((960 + x * size * 0.75, 540 + (y - 0.16 * x) * size * 0.75))
        for index, (x, y) in enumerate(places[: int(lit) + 1]):
            new = min(1.0, lit - index)
            if index:  # from the nearest that is lit already
                a, b = min(places[:index], key=lambda other: math.hypot(other[0] - x, other[1] - y))
                pen.set_source_rgba(0.55, 0.8, 1, 0.5)
                pen.set_line_width(2)
                pen.move_to(a, b)
                pen.line_to(a + (x - a) * new, b + (y - b) * new)
                pen.stroke()
            stage.lay(spark, x, y, 0.24 + 0.5 * math.sin(math.pi * new), alpha=new, light=True)
        stage.shade(1 - between(t, 0, 0.12), (0.86, 0.93, 1))
        return CALM

    return shots((7, passing), (6, farther), (3, leap), (9, arrival))


def fleet(stage, vessels, t, places):
    """Places: x, y, size, how far each flies meanwhile; the far ones first."""
    for index, (x, y, size, way) in enumerate(places):
        vessels[index % len(vessels)].lay(stage, x - way * t, y + 0.04 * way * t, size, t + index)


def fireworks(stage, t, lamps):
    rng = random("fireworks")
    for index in range(16):
        x, y, when = rng.uniform(250, 1650), rng.uniform(90, 430), 0.08 + 0.055 * index
        age = (t - when) * 7
        if 0 < age < 1.6:
            stage.lay(lamps[index % len(lamps)], x, y, 1.6, alpha=math.exp(-4 * age), light=True)
            for spark in range(42):
                angle, reach = spark * math.pi / 21, (80 + 70 * (spark % 3)) * (1 - math.exp(-3 * age))
                stage.lay(
                    lamps[index % len(lamps)],
                    x + reach * math.cos(angle),
                    y + reach * math.sin(angle) * 0.9 + 50 * age * age,
                    0.3,
                    alpha=1 - age / 1.6,
                    light=True,
                )


def human_triumph():
    """The fleet comes home, and the capital greets it. The last words stand on the lowest third."""
    sky, earth, star = space("parade earth", "#2E8C9C", "#1E4FA8"), planet("earth", 1500, 0.6), sun(size=900)
    flank, ahead = Vessel(4, 1790, 1000, **FLANK), Vessel(4, 1000, 640, **AHEAD)
    town, lamps = surface(landscape(4, 2080, 1170, 0, 1, True)), [
        glow(colour, 200) for colour in ("#60FF90", "#FFD870", "#80C0FF")
    ]

    def near(stage, t):
        stage.lay(sky, 960 + 30 * t, 540)
        stage.lay(earth, 1250 + 40 * t, 1120, 1.2)
        flank.lay(stage, 2300 - 1800 * t, 420, 1.1, t)

    def all_of_them(stage, t):
        stage.lay(sky, 960 + 50 * t, 540 + 20 * t, turn=math.pi)
        stage.lay(star, 330, 190 + 20 * t, 1.3, light=True)
        stage.lay(earth, 700 + 40 * t, 1010 + 50 * t, 1.0)
        places = [(1180 + 130 * n, 180 + 20 * n * (-1) ** n, 0.13, 90) for n in range(5)]
        places += [(1000, 310, 0.24, 170), (1500, 260, 0.27, 190), (1880, 400, 0.36, 270), (1330, 540, 0.85, 420)]
        fleet(stage, [ahead], t, places)

    def home(stage, t):
        stage.lay(town, 960, 540 + 20 * t, 0.94 + 0.07 * ease(t))
        stage.shade(0.3, (0.02, 0.02, 0.09))
        fleet(stage, [ahead], t, [(1500, 150, 0.10, 260), (1700, 215, 0.15, 380), (1950, 130, 0.22, 560)])
        fireworks(stage, t, lamps)

    return shots((7, near), (7, all_of_them), (10, home))


def alien_triumph():
    """Peoples who were strangers fly side by side, up into the stars. The last words stand on the lowest third."""
    sky, globe, star = space("parade desert", "#9C5A2E", "#1E4FA8"), planet("desert", 1500, 0.3), sun(size=900)
    vessels = [Vessel(race, 900, 600, **AHEAD) for race in range(len(RACES))]  # whoever wins is among them
    spiral, lamp = galaxy(2), glow("#FFD890", 200)

    def near(stage, t):
        stage.lay(sky, 960 + 30 * t, 540)
        stage.lay(globe, 700 + 40 * t, 1160, 1.2)
        places = [(1150 + 330 * n, 190 + 170 * (n % 3), 0.5 + 0.1 * (n % 3), 2900) for n in range(len(vessels))]
        fleet(stage, vessels, t, places)

    def all_of_them(stage, t):
        stage.lay(sky, 960 + 50 * t, 540, turn=math.pi)
        stage.lay(star, 300, 210, 1.3, light=True)
        stage.lay(globe, 640, 1080 + 60 * t, 1.05)
        rows = [divmod(n, 4) for n in range(len(vessels))]
        places = [(860 + 270 * n + 90 * row, 130 + 190 * row, 0.24 + 0.07 * row, 130) for row, n in rows]
        fleet(stage, vessels, t, places)

    rng = random("worlds of the victors")
    worlds = [(rng.normal(0, 330), rng.normal(0, 150), rng.uniform(0.05, 0.75)) for _ in range(70)]

    def rising(stage, t):
        stage.lay(sky, 960, 540 + 50 * t)
        stage.shade(0.6)
        stage.lay(spiral, 960, 330, 1.5 + 0.12 * t, turn=0.08 * t, flat=0.55, tilt=0.2, light=True)
        for x, y, when in worlds:
            new = between(t, when, when + 0.06)
            stage.lay(
                lamp,
                960 + x * (1.5 + 0.12 * t),
                330 + (y + 0.2 * x) * 1.5,
                0.16 + 0.3 * math.sin(math.pi * new),
                alpha=new,
                light=True,
            )
        fleet(stage, vessels, t, [(380 + 130 * n, 570 + 35 * (n % 3), 0.19, 110) for n in range(len(vessels))])
        return CALM

    return shots((6, near), (8, all_of_them), (9, rising))


def lights_out():
    """A world goes dark, then one after the other, and something looks out of the darkness."""
    sky, spiral, globe = space("rezidiv", "#5A2E9C", "#3A2E9C"), galaxy(3), planet("oceanic", 1200, 0.1)
    vessel, rng = Vessel(6, 1500, 900, **AHEAD), random("lights out")
    violet, white, eye = glow("#9C86FF", 300), glow("#FFE2B0", 200), surface(portrait(6, WIDTH, HEIGHT, 1))
    worlds = [(rng.normal(0, 300), rng.normal(0, 150), rng.uniform(0.05, 0.8)) for _ in range(70)]

    def eclipse(stage, t):
        stage.lay(sky, 960 + 40 * t, 540)
        gone = between(t, 0.45, 0.85)
        stage.lay(globe, 620, 640, 0.9)
        stage.pen.set_source_rgba(0.01, 0.005, 0.03, 0.93 * gone)
        stage.pen.arc(620, 640, 531, 0, 2 * math.pi)
        stage.pen.fill()
        stage.lay(violet, 700, 560, 9 * math.sin(math.pi * between(t, 0.38, 0.8)), alpha=0.7 * (1 - gone), light=True)
        vessel.lay(stage, 1950 - 800 * ease(t), 420 + 60 * t, 0.95, t)

    def galaxy_wide(stage, t):
        stage.lay(sky, 960, 540, turn=math.pi)
        stage.shade(0.65)
        stage.lay(spiral, 960, 540, 1.55 + 0.1 * t, turn=0.08 * t, flat=0.6, tilt=-0.2, alpha=1 - 0.75 * t, light=True)
        for x, y, when in worlds:
            taken = between(t, when, when + 0.05)
            flare = math.sin(math.pi * taken)
            x, y = 960 + 1.6 * x, 540 + 1.6 * y - 0.3 * x
            stage.lay(white, x, y, 0.26, alpha=1 - taken, light=True)
            stage.lay(violet, x, y, 0.1 + 0.7 * flare, alpha=0.2 * taken + 0.7 * flare, light=True)
        return CALM

    def watcher(stage, t):
        stage.lay(eye, 960, 540, 1.0 + 0.07 * t, alpha=between(t, 0, 0.4))
        stage.lay(violet, 960, 400, 3 + 0.3 * math.sin(40 * t), alpha=0.16 * between(t, 0.3, 0.6), light=True)
        return CALM

    return shots((7, eclipse), (8, galaxy_wide), (6, watcher))


def dark_ring():
    """Dark ships close round a star, until only their own light is left."""
    sky, star = space("rivozad", "#0E5C6C", "#1E4FA8"), sun(size=1100)
    vessel, flank, ring = Vessel(10, 900, 560, **AHEAD), Vessel(10, 1790, 1000, **FLANK), glow("#00E5F5", 500)
    face = surface(portrait(10, WIDTH, HEIGHT, 1))

    def before_the_sun(stage, t):
        stage.lay(sky, 960 - 30 * t, 540)
        stage.lay(star, 880, 520, 2.1, light=True)
        flank.lay(stage, 2300 - 1750 * t, 600, 1.0, t)

    def closing(stage, t):
        stage.lay(sky, 960, 540, 1.04 - 0.03 * t, turn=math.pi)
        shut = between(t, 0.05, 0.9)
        stage.lay(star, 960, 520, 1.5 - 1.25 * shut, light=True)
        ships = []
        for index in range(12):
            angle = 2 * math.pi * index / 12 + 0.5 * t
            reach = 1300 - 780 * shut
            ships.append((520 + 0.42 * reach * math.sin(angle), 960 + reach * math.cos(angle)))
        for y, x in sorted(ships):  # those behind the star are smaller; all point at it
            size = 0.18 + 0.30 * (y - 150) / 800
            stage.lay(ring, x, y, 1.1 * size, alpha=0.5 * shut, light=True)
            vessel.lay(stage, x, y, size, t, mirrored=x < 960, curve=5)

    def face_of_night(stage, t):
        stage.lay(face, 960, 540, 1.0 + 0.07 * t, alpha=between(t, 0, 0.35))
        return CALM

    return shots((7, before_the_sun), (9, closing), (6, face_of_night))


def bomb_light(size=300):
    """Falls to the left; behind it a tail."""
    y, x = numpy.mgrid[-1 : 1 : size // 6 * 1j, 0 : 1 : size * 1j].astype(numpy.float32)
    back, front = numpy.maximum(0, (x - 0.06) / 0.94), numpy.maximum(0, 1 - x / 0.06)
    light = numpy.exp(-((2 * numpy.hypot(y, front) / (1 - 0.75 * back)) ** 2)) * (1 - back) ** 1.5
    tint = mix(look.rgb("#FF5A18"), look.rgb("#FFF0D0"), ramp(light, 0.1, 0.7)[..., None])
    return surface(numpy.dstack([tint, light * ramp(numpy.abs(y), 1, 0.8)]))


def bombardment(before, after, bombs):
    """A world whose towns are hit, and then burn as in the second picture. Bombs: about where each falls, and when."""
    towns = numpy.argwhere(after[..., 0] > before[..., 0] + 0.4)[::20, ::-1] - before.shape[0] / 2
    hits = [(*min(towns, key=lambda town: math.dist(town, place)), when) for *place, when in bombs]
    before, after, bomb, flash = surface(before), surface(after), bomb_light(), glow("#FF6A20", 300)

    def draw(stage, x, y, size, now):
        stage.lay(before, x, y, size)
        for a, b, when in hits:
            stage.lay_part(after, x, y, size, a, b, 230 * between(now, when, when + 2.5))
        for a, b, when in hits:
            a, b, left, age = x + size * a, y + size * b, (when - now) / 1.8, now - when
            if 0 < left < 1:  # it has passed the viewer, and so it seems to slow down
                head, tail = (0.3 * way / (1 - 0.7 * way) for way in (left, min(1, left + 0.12)))
                far = 850 * (head + tail)
                stage.lay(bomb, a + 0.83 * far, b - 0.56 * far, 5.7 * (tail - head), tilt=-0.6, flat=0.35, light=True)
            elif 0 <= age < 1:
                stage.lay(flash, a, b, 1.2, alpha=1 - 8 * age, light=True)
                stage.lay(flash, a, b, 0.3 + 0.8 * age, alpha=(1 - age) ** 2, light=True)

    return draw


def defeat():
    """Bombs fall on the night side of the home world, whoever sends them; fires; a banner is lowered."""
    sky, rng = space("defeat", "#7A2A1C", "#3A1E5C"), random("bombs")
    bombs = [(*rng.uniform(-420, 420, 2), rng.uniform(1.2, 12.6)) for _ in range(60)]
    calm, early, late = burning_worlds(1500, -2, 0.3, 1.1)
    first = bombardment(calm, early, [(x, y / 2 - 200, when) for x, y, when in bombs if when < 8])
    others = bombardment(early, late, [bomb for bomb in bombs if bomb[2] > 7])
    ruins = surface(surrender_picture(WIDTH, HEIGHT))

    def beginning(stage, t):
        stage.lay(sky, 960 - 40 * t, 540)
        stage.shade(0.4)
        first(stage, 620, 960, 1.0, 7 * t)

    def burning(stage, t):
        stage.lay(sky, 960 - 40 * t, 540)
        stage.shade(0.45)
        others(stage, 960, 640, 0.92 + 0.08 * t, 7 + 7 * t)

    def surrendered(stage, t):
        stage.lay(ruins, 960, 540, 1.08 - 0.06 * t)
        stage.shade(between(t, 0.6, 0.98))
        return CALM

    return shots((7, beginning), (7, burning), (8, surrendered))


def discovery():
    """A probe calls into the silence. Strange lights answer, and one of them comes."""
    sky, globe = space("discovery", "#1E4FA8", "#2E8C9C"), planet("oceanic", 1100, 0.1)
    craft, lamp, visitor = surface(probe(1000, 800)), glow("#BFE4FF", 300), Vessel(3, 1970, 1150, **AHEAD)
    rng = random("answers")
    answers = [
        (glow(colour, 300), rng.uniform(250, 1700), rng.uniform(120, 900), 0.08 + 0.075 * index)
        for index, colour in enumerate(RIMS[:4] + RIMS[5:])
    ]

    def call(stage, x, y, t, size):
        for ring in range(4):
            spread = (t * 5 + ring / 4) % 1
            stage.pen.set_source_rgba(0.6, 0.85, 1, 0.8 * (1 - spread))
            stage.pen.set_line_width(3)
            stage.pen.new_path()
            stage.pen.arc(x, y, size * (0.08 + spread), 0, 2 * math.pi)
            stage.pen.stroke()

    def calling(stage, t):
        stage.lay(sky, 960 - 30 * t, 540)
        stage.lay(globe, 330 - 40 * t, 1000, 1.0)
        stage.lay(craft, 1120 + 70 * t, 520 - 30 * t, 1.0, turn=0.05 * t)
        call(stage, 905 + 70 * t, 330 - 30 * t, t, 900)

    def answered(stage, t):
        stage.lay(sky, 960 - 40 * t, 540, turn=math.pi)
        for light, x, y, when in answers:
            beat = 0.7 + 0.3 * math.sin(50 * t + x)
            first = between(t, when, when + 0.04)
            stage.lay(
                light,
                x - 20 * t,
                y,
                (0.4 + 0.9 * (1 - between(t, when + 0.03, when + 0.2))) * beat,
                alpha=first,
                light=True,
            )
        stage.lay(craft, 960 + 30 * t, 560, 0.13)
        return CALM

    def visited(stage, t):
        stage.lay(sky, 960 - 20 * t, 540)
        stage.lay(lamp, 900 - 200 * t, 300, 5, alpha=0.25 * t, light=True)
        visitor.lay(stage, 2500 - 1500 * ease(min(1, t * 1.15)), 400, 1.0, t)
        stage.lay(craft, 560, 840 + 20 * t, 0.36, turn=-0.06 * t)

    return shots((6, calling), (8, answered), (8, visited))


NAMES = """QUORVEX||A game of stars and peoples|||WORLDS AND SHIPS|drawn by programs|from tables and seeds|||MUSIC|on the instruments of Fluid R3|one motif of five notes|||
TYPEFACES|Play|Jura|B612 Mono|DejaVu||||THANK YOU FOR PLAYING""".replace(
    "\n", ""
).split(
    "|"
)


def credits_():
    sky, far = space("credits", "#1E4FA8", "#5A2E9C"), space("credits far", "#2E8C9C", "#1E4FA8")
    lines = [
        lettering(
            text,
            54 if text.isupper() else 34,
            "#FFFFFF" if text.isupper() else "#C4DBFF",
            "Jura-Bold" if text.isupper() else "Play-Regular",
            0.3 if text.isupper() else 0.08,
        )
        if text
        else None
        for text in NAMES
    ]

    def draw(stage, t):
        stage.lay(sky, 960 + 170 * (0.5 - t), 540 + 90 * (0.5 - t))
        stage.lay(far, 960 - 170 * (0.5 - t), 540, alpha=0.5 - 0.5 * math.cos(2 * math.pi * t * 2))
        stage.shade(0.35)
        for index, line in enumerate(lines):
            y = 1180 + index * 92 - t * (len(lines) * 92 + 640)
            if line and -80 < y < 1160:
                stage.lay(line, 960, y, alpha=min(1, (y + 60) / 200, (1140 - y) / 200))
        in_and_out(stage, t, 0.02)

    return draw


# The home worlds from afar: the climates of the races' templates, in which their landscapes lie too
WORLDS = "oceanic desert terran volcanic earth desert metallic arctic oceanic arctic barren".split()


def encounter(race):
    """The race's ship comes out of the dark and passes by; then its envoy looks at the viewer."""
    sky, star = space(f"encounter {race}", "#1E4FA8", "#5A2E9C"), sun(size=800)
    ahead, flank = Vessel(race, 1400, 820, **AHEAD), Vessel(race, 1790, 1000, **FLANK)
    envoy = surface(portrait(race, WIDTH, HEIGHT, 1))

    def coming(stage, t):
        stage.lay(sky, 960 - 20 * t, 540)
        stage.lay(star, 1480, 260, 1.2, light=True)
        near = 0.06 + 0.94 * t**2.2
        ahead.lay(stage, 1400 - 520 * near, 290 + 260 * near, 1.2 * near, t)

    def passing(stage, t):
        stage.lay(sky, 960 + 30 * t, 540, turn=math.pi)
        flank.lay(stage, 1900 - 1500 * t, 540, 1.2, t)

    def envoy_looks(stage, t):
        stage.lay(envoy, 960, 540, 1.0 + 0.06 * t, alpha=between(t, 0, 0.2))
        return CALM

    return shots((4, coming), (2.5, passing), (3.5, envoy_looks))


def flight_home(race):
    """Down from orbit to the capital."""
    globe, sky = planet(WORLDS[race], 1500, 0.4), space(f"home {race}", "#1E4FA8", "#2E8C9C")
    vessel, town = Vessel(race, 1000, 640, **AHEAD), surface(landscape(race, 2200, 1240, 0, 1))
    star = sun(size=800)

    def orbit(stage, t):
        stage.lay(sky, 960 + 20 * t, 540)
        stage.lay(star, 1500, 230, 1.1, light=True)
        stage.lay(globe, 800, 1080 - 40 * t, 1.1 + 0.1 * t)
        vessel.lay(stage, 1650 - 650 * t, 260 + 240 * t, 0.9 - 0.5 * t, t)

    def capital(stage, t):
        stage.lay(town, 960, 546 - 8 * t, 0.89 + 0.31 * ease(t))
        fleet(stage, [vessel], t, [(1500, 150, 0.07, 90), (900, 120, 0.1, 130), (1800, 230, 0.22, 260)])
        return CALM

    return shots((3, orbit), (6, capital))


# --- The files

# below anims/<size>/
FILMS = {
    "news_anchor": news,
    "research_lab": functools.partial(laboratory, 1),
    "research_lab2": functools.partial(laboratory, 2),
    "menu": menu,
    "Vantor": first_logo,
    "Tessmar": second_logo,
    "intro": intro,
    "Discovery": discovery,
    "HumanWin": human_triumph,
    "AlienWin": alien_triumph,
    "RezidivWin": lights_out,
    "RivozadWin": dark_ring,
    "Final_Defeat": defeat,
    "Credits": credits_,
    **{f"col/{kind}": functools.partial(landing, kind) for kind in film.COLONIES},
}
FIRST = ("news_anchor", "research_lab", "research_lab2", "menu", "Vantor", "Tessmar")


def shoot(out, folder, name, scene):
    stage, draw, count = Stage(), scene(), film.SECONDS[name] * film.RATE

    def frames():
        calm = False
        for frame in range(count):
            if not (calm and frame % 2):
                stage.clear()
                calm = draw(stage, frame / count) is CALM
                picture = stage.picture()
            yield picture

    film.save(
        {out.path(f"{folder}720p/{name}.ogv"): (1280, 720), out.path(f"{folder}1080p/{name}.ogv"): (WIDTH, HEIGHT)},
        frames(),
    )


def shared_film(out, name):
    shoot(out, "anims/", name, FILMS[name])


def race_film(out, race, name):
    scene = encounter if name == "encounter" else flight_home
    shoot(out, f"races/Race{race:02}/anims/", name, functools.partial(scene, race))


for name in FILMS:
    job(
        shared_film, name, need="should" if name in FIRST else "can wait", cost=20 + 2.5 * film.SECONDS[name], film=True
    )
for race in range(len(RACES)):
    if race != 4:  # humans needn't meet themselves
        job(race_film, race, "encounter", need="can wait", cost=45, film=True)
    job(race_film, race, "homeworld", need="can wait", cost=45, film=True)
