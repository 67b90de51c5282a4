#include "fleet/OrderSteps.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/CombatQueries.h"
#include "fleet/Fighters.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/OrderCompletion.h"
#include "fleet/ShipQueries.h"
#include "fleet/TacticalRound.h"
#include "fleet/TaskForceHandle.h"
#include "foundation/Log.h"
#include "game/GameServices.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"
#include "race/TaskForceOrders.h"
#include "screens/dialogs/InGameWindows.h"

namespace {

constexpr u32 lastStep = 5, stepSplits = 11;
constexpr u32 orderNone = 3, orderDock = 7, orderReturnAndSplit = 21;

// The step action of each order, by step; 0 ends the script.
u32 GetStepAction(u32 order, u32 step) {
  struct Script {
    u32 order;
    u8 steps[lastStep + 1];
  };
  static constexpr Script scripts[] = {
      {2, {0, 1}},      {4, {0, 1, 8}},      {5, {0, 1, 7}},   {6, {4, 4, 11}},  {7, {0, 1, 19, 18}},
      {8, {0, 1, 17}},  {9, {0, 1}},         {11, {0, 1, 12}}, {14, {0, 1}},     {15, {0, 1}},
      {16, {0, 1, 9}},  {17, {0, 9}},        {18, {0, 1, 9}},  {21, {4, 4, 11}}, {22, {0, 16, 16, 16, 16, 16}},
      {24, {0, 1, 15}}, {25, {0, 1, 9, 21}}, {26, {0, 1, 8}},  {27, {0, 1}},     {28, {0, 1}},
      {29, {0, 1, 23}}, {30, {0, 1, 24}},    {31, {0, 1, 5}},
  };
  const auto script = std::ranges::find(scripts, order, &Script::order);
  return script != std::end(scripts) && step <= lastStep ? script->steps[step] : 0;
}

// What a ship of that role does in a step; 0: it doesn't take part.
i32 GetShipAction(u32 role, u32 stepAction) {
  const bool fixed = (role >= 6 && role <= 10) || role > 11;
  const bool probe = role == 11;
  switch (stepAction) {
    case 0:
    case 5:
    case 6:
      return 0;
    case 1:
      return fixed ? 0 : 1;
    case 2:
      return role == 1 || role == 3 ? 2 : 0;
    case 7:
      return role == 2 ? 7 : 0;
    case 9:
      return fixed ? 0 : 9;
    case 4:
    case 8:
    case 10:
    case 11:
    case 12:
    case 14:
    case 15:
      return fixed || probe ? 0 : i32(stepAction);
    default:
      return stepAction <= 24 ? i32(stepAction) : 0;
  }
}

std::vector<u32> ShipsOf(const TASKFORCE_DEF& taskForce) {
  return {taskForce.ships, taskForce.ships + std::min(taskForce.shipCount, 10u)};
}

template <class Test>
bool AnyShip(const TASKFORCE_DEF& taskForce, Test test) {
  return std::ranges::any_of(ShipsOf(taskForce), [&](u32 id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    return ship && test(*ship);
  });
}

bool HasLockedShip(const TASKFORCE_DEF& taskForce) {
  return AnyShip(taskForce, [](const OBJ_DEF& ship) { return ship.locked != 0; });
}

void StopShips(const TASKFORCE_DEF& taskForce) {
  for (const u32 id : ShipsOf(taskForce)) ResetShipMovement(id);
}

void GiveStep(const TASKFORCE_DEF& taskForce, u32 stepAction) {
  for (const u32 id : ShipsOf(taskForce)) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    ship->order = GetShipAction(ship->role, stepAction);
    ship->actionState = 0;
    ship->actionTarget = taskForce.targetId;
    ship->actionTargetKind = taskForce.targetKind;
    ship->actionParamA = taskForce.targetSector;
    ship->actionParamB = taskForce.targetSubSector;
    ship->actionParamC = taskForce.targetOrbit;
  }
}

