"""Weapons: how they fire, hit and miss. Each has a voice of its own, which is heard in all three. Around it lies what weapons
of one kind share: a gun's crack and kick, a rocket's ignition, the hatch of a bomb, the latch of a mine."""

import numpy

from registry import job, random
from sound.cues import blast, knock, sparks
from sound.synth import (
    clock,
    crush,
    darken,
    dull,
    fall,
    glide,
    hiss,
    passing,
    place,
    plate,
    pulses,
    ringing,
    room,
    rush,
    save_wav,
    saw,
    shade,
    shower,
    swell,
    tone,
)

# --- Voices: seconds, pitch, random numbers


def laser(s, p, r):
    """A clean falling sweep; its twin is a little out of tune."""
    sweep = sum(saw(glide(3400 * p * detune, 300 * p, s, 0.35), s, 1.2) for detune in (1, 1.012))
    return darken(sweep, 12000, 2500) * fall(s, s / 5)


def neutrons(s, p, r):
    """A stuttering hiss."""
    stutter = ringing(pulses(r, glide(24, 15, s), 0.4), hiss(r, 0.06, 700, 5000) * fall(0.06, 0.01))
    return (rush(r, glide(2100 * p, 1100 * p, s), 0.4) * (0.05 + numpy.abs(stutter)) + 0.7 * stutter) * swell(
        s, 0.004, s
    )


def arc(s, p, r):
    """Electricity that jumps, at the uneven pace of a bad mains."""
    spark = hiss(r, 0.02, 900 * p, 4500) * fall(0.02, 0.0025, 0.0005)
    jumps = ringing(pulses(r, glide(170 * p, 70 * p, s), 0.9), spark) + 0.7 * ringing(shower(r, s, s / 3, 60), spark)
    return (jumps + 0.1 * saw(200 * p, s, 0.7)) * fall(s, s / 3)


def glass(s, p, r):
    """Struck glass, with a slow beat in each partial, and splinters."""
    partials = ((880, 1), (1976, 0.8), (3520, 0.5), (5587, 0.25))
    ring = [
        (tone(f * p, s) + tone(f * p * 1.006, s)) * fall(s, s / 4 / (f / 880) ** 0.5) * part for f, part in partials
    ]
    splinter = tone(4700 * p, 0.08, (1, 0.3)) * fall(0.08, 0.012)
    return place((sum(ring), 0, 0.5), (ringing(shower(r, s, s / 4, 14), splinter), 0.01, 0.4), (sparks(r, 0.1), 0, 0.6))


def photons(s, p, r):
    """Cloth that rips, faster and faster."""
    thread = hiss(r, 0.012, 350 * p, 3800) * fall(0.012, 0.003)
    rip = ringing(pulses(r, glide(65 * p, 260 * p, s, 0.7), 0.25), thread)
    return (crush(rip, 2) + 0.35 * saw(glide(130 * p, 260 * p, s), s, 0.8)) * swell(s, 0.004, s * 0.6)


def neutrinos(s, p, r):
    """A thin whistle, as much breath as tone."""
    pitch = glide(1700 * p, 2000 * p, s) * (1 + 0.012 * numpy.sin(2 * numpy.pi * 7 * clock(s)))
    return (0.3 * tone(pitch, s, (1, 0.12)) + rush(r, pitch, 0.05) + 0.2 * rush(r, pitch * 2, 0.2)) * swell(
        s, s / 6, s / 2
    )


def plasma(s, p, r):
    """A hot splash with bubbles in it."""
    bubble = tone(glide(260 * p, 900 * p, 0.05, 1.6), 0.05, (1, 0.3)) * swell(0.05, 0.004, 0.03)
    splash = rush(r, glide(2600 * p, 260 * p, s, 0.4), 0.8) * fall(s, s / 5)
    return splash + 0.5 * ringing(shower(r, s, s / 3, 16), bubble)


def particles(s, p, r):
    """A steady roar with a turbine in it."""
    roar = hiss(r, s, 150 * p, 1800 * p) * (1 + 0.5 * tone(41, s)) + 0.4 * crush(saw(110 * p, s) + saw(113 * p, s), 2)
    return (roar + 0.12 * tone(glide(900 * p, 1300 * p, s), s, (1, 0.4))) * swell(s, 0.02, s / 4)


