// What happens to a colony as a whole: its works are stopped, its people dwindle, somebody is on the way to found it.
#pragma once

#include "data/Records.h"

class CRace;

// Why a race can't settle on a planet, whomever it sends.
enum class ColonyObstacle { None, Owned, Uninhabitable };
ColonyObstacle FindColonyObstacle(const CRace& race, u32 planetId);

namespace quorvex_helpers {
// Stops all works. The orbitals are destroyed, or go to the race.
void ResetColony(int race, u32 planetId, bool destroy);
void RemoveAllTroops(u32 planetId);
u32 FindColoniseOrder(int race, u32 planetId);
bool CancelColoniseOrders(int race, u32 planetId);
u32 FindColoniseTaskForce(int race, u32 planetId, bool nearest);
}  // namespace quorvex_helpers

// What follows from a planet's climate alone.
void SetClimateFlags(PLANET_DEF& planet);

u32 DrawCapacity(u32 size);  // how many people may live on a planet of that size
u32 InitPlanetPollution(u32 planetId);
void RerollPlanetForClimate(u32 planetId);
