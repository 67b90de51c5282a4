"""The one finish of all that is traced: bloom on what glows, a soft shoulder for strong light, one colour grade."""

import numpy
from PIL import Image
from scipy import ndimage

from noise import ramp

LUMA = numpy.array((0.25, 0.65, 0.10), numpy.float32)
SHADE, SUNLIT = numpy.float32((0.93, 1.0, 1.11)), numpy.float32((1.03, 1.0, 0.96))


def resized(picture, width, height, method=Image.Resampling.BILINEAR):
    """For floats of any size and any number of channels."""
    planes = (Image.fromarray(numpy.ascontiguousarray(plane, numpy.float32)) for plane in numpy.moveaxis(picture, 2, 0))
    return numpy.dstack([numpy.asarray(plane.resize((width, height), method)) for plane in planes])


def blurred(picture, reach):
    """Wide blurs are made at a smaller size."""
    height, width = picture.shape[:2]
    step = max(1, int(reach / 2))
    small = resized(picture, max(2, width // step), max(2, height // step)) if step > 1 else picture
    small = ndimage.gaussian_filter(small, (reach / step, reach / step, 0), mode="nearest")
    return resized(small, width, height) if step > 1 else small


def strongest(colour):
    """Of the three colours of each pixel. Many times faster than numpy's max() along so short an axis."""
    return numpy.maximum(numpy.maximum(colour[..., :1], colour[..., 1:2]), colour[..., 2:3])


def halo(bright, reach):
    return sum(share * blurred(bright, reach * wide) for share, wide in ((0.30, 1), (0.22, 3.2), (0.18, 9)))


def graded(light):
    """Colours for the screen, from 0 to 1: cool shadows, warm lights."""
    warm = ramp(light @ LUMA, 0.0, 0.35)[..., None]
    return numpy.clip(light * (SHADE + (SUNLIT - SHADE) * warm), 0, 1) ** (1 / 2.2)


def develop(light, bloom=1.0, reach=None):
    """The picture of light of any strength (red, green, blue with alpha multiplied in; alpha). Bloom may spill over the
    outline."""
    colour, alpha = numpy.maximum(light[..., :3], 0), light[..., 3:]
    peak = strongest(colour)
    spill = halo(colour * ramp(peak, 0.7, 2.2), reach or max(0.9, min(light.shape[:2]) / 170)) * bloom
    alpha = numpy.clip(
        alpha + (1 - alpha) * strongest(colour * (alpha < 0.02) + spill) ** 0.6, 0, 1
    )
    colour = (colour + spill) / numpy.maximum(alpha, 1e-3)
    colour += numpy.maximum(strongest(colour) - 1.2, 0) * 0.11  # what is very bright burns white
    colour = colour * (2.3 * colour + 0.25) / (colour * (2.25 * colour + 1.05) + 0.28)
    if (light[..., 3] < 1).any():  # no halo is cut off by the picture's edge
        rows, columns = (
            ramp(numpy.minimum(numpy.arange(n), numpy.arange(n)[::-1]), 0, n / 14) for n in alpha.shape[:2]
        )
        alpha = numpy.maximum(light[..., 3:], alpha * numpy.outer(rows, columns)[..., None])
    return numpy.dstack([graded(colour), alpha]).astype(numpy.float32)


def polish(picture, bloom=1.0, reach=1.5):
    """The same finish for a picture that povray has drawn. Its outline stays as it is."""
    light, alpha = picture[..., :3] ** 2.2, picture[..., 3:]
    peak = strongest(light)
    glowing = ramp(peak, 0.7, 1.0) * ramp(peak - light.min(axis=2, keepdims=True), 0.3, 0.7)
    light = light + halo(light * glowing * alpha, reach) * bloom
    light = light * (1 - 0.22 * ramp(peak, 0.35, 1.0) * (1 - glowing))  # white hulls don't glare
    return numpy.dstack([graded(light), alpha]).astype(numpy.float32)


def over(below, above):
    """Lays one picture on another; alpha isn't multiplied in."""
    alpha = above[..., 3:] + below[..., 3:] * (1 - above[..., 3:])
    colour = above[..., :3] * above[..., 3:] + below[..., :3] * below[..., 3:] * (1 - above[..., 3:])
    return numpy.dstack([colour / numpy.maximum(alpha, 1e-4), alpha]).astype(numpy.float32)
