// How a computer player orders ships: what it can pay and command, its queues, and the idle ships that it uses first.
#include <algorithm>
#include <iterator>
#include <vector>

#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "data/RaceTables.h"
#include "fleet/CommandPoints.h"
#include "fleet/Designs.h"
#include "fleet/ShipQueries.h"
#include "fleet/TaskForces.h"
#include "game/GameState.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/ShipBuilding.h"
#include "race/TaskForceOrders.h"

namespace {

// Ships of a mission come from this design slot.
int GetMissionDesignSlot(int mission) {
  switch (mission) {
    case 5:
      return 0;
    case 6:
    case 9:
      return 3;
    case 8:
    case 15:
      return 2;
    default:
      return 1;
  }
}

bool Append(ShipBuildQueue& queue, u8 slot) {
  if (queue.count >= std::size(queue.slots)) return false;
  queue.slots[queue.count++] = slot;
  return true;
}

// The task forces of one idle ship of that type and design slot that wait at the planet, in id order.
std::vector<u32> FindIdleShips(int race, u32 type, int slot, u32 homePlanet) {
  std::vector<u32> ships;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    if (static_cast<int>(taskForce.owner) != race || taskForce.shipCount != 1 || taskForce.tfType != 0) continue;
    const OBJ_DEF* ship = taskForce.orbitPlanet == homePlanet ? FindLiveObject(taskForce.ships[0]) : nullptr;
    if (ship && ship->shipType == type && ship->designSlot == slot) ships.push_back(taskForce.ships[0]);
  }
  return ships;
}

}  // namespace

const SHIP_DESIGN& GetRaceDesign(int race, int type, int slot) {
  return shipDesigns[(race * 4 + type) * 4 + slot];
}

int GetDesignCommandPoints(const SHIP_DESIGN& design) {
  return design.shipType <= 3 && quorvex_helpers::IsDesignArmed(design) ? static_cast<int>(design.shipType) + 1 : 0;
}

i32 CRace::GetSpareCommandPoints() const {
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  if (!points) return 0;
  i64 used = 0;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || static_cast<int>(ship->owner) != raceId || ship->shipType > 3 || ship->designSlot > 3) continue;
    if (!quorvex_helpers::IsObjectArmed(id)) continue;
    used += GetDesignCommandPoints(GetRaceDesign(raceId, static_cast<int>(ship->shipType), ship->designSlot));
  }
  return ClampToInt(i64{points->GetCommandPointCapacity(raceId)} * GetBudgetShares().security / 100 - used);
}

i32 CRace::GetQueuedCommandPoints() const {
  if (!pAsh->commandPointCollector) return 0;
  i32 sum = 0;
  for (int type = 0; type < 4; ++type) {
    const ShipBuildQueue& queue = buildQueues[type];
    for (u32 i = 0; i < queue.count; ++i) sum += GetDesignCommandPoints(GetRaceDesign(raceId, type, queue.slots[i]));
    for (u32 i = 0; i < colonyCount; ++i) {
      const PLANET_DEF* planet = FindPlanet(colonies[i]);
      if (!planet || planet->shipQueueActive[type] == 0) continue;
      sum += GetDesignCommandPoints(GetRaceDesign(raceId, type, static_cast<int>(planet->shipQueueDesign[type])));
    }
  }
  return sum;
}

bool CRace::QueueScout(u8 slot) {
  return Append(buildQueues[0], slot);
}
bool CRace::QueueTransport(u8 slot) {
  return Append(buildQueues[1], slot);
}
bool CRace::QueueCruiser(u8 slot) {
  return Append(buildQueues[2], slot);
}
bool CRace::QueueMothership(u8 slot) {
  return Append(buildQueues[3], slot);
}

void CRace::QueueShipBuilds(const ShipRequest& request, int designSlot, i32& budget, i32& committed) {
  using Queue = bool (CRace::*)(u8);
  constexpr Queue queues[4] = {&CRace::QueueScout, &CRace::QueueTransport, &CRace::QueueCruiser,
                               &CRace::QueueMothership};
  const CommandPointCollector* points = gameState.commandPointsEnabled ? pAsh->commandPointCollector.get() : nullptr;
  for (int type = 0; type < 4; ++type) {
    const SHIP_DESIGN& design = GetRaceDesign(raceId, type, designSlot);
    const int weight = GetDesignCommandPoints(design);
    const Queue queue = queues[type];
    for (u32 wanted = request.ships[type]; wanted > 0; --wanted) {
      if (points) {
        const int available = points->GetCommandPointCapacity(raceId) - points->GetCommandPointsUsed(raceId);
        if (available < weight || available < GetQueuedCommandPoints() + weight) break;
      }
      if (i64{budget} - committed < i64{design.cost}) break;
      if ((this->*queue)(static_cast<u8>(designSlot))) committed = ClampToInt(i64{committed} + design.cost);
    }
  }
}

ShipRequest CRace::AssembleTaskForce(int mission, const ShipRequest& request, u32 homePlanet) {
  ShipRequest missing = request;
  std::vector<u32> ships;
  for (int type = 3; type >= 0; --type) {
    if (missing.ships[type] == 0) continue;
    for (const u32 shipId : FindIdleShips(raceId, type, GetMissionDesignSlot(mission), homePlanet)) {
      if (missing.ships[type] == 0 || ships.size() >= 10) break;
      ships.push_back(shipId);
      --missing.ships[type];
    }
  }
  missing.taskForceId = 0;
  const bool complete = std::all_of(std::begin(missing.ships), std::end(missing.ships), [](u32 n) { return n == 0; });
  if (!complete || ships.empty()) return missing;

  TASKFORCE_DEF& lead = *FindTaskForce(FindObject(ships[0])->taskForceId);
  lead.tfType = static_cast<u32>(mission);
  lead.order = 0;
  // Each merged task force goes, and another one may take its id: the lead is found again by its first ship.
  for (std::size_t i = 1; i < ships.size(); ++i) {
    const u32 emptied = FindObject(ships[i])->taskForceId;
    RemoveShipFromTaskForce(ships[i]);
    AddShipToTaskForce(ships[i], FindObject(ships[0])->taskForceId);
    quorvex_helpers::DeleteTaskforce(emptied);
  }
  missing.taskForceId = FindObject(ships[0])->taskForceId;
  return missing;
}
