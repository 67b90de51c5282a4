// The compiled designs in their short form, from which DesignTables makes whole records.
#pragma once

#include "data/Records.h"

struct DesignWeapon {
  u8 tech = 0, emplacements = 1, mount = 0, ammo = 0;
};

struct DesignRow {
  u8 raceId, shipType, slot;
  const char* name;
  u8 role, initiative, imageIndex;
  u8 core[8], specials[8];
  DesignWeapon weapons[8];
};

extern const DesignRow shipDesignRows[176], independentsDesignRows[256];
extern const DesignRow colonyDesignRows[raceSlots], stationDesignRows[raceSlots], shipyardsDesignRows[raceSlots],
    stargateDesignRows[raceSlots], missileDesignRows[raceSlots], fighterDesignRows[raceSlots],
    probeDesignRows[raceSlots];
