"""What is heard over the map and most screens, in the news and in the laboratory."""

from sound import instruments as play
from sound.score import accompany, moved, ripple


def waves(score, instrument, when, strength, chords):
    """Every eight beats a chord runs over the strings like a wave, and ebbs."""
    for chord in chords.split("|"):
        score.line(instrument, chord, when, strength, swell=0.7)
        when += 8


def far_piano(score, notes, when, strength):
    """A soft piano in a halo, which holds its long notes."""
    score.line(play.felt, notes, when, strength)
    score.line(play.shimmer, notes, when, strength * 0.4)


def night_watch(score):
    """In D. A question, and four places to pass before the answer."""
    # At home. The bass sinks by half tones; the piano asks, asks higher, and finds half an answer.
    score.voices(
        play.veil,
        """
        (D2 A2):12  (C#2 C#3):8  (B1 B2)  (Bb1 Bb2)  (A1 A2)  (G#1 G#2)  (G1 G2)  (A1 A2)
        D3:12       F#3:8        G3       G3         F#3      E3         E3       E3
        A3:12       A3:8         A3       Bb3        A3       B3         B3       A3
        E4:12       E4:5 C#4:3   D4:8     D4         D4       E4         D4       D4:5 C#4:3
        """,
        0,
        0.40,
    )
    score.line(play.shimmer, "A5:12 A5:8 B5 D6 D6 E6 D6 C#6", 0, 0.14)
    far_piano(score, "D4:2 A4 G4:1 E4 | A4:6 -:4 | G4:2 D5 C5:1 A4 | D5:6", 6, 0.50)
    far_piano(score, "F#5:3 E5:1 D5:2 A4 | B4:5 -:3 | D5:2.5 B4:1.5 A4:2 F#4 | E4:6", 36, 0.50)

    # Afloat. No ground is left below: voices climb, and the flute comes down to each of their chords.
    score.line(play.chimes, "D3:4", 66, 0.08)
    score.voices(
        play.far_hum,
        """
        D4:10  E4  F4  G4   A4  A4
        F4:10  G4  A4  Bb4  C5  C5
        C5:10  C5  C5  D5   D5  D5
        """,
        68,
        0.32,
    )
    score.line(play.veil, "Bb2:10 Bb2 D3 Eb3 F3 F#3", 68, 0.42)
    score.line(play.flute, "F5:3 D5:2 C5:1 | E5:6 -:8 | A5:2 G5:1 F5:2 E5:1 | G5:6", 72, 0.17)
    score.line(play.celesta, "G5:1 C6 E6:2 -:16 | Bb5:1 D6 G6:2", 84, 0.25, 0.5)
    far_piano(score, "C6:3 A5:2 G5:1 | F#5:8", 112, 0.40)

    # The gulf. Far below sings a cello, far above glass, and nothing is between them.
    score.voices(
        play.glass,
        """
        G4:10   G4   G4   Ab4  G4   A4
        Bb4:10  Bb4  Bb4  C5   Bb4  D5:5 C#5
        D5:10   D5   Eb5  Eb5  D5   E5
        """,
        128,
        0.17,
    )
    score.line(play.veil, "(G2 D3):10 (Eb2 Bb2) (C2 G2) (C2 Ab2) (D2 G2) (E2 A2)", 128, 0.42)
    score.line(play.bells, "G4:4 -:34 E5:4", 145, 0.20, -0.6)
    score.line(play.far_cello, "G3:3 D4:2 C4:.5 A3 | Bb3:6", 132, 0.24, 0.2)
    score.line(
        play.far_cello, "C4:2 G4:3 F4:1 Bb3 | Eb4:5 C4:1 Ab3:4 | Bb3:2 D4 G4:3 F4:1 D4 F4 | E4:7", 151, 0.24, 0.2
    )

    # Home again. The horn asks, the violins ask higher, and the horn knows the answer.
    score.line(play.chimes, "D3:4", 186, 0.08)
    score.voices(
        play.veil,
        """
        (D2 D3):8  (C#2 C#3)   (B1 B2)  (Bb1 Bb2)  (A1 A2):4  (A1 A2)  (D2 A2):12
        A3:8       F#3         G3       G3         F#3:4      E3       F#3:12
        D4:8       A3          A3       Bb3        A3:4       G3       A3:12
        E4:8       E4:5 C#4:3  D4:8     D4         D4:4       D4       E4:12
        """,
        188,
        0.38,
    )
    score.line(play.shimmer, "A5:8 C#6 D6 D6 D6:4 E6 F#6:12", 188, 0.14)
    waves(
        score,
        play.harp,
        188,
        0.25,
        "D3:1 A3 E4 F#4 | C#3:1 A3 E4 F#4 | B2:1 G3 D4 A4 | Bb2:1 G3 D4 Bb4 | A2:1 F#3 D4 A4 | D3:1 A3 E4 F#4 A4",
    )
    score.line(play.horn, "D4:2 A4 G4:1 E4 | A4:6", 190, 0.28, -0.2)
    score.line(play.bows, "G4:2 D5 C5:1 A4 | D5:6", 206, 0.22, -0.5)
    score.line(play.horn, "D5:2 B4 A4:1 F#4 E4:2 | D4:10", 220, 0.28, -0.2)
    far_piano(score, "D5:1 A5 G5 E5 | A5:6", 230, 0.40)


