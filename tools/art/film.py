"""Writes films: Theora in .ogv, 25 pictures a second.

The program ffmpeg would do, but takes more than twice the time: it can't tell the library to search less.
"""

import contextlib
import ctypes
import os
import zlib
from ctypes.util import find_library

import numpy
from PIL import Image

RATE = 25

# How long the films last, and their music
COLONIES = ("terran", "oceanic", "metallic", "barren", "toxic", "arctic", "volcanic", "desert")
SECONDS = {
    "news_anchor": 20,
    "research_lab": 10,
    "research_lab2": 10,
    "menu": 30,
    "Vantor": 5,
    "Tessmar": 5,
    "intro": 25,
    "Discovery": 22,
    "HumanWin": 24,
    "AlienWin": 23,
    "RezidivWin": 21,
    "RivozadWin": 22,
    "Final_Defeat": 22,
    "Credits": 50,
    "encounter": 10,
    "homeworld": 9,
    **{f"col/{kind}": 9 for kind in COLONIES},
}
KEY_EVERY, SET_KEYS, SET_SPEED, SET_REPEATS = 64, 4, 14, 18
FAST = 2

# Films keep brightness from 16 to 235 and the differences from 16 to 240. Pillow rounds down, hence the halves.
RANGES = [round(16 + (n + 0.5) * 219 / 255) for n in range(256)]
RANGES += [round(128 + (n + 0.5 - 128) * 224 / 255) for n in range(256)] * 2


def _library(name):
    return ctypes.CDLL(find_library(name), ctypes.RTLD_GLOBAL)


def _struct(name, **fields):
    return type(name, (ctypes.Structure,), {"_fields_": list(fields.items())})


_int, _uint, _long, _pointer = ctypes.c_int, ctypes.c_uint32, ctypes.c_long, ctypes.c_void_p
Info = _struct(
    "Info",
    version=ctypes.c_ubyte * 3,
    coded=_uint * 2,
    size=_uint * 2,
    place=_uint * 2,
    rate=_uint * 2,
    aspect=_uint * 2,
    space=_int,
    format=_int,
    bits=_int,
    quality=_int,
    key_shift=_int,
)
Plane = _struct("Plane", width=_int, height=_int, stride=_int, data=_pointer)
Packet = _struct(
    "Packet", data=_pointer, size=_long, first=_long, last=_long, place=ctypes.c_int64, number=ctypes.c_int64
)
Page = _struct("Page", head=_pointer, head_size=_long, body=_pointer, body_size=_long)


class Encoder:
    """One film file. Its pictures have the file's size."""

    def __init__(self, path, width, height, quality):
        self.ogg, self.common, self.theora = _library("ogg"), _library("theoradec"), _library("theoraenc")
        self.theora.th_encode_alloc.restype = _pointer
        self.file, self.stream = open(path, "wb"), ctypes.create_string_buffer(1024)
        info = Info()
        self.common.th_info_init(ctypes.byref(info))
        info.coded[:] = (width + 15) // 16 * 16, (height + 15) // 16 * 16
        info.size[:], info.rate[:], info.aspect[:] = (width, height), (RATE, 1), (1, 1)
        info.quality, info.key_shift = round(quality * 6.3), 6
        self.coder = _pointer(self.theora.th_encode_alloc(ctypes.byref(info)))
        self.planes = [numpy.zeros((info.coded[1] // part, info.coded[0] // part), numpy.uint8) for part in (1, 2, 2)]
        self._set(SET_KEYS, KEY_EVERY)
        self._set(SET_SPEED, FAST)
        self.ogg.ogg_stream_init(self.stream, _int(zlib.crc32(os.path.basename(path).encode()) >> 1))
        comment, packet = ctypes.create_string_buffer(64), Packet()
        while self.theora.th_encode_flushheader(self.coder, comment, ctypes.byref(packet)) > 0:
            self.ogg.ogg_stream_packetin(self.stream, ctypes.byref(packet))
            if packet.first:
                self._write(self.ogg.ogg_stream_flush)
        self._write(self.ogg.ogg_stream_flush)

    def _set(self, what, value):
        self.theora.th_encode_ctl(self.coder, what, ctypes.byref(_int(value)), ctypes.c_size_t(4))

    def _write(self, pages):
        page = Page()
        while pages(self.stream, ctypes.byref(page)) > 0:
            self.file.write(ctypes.string_at(page.head, page.head_size) + ctypes.string_at(page.body, page.body_size))

    def add(self, planes, repeats, last):
        """Brightness, and the differences at half the size."""
        for own, new in zip(self.planes, planes):
            own[: new.shape[0], : new.shape[1]] = new
        self._set(SET_REPEATS, repeats)
        picture = (Plane * 3)(*(Plane(*p.shape[::-1], p.shape[1], p.ctypes.data) for p in self.planes))
        if self.theora.th_encode_ycbcr_in(self.coder, picture) != 0:
            raise RuntimeError("the film's pictures can't be coded")
        packet = Packet()
        while self.theora.th_encode_packetout(self.coder, _int(last), ctypes.byref(packet)) > 0:
            self.ogg.ogg_stream_packetin(self.stream, ctypes.byref(packet))
        self._write(self.ogg.ogg_stream_flush if last else self.ogg.ogg_stream_pageout)

    def close(self):
        self.file.close()
        self.theora.th_encode_free(self.coder)
        self.ogg.ogg_stream_clear(self.stream)


def _in_planes(frame, sizes):
    """The planes of a picture at each of the sizes."""
    bright, *differences = frame.convert("YCbCr").point(RANGES).split()
    for width, height in sizes:
        parts = [bright, *(plane.reduce(2) for plane in differences)]
        wanted = [(width, height), (width // 2, height // 2), (width // 2, height // 2)]
        yield [
            numpy.asarray(part if part.size == size else part.resize(size, Image.Resampling.BILINEAR))
            for part, size in zip(parts, wanted)
        ]


def save(paths, frames, quality=7):
    """Paths: {path: (width, height)}; frames: pictures of Pillow, red, green, blue, 25 a second. One that is given again and
    again costs nothing more."""
    beside = {path: f"{path}.{os.getpid()}.part" for path in paths}
    try:
        with contextlib.ExitStack() as open_files:
            films = [
                open_files.enter_context(contextlib.closing(Encoder(beside[path], *size, quality)))
                for path, size in paths.items()
            ]
            frames, repeats = iter(frames), 0
            frame = next(frames)
            while frame:
                following = next(frames, None)
                if following is frame and repeats < KEY_EVERY - 1:
                    repeats += 1
                    continue
                for film, planes in zip(films, _in_planes(frame, paths.values())):
                    film.add(planes, repeats, following is None)
                frame, repeats = following, 0
        for path, part in beside.items():
            os.replace(part, path)
    finally:
        for part in beside.values():
            if os.path.exists(part):
                os.remove(part)
