// Chance and angles for things that are only seen.
#pragma once

#include <array>

#include "foundation/Geometry.h"
#include "foundation/Random.h"

constexpr float radiansPerDegree = 0.0174532924f;

// Cosine and sine of every whole degree.
extern const std::array<Vector2, 360> degreeTable;

// Cheap draws, thousands a frame. They come from the generator of looks, so that drawing never changes the game.
class Scatter {
 public:
  int Below(int count) {
    state_ = state_ * 1664525u + 1013904223u;
    return int((state_ >> 16) * u32(count) >> 16);
  }
  bool Coin() { return Below(2); }
  float Between(float least, float most) { return least + (most - least) * float(Below(32768)) / 32768; }
  // Up to count - 1 more or less.
  float Sway(int count) { return float(Coin() ? Below(count) : -Below(count)); }
  // Up to count - 1 to the right and down.
  Vector2 Jitter(int count) { return {float(Below(count)), float(Below(count))}; }
  Vector2 OnCircle(float radius) { return degreeTable[std::size_t(Below(360))] * radius; }

 private:
  u32 state_ = looksTwister();
};