def far_shores(score):
    """From F to D: waves, a hymn on the shore, stars, and the way on."""
    # Waves. An English horn speaks while they ebb.
    score.voices(
        play.veil,
        """
        F2:8  F2  E2  A2  D3  Bb2  C3  E2
        A3:8  B3  B3  C4  C4  Bb3  C4  B3
        E4:8  D4  D4  E4  F4  F4   E4  E4
        """,
        0,
        0.52,
    )
    score.line(play.shimmer, "C6:8 B5 B5 C6 C6 D6 E6 E6", 0, 0.13)
    waves(
        score,
        play.stage_piano,
        0,
        0.20,
        "F2:.7 C3 A3 E4 G4 | F2:.7 D3 B3 D4 G4 | E2:.7 B2 G3 D4 G4 | A2:.7 E3 C4 G4 B4 |"
        "D3:.7 A3 C4 F4 A4 | Bb2:.7 F3 D4 A4 C5 | C3:.7 G3 E4 D5 | E2:.7 B2 A3 B3 E4",
    )
    score.line(play.english_horn, "D4:1.5 A4:1 G4:.5 E4:1 | A4:3 B4:4 -:5 | E4:1.5 B4:1 A4:.5 G4:1 | C5:7", 4, 0.2)
    score.line(
        play.english_horn, "F5:1.5 E5:1 C5:.5 A4:1 | D5:3 C5:4 -:5 | E5:1.5 D5:1 C5:.5 G4:1 | A4:3 G#4:4", 36, 0.2
    )

    # A hymn, in A. While the singers breathe, their last chord stays in the air and a bell rings far away.
    score.voices(
        play.bows,
        """
        C#5:4  B4:2   A4   F#4  G#4:1  A4:3
        E4:4   E4:2   C#4  D4   E4:1   E4:3
        A3:4   B3:2   A3   A3   B3:1   A3:3
        A2:4   G#2:2  F#2  D3   D3:1   C#3:3
        """,
        64,
        0.19,
    )
    score.voices(
        play.bows,
        """
        C#5:4  E5:2   D5   B4:6
        E4:4   C#4:2  D4   E4:6
        A3:4   A3:2   F#3  A3    G#3:4
        F#2:4  A2:2   B2   E3:6
        """,
        80,
        0.21,
    )
    score.voices(
        play.bows,
        """
        F#5:4  E5:2   C#5  A4   B4:1   C#5:3
        A4:4   A4:2   E4   D4   E4:1   C#4:3
        D4:4   E4:2   C#4  B3   B3:1   A3:3
        D3:4   C#3:2  A2   B2   G#2:1  F#2:3
        """,
        96,
        0.24,
    )
    score.voices(
        play.bows,
        """
        D5:4  C#5:2  B4   A4:8
        F4:4  E4:2   D4   C#4:8
        A3:4  A3:2   G#3  A3:8
        F2:4  E2:2   E2   A2:8
        """,
        112,
        0.19,
    )
    score.line(play.veil, "(C#3 E4):6 -:7 | (E3 B3):9 -:10 | (F#2 A3):5", 75, 0.42)
    score.line(play.bells, "E5:4 -:12 | B4:4 -:12 | A4:4 -:12 | E5:4", 77, 0.22, 0.6)

    # Stars. The light of the second comes later, and that of the third later still.
    score.voices(
        play.glass,
        """
        Bb2:12  B2  C3  D3:16
        F3:12   G3  G3  A3:16
        D4:12   D4  E4  D4:16
        """,
        128,
        0.26,
    )
    score.line(play.celesta, "D6:2 A6 G6:1 E6 A6:10 | A6:2 D6 E6:1 G6 D6:10 | D6:2 A6 G6:1 E6 A6:4", 130, 0.25, 0.5)
    score.line(play.harp, "D5:2 A5 G5:1 E5 A5:4 -:6 | A5:2 D5 E5:1 G5 D5:4 -:6 | D5:2 A5 G5:1 E5 A5:4", 134, 0.40, -0.5)
    far_piano(score, "D4:2 A4 G4:1 E4 A4:4 -:6 | A4:2 D4 E4:1 G4 D4:4 -:6 | D4:2 A4 G4:1 E4 A4:4", 138, 0.34)

    # The waves run out again, a horn above them, and violins climb from F into the light of D.
    score.voices(
        play.veil,
        """
        F2:8  F2  E2  A2  Bb2  C3  D3:12
        A3:8  B3  B3  C4  D4   C4  A3:12
        E4:8  D4  D4  E4  F4   G4  F#4:12
        """,
        180,
        0.46,
    )
    waves(
        score,
        play.stage_piano,
        180,
        0.22,
        "G4:.7 E4 C4 A3 F3 | G4:.7 D4 B3 G3 F3 | G4:.7 D4 B3 G3 E3 | B4:.7 G4 E4 C4 A3 |"
        "C5:.7 A4 F4 D4 Bb3 | D5:.7 G4 E4 C4 G3 | D3:.7 A3 F#4 A4 E5",
    )
    score.line(play.bows, "C5:8 B4 B4 C5 D5 E5 F#5:12", 180, 0.10, -0.5, 1.3)
    score.line(play.horn, "D4:1.5 A4:1 G4:.5 E4:1 | A4:3 B4:4 -:5 | E4:1.5 B4:1 A4:.5 G4:1 | C5:7", 184, 0.24, 0.2)
    score.line(play.horn, "D5:1.5 C5:1 A4:.5 F4:1 | G4:3 E4:5 | F#4:8", 216, 0.24, 0.2)


