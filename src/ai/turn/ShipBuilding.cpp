// How a computer player orders ships: what it can pay and command, its queues, and the idle ships that it uses first.
#include <algorithm>
#include <iterator>
#include <ranges>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/forces/RaceObjects.h"

namespace {

// Ships of a mission come from this design slot.
DesignBranch GetMissionDesignSlot(TaskForceType mission) {
  switch (mission) {
    case TaskForceType::Invader:
      return DesignBranch::Invasion;
    case TaskForceType::Attack:
    case TaskForceType::OtherAttack:
      return DesignBranch::Offence;
    case TaskForceType::Patrol:
    case TaskForceType::Guardian:
      return DesignBranch::Defence;
    default:
      return DesignBranch::Exploration;
  }
}

bool Append(ShipBuildQueue& queue, DesignBranch slot) {
  if (queue.count >= std::size(queue.slots)) return false;
  queue.slots[queue.count++] = slot;
  return true;
}

// The task forces of one idle ship of that type and design slot that wait at the planet, in id order.
std::vector<u32> FindIdleShips(int race, ShipType type, DesignBranch slot, u32 homePlanet) {
  std::vector<u32> ships;
  for (const u32 id : TaskForcesOf(race)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (taskForce.shipCount != 1 || taskForce.tfType != TaskForceType::Ships) continue;
    const OBJ_DEF* ship = taskForce.orbitPlanet == homePlanet ? FindLiveObject(taskForce.ships[0]) : nullptr;
    if (ship && ship->shipType == type && ship->designSlot == slot) ships.push_back(taskForce.ships[0]);
  }
  return ships;
}

}  // namespace

i32 CRace::GetSpareCommandPoints() const {
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  if (!points) return 0;
  if (!gameState.commandPointsEnabled) return points->GetCommandPointsAvailable(raceId);
  i64 used = 0;
  for (const u32 id : FindObjectsOf(raceId)) {
    const OBJ_DEF& ship = *FindObject(id);
    if (!IsShipClass(ship.shipType) || ship.designSlot > DesignBranch::Offence) continue;
    if (!quorvex_helpers::IsObjectArmed(id)) continue;
    used += GetDesignCommandPoints(GetRaceDesign(raceId, ship.shipType, ship.designSlot));
  }
  return ClampToInt(i64{points->GetCommandPointCapacity(raceId)} * GetBudgetShares().security / 100 - used);
}

i32 CRace::GetQueuedCommandPoints() const {
  if (!pAsh->commandPointCollector) return 0;
  i32 sum = 0;
  for (const ShipType type : allShipClasses) {
    const ShipBuildQueue& queue = buildQueues[type];
    for (u32 i = 0; i < queue.count; ++i) sum += GetDesignCommandPoints(GetRaceDesign(raceId, type, queue.slots[i]));
    for (const u32 id : ColoniesOf(*this)) {
      const PLANET_DEF* planet = FindPlanet(id);
      if (!planet || planet->shipQueueActive[type] == 0) continue;
      sum += GetDesignCommandPoints(GetRaceDesign(raceId, type, GetQueuedBranch(*planet, type)));
    }
  }
  return sum;
}

bool CRace::QueueScout(DesignBranch slot) {
  return Append(buildQueues[ShipType::Scout], slot);
}
bool CRace::QueueTransport(DesignBranch slot) {
  return Append(buildQueues[ShipType::Transport], slot);
}
bool CRace::QueueCruiser(DesignBranch slot) {
  return Append(buildQueues[ShipType::Cruiser], slot);
}
bool CRace::QueueMothership(DesignBranch slot) {
  return Append(buildQueues[ShipType::Mothership], slot);
}

void CRace::QueueShipBuilds(const ShipRequest& request, DesignBranch designSlot, i32& budget, i32& committed) {
  using Queue = bool (CRace::*)(DesignBranch);
  constexpr auto queues = ListAllCodes<ByShipClass<Queue>>(&CRace::QueueScout, &CRace::QueueTransport,
                                                           &CRace::QueueCruiser, &CRace::QueueMothership);
  const CommandPointCollector* points = gameState.commandPointsEnabled ? pAsh->commandPointCollector.get() : nullptr;
  for (const ShipType type : allShipClasses) {
    const SHIP_DESIGN& design = GetRaceDesign(raceId, type, designSlot);
    const int weight = GetDesignCommandPoints(design);
    const Queue queue = queues[type];
    for (u32 wanted = request.ships[type]; wanted > 0; --wanted) {
      if (points && weight > 0) {
        const int available = points->GetCommandPointCapacity(raceId) - points->GetCommandPointsUsed(raceId);
        if (available < weight || available < GetQueuedCommandPoints() + weight) break;
      }
      if (i64{budget} - committed < i64{design.cost}) break;
      if ((this->*queue)(designSlot)) committed = ClampToInt(i64{committed} + design.cost);
    }
  }
}

ShipRequest CRace::AssembleTaskForce(TaskForceType mission, const ShipRequest& request, u32 homePlanet) {
  ShipRequest missing = request;
  std::vector<u32> ships;
  for (const ShipType type : allShipClasses | std::views::reverse) {
    if (missing.ships[type] == 0) continue;
    for (const u32 shipId : FindIdleShips(raceId, type, GetMissionDesignSlot(mission), homePlanet)) {
      if (missing.ships[type] == 0 || ships.size() >= maxShipsPerTaskForce) break;
      ships.push_back(shipId);
      --missing.ships[type];
    }
  }
  missing.taskForceId = 0;
  const bool complete = std::all_of(std::begin(missing.ships), std::end(missing.ships), [](u32 n) { return n == 0; });
  if (!complete || ships.empty()) return missing;

  TASKFORCE_DEF& lead = *FindTaskForce(FindObject(ships[0])->taskForceId);
  lead.tfType = mission;
  lead.order = Order::None;
  // Each merged task force goes, and another one may take its id: the lead is found again by its first ship.
  for (const u32 ship : ships) quorvex_helpers::MoveShipToTaskForce(ship, TaskForceOf(ships[0], raceId));
  missing.taskForceId = TaskForceOf(ships[0], raceId);
  return missing;
}
