// The objects on the field: stations, ships, squadrons and missiles.
#pragma once

#include "engine/Texture.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

struct OBJ_DEF;

// What shows an object just now, turned as it faces. A squadron's is one fighter; a missile has none.
struct ObjectPicture {
  TexturePtr texture;
  IntRect source;
};
ObjectPicture GetObjectPicture(const OBJ_DEF& object);

// All objects in view, with the ring of the selected one.
void SectorObjectBlit();
// The same without the ring and without one object, which its move draws. 0 stands for the selected one.
void SectorObjectLessBlit(u32 excludedId);

// Draws the object shifted by view pixels from where it stands. A jump progress above 0 and below 1 fades it into
// hyperspace. False when there is no picture for it.
bool DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust);
