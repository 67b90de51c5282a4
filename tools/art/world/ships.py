"""Ships from all sides: the sheets that turn in combat, thumbnails, plans for the design screen, scan pictures."""

import functools

import numpy
from scipy import ndimage

import files
import look
from registry import job
from world.finish import polish
from world.tracer import trace

reads = ["world/ships.inc"]

CLASSES = ["SC", "TR", "CR", "MS"]
FRAMES = [64, 128, 128, 256]  # the size of one heading on the sheet
ON_THE_BOARD = [0.62, 0.78, 0.86, 0.97]  # the share of the design screen's picture that a class fills
TILT = 60  # degrees that the sheets' camera stands above the ships' plane

LIGHTS = """
global_settings {{ assumed_gamma 1 max_trace_level 5 }}
light_source {{ <-45, 60, 20> * 50 srgb <1.0, 0.95, 0.86> * {sun} parallel point_at 0 }}
light_source {{ <45, 25, -40> * 50 srgb <0.40, 0.58, 1.0> * 0.42 parallel point_at 0 shadowless }}
light_source {{ <-8, 60, -40> * 50 rgb 0.22 parallel point_at 0 shadowless }}
sphere {{ 0, 1000 hollow no_image no_shadow texture {{ pigment {{ gradient y color_map {{ [0 srgb <0.03, 0.05, 0.12>] [0.55 srgb <0.10, 0.14, 0.25>]
  [0.62 srgb <0.85, 0.90, 1>] [0.78 srgb <0.25, 0.32, 0.48>] [1 srgb <0.65, 0.72, 0.85>] }} scale 2000 translate -y * 1000 }} finish {{ ambient 0 diffuse 0 emission 1 }} }} }}
"""


def model(style, kind, variant, more=""):
    return f"""#declare Style = {style}; #declare Class = {kind}; #declare Variant = {variant};
#include "ships.inc"
#declare Model = union {{ {more or "Ship()"} }}
"""


def view(height, width, elevation, middle=(0, 0)):
    """An orthographic camera that sees so much; the middle is a place on the screen."""
    angle = numpy.radians(elevation)
    back, up = numpy.array((0, -numpy.sin(angle), numpy.cos(angle))), numpy.array(
        (0, numpy.cos(angle), numpy.sin(angle))
    )
    place = up * middle[1] + numpy.array((1, 0, 0)) * middle[0] - back * 60
    text = lambda v: "<" + ", ".join(f"{value:.6f}" for value in v) + ">"
    return f"camera {{ orthographic location {text(place)} direction {text(back)} up {text(up * height)} right x * {width:.6f} }}\n"


@functools.lru_cache(maxsize=8)
def extent(scene):
    """The middle of a model (x, z), seen from above with its nose to the left, and its half length and its reach."""
    size = 160
    picture = trace(
        LIGHTS.format(sun=1) + scene + view(4, 4, 90) + "object { Model }", size, size, smooth=False, quality=1
    )
    rows, columns = numpy.nonzero(picture[..., 3] > 0.1)
    if not len(rows):
        raise RuntimeError("the model is empty")
    x, z = (columns + 0.5) / size * 4 - 2, 2 - (rows + 0.5) / size * 4
    middle = ((x.min() + x.max()) / 2, (z.min() + z.max()) / 2)
    reach = numpy.hypot(x - middle[0], z - middle[1]).max() + 0.02
    return *middle, (x.max() - x.min()) / 2 + 0.012, reach


def fit(scene, share=0.90, exact=True):
    """The model's middle (x, z), and its size when it is as large as fits: its length fills this share of a frame 2 wide,
    and no heading leaves the frame. A rough picture needs no measuring."""
    x, z, half, reach = extent(scene) if exact else (0.05, 0, 1.0, 1.2)
    return x, z, min(share / half, 0.97 / reach)


def placed(scene, share=0.90, exact=True):
    """The model with its middle at 0, as large as fits."""
    x, z, size = fit(scene, share, exact)
    return f"object {{ Model translate <{-x:.5f}, 0, {-z:.5f}> scale {size:.5f} }}"