def news_call(score):
    """The motif as a call, a leap over the key's edge, and an echo."""
    call = "D4:1 A4:.5 G4 E4 A4:1.5 | D5:.5 C5 D5 E5 | F#5:8"
    score.line(play.brass, call, 0, 0.75, -0.2)
    score.line(play.trumpet, call, 0, 0.35, 0.2)
    score.voices(
        play.horn,
        """
        D3:2.5  G2:1.5  C3:2  D3:8
        A3:2.5  B3:1.5  G3:2  A3:8
        D4:2.5  D4:1.5  G4:2  D4:8
        """,
        0,
        0.40,
    )
    score.line(play.strings, "G4:.25 A4 B4 C5 D5 E5 | (D5 A5):8", 4.5, 0.36, -0.5)
    score.line(play.drum, "D3:1 A2:.5 D3:1 G2:.5 A2 G2" + "| C3:.125" * 16 + "| D3:4", 0, 0.35, 0.3, 1.8)
    score.line(play.snare, "-:1 D3:.5 D3:1 D3:.25 D3 D3:.5 D3 | D3:.25 D3 D3:.5 D3:.25 D3 D3 D3", 0, 0.35, swell=1.5)
    score.line(play.cymbal, "D3:4", 6, 0.7)
    score.line(play.glockenspiel, "D5:.5 A5 G5 E5 | A5:3", 8, 0.4, 0.4)


