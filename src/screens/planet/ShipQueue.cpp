#include "screens/planet/ShipQueue.h"

#include <algorithm>
#include <cmath>

#include "data/DesignTables.h"
#include "fleet/Designs.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/Arithmetic.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"

ShipQueueSlot::ShipQueueSlot(u32 planetId, int type) : type(type), planetId(planetId), planet(*FindPlanet(planetId)) {}

bool ShipQueueSlot::IsOpen() const {
  constexpr int mothership = 3, shipyards = 1;
  return type != mothership || planet.orbitalLevel[shipyards] != 0;
}

const SHIP_DESIGN& ShipQueueSlot::GetDesign() const {
  return shipDesigns[static_cast<std::size_t>(
      ShipDesignIndex(planet.owner, type, static_cast<int>(planet.shipQueueDesign[type])))];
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
  const double pace = FindColonyOwner(planet)->GetShipProductionRatio(planetId).ratio;
  constexpr int endless = 1000;
  return pace > 0 ? std::max(1, TruncateToInt(std::ceil(GetDesign().industry / pace))) : endless;
}

i32 ShipQueueSlot::GetRushPrice() const {
  return ClampToInt(i64{quorvex_helpers::GetQueuedShipValue(planetId, type)} +
                    quorvex_helpers::GetQueuedShipPaid(planetId, type) - GetDesign().cost);
}

bool ShipQueueSlot::ChooseNextDesign() {
  planet.shipQueueDesign[type] = (planet.shipQueueDesign[type] + 1) % 4;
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
  FireRaceEvent("OnShipAddedToQueue", {{"shipType", ToString(type)}});
  return true;
}

bool ShipQueueSlot::ToggleRush() {
  if (GetCount() == 0) return false;
  u8& rush = planet.shipQueueRush[type];
  const bool allowed = GetTurnsLeft() > 1 && GetRushPrice() <= GetColonyMoney(planet);
  rush = !rush && allowed;
  return true;
}
