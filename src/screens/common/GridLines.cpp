#include "screens/common/GridLines.h"

#include "engine/RenderBatch.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"

namespace {

// One axis of a line: from the place to the place plus its width, kept inside the limits.
struct Span {
  int from, to;
};
Span Clip(int low, int high, float from, float to) {
  return {float(low) > from ? low : RoundNearestInt(from), float(high) < to ? high : RoundNearestInt(to)};
}

}  // namespace

void DrawGrid(RenderBatch& batch, const IntRect& clip, int offsetX, int offsetY, int lineWidth, float cellWidth,
              float cellHeight, const Colour& colour, bool fullHeightColumns, bool highlight, int layer) {
  if (!(cellWidth > 0) || !(cellHeight > 0)) return;
  const Colour half{colour.r, colour.g, colour.b, colour.a / 2};
  const auto add = [&](const Colour& fill, const IntRect& rect) {
    batch.AddRect(rect, {.fill = fill, .border = fill, .layer = layer});
  };
  const auto width = float(lineWidth);
  const auto firstX = float(clip.left + offsetX), firstY = float(clip.top + offsetY);
  if (int(firstX) > clip.right) return;
  for (int row = 0;; ++row) {
    const float y = firstY + float(row) * cellHeight;
    if (int(y) > clip.bottom) break;
    Span line = Clip(clip.top, clip.bottom, y, y + width);
    if (line.from == line.to) ++line.to;
    add(colour, {clip.left, line.from, clip.right, line.to});
    if (highlight) add(half, {clip.left, line.from + 1, clip.right, line.to - 1});
    if (fullHeightColumns && row > 0) continue;
    for (int column = 0;; ++column) {
      const float x = firstX + float(column) * cellWidth;
      if (column > 0 && int(x) > clip.right) break;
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
