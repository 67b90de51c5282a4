"""What films are laid together from: still pictures that move over one another, and light."""

import cairo
import numpy
from PIL import Image
from scipy import ndimage

import look
import noise
import words
from interface.galaxies import galaxy_picture
from interface.space import deep_space
from noise import mix, ramp
from world import finish, globes
from world.planets import AIRS, clouds, world

WIDTH, HEIGHT = 1920, 1080
CALM = "calm"  # what a shot answers when it moves so slowly that every second picture may be left out


def surface(picture):
    """A picture (straight alpha) as something that cairo can paint."""
    picture = numpy.clip(numpy.asarray(picture, numpy.float32), 0, 1)
    data = numpy.empty(picture.shape, numpy.uint8)
    data[..., :3] = picture[..., 2::-1] * picture[..., 3:] * 255 + 0.5
    data[..., 3] = picture[..., 3] * 255 + 0.5
    return cairo.ImageSurface.create_for_data(
        memoryview(data).cast("B"), cairo.FORMAT_ARGB32, data.shape[1], data.shape[0]
    )


class Stage:
    def __init__(self):
        self.surface = cairo.ImageSurface(cairo.FORMAT_RGB24, WIDTH, HEIGHT)
        self.pen = cairo.Context(self.surface)

    def clear(self):
        self.pen.set_source_rgb(0, 0, 0)
        self.pen.paint()

    def lay(self, sprite, x, y, size=1.0, turn=0.0, alpha=1.0, flat=1.0, tilt=0.0, light=False, clip=None):
        """The sprite's middle at (x, y); flat and tilt lay a disk down. Light is added to what is there. Clip: -1 the upper
        half only, 1 the lower one, as the tilted disk lies."""
        if size < 0.001 or alpha <= 0:
            return
        pen = self.pen
        pen.save()
        pen.translate(x, y)
        pen.rotate(tilt)
        if clip:
            pen.rectangle(-4000, min(0, clip * 4000), 8000, 4000)
            pen.clip()
        pen.scale(size, size * flat)
        pen.rotate(turn)
        pen.set_source_surface(sprite, -sprite.get_width() / 2, -sprite.get_height() / 2)
        pen.get_source().set_filter(cairo.FILTER_BILINEAR if size > 0.6 else cairo.FILTER_GOOD)
        pen.set_operator(cairo.OPERATOR_ADD if light else cairo.OPERATOR_OVER)
        pen.paint_with_alpha(max(0.0, min(1.0, alpha)))
        pen.restore()

    def lay_part(self, sprite, x, y, size, middle_x, middle_y, reach):
        """What lies within reach of a place on the sprite, counted from its middle; softly cut out."""
        if reach <= 0:
            return
        pen = self.pen
        pen.save()
        pen.translate(x, y)
        pen.scale(size, size)
        pen.rectangle(middle_x - reach, middle_y - reach, 2 * reach, 2 * reach)
        pen.clip()
        soft = cairo.RadialGradient(middle_x, middle_y, 0, middle_x, middle_y, reach)
        soft.add_color_stop_rgba(0.4, 0, 0, 0, 1)
        soft.add_color_stop_rgba(1, 0, 0, 0, 0)
        pen.set_source_surface(sprite, -sprite.get_width() / 2, -sprite.get_height() / 2)
        pen.mask(soft)
        pen.restore()

    def shade(self, amount, colour=(0, 0, 0)):
        if amount > 0:
            self.pen.set_source_rgba(*colour, min(1.0, amount))
            self.pen.paint()

    def picture(self):
        self.surface.flush()
        return Image.frombytes("RGB", (WIDTH, HEIGHT), bytes(self.surface.get_data()), "raw", "BGRX")


# --- What is laid on the stage


def space(name, *hues, size=0.7):
    """A sky that is a little larger than the stage, so that it can drift. It is all soft, so it is drawn smaller."""
    sky = deep_space(name, hues, 0.9, int(2850 * size), int(1243 * size), int(2160 * size), calm=0.2, dark=0.6)
    picture = noise.opaque(numpy.clip(sky, 0, 1))
    return surface(finish.resized(picture, 2160, 1243, Image.Resampling.BICUBIC))


def planet(kind, size=1000, turn=0.2, tilt=0.35):
    detail = 1280 if size > 700 else 1024 if size > 400 else 512
    colour, height, _ = world(kind, detail)
    slopes = None if height is None else globes.relief(height, 8)
    if kind in ("terran", "oceanic", "earth", "toxic"):
        cover = clouds(kind, detail)
        colour = mix(colour, numpy.ones(3), cover * 0.9)
        slopes = [slope * (1 - 0.8 * cover) for slope in slopes]
    return surface(globes.globe(colour, size, turn, tilt, slopes, look.rgb(AIRS.get(kind, "#8090A8")), edge=1))


def galaxy(number):
    picture = galaxy_picture(number)
    middle, half = picture.shape[1] // 2, picture.shape[0] // 2
    return surface(picture[:, middle - half : middle + half])


def glow(colour, size=600, sharp=2.5):
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    distance = numpy.hypot(x, y)
    light = numpy.clip(1 - distance, 0, 1) ** sharp
    core = numpy.exp(-((distance / 0.10) ** 2))
    tint = mix(look.rgb(colour) * numpy.ones((size, size, 1)), numpy.ones(3), core * 0.8)
    alpha = 1 - (1 - 0.8 * light) * (1 - core)  # a flat middle would fade to a grey disk
    return surface(numpy.dstack([tint, alpha]))


def sun(colour="#FFC878", size=900):
    """White-hot and opaque in its middle, with a corona that falls off softly."""
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    distance = numpy.hypot(x, y)
    light = (0.085 / numpy.maximum(distance, 0.01)) ** 1.7 * ramp(distance, 1, 0.3)
    hot = mix(look.rgb(colour) * numpy.ones((size, size, 1)), numpy.ones(3), ramp(light, 0.25, 1.4))
    return surface(numpy.dstack([hot, 1 - numpy.exp(-light * 2.2)]))


def lettering(text, capital=90, colour="#C4DBFF", face="Jura-Bold", spacing=0.45):
    shape, _ = words.mask(text, face, capital, spacing)
    shape = numpy.pad(shape, 60)
    soft = numpy.clip(ndimage.gaussian_filter(shape, 16) * 1.2, 0, 0.7)
    alpha = numpy.maximum(shape, soft)
    return surface(
        numpy.dstack([mix(look.rgb("#3A6CC8") * numpy.ones((*shape.shape, 1)), look.rgb(colour), shape), alpha])
    )


# --- Time


def ease(t):
    return t * t * (3 - 2 * t)


def between(t, start, end):
    """0 before start, 1 after end."""
    return ease(max(0.0, min(1.0, (t - start) / (end - start))))


def in_and_out(stage, t, share=0.04):
    """Out of the dark and back into it."""
    stage.shade(1 - between(t, 0, share) * (1 - between(t, 1 - share, 1)))


def shots(*parts, dark=1.1):
    """A film of shots with cuts between them. Parts: the seconds of each, and what draws a moment of it. Dark: how many
    seconds it takes to fade; 0 where the last picture stays."""
    whole = sum(length for length, _ in parts)

    def draw(stage, t):
        now = t * whole
        for length, shot in parts:
            if now < length or shot is parts[-1][1]:
                pace = shot(stage, now / length)
                break
            now -= length
        stage.shade(
            1 - between(t * whole, 0, 0.8) * (1 - (dark and between(t * whole, whole - dark - 0.1, whole - 0.1)))
        )
        return pace

    return draw
