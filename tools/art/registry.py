"""What can be drawn. Every drawing module registers its jobs here while it is loaded; make_art runs them."""

import os
import zlib
from dataclasses import dataclass, field

import numpy

import files

NEEDS = ("must", "should", "can wait")


@dataclass
class Job:
    """One call of a drawing function. It may save any number of pictures."""
    draw: object
    arguments: tuple
    need: str
    cost: float  # seconds, roughly; the longest start first
    tables: tuple = field(default_factory=tuple)  # data files that the drawing reads, besides its modules' `reads`
    film: bool = False  # a film or its music: the game can do without

    @property
    def name(self):
        words = [self.draw.__module__, self.draw.__name__, *map(str, self.arguments)]
        return " ".join(words)


jobs = []


def job(draw, *arguments, need="must", cost=1.0, tables=(), film=False):
    """Has make_art call draw(out, *arguments). `out` is an Output."""
    if need not in NEEDS:
        raise ValueError(f"need is one of {NEEDS}, not {need!r}")
    jobs.append(Job(draw, arguments, need, cost, tuple(tables), film))


class Output:
    """Where a job puts its pictures."""

    def __init__(self, folder, draft):
        self.folder = folder
        self.saved = []
        self.asked_draft = False
        self._draft = draft

    @property
    def draft(self):
        """True when a quick, rough picture will do. Whoever asks has his picture made again for the real game."""
        self.asked_draft = True
        return self._draft

    def path(self, name):
        """The place of a file that the job writes itself, with a program such as ffmpeg. Its folder exists."""
        path = os.path.join(self.folder, name)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        self.saved.append(name)
        return path

    def save(self, name, pixels):
        """Saves rows of red, green, blue, alpha (bytes, or floats from 0 to 1; alpha not multiplied in) as .tga, .png or
        .dds."""
        files.save(self.path(name), pixels)


def random(name):
    """Random numbers that belong to a name, such as "Race05/CR2"; adding a picture changes no other."""
    return numpy.random.default_rng(zlib.crc32(name.encode()))
