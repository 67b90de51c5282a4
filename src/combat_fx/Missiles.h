// A missile object is a salvo of up to nine missiles. It has no picture: it is drawn as streaks into effectsBatch.
#pragma once

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// The corner is the object's, in view pixels. False when its weapon has no look.
bool DrawMissile(u32 missileId, Vector2 viewCorner, u32 frame);
