"""Rings, arrows and lights that mark ships and planets, and smaller frames."""

import math

import numpy

import look
from frames import Frame
from look import BORDER, CAPTION, Canvas, cut_corners
from noise import ramp
from registry import job, random
from world import hall


def selector_rings(out):
    gaps = [(90 * quarter + 5, 90 * quarter + 85) for quarter in range(4)]
    for number, rings in ((1, ((246, 6),)), (2, ((246, 6), (228, 3)))):
        c = Canvas(512, 512)
        for radius, width in rings:
            for start, end in gaps:
                c.ring(256, 256, radius, "#FFFFFF", width, start=start, end=end)
        for start, _ in gaps:
            angle = math.radians(start - 5)
            c.dot(256 + 246 * math.cos(angle), 256 + 246 * math.sin(angle), 4, "#FFFFFF")
        out.save(f"misc/planetSelector{number}.tga", c.pixels())
    c = Canvas(1600, 1600)  # drawn 3.16 times smaller
    c.ring(800, 800, 780, "#FFFFFF", 18)
    out.save("misc/planetSelector3.tga", c.pixels())


def rally_arrow(out):
    c = Canvas(512, 85)  # eight frames of 50, though the sheet is a little wider
    for frame in range(8):
        x, y = 50 * frame + 25, 14 - 10 * math.cos(2 * math.pi * frame / 8)
        tip = y + 58
        arrow = [(x, tip), (x - 19, tip - 26), (x - 8, tip - 26), (x - 8, tip - 50), (x + 8, tip - 50), (x + 8, tip - 26), (x + 19, tip - 26)]
        c.line(arrow, "#05080E", 4, 0.7, closed=True)
        c.fill(arrow, "#FFFFFF", bottom=look.BRIGHT_GOOD)
    out.save("misc/RallyPointArrow.tga", c.pixels())


def shield_lights(out):
    y, x = numpy.mgrid[0:256, 0:256].astype(numpy.float32) + 0.5 - 128
    radius, turn = numpy.hypot(x, y) / 124, numpy.degrees(numpy.abs(numpy.arctan2(x, -y)))
    arc = ramp(60 - turn, 0, 28) * numpy.where(radius > 1, 0, radius ** 7) * ramp(1.0 - radius, 0, 0.03)
    out.save("misc/Shield_Glow.tga", numpy.dstack([numpy.ones((256, 256, 3), numpy.float32), arc]))
    c = Canvas(128, 128)
    for width, alpha in ((16, 0.2), (12, 0.35), (8, 1)):
        c.ring(64, 64, 53, "#FFFFFF", width, alpha, 180, 360)
    out.save("misc/Shield_Half.tga", c.pixels())


def jump_flash(out):
    rng = random("Jump_Flash")
    y, x = numpy.mgrid[-1:1:256j, -1:1:256j].astype(numpy.float32)
    streaks = numpy.interp(numpy.linspace(0, 1, 256), numpy.linspace(0, 1, 90), rng.random(90)).astype(numpy.float32)[:, None]
    band = numpy.exp(-(y / 0.16) ** 2) + 0.5 * numpy.exp(-(y / 0.5) ** 2) * streaks ** 2
    light = band * ramp(1 - numpy.abs(x), 0, 0.7) + numpy.exp(-(x ** 2 + y ** 2) / 0.05)
    light *= ramp(1 - numpy.hypot(x, y), 0, 0.3)
    colour = numpy.clip(light[..., None] * numpy.array((0.75, 0.9, 1.2), numpy.float32), 0, 1)
    out.save("misc/Jump_Flash.PNG", numpy.dstack([colour, numpy.ones((256, 256), numpy.float32)]))


def laboratory_monitor(out):
    c = Canvas(672, 480)
    outer = cut_corners(16, 16, 656, 464, 44)
    c.fill(outer, "#2A3B57", bottom="#111824")
    c.scan_lines(outer)
    c.line(outer, "#4E6C9B", 4, closed=True)
    c.line(cut_corners(30, 30, 642, 450, 38), BORDER, 2, 0.6, closed=True)
    c.line([(16, 130), (16, 60), (60, 16), (180, 16)], CAPTION, 4)
    c.line([(656, 350), (656, 420), (612, 464), (492, 464)], CAPTION, 4)
    for index in range(6):
        c.box(92 + 22 * index, 424, 106 + 22 * index, 432, look.GOOD if index < 4 else BORDER)
    c.text("LAB 07", 580, 423, 11, CAPTION, "right", spacing=0.2)
    c.line([(78, 78), (594, 78), (594, 402), (78, 402)], "#0A0F18", 5, closed=True)
    c.clear_box(80, 80, 592, 400)
    out.save("misc/Lab_Monitor.tga", c.pixels())


def council_lights(out):
    c = Canvas(75, 70)
    plate = cut_corners(4, 4, 71, 66, 12)
    c.fill(plate, "#26344B", 0.9, bottom="#121925")
    c.line(plate, "#5B7FB5", 2.5, closed=True)
    out.save("screens/council/LogoHolder.tga", c.pixels())

    c = Canvas(720, 720)
    # Each ring lies on the rim of its floor in the hall, whose middle is there in the cell.
    pads = (("#4C8CFF", 170, 325), ("#E8F0FF", 172, 262), ("#FFC94A", 175, 302), ("#4CF07A", 180, 288))
    for cell, ((colour, across, down), (_, height, wide)) in enumerate(zip(pads, hall.STANDS)):
        left, top = cell % 2 * 360, cell // 2 * 360
        x, y = left + across, top + down
        c.pen.save()
        c.pen.rectangle(left + 1, top + 1, 358, 358)
        c.pen.clip()
        c.pen.translate(x, y)
        c.pen.scale(1, (height - hall.HORIZON) / hall.FOCUS)
        c.spot(0, 0, wide * 1.1, colour, 0.6)
        for radius, width, alpha in ((wide, 16, 0.25), (wide, 6, 1), (wide * 0.8, 3, 0.6)):
            c.ring(0, 0, radius, colour, width, alpha)
        c.pen.restore()
        for step in range(-5, 6):  # rising light
            beam = x + step * wide / 6
            c.fading_line(beam, y, beam, y - 155 + abs(step) * 12, colour, wide / 9, 0.16, 0)
    out.save("screens/council/padGlows.tga", c.pixels())


def discovery(out):
    """The window of a discovery; outside of it all is clear."""
    c = Canvas(1024, 768)
    frame = Frame(c, 1)
    c.panel(148, 40, 850, 762, 26)
    frame.well((464, 69, 801, 258), 1, 4)
    frame.well((466, 268, 836, 750), 0.75, 10)
    c.line([(456, 62), (456, 748)], BORDER, 2)
    out.save("screens/discovery.tga", c.pixels())


job(selector_rings, need="should", cost=2)
job(rally_arrow, need="should", cost=0.3)
job(shield_lights, need="should", cost=0.3)
job(jump_flash, need="should", cost=0.3)
job(laboratory_monitor, need="should", cost=0.5)
job(council_lights, need="should", cost=0.7)
job(discovery, need="should", cost=1)
