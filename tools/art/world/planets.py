"""The planets: maps of their surfaces and clouds, all from one height field each, and the small turning globes."""

import functools

import numpy
from scipy import ndimage

import files
import look
import noise
from noise import mix, ramp
from registry import job, random
from world import globes
from world.globes import fractal

# The number in the names of the maps, the name of the small globes, how the surface is made.
PLANETS = [
    ("planets/GasGia", "gas"),
    ("planets/Terran", "terran"),
    ("planets/oceani", "oceanic"),
    ("planets/Metali", "metallic"),
    ("planets/Barren", "barren"),
    ("planets/Toxic-", "toxic"),
    ("planets/Arctic", "arctic"),
    ("planets/Volcan", "volcanic"),
    ("planets/Desert", "desert"),
    ("solar/mercur", "mercury"),
    ("solar/venus-", "venus"),
    ("solar/earth-", "earth"),
    ("solar/mars--", "mars"),
    ("solar/jupite", "jupiter"),
    ("solar/saturn", "saturn"),
    ("solar/uranus", "uranus"),
    ("solar/neptun", "neptune"),
    ("solar/pluto-", "pluto"),
    (None, "moon"),
]

# Colours from the lowest to the highest ground, at these shares of the surface.
GROUNDS = {
    "metallic": (
        (0, "#232B36"),
        (0.3, "#465566"),
        (0.55, "#8492A0"),
        (0.75, "#6E5E58"),
        (0.9, "#B9C4CE"),
        (1, "#E6EEF4"),
    ),
    "barren": ((0, "#3B332D"), (0.35, "#6B5D50"), (0.7, "#94836F"), (1, "#C4B49C")),
    "toxic": ((0, "#3D4A0E"), (0.3, "#76831B"), (0.6, "#B3A92E"), (0.85, "#8A5A1E"), (1, "#D9CE6E")),
    "arctic": ((0, "#5C8FB8"), (0.25, "#93BEDA"), (0.5, "#CFE6F2"), (0.8, "#EEF7FC"), (1, "#FFFFFF")),
    "volcanic": ((0, "#100B0B"), (0.4, "#2B1D1A"), (0.75, "#4C342C"), (1, "#7C6154")),
    "desert": ((0, "#6E3F1C"), (0.3, "#A96A31"), (0.6, "#D29A52"), (0.85, "#E8C184"), (1, "#F6E2B8")),
    "mercury": ((0, "#4B453F"), (0.4, "#7C746B"), (0.75, "#A39A8D"), (1, "#D2CABC")),
    "venus": ((0, "#7B3F13"), (0.4, "#B06A22"), (0.8, "#D89A43"), (1, "#F2C97C")),
    "mars": ((0, "#4A2013"), (0.25, "#7C3519"), (0.5, "#B1521F"), (0.8, "#D27B3D"), (1, "#ECB07A")),
    "pluto": ((0, "#4A2E20"), (0.35, "#8C6A50"), (0.65, "#C9AE90"), (1, "#F3E6D2")),
    "moon": ((0, "#3E4043"), (0.4, "#6E7074"), (0.75, "#97999C"), (1, "#C9CACC")),
}
CRATERS = {"barren": 420, "mercury": 700, "moon": 620, "metallic": 130, "mars": 160, "pluto": 90, "desert": 40}
CAPS = {
    "mars": (0.955, "#F4F1EE"),
    "terran": (0.91, "#F4F8FB"),
    "earth": (0.925, "#F4F8FB"),
    "oceanic": (0.94, "#E8F4FA"),
    "desert": (0.985, "#F0E6D6"),
    "barren": (0.985, "#CFCAC4"),
}
AIRS = {
    "gas": "#FFD9A8",
    "terran": "#69B4FF",
    "oceanic": "#5CC2FF",
    "toxic": "#D8F060",
    "arctic": "#BFE4FF",
    "volcanic": "#FF6A2A",
    "desert": "#FFC98A",
    "venus": "#FFE3A0",
    "earth": "#69B4FF",
    "mars": "#FFA878",
    "jupiter": "#FFDCB0",
    "saturn": "#FFEBC0",
    "uranus": "#C8FFFF",
    "neptune": "#6FA0FF",
}

