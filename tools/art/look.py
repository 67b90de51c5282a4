"""The look of the interface: its palette, and how panels, buttons, lines and words are drawn.

Dark blue glass, thin steel lines, corners cut at 45 degrees, calm light text. Colour means something or isn't there.
All is drawn at twice its size. Lengths and places are in texels of the finished picture.
"""

import contextlib
import functools
import math

import cairo
import numpy
from scipy import ndimage

import cells
import files
import signs
import words

PANEL, BORDER, HOVER, PRESS = "#171E2B", "#354E75", "#214376", "#5B6D88"
TEXT, CAPTION, FIGURES = "#C4DBFF", "#A4C6FF", "#BCE1E5"
GOOD, BRIGHT_GOOD, BAD, GOLD, AMBER = "#43C161", "#58FF80", "#FF2020", "#C0BC50", "#DAA520"
GRID_DARK, GRID_LIGHT = "#002342", "#5885AA"
WHITE, GREY, BLACK = "#FFFFFF", "#6E7682", "#000000"

SCALE = 2

# The three looks of a button are one drawing with three sets of colours.
FACES = {
    "normal": {"top": "#222D40", "bottom": "#151C29", "border": "#4E6C9B", "ink": TEXT, "light": "#7FA3D8", "glow": 0.0},
    "hovered": {"top": "#2A5290", "bottom": "#1B3964", "border": CAPTION, "ink": WHITE, "light": WHITE, "glow": 0.55},
    "pressed": {"top": "#4F607A", "bottom": "#5B6D88", "border": "#8FA6C8", "ink": AMBER, "light": AMBER, "glow": 0.0},
    "off": {"top": "#1B222D", "bottom": "#161B24", "border": "#323B48", "ink": GREY, "light": "#3C4654", "glow": 0.0},
}


def rgba(colour, alpha=1.0):
    return (*(int(colour[index:index + 2], 16) / 255 for index in (1, 3, 5)), alpha)


def rgb(colour):
    return numpy.array(rgba(colour)[:3], numpy.float32)


def cut_corners(left, top, right, bottom, cut):
    """The outline of a box with cut corners: one size, or upper left, upper right, lower right, lower left."""
    a, b, c, d = (cut,) * 4 if numpy.isscalar(cut) else cut
    return [(left + a, top), (right - b, top), (right, top + b), (right, bottom - c), (right - c, bottom),
            (left + d, bottom), (left, bottom - d), (left, top + a)]


