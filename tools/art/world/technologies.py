"""A picture for each technology: the device before a blueprint grid, in the colour of its field; and the vehicles of the
ground war, which are the same models."""

import re

import numpy

import look
import noise
from registry import job, random
from world.tracer import colour, trace

reads = ["world/devices.inc"]

FIELDS = {
    "biotech": "#4FD45A",
    "weapons": "#FF5236",
    "construction": "#E8C07A",
    "propulsion": "#FFAE2E",
    "electronics": "#35D8EE",
    "armor": "#8FB4E0",
    "equipment": "#B8C4D4",
}

# field: technology = device (see devices.inc)
DEVICES = {
    "biotech": """geneticManipulations=Jar(0, 1) advancedCloning=Jar(3, 1) agingReversal=Jar(1, 3) xenobiology=Jar(1, 8) growthMedicine=Jar(2, 1)
        antiToxins=Jar(4, 2) deepRootCrops=Plant(9) advancedWasteDisposal=Reactor(3, 1) terraforming=World_Machine() bioToxins=Jar(4, 5)
        scavengerMicrobes=Mine(46, 0)""",
    "weapons": """laserCannon=Cannon(1, 1.5, 0, 0) neutronStreamer=Cannon(3, 1.3, 1, 0) ionCannon=Cannon(1, 1.3, 4, 1) crystalCannon=Crystal(Cannon(1, 1.1, 1, 1))
        photonDisruptor=Cannon(2, 1.4, 2, 0) neutrinoCannon=Cannon(1, 1.55, 7, 0) plasmaCannon=Cannon(1, 0.9, 2, 1) particleCannon=Cannon(2, 1.5, 4, 1)
        pulseCannon=Cannon(4, 1.2, 0, 0) antimatterBoltCannon=Cannon(3, 1.0, 3, 1) protonTorpedoes=Torpedo(0) antimatterTorpedoes=Torpedo(3)
        crystalTorpedoes=Crystal(Torpedo(0)) neutrinoTorpedoes=Torpedo(1) gravitonTorpedoes=Torpedo(6) nuclearMissiles=Missile(3, 0.30, 1)
        neutronMissiles=Missile(4, 0.26, 2) pulsarMissiles=Missile(4, 0.34, 4) crystalMissiles=Crystal(Missile(3, 0.26, 0)) antimatterMissiles=Missile(6, 0.24, 3)
        fusionBomb=Bomb(2) neutronBomb=Bomb(4) quasarBomb=Bomb(7) crystalBomb=Crystal(Bomb(3)) antimatterBomb=Bomb(5) energyMine=Mine(8, 1) crystalMine=Crystal(Mine(6, 0))
        neutronMine=Mine(14, 1) gravitonMine=Mine(20, 0) antimatterMine=Mine(10, 0) heavySlugRifle=Handgun(1.5, 0, 1.6) handPhaser=Handgun(0.6, 1, 1.2)
        coilRifle=Handgun(1.5, 6, 1.1) sonicProjector=Handgun(1.0, 3, 2.2) ionCarbine=Handgun(1.1, 2, 1.3) sparkCaster=Handgun(0.9, 4, 1.6) neutronCarbine=Handgun(1.2, 1, 1.8)
        crystalLance=Crystal(Handgun(1.7, 1, 0.8)) gravitonRifle=Handgun(1.4, 3, 2.0) dreamEmitter=Orb_Weapon(3) fearEmitter=Orb_Weapon(5) eremaiDevice=Orb_Weapon(8)""",
    "construction": """lifeSupportSystems=Reactor(2, 0) prefabrication=Habitat(6) precisionTooling=Arm_Robot(1) intelligentDrones=Hover_Drone(20) androids=Doll(0.66)
        autoRepairBots=Bot(6) gravityGenerator=Ring_Field(3, 35) asteroidMining=Rock_And_Drill() weightlessLaboratories=Habitat(3) replicators=Pad_Of_Light()
        changelingSuits=Doll(0.64) transporters=Pad_Of_Light() energyCondensators=Reactor(5, 0) tanks=Tank(12) combatMech=Mech(0.4) battleDrone=Hover_Drone(45)
        battleDroid=Armed_Doll() armoredPersonnelCarrier=Carrier() airFighter=Jet(1.1, 0) airBomber=Jet(1.7, 1) hovercraft=Hovercraft() hoverpod=Hoverpod()""",
    "propulsion": """nuclearEngines=Drive(1, 2, 0) jumpEngines=Ring_Field(4, 22) nuclearPowerGenerator=Reactor(2, 0) fusionPowerGenerator=Reactor(4, 0) warpDisruptors=Projector()
        organicEngines=Drive(1, 1, 1) antimatterEngines=Drive(3, 4, 0) gravitonEngines=Drive(1, 7, 0) fusionEngines=Drive(4, 3, 0) organicPowerGenerator=Reactor(2, 1)
        hydrogenPowerGenerator=Reactor(3, 0) tractorBeam=Projector()""",
    "electronics": """scanners=Aerial(0.95, 1) targetingSystems=Console(1) ecmSystems=Aerial(0.75, 3) hailingCommunicator=Console(2) interstellarCom=Aerial(1.05, 2)
        interstellarBroadcasting=Ring_Field(2, 40) universalTranslator=Console(3) cloakingDevice=Cloak() stealthDevice=Cloak() logistics=Console(4)""",
    "armor": """titaniumArmor=Plates(2, 0) combatSuit=Doll(0.66) poweredFrame=Mech(0) shields=Shield_Bubble(0) personalShields=Shield_Bubble(1) bioMechanicalArmor=Plates(3, 2)
        stratiumArmor=Plates(4, 1) duraniumArmor=Plates(3, 0) bioEnergyArmor=Plates(4, 2) reactivePlating=Plates(3, 3)""",
    "equipment": """supplyBays=Habitat(6) colonizerPods=Hoverpod() groundTroopPods=Carrier() fighterBays=Jet(0.9, 0) shipArmory=Missile(4, 0.3, 1) assaultShuttles=Hovercraft()
        deepSpaceScanner=Aerial(1.05, 1) auxiliaryPods=Habitat(3) surveyInstruments=Console(2)""",
}


