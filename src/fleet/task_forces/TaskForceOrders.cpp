#include "fleet/task_forces/TaskForceOrders.h"

#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

namespace {

void AimAtOwnPlace(OBJ_DEF& ship) {
  ship.targetSector = ship.sector;
  ship.targetSubSector = ship.subSector;
  ship.moveTargetX = ship.positionX;
  ship.moveTargetY = ship.positionY;
}

void StopShip(OBJ_DEF& ship) {
  AimAtOwnPlace(ship);
  ship.order = ShipAction::Idle;
}

void BeginOrder(TASKFORCE_DEF& taskForce, Order order) {
  taskForce.order = order;
  taskForce.orderStep = 0;
}

// Without a planet the old target stays.
void OrderToPlanet(u32 tfId, u32 planetId, Order order) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  BeginOrder(*taskForce, order);
  if (planetId == 0) return;
  taskForce->targetId = planetId;
  taskForce->targetKind = TargetKind::Planet;
}

void SendShipsToCell(const TASKFORCE_DEF& taskForce) {
  for (OBJ_DEF& ship : LiveShipsOf(taskForce)) {
    ship.targetSector = taskForce.targetSector;
    ship.targetSubSector = taskForce.targetSubSector;
  }
}

void ClaimSystem(int race, u32 systemId, u32 turn) {
  CRace* owner = FindRace(race);
  if (owner && systemId >= 1 && systemId <= std::size(owner->systems)) {
    owner->systems[systemId - 1].explorationOrderTurn = turn;
  }
}

void SetPlainOrder(u32 tfId, u32 target, Order order, TargetKind targetKind) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  BeginOrder(*taskForce, order);
  taskForce->targetId = target;
  taskForce->targetKind = targetKind;
}

void RefreshReach(u32 tfId) {
  FindTaskForce(tfId)->speed = quorvex_helpers::GetTaskForceMinSpeed(tfId);
  TaskForceHandle(tfId).RebuildSupplyRangeMap();
}

}  // namespace

void StopShipsOutsideHyperspace(const TASKFORCE_DEF& taskForce) {
  for (OBJ_DEF& ship : LiveShipsOf(taskForce)) {
    if (!IsInHyperspace(ship)) StopShip(ship);
  }
}

bool StopTaskForceShips(u32 tfId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce || HasLockedShip(*taskForce)) return false;
  std::ranges::for_each(LiveShipsOf(*taskForce), StopShip);
  return true;
}

bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, Order order, u32 extra) {
  if (!StopTaskForceShips(tfId)) return false;
  if (order != Order::Stop) TakeBackAwaitingOrders(tfId);
  switch (order) {
    case Order::MoveToSector:
      SetTaskForceMoveOrder(tfId, target, extra);
      break;
    case Order::Stop:
    case Order::PatrolDone:
      StopTaskForce(tfId);
      break;
    case Order::SurveyStar:
      if (race) SetTaskForceExploreOrder(tfId, target, *race);
      break;
    case Order::Colonize:
      SetTaskForceColoniseOrder(tfId, target);
      break;
    case Order::Rally:
    case Order::ReturnHome:
      RestTaskForce(tfId, target, order);
      break;
    case Order::Dock:
      SetTaskForceDockOrder(tfId, target);
      break;
    case Order::Refit:
      SetTaskForceRefitOrder(tfId, target);
      break;
    case Order::Pool:
      ReleaseTaskForceMission(tfId);
      break;
    case Order::Patrol:
      SetTaskForcePatrolOrder(tfId, target, extra);
      break;
    case Order::Intercept:
      FindTaskForce(tfId)->order = Order::Intercept;
      break;
    case Order::InvadePlanet:
      if (race) SetTaskForceInvadeOrder(tfId, target, *race, TargetKind(extra));
      break;
    case Order::AttackColony:
    case Order::AttackTarget:
    case Order::DestroyColony:
    case Order::SeekTarget:
    case Order::DefendTarget:
      SetPlainOrder(tfId, target, order, TargetKind(extra));
      break;
    case Order::WaitForTarget:
      HoldTaskForcePosition(tfId);
      break;
    case Order::Dig:
      SetTaskForceDigOrder(tfId, target);
      break;
    case Order::SurveyPlanet:
      SetTaskForceSurveyOrder(tfId, target, race ? race->raceId : -1);
      break;
    case Order::RecallFighters:
      SetTaskForceRecallOrder(tfId);
      break;
    case Order::Orbit:
      SetTaskForceOrbitOrder(tfId, target);
      break;
    case Order::LoadTroops:
    case Order::UnloadTroops:
      SetTaskForcePlanetOrder(tfId, target, order);
      break;
    // Nobody gives these: the ships only stop.
    case Order::None:
    case Order::AttackTaskForce:
    case Order::ReturnLast:
    case Order::ExploreAnomaly:
    case Order::InvadeColony:
    case Order::DestroyFleet:
    case Order::ResumeMission:
    case Order::DefendAlly:
      break;
  }
  return true;
}

bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, Order order, TargetKind targetKind) {
  return SetTaskForceOrder(tfId, target, race, order, ToNumber(targetKind));
}

void SetTaskForceMoveOrder(u32 tfId, u32 sector, u32 subSector) {
  StopTaskForceShips(tfId);  // who attacks would never set out, and who is in hyperspace comes out first
  SetPlainOrder(tfId, 0, Order::MoveToSector, TargetKind::Place);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(tfId)) {
    taskForce->targetSector = sector;
    taskForce->targetSubSector = subSector;
  }
}

void RestTaskForce(u32 tfId, u32 planetId, Order order) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  if (planetId) taskForce->orbitPlanet = planetId;
  taskForce->order = order;
  if (!taskForce->engaged) taskForce->orderStep = 0;
}

void StopTaskForce(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  BeginOrder(*taskForce, Order::None);
  // Who still aims at a colony is sent there when others invade it. Who waits to land on a planet keeps it.
  if (taskForce->targetKind == TargetKind::Object) {
    taskForce->targetKind = TargetKind::None;
    taskForce->targetId = 0;
  }
  for (OBJ_DEF& ship : LiveShipsOf(*taskForce)) ship.order = ShipAction::Idle;
}

void SetTaskForceExploreOrder(u32 tfId, u32 systemId, CRace& race) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const STAR_DEF* star = FindStar(systemId);
  if (!taskForce || !star) return;
  const u32 planetId = race.FindUnsurveyedPlanet(systemId);
  SetPlainOrder(tfId, planetId ? planetId : systemId, Order::SurveyStar,
                planetId ? TargetKind::Planet : TargetKind::Star);
  ClaimSystem(race.raceId, systemId, gameState.turn);
  taskForce->targetSector = star->sector;
  taskForce->targetSubSector = star->subSector;
  SendShipsToCell(*taskForce);
}

void SetTaskForceColoniseOrder(u32 tfId, u32 planetId) {
  if (planetId) OrderToPlanet(tfId, planetId, Order::Colonize);
}

void SetTaskForceDockOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, Order::Dock);
}
void SetTaskForceRefitOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, Order::Refit);
}
void SetTaskForcePlanetOrder(u32 tfId, u32 planetId, Order order) {
  OrderToPlanet(tfId, planetId, order);
}

void ReleaseTaskForceMission(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  taskForce->tfType = TaskForceType::Ships;
  taskForce->order = Order::None;
  std::ranges::for_each(LiveShipsOf(*taskForce), AimAtOwnPlace);
}

void SetTaskForcePatrolOrder(u32 tfId, u32 sector, u32 subSector) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  SetPlainOrder(tfId, 0, Order::Patrol, TargetKind::Orbit);
  taskForce->targetSector = sector;
  taskForce->targetSubSector = subSector;
  taskForce->targetOrbit = u32(GameRand() % 9 + 1);
  SendShipsToCell(*taskForce);
}

