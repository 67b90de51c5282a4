"""The emblems of those who belong to no race. Readable at 16 pixels."""

import enamel
from registry import job

# file: its metal, then its signs from the lowest to the uppermost with the colour of their glass (see enamel)
LOGOS = {
    "attackDrone": ("#B4BECC", ("drone", None), ("drone's eye", "#FF3A2E")),
    "crystalBeast": ("#E4F2FF", ("shards", "#8FE9FF"), ("shards' roots", "#4C7FE8")),
    "pirates": ("#E8B52A", ("pirates' beams", None), ("pirates", "#F0E6C8")),
    "quest": ("#FFE9A0", ("quest", "#C79BFF"), ("quest's star", None)),
    "tyrantMonster": ("#FFD24A", ("tyrant", "#D8453A"), ("tyrant's star", None)),
}


def logos(out):
    for file, parts in LOGOS.items():
        out.save(f"logos/{file}.dds", enamel.emblem(*parts))


job(logos, need="should", cost=2)