// In a combat of its own: a ship that leaves it goes on leaving, and one on a losing side begins to.
bool LeaveCombat(u32 shipId, OBJ_DEF& ship) {
  ObjDef_Extension& extension = GetObjectExtension(shipId);
  if (const std::optional<int> action = extension.GetPendingAction()) {
    ship.order = *action;
    return true;
  }
  if (!extension.IsOwnerShareLow() || !extension.CanTakeMoveOrders()) return false;
  if (quorvex_helpers::HasFighterBay(shipId)) CRace::RecallFighters(shipId);
  ship.order = 0;
  extension.SetReady();
  return true;
}

bool IsMissileComing(u32 shipId) {
  return std::ranges::any_of(tactical.tacticalShipOrder, [&](u32 id) {
    const OBJ_DEF* other = FindLiveObject(id);
    return other && other->shipType == 8 && other->actionTargetKind == 3 && other->actionTarget == shipId;
  });
}

// Attack, close in, attack again, done; who sees a missile coming fires instead of closing in.
void FightOn(u32 shipId, OBJ_DEF& ship, const TASKFORCE_DEF& taskForce) {
  if (ship.order == 0) ship.actionProgress = 0;
  i32 action = 0;
  if (quorvex_helpers::IsObjectArmed(shipId)) {
    const u32 turn = ship.actionProgress++;
    if (turn == 0 || turn == 2) action = 9;
    if (turn == 1) action = ship.shipType <= 3 && IsMissileComing(shipId) ? 9 : 1;
  }
  ship.order = action;
  ship.actionState = 0;
  ship.actionTarget = taskForce.engagedTargetId;
  ship.actionTargetKind = taskForce.engagedTargetKind;
}

u32 FindRefitPlanet(u32 taskForceId, const TASKFORCE_DEF& taskForce) {
  const std::optional<u32> orbital = TaskForceHandle(taskForceId).GetRefitOrbital();
  const OBJ_DEF* site = orbital ? FindLiveObject(*orbital) : nullptr;
  const TASKFORCE_DEF* siteForce = site ? FindTaskForce(site->taskForceId) : nullptr;
  return siteForce ? siteForce->orbitPlanet : taskForce.orbitPlanet;
}

void SurveyHere(u32 taskForceId, const TASKFORCE_DEF& taskForce) {
  const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
  const bool equipped = AnyShip(taskForce, [](const OBJ_DEF& ship) {
    return std::ranges::find(ship.specialKind, 45u) != std::end(ship.specialKind);
  });
  if (taskForce.owner != pAsh->playerRaceId || !lead || !equipped) return;
  const u32 starId = quorvex_helpers::GetSystemInSubSector(lead->sector, lead->subSector);
  CRace* race = pAsh->races[taskForce.owner];
  if (starId && race && !race->IsSystemExplored(starId)) SetTaskForceOrder(taskForceId, starId, race, 4, 0);
}

enum class Duty { order, done, none };

// Task forces without orders dock, fetch troops and survey by themselves.
Duty FindOwnOrder(u32 taskForceId, TASKFORCE_DEF& taskForce) {
  const TaskForceHandle handle(taskForceId);
  const bool refit = handle.IsRefitting();
  const auto hasOrder = [&] { return taskForce.order != 0 && taskForce.order != orderNone; };
  if (hasOrder() && (!refit || taskForce.order == orderDock)) return Duty::order;
  CRace* race = taskForce.owner < raceSlots ? pAsh->races[taskForce.owner] : nullptr;
  const u32 now = gameState.turn, troopTurn = handle.extension->troopTransferTurn;
  if (taskForce.lastDockTurn == now && troopTurn == now) return Duty::done;

  if (taskForce.lastDockTurn != now) {
    const u32 planetId = refit  ? FindRefitPlanet(taskForceId, taskForce)
                         : race ? CheckIfOrderToDock(*race, taskForceId)
                                : 0;
    if (planetId && !HasLockedShip(taskForce)) {
      StopShips(taskForce);
      SetTaskForceGuardOrder(taskForceId, planetId);
    }
  }
  if (hasOrder()) return Duty::order;
  if (race && troopTurn < now) {
    const u32 planetId = CheckIfOrderToResupplySoldiers(*race, taskForceId);
    if (planetId && !HasLockedShip(taskForce)) {
      StopShips(taskForce);
      SetTaskForceBombardOrder(taskForceId, planetId);
    }
  }
  if (hasOrder()) return Duty::order;
  SurveyHere(taskForceId, taskForce);
  return hasOrder() ? Duty::order : Duty::none;
}

