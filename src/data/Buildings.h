// The levels of everything that can be built on or above a planet. Level 0 means that nothing is built.
#pragma once

#include "data/RecordTable.h"
#include "data/Records.h"

extern RecordTable<BuildingLevelRecord> tradeBuildings, agricultureBuildings, researchBuildings, industrialBuildings,
    governmentBuildings, entertainmentBuildings, stationBuildings, shipyardBuildings, stargateBuildings,
    barracksBuildings, missileBuildings, beamBuildings;

// Empty for the ship queue and for a number that is no kind.
const RecordTable<BuildingLevelRecord>& GetBuildingTable(Building kind);
