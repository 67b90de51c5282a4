// How much hostile force can soon be at each of a race's colonies.
#include <algorithm>
#include <iterator>
#include <limits>
#include <span>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/movement/Stargates.h"
#include "fleet/movement/TravelTime.h"
#include "fleet/objects/Visibility.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "galaxy/RoughDistance.h"
#include "race/CRace.h"

namespace {

struct Approach {
  f32 eta;     // turns until the task force can be there
  f32 weight;  // how much of it counts, 0 nothing
};

// Where a task force is and goes, and how far it gets in a turn at most. It spares most pairs of task force and colony
// the exact travel time.
struct Reach {
  u32 taskForceId, owner;
  std::vector<u32> ships;  // that count
  GalaxyPoint place, destination;
  std::optional<GalaxyPoint> linkEnd;  // of the system where it is
  bool atStargate;
  double distance;

  Reach(u32 taskForceId, std::vector<u32> ships) : taskForceId(taskForceId), ships(std::move(ships)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
    owner = taskForce.owner;
    distance = TravelSpeed(taskForce);
    const OBJ_DEF& lead = *FindObject(taskForce.ships[0]);
    place = PositionOf(lead);
    destination = {lead.moveTargetX, lead.moveTargetY};
    const u32 starId = quorvex_helpers::GetSystemInSubSector(lead.sector, lead.subSector);
    atStargate = FindFriendlyStargatePlanet(starId, owner) != 0;
    if (const u32 linked = FindLinkedStar(starId, owner)) linkEnd = CellCentre(CellOfStar(linked));
  }

  bool Includes(GalaxyPoint point, u32 starThere) const {
    const auto isNear = [&](GalaxyPoint from) { return !IsSurelyFarther(from, point, distance); };
    return isNear(place) || isNear(destination) || (linkEnd && isNear(*linkEnd)) ||
           (atStargate && FindFriendlyStargatePlanet(starThere, owner));
  }

  Approach GetApproach(Vector2 colony) const {
    const f32 eta = pAsh->GetTaskforceTravelTime(taskForceId, i32(colony.x), i32(colony.y));
    if (eta < 1) return {eta, 1};
    const f32 etaFromThere = pAsh->GetTaskforceTravelTime(taskForceId, RoundNearestInt(colony.x),
                                                          RoundNearestInt(colony.y), destination.x, destination.y);
    const bool headsHere = etaFromThere >= 0.01f && etaFromThere <= 1;
    return {eta, headsHere ? 1.0f : eta == 1 ? 0.25f : 0.0f};
  }
};

bool IsCandidate(const OBJ_DEF* ship, int race, bool takeAll) {
  return ship && IsShipOrProbe(ship->shipType) && !IsInHyperspace(*ship) && (takeAll || IsSeenBy(*ship, race));
}

}  // namespace

void CRace::GetThreatCandidates(bool takeAll, std::vector<u32>& out) const {
  out.clear();
  for (const TASKFORCE_DEF& taskForce : std::span(taskForceTable, gameState.taskForceCount)) {
    std::ranges::copy_if(ShipsOf(taskForce), std::back_inserter(out),
                         [&](u32 shipId) { return IsCandidate(FindLiveObject(shipId), raceId, takeAll); });
  }
}

std::vector<ColonyThreat> CRace::GetColonyThreats(bool, const ThreatFilter& filter) const {
  if (!filter.everyRace && GetRelation(filter.race) < Relation::Hostile) return {};
  std::vector<Reach> reaches;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    const int owner = int(taskForce.owner);
    if (IsStationary(taskForce.tfType) || (!filter.everyRace && owner != filter.race)) continue;
    if (GetRelation(owner) < Relation::Hostile) continue;
    std::vector<u32> ships;
    for (const u32 shipId : ShipsOf(taskForce)) {
      const OBJ_DEF* ship = FindLiveObject(shipId);
      if (IsCandidate(ship, raceId, false) && IsShipClass(ship->shipType)) ships.push_back(shipId);
    }
    if (!ships.empty()) reaches.emplace_back(id, std::move(ships));
  }
  std::vector<ColonyThreat> threats;
  if (reaches.empty()) return threats;
  for (const u32 planetId : ColoniesOf(*this)) {
    ColonyThreat threat = {planetId, std::numeric_limits<i32>::max(), 0, 0, {}};
    const Vector2 place = GetPlanetPosition(planetId, 1, true);
    const GalaxyPoint point{i32(place.x), i32(place.y)};
    const GalaxyCell cell = CellOfPoint(point.x, point.y);
    const u32 starId = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
    for (const Reach& reach : reaches) {
      if (!reach.Includes(point, starId)) continue;
      const Approach approach = reach.GetApproach(place);
      if (approach.weight == 0) continue;
      for (const u32 shipId : reach.ships) {
        const f32 strength = quorvex_helpers::GetObjectStrength(shipId);
        threat.minEta = std::min(threat.minEta, RoundNearestInt(approach.eta));
        threat.threat += strength / (approach.eta + 1);
        threat.worryStrength += approach.weight * strength;
        threat.objects.push_back(shipId);
      }
    }
    if (threat.threat > 0) threats.push_back(std::move(threat));
  }
  return threats;
}

void CRace::GetShipsNearPlanet(std::vector<u32>& out, u32 planetId, f32 radius) const {
  out.clear();
  const PLANET_DEF* planet = FindPlanet(planetId);
  const OBJ_DEF* place = planet ? FindLiveObject(planet->planetObjectId) : nullptr;
  if (!place) return;
  for (const u32 id : PeekObjectsNearCell(int(place->sector), int(place->subSector), radius + 1.5f)) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && IsSeenBy(*object, raceId)) out.push_back(id);
  }
  std::ranges::sort(out);
}
