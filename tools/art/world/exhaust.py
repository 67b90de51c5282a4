"""Where a ship's engines are: sheets with two marked texels for each nozzle, which the game reads to put flames there.

For nozzle a: (255, 0, 255, a) is the nozzle, (192, 0, 192, a) a point behind it, in the direction of the exhaust. The
values are exact. Nozzles that the hull hides from the camera are left out.
"""

import numpy

BEHIND = (0.16, 0.12, 0.08, 0.05)  # how far the second point lies behind the nozzle, in half frames: what fits in

# Tells the ship's number, heading and nozzle, its x, y and z in the turned ship, and the direction of its exhaust. The
# nozzles are in the model's places; the ship is the model with its middle at 0 and in another size.
TELL_NOZZLES = """
#macro Tell_Nozzles(Number, Ship, Middle, Size, Eye)
  #local Normal = <0, 0, 0>; #local K = 0;
  #while (K < 16)
    #local Near = vrotate(Eye, -y * K * 22.5); #local I = 0;
    #while (I < Nozzles)
      #local P = (Nozzle[I] + x * 0.02 - Middle) * Size; #local Hit = trace(Ship, P + Near * 8, -Near, Normal);
      #if (vlength(Normal) = 0 | vdot(Hit - P, Near) < 0.16)
        #debug concat("Nozzle ", vstr(3, <Number, K, I>, " ", 0, 0), " ", vstr(3, vrotate(P, y * K * 22.5), " ", 0, 5), "\\n")
      #end
      #local I = I + 1;
    #end
    #local K = K + 1;
  #end
#end
"""


def texel(x, y, z, frame, up):
    """Column and row in a heading's frame, or none outside."""
    column, row = int(numpy.floor((x + 1) / 2 * frame)), int(numpy.floor((1 - y * up[1] - z * up[2]) / 2 * frame))
    return (column, row) if 0 <= column < frame and 0 <= row < frame else None


def marked(nozzles, frame, up):
    """The sheet for rows of heading, nozzle, x, y and z; `up` is the upward direction of the screen."""
    sheet = numpy.zeros((frame * 16, frame, 4), numpy.uint8)
    for heading, nozzle, x, y, z in nozzles:
        turn = numpy.radians(heading * 22.5)
        here = texel(x, y, z, frame, up)
        behind = [texel(x + reach * numpy.cos(turn), y, z - reach * numpy.sin(turn), frame, up) for reach in BEHIND]
        there = next((place for place in behind if place and place != here), None)
        if here and there:
            for (column, row), value in ((there, 192), (here, 255)):
                sheet[int(heading) * frame + row, column] = (value, 0, value, int(nozzle) + 1)
    return sheet