# Bands of the gas giants from pole to pole; how strongly they swirl; their spot: latitude, longitude, size, colour.
BANDS = {
    "gas": (
        "#7A4A5E #B06A5A #E0A070 #F2D6A6 #C47B52 #EDC38C #F8E6C4 #B8634A #E9B27C #D08A60 #8C5468 #5E4262",
        1.0,
        (0.35, 0.6, 0.17, "#FFF0D8"),
    ),
    "jupiter": (
        "#8E8276 #B5A48E #CBB79C #A9835F #E9DCC6 #9C5F3B #F4EBDD #F0E2CC #A8643C #D9BE9C #EADCC4 #B79A7C #9A8A7C #857A70",
        1.0,
        (-0.38, 0.2, 0.21, "#C4502C"),
    ),
    "saturn": ("#9C8A5E #BBA673 #D6C08A #E7D5A0 #DCC28A #F2E6BC #EAD6A2 #D8BE88 #E5D09A #C9B07C #A6946A", 0.35, None),
    "uranus": ("#8CCFD6 #9BDCE2 #A9E6EA #B4ECEF #A9E6EA #9BDCE2 #93D6DD", 0.12, None),
    "neptune": ("#2140A0 #2B55C4 #3669DC #4B86F0 #3263D6 #4478E6 #2A52C0 #1E3C98", 0.5, (-0.35, 0.45, 0.15, "#14245E")),
}

# Coasts of the Earth: longitude, latitude.
CONTINENTS = {
    "North America": "-168 66 -156 71 -128 70 -110 68 -95 72 -82 69 -78 62 -92 58 -82 52 -78 56 -76 62 -64 59 -56 52 -66 45 -74 40 -76 35"
    " -81 31 -80 25 -84 30 -97 28 -97 20 -88 21 -88 16 -83 10 -78 8 -86 12 -95 16 -105 20 -113 31 -118 34 -124 41 -124 48 -134 58 -150 60 -165 55",
    "Greenland": "-55 60 -44 60 -22 70 -20 80 -40 83 -65 80 -68 76 -54 70",
    "South America": "-78 8 -62 10 -50 1 -35 -6 -39 -15 -48 -26 -58 -36 -65 -45 -69 -54 -74 -50 -72 -30 -70 -18 -81 -5",
    "Africa": "-16 14 -17 22 -9 32 10 37 20 32 32 31 37 22 43 12 51 12 41 -2 40 -15 33 -26 26 -34 18 -34 12 -18 13 -5 9 4 -8 4",
    "Eurasia": "-9 37 -9 43 -1 46 8 54 8 57 20 55 28 60 22 64 20 60 12 56 5 60 14 68 28 71 45 67 70 72 100 77 115 74 140 73 178 69 178 64 162 60"
    " 156 52 160 62 138 54 140 48 130 42 127 35 122 40 120 35 121 29 110 20 106 10 102 12 104 1 98 8 98 16 91 22 80 15 78 8 73 18 67 25 57 26"
    " 48 30 55 25 59 22 45 13 35 28 36 36 27 37 28 41 40 42 30 46 23 40 22 37 14 45 18 40 8 44 0 38",
    "Britain": "-5 50 1 51 -2 58 -6 57",
    "Japan": "131 32 140 36 142 44 136 36",
    "Madagascar": "44 -25 50 -15 48 -25",
    "Australia": "114 -22 122 -18 130 -12 136 -12 140 -17 142 -11 153 -26 150 -37 140 -38 131 -32 115 -34",
    "Sumatra and Java": "95 5 105 -5 115 -8 105 -7",
    "Borneo": "109 1 117 7 118 1 114 -4",
    "New Guinea": "131 -1 141 -3 150 -10 139 -8",
    "New Zealand": "167 -46 173 -41 174 -35 178 -38 172 -44",
    "Antarctica": "-180 -90 -180 -78 -140 -75 -100 -73 -62 -64 -60 -75 -20 -73 20 -70 60 -67 110 -66 150 -69 180 -78 180 -90",
}


