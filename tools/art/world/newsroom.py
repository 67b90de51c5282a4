"""The studio of the Galactic News."""

import math

import cairo
import numpy
from scipy import ndimage

import film
import look
from registry import random
from world import finish, newsreader, studio
from world.faces import Mien
from world.marcher import Camera
from world.materials import Material, lamp, panels, steel
from world.people import Puppet, facing, wave
from world.rooms import blurred_by_lens
from world.solids import Model, ball, box, ring, rod, rotation
from world.stage import CALM, HEIGHT, WIDTH, ease, galaxy, glow, lettering, planet, surface

# --- The room


def room(width, height, earth):
    """Its light: a round window on the home world, and desks at which others work. All of it lies out of focus."""
    model, rng = Model(), random("newsroom")
    wall, dark = steel("#40506C", panels(1.6), size=2, metal=0.4), steel("#1C2434", panels(2.5), size=2, metal=0.5)
    cold, warm = lamp("#70A8FF", 3.2), lamp("#FFC080", 2.6)
    model.add(dark, box((0, -5.6, -7), (30, 0.4, 15)), box((0, 9.5, -7), (30, 0.4, 15)))
    hole = rod((-7, 2.2, -30), (-7, 2.2, 0), 7.4)
    model.add(wall, box((0, 2, -22), (34, 9, 0.5)) - hole)
    model.add(wall, ring((-7, 2.2, -21.6), 7.5, 0.5, (90, 0, 0))).add(
        cold, ring((-7, 2.2, -21.2), 7.95, 0.07, (90, 0, 0))
    )
    for x in (-11, -3.2):
        model.add(wall, box((x, 2, -22), (0.16, 8, 0.3)))
    for x in range(3, 34, 4):
        model.add(wall, box((x, 2, -20.8), (0.7, 8, 0.7), 0.2)).add(cold, box((x, 1.5, -20), (0.05, 6, 0.05)))
    for row, z in enumerate((-8.5, -12, -15.5)):
        for x in numpy.arange(-17 + row, 20, 3.9):
            x += rng.normal(0, 0.3)
            model.add(dark, box((x, -3.9, z), (1.5, 0.1, 0.6)), box((x, -4.6, z - 0.3), (1.2, 0.6, 0.1)))
            model.add(
                cold if rng.random() < 0.7 else warm, box((x + 0.3, -3.15, z + 0.1), (0.62, 0.36, 0.03), 0, (-8, 20, 0))
            )
            if rng.random() < 0.65:  # somebody sits there
                clothes = Material(("#586478", "#6A4C44", "#3C4C5C")[int(rng.integers(3))])
                model.add(clothes, ball((x - 0.8, -3.3, z - 0.7), (0.5, 0.8, 0.35)))
                model.add(Material("#8C6450"), ball((x - 0.8, -2.25, z - 0.7), (0.23, 0.3, 0.25)))
    for z in (-4, -9, -14, -19):
        model.add(warm if z == -9 else cold, box((0, 8.9, z), (24, 0.06, 0.12)))

    def outside(rays):
        x, y = rays[:, 0] / -rays[:, 2], rays[:, 1] / -rays[:, 2]
        places = (0.58 - y * 1.7) * earth.shape[0], (0.74 + x * 1.7) * earth.shape[1]
        return numpy.column_stack([ndimage.map_coordinates(earth[..., n], places, order=1) for n in range(3)]) * 0.9

    lights = [studio.Light((-0.3, 0.9, 0.4), "#B8CCF0", 0.9), studio.Light((-0.3, 0.2, -1), "#70A8FF", 1.2)]
    lighting = studio.Lighting(lights, None, studio.dome(("#8CA8D8", 0.5), ("#405070", 0.5), ("#283040", 0.4)), 1.5)
    light = studio.expose(model, Camera((0, 0.4, 14), (0, 0, 0), 9.4, 960, 540), lighting, 1, outside)[0][..., :3]
    return finish.resized(blurred_by_lens(light, 3.8), width, height, finish.Image.Resampling.BICUBIC)


# --- The film

SCALE = 135  # texels for a length of 1 of the newsreader
BODY = (150, 115, 650, 790)  # left, top, width and height of its picture
HEAD = (420, 297, 400, 400)  # the middle of the head, and the size of its picture
EDGE = 826  # the row where the desk begins behind him
SCREENS = ((902, 60, 1502, 510), (1385, 550, 1800, 945))  # the game shows its pictures there
STEPS = 25 / 2  # pictures of the newsreader a second

# How far the head is bent and turned, how far one hand stresses a word and the other shows the pictures; and from which
# second on. Both ways of a movement have the same pictures. The film begins just after a look at the notes.
NOTES, VIEWER, STRESS, PICTURES = (17, 4, 0, 0), (1, 7, 0, 0), (1, 7, 1, 0), (3, 30, 0, 1)
MOVES = [(0, VIEWER), (2.4, STRESS), (4.4, VIEWER), (7.6, PICTURES), (10.4, VIEWER)]
MOVES += [(12.8, STRESS), (14.0, VIEWER), (16.4, NOTES), (18.8, VIEWER)]
TAKES = 7  # pictures
BLINK = {20: 0.5, 21: 1, 22: 0.5}  # how far the lids are closed at a step
TURNED = (0, 8, 0)  # how he sits


