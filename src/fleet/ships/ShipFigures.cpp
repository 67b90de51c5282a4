#include "fleet/ships/ShipFigures.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/ShipPlacement.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/Reports.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

// Power of a generator and of the condensators beside it.
u32 AddCondensators(i64 base, i64 percent) {
  return u32(std::clamp<i64>(percent > 0 ? base + base * percent / 100 : base, 0, INT32_MAX));
}

}  // namespace

u32 CAsh::GetShipMovementPoints(u32 engine, u32 engineLevel, int race, ShipType shipType, ComponentState engineState,
                                bool full, int percent, bool withModifiers) {
  const bool isMobile = IsShipClass(shipType) || shipType == ShipType::Missile || shipType == ShipType::Squadron;
  if (!isMobile || !engine || !CanBeHarmed(engineState)) return 0;
  const float factor = IsWorking(engineState) ? 1.0f : 0.5f;
  const auto stat = [&](TechStat which) {
    return float(
        GetTechMiscStat(TechnologyOf(CoreSlot::Engine, engine), race, which, ShipType::Scout, int(engineLevel)));
  };
  float points = std::floor(stat(TechStat::Speed) * factor * (full ? 1.0f : 0.5f));
  if (percent < 100) {
    const float bonus = std::floor(stat(TechStat::SpeedInAnomalies) * factor);
    const float share = float(percent) * (bonus + 100) / 10000;
    if (share < 1) points = std::floor(points * share);
  }
  if (withModifiers) points *= GetGlobalSpeedFactor();
  return RoundNearest(points);
}

float GetGlobalSpeedFactor() {
  const ReportsManager::Reports reports = GetModifierRegistry().GetGlobalShipSpeedReports();
  return reports.empty() ? 1 : std::clamp(SumAttribute<float>(reports), 0.0f, 100.0f);
}

u32 CAsh::GetShipPowerAvailable(u32 shipId, int race) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  const ShipType type = ship->shipType;
  i64 base = GetTechMiscStat(TechnologyIn(ship->coreComponent, CoreSlot::Generator), race, TechStat::Power, type,
                             int(ship->coreLevel[CoreSlot::Generator]));
  if (ship->shipType == ShipType::Squadron) base *= ship->fighters;
  i64 percent = 0;
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship->specialKind[slot] != Special::EnergyCondensators) continue;
    percent += GetTechMiscStat(Tech::EnergyCondensators, race, TechStat::First, type, int(ship->specialLevel[slot]));
  }
  return AddCondensators(base, percent);
}

u32 GetDesignPowerAvailable(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId);
  const ShipType type = design.shipType;
  const i64 condensators = std::ranges::count(design.specials, Special::EnergyCondensators);
  const i64 percent =
      condensators ? condensators * GetTechMiscStat(Tech::EnergyCondensators, race, TechStat::First, type) : 0;
  return AddCondensators(GetTechMiscStat(TechnologyIn(design.core, CoreSlot::Generator), race, TechStat::Power, type),
                         percent);
}

u32 CAsh::GetShipSensorRange(u32 shipId, int race) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  const ShipType type = ship->shipType;
  i64 range =
      GetTechMiscStat(Tech::Scanners, race, TechStat::SensorRange, type, int(ship->coreLevel[CoreSlot::Sensors]));
  const Special* scanner = std::ranges::find(ship->specialKind, Special::DeepSpaceScanner);
  if (scanner != std::end(ship->specialKind)) {
    range *= GetTechMiscStat(Tech::DeepSpaceScanner, race, TechStat::First, type,
                             int(ship->specialLevel[scanner - ship->specialKind]));
  }
  return u32(std::clamp<i64>(range, 0, INT32_MAX));
}

i32 GetComponentCapacity(ShipType shipType, u32 level) {
  const double structure = listHulls[shipType].size;
  return RoundNearestInt(structure * level / 5 + structure * 0.5);
}
