// What the effects of battle are painted with. Places and sizes are view pixels; the canvas stretches and zooms them
// as its batch does, and gives lines and points the thickness of a view pixel, so that lines which lie side by side
// melt into one band on a screen of any size. It lives for one drawing and queues into one layer.
#pragma once

#include <algorithm>
#include <vector>

#include "combat_fx/Scatter.h"
#include "engine/Texture.h"
#include "platform/Quad.h"

class RenderBatch;

struct Tint {
  int red = 0, green = 0, blue = 0;  // 0 to 255
  float alpha = 1;

  constexpr Tint With(float newAlpha) const { return {red, green, blue, newAlpha}; }
  constexpr Tint Darker(const Tint& step, int times) const {
    return {red - step.red * times, green - step.green * times, blue - step.blue * times, alpha};
  }
};
constexpr Tint whiteTint = {255, 255, 255};

// Spots of the half sizes 0, 1, 2 and so on round one place, each darker and fainter than the one inside it.
struct Nest {
  int count = 0;
  Tint innermost = {}, step = {0, 0, 0, 0};
};

// The cells of misc/CombatLight.tga, row by row.
enum class Light { Stroke, Haze, Trail, Spot, Glow, Star, Hoop, Shock, Bubble };

class Canvas {
 public:
  Canvas(RenderBatch& batch, float zoom, int layer);
  explicit Canvas(RenderBatch& batch);  // at the batch's own zoom, on layer 0

  // Laid over the scene.
  void Line(Vector2 from, Vector2 to, const Tint& tint);
  void Point(Vector2 at, const Tint& tint) {
    Put(light_, ToPixel(at), {pointSize_, 0}, {0, pointSize_}, CellOf(Light::Spot), tint, false);
  }
  void Stain(Vector2 at, float halfSize, const Tint& tint);  // so that light keeps its colour on a white hull
  void Hoop(Vector2 at, float halfWidth, float halfHeight, const Tint& tint);

  // Added to it as light. A spot is even over most of its width.
  void Spot(Vector2 at, float halfSize, const Tint& tint) { Spot(at, halfSize, halfSize, tint); }
  void Spot(Vector2 at, float halfWidth, float halfHeight, const Tint& tint);
  void Spots(Vector2 at, const Nest& nest);
  void Shine(Light shape, Vector2 at, float halfSize, const Tint& tint);
  void Shine(Light shape, Vector2 from, Vector2 to, float halfWidth, const Tint& tint);
  // The lit side of a shield round the centre, turned to a place.
  void ShieldGlow(Vector2 centre, float halfSize, Vector2 toward, const Tint& tint);

  // A cell of the particles' sheet, turned counter-clockwise by radians.
  void Sprite(const IntRect& cell, Vector2 at, float scale, float rotation, float alpha, bool adds);

  // The same as light, drawn out along a way.
  void Streak(const IntRect& cell, Vector2 at, Vector2 way, float scale, float alpha);

  bool IsInView(Vector2 at, float margin) const {
    return at.x > view_.left - margin && at.x < view_.right + margin && at.y > view_.top - margin &&
           at.y < view_.bottom + margin;
  }

 private:
  using Quads = std::vector<platform::Quad>;

  static constexpr IntRect CellOf(Light shape) {
    constexpr int size = 256, columns = 4;
    const int left = int(shape) % columns * size, top = int(shape) / columns * size;
    return {left + 1, top + 1, left + size - 1, top + size - 1};
  }
  Vector2 ToPixel(Vector2 at) const { return {at.x * scale_.x + origin_.x, at.y * scale_.y + origin_.y}; }
  static void Put(Quads& quads, Vector2 pixel, Vector2 right, Vector2 down, const IntRect& cell, const Tint& tint,
                  bool adds) {
    const int alpha = std::min(255, int(tint.alpha * 255));
    if (alpha <= 0) return;
    quads.push_back({pixel.x,
                     pixel.y,
                     right.x,
                     right.y,
                     down.x,
                     down.y,
                     {u16(cell.left), u16(cell.top), u16(cell.right), u16(cell.bottom)},
                     {u8(tint.red), u8(tint.green), u8(tint.blue), u8(alpha)},
                     adds});
  }

  RenderBatch& batch_;
  const int layer_;
  Quads &sprites_, &light_;  // light lies over matter
  Vector2 scale_, origin_;
  float pointSize_;
  FLOATRECT view_;
};
