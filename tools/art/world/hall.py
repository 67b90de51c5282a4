"""Where the peoples of the galaxy meet: pylons of dark stone round a polished floor, before the stars."""

import math

import numpy
from PIL import Image

import look
import noise
from files import to_bytes
from interface.galaxies import galaxy_picture
from interface.space import deep_space
from noise import ramp
from registry import job, random
from world import finish
from world.emblems import EMBLEMS
from world.tracer import colour, trace, vector

FLOOR, TIERS, RISE, DEPTH = 18, 6, 0.9, 1.4  # the council's: its radius; rows of seats, how high and how deep each is
CREST, WALL = TIERS * RISE, FLOOR + TIERS * DEPTH
SPACING = 9.6  # degrees from pylon to pylon

# The council's picture: where the viewer is, and the stands of the figures (middle and half width, in texels).
EYE, FOCUS, MIDDLE, HORIZON = (0, 10, -29.3), 2000, 960, 107
STANDS = ((715, 580, 100), (995, 630, 110), (550, 780, 140), (1380, 840, 155))

MATTER = """#version 3.7;
global_settings { assumed_gamma 1 max_trace_level 4 }
#declare Joints = texture {
  pigment {
    gradient y scale 2.1
    color_map { [0 rgbt <0, 0, 0, 0.3>] [0.025 rgbt <0, 0, 0, 0.3>] [0.025 rgbt 1] [1 rgbt 1] }
  }
}
#declare Stone = texture {
  pigment {
    granite scale 5
    color_map { [0 srgb <0.27, 0.29, 0.35>] [0.7 srgb <0.34, 0.37, 0.43>] [1 srgb <0.46, 0.49, 0.56>] }
  }
  finish { ambient 0 diffuse 0.8 specular 0.2 roughness 0.05 }
} texture { Joints }
#declare Polished = texture {
  pigment {
    granite scale 3
    color_map { [0 srgb <0.10, 0.12, 0.18>] [0.7 srgb <0.15, 0.18, 0.26>] [1 srgb <0.28, 0.31, 0.40>] }
  }
  finish { ambient 0 diffuse 0.7 specular 0.4 roughness 0.02 reflection { 0.12, 0.7 fresnel } conserve_energy }
}
#declare Brass = texture {
  pigment { srgb <0.78, 0.60, 0.38> }
  finish { ambient 0 diffuse 0.32 specular 0.6 roughness 0.04 metallic reflection { 0.3 metallic } }
}
#macro Lamp(C) texture { pigment { C } finish { ambient 0 diffuse 0 emission 1 } } #end
"""


def view(parts, galaxy, eye, focus, width, height, middle, horizon, rough=False):
    """Colours as seen by a level camera, whose middle and horizon lie at these texels; what is as wide as it is far away
    fills `focus` texels. Galaxy: the arguments of `stars`."""
    share, far = 0.25 if rough else 1, 400
    wide, high, texel = round(width * share), round(height * share), (far - eye[2]) / focus
    sky = numpy.full((2, 2, 3), 0.1) if rough else stars(wide, high, *galaxy)
    scene = f"""camera {{ location {vector(*eye)} right x * {width} up y * {height}
  direction {vector(width / 2 - middle, horizon - height / 2, focus)} }}
plane {{ -z, {-far} finish {{ ambient 0 diffuse 0 emission 1 }} pigment {{
  image_map {{ png "sky.png" interpolate 2 }} scale {vector(width * texel, height * texel, 1)}
  translate {vector(eye[0] - middle * texel, eye[1] - (height - horizon) * texel, 0)} }} }}"""
    picture = trace(
        MATTER + "\n".join(parts) + scene, wide, high, smooth=not rough, sky=True, pictures={"sky": sky}
    )
    light = picture[..., :3] ** 2.2
    light += finish.halo(light * ramp(finish.strongest(light), 0.3, 0.9), wide / 400)
    return finish.resized(finish.graded(light * 1.1 / (1 + 0.35 * light)), width, height)


def stars(width, height, x, y, size, tilt):
    """The galaxy before clouds; its middle and its width are shares of the picture's."""
    sky = deep_space("Council", ("#2F5FA8", "#5A3F9C"), 0.55, 1500, height, width, 0, 0.5)
    sky = Image.fromarray(to_bytes(numpy.clip(sky, 0, 1)))
    picture = Image.fromarray(to_bytes(galaxy_picture(1)))
    picture = picture.resize((round(width * size), round(width * size * 0.55)), Image.Resampling.BICUBIC)
    picture = picture.rotate(tilt, Image.Resampling.BICUBIC, expand=True)
    sky.paste(picture, (round(width * x - picture.width / 2), round(height * y - picture.height / 2)), picture)
    return numpy.asarray(sky, numpy.float32) / 255


