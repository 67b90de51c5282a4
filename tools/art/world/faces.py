"""The face that most peoples vary. A head is about 2 high, its eyes lie at the height 0, and it looks along z."""

from dataclasses import dataclass

import numpy

from noise import ramp
from world.materials import Material, inside, paint, shining
from world.solids import Model, ball, blend, box, limb

EYE = (0.29, 0.0, 0.60)
MOUTH = -0.60


@dataclass(frozen=True)
class Mien:
    jaw: float = 0.0  # 1: wide open
    blink: float = 0.0  # 1: closed
    anger: float = 0.0


def with_lids(head, mien, opening=0.05, slant=8.0):
    """Lids round the eyeballs, parted like an almond."""
    x, y, z = EYE
    half = max(opening * (1 - mien.blink) * (1 - 0.25 * mien.anger), 0.007)
    slit = ball((x, y - 0.04 * mien.blink, z + 0.13), (0.135, half, 0.16), (0, 12, slant + 7 * mien.anger))
    return blend(0.045, head, ball(EYE, (0.175, 0.15, 0.158))).carve(0.015, slit)


def with_mouth(head, mien, front, wide, lips, smile):
    """Lips on the arch of the teeth; the corners sink with anger."""
    gap, sink = 0.05 * mien.jaw, 0.15 + 0.7 * mien.anger - smile

    def arched(solid):
        return solid.bent(lambda x, y, z: (x, y + sink * x * x, z + 0.075 * numpy.minimum((x / wide) ** 2, 2)), 0.15)

    if lips:
        upper = ball((0.03, MOUTH + 0.026, front - 0.035), (wide * 0.95, 0.036 * lips, 0.062), (-20, 0, -3))
        lower = ball((0, MOUTH - 0.036 - 2 * gap, front - 0.055), (wide * 0.8, 0.042 * lips, 0.068))
        head = blend(0.04, head, arched(upper | lower))
    slit = ball((0, MOUTH - gap, front), (wide * 1.08, 0.006 + gap, 0.22))
    return head.carve(0.004, arched(slit & box((0, MOUTH, front), (wide * 1.08, 0.3, 0.22))))


def face(mien, skull=None, jaw=1.0, brow=1.0, nose=1.0, gaunt=0.0, lips=1.0, mouth=0.21, opening=0.05, slant=8.0,
         smile=0.0, sockets=1.0):
    """The right half of a head; mirror it when all is added."""
    drop = 0.10 * mien.jaw
    chin = (0.07 * jaw, -0.90 - drop, 0.57)
    head = blend(
        0.16,
        skull or ball((0, 0.30, -0.08), (0.70, 0.72, 0.88)),
        ball((0, -0.25, 0.20), (0.55, 0.60, 0.53)),
        limb((0.43 * jaw, -0.56, -0.02), chin, 0.12, 0.115),
        limb((0.52, -0.15, -0.08), (0.43 * jaw, -0.56, -0.02), 0.10),
        ball((0, -0.57 - drop / 2, 0.50), (0.27, 0.26, 0.28)),
        ball((0, -0.88 - drop, 0.56), (0.15 * jaw, 0.11, 0.12)),
        ball((0, -0.70, 0.15), (0.36, 0.22, 0.40)),
    )
    if gaunt:
        head = head.carve(
            0.16, ball((0.66 - 0.10 * gaunt, -0.52, 0.52), (0.2, 0.24, 0.26)), ball((0.88, 0.25, 0.4), 0.26)
        )
    head = blend(0.10, head, limb((0.40, -0.19, 0.50), (0.56, -0.10, 0.15), 0.10 + 0.015 * gaunt, 0.07))
    head = head.carve(0.12, ball((0.29, 0.02, 0.83), (0.20, 0.11, 0.17 * sockets)))
    ridge = limb((0.10, 0.16 - 0.06 * mien.anger, 0.70), (0.47, 0.21, 0.55), 0.07 * brow, 0.055 * brow)
    head = blend(0.10, head, ridge)
    if nose:
        tip = (0, -0.31, 0.76 + 0.135 * nose)
        wing = ball((0.088, -0.355, 0.775), (0.058, 0.052, 0.07))
        head = blend(0.06, head, blend(0.05, limb((0, 0.05, 0.715), tip, 0.055, 0.07), wing))
        head = head.carve(0.02, ball((0.066, -0.405, 0.815), (0.03, 0.028, 0.042)))
    else:
        head = head.carve(0.03, ball((0.05, -0.28, 0.76), (0.016, 0.075, 0.08), (0, 0, 18)))
    return with_mouth(with_lids(head, mien, opening, slant), mien, 0.80, mouth, lips, smile)


def both_sides(where):
    return lambda x, y, z: where(numpy.abs(x), y, z)


def make_up(lips, sockets, mien, wide=0.2):
    """Layers of a skin: darker lips, shadows round the eyes, the dark of the mouth."""
    middle = MOUTH - 0.05 * mien.jaw
    return (
        paint(lips, inside(ball((0, middle - 0.005, 0.8), (wide, 0.062 + 0.05 * mien.jaw, 0.25)), 0.02), rough=0.45),
        paint(sockets, both_sides(inside(ball((0.28, -0.02, 0.7), (0.17, 0.11, 0.2)), 0.09))),
        paint("#140606", inside(ball((0, middle, 0.6), (wide, 0.02 + 0.05 * mien.jaw, 0.17)), 0.02), rough=1),
    )


def eyes(white, iris, glow=0.0, size=0.06, pupil=(0.024, 0.024), aside=0.0, rim=None, radius=0.135):
    """Aside: how many degrees they look to the left. Rim: the colour of the iris at its edge. Radius: of the
    eyeball."""

    def eye(turn):
        def within(wide, high):
            middle = EYE[0] - radius * numpy.sin(numpy.radians(turn))
            return lambda x, y, z: ramp(numpy.hypot((x - middle) / wide, (y - EYE[1] - 0.008) / high), 1.1, 0.85)

        coloured, black = within(size, size), within(*pupil)
        layers = paint(rim or iris, coloured), paint(iris, within(size * 0.8, size * 0.8)), paint("#020202", black)
        layers += (shining(iris, glow, lambda *p: coloured(*p) - black(*p)),)
        return Model().add(Material(white, *layers, rough=0.15), ball(EYE, radius))

    return eye(aside).put(eye(-aside), flip=True)


def teeth():
    return Model().add(Material("#B8B0A0", rough=0.4), ball((0, MOUTH + 0.005, 0.58), (0.2, 0.045, 0.175)))


def neck(thick=0.42):
    """With the sinews that run from behind the ears to the breastbone."""
    column = limb((0, -0.4, -0.18), (0, -1.7, -0.25), thick, thick * 1.1)
    sinew = limb((thick * 0.85, -0.45, -0.18), (0.09, -1.6, thick * 0.55), 0.12, 0.07)
    return blend(0.12, column, sinew).mirrored()
