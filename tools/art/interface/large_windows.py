"""Grounds and frames of the larger windows: saves, statistics, race report; and the combat screen's panels."""

import math

import look
from frames import Frame
from look import BORDER, CAPTION, TEXT, Sheet, cut_corners, drop, glow, ink
from registry import job

# The orders of a ship: cell: sign, word
ORDERS = {"ScanButton": ("radar", "SCAN"), "WaitButton": ("hourglass", "WAIT"), "ComButton": ("speech", "COM"),
          "AttackButton": ("crosshair", "ATTACK"), "BoardButton": ("hook", "BOARD"), "RetreatButton": ("turn back", "RETREAT"),
          "FightersButton": ("ships", "FIGHTERS")}

# Middles of their places in the command panel, on the virtual screen, round the turn button in the middle
PLACES = ((920, 586), (984, 605), (984, 697), (920, 715), (855, 697), (855, 605))
TURN_BUTTON = (920, 653)
LOCK_TOP = 740
WEAPON_LIST = (448, 552, 662, 750)  # a little wider than its rows, whose tags reach their end


def edge(c, box, cut, width=5, reach=70):
    """A steel frame with nothing inside."""
    left, top, right, bottom = box
    points = cut_corners(left, top, right, bottom, cut)
    c.line(points, "#0A0F18", width + 4, 0.55, closed=True)
    c.line(points, "#4E6C9B", width, closed=True)
    c.line([(left, top + cut + reach * 0.5), (left, top + cut), (left + cut, top), (left + cut + reach, top)], CAPTION, width)
    c.line([(right, bottom - cut - reach * 0.5), (right, bottom - cut), (right - cut, bottom),
            (right - cut - reach, bottom)], CAPTION, width)


def saves(sheet):
    with sheet.cell("SaveGround") as c:
        right = 1174
        c.panel(4, 40, right, 818, 34)
        title = [(40, 52), (right - 38, 52), (right - 14, 76), (right - 14, 144), (16, 144), (16, 76)]
        c.fill(title, "#2F4468", 0.95, bottom="#1A2538")
        c.line([(16, 144), (right - 14, 144)], "#4E6C9B", 3)
        c.line([(16, 52 + 92), (150, 144)], CAPTION, 3)
    with sheet.cell("SlotFrame") as c:
        edge(c, (14, 5, 512, 434), 0, 5)
        c.line([(60, 446), (456, 446)], BORDER, 2)
        c.line([(200, 446), (316, 446)], CAPTION, 3)
    with sheet.cell("PictureFrame") as c:
        edge(c, (6, 18, 528, 412), 0, 5)
        c.line([(250, 424), (520, 424)], BORDER, 2)
        c.line([(440, 424), (520, 424)], CAPTION, 3)
        c.clear_box(0, 0, 3, c.height)


def statistics(sheet):
    with sheet.cell("ListSide") as c:
        edge(c, (12, 29, 300, 606), 0, 5)
        c.fill([(12, 27), (300, 27), (276, 6), (36, 6)], "#31486D")
        c.line([(90, 8), (222, 8)], CAPTION, 3)
        c.fill([(12, 608), (300, 608), (286, 618), (26, 618)], "#31486D")
    for cell, y, way in (("ChartUpper", 59, 1), ("ChartLower", 137, -1)):
        with sheet.cell(cell) as c:  # the chart's corner lies at (42, y)
            end = 160 if way > 0 else 82
            shape = [(28, y + way * end), (28, y + way * 2), (44, y - way * 14), (c.width - 12, y - way * 14),
                     (c.width - 24, y - way * 3), (50, y - way * 3), (39, y + way * 8), (39, y + way * (end - 12))]
            c.fill(shape, "#31486D")
            c.line(shape[1:4], CAPTION, 3)
            for index in range(3):
                c.box(8, y + way * (20 + 18 * index) - 5, 18, y + way * (20 + 18 * index) + 5, CAPTION, 0.8 - 0.25 * index)
    with sheet.cell("ChartLeft") as c:
        c.box(0, 0, 11, c.height, "#26344B")
        c.box(0, 0, 3, c.height, "#4E6C9B")
    with sheet.cell("ChartTop") as c:  # one bar with ChartBottom, the same in each row
        c.box(0, 0, c.width, c.height, "#31486D")
    with sheet.cell("ChartBottom") as c:
        c.box(0, 0, c.width, c.height, "#31486D")
    with sheet.cell("StatisticsOrnament") as c:
        x, y = 640, 268
        for radius, width, alpha, start, end in ((230, 10, 0.05, 130, 318), (200, 2, 0.13, 90, 270), (170, 22, 0.04, 150, 250),
                                                 (120, 2, 0.10, 0, 360), (250, 1.5, 0.10, 100, 260)):
            c.ring(x, y, radius, CAPTION, width, alpha, start, end)
        c.fading_line(20, y, 400, y, CAPTION, 2, 0.14, 1)


