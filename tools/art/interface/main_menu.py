"""The main menu: its words, plates, panel and the game's logo, for English."""

import math

import look
from look import BORDER, CAPTION, Sheet, glow, ink
from registry import job, random

# cell: the word, and where the menu puts the cell on the plate, at WORD_SCALE of its size
ENTRIES = {"MenuNewGame": ("NEW GAME", 45), "MenuContinue": ("CONTINUE", 50), "MenuLoadGame": ("LOAD GAME", 42),
           "MenuOptions": ("OPTIONS", 58), "MenuMods": ("MODS", 75), "MenuExit": ("EXIT", 82)}
WORD_SCALE, PLATE_MIDDLE = 0.65, 143


def entries(sheet):
    for cell, (text, place) in ENTRIES.items():
        for state, c in sheet.looks(cell):
            middle = (PLATE_MIDDLE - place) / WORD_SCALE
            c.text(text, middle, 9, 22, ink(state), "centre", spacing=0.12, width=180, glow=glow(state))
    for state, c in sheet.looks("MenuButton"):
        face = look.FACES[state]
        right = c.width - 4
        shape = [(20, 6), (right, 6), (right, 84), (36, 84), (4, 52), (4, 22)]
        c.fill(shape, face["top"], bottom=face["bottom"])
        c.scan_lines(shape)
        if face["glow"]:
            c.inner_glow(shape, CAPTION, 0.5, 24)
        c.line([(20, 8), (right - 2, 8), (right - 2, 82), (36, 82), (6, 52), (6, 22), (20, 8)], face["border"], 3.5)
        c.line([(6, 44), (6, 22), (20, 8), (70, 8)], face["light"], 3.5)


def star_chart(c):
    """Range rings, stars and the lanes between neighbours: a chart that may be cut off at any width."""
    chance = random("MenuPanel")
    c.pen.save()
    c.outline(look.cut_corners(22, 22, c.width + 20, c.height - 22, 15))
    c.pen.clip()
    x, y = 170, c.height / 2
    c.spot(x, y, 260, "#4C86E8", 0.3)
    for radius in range(55, 560, 55):
        c.ring(x, y, radius, CAPTION, 1.2, 0.16)
    for angle in map(math.radians, range(0, 360, 30)):
        c.line([(x + reach * math.cos(angle), y + reach * math.sin(angle)) for reach in (55, 600)], CAPTION, 1, 0.09)
    stars = [(left + chance.uniform(0, 58), top + chance.uniform(0, 58))
             for left in range(34, c.width, 78) for top in range(36, c.height - 70, 74)]
    for star in stars:
        for other in sorted(stars, key=lambda other: math.dist(star, other))[1:3]:
            c.line([star, other], CAPTION, 1.2, 0.22)
    for star in stars:
        colour, size = chance.choice(("#EAF2FF", CAPTION, "#FFE2A8")), chance.uniform(1.4, 3)
        c.spot(*star, size * 6, colour, 0.5)
        c.dot(*star, size, colour, 0.9)
    c.pen.restore()


def panel(sheet):
    with sheet.cell("MenuPanel") as c:  # shown up to any width, so its right side is open
        shape = [(30, 6), (c.width, 6), (c.width, c.height - 6), (30, c.height - 6), (6, c.height - 30), (6, 30)]
        c.fill(shape, "#1D2738", 0.72, bottom="#131A26")
        c.scan_lines(shape)
        star_chart(c)
        c.line([(c.width + 4, 8), (30, 8), (8, 30), (8, c.height - 30), (30, c.height - 8), (c.width + 4, c.height - 8)], BORDER, 4)
        c.line([(c.width + 4, 19), (35, 19), (19, 35), (19, c.height - 35), (35, c.height - 19), (c.width + 4, c.height - 19)],
               BORDER, 1.5, 0.45)
        c.line([(8, 92), (8, 30), (30, 8), (92, 8)], CAPTION, 4)
        c.line([(8, c.height - 92), (8, c.height - 30), (30, c.height - 8), (92, c.height - 8)], CAPTION, 4)
    with sheet.cell("MenuConnector") as c:  # cut to any length
        c.box(0, 5, c.width, 24, "#26344B", 1, "#131A26")
        c.box(0, 4, c.width, 7, "#4E6C9B")
        c.box(0, 22, c.width, 25, BORDER)
        c.box(0, 12.5, c.width, 16, CAPTION, 0.8)
    with sheet.cell("MenuMarker") as c:
        c.spot(46, 38, 34, CAPTION, 0.8)
        arrow = [(78, 16), (46, 16), (20, 38), (46, 60), (78, 60), (60, 38)]
        c.fill(arrow, "#FFFFFF", bottom="#8FB8FF")
        c.clear_box(0, 0, 12, 80)
        c.clear_box(84, 64, 100, 80)


def emblem(c, x, y, radius):
    """A four-pointed star in a broken ring."""
    c.spot(x, y, radius * 1.25, "#4C86E8", 0.55)
    for start, end in ((-62, 28), (42, 118), (132, 208), (222, 284)):
        c.ring(x, y, radius * 0.84, "#C4DBFF", radius * 0.13, start=start, end=end)
        c.ring(x, y, radius * 0.70, "#5B8AD6", radius * 0.03, start=start + 6, end=end - 4)
    points = []
    for corner in range(8):
        angle, reach = math.radians(45 * corner - 90), radius * (0.98, 0.16)[corner % 2]
        points.append((x + reach * math.cos(angle), y + reach * math.sin(angle)))
    c.fill(points, "#FFFFFF", bottom="#9CC2FF")
    for corner in range(0, 8, 2):  # one side of each point in shadow makes it solid
        c.fill([(x, y), points[corner], points[(corner + 1) % 8]], "#3F69B0", 0.55)


def logo(sheet):
    with sheet.cell("Logo") as c:
        middle = c.width / 2
        emblem(c, middle, 70, 60)
        for side in (-1, 1):
            c.fading_line(middle + side * 78, 70, middle + side * 320, 70, CAPTION, 3, 0.9, 0)
            c.fading_line(middle + side * 92, 78, middle + side * 250, 78, BORDER, 2, 0.9, 0)
        # On tall displays the first button reaches up to row 224.
        c.text("QUORVEX", middle, 146, 62, "#EAF2FF", "centre", "Jura-Bold", 0.42, 660, glow="#4C86E8", reach=12)


def main_menu(out):
    sheet = Sheet("menu_buttons2")
    for part in (entries, panel, logo):
        part(sheet)
    out.save("lang/en/" + sheet.table.file, sheet.pixels())


job(main_menu, cost=2)
