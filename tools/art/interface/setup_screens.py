"""The frames of the screens before a new game, with their printed words, for English."""

import numpy

import look
import noise
from frames import Frame
from look import BORDER, CAPTION, Canvas
from registry import job, random

SETTINGS = (
    (366, 376, 468, ("STARS", "ANOMALIES", "SCENARIO")),
    (684, 694, 785, ("PLANETS PER SYSTEM", "HABITABLE PLANETS", "SPECIAL PLANETS")),
)

PORTRAITS = ((28, 97), (28, 244), (28, 390), (28, 535), (165, 535), (303, 535), (440, 535), (576, 535), (714, 535), (849, 535))


def new_game(out):
    c = Canvas(2048, 1536)
    frame = Frame(c)
    frame.ground()
    frame.sides()
    frame.title_plate(512, 88, 214)
    frame.hole((255, 100, 770, 550), 34, 14)
    frame.panel((24, 186, 247, 487), "YOUR RACE", 18, strip=26)
    frame.panel((775 + 2, 186, 998, 487), "OPPONENTS", 18, strip=26)
    frame.panel((196, 559, 828, 690), None, 18)
    frame.line([(510, 570), (510, 680)], BORDER, 2)
    for labels, values, arrows, names in SETTINGS:
        for row, name in enumerate(names):
            y = 575 + 39 * row
            frame.well((values - 6, y - 7, arrows + 22, y + 27), cut=7)
            frame.label(name, labels - 2, y + 4, "right", 7.5, width=152)
    frame.bottom_bar()
    for name, left in (("MISSIONS", 462), ("TUTORIAL", 616)):
        frame.label(name, left - 7, 717, "right", 7.5, width=70)
        frame.well((left - 1, 711, left + 25, 731), cut=5)
    out.save("lang/en/screens/newgame.tga", c.pixels())


def select_opponents(out):
    c = Canvas(2048, 1536)
    frame = Frame(c)
    frame.ground()
    frame.sides()
    frame.title_plate(512, 88, 230)
    frame.hole((176, 108, 980, 525), 26, 8)
    c.fill(look.cut_corners(*frame.box((176, 108, 980, 525)), 26), "#05080E", 0.66)  # dims the home world behind it
    for x, y in PORTRAITS:
        frame.hole((x + 2, y + 2, x + 136, y + 136), 12, 5)
    frame.bottom_bar()

    frame.panel((188, 120, 638, 340), None, 16, 0.5)
    frame.panel((188, 346, 638, 514), None, 16, 0.5)
    for name, top in (("GOVERNMENT", 172), ("HOME WORLD", 256)):
        frame.label(name, 236, top - 15, capital=8)
        frame.well((234, top, 470, top + 40), 0.5, 8)
    frame.well((480, 144, 630, 208), 0.4, 8)
    frame.well((504, 179, 536, 204), 0.5, 5)
    frame.label("LEFT OUT", 545, 187, capital=8)
    for name, y in (("PHILOSOPHY", 362), ("TEMPERAMENT", 401), ("BEHAVIOUR", 439), ("RELATION", 480)):
        frame.label(name, 384, y + 5, "right", 8)
        frame.well((390, y - 6, 552, y + 28), 0.5, 7)
    frame.panel((640, 114, 973, 390), None, 14, 0.5)
    frame.panel((640, 390, 973, 520), None, 14, 0.8)
    out.save("lang/en/screens/select_opponents.tga", c.pixels())


def tactical_display(out):
    """Lies under both frames; only its middle shows."""
    rng = random("DisplayBKG")
    height, width = 1536, 2048
    light = noise.cloud(rng, height, width, 2.5)
    y, x = numpy.mgrid[0:height, 0:width].astype(numpy.float32)
    x, y = x - 1025, y - 640
    distance = numpy.hypot(x, y)
    colour = look.rgb("#02060E") + look.rgb("#0B2A52") * (noise.ramp(light, 0.3, 1) * numpy.exp(-distance / 700))[..., None]
    colour += noise.stars(rng, height, width, 5200, 0.75)
    c = Canvas(width, height)
    c.picture(noise.opaque(colour), 0, 0)
    for radius in range(80, 900, 80):
        c.ring(1025, 640, radius, look.GRID_LIGHT, 2 if radius % 160 == 0 else 1, 0.34 if radius % 160 == 0 else 0.16)
    for degree in range(0, 360, 5):
        c.pen.save()
        c.pen.translate(1025, 640)
        c.pen.rotate(numpy.radians(degree))
        c.line([(400 - (14 if degree % 30 == 0 else 7), 0), (400, 0)], CAPTION, 2, 0.5)
        if degree % 30 == 0:
            c.line([(60, 0), (860, 0)], look.GRID_LIGHT, 1, 0.13)
        c.pen.restore()
    out.save("screens/DisplayBKG.TGA", c.pixels())


job(new_game, cost=3)
job(select_opponents, cost=3)
job(tactical_display, need="should", cost=6)
