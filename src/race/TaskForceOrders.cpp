#include "race/TaskForceOrders.h"

#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"

namespace {

enum TargetKind : u32 { systemTarget = 1, planetTarget, objectTarget, placeTarget = 50, systemPlaceTarget = 52 };

// What a task force's ships are asked in turn; ids of destroyed ones are skipped.
template <class Visitor>
void VisitShips(const TASKFORCE_DEF& taskForce, Visitor visit) {
  for (u32 i = 0; i < std::min(taskForce.shipCount, 10u); ++i) {
    if (OBJ_DEF* ship = FindLiveObject(taskForce.ships[i])) visit(*ship);
  }
}

void AimAtOwnPlace(OBJ_DEF& ship) {
  ship.targetSector = ship.sector;
  ship.targetSubSector = ship.subSector;
  ship.moveTargetX = ship.positionX;
  ship.moveTargetY = ship.positionY;
}

void StopShip(OBJ_DEF& ship) {
  AimAtOwnPlace(ship);
  ship.order = 0;
}

void BeginOrder(TASKFORCE_DEF& taskForce, int order) {
  taskForce.order = static_cast<u32>(order);
  taskForce.orderStep = 0;
}

// Without a planet the old target stays.
void OrderToPlanet(u32 tfId, u32 planetId, int order) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  BeginOrder(*taskForce, order);
  if (planetId == 0) return;
  taskForce->targetId = planetId;
  taskForce->targetKind = planetTarget;
}

void SendShipsToCell(const TASKFORCE_DEF& taskForce) {
  VisitShips(taskForce, [&](OBJ_DEF& ship) {
    ship.targetSector = taskForce.targetSector;
    ship.targetSubSector = taskForce.targetSubSector;
  });
}

void ClaimSystem(int race, u32 systemId, u32 turn) {
  CRace* owner = race >= 0 && race < raceSlots ? pAsh->races[race] : nullptr;
  if (owner && systemId >= 1 && systemId <= std::size(owner->systems)) {
    owner->systems[systemId - 1].explorationOrderTurn = turn;
  }
}

// The computer players' resting orders: at a planet, or wherever it is.
void RestTaskForce(u32 tfId, u32 planetId, int order) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  if (planetId) taskForce->orbitPlanet = planetId;
  taskForce->order = static_cast<u32>(order);
  if (!taskForce->engaged) taskForce->orderStep = 0;
}

void SetPlainOrder(u32 tfId, u32 target, int order, u32 targetKind) {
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

bool StopTaskForceShips(u32 tfId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return false;
  for (u32 i = 0; i < std::min(taskForce->shipCount, 10u); ++i) {
    OBJ_DEF* ship = FindLiveObject(taskForce->ships[i]);
    if (ship && ship->locked) return false;
    if (ship) StopShip(*ship);
  }
  return true;
}

bool SetTaskForceOrder(u32 tfId, u32 target, CRace* race, int order, u32 extra) {
  if (!StopTaskForceShips(tfId)) return false;
  switch (order) {
    case 2:
      SetTaskForceMoveOrder(tfId, target, extra);
      break;
    case 3:
    case 12:
      StopTaskForce(tfId);
      break;
    case 4:
      if (race) SetTaskForceExploreOrder(tfId, target, *race);
      break;
    case 5:
      SetTaskForceColoniseOrder(tfId, target);
      break;
    case 6:
    case 21:
      RestTaskForce(tfId, target, order);
      break;
    case 7:
      SetTaskForceGuardOrder(tfId, target);
      break;
    case 8:
      SetTaskForceBombardOrder(tfId, target);
      break;
    case 10:
      ReleaseTaskForceMission(tfId);
      break;
    case 11:
      SetTaskForcePatrolOrder(tfId, target, extra);
      break;
    case 13:
      FindTaskForce(tfId)->order = 13;
      break;
    case 15:
      if (race) SetTaskForceInvadeOrder(tfId, target, *race, extra);
      break;
    case 16:
    case 17:
    case 18:
    case 25:
    case 31:
      SetPlainOrder(tfId, target, order, extra);
      break;
    case 22:
      HoldTaskForcePosition(tfId);
      break;
    case 24:
      SetTaskForceDigOrder(tfId, target);
      break;
    case 26:
      SetTaskForceSurveyOrder(tfId, target, race ? race->raceId : -1);
      break;
    case 27:
      SetTaskForceFollowOrder(tfId);
      break;
    case 28:
      SetTaskForceScriptedOrder(tfId, target);
      break;
    case 29:
    case 30:
      SetTaskForcePlanetOrder(tfId, target, order);
      break;
    default:
      break;
  }
  return true;
}

void SetTaskForceMoveOrder(u32 tfId, u32 sector, u32 subSector) {
  SetPlainOrder(tfId, 0, 2, placeTarget);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(tfId)) {
    taskForce->targetSector = sector;
    taskForce->targetSubSector = subSector;
  }
}

void StopTaskForce(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  BeginOrder(*taskForce, 0);
  VisitShips(*taskForce, [](OBJ_DEF& ship) { ship.order = 0; });
}

