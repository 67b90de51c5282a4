"""What lies behind the galaxy map and the combat screen: galaxies from above, layers of stars, drifting clouds."""

import numpy

import look
import noise
from noise import mix, ramp
from registry import job, random

HEIGHT, WIDTH = 1200, 1920

# arms, how tightly they wind, length of the bar, raggedness
GALAXIES = {1: (2, 2.9, 0.0, 0.5), 2: (2, 2.3, 0.30, 0.55), 3: (3, 1.9, 0.0, 1.25)}


def galaxy_picture(number):
    """Alpha falls to nothing at the rim; the disk is 0.7 of the picture's width."""
    arms, winding, bar, ragged = GALAXIES[number]
    rng = random(f"GalaxyBG_v{number}")
    y, x = numpy.mgrid[-1:1:HEIGHT * 1j, -1:1:WIDTH * 1j].astype(numpy.float32)
    x, y = x / 0.7, y / 0.7
    push = [noise.cloud(rng, HEIGHT, WIDTH, 2.4) - 0.5 for _ in range(2)]
    x, y = x + push[0] * 0.16 * ragged, y + push[1] * 0.16 * ragged
    radius = numpy.hypot(x, y) + 1e-4
    turn = numpy.arctan2(y, x)
    beyond = numpy.maximum(radius, bar)
    phase = arms * (turn - winding * numpy.log(beyond / 0.25 + 0.35))
    apart = ramp(radius, 0.02, 0.12 + 0.8 * bar)  # the arms begin outside the core
    arm = 0.35 + ((0.5 + 0.5 * numpy.cos(phase)) ** 2.2 - 0.35) * apart
    lane = (0.5 + 0.5 * numpy.cos(phase + 0.9)) ** 6 * apart
    disk = numpy.exp(-radius * 2.1) * ramp(1.06 - radius, 0, 0.45)
    grain = noise.cloud(rng, HEIGHT, WIDTH, 1.5)
    clumps = noise.cloud(rng, HEIGHT, WIDTH, 1.1)
    core = numpy.exp(-(radius / 0.13) ** 1.3)
    if bar:
        core += 0.75 * numpy.exp(-((numpy.abs(x) / bar) ** 3 + (y / 0.075) ** 2))

    light = disk * (0.22 + 1.55 * arm * (0.45 + 0.9 * grain))
    light *= 1 - 0.62 * lane * ramp(grain, 0.3, 0.8)
    colour = mix(look.rgb("#FFDDB0"), look.rgb("#7FA8FF"), ramp(radius, 0.04, 0.5))
    picture = colour * light[..., None] * 1.5
    knots = ramp(clumps, 0.74, 0.95) * arm * disk
    picture += knots[..., None] * look.rgb("#FF7FA8") * 1.0
    picture += core[..., None] * look.rgb("#FFEBCB") * 1.6
    picture += noise.stars(rng, HEIGHT, WIDTH, 16000, 0.8, rays=False) * ramp(disk * (0.3 + arm), 0.03, 0.4)[..., None]
    # Like film: bright places come near white without ever being flat.
    alpha = (1 - numpy.exp(-0.85 * picture.max(axis=2))) * ramp(1.05 - radius, 0, 0.25)
    picture = picture / numpy.maximum(picture.max(axis=2), 0.02)[..., None]
    picture = mix(picture * (0.55 + 0.45 * alpha[..., None]), (1, 0.98, 0.94), numpy.clip(core, 0, 1) ** 1.6 * 0.85)
    return numpy.dstack([picture, alpha * 0.9])


def galaxy(out, number):
    out.save(f"screens/galaxyMap/GalaxyBG_v{number}.png", galaxy_picture(number))


def star_layer(out, number, count, brightest):
    """Tiles on all sides, also when it is turned by quarters: the rim stays free of stars that would be cut."""
    light = noise.stars(random(f"Starmap{number}"), 1024, 1024, count, brightest, rays=False)
    edge = numpy.minimum(numpy.arange(1024), numpy.arange(1024)[::-1]) / 24
    light *= numpy.clip(numpy.minimum(edge[:, None], edge[None]), 0, 1)[..., None]
    alpha = numpy.clip(light.max(axis=2), 0, 1)
    out.save(f"screens/galaxyMap/Starmap{number}.tga",
             numpy.dstack([light / numpy.maximum(light.max(axis=2), 0.02)[..., None], alpha]))


def drifting_cloud(out):
    """Round, with nothing at the rim: three layers of it turn over one another."""
    rng = random("NebulaeMap")
    body = noise.cloud(rng, 1024, 1024, 2.3)
    push = [noise.cloud(rng, 1024, 1024, 2.6) for _ in range(2)]
    body = noise.warp(body, *push, 130)
    threads = 1 - numpy.abs(noise.warp(noise.cloud(rng, 1024, 1024, 1.9), *push, 90) * 2 - 1)
    y, x = numpy.mgrid[-1:1:1024j, -1:1:1024j].astype(numpy.float32)
    rim = ramp(1 - numpy.hypot(x, y), 0.02, 0.55)
    alpha = (0.25 + 0.75 * ramp(body, 0.1, 0.95)) * (0.3 + 0.7 * threads ** 1.6) * rim * 0.85
    shade = 0.72 + 0.28 * threads
    # Empty space shows it untinted: a cast between steel blue and violet keeps it from looking like smoke.
    hue = ramp(noise.cloud(rng, 1024, 1024, 2.4), 0.25, 0.75)
    out.save("screens/NebulaeMap.tga", numpy.dstack([shade * (0.42 + 0.36 * hue), shade * (0.74 - 0.18 * hue), shade, alpha]))


def glow_map(out):
    """Clouds that the galaxy's effect lets drift as light."""
    cloud = ramp(noise.cloud(random("GlowMap"), HEIGHT, WIDTH, 3.0), 0.25, 1)
    out.save("screens/galaxyMap/GalaxyBG_GlowMap.PNG", noise.opaque(numpy.dstack([cloud * 0.8] * 3)))


for version in GALAXIES:
    job(galaxy, version, need="should", cost=6)
job(star_layer, 1, 260, 0.95, need="should", cost=1)
job(star_layer, 2, 520, 0.5, need="should", cost=1)
job(drifting_cloud, need="should", cost=2)
job(glow_map, need="can wait", cost=1)
