#include "screens/research_design/ScreenParts.h"

#include <limits>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/ScreenText.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "gui/Window.h"
#include "race/research/TechFigures.h"

void BeginResearchScreen(CAsh& game, bool fade) {
  if (fade) {
    game.screenFade->rect = {0, 0, backBufferWidth, backBufferHeight};
    game.screenFade->colour = 0;
    game.screenFade->FadeOut(0);
    game.screenFade->FadeIn(0.25f);
  }
  game.tooltip->Reset();
  game.tooltip->maximumWidth = std::numeric_limits<float>::max();
  game.tooltip->ApplyStyle();
  game.videoManager->DestroyAllClips();
  game.QueueMusic(MusicTrack::Ambience, true);
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
}

void CallOnLeaving(Screen screen, void (*action)(CAsh&)) {
  InitAppSignals().screenChanging.Connect(&GetScreenHandlers(screen), [=](Screen next, Screen current) {
    if (current == screen && next != screen && pAsh && pAsh->textureManager) action(*pAsh);
  });
}

SetupPointer GetScreenPointer(CAsh& game, const PointerPlace& place, bool isPressed) {
  return game.modalDialogue->GetWindow().IsVisible() ? SetupPointer{} : SetupPointer{place.vx, place.vy, isPressed};
}

void AddNebula(CAsh& game, float opacity) {
  constexpr int nebulaWidth = 1920, nebulaHeight = 1200;
  Vector2 scale{1, 1};
  if (backBufferWidth > nebulaWidth || backBufferHeight > nebulaHeight)
    scale = {static_cast<float>(backBufferWidth) / nebulaWidth, static_cast<float>(backBufferHeight) / nebulaHeight};
  game.backgroundBatch->AddSprite(
      0, 0, game.textureManager->GetTexturePtr("screens\\NebulaeBkg.tga"),
      {.source = IntRect{0, 0, nebulaWidth, nebulaHeight}, .scale = scale, .colour = {1, 1, 1, opacity}});
}

void AddLattice(CAsh& game) {
  constexpr Colour green{0.627f, 0.667f, 0.251f, 0.188f};
  DrawGrid(*game.backgroundBatch, {0, 0, backBufferWidth, backBufferHeight}, -32, -32, 3, 64, 64, green, false, true,
           10);
}

void DrawLine(CAsh& game, const std::string& text, int x, int y, u32 colour, float size, bool bold, int layer) {
  game.DrawText(text, bold, *game.renderBatch, layer, size, x, y, colour, 255);
}

int MeasureLine(CAsh& game, const std::string& text, float size, bool bold) {
  return game.GetFont(size, {.bold = bold})->MeasureText(text);
}

SetupSprite GetLocalSprite(ArtSheet sheet, const IntRect& cell, float x, float y, float scale, int layer) {
  return {LocaleManager::Instance().GetLocalizedPath(GetSheetFile(sheet)), cell, x, y, scale, layer};
}

void DrawScreenButton(CAsh& game, const SetupPointer& pointer, const ScreenButton& button, const Colour& tint) {
  constexpr float plateY = 685, wordY = 720, plateScale = 0.4740765f, wordScale = 0.478125f;
  const ArtState look = pointer.GetLook(button.area);
  IntRect plate = GetCell(button.plate, look == ArtState::normal ? ArtState::normal : ArtState::hovered);
  // Neighbours overlap, so the short plate loses its last columns.
  if (button.plate == ArtCell::ShortButton) plate.right = plate.left + 320;
  RenderBatch& batch = *game.renderBatch;
  DrawSetupSprite(game, batch,
                  {GetSheetFile(ArtSheet::interface_components), plate, button.x, plateY, plateScale, 10, tint});
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 none{0, 0}, shift = *locale.GetPosition(button.localeKey, &none);
  DrawSetupSprite(game, batch,
                  GetLocalSprite(ArtSheet::text_buttons, GetWordCell(button.word, look), button.wordX + shift.x,
                                 wordY + shift.y, wordScale * locale.GetScale(button.localeKey), 20));
}

void DrawScrollArrow(CAsh& game, const SetupPointer& pointer, bool up, const IntRect& area, int x, int y) {
  const ArtState look = pointer.GetLook(area);
  const int shift = look == ArtState::hovered ? -1 : 0;
  DrawSetupSprite(game, *game.renderBatch,
                  GetLocalSprite(ArtSheet::game_buttons, GetCell(up ? ArtCell::ArrowUp : ArtCell::ArrowDown, look),
                                 static_cast<float>(x + shift), static_cast<float>(y), 1, 50));
}

std::string GetTechName(Technology technology) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(technology.tech, technology.field);
  return record ? ReadText(record->name) : std::string();
}

std::string GetLevelNumeral(i32 level) {
  return level > 0 ? RomanNumerals[static_cast<std::size_t>(level)] : std::string();
}

namespace {

std::string GetPicturePath(Technology technology) {
  const TECHFIELD* record =
      IsResearchField(technology.field) ? quorvex_helpers::GetTechMiscName(technology.tech, technology.field) : nullptr;
  return record ? ReadText(record->bitmap) : std::string();
}

}  // namespace

TexturePtr LoadTechPicture(CAsh& game, Technology technology) {
  const std::string path = GetPicturePath(technology);
  return path.empty() ? nullptr : game.textureManager->GetTexturePtr(path);
}

void UnloadTechPicture(CAsh& game, Technology technology) {
  if (const std::string path = GetPicturePath(technology); !path.empty())
    game.textureManager->UnloadTexture(path, true);
}

void OpenGalaxyMap(CAsh& game) {
  SetScreen(Screen::GalaxyMap);
  game.GalaxyMapView(-1, -1, false, 1);
}
