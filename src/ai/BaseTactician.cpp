#include "ai/BaseTactician.h"

#include <algorithm>
#include <array>
#include <istream>
#include <limits>

#include "ai/TargetProcessing.h"
#include "ai/TargetStrength.h"
#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/ships/Upkeep.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/diplomacy/Agreements.h"
#include "race/forces/RaceObjects.h"
#include "race/money/RaceMoney.h"

namespace {

const ColonyThreat* FindThreat(const std::vector<ColonyThreat>& threats, u32 planetId) {
  const auto threat = std::ranges::find(threats, planetId, &ColonyThreat::planetId);
  return threat != threats.end() ? &*threat : nullptr;
}

// Colonies in about the same danger are told apart by their worth.
void SortByDanger(std::vector<ColonyThreat>& threats) {
  std::ranges::stable_sort(threats, std::greater{}, &ColonyThreat::threat);
  for (auto first = threats.begin(); first != threats.end();) {
    const f32 least = 0.98f * first->threat;
    const auto end = std::find_if(first + 1, threats.end(), [least](const auto& next) { return next.threat < least; });
    std::ranges::stable_sort(first, end, std::greater{}, [](const auto& one) { return GetPlanetValue(one.planetId); });
    first = end;
  }
}

// With half of the strength that comes for it, a colony is where its defenders gather.
bool CanHold(const ColonyThreat& threat) {
  const OBJ_DEF& colony = *FindPlanetObject(threat.planetId);
  return SumStrengthNear(colony, 1.5f, int(colony.owner)) > 0.5f * threat.worryStrength;
}

// Else they gather at the safest colony, the nearest of them.
u32 FindDefenceRally(const CRace& race, const std::vector<ColonyThreat>& threats, const ColonyThreat& threat) {
  if (CanHold(threat)) return threat.planetId;
  u32 best = threat.planetId;
  std::pair<f32, double> least{std::numeric_limits<f32>::max(), 0};
  for (const u32 id : ColoniesOf(race)) {
    const OBJ_DEF* colony = FindPlanetObject(id);
    if (!colony) continue;
    const ColonyThreat* own = FindThreat(threats, id);
    const double distance = MapDistance(PositionOf(*colony), PositionOf(*FindPlanetObject(threat.planetId)));
    const std::pair<f32, double> danger{own ? own->threat : 0, distance};
    if (danger >= least) continue;
    least = danger;
    best = id;
  }
  return best;
}

void UpdateThreats(const CRace& race, TargetList& list, std::vector<ColonyThreat> threats) {
  std::erase_if(threats, [](const ColonyThreat& threat) { return !FindPlanetObject(threat.planetId); });
  list.RemoveIf([&](const TargetList::TargetTy& target) {
    const OBJ_DEF* object = FindObject(target.targetId);
    const ColonyThreat* threat = object ? FindThreat(threats, object->planetId) : nullptr;
    if (!threat) return !HasPromisedDefence(race, target);
    return SumAssignedStrength(target, StrengthKind::Space, {}) > 3 * threat->worryStrength;
  });
  SortByDanger(threats);
  u32 priority = 3;
  for (const ColonyThreat& threat : threats) {
    const u32 object = FindPlanet(threat.planetId)->planetObjectId;
    list.Add(object, FindDefenceRally(race, threats, threat), Order::DefendTarget, priority);
    priority = std::max(priority - 1, 1u);
  }
}

// By how much of its fleet the race lacks each type of ship: bigger ones only when it can afford them.
ByShipClass<f32> GetMissingShares(const CRace& race, i32 income) {
  ByShipClass<f32> wanted{0.4f, 0.3f, 0.2f, 0.1f}, counts{};
  using enum ShipType;
  // A race that loses money is not kept from big ships: it plans for better times.
  const auto isTooDear = [&](ShipType type) {
    return income >= 0 && GetRaceDesign(race.raceId, type, DesignBranch::Offence).cost >= 3 * i64{income};
  };
  if (isTooDear(Mothership) || race.topShipyards[0] == 0) wanted[Mothership] = 0, wanted[Cruiser] = 0.3f;
  if (isTooDear(Cruiser)) wanted[Transport] = 0.3f + wanted[Cruiser], wanted[Cruiser] = 0;
  if (isTooDear(Transport)) wanted[Scout] = 0.4f + wanted[Transport], wanted[Transport] = 0;

  f32 all = 0;
  for (const u32 id : FindObjectsOf(race.raceId)) {
    const ShipType type = FindObject(id)->shipType;
    if (!IsShipClass(type)) continue;
    ++counts[type];
    ++all;
  }
  if (all == 0) return wanted;
  for (const ShipType type : allShipClasses) wanted[type] -= counts[type] / all;
  return wanted;
}

// Where a task force stands, works or is bound for. Where it attacks or defends is told by its target.
GalaxyCell GetStation(const TASKFORCE_DEF& taskForce) {
  const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
  if (!lead || !IsShipClass(lead->shipType)) return {};
  switch (taskForce.order) {
    case Order::None:
      return {lead->sector, lead->subSector};
    case Order::MoveToSector:
    case Order::Patrol:
    case Order::SurveyStar:
      return {taskForce.targetSector, taskForce.targetSubSector};
    case Order::Rally:
    case Order::ReturnHome:
      return CellOfPlanet(taskForce.orbitPlanet);
    case Order::Dig:
    case Order::Colonize:
    case Order::Refit:
      return CellOfPlanet(taskForce.targetId);
    default:
      return {};
  }
}

}  // namespace

