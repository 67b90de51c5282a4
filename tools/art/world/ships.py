"""Ships from all sides: the sheets that turn in combat, thumbnails, plans for the design screen, scan pictures."""

import functools

import numpy
from PIL import Image
from scipy import ndimage

import files
import look
from noise import ramp
from registry import job
from world.exhaust import TELL_NOZZLES, marked
from world.finish import over, polish
from world.races import RIMS
from world.tracer import trace, trace_telling, vector

reads = ["world/ships.inc"]

CLASSES = ["SC", "TR", "CR", "MS"]
FRAMES = [64, 128, 128, 256]  # the size of one heading on the sheet
SIZES = [32, 64, 96, 160]  # the size of a ship in battle, in pixels of the whole view; half of that when one begins
ON_THE_BOARD = [0.62, 0.78, 0.86, 0.97]  # the share of the design screen's picture that a class fills
TILT = 60  # degrees that the sheets' camera stands above the ships' plane
UP = numpy.array((0, numpy.cos(numpy.radians(TILT)), numpy.sin(numpy.radians(TILT))))  # on that camera's screen
EYE = numpy.array((0, UP[2], -UP[1]))  # toward it
ROUGHLY = (0.05, 0, 0.81)  # what fit() would answer for most models; a rough picture needs no measuring

LIGHTS = """
global_settings {{ assumed_gamma 1 max_trace_level 5 }}
light_source {{ <-45, 60, 20> * 50 srgb <1.0, 0.95, 0.86> * {sun} parallel point_at 0 }}
light_source {{ <45, 25, -40> * 50 srgb <0.40, 0.58, 1.0> * 0.42 parallel point_at 0 shadowless }}
light_source {{ <-8, 60, -40> * 50 rgb 0.22 parallel point_at 0 shadowless }}
sphere {{ 0, 1000 hollow no_image no_shadow texture {{ pigment {{ gradient y color_map {{ [0 srgb <0.03, 0.05, 0.12>] [0.55 srgb <0.10, 0.14, 0.25>]
  [0.62 srgb <0.85, 0.90, 1>] [0.78 srgb <0.25, 0.32, 0.48>] [1 srgb <0.65, 0.72, 0.85>] }} scale 2000 translate -y * 1000 }} finish {{ ambient 0 diffuse 0 emission 1 }} }} }}
"""


def model(style, kind, variant, body="Ship()"):
    return f"""#declare Style = {style}; #declare Class = {kind}; #declare Variant = {variant};
#ifndef (Nozzles) #include "ships.inc" #end
#declare Nozzles = 0;
#declare Model = union {{ {body} }}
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


def fit(scene, share=0.90, reach=0.97):
    """The model's middle (x, z), and its size when it is as large as fits: its length fills this share of a frame 2 wide,
    and no heading goes farther than `reach` from the frame's middle."""
    x, z, half, widest = extent(scene)
    return x, z, min(share / half, reach / widest)


def placed(fitting):
    """The model with its middle at 0."""
    x, z, size = fitting
    return f"object {{ Model translate <{-x:.5f}, 0, {-z:.5f}> scale {size:.5f} }}"


class Plate:
    """Views of ships that are traced in one go: to start the ray tracer takes longer than to draw a small picture."""

    columns = 8

    def __init__(self, smooth, sun=1.15):
        self.smooth, self.views, self.ships = smooth, [], 0
        self.scene = LIGHTS.format(sun=sun) + TELL_NOZZLES + ("" if smooth else "#declare Rough = 1;\n")

    def ship(self, scene, **room):
        """Answers a name for it."""
        x, z, size = fit(scene, **room) if self.smooth else ROUGHLY
        name, middle = f"Ship{self.ships}", vector(x, 0, z)
        self.scene += f"""{scene} #declare {name} = {placed((x, z, size))}
Tell_Nozzles({self.ships}, {name}, {middle}, {size:.5f}, {vector(*EYE)})
"""
        self.ships += 1
        return name

    def add(self, ship, turn=0.0, elevation=TILT, size=1.0, side=1):
        """A view of the turned ship, so many frames wide, from a camera at this elevation."""
        self.views.append((side, f"{ship} scale {size * side:.5f} rotate y * {turn:.3f} rotate x * {TILT - elevation}"))

    def add_headings(self, ship):
        """0 points left, 4 up, 8 right, 12 down."""
        for heading in range(16):
            self.add(ship, heading * 22.5)

    def trace(self, frame):
        """The views in their order, and rows of ship, heading, nozzle, x, y and z for each nozzle in sight."""
        places, row, column, high = [], 0, 0, 0
        for side, _ in self.views:
            if column + side > self.columns or side != high:
                row, column, high = row + high, 0, side
            places.append((row, column))
            column += side
        rows = row + high
        for (side, view_of), (row, column) in zip(self.views, places):
            right, down = 2 * column + side, 2 * row + side
            place = numpy.array((right, 0, 0)) - UP * down + EYE * 1.2 * down  # lower ones stand nearer and in the light
            self.scene += f"object {{ {view_of} translate {vector(*place)} }}\n"
        camera = view(2 * rows, 2 * self.columns, TILT, (self.columns, -rows))
        scene, size = self.scene + camera, (frame * self.columns, frame * rows)
        picture, nozzles = trace_telling("Nozzle", scene, *size, self.smooth)
        cut = (
            picture[row * frame : (row + side) * frame, column * frame : (column + side) * frame]
            for (side, _), (row, column) in zip(self.views, places)
        )
        return list(cut), nozzles


