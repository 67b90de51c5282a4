"""The laboratories of the research broadcast. In each stands a tree of light, with a bough for each field of research.
Sparks run up from its root, and new leaves open."""

import math

import cairo
import numpy

import look
from noise import mix
from registry import random
from world import finish, studio
from world.devices import console, stand
from world.marcher import Camera
from world.materials import RUBBER, Material, cloth, lamp, linear, lot, paint, panels, ribs, shining, steel
from world.proving_grounds import FIELDS
from world.solids import Model, ball, beyond, blend, box, curve, lathe, limb, ring, rod, slab, strand
from world.stage import HEIGHT, WIDTH, between, glow, planet, space, surface

EYE, AIM, SPAN = (1.0, 1.9, 9), (0.6, 2.0, -1), 6.6
COLD = "#A8D4FF"


# --- The tree


class Tree:
    """Turns once in the film. A line is its width, its colour and its points; each bough is followed by its twigs."""

    TWIGS, EVENTS = 28, 6

    def __init__(self, name):
        rng, self.lines = random(name), []
        fields = [colour for field, colour in FIELDS.items() if field != "equipment"]
        for index, colour in enumerate(fields):
            aim, rise = 2 * math.pi * index / len(fields), 0.35 * (index % 2)
            ahead = numpy.array((math.cos(aim), 0, math.sin(aim)))
            bend, tip = ahead * 0.8 + (0, 1.6 + rise, 0), ahead * 1.1 + (0, 2.4 + rise, 0)
            bough = curve(((0, 0, 0), (0, 1.2, 0), (0, 1.5, 0), bend, tip), 24)
            self.lines.append((5, colour, bough))
            for _ in range(self.TWIGS):
                start = int(rng.integers(11, 24))
                leaf = ahead * 0.95 + (0, 2.4 + rise, 0) + rng.normal(0, 0.4, 3)
                along = (bough[start] - bough[start - 1]) * 5
                twig = curve((bough[start], bough[start] + along, leaf), 8)
                self.lines.append((1.6, colour, numpy.vstack([bough[:start], twig])))
        self.leaves = {colour: glow(colour, 120) for colour in fields}
        self.root = glow(COLD, 420)
        self.new = [int(field) * (self.TWIGS + 1) + 5 for field in rng.permutation(len(fields))]

    def lay(self, stage, t, camera, root):
        cos, sin = math.cos(2 * math.pi * t), math.sin(2 * math.pi * t)
        turn = numpy.array(((cos, 0, sin), (0, 1, 0), (-sin, 0, cos)))
        shown = []
        stage.lay(self.root, *camera.see(numpy.float32(root))[:2], 1, flat=0.4, alpha=0.7, light=True)
        for number, (width, colour, path) in enumerate(self.lines):
            columns, rows, _ = camera.see(numpy.float32(path @ turn.T + root))
            shown.append((colour, list(zip(columns, rows))))
            if number % (self.TWIGS + 1):
                self._line(stage, width, colour, shown[-1][1][-8:])
                glint = 0.3 + 0.08 * math.sin(2 * math.pi * (5 * t + number * 0.37))
                stage.lay(self.leaves[colour], *shown[-1][1][-1], glint, light=True)
            else:
                self._line(stage, width, colour, shown[-1][1])
        for event, number in enumerate(self.new):
            self._discovery(stage, (t * self.EVENTS - event) % self.EVENTS, *shown[number])

    def _line(self, stage, width, colour, path):
        pen = stage.pen
        pen.set_operator(cairo.OPERATOR_ADD)
        pen.set_line_join(cairo.LINE_JOIN_ROUND)
        for wide, alpha in ((width * 4, 0.08), (width, 0.45)):
            pen.move_to(*path[0])
            for place in path[1:]:
                pen.line_to(*place)
            pen.set_line_width(wide)
            pen.set_source_rgba(*look.rgb(colour), alpha)
            pen.stroke()
        pen.set_operator(cairo.OPERATOR_OVER)

    def _discovery(self, stage, now, colour, path):
        """A spark runs up the twig, and its leaf bursts open."""
        leaf = self.leaves[colour]
        if 0 < now < 0.4:
            for tail in range(8):
                place = path[int(max(0, now / 0.4 - tail * 0.03) * (len(path) - 1))]
                stage.lay(leaf, *place, 0.8 - 0.08 * tail, alpha=0.9 - 0.1 * tail, light=True)
        opened = between(now, 0.38, 0.5) * (1 - between(now, 0.9, 1.5))
        if opened:
            stage.lay(leaf, *path[-1], 4.5 * opened, light=True)
            pen, wave = stage.pen, now - 0.38
            pen.set_operator(cairo.OPERATOR_ADD)
            pen.set_source_rgba(*look.rgb(colour), 0.5 * opened * (1 - between(now, 0.5, 1)))
            pen.set_line_width(3)
            pen.new_path()
            pen.arc(*path[-1], 20 + 190 * wave, 0, 2 * math.pi)
            pen.stroke()
            pen.set_operator(cairo.OPERATOR_OVER)