def thuds(s, p, r):
    """Four in quick succession."""
    thud = crush(tone(glide(620 * p, 120 * p, s / 4, 0.3), s / 4, (1, 0.5, 0.2)) * fall(s / 4, s / 16), 2)
    thud = thud + hiss(r, s / 4, 900, 8000) * fall(s / 4, 0.008)
    return place(*((thud, s / 4 * count, 1 - 0.12 * count) for count in range(4)))


def howl(s, p, r):
    """Hollow: it has the odd overtones only."""
    return crush(tone(glide(520 * p, 170 * p, s, 0.6), s, (1, 0, 0.6, 0, 0.35, 0, 0.2)), 1.5) * swell(s, 0.01, s * 0.8)


def choir(s, p, r):
    """Many voices on one open vowel."""
    sung = sum(saw(f * p * (1 + 0.008 * tone(4 + f / 150, s)), s, 0.6) for f in (146.8, 220, 222, 329.6, 441))
    vowel = shade(
        sung, lambda tones, part: sum(numpy.exp(-((numpy.log2(tones / f) / 0.3) ** 2)) for f in (650, 1080, 2600))
    )
    return vowel * swell(s, s / 4, s / 3)


def whirr(s, p, r):
    """Something heavy that spins up."""
    spin = 0.55 + 0.45 * tone(glide(17, 42, s), s)
    return (saw(glide(120 * p, 290 * p, s), s, 0.7) + 0.8 * hiss(r, s, 700, 4000)) * spin * swell(s, 0.02, s / 2)


def flames(s, p, r):
    """A torch that spits."""
    spit = hiss(r, 0.03, 300, 2500) * fall(0.03, 0.006)
    return (0.5 * hiss(r, s, 250, 1800) + ringing(pulses(r, glide(60, 35, s), 0.95), spit)) * swell(s, 0.01, s / 2)


def hum(s, p, r):
    """Two deep tones that rub."""
    return darken(saw(155 * p, s, 0.5) + saw(161 * p, s, 0.5), 3500, 600) * swell(s, 0.02, s / 2)


def beats(s, p, r):
    """A star that turns ten times a second."""
    beam = (tone(660 * p, 0.07, (1, 0.5, 0.3)) + hiss(r, 0.07, 600, 3000)) * swell(0.07, 0.01, 0.05)
    return ringing(pulses(r, glide(11, 11, s), 0.02), beam) * swell(s, 0.004, s / 2)


def surge(s, p, r):
    """A chord that climbs and swells."""
    chord = sum(saw(glide(f * p, f * p * 1.9, s), s, 1.1) for f in (165, 247, 371))
    return (chord + 0.6 * rush(r, glide(400, 2600, s), 0.7)) * numpy.linspace(0.1, 1, len(chord)) ** 1.5


def charge(s, p, r):
    """A coil that fills, faster and faster."""
    pitch = glide(140 * p, 760 * p, s)
    return (saw(pitch, s, 1.2) * (0.7 + 0.3 * tone(glide(8, 40, s), s)) + 0.2 * arc(s, p, r)) * swell(s, s / 3, 0.05)


# --- Kinds: how a voice is set free


def speak(voice, seconds, pitch, rng):
    """As strong as any other voice, and without a click at its end."""
    sound = voice(seconds, pitch, rng)
    sound = sound * numpy.minimum(1, numpy.arange(len(sound), 0, -1) / 1500)
    return sound / numpy.abs(sound).max()


def gun(rng, voice, seconds, pitch):
    """The heavier its mount, the deeper it kicks."""
    return room(
        rng,
        place((knock(rng, 330 * pitch), 0, 0.5), (speak(voice, seconds * 0.8, pitch, rng), 0.004, 1)),
        seconds / 2,
        0.15,
    )


def whisper(rng, voice, seconds, pitch):
    """It has no kick at all."""
    return room(rng, speak(voice, seconds * 0.95, pitch, rng), seconds / 2, 0.2)


def slow_gun(rng, voice, seconds, pitch):
    """It holds its breath, then it cracks."""
    breath = rush(rng, glide(300, 1500 * pitch, seconds * 0.28), 0.4) * swell(seconds * 0.28, seconds * 0.25, 0.004)
    crack = place(
        (knock(rng, 420 * pitch), 0, 1),
        (sparks(rng, 0.15), 0, 1),
        (blast(rng, seconds * 0.6, 90 * pitch), 0, 0.5),
        (speak(voice, seconds * 0.6, pitch, rng), 0.01, 0.7),
    )
    return place((breath, 0, 0.12), (room(rng, crack, seconds / 3, 0.2), seconds * 0.3, 1))


