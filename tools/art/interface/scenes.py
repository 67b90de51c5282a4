"""Large paintings: what one sees while the game loads."""

import math

import numpy
from PIL import Image
from scipy import ndimage

import look
import noise
from files import to_bytes
from interface.galaxies import galaxy_picture
from interface.space import deep_space
from look import Canvas
from noise import mix, ramp
from registry import job, random

HEIGHT, WIDTH = 1080, 1920


def globe(name, radius, sun, colours, air, rough=2.2, banded=False):
    """A world of this radius, lit from the direction `sun` (x right, y down, z toward the viewer), with its air."""
    rng = random(name)
    size = int(radius * 2.3)
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5 - size / 2) / radius
    distance = numpy.hypot(x, y)
    depth = numpy.sqrt(numpy.clip(1 - distance ** 2, 0, 1))
    land = noise.cloud(rng, 1024, 2048, rough)
    if banded:
        rows = ndimage.gaussian_filter1d(rng.random(1024).astype(numpy.float32), 12)
        land = 0.3 * land + 0.7 * noise.spread(rows)[:, None]
        land = noise.warp(land, noise.cloud(rng, 1024, 2048, 2.6), noise.cloud(rng, 1024, 2048, 2.6), 14)
    tilt = 0.35
    up = y * math.cos(tilt) - x * math.sin(tilt)
    across = x * math.cos(tilt) + y * math.sin(tilt)
    latitude = numpy.arcsin(numpy.clip(up, -1, 1)) / math.pi + 0.5
    longitude = numpy.arctan2(across, depth) / (2 * math.pi) + 0.5
    height = ndimage.map_coordinates(land, (latitude * 1023, longitude * 2047), order=1, mode="grid-wrap")
    low, middle, high = (look.rgb(colour) for colour in colours)
    surface = mix(mix(low * numpy.ones((size, size, 1)), middle, ramp(height, 0.35, 0.6)), high, ramp(height, 0.62, 0.95))
    sun = numpy.array(sun, numpy.float32) / numpy.linalg.norm(sun)
    relief = 0 if banded else 8
    slope_y, slope_x = numpy.gradient(ndimage.gaussian_filter(height, 1.2))
    light = x * sun[0] + y * sun[1] + depth * sun[2] - relief * (slope_x * sun[0] + slope_y * sun[1])
    day = ramp(light, -0.06, 0.75)
    rim = (1 - depth) ** 2.5
    colour = surface * (0.012 + 1.15 * day)[..., None] + look.rgb(air) * (rim * ramp(light, -0.25, 0.7) * 1.15)[..., None]
    solid = numpy.clip((1 - distance) * radius + 0.5, 0, 1)
    shine = x * sun[0] + y * sun[1]
    haze = numpy.exp(-numpy.maximum(distance - 1, 0) * 34) * ramp(shine + 0.45, 0, 1.1) * 0.75
    alpha = solid + (1 - solid) * haze
    colour = mix(look.rgb(air) * numpy.ones((size, size, 1)), colour, solid)
    return numpy.dstack([numpy.clip(colour, 0, 1), numpy.clip(alpha, 0, 1)])


def lay(ground, picture, x, y):
    """Puts a picture on the ground with its middle at (x, y); what lies outside is cut."""
    height, width = picture.shape[:2]
    left, top = int(x - width / 2), int(y - height / 2)
    x0, y0, x1, y1 = max(left, 0), max(top, 0), min(left + width, WIDTH), min(top + height, HEIGHT)
    part = picture[y0 - top:y1 - top, x0 - left:x1 - left]
    place = ground[y0:y1, x0:x1]
    place += (part[..., :3] - place) * part[..., 3:]


def sun_light(ground, x, y, colour, size):
    rows, columns = numpy.mgrid[0:HEIGHT, 0:WIDTH].astype(numpy.float32)
    distance = numpy.hypot(columns - x, rows - y) / size
    glow = 1.4 / (1 + (distance * 6) ** 2) + 0.25 * numpy.exp(-distance * 1.6)
    streak = numpy.exp(-numpy.abs(rows - y) / (size * 0.02)) * numpy.exp(-numpy.abs(columns - x) / (size * 1.1)) * 0.5
    ground += (glow + streak)[..., None] * look.rgb(colour)


def rings(ground, x, y, inner, outer, tilt, flat, globe_radius, front):
    """Half of a world's rings: those behind it or those before it."""
    rng = random("rings")
    rows, columns = numpy.mgrid[0:HEIGHT, 0:WIDTH].astype(numpy.float32)
    across = (columns - x) * math.cos(tilt) + (rows - y) * math.sin(tilt)
    along = ((rows - y) * math.cos(tilt) - (columns - x) * math.sin(tilt)) / flat
    radius = numpy.hypot(across, along)
    bands = ndimage.gaussian_filter1d(rng.random(600).astype(numpy.float32), 2.0)
    bands = (bands - bands.min()) / (bands.max() - bands.min())
    dense = numpy.interp((radius - inner) / (outer - inner), numpy.linspace(0, 1, 600), bands, left=0, right=0)
    alpha = dense * ramp(radius, inner, inner + 8) * ramp(outer - radius, 0, 30) * 0.85
    alpha *= (along > 0) if front else (along <= 0)
    shadow = 1 - 0.9 * ramp(globe_radius - numpy.abs(along * 0.75 + across * 0.5), 0, 18) * (across > 0) * (along < 0)
    colour = mix(look.rgb("#8C7A66"), look.rgb("#F2E4CC"), dense) * shadow[..., None]
    ground += (colour - ground) * alpha[..., None]


