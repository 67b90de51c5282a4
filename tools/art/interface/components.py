"""The sheet of buttons, bars, signs and patterns that nearly all screens use."""

import math

import look
from look import BORDER, CAPTION, PANEL, Sheet, cut_corners, drop, glow, ink
from registry import job

# cell: sign, its size
ICON_BUTTONS = {
    "SurveyViewButton": ("survey", 46), "GameButton": ("cog", 42), "EventsButton": ("events", 40),
    "StatisticsButton": ("bars", 38), "JournalButton": ("book", 48), "PlanetsButton": ("ringed planet", 50),
    "FleetButton": ("ships", 48), "ColoniesButton": ("colonies", 48), "NextColonyButton": ("next colony", 48),
    "IdleFleetButton": ("idle ships", 48), "LegendToggle": ("map", 54), "RetreatAll": ("turn back", 46),
    "QueueMinus": ("minus", 15), "QueuePlus": ("plus", 15),
}

# Signs without a plate, for rows of lists: cell: sign
ROW_SIGNS = {
    "IconLocate": "locate", "IconScrap": "scrap", "IconOccupied": "flag", "IconMoveUp": "up", "IconMoveDown": "down",
    "IconLargeList": "long list", "IconSmallList": "short list", "IconHelpMark": "ring", "IconAptitude": "diamond",
}

# What a report is about: cell: sign, colour
REPORTS = {
    "ReportSurvey": ("lens", CAPTION), "ReportMinerals": ("crystal", "#8FE3F2"), "ReportBiology": ("leaf", look.GOOD),
    "ReportArchaeology": ("urn", look.GOLD), "ReportPlanet": ("ruins", look.TEXT), "ReportSpecial": ("star in ring", look.AMBER),
}


def signs_and_buttons(sheet):
    for cell, (sign, size) in ICON_BUTTONS.items():
        for state, c in sheet.looks(cell):
            cut = 5 if c.width < 40 else 11
            c.button(2, 2, c.width - 2, c.height - 2, state, cut, 2 if c.width < 40 else 3)
            c.sign(sign, (c.width - size) / 2, (c.height - size) / 2 + drop(state), size, ink(state), glow=glow(state))
    for cell, sign in ROW_SIGNS.items():
        for state, c in sheet.looks(cell):
            colour = "#FFFFFF" if cell == "IconAptitude" else ink(state)
            c.sign(sign, 5, 5, 38, colour, glow=glow(state), reach=5)
    for cell, (sign, colour) in REPORTS.items():
        with sheet.cell(cell) as c:
            # Shown as small as 8 pixels, where only a full patch of colour is still seen.
            c.fill(cut_corners(0, 0, 72, 72, 13), "#05080E", 0.9)
            c.fill(cut_corners(3, 3, 69, 69, 11), colour)
            c.sign(sign, 9, 9, 54, "#0A0F18")
    for state, c in sheet.looks("LockButton"):
        closed = state == "pressed"
        c.sign("locked" if closed else "unlocked", 18, 2, 19, "#E8EDF5" if closed else "#C9D0DB", glow="#05080E", reach=2)


def corner_button(c, state):
    """The face x 15 to 330, y 32 to 172, and a plate beside it. That is closed at the right: wide displays go on there."""
    right = c.width - 34
    edge = [(332, 118), (372, 118), (424, 66), (right - 26, 66), (right, 92), (right, 175)]
    frame = [(300, 175), (300, 118), *edge]
    c.fill(frame, "#1C2535", 0.96, bottom=PANEL)
    c.scan_lines(frame)
    c.line(edge, BORDER, 3)
    c.line([(340, 127), (376, 127), (428, 75), (right - 30, 75), (right - 9, 96), (right - 9, 175)], BORDER, 1.5, 0.45)
    c.line([(424, 66), (486, 66)], CAPTION, 3)
    for index in range(4):
        c.box(440 + 14 * index, 96, 447 + 14 * index, 103, CAPTION, 0.75 - 0.17 * index)
    c.fading_line(352, 150, right - 20, 150, BORDER, 2, 0.9, 1)
    c.button(15, 32, 330, 172, state, (30, 12, 30, 12), 4)


def hanging_plate(c, left, right, bottom, cut, tab):
    """A plate that hangs from the upper edge of the screen, with a lighter tab in the middle of its lower edge."""
    points = [(left, 0), (right, 0), (right, bottom - cut), (right - cut, bottom), (left + cut, bottom), (left, bottom - cut)]
    c.fill(points, "#131A27", 0.96, bottom="#1D2739")
    c.scan_lines(points)
    c.line([(left + 2, -4), (left + 2, bottom - cut), (left + cut, bottom - 2), (right - cut, bottom - 2),
            (right - 2, bottom - cut), (right - 2, -4)], BORDER, 4)
    c.line([(left + 12, -4), (left + 12, bottom - cut - 4), (left + cut + 4, bottom - 12), (right - cut - 4, bottom - 12),
            (right - 12, bottom - cut - 4), (right - 12, -4)], BORDER, 1.5, 0.45)
    middle = (left + right) / 2
    c.line([(middle - tab, bottom - 2), (middle + tab, bottom - 2)], CAPTION, 4)
    for side in (-1, 1):
        c.line([(middle + side * (tab + 14), bottom - 2), (middle + side * (tab + 22), bottom - 2)], CAPTION, 4)
        c.fading_line(middle, 62, middle + side * (right - left) * 0.42, 62, BORDER, 2, 1, 0)


