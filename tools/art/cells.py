"""The places on the interface's sheets, read from the table that the game's code uses too."""

import os
import re
from dataclasses import dataclass

reads = ["../../src/engine/ArtCells.def"]

LOOKS = ("normal", "hovered", "pressed")
WORD_COLUMNS = (0, 400, 801)


@dataclass
class Word:
    name: str
    top: int
    bottom: int
    text: str
    width: int


class SheetTable:
    """The cells of one sheet: cells[name][look] is left, top, right, bottom."""

    def __init__(self, file, width, height):
        self.file, self.width, self.height = file, width, height
        self.cells, self.words, self.overlaps = {}, [], set()

    def check(self):
        """Stops when cells overlap that the table doesn't name together, or leave the sheet."""
        places = [(name, box) for name, looks in self.cells.items() for box in looks.values()]
        for word in self.words:
            places += [("Word" + word.name, (x, word.top, x + word.width, word.bottom)) for x in WORD_COLUMNS]
        for index, (name, box) in enumerate(places):
            if box[0] < 0 or box[1] < 0 or box[0] >= box[2] or box[1] >= box[3] or box[3] > self.height:
                raise ValueError(f"{self.file}: {name} is no place on the sheet: {box}")
            for other, place in places[:index]:
                if (box[0] < place[2] and place[0] < box[2] and box[1] < place[3] and place[1] < box[3]
                        and frozenset((name, other)) not in self.overlaps):
                    raise ValueError(f"{self.file}: {name} and {other} overlap, and ArtCells.def doesn't allow it")


def read_sheets():
    here = os.path.dirname(os.path.abspath(__file__))
    with open(os.path.join(here, reads[0]), encoding="utf-8") as file:
        entries = re.findall(r"^ART_(\w+)\((.*)\)$", file.read(), re.MULTILINE)
    sheets = {}
    for kind, text in entries:
        sheet, *values = [value.strip().strip('"') for value in text.split(",")]
        if kind == "SHEET":
            sheets[sheet] = SheetTable(values[0], int(values[1]), int(values[2]))
        elif kind == "CELL":
            sheets[sheet].cells.setdefault(values[0], {})[values[1]] = tuple(map(int, values[2:]))
        elif kind == "OVERLAP":
            sheets[sheet].overlaps.add(frozenset(values))
        elif kind == "WORD":
            sheets["text_buttons"].words.append(
                Word(sheet, int(values[2]), int(values[4]), values[5], int(values[6])))
    for table in sheets.values():
        table.check()
    return sheets


sheets = read_sheets()
