// What buildings cost, how long they take and what may follow. All of it only reads.
//
// "Progress" is the normal price of the work still to do, the "next level figure" the price of finishing at once; a
// rush costs their difference.
#pragma once

#include "data/Records.h"

// Null outside its table.
const BuildingLevelRecord* FindBuildingLevel(Building building, int level);

constexpr int endlessTurns = 1000;  // of a project without production

namespace quorvex_helpers {

i32 GetBuildingCost(int level, Facility kind, int race);
i32 GetOrbitalCost(int level, Orbital kind, int race);
i32 GetDefenceCost(int level, Defence kind, int race);

i32 GetBuildingProgress(u32 planetId, Facility kind);
i32 GetOrbitalProgress(u32 planetId, Orbital kind);
i32 GetDefenceProgress(u32 planetId, Defence kind);
i32 GetBuildingNextLevelFigure(u32 planetId, Facility kind);
i32 GetOrbitalNextLevelFigure(u32 planetId, Orbital kind);
i32 GetDefenceNextLevelFigure(u32 planetId, Defence kind);
int GetBuildingTurnsLeft(u32 planetId, Facility kind);
int GetOrbitalTurnsLeft(u32 planetId, Orbital kind);
int GetDefenceTurnsLeft(u32 planetId, Defence kind);

int GetBuildingTurnsLeftWithQueue(u32 planetId, Facility kind);  // of its repair
// The price of repairs: all at once, or with normal at the normal price, of which perTurn takes one turn's part.
i32 GetRepairPrice(u32 planetId, Facility kind, bool normal, bool perTurn);
i32 GetFullStructure(u32 planetId, Facility kind);  // integrity of the undamaged facility
int GetNextBuildingLevelAvailable(u32 planetId, Facility kind);
i32 GetFreeBuildingSlots(u32 planetId);  // may be negative
bool IsBuildingDamaged(u32 planetId, Facility kind);

i32 GetMaintenancePercent(u32 planetId);
i32 GetFacilityUpkeep(u32 planetId, int levelOffset, Building building);

i32 GetQueuedShipValue(u32 planetId, ShipType queue);
i32 GetQueuedShipPaid(u32 planetId, ShipType queue);
int GetShipQueueTurns(u32 planetId, ShipType queue);

}  // namespace quorvex_helpers

i32 GetPlanetMaxBuildings(u32 planetId);
i32 GetShipWork(u32 planetId);  // what a colony adds to each of its ship queues in a turn
