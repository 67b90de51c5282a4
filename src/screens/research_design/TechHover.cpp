// What follows the pointer on the research screen: the buttons' looks, and the panel on the technology under it.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TechDisplay.h"
#include "screens/research_design/TechScreen.h"

namespace {

constexpr u32 fieldColour = 0x6894f8, textColour = 0xa4ffa4;
constexpr int panelX = 22;
constexpr ScreenButton returnButton{techReturnButton,           ArtCell::LongButton, 753, ArtWord::ReturnGreen, 790,
                                    "techView_ButtonTextReturn"};

void DrawScrollArrows(CAsh& game, const ScreenPointer& pointer) {
  for (const ResearchField field : allResearchFields) {
    const TechListPlace& place = techListLayout[field];
    const int count = int(techScreen.techList[field].size()), scroll = techScreen.techListScroll[field];
    if (count <= place.visible) continue;
    const int x = place.panel.left + techArrowColumn;
    if (scroll > 0) DrawScrollArrow(game, pointer, true, place.GetArrow(true), x, place.upY);
    if (scroll + place.visible < count) DrawScrollArrow(game, pointer, false, place.GetArrow(false), x, place.downY);
  }
}

void DrawTechDescription(CAsh& game, Technology technology) {
  constexpr int characters = 69, width = 286, descriptionLineHeight = 15, manyLines = 8;
  const std::string text = ReadText(GetTechRecord(technology).description);
  // On a low screen the panel shrinks, but the letters don't.
  const int room = int(width * std::min(1.0f, GetUiScale()));
  const int length = quorvex_helpers::MeasureWrappedText(text, characters, room, 9, false);
  const std::vector<std::string> lines = WrapTextToLines(text, std::size_t(std::max(1, length)));
  int y = lines.size() >= manyLines ? 580 : 595;
  for (const std::string& line : lines) {
    DrawLine(game, line, panelX, y, textColour);
    y += descriptionLineHeight;
  }
}

// The picture shown before goes.
void ShowTechPicture(CAsh& game, Technology technology) {
  if (technology != techScreen.techPicture) {
    UnloadTechPicture(game, techScreen.techPicture);
    techScreen.techPicture = technology;
  }
  const TexturePtr picture = LoadTechPicture(game, technology);
  if (!picture) return;
  constexpr IntRect frame{19, 360, 309, 535};
  game.renderBatch->AddRect(
      frame, {.fill = {0.098f, 0.502f, 0.298f, 0.502f}, .border = {0, 0, 0, 1}, .toScreen = true, .layer = 1});
  game.renderBatch->AddSprite(
      float(frame.left), float(frame.top), picture,
      {.source = IntRect{0, 0, 512, 320}, .scale = Vector2{0.56640625f, 0.546875f}, .toScreen = true, .layer = 30});
}

}  // namespace

void TechViewDrawHover(CAsh& game, const ScreenPointer& pointer) {
  DrawScreenButton(game, pointer, returnButton, {0.502f, 1, 0.502f, 1});
  DrawScrollArrows(game, pointer);
  for (const ResearchField field : allResearchFields) {
    if (!pointer.IsWithin(techListLayout[field].panel)) continue;
    DrawLine(game, techFields[field], panelX, 550, fieldColour);
    const std::optional<int> row = FindTechRow(field, pointer.y);
    if (!row) return;
    const Technology technology{field, GetTechAt(field, *row)};
    DrawLine(game, GetTechName(technology), panelX, 565, textColour);
    DrawTechDescription(game, technology);
    return ShowTechPicture(game, technology);
  }
}