def pose(now):
    index = max(n for n, (when, _) in enumerate(MOVES) if when <= now)
    when, aim = MOVES[index]
    share = ease(min(1.0, round((now - when) * STEPS) / TAKES)) if index else 1.0
    return tuple(round(old + (new - old) * share, 3) for old, new in zip(MOVES[index - 1][1], aim))


def leaning(bent, turned, stressing, _):
    """How the torso follows the head, and comes forward for a word that he stresses."""
    return 0.2 * (bent - VIEWER[0]) + 4 * stressing, 0.35 * (turned - VIEWER[1]) - 4 * stressing


def lit(model, camera):
    lighting = studio.house_lights("#9CC8FF", ((0, -0.6, 0), 3.3), 0.4, (-0.55, 0.5, 0.8), 2.0, 1.0)
    lighting.lights[0].soft = 0.1  # an arm is close to the jacket on which its shadow falls
    return studio.expose(model, camera, lighting, 1.5)


def on_polish(light, edge):
    """With shadows and a mirror image on the desk, which begins at this row."""
    hands = light[edge:]
    mirrored = finish.blurred(light[edge - len(hands) : edge][::-1], 3)
    shadow = 0.7 * ndimage.shift(ndimage.gaussian_filter(hands[..., 3:], (7, 7, 0)), (9, 5, 0), order=1)
    below = mirrored * numpy.linspace(0.45, 0, len(hands))[:, None, None] * (1 - shadow)
    below[..., 3:] += shadow
    hands += below * (1 - hands[..., 3:])
    return light


def body(lean, stressing, showing):
    """Its picture; the head only casts its shadow."""
    forward, turned = lean
    model = Model().put(newsreader.arm(newsreader.STRESSES, stressing, (forward, -turned)), flip=True)
    model.put(newsreader.torso(lean)).put(newsreader.arm(newsreader.SHOWS, showing, lean))
    model.add(newsreader.DARK, ball(newsreader.leant((0, 0.05, 0), lean), (0.5, 0.8, 0.45)))
    left, top, width, height = BODY
    place = (HEAD[0] - left - width / 2) / SCALE, 0, 0
    light, _ = lit(model.moved(place, TURNED), facing(-1.58, height / SCALE, width, height))
    return finish.develop(on_polish(light, EDGE - top))


class Head:
    """It is traced for each step of a movement. What shines in its face changes with each picture."""

    def __init__(self, bent, turned, closed):
        turn, camera = (bent, turned, -2), facing(0, HEAD[3] / SCALE, *HEAD[2:])
        unlit, shining = (newsreader.head(light, closed).moved(turn=turn) for light in (0, 1))
        self.speaks, self.puppet = bent < 4, Puppet(camera, lambda _: lit(unlit, camera))
        dark = studio.Lighting((), None, numpy.zeros_like, 0.4)
        light, away = studio.expose(shining, camera, dark, 1.5)
        self.shining = light * numpy.float32((1, 1, 1, 0))
        eye, rays = (way @ numpy.float32(rotation(*turn)) for way in (camera.eye, camera.rays()))
        x, y, _ = numpy.moveaxis(eye + rays * ((0.8 - eye[2]) / rays[..., 2:]), 2, 0)
        self.places = x, y, eye[2] + rays[..., 2] * away

    def picture(self, t):
        """At a moment from 0 to 1."""
        speaks = self.speaks * (wave(5, t, 0.1) > -0.8)
        tall = 0.07 + speaks * max(0, 0.14 + 0.12 * wave(61, t) + 0.10 * wave(37, t, 0.3))
        light = self.shining * newsreader.shine(*self.places, 0.30 + speaks * 0.10 * wave(43, t, 0.6), tall)[..., None]
        nod, turn = 1.2 * wave(7, t) + 0.8 * wave(3, t, 0.2), 2 * wave(4, t, 0.25)
        return finish.develop(self.puppet.frame(Mien(), nod, turn, 0, light), reach=3.8)