void SetTaskForceExploreOrder(u32 tfId, u32 systemId, CRace& race) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const STAR_DEF* star = FindStar(systemId);
  if (!taskForce || !star) return;
  const u32 planetId = race.FindUnsurveyedPlanet(systemId);
  SetPlainOrder(tfId, planetId ? planetId : systemId, 4, planetId ? planetTarget : systemTarget);
  ClaimSystem(race.raceId, systemId, gameState.turn);
  taskForce->targetSector = star->sector;
  taskForce->targetSubSector = star->subSector;
  SendShipsToCell(*taskForce);
}

void SetTaskForceColoniseOrder(u32 tfId, u32 planetId) {
  if (planetId) OrderToPlanet(tfId, planetId, 5);
}

void SetTaskForceGuardOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, 7);
}
void SetTaskForceBombardOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, 8);
}
void SetTaskForcePlanetOrder(u32 tfId, u32 planetId, int order) {
  OrderToPlanet(tfId, planetId, order);
}

void ReleaseTaskForceMission(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  taskForce->tfType = taskForce->order = 0;
  VisitShips(*taskForce, AimAtOwnPlace);
}

void SetTaskForcePatrolOrder(u32 tfId, u32 sector, u32 subSector) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return;
  SetPlainOrder(tfId, 0, 11, systemPlaceTarget);
  taskForce->targetSector = sector;
  taskForce->targetSubSector = subSector;
  taskForce->targetOrbit = static_cast<u32>(GameRand() % 9 + 1);
  SendShipsToCell(*taskForce);
}

void SetTaskForceInvadeOrder(u32 tfId, u32 target, CRace& race, u32 targetKind) {
  if (targetKind == objectTarget && target) {
    const OBJ_DEF* object = FindLiveObject(target);
    target = object ? object->planetId : 0;
  }
  const PLANET_DEF* planet = FindPlanet(target);
  if (planet) OrderToPlanet(tfId, target, 15);
  const OBJ_DEF* object = planet ? FindLiveObject(planet->planetObjectId) : nullptr;
  if (!object) return;
  // Those that were to attack the planet only go there now.
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& other = taskForceTable[id - 1];
    const bool attacks = other.targetKind == objectTarget && other.targetId == planet->planetObjectId;
    if (static_cast<int>(other.owner) == race.raceId && attacks) {
      SetTaskForceMoveOrder(id, object->sector, object->subSector);
    }
  }
}

void HoldTaskForcePosition(u32 tfId) {
  StopTaskForce(tfId);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(tfId)) taskForce->order = 22;
}

void SetTaskForceDigOrder(u32 tfId, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (planet && planet->climate != 0) OrderToPlanet(tfId, planetId, 24);
}

void SetTaskForceSurveyOrder(u32 tfId, u32 planetId, int race) {
  OrderToPlanet(tfId, planetId, 26);
  if (const PLANET_DEF* planet = FindPlanet(planetId)) ClaimSystem(race, planet->starId, gameState.turn);
}

void SetTaskForceFollowOrder(u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead) return;
  SetPlainOrder(tfId, lead->parentId, 27, objectTarget);
  taskForce->targetSector = taskForce->targetSubSector = 0;
}

void SetTaskForceScriptedOrder(u32 tfId, u32 planetId) {
  OrderToPlanet(tfId, planetId, 28);
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce) return;
  if (pAsh->questManager) pAsh->questManager->SetGlobal("$CURRENT_PLANET_ID$", ToString(planetId));
  FireRaceEvent("OnTFOrderGiven", {{"name", ReadText(taskForce->name)},
                                   {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                   {"TFId", ToString(tfId)},
                                   {"race", quorvex_helpers::RaceIdToScriptValue(static_cast<int>(taskForce->owner))},
                                   {"systemName", quorvex_helpers::GetSystemName(planet ? planet->starId : 0)}});
}

void AddShipToTaskForce(u32 shipId, u32 tfId) {
  TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!taskForce || !ship || taskForce->shipCount >= 10) return;
  const OBJ_DEF* single = taskForce->shipCount == 1 ? FindObject(taskForce->ships[0]) : nullptr;
  if (single && ReadText(taskForce->name) == ReadText(single->name)) CopyText(taskForce->name, "Fleet");
  taskForce->ships[taskForce->shipCount++] = shipId;
  ship->taskForceId = tfId;
  VisitShips(*taskForce, [](OBJ_DEF& member) {
    if (!member.locked) StopShip(member);
  });
  if (taskForce->engaged) {
    WriteLog("Logs/errorlog.txt",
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
  u32* end = taskForce->ships + std::min(taskForce->shipCount, 10u);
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
  CRace* owner = race >= 0 && race < raceSlots ? pAsh->races[race] : nullptr;
  if (!taskForce || !owner) return;
  if (taskForce->order == 4 && taskForce->targetId) {
    const PLANET_DEF* planet = taskForce->targetKind == planetTarget ? FindPlanet(taskForce->targetId) : nullptr;
    ClaimSystem(race, planet ? planet->starId : taskForce->targetId, 0);
  }
  if (owner->tactician) owner->tactician->RemoveTaskForce(tfId);
}