def stretch(colours, height):
    """Colours by height: (height from 0 to 1, colour) in rising order."""
    stops = [stop for stop, _ in colours]
    table = numpy.array([look.rgb(colour) for _, colour in colours])
    return numpy.dstack([numpy.interp(height, stops, table[:, channel]) for channel in range(3)]).astype(numpy.float32)


def ranked(height):
    """Each texel's share of texels below it, by a sample."""
    sample = numpy.sort(height[::4, ::4].ravel())[::64]
    return numpy.interp(height, sample, numpy.linspace(0, 1, len(sample))).astype(numpy.float32)


def craters(name, points, count):
    """Bowls with raised rims, few large and many small; only the rows near each are touched."""
    rng = random(name + " craters")
    field = numpy.zeros(points.shape[:2], numpy.float32)
    latitude = points[:, 0, 2]
    for middle, size in zip(rng.standard_normal((count, 3)), 0.008 + 0.15 * rng.random(count) ** 7):
        middle /= numpy.linalg.norm(middle)
        near = numpy.abs(numpy.arcsin(latitude) - numpy.arcsin(middle[2])) < size * 2.2
        if not near.any():
            continue
        rows = slice(*numpy.flatnonzero(near)[[0, -1]] + (0, 1))
        distance = numpy.sqrt(numpy.maximum(2 - 2 * (points[rows] @ middle.astype(numpy.float32)), 0)) / size
        bowl = numpy.where(
            distance < 1, distance**2 * 1.4 - 1, 0.4 * numpy.exp(-(distance - 1) * 4) * (distance < 2.2)
        )
        field[rows] += bowl * min(0.28 + size * 5, 0.9)
    return field


def earth_land(points):
    """Above 0 on land: the coasts, frayed by noise."""
    from PIL import Image, ImageDraw

    picture = Image.new("L", (1440, 720))
    pen = ImageDraw.Draw(picture)
    for coast in CONTINENTS.values():
        values = [float(word) for word in coast.split()]
        pen.polygon([((x + 180) * 4, (90 - y) * 4) for x, y in zip(values[::2], values[1::2])], fill=255)
    mask = numpy.asarray(picture) > 0
    shore = ndimage.distance_transform_edt(mask) - ndimage.distance_transform_edt(~mask)
    shore = numpy.clip(shore / 14, -2, 2).astype(numpy.float32)
    frayed = points + 0.055 * numpy.dstack([fractal(f"coast {axis}", points, 6, 4) for axis in range(3)])
    row = (0.5 - numpy.arcsin(numpy.clip(frayed[..., 2], -1, 1)) / numpy.pi) * 720
    column = (numpy.arctan2(frayed[..., 1], frayed[..., 0]) / (2 * numpy.pi) + 0.5) * 1440
    return ndimage.map_coordinates(shore, (row, column), order=1, mode="grid-wrap")


