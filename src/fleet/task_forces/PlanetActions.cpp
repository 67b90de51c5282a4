#include "fleet/task_forces/PlanetActions.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/GameSettings.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

CRace* RaceOf(const OBJ_DEF& ship) {
  return FindRace(int(ship.owner));
}

ActionResult End(OBJ_DEF& ship, ActionResult result = ActionResult::done) {
  ship.order = ShipAction::Idle;
  return result;
}

u32 GetSurveyAmount(const OBJ_DEF& ship) {
  if (std::ranges::find(ship.specialKind, Special::SurveyInstruments) == std::end(ship.specialKind)) return 1;
  return u32(std::max(1, quorvex_helpers::GetTechMiscStat(Tech::SurveyInstruments, ship.owner, TechStat::First)));
}

void ReportSurvey(const OBJ_DEF& ship, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const std::string name = quorvex_helpers::GetPlanetName(planetId);
  const auto report = [&](TurnMessageId message, Screen screen, const std::string& text) {
    AddTurnMessage(MessageCategory::Military, MakePlanetLink(screen, planetId), message, text);
  };
  if (const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId)) {
    AddTurnMessage(MessageCategory::Military, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::PlanetSurveyed,
                   ReadText(taskForce->identifier), name, ReadText(taskForce->name));
  }
  if (planet.deposit >= Deposit::Natives && planet.deposit <= Deposit::Monuments)
    report(MessageAfter(TurnMessageId::NativesFound, ToNumber(planet.deposit) - 1), Screen::GalaxyMap, name);
  if (planet.specialCategory >= Site::Ruins && planet.specialCategory <= Site::RaidersBooty) {
    report(MessageAfter(TurnMessageId::AncientRuinsFound, ToNumber(planet.specialCategory) - 1), Screen::GalaxyMap,
           name);
  }
  if (const auto* items = FindQuestItemList("planetary", ToString(planetId))) {
    for (const QuestItem& item : *items)
      report(TurnMessageId::PlainText, Screen::GalaxyMap, FormatString("%1%: %2%", name, item.description));
  }
}

void AnnounceColony(u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::Colonized,
                 quorvex_helpers::GetPlanetName(planetId));
  SetNewColonyNoticeDue(planet, true);
  planet.colonisedThisTurn = 1;
  GetDoorSignals().statisticCounted.Emit("stat_overallPlanetsColonized");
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
  const u32 target = ship.actionTarget;
  const TargetKind kind = ship.actionTargetKind;
  if (!race || (kind != TargetKind::Star && kind != TargetKind::Planet)) return End(ship);
  if (kind == TargetKind::Star ? race->IsSystemExplored(target) : race->CanSeePlanetDetails(target)) {
    End(ship);
    UpdateTaskforceAction(shipId);
    return ActionResult::done;
  }
  if (!pAsh->IsWithinSurveyRange(shipId, kind, target)) return End(ship);
  if (kind == TargetKind::Star) {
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
  OBJ_DEF& ship = *FindObject(shipId);
  const CRace* race = RaceOf(ship);
  if (!race) return End(ship);
  const auto isPod = [&](int slot) { return ship.specialKind[slot] == Special::ColonyPods; };
  bool hasPod = false;
  for (int slot = 0; slot < specialSlots; ++slot)
    hasPod |= isPod(slot) && ship.specialStatus[slot] == ComponentState::Working;
  ++ship.actionState;
  if (hasPod && !race->IsPlayer() && ship.actionState < phasesOfComputerRaces) return ActionResult::done;

  const u32 planetId = ship.actionTarget;
  if (!hasPod || ship.actionTargetKind != TargetKind::Planet || !pAsh->ColonizePlanet(planetId, ship.owner)) {
    return End(ship, ActionResult::worthSeeing);
  }
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (isPod(slot)) ship.specialStatus[slot] = ComponentState::Used;
  }
  if (race->IsPlayer()) AnnounceColony(planetId);
  if (!pAsh->preferences || !pAsh->preferences->GetBool("Preference_DestroyColonizer")) {
    return End(ship, ActionResult::worthSeeing);
  }
  JoinGarrison(ship, ship.soldiers, *FindPlanet(planetId));
  const GUID guid = ship.guid;
  FireColonised(planetId);
  if (FindSameObject(shipId, guid)) pAsh->DestroyShip(shipId, 0, true);
  return ActionResult::done;
}

void TrainTroopsAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = ShipAction::Idle;
  const PLANET_DEF* planet = ship.actionTargetKind == TargetKind::Planet ? FindPlanet(ship.actionTarget) : nullptr;
  if (!planet || planet->owner != i32(ship.owner) || !planet->defenceLevel[Defence::Barracks]) return;
  u32 capacity = 0;
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] == Special::TroopPods && ship.specialStatus[slot] == ComponentState::Working)
      capacity += troopsPerPod;
  }
  if (ship.soldiers >= capacity) return;
  ship.soldiers = std::min(capacity, ship.soldiers + troopsPerPod);
  if (ship.soldiers == capacity) GetTaskForceExtension(ship.taskForceId).troopSupplyPlanet = ship.actionTarget;
}

void TakeGarrisonTroops(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = ShipAction::Idle;
  if (ship.owner >= raceSlots || !FindPlanet(ship.actionTarget)) return;
  LoadTroopsAtPlanet(ShipsBeside(ship), ship.actionTarget);
  GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn;
}

void UnloadGarrisonTroops(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = ShipAction::Idle;
  const PLANET_DEF* planet = FindPlanet(ship.actionTarget);
  if (ship.owner >= raceSlots || !planet) return;
  if (!MayUnloadTroops(int(ship.owner), ship.actionTarget)) {
    SetTaskForceOrder(ship.taskForceId, 0, RaceOf(ship), Order::Stop, 0);
    return ReportAwaitingOrders(ship.taskForceId);
  }
  UnloadTroopsAtPlanet(ShipsBeside(ship), ship.actionTarget);
  if (planet->owner == i32(ship.owner)) GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn + 4;
}
