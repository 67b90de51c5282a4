// A race's levels in the technologies, and how they open and rise.
#include <algorithm>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "data/TextTables.h"
#include "fleet/SupplyRange.h"
#include "foundation/MessageLink.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/TurnMessages.h"
#include "quest/Reports.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"
#include "race/TechFigures.h"

namespace {

TECHFIELD* FindTechnology(int field, int tech) {
  if (field < 0 || field >= static_cast<int>(technologyFields) || tech < 1) return nullptr;
  return technologyTables[field].Find(tech);
}

// Place of a technology of fields 0 to 5 in the per-technology lists; -1 outside.
int ListEntry(int field, int tech) {
  if (field < 0 || field >= static_cast<int>(researchFields) || tech < 1) return -1;
  if (tech > static_cast<int>(technologyCounts[field])) return -1;
  int entry = tech - 1;
  for (int i = 0; i < field; ++i) entry += static_cast<int>(technologyCounts[i]);
  return entry;
}

// At low difficulties races start with less technology.
u32 GetStartingTechLevel(u32 level) {
  const u32 lowered = gameState.setupLevel == 0 ? 3 : gameState.setupLevel == 1 ? 2 : 0;
  if (pAsh->galaxyScenarioIdx != 1 || lowered == 0) return level;
  return level > lowered ? level - lowered : 1;
}

// Computer players can always research what talking and living elsewhere needs.
bool IsGivenToComputers(int field, int tech) {
  return (field == 2 && (tech == 5 || tech == 7)) || (field == 3 && (tech == 1 || tech == 4));
}

}  // namespace

void CRace::InitStartingTechs() {
  std::fill(std::begin(techListed), std::end(techListed), 0);
  std::fill(std::begin(techNew), std::end(techNew), 0);
  u32& startingLevel = raceDefinitions[raceId].startingTechLevel;
  startingLevel = GetStartingTechLevel(startingLevel);
  const bool advanced = startingLevel != 0 && pAsh->galaxyScenarioIdx != 0 && !IsPlayer();

  for (int field = 0; field < static_cast<int>(researchFields); ++field) {
    for (int tech = 1; tech <= static_cast<int>(technologyCounts[field]); ++tech) {
      TECHFIELD& record = technologyTables[field][tech];
      i32& level = record.level[raceId];
      level = StartingTechTables[field][tech - 1][raceId];
      record.researchProgress[raceId] = 0;
      if (!IsPlayer() && IsGivenToComputers(field, tech)) level = std::max(level, 0);
      if (level < 0) continue;
      SetTechListed(field, tech, true);
      if (advanced) level += static_cast<i32>(startingLevel) - 1;
      level = std::min(level, 10);
    }
  }
  pAsh->UpdateCommunicationGrid();
}

i32 CRace::GetTechLevel(int field, int tech) const {
  const TECHFIELD* record = FindTechnology(field, tech);
  return record ? record->level[raceId] : 0;
}

i32 CRace::GetPropulsionTechLevel(int tech) const {
  return GetTechLevel(0, tech);
}
i32 CRace::GetArmorTechLevel(int tech) const {
  return GetTechLevel(1, tech);
}
i32 CRace::GetElectronicsTechLevel(int tech) const {
  return GetTechLevel(2, tech);
}
i32 CRace::GetConstructionTechLevel(int tech) const {
  return GetTechLevel(4, tech);
}
i32 CRace::GetWeaponsTechLevel(int tech) const {
  return GetTechLevel(5, tech);
}

i32 CRace::GetComponentTechLevel(int componentId) const {
  if (componentId <= 0) return 0;
  const SpecialRecord& component = listAllMisc[componentId];
  return component.field < technologyFields
             ? GetTechLevel(static_cast<int>(component.field), static_cast<int>(component.tech))
             : 1;
}

u32 CRace::IsTechListed(int field, int tech) const {
  const int entry = ListEntry(field, tech);
  return entry < 0 ? 0 : techListed[entry];
}

void CRace::SetTechListed(int field, int tech, bool listed) {
  if (const int entry = ListEntry(field, tech); entry >= 0) techListed[entry] = listed;
}

u32 CRace::GetResearchCost(int tech, int field) const {
  const ReportsManager::Reports overrides = GetModifierRegistry().GetTechResearchCostOverrides(raceId, tech, field);
  const u32 cost =
      overrides.empty() ? quorvex_helpers::GetTechResearchCost(raceId, tech, field) : SumAttribute<u32>(overrides);
  return std::max(cost, 1u);
}

bool CRace::MakeTechAvailable(int tech, int field) {
  TECHFIELD* record = FindTechnology(field, tech);
  const int entry = ListEntry(field, tech);
  if (!record || entry < 0) return false;
  if (record->level[raceId] >= 0) {
    i32& bonus = researchBonus[ResearchEntry(field)];
    bonus = static_cast<i32>(std::min<i64>(i64{bonus} + quorvex_helpers::RandomTechScaledAmount(raceId, 0), INT32_MAX));
    return false;
  }
  record->level[raceId] = 0;
  techNew[entry] = techListed[entry] = 1;
  if (IsPlayer()) {
    AddTurnMessage("Discovery", MakeTechLink(7, tech, field), 15, ReadText(record->name));
    QueueTechReport(15, field, tech);
  }
  OnTechLevelUp(raceId, field, 0, tech);
  return true;
}

bool CRace::SetTechLevelForQuest(int field, int tech, int level, bool force) {
  TECHFIELD* record = FindTechnology(field, tech);
  if (!record || level > 10 || (!force && level <= record->level[raceId])) return false;
  record->level[raceId] = level;
  SetTechListed(field, tech, level >= 0);
  if (field == 2 && tech == 5) pAsh->UpdateCommunicationGrid();
  return true;
}

void CRace::OnTechLevelUp(int race, int field, int level, int tech) {
  CRace* improved = race >= 0 && race < raceSlots ? raceTable[race] : nullptr;
  const TECHFIELD* record = FindTechnology(field, tech);
  if (!improved || !record) return;
  if (field == 2 && tech == 10) RebuildSupplyRangeMaps(race);
  if (improved->IsFocusedTech(field, tech)) {
    if (!improved->IsPlayer()) {
      improved->ClearTechFocus(field);
      if (improved->focusedField == field) improved->focusedField = -1;
    } else if (record->level[race] >= static_cast<i32>(record->maxLevel)) {
      improved->ClearTechFocus(field);
      AddTurnMessage("Discovery", MakeScreenLink(6), 17, ReadText(record->name), techFields[field]);
    }
  }
  FireRaceEvent("OnTechLevelUp", {{"race", quorvex_helpers::RaceIdToScriptValue(race)},
                                  {"level", ToString(level)},
                                  {"techField", ToString(field)},
                                  {"techId", ToString(tech)}});
  std::get<TechLevelSignal>(InitAppSignals()).Emit(race, field, tech, level);
}

void CRace::ListTechnologies(std::vector<Technology>& out) const {
  out.clear();
  for (int field = 0; field < static_cast<int>(researchFields); ++field) {
    for (int tech = 1; tech <= static_cast<int>(technologyCounts[field]); ++tech) {
      const i32 level = GetTechLevel(field, tech);
      if (level >= -1 && level <= 9) out.push_back({field, tech});
    }
  }
}