# --- The rooms


def projector():
    model = stand(COLD, 1.45)
    return model.add(lamp(COLD, 3), ring((0, 0.02, 0), 0.5, 0.03)).add(
        RUBBER.plus(ribs(0, 0.1, 0.02)), strand((0, -0.25, 1.4, 0.07), (-1, -0.3, 2.6, 0.07), (-4, -0.3, 2, 0.07))
    )


def scientist(hair, elbow, hand, turn):
    """Seen from behind, in a white coat. The right arm and the head can move."""
    coat, skin = cloth("#C8D0D8"), Material("#9C6C50", rough=0.5, flesh=0.4)
    body = lathe((0.27, 0.4), (0.22, 0.85), (0.17, 1.08), (0.19, 1.3), (0.14, 1.42), (0.06, 1.49)).stretched(1, 1, 0.62)
    bent, other = (-0.27, 1.08, 0.06), (-0.1, 1, -0.25)
    arms = blend(0, limb((0.17, 1.36, 0), elbow, 0.07, 0.055), limb(elbow, hand, 0.055, 0.045))
    arms |= blend(0, limb((-0.17, 1.36, 0), bent, 0.07, 0.055), limb(bent, other, 0.05))
    model = Model().add(coat, blend(0.07, body, arms)).add(skin, ball(hand, 0.05), ball(other, 0.05))
    head = Model().add(skin, ball((0, 0.13, -0.02), (0.08, 0.12, 0.1)), ball((0, 0.11, -0.12), 0.02)).put(hair)
    model.add(skin, limb((0, 1.45, 0), (0, 1.55, 0), 0.05)).put(head, (0, 1.52, 0), turn)
    return model.both(cloth("#283040"), limb((0.09, 0.05, 0), (0.1, 0.6, 0), 0.06, 0.08)).both(
        RUBBER, ball((0.09, 0.04, -0.05), (0.05, 0.05, 0.12))
    )


HAIR = ball((0, 0.16, 0.015), (0.092, 0.11, 0.105))


def showing(share):
    """She points at what grows, and turns to him so far."""
    hair = Model().add(Material("#6C3418", rough=0.5), HAIR, ball((0, 0.24, 0.1), 0.055))
    elbow, hand = mix((0.38, 1.28, -0.1), (0.36, 1.12, 0), share), mix((0.52, 1.6, -0.3), (0.52, 1.16, -0.32), share)
    return scientist(hair, elbow, hand, (0, 62 * share, 0))


def taking_notes(share):
    """He looks up from them so far."""
    hair = Model().add(Material("#241C18", rough=0.5), HAIR)
    model = scientist(hair, (0.29, 1.08, 0.05), (0.2, 0.98, -0.22), (36 * share - 26, -30 * share, 0))
    return model.add(lamp(COLD, 1.2), box((0.06, 1.04, -0.3), (0.13, 0.01, 0.09), 0, (30, 0, 0)))


