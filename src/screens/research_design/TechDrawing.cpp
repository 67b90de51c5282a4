// The race's research as the research screen shows it: the total, the shares of the fields, and the six labels.
#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "foundation/Text.h"
#include "race/CRace.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/research_design/TechScreen.h"

namespace {

constexpr u32 plainColour = 0xc0ffc0, hoveredColour = 0xffe5ca, warningColour = 0xffffff;

constexpr Vector2 GetFieldAnchor(ResearchField field) {  // the middle of its percentage
  return {264, 97.0f + 43 * float(ToNumber(field))};
}

struct TextShift {
  int x, y;
  float size;
};
TextShift GetTextShift(const std::string& key) {
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 place = GetLocaleShift(key);
  return {int(place.x), int(place.y), std::trunc(locale.GetFontSize(key, 0))};
}

// The ground of a figure.
void DrawBox(CAsh& game, float x, float y, float halfWidth, float halfHeight) {
  game.renderBatch->AddCellSprite(x, y, {0, 0, 0, 1}, halfWidth, halfHeight, false, {.toScreen = true}, 25);
}

void DrawTotal(CAsh& game, i32 total) {
  const TextShift label = GetTextShift("techView_TotalProjectsText");
  DrawLine(game, techInfo[TechInfoText::TotalResearch], 40 + label.x, 725 + label.y, plainColour, 9 + label.size);
  const TextShift value = GetTextShift("techView_TotalProjectsValue");
  const std::string text = ToString(total);
  const int width = MeasureLine(game, text, 10 + value.size);
  DrawBox(game, 244, 728, float(width) / 2 + 10, 8);
  DrawLine(game, text, 248 - width / 2 + value.x, 725 + value.y, plainColour, 9 + value.size);
}

// What fields without open technologies leave goes to the others in equal parts. This foretells in whole percents what
// ShareOutPoints (race/research/ResearchProgress.cpp) does with points: a change of one belongs into the other.
void ComputeShares(const CRace& race, ByResearchField<int>& shares) {
  int open = 0;
  for (const ResearchField field : allResearchFields) {
    shares[field] = race.GetFieldResearchShare(field);
    open += race.CountResearchableTechs(field) != 0;
  }
  const int rest = 100 - std::accumulate(std::begin(shares), std::end(shares), 0);
  if (rest <= 0 || open == 0 || open == int(researchFields)) return;
  for (int& share : shares)
    if (share != 0) share += rest / open;
}

void DrawFields(CAsh& game, const ScreenPointer& pointer, ResearchField focusedField,
                const ByResearchField<int>& shares) {
  if (focusedField != ResearchField::None) {
    const Vector2 anchor = GetFieldAnchor(focusedField);
    DrawScreenSprite(
        game, *game.renderBatch,
        GetLocalSprite(ArtSheet::game_buttons, GetCell(ArtCell::FocusBox), anchor.x - 48, anchor.y - 14, 0.5f, 20));
  }
  for (const ResearchField field : allResearchFields) {
    const bool focused = field == focusedField;
    const bool hovered = pointer.x >= 20 && pointer.x <= 307 && IsOnFieldLabel(field, pointer.y);
    const TextShift shift = GetTextShift("techView_FocusFieldText" + ToString(ToNumber(field) + 1));
    const PlacedText& label = upTechFields[field];
    DrawLine(game, ReadText(label.name), label.x + shift.x, label.y + shift.y,
             hovered && !focused ? hoveredColour : plainColour, 11 + shift.size, focused);

    const Vector2 anchor = GetFieldAnchor(field);
    const std::string share = ToString(shares[field]) + "%";
    const int width = MeasureLine(game, share, 12);
    DrawBox(game, anchor.x - 3, anchor.y + 5, float(width) / 2 + 6, 9);
    DrawLine(game, share, int(anchor.x) - width / 2, int(anchor.y), plainColour, 11);
  }
}

}  // namespace

void TechViewRender(CAsh& game, const ScreenPointer& pointer) {
  const CRace& race = *game.races[techScreen.viewRace];
  const i32 total = race.GetTotalResearch();
  ByResearchField<int> shares;
  ComputeShares(race, shares);
  DrawTotal(game, total);
  DrawFields(game, pointer, race.focusedField, shares);
  DrawTechLists(game, pointer, shares, total);
  if (techScreen.balanceWarningTimer <= 0) return;
  --techScreen.balanceWarningTimer;
  DrawLine(game, techInfo[TechInfoText::Unbalanced], 90, 705, warningColour, 12);
}
