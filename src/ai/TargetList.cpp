#include "ai/TargetList.h"

#include <algorithm>
#include <istream>

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Stream.h"
#include "galaxy/GameState.h"

namespace {

void Release(const TargetList::TargetTy& target) {
  for (const u32 tfId : target.taskForces) {
    TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
    if (!taskForce || taskForce->owner >= raceSlots || !pAsh->races[taskForce->owner]) continue;
    taskForce->targetSector = taskForce->targetSubSector = taskForce->targetOrbit = 0;
    // Those in hyperspace go on to where they were sent, but must find no order to attack there.
    StopShipsOutsideHyperspace(*taskForce);
    RestTaskForce(tfId, 0, Order::ReturnHome);
  }
}

// Null for none.
template <class Targets>
auto FindIn(Targets& targets, u32 targetId, Order order) {
  const auto found = std::ranges::find_if(targets, [=](const auto& target) { return target.Matches(targetId, order); });
  return found != targets.end() ? &*found : nullptr;
}

}  // namespace

bool TargetList::TargetTy::Matches(u32 target, Order wantedOrder) const {
  return targetId == target && (order == wantedOrder || order == anyOrder || wantedOrder == anyOrder);
}

void TargetList::Sort() {
  std::ranges::stable_sort(targets_, std::greater{}, &TargetTy::priority);
}

void TargetList::Add(u32 targetId, u32 rallyPlanet, Order order, u32 priority) {
  TargetTy* known = Find(targetId, order);
  if (!known) known = &targets_.emplace_back(TargetTy{targetId, order, rallyPlanet, priority, gameState.turn});
  known->rallyPlanet = rallyPlanet;
  known->priority = priority;
  Sort();
}

void TargetList::Remove(u32 targetId) {
  RemoveIf([targetId](const TargetTy& target) { return target.targetId == targetId; });
}

void TargetList::RemoveIf(const std::function<bool(const TargetTy&)>& predicate) {
  std::erase_if(targets_, [&predicate](const TargetTy& target) {
    if (!predicate(target)) return false;
    Release(target);
    return true;
  });
}

void TargetList::ReleaseAll() {
  RemoveIf([](const TargetTy&) { return true; });
}

TargetList::TargetTy* TargetList::Find(u32 targetId, Order order) {
  return FindIn(targets_, targetId, order);
}
const TargetList::TargetTy* TargetList::Find(u32 targetId, Order order) const {
  return FindIn(targets_, targetId, order);
}

std::vector<TargetList::TargetTy> TargetList::SelectOwnedBy(int race) const {
  std::vector<TargetTy> selected;
  std::ranges::copy_if(targets_, std::back_inserter(selected), [race](const TargetTy& target) {
    const OBJ_DEF* object = FindObject(target.targetId);
    return object && int(object->owner) == race;
  });
  return selected;
}

const TargetList::TargetTy* TargetList::FindByTaskForce(u32 tfId) const {
  const auto found = std::ranges::find_if(
      targets_, [tfId](const TargetTy& target) { return std::ranges::count(target.taskForces, tfId) > 0; });
  return found != targets_.end() ? &*found : nullptr;
}

void TargetList::RemoveTaskForce(u32 tfId) {
  for (TargetTy& target : targets_) std::erase(target.taskForces, tfId);
}

void TargetList::ReplaceTaskForce(u32 oldTfId, u32 newTfId) {
  for (TargetTy& target : targets_) std::ranges::replace(target.taskForces, oldTfId, newTfId);
}

void TargetList::Save(std::ostream& out) const {
  WriteValue(out, u32(targets_.size()));
  for (const TargetTy& target : targets_) {
    WriteValue(out, target.targetId);
    WriteValue(out, target.order);
    for (const u32 value : {target.rallyPlanet, target.priority, target.turnAdded}) WriteValue(out, value);
    WriteValue(out, u32(sizeof(u32)));
    WriteValue(out, u32(target.taskForces.size()));
    for (const u32 tfId : target.taskForces) WriteValue(out, tfId);
  }
}

bool TargetList::Load(std::istream& in, const GameVersion& version) {
  const bool withTurn = version >= GameVersion{1, 0, 2, 125};
  u32 count = 0;
  if (!ReadValue(in, count) || count > u32(maxObjects)) return false;
  for (; in && count > 0; --count) {
    TargetTy target;
    target.turnAdded = gameState.turn;
    u32 idSize = 0, ids = 0, tfId = 0;
    ReadValue(in, target.targetId);
    ReadValue(in, target.order);
    ReadValue(in, target.rallyPlanet);
    ReadValue(in, target.priority);
    if (withTurn) ReadValue(in, target.turnAdded);
    if (!ReadValue(in, idSize) || !ReadValue(in, ids) || idSize != sizeof tfId || ids > u32(maxTaskForces))
      return false;
    for (; ids > 0 && ReadValue(in, tfId); --ids) {
      if (FindTaskForce(tfId)) target.taskForces.push_back(tfId);
    }
    if (in && FindObject(target.targetId)) targets_.push_back(std::move(target));
  }
  return bool(in);
}
