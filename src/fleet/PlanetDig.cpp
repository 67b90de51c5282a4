// Digs for what earlier peoples left on a planet: knowledge, research, money or a technology.
#include <algorithm>

#include "app/CAsh.h"
#include "data/TextTables.h"
#include "data/Worlds.h"
#include "fleet/PlanetActions.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

namespace {

constexpr int planetScreen = 22;
constexpr u32 firstResearchFind = 8, researchInAllFields = 14, treasureFind = 15, firstTechnologyFind = 16;
constexpr i32 treasure = 10000;

u32& KnowledgeFlag(CRace& race, u32 find) {
  u32* const flags[] = {&race.knowsGalacticCenters,   &race.knowsAgronomicCenters,     &race.knowsRoboticFactories,
                        &race.knowsCyberneticCenters, &race.knowsPlanetaryBeamDefense, &race.knowsStargates,
                        &race.knowsEntertainmentMecca};
  return *flags[find - 1];
}

bool IsNewToRace(CRace& race, u32 find) {
  if (find < firstResearchFind) return KnowledgeFlag(race, find) == 0;
  if (find < firstTechnologyFind) return true;
  const FindTechnology technology = GetFindTechnology(find);
  return race.GetTechLevel(int(technology.field), int(technology.tech)) < 1;
}

std::string DescribeFind(CRace& race, u32 find) {
  if (IsNewToRace(race, find)) return listArtifactDescripts[find];
  if (find < firstResearchFind) return "Nothing of interest";
  return listArtifactDescripts[firstResearchFind + ResearchEntry(int(GetFindTechnology(find).field))];
}

void ReportDig(const OBJ_DEF& ship, CRace& race, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 find = planet.specialId, site = planet.specialCategory;
  const bool booty = find && (site == 9 || site == 12);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool isLead = taskForce && FindObject(taskForce->ships[0]) == &ship;
  if (!race.IsPlayer() || (!find && !isLead)) return;
  AddTurnMessage("Discovery", MakePlanetLink(planetScreen, planetId), find && site <= 12 ? 78 + int(site) : 78,
                 quorvex_helpers::GetPlanetName(planetId), find ? DescribeFind(race, find) : listArtifactDescripts[0],
                 quorvex_helpers::FormatNumber(1, booty ? treasure : 0));
}

void AddResearch(CRace& race, u32 entry) {
  race.researchBonus[entry] += quorvex_helpers::RandomTechScaledAmount(race.raceId, 0);
}

void TakeFind(CRace& race, u32 find) {
  if (find < firstResearchFind) {
    KnowledgeFlag(race, find) = 1;
  } else if (find < researchInAllFields) {
    AddResearch(race, find - firstResearchFind);
  } else if (find == researchInAllFields) {
    for (u32 entry = 0; entry < 6; ++entry) AddResearch(race, entry);
  } else if (find == treasureFind) {
    race.researchBonus[6] = treasure;
    race.AdjustTreasury(treasure);
  } else {
    const FindTechnology technology = GetFindTechnology(find);
    race.MakeTechAvailable(int(technology.tech), int(technology.field));
  }
}

}  // namespace

ActionResult DigOnTarget(u32 shipId) {
  constexpr u32 phasesOfComputerRaces = 20, lastFind = 46;
  OBJ_DEF& ship = *FindObject(shipId);
  CRace* race = ship.owner < raceSlots ? pAsh->races[ship.owner] : nullptr;
  const u32 planetId = ship.actionTarget;
  PLANET_DEF* planet = ship.actionTargetKind == 2 ? FindPlanet(planetId) : nullptr;
  if (!race || !planet) {
    ship.order = 0;
    return ActionResult::done;
  }
  u32& progress = planet->specialSurveyProgress[ship.owner];
  if (!race->IsPlayer() && progress < phasesOfComputerRaces) {
    ++progress;
    return ActionResult::worthSeeing;
  }
  ship.order = 0;
  ReportDig(ship, *race, planetId);
  const u32 find = planet->specialId;
  if (find == 0 || find > lastFind) return ActionResult::worthSeeing;
  TakeFind(*race, find);
  planet->specialId = 0;
  if (!quorvex_helpers::IsSpecialPlanetType(planetId)) planet->specialCategory = 0;
  return ActionResult::worthSeeing;
}
