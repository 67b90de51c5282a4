#include "ai/TargetProcessing.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "ai/FleetPlanner.h"
#include "ai/Reinforcements.h"
#include "ai/TargetStrength.h"
#include "app/CAsh.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceStrength.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"
#include "race/research/TechFigures.h"

namespace {

struct TargetClass {
  enum Kind { Defence, Attack, Invasion, Other } kind;
  ByShipClass<f32> weights;  // wanted composition, by ship type
};

TargetClass GetTargetClass(Order order) {
  if (order == Order::InvadePlanet || order == Order::InvadeColony) return {TargetClass::Invasion, {0, 1, 1, 1}};
  if (order == Order::DefendTarget) return {TargetClass::Defence, {0.01f, 1, 1, 1}};
  if (order < Order::AttackColony || order > Order::DestroyFleet) return {TargetClass::Other, {}};
  return {TargetClass::Attack, {0.01f, 0.35f, 0.32f, 0.32f}};
}

struct EntryAssessment {
  bool ignoreStrength = false, stop = false, escape = false;
  f32 enemy = 0, ourStrength = 0, desiredStrength = 0, need = 0, minStrength = 0, assignedStrength = 0;
  std::vector<u32> available;
};

class TargetProcess {
 public:
  TargetProcess(const TargetContext& context, TargetList& list, TargetList::TargetTy& target, const OBJ_DEF& object)
      : context_(context),
        list_(list),
        targetId_(target.targetId),
        order_(target.order),
        target_(&target),
        class_(GetTargetClass(order_)),
        planetId_(object.planetId) {
    if (const PLANET_DEF* planet = FindPlanet(planetId_)) climate_ = planet->climate;
  }

  void Run() {
    DropForeignTaskForces();
    if (class_.kind == TargetClass::Other || (IsInvasion() && !FindPlanet(planetId_))) return;
    const bool defended = IsInvasion() && quorvex_helpers::IsPlanetDefended(planetId_, true);
    EvaluateTargetEntry(defended);
    if (!FindAgain()) return;
    std::vector<u32> gathered = GatherForces();
    if (!FindAgain()) return;
    if (class_.kind != TargetClass::Defence && !defended) SendGroups(std::move(gathered));
    DropForeignTaskForces();
  }

 private:
  // After ships were merged: that tells the quests, which may destroy the target or make peace.
  bool FindAgain() {
    target_ = list_.Find(targetId_, order_);
    return target_ != nullptr;
  }

  bool IsInvasion() const { return class_.kind == TargetClass::Invasion; }
  StrengthKind Kind() const { return IsInvasion() ? StrengthKind::Ground : StrengthKind::Space; }

  void EvaluateTargetEntry(bool defended) {
    if (IsInvasion()) ReassessAssigned(*target_);
    std::vector<u32> counted;
    const f32 present = GatherStrength(*target_, context_.race.raceId, Kind(), counted);
    const f32 available = GatherAvailable(*target_, context_.race.raceId, Kind(), now_.available);
    counted.insert(counted.end(), now_.available.begin(), now_.available.end());
    now_.assignedStrength = SumAssignedStrength(*target_, Kind(), counted);
    now_.ourStrength = now_.assignedStrength + available + present;
    switch (class_.kind) {
      case TargetClass::Defence:
        EvaluateDefence();
        break;
      case TargetClass::Attack:
        EvaluateAttack();
        break;
      case TargetClass::Invasion:
        EvaluateInvasion(defended);
        break;
      case TargetClass::Other:
        break;
    }
    Decide();
  }

  void EvaluateDefence() {
    const auto danger = std::ranges::find(context_.dangers, planetId_, &ColonyThreat::planetId);
    const f32 worry = danger != context_.dangers.end() ? danger->worryStrength : 0;
    now_.minStrength = std::max(worry / 4, HasPromisedDefence(context_.race, *target_) ? 1.0f : 0.0f);
    now_.desiredStrength = worry * 4 / 3;
    now_.need = std::max(now_.desiredStrength - now_.ourStrength, now_.minStrength);
  }

  void EvaluateAttack() {
    now_.enemy = GetEnemyStrength(*target_, Kind());
    now_.minStrength = now_.enemy;
    now_.desiredStrength = 2 * now_.enemy;
    // An undefended colony also needs somebody to attack it.
    now_.need = std::max(now_.desiredStrength - now_.ourStrength, now_.ourStrength > 0 ? 0.0f : 1.0f);
    now_.escape = now_.enemy / 3 > now_.ourStrength;
  }

  // After ten turns enough transports try it, whatever awaits them.
  void EvaluateInvasion(bool defended) {
    now_.enemy = GetEnemyStrength(*target_, Kind());
    const std::size_t quota = std::max(context_.race.colonyCount / 2, 1u);
    std::size_t ships = now_.available.size();
    for (const u32 tfId : target_->taskForces) ships += TaskForceHandle(tfId).GetShipIds().size();
    now_.stop = defended;
    now_.ignoreStrength = gameState.turn - target_->turnAdded > 10 && ships >= quota;
    now_.minStrength = 0.75f * now_.enemy;
    now_.desiredStrength = 1.5f * now_.enemy;
    now_.need = std::max(now_.desiredStrength - now_.ourStrength, 1.0f);
    now_.escape = now_.enemy / 10 > now_.ourStrength && !now_.ignoreStrength;
  }

