"""The frame of the race customisation screen, with its printed words."""

from frames import Frame
from look import Canvas
from registry import job

# Title, corners, the left edge of the values, and the caption and top of each value.
PANELS = (
    ("GOVERNMENT", (60, 92, 500, 292), 290, (("NAME", 135), ("TYPE", 174))),
    ("HOME WORLD", (524, 92, 964, 292), 760, (("NAME", 135), ("SIZE", 173), ("RESOURCES", 213), ("POPULATION GROWTH", 251))),
    ("APTITUDES", (60, 308, 500, 510), 290, (("FARMING", 355), ("INDUSTRY", 395), ("TRADE", 433), ("RESEARCH", 470))),
    ("COMBAT", (524, 308, 964, 510), 760, (("BOARDING", 355), ("GROUND", 394))),
)

ABILITIES = (
    (302, ("CREATIVE", "DEVIOUS", "RESOURCEFUL")),
    (471, ("PARASITIC", "OMNISCIENT", "TELEPATHIC")),
    (696, ("TRANSIENT", "IMMATERIAL", "QUASI-IMMORTAL")),
    (864, ("WARRIOR", "FANATICAL", "ECO-ADAPTIVE")),
)


def customize_race(out):
    c = Canvas(2048, 1536)
    frame = Frame(c)
    frame.ground()
    frame.sides()
    frame.title_plate(512, 84, 230)
    frame.label("CUSTOMIZE RACE", 512, 44, "centre", 18)
    frame.bottom_bar()
    for title, corners, x, rows in PANELS:
        frame.panel(corners, title, 16, strip=26)
        for name, y in rows:
            frame.label(name, x - 18, y + 5, "right", 8)
            frame.well((x - 10, y - 7, x + 180, y + 26), cut=7)
    frame.panel((60, 526, 964, 682), "SPECIAL ABILITY", 16, strip=26)
    for x, names in ABILITIES:
        for name, y in zip(names, (573, 609, 647)):
            frame.label(name, x - 12, y + 4, "right", 8, width=120)
            frame.well((x - 5, y - 3, x + 23, y + 19), cut=4)
    out.save("screens/customizeRace.tga", c.pixels())


job(customize_race, need="should", cost=3)