def in_size(picture, size):
    """A rough picture is drawn smaller than it is shown."""
    return files.shrink(picture, size, size * picture.shape[0] // picture.shape[1])


def headings(scene, frame, draft=False):
    """One column of 16 headings."""
    plate = Plate(not draft)
    plate.add_headings(plate.ship(scene))
    return polish(numpy.concatenate(plate.trace(frame)[0]))


def plan(scene, size, smooth=True, share=0.94):
    """From above, the nose up."""
    ship = placed(fit(scene, share)) if smooth else placed(ROUGHLY)
    picture = LIGHTS.format(sun=1.15) + scene + f"object {{ {ship} rotate y * 90 }}" + view(2, 2, 90)
    return polish(trace(picture, size, size, smooth), reach=size / 128)


def three_quarters(scene, size, smooth=True):
    """Seen from the front and above, bright enough for a dark panel."""
    ship = placed(fit(scene, 0.95)) if smooth else placed(ROUGHLY)
    picture = LIGHTS.format(sun=1.5) + scene + f"object {{ {ship} scale 0.90 rotate y * 28 }}" + view(2, 2, 38)
    return polish(trace(picture, size, size, smooth), reach=size / 128)


def shown_from_afar(sheet, colour, size):
    """Ships are found at once on a dark sky, and known by their owner's colour: it lights their edges, and the space about
    them. Windows and engines glow beyond their outlines. `size`: that of the ship in battle."""
    frame, pixel = sheet.shape[1], 2 * sheet.shape[1] / size  # when a battle begins, a pixel has so many texels
    ships, owner = numpy.float32(sheet).reshape(-1, frame, frame, 4), numpy.float32(look.rgb(colour))
    alpha = ships[..., 3:]
    around = lambda field, reach: ndimage.gaussian_filter(field, (0, reach * pixel, reach * pixel, 0), mode="constant")
    peak, least = (found(ships[..., :3], axis=3, keepdims=True) for found in (numpy.max, numpy.min))
    lamps = around(ships[..., :3] ** 2 * alpha * ramp(peak, 0.8, 0.95) * ramp(peak - least, 0.2, 0.5), 0.5) * 1.1
    edge = 0.85 * ramp(around(alpha, 0.35), 0.75, 0.45)  # narrow, or nothing would be left of a small hull
    hull = 1 - (1 - ships[..., :3] ** 0.9) * (1 - edge * owner) * (1 - numpy.clip(lamps, 0, 1))

    rim = numpy.clip(0.9 * ramp(around(alpha, 0.35), 0.05, 0.4) + 0.5 * ramp(around(alpha, 0.8), 0.0, 0.5), 0, 1)
    light = numpy.clip(rim * owner + lamps, 0, 1)
    strength = numpy.maximum(light.max(axis=3, keepdims=True), rim)
    off_middle = numpy.abs(numpy.arange(frame, dtype=numpy.float32) + 0.5 - frame / 2)
    border = ramp(numpy.maximum.outer(off_middle, off_middle), frame / 2 - 1, frame / 2 - 3)[..., None]
    about = numpy.concatenate([light / numpy.maximum(strength, 1e-3), strength * border], 3)
    return over(about.reshape(sheet.shape), numpy.concatenate([hull, alpha], 3).reshape(sheet.shape))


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
    return scanned(plan(scene, 160 if rough else 256, not rough))


def scanned(above, share=0.94):
    """The scan picture for a plan in which the ship fills this share."""
    size = above.shape[0]
    around = max(0, int(size * (1 - share / 0.94) / 2))
    ship = in_size(above[around : size - around, around : size - around], 256) / numpy.float32(255)
    return files.shrink(scan(ship), 128, 128)


def fill_frames(headings):
    """Rough pictures are traced without measuring the ship; it is enlarged until its farthest heading reaches the border.
    Answers that growth too."""
    size = headings[0].shape[0]
    places = numpy.argwhere(numpy.max([view[..., 3] for view in headings], axis=0) > 0.1) + 0.5
    growth = 0.94 * size / 2 / numpy.abs(places - size / 2).max()
    if growth < 1.02:
        return numpy.concatenate(headings), 1.0
    near, far = size / 2 * (1 - 1 / growth), size / 2 * (1 + 1 / growth)
    views = (Image.fromarray(files.to_bytes(view), "RGBA") for view in headings)
    large = [view.resize((size, size), Image.Resampling.BILINEAR, (near, near, far, far)) for view in views]
    return numpy.concatenate(large) / numpy.float32(255), growth


class Pictures:
    """What is traced of one ship: its headings, the exhaust of each, a plan and a thumbnail."""

    def __init__(self, kind, headings, nozzles, above, near):
        self.kind, self.above, self.near = kind, above, near
        sheet, growth = fill_frames(headings)
        self.headings = polish(sheet)
        nozzles = [(heading, nozzle, *(growth * numpy.array(place))) for heading, nozzle, *place in nozzles]
        self.exhaust = marked(nozzles, FRAMES[kind], UP)

    def save_sheet(self, out, folder, name, colour):
        sheet = shown_from_afar(self.headings, colour, SIZES[self.kind])
        out.save(f"{folder}/{name}.tga", in_size(sheet, FRAMES[self.kind]))
        files.save(out.path(f"{folder}/Thruster Zones/{name}.tga"), self.exhaust, keep_clear=True)


def in_full(style, kind, variant, large):
    """`large`: the size of the plan."""
    scene = model(style, kind, variant)
    plate = Plate(True)
    plate.add_headings(plate.ship(scene, share=0.93, reach=0.94))
    views, nozzles = plate.trace(FRAMES[kind])
    above = plan(scene, large, share=ON_THE_BOARD[kind])
    return Pictures(kind, views, [row[1:] for row in nozzles], above, three_quarters(scene, 128))


def in_rough(ships):
    """The same of several ships (style, kind, variant), from one plate."""
    plate = Plate(False)
    for style, kind, variant in ships:
        plate.add_headings(plate.ship(model(style, kind, variant)))
    for number in range(len(ships)):
        plate.add(f"Ship{number}", 28, 38, 1.05)
    for number, (_, kind, _) in enumerate(ships):
        plate.add(f"Ship{number}", 90, 90, ON_THE_BOARD[kind] / 0.83, side=2)
    views, nozzles = plate.trace(64)
    count = len(ships)
    for number, (_, kind, _) in enumerate(ships):
        yield Pictures(
            kind,
            views[number * 16 : number * 16 + 16],
            [row[1:] for row in nozzles if row[0] == number],
            polish(views[17 * count + number]),
            polish(views[16 * count + number] ** (0.85, 0.85, 0.85, 1)),
        )


def draw_ships(out, race, kind):
    """A class in its four variants: for combat, the galaxy map, the design screen and the scan panel."""
    ships = [(race, kind, variant) for variant in range(4)]
    pictures = in_rough(ships) if out.draft else (in_full(*ship, large=512) for ship in ships)
    folder = f"races/Race{race:02}/ships"
    for variant, ship in enumerate(pictures):
        name = f"{CLASSES[kind]}{variant}000"
        ship.save_sheet(out, folder, name, RIMS[race])
        out.save(f"{folder}/shipDesign/{name}.png", in_size(ship.above, 512))
        out.save(f"{folder}/thumbs/{name}.tga", in_size(ship.near, 128))
        out.save(f"{folder}/scans/{name}.tga", scanned(ship.above, ON_THE_BOARD[kind]))


for race in range(11):
    for kind in range(4):
        job(draw_ships, race, kind, cost=10 + 10 * kind)
