"""The sheet of sparks, blasts, flames and wreckage of the combat screen. All of it is laid over the scene, not added, so
fire has soft edges."""

import math

import numpy
import scipy.ndimage

import look
import noise
from look import Sheet
from noise import ramp
from registry import job, random

# The accents of the races, for stripes on their wrecks, and the metal of their hulls
RACES = (("#C00000", "#5A4A36"), ("#FFC0FF", "#7A746C"), ("#C0C0C0", "#B9BEC6"), ("#E028E0", "#4E4356"), ("#40FF40", "#C9CDD2"),
         ("#BDDFEF", "#6E7C88"), ("#ADA2FF", "#A9B8E8"), ("#B96C2B", "#6E4526"), ("#CEAE92", "#B5A695"), ("#CEB52F", "#8E8458"),
         ("#00FFFF", "#2C3440"))
ANY = (("#C0BC50", "#767D88"), ("#A4C6FF", "#59616E"), ("#FF6A4A", "#6B5F58"), ("#58FF80", "#848A8E"))

FLAMES = {"FlameOrganic": "#6BE04A", "FlameNuclear": "#FF8A2A", "FlameAntimatter": "#C79BFF", "FlameGraviton": "#DCE4F0",
          "FlameFusion": "#4C9BFF"}


def heat_colour(heat, cool, warm, hot):
    """From one colour over a second to a third, for values from 0 to 1."""
    low, high = ramp(heat, 0.05, 0.5), ramp(heat, 0.45, 0.95)
    return noise.mix(noise.mix(look.rgb(cool) * numpy.ones((*heat.shape, 1)), look.rgb(warm), low), look.rgb(hot), high)


def blast(name, size, frames, colours, streaks, smoke):
    """Frames of one blast, which swells, breaks up and dies away."""
    rng = random(name)
    fields = [noise.cloud(rng, 2 * size, 2 * size, 2.0) for _ in range(2)]
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5 - size / 2) / (size / 2)
    radius, turn = numpy.hypot(x, y), numpy.arctan2(y, x)
    rays = numpy.interp(turn, numpy.linspace(-math.pi, math.pi, 41), numpy.append(rays_at := rng.random(40), rays_at[0]))
    layers = [scipy.ndimage.gaussian_filter(rng.standard_normal((2 * size, 2 * size)), size / part, mode="wrap") for part in (15, 32, 64)]
    billows = sum(share * abs(layer) / layer.std() for share, layer in zip((0.42, 0.22, 0.1), layers))
    for frame in range(frames):
        age = (frame + 0.5) / frames
        reach = 0.45 + 0.85 * age ** 0.5
        shift = int(frame * size / 14)
        grain = fields[0][shift:shift + size, :size] * 0.6 + fields[1][:size, shift:shift + size] * 0.4
        edge = reach * (0.72 + 0.36 * grain + streaks * 0.5 * (rays - 0.5))
        body = ramp(1 - radius / edge, 0, 0.55)
        heat = body ** 0.8 * (1.25 - age * (0.75 + 0.55 * grain)) * (0.75 + 0.5 * grain)
        if smoke:  # bright lobes with dark folds between them, which move outward with the fire
            folds = scipy.ndimage.map_coordinates(billows, [(y / reach + 2) * size / 2, (x / reach + 2) * size / 2], order=1, mode="wrap")
            heat *= 1 + (0.45 + 0.7 * age) * (folds - 0.62)
        holes = ramp(grain + 0.9 - age * 1.05, 0.3, 0.62)
        alpha = body ** 0.7 * (holes if smoke else holes * ramp(1.15 - age, 0, 0.75)) * ramp(1 - radius, 0.02, 0.2)
        if not smoke:  # a flash burns out from its middle
            alpha *= 1 - ramp(age, 0.3, 0.9) * ramp(body, 0.3, 1) * 0.85
        alpha *= ramp(1.12 - age, 0, 0.4)
        yield numpy.dstack([heat_colour(numpy.clip(heat, 0, 1), *colours), numpy.clip(alpha, 0, 1)])


