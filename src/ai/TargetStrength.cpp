#include "ai/TargetStrength.h"

#include <algorithm>

#include "ai/FleetPlanner.h"
#include "app/CAsh.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

namespace {

std::vector<u32> FindShipsOfSide(const OBJ_DEF& place, f32 radius, int race) {
  std::vector<u32> ships;
  for (const u32 id : PeekObjectsNearCell(int(place.sector), int(place.subSector), radius)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && quorvex_helpers::AreAllied(race, int(ship->owner))) ships.push_back(id);
  }
  std::ranges::sort(ships);
  return ships;
}

std::vector<u32> GetAssignedShips(const TargetList::TargetTy& target) {
  std::vector<u32> ships;
  for (const u32 tfId : target.taskForces) {
    const std::vector<u32> members = TaskForceHandle(tfId).GetShipIds();
    ships.insert(ships.end(), members.begin(), members.end());
  }
  return ships;
}

f32 Sum(const std::vector<u32>& ships, const TargetList::TargetTy& target, StrengthKind kind, const CRace* fighter,
        bool defends) {
  if (kind == StrengthKind::Space) return SumStrength(ships);
  const OBJ_DEF* object = FindObject(target.targetId);
  const PLANET_DEF* planet = object ? FindPlanet(object->planetId) : nullptr;
  if (!fighter || !planet) return 0;
  const int mode = quorvex_helpers::GetKindFactor(fighter->raceId);
  const u32 bonus = fighter->GetGroundCombatBonus(defends, planet->climate, mode, true);
  return f32(i64{CountGroundTroops(nullptr, ships, false, {})} * bonus);
}

// Mobile ships, and for the owner of the target also what stands there for good.
std::vector<u32> GatherShips(const TargetList::TargetTy& target, int race) {
  using namespace ship_filters;
  const OBJ_DEF* object = FindLiveObject(target.targetId);
  if (!object) return {};
  const bool owns = int(object->owner) == race;
  std::vector<u32> side = FindShipsOfSide(*object, 0.5f, race);
  if (!owns) side = ShipDataSource(side).WhereNot(IsOneOf(GetAssignedShips(target))).Execute();
  std::vector<u32> ships = ShipDataSource(side).Where(IsMobileShip()).Execute();
  if (!owns) return ships;
  ships.push_back(target.targetId);
  return JoinShipLists(ships, ShipDataSource(side).Where(IsOrbitalAtPlanet(object->planetId)).Execute());
}

bool IsAvailable(u32 shipId, int race, const ForceKind& kind) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  return taskForce && int(ship->owner) == race && IsShipClass(ship->shipType) && taskForce->shipCount == 1 &&
         IsIdle(*taskForce) && kind.HasBranch(*ship) && kind.HasMission(*taskForce);
}

}  // namespace

f32 SumStrengthNear(const OBJ_DEF& place, f32 radius, int race) {
  return SumStrength(FindShipsOfSide(place, radius, race));
}

f32 GetEnemyStrength(const TargetList::TargetTy& target, StrengthKind kind) {
  const OBJ_DEF* object = FindObject(target.targetId);
  if (!object) return 0;
  return Sum(GatherShips(target, int(object->owner)), target, kind, FindRace(int(object->owner)), true);
}

f32 SumAssignedStrength(const TargetList::TargetTy& target, StrengthKind kind, const std::vector<u32>& excluded) {
  const TASKFORCE_DEF* first = target.taskForces.empty() ? nullptr : FindTaskForce(target.taskForces[0]);
  if (!first) return 0;
  std::vector<u32> ships = GetAssignedShips(target);
  std::erase_if(ships, [&excluded](u32 id) { return std::ranges::count(excluded, id) > 0; });
  return Sum(ships, target, kind, FindRace(int(first->owner)), false);
}

f32 GatherAvailable(const TargetList::TargetTy& target, int race, StrengthKind kind, std::vector<u32>& ships) {
  const OBJ_DEF* place = FindPlanetObject(target.rallyPlanet);
  if (!place) return 0;
  const ForceKind wanted = GetForceKind(target.order);
  for (const u32 id : ShipsInSubSector(int(place->sector), int(place->subSector), 0.5f)) {
    const bool useful = kind == StrengthKind::Space || FindObject(id)->soldiers > 0;
    if (useful && IsAvailable(id, race, wanted)) ships.push_back(id);
  }
  return Sum(ships, target, kind, pAsh->races[race], false);
}

f32 GatherStrength(const TargetList::TargetTy& target, int race, StrengthKind kind, std::vector<u32>& ships) {
  const OBJ_DEF* object = FindObject(target.targetId);
  ships = GatherShips(target, race);
  return object ? Sum(ships, target, kind, FindRace(int(object->owner)), true) : 0;
}

bool HasPromisedDefence(const CRace& race, const TargetList::TargetTy& target) {
  const OBJ_DEF* object = FindObject(target.targetId);
  return object && HasDefenseAidFor(race.raceId, object->planetId);
}