int NextStep(u32 shipId, TASKFORCE_DEF& taskForce) {
  const u32 taskForceId = FindObject(shipId)->taskForceId;
  if (++taskForce.orderStep > lastStep) {
    if (taskForce.owner < raceSlots && taskForce.owner != pAsh->playerRaceId) {
      if (!HasLockedShip(taskForce)) StopShips(taskForce);
      taskForce.order = orderReturnAndSplit;
    }
    taskForce.orderStep = 0;
  }
  const u32 stepAction = GetStepAction(taskForce.order, taskForce.orderStep);
  if (stepAction == stepSplits) {
    SplitTaskforce(taskForceId);
    return 0;
  }
  if (stepAction == 0 && taskForce.owner < raceSlots) CompleteOrder(taskForceId);
  // Scripts that hear of the end may destroy the ship, and its task force may have another id now.
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* current = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!current) return -1;
  GiveStep(*current, stepAction);
  return 1;
}

void FollowLead(OBJ_DEF& ship, const OBJ_DEF& lead) {
  ship.order = 1;
  ship.actionState = 0;
  ship.actionTarget = lead.actionTarget;
  ship.actionTargetKind = lead.actionTargetKind;
  ship.actionParamA = lead.actionParamA;
  ship.actionParamB = lead.actionParamB;
  ship.actionParamC = lead.actionParamC;
}

}  // namespace

void ResetShipMovement(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return;
  ship->targetSector = ship->sector;
  ship->targetSubSector = ship->subSector;
  ship->moveTargetX = ship->positionX;
  ship->moveTargetY = ship->positionY;
  ship->order = 0;
}

int UpdateTaskforceAction(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return -1;
  if (ship->shipType != 8 && ship->shipType != 10 && IsDeveloperSwitchOn("ShipAiCheckBox")) return 0;
  if (!FindTaskForce(ship->taskForceId)) {
    WriteLog("Logs/errorlog.txt", "Error in UpdateTaskforceAction() - tf==0", true);
    return -1;
  }
  if (IsCombatRunning() && LeaveCombat(shipId, *ship)) return 1;
  pAsh->CheckTaskforceEngagement(shipId);

  const u32 taskForceId = ship->taskForceId;
  TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  if (taskForce.engaged) {
    FightOn(shipId, *ship, taskForce);
    return 1;
  }
  const Duty duty = FindOwnOrder(taskForceId, taskForce);
  if (duty == Duty::none) ship->order = 0;
  if (duty != Duty::order) return 0;
  if (taskForce.order == 2 && !GalaxyCell{taskForce.targetSector, taskForce.targetSubSector}.IsValid()) {
    taskForce.order = orderNone;
    return 0;
  }
  const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
  if (ship->order == 0 && lead && lead->order == 1) FollowLead(*ship, *lead);
  if (AnyShip(taskForce, [](const OBJ_DEF& other) { return other.order != 0; })) return 0;
  return NextStep(shipId, taskForce);
}

std::vector<u32> SplitTaskforce(u32 taskForceId) {
  std::vector<u32> result{taskForceId};
  TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || taskForce->owner >= raceSlots) return result;
  taskForce->order = taskForce->targetId = taskForce->orderStep = 0;
  const u32 type = taskForce->tfType;
  if (type == 1 || type == 7) {
    taskForce->tfType = 0;
    if (CRace* race = pAsh->races[taskForce->owner])
      type == 1 ? race->CountColonyShipMissions() : race->CountScoutMissions();
  }
  while (taskForce->shipCount > 1 && gameState.taskForceCount < u32(maxTaskForces)) {
    const u32 shipId = taskForce->ships[taskForce->shipCount - 1];
    RemoveShipFromTaskForce(shipId);
    const u32 newId = CreateTaskforce(shipId, taskForce->orbitPlanet);
    FindObject(shipId)->taskForceId = newId;
    FindTaskForce(newId)->tfType = 0;
    result.push_back(newId);
  }
  return result;
}
