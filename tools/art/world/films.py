"""Films: slow moves through still scenes, with a few lights that live. Each is a function that lays pictures on a stage for
a moment between 0 and 1."""

import functools
import math

import cairo
import numpy
from scipy import ndimage

import film
import look
import noise
import words
from interface.galaxies import galaxy_picture
from interface.space import deep_space
from noise import mix, ramp
from registry import job, random
from world import globes
from world.laboratory import HALLS, laboratory_picture
from world.landscapes import landscape
from world.orbitals import orbital
from world.people import portrait
from world.planets import AIRS, clouds, ring_picture, world
from world.races import RACES
from world.ruin import burning_world
from world.ships import model

WIDTH, HEIGHT = 1920, 1080


def surface(picture):
    """A picture (straight alpha) as something that cairo can paint."""
    picture = numpy.clip(numpy.asarray(picture, numpy.float32), 0, 1)
    data = numpy.empty(picture.shape, numpy.uint8)
    data[..., :3] = picture[..., 2::-1] * picture[..., 3:] * 255 + 0.5
    data[..., 3] = picture[..., 3] * 255 + 0.5
    return cairo.ImageSurface.create_for_data(
        memoryview(data).cast("B"), cairo.FORMAT_ARGB32, data.shape[1], data.shape[0]
    )


class Stage:
    def __init__(self):
        self.surface = cairo.ImageSurface(cairo.FORMAT_RGB24, WIDTH, HEIGHT)
        self.pen = cairo.Context(self.surface)

    def clear(self):
        self.pen.set_source_rgb(0, 0, 0)
        self.pen.paint()

    def lay(self, sprite, x, y, size=1.0, turn=0.0, alpha=1.0, flat=1.0, tilt=0.0, light=False, clip=None):
        """The sprite's middle at (x, y); flat and tilt lay a disk down. Light is added to what is there. Clip: -1 the upper
        half only, 1 the lower one, as the tilted disk lies."""
        if size < 0.001 or alpha <= 0:
            return
        pen = self.pen
        pen.save()
        pen.translate(x, y)
        pen.rotate(tilt)
        if clip:
            pen.rectangle(-4000, min(0, clip * 4000), 8000, 4000)
            pen.clip()
        pen.scale(size, size * flat)
        pen.rotate(turn)
        pen.set_source_surface(sprite, -sprite.get_width() / 2, -sprite.get_height() / 2)
        pen.get_source().set_filter(cairo.FILTER_BILINEAR if size > 0.6 else cairo.FILTER_GOOD)
        pen.set_operator(cairo.OPERATOR_ADD if light else cairo.OPERATOR_OVER)
        pen.paint_with_alpha(max(0.0, min(1.0, alpha)))
        pen.restore()

    def shade(self, amount, colour=(0, 0, 0)):
        self.pen.set_source_rgba(*colour, max(0.0, min(1.0, amount)))
        self.pen.paint()

    def pixels(self):
        self.surface.flush()
        data = numpy.ndarray((HEIGHT, WIDTH, 4), numpy.uint8, self.surface.get_data())
        return data[..., (2, 1, 0)].copy()


# --- What is laid on the stage


def space(name, *hues, calm=0.2):
    """A sky that is a little larger than the stage, so that it can drift."""
    return surface(noise.opaque(numpy.clip(deep_space(name, hues, 0.9, 2600, 1300, 2300, calm=calm, dark=0.6), 0, 1)))


def planet(kind, size=900, turn=0.2, tilt=0.35):
    colour, height, _ = world(kind, 2048 if size > 500 else 1024)
    slopes = None if height is None else globes.relief(height, 8)
    if kind in ("terran", "oceanic", "earth", "toxic"):
        cover = clouds(kind, colour.shape[1])
        colour = mix(colour, numpy.ones(3), cover * 0.9)
        slopes = [slope * (1 - 0.8 * cover) for slope in slopes]
    return surface(globes.globe(colour, size, turn, tilt, slopes, look.rgb(AIRS.get(kind, "#8090A8")), edge=2))


def ship(race, kind=3, variant=0, turn=20, size=700, elevation=24):
    return surface(orbital(model(race, kind, variant), size, turn, elevation=elevation, sun=1.25))


def glow(colour, size=600, sharp=2.5):
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    distance = numpy.hypot(x, y)
    light = numpy.clip(1 - distance, 0, 1) ** sharp
    core = numpy.exp(-((distance / 0.10) ** 2))
    tint = mix(look.rgb(colour) * numpy.ones((size, size, 1)), numpy.ones(3), core * 0.8)
    alpha = 1 - (1 - 0.8 * light) * (1 - core)  # a flat middle would fade to a grey disk
    return surface(numpy.dstack([tint, alpha]))


