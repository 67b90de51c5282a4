// The black cover over the whole screen that grows or vanishes when screens change.
#pragma once

#include "foundation/Geometry.h"

class RenderBatch;

class ScreenFade {
 public:
  void FadeIn(float duration);   // the cover vanishes
  void FadeOut(float duration);  // the cover grows
  void Update(float dt);
  void Draw(RenderBatch& batch) const;
  bool IsDone() const { return rate == 0; }

  float rate = 0;     // percent a second
  float current = 0;  // 0 invisible, 100 covering
  float target = 0;
  static constexpr float maximum = 100;
  IntRect rect{};  // pixels; empty: the whole screen
};