def close_button(c, state):
    """Headers show only x 16 to 56, y 0 to 25 of the cell, so the whole button lies there."""
    c.button(17, 1, 55, 24, state, 5, 2, accent=False)
    c.sign("cross", 27, 3.5 + drop(state) / 2, 18, ink(state), glow=glow(state), reach=3)


def turn_button(c, state):
    """The one button with a golden edge."""
    cuts = (24, 8, 24, 8)
    c.button(2, 2, c.width - 2, c.height - 2, state, cuts, 4, accent=False)
    face = cut_corners(4, 4, c.width - 4, c.height - 4, cuts)
    if state == "normal":
        c.fill(face, "#27497F", bottom="#172C50")
    c.inner_glow(face, look.AMBER, 0.35, 12)
    c.line(face, "#FFE28A" if state == "hovered" else look.AMBER, 4, closed=True)


def button_bar(c):
    """The plate is drawn over the faces of its buttons, so it has a hole for each."""
    right = c.width - 3
    shape = [(22, 160), (22, 28), (46, 4), (right - 14, 4), (right, 18), (right, 160)]
    c.fill(shape, "#1C2535", 0.96, bottom="#111722")
    c.scan_lines(shape)
    c.line(shape, "#4E6C9B", 3, closed=True)
    c.line([(22, 58), (22, 28), (46, 4), (106, 4)], CAPTION, 3)
    c.clear(cut_corners(184, 33, 350, 133, (24, 8, 24, 8)))
    for top in (14, 60, 106):
        c.clear(cut_corners(57, top + 2, 172, top + 44, (11, 5, 11, 5)))
    c.clear_box(0, 162, c.width, 166)  # these rows are SectionBar's too


def plates(sheet):
    for state, c in sheet.looks("LongButton"):
        corner_button(c, state)
    for state, c in sheet.looks("ShortButton"):
        c.button(20, 32, 318, 172, state, (30, 12, 30, 12), 4)
    with sheet.cell("TitlePlate") as c:
        hanging_plate(c, 8, c.width - 8, 216, 46, 70)
    with sheet.cell("InvasionBanner") as c:
        hanging_plate(c, 8, c.width - 8, 224, 52, 130)
    with sheet.cell("ListHeader") as c:
        c.box(0, 2, c.width, 57, "#26344B", 0.97, PANEL)
        c.box(0, 2, c.width, 4, BORDER)
        c.box(0, 54, c.width, 57, "#4E6C9B")
    for state, c in sheet.looks("BarButton"):
        c.button(2, 5, 440, 55, state, (14, 6, 14, 6), 3)
    for state, c in sheet.looks("DeleteButton"):
        c.button(2, 2, c.width - 2, c.height - 2, state, (12, 5, 12, 5), 3)
    for state, c in sheet.looks("TurnButton"):
        turn_button(c, state)
    for name in ("RacesButton", "TechsButton", "DesignButton"):
        for state, c in sheet.looks(name):
            c.button(2, 2, c.width - 2, c.height - 2, state, (11, 5, 11, 5), 2.5)
    with sheet.cell("ButtonBar") as c:
        button_bar(c)
    for state, c in sheet.looks("CloseCross"):
        close_button(c, state)



def bars(sheet):
    with sheet.cell("SectionBar") as c:
        body = [(40, 84), (150, 84), (166, 76), (520, 76), (548, 104), (548, 122), (522, 148), (40, 148), (14, 122), (14, 110)]
        c.fill(body, "#2A3B57", 0.96, bottom=PANEL)
        c.scan_lines(body)
        c.line(body, BORDER, 3, closed=True)
        c.line([(166, 76), (520, 76), (548, 104)], CAPTION, 3)
        c.line([(166, 86), (166, 138)], BORDER, 2)
        c.sign("diamond", 74, 92, 44, CAPTION, 0.9)
        c.sign("diamond", 85, 103, 22, PANEL)
    with sheet.cell("ReportBanner") as c:
        body = [(60, 24), (1290, 24), (1326, 60), (1326, 88), (1290, 124), (420, 124), (372, 172), (60, 172), (12, 124), (12, 72)]
        c.fill(body, "#2A3B57", 0.97, bottom="#141B28")
        c.scan_lines(body)
        c.line(body, BORDER, 4, closed=True)
        c.line([(12, 96), (12, 72), (60, 24), (190, 24)], CAPTION, 4)
        c.line([(1326, 70), (1326, 88), (1290, 124), (1180, 124)], CAPTION, 4)
        c.line([(430, 36), (430, 92), (366, 156)], BORDER, 2)
        for radius, alpha in ((52, 0.9), (38, 0.5), (24, 0.3)):
            c.ring(206, 98, radius, CAPTION, 2.5, alpha)
        c.sign("star in ring", 182, 74, 48, CAPTION)
        c.fading_line(60, 98, 148, 98, CAPTION, 2, 0.8, 1)
        c.fading_line(264, 98, 400, 98, CAPTION, 2, 0.8, 0)
    with sheet.cell("PreferencesGround") as c:
        c.panel(3, 3, c.width - 3, c.height - 3, 18)
        strip = [(22, 34), (c.width - 16, 34), (c.width - 16, 102), (16, 102), (16, 40)]
        c.fill(strip, "#2C3F5E", 0.9, bottom="#1B263A")
        c.line([(16, 102), (c.width - 16, 102)], "#4E6C9B", 2)
    with sheet.cell("NameField") as c:
        c.well(3, 20, c.width - 3, c.height - 3, 12, 0.92)  # the name stands below the cell's middle
        c.line([(18, c.height - 12), (c.width - 18, c.height - 12)], BORDER, 2, 0.8)
    with sheet.cell("BandCopy") as c:
        band(c)