def wet_world(kind, points):
    """Seas, coasts, woods, deserts and snow. Answers colours, height, and where water is."""
    latitude = numpy.abs(points[..., 2])
    push = numpy.dstack([fractal(f"{kind} drift {axis}", points, 4, 1.2) for axis in range(3)])
    rough = fractal(kind + " land", points + 0.22 * push, 9, 1.1, 0.55)
    crests = fractal(kind + " mountains", points + 0.1 * push, 8, 2.2, 0.55, ridged=True)
    if kind == "earth":
        land = 0.45 * earth_land(points) + 0.10 * rough
    else:
        land = rough - numpy.quantile(rough[::4, ::4], {"terran": 0.56, "oceanic": 0.90}[kind])
    height = numpy.minimum(numpy.maximum(land, 0), 0.45) * (0.6 + 0.9 * numpy.clip(crests + 0.3, 0, 2))
    wet = fractal(kind + " rain", points, 6, 1.6) * 0.9 + 1.4 * (numpy.abs(latitude - 0.42) - 0.17)
    woods = mix(look.rgb("#1F4F1E") * numpy.ones((*wet.shape, 1)), look.rgb("#5E7A2E"), ramp(wet, 0.25, -0.1))
    ground = mix(woods, look.rgb("#C9A566"), ramp(wet, 0.02, -0.32) * ramp(latitude, 0.82, 0.6))
    ground = mix(ground, look.rgb("#7C6A52"), ramp(height, 0.30, 0.62))
    ground = mix(ground, look.rgb("#6E7B62"), ramp(latitude, 0.78, 0.9))
    ground = mix(ground, look.rgb("#F4F8FB"), ramp(height + 0.9 * latitude**3, 0.78, 0.95))
    ground *= (0.86 + 0.22 * ramp(crests, -0.4, 0.9))[..., None]
    depth = ramp(-land, 0, 0.5)
    shallow, deep = ("#2F9FB4", "#0A2A66") if kind != "oceanic" else ("#3CC4C4", "#0B3F86")
    sea = mix(look.rgb(shallow) * numpy.ones((*wet.shape, 1)), look.rgb(deep), ramp(depth, 0, 0.42))
    water = ramp(land, 0.004, -0.004)
    return mix(ground, sea, water), height, water


def dry_world(kind, points):
    push = numpy.dstack([fractal(f"{kind} drift {axis}", points, 4, 1.2) for axis in range(3)])
    plains = fractal(kind + " plains", points + 0.3 * push, 9, 1.0, 0.52)
    crests = fractal(kind + " crests", points + 0.12 * push, 9, 2.0, 0.55, ridged=True)
    height = 0.75 * plains + 0.35 * crests
    if kind in CRATERS:
        height = height + 0.9 * craters(kind, points, CRATERS[kind])
    stains = fractal(kind + " stains", points + 0.5 * push, 7, 0.8)
    colour = stretch(GROUNDS[kind], ranked(0.8 * height + 0.7 * stains))
    if kind == "arctic":  # cracks in the ice
        cracks = fractal("ice cracks", points + 0.10 * push, 4, 2.2, 0.45, ridged=True)
        colour = mix(colour, look.rgb("#3F7CAE"), 0.65 * ramp(cracks, 0.70, 0.92))
        height = height - 0.25 * ramp(cracks, 0.70, 0.92)
    if kind == "volcanic":
        lava = lava_rivers(points, push)
        glow = stretch(((0, "#000000"), (0.35, "#8A1400"), (0.7, "#FF5A08"), (1, "#FFE08A")), lava)
        colour = colour * (1 - 0.9 * lava[..., None]) + glow
        height = height - 0.35 * lava
    if kind == "metallic":  # plates of bare metal shine between the rust
        plates = fractal("metal plates", points + 0.05 * push, 3, 3.0, 0.4, ridged=True)
        colour = mix(colour, look.rgb("#1C232D"), 0.6 * ramp(plates, 0.62, 0.85))
    if kind == "pluto":
        heart = numpy.exp(-((points - numpy.array((-0.92, 0.1, 0.28))) ** 2).sum(axis=2) / 0.16)
        colour = mix(colour, look.rgb("#F6EBDA"), ramp(heart + 0.15 * stains, 0.42, 0.56))
    if kind == "mars":
        valley = (
            numpy.abs(points[..., 2] + 0.14 + 0.05 * push[..., 0]) / 0.022
            + ramp(numpy.abs(numpy.arctan2(points[..., 1], points[..., 0]) + 1.2), 0.42, 0.6) * 5
        )
        cut = numpy.exp(-(valley**2))
        colour, height = mix(colour, look.rgb("#3A150C"), 0.8 * cut), height - 0.8 * cut
    return colour, height, None


