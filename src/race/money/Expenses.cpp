// What construction under way will still cost, and the money of ships that were never begun.
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"

using namespace quorvex_helpers;

namespace {

bool IsUnpaid(BuildState state, f32 progress) {
  return IsUnderConstruction(state) && progress == 0;
}

i64 ShipExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (const ShipType queue : allShipClasses) {
    const i64 ordered = planet.shipQueueActive[queue];
    if (ordered == 0 || planet.owner < 0 || planet.owner >= raceSlots) continue;
    const i64 cost = GetRaceDesign(planet.owner, queue, GetQueuedBranch(planet, queue)).cost;
    const bool rushed = planet.shipQueueRush[queue] != 0;
    sum += rushed ? (ordered - 1) * cost + GetQueuedShipPaid(planetId, queue) + GetQueuedShipValue(planetId, queue)
                  : ordered * cost;
  }
  return sum;
}

i64 FacilityExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (const Facility kind : allFacilities) {
    const BuildState state = planet.facilityBuildState[kind];
    if (state == BuildState::Idle) continue;
    if (IsUnpaid(state, planet.facilityBuildProgress[kind])) {
      sum += GetBuildingCost(int(planet.facilityLevel[kind]) + 1, kind, planet.owner);
    }
    if (state == BuildState::Rushed)
      sum += i64{GetBuildingNextLevelFigure(planetId, kind)} - GetBuildingProgress(planetId, kind);
    if (state == BuildState::Repairing && IsBuildingDamaged(planetId, kind)) {
      sum += GetRepairPrice(planetId, kind, true, false);
    }
    if (state == BuildState::RushedRepair) sum += GetRepairPrice(planetId, kind, false, false);
  }
  return sum;
}

i64 OrbitalExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (const Orbital kind : allOrbitals) {
    const BuildState state = planet.orbitalBuildState[kind];
    if (state == BuildState::Idle) continue;
    const int level = GetBuildingLevel(planetId, BuildingOf(kind));
    if (IsUnpaid(state, planet.orbitalBuildProgress[kind])) sum += GetOrbitalCost(level + 1, kind, planet.owner);
    if (state == BuildState::Rushed)
      sum += i64{GetOrbitalNextLevelFigure(planetId, kind)} - GetOrbitalProgress(planetId, kind);
  }
  return sum;
}

i64 DefenceExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (const Defence kind : allDefences) {
    const BuildState state = planet.defenceBuildState[kind];
    if (state == BuildState::Idle) continue;
    if (IsUnpaid(state, planet.defenceBuildProgress[kind])) {
      sum += GetDefenceCost(planet.defenceLevel[kind] + 1, kind, planet.owner);
    }
    if (state == BuildState::Rushed)
      sum += i64{GetDefenceNextLevelFigure(planetId, kind)} - GetDefenceProgress(planetId, kind);
  }
  return sum;
}

}  // namespace

i32 CRace::GetTotalExpenses() const {
  i64 sum = 0;
  for (const u32 id : ColoniesOf(*this)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet) continue;
    sum += ShipExpenses(id, *planet) + FacilityExpenses(id, *planet) + OrbitalExpenses(id, *planet) +
           DefenceExpenses(id, *planet);
  }
  return ClampToInt(sum);
}

void CRace::ReturnPendingPurchases() {
  const auto budgets = ListAllCodes<CodeArray<DesignBranch, i32*, allDesignBranches.size()>>(
      &warBudget, &colonisationBudget, &securityBudget, &warBudget);
  for (const ShipType type : allShipClasses) {
    ShipBuildQueue& queue = buildQueues[type];
    for (; queue.count > 0; --queue.count) {
      const DesignBranch slot = queue.slots[queue.count - 1];
      if (slot > DesignBranch::Offence) continue;
      *budgets[slot] = AddMoney(*budgets[slot], GetRaceDesign(raceId, type, slot).cost);
    }
  }
}
