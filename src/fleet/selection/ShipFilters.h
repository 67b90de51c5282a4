// Questions about one object, made once and asked of many ids. A filter keeps copies of what it was made with and reads
// the tables at each call. Ids must name existing records; put IsValidShip first where that isn't sure.
#pragma once

#include <functional>
#include <vector>

#include "data/Records.h"

using ShipFilter = std::function<bool(u32 shipId)>;

namespace ship_filters {

ShipFilter AnyShip();
ShipFilter IsValidShip();
ShipFilter IsNotDestroyed();
ShipFilter IsLocked();
ShipFilter IsOfType(ShipType shipType);
ShipFilter IsOfAnyType(std::vector<ShipType> shipTypes);
ShipFilter IsMobileShip();
ShipFilter IsImmobile();
ShipFilter IsOneOf(std::vector<u32> ships);
ShipFilter Or(ShipFilter first, ShipFilter second);

ShipFilter IsMajorRaceShip();
ShipFilter OwnedByRace(int race);
ShipFilter OwnedByPlayer();
ShipFilter OwnedByAnyRace(std::vector<int> races);
ShipFilter OwnerHasRelation(int race, Relation relation);
ShipFilter IsFriendlyTo(u32 ship);
ShipFilter IsFriendlyToAny(std::vector<u32> ships);
ShipFilter IsHostileToRace(int race);
ShipFilter IsHostileTo(u32 ship);
ShipFilter IsHostileToAll(std::vector<u32> ships);  // true for an empty list

ShipFilter IsArmed();  // only a planet's object with a usable weapon is armed in this sense
ShipFilter CanAttackPlanets();
ShipFilter HasTroops();
ShipFilter IsInCombat();
ShipFilter HasTaskforceOrderIn(std::vector<Order> orders);
ShipFilter IsTargetedByAny(std::vector<u32> ships);
ShipFilter IsOrbitalAtPlanet(u32 planetId);

u32 ToShipId(int id);
u32 ObjDefToShipId(const OBJ_DEF* record);  // a record of the object table

}  // namespace ship_filters
