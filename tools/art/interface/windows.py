"""The sheet of panel borders, frames and the relations screen's buttons."""

import math

import look
from interface.components import band
from look import BORDER, CAPTION, Sheet, cut_corners, drop, glow, ink
from registry import job

# Where the corner of the panel lies inside its corner piece, which is drawn 0.55 as large and a little outside of it:
# cell: x, y, direction of the panel's edges
CORNERS = {"CornerTL": (12.7, 25.5, 1, 1), "CornerTR": (125.1, 23.6, -1, 1), "CornerBL": (12.7, 66.8, 1, -1),
           "CornerBR": (125.5, 67.3, -1, -1)}


def borders(sheet):
    for cell, (x, y, right, down) in CORNERS.items():
        with sheet.cell(cell) as c:
            def place(points):
                return [(x + right * across, y + down * along) for across, along in points]
            bracket = place([(-8, 46), (-8, 7), (7, -8), (96, -8), (88, 1), (12, 1), (1, 12), (1, 38)])
            c.fill(bracket, "#31486D")
            c.line(place([(-7, 40), (-7, 7), (7, -7), (74, -7)]), CAPTION, 3)
            c.fill(place([(14, 5), (30, 5), (5, 30), (5, 14)]), CAPTION, 0.5)
    for cell, y, way in (("EdgeTopMiddle", 21.8, -1), ("EdgeBottomMiddle", 17.4, 1)):
        with sheet.cell(cell) as c:
            middle = c.width / 2
            c.fill([(middle - 66, y - way), (middle + 66, y - way), (middle + 54, y + way * 9), (middle - 54, y + way * 9)], "#31486D")
            c.line([(middle - 30, y + way * 8), (middle + 30, y + way * 8)], CAPTION, 3)
            for side in (-1, 1):
                c.line([(middle + side * 38, y + way * 8), (middle + side * 45, y + way * 8)], CAPTION, 3)
    for cell, x, way in (("EdgeLeftMiddle", 10.9, -1), ("EdgeRightMiddle", 19.1, 1)):
        with sheet.cell(cell) as c:
            c.fill([(x - way, 8), (x - way, 92), (x + way * 8, 82), (x + way * 8, 18)], "#31486D")
            c.line([(x + way * 7, 36), (x + way * 7, 64)], CAPTION, 3)
    for cell, upright in (("BorderLeft", True), ("BorderRight", True), ("BorderTop", False), ("BorderBottom", False)):
        with sheet.cell(cell) as c:  # repeated, so the same along its whole length
            size = c.width if upright else c.height
            first = cell in ("BorderLeft", "BorderTop")
            for at, wide, colour, alpha in ((0, 3, "#4E6C9B", 1), (3, size - 3, "#0A0F18", 0.35)):
                at = at if first else size - at - wide
                c.box(*((at, 0, at + wide, c.height) if upright else (0, at, c.width, at + wide)), colour, alpha)
    with sheet.cell("Band") as c:
        band(c)


def frames(sheet):
    for state, c in sheet.looks("RowSelector"):
        shape = [(64, 8), (26, 8), (8, 26), (8, 74), (26, 92), (64, 92)]
        colour = "#FFFFFF" if state == "pressed" else CAPTION
        for width, alpha in ((11, 0.15), (8, 0.25)):
            c.line(shape, colour, width, alpha)
        c.line(shape, colour, 4)
        c.fill([(14, 42), (22, 50), (14, 58)], colour)
    for name in ("FleetFrame", "ShipFrame"):
        for state, c in sheet.looks(name):
            edge = {"normal": "#4E6C9B", "hovered": CAPTION, "pressed": look.AMBER}[state]
            points = cut_corners(3.5, 3.5, 68.5, 68.5, 9)
            if state != "normal":
                c.inner_glow(points, edge, 0.7, 10)
            c.line(points, edge, 3, closed=True)
            c.line([(3.5, 26), (3.5, 12.5), (12.5, 3.5), (26, 3.5)], look.lighter(edge, 0.2), 3.5)
            c.line([(68.5, 46), (68.5, 59.5), (59.5, 68.5), (46, 68.5)], look.lighter(edge, 0.2), 3.5)
    for name in ("FleetArrow", "ShipArrow"):
        for state, c in sheet.looks(name):
            c.button(2, 3, 19, 69, state, 5, 2, accent=False)
    for name in ("FleetArrowLeft", "FleetArrowRight", "ShipArrowLeft", "ShipArrowRight"):
        with sheet.cell(name) as c:
            c.fill([(7, 25), (15, 36), (7, 47)], look.TEXT)
    with sheet.cell("NamePlate") as c:  # tinted
        points = cut_corners(3, 6, 125, 43, (12, 4, 12, 4))
        c.fill(points, "#FFFFFF", 0.22, bottom="#B0B0B0")
        c.line(cut_corners(4, 7, 124, 42, (12, 4, 12, 4)), "#FFFFFF", 2, 0.85, closed=True)
    with sheet.cell("AutoModeFrame") as c:
        c.panel(3, 3, 147, 56, (12, 5, 12, 5), fine=False, border=2.5)
    with sheet.cell("RoundPanel") as c:
        c.panel(3, 3, 119, 56, (12, 5, 12, 5), fine=False, border=2.5, bars=False)
        c.well(8, 10, 37, 49, 5)  # the numbers stand in the middle of x 22 and 75
        c.well(41, 10, 109, 49, 5)
    for name, sign in (("SpeedNormal", "triangle right"), ("SpeedFast", "two triangles"), ("SpeedSkip", "skip")):
        for state, c in sheet.looks(name):
            c.button(2, 2, 47, 47, state, 8, 2.5, accent=False)
            c.sign(sign, 12, 12 + drop(state), 25, ink(state), glow=glow(state), reach=4)
    for name in ("SectionHeadLeft", "SectionHead", "SectionHeadRight"):
        with sheet.cell(name) as c:
            c.box(0, 0, c.width, 20, "#2C4062", 0.97, "#1A2434")
            c.box(0, 18, c.width, 20, "#4E6C9B")
            if name == "SectionHeadLeft":
                c.box(0, 0, 3, 20, CAPTION)
            if name == "SectionHeadRight":
                c.clear([(8, -1), (8, 8), (1, -1)])


