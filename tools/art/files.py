"""Writes pictures: run-length coded TGA, PNG, plain DDS, all with 32 bits and alpha that isn't multiplied in."""

import os
import struct

import numpy
from PIL import Image
from scipy import ndimage


def to_bytes(pixels):
    pixels = numpy.asarray(pixels)
    if pixels.dtype == numpy.uint8:
        return pixels
    return (numpy.clip(numpy.nan_to_num(pixels), 0, 1) * 255 + 0.5).astype(numpy.uint8)


def bleed(pixels):
    """Gives fully clear texels the colour of their nearest visible neighbour, so that no edge darkens when the picture
    is made smaller."""
    clear = pixels[..., 3] == 0
    if not clear.any() or clear.all():
        return pixels
    rows, columns = ndimage.distance_transform_edt(clear, return_distances=False, return_indices=True)
    pixels = pixels.copy()
    pixels[..., :3] = pixels[rows, columns, :3]
    return pixels


def save(path, pixels, keep_clear=False):
    """Keep_clear leaves the colours of clear texels as they are, for files whose values are read and not shown."""
    pixels = to_bytes(pixels)
    if pixels.ndim != 3 or pixels.shape[2] != 4:
        raise ValueError(f"{path}: pixels are rows of red, green, blue, alpha, not {pixels.shape}")
    if not keep_clear:
        pixels = bleed(pixels)
    ending = os.path.splitext(path)[1].lower()
    beside = f"{path}.{os.getpid()}.part"
    if ending == ".tga":
        Image.fromarray(pixels, "RGBA").save(beside, "TGA", compression="tga_rle", orientation=1)
    elif ending == ".png":
        Image.fromarray(pixels, "RGBA").save(beside, "PNG", compress_level=3)
    elif ending == ".dds":
        with open(beside, "wb") as file:
            file.write(dds_head(pixels.shape[1], pixels.shape[0]))
            file.write(pixels[..., (2, 1, 0, 3)].tobytes())
    else:
        raise ValueError(f"{path}: pictures are .tga, .png or .dds")
    os.replace(beside, path)


def dds_head(width, height):
    flags, format_flags, surface = 0x100F, 0x41, 0x1000
    return struct.pack("<4s7I44x8I5I", b"DDS ", 124, flags, height, width, width * 4, 0, 0,
                       32, format_flags, 0, 32, 0xFF0000, 0xFF00, 0xFF, 0xFF000000, surface, 0, 0, 0, 0)


def load(path):
    return numpy.asarray(Image.open(path).convert("RGBA"))


def halve(pixels):
    """Makes a picture with multiplied alpha half as large."""
    pixels = numpy.asarray(pixels, numpy.float32)
    return (pixels[::2, ::2] + pixels[1::2, ::2] + pixels[::2, 1::2] + pixels[1::2, 1::2]) / 4


def shrink(pixels, width, height):
    """Makes a picture smaller, with alpha that isn't multiplied in."""
    pixels = to_bytes(pixels)
    return numpy.asarray(Image.fromarray(pixels, "RGBA").resize((width, height), Image.Resampling.LANCZOS))