# --- What all these rooms are built from


def around(radius, degrees, height=0.0):
    """A place on a ring round the middle of the floor; 0 degrees lie opposite the viewer."""
    angle = math.radians(degrees)
    return radius * math.sin(angle), height, radius * math.cos(angle)


def turned(texture, *outline):
    """What an outline (radius, height) leaves behind when it is turned round the middle, as far as a viewer sees it."""
    rings = [[vector(*around(radius, degrees, height)) for degrees in range(-90, 91, 2)] for radius, height in outline]
    faces = (
        f"triangle {{ {a}, {b}, {c} }} triangle {{ {b}, {c}, {d} }}"
        for one, other in zip(rings, rings[1:])
        for a, b, c, d in zip(one, other, one[1:], other[1:])
    )
    return f"mesh {{ {' '.join(faces)} texture {{ {texture} }} }}"


def floor(radius, *inlays):
    """Inlays: the outer radius and the width of rings of brass."""
    yield f"disc {{ 0, y, {radius} texture {{ Polished }} interior {{ ior 1.6 }} }}"
    for outer, width in inlays:
        yield f"disc {{ y * 0.01, y, {outer}, {outer - width} texture {{ Brass }} }}"


def pylon(light, strength, degrees, radius, foot, top):
    """A tall slab with a lamp of this light at its foot."""
    x, _, z = around(radius, degrees)
    return f"""union {{
  prism {{ linear_spline 0, {top - foot}, 7,
    <-0.95, -0.3>, <-0.8, -0.5>, <0.8, -0.5>, <0.95, -0.3>, <0.6, 0.9>, <-0.6, 0.9>, <-0.95, -0.3> texture {{ Stone }} }}
  box {{ <-1.15, 0, -0.75>, <1.15, 0.5, 1> texture {{ Stone }} }}
  box {{ <-1.0, 0.5, -0.6>, <1.0, 0.58, 0.9> texture {{ Brass }} }}
  box {{ <-0.55, 0.58, -0.62>, <0.55, 0.68, -0.55> Lamp({light} * 1.6) }}
  rotate y * {degrees} translate {vector(x, foot, z)}
}}
light_source {{ {vector(*around(radius - 1.9, degrees, foot + 0.7))}, {light} * {strength}
  fade_distance 1.6 fade_power 2 shadowless }}"""


# --- The chamber in which envoys appear


def chamber():
    yield from floor(15, (14.5, 0.1), (10.6, 0.1), (5, 0.1))
    yield turned("Stone", (15, -1), (15, 0.7), (15.3, 0.7))
    for place in range(10):  # the eleventh people looks in
        yield pylon(colour("#FFC890"), 1.7, 19 * (place - 4.5), 13, 0, 16)
    for inner, outer in ((-2.15, -2.8), (2.45, 3.2)):  # the doorway, whose front is out of sight on the left
        yield f"box {{ <{inner}, 0, -3.5>, <{outer}, 20, -2.7> texture {{ Stone scale 0.5 }} }}"
    yield """light_source { <-4, 15, 2>, srgb <1, 0.94, 0.86> * 1.1 spotlight point_at <0, 0, 3> radius 20 falloff 40 }
light_source { <-20, 12, -30>, srgb <0.45, 0.6, 1> * 0.6 shadowless }"""


# --- The galleries in which the peoples stand


def hollow(x, foot, wide, high, near, far):
    """A doorway with cut corners, from z = near to far, to be taken out of a wall."""
    outline = look.cut_corners(-wide, -0.05, wide, high, (0, 0, wide * 0.55, wide * 0.55))
    points = ", ".join(vector(*point) for point in (*outline, outline[0]))
    return f"""prism {{ linear_spline {near}, {far}, {len(outline) + 1}, {points}
  matrix <1, 0, 0, 0, 0, 1, 0, 1, 0, {x}, {foot}, 0> }}"""


