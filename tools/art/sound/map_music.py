"""What is heard over the map and most screens, in the news and in the laboratory."""

from sound import instruments as play
from sound.score import CALM, STRAYING, WIDE


def ambience(row, instrument):
    def make(score):
        end = score.beats
        for first, last in ((0, 96), (144, end)):
            score.chords(play.pad, row, first, last, 12, 0.30, "middle")
            score.chords(play.pad, row, first + 6, last - 6, 12, 0.10, "high", since=first)
            score.chords(play.shimmer, row, first, last, 12, 0.12, "top")
            for step, when in enumerate(range(first, int(last) - 12, 24)):
                score.note(play.pad, row[step % 8][0] - 12, when, 20, 0.35, ground="middle")
        score.chords(play.choir, STRAYING[4:], 96, 144, 12, 0.18, "high")  # the ground falls away for a while
        score.chords(play.shimmer, STRAYING[4:], 96, 144, 12, 0.12, "top")
        score.broken(play.harp, STRAYING[4:], 96, 144, 12, 1.0, 0.22, "top", 0.7)
        score.far_bells(8, end - 12, 0.16, 6)
        score.far_bells(20, end - 12, 0.25, 9, play.glockenspiel)
        for when in (34, 94, 146, 202):
            score.note(play.chimes, 0, when, 4, 0.05)
        for when in range(40, int(end) - 30, 62):
            score.motif(instrument, when, 2.0, 0.16, "high", (-1) ** (when // 62) * 0.5)

    return make


def news_call(score):
    score.motif(play.brass, 0, 0.5, 0.9, "high")
    score.motif(play.brass, 0, 0.5, 0.6, "middle")
    score.beat_out(play.drum, "X.xxX.x.X...", 0, 6, 0.6, 0)
    score.chords(play.brass, ((0, 7, 12, 16),), 6, 12, 6, 0.30)
    score.chords(play.strings, ((0, 7, 12, 16),), 2, 14, 12, 0.22, "high")


def news_loop(score):
    end = score.beats
    score.beat_out(play.bass, "X.x.x.x.", 0, end, 0.40, row=WIDE)
    score.beat_out(play.shaker, "x.xxx.xx", 0, end, 0.45, side=0.4)
    score.beat_out(play.drum, "X...x...", 0, end, 0.35, -3)
    score.broken(play.marimba, WIDE, 0, end, 8, 0.5, 0.28, "high", 0.7)
    score.broken(play.short_strings, WIDE, 0, end, 8, 0.5, 0.25, "top", 0.7)
    score.chords(play.strings, WIDE, 0, end, 8, 0.10)


def laboratory(score):
    end = score.beats
    for step, strength in ((-12, 0.5), (-5, 0.3), (0, 0.25), (4, 0.15)):  # machines that hum
        score.note(play.organ, step, 0, end, strength * 0.5, step / 14)
    score.chords(play.glass, CALM, 0, end, 10, 0.08, "high")
    score.chords(play.shimmer, CALM, 0, end, 10, 0.10, "top")
    score.far_bells(3, end - 4, 0.20, 4, play.glockenspiel)
    when = 1.0
    while when < end - 3:
        score.note(
            play.drop,
            score.rng.choice((0, 3, 7, 10, 12)),
            when,
            1,
            score.rng.uniform(0.15, 0.4),
            score.rng.uniform(-0.8, 0.8),
            "top",
        )
        when += score.rng.uniform(0.7, 3.5)


def curious(score):
    end = score.beats
    score.beat_out(play.plucked, "X..x.x.x..", 0, end - 5, 0.55, 0, -0.2, "middle")
    score.broken(play.plucked, CALM, 5, end - 5, 10, 0.5, 0.38, "high", 0.75, since=0)
    score.beat_out(play.shaker, "..x.x..x.x", 10, end - 5, 0.35)
    for when in range(20, int(end) - 12, 30):
        score.motif(play.clarinet, when, 1.25, 0.45)
    score.chords(play.pad, CALM, 10, end, 10, 0.12, since=0)