  void Decide() {
    // A race that runs out of money attacks while it still has ships.
    const bool desperate = context_.losesMoney && class_.kind != TargetClass::Defence;
    const bool strong = now_.ourStrength >= now_.minStrength || now_.ignoreStrength;
    if (IsInvasion() && !desperate && !now_.ignoreStrength) KeepWeakLandingAboard();
    if (now_.escape && !desperate) return WithdrawAll();
    if (!desperate && !strong) return;
    const f32 missing = std::max(now_.desiredStrength - now_.assignedStrength, 0.0f);
    SendReinforcements(context_.race.raceId, list_, targetId_, order_, IsInvasion(), climate_, missing, now_.available);
    if (FindAgain() && (desperate || (strong && !now_.stop))) IssueOrders();
  }

  // Soldiers who are too few by themselves wait for the others, who arrive later.
  void KeepWeakLandingAboard() {
    const CRace& race = context_.race;
    u32& waiting = FindPlanet(planetId_)->pendingTroops[race.raceId];
    const u32 bonus = race.GetGroundCombatBonus(false, climate_, quorvex_helpers::GetKindFactor(race.raceId), true);
    if (f32(i64{waiting} * bonus) < now_.minStrength) waiting = 0;
  }

  void WithdrawAll() {
    for (const u32 tfId : std::vector(target_->taskForces)) {
      SetTaskForceOrder(tfId, target_->rallyPlanet, &context_.race, Order::Rally, 0);
    }
  }

  void IssueOrders() {
    for (const u32 tfId : std::vector(target_->taskForces)) {
      const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
      if (!taskForce || !IsIdle(*taskForce)) continue;
      SetTaskForceOrder(tfId, target_->targetId, &context_.race, target_->order, TargetKind::Object);
    }
  }

  // What the planner brings together and no other target has.
  std::vector<u32> GatherForces() const {
    ByShipClass<f32> composition = class_.weights;
    for (const u32 tfId : target_->taskForces) {
      const ByShipClass<f32> shares = IsInvasion() ? GetTaskForceTroopStrengthByType(tfId, climate_, now_.need, true)
                                                   : GetTaskForceStrengthByType(tfId, now_.need);
      for (const ShipType type : allShipClasses) composition[type] -= shares[type];
    }
    std::vector<u32> gathered = AssignForcesToTarget(
        {composition, IsInvasion() ? 0 : now_.need, IsInvasion() ? now_.need : 0, target_->order, target_->rallyPlanet,
         context_.race.raceId, target_->targetId, target_->priority, now_.available, context_.missingShares});
    std::erase_if(gathered, [this](u32 tfId) { return context_.tactician.FindByTaskForce(tfId) != nullptr; });
    return gathered;
  }

  // Task forces that arrive in the same turn go together, from the first group on that is strong enough by itself.
  void SendGroups(std::vector<u32> gathered) {
    std::set<u32> candidates(gathered.begin(), gathered.end());
    candidates.insert(target_->taskForces.begin(), target_->taskForces.end());
    for (const u32 id : now_.available) candidates.insert(TaskForceOf(id, context_.race.raceId));
    std::erase_if(candidates, [](u32 tfId) { return !FindTaskForce(tfId); });

    const OBJ_DEF& object = *FindObject(targetId_);
    const Vector2 place = FindPlanet(planetId_) ? GetPlanetPosition(planetId_, 1, true)
                                                : Vector2{f32(object.positionX), f32(object.positionY)};
    std::map<i32, std::vector<u32>> groups;  // by turns of travel
    for (const u32 tfId : candidates) {
      const f32 turns = pAsh->GetTaskforceTravelTime(tfId, i32(place.x), i32(place.y));
      groups[i32(std::ceil(turns))].push_back(tfId);
    }
    bool sent = false;
    for (const auto& [turns, group] : groups) {
      sent = sent || now_.enemy <= 0 || SumGroupStrength(group) >= now_.enemy;
      if (sent) DispatchGroup(group);
    }
  }

  f32 SumGroupStrength(const std::vector<u32>& group) const {
    f32 sum = 0;
    for (const u32 tfId : group) {
      sum += IsInvasion() ? GetTaskForceTroopStrength(tfId, false, climate_, false, ship_filters::AnyShip())
                          : GetTaskForceStrength(tfId, true, ship_filters::AnyShip());
    }
    return sum;
  }

  void DispatchGroup(const std::vector<u32>& group) {
    for (const u32 tfId : group) {
      TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
      if (!taskForce) continue;
      if (std::ranges::count(target_->taskForces, tfId) == 0) target_->taskForces.push_back(tfId);
      taskForce->tfType = MissionCodeForOrder(target_->order);
    }
    IssueOrders();
  }

  void DropForeignTaskForces() {
    const std::size_t dropped = std::erase_if(target_->taskForces, [this](u32 tfId) {
      const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
      return !taskForce || int(taskForce->owner) != context_.race.raceId;
    });
    if (dropped == 0) return;
    WriteLog(logs::critical,
             FormatString("%1% task forces do not match the race assigned to the target and have been removed.",
                          ToString(u32(dropped))),
             true);
  }

  const TargetContext& context_;
  TargetList& list_;
  const u32 targetId_;
  const Order order_;
  TargetList::TargetTy* target_;
  TargetClass class_;
  u32 planetId_;
  Climate climate_ = Climate::GasGiant;
  EntryAssessment now_;
};

}  // namespace

void ProcessTargetEntry(const TargetContext& context, TargetList& list, u32 targetId, Order order) {
  TargetList::TargetTy* target = list.Find(targetId, order);
  const OBJ_DEF* object = FindLiveObject(targetId);
  if (target && object && i32(target->rallyPlanet) > 0) TargetProcess(context, list, *target, *object).Run();
}
