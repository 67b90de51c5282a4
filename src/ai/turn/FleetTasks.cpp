// The standing tasks of a computer player's fleet, and how its shipyards get their work.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/Missions.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/money/RaceMoney.h"

using namespace quorvex_helpers;

namespace {

constexpr ShipRequest oneScout = {0, {1, 0, 0, 0}};
constexpr ShipRequest oneTransport = {0, {0, 1, 0, 0}};
constexpr ShipRequest guardShips = {0, {1, 1, 1, 0}};

std::vector<u32> FindIdleTaskForces(int race, TaskForceType mission) {
  std::vector<u32> result = FindTaskForces(race, mission);
  std::erase_if(result, [](u32 id) { return FindTaskForce(id)->order != Order::None; });
  return result;
}

bool HasColonyPod(const OBJ_DEF& ship) {
  return HasWorking(ship, Special::ColonyPods);
}

// The harder the game, the poorer the worlds that computer players settle.
u32 GetLeastWorth() {
  const int easing = pAsh->IsClassicScenario() ? 1 : 0;
  const int level = gameState.setupLevel + easing;
  return level >= 4 ? 1 : level == 3 ? 5 : 10;
}

// Only as many ships as the spare command points allow.
ShipRequest TrimRequest(int race, ShipRequest request, i32& points) {
  for (const ShipType type : allShipClasses) {
    const int weight = GetDesignCommandPoints(GetRaceDesign(race, type, DesignBranch::Defence));
    u32 kept = 0;
    for (; kept < request.ships[type] && pAsh->commandPointCollector && weight <= points; ++kept) points -= weight;
    request.ships[type] = kept;
  }
  return request;
}

// The race's money after its expenses. Each rush changes them, and nothing else here does.
class RushMoney {
 public:
  explicit RushMoney(const CRace& race) : race_(race) { Reckon(); }

  void Reckon() { money_ = i64{race_.treasury} - race_.GetTotalExpenses(); }
  bool Allows(int share, i64 price) const { return price <= money_ / 100 * share / 4; }

 private:
  const CRace& race_;
  i64 money_;
};

void GatherOrQueue(CRace& race, TaskForceType mission, const ShipRequest& request, u32 homePlanet, i32& missions,
                   i32 limit) {
  if (missions >= limit) return;
  const ShipRequest missing = race.AssembleTaskForce(mission, request, homePlanet);
  if (missing.taskForceId) {
    ++missions;
  } else {
    race.QueueShipBuilds(missing, DesignBranch::Exploration, race.colonisationBudget, race.colonisationSpent);
  }
}

// A ship whose rush costs little is rushed; one that has become dear is not any more.
void RushShips(CRace& race) {
  const BudgetShares& shares = race.GetBudgetShares();
  RushMoney money(race);
  for (const u32 planetId : ColoniesOf(race)) {
    PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) continue;
    for (const ShipType queue : allShipClasses) {
      if (planet->shipQueueActive[queue] == 0) continue;
      const SHIP_DESIGN& design = GetRaceDesign(race.raceId, queue, GetQueuedBranch(*planet, queue));
      const i64 price = i64{GetQueuedShipPaid(planetId, queue)} + GetQueuedShipValue(planetId, queue) - design.cost;
      if (money.Allows(shares.colonisation + shares.war, price) && GetShipQueueTurns(planetId, queue) > 1) {
        planet->shipQueueRush[queue] = !planet->shipQueueRush[queue];
        money.Reckon();
      }
    }
  }
}

}  // namespace

void CRace::CountTransports() {
  transportCount = 0;
  for (const u32 id : TaskForcesOf(raceId)) {
    transportCount += i32(CountShips(*FindTaskForce(id), [](const OBJ_DEF& ship) {
      return ship.shipType == ShipType::Transport && ship.designSlot == DesignBranch::Invasion;
    }));
  }
}