def news_loop(score):
    """A light pulse: at the desk, out in the world, and back. The last chord wants the first."""
    steps = (
        "D2:1.5 D2:.5 A2:1 D3 | D2:1.5 D2:.5 A2:1 D2 | C#2:1.5 C#2:.5 A2:1 C#3 | C#2:1.5 C#2:.5 A2:1 C#2 |"
        "B1:1.5 B1:.5 F#2:1 B2 | B1:1.5 B1:.5 A2:1 F#2 |"
    )
    score.line(play.plucked_bass, steps + "G2:1.5 G2:.5 D3:1 B2 | G2:1.5 G2:.5 A2:1 A2", 0, 0.27)
    score.line(
        play.plucked_bass, "Bb1:3 F2:1 Bb2:2 Bb1 | A1:3 F2:1 C3:2 A2 | G1:3 D2:1 Bb2:2 G2 | C2:3 G2:1 C3:2 C2", 32, 0.27
    )
    score.line(play.plucked_bass, steps + "E2:1.5 E2:.5 B2:1 E2 | A1:1.5 A1:.5 E2:1 A2", 64, 0.27)
    score.voices(
        play.pad,
        """
        F#3:8  E3   D3  D3 | F3:8  F3  G3  G3 | F#3:8  E3   D3  E3:4  E3
        A3:8   A3   A3  G3 | D4:8  C4  D4  C4 | A3:8   A3   A3  G3:4  G3
        E4:8   C#4  D4  B3 | F4:8  F4  F4  E4 | D4:8   C#4  D4  D4:4  C#4
        """,
        0,
        0.22,
    )

    home = "D4 E4 F#4 A4 | D4 E4 F#4 A4 | C#4 E4 F#4 A4 | C#4 E4 F#4 A4 | B3 D4 F#4 A4 | B3 D4 F#4 A4 |"
    away = "Bb3 D4 F4 C5 | Bb3 D4 F4 C5 | A3 C4 F4 C5 | A3 C4 F4 C5 | Bb3 D4 G4 D5 | Bb3 D4 F4 D5 | C4 E4 G4 D5 |"
    score.line(play.marimba, ripple("03132313", home + "B3 D4 G4 A4 | B3 D4 G4 A4"), 0, 0.20, 0.3)
    score.line(play.marimba, ripple("0.2.31.3", away + "C4 E4 G4 C5"), 32, 0.22, 0.3)
    score.line(play.marimba, ripple("0313231.", home + "B3 E4 G4 D5 | C#4 E4 G4 A4"), 64, 0.20, 0.3)

    score.line(play.stage_piano, "D4:1 A4:.5 G4 E4:1 A4:5 -:8 | D5:1 C#5:.5 A4 F#4:1 A4:5", 4, 0.15, -0.3)
    score.line(play.bows, "F5:4 D5:3 C5:1 | A4:8 | Bb4:4 D5:3 F5:1 | E5:8", 32, 0.13, -0.4)
    score.line(play.stage_piano, "D4:1 A4:.5 G4 E4:1 A4:5 -:8 | B4:1 D5:.5 B4 A4:1 F#4 | G4:4 E4:3", 68, 0.15, -0.3)

    score.drum(play.shaker, "x.xxx.xxx.xxx.Xx", 0, 32, 0.35, 0.4)
    score.drum(play.shaker, "..x...x...x..xX.", 32, 64, 0.35, 0.4)
    score.drum(play.shaker, "x.xxx.xxx.xxxxXx", 64, 96, 0.35, 0.4)
    roots = "D3 C#3 B2 G2 | Bb2 A2 G2 C3 | D3 C#3 B2 E3"
    score.line(play.drum, " ".join(f"{root}!:4 {root}:3 {root}:1" for root in roots.replace("|", "").split()), 0, 0.16)