class Canvas:
    """One picture in the making."""

    def __init__(self, width, height):
        self.width, self.height = width, height
        self.surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, round(width * SCALE), round(height * SCALE))
        self.pen = cairo.Context(self.surface)
        self.pen.scale(SCALE, SCALE)

    # --- Shapes

    def outline(self, points, closed=True):
        self.pen.new_path()
        for x, y in points:
            self.pen.line_to(x, y)
        if closed:
            self.pen.close_path()

    def fill(self, points, colour, alpha=1.0, bottom=None):
        """Bottom: the colour at the lower edge, when it differs."""
        self.outline(points)
        if bottom is None:
            self.pen.set_source_rgba(*rgba(colour, alpha))
        else:
            heights = [y for _, y in points]
            shade = cairo.LinearGradient(0, min(heights), 0, max(heights))
            shade.add_color_stop_rgba(0, *rgba(colour, alpha))
            shade.add_color_stop_rgba(1, *rgba(bottom, alpha))
            self.pen.set_source(shade)
        self.pen.fill()

    def line(self, points, colour, width=2.0, alpha=1.0, closed=False):
        self.outline(points, closed)
        self.pen.set_source_rgba(*rgba(colour, alpha))
        self.pen.set_line_width(width)
        self.pen.set_line_join(cairo.LINE_JOIN_MITER)
        self.pen.stroke()

    def fading_line(self, x0, y0, x1, y1, colour, width=2.0, alpha=1.0, peak=0.5):
        """Brightest at the share `peak` of its length, gone at its ends."""
        shade = cairo.LinearGradient(x0, y0, x1, y1)
        for stop, strength in ((0, 0 if peak > 0 else 1), (peak, 1), (1, 0 if peak < 1 else 1)):
            shade.add_color_stop_rgba(stop, *rgba(colour, alpha * strength))
        self.pen.set_source(shade)
        self.pen.set_line_width(width)
        self.pen.move_to(x0, y0)
        self.pen.line_to(x1, y1)
        self.pen.stroke()

    def box(self, left, top, right, bottom, colour, alpha=1.0, bottom_colour=None):
        self.fill([(left, top), (right, top), (right, bottom), (left, bottom)], colour, alpha, bottom_colour)

    def clear(self, points):
        self.outline(points)
        self.pen.set_operator(cairo.OPERATOR_CLEAR)
        self.pen.fill()
        self.pen.set_operator(cairo.OPERATOR_OVER)

    def clear_box(self, left, top, right, bottom):
        self.clear([(left, top), (right, top), (right, bottom), (left, bottom)])

    def dot(self, x, y, radius, colour, alpha=1.0):
        self.pen.new_path()
        self.pen.arc(x, y, radius, 0, 2 * math.pi)
        self.pen.set_source_rgba(*rgba(colour, alpha))
        self.pen.fill()

    def ring(self, x, y, radius, colour, width=2.0, alpha=1.0, start=0, end=360):
        """Or a part of one: degrees, clockwise from the right."""
        self.pen.new_path()
        self.pen.arc(x, y, radius, math.radians(start), math.radians(end))
        self.pen.set_line_cap(cairo.LINE_CAP_BUTT)
        self.pen.set_line_width(width)
        self.pen.set_source_rgba(*rgba(colour, alpha))
        self.pen.stroke()

    def spot(self, x, y, radius, colour, alpha=1.0, stretch=1.0):
        """Soft round light."""
        self.pen.save()
        self.pen.translate(x, y)
        self.pen.scale(stretch, 1)
        shade = cairo.RadialGradient(0, 0, 0, 0, 0, radius)
        for stop in numpy.linspace(0, 1, 9):
            shade.add_color_stop_rgba(stop, *rgba(colour, alpha * (1 - stop) ** 2))
        self.pen.set_source(shade)
        self.pen.arc(0, 0, radius, 0, 2 * math.pi)
        self.pen.fill()
        self.pen.restore()

    def scan_lines(self, points, strength=0.05):
        """Every fourth row a little darker, a hint of a display."""
        heights = [y for _, y in points]
        lefts = [x for x, _ in points]
        self.pen.save()
        self.outline(points)
        self.pen.clip()
        self.pen.set_source_rgba(0, 0, 0, strength)
        for y in range(int(min(heights)) // 4 * 4, int(max(heights)) + 1, 4):
            self.pen.rectangle(min(lefts), y, max(lefts) - min(lefts), 1)
        self.pen.fill()
        self.pen.restore()

    # --- Parts of the interface

    def panel(self, left, top, right, bottom, cut=14, alpha=0.95, border=3, bars=True, colour=PANEL, fine=True):
        """Dark glass with its two border lines and the two bright corners."""
        cuts = (cut,) * 4 if numpy.isscalar(cut) else tuple(cut)
        points = cut_corners(left, top, right, bottom, cuts)
        self.fill(points, lighter(colour, 0.035), alpha, bottom=colour)
        self.scan_lines(points)
        half = border / 2
        edge = cut_corners(left + half, top + half, right - half, bottom - half, [c * 0.98 for c in cuts])
        self.line(edge, BORDER, border, closed=True)
        if fine and min(right - left, bottom - top) > 40:
            inset = border + 6
            inner = cut_corners(left + inset, top + inset, right - inset, bottom - inset, [c * 0.75 for c in cuts])
            self.line(inner, BORDER, 1.5, 0.42, closed=True)
        if bars:
            self.corner_bars(left + half, top + half, right - half, bottom - half, cuts, border)

    def corner_bars(self, left, top, right, bottom, cuts, width):
        """The short bright bars of the upper left and the lower right corner."""
        reach = min(46, (right - left) / 4, (bottom - top) / 2)
        a, c = cuts[0], cuts[2]
        self.line([(left, top + a + reach * 0.4), (left, top + a), (left + a, top), (left + a + reach, top)], CAPTION, width)
        self.line([(right, bottom - c - reach * 0.4), (right, bottom - c), (right - c, bottom),
                   (right - c - reach, bottom)], CAPTION, width)

    def well(self, left, top, right, bottom, cut=6, alpha=0.8):
        """A sunk place for figures or a picture."""
        points = cut_corners(left, top, right, bottom, cut)
        self.fill(points, "#080C14", alpha, bottom="#0D131E")
        self.line(cut_corners(left + 1, top + 1, right - 1, bottom - 1, cut), BORDER, 2, 0.75, closed=True)
        self.line([(left + cut, top + 1), (right - cut, top + 1)], BLACK, 2, 0.55)

    def button(self, left, top, right, bottom, look="normal", cut=12, border=3, accent=True):
        """The face of a button. What stands on it is drawn after it, in ink(look), at drop(look)."""
        face = FACES[look]
        points = cut_corners(left, top, right, bottom, cut)
        self.fill(points, face["top"], 0.97, bottom=face["bottom"])
        if face["glow"]:
            self.inner_glow(points, CAPTION, face["glow"], min(26, (bottom - top) / 3))
        half = border / 2
        cuts = (cut,) * 4 if numpy.isscalar(cut) else tuple(cut)
        self.line([(left + cuts[0], top + border + 1), (right - cuts[1], top + border + 1)], WHITE, 1.5, 0.10)
        self.line(cut_corners(left + half, top + half, right - half, bottom - half, [c * 0.98 for c in cuts]),
                  face["border"], border, closed=True)
        if accent and min(right - left, bottom - top) > 30:
            size = min(cuts[0], 10)
            self.line([(left + half, top + cuts[0] + size), (left + half, top + cuts[0]), (left + cuts[0], top + half),
                       (left + cuts[0] + size, top + half)], face["light"], border)
            self.line([(right - half, bottom - cuts[2] - size), (right - half, bottom - cuts[2]),
                       (right - cuts[2], bottom - half), (right - cuts[2] - size, bottom - half)], face["light"], border)

    def inner_glow(self, points, colour, alpha, depth):
        """Light along the inside of an outline."""
        self.pen.save()
        self.outline(points)
        self.pen.clip()
        steps = 8
        for step in range(steps):
            self.line(points, colour, 2 * depth * (step + 1) / steps, alpha / steps, closed=True)
        self.pen.restore()

    def sign(self, name, x, y, size, colour=TEXT, alpha=1.0, glow=None, reach=6, mirrored=False):
        """One of the signs, in the square of this size at (x, y). The glow lies around and behind it."""
        shape = sign_shape(name, size, mirrored)
        x, y = round(x * SCALE), round(y * SCALE)
        if glow:
            self.soft_mask(shape, x, y, glow, alpha, reach)
        self.mask(shape, x, y, colour, alpha)

    def sign_rim(self, name, x, y, size, colour, width):
        """A sign made so much wider all round, to lie behind the sign itself."""
        margin = round(width * SCALE)
        away = ndimage.distance_transform_edt(numpy.pad(sign_shape(name, size), margin) < 0.5)
        self.mask(numpy.clip(margin - away, 0, 1), round(x * SCALE) - margin, round(y * SCALE) - margin, colour)

    def text(self, text, x, y, capital, colour=TEXT, align="left", face="Play-Bold", spacing=0.06, width=None, alpha=1.0,
             glow=None, reach=6):
        """Words whose capitals begin at y. Answers their width."""
        shape, room = words.mask(text, face, capital * SCALE, spacing, None if width is None else width * SCALE)
        wide = shape.shape[1] / SCALE
        x -= {"left": 0, "centre": wide / 2, "right": wide}[align]
        x, y = round(x * SCALE), round(y * SCALE) - room
        if glow:
            self.soft_mask(shape, x, y, glow, alpha, reach)
        self.mask(shape, x, y, colour, alpha)
        return wide

    def soft_mask(self, shape, x, y, colour, alpha, reach):
        """The light, or the shadow, around a mask."""
        margin = round(reach * SCALE)
        soft = ndimage.gaussian_filter(numpy.pad(shape, margin), reach * SCALE / 2.6)
        self.mask(numpy.clip(soft * 1.5, 0, 1), x - margin, y - margin, colour, 0.9 * alpha)

    def mask(self, shape, x, y, colour, alpha=1.0):
        """Paints a colour through a mask (0 to 1), at a place in pixels of the surface."""
        stride = cairo.Format.A8.stride_for_width(shape.shape[1])
        data = numpy.zeros((shape.shape[0], stride), numpy.uint8)
        data[:, :shape.shape[1]] = shape * 255 + 0.5
        stencil = cairo.ImageSurface.create_for_data(memoryview(data).cast("B"), cairo.FORMAT_A8, shape.shape[1],
                                                     shape.shape[0], stride)
        self.pen.save()
        self.pen.identity_matrix()
        self.pen.set_source_rgba(*rgba(colour, alpha))
        self.pen.mask_surface(stencil, x, y)
        self.pen.restore()

    def picture(self, pixels, x, y, alpha=1.0):
        """Lays a picture (floats, red, green, blue, alpha not multiplied in) on the canvas, its size in finished texels."""
        pixels = numpy.clip(pixels, 0, 1)
        data = numpy.empty(pixels.shape, numpy.uint8)
        data[..., :3] = pixels[..., 2::-1] * pixels[..., 3:] * 255 + 0.5
        data[..., 3] = pixels[..., 3] * 255 + 0.5
        source = cairo.ImageSurface.create_for_data(memoryview(data).cast("B"), cairo.FORMAT_ARGB32, data.shape[1],
                                                    data.shape[0])
        self.pen.set_source_surface(source, x, y)
        self.pen.paint_with_alpha(alpha)

    # --- The finished picture

    def premultiplied(self):
        """Floats from 0 to 255, alpha multiplied in."""
        self.surface.flush()
        height, width = self.surface.get_height(), self.surface.get_width()
        data = numpy.ndarray((height, width, 4), numpy.uint8, self.surface.get_data())
        return files.halve(data)[..., (2, 1, 0, 3)]

    def pixels(self):
        return straight(self.premultiplied())


class Sheet:
    """A sheet of cells. A drawing can't leave its cell."""

    def __init__(self, name):
        self.name, self.table = name, cells.sheets[name]
        self.data = numpy.zeros((self.table.height, self.table.width, 4), numpy.float32)
        self.missing = {(cell, look) for cell, looks in self.table.cells.items() for look in looks}

    @contextlib.contextmanager
    def cell(self, name, look="normal"):
        """A canvas as large as the cell. What is on it when the block ends goes into the cell."""
        left, top, right, bottom = self.table.cells[name][look]
        canvas = Canvas(right - left, bottom - top)
        yield canvas
        self.put(canvas.premultiplied(), left, top)
        self.missing.discard((name, look))

    def looks(self, name):
        """Every look of a cell in turn, with its canvas."""
        for look in self.table.cells[name]:
            with self.cell(name, look) as canvas:
                yield look, canvas

    def cut_outs(self, *names):
        """These cells show a part of another one's picture."""
        self.missing -= {(name, look) for name in names for look in cells.LOOKS}

    def put(self, picture, left, top):
        picture = picture[:self.table.height - top, :self.table.width - left]
        place = self.data[top:top + picture.shape[0], left:left + picture.shape[1]]
        place *= 1 - picture[..., 3:] / 255
        place += picture

    def pixels(self):
        if self.missing:
            raise RuntimeError(f"{self.name}: nothing drawn for {sorted(self.missing)}")
        return straight(self.data)


@functools.lru_cache(maxsize=256)
def sign_shape(name, size, mirrored=False):
    """A sign as a mask (0 to 1)."""
    canvas = Canvas(math.ceil(size), math.ceil(size))
    canvas.pen.scale(size / 64, size / 64)
    signs.draw(canvas.pen, name, (1, 1, 1, 1))
    canvas.surface.flush()
    rows, columns = canvas.surface.get_height(), canvas.surface.get_width()
    shape = numpy.ndarray((rows, columns, 4), numpy.uint8, canvas.surface.get_data())[..., 3] / numpy.float32(255)
    return shape[:, ::-1] if mirrored else shape


def straight(data):
    """Takes the alpha out of colours that it is multiplied into."""
    alpha = data[..., 3:]
    colour = data[..., :3] * (255 / numpy.maximum(alpha, 1e-3))
    return (numpy.clip(numpy.concatenate([colour, alpha], axis=2), 0, 255) + 0.5).astype(numpy.uint8)


def ink(look):
    return FACES[look]["ink"]


def drop(look):
    """How much lower the face of a button lies."""
    return 2 if look == "pressed" else 0


def glow(look):
    return CAPTION if look == "hovered" else None


def lighter(colour, share):
    return "#" + "".join(f"{round(255 * min(1, value + share)):02X}" for value in rgba(colour)[:3])


def in_green(pixels):
    """The research look: hue 125 in place of 215 degrees, everything else the same."""
    colour = pixels[..., :3].astype(numpy.float32)
    high, low = colour.max(axis=2), colour.min(axis=2)
    red, green, blue = colour[..., 0], colour[..., 1], colour[..., 2]
    span = numpy.maximum(high - low, 1e-6)
    hue = numpy.where(high == red, (green - blue) / span % 6,
                      numpy.where(high == green, (blue - red) / span + 2, (red - green) / span + 4))
    hue = (hue * 60 - 90) % 360 / 60
    result = pixels.copy()
    for channel, shift in enumerate((5, 3, 1)):
        k = (shift + hue) % 6
        part = numpy.clip(numpy.minimum(k, 4 - k), 0, 1)
        result[..., channel] = numpy.where(high > low, high - (high - low) * part, high) + 0.5
    return result
