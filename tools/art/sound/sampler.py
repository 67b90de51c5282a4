"""Plays single notes of sampled instruments with FluidSynth, without any hall."""

import ctypes
import functools
import os

LIBRARY = "libfluidsynth.so.3"
# The same instruments; the first file is a sixth as large to fetch.
FONTS = [
    os.path.join(folder, name)
    for name in ("FluidR3Mono_GM.sf3", "FluidR3_GM.sf2")
    for folder in ("/usr/share/sounds/sf3", "/usr/share/sounds/sf2", "/usr/share/soundfonts")
]
RATE = 44100
KIT = 128  # the bank of the drums
CHANNELS = 64
VOICES = 32  # more than any note needs
BLOCK = 64  # so many frames are worked out at once
VIBRATO, DELAY, PACE, TUNING = 6, 23, 24, 52  # the numbers that sound fonts give to them


def lacking():
    """What has to be installed, in words."""
    missing = [] if any(map(os.path.exists, FONTS)) else ["the sound font FluidR3_GM.sf2 in /usr/share/soundfonts"]
    try:
        ctypes.CDLL(LIBRARY)
    except OSError:
        missing.append(f"the library {LIBRARY}")
    return missing


@functools.cache
def _synthesizer():
    if missing := lacking():
        raise RuntimeError("music needs " + " and ".join(missing))
    fluid = ctypes.CDLL(LIBRARY)
    fluid.new_fluid_settings.restype = fluid.new_fluid_synth.restype = ctypes.c_void_p
    settings = ctypes.c_void_p(fluid.new_fluid_settings())
    fluid.fluid_settings_setnum(settings, b"synth.sample-rate", ctypes.c_double(RATE))
    for name in (b"reverb.active", b"chorus.active", b"lock-memory"):
        fluid.fluid_settings_setint(settings, b"synth." + name, 0)
    fluid.fluid_settings_setint(settings, b"synth.dynamic-sample-loading", 1)
    fluid.fluid_settings_setint(settings, b"synth.midi-channels", CHANNELS)
    synth = ctypes.c_void_p(fluid.new_fluid_synth(settings))
    path = next(filter(os.path.exists, FONTS))
    font = fluid.fluid_synth_sfload(synth, path.encode(), 0)
    if font < 0:
        raise RuntimeError(f"FluidSynth can't read {path}")
    return fluid, synth, font, {}


def _channel(*instrument):
    """An instrument keeps its channel, or its samples would be unpacked again."""
    fluid, synth, font, channels = _synthesizer()
    if instrument not in channels:
        if len(channels) == CHANNELS:
            channels.clear()
        bank, program, _ = instrument
        if fluid.fluid_synth_program_select(synth, len(channels), font, bank, program) != 0:
            raise RuntimeError(f"the sound font has no instrument {program} in bank {bank}")
        channels[instrument] = len(channels)
    return channels[instrument]


def _pass(frames):
    """Time goes by unheard."""
    fluid, synth, _, _ = _synthesizer()
    unheard = (ctypes.c_float * frames)()
    fluid.fluid_synth_write_float(synth, frames, unheard, 0, 1, unheard, 0, 1)


def _forget():
    """A note begins with a trace of what its voices played last. That is always the same, or a piece would differ with what
    was made before it."""
    fluid, synth, _, _ = _synthesizer()
    piano = _channel(0, 0, 0)
    for _ in range(VOICES):
        fluid.fluid_synth_noteon(synth, piano, 60, 1)
    _pass(BLOCK)
    fluid.fluid_synth_all_sounds_off(synth, -1)
    _pass(BLOCK)


def note(bank, program, keys, force, held, rings, vibrato=0.0):
    """Rows of floats for the left and the right. For each key that sounds there is also how much higher than itself it is
    tuned. Force is from 1 to 127; held and rings are seconds; the tuning and the depth of the vibrato are hundredths of a
    half tone."""
    fluid, synth, _, _ = _synthesizer()
    _forget()
    down, length = int(held * RATE), int((held + rings) * RATE)
    left, right = sides = [(ctypes.c_float * length)() for _ in range(2)]
    slow = (DELAY, 10400), (PACE, -780)  # it begins after 0.4 s, and sways 5.2 times a second
    played = [(_channel(bank, program, player), *key) for player, key in enumerate(keys)]
    for channel, key, higher in played:
        for what, value in ((VIBRATO, vibrato), (TUNING, higher), *(slow if vibrato else ())):
            fluid.fluid_synth_set_gen(synth, channel, what, ctypes.c_float(value))
        fluid.fluid_synth_noteon(synth, channel, key, force)
    fluid.fluid_synth_write_float(synth, down, left, 0, 1, right, 0, 1)
    for channel, key, _ in played:
        fluid.fluid_synth_noteoff(synth, channel, key)
    fluid.fluid_synth_write_float(synth, length - down, left, down, 1, right, down, 1)
    fluid.fluid_synth_all_sounds_off(synth, -1)
    _pass(BLOCK - length % BLOCK)  # what it has worked out ahead doesn't belong to the next note
    return sides