def report(sheet):
    with sheet.cell("ReportFrame") as c:
        edge(c, (6, 6, c.width - 6, c.height - 6), 26, 6, 150)
    for cell, sign, colour in (("ModifiersIcon", "modifiers", CAPTION), ("WarningIcon", "warning", "#FF4A3A")):
        with sheet.cell(cell) as c:
            c.sign(sign, 8, (c.height - 104) / 2, 104, colour, glow="#05080E", reach=6)


def command_panels(sheet):
    with sheet.cell("MinimapFrame") as c:
        plate = [(0, 14), (372, 14), (398, 40), (398, c.height), (0, c.height)]
        c.fill(plate, "#1F2A3C", 0.97, bottom="#111722")
        c.scan_lines(plate)
        strip = [(8, 18), (370, 18), (392, 40), (392, 47), (8, 47)]
        c.fill(strip, "#2F4468", 0.95, bottom="#1D2A40")
        c.line([(1.5, c.height), (1.5, 15.5), (372, 15.5), (396.5, 40), (396.5, c.height)], "#4E6C9B", 3)
        c.line([(270, 15.5), (372, 15.5), (396.5, 40), (396.5, 120)], CAPTION, 3)
        c.line(cut_corners(33, 47, 367, 384, 0), "#4E6C9B", 3, closed=True)
        c.clear_box(35, 49, 365, 382)
    with sheet.cell("CommandFrame") as c:
        command_frame(c)
    for state, c in sheet.looks("LockFleetButton"):
        c.button(1, 1, c.width - 1, c.height - 1, state, (8, 3, 8, 3), 2, accent=False)
    for state, c in sheet.looks("RoundButton"):
        face = look.FACES[state]
        round_face(c, 38, 36, 33, face)
    for cell, sign in (("WeaponsTab", "weapons"), ("SpecialsTab", "details")):
        for state, c in sheet.looks(cell):
            c.button(2, 2, 38, 36, state, 6, 2, accent=False)
            c.sign(sign, 10, 9, 20, ink(state), glow=glow(state), reach=3)
    for state in ("normal", "pressed"):  # the tabs' looks with a wider edge: only the rim outside of them is new
        sheet.missing.discard(("DetailsButton", state))
    for cell, (sign, word) in ORDERS.items():
        for state, c in sheet.looks(cell):
            order_button(c, state, sign, word)
    canvas = look.Canvas(62, 62)
    order_button(canvas, "off", *ORDERS["RetreatButton"])
    sheet.put(canvas.premultiplied(), 0, 1870)


def round_face(c, x, y, radius, face):
    points = [(x + radius * math.cos(a * math.pi / 36), y + radius * math.sin(a * math.pi / 36)) for a in range(72)]
    c.fill(points, face["top"], 0.98, bottom=face["bottom"])
    if face["glow"]:
        c.inner_glow(points, CAPTION, 0.5, 12)
    c.ring(x, y, radius - 1.5, face["border"], 3)
    c.ring(x, y, radius - 6, face["light"], 1.5, 0.45)
    c.ring(x, y, radius - 1.5, face["light"], 3.5, start=200, end=250)
    c.ring(x, y, radius - 1.5, face["light"], 3.5, start=20, end=70)


def order_button(c, state, sign, word):
    low = word == "ATTACK"  # the lock button lies over the foot of its cell
    bottom, top, size = (50, 7, 24) if low else (c.height - 2, 9, 28)
    c.button(2, 2, c.width - 2, bottom, state, (12, 12, 6, 6) if low else 12, 2.5, accent=False)
    y = drop(state) / 2
    c.sign(sign, (c.width - size) / 2, top + y, size, ink(state), glow=glow(state), reach=4)
    c.text(word, c.width / 2, bottom - 16 + y, 8, ink(state), "centre", spacing=0.06, width=c.width - 19)


