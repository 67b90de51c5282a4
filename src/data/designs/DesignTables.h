// The designs of all ships, orbitals and planet defences. The live tables are filled from the defaults whenever the
// game state is reset; the first seven lie together as a block of the save game.
#pragma once

#include "data/RecordTable.h"
#include "data/Records.h"

extern DesignBlock designBlock;

extern RecordTable<SHIP_DESIGN> shipDesigns;  // (race * 4 + class) * 4 + design
extern RecordTable<SHIP_DESIGN> stationDesigns, colonyDesigns, shipyardsDesigns, stargateDesigns, missileDesigns,
    fighterDesigns, probeDesigns;                     // by race 0 to 10
extern RecordTable<SHIP_DESIGN> independentsDesigns;  // ((owner - 11) * 4 + class) * 4 + design

// A mod or a language replaces the names.
extern RecordTable<SHIP_DESIGN> shipDesignDefaults, stationDesignDefaults, colonyDesignDefaults,
    shipyardsDesignDefaults, stargateDesignDefaults, missileDesignDefaults, fighterDesignDefaults, probeDesignDefaults,
    independentsDesignDefaults;

// Fills all live tables from their defaults.
void CopyDefaultDesigns();

inline int ShipDesignIndex(int race, ShipType shipClass, DesignBranch branch) {
  return (race * 4 + int(shipClass)) * 4 + int(branch);
}

inline ShipType GetDesignClass(std::size_t designIndex) {
  return allShipClasses[designIndex / allDesignBranches.size() % allShipClasses.size()];
}

inline const SHIP_DESIGN& GetRaceDesign(int race, ShipType type, DesignBranch slot) {
  return shipDesigns[ShipDesignIndex(race, type, slot)];
}
