// Points, rectangles, and the way from the screens' virtual space of 1024 x 768 to pixels.
//
// The space covers the middle of a wide surface (centred 4:3) or, with "stretch" and on narrower ones, all of it. Both
// ways exist side by side; hit tests use the way in which the thing was drawn.
#pragma once

#include <optional>

#include "foundation/Screen.h"

struct Vector2 {
  float x = 0, y = 0;
  bool operator==(const Vector2&) const = default;
};

constexpr Vector2 operator+(Vector2 a, Vector2 b) {
  return {a.x + b.x, a.y + b.y};
}
constexpr Vector2 operator-(Vector2 a, Vector2 b) {
  return {a.x - b.x, a.y - b.y};
}
constexpr Vector2 operator*(Vector2 a, float factor) {
  return {a.x * factor, a.y * factor};
}

struct FLOATRECT {
  float left = 0, top = 0, right = 0, bottom = 0;
  bool operator==(const FLOATRECT&) const = default;
};

struct IntRect {
  int left = 0, top = 0, right = 0, bottom = 0;
  bool operator==(const IntRect&) const = default;
};

struct IntPoint {
  int x = 0, y = 0;
  bool operator==(const IntPoint&) const = default;
};

// --- Virtual space and pixels

Vector2 VirtualToScreen(float x, float y, int width, int height, bool stretch);
Vector2 ScreenToVirtual(float x, float y, int width, int height, bool stretch);
FLOATRECT VirtualRectToScreen(float left, float top, float right, float bottom, int width, int height, bool stretch);

// The whole virtual area in pixels.
FLOATRECT VirtualRectToScreenF(int width, int height, bool stretch);

// --- Rectangles

FLOATRECT ScaleRect(const FLOATRECT& rect, float factor);

// On rounded pixels; edges count as inside.
bool PointInRect(float x, float y, const FLOATRECT& rect);

// Trims the rectangle about its centre to the ratio width / height.
void FitRectToAspect(FLOATRECT& rect, float width, float height);

// The word of a button in the text sheet. State 0 normal, 1 hover, 2 pressed; a width of 0 takes the base's.
IntRect TextStripRect(const IntRect& base, int state, int width);

// --- Sizes grow with the height, but a little less.

float GetUiScale();
float ScaleValue(float value, float factor, std::optional<float> minimum, std::optional<float> maximum);
float ScaleToScreenHeight(float value, float height, std::optional<float> minimum = std::nullopt,
                          std::optional<float> maximum = std::nullopt);

// The space in which the screens are laid out.
constexpr float virtualWidth = 1024, virtualHeight = 768;

// How a picture is brought to the size of the screen. Only Stretch changes its proportions.
enum class FitMode { Fill, Stretch, Unscaled, Inside };

namespace quorvex_helpers {

IntPoint ScreenToVirtualInt(int x, int y, bool stretch, int width, int height);

// Moves each edge outwards by a share of half the size; negative shrinks.
void InflateRect(FLOATRECT& rect, float shareX, float shareY);

// Where a box of that size goes beside the pointer, kept inside the right and the lower edge.
Vector2 PlaceNearCursor(float width, float height, float dx, float dy);

// The scales across and down.
Vector2 FitVideoToScreen(int width, int height, FitMode mode = FitMode::Stretch, int targetWidth = backBufferWidth,
                         int targetHeight = backBufferHeight);

}  // namespace quorvex_helpers
