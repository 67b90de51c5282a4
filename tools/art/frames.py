"""Frames of whole screens: dark glass with sunk boxes for texts, headings, and holes through which something is seen."""

import look
from look import BORDER, CAPTION, TEXT, cut_corners


class Frame:
    """Draws on a canvas in places of the virtual screen of 1024 x 768. A texel is (place - origin) x scale."""

    def __init__(self, canvas, scale=2.0, origin=(0, 0)):
        self.canvas, self.scale, self.origin = canvas, scale, origin

    def at(self, x, y):
        return (x - self.origin[0]) * self.scale, (y - self.origin[1]) * self.scale

    def box(self, box, grow=0):
        """In texels, `grow` of them larger on each side."""
        left, top = self.at(box[0], box[1])
        right, bottom = self.at(box[2], box[3])
        return left - grow, top - grow, right + grow, bottom + grow

    def ground(self, box=(0, 0, 1024, 768), alpha=0.97):
        """The plate that everything lies on, with a faint blueprint grid."""
        c = self.canvas
        left, top, right, bottom = self.box(box)
        points = [(left, top), (right, top), (right, bottom), (left, bottom)]
        c.fill(points, "#1B2433", alpha, bottom="#10161F")
        step = 64
        for x in range(int(left) + step // 2, int(right), step):
            c.box(x, top, x + 1, bottom, look.GRID_LIGHT, 0.055)
        for y in range(int(top) + step // 2, int(bottom), step):
            c.box(left, y, right, y + 1, look.GRID_LIGHT, 0.055)
        for x in range(int(left) + step // 2, int(right), step * 2):
            for y in range(int(top) + step // 2, int(bottom), step * 2):
                c.box(x - 3, y, x + 4, y + 1, look.GRID_LIGHT, 0.35)
                c.box(x, y - 3, x + 1, y + 4, look.GRID_LIGHT, 0.35)
        c.scan_lines(points, 0.04)

    def sides(self, top=0, bottom=768):
        """The steel edge at both sides of the screen; wide displays go on beyond it."""
        c = self.canvas
        for x, way in ((0, 1), (c.width, -1)):
            upper, lower = self.at(0, top)[1], self.at(0, bottom)[1]
            middle = (upper + lower) / 2
            edge = [(x, upper), (x + way * 12, upper), (x + way * 12, middle - 190), (x + way * 26, middle - 170),
                    (x + way * 26, middle + 170), (x + way * 12, middle + 190), (x + way * 12, lower), (x, lower)]
            c.fill(edge, "#2A3B57", bottom="#1A2434")
            c.line(edge[1:7], "#4E6C9B", 2.5)
            c.line([(x + way * 26, middle - 60), (x + way * 26, middle + 60)], CAPTION, 3)

    def title_plate(self, middle, bottom, half):
        """Hangs from the upper edge; the title itself is drawn by the screen."""
        c = self.canvas
        x, y = self.at(middle, bottom)
        wide, cut = half * self.scale, 44
        plate = [(x - wide - cut, 0), (x + wide + cut, 0), (x + wide, y - 26), (x + wide - 30, y), (x - wide + 30, y), (x - wide, y - 26)]
        c.fill(plate, "#2A3B57", bottom="#141C2A")
        c.scan_lines(plate)
        c.line([plate[1], *plate[2:], plate[0]], "#4E6C9B", 4)
        c.line([(x - 90, y), (x + 90, y)], CAPTION, 4)
        for side in (-1, 1):
            c.line([(x + side * 104, y), (x + side * 114, y)], CAPTION, 4)
            c.fading_line(x + side * (wide + 60), 18, x + side * (wide + 420), 18, CAPTION, 3, 0.7, 0)
            c.fading_line(x + side * (wide + 56), 28, x + side * (wide + 300), 28, BORDER, 2, 1, 0)

    def hole(self, box, cut=20, border=10, inner_cut=None):
        """A window through the frame, with a steel edge around it."""
        c = self.canvas
        outer = cut_corners(*self.box(box, border), cut + border * 0.4)
        edge = self.box(box)
        c.fill(outer, "#31435F", bottom="#1C2738")
        c.line(outer, "#4E6C9B", 2, closed=True)
        hole = cut_corners(*edge, cut if inner_cut is None else inner_cut)
        c.clear(hole)
        c.line(hole, "#0A0F18", 3, closed=True)
        left, top, right, bottom = self.box(box, border)
        c.corner_bars(left, top, right, bottom, (cut + border * 0.4,) * 4, 4)
        c.clear(hole)

    def well(self, box, alpha=0.82, cut=10):
        self.canvas.well(*self.box(box), cut, alpha)

    def panel(self, box, heading=None, cut=14, alpha=0.95, strip=20):
        """A raised panel; with a heading a strip along its top (`strip` high, in the screen's places)."""
        c = self.canvas
        left, top, right, bottom = self.box(box)
        c.panel(left, top, right, bottom, cut, alpha, fine=False)
        if heading:
            high = strip * self.scale
            strip_shape = cut_corners(left + 4, top + 4, right - 4, top + high, (cut - 3, cut - 3, 0, 0))
            c.fill(strip_shape, "#2F4468", 0.95, bottom="#1D2A40")
            c.line([(left + 4, top + high), (right - 4, top + high)], "#4E6C9B", 2)
            size = min(high * 0.42, 17)
            c.text(heading, (left + right) / 2, top + 2 + (high - size) / 2, size, TEXT, "centre", spacing=0.14,
                   width=right - left - 24)

    def label(self, text, x, y, align="left", capital=8, colour=CAPTION, width=None, **options):
        """Capitals begin at y; their height is in the screen's places too."""
        options.setdefault("spacing", 0.1)
        self.canvas.text(text, *self.at(x, y), capital * self.scale, colour, align,
                         width=None if width is None else width * self.scale, **options)

    def line(self, points, colour=BORDER, width=2.0, alpha=1.0):
        self.canvas.line([self.at(*point) for point in points], colour, width, alpha)

    def bottom_bar(self, top=700, left=290, right=734):
        """Between the buttons in the two lower corners."""
        c = self.canvas
        (x0, y), (x1, _) = self.at(left, top), self.at(right, top)
        shape = [(x0, c.height), (x0 + 44, y), (x1 - 44, y), (x1, c.height)]
        c.fill(shape, "#26344B", 0.9, bottom="#131A26")
        c.line(shape, "#4E6C9B", 3)
        middle = (x0 + x1) / 2
        c.line([(middle - 70, y), (middle + 70, y)], CAPTION, 4)
