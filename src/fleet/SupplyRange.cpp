// Which sub-sectors lie within reach of a task force's supplies.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/CRace.h"

namespace {

bool MaySupply(u32 owner, int planetOwner) {
  if (planetOwner < 0) return false;
  if (owner >= raceSlots || int(owner) == planetOwner) return true;
  const CRace* race = planetOwner < raceSlots ? pAsh->races[owner] : nullptr;
  if (!race) return false;
  return race->relation[planetOwner] == RelationAlliance ||
         race->GetAgreementTerms(planetOwner, AgreementSuppliesAid) > 0;
}

// On a map of square sub-sectors.
void MarkDisc(std::array<std::bitset<100>, 6>& map, GalaxyCell centre, double range) {
  const i32 column = i32(CellColumn(centre)), row = i32(CellRow(centre));
  for (u32 sector = 1; sector <= 6; ++sector) {
    for (u32 subSector = 1; subSector <= 100; ++subSector) {
      const double dx = (column - i32(CellColumn({sector, subSector}))) * double(subSectorWidth);
      const double dy = (row - i32(CellRow({sector, subSector}))) * double(subSectorWidth);
      if (dx * dx + dy * dy <= range * range) map[sector - 1].set(subSector - 1);
    }
  }
}

}  // namespace

void TaskForceHandle::RebuildSupplyRangeMap() {
  if (!record) return;
  for (std::bitset<100>& sector : extension->supplyRange) sector.reset();
  if (!record->shipCount) return;
  const double range = quorvex_helpers::GetTaskForceStrength(tfId, false);
  std::bitset<maxStars + 1> done;  // planets of one system reach equally far
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet || planet->starId > u32(maxStars) || done[planet->starId] || !MaySupply(record->owner, planet->owner)) {
      continue;
    }
    const GalaxyCell cell = CellOfStar(planet->starId);
    if (!cell.IsValid() || (record->owner < raceSlots && quorvex_helpers::FindThreatsToPlanet(id) != 0)) continue;
    done.set(planet->starId);
    MarkDisc(extension->supplyRange, cell, range);
  }
}
