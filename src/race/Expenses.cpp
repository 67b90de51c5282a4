// What construction under way will still cost, and the money of ships that were never begun.
#include "data/DesignTables.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/Arithmetic.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"

using namespace quorvex_helpers;

namespace {

bool IsUnpaid(u32 state, f32 progress) {
  return (state == 1 || state == 2) && progress == 0;
}

i64 ShipExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (int queue = 0; queue < 4; ++queue) {
    const i64 ordered = planet.shipQueueActive[queue];
    if (ordered == 0 || planet.owner < 0 || planet.owner >= raceSlots) continue;
    const i64 cost = shipDesigns[(planet.owner * 4 + queue) * 4 + planet.shipQueueDesign[queue]].cost;
    const bool rushed = planet.shipQueueRush[queue] != 0;
    sum += rushed ? (ordered - 1) * cost + GetQueuedShipPaid(planetId, queue) + GetQueuedShipValue(planetId, queue)
                  : ordered * cost;
  }
  return sum;
}

i64 FacilityExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (int kind = 0; kind < 6; ++kind) {
    const u32 state = planet.facilityBuildState[kind];
    if (IsUnpaid(state, planet.facilityBuildProgress[kind])) {
      sum += GetBuildingCost(static_cast<int>(planet.facilityLevel[kind]) + 1, kind, planet.owner);
    }
    if (state == 2) sum += i64{GetBuildingNextLevelFigure(planetId, kind)} - GetBuildingProgress(planetId, kind);
    if (state == 3 && IsBuildingUnderCapacity(planetId, kind)) {
      sum += UpdatePlanetConstruction(planetId, kind, true, false);
    }
    if (state == 4) sum += UpdatePlanetConstruction(planetId, kind, false, false);
  }
  return sum;
}

i64 OrbitalExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (const int kind : {0, 2, 3}) {
    const u32 state = planet.orbitalBuildState[kind];
    const int level = GetPlanetAttribute(planetId, OrbitalBuilding(kind));
    if (IsUnpaid(state, planet.orbitalBuildProgress[kind])) sum += GetOrbitalCost(level + 1, kind, planet.owner);
    if (state == 2) sum += i64{GetOrbitalNextLevelFigure(planetId, kind)} - GetOrbitalProgress(planetId, kind);
  }
  return sum;
}

i64 DefenceExpenses(u32 planetId, const PLANET_DEF& planet) {
  i64 sum = 0;
  for (int kind = 0; kind < 3; ++kind) {
    const u32 state = planet.defenceBuildState[kind];
    if (IsUnpaid(state, planet.defenceBuildProgress[kind])) {
      sum += GetDefenceCost(planet.defenceLevel[kind] + 1, kind, planet.owner);
    }
    if (state == 2) sum += i64{GetDefenceNextLevelFigure(planetId, kind)} - GetDefenceProgress(planetId, kind);
  }
  return sum;
}

}  // namespace

i32 CRace::GetTotalExpenses() const {
  i64 sum = 0;
  for (u32 i = 0; i < colonyCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(colonies[i]);
    if (!planet) continue;
    sum += ShipExpenses(colonies[i], *planet) + FacilityExpenses(colonies[i], *planet) +
           OrbitalExpenses(colonies[i], *planet) + DefenceExpenses(colonies[i], *planet);
  }
  return ClampToInt(sum);
}

void CRace::ReturnPendingPurchases() {
  i32* const budgets[4] = {&warBudget, &colonisationBudget, &securityBudget, &warBudget};  // by design slot
  for (int type = 0; type < 4; ++type) {
    ShipBuildQueue& queue = buildQueues[type];
    for (; queue.count > 0; --queue.count) {
      const u8 slot = queue.slots[queue.count - 1];
      if (slot > 3) continue;
      *budgets[slot] = AddMoney(*budgets[slot], shipDesigns[(raceId * 4 + type) * 4 + slot].cost);
    }
  }
}
