#include "race/building/ShipQueueSlot.h"

#include <algorithm>
#include <cmath>

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"

ShipQueueSlot::ShipQueueSlot(u32 planetId, ShipType type)
    : type(type), planetId(planetId), planet(*FindPlanet(planetId)) {}

bool ShipQueueSlot::IsOpen() const {
  return type != ShipType::Mothership || planet.orbitalLevel[Orbital::Shipyards] != 0;
}

const SHIP_DESIGN& ShipQueueSlot::GetDesign() const {
  return shipDesigns[std::size_t(ShipDesignIndex(planet.owner, type, GetQueuedBranch(planet, type)))];
}

int ShipQueueSlot::GetPercentDone() const {
  const u32 industry = GetDesign().industry;
  const double done = planet.shipQueueProgress[type];
  return industry > 0 ? std::clamp(TruncateToInt(done * 100 / industry), 0, 99) : 99;
}

int ShipQueueSlot::GetTurnsLeft() const {
  return quorvex_helpers::GetShipQueueTurns(planetId, type);
}

int ShipQueueSlot::GetTurnsPerShip() const {
  const double pace = GetShipWork(planetId);
  return pace > 0 ? std::max(1, TruncateToInt(std::ceil(GetDesign().industry / pace))) : endlessTurns;
}

i32 ShipQueueSlot::GetRushPrice() const {
  return ClampToInt(i64{quorvex_helpers::GetQueuedShipValue(planetId, type)} +
                    quorvex_helpers::GetQueuedShipPaid(planetId, type) - GetDesign().cost);
}

bool ShipQueueSlot::ChooseNextDesign() {
  const std::size_t next = (ToNumber(GetQueuedBranch(planet, type)) + 1u) % allDesignBranches.size();
  SetQueuedBranch(planet, type, allDesignBranches[next]);
  planet.shipQueueActive[type] = 0;
  planet.shipQueueRush[type] = 0;
  return true;
}

bool ShipQueueSlot::Remove() {
  if (GetCount() == 0) return false;
  if (--planet.shipQueueActive[type] == 0) planet.shipQueueRush[type] = 0;
  return true;
}

bool ShipQueueSlot::Add() {
  if (GetCount() >= mostShipsOrdered || GetColonyMoney(planet) < GetDesign().cost) return false;
  ++planet.shipQueueActive[type];
  FireRaceEvent("OnShipAddedToQueue", {{"shipType", ToString(int(ToNumber(type)))}});
  return true;
}

bool ShipQueueSlot::ToggleRush() {
  if (GetCount() == 0) return false;
  u8& rush = planet.shipQueueRush[type];
  const bool allowed = GetTurnsLeft() > 1 && GetRushPrice() <= GetColonyMoney(planet);
  rush = !rush && allowed;
  return true;
}
