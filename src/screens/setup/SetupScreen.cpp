#include "screens/setup/SetupScreen.h"

#include <cmath>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"

bool pressArmed = false;

ScreenPointer GetSetupPointer(CAsh& game, const PointerPlace& place) {
  return GetUncoveredPointer(game, place, pressArmed);
}

void DrawSetupText(CAsh& game, const std::string& text, float x, float y, u32 colour, float size, bool bold,
                   int layer) {
  const float scaled = ScaleToScreenHeight(size, float(backBufferHeight), std::nullopt, 30.0f);
  const Vector2 place = VirtualToScreen(x, y, backBufferWidth, backBufferHeight, false);
  game.renderBatch->AddTextLine(game.GetFont(std::trunc(scaled), {.bold = bold}), text, RoundNearestInt(place.x),
                                RoundNearestInt(place.y), colour, 255, layer);
}

void BuildSetupGround(CAsh& game) {
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
  const Vector2 cover{float(backBufferWidth) / 1920, float(backBufferHeight) / 1200};
  game.backgroundBatch->AddSprite(0, 0, game.textureManager->GetTexturePtr("screens\\NebulaeBkg.tga"),
                                  {.source = IntRect{0, 0, 1920, 1200}, .scale = cover});
  DrawScreenSprite(game, *game.backgroundBatch, {"screens\\DisplayBKG.TGA", {}, 0, 0, 0.5f, 10});
}

static void DrawCornerButton(CAsh& game, const ScreenPointer& pointer, const IntRect& hit, float x, float y,
                             bool mirrored, const CornerButtonWord& word) {
  constexpr float plateScale = 0.4740765f;
  const ArtState look = pointer.GetLook(hit);
  const ArtState plate = look == ArtState::normal ? ArtState::normal : ArtState::hovered;
  DrawScreenSprite(game, *game.renderBatch,
                   {GetSheetFile(ArtSheet::interface_components),
                    GetCell(ArtCell::LongButton, plate),
                    x,
                    y,
                    plateScale,
                    10,
                    {1, 1, 1, 1},
                    mirrored});
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 shift = GetLocaleShift(word.localeKey);
  const std::string sheet = locale.GetLocalizedPath(GetSheetFile(ArtSheet::text_buttons));
  DrawScreenSprite(game, *game.renderBatch,
                   {sheet, GetWordCell(word.word, look), x + word.dx + shift.x, y + word.dy + shift.y,
                    word.scale * locale.GetScale(word.localeKey), 20});
}

void DrawCornerButtons(CAsh& game, const ScreenPointer& pointer, const CornerButtonWord& left,
                       const CornerButtonWord& right) {
  DrawCornerButton(game, pointer, leftCornerButton, 0, 685, true, left);
  DrawCornerButton(game, pointer, rightCornerButton, 753, 685, false, right);
}