def lava_rivers(points, push):
    rivers = ranked(fractal("lava", points + 0.16 * push, 5, 1.5, 0.45, ridged=True))
    where = ramp(fractal("lava fields", points, 4, 0.9), -0.35, 0.45)
    return ramp(rivers, 0.80, 0.98) * where


def gas_world(kind, points):
    names, swirl, spot = BANDS[kind]
    latitude = numpy.arcsin(numpy.clip(points[..., 2], -1, 1)) / (numpy.pi / 2)
    streaks = points * numpy.array((1, 1, 4.0), numpy.float32)
    eddies = fractal(kind + " eddies", streaks, 7, 1.7, 0.56)
    curls = fractal(kind + " curls", streaks + 0.22 * swirl * eddies[..., None], 7, 2.6, 0.58)
    place = latitude + swirl * (0.020 * eddies + 0.026 * curls)
    if spot:
        at, turn, size, colour = spot
        longitude = numpy.arctan2(points[..., 1], points[..., 0]) / (2 * numpy.pi)
        x = ((longitude - turn + 0.5) % 1 - 0.5) * 4 / size * 0.62
        y = (latitude - at) / size * 1.9
        near = numpy.hypot(x, y)
        place = place + 0.10 * numpy.exp(-(near**2)) * numpy.sign(y) * numpy.minimum(numpy.abs(y), 1)
    colours = [look.rgb(name) for name in names.split()]
    rng = random(kind + " bands")
    rows = numpy.linspace(-1, 1, 640)
    wide = numpy.cumsum(0.4 + rng.random(len(colours)))
    wide = (wide - wide[0]) / (wide[-1] - wide[0]) * 2 - 1
    table = numpy.array([numpy.interp(rows, wide, [colour[channel] for colour in colours]) for channel in range(3)])
    table = ndimage.gaussian_filter1d(table, 2, axis=1)
    table *= 1 + 0.11 * swirl * ndimage.gaussian_filter1d(rng.standard_normal(640), 2.5) * 2
    colour = numpy.dstack([numpy.interp(place, rows, channel) for channel in table]).astype(numpy.float32)
    colour *= (1 + 0.13 * swirl * curls)[..., None]
    if spot:
        rings = 0.86 + 0.14 * numpy.cos(near * 9 + 2.5 * curls)
        colour = mix(colour, look.rgb(spot[3]) * rings[..., None], ramp(near, 1.05, 0.75) * 0.88)
        colour = mix(colour, numpy.clip(colour * 1.25, 0, 1), numpy.exp(-(((near - 1.15) / 0.12) ** 2)))
    return numpy.clip(colour, 0, 1), None, None


@functools.lru_cache(maxsize=2)
def world(kind, width):
    """Colours, height (none for gas), water (none without) of a planet, as maps so many texels wide."""
    points = globes.map_points(width)
    make = gas_world if kind in BANDS else wet_world if kind in ("terran", "oceanic", "earth") else dry_world
    colour, height, water = make(kind, points)
    if kind in CAPS:
        start, snow = CAPS[kind]
        edge = numpy.abs(points[..., 2]) + 0.035 * fractal(kind + " cap", points, 7, 3)
        colour = mix(colour, look.rgb(snow), ramp(edge, start, start + 0.018))
    return numpy.clip(colour, 0, 1), height, water


def clouds(kind, width):
    """How thickly clouds cover each place, 0 to 1."""
    points = globes.map_points(width)
    around = points * numpy.array((1, 1, 1.9), numpy.float32)
    push = numpy.dstack([fractal(f"{kind} wind {axis}", around, 5, 1.4) for axis in range(3)])
    thick = fractal(kind + " clouds", around + 0.33 * push, 9, 1.5, 0.6)
    low, high = {"toxic": (-0.5, 0.5), "venus": (-1.6, 0.3)}.get(kind, (0.02, 0.85))
    return ramp(thick, low, high)


