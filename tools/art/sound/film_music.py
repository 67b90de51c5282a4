"""The music of the films."""

import film
from sound import instruments as play
from sound.score import CALM, DARK, GRIM, WIDE

def scene_music(row, lead, grand=0.0, change=(0, 0, 0, 0, 0)):
    """Quiet at first; `grand` adds drums and voices toward the end."""

    def make(score):
        end = score.beats
        score.chords(play.pad, row, 0, end, 8, 0.28)
        score.chords(play.strings, row, end * 0.3, end, 8, 0.16, "high", since=0)
        if grand:
            score.chords(play.choir, row, end * 0.5, end, 8, 0.20 * grand, since=0)
            score.beat_out(play.drum, "X.......x...x...", end * 0.4, end - 4, 0.65 * grand, -5)
        when = max(1.0, end * 0.12)
        while when < max(end - 8, 1.5):
            score.motif(lead, when, 1.0, 0.4 + 0.35 * grand * when / end, change=change)
            when += 16

    return make


def logo_music(score):
    score.chords(play.pad, ((0, 7, 12, 16),), 0, score.beats, 8, 0.3)
    for index, step in enumerate((0, 7, 5, 2, 12)):
        score.note(play.bells, step, 0.4 + 0.45 * index, 2, 0.5, (index - 2) * 0.3)
    score.note(play.gong, -12, 2.6, 2, 0.5)


# File below anims/<size>/: tempo, how it is made. The menu's film has none, or the theme wouldn't be heard there.
FILM_MUSIC = {
    "Vantor": (60, logo_music),
    "Tessmar": (60, logo_music),
    "intro": (64, scene_music(WIDE, play.horn, 1.0)),
    "Discovery": (64, scene_music(CALM, play.flute, 0.5)),
    "HumanWin": (72, scene_music(WIDE, play.brass, 1.0)),
    "AlienWin": (72, scene_music(WIDE, play.horn, 1.0)),
    "RezidivWin": (60, scene_music(DARK, play.glass, 0.4, GRIM)),
    "RivozadWin": (56, scene_music(DARK, play.organ, 0.7, GRIM)),
    "Final_Defeat": (54, scene_music(DARK, play.clarinet, 0.4, GRIM)),
    **{f"col/{kind}": (72, scene_music(WIDE, play.flute, 0.6)) for kind in film.COLONIES},
}
SHOWN_FIRST = ("Vantor", "Tessmar")