def blasts(sheet):
    for cell, size, colours, streaks, smoke in (
            ("Fireball", 128, ("#3A1E14", "#FF7A1E", "#FFF6D0"), 0.25, True),
            ("HitBurst", 128, ("#FF9A2A", "#FFD86A", "#FFFFFF"), 0.9, False),
            ("PulseBurst", 128, ("#2A5BD8", "#8FC6FF", "#FFFFFF"), 0.7, False),
            ("Puff", 64, ("#3A1E14", "#FF7A1E", "#FFE9A0"), 0.2, True)):
        with sheet.cell(cell) as c:
            for index, picture in enumerate(blast(cell, size, 8, colours, streaks, smoke)):
                if cell == "PulseBurst" and index == 0:  # alone it is a round glow
                    c.spot(64, 64, 58, "#6FB2FF", 0.9)
                    c.spot(64, 64, 34, "#FFFFFF", 1)
                    continue
                above = (size - c.height) // 2
                c.picture(picture[above:above + c.height], index * size, 0)


def sparks(sheet):
    for cell, rim, middle in (("Ember", "#FF5A1E", "#FFD08A"), ("SparkOrange", "#FF9A2A", "#FFFFFF"),
                              ("SparkViolet", "#B05AFF", "#FFFFFF"), ("SparkGreen", "#6BFF9A", "#FFFFFF")):
        with sheet.cell(cell) as c:
            c.spot(16, 16, 13.5, rim, 1)
            c.dot(16, 16, 4.6, rim)
            c.spot(16, 16, 7, middle, 1)
            c.dot(16, 16, 2.2, middle)
    with sheet.cell("ShockRing") as c:
        y, x = (numpy.mgrid[0:128, 0:128].astype(numpy.float32) + 0.5 - 64) / 62
        radius, turn = numpy.hypot(x, y), numpy.arctan2(y, x)
        strokes = random("ShockRing").random(96)
        strokes = numpy.interp(turn, numpy.linspace(-math.pi, math.pi, 97), numpy.append(strokes, strokes[0]))
        light = numpy.exp(-((radius - 0.88) / 0.035) ** 2) + numpy.exp(-((radius - 0.78) / 0.11) ** 2) * strokes ** 3 * 0.8
        alpha = light * ramp(1 - radius, 0, 0.05)
        c.picture(numpy.dstack([numpy.ones((128, 128, 1)) * look.rgb("#DCEBFF"), alpha]), 0, 0)
    for cell, outline in (("SplinterA", [(15, 2), (18, 9), (21, 8), (19, 15), (21, 21), (16, 19), (14, 24), (11, 15), (14, 12)]),
                          ("SplinterB", [(16, 2), (18, 8), (17, 14), (19, 22), (15, 25), (14, 15), (15, 9)])):
        with sheet.cell(cell) as c:
            c.spot(16, 20, 10, "#FF6A1E", 0.7)
            c.fill(outline, "#7C828C", bottom="#2A1A14")
            c.line(outline[3:7], "#FF8A2A", 1.6)
            c.line(outline[4:6], "#FFE9B0", 1.0)


def flames(sheet):
    for cell, colour in FLAMES.items():
        with sheet.cell(cell) as c:
            c.spot(50, 50, 46, colour, 0.95)
            c.spot(50, 50, 30, colour, 0.9)
            c.spot(50, 50, 19, "#FFFFFF", 1)
            if cell == "FlameGraviton":
                for radius, alpha in ((20, 0.7), (29, 0.5), (38, 0.25)):
                    c.ring(50, 50, radius, "#FFFFFF", 2, alpha)


