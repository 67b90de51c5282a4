"""The music of the main menu and of the credits."""

from sound import instruments as play
from sound.score import STRAYING, WIDE


def theme(score):
    end = score.beats
    score.chords(play.pad, WIDE, 0, end, strength=0.26)
    score.chords(play.strings, WIDE, 24, end, strength=0.17, ground="high", since=0)
    score.motif(play.horn, 14, 1.0, 0.30, "middle")
    score.motif(play.flute, 38, 1.0, 0.35)
    score.motif(play.horn, 60, 1.0, 0.85, "middle")
    score.motif(play.brass, 76, 1.0, 0.80, "high")
    score.motif(play.strings, 76, 1.0, 0.5, "top")
    score.motif(play.brass, 92, 1.0, 0.85, "high", change=(0, 0, 2, 0, 5))
    score.broken(play.harp, WIDE, 56, 112, every=0.5, strength=0.26, since=0)
    score.beat_out(play.drum, "X.......x...x...", 60, 108, 0.6, -12)
    score.note(play.gong, -12, 60, 8, 0.35, ground="middle")
    score.note(play.cymbal, 0, 76, 4, 0.6)
    score.chords(play.choir, WIDE, 76, 108, strength=0.18, ground="middle", since=0)
    score.motif(play.horn, 118, 1.4, 0.45, "middle")
    score.far_bells(4, 56, 0.16, 7)


def credits(score):
    end = score.beats
    for first, last in ((0, 64), (104, end)):
        score.chords(play.strings, WIDE, first, last, strength=0.18)
        score.broken(play.piano, WIDE, first, min(last, end - 8), every=1, strength=0.42, ground="middle")
        for when in (first + 8, first + 32):
            score.motif(play.piano, when, 1.2, 0.65, "top")
            score.motif(play.strings, when + 12, 1.0, 0.36, "top", change=(0, 0, 2, 0, 0))
    score.chords(play.pad, STRAYING[3:], 64, 104, strength=0.26, ground="high")
    score.broken(play.harp, STRAYING[3:], 64, 104, every=0.5, strength=0.28, ground="top")
    score.motif(play.flute, 72, 2.0, 0.40, "top")
    score.rise((0, 0.75), (60, 1), (68, 0.75), (104, 1.1))
