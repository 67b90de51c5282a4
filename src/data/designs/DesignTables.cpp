#include "data/designs/DesignTables.h"

#include <algorithm>
#include <cstring>

#include "data/designs/DesignRows.h"

namespace {

SHIP_DESIGN MakeDesign(const DesignRow& row) {
  SHIP_DESIGN design = {};
  std::strncpy(design.name, row.name, sizeof design.name - 1);
  design.raceId = row.raceId;
  design.shipType = ShipType(row.shipType);
  design.role = ShipRole(row.role);
  design.initiative = row.initiative;
  design.imageIndex = row.imageIndex;
  design.slot = row.slot;
  for (int i = 0; i < 8; ++i) {
    design.core[allCoreSlots[i]] = row.core[i];
    design.specials[i] = Special(row.specials[i]);
    design.weaponTechs[i] = WeaponTech(row.weapons[i].tech);
    design.emplacements[i] = row.weapons[i].emplacements;
    design.mounts[i] = Mount(row.weapons[i].mount);
    design.ammo[i] = row.weapons[i].ammo;
  }
  return design;
}

template <std::size_t count>
struct Defaults {
  SHIP_DESIGN designs[count];
  explicit Defaults(const DesignRow (&rows)[count]) { std::transform(rows, rows + count, designs, MakeDesign); }
};

Defaults ships(shipDesignRows);
Defaults independents(independentsDesignRows);
Defaults stations(stationDesignRows), colonies(colonyDesignRows), shipyards(shipyardsDesignRows),
    stargates(stargateDesignRows), missiles(missileDesignRows), fighters(fighterDesignRows), probes(probeDesignRows);

SHIP_DESIGN liveProbes[raceSlots], liveIndependents[256];

void Copy(const RecordTable<SHIP_DESIGN>& from, const RecordTable<SHIP_DESIGN>& to) {
  std::copy(from.begin(), from.end(), to.begin());
}

}  // namespace

DesignBlock designBlock;

RecordTable<SHIP_DESIGN> shipDesigns(designBlock.shipDesigns), stationDesigns(designBlock.stationDesigns),
    colonyDesigns(designBlock.colonyDesigns), shipyardsDesigns(designBlock.shipyardsDesigns),
    stargateDesigns(designBlock.stargateDesigns), missileDesigns(designBlock.missileDesigns),
    fighterDesigns(designBlock.fighterDesigns), probeDesigns(liveProbes), independentsDesigns(liveIndependents);

RecordTable<SHIP_DESIGN> shipDesignDefaults(ships.designs), stationDesignDefaults(stations.designs),
    colonyDesignDefaults(colonies.designs), shipyardsDesignDefaults(shipyards.designs),
    stargateDesignDefaults(stargates.designs), missileDesignDefaults(missiles.designs),
    fighterDesignDefaults(fighters.designs), probeDesignDefaults(probes.designs),
    independentsDesignDefaults(independents.designs);

void CopyDefaultDesigns() {
  Copy(shipDesignDefaults, shipDesigns);
  Copy(stationDesignDefaults, stationDesigns);
  Copy(colonyDesignDefaults, colonyDesigns);
  Copy(shipyardsDesignDefaults, shipyardsDesigns);
  Copy(stargateDesignDefaults, stargateDesigns);
  Copy(missileDesignDefaults, missileDesigns);
  Copy(fighterDesignDefaults, fighterDesigns);
  Copy(probeDesignDefaults, probeDesigns);
  Copy(independentsDesignDefaults, independentsDesigns);
}

// So that the rules have designs to work with before any game state is reset.
[[maybe_unused]] static const bool filledAtStart = (CopyDefaultDesigns(), true);
