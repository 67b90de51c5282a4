// What buildings cost, how long they take and what may follow. All of it only reads.
//
// Facilities: 0 trade, 1 farming, 2 research, 3 industry, 4 settlement, 5 entertainment. Orbitals: 0 starbase,
// 2 shipyards, 3 stargate. Defences: 0 missile, 1 beam, 2 barracks. "Progress" is the normal price of the work still to
// do, the "next level figure" the price of finishing at once; a rush costs their difference.
#pragma once

#include "data/Records.h"

// A level's record of a building 0..12 as GetPlanetAttribute numbers them; null outside its table.
const BuildingLevelRecord* FindBuildingLevel(int building, int level);
constexpr int OrbitalBuilding(int kind) {
  return kind == 0 ? 6 : kind == 2 ? 7 : kind == 3 ? 8 : -1;
}
constexpr int DefenceBuilding(int kind) {
  return kind == 2 ? 10 : kind == 0 ? 11 : kind == 1 ? 12 : -1;
}

namespace quorvex_helpers {

i32 GetBuildingCost(int level, int kind, int race);
i32 GetOrbitalCost(int level, int kind, int race);
i32 GetDefenceCost(int level, int kind, int race);

i32 GetBuildingProgress(u32 planetId, int kind);
i32 GetOrbitalProgress(u32 planetId, int kind);
i32 GetDefenceProgress(u32 planetId, int kind);
i32 GetBuildingNextLevelFigure(u32 planetId, int kind);
i32 GetOrbitalNextLevelFigure(u32 planetId, int kind);
i32 GetDefenceNextLevelFigure(u32 planetId, int kind);
int GetBuildingTurnsLeft(u32 planetId, int kind);
int GetOrbitalTurnsLeft(u32 planetId, int kind);
int GetDefenceTurnsLeft(u32 planetId, int kind);

int GetBuildingTurnsLeftWithQueue(u32 planetId, int kind);  // of its repair
// The price of repairs: all at once, or with normal at the normal price, of which perTurn takes one turn's part.
i32 UpdatePlanetConstruction(u32 planetId, int kind, bool normal, bool perTurn);
i32 GetBuildingBenefit(u32 planetId, int kind);  // integrity of the undamaged facility
int GetNextBuildingLevelAvailable(u32 planetId, int kind);
i32 GetFreeBuildingSlots(u32 planetId);                // may be negative
bool IsBuildingUnderCapacity(u32 planetId, int kind);  // damaged

i32 GetMaintenancePercent(u32 planetId);
i32 GetFacilityUpkeep(u32 planetId, int levelOffset, int building);

i32 GetQueuedShipValue(u32 planetId, int queue);
i32 GetQueuedShipPaid(u32 planetId, int queue);
int GetShipQueueTurns(u32 planetId, int queue);

}  // namespace quorvex_helpers

i32 GetPlanetMaxBuildings(u32 planetId);
