// Large sprites spread over a field of the screen's size that drift past when the camera moves, each layer at a speed
// of its own. The layer keeps places and pictures; the sector screen draws the items into the layer's batch.
#pragma once

#include <vector>

#include "engine/RenderBatch.h"
#include "foundation/Ids.h"

class ParallaxLayer {
 public:
  struct Point {
    int x, y;
  };

  ParallaxLayer(u32 count, int width, int height, int marginX, int marginY, float speed, bool moduloWrap);

  // The camera's motion since the last call, in pixels.
  void Scroll(float dx, float dy);

  int width, height;
  int marginX, marginY;  // the items' size: how far one may pass the left or top edge before it wraps
  float speed;
  bool moduloWrap;  // clouds; otherwise an item shows its next picture each time it wraps
  u32 count;
  std::vector<Point> positions;
  std::vector<int> variants;  // 0 to 3
  RenderBatch batch;

 private:
  void Place();
};
