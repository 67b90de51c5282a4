"""The signs of the interface: one colour, lines 5 wide on a field of 64, readable at 16 pixels.

Each is a list of steps: "line" x y ..., "shape" x y ... (a closed line), "solid" x y ..., "ring" x y r, "dot" x y r,
"arc" x y r from to (degrees, clockwise from the right), "ovalarc" x y rx ry tilt from to, "bow" x y ... (a
smooth line through points; a point that stands twice is a corner), "blob" the same, closed and filled. "cut" before a filled step takes away instead of
painting; "wide" n sets the width of lines.
"""

import math

import cairo

SHIP = "solid 32 6 40 24 40 42 54 54 40 52 32 58 24 52 10 54 24 42 24 24"

SIGNS = {
    "eye": "blob 3 32 3 32 17 17 32 12 47 17 61 32 61 32 47 47 32 52 17 47; cut dot 32 32 13; dot 32 32 7.5",
    "survey": "ring 32 42 17; ovalarc 32 42 17 6 0 0 180; cut blob 2 20 32 0 62 20 32 40; blob 5 20 5 20 18 9 32 5 46 9 59 20 59 20 46 31 32 35 18 31;"
              "cut dot 32 20 9.5; dot 32 20 5.5",
    "cog": "cog 32 32 26 18 8; cut dot 32 32 9",
    "events": "shape 12 6 40 6 52 18 52 58 12 58; line 39 6 39 19 52 19; solid 28 20 35 20 34 41 29 41; dot 31.5 49 4",
    "bars": "solid 8 34 20 34 20 56 8 56; solid 26 20 38 20 38 56 26 56; solid 44 8 56 8 56 56 44 56",
    "locked": "solid 12 28 52 28 52 58 12 58; arc 32 26 12 180 360; line 20 25 20 30; line 44 25 44 30; cut dot 32 43 5",
    "unlocked": "solid 12 28 52 28 52 58 12 58; arc 20 20 12 180 360; line 32 19 32 30; line 8 19 8 24; cut dot 32 43 5",
    "lens": "ring 27 27 20; wide 8; line 42 42 57 57; wide 4.5; bow 20 22 23 16 31 17 33 23 28 28 27 33; dot 27 38.5 2.8",
    "crystal": "shape 32 4 50 22 40 58 24 58 14 22; line 14 22 50 22; line 32 8 25 22 32 52; line 32 8 39 22 32 52",
    "leaf": "blob 9 55 9 55 6 34 20 15 58 6 58 6 54 40 36 54 9 55; cut line 8 58 42 22; cut line 25 40 23 24; cut line 24 40 42 41;"
            "line 4 60 14 50",
    "urn": "solid 20 5 44 5 44 11 20 11; blob 25 14 25 14 24 22 12 32 14 46 25 57 25 57 39 57 39 57 50 46 52 32 40 22 39 14 39 14;"
           "cut line 8 34 56 34; cut line 10 43 54 43; solid 22 57 42 57 42 61 22 61",
    "ruins": "arc 32 66 30 205 335; solid 12 20 20 16 20 44 12 46; solid 28 8 36 13 36 40 28 40; solid 44 26 52 22 52 46 44 44;"
             "line 8 50 56 50",
    "star in ring": "ring 32 32 26; solid 32 11 37 27 53 32 37 37 32 53 27 37 11 32 27 27",
    "minus": "solid 10 26 54 26 54 38 10 38",
    "plus": "solid 26 10 38 10 38 26 54 26 54 38 38 38 38 54 26 54 26 38 10 38 10 26 26 26",
    "cross": "wide 8; line 14 14 50 50; line 50 14 14 50",
    "book": "blob 32 16 32 16 18 9 4 12 4 12 4 50 4 50 18 48 32 56 32 56 46 48 60 50 60 50 60 12 60 12 46 9;"
            "cut line 32 12 32 58; wide 3.5; cut bow 10 21 18 20 26 24; cut bow 10 30 18 29 26 33; cut bow 10 39 18 38 26 42;"
            "cut bow 54 21 46 20 38 24; cut bow 54 30 46 29 38 33; cut bow 54 39 46 38 38 42",
    "ringed planet": "dot 32 32 17; cut wide 9; cut ovalarc 32 32 30 9 -24 -12 192; wide 5; ovalarc 32 32 30 9 -24 -28 208",
    "ships": "solid 32 4 41 28 32 23 23 28; solid 15 28 24 52 15 47 6 52; solid 49 28 58 52 49 47 40 52",
    "colonies": "half 26 50 21; solid 3 50 49 50 49 57 3 57; cut solid 22 40 30 40 30 50 22 50; line 47 52 47 6;"
                "solid 47 6 62 12 47 19",
    "next colony": "half 23 50 20; solid 1 50 45 50 45 57 1 57; cut solid 19 40 27 40 27 50 19 50; solid 44 12 62 25 44 38;"
                   "solid 30 21 46 21 46 29 30 29",
    "idle ships": "solid 22 4 32 30 32 42 40 54 22 48 4 54 12 42 12 30; cut dot 46 42 17; ring 46 42 13; wide 4; line 46 34 46 43 52 43",
    "turn back": "wide 7; arc 34 30 17 -90 90; line 34 47 12 47; line 20 13 35 13; solid 22 1 22 25 5 13",
    "map": "shape 6 14 23 7 41 14 58 7 58 50 41 57 23 50 6 57; line 23 8 23 50; line 41 14 41 56; wide 4; line 12 40 19 32;"
           "line 28 30 35 37; dot 49 24 3.5",
    "locate": "ring 32 32 17; ovalarc 32 32 7 17 0 0 360; line 15 32 49 32; wide 6; line 32 3 32 14; line 32 50 32 61;"
              "line 3 32 14 32; line 50 32 61 32",
    "scrap": "solid 28 4 35 16 28 28 36 38 28 52 10 56 21 40 21 22; solid 40 12 46 26 45 40 56 56 38 54 44 40 37 28 43 18",
    "flag": "wide 6; line 14 4 14 60; solid 17 7 54 7 46 19 54 31 17 31",
    "up": "solid 32 8 56 34 40 34 40 56 24 56 24 34 8 34",
    "down": "solid 32 56 56 30 40 30 40 8 24 8 24 30 8 30",
    "right": "solid 56 32 30 8 30 24 8 24 8 40 30 40 30 56",
    "long list": "wide 6; line 6 13 58 13; line 6 26 58 26; line 6 39 58 39; line 6 52 58 52",
    "short list": "wide 8; line 14 23 50 23; line 14 41 50 41",
    "ring": "ring 32 32 26",
    "diamond": "solid 32 6 58 32 32 58 6 32",
    "triangle right": "solid 14 8 52 32 14 56",
    "two triangles": "solid 8 10 32 32 8 54; solid 33 10 57 32 33 54",
    "skip": "solid 4 10 26 32 4 54; solid 27 10 49 32 27 54; solid 51 10 59 10 59 54 51 54",
    "triangle up": "solid 32 12 58 50 6 50",
    "triangle down": "solid 32 52 58 14 6 14",
    "radar": "arc 12 52 42 270 360; arc 12 52 27 270 360; dot 12 52 6; wide 4; line 12 52 43 21; dot 46 18 5",
    "hourglass": "line 12 6 52 6; line 12 58 52 58; shape 17 6 47 6 47 16 36 32 47 48 47 58 17 58 17 48 28 32 17 16;"
                 "solid 32 40 43 54 21 54; solid 24 17 40 17 32 28",
    "speech": "shape 6 8 58 8 58 42 34 42 20 56 20 42 6 42; dot 20 25 4; dot 32 25 4; dot 44 25 4",
    "crosshair": "ring 32 32 19; wide 6; line 32 4 32 22; line 32 42 32 60; line 4 32 22 32; line 42 32 60 32; dot 32 32 3.5",
    "hook": "ring 38 11 7; wide 7; line 38 18 38 38; arc 25 38 13 0 180; solid 4 42 12 24 22 42",
    "modifiers": "shape 32 5 56 19 56 45 32 59 8 45 8 19; wide 5; line 14 52 50 12; wide 6; line 17 24 31 24; line 24 17 24 31;"
                 "line 35 43 48 43",
    "warning": "shape 32 7 59 55 5 55; solid 28 22 36 22 34.5 40 29.5 40; dot 32 47 3.8",
    "weapons": "wide 6; line 8 56 50 14; line 56 56 14 14; solid 58 6 53 20 44 11; solid 6 6 20 11 11 20",
    "details": "shape 8 6 56 6 56 58 8 58; wide 4.5; line 17 19 47 19; line 17 32 47 32; line 17 45 36 45",
    "hand": "solid 26 4 35 4 35 26 56 32 52 58 24 58 8 38 14 32 26 40",
    "spacestation": "ring 32 32 15; dot 32 32 6; solid 28 2 36 2 36 17 28 17; solid 28 47 36 47 36 62 28 62;"
                    "solid 2 28 17 28 17 36 2 36; solid 47 28 62 28 62 36 47 36",
    "shipyard": "line 8 6 8 58; line 56 6 56 58; line 8 12 56 12; line 32 12 32 20; solid 32 19 41 38 41 50 32 55 23 50 23 38;"
                "line 8 56 18 56; line 46 56 56 56",
    "stargate": "wide 7; ring 32 32 23; wide 4; arc 32 32 13 200 330; arc 32 32 13 20 150; dot 32 32 4;"
                "solid 28 1 36 1 36 11 28 11; solid 28 53 36 53 36 63 28 63",
    "queue small": "solid 32 8 40 20 40 32 54 46 54 54 40 48 40 56 24 56 24 48 10 54 10 46 24 32 24 20",
    "queue medium": "solid 32 2 41 12 41 60 23 60 23 12; solid 4 16 19 16 19 36 4 36; solid 45 16 60 16 60 36 45 36;"
                    "solid 4 41 19 41 19 61 4 61; solid 45 41 60 41 60 61 45 61; solid 18 23 46 23 46 28 18 28;"
                    "solid 18 49 46 49 46 54 18 54",
    "queue large": "solid 32 0 40 12 42 26 52 36 52 22 60 22 60 42 64 50 64 56 43 52 43 62 21 62 21 52 0 56 0 50 4 42 4 22 12 22 12 36"
                   " 22 26 24 12",
    "queue huge": "solid 32 0 42 7 60 9 64 14 64 23 43 23 43 33 64 38 64 57 54 57 54 64 42 64 42 57 37 57 37 64 27 64 27 57"
                  " 22 57 22 64 10 64 10 57 0 57 0 38 21 33 21 23 0 23 0 14 4 9 22 7",
    "trade": "wide 6; line 8 22 46 22; solid 43 10 60 22 43 34; line 56 44 18 44; solid 21 32 4 44 21 56",
    "farming": "line 32 62 32 14; blob 32 20 32 20 25 12 32 2 32 2 39 12;"
               "blob 30 36 30 36 17 34 13 20 13 20 27 23; blob 34 36 34 36 47 34 51 20 51 20 37 23;"
               "blob 30 54 30 54 17 52 13 38 13 38 27 41; blob 34 54 34 54 47 52 51 38 51 38 37 41",
    "research": "line 22 6 42 6; line 26 6 26 24 9 54 14 58 50 58 55 54 38 24 38 6; solid 20 42 44 42 51 55 13 55",
    "industry": "solid 5 58 5 30 22 40 22 30 39 40 39 6 49 6 52 30 59 30 59 58; cut solid 13 46 21 46 21 52 13 52;"
                "cut solid 28 46 36 46 36 52 28 52; cut solid 43 46 51 46 51 52 43 52",
    "government": "solid 32 4 60 20 60 25 4 25 4 20; solid 10 29 17 29 17 48 10 48; solid 28 29 36 29 36 48 28 48;"
                  "solid 47 29 54 29 54 48 47 48; solid 4 52 60 52 60 59 4 59",
    "entertainment": "blob 6 10 6 10 32 5 58 10 58 10 58 38 32 61 6 38;"
                    "cut blob 13 25 20 20 28 26 20 28; cut blob 36 26 44 20 51 25 44 28;"
                    "cut blob 17 38 17 38 32 44 47 38 47 38 32 54",
    "missile defence": "blob 32 2 32 2 42 14 42 46 42 46 22 46 22 46 22 14; solid 20 32 20 50 8 56; solid 44 32 44 50 56 56;"
                       "solid 25 49 39 49 32 62; cut dot 32 19 4.5",
    "beam defence": "half 28 52 17; solid 5 52 51 52 51 59 5 59; wide 7; line 32 36 50 18; wide 4; line 53 4 53 11; line 53 25 60 32; line 60 15 62 15; line 44 7 46 9",
    "barracks": "solid 32 3 59 19 59 31 32 15 5 31 5 19; solid 32 23 59 39 59 51 32 35 5 51 5 39; ",
    "people": "dot 32 17 10; blob 13 58 13 58 16 36 32 30 48 36 51 58 51 58; dot 11 25 7; dot 53 25 7;"
              "blob 1 54 1 54 4 37 10 35 10 35 9 54 9 54; blob 63 54 63 54 60 37 54 35 54 35 55 54 55 54",
    "ship": SHIP,
    "station": "ring 32 32 14; dot 32 32 6; line 32 4 32 18; line 32 46 32 60; line 4 32 18 32; line 46 32 60 32;"
               "solid 24 2 40 2 40 8 24 8; solid 24 56 40 56 40 62 24 62; solid 2 24 8 24 8 40 2 40; solid 56 24 62 24 62 40 56 40",
    "aerial": "blob 8 12 8 12 10 42 24 54 52 54 52 54; line 30 33 47 16; dot 50 13 5.5; line 20 50 14 61; line 36 52 44 61",
    "armour": "shape 32 5 55 13 53 38 32 59 11 38 9 13; line 32 14 32 48; line 18 28 46 28",
    "engine": "solid 10 8 32 8 32 14 42 20 42 44 32 50 32 56 10 56; line 48 24 60 24; line 48 32 62 32; line 48 40 60 40;"
              "cut solid 17 18 26 18 26 46 17 46",
    "power": "solid 38 2 12 36 28 36 24 62 52 26 35 26",
    "lungs": "line 32 4 32 24; blob 28 20 28 20 13 22 5 42 8 59 8 59 20 56 28 50 28 50;"
             "blob 36 20 36 20 51 22 59 42 56 59 56 59 44 56 36 50 36 50",
    "jamming": "bow 3 22 12 10 22 14 32 26 42 38 52 42 61 28; bow 3 40 12 28 22 32 32 44 42 56 52 60 61 46; wide 6; line 12 60 54 4",
    "drone": "cog 32 32 30 22 10; cut blob 9 32 9 32 22 21 42 21 55 32 55 32 42 43 22 43",
    "drone's eye": "dot 32 32 9.5; cut dot 32 32 4",
    "shards": "solid 30 2 40 18 34 44 24 44 20 18; solid 50 14 58 24 44 50 36 46 40 28; solid 8 20 16 16 22 44 16 50 4 34",
    "shards' roots": "solid 14 54 24 47 42 47 52 54 38 62 26 62; cut line 30 8 29 42",
    "pirates": "blob 32 5 32 5 47 11 51 28 46 38 46 38 44 46 44 46 38 43 32 46 26 43 20 46 20 46 18 38 18 38 13 28 17 11;"
               "cut solid 18 24 29 27 27 33 20 32; cut solid 46 24 35 27 37 33 44 32; cut solid 32 33 35 39 29 39",
    "pirates' beams": "wide 6; line 4 40 60 62; line 60 40 4 62",
    "quest": "wide 6.5; bow 40 32 36 25 28 26 23 33 26 42 36 46 47 41 51 28 44 15 31 10 17 16 10 30",
    "quest's star": "solid 10 30 15 44 29 49 15 54 10 63 5 54 1 49 5 44; dot 32 33 4",
    "tyrant": "blob 4 14 4 14 14 4 32 2 50 4 60 14 60 14 57 26 57 26 49 15 49 15 46 28 46 28 38 14 38 14 32 24 32 24 26 14 26 14 18 28 18 28"
              " 15 15 15 15 7 26 7 26; blob 6 44 6 44 15 50 15 50 19 40 19 40 26 52 26 52 32 44 32 44 38 52 38 52 45 40 45 40 49 50 49 50"
              " 58 44 58 44 50 58 32 62 14 58",
    "tyrant's star": "solid 32 26 35 32 42 35 35 38 32 44 29 38 22 35 29 32",
}


