"""Small buttons, rows of menus, arrows and markers; and the combat screen's little signs, check boxes and bars."""

import math

import look
from look import AMBER, BORDER, CAPTION, TEXT, Sheet, cut_corners, drop, ink
from registry import job

# Looks that share a cell's texels with a neighbour's stay within the rows and columns that are theirs.
ARROWS = (("ArrowUp", "triangle up", 2), ("ArrowDown", "triangle down", 15))
SMALL_ARROWS = (("SmallUp", "triangle up", 1), ("SmallDown", "triangle down", 2))

# Rows of menus in three shades: top, bottom, edge
ROWS = {"EntryManage": ("#141C2B", "#0B111B", "#3A5680"), "EntryMove": ("#2E2F4D", "#1D1F35", "#55588F")}


def arrows(sheet):
    for cell, sign, top in ARROWS:
        for state, c in sheet.looks(cell):
            c.button(2, top, 26, top + 21, state, 4, 2, accent=False)
            c.sign(sign, 7, top + 3 + drop(state) / 2, 14, ink(state))
    for cell, sign, top in SMALL_ARROWS:
        for state, c in sheet.looks(cell):
            c.sign(sign, 2, top, 13, ink(state))


def rows(sheet):
    for state, c in sheet.looks("Entry"):
        face = look.FACES[state]
        row(c, face["top"], face["bottom"], face["border"])
    with sheet.cell("EntryOff") as c:
        row(c, *(look.FACES["off"][part] for part in ("top", "bottom", "border")))
    for cell, colours in ROWS.items():
        with sheet.cell(cell) as c:
            row(c, *colours)
    for state, c in sheet.looks("OrdersButton"):
        c.button(1, 1, c.width - 1, c.height - 1, state, 5, 2, accent=False)


def row(c, top, bottom, edge):
    """Stretched sideways, so it is the same along its length but for its ends."""
    c.box(0, 1, c.width, c.height - 1, top, 0.97, bottom)
    c.box(0, c.height - 2.5, c.width, c.height - 1, edge, 0.9)
    c.box(0, 1, 2, c.height - 1, edge)
    c.box(c.width - 2, 1, c.width, c.height - 1, edge)


def frames(sheet):
    with sheet.cell("ClickMark") as c:
        c.sign("hand", 4, 3, 23, "#FFFFFF")
    with sheet.cell("FocusBox") as c:
        c.panel(2, 2, c.width - 2, c.height - 2, (14, 6, 14, 6), fine=False)
    with sheet.cell("ChosenPortrait") as c:
        points = cut_corners(6, 6, 150, 153, 12)
        for width, alpha in ((12, 0.12), (8, 0.25)):
            c.line(points, AMBER, width, alpha, closed=True)
        c.line(points, "#FFD36A", 3.5, closed=True)
    with sheet.cell("NameBox") as c:
        c.panel(3, 3, c.width - 3, c.height - 3, 16)
        c.well(26, 92, c.width - 26, 132, 7)
    with sheet.cell("LineThin") as c:
        c.fading_line(0, 1, c.width, 1, CAPTION, 2)
    with sheet.cell("LineThick") as c:
        c.fading_line(0, 3.5, c.width, 3.5, CAPTION, 2)
        c.sign("diamond", c.width / 2 - 3.5, 0, 7, "#FFFFFF")


def small_buttons(out):
    sheet = Sheet("game_buttons")
    for part in (arrows, rows, frames):
        part(sheet)
    pixels = sheet.pixels()
    left, top, right, bottom = sheet.table.cells["FocusBox"]["normal"]
    pixels[top:bottom, left:right] = look.in_green(pixels[top:bottom, left:right])  # only the research screen shows it
    out.save("lang/en/" + sheet.table.file, pixels)


STAR_COLOURS = ("#7FA8FF", "#A9C4FF", "#DCE6FF", "#FFF6E0", "#FFE27A", "#FFB05A", "#FF6A4A", "#8A5AD8", "#7FF2FF")
SHIP_COLOURS = (look.BRIGHT_GOOD, look.BAD, "#4C9BFF", "#FFE14A")
DAMAGE_COLOURS = ("#FFE14A", "#FF9A2E", "#FF3B2E", "#A01818", "#6B1A1A")
SECTIONS = ("aerial", "radar", "armour", "engine", "power", "lungs", "jamming", "crosshair")


