#include "screens/sector/panels/PanelPainter.h"

#include "app/CAsh.h"
#include "engine/DirDraw.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "screens/common/ScreenDrawing.h"

namespace sector_panels {

namespace {

void AddPicture(const TexturePtr& texture, const std::optional<IntRect>& source, int x, int y,
                const PictureStyle& style) {
  if (!texture) return;
  pAsh->renderBatch->AddSpriteInt(x, y, texture,
                                  {.source = source,
                                   .scale = Vector2{style.scale, style.scale},
                                   .colour = {1, 1, 1, style.opacity},
                                   .toScreen = true,
                                   .layer = style.layer});
}

}  // namespace

int GetWidth(const std::string& text, const Pen& pen) {
  return MeasureLine(*pAsh, text, pen.size, pen.bold);
}

std::string Fit(const std::string& text, const Pen& pen, int width) {
  return FitLine(text, pen.size, width, pen.bold);
}

Pen Narrow(const std::string& text, Pen pen, int width) {
  for (const float less : {0.0f, 0.5f, 1.0f, 1.5f}) {
    Pen smaller = pen;
    smaller.size -= less;
    if (GetWidth(text, smaller) < width) return smaller;
  }
  return pen;
}

void Write(const std::string& text, int x, int y, const Pen& pen) {
  if (!text.empty())
    pAsh->DrawText(text, pen.bold, *pAsh->renderBatch, pen.layer, pen.size, x, y, pen.colour, pen.alpha);
}

void WriteCentred(const std::string& text, int middle, int y, const Pen& pen) {
  Write(text, middle - GetWidth(text, pen) / 2, y, pen);
}

std::string Abbreviate(double number) {
  return quorvex_helpers::FormatNumber(1, number);
}

void DrawPicture(const TexturePtr& texture, int x, int y, const PictureStyle& style) {
  AddPicture(texture, {}, x, y, style);
}

void DrawPicture(const std::string& file, int x, int y, const PictureStyle& style) {
  if (!file.empty()) DrawPicture(pAsh->textureManager->GetTexturePtr(file), x, y, style);
}

void DrawEmblem(int owner, int x, int y, const PictureStyle& style) {
  if (owner < 0 || owner >= maxOwners) return;
  DrawPicture(pAsh->dirDraw->GetSurface(sharedTextures.raceEmblemTextures[owner]), x, y, style);
}

void DrawMark(const IntRect& source, int x, int y, const PictureStyle& style) {
  AddPicture(pAsh->dirDraw->GetSurface(sharedTextures.lexTexture), source, x, y, style);
}

void DrawBox(const IntRect& rect, const Colour& fill, const Colour& outline, int layer) {
  pAsh->renderBatch->AddRect(
      rect, {.fill = fill, .border = outline, .borderWidth = outline.a > 0, .toScreen = true, .layer = layer});
}

void DrawLine(IntPoint from, IntPoint to, const Colour& colour, int layer) {
  pAsh->renderBatch->AddLineInt(from.x, from.y, to.x, to.y, colour, colour, {.toScreen = true}, layer);
}

}  // namespace sector_panels
