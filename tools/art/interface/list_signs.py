"""White signs for buildings, and small badges for kinds of colonies, in lists."""

import look
from registry import job

BUILDINGS = {
    "spacestation": "spacestation", "shipyard": "shipyard", "stargate": "stargate", "shipqueueSmall": "queue small",
    "shipqueueMed": "queue medium", "shipqueueLarge": "queue large", "shipqueueHuge": "queue huge", "trade": "trade",
    "farming": "farming", "research": "research", "Industry": "industry", "government": "government",
    "entertainment": "entertainment", "missiledefence": "missile defence", "beamdefence": "beam defence", "barracks": "barracks",
}

# file: the sign on the badge, the badge's colour
COLONIES = {
    "world": ("colonies", "#5B7FB5"), "capitalWorld": ("star in ring", "#C0BC50"), "tradeWorld": ("trade", "#C9963A"),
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
    """Shields: a round sign would be taken for the kind of planet."""
    shield = [(7, 4), (57, 4), (57, 44), (32, 61), (7, 44)]
    for file, (sign, colour) in COLONIES.items():
        canvas = look.Canvas(64, 64)
        canvas.fill(shield, "#101826")
        canvas.fill(shield, colour, 0.4)
        canvas.line(shield, look.lighter(colour, 0.12), 4, closed=True)
        canvas.sign(sign, 13, 10, 38, "#FFFFFF")
        out.save(f"screens/interface/ListIcons/colony_type/{file}.png", canvas.pixels())


job(building_signs, cost=0.5)
job(colony_signs, need="should", cost=0.5)