def sun(colour="#FFC878", size=900):
    """White-hot and opaque in its middle, with a corona that falls off softly."""
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    distance = numpy.hypot(x, y)
    light = (0.085 / numpy.maximum(distance, 0.01)) ** 1.7 * ramp(distance, 1, 0.3)
    hot = mix(look.rgb(colour) * numpy.ones((size, size, 1)), numpy.ones(3), ramp(light, 0.25, 1.4))
    return surface(numpy.dstack([hot, 1 - numpy.exp(-light * 2.2)]))


def lettering(text, capital=90, colour="#C4DBFF", face="Jura-Bold", spacing=0.45):
    shape, _ = words.mask(text, face, capital, spacing)
    shape = numpy.pad(shape, 60)
    soft = numpy.clip(ndimage.gaussian_filter(shape, 16) * 1.2, 0, 0.7)
    alpha = numpy.maximum(shape, soft)
    return surface(
        numpy.dstack([mix(look.rgb("#3A6CC8") * numpy.ones((*shape.shape, 1)), look.rgb(colour), shape), alpha])
    )


def town(race, closer=0.0):
    return surface(landscape(race, 2100, 1180, closer, 1))


def ease(t):
    return t * t * (3 - 2 * t)


def between(t, start, end):
    """0 before start, 1 after end."""
    return ease(max(0.0, min(1.0, (t - start) / (end - start))))


def in_and_out(stage, t, share=0.04):
    """Out of the dark and back into it."""
    stage.shade(1 - between(t, 0, share) * (1 - between(t, 1 - share, 1)))


# --- The films: each prepares its pictures and answers what draws a moment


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


def studio():
    """News: a desk, the galaxy turning behind it, two empty screens."""
    c = look.Canvas(WIDTH, HEIGHT)
    c.box(0, 0, WIDTH, HEIGHT, "#0B1220", bottom_colour="#16233A")
    for index in range(13):
        c.fading_line(index * 160, 0, index * 160 + (index - 6) * 26, 800, "#4E6C9B", 3, 0.28, 0.4)
    c.spot(470, 400, 640, "#2F62B8", 0.55)
    for radius, width in ((365, 10), (392, 3), (330, 2)):
        c.ring(470, 400, radius, "#A4C6FF", width, 0.75)
    for left, top, right, bottom in ((902, 60, 1502, 510), (1385, 550, 1800, 945)):
        c.panel(left - 22, top - 22, right + 22, bottom + 22, 26, 1.0, 5)
        c.box(left, top, right, bottom, "#05080E")
    c.fill([(90, 1080), (190, 850), (1290, 850), (1390, 1080)], "#2A3B57", bottom="#111927")
    c.fill([(160, 850), (190, 810), (1270, 810), (1310, 850)], "#5B7AA8", bottom="#35507C")
    c.line([(160, 851), (1310, 851)], "#A4C6FF", 5)
    c.text("GALACTIC NEWS", 740, 930, 46, "#C4DBFF", "centre", "Jura-Bold", 0.5, glow="#3A6CC8", reach=14)
    room = surface(c.pixels() / numpy.float32(255))
    galaxy = galaxy_picture(1)
    middle = galaxy.shape[1] // 2
    half = galaxy.shape[0] // 2
    emblem = surface(galaxy[:, middle - half : middle + half])
    lamp = glow("#6FA8FF", 300)

    def draw(stage, t):
        stage.lay(room, 960, 540)
        stage.lay(emblem, 470, 400, 0.62, turn=2 * math.pi * t, flat=0.94, light=True)
        for index in range(6):  # lights that run along the desk
            place = (t * 2 + index / 6) % 1
            stage.lay(lamp, 160 + place * 1150, 851, 0.22, alpha=0.8 * math.sin(math.pi * place), light=True)
        stage.lay(lamp, 470 + 392 * math.cos(4 * math.pi * t), 400 + 392 * math.sin(4 * math.pi * t), 0.4, light=True)

    return draw


