"""Solids as distance fields: a solid tells for arrays x, y, z how far each point is from its skin, below 0 inside.

x runs to the right, y up, z toward the viewer. `a | b` joins, `a - b` cuts away, `a & b` keeps what both share; blend()
and carve() do so with soft transitions.
"""

import numpy
from numpy import abs as absolute
from numpy import maximum, minimum, sqrt

FAR = 1e4


def clip(values, low, high):  # numpy's own takes longer to start than to do this
    return minimum(maximum(values, low), high)


def rotation(x=0.0, y=0.0, z=0.0):
    """Degrees about z, then x, then y. About x the front dips, about y it turns to the right, about z the right side rises."""
    (sx, sy, sz), (cx, cy, cz) = numpy.sin(numpy.radians((x, y, z))), numpy.cos(numpy.radians((x, y, z)))
    return (
        numpy.array(((cy, 0, sy), (0, 1, 0), (-sy, 0, cy)))
        @ numpy.array(((1, 0, 0), (0, cx, -sx), (0, sx, cx)))
        @ numpy.array(((cz, -sz, 0), (sz, cz, 0), (0, 0, 1)))
    )


def floats(values):
    """Three plain numbers, which leave arrays in single precision."""
    return [float(value) for value in numpy.broadcast_to(values, 3)]


class Solid:
    def __init__(self, distance, low, high):
        self.distance, self.low, self.high = distance, numpy.array(floats(low)), numpy.array(floats(high))

    def corners(self):
        return numpy.array(numpy.meshgrid(*zip(self.low, self.high))).reshape(3, 8).T

    def changed(self, distance, margin=0.0):
        return Solid(distance, self.low - margin, self.high + margin)

    def __or__(self, other):
        return blend(0, self, other)

    def __sub__(self, other):
        return self.carve(0, other)

    def __and__(self, other):
        return self.within(0, other)

    def carve(self, soft, *others):
        def distance(*p):
            found = self.distance(*p)
            for other in others:
                found = -nearer(-found, other.distance(*p), soft)
            return found

        return self.changed(distance)

    def within(self, soft, other):
        return Solid(
            lambda *p: -nearer(-self.distance(*p), -other.distance(*p), soft),
            maximum(self.low, other.low),
            minimum(self.high, other.high),
        )

    def at(self, *place):
        a, b, c = floats(place)
        return Solid(lambda x, y, z: self.distance(x - a, y - b, z - c), self.low + place, self.high + place)

    def turned(self, x=0.0, y=0.0, z=0.0):
        if not (x or y or z):
            return self
        matrix = rotation(x, y, z)
        corners, back = self.corners() @ matrix.T, matrix.T.astype(numpy.float32)
        return Solid(lambda *p: self.distance(*(back @ numpy.array(p))), corners.min(0), corners.max(0))

    def stretched(self, *size):
        (a, b, c), least = floats(size), min(floats(size))
        return Solid(lambda x, y, z: self.distance(x / a, y / b, z / c) * least, self.low * size, self.high * size)

    def mirrored(self):
        """What lies right of the middle, on both sides."""
        return Solid(lambda x, y, z: self.distance(absolute(x), y, z), (-self.high[0], *self.low[1:]), self.high)

    def grown(self, by):
        return self.changed(lambda *p: self.distance(*p) - by, max(by, 0))

    def shell(self, half):
        return self.changed(lambda *p: absolute(self.distance(*p)) - half, half)

    def raised(self, height, by):
        """The skin lifted by height(x, y, z), from -1 to 1, times `by`."""
        return self.changed(lambda *p: (self.distance(*p) - by * height(*p)) * 0.75, abs(by))

    def bent(self, move, margin):
        """Looked up at move(x, y, z), which is never farther off than the margin."""
        return self.changed(lambda *p: self.distance(*move(*p)) * 0.8, margin)

    def around(self, count):
        """What lies toward +z, so many times round the y axis."""
        step, reach = 2 * numpy.pi / count, numpy.hypot(*absolute(self.corners()).max(0)[::2])

        def distance(x, y, z):
            angle, radius = numpy.arctan2(x, z), sqrt(x * x + z * z)
            angle -= numpy.rint(angle / step) * step
            return self.distance(radius * numpy.sin(angle), y, radius * numpy.cos(angle))

        return Solid(distance, (-reach, self.low[1], -reach), (reach, self.high[1], reach))

    def row(self, count, step, axis=0):
        """So many of it, the first in its place."""
        middle = float(self.low[axis] + self.high[axis]) / 2

        def distance(*p):
            p = list(p)
            p[axis] = p[axis] - clip(numpy.rint((p[axis] - middle) / step), 0, count - 1) * step
            return self.distance(*p)

        last = numpy.eye(3)[axis] * step * (count - 1)
        return Solid(distance, minimum(self.low, self.low + last), maximum(self.high, self.high + last))