def device(rng, voice, seconds, pitch):
    """The voices run backwards into the boom."""
    sung = speak(voice, seconds * 0.58, pitch, rng)
    return place(
        (sung * numpy.linspace(0.1, 1, len(sung)) ** 1.5, 0, 0.8),
        (knock(rng, 240 * pitch), seconds * 0.57, 0.8),
        (blast(rng, seconds * 0.5, 45 * pitch), seconds * 0.57, 1),
    )


def tube(rng, voice, seconds, pitch):
    """A torpedo is pushed out, then its drive takes over."""
    pushed = place(
        (knock(rng, 210), 0, 0.8),
        (plate(rng, 190, 0.3, 0.05), 0, 0.4),
        (rush(rng, glide(1900, 300, 0.3), 0.8), 0.01, 0.5),
    )
    return room(rng, place((pushed, 0, 0.8), (speak(voice, seconds * 0.9, pitch, rng), 0.07, 0.9)), seconds / 2, 0.15)


def rocket(rng, voice, seconds, pitch):
    """A missile ignites and burns away."""
    burning = darken(hiss(rng, seconds, 120, 9000), 9000, 900) * fall(seconds, seconds / 3, 0.03)
    return place((knock(rng, 260), 0, 0.5), (burning, 0.01, 0.8), (speak(voice, seconds * 0.95, pitch, rng), 0.04, 1))


def hatch(rng, voice, seconds, pitch):
    """A bomb bay opens, the bomb falls."""
    long = seconds - 0.15
    opened = place(
        (plate(rng, 260, 0.25, 0.04), 0, 0.6), (knock(rng, 180), 0, 0.4), (plate(rng, 340, 0.2, 0.03), 0.09, 0.5)
    )
    path = glide(1250 * pitch, 420 * pitch, long)
    falling = (tone(path, long, (1, 0.25, 0.1)) + rush(rng, path, 0.1)) * swell(long, 0.12, 0.3)
    return place((opened, 0, 0.8), (falling, 0.15, 0.3), (speak(voice, long, pitch, rng), 0.15, 0.6))


def latch(rng, voice, seconds, pitch):
    """A mine is let go with two clicks and arms itself."""
    clicks = place((plate(rng, 900, 0.08, 0.012), 0, 0.8), (plate(rng, 620, 0.1, 0.02), 0.05, 1))
    return room(rng, place((clicks, 0, 0.8), (speak(voice, seconds * 0.8, pitch, rng), 0.1, 0.9)), 0.4, 0.15)


# What a hit on a hull adds to the voice: ringing metal, sparks, and an explosion with its seconds and depth.
HITS = {
    gun: (0.8, 0.6, 0, 0.4, 90),
    whisper: (0.9, 0.3, 0, 0.4, 90),
    slow_gun: (0.5, 0.6, 0.5, 0.4, 110),
    device: (0.4, 0.3, 1, 1.1, 50),
    tube: (0.8, 0.3, 0.5, 0.6, 90),
    rocket: (0.7, 0.9, 0.9, 0.4, 130),
    latch: (0.5, 1, 0.5, 0.4, 140),
}


def hit(rng, name, voice, kind, pitch):
    """The voice bursts on a hull, which rings with it."""
    metal, sparking, exploding, long, deep = HITS[kind]
    burst = speak(voice, long, pitch * 0.9, rng)
    burst = burst * numpy.linspace(1, 0, len(burst))
    hull = plate(random(name), random(name).uniform(130, 330) * pitch, 0.7, 0.12)
    parts = (
        (knock(rng, 300 * pitch), 0, 0.6),
        (burst, 0.008 + 0.05 * exploding, 0.9 + 0.5 * exploding),
        (ringing(numpy.pad(burst, (0, 30000)), hull), 0.008, metal),
        (sparks(rng, 0.8), 0.02, sparking),
        (blast(rng, long, deep * pitch), 0, exploding),
    )
    if kind is rocket:  # it breaks the hull, then it bursts
        parts += (blast(rng, 0.7, 60 * pitch), 0.17, 0.55), (burst, 0.18, 0.8)
    return room(rng, place(*parts), 0.6, 0.15)


