#include "fleet/task_forces/OrderSteps.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/Docking.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Log.h"
#include "galaxy/Arms.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Places.h"
#include "race/CRace.h"

namespace {

constexpr u32 lastStep = 5;

// What a ship of that role does in a step; Idle: it doesn't take part.
ShipAction GetShipAction(ShipRole role, ShipAction stepAction) {
  using enum ShipAction;
  const bool missile = role == ShipRole::Missile;
  const bool fixed = role >= ShipRole::Station && !missile;
  switch (stepAction) {
    case Defend:
    case Mine:
      return Idle;
    case Move:
    case Attack:
      return fixed ? Idle : stepAction;
    case Bomb:
      return role == ShipRole::Bomber || role == ShipRole::Invader ? Bomb : Idle;
    case Colonize:
      return role == ShipRole::Colonizer ? Colonize : Idle;
    case ReturnHome:
    case Survey:
    case LeaveHyperspace:
    case Disband:
    case Patrol:
    case Flee:
    case Dig:
      return fixed || missile ? Idle : stepAction;
    default:
      return stepAction;
  }
}

void GiveStep(const TASKFORCE_DEF& taskForce, ShipAction stepAction) {
  for (OBJ_DEF& ship : LiveShipsOf(taskForce)) {
    // Colony Pods make a Starbase a colonizer, but it can't fly to its own dock.
    const ShipRole role = ship.shipType == ShipType::Station ? ShipRole::Station : ship.role;
    ship.order = GetShipAction(role, stepAction);
    ship.actionState = 0;
    ship.actionTarget = taskForce.targetId;
    ship.actionTargetKind = taskForce.targetKind;
    ship.actionParamA = taskForce.targetSector;
    ship.actionParamB = taskForce.targetSubSector;
    ship.actionParamC = taskForce.targetOrbit;
  }
}

// In a combat of its own: a ship that leaves it goes on leaving, and one on a losing side begins to.
bool LeaveCombat(u32 shipId, OBJ_DEF& ship) {
  ObjDef_Extension& extension = GetObjectExtension(shipId);
  if (const std::optional<ShipAction> action = extension.GetPendingAction()) {
    ship.order = *action;
    return true;
  }
  if (!extension.IsOwnerShareLow() || !extension.CanTakeMoveOrders()) return false;
  if (quorvex_helpers::HasFighterBay(shipId)) CRace::RecallFighters(shipId);
  ship.order = ShipAction::Idle;
  extension.SetReady();
  return true;
}

bool IsMissileComing(u32 shipId) {
  return std::ranges::any_of(tactical.tacticalShipOrder, [&](u32 id) {
    const OBJ_DEF* other = FindLiveObject(id);
    return other && other->shipType == ShipType::Missile && other->actionTargetKind == TargetKind::Object &&
           other->actionTarget == shipId;
  });
}

// Attack, close in, attack again, done; who sees a missile coming fires instead of closing in.
void FightOn(u32 shipId, OBJ_DEF& ship, const TASKFORCE_DEF& taskForce) {
  if (ship.order == ShipAction::Idle) ship.actionProgress = 0;
  ShipAction action = ShipAction::Idle;
  if (quorvex_helpers::IsObjectArmed(shipId)) {
    const u32 turn = ship.actionProgress++;
    if (turn == 0 || turn == 2) action = ShipAction::Attack;
    if (turn == 1)
      action = IsShipClass(ship.shipType) && IsMissileComing(shipId) ? ShipAction::Attack : ShipAction::Move;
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

enum class Duty { order, done, none };

// Task forces without orders dock, fetch troops and survey by themselves.
Duty FindOwnOrder(u32 taskForceId, TASKFORCE_DEF& taskForce) {
  const TaskForceHandle handle(taskForceId);
  if (HasOrder(taskForce) && (taskForce.order == Order::Dock || !handle.IsRefitting())) return Duty::order;
  CRace* race = FindRace(int(taskForce.owner));
  const u32 now = gameState.turn, troopTurn = handle.extension->troopTransferTurn;
  if (taskForce.lastDockTurn == now && troopTurn == now) return Duty::done;
  if (IsAwaitingLanding(taskForce)) return Duty::done;

  if (taskForce.lastDockTurn != now) {
    const u32 planetId = handle.IsRefitting() ? FindRefitPlanet(taskForceId, taskForce)
                         : race               ? CheckIfOrderToDock(*race, taskForceId)
                                              : 0;
    if (planetId && StopTaskForceShips(taskForceId)) SetTaskForceDockOrder(taskForceId, planetId);
  }
  if (HasOrder(taskForce)) return Duty::order;
  if (race && troopTurn < now) {
    const u32 planetId = CheckIfOrderToResupplySoldiers(*race, taskForceId);
    if (planetId && StopTaskForceShips(taskForceId)) SetTaskForceRefitOrder(taskForceId, planetId);
  }
  if (HasOrder(taskForce)) return Duty::order;
  if (const u32 starId = FindSystemToSurvey(taskForce))
    SetTaskForceOrder(taskForceId, starId, race, Order::SurveyStar, 0);
  return HasOrder(taskForce) ? Duty::order : Duty::none;
}

int NextStep(u32 shipId, TASKFORCE_DEF& taskForce) {
  const u32 taskForceId = FindObject(shipId)->taskForceId;
  if (++taskForce.orderStep > lastStep) {
    if (taskForce.owner < raceSlots && taskForce.owner != pAsh->playerRaceId) {
      StopTaskForceShips(taskForceId);
      taskForce.order = Order::ReturnHome;
    }
    taskForce.orderStep = 0;
  }
  const ShipAction stepAction = GetStepAction(taskForce.order, taskForce.orderStep);
  if (stepAction == ShipAction::Disband) {
    if (taskForce.owner == pAsh->playerRaceId) {
      CompleteOrder(taskForceId);  // he has put it together himself
    } else {
      SplitTaskforce(taskForceId);
    }
    return 0;
  }
  if (stepAction == ShipAction::Idle && taskForce.owner < raceSlots) CompleteOrder(taskForceId);
  // Scripts that hear of the end may destroy the ship, and its task force may have another id now.
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* current = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!current) return -1;
  GiveStep(*current, stepAction);
  return 1;
}

void FollowLead(OBJ_DEF& ship, const OBJ_DEF& lead) {
  ship.order = ShipAction::Move;
  ship.actionState = 0;
  ship.actionTarget = lead.actionTarget;
  ship.actionTargetKind = lead.actionTargetKind;
  ship.actionParamA = lead.actionParamA;
  ship.actionParamB = lead.actionParamB;
  ship.actionParamC = lead.actionParamC;
}

}  // namespace

ShipAction GetStepAction(Order order, u32 step) {
  using enum ShipAction;
  struct Script {
    Order order;
    ShipAction steps[lastStep + 1];
  };
  static constexpr Script scripts[] = {
      {Order::MoveToSector, {Idle, Move}},
      {Order::SurveyStar, {Idle, Move, Survey}},
      {Order::Colonize, {Idle, Move, Colonize}},
      {Order::Rally, {ReturnHome, ReturnHome, Disband}},
      {Order::Dock, {Idle, Move, Repair, Refit}},
      {Order::Refit, {Idle, Move, ResupplyTroops}},
      {Order::ReturnLast, {Idle, Move}},
      {Order::Patrol, {Idle, Move, Patrol}},
      {Order::ExploreAnomaly, {Idle, Move}},
      {Order::InvadePlanet, {Idle, Move}},
      {Order::AttackColony, {Idle, Move, Attack}},
      {Order::AttackTarget, {Idle, Attack}},
      {Order::DestroyColony, {Idle, Move, Attack}},
      {Order::ReturnHome, {ReturnHome, ReturnHome, Disband}},
      {Order::WaitForTarget, {Idle, Stop, Stop, Stop, Stop, Stop}},
      {Order::Dig, {Idle, Move, Dig}},
      {Order::SeekTarget, {Idle, Move, Attack, Expire}},
      {Order::SurveyPlanet, {Idle, Move, Survey}},
      {Order::RecallFighters, {Idle, Move}},
      {Order::Orbit, {Idle, Move}},
      {Order::LoadTroops, {Idle, Move, LoadTroops}},
      {Order::UnloadTroops, {Idle, Move, UnloadTroops}},
      {Order::DefendTarget, {Idle, Move, Defend}},
  };
  const auto script = std::ranges::find(scripts, order, &Script::order);
  return script != std::end(scripts) && step <= lastStep ? script->steps[step] : Idle;
}

u32 FindSystemToSurvey(const TASKFORCE_DEF& taskForce) {
  if (taskForce.owner != pAsh->playerRaceId) return 0;
  const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
  const bool equipped = HasShipThat(taskForce, [](const OBJ_DEF& ship) {
    return std::ranges::find(ship.specialKind, Special::SurveyInstruments) != std::end(ship.specialKind);
  });
  if (!lead || !equipped) return 0;
  const u32 starId = quorvex_helpers::GetSystemInSubSector(lead->sector, lead->subSector);
  const CRace* race = FindRace(int(taskForce.owner));
  return starId && race && !race->IsSystemExplored(starId) ? starId : 0;
}

int UpdateTaskforceAction(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return -1;
  if (ship->shipType != ShipType::Missile && ship->shipType != ShipType::Squadron &&
      IsDeveloperSwitchOn(DeveloperSwitch::ShipAi))
    return 0;
  if (!FindTaskForce(ship->taskForceId)) {
    WriteLog(logs::errors, "Error in UpdateTaskforceAction() - tf==0", true);
    return -1;
  }
  if (ship->order == ShipAction::Expire || IsInHyperspace(*ship)) return 0;
  const bool fighting = IsCombatRunning();
  if (fighting && LeaveCombat(shipId, *ship)) return 1;
  // Where combats are fought apart, nobody engages between them.
  if (fighting || FindTaskForce(ship->taskForceId)->engaged || !IsInstancedCombatOn())
    pAsh->CheckTaskforceEngagement(shipId);

  const u32 taskForceId = ship->taskForceId;
  TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  if (taskForce.engaged) {
    FightOn(shipId, *ship, taskForce);
    return 1;
  }
  const Duty duty = FindOwnOrder(taskForceId, taskForce);
  if (duty == Duty::none) ship->order = ShipAction::Idle;
  if (duty != Duty::order) return 0;
  if (taskForce.order == Order::MoveToSector &&
      !GalaxyCell{taskForce.targetSector, taskForce.targetSubSector}.IsValid()) {
    taskForce.order = Order::Stop;
    return 0;
  }
  const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
  if (ship->order == ShipAction::Idle && lead && lead->order == ShipAction::Move) FollowLead(*ship, *lead);
  if (HasShipThat(taskForce, [](const OBJ_DEF& other) { return other.order != ShipAction::Idle; })) return 0;
  return NextStep(shipId, taskForce);
}

std::vector<u32> SplitTaskforce(u32 taskForceId) {
  std::vector<u32> result{taskForceId};
  TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || taskForce->owner >= raceSlots) return result;
  taskForce->order = Order::None;
  taskForce->targetId = taskForce->orderStep = 0;
  const TaskForceType type = taskForce->tfType;
  if (type == TaskForceType::Colonizer || type == TaskForceType::Explorer) {
    taskForce->tfType = TaskForceType::Ships;
    if (CRace* race = pAsh->races[taskForce->owner])
      type == TaskForceType::Colonizer ? race->CountColonyShipMissions() : race->CountScoutMissions();
  }
  while (taskForce->shipCount > 1 && gameState.taskForceCount < u32(maxTaskForces)) {
    const u32 shipId = taskForce->ships[taskForce->shipCount - 1];
    RemoveShipFromTaskForce(shipId);
    const u32 newId = CreateTaskforce(shipId, taskForce->orbitPlanet);
    FindObject(shipId)->taskForceId = newId;
    FindTaskForce(newId)->tfType = TaskForceType::Ships;
    result.push_back(newId);
  }
  return result;
}
