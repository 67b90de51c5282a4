"""Emblems: signs of coloured enamel, one over the other, with a dark outline."""

import numpy
from scipy import ndimage

import files
import look

SIZE, MARGIN, OUTLINE, EDGE = 220, 18, 16, 11  # in texels; the edge is how far the enamel is rounded
DARK = "#04070C"


def _enamel(shape, colour):
    """Its rounded edge catches the light from the upper left."""
    reach = EDGE * look.SCALE
    deep = numpy.minimum(ndimage.distance_transform_edt(shape > 0.5) / reach, 1)
    down, across = numpy.gradient(ndimage.gaussian_filter(numpy.sqrt(1 - (1 - deep) ** 2) * reach, 2.5))
    toward = (across + 1.3 * down + 1.1) / numpy.sqrt(across**2 + down**2 + 1) / 1.1
    fall = numpy.linspace(1.08, 0.86, shape.shape[0])[:, None]  # a little darker toward the foot
    lit = look.rgb(colour) * (numpy.clip(0.42 + 0.58 * toward, 0.3, 1.15) * fall)[..., None]
    return lit + (numpy.clip(toward - 1.15, 0, 1) * 0.9)[..., None]


def emblem(*parts):
    """The picture, 256 by 256, from the lowest part to the uppermost: each is the name of a sign and its colour."""
    shapes = [numpy.pad(look.sign_shape(name, SIZE), MARGIN * look.SCALE) for name, _ in parts]
    # The map shows an emblem some 12 pixels wide, on its race's own colour: the outline has to be nearly one of them.
    away = ndimage.distance_transform_edt(numpy.max(shapes, 0) < 0.5)
    alpha = numpy.clip(OUTLINE * look.SCALE - away, 0, 1)
    picture = numpy.zeros((*alpha.shape, 3), numpy.float32) + look.rgb(DARK)
    for shape, (_, colour) in zip(shapes, parts):
        shadow = numpy.clip(ndimage.gaussian_filter(shape, 4) * 1.6, 0, 1)[..., None]
        picture += (look.rgb(DARK) - picture) * shadow
        picture += (_enamel(shape, colour) - picture) * shape[..., None]
    return look.straight(files.halve(numpy.dstack([picture * alpha[..., None], alpha])) * 255)
