"""Plain pictures that everything falls back on, and soft white spots."""

import numpy

import look
from registry import job


def blank(out):
    out.save("misc/blank.tga", numpy.full((4, 4, 4), 255, numpy.uint8))


def missing_picture(out):
    """Stands for every picture that isn't there, so it is calm."""
    canvas = look.Canvas(64, 64)
    canvas.box(0, 0, 64, 64, "#1F2A3B", bottom_colour="#1A2331")
    for start in range(-64, 64, 8):
        canvas.line([(start, 64), (start + 64, 0)], "#2B3A51", 1.5)
    canvas.line([(1, 1), (63, 1), (63, 63), (1, 63)], look.BORDER, 2, 0.7, closed=True)
    out.save("misc/default.tga", canvas.pixels())


def slider_pips(out):
    """An empty and a filled step. They have no tick: a row of them is one bar, and no row of check boxes."""
    c = look.Canvas(56, 36)
    c.box(5, 4, 23, 32, "#2B3A51", bottom_colour="#222E42")
    c.box(33, 4, 51, 32, look.CAPTION, bottom_colour="#4F83CF")
    out.save("screens/interface/SliderPips.png", c.pixels())


def soft_spots(out):
    pixels = numpy.zeros((128, 512, 4), numpy.float32)
    pixels[..., :3] = 1
    y, x = numpy.mgrid[0:100, 0:100].astype(numpy.float32) + 0.5 - 50
    square = (numpy.abs(x) ** 4 + numpy.abs(y) ** 4) ** 0.25 / 47
    pixels[:100, :100, 3] = 1 - numpy.clip((square - 0.6) / 0.4, 0, 1) ** 0.9
    disk = numpy.hypot(x, y) / 47
    pixels[:100, 256:356, 3] = 1 - numpy.clip((disk - 0.62) / 0.38, 0, 1) ** 1.3
    out.save("misc/misc.dds", pixels)


job(slider_pips, cost=0.1)
job(blank, cost=0.1)
job(missing_picture, cost=0.1)
job(soft_spots, cost=0.1)
