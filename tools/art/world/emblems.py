"""The emblems of the eleven races: two colours, thick shapes, to be told apart at 16 pixels."""

import signs
from look import Canvas
from registry import job

# race: colour, second colour, the sign in the first, the sign in the second that lies over it (see signs)
EMBLEMS = [
    (
        "#E03028",
        "#F2C48A",
        "blob 32 44 32 44 22 30 22 14 32 1 32 1 42 14 42 30; blob 28 48 28 48 12 46 2 34 1 20 1 20 16 24 26 36;"
        "blob 36 48 36 48 52 46 62 34 63 20 63 20 48 24 38 36",
        "blob 32 42 32 42 37 50 47 61 47 61 38 57 32 63 26 57 17 61 17 61 27 50",
    ),
    (
        "#FF9CF4",
        "#FFE9A8",
        "cog 32 32 31 23 8; cut dot 32 32 10; cut wide 5; cut line 38 0 33 10 40 17 35 24",
        "wide 6; line 26 7 47 18; line 27 18 46 7",
    ),
    ("#DDE4EE", "#FFC933", "dot 29 34 29; cut dot 40 26 23", "dot 42 25 18; cut ring 42 25 11"),
    (
        "#F03CF0",
        "#F5DCFF",
        "wide 10; ring 32 36 20",
        "wide 8; line 32 1 32 40; arc 43 40 11 60 180; solid 44 41 62 41 53 57",
    ),
    (
        "#35D64A",
        "#FFFFFF",
        "dot 32 32 21; cut wide 4; cut ovalarc 32 32 9 21 0 0 360; cut line 10 32 54 32",
        "wide 6; ovalarc 32 32 31 11 -28 -18 198; dot 55 14 6.5",
    ),
    (
        "#9CCBE6",
        "#FFFFFF",
        "solid 2 16 11 16 11 62 2 62; solid 15 9 24 9 24 62 15 62; solid 41 9 50 9 50 62 41 62; solid 54 16 63 16 63 62 54 62",
        "solid 28 1 37 1 37 62 28 62",
    ),
    (
        "#9C86FF",
        "#F4F0FF",
        "wide 8; ovalarc 32 21 12 16 0 0 360; ovalarc 20 41 12 17 60 0 360; ovalarc 44 41 12 17 -60 0 360",
        "dot 32 34 7",
    ),
    (
        "#D9812F",
        "#FFE0A6",
        "blob 28 20 28 20 16 18 8 4 8 4 0 20 0 36 8 52 8 52 16 38 28 36 28 36;"
        "blob 36 20 36 20 48 18 56 4 56 4 64 20 64 36 56 52 56 52 48 38 36 36 36 36",
        "solid 28 6 32 0 36 6 36 63 28 63",
    ),
    (
        "#E8B98E",
        "#FFF3DC",
        "wide 9; bow 2 20 14 33 32 38 50 33 62 20",
        "wide 7; line 32 43 32 59; line 18 40 12 54; line 46 40 52 54; dot 32 14 8",
    ),
    (
        "#F0CC2E",
        "#FFF6C8",
        "solid 24 40 12 1 46 34; solid 1 30 20 36 30 50 14 48; solid 36 46 50 30 63 24 54 36 46 50",
        "solid 32 36 48 4 50 34; solid 18 40 50 33 30 61",
    ),
    (
        "#00E5F5",
        "#EAFDFF",
        "dot 32 27 25; cut solid 20 64 25 6 32 -4 39 6 44 64; wide 5; line 1 60 16 60; line 48 60 63 60",
        "solid 25 62 28.5 9 32 2 35.5 9 39 62",
    ),
]

for race, (_, _, below, above) in enumerate(EMBLEMS):
    signs.SIGNS[f"emblem {race}"], signs.SIGNS[f"emblem {race} above"] = below, above


def emblem(out, race):
    colour, second, _, _ = EMBLEMS[race]
    c = Canvas(256, 256)
    # The map shows an emblem some 12 pixels wide, on its race's own colour: the outline has to be nearly one of them.
    for sign in (f"emblem {race}", f"emblem {race} above"):
        c.sign_rim(sign, 18, 18, 220, "#04070C", 16)
    c.sign(f"emblem {race}", 18, 18, 220, colour)
    c.sign(f"emblem {race} above", 18, 18, 220, second, glow="#04070C", reach=5)
    out.save(f"races/Race{race:02}/emblem.dds", c.pixels())


for race in range(len(EMBLEMS)):
    job(emblem, race, cost=0.2)