def headings(scene, frame, draft=False):
    """One column of 16 headings: 0 points left, 4 up, 8 right, 12 down."""
    ship = placed(scene, exact=not draft)
    angle = numpy.radians(TILT)
    up, back = numpy.array((0, numpy.cos(angle), numpy.sin(angle))), numpy.array(
        (0, -numpy.sin(angle), numpy.cos(angle))
    )
    ships = ""
    for heading in range(16):
        place = up * (15 - 2 * heading) - back * 3 * heading  # lower ones stand nearer, so that none shades another
        ships += f"object {{ Turned rotate y * {heading * 22.5} translate <0, {place[1]:.5f}, {place[2]:.5f}> }}\n"
    if draft:
        frame //= 2
    scene = LIGHTS.format(sun=1.15) + scene + f"#declare Turned = {ship}\n" + ships + view(32, 2, TILT)
    picture = polish(trace(scene, frame, frame * 16, smooth=not draft))
    return picture.repeat(2, 0).repeat(2, 1) if draft else picture


def plan(scene, size, smooth=True, share=0.94):
    """From above, the nose up."""
    picture = (
        LIGHTS.format(sun=1.15) + scene + f"object {{ {placed(scene, share, smooth)} rotate y * 90 }}" + view(2, 2, 90)
    )
    return polish(trace(picture, size, size, smooth), reach=size / 128)


def three_quarters(scene, size, smooth=True):
    """Seen from the front and above, bright enough for a dark panel."""
    picture = (
        LIGHTS.format(sun=1.5)
        + scene
        + f"object {{ {placed(scene, 0.95, smooth)} scale 0.90 rotate y * 28 }}"
        + view(2, 2, 38)
    )
    return polish(trace(picture, size, size, smooth), reach=size / 128)


def scan(picture):
    """A bright line drawing over a dim fill, from a plan."""
    light = (picture[..., :3] @ numpy.array((0.3, 0.5, 0.2), numpy.float32)) * picture[..., 3]
    soft = ndimage.gaussian_filter(light, 0.8)
    edges = numpy.hypot(ndimage.sobel(soft, 0), ndimage.sobel(soft, 1)) * 0.55
    outline = numpy.hypot(ndimage.sobel(picture[..., 3], 0), ndimage.sobel(picture[..., 3], 1)) * 0.32
    lines = numpy.clip(numpy.maximum(edges, outline), 0, 1)[..., None]
    colour = look.rgb("#243248") * (1 - lines) + look.rgb("#C0C0FF") * lines
    return numpy.dstack([colour, numpy.clip(numpy.maximum(picture[..., 3] * 0.72, lines[..., 0]), 0, 1)])


def scan_of(scene, rough):
    return files.shrink(scan(plan(scene, 160 if rough else 256, not rough)), 128, 128)


def draw_pictures(out, race, kind, variant):
    """For the galaxy map and the design screen."""
    scene, name = model(race, kind, variant), f"{CLASSES[kind]}{variant}000"
    size, smooth = (128, False) if out.draft else (512, True)
    picture = plan(scene, size, smooth, ON_THE_BOARD[kind])
    folder = f"races/Race{race:02}/ships"
    out.save(f"{folder}/shipDesign/{name}.png", picture if smooth else picture.repeat(4, 0).repeat(4, 1))
    small = three_quarters(scene, 128 if smooth else 64, smooth)
    out.save(f"{folder}/thumbs/{name}.tga", small if smooth else small.repeat(2, 0).repeat(2, 1))


def draw_scan(out, race, kind, variant):
    picture = scan_of(model(race, kind, variant), out.draft)
    out.save(f"races/Race{race:02}/ships/scans/{CLASSES[kind]}{variant}000.tga", picture)


def draw_sheet(out, race, kind, variant):
    out.save(
        f"races/Race{race:02}/ships/{CLASSES[kind]}{variant}000.tga",
        headings(model(race, kind, variant), FRAMES[kind], out.draft),
    )


for race in range(11):
    for kind in range(4):
        for variant in range(4):
            job(draw_pictures, race, kind, variant, cost=2 + kind)
            job(draw_sheet, race, kind, variant, need="must" if variant == 0 else "should", cost=3 + 5 * kind)
            job(draw_scan, race, kind, variant, need="should", cost=1 + kind)
