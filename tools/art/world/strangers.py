"""Ships of those who belong to no race, and the scan pictures of everything else that combat can meet."""

import numpy

import files
import look
from noise import mix, ramp
from registry import job
from world import globes
from world.orbitals import gate
from world.planets import PLANETS, world
from world.ships import CLASSES, ON_THE_BOARD, in_full, in_rough, model, scan, scan_of, scanned
from world.stars import black_hole_picture

# With the colour that tells them from afar.
OWNERS = {
    "Pirate": "#FFC820",
    "Kamclan": "#D8E4F8",
    "Barsillio": "#FFB040",
    "Tyrant": "#FF6040",
    "CrystalGuardian": "#70E8FF",
    "AttackDrone": "#FF3828",
    "VaraGuardian": "#4AA0FF",
    "BioTyrant": "#80FF60",
    "GhostShip": "#B0FFF0",
}
SCANNED = """PirateSC PirateCR KamclanSC KamclanCR BarsillioSC BarsillioCR TyrantCR CrystalGuardianMS AttackDroneSC AttackDroneTR
  AttackDroneCR AttackDroneMS VaraGuardianSC VaraGuardianCR BioTyrantCR GhostShipCR""".split()
STARS = {
    "oStar": "#7FA8FF",
    "aStar": "#C8DCFF",
    "fStar": "#FFFBE8",
    "gStar": "#FFE27A",
    "mStar": "#FF7A45",
    "nstar": "#8FD8FF",
}

MISSILE = """cylinder {{ <-0.55, 0, 0>, <0.75, 0, 0>, 0.13 }} sphere {{ 0, 1 scale <0.35, 0.13, 0.13> translate -x * 0.55 }}
  prism {{ linear_spline -0.02, 0.02, 4, <0.35, 0.1>, <0.85, 0.42>, <0.85, 0.1>, <0.35, 0.1> }} prism {{ linear_spline -0.02, 0.02, 4, <0.35, -0.1>, <0.85, -0.42>, <0.85, -0.1>, <0.35, -0.1> }}
  {} texture {{ pigment {{ rgb 0.7 }} finish {{ ambient 0 diffuse 0.8 }} }}"""
OBJECTS = {
    "Missile1000": MISSILE.format("cylinder { <-0.2, 0, 0>, <-0.1, 0, 0>, 0.17 }"),
    "Missile2000": MISSILE.format(
        "torus { 0.24, 0.04 rotate z * 90 translate -x * 0.1 } torus { 0.24, 0.04 rotate z * 90 translate x * 0.25 }"
    ),
    "Missiles": "".join(
        f"union {{ {MISSILE.format('')} scale 0.62 translate <{x}, 0, {z}> }}"
        for x, z in ((0, 0.55), (-0.3, 0), (0, -0.55))
    ),
    "Minefield": "".join(
        f"union {{ sphere {{ 0, 0.17 }} "
        + "".join(f"cone {{ 0, 0.06, x * 0.30, 0.01 rotate y * {turn} }} " for turn in range(0, 360, 45))
        + f"translate <{x}, 0, {z}> texture {{ pigment {{ rgb 0.7 }} finish {{ ambient 0 diffuse 0.8 }} }} }}"
        for x, z in ((-0.6, 0.5), (0.1, 0.62), (0.65, 0.2), (-0.1, 0), (-0.62, -0.35), (0.05, -0.6), (0.6, -0.5))
    ),
    "RezidivPR000": "Probe(20)",
}


def stranger_ships(out, owner):
    """The four classes, for combat and the scan panel."""
    name = list(OWNERS)[owner]
    ships = [(20 + owner, kind, 0) for kind in range(4)]
    pictures = in_rough(ships) if out.draft else (in_full(*ship, large=256) for ship in ships)
    for kind, ship in enumerate(pictures):
        ship.save_sheet(out, "ships", f"{name}{CLASSES[kind]}0000", OWNERS[name])
        if name + CLASSES[kind] in SCANNED:
            scan = scanned(ship.above, ON_THE_BOARD[kind])
            out.save(f"ships/scans/Misc/{name}{CLASSES[kind]}0000.tga", scan)


def object_scan(out, name):
    out.save(f"ships/scans/Misc/{name}.tga", scan_of(model(6, 0, 0, OBJECTS[name]), out.draft))


def gate_scan(out):
    out.save("ships/scans/Misc/Stargate0000.tga", files.shrink(scan(gate(256, True)), 128, 128))