bool CRace::SendColonyShips(u32 homePlanet) {
  GatherOrQueue(*this, TaskForceType::Colonizer, oneTransport, homePlanet, colonyShipMissions, colonyShipMissionLimit);
  for (const u32 tfId : FindIdleTaskForces(raceId, TaskForceType::Colonizer)) {
    if (CountShips(*FindTaskForce(tfId), HasColonyPod) == 0) {
      if (!SetTaskForceOrder(tfId, 0, this, Order::ReturnHome, 0)) return true;
      continue;
    }
    const u32 target = FindColonisationTarget(tfId, GetLeastWorth());
    if (target == 0) return false;
    SetTaskForceOrder(tfId, target, this, Order::Colonize, 0);
  }
  return true;
}

void CRace::SendPlanetScouts(u32 homePlanet) {
  GatherOrQueue(*this, TaskForceType::Explorer, oneScout, homePlanet, scoutMissions, scoutMissionLimit);
  for (const u32 tfId : FindIdleTaskForces(raceId, TaskForceType::Explorer)) {
    const u32 planetId = FindPlanetToSurvey(tfId);
    if (planetId == 0 || !StopTaskForceShips(tfId)) return;
    SetTaskForceDigOrder(tfId, planetId);
  }
}

void CRace::SendExplorerScouts(u32 homePlanet) {
  GatherOrQueue(*this, TaskForceType::Explorer, oneScout, homePlanet, scoutMissions, scoutMissionLimit);
  for (const u32 tfId : FindIdleTaskForces(raceId, TaskForceType::Explorer)) {
    if (!HasUnclaimedUnexploredSystem()) return;
    const u32 systemId = FindSystemToExplore(tfId);
    if (!SetTaskForceOrder(tfId, systemId, this, systemId ? Order::SurveyStar : Order::ReturnHome, 0)) return;
  }
}

bool CRace::GuardCapital(u32 homePlanet) {
  i32 points = GetSpareCommandPoints();
  if (points <= 0) return false;
  const std::span<const u32> planets = ColoniesOf(*this);
  const auto capital = std::ranges::find_if(planets, [](u32 planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    return planet && planet->facilityLevel[Facility::Settlement] == capitalLevel && !planet->guarded;
  });
  if (capital == planets.end()) return true;
  const u32 planetId = *capital;
  const ShipRequest missing = AssembleTaskForce(TaskForceType::Guardian, guardShips, homePlanet);
  if (missing.taskForceId == 0) {
    QueueShipBuilds(TrimRequest(raceId, missing, points), DesignBranch::Defence, securityBudget, securitySpent);
    return true;
  }
  FindPlanet(planetId)->guarded = 1;
  FindTaskForce(missing.taskForceId)->orbitPlanet = planetId;
  if (StopTaskForceShips(missing.taskForceId)) SetTaskForceDockOrder(missing.taskForceId, planetId);
  return true;
}

bool CRace::GuardColonySystems(u32 homePlanet) {
  i32 points = GetSpareCommandPoints();
  if (points <= 0) return false;
  for (u32 systemId = 1; systemId <= systemCount; ++systemId) {
    STAR_DEF* star = FindStar(systemId);
    if (!star || GetPresenceAt(raceId, int(star->sector), int(star->subSector)) == 0) continue;
    if (const TASKFORCE_DEF* guard = FindTaskForce(star->pickets[raceId])) {
      if (guard->order == Order::None && StopTaskForceShips(star->pickets[raceId])) {
        SetTaskForcePatrolOrder(star->pickets[raceId], star->sector, star->subSector);
      }
      continue;
    }
    u64 population = 0;
    u32 firstColony = 0;
    for (const u32 id : PlanetsOf(*star)) {
      const PLANET_DEF* planet = FindPlanet(id);
      if (!planet || planet->owner != raceId) continue;
      population += planet->population;
      if (!firstColony) firstColony = id;
    }
    if (population < 1000000) continue;
    const ShipRequest missing = AssembleTaskForce(TaskForceType::Patrol, oneScout, homePlanet);
    if (missing.taskForceId == 0) {
      QueueShipBuilds(TrimRequest(raceId, missing, points), DesignBranch::Defence, securityBudget, securitySpent);
      continue;
    }
    star->pickets[raceId] = missing.taskForceId;
    FindTaskForce(missing.taskForceId)->orbitPlanet = firstColony;
    if (StopTaskForceShips(missing.taskForceId)) {
      SetTaskForcePatrolOrder(missing.taskForceId, star->sector, star->subSector);
    }
  }
  return true;
}

