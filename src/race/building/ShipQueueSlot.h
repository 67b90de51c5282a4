// What a colony has orders to build of one class of ships.
#pragma once

#include "race/building/ColonyBuilding.h"

constexpr u32 mostShipsOrdered = 100;

class ShipQueueSlot {
 public:
  ShipQueueSlot(u32 planetId, ShipType type);

  bool IsOpen() const;  // motherships need shipyards
  u32 GetCount() const { return planet.shipQueueActive[type]; }
  bool IsRushed() const { return planet.shipQueueRush[type] != 0; }
  const SHIP_DESIGN& GetDesign() const;
  int GetPercentDone() const;  // never 100
  int GetTurnsLeft() const;    // 1000: endless
  int GetTurnsPerShip() const;
  i32 GetRushPrice() const;

  // Each tells whether the order was accepted.
  bool ChooseNextDesign();
  bool Remove();
  bool Add();
  bool ToggleRush();

  const ShipType type;
  const u32 planetId;
  PLANET_DEF& planet;
};
