"""The window's icon, the pointers, and little signs of states."""

import math

import look
from interface.main_menu import emblem
from look import Canvas
from registry import job

DARK = "#05080E"


def window_icon(out):
    c = Canvas(256, 256)
    emblem(c, 128, 128, 122)
    out.save("icons/106.png", c.pixels())


def outlined(c, points, colour, bottom=None):
    """Readable on any ground."""
    c.line(points, DARK, 3.4, 0.9, closed=True)
    c.fill(points, colour, bottom=bottom)


def pointers(out):
    c = Canvas(32, 32)  # its tip lies at (1, 1)
    outlined(c, [(2, 2), (2, 24), (8, 18.5), (12.5, 27), (16.5, 25), (12.2, 16.8), (20, 16)], "#FFFFFF", "#9CC2FF")
    out.save("icons/107.png", c.pixels())

    c = Canvas(32, 32)
    for width, colour in ((5, DARK), (2.4, "#FF4A3A")):
        c.ring(16, 16, 10, colour, width)
        for across, along in ((0, -1), (0, 1), (-1, 0), (1, 0)):
            c.line([(16 + across * 6, 16 + along * 6), (16 + across * 14.5, 16 + along * 14.5)], colour, width)
    c.dot(16, 16, 1.5, "#FF4A3A")
    out.save("icons/108.png", c.pixels())

    c = Canvas(32, 32)
    slant = 11 * math.sqrt(0.5)
    for width, colour in ((6, DARK), (3, "#98A4B8")):
        c.ring(16, 16, 11, colour, width)
        c.line([(16 - slant, 16 - slant), (16 + slant, 16 + slant)], colour, width)
    out.save("icons/109.png", c.pixels())

    c = Canvas(32, 32)
    c.sign("hook", 2, 1, 30, look.AMBER, glow=DARK, reach=2)
    out.save("icons/110.png", c.pixels())

    c = Canvas(32, 32)
    for width, colour in ((5.5, DARK), (2.6, look.BRIGHT_GOOD)):
        for x, y, right, down in ((4, 4, 1, 1), (28, 4, -1, 1), (4, 28, 1, -1), (28, 28, -1, -1)):
            c.line([(x, y + 8 * down), (x, y), (x + 8 * right, y)], colour, width)
    c.dot(16, 16, 2, look.BRIGHT_GOOD)
    out.save("icons/111.png", c.pixels())

    c = Canvas(32, 32)  # its finger tip lies at (10, 1)
    hand = [(8, 3), (10, 1.5), (12, 3), (12, 12), (15, 11), (16, 13), (19, 12), (20, 14), (23, 13.5), (24, 16), (24, 23),
            (21, 29), (10, 29), (3, 19), (5, 17), (8, 19)]
    outlined(c, hand, "#FFFFFF", "#9CC2FF")
    for x in (12, 16, 20):
        c.line([(x, 14), (x, 18)], "#4E6C9B", 1)
    out.save("icons/112.png", c.pixels())


def state_signs(out):
    c = Canvas(32, 32)  # hidden from sensors
    c.sign("radar", 2, 2, 28, look.CAPTION, glow=DARK, reach=2)
    c.line([(4, 4), (28, 28)], DARK, 5)
    c.line([(4, 4), (28, 28)], "#FF4A3A", 2.6)
    out.save("misc/stealth_icon.png", c.pixels())

    c = Canvas(32, 32)  # dissolving into dots
    c.dot(11, 8, 4.5, look.FIGURES)
    c.fill([(4, 29), (4, 18), (7, 14), (14, 14), (14, 29)], look.FIGURES)
    for x, y, size in ((17, 15, 3), (17, 20, 2.6), (17, 25, 2.6), (21, 17, 2.2), (21, 22, 2), (21, 27, 2), (25, 19, 1.5), (25, 25, 1.4),
                       (17, 8, 2), (20, 11, 1.6), (28, 22, 1)):
        c.box(x, y, x + size, y + size, look.FIGURES)
    out.save("misc/cloak_icon.png", c.pixels())

    c = Canvas(32, 32)  # weakened: an arrow down on a cracked plate
    c.fill(look.cut_corners(3, 3, 29, 29, 6), "#5A2320", bottom="#3A1512")
    c.line(look.cut_corners(3.7, 3.7, 28.3, 28.3, 6), "#FF6A4A", 1.8, closed=True)
    c.line([(4, 11), (9, 14), (7, 19), (12, 24)], "#FF6A4A", 1.2, 0.7)
    c.line([(28, 8), (24, 12), (26, 17)], "#FF6A4A", 1.2, 0.7)
    c.sign("down", 7, 6, 19, "#FFD0C0")
    out.save("misc/debuff_icon.png", c.pixels())

    c = Canvas(128, 128)
    c.sign("people", 6, 8, 116, "#FFFFFF")
    out.save("misc/population.png", c.pixels())


job(window_icon, need="should", cost=0.3)
job(pointers, need="should", cost=0.3)
job(state_signs, need="should", cost=0.3)