def numbers(words):
    return [float(word) for word in words]


def polygon(pen, values):
    pen.new_path()
    for x, y in zip(values[::2], values[1::2]):
        pen.line_to(x, y)


def curves(pen, values, closed):
    """A smooth line through points. A point that stands twice is a corner."""
    points = list(zip(values[::2], values[1::2]))
    last = len(points) - 1
    pen.new_path()
    pen.move_to(*points[0])
    for index in range(last + closed):
        before, here = points[index - 1 if closed or index else 0], points[index]
        there = points[(index + 1) % len(points)]
        after = points[(index + 2) % len(points) if closed else min(index + 2, last)]
        if here != there:
            pen.curve_to(here[0] + (there[0] - before[0]) / 6 * (here != before),
                         here[1] + (there[1] - before[1]) / 6 * (here != before),
                         there[0] - (after[0] - here[0]) / 6 * (after != there),
                         there[1] - (after[1] - here[1]) / 6 * (after != there), *there)


def ellipse(pen, x, y, radius_x, radius_y, tilt=0, start=0, end=360):
    pen.new_path()
    pen.save()
    pen.translate(x, y)
    pen.rotate(math.radians(tilt))
    pen.scale(radius_x, radius_y)
    pen.arc(0, 0, 1, math.radians(start), math.radians(end))
    pen.restore()