void SetTaskForceInvadeOrder(u32 tfId, u32 target, CRace& race, TargetKind targetKind) {
  if (targetKind == TargetKind::Object && target) {
    const OBJ_DEF* object = FindLiveObject(target);
    target = object ? object->planetId : 0;
  }
  const PLANET_DEF* planet = FindPlanet(target);
  if (planet) OrderToPlanet(tfId, target, Order::InvadePlanet);
  const OBJ_DEF* object = planet ? FindLiveObject(planet->planetObjectId) : nullptr;
  if (!object) return;
  // Those that were to attack the planet only go there now.
  for (const u32 id : TaskForcesOf(race.raceId)) {
    const TASKFORCE_DEF& other = *FindTaskForce(id);
    const bool attacks = other.targetKind == TargetKind::Object && other.targetId == planet->planetObjectId;
    if (attacks) SetTaskForceMoveOrder(id, object->sector, object->subSector);
  }
}

void HoldTaskForcePosition(u32 tfId) {
  StopTaskForce(tfId);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(tfId)) taskForce->order = Order::WaitForTarget;
}

void SetTaskForceDigOrder(u32 tfId, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (planet && planet->climate != Climate::GasGiant) OrderToPlanet(tfId, planetId, Order::Dig);
}

void SetTaskForceSurveyOrder(u32 tfId, u32 planetId, int race) {
  OrderToPlanet(tfId, planetId, Order::SurveyPlanet);
  if (const PLANET_DEF* planet = FindPlanet(planetId)) ClaimSystem(race, planet->starId, gameState.turn);
}

void SetTaskForceRecallOrder(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead) return;
  SetPlainOrder(tfId, lead->parentId, Order::RecallFighters, TargetKind::Object);
  taskForce->targetSector = taskForce->targetSubSector = 0;
}

void SetTaskForceOrbitOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, Order::Orbit);
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce) return;
  if (pAsh->questManager) pAsh->questManager->SetGlobal("$CURRENT_PLANET_ID$", ToString(planetId));
  FireRaceEvent("OnTFOrderGiven", {{"name", ReadText(taskForce->name)},
                                   {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                   {"TFId", ToString(tfId)},
                                   {"race", quorvex_helpers::RaceIdToScriptValue(int(taskForce->owner))},
                                   {"systemName", quorvex_helpers::GetSystemName(planet ? planet->starId : 0)}});
}

void AddShipToTaskForce(u32 shipId, u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!taskForce || !ship || taskForce->shipCount >= maxShipsPerTaskForce) return;
  const OBJ_DEF* single = taskForce->shipCount == 1 ? FindObject(taskForce->ships[0]) : nullptr;
  if (single && ReadText(taskForce->name) == ReadText(single->name)) CopyText(taskForce->name, "Fleet");
  taskForce->ships[taskForce->shipCount++] = shipId;
  ship->taskForceId = tfId;
  StopShipsOutsideHyperspace(*taskForce);
  if (taskForce->engaged) {
    WriteLog(logs::errors,
             FormatString("Unable to reset action to beginning due to interrupted, taskforceId:%1%", ToString(tfId)),
             true);
  } else {
    taskForce->orderStep = 0;
  }
  RefreshReach(tfId);
}

void RemoveShipFromTaskForce(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  const u32 tfId = ship ? ship->taskForceId : 0;
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  u32* end = taskForce->ships + ShipsOf(*taskForce).size();
  u32* entry = std::find(taskForce->ships, end, shipId);
  if (entry == end) return;
  if (--taskForce->shipCount == 0) return;  // its last ship stays in the list of the empty task force
  *entry = end[-1];
  end[-1] = 0;
  RefreshReach(tfId);
  const OBJ_DEF* left = taskForce->shipCount == 1 ? FindObject(taskForce->ships[0]) : nullptr;
  if (left && ReadText(taskForce->name) == "Fleet") CopyText(taskForce->name, ReadText(left->name));
}

void NotifyTaskForceDeleted(u32 tfId, int race) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  CRace* owner = FindRace(race);
  if (!taskForce || !owner) return;
  if (taskForce->order == Order::SurveyStar && taskForce->targetId) {
    const PLANET_DEF* planet = taskForce->targetKind == TargetKind::Planet ? FindPlanet(taskForce->targetId) : nullptr;
    ClaimSystem(race, planet ? planet->starId : taskForce->targetId, 0);
  }
  if (owner->tactician) owner->tactician->RemoveTaskForce(tfId);
}