def lit_relief(colour, height):
    """A little light and shade in the map itself, so that even plain drawing shows mountains."""
    east, south = globes.relief(ndimage.gaussian_filter(height, 0.6, mode="wrap"), 5)
    return numpy.clip(
        colour * numpy.clip(1 + 0.55 * numpy.tanh(1.4 * (-east - south) * -0.9), 0.5, 1.5)[..., None], 0, 1
    )


def draw_surface(out, number):
    colour, height, _ = world(PLANETS[number][1], map_width(out, number))
    if height is not None:
        colour = lit_relief(colour, height)
    picture = files.to_bytes(numpy.dstack([colour, numpy.ones(colour.shape[:2])]))
    out.save(f"planet/texture/planet{number:02}_0.png", picture)
    out.save(f"planet/texture_lq/planet{number:02}_0.png", files.shrink(picture, 512, 256))


def draw_globes(out, number):
    place, kind = PLANETS[number]
    width = 512  # as rough as the maps of a draft
    colour, height, _ = world(kind, width)
    slopes = None if height is None else globes.relief(height, 7)
    if kind in ("terran", "oceanic", "earth", "toxic", "venus"):
        cover = clouds(kind, width)
        tint = {"toxic": "#C9D65A", "venus": "#F2DFAE"}.get(kind, "#FFFFFF")
        colour = mix(colour, look.rgb(tint), cover * 0.9)
        slopes = [slope * (1 - 0.8 * cover) for slope in slopes]
    air = look.rgb(AIRS[kind]) if kind in AIRS else None
    for frame in range(16):
        if frame and out.draft:
            out.save(f"planet/{place}{frame:04}.tga", picture)
            continue
        if kind == "saturn":
            picture = ringed_globe(colour, frame / 16, air)
        else:
            picture = globes.globe(colour, 64, frame / 16, slopes=slopes, air=air, edge=3)
        out.save(f"planet/{place}{frame:04}.tga", picture)


def ringed_globe(colour, turn, air, size=64):
    """Saturn is known by its rings; they reach to the picture's edge."""
    wide = size * 3
    ball = globes.globe(colour, wide, turn, tilt=0.42, air=air, radius=0.60, edge=1)
    y, x = (numpy.mgrid[0:wide, 0:wide].astype(numpy.float32) + 0.5) / (wide / 2) - 1
    across, up = x * numpy.cos(0.42) + y * numpy.sin(0.42), y * numpy.cos(0.42) - x * numpy.sin(0.42)
    distance = numpy.hypot(across, up / 0.30)
    band = (
        ramp(distance, 0.70, 0.73)
        * ramp(distance, 0.985, 0.96)
        * (1 - 0.8 * numpy.exp(-(((distance - 0.885) / 0.012) ** 2)))
    )
    shade = (0.62 + 0.30 * numpy.cos(distance * 60)) * numpy.where(
        (up < 0) & (across > 0.15) & (numpy.abs(up) < 0.3), 0.55, 1
    )
    ring = numpy.dstack([look.rgb("#F0DDB0") * shade[..., None], band])
    behind, before = ring.copy(), ring.copy()
    behind[..., 3] *= up < 0
    before[..., 3] *= up >= 0
    light = numpy.zeros((wide, wide, 4), numpy.float32)
    for layer in (behind, ball, before):
        light = light * (1 - layer[..., 3:]) + numpy.dstack([layer[..., :3] * layer[..., 3:], layer[..., 3]])
    light = light.reshape(size, 3, size, 3, 4).mean((1, 3))
    light[..., :3] /= numpy.maximum(light[..., 3:], 1e-4)
    return numpy.clip(light, 0, 1)


# --- What planet bodies add to their colours


def map_width(out, number=None):
    """A body wraps a map of any size round itself. Most players begin on the Earth, before the drafts are replaced."""
    return 512 if out.draft and (number is None or PLANETS[number][1] != "earth") else 2048


