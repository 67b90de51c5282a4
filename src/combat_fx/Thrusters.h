// The exhaust of a ship's engines.
#pragma once

#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// The light about a ship, in its owner's colour: small ones are found by it on a dark sky. The layer of the sector's
// batch lies under the ships, or the light would wash out small hulls.
void DrawShipLight(u32 shipId, Vector2 centre, float alpha, int layer);

// One flame from each nozzle that this frame of the ship's sheet shows. The origin is the frame's top left corner in
// view pixels of the whole galaxy; the scale is view pixels to a texel.
void EmitShipThrusters(u32 shipId, const IntRect& frame, Vector2 origin, Vector2 scale, bool moving,
                       const Colour& colour);
