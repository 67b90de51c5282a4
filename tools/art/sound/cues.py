"""The sounds of the interface, the galaxy map, calls and combat. Interface sounds are dry, soft and short, and their notes
come from one scale (D, E, G, A, B), so that any two fit together."""

import numpy

from registry import job, random
from sound.synth import (
    bell,
    clock,
    crush,
    darken,
    dull,
    fall,
    glide,
    hiss,
    note,
    passing,
    place,
    plate,
    pulses,
    ringing,
    room,
    rush,
    save_wav,
    saw,
    shower,
    swell,
    tone,
)

TAP = hiss(random("tap"), 0.02, 2000, 9000) * fall(0.02, 0.0015, 0.0003)


def tick(frequency, seconds=0.06, half=0.008, glass=0.4):
    """The click that the interface is made of: a small hard thing that rings when it is tapped."""
    ring = tone(frequency, seconds, (1, glass, 0.15)) + 0.12 * tone(frequency * 2.76, seconds) * fall(seconds, half)
    return place((ring * fall(seconds, half, 0.0008), 0, 1), (TAP, 0, 0.3))


def breath(rng, first, last, seconds, width=0.6):
    return rush(rng, glide(first, last, seconds), width) * swell(seconds, seconds * 0.35, seconds * 0.6)


def hum(first, last, seconds):
    """An engine, with an octave above that small speakers can give."""
    pitch = glide(first, last, seconds)
    beat = 1 + 0.25 * numpy.sin(2 * numpy.pi * 27 * clock(seconds))
    return dull(saw(pitch, seconds) + 0.7 * saw(pitch * 2.01, seconds, 0.7), 1600) * beat * swell(seconds, 0.02, 0.08)


def knock(rng, pitch):
    """The first moment of a shot or a hit: a crack, a blow, and a short falling tone that small speakers have too."""
    punch = crush(tone(glide(pitch, pitch / 3.5, 0.2, 0.35), 0.2) * fall(0.2, 0.018, 0.001), 2)
    blow = hiss(rng, 0.25, pitch / 4, pitch * 1.6) * fall(0.25, 0.03, 0.001)
    crack = hiss(rng, 0.08, 1200, 11000) * fall(0.08, 0.009, 0.0005)
    return place((punch, 0, 0.5), (blow, 0, 1), (crack, 0, 1.4))


def sparks(rng, seconds):
    spark = hiss(rng, 0.015, 2200, 7000) * fall(0.015, 0.003, 0.0003)
    return ringing(shower(rng, seconds, seconds / 6, int(90 * seconds)), spark)


def blast(rng, seconds, deep=55):
    """Crack, pressure, and fire that rolls and burns down. The deeper, the darker."""
    pressure = crush(tone(glide(deep * 4, deep, seconds, 0.3), seconds) * fall(seconds, seconds / 9), 3)
    rolling = 1 + 0.8 * hiss(rng, seconds, 4, 25)
    fire = (
        darken(hiss(rng, seconds, deep * 2, 9000), deep * 110, deep * 6) * fall(seconds, seconds / 5, 0.004) * rolling
    )
    return crush(place((knock(rng, deep * 5), 0, 0.7), (pressure, 0, 0.3), (fire, 0, 2.4)), 1.6)


# --- Interface


def navigation_click(rng):
    return place((tick(note("A6")), 0, 0.7), (tick(note("D7")), 0.045, 1))


def selection_click(rng):
    return tick(note("B6"), half=0.012, glass=0.6)


def selection_invalid(rng):
    return dull(tick(note("G5"), 0.18, 0.03, 0.8), 1400)


def command_valid(rng):
    return place((tick(note("G5"), 0.12, 0.035), 0, 0.8), (tick(note("D6"), 0.17, 0.05), 0.08, 1))


def command_invalid(rng):
    return place(
        (dull(saw(note("D4"), 0.14), 1500) * swell(0.14, 0.004, 0.05), 0, 0.8),
        (dull(saw(note("A3"), 0.18), 1200) * swell(0.18, 0.004, 0.10), 0.11, 1),
    )


def wheel(rng):
    return tick(note("E6"), 0.03, 0.004) + 0.3 * hiss(rng, 0.03, 2000, 9000) * fall(0.03, 0.003)


def panel_lock(rng):
    return place(
        (hiss(rng, 0.03, 1500, 7000) * fall(0.03, 0.004), 0, 0.6),
        (crush(tick(note("A4"), 0.11, 0.025, 0.9), 2), 0.025, 1),
        (hiss(rng, 0.06, 600, 4000) * fall(0.06, 0.012), 0.025, 0.6),
    )


def menu_open(rng):
    return place((breath(rng, 500, 2600, 0.16), 0, 0.6), (tick(note("B5"), 0.05), 0.14, 0.8))