def hull_piece(rng):
    """The corners of a torn plate with a thickness."""
    across = numpy.linspace(1, -1, 9) * (17 + 6 * rng.random())
    slope = rng.choice([-1, 1]) * (0.15 + 0.3 * rng.random())
    torn = numpy.stack([across + rng.random(9) * 4 - 2, 3 + slope * across + rng.random(9) * 9], axis=1)
    plate = numpy.vstack([torn, [(across[-1], -13), (across[0] * (0.2 + 0.6 * rng.random()), -13), (across[0], -7)]])
    return plate, 3.5 + 4 * rng.random()


def turned(points, angle, tilt):
    """Turns points in space round a tilted axis."""
    axis = numpy.array([math.cos(tilt) * 0.9, math.sin(tilt) * 0.9, 0.43])
    axis /= numpy.linalg.norm(axis)
    cross = numpy.cross(axis, points)
    return points * math.cos(angle) + cross * math.sin(angle) + numpy.outer(points @ axis, axis) * (1 - math.cos(angle))


def draw_piece(c, x, y, piece, angle, tilt, accent, metal):
    plate, thick = piece
    count = len(plate)
    front = turned(numpy.column_stack([plate, numpy.full(count, thick / 2)]), angle, tilt)
    back = turned(numpy.column_stack([plate, numpy.full(count, -thick / 2)]), angle, tilt)
    sides = [numpy.array([front[i], front[(i + 1) % count], back[(i + 1) % count], back[i]]) for i in range(count)]
    sun = numpy.array([-0.5, -0.6, 0.62])
    for face in sorted([front, back[::-1], *sides], key=lambda corners: corners[:, 2].mean()):
        normal = numpy.cross(face[1] - face[0], face[2] - face[1])
        normal /= numpy.linalg.norm(normal) + 1e-6
        light = 0.32 + 0.95 * max(0.0, float(normal @ sun if normal[2] > 0 else -normal @ sun))
        colour = "#" + "".join(f"{min(255, round(255 * part * light)):02X}" for part in look.rgba(metal)[:3])
        outline = [(x + px, y + py) for px, py, _ in face]
        c.fill(outline, colour, bottom="#3A302C" if len(face) == count else None)
    # The side that shows has seams, a stripe and portholes; a rib sticks out of the torn edge, which still glows.
    side = thick / 2 if front[:, 2].mean() > back[:, 2].mean() else -thick / 2

    def on_plate(*points):
        return [(x + p[0], y + p[1]) for p in turned(numpy.array([(*point, side) for point in points], float), angle, tilt)]

    for across, edge in plate[2:7:2]:
        c.line(on_plate((across, -13), (across, edge)), "#14161A", 0.9, 0.7)
        c.line(on_plate((across - 6, -4), (across - 3, -4)), "#0A0C10", 1.8, 0.9)
    c.line(on_plate(plate[4] - (0, 4), plate[4] + (0, 11)), "#6A625C", 2)
    c.line(on_plate((-16, -9), (4, -9)), accent, 2.2, 0.6)
    c.line(on_plate(*plate[:9]), "#FF5A1E", 2.0, 0.4)
    c.line(on_plate(*plate[1:6]), "#FFC878", 0.9, 0.9)


def wrecks(sheet):
    """Each piece tumbles once round in ten frames."""
    with sheet.cell("WreckRace") as c:
        for race, (accent, metal) in enumerate(RACES):
            for index in range(1 if race == 6 else 2):
                tumble(c, index * 640, race * 64, f"WreckRace{race}/{index}", accent, metal)
    with sheet.cell("WreckAny") as c:
        for index, (accent, metal) in enumerate(ANY):
            tumble(c, index % 2 * 640, index // 2 * 64, f"WreckAny/{index}", accent, metal)


def tumble(c, left, top, name, accent, metal):
    rng = random(name)
    piece, tilt = hull_piece(rng), rng.random() * math.pi
    for frame in range(10):
        draw_piece(c, left + 64 * frame + 32, top + 32, piece, frame / 10 * 2 * math.pi + 0.4, tilt, accent, metal)


def particles(out):
    sheet = Sheet("Particles2")
    for part in (blasts, sparks, flames, wrecks):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


job(particles, need="should", cost=4)