def ship(c, x, y, size, glow_colour):
    """A hull in shadow against the light, its engines burning; it flies to the upper left."""
    def at(points):
        turn = math.radians(-24)
        return [(x + size * (px * math.cos(turn) - py * math.sin(turn)), y + size * (px * math.sin(turn) + py * math.cos(turn)))
                for px, py in points]
    engine = at([(1.02, 0.0)])[0]
    trail = at([(4.2, 0.0)])[0]
    for width, alpha in ((0.30, 0.10), (0.17, 0.22), (0.07, 0.5)):
        c.fading_line(*engine, *trail, glow_colour, size * width, alpha, 0)
    hull = [(-1.15, 0.02), (-0.55, -0.13), (0.1, -0.17), (0.25, -0.34), (0.62, -0.36), (0.55, -0.18), (1.0, -0.14), (1.0, 0.13),
            (0.5, 0.17), (0.3, 0.33), (-0.05, 0.30), (-0.1, 0.15), (-0.6, 0.11)]
    c.fill(at(hull), "#2A3A58", bottom="#05070D")
    c.line(at(hull[:5]), "#A9C8FF", max(1, size * 0.02), 0.85)
    c.line(at([(-0.5, 0.0), (0.7, -0.02)]), "#FFE2A0", max(1, size * 0.018), 0.8)
    c.spot(*engine, size * 0.34, glow_colour, 1)
    c.spot(*engine, size * 0.15, "#FFFFFF", 1)


def scene(number):
    if number == 1:
        ground = deep_space("Loading1", ("#1F4F8F", "#2F6F8F"), 0.75, 4200, HEIGHT, WIDTH, 0.2, 0.5)
        sun_light(ground, 210, 190, "#FFE9C8", 420)
        rings(ground, 1260, 560, 470, 860, -0.28, 0.24, 330, False)
        lay(ground, globe("Loading1", 330, (-0.75, -0.4, 0.35), ("#8A6A4A", "#D9B98A", "#F6E8CF"), "#FFD9A8", banded=True), 1260, 560)
        rings(ground, 1260, 560, 470, 860, -0.28, 0.24, 330, True)
        lay(ground, globe("Loading1/moon", 34, (-0.75, -0.4, 0.35), ("#4A4A50", "#7A7A80", "#B5B5B8"), "#20242C"), 560, 770)
    elif number == 2:
        ground = deep_space("Loading2", ("#5A2F9C", "#2F3FA8"), 0.85, 4200, HEIGHT, WIDTH, 0.1, 0.5)
        sun_light(ground, 1395, 250, "#DCE9FF", 520)
        lay(ground, globe("Loading2", 620, (0.62, -0.62, -0.12), ("#0E2F5F", "#2F6F4A", "#E8E4D0"), "#7FB8FF"), 860, 820)
        lay(ground, globe("Loading2/moon", 46, (0.5, -0.4, -0.2), ("#4A4440", "#8A8078", "#C8C0B5"), "#303030"), 430, 200)
    elif number == 3:
        ground = deep_space("Loading3", ("#16305F", "#2A2358"), 0.4, 5200, HEIGHT, WIDTH, 0)
        picture = Image.fromarray(to_bytes(galaxy_picture(1)), "RGBA").resize((2500, 1150), Image.Resampling.BICUBIC)
        picture = picture.rotate(16, Image.Resampling.BICUBIC, expand=True)
        lay(ground, numpy.asarray(picture, numpy.float32) / 255, 960, 520)
    elif number == 4:
        ground = deep_space("Loading4", ("#1F7F8F", "#A85A2F", "#8F4A3F"), 0.8, 5200, HEIGHT, WIDTH, 0, 0.5)
        for x, y, size in ((760, 420, 260), (905, 505, 150), (690, 560, 110), (1010, 380, 90)):
            sun_light(ground, x, y, "#CFE4FF", size)
    else:
        ground = deep_space("Loading5", ("#2F5FC8", "#6F4FC8"), 0.72, 3600, HEIGHT, WIDTH, 0, 0.45)
        sun_light(ground, 300, 210, "#FFF0DC", 560)
    return ground


def loading(out, number):
    ground = numpy.clip(scene(number), 0, 1)
    if number == 5:  # a fleet sets out
        c = Canvas(WIDTH, HEIGHT)
        c.picture(noise.opaque(ground), 0, 0)
        fleet = ((1480, 330, 46), (1260, 250, 34), (1640, 520, 60), (1100, 420, 70), (1330, 640, 110), (760, 560, 130), (1010, 800, 210))
        for x, y, size in fleet:
            ship(c, x, y, size, "#6FB2FF")
        ground = c.pixels()[..., :3] / numpy.float32(255)
    ground *= (1 - 0.85 * ramp(numpy.arange(HEIGHT, dtype=numpy.float32), HEIGHT - 110, HEIGHT - 40))[:, None, None]
    out.save(f"screens/Loading/{number}.png", noise.opaque(ground))


for picture_number in range(1, 6):
    job(loading, picture_number, need="should", cost=8)