def link_click(rng):
    return place((tick(note("E6"), 0.1, 0.02), 0, 1), (tick(note("B6"), 0.08, 0.02), 0.015, 0.3))


def accordion(rng):
    return breath(rng, 1400, 4800, 0.2, 0.9) * (0.7 + 0.3 * numpy.sign(numpy.sin(2 * numpy.pi * 90 * clock(0.2))))


def slide_in(rng):
    """A plate on rails, which rattle faintly; it settles with a knock."""
    rail = hiss(rng, 1.0, 90, 1400) * swell(1.0, 0.15, 0.25)
    rattle = ringing(pulses(rng, glide(18, 34, 1.0), 0.5), plate(rng, 240, 0.2, 0.02)) * swell(1.0, 0.3, 0.2)
    whine = saw(glide(note("D3"), note("A3"), 1.0), 1.0, 1.3) * swell(1.0, 0.3, 0.3)
    return place(
        (rail, 0, 0.45),
        (rattle, 0, 0.2),
        (whine, 0, 0.15),
        (dull(knock(rng, 260), 2000), 0.95, 0.6),
        (plate(rng, 190, 0.25, 0.05), 0.95, 0.3),
    )


def menu_click(rng):
    ring = bell(note("D5"), 0.35, 0.09) + bell(note("D4"), 0.35, 0.07)
    return place((dull(knock(rng, 380), 1500), 0, 1), (ring, 0.005, 0.35))


def ui_volume(rng):
    return place((selection_click(rng), 0, 1), (bell(note("B5"), 0.15, 0.04), 0, 0.3))


def sfx_volume(rng):
    beam = sum(saw(glide(2100 * detune, 320 * detune, 0.4, 0.4), 0.4, 1.2) for detune in (1, 1.012))
    return place((darken(beam, 9000, 2000) * fall(0.4, 0.08), 0, 1), (TAP, 0, 0.4))


def cinematic_volume(rng):
    """Brass gets brighter as it gets louder."""
    brass = sum(saw(note(name) * detune, 0.6, 0.8) for name in ("D4", "A4") for detune in (0.998, 1.003))
    return darken(brass, 400, 3200, 0.6) * swell(0.6, 0.08, 0.25)


# --- Galaxy map


def legend(way):
    return lambda rng: place(
        (breath(rng, *((700, 2800) if way > 0 else (2800, 700)), 0.22), 0, 0.7),
        (tick(note("D6" if way > 0 else "G5"), 0.05), 0.18, 0.5),
    )


def zoom(first, last):
    return lambda rng: breath(rng, first, last, 0.35, 0.8)


def to_sector(rng):
    boom = crush(tone(glide(260, 60, 0.45, 0.4), 0.45) * fall(0.45, 0.09, 0.004), 2)
    return place((rush(rng, glide(300, 3800, 0.75), 0.6) * swell(0.75, 0.6, 0.08), 0, 0.8), (boom, 0.55, 0.8))


def star_click(rng):
    return place(
        (bell(note("A5"), 0.4, 0.12, 0.8), 0, 1),
        *(
            (bell(note(name), 0.3, 0.05, 0.7), 0.05 + 0.035 * index, 0.16)
            for index, name in enumerate(("D7", "E7", "A7"))
        ),
    )


def taskforce_click(rng):
    return place((hiss(rng, 0.05, 900, 3800) * swell(0.05, 0.003, 0.01), 0, 0.6), (hum(110, 118, 0.2), 0.04, 0.8))


def dropdown(rng):
    return place(
        *((tick(note(name), 0.06), 0.05 * index, 0.7 + 0.15 * index) for index, name in enumerate(("G5", "B5", "D6")))
    )


def move_accepted(rng):
    return place(
        (tick(note("D6"), 0.07, 0.03), 0, 0.6),
        (tick(note("A6"), 0.09, 0.03), 0.06, 0.7),
        (hum(70, 140, 0.38), 0.12, 0.9),
        (breath(rng, 200, 900, 0.36), 0.12, 0.4),
    )


def new_turn(rng):
    """Each bell is two, a little out of tune, which makes it warm."""
    chime = [
        (bell(note(name) * detune, 1.5 - 0.18 * index, 0.35, 0.6), 0.18 * index, 0.5)
        for index, name in enumerate(("D5", "A5", "E5"))
        for detune in (0.9985, 1.0015)
    ]
    strings = sum(saw(note(name) * detune, 1.4, 0.9) for name in ("D3", "A3", "E4") for detune in (0.997, 1.004))
    swelling = darken(strings, 500, 2400, 1) * swell(1.4, 0.6, 0.7)
    return room(rng, place(*chime, (swelling, 0, 0.12), (TAP, 0, 0.1)), 1.0, 0.3)


# --- Calls


