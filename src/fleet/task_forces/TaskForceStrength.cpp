#include "fleet/task_forces/TaskForceStrength.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

namespace {

// The four ship types' figures as shares of the divisor; zeros for none.
template <class Figure>
ByShipClass<float> ByType(float divisor, Figure figure) {
  ByShipClass<float> shares{};
  if (std::abs(divisor) <= FloatEpsilon) return shares;
  for (const ShipType type : allShipClasses) shares[type] = figure(IsShipOfTypeFilter(type)) / divisor;
  return shares;
}

u32 TroopsOf(u32 shipId, bool useCapacity, u32 owner) {
  const OBJ_DEF& ship = *FindObject(shipId);
  if (useCapacity) return GetObjectExtension(shipId).GetTroopCapacity();
  const PLANET_DEF* planet = ship.shipType == ShipType::Planet ? FindPlanet(ship.planetId) : nullptr;
  return planet ? planet->troops[owner] : ship.soldiers;
}

}  // namespace

std::function<bool(u32)> IsShipOfTypeFilter(ShipType shipType) {
  return ship_filters::IsOfType(shipType);
}

float GetTaskForceStrength(u32 tfId, bool flag, const std::function<bool(u32)>& filter) {
  if (!FindTaskForce(tfId)) return 0;
  float sum = 0;
  for (const u32 id : TaskForceHandle(tfId).GetShipIds()) {
    if (FindLiveObject(id) && filter(id)) sum += quorvex_helpers::GetObjectStrength(id, flag);
  }
  return sum;
}

ByShipClass<float> GetTaskForceStrengthByType(u32 tfId, float divisor) {
  return ByType(divisor, [tfId](const auto& filter) { return GetTaskForceStrength(tfId, false, filter); });
}

float GetTaskForceTroopStrength(u32 tfId, bool defender, Climate climate, bool useCapacity,
                                const std::function<bool(u32)>& filter) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const CRace* race = taskForce ? FindRace(int(taskForce->owner)) : nullptr;
  if (!race) return 0;
  i64 troops = 0;
  for (const u32 id : TaskForceHandle(tfId).GetShipIds()) {
    if (FindLiveObject(id) && filter(id)) troops += TroopsOf(id, useCapacity, taskForce->owner);
  }
  const int mode = quorvex_helpers::GetKindFactor(race->raceId);
  return float(troops * race->GetGroundCombatBonus(defender, climate, mode, true));
}

ByShipClass<float> GetTaskForceTroopStrengthByType(u32 tfId, Climate climate, float divisor, bool useCapacity) {
  return ByType(divisor, [=](const auto& filter) {
    return GetTaskForceTroopStrength(tfId, false, climate, useCapacity, filter);
  });
}