class Scientist:
    """Moves to and fro. So many steps of it are traced, and fade into each other."""

    STEPS = 18

    def __init__(self, doing, place, turn, pace, camera, root):
        middle = numpy.add(place, (0, 0.9, 0))
        *self.place, depth = (float(value) for value in camera.see(middle))
        own = Camera(camera.eye, middle, 400 * camera.pixel * depth, 240, 400)
        models = (doing(share) for share in numpy.linspace(0, 1, self.STEPS))
        self.steps = [surface(lit(Model().put(model, place, (0, turn, 0)), own, root)) for model in models]
        self.pace = pace

    def lay(self, stage, t):
        slow, quick = self.pace
        share = 0.5 + 0.35 * math.sin(2 * math.pi * slow * t) + 0.14 * math.sin(2 * math.pi * quick * t + 1)
        step, rest = divmod(share * (self.STEPS - 1), 1)
        stage.lay(self.steps[int(step)], *self.place)
        stage.lay(self.steps[int(step) + 1], *self.place, alpha=rest)


# What they do, the place, how far they are turned, and how often they move to and fro in the film, slowly and quickly
PEOPLE = (
    (taking_notes, (-3.35, 0, 1.3), -25, (2, 5)),
    (showing, (-0.75, 0, 0.7), 38, (1, 3)),
)


def underfoot(x, y, z):
    """The people's shadows."""
    return sum(0.8 * numpy.exp(-((x - a) ** 2 + (z - b) ** 2) / 0.06) for _, (a, _, b), *_ in PEOPLE)


def hall():
    """The Humans': ribs of steel, and a window on their world."""
    wall, model = steel("#48525E", ribs(2, 0.32, 0.03), size=1, metal=0.4), Model()
    rib = slab(((6.2, 0), (7.4, 0), (7.4, 6.4), (0, 6.4), (0, 5.5), (4.6, 5.5), (6.6, 3.4)), 0.22, 0.1)
    for z in numpy.arange(-13, 4, 2.6):
        model.both(wall, rib.at(0, 0, z)).both(lamp("#B0D0FF", 2.5), limb((6.2, 0.8, z), (6.46, 2.9, z), 0.04)).add(
            lamp("#B0D0FF", 2), box((0, 5.48, z), (1.6, 0.02, 0.08))
        )
    floor = steel("#343C46", panels(1.3, 0.2), paint("#000000", underfoot), size=1, metal=0.6, rough=0.25)
    model.add(floor, box((0, -0.5, -4), (8, 0.5, 14)))
    model.add(wall, box((0, 6.7, -4), (8, 0.4, 14)), box((0, 0.3, -14), (8, 0.5, 0.3), 0.1)).both(
        wall, box((7.6, 3, -4), (0.4, 4, 14)), box((2.6, 3, -14), (0.12, 4, 0.2), 0, (0, 0, -10))
    )
    for z, shows in ((-5.2, "wave"), (-9.1, "map")):
        model.pair(console("#70C0FF", shows), (5.4, 0.6, z), (0, -60, 0), 0.8)
    return model


def dome():
    """The other peoples': an old round hall, open to the sky. Whoever speaks stands behind the desk in front."""
    stone, model = steel("#6C5C50", panels(1.1, 0.2), size=1, metal=0.3), Model()
    rib = strand((0, 0, -8.6, 0.5), (0, 4.5, -9.6, 0.4), (0, 7.4, -5.5, 0.22), pieces=9)
    for turn in range(-108, 109, 24):
        model.add(stone, rib.turned(0, turn).at(0, 0, -3)).add(
            lamp("#FFB060", 2.5), ball((0, 1.7, -8.0), (0.07, 0.28, 0.07)).turned(0, turn).at(0, 0, -3)
        )
    wall = rod((0, 0, 0), (0, 1.1, 0), 9.4) - rod((0, -1, 0), (0, 2, 0), 8.9) - beyond((0, 0, 3), (0, 0, 1))
    floor = steel("#3C3834", panels(1.3, 0.2), size=1, metal=0.6, rough=0.25)
    model.add(stone, wall.at(0, 0, -3), ring((0, 7.4, -3), 5.5, 0.3)).add(floor, box((0, -0.5, -3), (12, 0.5, 12)))
    return model.put(pulpit(), (-1.15, 1.71, 4), (5, 0, 0))


