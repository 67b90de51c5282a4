// The six lists of the research screen: technologies with their levels, progress and the turns that are left.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TechDisplay.h"
#include "screens/research_design/TechScreen.h"

namespace {

constexpr u32 hintColour = 0xc0ffc0, focusColour = 0xc0f7c0, waitingColour = 0x60b4ff;

struct Progress {
  i64 cost, points;  // gathered, with this turn's gifts

  bool IsComplete() const { return points * 100 / cost >= 100; }
};

Progress GetProgress(const CRace& race, ResearchField field, int tech) {
  const TECHFIELD& record = GetTechRecord({field, tech});
  return {race.GetResearchCost(tech, field),
          i64{record.researchProgress[race.raceId]} + race.researchBonus[ResearchEntry(field)]};
}

// The points for the first level are there, and luck is still missing. Further levels need none.
bool IsBreakthroughNeeded(const CRace& race, int tech, ResearchField field) {
  return race.GetTechLevel(field, tech) == 0 && GetProgress(race, field, tech).IsComplete();
}

std::string BuildBreakthroughTooltip(const CRace& race) {
  constexpr int baseChance = 25, junkyardsBonus = 50, resourcefulBonus = 100;
  const auto percent = [](TechTooltip entry, int value) { return techviewTooltips[entry] + ToString(value) + "%"; };
  std::string text = techviewTooltips[TechTooltip::BreakthroughNeeded] + percent(TechTooltip::BaseChance, baseChance) +
                     techviewTooltips[TechTooltip::PlusProgress];
  const bool hasJunkyards = race.IsPlayer() && race.storyLineSpecials[StoryBonus::DevudoJunkyards] == 1;
  const bool isResourceful = race.Has(Ability::Resourceful);
  if (hasJunkyards || isResourceful) text += techviewTooltips[TechTooltip::Bonuses];
  if (hasJunkyards) text += percent(TechTooltip::DevudoJunkyards, junkyardsBonus);
  if (isResourceful) text += percent(TechTooltip::ResourcefulRace, resourcefulBonus);
  return text;
}

IntPoint GetShift(const char* key) {
  const Vector2 shift = GetLocaleShift(key);
  return {int(shift.x), int(shift.y)};
}

class TechList {
 public:
  TechList(CAsh& game, const ScreenPointer& pointer, const CRace& race, ResearchField field, double pointsPerTurn)
      : game_(game), pointer_(pointer), race_(race), field_(field), pointsPerTurn_(pointsPerTurn) {}

  // True with the pointer on a technology that waits for its breakthrough.
  bool Draw() {
    const int count = int(techScreen.techList[field_].size()), scroll = techScreen.techListScroll[field_];
    const int hoveredRow = pointer_.IsWithin(place_.panel) ? FindTechRow(field_, pointer_.y).value_or(-1) : -1;
    for (int row = 0; row < place_.visible && scroll + row < count; ++row) DrawRow(row, hoveredRow == row);
    DrawHint(scroll > 0, count > scroll + place_.visible);
    return hoveredRow >= 0 && IsBreakthroughNeeded(race_, GetTechAt(field_, hoveredRow), field_);
  }

 private:
  void DrawRow(int row, bool hovered) {
    const int tech = GetTechAt(field_, row), y = place_.rowsTop + 5 + techRowHeight * row;
    const bool open = race_.IsTechListed(field_, tech), focused = race_.IsFocusedTech(field_, tech);
    const bool waits = IsBreakthroughNeeded(race_, tech, field_);
    u32 colour = hovered ? (open ? 0xffe5ca : 0x7db179) : (open ? 0x80dc80 : 0x0a8a00);
    if (waits) colour = waitingColour;
    if (hovered && !waits) DrawDetailsButton(y);

    const std::string name = FitLine(GetTechName({field_, tech}), 9, 175, focused);
    DrawLine(game_, name, GetColumn(0), y, focused && !waits ? focusColour : colour, 9, focused);
    const i32 level = race_.GetTechLevel(field_, tech);
    DrawLine(game_, ToString(level), GetColumn(1), y, colour);
    const TECHFIELD& record = GetTechRecord({field_, tech});
    if (level < i32(record.maxLevel)) DrawProgress(tech, y, open, waits, colour);
  }

