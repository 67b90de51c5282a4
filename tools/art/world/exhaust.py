"""Where the ships' engines are: sheets with two marked texels for each nozzle, which the game reads to put flames there.

For nozzle a: (255, 0, 255, a) is the nozzle, (192, 0, 192, a) a point behind it, in the direction of the exhaust. The
values are exact. Nozzles that the hull hides from the camera are left out.
"""

import numpy

import files
from registry import job
from world.ships import CLASSES, FRAMES, LIGHTS, TILT, fit, model, view
from world.strangers import OWNERS
from world.tracer import told

BEHIND = (0.16, 0.12, 0.08, 0.05)  # how far the second point lies behind the nozzle, in half frames: what fits in


def visible_nozzles(scene, rough):
    """Rows of heading, nozzle, its x, y and z in the turned ship."""
    x, z, size = fit(scene, exact=not rough)
    angle = numpy.radians(TILT)
    nozzles = told(LIGHTS.format(sun=1) + "#declare Tell_Engines = 1;\n" + scene + view(4, 4, 90), "Engine")
    if not nozzles:
        return []
    asked = "".join(
        f"Ask({index}, <{place[0]:.5f}, {place[1]:.5f}, {place[2]:.5f}>)\n" for index, place in enumerate(nozzles)
    )
    asking = f"""
#declare Eye = <0, {numpy.sin(angle):.6f}, {-numpy.cos(angle):.6f}>;
#macro Ask(Index, Place)
  #local K = 0; #while (K < 16)
    #local P = vrotate((Place + x * 0.02 - <{x:.5f}, 0, {z:.5f}>) * {size:.5f}, y * K * 22.5);
    #local Hit = trace(Turned[K], P + Eye * 8, -Eye, Normal);
    #if (vlength(Normal) = 0 | vdot(Hit - P, Eye) < 0.05) #debug concat("Nozzle ", str(K, 0, 0), " ", str(Index, 0, 0), " ", vstr(3, P, " ", 0, 5), "\\n") #end
  #local K = K + 1; #end
#end
#declare Normal = <0, 0, 0>;
#declare Turned = array[16]
#declare K = 0; #while (K < 16) #declare Turned[K] = object {{ Model translate <{-x:.5f}, 0, {-z:.5f}> scale {size:.5f} rotate y * K * 22.5 }} #declare K = K + 1; #end
"""
    return told(LIGHTS.format(sun=1) + scene + asking + asked + view(4, 4, 90), "Nozzle")


def texel(x, y, z, frame):
    """Column and row in a heading's frame, or none outside."""
    angle = numpy.radians(TILT)
    column = int(numpy.floor((x + 1) / 2 * frame))
    row = int(numpy.floor((1 - y * numpy.cos(angle) - z * numpy.sin(angle)) / 2 * frame))
    return (column, row) if 0 <= column < frame and 0 <= row < frame else None


def mark(out, name, scene, frame):
    sheet = numpy.zeros((frame * 16, frame, 4), numpy.uint8)
    for heading, nozzle, x, y, z in visible_nozzles(scene, out.draft):
        turn = numpy.radians(heading * 22.5)
        here = texel(x, y, z, frame)
        behind = [texel(x + reach * numpy.cos(turn), y, z - reach * numpy.sin(turn), frame) for reach in BEHIND]
        there = next((place for place in behind if place and place != here), None)
        if here and there:
            for (column, row), value in ((there, 192), (here, 255)):
                sheet[int(heading) * frame + row, column] = (value, 0, value, int(nozzle) + 1)
    files.save(out.path(name), sheet, keep_clear=True)


def race_exhaust(out, race, kind, variant):
    mark(
        out,
        f"races/Race{race:02}/ships/Thruster Zones/{CLASSES[kind]}{variant}000.tga",
        model(race, kind, variant),
        FRAMES[kind],
    )


def stranger_exhaust(out, owner, kind):
    mark(out, f"ships/Thruster Zones/{OWNERS[owner]}{CLASSES[kind]}0000.tga", model(20 + owner, kind, 0), FRAMES[kind])


for kind in range(4):
    for race in range(11):
        for variant in range(4):
            job(race_exhaust, race, kind, variant, need="should", cost=1)
    for owner in range(len(OWNERS)):
        job(stranger_exhaust, owner, kind, need="should", cost=1)
