#include "gui/Drawing.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "foundation/Colour.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"

u32 OffsetLayer(u32 layer, i64 offset) {
  return u32(std::clamp<i64>(i64(layer) + offset, 0, std::numeric_limits<u32>::max()));
}

void GuiDrawing::Fill(const FLOATRECT& rect, u32 colour, float alpha, u32 layer) {
  if (alpha <= 0 || rect.right <= rect.left || rect.bottom <= rect.top) return;
  // Neighbours may differ by a rounding error where they meet, which in the middle of a pixel would leave a gap.
  const auto snap = [](float edge) { return std::floor(edge + 0.51f); };
  batch_.AddRectangle(snap(rect.left), snap(rect.top), snap(rect.right), snap(rect.bottom),
                      {.fill = FromControlColour(colour, alpha), .layer = int(layer)});
}

void GuiDrawing::Picture(int texture, const IntRect& source, const FLOATRECT& rect, u32 colour, float alpha,
                         u32 layer) {
  Picture(texture, source, rect, colour, alpha, layer, {});
}

void GuiDrawing::Picture(int texture, const IntRect& source, const FLOATRECT& rect, u32 colour, float alpha, u32 layer,
                         const Transform& transform) {
  const int width = source.right - source.left, height = source.bottom - source.top;
  if (texture <= 0 || !textures_ || alpha <= 0 || width <= 0 || height <= 0) return;
  const TexturePtr& surface = textures_->GetSurface(u32(texture));
  if (!surface) return;
  const Vector2 scale{(rect.right - rect.left) / float(width), (rect.bottom - rect.top) / float(height)};
  const float x = transform.aboutCentre ? (rect.left + rect.right) / 2 : rect.left;
  const float y = transform.aboutCentre ? (rect.top + rect.bottom) / 2 : rect.top;
  std::optional<Vector2> mirror;
  if (transform.mirrorX || transform.mirrorY)
    mirror = Vector2{transform.mirrorX ? 1.0f : 0.0f, transform.mirrorY ? 1.0f : 0.0f};
  batch_.AddSprite(x, y, surface,
                   {.source = source,
                    .scale = scale,
                    .rotation = transform.rotation,
                    .colour = FromControlColour(colour, alpha),
                    .centred = transform.aboutCentre,
                    .layer = int(layer),
                    .mirror = mirror});
}

void GuiDrawing::Text(CFontRender* font, const std::string& text, float x, float y, u32 colour, float alpha, u32 layer,
                      const Vector2& shadow) {
  if (!font || text.empty() || alpha <= 0) return;
  batch_.AddTextLine(font, text, int(x), int(y), colour, 255 * alpha, int(layer), shadow.x, shadow.y);
}

float MeasureWidth(CFontRender* font, const std::string& text) {
  return float(font ? font->MeasureText(text) : MeasureTextWidth(text, 12, {}));
}

float GetLineHeight(CFontRender* font) {
  return font ? float(font->lineHeight) : 16;
}

std::vector<ColouredPiece> SplitMarkupLine(const std::string& line, u32 colour) {
  std::vector<MarkupRun> runs;
  const std::string plain = quorvex_helpers::ApplyMarkup(line, &runs);
  if (runs.empty() || runs.front().start > 0) runs.insert(runs.begin(), MarkupRun{});
  std::vector<ColouredPiece> pieces;
  std::size_t column = 0;
  for (std::size_t i = 0; i < runs.size(); ++i) {
    const std::size_t start = std::min(runs[i].start, plain.size());
    const std::size_t end = i + 1 < runs.size() ? std::min(runs[i + 1].start, plain.size()) : plain.size();
    if (end <= start) continue;
    const std::string text =
        quorvex_helpers::ExpandTabMarkers(std::string_view(plain).substr(start, end - start), column);
    column += Utf8ToWide(text).size();
    pieces.push_back({text, runs[i].isDefault ? colour : runs[i].colour});
  }
  return pieces;
}

void DrawMarkupLine(GuiDrawing& draw, CFontRender* font, const std::string& line, float x, float y, u32 colour,
                    float alpha, u32 layer, const Vector2& shadow) {
  for (const ColouredPiece& piece : SplitMarkupLine(line, colour)) {
    draw.Text(font, piece.text, x, y, piece.colour, alpha, layer, shadow);
    x += MeasureWidth(font, piece.text);
  }
}
