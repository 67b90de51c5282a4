#include "ai/FleetPlanner.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceStrength.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

namespace {

constexpr u32 maxOrders = 100;  // the queue holds no more of a type

// A rallying task force has no other use for this field.
constexpr u32 TASKFORCE_DEF::*rallyPriority = &TASKFORCE_DEF::targetOrbit;

bool IsNeeded(f32 need) {
  return std::abs(need) > FloatEpsilon;
}

// How much a task force or a design does for one of the two needs.
struct Measure {
  std::function<f32(u32 tfId)> strength;
  std::function<ByShipClass<f32>(u32 tfId)> contribution;  // by ship type, as shares of the need
  std::function<f32(const SHIP_DESIGN&)> design;
};

class Planner {
 public:
  explicit Planner(TargetForceRequest& request)
      : request_(request), kind_(GetForceKind(request.targetOrder)), race_(*pAsh->races[request.race]) {
    const OBJ_DEF* target = FindObject(request.targetObject);
    planet_ = target ? FindPlanet(target->planetId) : nullptr;
    climate_ = planet_ ? planet_->climate : Climate::GasGiant;
    std::ranges::copy_if(TaskForcesOf(request.race), std::back_inserter(own_),
                         [](u32 id) { return !IsStationary(FindTaskForce(id)->tfType); });
  }

  std::vector<u32> Run() {
    const Measure attack = MeasureAttack(), troops = MeasureTroops();
    const f32 missingAttack = RallyTaskForces(request_.attackNeed, attack);
    const f32 missingTroops = RallyTaskForces(request_.troopNeed, troops);
    SendTaskForceForTroops();
    OrderShipsForNeed(missingAttack, request_.attackNeed, attack);
    OrderShipsForNeed(missingTroops, request_.troopNeed, troops);
    return JoinSingleShips();
  }

 private:
  Measure MeasureAttack() const {
    return {[](u32 id) { return GetTaskForceStrength(id, true, ship_filters::AnyShip()); },
            [this](u32 id) { return GetTaskForceStrengthByType(id, request_.attackNeed); },
            quorvex_helpers::GetDesignStrength};
  }

  Measure MeasureTroops() const {
    return {[this](u32 id) { return GetTaskForceTroopStrength(id, false, climate_, false, ship_filters::AnyShip()); },
            [this](u32 id) { return GetTaskForceTroopStrengthByType(id, climate_, request_.troopNeed, true); },
            [this](const SHIP_DESIGN& design) {
              return f32(troopsPerPod * std::ranges::count(design.specials, Special::TroopPods) * GetTroopBonus());
            }};
  }

  i64 GetTroopBonus() const {
    if (!planet_) return 0;
    return race_.GetGroundCombatBonus(false, climate_, quorvex_helpers::GetKindFactor(planet_->owner), true);
  }

  // Counts those that rally there already, then sends the nearest others, until the need is covered.
  f32 RallyTaskForces(f32 need, const Measure& measure) {
    assigned_.clear();
    std::vector<std::pair<f64, u32>> candidates;  // distance, task force
    for (const u32 id : own_) {
      if (need <= 0) break;
      const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
      if (!kind_.Fits(taskForce)) continue;
      if (IsRallyingHere(taskForce)) {
        Assign(id, need, measure);
      } else if (MayRally(taskForce)) {
        candidates.emplace_back(GetDistance(taskForce), id);
      }
    }
    std::ranges::sort(candidates);
    for (const auto& [distance, id] : candidates) {
      if (need <= 0) break;
      if (!SetTaskForceOrder(id, request_.rallyPlanet, &race_, Order::Rally, 0)) continue;
      TASKFORCE_DEF& taskForce = *FindTaskForce(id);
      taskForce.targetId = request_.rallyPlanet;
      taskForce.targetKind = TargetKind::RallyPoint;
      taskForce.*rallyPriority = request_.priority;
      Assign(id, need, measure);
    }
    return need;
  }

  void Assign(u32 tfId, f32& need, const Measure& measure) {
    need -= measure.strength(tfId);
    const ByShipClass<f32> shares = measure.contribution(tfId);
    for (const ShipType type : allShipClasses) request_.composition[type] -= shares[type];
    assigned_.push_back(tfId);
  }

