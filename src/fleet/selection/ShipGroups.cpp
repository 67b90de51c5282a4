#include "fleet/selection/ShipGroups.h"

#include <algorithm>
#include <set>

#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"

namespace quorvex_helpers {

std::map<int, std::vector<u32>> GroupShipsByOwner(const std::vector<u32>& ships) {
  std::map<int, std::vector<u32>> groups;
  for (const u32 id : ships) {
    if (const OBJ_DEF* ship = FindObject(id)) groups[int(ship->owner)].push_back(id);
  }
  return groups;
}

std::vector<u32> ObjectIdsToShipIds(const std::map<int, std::vector<u32>>& groups) {
  std::vector<u32> ships;
  for (const auto& [owner, group] : groups) ships.insert(ships.end(), group.begin(), group.end());
  return ships;
}

std::vector<int> GetShipOwnerRaces(const std::vector<u32>& ships) {
  std::set<int> owners;
  for (const u32 id : ships) {
    if (const OBJ_DEF* ship = FindObject(id)) owners.insert(int(ship->owner));
  }
  return {owners.begin(), owners.end()};
}

std::vector<u32> GetShipTaskForceIds(const std::vector<u32>& ships) {
  std::vector<u32> taskForces;
  taskForces.reserve(ships.size());
  for (const u32 id : ships) {
    const OBJ_DEF* ship = FindObject(id);
    if (ship && FindTaskForce(ship->taskForceId)) taskForces.push_back(ship->taskForceId);
  }
  std::ranges::sort(taskForces);
  taskForces.erase(std::unique(taskForces.begin(), taskForces.end()), taskForces.end());
  return taskForces;
}

std::vector<u32> ExpandToTaskForceShips(const std::vector<u32>& ships) {
  std::vector<u32> result;
  for (const u32 id : GetShipTaskForceIds(ships)) {
    const std::span<const u32> members = ShipsOf(*FindTaskForce(id));
    result.insert(result.end(), members.begin(), members.end());
  }
  return result;
}

}  // namespace quorvex_helpers

namespace {

using namespace ship_filters;

// Who meets whom, seen from one race.
struct Meeting {
  std::vector<u32> own;        // ships that can act
  std::vector<u32> attackers;  // those of them sent against a colony
  std::vector<u32> others;
  bool notEngaged;
};

// What the race would fight about among the other's objects.
std::vector<u32> FindOpponents(const Meeting& meeting, int other) {
  std::vector<u32> objects = ShipDataSource(meeting.others).Where(OwnedByRace(other)).Execute();
  if (!meeting.notEngaged) return objects;
  if (meeting.attackers.empty()) {
    // A station keeps soldiers off, so who comes to land has to fight it.
    const ShipFilter defends = Or(IsArmed(), IsOfType(ShipType::Station));
    if (ShipDataSource(objects).Where(Or(IsMobileShip(), defends)).Execute().empty()) return {};
  } else {
    // Who attacks a colony in peace means all that defends it.
    const std::vector<u32> explicitTargets = ShipDataSource(objects)
                                                 .Where(IsOfType(ShipType::Planet))
                                                 .Where(IsTargetedByAny(meeting.attackers))
                                                 .WhereNot(IsHostileTo(meeting.attackers.front()))
                                                 .Execute();
    if (!explicitTargets.empty()) return objects;
  }
  return ShipDataSource(objects).Where(IsHostileTo(meeting.own.front())).Execute();
}

Engagement MakeEngagement(const Meeting& meeting, const std::vector<u32>& opponents, int race, int other) {
  const std::vector<u32> third = ShipDataSource(meeting.others)
                                     .Where(IsMobileShip())
                                     .WhereNot(IsImmobile())
                                     .WhereNot(OwnedByAnyRace({race, other}))
                                     .Execute();
  const u32 ownLead = meeting.own.front(), otherLead = opponents.front();
  std::vector<u32> ownSupport =
      ShipDataSource(third).Where(IsHostileTo(otherLead)).Where(IsFriendlyTo(ownLead)).Execute();
  std::vector<u32> otherSupport =
      ShipDataSource(third).Where(IsHostileTo(ownLead)).Where(IsFriendlyTo(otherLead)).Execute();
  ownSupport = ShipDataSource(ownSupport).WhereNot(IsFriendlyToAny(otherSupport)).Execute();
  otherSupport = ShipDataSource(otherSupport).WhereNot(IsFriendlyToAny(ownSupport)).Execute();

  Engagement engagement;
  engagement.leadShip = ownLead;
  engagement.attackingShips = JoinShipLists(meeting.own, ownSupport);
  engagement.defendingShips = JoinShipLists(ShipDataSource(opponents).Where(IsMobileShip()).Execute(), otherSupport);
  engagement.planetTargets = ShipDataSource(opponents).Where(IsOfType(ShipType::Planet)).Execute();
  engagement.probeTargets = ShipDataSource(opponents).Where(IsOfType(ShipType::Probe)).Execute();
  return engagement;
}

}  // namespace

namespace quorvex_helpers {

std::vector<std::pair<int, Engagement>> FindEngagements(const std::vector<u32>& ships, int race, bool notEngaged) {
  ShipDataSource present(ships);
  present.Where(IsValidShip()).Where(IsNotDestroyed()).WhereNot(IsLocked());
  if (notEngaged) present.WhereNot(IsOfType(ShipType::Probe));
  const std::vector<u32> candidates = present.Execute();

  Meeting meeting;
  meeting.notEngaged = notEngaged;
  meeting.own =
      ShipDataSource(candidates).Where(OwnedByRace(race)).Where(IsMobileShip()).WhereNot(IsImmobile()).Execute();
  meeting.attackers =
      ShipDataSource(meeting.own).Where(HasTaskforceOrderIn({Order::AttackColony, Order::DestroyColony})).Execute();
  meeting.others = ShipDataSource(candidates).WhereNot(OwnedByRace(race)).Execute();
  std::vector<std::pair<int, Engagement>> result;
  if (meeting.own.empty() || meeting.others.empty()) return result;

  std::vector<int> owners = GetShipOwnerRaces(meeting.others);
  ShuffleWithRand(owners);
  for (const int other : owners) {
    const std::vector<u32> opponents = FindOpponents(meeting, other);
    if (!opponents.empty()) result.emplace_back(other, MakeEngagement(meeting, opponents, race, other));
  }
  return result;
}

}  // namespace quorvex_helpers
