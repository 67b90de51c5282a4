"""Lights a model and takes its picture: a soft key light with shadows, coloured rims, occlusion, a sky that metal mirrors."""

from dataclasses import dataclass

import numpy
from scipy import ndimage

from noise import ramp
from world import finish, marcher
from world.marcher import Camera, unit
from world.materials import linear

BLOOD = numpy.float32((1.0, 0.30, 0.16))


@dataclass
class Light:
    toward: tuple  # where it comes from
    colour: object
    strength: float
    soft: float = 0.0  # width of its shadows' edges, as a share of the stage; 0 casts none


@dataclass
class Lighting:
    lights: list
    stage: tuple  # middle and radius of what casts shadows
    sky: object  # the light from directions (rows of x, y, z)
    nook: float  # how far a surface darkens its neighbours
    lamps: tuple = ()  # place, colour, strength, reach: lights in the scene, without shadows
    mist: object = None  # changes the light of points, given their places, distances and rays


def dome(above, level, below):
    """A sky of three colours, each with its strength."""
    top, middle, bottom = (linear(colour) * strength for colour, strength in (above, level, below))

    def sky(ways):
        up = ways[:, 1:2]
        return middle + (top - middle) * ramp(up, 0, 0.7) + (bottom - middle) * ramp(up, 0, -0.35)

    return sky


def house_lights(rim, stage, nook, key=(-0.62, 0.62, 0.52), strength=2.4, fill=1.0):
    """The light of all figures and devices: warm from the upper left, weak and blue from the right, a rim from behind."""
    lights = [
        Light(key, "#FFEEDC", strength, 0.012),
        Light((0.75, 0.3, -0.78), rim, 5.0, 0.012),
        Light((-0.8, 0.3, -0.8), "#9CB8F0", 1.3),
        Light((0.8, -0.2, 0.55), "#6E8CD0", 0.22 * fill),
    ]
    sky = dome(("#B8CCF0", 0.42 * fill), ("#8090B0", 0.30 * fill), ("#403838", 0.25 * fill))
    return Lighting(lights, stage, sky, nook)


def _unshadowed(parts, light, stage, points, normals, size):
    """The share of a light that reaches each point."""
    middle, radius = stage
    camera = Camera(numpy.add(middle, unit(light.toward) * radius * 30), middle, radius * 2, size, size)
    depth, _ = marcher.depths(parts, camera, camera.rays())
    texel, spread = radius * 2 / size, max(1.0, light.soft * size / 2)
    lifted = points + normals * (texel * (1 + 0.8 * spread))
    columns, rows, _ = camera.see(lifted)
    away = numpy.linalg.norm(lifted - camera.eye, axis=1) - texel
    depth, reached, taps = numpy.pad(depth, 1, constant_values=numpy.inf), 0, 12
    for tap in range(taps):
        reach = spread * ((tap + 0.5) / taps) ** 0.5
        row = numpy.clip(rows + 1 + reach * numpy.sin(tap * 2.4), 0, size + 1).astype(numpy.int32)
        column = numpy.clip(columns + 1 + reach * numpy.cos(tap * 2.4), 0, size + 1).astype(numpy.int32)
        reached = reached + numpy.clip((depth[row, column] - away) / (texel * spread) + 1, 0, 1)
    return reached / taps


def _openness(points, normals, reach, pixels):
    """How little each pixel is hemmed in by what the picture shows around it; `pixels` is the reach on the picture."""
    height, width = points.shape[:2]
    points, normals = (numpy.ascontiguousarray(numpy.moveaxis(field[::2, ::2], 2, 0)) for field in (points, normals))
    margin, taps, hemmed = int(pixels / 2) + 2, 36, 0
    padded = numpy.pad(points, ((0, 0), (margin, margin), (margin, margin)), "edge")
    for tap in range(taps):
        far = 1 + pixels / 2 * (tap / taps) ** 1.7
        row, column = margin + round(far * numpy.sin(tap * 2.4)), margin + round(far * numpy.cos(tap * 2.4))
        way = padded[:, row : row + points.shape[1], column : column + points.shape[2]] - points
        length = numpy.sqrt((way * way).sum(0)) + 1e-6
        hemmed = hemmed + numpy.maximum((way * normals).sum(0) / length - 0.12, 0) / (1 + (length / reach) ** 2)
    openness = ndimage.gaussian_filter(numpy.clip(1 - hemmed * (3.0 / taps), 0.05, 1), 0.6)
    return finish.resized(openness[..., None], width, height)[..., 0]


def _slope(height, owner, axis):
    step = numpy.diff(height, axis=axis, append=0) * (numpy.diff(owner, axis=axis, append=-2) == 0)
    return ((step + numpy.roll(step, 1, axis)) / 2).astype(numpy.float32)


