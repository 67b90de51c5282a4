// How an object's picture is shaded, and the fire of its engines.
#pragma once

#include "foundation/Colour.h"
#include "screens/sector/ShipSprites.h"

class Effect;

struct ShipSprite {
  ObjectPicture picture;
  Vector2 viewCorner;  // view pixels
  Vector2 size;
  Colour colour;
  int layer = 0;
};

// Queues the sprite with the passes that show the object's state. A progress between 0 and 1 is that of a jump.
void ApplyShipEffects(u32 objectId, const ShipSprite& sprite, float progress, bool moving);

// vfx/ShipShader.fx
struct CapturedEffectParams {
  u32 owner;
  void operator()(Effect& effect) const;
};

struct HoverEffectParams {
  Colour colour, hoverColour;
  void operator()(Effect& effect) const;
};

// Between the colours of the owner's relation to the player and of the one that it tends to.
Colour GetHoverColour(u32 objectId);
