"""The frames of the screens that manage a race, with their printed words, for English: colony, technology, ship design,
diplomacy, relations; and the council's buttons and bars."""

import math

import numpy

import look
import noise
from frames import Frame
from interface.windows import pedestal
from look import BORDER, CAPTION, TEXT, Canvas, Sheet, cut_corners, drop, ink
from registry import job
from world import finish, front, hall, prototypes

# --- Colony

BUILDINGS = {
    "TRADE": (43, 291, 225, 470), "GOVERNMENT": (258, 291, 440, 470), "ENTERTAINMENT": (473, 291, 655, 470),
    "FARMING": (43, 503, 225, 684), "INDUSTRY": (258, 503, 440, 684), "RESEARCH": (473, 503, 655, 684),
    "SHIPYARD": (703, 292, 803, 472), "STARBASE": (807, 292, 907, 472), "STARGATE": (910, 292, 1010, 472),
    "BARRACKS": (704, 505, 804, 685), "MISSILES": (808, 505, 908, 685), "BEAMS": (911, 505, 1011, 685),
}


def colony(c):
    frame = Frame(c)
    frame.ground((0, 0, 1024, 700))
    frame.panel((8, 6, 693, 261), cut=18)
    frame.well((14, 11, 689, 112), 0.75, 12)
    for x in (163, 298, 413, 513):
        frame.line([(x, 158), (x, 246)], BORDER, 2, 0.7)
    frame.panel((697, 3, 1016, 257), cut=18)
    frame.label("SHIP CONSTRUCTION", 857, 14, "centre", 8.5, TEXT, spacing=0.14)
    frame.well((702, 29, 1014, 89), 0.9, 4)
    for row in range(4):
        top = (88, 129, 169, 209)[row]
        frame.line([(706, top + 41), (1010, top + 41)], BORDER, 2, 0.6 if row < 3 else 0)
    for name, box in BUILDINGS.items():
        left, top, right, bottom = box
        large = right - left > 150
        frame.panel((left - 4, top - 24, right + 4, bottom + 2), name, 12, strip=21)
        if large:
            frame.well((left - 1, top - 1, right + 1, top + 58), 0.95, 0)
            frame.line([(left + 6, top + 132), (right - 6, top + 132)], BORDER, 2, 0.8)
    plain = [(0, 1400), (0, 1382), (2048, 1382), (2048, 1400)]
    c.fill(plain, "#10161F")
    c.line([(0, 1381), (2048, 1381)], "#4E6C9B", 3)


def troop_strip(c):
    """Drawn upright and upside down, and right both ways. Toward the middle of the screen a band for the side's name and its
    number of soldiers, then the burning ground between the two sides, which they share."""
    left, right, top, band, bottom, other_side = 104, 1742, 40, 456, 540, 590
    ground = noise.opaque(front.battlefield(right - left, other_side - top))
    between, x = ground[bottom - top:-2], numpy.arange(right - left)  # up to the other side's line, not over it
    between[..., 3] = noise.ramp(numpy.minimum(x, x[::-1]), 0, 120)
    shape = cut_corners(left, top, right, bottom, 22)
    c.pen.save()
    c.outline(shape)
    c.pen.clip()
    c.picture(ground, left, top)
    c.pen.restore()
    c.picture(between, left, bottom)
    c.fill(cut_corners(left, band, right, bottom, (0, 0, 22, 22)), "#1A2331", 0.8)
    c.line(shape, "#4E6C9B", 4, closed=True)
    c.line([(left + 22, band), (right - 22, band)], BORDER, 2.5)
    for x, inward in ((left, 1), (right, -1)):
        c.line([(x, top + 70), (x, top + 22), (x + 22 * inward, top), (x + 70 * inward, top)], CAPTION, 4, 0.8)
    c.picture(front.firing_line(right - left, c.height - band, (bottom + other_side) / 2 - band), left, band)


def planet_view(out):
    sheet = Sheet("planetview")
    with sheet.cell("ColonyGround") as c:
        colony(c)
    with sheet.cell("TroopStrip") as c:
        troop_strip(c)
    out.save("lang/en/" + sheet.table.file, sheet.pixels())