def draw_relief(out, number):
    """The slopes of the height field as a normal map."""
    colour, height, water = world(PLANETS[number][1], map_width(out, number))
    if height is None:  # the bands of a gas giant lie a little above each other
        height = 0.25 * ndimage.gaussian_filter(colour.mean(axis=2), 1.5, mode="wrap")
    east, south = globes.relief(ndimage.gaussian_filter(height, 0.7, mode="wrap"), 9)
    flat = 1 if water is None else 1 - water
    out.save(f"planet/texture/planet{number:02}_5.png", normal_map(-east * flat, south * flat))
    if water is not None:
        shine = files.shrink(files.to_bytes(noise.opaque(water[..., None].repeat(3, 2))), 1024, 512)
        out.save(f"planet/texture/planet{number:02}_6.png", shine)


def normal_map(right, up):
    """Directions as colours: right, up, outward."""
    length = numpy.sqrt(right**2 + up**2 + 1)
    return noise.opaque(numpy.dstack([right / length, up / length, 1 / length]) * 0.5 + 0.5)


def draw_clouds(out, number):
    cover = clouds(PLANETS[number][1], map_width(out, number))
    out.save(f"planet/texture/planet{number:02}_1.png", numpy.dstack([numpy.ones((*cover.shape, 3)), cover]))


def draw_air(out, number):
    """The colour of the atmosphere from the rim (left) to the middle, where it is clear."""
    depth = numpy.linspace(0, 1, 256)
    colour = look.rgb(AIRS.get(PLANETS[number][1], "#9FB0C8"))
    strip = mix(colour * numpy.ones((16, 256, 1)), numpy.ones(3), numpy.tile(0.55 * numpy.exp(-depth * 9), (16, 1)))
    out.save(f"planet/texture/planet{number:02}_3.png", numpy.dstack([strip, numpy.tile((1 - depth) ** 2.4, (16, 1))]))


def draw_details(out, number):
    """Fine grain and small waves, joined at all edges."""
    rng = random(f"grain {number}")
    grain = 0.5 + 0.28 * (noise.cloud(rng, 512, 512, 1.2, largest=0.15) - 0.5) * 2
    out.save(f"planet/texture/planet{number:02}_8.png", noise.opaque(grain[..., None].repeat(3, 2)))
    if PLANETS[number][1] in ("terran", "oceanic", "earth"):
        waves = noise.cloud(rng, 512, 512, 1.9, largest=0.12) * 4
        across, down = (numpy.roll(waves, -1, axis) - numpy.roll(waves, 1, axis) for axis in (1, 0))
        out.save(f"planet/texture/planet{number:02}_2.png", normal_map(-across, down))


def draw_lava(out):
    """Three phases of the lava's light, in red, green and blue."""
    points = globes.map_points(map_width(out))
    push = numpy.dstack([fractal(f"volcanic drift {axis}", points, 4, 1.2) for axis in range(3)])
    lava = lava_rivers(points, push)
    phases = [lava * ramp(fractal(f"lava phase {phase}", points, 4, 2.5), -0.6, 0.6) for phase in range(3)]
    out.save("planet/texture/planet07_7.png", noise.opaque(numpy.dstack(phases)))


def draw_night(out):
    """The Earth's cities by night: along the coasts, in the mild latitudes."""
    points = globes.map_points(map_width(out))
    land = earth_land(points)
    people = ramp(land, 0, 0.05) * ramp(land, 1.4, 0.1) * ramp(numpy.abs(points[..., 2] - 0.50), 0.42, 0.05)
    people *= ramp(fractal("cities", points, 5, 3), -0.15, 0.6)
    rng = random("city lights")
    lights = (rng.random(land.shape) < 0.10 * people).astype(numpy.float32) * (0.4 + 0.6 * rng.random(land.shape))
    glow = (
        lights
        + 1.6 * ndimage.gaussian_filter(lights, 1.1, mode="wrap")
        + 2.0 * ndimage.gaussian_filter(lights, 4, mode="wrap")
    )
    out.save("planet/texture/planet11_4.png", noise.opaque(numpy.clip(glow[..., None] * (1.0, 0.80, 0.48), 0, 1)))


