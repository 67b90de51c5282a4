"""The music of battles in space and on the ground."""

from sound import instruments as play
from sound.score import DARK, GRIM, STRAYING


def combat_waiting(score):
    end = score.beats
    for first, last in ((0, 96), (160, end - 8)):
        score.chords(play.pad, DARK, first, last, 16, 0.26)
        score.beat_out(play.bass, "x.x.x.x.", first, last, 0.34, row=DARK, length=16)
        score.beat_out(play.drum, "X...............x...............", first + 8, last, 0.55, -5)
        score.beat_out(play.shaker, "..x...x...x..xx.", first + 16, last, 0.5, side=0.4)
        score.motif(play.horn, first + 32, 2.0, 0.24, "middle", change=(0, 0, 0, -1, 0))
    # The pulse stops, and something draws near.
    score.chords(play.tremolo, STRAYING, 96, 160, 8, 0.13, "high")
    score.beat_out(play.heartbeat, "X...", 112, 160, 0.35)
    score.motif(play.clarinet, 120, 2.0, 0.26, change=GRIM)
    score.far_bells(16, end - 8, 0.16, 9, play.clang)
    score.chords(play.pad, DARK, end - 8, end, 8, 0.26)
    score.rise((0, 0.8), (92, 1), (100, 0.7), (158, 1.15), (164, 1))


def combat_fight(score):
    end = score.beats
    for first, last, lead in ((0, 96, play.brass), (160, end - 8, play.trumpet)):
        score.chords(play.strings, DARK, first, last, 16, 0.17)
        score.beat_out(play.bass, "X.x.x.x.", first, last, 0.42, row=DARK, length=16)
        score.beat_out(play.drum, "X...x..xX..xx...", first, last, 0.75, -3)
        score.beat_out(play.snare, "........x......x", first + 16, last, 0.5)
        score.broken(play.short_strings, DARK, first + 16, last, 16, 0.5, 0.50, "high", 0.85, since=first)
        score.note(play.cymbal, 0, first + 32, 4, 0.6)
        for when in (first + 32, first + 64):
            score.motif(lead, when, 1.0, 0.60, "high", change=(0, 0, 0, -1, 0))
    # A lull, out of which the drums come back.
    score.chords(play.tremolo, STRAYING, 96, 160, 8, 0.16, "high")
    score.beat_out(play.bass, "X.......x.......", 96, 160, 0.42, 0)
    score.motif(play.horn, 104, 2.0, 0.45, "middle", change=GRIM)
    score.broken(play.short_strings, STRAYING[4:], 128, 160, 8, 0.5, 0.45, "high")
    score.beat_out(play.snare, "Xxxx", 148, 160, 0.45, every=0.25)
    score.chords(play.strings, DARK, end - 8, end, 8, 0.22)
    score.rise((0, 0.7), (92, 1), (100, 0.65), (160, 1.15))


def march(score):
    """The troops come near and attack; the field lies still; they gather, and storm."""
    end = score.beats
    for first, last in ((0, 96), (176, end - 11)):
        score.beat_out(play.snare, "X.xxX.x.X.xxXxxx", first, last, 0.50, side=0.2)
        score.beat_out(play.drum, "X...X...X...X.X.", first, last, 0.70, -2)
        score.beat_out(play.bass, "X...x...X...x...", first, last, 0.55, 0)
    score.chords(play.horn, DARK, 16, 96, 8, 0.20)
    score.broken(play.short_strings, DARK[4:] + DARK[:4], 48, 96, 8, 0.5, 0.42, "high")
    for index, when in enumerate(range(32, 96, 16)):
        score.motif(play.brass, when, 1.0, 0.75, "high" if index % 2 else "middle", change=(0, 0, 0, -1, 0))

    score.note(play.gong, -12, 96, 4, 0.4)
    score.chords(play.tremolo, STRAYING, 96, 176, 8, 0.16, "high")
    score.beat_out(play.drum, "X...............", 96, 144, 0.6, -2)
    score.motif(play.clarinet, 104, 1.5, 0.45, change=GRIM)
    score.motif(play.horn, 124, 1.5, 0.55, "middle", change=GRIM)
    score.beat_out(play.drum, "X...x...", 144, 176, 0.7, -2)
    score.broken(play.short_strings, STRAYING[6:] + STRAYING[:6], 144, 176, 8, 0.5, 0.5, "high")
    score.beat_out(play.snare, "Xxxx", 160, 176, 0.45, side=0.2, every=0.25)

    score.chords(play.brass, DARK, 176, end - 11, 8, 0.17)
    score.chords(play.choir, DARK, 208, end - 11, 8, 0.22, "high", since=176)
    score.broken(play.short_strings, DARK, 176, end - 11, 8, 0.5, 0.45, "high")
    for index, when in enumerate(range(176, int(end) - 19, 16)):
        score.motif(play.trumpet, when, 1.0, 0.80, change=(0, 0, 0, -1, 5 * (index % 2)))
        score.note(play.cymbal, 0, when, 4, 0.7)
    score.chords(play.brass, DARK, end - 11, end, 11, 0.32)
    score.note(play.cymbal, 0, end - 11, 4, 0.9)
    score.rise((0, 0.5), (48, 0.9), (95, 1), (100, 0.6), (144, 0.65), (176, 1.1), (end, 1.25))