def marks(sheet):
    with sheet.cell("StarIcons") as c:
        for kind, colour in enumerate(STAR_COLOURS):
            y = 9 * kind + 4.5
            c.spot(4.5, y, 4.5, colour, 1)
            c.dot(4.5, y, 2.7, colour)
            c.dot(4.5, y, 1.3, "#000000" if kind == 7 else "#FFFFFF")
    with sheet.cell("ShipMarks") as c:
        for index, colour in enumerate(SHIP_COLOURS):
            c.box(10 * index, 0, 10 * index + 3, 3, colour)
    with sheet.cell("Caret") as c:
        for index in range(11):
            share = index / 10
            colour = "#" + "".join(f"{round(255 + (low - 255) * share):02X}" for low in (0x8F, 0xB8, 0xFF))
            c.box(7 * index, 0, 7 * index + 7, 2, colour)
    with sheet.cell("SizeMarks") as c:
        for index in range(4):
            c.fill([(10 * index + 2, 1), (10 * index + 8.5, 4.5), (10 * index + 2, 8)], TEXT)
    with sheet.cell("BarGround") as c:
        c.box(0, 0, 40, 9, "#05080E", 0.9)
        c.box(0, 0, 40, 1, BORDER)
        c.box(0, 8, 40, 9, BORDER)
    with sheet.cell("PeopleBarFill") as c:
        c.box(0, 2, 40, 7, "#8FD0FF", 1, "#3F7FC4")
    with sheet.cell("BarFill") as c:
        c.box(0, 2, 40, 7, "#9BE59B", 1, "#4A9E57")
    with sheet.cell("MapMarker") as c:
        for x, y, right, down in ((1, 1, 1, 1), (9, 1, -1, 1), (1, 9, 1, -1), (9, 9, -1, -1)):
            c.line([(x, y + 3 * down), (x, y), (x + 3 * right, y)], "#FFE14A", 1.6)


# The middle of the ship in an object panel. What follows is drawn round it, each piece in a cell that has its own place
# in the panel.
PANEL_MIDDLE = (63, 96)


def round_the_ship(cell_place, radius, degrees):
    """A point of a cell; the angle counts clockwise from the bow."""
    angle = math.radians(degrees)
    return (
        PANEL_MIDDLE[0] + radius * math.sin(angle) - cell_place[0],
        PANEL_MIDDLE[1] - radius * math.cos(angle) - cell_place[1],
    )


def shields(sheet):
    """Four arcs of one circle. The gaps between them hold the sections' numbers."""
    arcs = (("Front", (-9, 27), 0), ("Right", (93, 16), 90), ("Back", (-8, 128), 180), ("Left", (-20, 16), 270))
    for side, place, bearing in arcs:
        with sheet.cell("Shield" + side) as c:
            for width, alpha, colour, reach in ((9, 0.2, "#4F9BFF", 23), (5, 0.5, "#6FB2FF", 24), (2, 1, "#E8F4FF", 24)):
                c.line([round_the_ship(place, 56, bearing + step) for step in range(-reach, reach + 1)], colour, width, alpha)


def sections(sheet):
    places = ((62, 33), (24, 33), (89, 57), (88, 96), (10, 58), (10, 96), (63, 123), (25, 123))
    bearings = (22, -22, 68, 112, -68, -112, 158, -158)
    half = 9
    with sheet.cell("SectionIcons") as c:
        for row_number, (sign, place, bearing) in enumerate(zip(SECTIONS, places, bearings)):
            across, down = round_the_ship(place, 42, bearing)
            for column, colour in enumerate(DAMAGE_COLOURS):
                x, y = 50 * column + across, 50 * row_number + down
                c.sign(sign, x - half, y - half, 2 * half, colour, glow="#05080E", reach=2)
                if column == 4:
                    c.line([(x - half, y - half), (x + half, y + half)], "#FF4A3A", 2)
                    c.line([(x + half, y - half), (x - half, y + half)], "#FF4A3A", 2)


def check_box(c, checked):
    """A square in the middle of its wide cell."""
    left = (c.width - c.height) / 2
    square = cut_corners(left + 1, 1, left + c.height - 1, c.height - 1, 1)
    c.fill(square, "#2A5290" if checked else "#080C14")
    c.line(square, CAPTION if checked else "#6F8FC0", 1.8, closed=True)
    if checked:
        c.line([(left + 4.2, 9.5), (left + 8, 13.4), (left + 14.8, 5.2)], "#FFFFFF", 2.8)


def boxes(sheet):
    for state, c in sheet.looks("TinyClose"):
        c.sign("cross", (c.width - 12) / 2, 0.5, 12, ink(state))
    for state, c in sheet.looks("DeveloperClose"):
        c.button(1, 1, c.width - 1, c.height - 1, state, 4, 1.5, accent=False)
        c.text("CLOSE", c.width / 2, 7 + drop(state) / 2, 9, ink(state), "centre")
    for cell in ("CheckBox", "LegendCheckBox"):
        for state, c in sheet.looks(cell):
            check_box(c, state == "pressed")


def little_signs(out):
    sheet = Sheet("lex")
    for part in (marks, shields, sections, boxes):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


job(small_buttons, cost=1)
job(little_signs, cost=1)