def ball_lines(size=256, radius=0.9):
    """Latitude lines and the rim of a globe, and its disk."""
    y, x = ((numpy.mgrid[0:size, 0:size].astype(numpy.float32) + 0.5) / (size / 2) - 1) / radius
    distance = numpy.hypot(x, y)
    depth = numpy.sqrt(numpy.clip(1 - distance**2, 0, 1))
    up = y * numpy.cos(0.45) - depth * numpy.sin(0.45)
    latitude = numpy.arcsin(numpy.clip(up, -1, 1)) / numpy.pi * 8
    line = numpy.exp(-(((latitude - numpy.round(latitude)) / 0.05 * numpy.maximum(depth, 0.2)) ** 2)) * (distance < 1)
    rim = numpy.exp(-(((distance - 0.985) / 0.014) ** 2))
    return numpy.clip(0.55 * line + rim, 0, 1), (distance < 1).astype(numpy.float32)


def drawn(lines, disk, light=0):
    colour = mix(
        mix(look.rgb("#243248") * numpy.ones((*lines.shape, 1)), look.rgb("#8088C0"), light * disk),
        look.rgb("#C0C0FF"),
        lines,
    )
    return files.shrink(files.to_bytes(numpy.dstack([colour, numpy.maximum(lines, disk * 0.78)])), 128, 128)


def planet_scan(out, folder, name, number):
    colour, _, _ = world(PLANETS[number][1], 512)
    globe = globes.globe(colour, 256, 0.3, radius=0.9, edge=1)
    light = globe[..., :3].mean(axis=2)
    lines, disk = ball_lines()
    out.save(f"ships/scans/{folder}/{name}.tga", drawn(lines, disk, numpy.clip(light * 1.1, 0, 0.9)))


def any_planet(out):
    lines, disk = ball_lines()
    out.save("ships/scans/Misc/Planet.tga", drawn(lines, disk))


def star_scan(out, name):
    """In the colour of its class, with rings of heat."""
    y, x = (numpy.mgrid[0:256, 0:256].astype(numpy.float32) + 0.5) / 128 - 1
    distance = numpy.hypot(x, y)
    if name == "blackhole":
        picture = black_hole_picture(256, 0)
    else:
        core = 0.22 if name == "nstar" else 0.46
        rings = sum(
            0.55 / (1 + step) * numpy.exp(-(((distance - core - 0.11 * (step + 1)) / 0.010) ** 2)) for step in range(4)
        )
        disk = ramp(distance, core + 0.01, core - 0.01)
        light = numpy.clip(
            disk * (0.55 + 0.45 * ramp(distance, core, 0))
            + rings
            + 0.5 * numpy.exp(-numpy.abs(distance - core) / 0.05),
            0,
            1,
        )
        colour = mix(look.rgb(STARS[name]) * numpy.ones((256, 256, 1)), numpy.ones(3), 0.6 * ramp(distance, core, 0))
        picture = numpy.dstack([colour, light * ramp(distance, 0.99, 0.9)])
    out.save(f"ships/scans/stars/{name}.tga", files.shrink(picture, 128, 128))


for owner in range(len(OWNERS)):
    job(stranger_ships, owner, need="should", cost=50)
for name in OBJECTS:
    job(object_scan, name, need="should", cost=1)
job(gate_scan, need="should", cost=1)
job(any_planet, need="should", cost=0.3)
for number, name in enumerate(
    ("gasgiant", "terran", "oceanic", "metallic", "barren", "toxic", "arctic", "volcanic", "desert")
):
    job(planet_scan, "planets", name, number, need="should", cost=2)
for number, name in enumerate(
    ("mercury", "venus", "earth", "mars", "jupiter", "saturn", "uranus", "neptune", "pluto"), 9
):
    job(planet_scan, "solplanets", name, number, need="can wait", cost=2)
for name in (*STARS, "blackhole"):
    job(star_scan, name, need="should", cost=0.3)


# --- What is asked for by names of its own

OF_OUTLAWS = {
    "Fighters/RivozadFR": (0, "Fighter()"),
    "Shipyards/RivozadShipyards": (1, "Shipyard(0)"),
    "Stations/RivozadStation": (2, "Station()"),
}


def outlaw_scan(out, name):
    kind, body = OF_OUTLAWS[name]
    out.save(f"ships/scans/{name}0000.tga", scan_of(model(10, kind, 0, body), out.draft))


def nothing(out):
    """Pictures that the sector screen loads and never draws."""
    for name in ("astroidClusterOne", "astroidClusterTwo", "astroidClusterThree", "sectorCloud1", "sectorCloud2"):
        out.save(f"screens/{name}.png", numpy.zeros((4, 4, 4), numpy.uint8))


for name in OF_OUTLAWS:
    job(outlaw_scan, name, need="should", cost=1)
job(nothing, need="should", cost=0.1)
