#include "screens/planet/PlanetPainter.h"

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "galaxy/GameState.h"
#include "race/building/ColonyBuilding.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetScreen.h"

float GetLocaleSize(const char* key, float base) {
  return LocaleManager::Instance().GetFontSize(key, 0) + base;
}

IntPoint MoveByLocale(IntPoint at, const char* key) {
  const Vector2 shift = GetLocaleShift(key);
  return {int(float(at.x) + shift.x), int(float(at.y) + shift.y)};
}

PlanetPainter::PlanetPainter(CAsh& game, int mouseX, int mouseY)
    : game(game),
      planetId(planetScreen.planetViewPlanetId),
      planet(*FindPlanet(planetId)),
      owner(FindColonyOwner(planet)),
      mouseX(mouseX),
      mouseY(mouseY),
      textSize(GetLocaleSize("planetView_textFontSize", 9)),
      subtitleSize(GetLocaleSize("planetView_subTitleSize", 10)),
      reportSize(GetLocaleSize("planetView_surveyTextSize", 10)) {}

bool PlanetPainter::IsOver(const IntRect& rect) const {
  return IsInside(rect, mouseX, mouseY);
}
bool PlanetPainter::IsWithin(const IntRect& rect) const {
  return ::IsWithin(rect, mouseX, mouseY);
}

ArtState PlanetPainter::GetLook(const IntRect& rect, bool enabled) const {
  if (!enabled || !IsOver(rect)) return ArtState::normal;
  return planetScreen.planetViewLeftButtonDown ? ArtState::pressed : ArtState::hovered;
}

void PlanetPainter::Text(const std::string& text, float size, IntPoint at, u32 colour, bool bold) {
  constexpr int layer = 50;
  game.DrawText(text, bold, *game.renderBatch, layer, size, at.x, at.y, colour, 255);
}

void PlanetPainter::CentredText(const std::string& text, float size, int x, int y, u32 colour, bool bold) {
  Text(text, size, {x - MeasureLine(game, text, size, bold) / 2, y}, colour, bold);
}

void PlanetPainter::Draw(const TexturePtr& texture, const IntRect& source, const Picture& picture) {
  game.renderBatch->AddSprite(picture.x, picture.y, texture,
                              {.source = source,
                               .scale = Vector2{picture.scale, picture.scale},
                               .colour = picture.tint,
                               .toScreen = true,
                               .layer = picture.layer});
}

void PlanetPainter::Draw(ArtSheet sheet, const IntRect& source, const Picture& picture) {
  Draw(game.textureManager->GetTexturePtr(GetSheetFile(sheet)), source, picture);
}

void PlanetPainter::ClickMark(IntPoint text, float size, bool hovered) {
  Draw(game.dirDraw->GetSurface(sharedTextures.gameButtonsTexture), GetCell(ArtCell::ClickMark),
       {float(text.x - 14), float(text.y - GetLineHeight(game, size) / 2) + 2.3f, 0.5f, 20,
        hovered ? markHoverTint : markTint});
}

void PlanetPainter::ShowHoverText() {
  planetScreen.hoverText.Show(game, hoverText_);
}