def nearer(one, other, soft):
    if not soft:
        return minimum(one, other)
    overlap = maximum(soft - absolute(one - other), 0)
    return minimum(one, other) - overlap * overlap * (0.25 / soft)


def blend(soft, *solids):
    def distance(*p):
        found = solids[0].distance(*p)
        for solid in solids[1:]:
            found = nearer(found, solid.distance(*p), soft)
        return found

    low, high = numpy.min([s.low for s in solids], 0), numpy.max([s.high for s in solids], 0)
    return Solid(distance, low - soft / 3, high + soft / 3)


def ball(middle, radii, turn=(0, 0, 0)):
    (a, b, c), least = floats(radii), min(floats(radii))

    def egg(x, y, z):
        x, y, z = x * x * a**-2, y * y * b**-2, z * z * c**-2
        reach = sqrt(x + y + z)
        scale = reach / (sqrt(x * a**-2 + y * b**-2 + z * c**-2) + 1e-9)
        return (reach - 1) * minimum(scale, least * (1 + 2.5 * reach**4))  # thin ones overrate it near their middle

    if a == b == c:
        return Solid(lambda x, y, z: sqrt(x * x + y * y + z * z) - a, -a, a).at(*middle)
    return Solid(egg, (-a, -b, -c), (a, b, c)).turned(*turn).at(*middle)


def box(middle, half, bevel=0.0, turn=(0, 0, 0)):
    """Its edges are cut at 45 degrees."""
    a, b, c = floats(half)

    def distance(x, y, z):
        x, y, z = absolute(x) - a, absolute(y) - b, absolute(z) - c
        found = maximum(maximum(x, y), z)
        if bevel:
            found = maximum(found, (x + y + z - minimum(minimum(x, y), z) + bevel) * 0.7071)
        return found

    return Solid(distance, (-a, -b, -c), (a, b, c)).turned(*turn).at(*middle)


def pillow(middle, half, radius, turn=(0, 0, 0)):
    """A box with round edges."""
    a, b, c = (value - radius for value in floats(half))

    def distance(x, y, z):
        x, y, z = absolute(x) - a, absolute(y) - b, absolute(z) - c
        inside = minimum(maximum(maximum(x, y), z), 0)
        return sqrt(maximum(x, 0) ** 2 + maximum(y, 0) ** 2 + maximum(z, 0) ** 2) + inside - radius

    return Solid(distance, -numpy.array(floats(half)), half).turned(*turn).at(*middle)


def _along(start, end, first, last, round_ends):
    first, last = float(first), float(first if last is None else last)
    (a, b, c), length = floats(start), float(numpy.linalg.norm(numpy.subtract(end, start)))
    u, v, w = floats(numpy.subtract(end, start) / length)
    slant = length / (length**2 + (last - first) ** 2) ** 0.5

    def distance(x, y, z):
        x, y, z = x - a, y - b, z - c
        along = x * u + y * v + z * w
        kept = clip(along, 0, length)
        foot = kept if round_ends else along
        side = sqrt((x - foot * u) ** 2 + (y - foot * v) ** 2 + (z - foot * w) ** 2)
        side = (side - first - kept * ((last - first) / length)) * slant
        return side if round_ends else maximum(side, absolute(along - length / 2) - length / 2)

    spread = 1 if round_ends else sqrt(maximum(1 - numpy.square((u, v, w)), 0))
    ends = [
        numpy.add(end_, side * radius * spread) for end_, radius in ((start, first), (end, last)) for side in (-1, 1)
    ]
    return Solid(distance, numpy.min(ends, 0), numpy.max(ends, 0))


def limb(start, end, first, last=None):
    """With round ends, and a radius for each."""
    return _along(start, end, first, last, True)


def rod(start, end, first, last=None):
    """With flat ends, and a radius for each."""
    return _along(start, end, first, last, False)


def curve(points, count):
    """Points on the Bezier curve that these pull; they may have any number of values."""
    found = numpy.array(points, float)[:, None]
    share = numpy.linspace(0, 1, count)[:, None]
    while len(found) > 1:
        found = found[:-1] * (1 - share) + found[1:] * share
    return found[0]


def strand(*points, pieces=7):
    """A horn, root or cable along the curve that the points (x, y, z, radius) pull."""
    path = curve(points, pieces + 1)
    return blend(0, *(limb(a[:3], b[:3], a[3], b[3]) for a, b in zip(path, path[1:])))


