// Power that a ship's special systems draw while they are switched on.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/designs/Designs.h"
#include "game/GameState.h"

bool CAsh::ToggleShipSystemPower(u32 shipId, u32 slot, u32 powerNeed, bool on) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || slot >= specialSlots || (ship->specialSwitchedOff[slot] == 0) == on) return false;
  const i64 ceiling = std::max<i64>(0, i64(ship->powerCapacity) - quorvex_helpers::GetCoreComponentValues(shipId));
  const i64 power = i32(ship->power), need = powerNeed;
  if (on && power < need) return false;
  ship->specialSwitchedOff[slot] = !on;
  ship->power = u32(std::min(ceiling, on ? power - need : power + need));
  return true;
}
