"""Weapons: how they fire, hit and miss. Beams come in three mounts, a fifth apart, the heavy one lowest."""

import numpy

from registry import job, random
from sound.cues import blast, breath, hum, tick
from sound.synth import bell, clock, crush, dull, fall, glide, hiss, place, room, rush, save_wav, saw, swell, tone

MOUNTS = {"LiteMount": (0.4, 1.5), "NormalMount": (0.7, 1.0), "HeavyMount": (1.2, 1 / 1.5)}  # seconds, pitch


def pulsing(seconds, rate, depth=0.8):
    return 1 - depth * (0.5 + 0.5 * numpy.tanh(8 * numpy.sin(2 * numpy.pi * rate * clock(seconds))))


# How beams sound while they fire: seconds, pitch, random numbers.
BEAMS = {
    "LaserCannon": lambda s, p, r: saw(glide(1900 * p, 260 * p, s, 0.5), s, 1.2) * fall(s, s / 4),
    "NeutronStreamer": lambda s, p, r: rush(r, glide(1800 * p, 1300 * p, s), 0.6)
    * pulsing(s, 24)
    * swell(s, 0.01, s / 2)
    + 0.2 * tone(330 * p, s) * fall(s, s / 3),
    "IonCannon": lambda s, p, r: crush(
        hiss(r, s, 500 * p, 7000) * (r.random(int(s * 44100) // 300 + 1) ** 3).repeat(300)[: int(s * 44100)] * 3, 2
    )
    * fall(s, s / 3)
    + 0.4 * saw(95 * p, s) * fall(s, s / 3),
    "CrystalCannon": lambda s, p, r: sum(bell(f * p, s, s / 4, 0.9) for f in (880, 1318, 1760)) * 0.5,
    "PhotonDisruptor": lambda s, p, r: crush(saw(glide(150 * p, 210 * p, s), s, 0.6) * pulsing(s, 55, 0.6), 3)
    * swell(s, 0.005, s / 2),
    "NeutrinoCannon": lambda s, p, r: tone(glide(3300 * p, 3700 * p, s), s) * swell(s, s / 4, s / 2) * 0.6
    + 0.15 * hiss(r, s, 5000, 12000) * fall(s, s / 4),
    "PlasmaCannon": lambda s, p, r: dull(rush(r, glide(1500 * p, 250 * p, s, 0.4), 0.7), 2500) * fall(s, s / 4)
    + 0.8 * tone(glide(210 * p, 70 * p, s, 0.4), s) * fall(s, s / 5),
    "ParticleBeam": lambda s, p, r: (0.7 * dull(hiss(r, s, 80, 2600 * p), 2200 * p) + 0.5 * crush(saw(82 * p, s), 2))
    * swell(s, 0.02, s / 4),
    "PulseCannon": lambda s, p, r: place(
        *(
            (
                tone(glide(320 * p, 90 * p, s / 4, 0.5), s / 4) * fall(s / 4, s / 18)
                + 0.4 * hiss(r, s / 4, 400, 5000) * fall(s / 4, 0.01),
                s * k / 4,
                1,
            )
            for k in range(4)
        )
    ),
    "AntimatterCannon": lambda s, p, r: place(
        (hum(40 * p, 60 * p, s * 0.3) * 0.25, 0, 1), (blast(r, s * 0.7, 60 * p), s * 0.3, 1)
    ),
    "EremaiDevice": lambda s, p, r: place(
        (
            sum(dull(saw(f * p, s * 0.65), 1800) * fall(s * 0.65, s / 8)[::-1] for f in (146.8, 220, 329.6, 441)),
            0,
            0.35,
        ),
        (blast(r, s * 0.45, 38 * p), s * 0.6, 1.2),
    ),
}

# The loudest point of a shot in decibels, where -3 would drown all others.
SHRILL = {"NeutrinoCannon": -21, "PhotonDisruptor": -9}


def rocket(rng, seconds):
    return dull(hiss(rng, seconds, 60, 3500), 2600) * numpy.minimum(1, clock(seconds) / 0.05) * fall(
        seconds, seconds / 2.5
    ) + 0.5 * tone(glide(60, 110, seconds), seconds) * fall(seconds, seconds / 3)


def whistle(seconds):
    return tone(glide(1250, 420, seconds), seconds, (1, 0.15)) * swell(seconds, 0.12, 0.1) * 0.35


def hatch(rng):
    return bell(170, 0.25, 0.03, 0.9) + hiss(rng, 0.25, 400, 4000) * fall(0.25, 0.01)


def whirr(seconds, rate, frequency):
    return (
        dull(saw(frequency, seconds), 1500)
        * (0.6 + 0.4 * numpy.sin(2 * numpy.pi * numpy.cumsum(glide(rate, rate * 2.2, seconds)) / 44100))
        * swell(seconds, 0.04, seconds / 2)
    )


OTHERS = {
    "ProtonTorpedo": lambda r: place((blast(r, 0.35, 70), 0, 0.8), (whirr(0.85, 18, 180), 0.06, 0.7)),
    "AntimatterTorpedo": lambda r: place(
        (blast(r, 0.35, 60), 0, 0.8),
        (whirr(0.9, 12, 130), 0.06, 0.6),
        (tone(glide(520, 300, 0.9), 0.9, (1, 0, 0.4)) * swell(0.9, 0.3, 0.4), 0.08, 0.35),
    ),
    "NuclearMissile": lambda r: rocket(r, 1.2),
    "NeutronMissile": lambda r: rocket(r, 1.2) + 0.35 * tone(233, 1.2, (1, 0.5)) * swell(1.2, 0.2, 0.5),
    "PulsarMissile": lambda r: rocket(r, 1.2) * pulsing(1.2, 11, 0.55),
    "FusionBomb": lambda r: place((hatch(r), 0, 0.7), (whistle(1.2), 0.15, 1)),
    "NeutronBomb": lambda r: place(
        (hatch(r), 0, 0.7), (whistle(1.2), 0.15, 1), (tone(233, 1.2, (1, 0.5)) * swell(1.2, 0.3, 0.3), 0.15, 0.2)
    ),
    "QuasarBomb": lambda r: place(
        (hatch(r), 0, 0.6),
        (whistle(1.3) * numpy.linspace(0.2, 1.6, int(1.3 * 44100)), 0.15, 1),
        (hum(50, 95, 1.3) * numpy.linspace(0, 1, int(1.3 * 44100)), 0.15, 0.6),
    ),
    "CrystalBomb": lambda r: place(
        (hatch(r), 0, 0.6), (whistle(1.2), 0.15, 0.7), (sum(bell(f, 1.2, 0.35, 0.9) for f in (1318, 1975)), 0.15, 0.2)
    ),
    "EnergyMine": lambda r: place(
        (tick(900, 0.05), 0, 0.8), (saw(glide(110, 620, 0.6), 0.6, 1.3) * swell(0.6, 0.4, 0.1), 0.08, 0.7)
    ),
    "CrystalMine": lambda r: place(
        (tick(900, 0.05), 0, 0.8), (sum(bell(f, 0.7, 0.2, 0.9) for f in (1174, 1760, 2637)), 0.08, 0.5)
    ),
    "NeutronMine": lambda r: place((tick(900, 0.05), 0, 0.8), (hum(58, 62, 0.7), 0.08, 1)),
}


def ending(rng, fire, event, pitch=1.0):
    """A hit is the weapon's tone bursting on metal; a miss is the tone passing and fading."""
    if event == "Fire":
        return fire
    if event == "Hit":
        metal = bell(210 * pitch, 0.6, 0.07, 0.95) + 0.5 * bell(333 * pitch, 0.6, 0.05, 0.9)
        own = fire[: int(0.45 * 44100)]  # its own tone is what tells one weapon's hit from another's
        own = own / numpy.abs(own).max() * numpy.linspace(1, 0, len(own)) ** 1.5
        return room(rng, place((blast(rng, 0.45, 75 * pitch), 0, 0.2), (metal, 0.01, 0.2), (own, 0, 1)), 0.5, 0.1)
    passing = dull(fire, 1500) * numpy.linspace(1, 0, len(fire)) ** 1.5
    return place((passing, 0, 0.8), (breath(rng, 1600, 400, 0.45), 0, 0.3))


def weapon(out, name):
    if name in BEAMS:
        loudest = SHRILL.get(name, -3)
        for mount, (seconds, pitch) in MOUNTS.items():
            for event in ("Fire", "Hit", "Miss"):
                rng = random(f"{name} {event} {mount}")
                fire = BEAMS[name](seconds, pitch, rng)
                save_wav(
                    out.path(f"sfx/wpn{name}{event}_{mount}.wav"),
                    ending(rng, fire, event, pitch),
                    1.5 if event == "Hit" else seconds + 0.05,
                    {"Fire": loudest, "Hit": -3, "Miss": min(-9, loudest + 6)}[event],
                )
    else:
        for event in ("Fire", "Hit", "Miss"):
            rng = random(f"{name} {event}")
            save_wav(
                out.path(f"sfx/wpn{name}{event}.wav"),
                ending(rng, OTHERS[name](rng), event),
                2.0,
                -9 if event == "Miss" else -3,
            )


for name in (*BEAMS, *OTHERS):
    job(weapon, name, need="should", cost=1)
