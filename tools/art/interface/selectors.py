"""The bracket that marks a place on the galaxy map, frame by frame."""

import math

import numpy

import look
from noise import ramp
from registry import job

SIZE, COLUMNS, FRAMES = 340, 6, 12


def bracket(c, reach, colour, alpha, turn=0.0, glow=0.5):
    """Four corners, `reach` texels from the middle, with a tick in the middle of each side."""
    middle = SIZE / 2
    c.pen.save()
    c.pen.translate(middle, middle)
    c.pen.rotate(turn)
    for quarter in range(4):
        c.pen.rotate(math.pi / 2)
        corner = [(reach - 62, -reach), (reach - 18, -reach), (reach, -reach + 18), (reach, -reach + 62)]
        for width, strength in ((16, 0.10), (11, 0.16), (6, 1.0)):
            c.line(corner, colour, width, alpha * strength * (1 if strength == 1 else glow * 2))
        c.line([(reach, -16), (reach - 9, 0), (reach, 16)], colour, 4, alpha * 0.8)
        c.line([(reach - 74, -reach + 9), (reach - 22, -reach + 9)], colour, 2, alpha * 0.5)
    c.pen.restore()


def frame(phase, step):
    """Arrival flies in, idle breathes, engage turns red and locks."""
    c = look.Canvas(SIZE, SIZE)
    share = step / (FRAMES - 1)
    if phase == 0:
        settled = 1 - (1 - share) ** 3
        bracket(c, 162 - 20 * settled, look.CAPTION, settled, (1 - settled) * 0.35)
    elif phase == 1:
        breath = math.sin(2 * math.pi * step / FRAMES)
        bracket(c, 142 + 4 * breath, look.CAPTION, 1, glow=0.5 + 0.3 * breath)
    else:
        heat = float(ramp(numpy.float32(share), 0, 0.5))
        colour = "#" + "".join(f"{round(a + (b - a) * heat):02X}" for a, b in zip((0xA4, 0xC6, 0xFF), (0xFF, 0x30, 0x28)))
        grip = math.sin(min(1, share * 1.4) * math.pi) * 10
        bracket(c, 142 - 12 * heat + grip * (1 - share), colour, 1, glow=0.5 + 0.5 * heat)
    return c.pixels()


def galaxy_selectors(out):
    sheet = numpy.zeros((2048, 2048, 4), numpy.uint8)
    for phase in range(3):
        for step in range(FRAMES):
            row, column = 2 * phase + step // COLUMNS, step % COLUMNS
            sheet[row * SIZE:(row + 1) * SIZE, column * SIZE:(column + 1) * SIZE] = frame(phase, step)
    out.save("screens/galaxyMap/Galaxy_Selectors.png", sheet)


job(galaxy_selectors, cost=3)
