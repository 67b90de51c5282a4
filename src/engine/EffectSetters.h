// What a sprite or a full-screen pass tells its effect just before it is drawn. Each of these is an
// EffectParameterSetter that holds only plain values.
#pragma once

#include "engine/Texture.h"
#include "foundation/Colour.h"

class Effect;

// The clock that moves the effects, in seconds. The same for everything in a frame; it runs on while the game rests.
float GetEffectTime();

// vfx/BaseSprite.fx
struct MaterialColorSetter {
  Colour colour;
  void operator()(Effect& effect) const;
};

struct WhiteMaterialSetter {
  void operator()(Effect& effect) const;
};

// vfx/ShipShader.fx
struct StealthSetter {
  void operator()(Effect& effect) const;
};

struct DebuffEffectParams {
  Colour colour;
  float intensity;
  void operator()(Effect& effect) const;
};

struct JumpDriveEffectParams {
  Colour colour;
  float progress;  // 0 to 1
  void operator()(Effect& effect) const;
};

// vfx/BloomCombine.fx
struct BloomTextureSetter {
  TexturePtr bloom;
  void operator()(Effect& effect) const;
};