class View:
    """What a camera sees of some parts, as rows for the pixels that show anything."""

    def __init__(self, parts, camera):
        self.all_rays = camera.rays()
        self.depth, owner = marcher.depths(parts, camera, self.all_rays)
        self.seen = numpy.flatnonzero(owner >= 0)
        self.rays, self.away = self.all_rays.reshape(-1, 3)[self.seen], self.depth.ravel()[self.seen]
        self.points = camera.eye + self.rays * self.away[:, None]
        self.normals, self.colour, self.glow = numpy.zeros((3, len(self.seen), 3), numpy.float32)
        self.rough, self.metal, self.flesh, height = numpy.zeros((4, len(self.seen)), numpy.float32)
        owners = owner.ravel()[self.seen]
        order = numpy.argsort(owners, kind="stable")
        for whole in numpy.split(order, numpy.flatnonzero(numpy.diff(owners[order])) + 1):
            for first in range(0, len(whole), marcher.BATCH):
                index = whole[first : first + marcher.BATCH]
                part = parts[owners[index[0]]]
                s, self.normals[index] = marcher.surface(
                    part, self.points[index], self.away[index] * camera.pixel * 0.9
                )
                self.colour[index], self.glow[index], self.rough[index] = s.colour, s.glow, numpy.clip(s.rough, 0.1, 1)
                self.metal[index], self.flesh[index], height[index] = s.metal, part[1].flesh, s.height
        height = self.picture(height)
        across, down = (_slope(height, owner, axis).ravel()[self.seen, None] for axis in (1, 0))
        tilt = (down * camera.up - across * camera.right) / (self.away[:, None] * camera.pixel)
        self.bumped = unit(self.normals + numpy.clip(tilt, -0.8, 0.8))

    def picture(self, values, empty=0.0):
        whole = numpy.full((self.depth.size, *values.shape[1:]), empty, numpy.float32)
        whole[self.seen] = values
        return whole.reshape(*self.depth.shape, *values.shape[1:])


def _dot(one, other):
    return numpy.einsum("ij,ij->i", one, numpy.broadcast_to(other, one.shape))


def _lit(view, toward, reached, matt, mirror):
    """What one light of strength 1 adds."""
    facing, half = _dot(view.bumped, toward), unit(toward - view.rays)
    direct = numpy.maximum(facing, 0) * reached
    creeping = (numpy.clip((facing + 0.3) / 1.3, 0, 1) * numpy.sqrt(reached) - direct).clip(0) * view.flesh
    wide = view.rough**4 + 0.002  # no light is a point
    spot = wide / (4 * (_dot(view.bumped, half) ** 2 * (wide - 1) + 1) ** 2)
    grazing = (1 - numpy.clip(-_dot(view.rays, half), 0, 1))[:, None] ** 5
    gloss = (mirror + (1 - mirror) * grazing) * numpy.minimum(spot / (0.3 + 0.7 * direct) * direct, 14)[:, None]
    return matt * (direct[:, None] + creeping[:, None] * BLOOD) + gloss


def _shaded(view, parts, camera, lighting):
    pixels = min(lighting.nook * camera.height / camera.span, camera.height / 6)
    openness = _openness(view.picture(view.points, 1e5), view.picture(view.normals), lighting.nook, pixels)
    openness, metal = openness.ravel()[view.seen], view.metal[:, None]
    matt, mirror = view.colour * (1 - 0.85 * metal), 0.035 + (view.colour - 0.035) * metal
    facing = -_dot(view.bumped, view.rays)[:, None]
    sheen = mirror + (1 - mirror) * (1 - facing.clip(0, 1)) ** 4 * (1 - view.rough[:, None]) ** 2
    mirrored = unit(view.rays + view.bumped * (2 * facing + view.rough[:, None] ** 2 * 2))
    spill = finish.blurred(view.picture(view.glow), pixels * 0.5).reshape(-1, 3)[view.seen]
    light = matt * lighting.sky(unit(view.bumped + numpy.float32((0, 0.35, 0)))) + sheen * lighting.sky(mirrored) * 1.5
    light = (light + view.colour * spill * 1.6) * openness[:, None] ** 1.5
    size = int(numpy.clip(max(camera.width, camera.height) * 0.6, 96, 900))
    for number, source in enumerate(lighting.lights):
        reached = openness**2
        if source.soft:
            reached = _unshadowed(
                parts, source, lighting.stage, view.points, view.normals, size // (2 if number else 1)
            )
            reached = reached * (0.35 + 0.65 * openness)
        light += _lit(view, unit(source.toward), reached, matt, mirror) * (linear(source.colour) * source.strength)
    for place, colour, strength, reach in lighting.lamps:
        way = numpy.float32(place) - view.points
        reached = openness / (1 + _dot(way, way) / reach**2) ** 1.5
        light += _lit(view, unit(way), reached, matt, mirror) * (linear(colour) * strength)
    light += view.glow * (0.45 + 0.55 * facing.clip(0, 1))
    return lighting.mist(light, view.points, view.away, view.rays) if lighting.mist else light


def expose(model, camera, lighting, fine=2, behind=None):
    """The light that reaches the camera, with alpha, and each pixel's distance. Fine: rays along a pixel's side. Behind: the
    light where no part is, as a function of the rays."""
    large = camera.finer(fine)
    solid = [part for part in model.parts if not part[1].veil]
    view = View(solid, large)
    light = view.picture(numpy.column_stack([_shaded(view, solid, large, lighting), numpy.ones_like(view.away)]))
    flat, rays = light.reshape(-1, 4), view.all_rays.reshape(-1, 3)
    if behind:
        empty = flat[:, 3] == 0
        flat[empty, :3], flat[empty, 3] = behind(rays[empty]), 1
    for part in model.parts:
        if veil := part[1].veil:
            index, away = marcher.before(part, large, view.all_rays, view.depth)
            s, normals = marcher.surface(part, large.eye + rays[index] * away[:, None], away * large.pixel)
            facing = numpy.abs(_dot(normals, rays[index])).clip(0, 1)
            flat[index, :3] += s.glow * ((1 - facing) ** veil if veil > 0 else facing**-veil)[:, None]
    flat[:, :3] = numpy.minimum(flat[:, :3], 9)
    small = finish.resized(light, camera.width, camera.height, finish.Image.Resampling.HAMMING)
    depth = finish.resized(view.depth[..., None], camera.width, camera.height, finish.Image.Resampling.NEAREST)
    return small, depth[..., 0]


def photograph(model, camera, lighting, fine=2, behind=None, bloom=1.0):
    return finish.develop(expose(model, camera, lighting, fine, behind)[0], bloom)
