#include "fleet/PlanetActions.h"

#include <algorithm>

#include "app/CAsh.h"
#include "engine/SteamAchievementManager.h"
#include "fleet/OrderSteps.h"
#include "fleet/TaskForceHandle.h"
#include "foundation/GameSettings.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "game/GameServices.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"
#include "race/TechFigures.h"

namespace {

constexpr int galaxyMap = 18, planetScreen = 22;
constexpr u32 colonyPods = 2, troopPods = 3, surveyInstruments = 45;
constexpr u32 usedUp = 4, soldiersPerPod = 5000;

CRace* RaceOf(const OBJ_DEF& ship) {
  return ship.owner < raceSlots ? pAsh->races[ship.owner] : nullptr;
}

ActionResult End(OBJ_DEF& ship, ActionResult result = ActionResult::done) {
  ship.order = 0;
  return result;
}

u32 GetSurveyAmount(const OBJ_DEF& ship) {
  if (std::ranges::find(ship.specialKind, surveyInstruments) == std::end(ship.specialKind)) return 1;
  return u32(std::max(1, quorvex_helpers::GetTechMiscStat(6, 9, ship.owner, 1)));
}

void ReportSurvey(const OBJ_DEF& ship, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const std::string name = quorvex_helpers::GetPlanetName(planetId);
  const auto report = [&](int message, int screen, const std::string& text) {
    AddTurnMessage("Military", MakePlanetLink(screen, planetId), message, text);
  };
  if (const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId)) {
    AddTurnMessage("Military", MakePlanetLink(planetScreen, planetId), 40, ReadText(taskForce->identifier), name,
                   ReadText(taskForce->name));
  }
  if (planet.deposit >= 1 && planet.deposit <= 6) report(49 + int(planet.deposit), galaxyMap, name);
  if (planet.specialCategory >= 1 && planet.specialCategory <= 12) {
    report(55 + int(planet.specialCategory), galaxyMap, name);
  }
  if (const auto* items = FindQuestItemList("planetary", ToString(planetId))) {
    for (const QuestItem& item : *items) report(37, galaxyMap, FormatString("%1%: %2%", name, item.description));
  }
}

void AnnounceColony(u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  AddTurnMessage("Colony", MakePlanetLink(planetScreen, planetId), 13, quorvex_helpers::GetPlanetName(planetId));
  planet.auxValue = planet.colonisedThisTurn = 1;
  SteamAchievementManager::Instance().IncrementStat("stat_overallPlanetsColonized");
}

void FireColonised(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (pAsh->questManager) pAsh->questManager->SetGlobal("$CURRENT_PLANET_ID$", ToString(planetId));
  const STAR_DEF* star = FindStar(planet.starId);
  const std::string owner = quorvex_helpers::RaceIdToScriptValue(planet.owner);
  FireRaceEvent("OnPlanetColonized", {{"race", owner},
                                      {"systemName", star ? ReadText(star->name) : std::string()},
                                      {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                      {"planetId", ToString(planetId)},
                                      {"owner", owner}});
}

std::vector<u32> ShipsBeside(const OBJ_DEF& ship) {
  return TaskForceHandle(ship.taskForceId).GetShipIds();
}

}  // namespace

ActionResult SurveyTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  CRace* race = RaceOf(ship);
  const u32 target = ship.actionTarget, kind = ship.actionTargetKind;
  if (!race || (kind != 1 && kind != 2)) return End(ship);
  if (kind == 1 ? race->IsSystemExplored(target) : race->CanSeePlanetDetails(target)) {
    End(ship);
    UpdateTaskforceAction(shipId);
    return ActionResult::done;
  }
  if (!pAsh->IsWithinSurveyRange(shipId, kind, target)) return End(ship);
  if (kind == 1) {
    race->MarkSystemExplored(target);
    return End(ship, ActionResult::worthSeeing);
  }
  FindPlanet(target)->surveyLevel[ship.owner] += GetSurveyAmount(ship);
  if (race->CanSeePlanetDetails(target)) {
    End(ship);
    if (race->IsPlayer()) ReportSurvey(ship, target);
  }
  return ActionResult::worthSeeing;
}

ActionResult ColoniseTarget(u32 shipId) {
  constexpr u32 phasesOfComputerRaces = 20;
  OBJ_DEF& ship = *FindObject(shipId);
  const CRace* race = RaceOf(ship);
  if (!race) return End(ship);
  const auto isPod = [&](int slot) { return ship.specialKind[slot] == colonyPods; };
  bool hasPod = false;
  for (int slot = 0; slot < 8; ++slot) hasPod |= isPod(slot) && ship.specialStatus[slot] == 0;
  ++ship.actionState;
  if (hasPod && !race->IsPlayer() && ship.actionState < phasesOfComputerRaces) return ActionResult::done;

  const u32 planetId = ship.actionTarget;
  if (!hasPod || ship.actionTargetKind != 2 || !pAsh->ColonizePlanet(planetId, ship.owner)) {
    return End(ship, ActionResult::worthSeeing);
  }
  for (int slot = 0; slot < 8; ++slot) {
    if (isPod(slot)) ship.specialStatus[slot] = usedUp;
  }
  if (race->IsPlayer()) AnnounceColony(planetId);
  if (!pAsh->preferences || !pAsh->preferences->GetBool("Preference_DestroyColonizer")) {
    return End(ship, ActionResult::worthSeeing);
  }
  const GUID guid = ship.guid;
  FireColonised(planetId);
  if (IsEqualGuid(ship.guid, guid) && FindLiveObject(shipId)) pAsh->DestroyShip(shipId, 0, true);
  return ActionResult::done;
}

void TrainTroopsAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = 0;
  const PLANET_DEF* planet = ship.actionTargetKind == 2 ? FindPlanet(ship.actionTarget) : nullptr;
  if (!planet || planet->owner != i32(ship.owner) || !planet->defenceLevel[2]) return;
  u32 capacity = 0;
  for (int slot = 0; slot < 8; ++slot) {
    if (ship.specialKind[slot] == troopPods && ship.specialStatus[slot] == 0) capacity += soldiersPerPod;
  }
  if (ship.soldiers >= capacity) return;
  ship.soldiers = std::min(capacity, ship.soldiers + soldiersPerPod);
  if (ship.soldiers == capacity) GetTaskForceExtension(ship.taskForceId).troopSupplyPlanet = ship.actionTarget;
}

void TakeGarrisonTroops(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = 0;
  if (ship.owner >= raceSlots || !FindPlanet(ship.actionTarget)) return;
  LoadTroopsAtPlanet(ShipsBeside(ship), ship.actionTarget);
  GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn;
}

void UnloadGarrisonTroops(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = 0;
  const PLANET_DEF* planet = FindPlanet(ship.actionTarget);
  if (ship.owner >= raceSlots || !planet) return;
  UnloadTroopsAtPlanet(ShipsBeside(ship), ship.actionTarget);
  if (planet->owner == i32(ship.owner)) GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn + 4;
}
