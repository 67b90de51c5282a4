"""White signs for buildings, and small globes for kinds of colonies, in lists."""

import numpy

import look
from registry import job

BUILDINGS = {
    "spacestation": "spacestation", "shipyard": "shipyard", "stargate": "stargate", "shipqueueSmall": "queue small",
    "shipqueueMed": "queue medium", "shipqueueLarge": "queue large", "shipqueueHuge": "queue huge", "trade": "trade",
    "farming": "farming", "research": "research", "Industry": "industry", "government": "government",
    "entertainment": "entertainment", "missiledefence": "missile defence", "beamdefence": "beam defence", "barracks": "barracks",
}

# file: the sign on the globe, the globe's colour
COLONIES = {
    "world": (None, "#5B7FB5"), "capitalWorld": ("star in ring", "#C0BC50"), "tradeWorld": ("trade", "#C9963A"),
    "entertainment_world": ("entertainment", "#B565B0"), "agriculturalWorld": ("farming", "#43A85C"),
    "IndustrialWorld": ("industry", "#8A93A3"), "miningWorld": ("crystal", "#3FA3B5"), "researchWorld": ("research", "#4C86D8"),
    "militaryOutpost": ("barracks", "#C2453B"),
}


def building_signs(out):
    for file, sign in BUILDINGS.items():
        canvas = look.Canvas(64, 64)
        canvas.sign(sign, 4, 4, 56, "#FFFFFF")
        out.save(f"screens/interface/ListIcons/{file}.png", canvas.pixels())


def colony_signs(out):
    y, x = (numpy.mgrid[0:64, 0:64].astype(numpy.float32) + 0.5 - 32) / 28
    distance = numpy.hypot(x, y)
    depth = numpy.sqrt(numpy.clip(1 - distance ** 2, 0, 1))
    light = numpy.clip((-0.55 * x - 0.6 * y + 0.6 * depth), 0, 1) * 0.85 + 0.2
    for file, (sign, colour) in COLONIES.items():
        globe = numpy.empty((64, 64, 4), numpy.float32)
        globe[..., :3] = look.rgb(colour) * light[..., None]
        globe[..., 3] = numpy.clip((1 - distance) * 28 + 0.5, 0, 1)
        canvas = look.Canvas(64, 64)
        canvas.picture(globe, 0, 0)
        if sign:
            canvas.sign(sign, 14, 14, 36, "#FFFFFF", glow="#05080E", reach=5)
        out.save(f"screens/interface/ListIcons/colony_type/{file}.png", canvas.pixels())


job(building_signs, cost=0.5)
job(colony_signs, need="should", cost=0.5)