def laboratory(number):
    """The device breathes, and motes rise round it. The right half stays dark for the panels."""
    picture, (column, row) = laboratory_picture(number, WIDTH, HEIGHT)
    picture[..., :3] *= 1 - 0.68 * ramp(numpy.linspace(0, 1, WIDTH), 0.45, 0.68)[None, :, None]
    room, lamp, rng = surface(picture), glow(HALLS[number][0], 500), random(f"laboratory {number}")
    motes = [(rng.normal(0, 90), rng.uniform(0.03, 0.09), int(rng.integers(2, 5)), rng.random()) for _ in range(36)]

    def draw(stage, t):
        stage.lay(room, 960, 540)
        stage.lay(lamp, column, row, 2.2, alpha=0.13 + 0.08 * math.sin(10 * math.pi * t), light=True)
        for aside, size, turns, shift in motes:
            risen = (turns * t + shift) % 1
            x = column + aside + 14 * math.sin(9 * risen + aside)
            stage.lay(lamp, x, row + 170 - 460 * risen, size, alpha=math.sin(math.pi * risen), light=True)

    return draw


def first_logo():
    """A ring of light closes round the word Quorvex."""
    word, spark = lettering("QUORVEX", 120), glow("#7FB0FF", 260)

    def draw(stage, t):
        closed = between(t, 0.05, 0.6)
        pen = stage.pen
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
    picture = galaxy_picture(1)
    middle, half = picture.shape[1] // 2, picture.shape[0] // 2
    galaxy = surface(picture[:, middle - half : middle + half])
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
            galaxy,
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


def intro():
    """From a home world through the galaxy."""
    earth, sky, deep = (
        planet("earth", 1000, 0.45),
        space("intro near", "#1E4FA8", "#2E8C9C"),
        space("intro far", "#5A2E9C", "#1E4FA8"),
    )
    galaxy, fleet, spark = surface(galaxy_picture(1)), ship(4, 3, 0, 35), sun(size=700)

    def draw(stage, t):
        away = between(t, 0, 0.42)
        stage.lay(sky, 960 - 80 * t, 540, 1.0)
        stage.lay(spark, 330 - 60 * t, 260, 1.3 - 0.5 * away, light=True)
        stage.lay(earth, 960 + 120 * away, 620 - 60 * away, 1.25 * (1 - 0.86 * away))
        cruise = between(t, 0.08, 0.46)
        stage.lay(fleet, 2200 - 2500 * cruise, 700 - 220 * cruise, 0.9 - 0.6 * cruise)
        stage.lay(deep, 960, 540, 1.0 + 0.08 * t, alpha=between(t, 0.42, 0.56))
        stage.shade(0.75 * between(t, 0.46, 0.62))
        stage.lay(
            galaxy, 960, 540, 2.6 - 1.7 * between(t, 0.5, 0.97), turn=0.25 * t, alpha=between(t, 0.46, 0.62), light=True
        )
        in_and_out(stage, t)

    return draw


def parade(kind, races, hue):
    """A fleet before a world; the end of a game."""
    sky, globe = space("parade " + kind, hue, "#1E4FA8"), planet(kind, 1000)
    ships = [ship(races[index % len(races)], (3, 2, 2, 3, 1)[index % 5], index % 4, 24, 420) for index in range(6)]
    star = sun(size=900)

    def draw(stage, t):
        stage.lay(sky, 960 + 50 * t, 540 + 60 * t)
        stage.lay(star, 1550, 200 + 60 * t, 1.2, light=True)
        stage.lay(globe, 620 + 40 * t, 760 + 170 * t, 1.15)
        for index, sprite in enumerate(ships):  # the nearer, the larger, faster and farther from the one before
            depth = 0.45 + 0.14 * index
            x = 2060 + 220 * index + 60 * index**2 - (1880 + 40 * index**2) * t
            stage.lay(sprite, x, 260 + 105 * index - 130 * t, depth)
        in_and_out(stage, t)

    return draw


def lights_out():
    """One world after the other goes dark."""
    sky, galaxy = space("rezidiv", "#5A2E9C", "#3A2E9C"), surface(galaxy_picture(3))
    rng = random("lights out")
    violet, white = glow("#9C86FF", 200), glow("#FFE2B0", 200)
    worlds = sorted(
        (float(rng.uniform(0.08, 0.85)), 960 + 560 * float(rng.normal(0, 0.5)), 540 + 300 * float(rng.normal(0, 0.5)))
        for _ in range(60)
    )

    def draw(stage, t):
        stage.lay(sky, 960, 540, 1.0 + 0.05 * t)
        stage.shade(0.6)
        stage.lay(galaxy, 960, 540, 1.0 + 0.12 * t, turn=0.12 * t, alpha=1 - 0.55 * t, light=True)
        for when, x, y in worlds:
            taken = between(t, when, when + 0.03)
            stage.lay(white, x, y, 0.28, alpha=1 - taken, light=True)
            flare = math.sin(math.pi * taken)
            stage.lay(violet, x, y, 0.22 + 1.2 * flare, alpha=0.25 * taken + 0.6 * flare, light=True)
        in_and_out(stage, t)

    return draw