  void DrawDetailsButton(int y) {
    constexpr const char* key = "techView_discoveryBtn";
    const IntPoint shift = GetShift(key);
    const bool aimed = pointer_.x >= GetDetailsX();
    const ArtState look = aimed && pointer_.isPressed ? ArtState::pressed : ArtState::normal;
    const float scale = (aimed ? 0.55f : 0.5f) * LocaleManager::Instance().GetScale(key);
    DrawScreenSprite(game_, *game_.renderBatch,
                     {GetSheetFile(ArtSheet::win_two_components), GetCell(ArtCell::DetailsButton, look),
                      float(GetDetailsX() - 1 + shift.x), float(y - 6 + shift.y), scale, 100,
                      aimed ? Colour{1, 1, 1, 1} : Colour{1, 1, 0, 1}});
  }

  void DrawProgress(int tech, int y, bool open, bool waits, u32 colour) {
    const Progress progress = GetProgress(race_, field_, tech);
    const i64 percent = std::clamp<i64>(progress.points * 100 / progress.cost, 0, 100);
    DrawLine(game_, ToString(percent) + "%", GetColumn(2), y, colour);
    const int x = GetColumn(3);
    if (!open) return DrawLine(game_, techInfo[TechInfoText::Hidden], x, y + 3, colour);
    if (!waits) return DrawLine(game_, GetTurnsText(tech, progress), x, y, colour);
    const IntPoint shift = GetShift("techView_col3Text");
    DrawLine(game_, techInfo[TechInfoText::Varies], x + shift.x, y + shift.y,
             field_ == ResearchField::Electronics ? colour : waitingColour);
  }

  std::string GetTurnsText(int tech, const Progress& progress) const {
    const double rest = std::max<double>(1, double(progress.cost - progress.points));
    const i32 open = std::max(1, race_.CountResearchableTechs(field_));
    double share = pointsPerTurn_ / open;
    if (race_.GetTechFocus(field_) != 0 && open > 1)
      share = race_.IsFocusedTech(field_, tech) ? pointsPerTurn_ * 0.75 : pointsPerTurn_ * 0.25 / (open - 1);
    const double turns = std::ceil(rest / share);
    constexpr double mostTurns = 999;
    return turns > mostTurns ? "\u221e" : ToString(int(turns));
  }

  void DrawHint(bool above, bool below) {
    if (!above && !below) return;
    const std::string text = techInfo[above && below ? TechInfoText::ScrollUpOrDown
                                      : above        ? TechInfoText::ScrollUp
                                                     : TechInfoText::ScrollDown];
    const IntPoint shift = GetShift("techView_moreText");
    DrawLine(game_, text, place_.panel.left + 153 + shift.x - MeasureLine(game_, text, 8) / 2, place_.hintY + shift.y,
             hintColour, 8);
  }

  int GetColumn(int column) const { return place_.panel.left + techColumns[column]; }
  int GetDetailsX() const { return place_.panel.left + techArrowColumn; }

  CAsh& game_;
  const ScreenPointer& pointer_;
  const CRace& race_;
  const ResearchField field_;
  const double pointsPerTurn_;
  const TechListPlace& place_ = techListLayout[field_];
};

}  // namespace

void DrawTechLists(CAsh& game, const ScreenPointer& pointer, const ByResearchField<int>& shares, i32 totalResearch) {
  const CRace& race = *game.races[techScreen.viewRace];
  bool waits = false;
  for (const ResearchField field : allResearchFields) {
    const double points = shares[field] * double(totalResearch) / 100;
    if (TechList(game, pointer, race, field, points > 0 ? points : 1).Draw()) waits = true;
  }
  techScreen.breakthroughText.Show(game, waits ? BuildBreakthroughTooltip(race) : "");
}
