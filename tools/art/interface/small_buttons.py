"""Small buttons, rows of menus, arrows and markers; and the combat screen's little signs, check boxes and bars."""

import math

import look
from look import AMBER, BORDER, CAPTION, TEXT, Sheet, cut_corners, drop, ink
from registry import job

# Looks that share a cell's texels with a neighbour's stay within the rows and columns that are theirs.
ARROWS = (("ArrowUp", "triangle up", 2), ("ArrowDown", "triangle down", 15))
SMALL_ARROWS = (("SmallUp", "triangle up", 1), ("SmallDown", "triangle down", 2))

# Rows of menus in three shades: top, bottom, edge
ROWS = {"EntryManage": ("#263A3F", "#18272C", "#3F6B70"), "EntryMove": ("#2E2F4D", "#1D1F35", "#55588F")}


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
    out.save("lang/en/" + sheet.table.file, sheet.pixels())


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
        c.box(0, 1, 40, 8, "#8FD0FF", 1, "#3F7FC4")
    with sheet.cell("BarFill") as c:
        c.box(0, 1, 40, 8, "#FFFFFF", 1, "#B9C6DA")
    with sheet.cell("MapMarker") as c:
        for x, y, right, down in ((1, 1, 1, 1), (9, 1, -1, 1), (1, 9, 1, -1), (9, 9, -1, -1)):
            c.line([(x, y + 3 * down), (x, y), (x + 3 * right, y)], "#FFE14A", 1.6)


def shields(sheet):
    """Arcs of one oval round the ship; each in a cell of its own."""
    for cell, across, along in (("ShieldFront", 0, 1), ("ShieldBack", 0, -1), ("ShieldRight", -1, 0), ("ShieldLeft", 1, 0)):
        with sheet.cell(cell) as c:
            level = across == 0
            span, depth = (c.width, c.height) if level else (c.height, c.width)
            span, depth = span / 2 - 8, depth - 12
            for width, alpha, colour in ((9, 0.15, "#6FB2FF"), (5, 0.35, "#8FC6FF"), (2.5, 1, "#E8F4FF")):
                points = []
                for step in range(41):
                    angle = math.pi * (0.08 + 0.84 * step / 40)
                    side, out = span * math.cos(angle), depth * (1 - math.sin(angle)) + 6
                    if level:
                        points.append((c.width / 2 + side, out if along > 0 else c.height - out))
                    else:
                        points.append((c.width - out if across < 0 else out, c.height / 2 + side))
                c.line(points, colour, width, alpha)


def sections(sheet):
    with sheet.cell("SectionIcons") as c:
        for row_number, sign in enumerate(SECTIONS):
            for column, colour in enumerate(DAMAGE_COLOURS):
                x, y = 50 * column, 50 * row_number
                c.sign(sign, x + 4, y + 4, 32, colour, glow="#05080E", reach=3)
                if column == 4:
                    c.line([(x + 4, y + 4), (x + 36, y + 36)], "#FF4A3A", 3.5)
                    c.line([(x + 36, y + 4), (x + 4, y + 36)], "#FF4A3A", 3.5)


def boxes(sheet):
    for state, c in sheet.looks("TinyClose"):
        c.sign("cross", (c.width - 12) / 2, 0.5, 12, ink(state))
    for state, c in sheet.looks("DeveloperClose"):
        c.button(1, 1, c.width - 1, c.height - 1, state, 4, 1.5, accent=False)
        c.text("CLOSE", c.width / 2, 7 + drop(state) / 2, 9, ink(state), "centre")
    for cell in ("CheckBox", "LegendCheckBox"):
        for state, c in sheet.looks(cell):
            checked = state == "pressed"
            c.well(2, 1, c.width - 2, c.height - 1, 4, 0.95)
            c.line(cut_corners(3, 2, c.width - 3, c.height - 2, 4), "#5B7FB5", 1.5, closed=True)
            if checked:
                c.fill(cut_corners(7, 5.5, c.width - 7, c.height - 5.5, 2), "#D8E8FF", bottom="#7FB0FF")


def little_signs(out):
    sheet = Sheet("lex")
    for part in (marks, shields, sections, boxes):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


job(small_buttons, cost=1)
job(little_signs, cost=1)
