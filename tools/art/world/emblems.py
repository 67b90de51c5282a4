"""The emblems of the eleven races: enamel and metal, thick shapes, to be told apart at 16 pixels."""

import numpy

import enamel
import signs
from registry import job


def knot():
    """Three loops that pass over and under each other."""

    def piece(start, end, count):
        t = numpy.linspace(start, end, count)
        x, y = 32 + 9.3 * (numpy.sin(t) + 2 * numpy.sin(2 * t)), 36 + 9.3 * (numpy.cos(t) - 2 * numpy.cos(2 * t))
        return "bow " + " ".join(f"{value:.2f}" for value in numpy.column_stack((x, y)).ravel())

    steps = ["wide 8", piece(0.8, 0.9 + 2 * numpy.pi, 49)]
    for turn in range(3):
        over = 0.272 + turn * 2 * numpy.pi / 3
        steps += ["wide 13", "cut " + piece(over - 0.2, over + 0.2, 5), "wide 8", piece(over - 0.26, over + 0.26, 7)]
    return "; ".join(steps)


# race: colour of the enamel, colour of the metal, the enamelled sign, the sign of metal that lies over it (see signs)
EMBLEMS = [
    (
        "#E03028",
        "#F2C48A",
        "blob 32 46 32 46 21 31 22 14 32 0 32 0 42 14 43 31; blob 28 49 28 49 12 47 2 35 0 19 0 19 16 23 26 36;"
        "blob 36 49 36 49 52 47 62 35 64 19 64 19 48 23 38 36; solid 25 36 39 36 36 49 28 49;"
        "cut wide 2; cut line 32 12 32 34; cut line 7 27 21 41; cut line 57 27 43 41",
        "blob 32 42 32 42 37 50 48 61 48 61 38 57 32 64 26 57 16 61 16 61 27 50",
    ),
    (
        "#FF9CF4",
        "#FFE9A8",
        "cog 32 32 32 24 8; cut dot 32 32 10; cut wide 4.5; cut line 35 25 44 3",
        "wide 7; line 29 13 48 21",
    ),
    ("#DDE4EE", "#FFC933", "dot 29 34 29; cut dot 40 26 23", "dot 42 25 18; cut wide 2.5; cut ring 42 25 10"),
    (
        "#F03CF0",
        "#F2E2F6",
        "wide 9; ring 27 40 19",
        "wide 7; ring 34 6 3.5; line 34 9 34 38; arc 45 38 11 0 180; solid 47 40 62 40 60 19",
    ),
    (
        "#35D64A",
        "#FFFFFF",
        "dot 32 32 22; cut wide 3.5; cut ovalarc 32 32 9 22 0 0 360; cut line 8 32 56 32; cut dot 33 54 4.5",
        "blob 0 46 0 46 20 46 42 35 54 17 54 17 59 21 59 21 46 42 22 54; dot 56 13 7.5",
    ),
    (
        "#9CCBE6",
        "#FFFFFF",
        "solid 1 22 5.5 15 10 22 10 62 1 62; solid 14 15 18.5 8 23 15 23 62 14 62;"
        "solid 41 15 45.5 8 50 15 50 62 41 62; solid 54 22 58.5 15 63 22 63 62 54 62",
        "solid 27 8 32 0 37 8 37 62 27 62",
    ),
    ("#9C86FF", "#F4F0FF", knot(), "dot 32 36 5"),
    (
        "#D9812F",
        "#FFE0A6",
        "blob 29 22 29 22 20 18 13 2 13 2 3 14 0 29 3 44 13 56 13 56 20 40 29 36 29 36;"
        "blob 35 22 35 22 44 18 51 2 51 2 61 14 64 29 61 44 51 56 51 56 44 40 35 36 35 36",
        "solid 28 7 32 0 36 7 36 64 28 64",
    ),
    (
        "#E8B98E",
        "#FFF3DC",
        "blob 0 20 0 20 15 33 32 37 49 33 64 20 64 20 52 42 32 50 12 42",
        "solid 28.5 53 35.5 53 34 64 30 64; solid 12 47 18.5 51 12 62 7 59; solid 52 47 45.5 51 52 62 57 59;"
        "solid 32 2 39 14 32 26 25 14",
    ),
    (
        "#F0CC2E",
        "#FFEFCC",
        "solid 14 46 8 20 0 23 12 7 22 42; solid 46 41 64 14 52 46; solid 16 45 50 45 34 63",
        "solid 19 42 37 0 49 42",
    ),
    (
        "#00E5F5",
        "#EAFDFF",
        "dot 32 27 26; cut solid 19 54 24.5 6 32 -6 39.5 6 45 54; solid 0 55 64 55 58 63 6 63",
        "solid 24 58 28 8 32 1 36 8 40 58",
    ),
]

for race, (_, _, below, above) in enumerate(EMBLEMS):
    signs.SIGNS[f"emblem {race}"], signs.SIGNS[f"emblem {race} above"] = below, above


def emblem(out, race):
    colour, metal, _, _ = EMBLEMS[race]
    picture = enamel.emblem(metal, (f"emblem {race}", colour), (f"emblem {race} above", None))
    out.save(f"races/Race{race:02}/emblem.dds", picture)


for race in range(len(EMBLEMS)):
    job(emblem, race, cost=0.5)
