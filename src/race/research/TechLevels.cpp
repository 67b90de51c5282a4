// A race's levels in the technologies, and how they open and rise.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/objects/Visibility.h"
#include "fleet/task_forces/SupplyRange.h"
#include "foundation/GameSettings.h"
#include "foundation/MessageLink.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

// Place of a technology of the research fields in the per-technology lists; -1 outside.
int ListEntry(ResearchField field, int tech) {
  if (!IsResearchField(field) || tech < 1) return -1;
  if (tech > int(technologyCounts[field])) return -1;
  int entry = tech - 1;
  for (const ResearchField earlier : allResearchFields) {
    if (earlier < field) entry += int(technologyCounts[earlier]);
  }
  return entry;
}

// At low difficulties races start with less technology.
u32 GetStartingTechLevel(u32 level) {
  const u32 lowered = gameState.setupLevel == 0 ? 3 : gameState.setupLevel == 1 ? 2 : 0;
  if (pAsh->IsClassicScenario() || lowered == 0) return level;
  return level > lowered ? level - lowered : 1;
}

// Computer players can always research what talking and living elsewhere needs.
bool IsGivenToComputers(Technology technology) {
  return technology == Tech::InterstellarCom || technology == Tech::UniversalTranslator ||
         technology == Tech::GeneticManipulations || technology == Tech::Xenobiology;
}

}  // namespace

void CRace::InitStartingTechs() {
  std::fill(std::begin(techListed), std::end(techListed), 0);
  std::fill(std::begin(techNew), std::end(techNew), 0);
  u32& startingLevel = raceDefinitions[raceId].startingTechLevel;
  startingLevel = GetStartingTechLevel(startingLevel);
  const bool advanced = startingLevel != 0 && !pAsh->IsClassicScenario() && !IsPlayer();

  for (const ResearchField field : allResearchFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      TECHFIELD& record = technologyTables[field][tech];
      i32& level = record.level[raceId];
      level = StartingTechTables[field][tech - 1][raceId];
      record.researchProgress[raceId] = 0;
      if (!IsPlayer() && IsGivenToComputers({field, tech})) level = std::max(level, 0);
      if (level < 0) continue;
      SetTechListed(field, tech, true);
      if (advanced) level += i32(startingLevel) - 1;
      level = std::min(level, 10);
    }
  }
  pAsh->UpdateCommunicationGrid();
}

i32 CRace::GetTechLevel(ResearchField field, int tech) const {
  const TECHFIELD* record = FindTechnology(field, tech);
  return record ? record->level[raceId] : 0;
}

i32 CRace::GetPropulsionTechLevel(int tech) const {
  return GetTechLevel(ResearchField::Propulsion, tech);
}
i32 CRace::GetArmorTechLevel(int tech) const {
  return GetTechLevel(ResearchField::Armor, tech);
}
i32 CRace::GetElectronicsTechLevel(int tech) const {
  return GetTechLevel(ResearchField::Electronics, tech);
}
i32 CRace::GetConstructionTechLevel(int tech) const {
  return GetTechLevel(ResearchField::Construction, tech);
}
i32 CRace::GetWeaponsTechLevel(int tech) const {
  return GetTechLevel(ResearchField::Weapons, tech);
}

i32 CRace::GetComponentTechLevel(Special componentId) const {
  if (componentId == Special::None) return 0;
  const Technology technology = TechnologyOf(componentId);
  return IsTechnologyField(technology.field) ? GetTechLevel(technology) : 1;
}

u32 CRace::IsTechListed(ResearchField field, int tech) const {
  const int entry = ListEntry(field, tech);
  return entry < 0 ? 0 : techListed[entry];
}

void CRace::SetTechListed(ResearchField field, int tech, bool listed) {
  if (const int entry = ListEntry(field, tech); entry >= 0) techListed[entry] = listed;
}

u32 CRace::GetResearchCost(int tech, ResearchField field) const {
  const ReportsManager::Reports overrides = GetModifierRegistry().GetTechResearchCostOverrides(raceId, tech, field);
  const u32 cost =
      overrides.empty() ? quorvex_helpers::GetTechResearchCost(raceId, tech, field) : SumAttribute<u32>(overrides);
  return std::max(cost, 1u);
}