def dark_ring():
    """Dark ships close round a star."""
    sky, star = space("rivozad", "#0E5C6C", "#1E4FA8"), glow("#FFD890", 1000, 2)
    ships = [ship(10, 3 - index % 2, index % 4, 45 * index + 12, 360, 40) for index in range(8)]  # bows to the star
    ring = glow("#00E5F5", 500)

    def draw(stage, t):
        stage.lay(sky, 960, 540, 1.05 - 0.04 * t)
        stage.lay(star, 960, 540, 1.5 - 1.2 * between(t, 0.3, 0.95), light=True)
        for index, sprite in enumerate(ships):
            angle = 2 * math.pi * index / 8 + 0.4 * t
            reach = 1250 - 850 * between(t, 0.02, 0.8)
            x, y = 960 + reach * math.cos(angle), 540 + 0.52 * reach * math.sin(angle)
            stage.lay(ring, x, y, 0.5, alpha=0.4 * between(t, 0.55, 0.9), light=True)
            stage.lay(sprite, x, y, 0.62)
        in_and_out(stage, t)

    return draw


def defeat():
    """The night side of a world from orbit, as the fires spread."""
    sky = space("defeat", "#7A2A1C", "#3A1E5C")
    early, late = (surface(burning_world(1500, spread)) for spread in (0.3, 1.1))

    def draw(stage, t):
        stage.lay(sky, 960 - 40 * t, 540)
        stage.shade(0.45)
        stage.lay(early, 1000, 740, 0.92 + 0.12 * t)
        stage.lay(late, 1000, 740, 0.92 + 0.12 * t, alpha=between(t, 0.05, 0.6) * (0.95 + 0.05 * math.sin(170 * t)))
        stage.shade(between(t, 0.7, 0.98))
        stage.shade(1 - between(t, 0, 0.04))

    return draw


def discovery():
    """A probe calls, and strange lights answer."""
    sky, probe, world_ = space("discovery", "#1E4FA8", "#2E8C9C"), ship(4, 0, 3, 205), planet("oceanic", 800, 0.1)
    rng = random("answers")
    colours = [
        "#FF3A2E",
        "#FF9CF4",
        "#DDE4EE",
        "#F03CF0",
        "#9CCBE6",
        "#9C86FF",
        "#D9812F",
        "#E8B98E",
        "#F0CC2E",
        "#00E5F5",
    ]
    answers = [
        (glow(colour, 300), float(rng.uniform(500, 1850)), float(rng.uniform(80, 620)), 0.35 + 0.055 * index)
        for index, colour in enumerate(colours)
    ]

    def draw(stage, t):
        stage.lay(sky, 960 - 60 * t, 540)
        stage.lay(world_, 180 - 60 * t, 960, 0.95)
        for light, x, y, when in answers:
            beat = 0.6 + 0.4 * math.sin(60 * t + x)
            stage.lay(light, x - 30 * t, y, 0.25 + 0.5 * beat, alpha=between(t, when, when + 0.05) * beat, light=True)
        stage.lay(probe, 500 + 420 * t, 780 - 190 * t, 0.75)
        for ring in range(4):  # its call
            spread = (t * 9 + ring / 4) % 1
            stage.pen.set_source_rgba(0.6, 0.85, 1, 0.5 * (1 - spread) * (1 - between(t, 0.3, 0.4)))
            stage.pen.set_line_width(2)
            stage.pen.new_path()
            stage.pen.arc(430 + 420 * t, 760 - 190 * t, 30 + 420 * spread, 0, 2 * math.pi)
            stage.pen.stroke()
        in_and_out(stage, t)

    return draw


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