def band(c):
    """The ground of the map's panels and their headers; it is stretched, so it has no edges and only changes smoothly."""
    c.box(0, 0, c.width, c.height, "#1B2434", 0.97, "#121823")


def coin(sheet):
    for state, c in sheet.looks("RushButton"):
        face = look.FACES[state]
        ring = cut_corners(3.5, 3.5, 54.5, 54.5, 7.5)
        if state != "normal":
            c.fill(ring, face["top"], 0.95, bottom=face["bottom"])
            c.spot(29.5, 29.5, 27, look.AMBER if state == "pressed" else CAPTION, 0.8)
        c.line(ring, face["border"], 3, closed=True)
        c.spot(29.5, 30.5, 21, "#000000", 0.4)
        for radius, top, bottom in ((16.5, "#8A6516", "#6E4E0C"), (15.3, "#FFE9A0", "#C08A1E"), (12.4, "#B98420", "#F2CC62")):
            shape = [(29.5 + radius * math.cos(a * math.pi / 40), 29.5 + radius * math.sin(a * math.pi / 40)) for a in range(80)]
            c.fill(shape, top, bottom=bottom)
        c.sign("star in ring", 19.5, 19.5, 20, "#6E4E0C", 0.9)
    sheet.cut_outs("Coin", "HeaderClose", "ExitButton")


def patterns(sheet):
    """These tile, so they reach to the edges of their cells."""
    with sheet.cell("PatternResupply") as c:
        for start in range(-128, 257, 16):
            c.line([(start - 8, 136), (start + 136, -8)], "#3FD6C0", 1.6, 0.35)
            c.line([(start - 8, -8), (start + 136, 136)], "#3FD6C0", 1.6, 0.35)
        for x in range(0, 129, 32):
            for y in range(0, 129, 32):
                c.sign("diamond", x - 4, y - 4, 8, "#6FF0DA", 0.35) if 0 < x < 128 and 0 < y < 128 else None
    with sheet.cell("PatternScan") as c:
        c.pen.set_line_width(2)
        for row in range(-1, 10):
            for column in range(-1, 4):
                x, y = column * 64 + 32 * (row % 2), row * 16
                c.pen.save()
                c.pen.arc(x, y, 32, math.pi, 2 * math.pi)
                c.pen.clip()
                for radius in (31, 23, 15, 7):
                    c.pen.set_source_rgba(*look.rgba("#A9D0FF", 0.30 * radius / 31))
                    c.pen.arc(x, y, radius, math.pi * 1.08, 2 * math.pi - math.pi * 0.08)
                    c.pen.stroke()
                c.pen.restore()
    with sheet.cell("PatternTerritory") as c:
        for start in range(-128, 129, 8):
            c.line([(start - 16, 144), (start + 144, -16)], "#FFFFFF", 2.4, 0.3)
    with sheet.cell("GridCell") as c:
        c.box(6, 6, 122, 122, "#8CB8F0", 0.10)
        for side in ((0, 0, 128, 6), (0, 122, 128, 128), (0, 6, 6, 122), (122, 6, 128, 122)):
            c.box(*side, "#8CB8F0", 0.55)  # none over another, or the crossings would stand out
    with sheet.cell("CommBorderV") as c:
        for width, alpha in ((5, 0.25), (3, 0.4), (1, 1)):
            c.box(2.5 - width / 2, 0, 2.5 + width / 2, c.height, "#FFFFFF", alpha)
    with sheet.cell("CommBorderH") as c:
        for width, alpha in ((5, 0.25), (3, 0.4), (1, 1)):
            c.box(0, 2.5 - width / 2, c.width, 2.5 + width / 2, "#FFFFFF", alpha)


def components(out):
    sheet = Sheet("interface_components")
    for part in (plates, signs_and_buttons, bars, coin, patterns):
        part(sheet)
    out.save(sheet.table.file, sheet.pixels())


job(components, cost=5)