void CRace::RankShipyards() {
  std::vector<std::pair<i32, u32>> ranking;  // ship production, planet
  for (const u32 id : ColoniesOf(*this)) {
    ranking.emplace_back(TruncateToInt(GetShipProductionRatio(id).ratio), id);
  }
  std::stable_sort(ranking.begin(), ranking.end(), [](auto& a, auto& b) { return a.first > b.first; });
  std::fill(std::begin(topShipyards), std::end(topShipyards), 0);
  for (std::size_t i = 0; i < std::min(ranking.size(), std::size(topShipyards)); ++i)
    topShipyards[i] = ranking[i].second;
}

void CRace::AssignShipQueues() {
  const u32 capital = GetCapitalPlanet();
  if (topShipyards[0] == 0) topShipyards[0] = capital;
  for (const u32 planetId : topShipyards) {
    PLANET_DEF* planet = planetId ? FindPlanet(planetId) : nullptr;
    if (!planet) continue;
    for (const ShipType type : allShipClasses) {
      ShipBuildQueue& queue = buildQueues[type];
      if (queue.count == 0 || planet->shipQueueActive[type] != 0) continue;
      const DesignBranch slot = queue.slots[0];
      if (planetId != capital && (slot == DesignBranch::Exploration || slot == DesignBranch::Defence)) continue;
      if (type == ShipType::Mothership && planet->orbitalLevel[Orbital::Shipyards] == 0) continue;
      planet->shipQueueActive[type] = 1;
      SetQueuedBranch(*planet, type, slot);
      std::copy(queue.slots + 1, queue.slots + queue.count, queue.slots);
      --queue.count;
    }
  }
  if (gameState.setupLevel >= 2) RushShips(*this);
}

void CRace::BuyConstruction() {
  if (gameState.setupLevel < 2) return;
  const BudgetShares& shares = GetBudgetShares();
  RushMoney money(*this);
  const auto rush = [&money](BuildState& state, BuildState rushed) {
    state = rushed;
    money.Reckon();
  };
  for (const u32 planetId : ColoniesOf(*this)) {
    PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) continue;
    for (const Facility kind : allFacilities) {
      BuildState& state = planet->facilityBuildState[kind];
      if (state == BuildState::Building && planet->facilityIntegrity[kind] >= f32(GetFullStructure(planetId, kind)) &&
          GetNextBuildingLevelAvailable(planetId, kind) != 0 &&
          money.Allows(shares.development,
                       i64{GetBuildingNextLevelFigure(planetId, kind)} - GetBuildingProgress(planetId, kind)) &&
          GetBuildingTurnsLeft(planetId, kind) > 1) {
        rush(state, BuildState::Rushed);
      } else if (state == BuildState::Repairing &&
                 money.Allows(shares.development, i64{GetRepairPrice(planetId, kind, false, false)} -
                                                      GetRepairPrice(planetId, kind, true, false)) &&
                 GetBuildingTurnsLeftWithQueue(planetId, kind) > 1) {
        rush(state, BuildState::RushedRepair);
      }
    }
    for (const Orbital kind : allOrbitals) {
      BuildState& state = planet->orbitalBuildState[kind];
      if (state == BuildState::Building &&
          money.Allows(shares.security,
                       i64{GetOrbitalNextLevelFigure(planetId, kind)} - GetOrbitalProgress(planetId, kind)) &&
          GetOrbitalTurnsLeft(planetId, kind) > 1) {
        rush(state, BuildState::Rushed);
      }
    }
    for (const Defence kind : allDefences) {
      BuildState& state = planet->defenceBuildState[kind];
      if (state == BuildState::Building &&
          money.Allows(shares.security,
                       i64{GetDefenceNextLevelFigure(planetId, kind)} - GetDefenceProgress(planetId, kind)) &&
          GetDefenceTurnsLeft(planetId, kind) > 1) {
        rush(state, BuildState::Rushed);
      }
    }
  }
}
