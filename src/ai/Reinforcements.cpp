#include "ai/Reinforcements.h"

#include <algorithm>

#include "ai/FleetPlanner.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceStrength.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"

namespace {

u32 Take(std::vector<u32>& ships, std::size_t index) {
  const u32 ship = ships[index];
  ships.erase(ships.begin() + std::ptrdiff_t(index));
  return ship;
}

// From a list with the largest first: one large ship, some middle-sized and the smallest ones.
std::vector<u32> PickMixedShips(std::vector<u32>& ships) {
  enum Place { First, Middle, Last };
  constexpr Place places[maxShipsPerTaskForce] = {First, Last, Last, Last, Middle, Middle, Last, Last, Last, Last};
  std::vector<u32> picked;
  for (const Place place : places) {
    if (ships.empty()) break;
    const std::size_t middle = std::max<std::size_t>(ships.size() / 2, 1) - 1;
    picked.push_back(Take(ships, place == First ? 0 : place == Middle ? middle : ships.size() - 1));
  }
  return picked;
}

// 0 when the race has lost the ship that was to lead the others: each task force that goes is an event for scripts.
u32 Regroup(int race, std::vector<u32>& ships) {
  const std::vector<u32> picked = PickMixedShips(ships);
  for (const u32 ship : picked) quorvex_helpers::MoveShipToTaskForce(ship, TaskForceOf(picked[0], race));
  return TaskForceOf(picked[0], race);
}

}  // namespace

void SendReinforcements(int race, TargetList& list, u32 targetId, Order order, bool invasion, Climate climate, f32 need,
                        std::vector<u32>& ships) {
  std::ranges::stable_sort(ships, std::greater{}, [](u32 id) { return FindObject(id)->shipType; });
  for (std::size_t left = std::max<std::size_t>(ships.size() / maxShipsPerTaskForce, 1); left > 0; --left) {
    if (need <= FloatEpsilon || ships.empty()) return;
    const u32 tfId = Regroup(race, ships);
    TargetList::TargetTy* target = list.Find(targetId, order);
    if (!target) return;
    if (!tfId) continue;
    if (std::ranges::count(target->taskForces, tfId) == 0) target->taskForces.push_back(tfId);
    FindTaskForce(tfId)->tfType = MissionCodeForOrder(order);
    need -= invasion ? GetTaskForceTroopStrength(tfId, false, climate, false, ship_filters::AnyShip())
                     : GetTaskForceStrength(tfId, false, ship_filters::AnyShip());
  }
}

void ReassessAssigned(TargetList::TargetTy& target) {
  std::erase_if(target.taskForces, [](u32 tfId) { return !TaskForceHandle(tfId).HasTroopsAboard(); });
}
