"""Words in the game's own typefaces, as soft masks."""

import functools
import os

import numpy
from PIL import Image, ImageDraw, ImageFont

FONTS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "Fonts")
reads = [f"../../content/Fonts/{name}.ttf" for name in ("Play-Bold", "Play-Regular", "Jura-Bold", "B612Mono-Regular")]


@functools.lru_cache(maxsize=256)
def font(face, capital):
    """The face at the size at which a capital is so many pixels high."""
    path = os.path.join(FONTS, face + ".ttf")
    trial = ImageFont.truetype(path, 1000)
    _, top, _, bottom = trial.getbbox("H")
    return ImageFont.truetype(path, max(1, round(1000 * capital / (bottom - top))))


def mask(text, face, capital, spacing=0.0, width=None):
    """A word as alpha from 0 to 1, cut at its sides, and how far the capitals' upper edge lies below its top. Spacing is a
    share of the capitals' height. A word wider than `width` is made narrower."""
    letters = font(face, capital)
    gap = spacing * capital
    starts = [letters.getlength(text[:index]) + index * gap for index in range(len(text))]
    room = round(capital)
    size = (int(letters.getlength(text) + gap * len(text)) + 2 * room, 3 * room)
    picture = Image.new("L", size)
    pen = ImageDraw.Draw(picture)
    for letter, start in zip(text, starts):
        pen.text((room + start, 2 * room), letter, fill=255, font=letters, anchor="ls")
    left, _, right, _ = picture.getbbox() or (0, 0, 1, 1)
    picture = picture.crop((left, 0, right, size[1]))
    if width is not None and picture.width > width:
        picture = picture.resize((max(1, int(width)), picture.height), Image.Resampling.LANCZOS)
    return numpy.asarray(picture, numpy.float32) / 255, room
