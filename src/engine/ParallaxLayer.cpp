#include "engine/ParallaxLayer.h"

#include <algorithm>
#include <cmath>

#include "foundation/Random.h"

namespace {

constexpr int pictureCount = 4;

int ScrollOffset(float speed, float motion) {
  return int(-std::clamp(std::trunc(speed * motion), -1e6f, 1e6f));
}

void WrapCloud(int& at, int offset, int margin, int field) {
  at += offset;
  if (at + std::min(margin, field) < 0) {
    at = at % field + field;
  } else if (at >= field) {
    at %= field;
  }
}

// Items travel a loop of field + margin and show the next picture each time round.
void WrapCluster(int& at, int& variant, int offset, int margin, int field) {
  at += offset;
  for (; at + margin < 0; at += field + margin) variant = (variant + pictureCount - 1) % pictureCount;
  for (; at >= field; at -= field + margin) variant = (variant + 1) % pictureCount;
}

}  // namespace

ParallaxLayer::ParallaxLayer(u32 count, int width, int height, int marginX, int marginY, float speed, bool moduloWrap)
    : width(std::max(width, 1)),
      height(std::max(height, 1)),
      marginX(std::max(marginX, 0)),
      marginY(std::max(marginY, 0)),
      speed(speed),
      moduloWrap(moduloWrap),
      count(std::max(count, 1u)),
      batch(width, height, nullptr) {
  Place();
}

void ParallaxLayer::Place() {
  int cell = std::max(width / int(count), 1);
  int rows = height / cell;
  for (u32 i = 0; i < count; ++i) {
    positions.push_back({int(i) * cell, RandomInt(1, rows, looksTwister) * cell});
  }
  int shiftX = RandomInt(1, width, looksTwister), shiftY = RandomInt(1, height, looksTwister);
  for (Point& at : positions) {
    at = {(at.x + shiftX) % width, (at.y + shiftY) % height};
    variants.push_back(RandomInt(0, pictureCount - 1, looksTwister));
  }
}

void ParallaxLayer::Scroll(float dx, float dy) {
  int offsetX = ScrollOffset(speed, dx), offsetY = ScrollOffset(speed, dy);
  for (u32 i = 0; i < count; ++i) {
    Point& at = positions[i];
    if (moduloWrap) {
      if (dx != 0) WrapCloud(at.x, offsetX, marginX, width);
      if (dy != 0) WrapCloud(at.y, offsetY, marginY, height);
    } else {
      if (dx != 0) WrapCluster(at.x, variants[i], offsetX, marginX, width);
      if (dy != 0) WrapCluster(at.y, variants[i], offsetY, marginY, height);
    }
  }
}
