// How much hostile force can soon be at each of a race's colonies.
#include <algorithm>
#include <limits>
#include <span>

#include "ai/ObjectsNearCell.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/movement/GalaxyGrid.h"
#include "fleet/movement/RoughDistance.h"
#include "fleet/movement/Stargates.h"
#include "fleet/movement/TravelTime.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Numbers.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/objects/ObjectExtension.h"
#include "game/objects/Visibility.h"
#include "race/CRace.h"

namespace {

struct Approach {
  f32 eta;     // turns until the ship can be there
  f32 weight;  // how much of it counts, 0 nothing
};

// Where a ship is and goes, and how far its task force gets in a turn at most. It spares most pairs of ship and colony
// the exact travel time.
struct Reach {
  GalaxyPoint place, destination;
  std::optional<GalaxyPoint> linkEnd;  // of the system where it is
  int owner;
  bool atStargate;
  double distance;

  explicit Reach(u32 shipId) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(FindObject(shipId)->taskForceId);
    const OBJ_DEF& lead = *FindObject(taskForce.ships[0]);
    const Vector2 target = GetObjectExtension(shipId).GetTaskForceMoveTarget();
    place = PositionOf(lead);
    destination = {i32(target.x), i32(target.y)};
    const u32 starId = quorvex_helpers::GetSystemInSubSector(lead.sector, lead.subSector);
    owner = int(taskForce.owner);
    atStargate = FindFriendlyStargatePlanet(starId, owner) != 0;
    if (const u32 linked = FindLinkedStar(starId, owner)) linkEnd = CellCentre(CellOfStar(linked));
    distance = TravelSpeed(taskForce);
  }

  bool Includes(GalaxyPoint point, u32 starThere) const {
    const auto isNear = [&](GalaxyPoint from) { return !IsSurelyFarther(from, point, distance); };
    return isNear(place) || isNear(destination) || (linkEnd && isNear(*linkEnd)) ||
           (atStargate && FindFriendlyStargatePlanet(starThere, owner));
  }
};

Approach GetApproach(u32 shipId, u32 planetId) {
  const u32 tfId = FindObject(shipId)->taskForceId;
  const Vector2 place = GetPlanetPosition(planetId, 1, true);
  const f32 eta = pAsh->GetTaskforceTravelTime(tfId, i32(place.x), i32(place.y));
  if (eta < 1) return {eta, 1};
  const Vector2 destination = GetObjectExtension(shipId).GetTaskForceMoveTarget();
  const f32 etaFromThere = pAsh->GetTaskforceTravelTime(tfId, RoundNearestInt(place.x), RoundNearestInt(place.y),
                                                        i32(destination.x), i32(destination.y));
  const bool headsHere = etaFromThere >= 0.01f && etaFromThere <= 1;
  return {eta, headsHere ? 1.0f : eta == 1 ? 0.25f : 0.0f};
}

void AddSeenShips(const TASKFORCE_DEF& taskForce, int race, bool takeAll, std::vector<u32>& out) {
  for (const u32 id : ShipsOf(taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || IsInHyperspace(*ship) || !IsShipOrProbe(ship->shipType)) continue;
    const bool own = int(taskForce.owner) == race;
    if (takeAll || own || IsSeenBy(*ship, race)) out.push_back(id);
  }
}

}  // namespace

void CRace::GetThreatCandidates(bool takeAll, std::vector<u32>& out) const {
  out.clear();
  for (const TASKFORCE_DEF& taskForce : std::span(taskForceTable, gameState.taskForceCount)) {
    AddSeenShips(taskForce, raceId, takeAll, out);
  }
}

std::vector<ColonyThreat> CRace::GetColonyThreats(bool, const ThreatFilter& filter) const {
  if (!filter.everyRace && GetRelation(filter.race) < Relation::Hostile) return {};
  std::vector<u32> ships;
  for (const TASKFORCE_DEF& taskForce : std::span(taskForceTable, gameState.taskForceCount)) {
    const int owner = int(taskForce.owner);
    if ((filter.everyRace || owner == filter.race) && GetRelation(owner) >= Relation::Hostile) {
      AddSeenShips(taskForce, raceId, false, ships);
    }
  }
  std::erase_if(ships, [&](u32 id) {
    const OBJ_DEF& ship = *FindObject(id);
    return !IsShipClass(ship.shipType) || GetRelation(int(ship.owner)) < Relation::Hostile;
  });
  const std::vector<Reach> reaches(ships.begin(), ships.end());
  std::vector<ColonyThreat> threats;
  for (u32 i = 0; i < colonyCount && !ships.empty(); ++i) {
    ColonyThreat threat = {colonies[i], std::numeric_limits<i32>::max(), 0, 0, {}};
    const Vector2 place = GetPlanetPosition(colonies[i], 1, true);
    const GalaxyPoint point{i32(place.x), i32(place.y)};
    const GalaxyCell cell = CellOfPoint(point.x, point.y);
    const u32 starId = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
    for (std::size_t n = 0; n < ships.size(); ++n) {
      if (!reaches[n].Includes(point, starId)) continue;
      const u32 shipId = ships[n];
      const Approach approach = GetApproach(shipId, colonies[i]);
      if (approach.weight == 0) continue;
      const f32 strength = quorvex_helpers::GetObjectStrength(shipId);
      threat.minEta = std::min(threat.minEta, RoundNearestInt(approach.eta));
      threat.threat += strength / (approach.eta + 1);
      threat.worryStrength += approach.weight * strength;
      threat.objects.push_back(shipId);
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
