"""The sounds of the interface, the galaxy map, calls and combat. Interface sounds are dry, soft and short, and their notes
come from one scale (D, E, G, A, B), so that any two fit together."""

import numpy

from registry import job, random
from sound.synth import bell, clock, crush, dull, fall, glide, hiss, note, place, room, rush, saw, save_wav, swell, tone


def tick(frequency, seconds=0.06, half=0.008, glass=0.4):
    """The click that the interface is made of."""
    return tone(frequency, seconds, (1, glass, 0.15)) * fall(seconds, half, 0.0008)


def breath(rng, first, last, seconds, width=0.6):
    return rush(rng, glide(first, last, seconds), width) * swell(seconds, seconds * 0.35, seconds * 0.6)


def hum(first, last, seconds):
    beat = 1 + 0.25 * numpy.sin(2 * numpy.pi * 27 * clock(seconds))
    return dull(saw(glide(first, last, seconds), seconds), 900) * beat * swell(seconds, 0.03, 0.08)


def blast(rng, seconds, deep=55):
    """Crack, pressure, fire."""
    boom = tone(glide(deep * 2.2, deep * 0.6, seconds, 0.4), seconds) * fall(seconds, seconds / 7)
    fire = dull(hiss(rng, seconds, 150, 3500), 3000) * fall(seconds, seconds / 6, 0.004)
    crack = hiss(rng, 0.12, 900, 12000) * fall(0.12, 0.02)
    return crush(place((boom, 0, 0.8), (fire, 0, 2.0), (crack, 0, 0.9)), 2.2)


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
        (tick(note("A4"), 0.10, 0.015, 0.9), 0.035, 1),
        (hiss(rng, 0.04, 600, 4000) * fall(0.04, 0.006), 0.035, 0.7),
    )


def menu_open(rng):
    return place((breath(rng, 500, 2600, 0.16), 0, 0.6), (tick(note("B5"), 0.05), 0.14, 0.8))


def link_click(rng):
    return place((tick(note("E6"), 0.1, 0.02), 0, 1), (tick(note("B6"), 0.08, 0.02), 0.015, 0.3))


def accordion(rng):
    return breath(rng, 1400, 4800, 0.2, 0.9) * (0.7 + 0.3 * numpy.sign(numpy.sin(2 * numpy.pi * 90 * clock(0.2))))


def slide_in(rng):
    rail = dull(hiss(rng, 1.0, 60, 1600), 700) * swell(1.0, 0.15, 0.25)
    whine = tone(glide(note("D3"), note("A3"), 1.0), 1.0, (1, 0.5, 0.2)) * swell(1.0, 0.3, 0.3)
    settle = place(
        (tone(glide(95, 55, 0.3), 0.3) * fall(0.3, 0.05), 0, 1), (hiss(rng, 0.1, 300, 3000) * fall(0.1, 0.012), 0, 0.4)
    )
    return place((rail, 0, 0.5), (whine, 0, 0.16), (settle, 0.92, 1))


def menu_click(rng):
    return place(
        (tone(glide(150, 82, 0.2, 0.5), 0.2) * fall(0.2, 0.04), 0, 1), (bell(note("D5"), 0.35, 0.09), 0.01, 0.22)
    )


def ui_volume(rng):
    return place((selection_click(rng), 0, 1), (bell(note("B5"), 0.15, 0.04), 0, 0.3))


def sfx_volume(rng):
    return saw(glide(2100, 320, 0.4, 0.6), 0.4, 1.2) * fall(0.4, 0.10)


def cinematic_volume(rng):
    seconds = 0.6
    return sum(
        dull(saw(note(name) * detune, seconds, 1.1), 1500) for name in ("D4", "A4") for detune in (0.998, 1.003)
    ) * swell(seconds, 0.08, 0.25)


# --- Galaxy map


def legend(way):
    return lambda rng: place(
        (breath(rng, *((700, 2800) if way > 0 else (2800, 700)), 0.22), 0, 0.7),
        (tick(note("D6" if way > 0 else "G5"), 0.05), 0.18, 0.5),
    )


def zoom(first, last):
    return lambda rng: breath(rng, first, last, 0.35, 0.8)


def to_sector(rng):
    return place(
        (rush(rng, glide(300, 3800, 0.75), 0.8) * swell(0.75, 0.6, 0.08), 0, 0.7),
        (tone(glide(110, 42, 0.45, 0.5), 0.45) * fall(0.45, 0.14), 0.55, 1.1),
    )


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
    chime = [
        (bell(note(name), 1.5 - 0.18 * index, 0.32, 0.55), 0.18 * index, 0.8)
        for index, name in enumerate(("D5", "A5", "E5"))
    ]
    pad = sum(tone(note(name), 1.3, (1, 0.4, 0.2)) for name in ("D3", "A3", "E4")) * swell(1.3, 0.5, 0.7)
    return room(rng, place(*chime, (pad, 0, 0.16)), 1.0, 0.3)


