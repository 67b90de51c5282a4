"""A picture for each technology: its device at work, in a place and a light that belong to its field."""

import numpy

from noise import ramp
from registry import job, random
from world import devices as d, finish, marcher, studio, vehicles
from world.marcher import Camera
from world.materials import Material, linear, shining
from world.proving_grounds import FIELDS, ground
from world.soldiers import trooper
from world.solids import Model, box
from world.weapons import bomb, cannon, emitter, handgun, mine, missile, torpedo

# The kinds of energy; each keeps its colour in all devices that use it.
LASER, NUCLEAR, FUSION, NEUTRON, ION, PHOTON = "#FF3020", "#FF8020", "#50A0FF", "#60FF70", "#40D8FF", "#FFE040"
CRYSTAL, NEUTRINO, ANTIMATTER, GRAVITON, PULSE, LIFE = "#70FFE0", "#C0E8FF", "#C040FF", "#7868FF", "#FF50A0", "#80FF50"

# field: technology: what builds its model, and the arguments
DEVICES = {
    "biotech": {
        "geneticManipulations": (d.tank, LIFE, d.helix),
        "advancedCloning": (d.tank, CRYSTAL, d.body, 3),
        "agingReversal": (d.pad, PHOTON, d.hourglass),
        "xenobiology": (d.tank, PULSE, d.creature),
        "growthMedicine": (d.pad, LIFE, d.molecule),
        "antiToxins": (d.syringe, ION),
        "deepRootCrops": (d.tank, LIFE, d.sprout, 2),
        "advancedWasteDisposal": (d.reactor, LIFE, "funnel"),
        "terraforming": (d.pad, LIFE, d.globe),
        "bioToxins": (d.tank, PHOTON, d.germ),
        "scavengerMicrobes": (d.germ, LIFE),
    },
    "weapons": {
        "laserCannon": (cannon, LASER, "lens", "beam"),
        "neutronStreamer": (cannon, NEUTRON, "rotary", "spray", "fork"),
        "ionCannon": (cannon, ION, "coils", "arcs", "dome"),
        "crystalCannon": (cannon, CRYSTAL, "crystal", "beam"),
        "photonDisruptor": (cannon, PHOTON, "dish", "waves", "fork"),
        "neutrinoCannon": (cannon, NEUTRINO, "rings", "helix", "dome"),
        "plasmaCannon": (cannon, NUCLEAR, "drum", "ball", "fork"),
        "particleCannon": (cannon, FUSION, "rails", "beam"),
        "pulseCannon": (cannon, PULSE, "twin", "bolts", "dome"),
        "antimatterBoltCannon": (cannon, ANTIMATTER, "prongs", "bolts", "fork"),
        "protonTorpedoes": (torpedo, NUCLEAR, 4),
        "antimatterTorpedoes": (torpedo, ANTIMATTER, 3),
        "crystalTorpedoes": (torpedo, CRYSTAL, 5, True),
        "neutrinoTorpedoes": (torpedo, NEUTRINO, 8),
        "gravitonTorpedoes": (torpedo, GRAVITON, 6),
        "nuclearMissiles": (missile, NUCLEAR, 0.3, 4),
        "neutronMissiles": (missile, NEUTRON, 0.2, 4, 0, True),
        "pulsarMissiles": (missile, PULSE, 0.26, 4, 4),
        "crystalMissiles": (missile, CRYSTAL, 0.24, 3, 0, False, True),
        "antimatterMissiles": (missile, ANTIMATTER, 0.36, 6, 6, True),
        "fusionBomb": (bomb, FUSION, 1.0, 0, 4),
        "neutronBomb": (bomb, NEUTRON, 1.5, 0, 8),
        "quasarBomb": (bomb, PHOTON, 0.8, 8, 8),
        "crystalBomb": (bomb, CRYSTAL, 1.1, 6, 6, True),
        "antimatterBomb": (bomb, ANTIMATTER, 1.3, 5, 5),
        "energyMine": (mine, PHOTON, 8, 0.5),
        "crystalMine": (mine, CRYSTAL, 12, 0.6, 0, True),
        "neutronMine": (mine, NEUTRON, 26, 0.3),
        "gravitonMine": (mine, GRAVITON, 2, 0.6, 3),
        "antimatterMine": (mine, ANTIMATTER, 6, 0.8, 1),
        "heavySlugRifle": (handgun, NUCLEAR, None, "bolts"),
        "handPhaser": (handgun, LASER, "lens", "beam", 0.5, False),
        "coilRifle": (handgun, FUSION, "coils", "helix", 1.3),
        "sonicProjector": (handgun, NEUTRINO, "dish", "waves", 0.8),
        "ionCarbine": (handgun, ION, "rails", "bolts", 0.9),
        "sparkCaster": (handgun, PHOTON, "prongs", "arcs", 0.8, False),
        "neutronCarbine": (handgun, NEUTRON, "rotary", "spray"),
        "crystalLance": (handgun, CRYSTAL, "crystal", "beam", 1.4),
        "gravitonRifle": (handgun, GRAVITON, "rings", "ball", 1.2),
        "dreamEmitter": (emitter, PULSE, 3, "waves"),
        "fearEmitter": (emitter, LASER, 5, "arcs"),
        "eremaiDevice": (emitter, "#FFF0C0", 8, "beam"),
    },
    "construction": {
        "lifeSupportSystems": (d.reactor, ION, "filters"),
        "prefabrication": (d.modules, PHOTON, "stack"),
        "precisionTooling": (d.robot_arm, ION),
        "intelligentDrones": (
            lambda: vehicles.drone(0)
            .put(vehicles.drone(1), (-3, 1.5, -2), size=0.6)
            .put(vehicles.drone(1), (3, 1.2, -2), size=0.6),
        ),
        "androids": (d.android,),
        "autoRepairBots": (d.spider, ION),
        "gravityGenerator": (d.pad, GRAVITON, d.stones),
        "asteroidMining": (d.miner, NUCLEAR),
        "weightlessLaboratories": (d.modules, ION, "station"),
        "replicators": (d.pad, NUCLEAR, d.wheel),
        "changelingSuits": (lambda: d.fading(CRYSTAL, trooper("combat suit"), 0.1),),
        "transporters": (d.pad, FUSION, d.body),
        "energyCondensators": (d.reactor, ION, "coils"),
        "tanks": (vehicles.tank, 0),
        "combatMech": (vehicles.mech, 0),
        "battleDrone": (vehicles.drone, 0),
        "battleDroid": (trooper, "droid"),
        "armoredPersonnelCarrier": (vehicles.carrier, 0),
        "airFighter": (vehicles.fighter, 0),
        "airBomber": (
            lambda: vehicles.bomber(0)
            .put(bomb(NUCLEAR, 1, 0, 4), (1.3, -1.0, 0.5), size=0.4)
            .put(bomb(NUCLEAR, 1, 0, 4), (-0.3, -1.4, 0.5), size=0.4),
        ),
        "hovercraft": (vehicles.hovercraft, 0),
        "hoverpod": (vehicles.hoverpod, 0),
    },
    "propulsion": {
        "nuclearEngines": (d.drive, NUCLEAR, 1),
        "jumpEngines": (d.portal, FUSION, 3),
        "nuclearPowerGenerator": (d.reactor, NUCLEAR, "rods"),
        "fusionPowerGenerator": (d.reactor, FUSION, "torus"),
        "warpDisruptors": (d.projector, PULSE, "arcs"),
        "organicEngines": (d.drive, LIFE, 1, "grown"),
        "antimatterEngines": (d.drive, ANTIMATTER, 2),
        "gravitonEngines": (d.drive, GRAVITON, 1, "rings"),
        "fusionEngines": (d.drive, FUSION, 3),
        "organicPowerGenerator": (d.reactor, LIFE, "heart"),
        "hydrogenPowerGenerator": (d.reactor, ION, "spheres"),
        "tractorBeam": (d.projector, CRYSTAL, "waves"),
    },
    "electronics": {
        "scanners": (d.aerial, NEUTRON, "array"),
        "targetingSystems": (d.console, LASER, "sight"),
        "ecmSystems": (d.aerial, PHOTON, "horns"),
        "hailingCommunicator": (d.console, ION, "wave"),
        "interstellarCom": (d.aerial, ION, "dish"),
        "interstellarBroadcasting": (d.aerial, ION, "mast"),
        "universalTranslator": (d.console, PHOTON, "signs"),
        "cloakingDevice": (lambda: d.fading(GRAVITON, vehicles.bomber(0), -0.7),),
        "stealthDevice": (lambda: d.fading(ION, vehicles.fighter(0), 0),),
        "logistics": (d.console, NEUTRON, "bars"),
    },
    "armor": {
        "titaniumArmor": (d.plates, ION, "#A8ACB0", "sheets"),
        "combatSuit": (trooper, "combat suit"),
        "poweredFrame": (trooper, "powered frame"),
        "shields": (lambda: d.shielded(FUSION, d.small_ship(), (0, 0, 0), 1.2),),
        "personalShields": (lambda: d.shielded(CRYSTAL, trooper("combat suit"), (0.3, 3.5, 0), 4.2),),
        "bioMechanicalArmor": (d.plates, LIFE, None, "bands"),
        "stratiumArmor": (d.plates, ION, "#B89860", "scales"),
        "duraniumArmor": (d.plates, ION, "#6880A8", "cells"),
        "bioEnergyArmor": (d.plates, LIFE, None, "charged"),
        "reactivePlating": (d.plates, NUCLEAR, "#787C70", "bricks"),
    },
    "equipment": {
        "supplyBays": (d.modules, PHOTON, "crates"),
        "colonizerPods": (d.modules, LIFE, 0),
        "groundTroopPods": (d.modules, LASER, 6),
        "fighterBays": (d.portal, PHOTON, 1),
        "shipArmory": (
            lambda: Model().put(handgun(NUCLEAR, None, "bolts")).put(handgun(ION, "rails", "bolts"), (0.3, -1.2, 0)),
        ),
        "assaultShuttles": (lambda: vehicles.bomber(0).put(vehicles.bomber(1), (-2.5, 1.5, -3), size=0.7),),
        "deepSpaceScanner": (d.aerial, FUSION, "dishes"),
        "auxiliaryPods": (d.modules, ION, 4),
        "surveyInstruments": (d.console, CRYSTAL, "map"),
    },
}
FIRING = (cannon, handgun, emitter, d.drive)  # they leave room at the right
STANDING = (d.tank, d.pad, d.reactor, d.console, d.aerial, d.robot_arm, d.spider, d.modules, cannon, trooper)
STANDING += (vehicles.tank, vehicles.mech, vehicles.carrier, vehicles.hovercraft)
OWN_GROUNDS = {build: build.__name__ for build in (torpedo, missile, bomb, mine, handgun, emitter)}
WIDTH, HEIGHT = 512, 320


