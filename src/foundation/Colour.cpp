#include "foundation/Colour.h"

namespace {

u32 ToByte(float channel) {
  if (channel >= 1) return 255;
  return channel > 0 ? u32(channel * 255 + 0.5f) : 0;
}

}  // namespace

u32 ColourToArgb(float r, float g, float b, float a) {
  return ToByte(a) << 24 | ToByte(r) << 16 | ToByte(g) << 8 | ToByte(b);
}

u32 ToControlColour(float r, float g, float b) {
  return ToByte(b) << 16 | ToByte(g) << 8 | ToByte(r);
}

Colour FromControlColour(u32 colour, float alpha) {
  const auto channel = [colour](int shift) { return float(colour >> shift & 255) / 255; };
  return {channel(0), channel(8), channel(16), alpha};
}
