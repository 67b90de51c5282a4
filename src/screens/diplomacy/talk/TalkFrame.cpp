// The fixed pictures of the screen, and one frame of it.
#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/ArtCells.h"
#include "engine/DrawFrame.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/lists/panels/ObjectLists.h"

namespace talkView {

namespace {

constexpr const char* bulbBatchName = "InfluenceBulb";
constexpr const char* sheet = GetSheetFile(ArtSheet::diplomacy);
constexpr Colour white{1, 1, 1, 1};

Colour lastBulbColour = white;
std::string description;  // of what is under the pointer in this frame
SharedHoverText hoverText;

void DrawCloseButton(CAsh& game, const ScreenPointer& pointer) {
  constexpr float x = 294, y = 703;
  constexpr const char* localeKey = "Diplomacy_navButtonEnd";
  const ArtState look = pointer.GetLook(closeButton);
  const IntRect plate = GetCell(ArtCell::BarButton, look == ArtState::normal ? look : ArtState::hovered);
  DrawScreenSprite(game, *game.renderBatch, {GetSheetFile(ArtSheet::interface_components), plate, x, y, 0.75f, 10});
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 shift = GetLocaleShift(localeKey);
  DrawScreenSprite(
      game, *game.renderBatch,
      GetLocalSprite(ArtSheet::text_buttons, GetWordCell(ArtWord::End, look), std::trunc(x + 145 + shift.x),
                     std::trunc(y + 10 + shift.y), 0.414375f * locale.GetScale(localeKey), 20));
}

// From red to green with the partner's good will. It flashes white when that changes.
void DrawInfluenceBulb(CAsh& game, RenderBatch& batch) {
  Colour colour = white;
  if (const std::optional<float> chance = talks::GetGreetingChance()) {
    const float share = std::trunc(*chance) / 100;
    const Colour wanted{1 - share, share, 0, 1};
    if (wanted == lastBulbColour) colour = wanted;
    lastBulbColour = wanted;
  }
  batch.AddSprite(
      642, 46, game.textureManager->GetTexturePtr(sheet),
      {.source = GetCell(ArtCell::InfluenceBulb), .scale = Vector2{0.5f, 0.75f}, .colour = colour, .toScreen = true});
}

void DrawDiplomacyDialogue(CAsh& game, const ScreenPointer& pointer) {
  description.clear();
  if (talks::CanCloseTransmission()) DrawCloseButton(game, pointer);
  DrawSpeech(game);
  DrawOptions(game, pointer);
  DrawTreatiesPanel(game, pointer);
  DrawPlaceDescription(game, pointer);
  hoverText.Show(game, description);
}

}  // namespace

void Write(CAsh& game, const std::string& text, int x, int y, float size, u32 colour) {
  game.DrawText(text, false, *game.renderBatch, talkLayer, size, x, y, colour, 0);
}

int MeasureWritten(CAsh& game, const std::string& text, float size, bool bold) {
  const FLOATRECT area = VirtualRectToScreenF(backBufferWidth, backBufferHeight, false);
  const float drawn = ScaleToScreenHeight(size, float(backBufferHeight), size, 30.0f);
  const auto pixels = float(game.GetFont(drawn, {.bold = bold})->MeasureText(text));
  return RoundNearestInt(pixels * virtualWidth / std::max(area.right - area.left, 1.0f));
}

std::string Shorten(CAsh& game, const std::string& text, float size, int width) {
  std::wstring letters = Utf8ToWide(text);
  while (letters.size() > 2 && MeasureWritten(game, WideToUtf8(letters), size) > width) {
    letters.pop_back();
    letters.back() = '.';
  }
  return WideToUtf8(letters);
}

void WriteWithin(CAsh& game, const std::string& text, int x, int y, float size, int width, u32 colour) {
  constexpr float smallest = 7;
  while (size > smallest && MeasureWritten(game, text, size) > width) --size;
  Write(game, Shorten(game, text, size, width), x, y, size, colour);
}

void ShowDescription(const std::string& text) {
  description = text;
}

void BuildGround(CAsh& game) {
  lastBulbColour = white;
  AddNebula(game, 0.5f);
  AddLattice(game);
  RenderBatch& pictures = *game.diplomacyBatch;
  pictures.Clear();
  DrawScreenSprite(game, pictures, {sheet, GetCell(ArtCell::DiplomacyGround), -65, -13, 0.71f, 15});
  DrawScreenSprite(game, pictures, {sheet, GetCell(ArtCell::SmallMapFrame), 707, 4, 1, 16});
}

void DiplomacyTime(CAsh& game, const ScreenPointer& pointer) {
  RenderBatch &bulb = *game.GetRenderBatch(bulbBatchName), &frame = *game.renderBatch;
  DrawPartner(game);
  DrawInfluenceBulb(game, bulb);
  DrawDiplomacyDialogue(game, pointer);
  objectListsView::DrawPanels(frame, objectListsView::listsLayer);
  DrawScreenOverlays(game);
  RenderBatch *ground = game.backgroundBatch.get(), *pictures = game.diplomacyBatch.get();
  RenderBatch* map = game.GetRenderBatch(mapBatchName).get();
  DrawFrameKeeping({ground, &bulb, pictures, map, &frame}, {ground, pictures, map});
}

}  // namespace talkView