def leaf(length, wide, bend):
    """It grows up from 0, creased along its middle, and bends toward z."""
    blade = ball((0, length / 2, 0), (wide, length / 2, 0.018))
    bent = blade.bent(lambda x, y, z: (x, y, z - bend * y * y / length - 0.5 * numpy.abs(x)), 0)
    bent.high[2] += bend * length + wide
    return bent


def threads(path, radius):
    """A long line in short pieces, each of which few rays have to try."""
    return [
        blend(0, *(limb(a, b, radius) for a, b in zip(path[n : n + 5], path[n + 1 : n + 6])))
        for n in range(0, len(path) - 1, 5)
    ]


def ring(middle, radius, thick, turn=(0, 0, 0)):
    """It lies level before it is turned."""
    reach = numpy.array((radius + thick, thick, radius + thick))
    solid = Solid(lambda x, y, z: sqrt((sqrt(x * x + z * z) - radius) ** 2 + y * y) - thick, -reach, reach)
    return solid.turned(*turn).at(*middle)


def polygon(points):
    """The distance from an outline in the plane."""
    points = [(float(a), float(b)) for a, b in points]

    def distance(u, v):
        least, inside = numpy.full_like(u, FAR * FAR), numpy.zeros(u.shape, bool)
        for (a, b), (c, d) in zip(points, points[1:] + points[:1]):
            du, dv, eu, ev = u - a, v - b, c - a, d - b
            share = clip((du * eu + dv * ev) / (eu * eu + ev * ev), 0, 1)
            least = minimum(least, (du - share * eu) ** 2 + (dv - share * ev) ** 2)
            if ev:
                inside ^= ((v >= b) != (v >= d)) & (du < dv * (eu / ev))
        return numpy.where(inside, -sqrt(least), sqrt(least))

    return distance


def slab(points, half, bevel=0.0, axis=2):
    """An outline given thickness: (x, y) along z, (x, z) along y for axis 1, (z, y) along x for axis 0."""
    outline, (u, v) = polygon(points), ((2, 1), (0, 2), (0, 1))[axis]

    def distance(*p):
        edge, face = outline(p[u], p[v]), absolute(p[axis]) - half
        return maximum(maximum(edge, face), (edge + face + bevel) * 0.7071)

    low, high = numpy.full(3, -float(half)), numpy.full(3, float(half))
    low[[u, v]], high[[u, v]] = numpy.min(points, 0), numpy.max(points, 0)
    return Solid(distance, low, high)


def lathe(*profile, sides=0):
    """Radii and heights from the bottom up, turned round the y axis; with so many flat sides if any are asked for."""
    outline = polygon([(-1, profile[0][1]), *profile, (-1, profile[-1][1])])
    (_, bottom), (reach, top) = numpy.min(profile, 0), numpy.max(profile, 0)
    if sides:
        step, reach = 2 * numpy.pi / sides, reach / numpy.cos(numpy.pi / sides)

    def distance(x, y, z):
        radius = sqrt(x * x + z * z)
        if sides:
            angle = numpy.arctan2(x, z)
            radius = radius * numpy.cos(angle - numpy.rint(angle / step) * step)
        return outline(radius, y)

    return Solid(distance, (-reach, bottom, -reach), (reach, top, reach))


def beyond(point, direction):
    """All that lies past a plane through the point."""
    u, v, w = floats(numpy.divide(direction, numpy.linalg.norm(direction)))
    level = float(numpy.dot(point, (u, v, w)))
    return Solid(lambda x, y, z: level - x * u - y * v - z * w, -FAR, FAR)


def above(height):
    solid = beyond((0, height, 0), (0, 1, 0))
    solid.low[1] = height
    return solid


def below(height):
    solid = beyond((0, height, 0), (0, -1, 0))
    solid.high[1] = height
    return solid


class Model:
    """Solids with their materials. Each keeps its own space, so that a pattern moves with its part."""

    def __init__(self):
        self.parts = []  # solid, material, matrix, place

    def add(self, material, *solids):
        self.parts += [(solid, material, numpy.eye(3), numpy.zeros(3)) for solid in solids]
        return self

    def put(self, other, place=(0, 0, 0), turn=(0, 0, 0), size=1.0, flip=False):
        outer = numpy.diag((-1 if flip else 1, 1, 1))
        place, outer = outer @ place, outer @ rotation(*turn) * size
        self.parts += [(solid, stuff, outer @ matrix, outer @ at + place) for solid, stuff, matrix, at in other.parts]
        return self

    def pair(self, other, *placing, **more):
        """Puts it, and its mirror image on the left."""
        return self.put(other, *placing, **more).put(other, *placing, **more, flip=True)

    def both(self, material, *solids):
        return self.pair(Model().add(material, *solids))

    def moved(self, *placing, **more):
        return Model().put(self, *placing, **more)