# name: colour, how dense, how fine its bands, how grainy
RINGS = {
    "Bright": ("#F4E6C4", 0.95, 26, 0.1),
    "Dim": ("#9A8B7C", 0.42, 14, 0.25),
    "Asteroid": ("#C0B09A", 0.75, 9, 1.0),
}


def ring_picture(name, inner=280, outer=505):
    """A planet's ring from above, between these radii."""
    tint, dense, bands, grainy = RINGS[name]
    rng = random("ring " + name)
    y, x = numpy.mgrid[0:1024, 0:1024].astype(numpy.float32) + 0.5 - 512
    across = (numpy.hypot(x, y) - inner) / (outer - inner)
    profile = ndimage.gaussian_filter1d(rng.random(1024), 1024 / bands / 7)
    profile = (profile - profile.min()) / (profile.max() - profile.min())
    gaps = numpy.ones(1024)
    for place, wide in ((0.62, 0.022), (0.86, 0.010), (0.24, 0.012)):
        gaps *= 1 - 0.92 * numpy.exp(-(((numpy.linspace(0, 1, 1024) - place) / wide) ** 4))
    strength = numpy.interp(across, numpy.linspace(0, 1, 1024), (0.25 + 0.75 * profile) * gaps)
    alpha = dense * strength * ramp(across, 0, 0.03) * ramp(across, 1, 0.96)
    light = 0.72 + 0.28 * numpy.interp(
        across, numpy.linspace(0, 1, 1024), ndimage.gaussian_filter1d(rng.random(1024), 3) * 2 - 0.5
    )
    grain = noise.cloud(rng, 1024, 1024, 0.6, largest=0.03)
    alpha *= 1 - min(grainy, 0.55) * (1 - ramp(grain, 0.45, 0.85))  # dust stays between rocks
    if grainy == 1:  # rocks that can be told apart
        for _ in range(1100):
            at, turn, size = rng.uniform(290, 495), rng.uniform(0, 2 * numpy.pi), 1.4 + 4.6 * rng.random() ** 5
            column, row = 512 + at * numpy.cos(turn), 512 + at * numpy.sin(turn)
            box = (slice(int(row) - 8, int(row) + 10), slice(int(column) - 8, int(column) + 10))
            near = numpy.hypot(x[box] + 512 - column, (y[box] + 512 - row) * rng.uniform(0.8, 1.3))
            solid = numpy.clip(size - near + 0.5, 0, 1)
            alpha[box] = numpy.maximum(alpha[box], solid)
            light[box] = light[box] * (1 - solid) + solid * (
                0.75 - 0.10 * (x[box] + 512 - column + y[box] + 512 - row) / size * 1.2
            )
    return numpy.dstack([look.rgb(tint) * light[..., None], alpha])


def draw_rings(out, name):
    radii = (
        (232, 278) if name == "Bright" else ()
    )  # the bright one has to fit between a system panel's edge and its names
    out.save(f"planet/texture/Special/Rings{name}Diffuse.tga", ring_picture(name, *radii))


def draw_planet(out, number):
    """Its maps and its small globes. The world is worked out once for all of them."""
    draw_surface(out, number)
    if number in SOLID:
        draw_relief(out, number)
    if PLANETS[number][0]:
        draw_globes(out, number)


SOLID = (*range(1, 13), 17, 18)
for number in range(len(PLANETS)):
    job(draw_planet, number, cost=40)
for number in SOLID:
    job(draw_details, number, need="can wait", cost=1)
for number in (1, 2, 5, 10, 11):
    job(draw_clouds, number, need="should", cost=14)
for number in (0, 1, 2, 5, 6, 7, 8, *range(10, 17)):
    job(draw_air, number, need="should", cost=0.1)
for name in RINGS:
    job(draw_rings, name, need="should", cost=2)
job(draw_lava, need="can wait", cost=14)
job(draw_night, need="can wait", cost=14)
