"""The words that buttons and screens show, for English."""

import look
from cells import WORD_COLUMNS
from look import Canvas, Sheet, glow, ink
from registry import job

TITLES = {
    # cell: words, middle, width
    "TitleNewGame": ("NEW GAME", 317, 634), "TitleOpponents": ("OPPONENTS", 318, 620), "TitleRelations": ("RELATIONS", 318, 620),
    "TitleStatistics": ("STATISTICS", 340, 590), "TitleResearch": ("RESEARCH", 228, 300),
    "TitlePreferences": ("PREFERENCES", 378, 740), "TitleLoad": ("LOAD GAME", 378, 740), "TitleSave": ("SAVE GAME", 378, 740),
    "AttackingForces": ("ATTACKING FORCES", 167, 320), "DefendingForces": ("DEFENDING FORCES", 147, 284),
}


def button_words(sheet):
    """Each word in three looks. It fills no more than its width, because callers cut there."""
    for word in sheet.table.words:
        first_row = 1 if word.name == "Refit" else 0  # the row above belongs to the next word too
        for state, column in zip(("normal", "hovered", "pressed"), WORD_COLUMNS):
            canvas = Canvas(word.width + (column < 800), word.bottom - word.top)
            canvas.text(word.text, word.width / 2 + (column < 800), 7, 33, ink(state), "centre", spacing=0.1,
                        width=word.width - 10, glow=glow(state))
            picture = canvas.premultiplied()
            sheet.put(picture[first_row:], column, word.top + first_row)


def titles(sheet):
    for cell, (text, middle, width) in TITLES.items():
        with sheet.cell(cell) as c:
            if c.height > 50:
                c.text(text, middle, 17, 40, "#FFFFFF", "centre", "Jura-Bold", 0.3, width - 12)
            else:
                c.text(text, middle, 9, 20, "#FFFFFF", "centre", "Play-Bold", 0.1, width)
    for cell, sign in (("JournalUp", "triangle up"), ("JournalDown", "triangle down")):
        with sheet.cell(cell) as c:
            c.button(2, 4, c.width - 2, 40, "normal", 10, 2.5)
            c.sign(sign, c.width / 2 - 11, 11, 22, look.TEXT)


def text_buttons(out):
    sheet = Sheet("text_buttons")
    button_words(sheet)
    titles(sheet)
    pixels = sheet.pixels()
    for word in sheet.table.words:
        if word.name == "ReturnGreen":
            rows = slice(word.top, word.bottom)
            pixels[rows, :1200] = look.in_green(pixels[rows, :1200])
    out.save("lang/en/" + sheet.table.file, pixels)


job(text_buttons, cost=3)