  bool IsRallyingHere(const TASKFORCE_DEF& taskForce) const {
    return (taskForce.order == Order::Rally || taskForce.order == Order::Refit) &&
           taskForce.targetKind == TargetKind::RallyPoint && taskForce.targetId == request_.rallyPlanet;
  }

  bool MayRally(const TASKFORCE_DEF& taskForce) const {
    const bool waits = taskForce.order == Order::None || taskForce.order == Order::ReturnHome;
    const bool servesLess = request_.targetOrder == Order::DefendTarget &&
                            (taskForce.order == Order::Rally || taskForce.order == Order::DefendTarget) &&
                            taskForce.*rallyPriority <= request_.priority;
    return (waits || servesLess) && std::ranges::none_of(ShipsOf(taskForce), [&](u32 id) {
             return std::ranges::count(request_.excludedShips, id) > 0;
           });
  }

  f64 GetDistance(const TASKFORCE_DEF& taskForce) const {
    const OBJ_DEF& place = *FindObject(FindPlanet(request_.rallyPlanet)->planetObjectId);
    f64 sum = 0;
    for (const OBJ_DEF& ship : LiveShipsOf(taskForce)) {
      const f64 distance = MapDistance(PositionOf(ship), PositionOf(place));
      sum += distance * distance;
    }
    return sum / taskForce.shipCount;
  }

  // Those with room for more soldiers go to the nearest barracks first, or home when there are none.
  void SendTaskForceForTroops() {
    const auto lacksTroops = [](u32 id) {
      return FindLiveObject(id) && FindObject(id)->soldiers < GetObjectExtension(id).GetTroopCapacity();
    };
    std::erase_if(assigned_,
                  [&](u32 id) { return std::ranges::none_of(TaskForceHandle(id).GetShipIds(), lacksTroops); });
    if (assigned_.empty()) return;
    const i32 source =
        quorvex_helpers::FindNearestPlanet(FindPlanet(request_.rallyPlanet)->planetObjectId, [this](u32 planetId) {
          const PLANET_DEF& planet = *FindPlanet(planetId);
          return planet.owner == request_.race && planet.defenceLevel[Defence::Barracks] > 0;
        });
    for (const u32 id : assigned_) {
      SetTaskForceOrder(id, u32(std::max(source, 0)), &race_, source > 0 ? Order::Refit : Order::ReturnHome, 0);
    }
  }

  // One ship of every wanted type in turn, those first that fit the need best.
  void OrderShipsForNeed(f32 need, f32 total, const Measure& measure) {
    if (need <= FloatEpsilon) return;
    const DesignBranch branch = kind_.branch == DesignBranch::Defence ? DesignBranch::Offence : kind_.branch;
    std::vector<std::pair<f32, ShipType>> types;  // what one ship does, type
    for (const ShipType type : allShipClasses) {
      const f32 score = measure.design(GetRaceDesign(request_.race, type, branch));
      if (score > FloatEpsilon && request_.classAllowance[type] > FloatEpsilon) types.emplace_back(score, type);
    }
    std::ranges::stable_sort(types, {}, [need](const auto& type) { return std::abs(need - type.first); });
    ShipRequest ships;
    const auto isWanted = [&](const auto& type) {
      return request_.composition[type.second] > FloatEpsilon && ships.ships[type.second] < maxOrders;
    };
    while (need > FloatEpsilon && std::ranges::any_of(types, isWanted)) {
      for (const auto& type : types) {
        if (!isWanted(type)) continue;
        ++ships.ships[type.second];
        need -= type.first;
        request_.composition[type.second] -= type.first / total;
      }
    }
    race_.QueueShipBuilds(ships, branch, race_.warBudget, race_.warSpent);
  }

  bool IsWaiting(const TASKFORCE_DEF& taskForce) const {
    return (taskForce.order == Order::Rally || taskForce.order == Order::ReturnHome) &&
           taskForce.shipCount < maxShipsPerTaskForce && kind_.Fits(taskForce);
  }