def ellipse(x, y, wide, high, start=0, end=2 * math.pi):
    return [(x + wide * math.cos(start + (end - start) * i / 64), y + high * math.sin(start + (end - start) * i / 64))
            for i in range(65)]


def pedestal(c, lit):
    """A round stand seen from a little above."""
    x, y, wide, high, tall = 120, 52, 106, 34, 22
    side = ellipse(x, y, wide, high, math.pi, 0) + ellipse(x, y + tall, wide, high, 0, math.pi)
    c.fill(ellipse(x, y + tall, wide, high), "#0C111A")
    c.fill(side, "#26344B" if lit else "#181F2B", bottom="#0F1520")
    for step in range(-6, 7):
        angle = math.pi / 2 + step * 0.22
        px, py = x + wide * math.cos(angle), y + high * math.sin(angle)
        c.line([(px, py + 5), (px, py + tall - 4)], CAPTION if lit else "#3A4658", 3, 0.75 if lit else 0.5)
    c.fill(ellipse(x, y, wide, high), "#34507C" if lit else "#202938", bottom="#1B2840" if lit else "#161D29")
    for share, alpha, width in ((0.97, 1, 2.5), (0.74, 0.6, 2), (0.5, 0.35, 1.5)):
        c.line(ellipse(x, y, wide * share, high * share), CAPTION if lit else "#46546A", width, alpha, closed=True)
    if lit:
        c.pen.save()
        c.pen.translate(x, y)
        c.pen.scale(1, high / wide)
        c.pen.translate(-x, -y)
        c.spot(x, y, wide * 0.8, "#CFE2FF", 0.75)
        c.pen.restore()


def portrait_frame(c):
    """Open at the top, where heads and horns rise out of it; at the foot a dark band for the race's name and status."""
    post = [(3, 218), (3, 62), (17, 48), (17, 218)]
    for side in (post, [(c.width - x, y) for x, y in post]):
        c.fill(side, "#2A3B57", bottom="#151D2A")
        c.line(side, BORDER, 2.5, closed=True)
        c.line([(side[1][0], 110), side[1], side[2]], CAPTION, 3)
    foot = cut_corners(3, 152, 233, 230, (0, 0, 12, 12))
    c.fill(foot, "#0A0F18", 0.96, bottom="#111826")
    c.line(foot, "#4E6C9B", 2.5, closed=True)
    c.line([(17, 209), (219, 209)], BORDER, 2)


def relations(sheet):
    with sheet.cell("Pedestal") as c:
        pedestal(c, True)
    with sheet.cell("PortraitFrame") as c:
        portrait_frame(c)
    for name in ("WideButton", "ReportButton"):
        for state, c in sheet.looks(name):
            c.button(3, 3, c.width - 3, c.height - 3, state, (18, 7, 18, 7), 3)
    with sheet.cell("TrendSteady") as c:
        c.sign("diamond", 7, 13, 17, look.TEXT)
    with sheet.cell("TrendArrow") as c:
        c.sign("right", 3, 8, 26, look.TEXT)


def planet_panels(sheet):
    with sheet.cell("SurveyFrame") as c:
        c.panel(3, 3, c.width - 3, c.height - 3, 20)
    with sheet.cell("VideoLinkFrame") as c:
        c.panel(3, 3, c.width - 3, c.height - 3, (16, 6, 16, 6), fine=False)
        c.sign("triangle right", 18, 21, 28, CAPTION)
    with sheet.cell("SpecialsGround") as c:
        c.panel(3, 3, c.width - 3, c.height - 3, 20)
        strip = [(24, 16), (c.width - 16, 16), (c.width - 16, 54), (16, 54), (16, 24)]
        c.fill(strip, "#2C3F5E", 0.9, bottom="#1B263A")
        c.line([(16, 54), (c.width - 16, 54)], "#4E6C9B", 2)


def windows(out):
    sheet = Sheet("win_components")
    for part in (borders, frames, relations, planet_panels):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


job(windows, cost=3)
