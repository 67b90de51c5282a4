#include "screens/common/ScreenDrawing.h"

#include <cmath>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/Tooltip.h"
#include "screens/common/GridLines.h"

void DrawScreenSprite(CAsh& game, RenderBatch& batch, const ScreenSprite& sprite) {
  const TexturePtr texture = game.textureManager->GetTexturePtr(sprite.texture);
  const std::optional<IntRect> source = sprite.source == IntRect{} ? std::nullopt : std::optional(sprite.source);
  const std::optional<Vector2> mirror = sprite.mirrored ? std::optional(Vector2{1, 0}) : std::nullopt;
  batch.AddSprite(sprite.x, sprite.y, texture,
                  {.source = source,
                   .scale = Vector2{sprite.scale, sprite.scale},
                   .colour = sprite.colour,
                   .toScreen = true,
                   .layer = sprite.layer,
                   .mirror = mirror});
}

Vector2 GetLocaleShift(const std::string& key) {
  const Vector2 none{0, 0};
  return *LocaleManager::Instance().GetPosition(key, &none);
}

ScreenSprite GetLocalSprite(ArtSheet sheet, const IntRect& cell, float x, float y, float scale, int layer) {
  return {LocaleManager::Instance().GetLocalizedPath(GetSheetFile(sheet)), cell, x, y, scale, layer};
}

void AddNebula(CAsh& game, float opacity) {
  constexpr int nebulaWidth = 1920, nebulaHeight = 1200;
  Vector2 scale{1, 1};
  if (backBufferWidth > nebulaWidth || backBufferHeight > nebulaHeight)
    scale = {float(backBufferWidth) / nebulaWidth, float(backBufferHeight) / nebulaHeight};
  game.backgroundBatch->AddSprite(
      0, 0, game.textureManager->GetTexturePtr("screens\\NebulaeBkg.tga"),
      {.source = IntRect{0, 0, nebulaWidth, nebulaHeight}, .scale = scale, .colour = {1, 1, 1, opacity}});
}

void AddLattice(CAsh& game) {
  constexpr Colour darkBlue{0.208f, 0.306f, 0.459f, 0.45f};
  DrawGrid(*game.backgroundBatch, {0, 0, backBufferWidth, backBufferHeight}, -32, -32, 3, 64, 64, darkBlue, false, true,
           10);
}

void DrawLine(CAsh& game, const std::string& text, int x, int y, u32 colour, float size, bool bold, int layer) {
  game.DrawText(text, bold, *game.renderBatch, layer, size, x, y, colour, 255);
}

static int ToVirtual(int pixels) {
  const FLOATRECT area = VirtualRectToScreenF(backBufferWidth, backBufferHeight, false);
  return int(std::ceil(float(pixels) * virtualWidth / (area.right - area.left)));
}

int MeasureLine(CAsh& game, const std::string& text, float size, bool bold) {
  return ToVirtual(game.GetFont(size, {.bold = bold, .scaleToScreen = true})->MeasureText(text));
}

int GetLineHeight(CAsh& game, float size, bool bold) {
  return ToVirtual(game.GetFont(size, {.bold = bold, .scaleToScreen = true})->lineHeight);
}

std::string FitLine(const std::string& text, float size, int width, bool bold) {
  return quorvex_helpers::FitTextToWidth(text, size, {.bold = bold, .scaleToScreen = true},
                                         quorvex_helpers::CutMode::WithDot, {0, 0, float(width), 0});
}

void DrawScreenButton(CAsh& game, const ScreenPointer& pointer, const ScreenButton& button, const Colour& tint) {
  constexpr float plateY = 685, wordY = 720, plateScale = 0.4740765f, wordScale = 0.478125f;
  const ArtState look = pointer.GetLook(button.area);
  IntRect plate = GetCell(button.plate, look == ArtState::normal ? ArtState::normal : ArtState::hovered);
  // Neighbours overlap, so the short plate loses its last columns.
  if (button.plate == ArtCell::ShortButton) plate.right = plate.left + 320;
  RenderBatch& batch = *game.renderBatch;
  DrawScreenSprite(game, batch,
                   {GetSheetFile(ArtSheet::interface_components), plate, button.x, plateY, plateScale, 10, tint});
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 shift = GetLocaleShift(button.localeKey);
  DrawScreenSprite(game, batch,
                   GetLocalSprite(ArtSheet::text_buttons, GetWordCell(button.word, look), button.wordX + shift.x,
                                  wordY + shift.y, wordScale * locale.GetScale(button.localeKey), 20));
}

void DrawScrollArrow(CAsh& game, const ScreenPointer& pointer, bool up, const IntRect& area, int x, int y) {
  const ArtState look = pointer.GetLook(area);
  const int shift = look == ArtState::hovered ? -1 : 0;
  DrawScreenSprite(game, *game.renderBatch,
                   GetLocalSprite(ArtSheet::game_buttons, GetCell(up ? ArtCell::ArrowUp : ArtCell::ArrowDown, look),
                                  float(x + shift), float(y), 1, 50));
}

bool ShowHoverText(CAsh& game, const std::string& text, bool isThere, std::optional<float> width) {
  if (isThere) {
    game.tooltip->Show(text, {}, hoverDelay, standardFade, true, width);
  } else {
    game.tooltip->Dismiss(text, 0, standardFade);
  }
  return isThere;
}

void SharedHoverText::Show(CAsh& game, const std::string& text, std::optional<float> width) {
  if (!text.empty()) {
    ShowHoverText(game, text, true, width);
  } else if (!shown_.empty()) {
    ShowHoverText(game, shown_, false);
  }
  shown_ = text;
}
