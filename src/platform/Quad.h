#pragma once

#include <cstdint>

namespace platform {

// The smallest record of a picture on the screen, for things that come by the ten thousand. It is a parallelogram
// round a place in pixels.
struct Quad {
  float x, y;
  float rightX, rightY;     // from the middle to the middle of the picture's right edge
  float downX, downY;       // and of its lower edge
  std::uint16_t source[4];  // texels: left, top, right, bottom. Keep their rim clear: neighbours may show in it
  std::uint8_t colour[4];   // red, green, blue, alpha
  bool adds;                // as light; else it is laid over the scene
};

}  // namespace platform