def gallery(foot, crown, window):
    """Seven niches, of which the middle five are lit; the wall's face is at z = 0. Window: whether the stars are seen above
    the heads."""
    high, apart, hollows = crown - foot, 2.98, []
    for place in range(-3, 4):
        x = apart * place
        hollows.append(hollow(x, foot, 1.14, high, -1, 1.4))
        if window:
            hollows.append(hollow(x, foot + 2.6, 0.72, high - 3, 1, 3))
        if abs(place) == 3:
            continue
        yield f"""box {{ <{x - 0.45}, {crown - 0.08}, 0.06>, <{x + 0.45}, {crown}, 0.16>
  Lamp(srgb <1, 0.95, 0.88> * 1.5) }}"""
        for y, z, strength in ((high - 0.6, 0.5, 1.7), (0.3, 0.6, 1.0))[: 1 + window]:
            yield f"""light_source {{ <{x}, {foot + y}, {z}>, srgb <1, 0.87, 0.68> * {strength}
  fade_distance 0.9 fade_power 2 shadowless }}"""
    yield f"""difference {{ box {{ <-20, {foot - 0.5}, 0>, <20, {crown + 0.7}, 2> }} {" ".join(hollows)} texture {{ Stone }} }}
box {{ <-20, {foot - 0.24}, -1.9>, <20, {foot}, 1.4> texture {{ Polished }} interior {{ ior 1.6 }} }}
box {{ <-20, {foot - 0.06}, -1.93>, <20, {foot + 0.01}, -1.84> texture {{ Brass }} }}
box {{ <-20, {foot - 0.5}, -1.6>, <20, {foot - 0.24}, 2> texture {{ Stone }} }}"""
    for place in range(-4, 4):
        yield f"""union {{ box {{ <-0.16, 0, -0.2>, <0.16, {high + 0.2}, 0> texture {{ Stone }} }}
  box {{ <-0.2, 0.3, -0.24>, <0.2, 0.34, 0> texture {{ Brass }} }} translate <{apart * (place + 0.5)}, {foot}, 0> }}"""


def galleries():
    yield from gallery(4.2, 9.6, True)
    yield from gallery(0.24, 3.25, False)
    yield "box { <-20, -2, -1.4>, <20, -0.2, 2> texture { Stone } }"
    yield "light_source { <-14, 20, -24>, srgb <0.80, 0.87, 1> * 0.6 }"


# --- The hall of the council


def rays(count, spread, reach, thick):
    """A fan of spikes: a crown, or two horns or ears."""
    angles = numpy.radians(numpy.linspace(-spread, spread, count))
    tips = (vector(reach * math.sin(angle), reach * math.cos(angle), 0) for angle in angles)
    return " ".join(f"cone {{ 0, {thick}, {tip}, {thick / 4} }}" for tip in tips)


VISOR = "box { <-0.8, -0.2, -1.3>, <0.8, 0.3, 0> pigment { rgb 0 } }"

# What is seen of each people from afar: the dress, the skin, and what there is on the head, whose radius is 1.
PEOPLES = (
    ("#5C6A2C", "#A8703C", rays(7, 75, 2.3, 0.4)),
    ("#8A5A48", "#C88C90", rays(2, 82, 2.5, 0.6)),
    ("#98A4BC", "#7C98C0", "sphere { 0, 1 scale <1.5, 1.2, 1.2> }"),
    ("#5C3470", "#C898C8", "cone { <-2, -2, 0>, 0.5, <-2.4, 0, 0>, 0.1 } cone { <2, -2, 0>, 0.5, <2.4, 0, 0>, 0.1 }"),
    ("#A4ACB0", "#C89878", "sphere { <0, 0.35, 0.3>, 1.05 pigment { srgb <0.16, 0.10, 0.07> } }"),
    ("#4C6C8C", "#B0BCC8", "superellipsoid { <0.6, 0.6> scale 1.2 }" + VISOR),
    ("#4A3C9C", "#B8A8FF", "torus { 1.7, 0.22 rotate x * 70 }" + rays(1, 0, 2.2, 0.5)),
    ("#7C4A24", "#B4643C", rays(2, 62, 2.9, 0.55)),
    ("#8C7468", "#D8C4B4", "sphere { 0, 1 scale <1.1, 1.5, 1.1> translate y * 0.7 }"),
    ("#8C6420", "#6C4424", rays(2, 30, 3.2, 0.22) + "sphere { 0, 1 scale <2.2, 0.7, 0.6> translate <0, -1.1, 0.6> }"),
    ("#26343C", "#40B8C4", rays(9, 80, 2.5, 0.22)),
)


def sitting(rng, radius, degrees, height):
    """One of those who sit in the dusk below their people's pylon, and a little lamp on his desk."""
    dress, skin, on_head = PEOPLES[min(max(round(degrees / SPACING) + 5, 0), 10)]
    wide, tall, head = (rng.uniform(*span) for span in ((0.36, 0.46), (0.52, 0.68), (0.15, 0.18)))
    if rng.random() < 0.85:
        yield f"""union {{
  union {{
    cone {{ 0, {wide * 0.75}, y * {tall}, {wide * 0.4} }}
    sphere {{ 0, 1 scale {vector(wide, 0.3, 0.22)} translate y * {tall - 0.16} }}
    pigment {{ {colour(dress, 0.7)} }}
  }}
  union {{
    sphere {{ 0, 1 scale <0.9, 1.15, 1> }} cylinder {{ 0, -y * 2, 0.5 }} {on_head}
    scale {head} translate y * {tall + 0.1 + head * 1.4} pigment {{ {colour(skin, 0.75)} }}
  }}
  rotate y * {degrees + rng.uniform(-25, 25)} translate {vector(*around(radius, degrees, height))}
}}"""
    if rng.random() < 0.5:
        place = vector(*around(radius - 0.62, degrees, height + 0.5))
        yield f"sphere {{ {place}, 0.05 Lamp({colour('#FFD9A0', 1.6)}) }}"


