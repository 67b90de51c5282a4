"""The emblems of those who belong to no race. Readable at 16 pixels."""

from look import Canvas
from registry import job

# file: sign, its colour, the sign's second part, its colour
LOGOS = {
    "attackDrone": ("drone", "#B4BECC", "drone's eye", "#FF3A2E"),
    "crystalBeast": ("shards", "#8FE9FF", "shards' roots", "#4C7FE8"),
    "pirates": ("pirates", "#F0E6C8", "pirates' beams", "#E8B52A"),
    "quest": ("quest", "#C79BFF", "quest's star", "#FFE9A0"),
    "tyrantMonster": ("tyrant", "#D8453A", "tyrant's star", "#FFD24A"),
}


def logos(out):
    for file, (sign, colour, second, second_colour) in LOGOS.items():
        c = Canvas(256, 256)
        below = second == "pirates' beams"
        parts = [(sign, colour), (second, second_colour)]
        for name, ink in reversed(parts) if below else parts:
            c.sign(name, 12, 12, 232, ink, glow="#05080E", reach=8)
        out.save(f"logos/{file}.dds", c.pixels())


job(logos, need="should", cost=0.5)