def devices(field):
    """Pairs of names and macros."""
    return re.findall(r"(\w+)=(\w+\((?:[^()]|\([^()]*\))*\))", DEVICES[field])


LIGHTS = """
global_settings {{ assumed_gamma 1 max_trace_level 8 }}
#declare Tone = {tone}; #declare Hull = {hull};
light_source {{ <-45, 55, -50> * 50 srgb <1, 0.95, 0.88> * {sun} parallel point_at 0 }}
light_source {{ <55, -10, -25> * 50 Tone * 0.45 parallel point_at 0 shadowless }}
light_source {{ <30, 25, 60> * 50 Tone * 0.9 parallel point_at 0 shadowless }}
light_source {{ <0, 10, -80> * 50 rgb 0.16 parallel point_at 0 shadowless }}
#include "devices.inc"
"""
SHARDS = "Shard(<0.2, 0.35, -0.2>, 0.75, 0.13, <-20, 0, 12>) Shard(<0.55, 0.3, 0.1>, 0.60, 0.11, <5, 0, -25>) Shard(<-0.1, 0.3, 0.1>, 0.5, 0.10, <10, 0, 28>) Shard(<0.4, 0.2, -0.35>, 0.5, 0.09, <-48, 0, -8>)"


def technology(out, field, name, device):
    if device.startswith("Crystal("):  # the same with crystals growing out of it
        device = device[8:-1] + " " + SHARDS
    turn = 205 if device.startswith("Console") else 0
    scene = (
        LIGHTS.format(tone=colour(FIELDS[field]), hull=colour("#9AA4B0"), sun=1.25)
        + "camera { location <-3.4, 2.6, -8.5> look_at <0, -0.05, 0> up y right x * 1.6 angle 25.5 }\n"
        + f"union {{ {device} rotate y * {0 if turn else 18} }}"
    )
    picture = trace(scene, 512, 320)
    y, x = numpy.mgrid[0:320, 0:512].astype(numpy.float32)
    tint, rng = look.rgb(FIELDS[field]), random("technology " + name)
    spot = numpy.exp(-(((x - 256) / 230) ** 2 + ((y - 165) / 150) ** 2))
    ground = (
        numpy.array((0.012, 0.020, 0.038))
        + tint * (0.13 * spot * (0.7 + 0.6 * noise.cloud(rng, 320, 512, 2.4)))[..., None]
    )
    grid = numpy.maximum((x % 32 == 0) | (y % 32 == 0), 0.35 * ((x % 8 == 0) | (y % 8 == 0)))
    ground = ground + (look.rgb("#002342") * 1.3 + tint * 0.05) * (grid * (0.45 + 0.55 * spot))[..., None]
    shade = 1 - 0.5 * numpy.exp(-(((x - 262) / 130) ** 2 + ((y - 258) / 20) ** 2))
    alpha = picture[..., 3:]
    out.save(f"techs/{name}.tga", noise.opaque(ground * shade[..., None] * (1 - alpha) + picture[..., :3] * alpha))


for field in DEVICES:
    for name, device in devices(field):
        job(technology, field, name, device, need="can wait" if field == "equipment" else "should", cost=4)
