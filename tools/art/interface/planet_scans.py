"""What moves on the new game screen's map of the galaxy: wire globes that a scan line draws, and marks that close on a
star."""

import math

import numpy
from PIL import Image, ImageDraw, ImageFilter

import files
from noise import ramp
from registry import job

FRAMES = 128
LINE = (150, 200, 255)
MOONS = {1: (), 2: (), 3: ((1.45, 0.16, 1.0), (1.75, 0.10, -0.6))}  # distance, radius, turns while it shows


def turn(points, angle, tilt):
    """About the axis, then toward the viewer."""
    x, y, z = points
    x, z = x * math.cos(angle) + z * math.sin(angle), z * math.cos(angle) - x * math.sin(angle)
    return x, y * math.cos(tilt) - z * math.sin(tilt), z * math.cos(tilt) + y * math.sin(tilt)


def circles():
    """Seven parallels and six meridians of the unit globe."""
    around = numpy.linspace(0, 2 * math.pi, 73)
    for latitude in numpy.radians(range(-66, 67, 22)):
        yield numpy.cos(around) * math.cos(latitude), numpy.full(73, math.sin(latitude)), numpy.sin(around) * math.cos(latitude)
    for longitude in numpy.arange(6) * math.pi / 6:
        yield numpy.cos(around) * math.cos(longitude), numpy.sin(around), numpy.cos(around) * math.sin(longitude)


def globe(draw, centre, radius, angle, tilt, strength=1.0):
    for circle in circles():
        x, y, z = turn(circle, angle, tilt)
        for i in range(len(x) - 1):
            light = int((215 if z[i] < 0 else 60) * strength)
            draw.line([(centre[0] + x[i] * radius, centre[1] + y[i] * radius),
                       (centre[0] + x[i + 1] * radius, centre[1] + y[i + 1] * radius)], fill=light, width=3)


def glowing(light):
    """A light on clear ground, with a soft shine around it."""
    shine = numpy.maximum(numpy.asarray(light, numpy.float32), 1.6 * numpy.asarray(light.filter(ImageFilter.GaussianBlur(5)), numpy.float32))
    picture = numpy.zeros((*shine.shape, 4), numpy.uint8)
    picture[..., :3] = LINE
    picture[..., 3] = numpy.clip(shine, 0, 255)
    return picture


def planet_scan(out, kind):
    size, radius = 512, 120 if kind > 1 else 190
    for frame in range(FRAMES):
        time = frame / FRAMES
        light = Image.new("L", (size, size))
        draw = ImageDraw.Draw(light)
        globe(draw, (size / 2, size / 2), radius, time * 3, 0.4)
        if kind == 2:
            for ring in (1.4, 1.55, 1.85):
                wide, high = ring * radius, ring * radius * 0.3
                draw.ellipse((size / 2 - wide, size / 2 - high, size / 2 + wide, size / 2 + high), outline=170, width=3)
        for distance, moon, turns in MOONS[kind]:
            angle = 2 * math.pi * time * turns + distance * 3
            place = size / 2 + math.cos(angle) * distance * radius, size / 2 + math.sin(angle) * distance * radius * 0.35
            globe(draw, place, moon * radius, time * 6, 0.2)
        scanned = min(1.0, frame / 40)
        edge = int(size * scanned)
        if scanned < 1:
            draw.rectangle((0, edge, size, size), fill=0)
            draw.line((size * 0.1, edge, size * 0.9, edge), fill=255, width=4)
        light = light.point(lambda value, rest=min(1.0, (FRAMES - 1 - frame) / 24): int(value * rest))
        out.save(f"anims/start/{kind}/PlanetScan_{frame:04}.png", files.shrink(glowing(light), 256, 256))


def star_mark(out):
    size = 256
    for frame in range(FRAMES):
        light = Image.new("L", (size, size))
        draw = ImageDraw.Draw(light)
        closed = float(ramp(numpy.float32(frame), 0, 30))
        reach = 110 - 76 * closed + 3 * math.sin(frame / 6) * closed
        arm = 22 - 8 * closed
        for x in (-1, 1):
            for y in (-1, 1):
                corner = size / 2 + x * reach, size / 2 + y * reach
                draw.line([(corner[0] - x * arm, corner[1]), corner, (corner[0], corner[1] - y * arm)], fill=230, width=5)
        star = 7 + 2 * math.sin(frame / 6)
        draw.ellipse((size / 2 - star, size / 2 - star, size / 2 + star, size / 2 + star), fill=255)
        rest = min(1.0, frame / 8, (FRAMES - 1 - frame) / 24)
        light = light.point(lambda value, rest=rest: int(value * rest))
        out.save(f"anims/start/5/PlanetScan_{frame:04}.png", files.shrink(glowing(light), 128, 128))


for number in MOONS:
    job(planet_scan, number, need="should", cost=12)
job(star_mark, need="should", cost=5)