def stand(x, y, wide):
    """A round floor that floats a little above the large one, where it is seen at these texels."""
    lift = 0.4
    away = FOCUS * (EYE[1] - lift) / (y - HORIZON)
    place, radius = vector((x - MIDDLE) * away / FOCUS, lift, EYE[2] + away), wide * away / FOCUS
    return f"""union {{
  cylinder {{ 0, -y * 0.16, {radius} texture {{ Polished }} interior {{ ior 1.6 }} }}
  torus {{ {radius}, 0.05 texture {{ Stone }} }}
  cylinder {{ -y * 0.18, -y * 0.2, {radius * 0.8} Lamp({colour("#8FB8FF", 0.5)}) }}
  translate {place}
}}"""


def council():
    """Rows of seats round the floor, and above them a pylon for each people."""
    rng = random("council")
    yield from floor(FLOOR, (FLOOR - 0.4, 0.2), (12.4, 0.2), (6.6, 0.14), (2.2, 0.12))
    yield from (stand(*place) for place in STANDS)
    steps = [(FLOOR, 0)]
    for tier in range(TIERS):
        inner, height = FLOOR + DEPTH * tier, RISE * (tier + 1)
        desk = height + 0.4
        steps += [(inner, desk), (inner + 0.16, desk), (inner + 0.16, height), (inner + DEPTH, height)]
        yield turned("Brass", (inner - 0.04, desk - 0.04), (inner - 0.04, desk + 0.04), (inner + 0.2, desk + 0.04))
        for seat in numpy.arange(-62, 62, 62 / inner):
            if seat % 20.5 > 2.4:  # the rest are stairs
                yield from sitting(rng, inner + 0.75, seat, height)
    yield turned("Stone", *steps, (WALL, CREST + 0.9), (WALL + 2, CREST + 0.9))
    yield turned("Brass", (WALL - 0.05, CREST + 0.84), (WALL - 0.05, CREST + 0.95), (WALL + 0.2, CREST + 0.95))
    for race, (tint, *_) in enumerate(EMBLEMS):
        yield pylon(colour(tint), 1.5, SPACING * (race - 5), WALL - 0.4, CREST, 26)
    yield """light_source { <-6, 40, -4>, srgb <1, 0.95, 0.88> * 1.5 spotlight point_at <0, 0, 0> radius 17 falloff 30 }
light_source { <0, 9, -2>, srgb <1, 0.86, 0.66> * 0.8 fade_distance 16 fade_power 2 shadowless }
light_source { <-30, 30, -40>, srgb <0.5, 0.6, 0.9> * 0.3 shadowless }"""


def inlaid(c, race, tint):
    """The emblem on the race's pylon."""
    x, y, z = around(WALL - 0.9, SPACING * (race - 5), CREST + 3.4)
    scale = FOCUS / (z - EYE[2])
    left, top = MIDDLE + (x - 0.65) * scale, HORIZON - (y + 0.65 - EYE[1]) * scale
    for sign in (f"emblem {race}", f"emblem {race} above"):
        c.sign(sign, left, top, 1.3 * scale, tint, 0.6, glow=tint, reach=5)


def council_hall(out):
    c = look.Canvas(1920, 1080)
    galaxy = 0.733, 0.11, 0.476, -14
    hall = view(council(), galaxy, EYE, FOCUS, c.width, c.height, MIDDLE, HORIZON, out.draft)
    c.picture(noise.opaque(hall), 0, 0)
    for race, (tint, *_) in enumerate(EMBLEMS):
        inlaid(c, race, tint)
    for edge in (0, c.width):  # dark toward the sides
        c.fading_line(edge, 540, (edge + 960) / 2, 540, "#03050B", c.height, 0.6, 0)
    c.fading_line(960, 1080, 960, 880, "#03050B", c.width, 0.9, 0)  # a calm ground for the line that is spoken
    out.save("screens/council/galacticCouncil_BG.tga", c.pixels())


job(council_hall, need="should", cost=8)
