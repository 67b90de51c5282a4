#include "fleet/selection/ShipFilters.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/WeaponReach.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

namespace {

// For ids that a caller got wrong: nothing is true of no object.
const OBJ_DEF& RecordOf(u32 shipId) {
  static const OBJ_DEF none = [] {
    OBJ_DEF record{};
    record.order = ShipAction::Free;
    record.shipType = ShipType(~0u);
    record.owner = ~0u;
    return record;
  }();
  const OBJ_DEF* record = FindObject(shipId);
  return record ? *record : none;
}

int OwnerOf(u32 shipId) {
  return int(RecordOf(shipId).owner);
}

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
  return std::ranges::find(list, value) != list.end();
}

// How the other ship's owner stands to this one's.
Relation StatusBetween(u32 shipId, u32 other) {
  return quorvex_helpers::GetRelationStatus(OwnerOf(other), OwnerOf(shipId), other, shipId);
}

bool AreFriends(u32 shipId, u32 other) {
  const Relation status = StatusBetween(shipId, other);
  return status == Relation::Alliance || status == Relation::Friendly;
}

bool AreEnemies(u32 shipId, u32 other) {
  return StatusBetween(shipId, other) >= Relation::Hostile &&
         !quorvex_helpers::HasArmistice(OwnerOf(other), OwnerOf(shipId));
}

bool IsTargetOf(u32 shipId, const TASKFORCE_DEF& taskForce) {
  if (taskForce.order == Order::None || !taskForce.targetId || !shipId) return false;
  if (taskForce.targetKind == TargetKind::Object) return taskForce.targetId == shipId;
  const PLANET_DEF* planet = taskForce.targetKind == TargetKind::Planet ? FindPlanet(taskForce.targetId) : nullptr;
  return planet && planet->planetObjectId == shipId;
}

}  // namespace

namespace ship_filters {

ShipFilter AnyShip() {
  return [](u32) { return true; };
}

ShipFilter IsValidShip() {
  return [](u32 id) { return id >= 1 && id <= gameState.objectCount; };
}

ShipFilter IsNotDestroyed() {
  return [](u32 id) { return RecordOf(id).order != ShipAction::Free; };
}

ShipFilter IsLocked() {
  return [](u32 id) { return IsInHyperspace(RecordOf(id)); };
}

ShipFilter IsOfType(ShipType shipType) {
  return [shipType](u32 id) { return RecordOf(id).shipType == shipType; };
}

ShipFilter IsOfAnyType(std::vector<ShipType> shipTypes) {
  return [shipTypes = std::move(shipTypes)](u32 id) { return Contains(shipTypes, RecordOf(id).shipType); };
}

ShipFilter IsMobileShip() {
  return [](u32 id) { return IsShipClass(RecordOf(id).shipType); };
}

ShipFilter IsImmobile() {
  return [](u32 id) { return quorvex_helpers::IsShipBusy(id); };
}

ShipFilter IsOneOf(std::vector<u32> ships) {
  return [ships = std::move(ships)](u32 id) { return Contains(ships, id); };
}

ShipFilter Or(ShipFilter first, ShipFilter second) {
  return [first = std::move(first), second = std::move(second)](u32 id) { return first(id) || second(id); };
}

ShipFilter IsMajorRaceShip() {
  return [](u32 id) { return RecordOf(id).owner < raceSlots; };
}

ShipFilter OwnedByRace(int race) {
  return [race](u32 id) { return OwnerOf(id) == race; };
}

ShipFilter OwnedByPlayer() {
  return OwnedByRace(GetPlayerId());
}

ShipFilter OwnedByAnyRace(std::vector<int> races) {
  return [races = std::move(races)](u32 id) { return Contains(races, OwnerOf(id)); };
}

ShipFilter OwnerHasRelation(int race, Relation relation) {
  return [race, relation](u32 id) {
    const u32 owner = RecordOf(id).owner;
    if (owner >= raceSlots) return relation == Relation::Unknown;
    const CRace* judge = IsRaceSlot(race) ? pAsh->races[race] : nullptr;
    return judge && judge->relation[owner] == relation;
  };
}

ShipFilter IsFriendlyTo(u32 ship) {
  return [ship](u32 id) { return AreFriends(id, ship); };
}

ShipFilter IsFriendlyToAny(std::vector<u32> ships) {
  return [ships = std::move(ships)](u32 id) {
    return std::ranges::any_of(ships, [id](u32 ship) { return AreFriends(id, ship); });
  };
}

ShipFilter IsHostileToRace(int race) {
  return [race](u32 id) {
    const int owner = OwnerOf(id);
    // Race slots answer for themselves, for others the galaxy's standings do.
    const bool hostile = race < raceSlots && owner < raceSlots ? quorvex_helpers::AreHostile(race, owner)
                                                               : quorvex_helpers::AreHostile(owner, race);
    return hostile && !quorvex_helpers::HasArmistice(owner, race);
  };
}

ShipFilter IsHostileTo(u32 ship) {
  return [ship](u32 id) { return AreEnemies(id, ship); };
}

ShipFilter IsHostileToAll(std::vector<u32> ships) {
  return [ships = std::move(ships)](u32 id) {
    return std::ranges::all_of(ships, [id](u32 ship) { return AreEnemies(id, ship); });
  };
}

ShipFilter IsArmed() {
  return [](u32 id) { return quorvex_helpers::HasUsableWeapons(id); };
}

ShipFilter CanAttackPlanets() {
  return CanHarmPlanets;
}

ShipFilter HasTroops() {
  return [](u32 id) { return RecordOf(id).soldiers != 0; };
}

ShipFilter IsInCombat() {
  return [](u32 id) {
    const ObjDefHandle handle(id);
    return handle && handle.extension->inCombat;
  };
}

ShipFilter HasTaskforceOrderIn(std::vector<Order> orders) {
  return [orders = std::move(orders)](u32 id) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(TaskForceOf(id));
    return taskForce && Contains(orders, taskForce->order);
  };
}

ShipFilter IsTargetedByAny(std::vector<u32> ships) {
  return [ships = std::move(ships)](u32 id) {
    return std::ranges::any_of(ships, [id](u32 ship) {
      const TASKFORCE_DEF* taskForce = FindTaskForce(TaskForceOf(ship));
      return taskForce && IsTargetOf(id, *taskForce);
    });
  };
}

ShipFilter IsOrbitalAtPlanet(u32 planetId) {
  return [planetId](u32 id) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(TaskForceOf(id));
    return IsOrbital(RecordOf(id).shipType) && taskForce && taskForce->orbitPlanet == planetId;
  };
}

u32 ToShipId(int id) {
  return u32(id);
}

u32 ObjDefToShipId(const OBJ_DEF* record) {
  return u32(record - objectTable) + 1;
}

}  // namespace ship_filters
