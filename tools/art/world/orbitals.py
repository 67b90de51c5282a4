"""What stays in orbit: starbases, shipyards, stargates; and the small craft: fighters and probes."""

import numpy
from scipy import ndimage

import files
import noise
from noise import ramp
from registry import job, random
from world.defences import outline
from world.finish import over, polish
from world.races import RACES
from world.ships import LIGHTS, headings, model, placed, plan, scan_of, three_quarters, view
from world.tracer import trace

HUMAN = 4


def orbital(scene, size, turn, smooth=True, elevation=32, sun=1.3):
    """In perspective of a passer-by, turned by so many degrees."""
    picture = (
        LIGHTS.format(sun=sun)
        + scene
        + f"object {{ {placed(scene, 0.95, smooth)} rotate y * {turn:.3f} }}"
        + view(2, 2, elevation)
    )
    return polish(trace(picture, size, size, smooth))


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


def station_pictures(out, race):
    rough = out.draft
    scene = model(race, 2, 0, "Station()")
    size = 128 if rough else 256
    folder = f"races/Race{race:02}/ships"
    above = plan(scene, size if rough else 512, not rough)
    out.save(f"{folder}/shipDesign/Station0000.png", sized(above, 512))
    turned = orbital(scene, size, 15, not rough)
    out.save(f"{folder}/thumbs/Station0000.tga", sized(turned, 128))
    if race == HUMAN:
        out.save("planet/stati/human/stati3.tga", sized(outline(turned), 256))
        for frame in range(32):  # a turn by one arm looks like no turn at all
            if frame and not rough:
                turned = orbital(scene, size, 15 + frame / 32 * 120)
            out.save(f"planet/stati/human/stati3{frame:04}.tga", sized(turned, 256))
    else:
        out.save(f"planet/stati/{RACES[race].lower()}Station0.tga", sized(outline(turned), 256))
        out.save(f"planet/stati/{RACES[race].lower()}Station1.tga", sized(turned, 256))


def shipyard_pictures(out, race):
    rough = out.draft
    size = 128 if rough else 256
    picture = orbital(model(race, 1, 0, "Shipyard(0)"), size, 25, not rough)
    out.save(f"races/Race{race:02}/ships/thumbs/Shipyards0000.tga", sized(picture, 128))
    in_box = centred_like(picture)
    if race == HUMAN:
        out.save("planet/shipy/human/shipy1.tga", in_box(outline(picture)))
        for frame in range(16):
            if frame and not rough:
                picture = orbital(model(race, 1, 0, f"Shipyard({frame / 16})"), size, 25)
            out.save(f"planet/shipy/human/shipy1{frame:04}.tga", in_box(picture))
    else:
        out.save(f"planet/shipy/{RACES[race].lower()}Shipyards0.tga", in_box(outline(picture)))
        out.save(f"planet/shipy/{RACES[race].lower()}Shipyards1.tga", in_box(picture))


def fighter(out, race):
    out.save(f"races/Race{race:02}/ships/FR0000.tga", headings(model(race, 0, 0, "Fighter()"), 32, out.draft))


def scans(out, race):
    folder = f"races/Race{race:02}/ships/scans"
    for name, kind, body in (("FR", 0, "Fighter()"), ("Shipyards", 1, "Shipyard(0)"), ("Station", 2, "Station()")):
        out.save(f"{folder}/{name}0000.tga", scan_of(model(race, kind, 0, body), out.draft))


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


def probe(out, frame):
    scene = model(6, 0, 0, f"Probe({(frame - 1) * 7.5})")
    out.save(f"races/Race06/ships/Probe/PR{frame:04}.tga", headings(scene, 128, out.draft))


for race in range(11):
    job(station_pictures, race, cost=30 if race == HUMAN else 6)
    job(shipyard_pictures, race, cost=25 if race == HUMAN else 5)
    job(fighter, race, cost=2)
    job(scans, race, need="should", cost=4)
job(stargate, cost=8)
job(probe_thumb, cost=1)
job(probe_for_rezidiv, need="should", cost=2)
for frame in range(1, 17):
    job(probe, frame, need="should", cost=3)
