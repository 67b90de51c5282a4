// Texts and grids that the screens queue into a batch.
#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenText.h"
#include "engine/RenderBatch.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"

namespace {

constexpr float baseline = 3.3f;  // virtual pixels from a text's place up to its top

float LowScreenShift() {
  return backBufferHeight < 800 ? 1.0f : 0.0f;
}

float SizeOnScreen(float size) {
  return ScaleToScreenHeight(size, static_cast<float>(backBufferHeight), size, 30.0f);
}

Vector2 Stretched(float x, float y) {
  return {static_cast<float>(backBufferWidth) * x / 1024, static_cast<float>(backBufferHeight) * y / 768};
}

}  // namespace

void CAsh::QueueText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, float x, float y,
                     u32 colour, int alpha) {
  batch.AddTextLine(GetFont(SizeOnScreen(size), {.bold = bold}), text, RoundNearestInt(x),
                    RoundNearestInt(y - LowScreenShift()), colour, static_cast<float>(alpha == 0 ? 255 : alpha), layer);
}

void CAsh::DrawText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, int x, int y,
                    u32 colour, int alpha) {
  const Vector2 place = VirtualToScreen(static_cast<float>(x), static_cast<float>(y) - baseline, backBufferWidth,
                                        backBufferHeight, false);
  QueueText(text, bold, batch, layer, size, place.x, place.y, colour, alpha);
}

void CAsh::DrawTextStretched(const std::string& text, RenderBatch& batch, int layer, float size, int x, int y,
                             u32 colour, int alpha) {
  const Vector2 place = Stretched(static_cast<float>(x), static_cast<float>(y) - baseline);
  QueueText(text, false, batch, layer, size, place.x, place.y, colour, alpha);
}

void CAsh::DrawTextStretchedAmber(const std::string& text, RenderBatch& batch, float size, int x, int y) {
  const Vector2 place = Stretched(static_cast<float>(x), static_cast<float>(y));
  constexpr u32 amber = 0x00c8ff;
  QueueText(text, false, batch, 50, size, place.x, place.y, amber, 255);
}

namespace {

// One axis of a line: from the place to the place plus its width, kept inside the limits.
struct Span {
  int from, to;
};
Span Clip(int low, int high, float from, float to) {
  return {static_cast<float>(low) > from ? low : RoundNearestInt(from),
          static_cast<float>(high) < to ? high : RoundNearestInt(to)};
}

}  // namespace

void DrawGrid(RenderBatch& batch, const IntRect& clip, int offsetX, int offsetY, int lineWidth, float cellWidth,
              float cellHeight, const Colour& colour, bool fullHeightColumns, bool highlight, int layer) {
  if (!(cellWidth > 0) || !(cellHeight > 0)) return;
  const Colour half{colour.r, colour.g, colour.b, colour.a / 2};
  const auto add = [&](const Colour& fill, const IntRect& rect) {
    batch.AddRect(rect, {.fill = fill, .border = fill, .layer = layer});
  };
  const auto width = static_cast<float>(lineWidth);
  const auto firstX = static_cast<float>(clip.left + offsetX), firstY = static_cast<float>(clip.top + offsetY);
  if (static_cast<int>(firstX) > clip.right) return;
  for (int row = 0;; ++row) {
    const float y = firstY + static_cast<float>(row) * cellHeight;
    if (static_cast<int>(y) > clip.bottom) break;
    Span line = Clip(clip.top, clip.bottom, y, y + width);
    if (line.from == line.to) ++line.to;
    add(colour, {clip.left, line.from, clip.right, line.to});
    if (highlight) add(half, {clip.left, line.from + 1, clip.right, line.to - 1});
    if (fullHeightColumns && row > 0) continue;
    for (int column = 0;; ++column) {
      const float x = firstX + static_cast<float>(column) * cellWidth;
      if (column > 0 && static_cast<int>(x) > clip.right) break;
      const Span across = Clip(clip.left, clip.right, x, x + width);
      const Span down =
          fullHeightColumns ? Span{clip.top, clip.bottom} : Clip(clip.top, clip.bottom, y + width, y + cellHeight);
      IntRect rect{across.from, down.from, across.to, down.to};
      if (column > 0 && rect.left == rect.right) {
        if (!fullHeightColumns) rect.top -= lineWidth;
        ++rect.right;
        ++rect.bottom;
      }
      add(colour, rect);
      if (highlight) add(half, {rect.left + 1, rect.top, rect.right - 1, rect.bottom});
    }
  }
}