void BaseTactician::Update(int raceId) {
  CRace& race = *pAsh->races[raceId];
  const std::vector<ColonyThreat> dangers = race.GetColonyThreats(true, {});
  UpdateThreats(race, threats, dangers);
  GiveOrders(race, dangers);
}

void BaseTactician::GiveOrders(CRace& race, const std::vector<ColonyThreat>& dangers) {
  LeavePromisedPlaces(race);
  const i32 income = quorvex_helpers::GetRaceIncome(race.raceId);
  const TargetContext context{*this, race, dangers, GetMissingShares(race, income),
                              income < quorvex_helpers::GetPlayerExpenses(race.raceId)};
  for (TargetList* list : {&threats, &targets}) {
    const TargetList before = *list;
    for (const TargetList::TargetTy& target : before) ProcessTargetEntry(context, *list, target.targetId, target.order);
  }
}

void BaseTactician::LeavePromisedPlaces(const CRace& race) {
  const auto isThere = [&race](const TargetList::TargetTy& target) {
    const OBJ_DEF* object = FindObject(target.targetId);
    return object && FindPlanet(object->planetId) && HasPromisedToLeave(race, {object->sector, object->subSector});
  };
  for (const TargetList::TargetTy& target : TargetList(targets)) {
    if (isThere(target)) CallBackTroops(race.raceId, {&FindObject(target.targetId)->planetId, 1});
  }
  for (TargetList* list : {&targets, &threats}) list->RemoveIf(isThere);
  const u32 capital = race.GetCapitalPlanet();  // their own home or base may lie there, and be lost
  for (TargetList::TargetTy& target : targets) {
    if (HasPromisedToLeave(race, CellOfPlanet(target.rallyPlanet))) target.rallyPlanet = capital;
  }
  for (const u32 id : TaskForcesOf(race.raceId)) {
    if (!HasPromisedToLeave(race, GetStation(*FindTaskForce(id)))) continue;
    StopShipsOutsideHyperspace(*FindTaskForce(id));  // the others turn back once they are there
    RestTaskForce(id, capital, Order::ReturnHome);
  }
}

void BaseTactician::Clear() {
  targets.ReleaseAll();
  threats.ReleaseAll();
}

void BaseTactician::AddTarget(u32 targetId, u32 rallyPlanet, Order order, int priority) {
  targets.Add(targetId, rallyPlanet, order, u32(priority));
}
void BaseTactician::AddThreat(u32 targetId, u32 rallyPlanet, int priority) {
  threats.Add(targetId, rallyPlanet, Order::DefendTarget, u32(priority));
}

void BaseTactician::NoteInvasion(u32 targetId) {
  if (TargetList::TargetTy* target = targets.Find(targetId, Order::InvadePlanet)) target->turnAdded = gameState.turn;
}

void BaseTactician::RemoveTarget(u32 targetId) {
  targets.Remove(targetId);
}
void BaseTactician::RemoveThreat(u32 targetId) {
  threats.Remove(targetId);
}

void BaseTactician::RemoveTaskForce(u32 tfId) {
  targets.RemoveTaskForce(tfId);
  threats.RemoveTaskForce(tfId);
}

void BaseTactician::ReplaceTaskForce(u32 oldTfId, u32 newTfId) {
  targets.ReplaceTaskForce(oldTfId, newTfId);
  threats.ReplaceTaskForce(oldTfId, newTfId);
}

void BaseTactician::RemoveRace(int race) {
  for (TargetList* list : {&targets, &threats}) {
    list->RemoveIf([race](const TargetList::TargetTy& target) {
      const OBJ_DEF* object = FindObject(target.targetId);
      return object && int(object->owner) == race;
    });
  }
}

const TargetList::TargetTy* BaseTactician::FindByTaskForce(u32 tfId) const {
  const TargetList::TargetTy* target = targets.FindByTaskForce(tfId);
  return target ? target : threats.FindByTaskForce(tfId);
}

void BaseTactician::Save(std::ostream& out) const {
  targets.Save(out);
  threats.Save(out);
}

void BaseTactician::Load(std::istream& in, const GameVersion& version) {
  Clear();
  const bool read = (version < GameVersion{0, 0, 4, 42} || targets.Load(in, version)) &&
                    (version < GameVersion{1, 0, 0, 84} || threats.Load(in, version));
  if (!read) in.setstate(std::ios::failbit);
}