def crater(rng, voice, pitch):
    """A bomb on a world far below: no crack, but a blow, its echoes, and earth that falls."""
    blow = crush(tone(glide(260 * pitch, 75 * pitch, 0.9, 0.3), 0.9, (1, 0.5, 0.3)) * fall(0.9, 0.07, 0.012), 3)
    shaken = hiss(rng, 0.9, 160, 1300) * fall(0.9, 0.08, 0.02)
    burst = speak(voice, 0.7, pitch * 0.7, rng)
    burst = burst * numpy.linspace(1, 0, len(burst))
    clod = hiss(rng, 0.05, 250, 1400) * fall(0.05, 0.008, 0.002)
    earth = ringing(shower(rng, 0.7, 0.25, 60), clod)
    ground = dull(place((blow, 0, 0.3), (shaken, 0, 1.6), (burst, 0.02, 0.9)), 2200)
    return place((ground, 0, 1), (dull(shaken, 900), 0.24, 1.1), (dull(shaken, 500), 0.53, 1), (earth, 0.35, 0.5))


# Might, voice, kind, and for what no mount decides: pitch, seconds. The mightier, the louder.
WEAPONS = {
    "LaserCannon": (10, laser, gun),
    "NeutronStreamer": (11, neutrons, gun),
    "IonCannon": (10, arc, gun),
    "CrystalCannon": (18, glass, gun),
    "PhotonDisruptor": (19, photons, gun),
    "NeutrinoCannon": (8, neutrinos, whisper),  # a whisper, whatever its might
    "PlasmaCannon": (28, plasma, gun),
    "ParticleBeam": (27, particles, gun),
    "PulseCannon": (28, thuds, gun),
    "AntimatterCannon": (23, howl, slow_gun),
    "EremaiDevice": (180, choir, device),
    "ProtonTorpedo": (25, whirr, tube, 1, 0.91),
    "AntimatterTorpedo": (43, howl, tube, 0.8, 0.98),
    "NuclearMissile": (19, flames, rocket, 1, 1.2),
    "NeutronMissile": (27, hum, rocket, 1.5, 1.2),
    "PulsarMissile": (37, beats, rocket, 1, 1.2),
    "FusionBomb": (45, plasma, hatch, 1, 1.35),
    "NeutronBomb": (66, hum, hatch, 0.8, 1.35),
    "QuasarBomb": (97, surge, hatch, 0.7, 1.45),
    "CrystalBomb": (95, glass, hatch, 0.75, 1.35),
    "EnergyMine": (30, charge, latch, 1, 0.68),
    "CrystalMine": (40, glass, latch, 1.33, 0.78),
    "NeutronMine": (50, hum, latch, 1, 0.78),
}
# Seconds, pitch, share of the might.
MOUNTS = {"_LiteMount": (0.4, 1.5, 0.5), "_NormalMount": (0.7, 1, 1), "_HeavyMount": (1.2, 1 / 1.5, 1.5)}


def miss(rng, voice, seconds, pitch):
    """The voice flies past, with the air that it drags along."""
    air = rush(rng, glide(2600 * pitch, 500 * pitch, seconds), 0.6)
    return passing(place((speak(voice, seconds, pitch, rng), 0, 1), (air, 0, 0.08)), 0.2)


def weapon(out, name):
    might, voice, kind, *rest = WEAPONS[name]
    mounts = {"": (rest[1], rest[0], 1)} if rest else MOUNTS
    for mount, (seconds, pitch, share) in mounts.items():
        rng, loud = random(name + mount), -16 + 4.5 * numpy.log10(might * share / 5)
        events = {
            "Fire": (kind(rng, voice, seconds, pitch), seconds, loud),
            "Hit": (crater(rng, voice, pitch) if kind is hatch else hit(rng, name, voice, kind, pitch), 1.11, loud),
            "Miss": (miss(rng, voice, seconds, pitch), seconds, loud - 6),
        }
        for event, (sound, longest, level) in events.items():
            save_wav(out.path(f"sfx/wpn{name}{event}{mount}.wav"), sound, longest, loud=level)


for name in WEAPONS:
    job(weapon, name, need="should", cost=1)