bool CRace::MakeTechAvailable(int tech, ResearchField field) {
  TECHFIELD* record = FindTechnology(field, tech);
  const int entry = ListEntry(field, tech);
  if (!record || entry < 0) return false;
  if (record->level[raceId] >= 0) {
    i32& bonus = researchBonus[ResearchEntry(field)];
    bonus = i32(std::min<i64>(i64{bonus} + quorvex_helpers::RandomTechScaledAmount(raceId, 0), INT32_MAX));
    return false;
  }
  record->level[raceId] = 0;
  techNew[entry] = techListed[entry] = 1;
  if (IsPlayer()) {
    AddTurnMessage(MessageCategory::Discovery, MakeTechLink(Screen::Discovery, tech, field),
                   TurnMessageId::TechDiscovered, ReadText(record->name));
    QueueTechReport(TurnMessageId::TechDiscovered, field, tech);
  }
  OnTechLevelUp(raceId, field, 0, tech);
  return true;
}

bool CRace::SetTechLevelForQuest(ResearchField field, int tech, int level, bool force) {
  TECHFIELD* record = FindTechnology(field, tech);
  if (!record || level > 10 || (!force && level <= record->level[raceId])) return false;
  SettleVisibility();
  record->level[raceId] = level;
  SetTechListed(field, tech, level >= 0);
  if (Technology{field, tech} == Tech::InterstellarCom) pAsh->UpdateCommunicationGrid();
  return true;
}

void CRace::OnTechLevelUp(int race, ResearchField field, int level, int tech) {
  CRace* improved = IsRaceSlot(race) ? raceRegistry[race] : nullptr;
  const TECHFIELD* record = FindTechnology(field, tech);
  if (!improved || !record) return;
  if (Technology{field, tech} == Tech::Logistics) RebuildSupplyRangeMaps(race);
  if (improved->IsFocusedTech(field, tech)) {
    if (!improved->IsPlayer()) {
      improved->ClearTechFocus(field);
      if (improved->focusedField == field) improved->focusedField = ResearchField::None;
    } else if (record->level[race] >= i32(record->maxLevel)) {
      improved->ClearTechFocus(field);
      AddTurnMessage(MessageCategory::Discovery, MakeScreenLink(Screen::Research), TurnMessageId::FocusTechComplete,
                     ReadText(record->name), techFields[field]);
    }
  }
  FireRaceEvent("OnTechLevelUp", {{"race", quorvex_helpers::RaceIdToScriptValue(race)},
                                  {"level", ToString(level)},
                                  {"techField", ToString(ToNumber(field))},
                                  {"techId", ToString(tech)}});
  InitAppSignals().techLevel.Emit(race, field, tech, level);
}

void CRace::QueueTechReport(TurnMessageId kind, ResearchField field, int tech) const {
  int frequency = 0;
  if (pAsh->preferences) pAsh->preferences->GetInt("Preference_TechReportFrequency", frequency);
  if (frequency == 0 || (kind == TurnMessageId::TechImproved && frequency != 2)) return;
  TechReport report = {};
  report.kind = kind;
  report.raceId = playerRaceId;
  report.techField = field;
  report.techIndex = tech;
  pAsh->techReports.push_back(report);
}

void CRace::ListTechnologies(std::vector<Technology>& out) const {
  out.clear();
  for (const ResearchField field : allResearchFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      const i32 level = GetTechLevel(field, tech);
      if (level >= techNeedsBreakthrough && level <= 9) out.push_back({field, tech});
    }
  }
}

void SetHumanTechLevels(int level) {
  const int player = GetPlayerId();
  if (!FindRace(player)) return;
  if (level >= 0 && level <= 10) {
    VisitTechnologies([&](ResearchField field, int tech) {
      i32& current = technologyTables[field][tech].level[player];
      if (current > techNotAvailable || WeaponOf({field, tech}) == WeaponTech::EremaiDevice) current = level;
    });
  }
  CRace& race = GetPlayer();
  race.knowsGalacticCenters = race.knowsAgronomicCenters = race.knowsRoboticFactories = 1;
  race.knowsCyberneticCenters = race.knowsEntertainmentMecca = 1;
  race.knowsPlanetaryBeamDefense = race.knowsStargates = 1;
  pAsh->UpdateCommunicationGrid();
  RebuildSupplyRangeMaps(pAsh->playerRaceId);
}
