// Small questions about ships and task forces that the map's panels ask all the time.
#pragma once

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

struct TroopRoom {
  u32 aboard = 0, capacity = 0;
};
TroopRoom CountTroopsAt(u32 taskForceId, u32 planetId);  // planet 0: of all ships
// Whether soldiers of that race may go down there or come up.
bool IsOpenForTroops(u32 planetId, int race);

}  // namespace galaxyMapView