def laboratory(score):
    """Machines start one after the other, hum in a chord, and tune each other anew. Water drips between them. Most visits
    end after some seconds, so all are at work by then."""
    score.voices(
        play.engine,
        """
        D2:12           Bb1     G1  A1  D2
        -:.5   A2:11.5  Bb2:12  B2  A2  A2
        -:1    F#3:11   F3:12   G3  G3  F#3
        -:1.5  E4:10.5  D4:12   D4  E4  E4
        """,
        0,
        0.30,
    )
    score.voices(
        play.glass,
        """
        -:2  E5:10  A4:12  B4  C#5  A4
        -:2  A4:10  C5:12  D5  E5   E5
        """,
        0,
        0.14,
    )
    score.line(play.shimmer, "E6:12 D6 D6 E6 F#6", 0, 0.12)
    chords = """D4 F#4 A4 E5 | D4 F#4 A4 B4 | Bb3 D4 F4 A4 | Bb3 D4 F4 C5 | G3 B3 D4 A4 | G3 B3 D4 E4 |
        A3 C#4 E4 G4 | A3 C#4 E4 B4 | D4 F#4 A4 E5"""
    score.line(play.marimba, ripple("0.2.13..2.1.", chords), 0, 0.24, 0.3)
    score.line(
        play.drop,
        "A5:1.7 E6:.4 D6:2.9 A5:1.2 F#6:3.4 E6:.4 | D6:1.6 F6:.5 C6:2.7 Bb5:1.1 F6:3.3 A5:.4 D6:2.4 |"
        "B5:1.9 D6:.3 G6:2.8 A5:1.3 E6:3.4 D6:2.3 | A5:1.5 E6:.4 C#6:3 G6:1.2 E6:3.9 A5:2 |"
        "D6:1.2 A6:.9 G6:.5 E6:1.1 A6:4",
        2,
        0.50,
    )
    score.line(play.celesta, "D5:1.5 A5:1 G5:.5 E5:1 A5:4 -:6 | D5:1.5 B5:1 A5:.5 G5:1 E5:4", 18, 0.30, -0.5)


def curious(score):
    """In five. A clarinet wonders, marimbas take it apart, and a celesta dreams until both know."""
    wonders = """D4:1.5 A4:1 G4:.5 E4:1 A4 | B4:3 -:2 | D4:1.5 A4:1 G4:.5 E4:1 C5 | B4:3 -:2 |
        E5:1.5 D5:1 B4:.5 G4:1 B4 | C5:1.5 A4:1 G4:.5 F4:1 A4 | G4:1.5 E4:1 F4:.5 G4:1 E4 | D4:3 -:2 |"""
    dreams = """C5:1.5 F5:1 E5:.5 C5:1 A4 | Bb4:3 -:2 | G4:1.5 D5:1 C5:.5 Bb4:1 G4 | A4:3 -:2 |
        D5:1.5 F5:1 E5:.5 D5:1 A4 | B4:3 -:2 | D5:1.5 E5:1 D5:.5 B4:1 G#4 | A4:3 -:2 |"""
    ground = (
        "D3 A3 C4 E4 | G2 D3 B3 F4 | D3 A3 C4 E4 | G2 D3 B3 F4 | C3 G3 B3 E4 | F2 C3 A3 D4 | A2 E3 G3 C#4 | D3 A3 C4 E4"
    )
    sky = "F2 C3 A3 F4 | Bb2 F3 A3 D4 | G2 D3 Bb3 F4 | F2 C3 A3 E4 | D3 A3 C4 F4 | G2 D3 B3 F4 | E2 B2 G#3 D4 | A2 E3 G3 C#4"
    steps = "{0}:1.5 {1}:.5 {2}:1 {1} {3}"
    score.line(play.plucked, accompany(steps, "D3 A3 C4 E4 | G2 D3 B3 F4"), 0, 0.45, -0.2)
    for when, chords in ((10, ground), (50, ground), (90, sky), (130, ground)):
        score.line(play.plucked, accompany(steps, chords), when, 0.45, -0.2)
        score.line(play.pad, accompany("({1} {2} {3}):5", chords), when, 0.14)
    score.line(play.clarinet, wonders, 10, 0.40, 0.2)
    score.line(play.marimba, wonders, 50, 0.55, 0.5)
    score.line(play.marimba, accompany("-:.5 {3} {2} - {3} {1} - {2} {3} -", ground), 50, 0.30, -0.5)
    score.line(play.celesta, moved(dreams, 12), 90, 0.40, 0.3)
    score.line(play.clarinet, wonders, 130, 0.40, 0.2)
    score.line(play.marimba, moved(wonders, 12), 130, 0.35, 0.5)
    score.drum(play.shaker, "..x.x..x.x", 50, 90, 0.35, 0.4)
    score.drum(play.shaker, "..x.x..x.x", 130, 170, 0.35, 0.4)
    score.line(play.celesta, "D5:.5 A5 G5 E5 A5:8", 170, 0.40, 0.3)
    score.line(play.pad, "(D3 A3 E4 F#4):10", 170, 0.25)
