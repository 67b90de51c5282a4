"""Finds what a camera sees of a model: each ray steps forward by its distance from a solid until it touches it."""

import numpy

from world.materials import Surface

BATCH = 16384  # rays that are followed together; more would not stay in the processor's cache
COARSE = 4
CORNERS = numpy.float32(((1, -1, -1), (-1, -1, 1), (-1, 1, -1), (1, 1, 1)))


def unit(vector, axis=-1):
    vector = numpy.asarray(vector, numpy.float32)
    return vector / (numpy.sqrt((vector * vector).sum(axis, keepdims=True)) + 1e-12)


class Camera:
    """At the point that it aims at, it sees `span` from the picture's bottom to its top."""

    def __init__(self, eye, aim, span, width, height):
        self.eye, self.aim, self.span, self.width, self.height = (
            numpy.float32(eye),
            numpy.float32(aim),
            span,
            width,
            height,
        )
        self.ahead = unit(self.aim - self.eye)
        self.right = unit(numpy.cross(self.ahead, (0, 1, 0)))
        self.up = numpy.cross(self.right, self.ahead)
        self.pixel = float(span / height / numpy.linalg.norm(self.aim - self.eye))  # its size at the distance 1

    def finer(self, times):
        return Camera(self.eye, self.aim, self.span, round(self.width * times), round(self.height * times))

    def rays(self):
        y, x = numpy.mgrid[0 : self.height, 0 : self.width].astype(numpy.float32)[..., None] + 0.5
        return unit(self.ahead + ((x - self.width / 2) * self.right + (self.height / 2 - y) * self.up) * self.pixel)

    def see(self, points):
        """Columns, rows and depths."""
        offset = points - self.eye
        depth = offset @ self.ahead
        scale = 1 / (numpy.maximum(depth, 1e-3) * self.pixel)
        return self.width / 2 + offset @ self.right * scale, self.height / 2 - offset @ self.up * scale, depth


def _follow(solid, eye, rays, near, far, tolerance):
    """How far each ray (columns of x, y, z) goes until it is within tolerance x its length; infinite if it never is."""
    found = numpy.full(len(near), numpy.inf, numpy.float32)
    wanted = numpy.flatnonzero(near < far)
    for first in range(0, len(wanted), BATCH):
        index = wanted[first : first + BATCH]
        way, gone, end = rays[:, index], near[index], far[index]
        for _ in range(90):
            distance = solid.distance(*(eye + way * gone))
            touched = distance < gone * tolerance
            found[index[touched]] = gone[touched]
            gone = gone + distance
            going = numpy.flatnonzero(~touched & (gone < end))
            if not len(going):
                break
            index, way, gone, end = index[going], way[:, going], gone[going], end[going]
        else:
            found[index] = gone  # it has crept along the surface all this time
    return found


def _through_box(solid, eye, rays, margin):
    inverse = 1 / numpy.where(rays == 0, numpy.float32(1e-9), rays)
    one, other = ((numpy.float32(side)[:, None] - eye) * inverse for side in (solid.low - margin, solid.high + margin))
    return numpy.maximum(numpy.minimum(one, other).max(0), 0), numpy.maximum(one, other).min(0)


def _meet(part, camera, rays, depth):
    """The window of the picture that a part may fill, and the distances at which it is nearer than `depth` there."""
    solid, _, matrix, place = part
    columns, rows, depths = camera.see(solid.corners() @ matrix.T + place)
    if depths.max() <= 0:
        return None
    window = tuple(
        slice(0, size)
        if depths.min() <= 0
        else slice(*numpy.clip((seen.min() - 1, seen.max() + 2), 0, size).astype(int))
        for seen, size in ((rows, camera.height), (columns, camera.width))
    )
    limit = depth[window]
    if not limit.size:
        return None
    size = float(numpy.linalg.norm(matrix[0]))
    back = numpy.float32(matrix.T / size)
    eye = numpy.float32(back @ (camera.eye - place) / size)[:, None]
    own = back @ rays[window].reshape(-1, 3).T
    near, far = _through_box(solid, eye, own, 0.002)
    if limit.size > 6000:  # thick rays go first; the thin ones begin where those have stopped
        rows, columns = (numpy.minimum(numpy.arange(0, n, COARSE) + COARSE // 2, n - 1) for n in limit.shape)
        thick = own[:, (rows[:, None] * limit.shape[1] + columns).ravel()]
        tolerance = camera.pixel * COARSE * 0.9
        margin = tolerance * float(depths.max()) / size
        start = _follow(solid, eye, thick, *_through_box(solid, eye, thick, margin), tolerance)
        start = start.reshape(len(rows), -1).repeat(COARSE, 0).repeat(COARSE, 1)
        near = numpy.maximum(near, start[: limit.shape[0], : limit.shape[1]].ravel())
    found = _follow(solid, eye, own, near, numpy.minimum(far, limit.ravel() / size), camera.pixel * 0.4)
    return window, found.reshape(limit.shape) * size


def depths(parts, camera, rays):
    """For each pixel the distance of the nearest part, and its number; -1 where there is none."""
    depth = numpy.full(rays.shape[:2], numpy.inf, numpy.float32)
    owner = numpy.full(depth.shape, -1, numpy.int32)
    nearness = [(matrix @ (s.low + s.high) / 2 + place - camera.eye) @ camera.ahead for s, _, matrix, place in parts]
    for number in numpy.argsort(nearness):  # what is hidden already needs no rays
        if met := _meet(parts[number], camera, rays, depth):
            window, found = met
            nearer = found < depth[window]
            depth[window][nearer], owner[window][nearer] = found[nearer], number
    return depth, owner


def before(part, camera, rays, depth):
    """The pixels (their flat numbers) in which a part lies before `depth`, and its distances there."""
    met = _meet(part, camera, rays, depth)
    if not met:
        return numpy.zeros(0, int), numpy.zeros(0, numpy.float32)
    window, found = met
    rows, columns = numpy.nonzero(found < depth[window])
    return (rows + window[0].start) * camera.width + columns + window[1].start, found[rows, columns]


def surface(part, points, reach):
    """The part's surface at these points of the scene, and its normals there; detail below `reach` is evened out."""
    solid, material, matrix, place = part
    size = float(numpy.linalg.norm(matrix[0]))
    back = numpy.float32(matrix.T / size)
    own, reach = back @ (points - numpy.float32(place)).T / size, reach / size
    around = numpy.array([solid.distance(*(own + corner[:, None] * reach)) for corner in CORNERS])
    normal = unit(CORNERS.T @ around, 0)
    found = Surface(own, normal, (around.mean(0) - solid.distance(*own)) / reach, material)
    for layer in material.layers:
        layer(found)
    found.height *= size
    return found, normal.T @ back
