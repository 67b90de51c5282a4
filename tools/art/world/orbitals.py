"""What stays in orbit: starbases, shipyards, stargates; and the small craft: fighters and probes."""

import numpy
from scipy import ndimage

import files
import noise
from noise import ramp
from registry import job, random
from world.defences import outline
from world.finish import over, polish
from world.races import RACES, RIMS
from world.ships import (
    LIGHTS,
    Plate,
    fit,
    headings,
    in_size,
    model,
    placed,
    plan,
    scan_of,
    scanned,
    shown_from_afar,
    three_quarters,
    view,
)
from world.tracer import trace

HUMAN = 4


def orbital(scene, size, turn, elevation=32, sun=1.3):
    """In perspective of a passer-by, turned by so many degrees."""
    picture = LIGHTS.format(sun=sun) + scene + f"object {{ {placed(fit(scene, 0.95))} rotate y * {turn:.3f} }}"
    return polish(trace(picture + view(2, 2, elevation), size, size))


def sized(picture, size):
    return picture if picture.shape[0] == size else files.shrink(picture, size, size)


def centred_like(first):
    """What brings pictures like this one to the middle of their box on the colony's screen, clear of its borders."""
    size, middle = 224, (117, 121)  # row and column; the screen draws the file a little too low and too far right
    seen = numpy.nonzero(sized(files.to_bytes(first), size)[..., 3] > 60)
    top, left = (int(numpy.clip(want - (got.min() + got.max()) // 2, -16, 48)) + 16 for want, got in zip(middle, seen))

    def centred(picture):
        wide = numpy.zeros((288, 288, 4), numpy.uint8)
        wide[top : top + size, left : left + size] = sized(files.to_bytes(picture), size)
        return wide[16:-16, 16:-16]

    return centred


class Base:
    """What a race has besides its ships: pictures of its fighter, and of its station and its shipyard, each as a passer-by
    and as the design screen see it."""

    def __init__(self, race, rough):
        bodies = ("Fighter()", 0), ("Station()", 2), ("Shipyard(0)", 1)
        models = [model(race, kind, 0, body) for body, kind in bodies]
        self.station_model = models[1]
        if rough:
            self.trace_together(models)
        else:
            self.fighter = headings(models[0], 32)
            self.station, self.shipyard = orbital(models[1], 256, 15), orbital(models[2], 256, 25)
            self.above = [plan(models[0], 256), plan(models[1], 512), plan(models[2], 256)]

    def trace_together(self, models):
        plate = Plate(False)
        fighter, station, shipyard = (plate.ship(scene) for scene in models)
        plate.add_headings(fighter)
        for ship, turn in ((station, 15), (shipyard, 25)):
            plate.add(ship, turn, 32, 1.1, side=4)
        for ship in (fighter, station, shipyard):
            plate.add(ship, 90, 90, 1.1, side=4)
        views = plate.trace(32)[0]
        self.fighter = polish(numpy.concatenate(views[:16]))
        self.station, self.shipyard, *self.above = (polish(view) for view in views[16:])


def station_pictures(out, race, base):
    folder, turned = f"races/Race{race:02}/ships", base.station
    out.save(f"{folder}/shipDesign/Station0000.png", in_size(base.above[1], 512))
    out.save(f"{folder}/thumbs/Station0000.tga", sized(turned, 128))
    if race == HUMAN:
        out.save("planet/stati/human/stati3.tga", sized(outline(turned), 256))
        for frame in range(32):  # a turn by one arm looks like no turn at all
            if frame and not out.draft:
                turned = orbital(base.station_model, 256, 15 + frame / 32 * 120)
            out.save(f"planet/stati/human/stati3{frame:04}.tga", sized(turned, 256))
    else:
        out.save(f"planet/stati/{RACES[race].lower()}Station0.tga", sized(outline(turned), 256))
        out.save(f"planet/stati/{RACES[race].lower()}Station1.tga", sized(turned, 256))


def shipyard_pictures(out, race, base):
    picture = base.shipyard
    out.save(f"races/Race{race:02}/ships/thumbs/Shipyards0000.tga", sized(picture, 128))
    in_box = centred_like(picture)
    if race == HUMAN:
        out.save("planet/shipy/human/shipy1.tga", in_box(outline(picture)))
        for frame in range(16):
            if frame and not out.draft:
                picture = orbital(model(race, 1, 0, f"Shipyard({frame / 16})"), 256, 25)
            out.save(f"planet/shipy/human/shipy1{frame:04}.tga", in_box(picture))
    else:
        out.save(f"planet/shipy/{RACES[race].lower()}Shipyards0.tga", in_box(outline(picture)))
        out.save(f"planet/shipy/{RACES[race].lower()}Shipyards1.tga", in_box(picture))


def all_of_race(out, race):
    base, folder = Base(race, out.draft), f"races/Race{race:02}/ships"
    station_pictures(out, race, base)
    shipyard_pictures(out, race, base)
    out.save(f"{folder}/FR0000.tga", shown_from_afar(base.fighter, RIMS[race], 16))
    for name, above in zip(("FR", "Station", "Shipyards"), base.above):
        out.save(f"{folder}/scans/{name}0000.tga", scanned(above))


def shimmer(size, turn, strength=1.0):
    """The field inside a stargate, light drawn toward its middle."""
    rng = random("stargate")
    y, x = (numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1
    x = x / 0.62
    distance, angle = numpy.hypot(x, y), numpy.arctan2(y, x)
    field = noise.cloud(rng, 512, 512, 1.7)
    wind = angle / (2 * numpy.pi) + 0.35 * numpy.log(numpy.maximum(distance, 0.03)) - turn / 2
    swirl = ndimage.map_coordinates(field, (distance * 90, wind * 2 % 1 * 512), order=1, mode="grid-wrap")
    waves = 0.5 + 0.5 * numpy.cos(14 * distance + 2 * numpy.pi * turn * 2)
    light = ramp(swirl, 0.25, 0.9) * 0.75 + 0.15 * waves + 0.8 * numpy.exp(-((distance / 0.20) ** 2))
    alpha = numpy.clip(light * strength, 0, 1) * ramp(distance, 0.80, 0.74) * 0.92
    hot = ramp(light, 0.5, 1.1)[..., None]
    return numpy.dstack([numpy.array((0.20, 0.55, 1.0)) * (1 - hot) + numpy.array((0.9, 0.98, 1.0)) * hot, alpha])


def gate(size, smooth):
    scene = model(HUMAN, 2, 0, "Stargate()")
    return trace(
        LIGHTS.format(sun=1.3) + scene + "object { Model rotate y * 51.7 }" + view(2, 2, 0), size, size, smooth
    )


def stargate(out):
    rough = out.draft
    size = 128 if rough else 256
    ring = gate(size, not rough)
    out.save("planet/starg/starg1.tga", sized(outline(ring), 256))
    for frame in range(32):
        if not (frame and rough):
            picture = over(shimmer(size, frame / 32), ring)
        out.save(f"planet/starg/starg1{frame:04}.tga", sized(picture, 256))
    out.save("ships/thumbs/Misc/Stargate0000.tga", sized(over(shimmer(size, 0), ring), 128))


def probe_thumb(out):
    out.save("ships/thumbs/Misc/rezidivPR0000.tga", three_quarters(model(6, 0, 0, "Probe(20)"), 128, not out.draft))


def probe_for_rezidiv(out):
    out.save("races/Race06/ships/thumbs/PR0000.tga", three_quarters(model(6, 0, 0, "Probe(20)"), 128))
    out.save("races/Race06/ships/scans/PR0000.tga", scan_of(model(6, 0, 0, "Probe(20)"), out.draft))


def probe(out):
    for frame in range(16):
        if not (frame and out.draft):
            sheet = headings(model(6, 0, 0, f"Probe({frame * 7.5})"), 64 if out.draft else 128, out.draft)
        out.save(f"races/Race06/ships/Probe/PR{frame + 1:04}.tga", in_size(sheet, 128))


for race in range(11):
    job(all_of_race, race, cost=60 if race == HUMAN else 15)
job(stargate, cost=8)
job(probe_thumb, cost=1)
job(probe_for_rezidiv, need="should", cost=2)
job(probe, need="should", cost=30)