  // Task forces that become empty go and others take their ids, so they are remembered by their lead ships.
  std::vector<u32> JoinSingleShips() {
    std::vector<u32> leads;
    for (const u32 id : own_) {
      if (IsWaiting(taskForceTable[id - 1])) leads.push_back(taskForceTable[id - 1].ships[0]);
    }
    std::erase_if(leads, [this](u32 lead) {
      const TASKFORCE_DEF* taskForce = FindTaskForce(OwnTaskForceOf(lead));
      if (!taskForce || taskForce->ships[0] != lead) return true;  // it has joined another
      for (const u32 ship : FindSingleShips(*taskForce))
        quorvex_helpers::MoveShipToTaskForce(ship, OwnTaskForceOf(lead));
      return false;
    });
    std::vector<u32> taskForces;
    for (const u32 lead : leads) {
      if (const u32 tfId = OwnTaskForceOf(lead)) taskForces.push_back(tfId);
    }
    return taskForces;
  }

  u32 OwnTaskForceOf(u32 shipId) const { return TaskForceOf(shipId, request_.race); }

  std::vector<u32> FindSingleShips(const TASKFORCE_DEF& taskForce) const {
    std::vector<SubSector> places;
    TaskForceHandle(FindObject(taskForce.ships[0])->taskForceId).GetOccupiedSubSectors(places);
    std::vector<u32> ships, near;
    for (const SubSector& place : places) {
      QueryObjectsNearCell(int(place.sector), int(place.subSector), 0.5f, near);
      std::ranges::copy_if(near, std::back_inserter(ships), [&](u32 id) {
        const OBJ_DEF* ship = FindLiveObject(id);
        const TASKFORCE_DEF* other = ship && IsShipClass(ship->shipType) ? FindTaskForce(ship->taskForceId) : nullptr;
        return other && other != &taskForce && other->owner == taskForce.owner && other->order == taskForce.order &&
               other->shipCount == 1 && kind_.HasBranch(*ship);
      });
    }
    return ships;
  }

  TargetForceRequest& request_;
  ForceKind kind_;
  CRace& race_;
  const PLANET_DEF* planet_;  // the target; null when it is none
  Climate climate_;
  std::vector<u32> own_;  // the race's fleet; good until ships are joined
  std::vector<u32> assigned_;
};

}  // namespace

ForceKind GetForceKind(Order order) {
  if (order == Order::InvadePlanet) return {DesignBranch::Invasion, TaskForceType::Invader};
  if (order >= Order::AttackColony && order <= Order::DestroyColony)
    return {DesignBranch::Offence, TaskForceType::Attack};
  return {DesignBranch::Defence, TaskForceType::Guardian};
}

TaskForceType MissionCodeForOrder(Order order) {
  return GetForceKind(order).mission;
}

bool ForceKind::HasBranch(const OBJ_DEF& ship) const {
  return ship.designSlot == branch || (branch == DesignBranch::Defence && ship.designSlot == DesignBranch::Offence);
}

bool ForceKind::HasMission(const TASKFORCE_DEF& taskForce) const {
  return taskForce.tfType == TaskForceType::Ships || taskForce.tfType == mission ||
         (branch == DesignBranch::Defence && taskForce.tfType == TaskForceType::Attack);
}

bool ForceKind::Fits(const TASKFORCE_DEF& taskForce) const {
  const OBJ_DEF* lead = taskForce.shipCount && HasMission(taskForce) ? FindLiveObject(taskForce.ships[0]) : nullptr;
  return lead && HasBranch(*lead);
}

bool IsIdle(const TASKFORCE_DEF& taskForce) {
  return taskForce.order == Order::None || taskForce.order == Order::ReturnHome || taskForce.order == Order::Rally;
}

bool CanSendDefenders(int race, u32 planetId) {
  if (!FindPlanet(planetId)) return false;
  const ForceKind defenders = GetForceKind(Order::DefendTarget);
  const GalaxyPoint place = PlanetCentre(planetId);
  return std::ranges::any_of(TaskForcesOf(race), [&](u32 id) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    return IsIdle(taskForce) && defenders.Fits(taskForce) && pAsh->GetTaskforceTravelTime(id, place.x, place.y) <= 10;
  });
}

std::vector<u32> AssignForcesToTarget(TargetForceRequest request) {
  const PLANET_DEF* rallyPlanet = FindPlanet(request.rallyPlanet);
  const bool needed = IsNeeded(request.attackNeed) || IsNeeded(request.troopNeed);
  if (!needed || !rallyPlanet || !FindLiveObject(rallyPlanet->planetObjectId)) return {};
  return Planner(request).Run();
}