def chord(bend, seconds):
    names = ("D4", "A4", "E5")
    return sum(saw(note(name) * bend * detune, seconds, 1) for name in names for detune in (0.997, 1.003)) / 4


def open_call(rng):
    """Somebody turns a dial: crackle, a whistle that slides into tune, and a chord that clears."""
    crackle = ringing(shower(rng, 0.7, 0.2, 120), TAP) + 0.25 * hiss(rng, 0.7, 900, 4000) * fall(0.7, 0.12, 0.01)
    whistle = tone(glide(1900, note("E5"), 0.4, 0.5), 0.4, (1, 0.2)) * swell(0.4, 0.1, 0.15)
    clear = darken(chord(1, 0.85), 500, 3500, 1.5) * swell(0.85, 0.3, 0.25)
    return place((crackle, 0, 0.5), (whistle, 0.08, 0.1), (clear, 0.15, 0.7))


def close_call(rng):
    """The chord drops, and the line is cut."""
    fallen = darken(chord(glide(1, 0.5, 0.68, 2.5), 0.68), 3500, 900, 2) * swell(0.68, 0.01, 0.02)
    cut = ringing(shower(rng, 0.25, 0.04, 40), TAP) + 0.5 * hiss(rng, 0.25, 900, 5000) * fall(0.25, 0.02)
    return place((fallen, 0, 0.7), (knock(rng, 300), 0.67, 0.3), (cut, 0.68, 0.4))


# --- Combat


def ship_moving(rng):
    """Pressure, exhaust, and two turbines that don't quite agree."""
    seconds = 6
    turbines = darken(saw(131, seconds, 0.6) + saw(132.1, seconds, 0.6), 1100, 1100)
    exhaust = hiss(rng, seconds, 250, 1600) + 0.5 * hiss(rng, seconds, 50, 250)
    return (0.5 * turbines + exhaust * (1 + 0.2 * tone(0.7, seconds))) * numpy.minimum(1, clock(seconds) / 0.05)


def shield_hit(rng):
    """A splash of sparks on a great thin bowl, which rings and beats."""
    bowl = sum(
        (tone(f * glide(1.04, 1, 0.7, 0.3), 0.7) + tone(f * 1.012, 0.7)) * fall(0.7, 0.2 / (f / 415) ** 0.5)
        for f in (415, 622, 1109, 1661, 2489)
    )
    splash = rush(rng, glide(5000, 900, 0.7, 0.4), 0.6) * fall(0.7, 0.05)
    return place((knock(rng, 380), 0, 0.5), (bowl, 0, 0.2), (splash, 0, 0.7), (sparks(rng, 0.6), 0, 0.5))


def decloaking(rng):
    """A struck cymbal and bells, played backwards; then the engines are there."""
    struck = sum(bell(note(name), 0.8, 0.16, 0.8) for name in ("D5", "A5", "E6")) / 3
    struck = struck + 0.5 * plate(rng, 900, 0.8, 0.2) + 0.4 * hiss(rng, 0.8, 2500, 9000) * fall(0.8, 0.12)
    engines = darken(saw(glide(80, 110, 0.5), 0.5, 0.8) + hiss(rng, 0.5, 100, 1200), 900, 500) * swell(0.5, 0.02, 0.35)
    return place((struck[::-1], 0, 0.6), (knock(rng, 250), 0.79, 0.4), (engines, 0.7, 0.5))


def launch_fighters(rng):
    """A clamp opens, then one after the other flies past, each with an engine of its own pitch."""
    clank = place(
        (knock(rng, 260), 0, 0.8), (plate(rng, 210, 0.5, 0.07), 0, 0.8), (plate(rng, 330, 0.4, 0.05), 0.09, 0.6)
    )
    engine = [saw(pitch, 0.55, 0.6) + 1.5 * hiss(rng, 0.55, 500, 5000) for pitch in (230, 290, 255, 320)]
    return place(
        (clank, 0, 0.7), *((passing(sound, 0.35), 0.15 + 0.16 * index, 0.5) for index, sound in enumerate(engine))
    )


def ship_destroyed(rng):
    """The shell cracks, the reactor goes, the hull tears, its pieces knock against each other and drift away."""
    tearing = ringing(pulses(rng, glide(75, 14, 1.7), 0.8), plate(rng, 105, 0.5, 0.1)) * swell(1.7, 0.15, 1.2)
    debris = [ringing(shower(rng, 2.2, 0.7, 22), plate(rng, pitch, 0.35, 0.035)) for pitch in (420, 760, 1300)]
    parts = (
        (blast(rng, 1.4, 80), 0, 0.9),
        (blast(rng, 2.4, 48), 0.24, 1),
        (sparks(rng, 1.5), 0.02, 0.5),
        (tearing, 0.35, 0.5),
        *((piece, 0.6, 0.16) for piece in debris),
    )
    return room(rng, place(*parts), 1.8, 0.25, 80)


