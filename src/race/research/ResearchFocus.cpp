// What a race concentrates its research on, and how much each field gets.
#include <vector>

#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/RaceEvent.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/research/TechFigures.h"

namespace {

// The technologies of a field, in order, that the condition accepts.
template <class Condition>
std::vector<int> SelectTechs(ResearchField field, Condition condition) {
  std::vector<int> result;
  for (int tech = 1; IsResearchField(field) && tech <= int(technologyCounts[field]); ++tech) {
    if (condition(tech, technologyTables[field][tech])) result.push_back(tech);
  }
  return result;
}

int PickOne(const std::vector<int>& techs) {
  return techs.empty() ? 0 : techs[std::size_t(GameRand()) % techs.size()];
}

}  // namespace

int CRace::GetTechFocus(ResearchField field) const {
  return IsResearchField(field) ? int(focusedTech[ResearchEntry(field)]) : 0;
}

bool CRace::IsFocusedTech(ResearchField field, int tech) const {
  return tech > 0 && GetTechFocus(field) == tech;
}

void CRace::ClearTechFocus(ResearchField field) {
  if (IsResearchField(field)) focusedTech[ResearchEntry(field)] = 0;
}

bool CRace::SetTechFocus(int tech, ResearchField field) {
  bool enabled = false;
  if (IsResearchField(field)) {
    u32& focus = focusedTech[ResearchEntry(field)];
    if (int(focus) == tech) {
      focus = 0;
    } else {
      const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, field);
      if (!record || record->level[raceId] >= i32(record->maxLevel)) return false;
      focus = u32(tech);
      SetTechListed(field, tech, true);
      enabled = true;
    }
  }
  FireRaceEvent("OnTechFocus", {{"race", quorvex_helpers::RaceIdToScriptValue(raceId)},
                                {"id", ToString(tech)},
                                {"type", ToString(ToNumber(field))},
                                {"enabled", BoolToString(enabled)}});
  return true;
}

void CRace::SetTechFieldFocus(ResearchField field, bool keep) {
  const bool enabled = keep || field != focusedField;
  if (!enabled) {
    focusedField = ResearchField::None;
  } else if (CountResearchableTechs(field) > 0) {
    focusedField = field;
  }
  FireRaceEvent("OnTechFieldFocus", {{"race", quorvex_helpers::RaceIdToScriptValue(raceId)},
                                     {"type", ToString(ToNumber(field))},
                                     {"enabled", BoolToString(enabled)}});
}

i32 CRace::CountResearchableTechs(ResearchField field) const {
  return i32(SelectTechs(field, [&](int tech, const TECHFIELD& record) {
               const i32 level = record.level[raceId];
               return level >= 0 && level < i32(record.maxLevel) && IsTechListed(field, tech);
             }).size());
}

i32 CRace::GetFieldResearchShare(ResearchField field) const {
  if (CountResearchableTechs(field) == 0) return 0;
  if (focusedField > ResearchField::None) return field == focusedField ? 50 : 10;
  return field < ResearchField::Construction ? 15 : 20;
}

int CRace::RollBreakthrough(ResearchField field, int bonus) const {
  const std::vector<int> hidden =
      SelectTechs(field, [&](int, const TECHFIELD& record) { return record.level[raceId] == techNeedsBreakthrough; });
  if (hidden.empty()) return 0;
  const int chance = (Has(Ability::Creative) ? 10 : 0) + 5 * bonus;
  return GameRand() % 100 < chance ? PickOne(hidden) : 0;
}

int CRace::PickTechToResearch(ResearchField field) const {
  const auto canRise = [&](const TECHFIELD& record) { return record.level[raceId] < i32(record.maxLevel); };
  const int fromStart = PickOne(SelectTechs(field, [&](int tech, const TECHFIELD& record) {
    return StartingTechTables[field][tech - 1][raceId] >= 0 && canRise(record);
  }));
  if (fromStart) return fromStart;
  return PickOne(
      SelectTechs(field, [&](int, const TECHFIELD& record) { return record.level[raceId] >= 0 && canRise(record); }));
}

void CRace::ChooseResearchFocus() {
  std::vector<ResearchField> settled;
  for (const ResearchField field : allResearchFields) {
    if (GetTechFocus(field) != 0) {
      settled.push_back(field);
    } else if (const int tech = PickTechToResearch(field)) {
      SetTechFocus(tech, field);
    }
  }
  if (focusedField != ResearchField::None) return;
  const ResearchField field = settled.empty() ? allResearchFields[RandomInt(0, researchFields - 1)]
                                              : settled[RandomInt(0, int(settled.size()) - 1)];
  SetTechFieldFocus(field, false);
}