def cogwheel(pen, x, y, outer, inner, teeth):
    pen.new_path()
    for tooth in range(teeth):
        middle = 2 * math.pi * tooth / teeth
        for angle, radius in ((-0.30, inner), (-0.19, outer), (0.19, outer), (0.30, inner)):
            angle = middle + angle * 8 / teeth
            pen.line_to(x + radius * math.cos(angle), y + radius * math.sin(angle))
    pen.close_path()


def step(pen, kind, values):
    """Sets the path; answers whether it is filled."""
    if kind in ("line", "shape", "solid"):
        polygon(pen, numbers(values))
        if kind != "line":
            pen.close_path()
        return kind == "solid"
    values = numbers(values)
    if kind in ("bow", "blob"):
        curves(pen, values, kind == "blob")
        return kind == "blob"
    if kind in ("ring", "dot"):
        ellipse(pen, values[0], values[1], values[2], values[2])
    elif kind == "half":
        ellipse(pen, values[0], values[1], values[2], values[2], 0, 180, 360)
    elif kind == "arc":
        ellipse(pen, values[0], values[1], values[2], values[2], 0, values[3], values[4])
    elif kind == "ovalarc":
        ellipse(pen, *values)
    elif kind == "cog":
        cogwheel(pen, *values[:4], int(values[4]))
    else:
        raise ValueError(f"no such step of a sign: {kind}")
    return kind in ("dot", "half", "cog")


def draw(pen, name, colour):
    """Draws the sign on a field of 64 by 64. The pen must be in a group of its own, because parts may be cut out."""
    width = 5
    pen.set_line_join(cairo.LINE_JOIN_MITER)
    pen.set_line_cap(cairo.LINE_CAP_BUTT)
    pen.set_source_rgba(*colour)
    for part in SIGNS[name].split(";"):
        kind, *values = part.split() or [""]
        cut = kind == "cut"
        if cut:
            kind, *values = values
        if kind == "wide":
            width = float(values[0])
        elif kind:
            pen.set_operator(cairo.OPERATOR_CLEAR if cut else cairo.OPERATOR_OVER)
            pen.set_line_width(width)
            pen.fill() if step(pen, kind, values) else pen.stroke()
    pen.set_operator(cairo.OPERATOR_OVER)
