// What lies behind everything on the map: the dark ground, two layers of stars that drift more slowly than the camera,
// and the galaxy's glowing picture. It is built once a game and only moves afterwards.
#pragma once

#include <memory>
#include <vector>

#include "engine/RenderBatch.h"

class Backdrop {
 public:
  // The batch is new or cleared, and is cleared only to build the backdrop again.
  void BuildStaticLayer(RenderBatch& batch);
  void ApplyParallax();
  void SetGlow(float opacity);  // of the galaxy, besides what follows from the zoom

 private:
  struct ParallaxSprite {
    RenderBatch::SpriteData* sprite;
    Vector2 base;
  };
  struct ParallaxLayer {
    float share;  // of the camera's way
    std::vector<ParallaxSprite> sprites;
  };

  void AddStarTiles(RenderBatch& batch, const char* file, ParallaxLayer& layer);

  ParallaxLayer near_{0.75f, {}}, mid_{0.5f, {}}, far_{0.25f, {}};
  RenderBatch::SpriteData* glowSprite = nullptr;
  int lastTurn_ = 0;  // quarters, of the tile added last
};
