// Small questions about ships and task forces that the map's panels ask all the time.
#pragma once

#include <functional>
#include <vector>

#include "data/Records.h"
#include "fleet/task_forces/PlayerOrders.h"

namespace galaxyMapView {

inline bool IsMobileShip(const OBJ_DEF& ship) {
  return IsShipClass(ship.shipType);
}
bool CanPlayerSee(const OBJ_DEF& ship);  // the debugging switch counts
bool IsOwnTaskForce(u32 taskForceId);    // likewise
std::vector<u32> GetShips(u32 taskForceId);

// For answers that the player gives later, when the task force may go by another number: its lead ship stands for it.
// Gives the number then, 0 once the ship is gone or somebody else's.
std::function<u32()> FollowTaskForce(u32 taskForceId);

struct TroopRoom {
  u32 aboard = 0, capacity = 0;
};
TroopRoom CountTroopsAt(u32 taskForceId, u32 planetId);  // planet 0: of all ships
// Whether soldiers of that race may go down there or come up.
bool IsOpenForTroops(u32 planetId, int race);

}  // namespace galaxyMapView