def command_frame(c):
    """Drawn mirrored for the other tab, so it has no words and its places lie evenly about its middle."""
    def at(place):
        return (place[0] - 817) / 0.57143, (place[1] - 533) / 0.57143

    body = [(0, 44), (c.width, 44), (c.width, c.height), (0, c.height)]
    lit = [(184, 44), (198, 12), (340, 12), (c.width, 35), (c.width, 44)]
    dim = [(178, 44), (164, 16), (24, 16), (0, 39), (0, 44)]
    c.fill(dim, "#141B28", 0.95)
    c.line(dim[:4], BORDER, 2.5)
    c.fill(body, "#1F2A3C", 0.97, bottom="#111722")
    c.scan_lines(body)
    c.fill(lit, "#35547F", 0.97, bottom="#1F2A3C")
    c.line(lit[:4], CAPTION, 3)
    c.line([(0, 45), (184, 45)], "#4E6C9B", 2.5)
    for x in (1.5, c.width - 1.5):  # a wide display shows the sides
        c.line([(x, 40), (x, c.height)], "#4E6C9B", 3)
    middle = at(TURN_BUTTON)
    for place in PLACES:
        x, y = at(place)
        c.line([middle, (x, y)], BORDER, 5)
    c.ring(*middle, 112, BORDER, 2, 0.8)
    for place in PLACES:
        x, y = at(place)
        hexagon = cut_corners(x - 57, y - 55, x + 57, min(y + 55, at((0, LOCK_TOP))[1] - 4), 24)
        c.fill(hexagon, "#0B1019", 0.95)
        c.line(hexagon, "#4E6C9B", 2.5, closed=True)
    c.dot(*middle, 70, "#0B1019")
    c.ring(*middle, 69, CAPTION, 3)
    c.ring(*middle, 76, BORDER, 2)


def two_components(out):
    sheet = Sheet("win_two_components")
    for part in (saves, statistics, report, command_panels):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


def centre_panel(out):
    """Ground and frame of the middle panel of the combat screen, at (229, 539) and (229, 536) of the virtual screen."""
    sheet = Sheet("win_three_components")
    outline = [(0, 60), (46, 14), (978, 14), (1024, 60), (1024, 414), (0, 414)]
    with sheet.cell("CentrePanel") as c:
        frame = Frame(c, 1 / 0.57143, (229, 539))
        c.fill(outline, "#1F2A3C", 0.95, bottom="#10161F")
        c.scan_lines(outline)
        for x in (305, 667):
            frame.well((x, 552, x + 126, 764), 0.85)
        for left, right in ((247, 264), (274, 291)):
            frame.well((left, 554, right, 752), 0.9, 3)
        frame.well(WEAPON_LIST, 0.85)
    with sheet.cell("CentrePanelTop") as c:
        frame = Frame(c, 1 / 0.57143, (229, 536))
        rim = [(x, y + 5) for x, y in outline]
        c.line([rim[5], *rim[:5]], "#4E6C9B", 4)
        c.line([(430, 19), (594, 19)], CAPTION, 4)
        c.line([(2, 120), (2, 65), (46, 19), (120, 19)], CAPTION, 4)
        c.line([(1022, 120), (1022, 65), (978, 19), (904, 19)], CAPTION, 4)
        for box in ((305, 552, 431, 764), (667, 552, 793, 764), WEAPON_LIST):
            left, top, right, bottom = frame.box(box)
            c.line(cut_corners(left, top, right, bottom, 8), "#4E6C9B", 2.5, 0.9, closed=True)
            c.line([(left, top + 40), (left, top + 8), (left + 8, top), (left + 46, top)], CAPTION, 3)
    out.save(sheet.table.file, sheet.pixels())


def last_turn_events(out):
    c = look.Canvas(800, 715)
    c.panel(3, 3, 797, 712, 24)
    c.fill([(30, 14), (786, 14), (786, 62), (14, 62), (14, 30)], "#2F4468", 0.95, bottom="#1A2538")
    c.line([(14, 62), (786, 62)], "#4E6C9B", 2.5)
    c.text("LAST TURN EVENTS", 400, 45, 12, TEXT, "centre", spacing=0.2)  # below the map's top bar
    c.line([(14, 652), (786, 652)], BORDER, 2)
    out.save("screens/interface/LastTurnEvents.png", c.pixels())

    c = look.Canvas(195, 75)
    for index, state in enumerate(("normal", "hovered", "pressed")):
        top = 25 * index
        c.button(1, top + 1, 194, top + 24, state, (8, 3, 8, 3), 2, accent=False)
        c.text("CLOSE", 97.5, top + 7 + drop(state) / 2, 11, ink(state), "centre", spacing=0.15, glow=glow(state), reach=4)
    out.save("screens/interface/LastTurnEventsButton.png", c.pixels())


job(two_components, cost=3)
job(centre_panel, cost=1)
job(last_turn_events, cost=1)