def pulpit():
    """An open ring of ten sides, with a line of lit signs on each."""

    def signs(x, y, z):
        return (lot(x * 80, y * 80) > 0.45) * (x * 16 % 1 < 0.8) * (numpy.abs(y + 0.3) < 0.031)

    glass = Material("#0C0A08", shining("#FFB060", 1.2, signs), rough=0.25)
    hole = rod((0, -1.5, 0), (0, 1, 0), 0.82)
    shell = lathe((1.0, -2), (0.97, -0.5), (0.93, -0.12), (0.9, 0), sides=10) - hole
    line = lathe((0.945, -0.13), (0.945, -0.11), sides=10) - rod((0, -1, 0), (0, 1, 0), 0.9)
    model = Model().add(steel("#443C38", panels(0.6, 0.2), metal=0.6), shell).add(lamp("#FFB060", 2), line)
    return model.add(glass, box((0, -0.3, 0.945), (0.25, 0.08, 0.02)).around(10)).moved(turn=(0, 18, 0))


def lit(model, camera, root):
    def mist(light, points, away, rays):
        passing = numpy.linalg.norm(numpy.cross(rays, numpy.add(root, (0, 1.6, 0)) - camera.eye), axis=1)
        return light + linear(COLD) * (0.035 / (0.6 + passing**2))[:, None]

    lights = [studio.Light((-0.2, 0.25, -1), "#A0C0FF", 0.25), studio.Light((-0.5, 0.7, 0.6), "#FFEEDC", 0.22)]
    sky = studio.dome(("#8098C0", 0.22), ("#506080", 0.22), ("#202830", 0.15))
    lamps = ((numpy.add(root, (0, 2.2, 0.3)), COLD, 2.4, 2.6),)
    return finish.develop(studio.expose(model, camera, studio.Lighting(lights, None, sky, 0.9, lamps, mist), 1.2)[0])


def laboratory(number):
    camera = Camera(EYE, AIM, SPAN, WIDTH, HEIGHT)
    if number == 1:
        root, model, hues = numpy.array((-2.75, 0.35, -1.0)), hall(), ("#1E4FA8", "#20306E")
        outside, column, row = planet("earth", 1200, 0.45), 930, 800
        people = [Scientist(*person, camera, root) for person in PEOPLE]
    else:
        root, model, hues = numpy.array((-0.95, 0.35, -1.6)), dome(), ("#5A2E9C", "#A04830")
        outside, column, row, people = planet("gas", 900, 0.35, 0.3), 330, 500, []
    sky = space(f"laboratory {number}", *hues, size=0.4)
    room, tree = surface(lit(model.put(projector(), root), camera, root)), Tree(f"tree {number}")
    dark = cairo.LinearGradient(860, 0, 1300, 0)  # the panels stand there
    dark.add_color_stop_rgba(0, 0.01, 0.015, 0.03, 0)
    dark.add_color_stop_rgba(1, 0.01, 0.015, 0.03, 0.7)

    def draw(stage, t):
        drift = math.sin(2 * math.pi * t)
        stage.lay(sky, 960 + 20 * drift, 540)
        stage.shade(0.45)
        stage.lay(outside, column + 12 * drift, row, 0.9)
        stage.lay(room, 960, 540)
        for person in people:
            person.lay(stage, t)
        stage.pen.set_source(dark)
        stage.pen.paint()
        tree.lay(stage, t, camera, root)

    return draw
