// What the research points of a turn bring.
#include "race/research/ResearchProgress.h"

#include <algorithm>

#include "data/Technologies.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

struct FieldPoints {
  i32 open = 0;   // technologies that can be researched now
  u32 share = 0;  // points for the field
};

// What fields without open technologies leave goes to the others in equal parts. The research screen foretells it, with
// a rounding of its own (ComputeShares in screens/research_design/TechDrawing.cpp).
void ShareOutPoints(const CRace& race, ByResearchField<FieldPoints>& points) {
  i64 rest = TruncateToInt(race.turnResearch);
  int openFields = 0;
  for (const ResearchField field : allResearchFields) {
    points[field].open = race.CountResearchableTechs(field);
    points[field].share =
        u32(std::max(0, TruncateToInt(double{race.turnResearch} * race.GetFieldResearchShare(field) / 100)));
    openFields += points[field].open > 0;
    rest -= points[field].share;
  }
  if (openFields == 0 || openFields == int{researchFields} || rest <= 0) return;
  for (FieldPoints& field : points) {
    if (field.share != 0) field.share += u32(rest / openFields);
  }
}

i64 PointsOfTech(const CRace& race, ResearchField field, int tech, const FieldPoints& points) {
  const i64 share = points.share, bonus = race.researchBonus[ResearchEntry(field)];
  if (race.GetTechFocus(field) == 0 || points.open <= 1) return share / points.open + bonus;
  if (race.IsFocusedTech(field, tech)) return share * 75 / 100 + bonus;
  return share * 25 / 100 / (points.open - 1) + bonus;
}

// The first level also takes luck: the more points beyond its cost, the likelier it is.
bool ReachesNextLevel(const CRace& race, i64 level, i64 progress, i64 cost) {
  if (progress <= cost) return false;
  if (level > 0) return true;
  const i64 factor = quorvex_helpers::GetResearchBreakthroughFactor(race.raceId);
  return GameRand() % 100 < factor * (progress / cost + 25) / 100;
}

void RaiseTech(CRace& race, ResearchField field, int tech) {
  TECHFIELD& record = technologyTables[field][tech];
  record.researchProgress[race.raceId] = 0;
  const i32 level = ++record.level[race.raceId];
  if (race.IsPlayer()) {
    const TurnMessageId message = level == 1 ? TurnMessageId::TechBreakthrough : TurnMessageId::TechImproved;
    AddTurnMessage(MessageCategory::Discovery, MakeTechLink(Screen::Discovery, tech, field), message,
                   ReadText(record.name));
    race.QueueTechReport(message, field, tech);
  }
  if (level > 1) {
    if (const int found = race.RollBreakthrough(field, level)) race.MakeTechAvailable(found, field);
  }
  race.OnTechLevelUp(race.raceId, field, level, tech);
}

}  // namespace

void ProgressResearch(CRace& race) {
  if (gameState.turn == firstYear) return;
  ByResearchField<FieldPoints> points;
  ShareOutPoints(race, points);

  int entry = 0;
  for (const ResearchField field : allResearchFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech, ++entry) {
      TECHFIELD& record = technologyTables[field][tech];
      const i32 level = record.level[race.raceId];
      if (race.techNew[entry]) {
        race.techNew[entry] = 0;
        continue;
      }
      if (level < 0 || level >= i32(record.maxLevel) || !race.techListed[entry] || points[field].open <= 0) {
        continue;
      }
      i32& progress = record.researchProgress[race.raceId];
      progress = i32(std::clamp<i64>(i64{progress} + PointsOfTech(race, field, tech, points[field]), 0, INT32_MAX));
      if (ReachesNextLevel(race, level, progress, race.GetResearchCost(tech, field))) RaiseTech(race, field, tech);
    }
  }
  const i32 average = std::max(1, i32(quorvex_helpers::GetAverageTechLevel(race.raceId)));
  for (u32 tech = 1; tech <= technologyCounts[ResearchField::Equipment]; ++tech)
    technologyTables[ResearchField::Equipment][tech].level[race.raceId] = average;
}
