"""The emblems of those who belong to no race. Readable at 16 pixels."""

import enamel
from registry import job

# file: its signs from the lowest to the uppermost, and their colours
LOGOS = {
    "attackDrone": (("drone", "#B4BECC"), ("drone's eye", "#FF3A2E")),
    "crystalBeast": (("shards", "#8FE9FF"), ("shards' roots", "#4C7FE8")),
    "pirates": (("pirates' beams", "#E8B52A"), ("pirates", "#F0E6C8")),
    "quest": (("quest", "#C79BFF"), ("quest's star", "#FFE9A0")),
    "tyrantMonster": (("tyrant", "#D8453A"), ("tyrant's star", "#FFD24A")),
}


def logos(out):
    for file, parts in LOGOS.items():
        out.save(f"logos/{file}.dds", enamel.emblem(*parts))


job(logos, need="should", cost=1)