def landing(kind):
    """A lander comes down, and lights go on. The lowest eighth stays calm."""
    globe, sky = planet(kind, 1500, 0.3), space("landing " + kind, "#1E4FA8", "#2E8C9C")
    lander = ship(4, 1, 0, -30, 500)
    lamp, rng = glow("#FFE2A0", 160), random("lamps " + kind)
    lamps = [(float(rng.normal(0, 90)), float(rng.normal(0, 34)), float(rng.uniform(0.62, 0.9))) for _ in range(34)]

    def draw(stage, t):
        down = between(t, 0.05, 0.65)
        stage.lay(sky, 960, 540 - 30 * t)
        stage.lay(globe, 960, 1100 - 40 * t, 1.05 + 0.12 * t)
        for x, y, when in lamps:
            stage.lay(lamp, 960 + x, 600 + y, 0.22, alpha=between(t, when, when + 0.04), light=True)
        stage.lay(lander, 1500 - 540 * down, 150 + 440 * down, 0.95 - 0.78 * down)
        in_and_out(stage, t, 0.05)

    return draw


def encounter(race):
    """The race's first ship turns toward the viewer, then its envoy looks at him."""
    sky, light = space(f"encounter {race}", "#1E4FA8", "#5A2E9C"), sun(size=800)
    turning = [ship(race, 2, 0, 15 - 70 * step / 23, 760, 16) for step in range(24)]
    envoy = surface(portrait(race, WIDTH, HEIGHT, 1))

    def draw(stage, t):
        stage.lay(sky, 960 - 60 * t, 540)
        stage.lay(light, 300, 220, 1.1, light=True)
        near = between(t, 0, 0.6)
        place = near * 23
        for index, alpha in ((int(place), 1), (min(23, int(place) + 1), place % 1)):
            stage.lay(
                turning[index],
                1250 - 290 * near,
                430 + 110 * near,
                0.35 + 1.0 * near,
                alpha=alpha * (1 - between(t, 0.58, 0.7)),
            )
        stage.shade(0.5 * between(t, 0.58, 0.7))
        stage.lay(envoy, 960, 540, 0.96 + 0.08 * t, alpha=between(t, 0.62, 0.76))
        in_and_out(stage, t)

    return draw


def flight_home(race):
    """Over the home world into its capital."""
    far = town(race)
    near = town(race, 0.3)

    def draw(stage, t):
        first = min(1, t / 0.58)
        stage.lay(far, 960, 540 - 20 * first, 0.93 + 0.55 * ease(first))
        stage.lay(near, 960, 540, 0.92 + 0.35 * max(0, t - 0.4), alpha=between(t, 0.44, 0.6))
        in_and_out(stage, t)

    return draw


# file below anims/<size>/: seconds, its scene
FILMS = {
    "news_anchor": (20, studio),
    "research_lab": (20, functools.partial(laboratory, 1)),
    "research_lab2": (20, functools.partial(laboratory, 2)),
    "menu": (30, menu),
    "Vantor": (5, first_logo),
    "Tessmar": (5, second_logo),
    "intro": (60, intro),
    "Discovery": (30, discovery),
    "HumanWin": (40, functools.partial(parade, "earth", (4,), "#2E8C9C")),
    "AlienWin": (40, functools.partial(parade, "desert", (7, 2, 9, 0), "#9C5A2E")),
    "RezidivWin": (40, lights_out),
    "RivozadWin": (40, dark_ring),
    "Final_Defeat": (40, defeat),
    "Credits": (120, credits_),
    **{
        f"col/{kind}": (12, functools.partial(landing, kind))
        for kind in ("terran", "oceanic", "metallic", "barren", "toxic", "arctic", "volcanic", "desert")
    },
}
FIRST = ("news_anchor", "research_lab", "research_lab2", "menu", "Vantor", "Tessmar")


def shoot(out, folder, name, seconds, scene):
    stage, draw = Stage(), scene()
    count = int(seconds * 25)

    def frames():
        for frame in range(count):
            stage.clear()
            draw(stage, frame / count)
            yield stage.pixels()

    film.save(
        {out.path(f"{folder}720p/{name}.ogv"): (1280, 720), out.path(f"{folder}1080p/{name}.ogv"): (WIDTH, HEIGHT)},
        frames(),
        rate=25,
    )


def shared_film(out, name):
    shoot(out, "anims/", name, *FILMS[name])


def race_film(out, race, name):
    shoot(
        out,
        f"races/Race{race:02}/anims/",
        name,
        20,
        functools.partial(encounter if name == "encounter" else flight_home, race),
    )


for name, (seconds, _) in FILMS.items():
    job(shared_film, name, need="should" if name in FIRST else "can wait", cost=10 + 4 * seconds, film=True)
for race in range(len(RACES)):
    if race != 4:  # humans needn't meet themselves
        job(race_film, race, "encounter", need="can wait", cost=90, film=True)
    job(race_film, race, "homeworld", need="can wait", cost=90, film=True)