# --- Technology

FIELDS = (
    ("PROPULSION", (330, 23, 637, 221), 62), ("ARMOR", (663, 23, 971, 221), 62), ("ELECTRONICS", (330, 224, 637, 407), 263),
    ("BIOTECH", (663, 224, 971, 407), 263), ("CONSTRUCTION", (330, 410, 637, 689), 449), ("WEAPONS", (663, 410, 971, 689), 449),
)


def figure_field(frame, box):
    """Black, so that the soft shadow which the screen lays under a figure vanishes in it."""
    shape = cut_corners(*frame.box(box), 8)
    frame.canvas.fill(shape, look.BLACK)
    frame.canvas.line(shape, "#4E6C9B", 2.5, closed=True)


def display(frame, box, hologram=None):
    """Black glass. What glows in it is never so bright that it could trouble the letters."""
    c, shape = frame.canvas, cut_corners(*frame.box(box), 10)
    c.fill(shape, "#04070C", bottom="#080E18")
    c.inner_glow(shape, "#35507C", 0.35, 26)
    if hologram is not None:
        left, top, right, bottom = (round(edge * look.SCALE) for edge in frame.box(box))
        high, wide = hologram.shape
        size = min((right - left) / wide, (bottom - top) / high)
        wide, high = round(wide * size), round(high * size)
        shown = finish.resized(hologram[..., None], wide, high)[..., 0].clip(0, 1)
        c.mask(shown, (left + right - wide) // 2, bottom - high, "#6C94CC", 0.3)
    c.scan_lines(shape, 0.25)
    c.line(shape, BORDER, 2, 0.8, closed=True)


def shares(frame):
    """The fields with their shares, and below them what is known of one technology."""
    frame.panel((6, 4, 322, 346), cut=18)
    for row in range(6):
        top = 84 + 43 * row
        frame.canvas.button(*frame.box((16, top, 196, top + 36)), "normal", (18, 7, 18, 7), 3)
        frame.line([(196, top + 18), (226, top + 18)], BORDER, 3)
        figure_field(frame, (226, top + 4, 298, top + 32))
    frame.panel((6, 350, 322, 748), cut=18)
    display(frame, (13, 356, 315, 741))
    frame.well((17, 358, 311, 537), 1, 4)
    frame.line([(18, 714), (310, 714)], BORDER, 2)
    figure_field(frame, (198, 717, 292, 741))


def lists(frame, draft):
    for name, box, first_row in FIELDS:
        left, top, right, bottom = box
        frame.panel((left - 6, top + 1, right + 6, bottom - 1), cut=12)
        display(frame, (left - 1, top + 23, right + 1, bottom - 6), prototypes.hologram(name.lower(), draft))
        bar = cut_corners(*frame.box((left - 3, top + 4, right + 3, top + 22)), (9, 9, 0, 0))
        frame.canvas.fill(bar, "#2F4468", 0.95, bottom="#1D2A40")
        frame.label(name, (left + right) / 2 - 12, top + 9, "centre", 9, TEXT, spacing=0.16)
        heads = ((11, "TECHNOLOGY", "left"), (203, "LV", "centre"), (222, "%", "left"), (259, "TURNS", "left"))
        for x, text, align in heads:
            frame.label(text, left + x, first_row - 13, align, 6, CAPTION, spacing=0.08)
        frame.line([(left + 4, first_row - 5), (right - 28, first_row - 5)], BORDER, 2)


def housing(c):
    """Its edge: beside it wide displays show the map's grid."""
    for x, y, right, down in ((0, 0, 1, 1), (c.width, 0, -1, 1), (c.width, c.height, -1, -1), (0, c.height, 1, -1)):
        c.clear([(x, y), (x + 29 * right, y), (x, y + 29 * down)])
    c.line(cut_corners(3, 3, c.width - 3, c.height - 3, 26), "#4E6C9B", 5, closed=True)
    for step in range(111):  # a scale
        c.line([(2016 - (12 if step % 5 else 24), 60 + 12 * step), (2016, 60 + 12 * step)], "#4E6C9B", 2, 0.7)


def field_lamp(picture, x, y, colour):
    lamp = Canvas(48, 48)
    lamp.spot(24, 24, 23, colour, 0.7)
    lamp.dot(24, 24, 5.5, colour)
    lamp.dot(23, 22.5, 2.5, look.WHITE, 0.8)
    place = picture[y - 24 : y + 24, x - 24 : x + 24]
    place[:] = finish.over(place, lamp.pixels() / numpy.float32(255))


def technology(out):
    """An instrument of a laboratory. All of it is green but the fields' lamps and the models on the bench."""
    c, bench = Canvas(2048, 1536), (336, 699, 742, 759)
    frame = Frame(c)
    frame.ground()
    shares(frame)
    lists(frame, out.draft)
    frame.hole(bench, 8)
    housing(c)
    picture = look.in_green(c.pixels()) / numpy.float32(255)
    for row, (name, (left, top, *_), _) in enumerate(FIELDS):
        for x, y in ((422, 204 + 86 * row), (2 * left + 20, 2 * top + 26)):
            field_lamp(picture, x, y, prototypes.FIELDS[name.lower()])
    left, top, right, bottom = map(round, frame.box(bench))
    place = picture[top:bottom, left:right]
    place[:] = finish.over(prototypes.bench(right - left, bottom - top, out.draft), place)
    out.save("lang/en/screens/tech-screen.tga", picture)


# --- Ship design

SPECIAL_SLOTS = ((215, 216, 320, 257), (215, 177, 320, 215), (321, 177, 417, 215), (418, 177, 513, 215), (514, 177, 610, 215),
                 (611, 177, 706, 215), (707, 177, 812, 215), (707, 216, 812, 257))
CORE_SLOTS = ((215, 533, 320, 574), (215, 575, 320, 614), (321, 575, 417, 614), (418, 575, 513, 614), (514, 575, 610, 614),
              (611, 575, 706, 614), (707, 575, 812, 614), (707, 533, 812, 574))
WEAPON_SLOTS = ((368, 222, 473, 265), (554, 222, 659, 265), (672, 335, 777, 379), (672, 399, 777, 443), (250, 335, 355, 379),
                (250, 399, 355, 443), (368, 520, 473, 563), (554, 520, 659, 563))
ARCS = ((371, 274), (656, 274), (684, 323), (684, 451), (343, 323), (343, 451), (371, 508), (656, 508))


def ship_design(out):
    c = Canvas(2048, 1536)
    frame = Frame(c)
    frame.ground()
    frame.panel((210, 172, 816, 618), cut=20, alpha=0.5)
    for slots, edge in ((SPECIAL_SLOTS, "#B59D4B"), (CORE_SLOTS, "#FF7C74")):
        for box in slots:
            frame.well((box[0] + 1, box[1] + 1, box[2] - 1, box[3] - 1), 0.92, 8)
            left, top, right, _ = frame.box(box)
            c.line([(left + 12, top + 4), (left + 44, top + 4)], edge, 3)
    middle = (512, 391)
    for box, arc in zip(WEAPON_SLOTS, ARCS):
        away = math.dist(arc, middle)
        toward = [(arc[i] + (middle[i] - arc[i]) * 40 / away) for i in (0, 1)]
        near = (min(max(arc[0], box[0]), box[2]), min(max(arc[1], box[1]), box[3]))
        frame.line([near, arc, toward], "#7BC4EF", 2, 0.75)
        frame.well((box[0] + 1, box[1] + 1, box[2] - 1, box[3] - 1), 0.92, 8)
        left, top, _, _ = frame.box(box)
        c.line([(left + 12, top + 4), (left + 44, top + 4)], "#7BC4EF", 3)
    frame.hole((394, 274, 629, 509), 40, 8)
    frame.panel((16, 190, 208, 600), "WEAPONS", 14, strip=26)
    frame.panel((12, 44, 212, 162), cut=14)
    frame.well((18, 54, 208, 84), 0.9, 8)
    frame.panel((797, 8, 1016, 156), cut=14)
    for left, right in ((56, 250), (256, 500), (506, 724), (730, 1010)):
        frame.panel((left, 622, right, 680), cut=10)
    c.line([(0, 1372), (2048, 1372)], "#4E6C9B", 3)
    c.clear_box(*frame.box((214, 40, 794, 172)))
    c.clear_box(*frame.box((381, 0, 643, 40)))
    out.save("lang/en/screens/shipDesign.tga", c.pixels())


def option_panel(c, offset, list_box, switch_box, heading):
    """A list of components and the switch to the other list. Boxes in texels of the sheet."""
    def own(box):
        return box[0] - offset, box[1], box[2] - offset, box[3]

    c.panel(4, 4, c.width - 4, c.height - 4, 18)
    left, top, right, bottom = own(list_box)
    c.well(left - 6, top - 6, right + 6, bottom + 6, 10, 0.7)
    c.text(heading, (left + right) / 2, top - 44, 20, TEXT, "centre", spacing=0.12, width=right - left)
    left, top, right, bottom = own(switch_box)
    c.button(left + 8, top + 8, right - 8, bottom - 8, "normal", (22, 8, 22, 8), 3.5)


def design_buttons(out):
    sheet = Sheet("shipDesign_buttons")
    with sheet.cell("SpecialsPanel") as c:
        option_panel(c, 0, (34, 116, 384, 724), (14, 782, 374, 902), "SPECIAL SYSTEMS")
        switch_words(c, 50, 812, 300, "CORE SYSTEMS", "normal")
    with sheet.cell("CorePanel") as c:
        option_panel(c, 414, (450, 256, 800, 864), (428, 18, 788, 146), "CORE SYSTEMS")
        switch_words(c, 449 - 414, 52, 340, "SPECIAL SYSTEMS", "normal")
    for cell, words in (("CoreSwitchLit", "CORE SYSTEMS"), ("SpecialsSwitchLit", "SPECIAL SYSTEMS")):
        with sheet.cell(cell) as c:
            switch_words(c, 0, 0, c.width, words, "hovered")
    with sheet.cell("ArcAll") as c:
        c.ring(20, 20, 15, "#7BC4EF", 4)
        c.dot(20, 20, 5.5, "#7BC4EF")
    with sheet.cell("ArcForward") as c:
        sector = [(12, 20)] + [(12 + 24 * math.cos(math.radians(a)), 20 + 19 * math.sin(math.radians(a))) for a in range(-60, 61, 5)]
        c.fill(sector, "#7BC4EF", 0.45)
        c.line(sector, "#7BC4EF", 3, closed=True)
    for cell, names in (("ShipGrid", ("SCOUT", "TRANSPORT", "CRUISER", "MOTHERSHIP")), ("StationGrid", ("STATION",))):
        with sheet.cell(cell) as c:
            c.panel(3, 3, min(c.width - 3, 1160), c.height - 3, 18)  # the component's panel begins there
            for column, name in enumerate(names):
                left = 34 + 282 * column
                right = min(left + 260, c.width - 30)
                c.text(name, (left + right) / 2, 38, 18, TEXT, "centre", spacing=0.14)
                rows = 4 if len(names) > 1 else 1  # the names stand 36 apart, in a blue that reads best on black
                shape = cut_corners(left, 84, right, 88 + 36 * rows, 7)
                c.fill(shape, "#04070C")
                for row in range(1, rows):
                    c.line([(left, 86 + 36 * row), (right, 86 + 36 * row)], "#1D2A40", 2)
                c.line(shape, BORDER, 2, closed=True)
    for cell, sign, other in (("ShipsToggle", "ship", "SHIPS"), ("StationsToggle", "station", "STATIONS")):
        for state, c in sheet.looks(cell):
            c.button(14, 8, 244, 80, state, (4, 4, 18, 18), 3)
            c.sign(sign, 26, 20 + drop(state), 46, ink(state), glow=look.glow(state))
            c.text(other, 84, 34 + drop(state), 19, ink(state), spacing=0.1, width=148, glow=look.glow(state))
    out.save("lang/en/" + sheet.table.file, sheet.pixels())


def switch_words(c, x, y, width, words, state):
    """The dim and the lit words lie exactly over one another."""
    c.text(words, x + width / 2, y + 14, 22, ink(state), "centre", spacing=0.1, width=width - 56, glow=look.glow(state))


# --- Diplomacy and relations

def pane(c, box, behind, cut=16):
    """Dark glass that floats before a room, of which it shows a blurred glimpse (a picture as large as the canvas)."""
    left, top, right, bottom = box
    shape = cut_corners(*box, cut)
    for step in range(8):  # its shadow
        c.line(shape, look.BLACK, 4 + 5 * step, 0.12, closed=True)
    c.pen.save()
    c.outline(shape)
    c.pen.clip()
    c.picture(behind, 0, 0)
    c.fading_line(left, top + 3, right, top + 3, look.WHITE, 3, 0.35, 0.25)
    c.pen.restore()
    c.line(shape, "#4E6C9B", 2.5, 0.9, closed=True)
    c.corner_bars(*box, (cut,) * 4, 3)


# How much of the room is seen behind letters. The answer under the pointer is red, and the places on the map are dark red.
GLASS = (
    ((0, 0, 712, 690), 0.045),
    ((262, 440, 712, 700), 0.01),
    ((712, 200, 850, 330), 0.05),
    ((880, 200, 1030, 720), 0.01),
)


def through_glass(room, frame):
    """What the panes, which are of a dark blue, let through."""
    most = numpy.full((*room.shape[:2], 1), 0.25, numpy.float32)
    for box, bright in GLASS:
        left, top, right, bottom = (max(0, round(edge)) for edge in frame.box(box))
        most[top:bottom, left:right] = bright
    most = numpy.exp(finish.blurred(numpy.log(most), 26))
    light = finish.blurred(room, 2) ** 2.2 * most * (2.6, 2.6, 3.6)
    light *= most / (finish.strongest(light) + most)
    return noise.opaque((light + (0.0016, 0.0032, 0.0100)) ** (1 / 2.2))


def fading_out(picture, left, right):
    """Gives it an alpha that falls to 0 toward both sides, over so many texels."""
    x = numpy.arange(picture.shape[1], dtype=numpy.float32) + 0.5
    alpha = noise.ramp(x, 0, left) * noise.ramp(picture.shape[1] - x, 0, right)
    return numpy.dstack([picture, numpy.broadcast_to(alpha, picture.shape[:2])])


def diplomacy(out):
    sheet = Sheet("diplomacy")
    with sheet.cell("DiplomacyGround") as c:
        frame = Frame(c, 1 / 0.71, (-65, -13))
        middle, horizon = frame.at(432, 560)
        galaxy, eye = (0.7725, 0.536, 1, 24), (0, 2.4, -7)
        room = hall.view(hall.chamber(), galaxy, eye, 1150, c.width, c.height, middle, horizon, out.draft)
        c.picture(fading_out(room, 110, 80), 0, 0)  # beside it wide displays show the map's grid
        glimpse = through_glass(room, frame)
        for box in ((14, 8, 222, 416), (14, 422, 256, 760), (228, 318, 706, 416), (262, 422, 706, 760),
                    (712, 204, 1019, 760)):
            pane(c, frame.box(box), glimpse)
        for top, right in ((40, 208), (240, 208), (440, 242)):  # the screen writes the headings
            frame.line([(36, top + 14), (right, top + 14)], BORDER, 2)
        frame.hole((642, 46, 662, 143), 8, 7)  # the lamp shines from behind
        for window, cut in (((717, 14, 986, 193), 8), ((233, 14, 631, 312), 2)):
            frame.hole(window, cut, 7)
            c.box(*frame.box(window, 1), "#05080E", 0.94)
    with sheet.cell("SmallMapFrame") as c:
        outer = cut_corners(3, 3, c.width - 3, c.height - 3, 8)
        c.fill(outer, "#26344B")
        c.line(outer, "#4E6C9B", 2.5, closed=True)
        c.line([(4, 44), (4, 11), (11, 4), (70, 4)], CAPTION, 3)
        c.line([(c.width - 4, c.height - 44), (c.width - 4, c.height - 11), (c.width - 11, c.height - 4),
                (c.width - 70, c.height - 4)], CAPTION, 3)
        c.clear_box(10, 10, 280, 190)
    with sheet.cell("InfluenceBulb") as c:
        for width, alpha in ((34, 0.18), (28, 0.3)):
            c.fill(cut_corners(20 - width / 2, 65 - width / 2 - 42, 20 + width / 2, 65 + width / 2 + 42, width * 0.36), "#FFFFFF", alpha)
        c.fill(cut_corners(9, 12, 31, 118, 8), "#FFFFFF", bottom="#C8C8C8")
        c.fill(cut_corners(12, 16, 18, 114, 3), "#FFFFFF", 0.8)
    with sheet.cell("TopBar") as c:
        shape = [(6, 0), (c.width - 6, 0), (c.width - 50, 84), (50, 84)]
        c.fill(shape, "#121926", 0.95, bottom="#24324A")
        c.scan_lines(shape)
        c.line([(6, -2), (51, 84), (c.width - 51, 84), (c.width - 6, -2)], "#4E6C9B", 3.5)
        c.line([(22, -2), (60, 74), (c.width - 60, 74), (c.width - 22, -2)], BORDER, 1.5, 0.5)
        c.line([(c.width / 2 - 110, 84), (c.width / 2 + 110, 84)], CAPTION, 4)
    with sheet.cell("CommandPoints") as c:
        star = []
        for corner in range(10):
            angle, reach = math.radians(36 * corner - 90), (42, 17)[corner % 2]
            star.append((67.5 + reach * math.cos(angle), 48 + reach * math.sin(angle)))
        c.fill(star, "#FFE28A", bottom="#D9A02C")
        for y, colour in ((84, look.GOLD), (102, look.AMBER)):
            c.fill([(67.5, y), (112, y + 18), (112, y + 28), (67.5, y + 10), (23, y + 28), (23, y + 18)], colour)
    out.save(sheet.table.file, sheet.pixels())


def relations(out):
    sheet = Sheet("win_four_components")
    with sheet.cell("RelationsGround") as c:
        galaxy, eye = (0.73, 0.22, 0.73, 10), (0, 10, -21.9)
        room = hall.view(hall.galleries(), galaxy, eye, 2000, c.width, c.height, c.width / 2, 0, out.draft)
        c.picture(noise.opaque(room), 0, 0)
        c.line(cut_corners(6, 6, c.width - 6, c.height - 6, 30), "#4E6C9B", 5, closed=True)
        c.corner_bars(6, 6, c.width - 6, c.height - 6, (30,) * 4, 5)
    with sheet.cell("DarkPedestal") as c:
        pedestal(c, False)
    with sheet.cell("BasePlate") as c:
        shape = cut_corners(4, 8, c.width - 4, c.height - 6, 14)
        c.fill(shape, "#2A3B57", bottom="#121925")
        c.line(shape, "#4E6C9B", 2.5, closed=True)
        c.line([(50, 9), (100, 9)], CAPTION, 3)
    out.save(sheet.table.file, sheet.pixels())


# --- Council

def abstain_button(out):
    c = Canvas(1071, 120)
    for x, state in ((0, "normal"), (400, "hovered"), (800, "pressed")):
        c.button(x + 4, 6, x + 267, 114, state, (26, 10, 26, 10), 4)
    out.save("screens/council/abstainButton.tga", c.pixels())


def progress_bar(out):
    """Twenty frames, from 5 to 100 percent."""
    c = Canvas(1000, 360)
    for step in range(20):
        x, y = step % 10 * 100, step // 10 * 180
        c.well(x + 30, y + 6, x + 70, y + 174, 9, 0.95)
        for block in range(20):
            top = y + 163 - 7.7 * block
            lit = block <= step
            colour = "#" + "".join(f"{round(a + (b - a) * block / 19):02X}" for a, b in zip((0x3F, 0x7F, 0xD8), (0xD6, 0xE8, 0xFF)))
            c.box(x + 37, top - 1, x + 63, top + 4.5, colour if lit else "#1D2839")
    out.save("screens/council/progressBar.tga", c.pixels())


job(planet_view, cost=3)
job(technology, cost=3)
job(ship_design, cost=3)
job(design_buttons, cost=2)
job(diplomacy, cost=6)
job(relations, cost=7)
job(abstain_button, cost=0.3)
job(progress_bar, cost=0.5)