class Newsreader:
    def __init__(self):
        self.bodies, self.heads, self.step = {}, {}, None

    def _draw(self, step):
        bent, turned, *hands = now = pose(step / STEPS)
        closed = BLINK.get(step % 43, 0) if now == VIEWER else 0
        head, lean = (bent, turned, closed or bent / 120), leaning(*now)
        if head not in self.heads:
            self.heads[head] = Head(*head)
        if now not in self.bodies:
            self.bodies[now] = surface(body(lean, *hands))
        self.step, self.body = step, self.bodies[now]
        self.face = surface(self.heads[head].picture(step / STEPS / film.SECONDS["news_anchor"]))
        self.neck = rotation(*TURNED) @ newsreader.leant((0, -0.6, 0), lean) + (0, 0.6, 0)

    def lay(self, stage, t):
        step = int(t * film.SECONDS["news_anchor"] * STEPS + 1e-6)
        if step != self.step:
            self._draw(step)
        left, top, width, height = BODY
        x, y, z = self.neck * SCALE
        sway = 0.008 * wave(3, t) + 0.004 * wave(8, t, 0.3)
        stage.pen.save()
        stage.pen.transform(cairo.Matrix(1, 0, sway, 1, -sway * EDGE))  # the hands stay on the desk
        stage.lay(self.body, left + width / 2, top + height / 2)
        stage.lay(self.face, HEAD[0] + x, HEAD[1] - y, 1 + z / SCALE / 14)
        stage.pen.restore()


def desk(camera):
    """It comes forward in a curve. Its top is a little above the text that the game writes."""
    model, dark = Model(), steel("#26344C", panels(0.9, 0.08), size=1.5, metal=0.5, wear=0.1)
    front = ball((0, 0, 0), (6.0, 9, 2.6)) & box((0, -4.6, 0), (9, 1.25, 9))
    top = ball((0, 0, 0), (6.5, 9, 2.95)) & box((0, -3.3, 0), (9, 0.07, 9))
    model.add(dark, front).add(Material("#0C1424", rough=0.14, metal=0.5), top)
    model.add(lamp("#70B0FF", 4), ball((0, 0, 0), (6.3, 9, 2.8)) & box((0, -3.42, 0), (9, 0.035, 9)))
    model = model.moved((-3.0, 0.2, 0))
    notes = Material("#203850", glow=1.6)
    model.add(notes, box((-4.5, -3.0, 0.9), (0.62, 0.015, 0.42), 0, (0, 12, 0)))
    lighting = studio.house_lights("#70B0FF", ((-3, -3, 0), 7), 0.5, (-0.5, 0.8, 0.5), 1.3, 0.8)
    return studio.photograph(model, camera, lighting, 1.5, bloom=0.7)


def screens():
    """Their frames, and what the station shows on them while it has no picture."""
    c = look.Canvas(WIDTH, HEIGHT)
    for left, top, right, bottom in SCREENS:
        c.box(left - 14, top - 14, right + 14, bottom + 14, "#5C7CA8", bottom_colour="#2C405F")
        c.box(left - 10, top - 10, right + 10, bottom + 10, "#131C2B")
        c.box(left, top, right, bottom, "#0C2348", bottom_colour="#071228")
        for y in range(top, bottom, 45):
            c.box(left, y, right, y + 1, "#6FA8FF", 0.08)
        for x in range(left, right, 45):
            c.box(x, top, x + 1, bottom, "#6FA8FF", 0.08)
    return surface(c.pixels() / numpy.float32(255))


def news():
    """The newsreader speaks, shows the pictures and looks at the notes; behind him others work."""
    earth = planet("earth", 1000, 0.45)
    earth.flush()
    colours = numpy.ndarray((1000, 1000, 4), numpy.uint8, earth.get_data())[..., (2, 1, 0)]
    camera = Camera((0, 0.4, 14), (0, 0, 0), HEIGHT / 115, WIDTH, HEIGHT)
    light = room(WIDTH, HEIGHT, (colours / numpy.float32(255)) ** 2.2)
    ground = surface(finish.develop(numpy.dstack([light, numpy.ones(light.shape[:2])])))
    table, frames, spiral = surface(desk(camera)), screens(), galaxy(1)
    sign, small = lettering("GALACTIC NEWS", 34, spacing=0.3), lettering("GALACTIC NEWS", 24, spacing=0.3)
    speaker, shine = Newsreader(), glow("#6FA8FF", 300)

    def draw(stage, t):
        stage.lay(ground, 960, 540)
        stage.lay(table, 960, 540)
        speaker.lay(stage, t)
        stage.lay(frames, 960, 540)
        for (x0, y0, x1, y1), title, size in ((SCREENS[0], sign, 0.36), (SCREENS[1], small, 0.25)):
            x, y = (x0 + x1) / 2, (y0 + y1) / 2
            stage.pen.save()
            stage.pen.rectangle(x0, y0, x1 - x0, y1 - y0)
            stage.pen.clip()
            stage.lay(shine, x, y - 40, 2.6, alpha=0.35, light=True)
            stage.lay(spiral, x, y - 35, size, turn=2 * math.pi * t, flat=0.5, tilt=-0.2, light=True)
            stage.lay(title, x, y1 - 70)
            stage.lay(
                shine,
                x0 + (x1 - x0) * (4 * t % 1),
                y1 - 26,
                1.2,
                alpha=0.5 * math.sin(math.pi * (4 * t % 1)),
                flat=0.04,
                light=True,
            )
            stage.pen.restore()
        return CALM

    return draw
