#include "foundation/Geometry.h"

#include <algorithm>

#include "foundation/Numbers.h"

namespace {

// The part of the surface that the virtual space covers from side to side.
struct Span {
  float left, width;
  bool centred;
};

Span GetSpan(int width, int height, bool stretch) {
  const float w = float(width), h = float(height);
  if (stretch || !(h < 0.75f * w)) return {0, w, false};
  const float covered = h * virtualWidth / virtualHeight;
  return {(w - covered) / 2, covered, true};
}

}  // namespace

Vector2 VirtualToScreen(float x, float y, int width, int height, bool stretch) {
  const Span span = GetSpan(width, height, stretch);
  return {span.left + span.width * x / virtualWidth, float(height) * y / virtualHeight};
}

Vector2 ScreenToVirtual(float x, float y, int width, int height, bool stretch) {
  if (width <= 0 || height <= 0) return {};
  const Span span = GetSpan(width, height, stretch);
  const float virtualX = virtualWidth * (x - span.left) / span.width;
  return {span.centred ? std::clamp(virtualX, 0.0f, virtualWidth) : virtualX, virtualHeight * y / float(height)};
}

FLOATRECT VirtualRectToScreen(float left, float top, float right, float bottom, int width, int height, bool stretch) {
  const Vector2 a = VirtualToScreen(left, top, width, height, stretch);
  const Vector2 b = VirtualToScreen(right, bottom, width, height, stretch);
  return {a.x, a.y, b.x, b.y};
}

FLOATRECT VirtualRectToScreenF(int width, int height, bool stretch) {
  const Span span = GetSpan(width, height, stretch);
  return {span.left, 0, span.left + span.width, float(height)};
}

FLOATRECT ScaleRect(const FLOATRECT& rect, float factor) {
  return {rect.left * factor, rect.top * factor, rect.right * factor, rect.bottom * factor};
}

bool PointInRect(float x, float y, const FLOATRECT& rect) {
  const int px = RoundNearestInt(x), py = RoundNearestInt(y);
  return px >= RoundNearestInt(rect.left) && px <= RoundNearestInt(rect.right) && py >= RoundNearestInt(rect.top) &&
         py <= RoundNearestInt(rect.bottom);
}

void FitRectToAspect(FLOATRECT& rect, float width, float height) {
  const float ownWidth = rect.right - rect.left, ownHeight = rect.bottom - rect.top;
  if (width == 0 || height == 0 || ownWidth == 0 || ownHeight == 0) return;
  const float aspect = width / height;
  if (ownWidth / ownHeight > aspect) {
    const float cut = (ownWidth - ownHeight * aspect) / 2;
    rect.left += cut;
    rect.right -= cut;
  } else {
    const float cut = (ownHeight - ownWidth / aspect) / 2;
    rect.top += cut;
    rect.bottom -= cut;
  }
}

IntRect TextStripRect(const IntRect& base, int state, int width) {
  const int shift = 400 * state + 1;
  const int left = base.left + shift;
  return {left, base.top, width > 0 ? left + width : base.right + shift, base.bottom};
}

float GetUiScale() {
  return float(backBufferHeight) / virtualHeight;
}

float ScaleValue(float value, float factor, std::optional<float> minimum, std::optional<float> maximum) {
  if (factor == 1) return value;
  const float scaled = value * factor - 1;
  if (maximum && scaled > *maximum) return value < *maximum ? *maximum : scaled;
  return std::max(scaled, minimum.value_or(value));
}

float ScaleToScreenHeight(float value, float height, std::optional<float> minimum, std::optional<float> maximum) {
  return ScaleValue(value, height / virtualHeight, minimum, maximum);
}

namespace quorvex_helpers {

IntPoint ScreenToVirtualInt(int x, int y, bool stretch, int width, int height) {
  const Vector2 point = ScreenToVirtual(float(x), float(y), width, height, stretch);
  return {RoundNearestInt(point.x), RoundNearestInt(point.y)};
}

void InflateRect(FLOATRECT& rect, float shareX, float shareY) {
  const float dx = (rect.right - rect.left) / 2 * shareX, dy = (rect.bottom - rect.top) / 2 * shareY;
  rect = {rect.left - dx, rect.top - dy, rect.right + dx, rect.bottom + dy};
}

Vector2 PlaceNearCursor(float width, float height, float dx, float dy) {
  const float x = float(cursorX) + dx, y = float(cursorY) + dy;
  return {std::min(x, float(backBufferWidth) - width), std::min(y, float(backBufferHeight) - height)};
}

Vector2 FitVideoToScreen(int width, int height, FitMode mode, int targetWidth, int targetHeight) {
  if (width <= 0 || height <= 0) return {1, 1};
  const float x = float(targetWidth) / float(width);
  const float y = float(targetHeight) / float(height);
  switch (mode) {
    case FitMode::Fill:
      return {std::max(x, y), std::max(x, y)};
    case FitMode::Stretch:
      return {x, y};
    case FitMode::Inside:
      return {std::min(x, y), std::min(x, y)};
    default:
      return {1, 1};
  }
}

}  // namespace quorvex_helpers