# --- Calls


def chord(seconds):
    return sum(
        dull(saw(note(name) * detune, seconds, 1.2), 2200) for name in ("D4", "A4", "E5") for detune in (0.998, 1.002)
    )


def open_call(rng):
    crackle = (
        hiss(rng, 0.6, 800, 6000)
        * (rng.random(int(0.6 * 44100) // 441 + 1) > 0.55).repeat(441)[: int(0.6 * 44100)]
        * swell(0.6, 0.02, 0.45)
    )
    return place((crackle, 0, 0.55), (chord(0.75) * swell(0.75, 0.3, 0.2), 0.25, 0.16))


def close_call(rng):
    bend = glide(1, 0.55, 0.7, 2.5)
    fallen = sum(dull(saw(note(name) * bend, 0.7, 1.2), 1800) for name in ("D4", "A4", "E5"))
    return place((fallen * swell(0.7, 0.01, 0.06), 0, 0.3), (hiss(rng, 0.25, 900, 5000) * fall(0.25, 0.03), 0.68, 0.5))


# --- Combat


def ship_moving(rng):
    seconds = 6
    t = clock(seconds)
    rumble = (
        dull(hiss(rng, seconds, 25, 260), 220) * 1.2
        + 0.5 * dull(saw(46, seconds), 180)
        + 0.14 * hiss(rng, seconds, 300, 1500)
    )
    return rumble * numpy.minimum(1, t / 0.3) * (1 + 0.08 * numpy.sin(2 * numpy.pi * t / 1.5))


def shield_hit(rng):
    splash = hiss(rng, 0.7, 1200, 9000) * fall(0.7, 0.05)
    ring = sum(tone(frequency * glide(1.06, 1, 0.7, 0.3), 0.7) for frequency in (622, 931, 1410)) * fall(0.7, 0.12)
    return place(
        (splash, 0, 0.7),
        (ring * (1 + 0.5 * numpy.sin(2 * numpy.pi * 38 * clock(0.7))), 0, 0.25),
        (tone(glide(180, 70, 0.2), 0.2) * fall(0.2, 0.04), 0, 0.7),
    )


def decloaking(rng):
    shimmer = sum(bell(note(name), 0.8, 0.16, 0.8) for name in ("D6", "A6", "E7"))[::-1]
    return place((shimmer, 0, 0.4), (hum(60, 90, 0.6), 0.6, 0.9))


def launch_fighters(rng):
    clank = bell(190, 0.5, 0.06, 0.9) + hiss(rng, 0.5, 300, 4000) * fall(0.5, 0.02)
    passing = [
        (rush(rng, glide(1800 + 300 * index, 500, 0.45), 0.5) * swell(0.45, 0.12, 0.3), 0.25 + 0.16 * index, 0.6)
        for index in range(4)
    ]
    return place((clank, 0, 0.7), *passing)


def ship_destroyed(rng):
    debris = [
        (bell(rng.uniform(300, 1500), 0.4, 0.03, 0.9), rng.uniform(0.5, 2.4), rng.uniform(0.02, 0.09))
        for _ in range(26)
    ]
    return room(rng, place((blast(rng, 2.6), 0, 1), (blast(rng, 1.6, 40), 0.35, 0.6), *debris), 1.8, 0.3)


def teleport(rng):
    sparkle = [
        (bell(note("D5") * 2 ** (index / 9), 0.25, 0.05, 0.8), 0.028 * index, 0.25 + 0.02 * index)
        for index in range(26)
    ]
    return place(*sparkle, (tone(glide(140, 50, 0.3), 0.3) * fall(0.3, 0.06), 0.72, 1.6))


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
FAINT = {"gmShipHover", "gmPlanetHover", "gmTaskforceHover", "uiMouseWheelScroll"}


def cue(out, name):
    seconds, make = CUES[name]
    levels = {"ui": -12, "gm": -8, "di": -12, "Ne": -12}  # calls and the turn's bells are heard all the time
    loudest = -22 if name in FAINT else levels.get(name[:2], -3)
    save_wav(out.path(f"sfx/{name}.wav"), make(random("sound " + name)), seconds, loudest)


for name in CUES:
    job(cue, name, need="should", cost=0.2)