def framed(model, rise, room):
    """A camera that has all that is solid in its picture, and a share of the width to spare at the right; the middle
    and the radius of the model; and the height on which it stands."""
    parts = [part for part in model.parts if not part[1].veil]
    corners = numpy.vstack([solid.corners() @ matrix.T + place for solid, _, matrix, place in parts])
    middle, radius = (corners.min(0) + corners.max(0)) / 2, numpy.linalg.norm(numpy.ptp(corners, axis=0)) / 2
    camera = Camera(middle + numpy.array((0, rise, 1)) * radius * 4, middle, radius * 2.4, 192, 120)
    _, owner = marcher.depths(parts, camera, camera.rays())
    rows, columns = numpy.nonzero(owner >= 0)
    texel = camera.span / camera.height
    span = max((numpy.ptp(rows) + 2) / 0.86, (numpy.ptp(columns) + 2) / (0.86 - room) / 1.6) * texel
    shift = (
        camera.right * (((columns.min() + columns.max()) / 2 - 96) * texel + room * span * 0.8)
        - camera.up * ((rows.min() + rows.max()) / 2 - 60) * texel
    )
    return Camera(camera.eye + shift, middle + shift, span, WIDTH, HEIGHT), (middle, radius), corners[:, 1].min()


def stand_on_floor(model, lighting, colour, stage, height):
    """A dark one, with the lines of a blueprint. It fades with the distance: answers how much is left at a point."""
    (x, _, z), radius = stage

    def lines(*p):
        return sum(numpy.exp(-(((way / radius * 4 % 1 - 0.5) / 0.018) ** 2)) for way in (p[0] - x, p[2] - z))

    def left(points):
        reach = numpy.hypot(points[..., 0] - x, points[..., 2] - z) / radius
        return numpy.where(points[..., 1] < height + radius * 0.004, ramp(reach, 2.1, 0.7), 1)[..., None]

    plain = Material(linear(colour) * 0.05 + 0.012, shining(colour, 0.25, lines), rough=0.3, metal=0.2)
    model.add(plain, box((x, height - radius * 0.1, z), (radius * 2.1, radius * 0.1, radius * 2.1)))
    lighting.mist = lambda light, points, away, rays: light * left(points)
    return left


def picture_of(field, name, fine=1.5):
    build, *arguments = DEVICES[field][name]
    rng = random("camera " + name)
    model = build(*arguments).moved(turn=(0, rng.uniform(-42, -12), 0))
    camera, stage, height = framed(model, rng.uniform(0.12, 0.5), 0.26 * (build in FIRING))
    rim = linear(FIELDS[field]) * 0.6 + 0.1
    lighting = studio.house_lights(rim, stage, stage[1] * 0.16, strength=1.7, fill=0.65)
    left = build in STANDING and stand_on_floor(model, lighting, FIELDS[field], stage, height)
    light, depth = studio.expose(model, camera, lighting, fine)
    if left:
        light[..., 3:] *= left(camera.eye + camera.rays() * numpy.minimum(depth, 1e4)[..., None])
    light[..., :3] += ground(OWN_GROUNDS.get(build, field), name, WIDTH, HEIGHT) * (1 - light[..., 3:])
    light[..., 3] = 1
    return finish.develop(light)


def technology(out, field, name):
    out.save(f"techs/{name}.tga", picture_of(field, name, 0.45 if out.draft else 1.5))


for field, names in DEVICES.items():
    for name in names:
        job(technology, field, name, need="can wait" if field == "equipment" else "should", cost=2)