def teleport(rng):
    """Bells that climb, closer and closer, until somebody stands there."""
    sparkle = [
        (bell(note("D4") * 2 ** (index / 9), 0.25, 0.05, 0.6), 0.72 * (index / 25) ** 0.8, 0.1 + 0.01 * index)
        for index in range(26)
    ]
    rising = rush(rng, glide(500, 4000, 0.75), 0.4) * swell(0.75, 0.65, 0.05)
    return place(*sparkle, (rising, 0, 0.4), (knock(rng, 260), 0.75, 1.2))


# cue: seconds, how it is made
CUES = {
    "uiNavigationClick": (0.12, navigation_click),
    "uiSelectionClick": (0.06, selection_click),
    "uiSelectionInvalid": (0.18, selection_invalid),
    "uiCommandValid": (0.25, command_valid),
    "uiCommandInvalid": (0.3, command_invalid),
    "uiMouseWheelScroll": (0.03, wheel),
    "uiPanelLock": (0.15, panel_lock),
    "uiMenuOpen": (0.2, menu_open),
    "uiLinkClick": (0.1, link_click),
    "uiAccordionExpand": (0.2, accordion),
    "uiMainMenuSlideIn": (1.2, slide_in),
    "uiMainMenuClick": (0.35, menu_click),
    "uiUIVolumeChange": (0.15, ui_volume),
    "uiSfxVolumeChange": (0.4, sfx_volume),
    "uiCinematicVolumeChange": (0.6, cinematic_volume),
    "gmShipPickup": (0.25, lambda rng: hum(75, 130, 0.25)),
    "gmShipDrop": (
        0.25,
        lambda rng: place((hum(130, 75, 0.2), 0, 0.7), (tone(glide(110, 60, 0.1), 0.1) * fall(0.1, 0.02), 0.14, 1)),
    ),
    "gmShipHover": (0.06, lambda rng: tick(note("D7"), half=0.015, glass=0.1)),
    "gmPlanetHover": (0.06, lambda rng: tick(note("D6"), half=0.015, glass=0.1)),
    "gmTaskforceHover": (0.06, lambda rng: tick(note("A6"), half=0.015, glass=0.1)),
    "gmTaskforceClick": (0.25, taskforce_click),
    "gmPlanetClick": (0.3, lambda rng: bell(note("A4"), 0.3, 0.09, 0.35)),
    "gmStarClick": (0.4, star_click),
    "gmOrderSelected": (
        0.15,
        lambda rng: place(
            (tick(note("A5"), 0.15, 0.02, 0.8), 0, 1), (hiss(rng, 0.03, 1000, 6000) * fall(0.03, 0.003), 0, 0.4)
        ),
    ),
    "gmOrdersMenu_DropDownOpen": (0.2, dropdown),
    "gmMoveAccepted": (0.5, move_accepted),
    "gmLegendExpand": (0.25, legend(1)),
    "gmLegendContract": (0.25, legend(-1)),
    "gmZoomIn": (0.35, zoom(500, 3000)),
    "gmZoomOut": (0.35, zoom(3000, 500)),
    "gmZoomToSectorView": (1.0, to_sector),
    "NewTurn": (1.5, new_turn),
    "dipOpenTransmission": (1.0, open_call),
    "dipCloseTransmission": (1.0, close_call),
    "cmbShipMoving": (6.0, ship_moving),
    "cmbShieldHit": (0.7, shield_hit),
    "cmbDecloaking": (1.2, decloaking),
    "cmbLaunchFighters": (1.2, launch_fighters),
    "cmbShipDestroyed": (3.0, ship_destroyed),
    "cmbTeleportMarines": (1.0, teleport),
}
# Those that follow each other all the time are fainter than their kind, and the menu's has to be heard over its theme.
APART = {
    "gmShipHover": -22,
    "gmPlanetHover": -22,
    "gmTaskforceHover": -22,
    "uiMouseWheelScroll": -16,
    "uiMainMenuClick": -8,
}
# How loud they are among the weapons' shots, which lie between -16 and -8.
COMBAT = {
    "cmbShipMoving": -18,
    "cmbShieldHit": -13,
    "cmbDecloaking": -15,
    "cmbLaunchFighters": -14,
    "cmbShipDestroyed": -9,
    "cmbTeleportMarines": -15,
}


def cue(out, name):
    seconds, make = CUES[name]
    levels = {"ui": -12, "gm": -8, "di": -12, "Ne": -12}  # calls and the turn's bells are heard all the time
    loudest = APART.get(name, levels.get(name[:2], -3))
    save_wav(out.path(f"sfx/{name}.wav"), make(random("sound " + name)), seconds, loudest, COMBAT.get(name))


for name in CUES:
    job(cue, name, need="should", cost=0.2)
