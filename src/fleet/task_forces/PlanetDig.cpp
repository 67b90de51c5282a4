// Digs for what earlier peoples left on a planet: knowledge, research, money or a technology.

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "data/texts/TextTables.h"
#include "fleet/task_forces/PlanetActions.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

constexpr i32 treasure = 10000;

u32& KnowledgeFlag(CRace& race, Find find) {
  u32* const flags[] = {&race.knowsGalacticCenters,   &race.knowsAgronomicCenters,     &race.knowsRoboticFactories,
                        &race.knowsCyberneticCenters, &race.knowsPlanetaryBeamDefense, &race.knowsStargates,
                        &race.knowsEntertainmentMecca};
  return *flags[ToNumber(find) - ToNumber(Find::GalacticCenters)];
}

bool IsNewToRace(CRace& race, Find find) {
  if (find < Find::PropulsionResearch) return KnowledgeFlag(race, find) == 0;
  if (find < Find::FirstTechnology) return true;
  const Technology technology = GetFindTechnology(find);
  return race.GetTechLevel(technology) < 1;
}

std::string DescribeFind(CRace& race, Find find) {
  if (IsNewToRace(race, find)) return listArtifactDescripts[find];
  if (find < Find::PropulsionResearch) return listArtifactSurveyNames[Site::None];
  return listArtifactDescripts[Find(ToNumber(Find::PropulsionResearch) + ResearchEntry(GetFindTechnology(find).field))];
}

void ReportDig(const OBJ_DEF& ship, CRace& race, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const Find find = planet.specialId;
  const bool found = find != Find::None;
  const Site site = planet.specialCategory;
  const bool booty = found && (site == Site::PiratesBooty || site == Site::RaidersBooty);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool isLead = taskForce && FindObject(taskForce->ships[0]) == &ship;
  if (!race.IsPlayer() || (!found && !isLead)) return;
  AddTurnMessage(MessageCategory::Discovery, MakePlanetLink(Screen::Planet, planetId),
                 MessageAfter(TurnMessageId::DigCompleted, found && site <= Site::RaidersBooty ? ToNumber(site) : 0),
                 quorvex_helpers::GetPlanetName(planetId),
                 found ? DescribeFind(race, find) : listArtifactDescripts[Find::None],
                 quorvex_helpers::FormatNumber(quorvex_helpers::moneyUnit, booty ? treasure : 0));
}

// The player's humans see a film about the first wreck that teaches them something.
void NoteDiscovery(CRace& race, const PLANET_DEF& planet) {
  if (race.IsPlayer() && race.raceId == humanRace && planet.specialCategory == Site::Debris &&
      gameState.discoveryVideoState == FilmState::None && IsNewToRace(race, planet.specialId))
    gameState.discoveryVideoState = FilmState::Due;
}

void AddResearch(CRace& race, u32 entry) {
  race.researchBonus[entry] += quorvex_helpers::RandomTechScaledAmount(race.raceId, 0);
}

void TakeFind(CRace& race, Find find) {
  if (find < Find::PropulsionResearch) {
    KnowledgeFlag(race, find) = 1;
  } else if (find < Find::AllResearch) {
    AddResearch(race, ToNumber(find) - ToNumber(Find::PropulsionResearch));
  } else if (find == Find::AllResearch) {
    for (u32 entry = 0; entry < 6; ++entry) AddResearch(race, entry);
  } else if (find == Find::Treasure) {
    race.researchBonus[6] = treasure;
    race.AdjustTreasury(treasure);
  } else {
    const Technology technology = GetFindTechnology(find);
    race.MakeTechAvailable(technology.tech, technology.field);
  }
}

}  // namespace

ActionResult DigOnTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  CRace* race = FindRace(int(ship.owner));
  const u32 planetId = ship.actionTarget;
  PLANET_DEF* planet = ship.actionTargetKind == TargetKind::Planet ? FindPlanet(planetId) : nullptr;
  if (!race || !planet) {
    ship.order = ShipAction::Idle;
    return ActionResult::done;
  }
  u32& progress = planet->specialSurveyProgress[ship.owner];
  if (!race->IsPlayer() && progress < phasesOfComputerRaces) {
    ++progress;
    return ActionResult::worthSeeing;
  }
  ship.order = ShipAction::Idle;
  ReportDig(ship, *race, planetId);
  const Find find = planet->specialId;
  if (find == Find::None || find > Find::LastTechnology) return ActionResult::worthSeeing;
  NoteDiscovery(*race, *planet);
  TakeFind(*race, find);
  planet->specialId = Find::None;
  if (!quorvex_helpers::IsSpecialPlanetType(planetId)) planet->specialCategory = Site::None;
  return ActionResult::worthSeeing;
}
