// Figures of a ship that follow from its technology: speed, power, sensors, shields.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/Designs.h"
#include "fleet/ShipPlacement.h"
#include "foundation/Numbers.h"
#include "game/GameState.h"
#include "quest/Reports.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

constexpr u32 squadron = 10, energyCondensators = 20, deepSpaceScanner = 43;

// Power of a generator and of the condensators beside it.
u32 AddCondensators(i64 base, i64 percent) {
  return u32(std::clamp<i64>(percent > 0 ? base + base * percent / 100 : base, 0, INT32_MAX));
}

}  // namespace

u32 CAsh::GetShipMovementPoints(u32 engine, u32 engineLevel, int race, u32 shipType, int mode, bool full, int percent,
                                bool withModifiers) {
  const bool isMobile = shipType <= 3 || shipType == 8 || shipType == 10;
  if (!isMobile || !engine || mode < 0 || mode > 1) return 0;
  const float factor = mode == 0 ? 1.0f : 0.5f;
  float points =
      std::floor(float(GetTechMiscStat(0, int(engine), race, 1, 0, int(engineLevel))) * factor * (full ? 1.0f : 0.5f));
  if (percent < 100) {
    const float bonus = std::floor(float(GetTechMiscStat(0, int(engine), race, 2, 0, int(engineLevel))) * factor);
    const float share = float(percent) * (bonus + 100) / 10000;
    if (share < 1) points = std::floor(points * share);
  }
  if (withModifiers) {
    const ReportsManager::Reports reports = GetModifierRegistry().GetGlobalShipSpeedReports();
    if (!reports.empty()) points *= std::clamp(SumAttribute<float>(reports), 0.0f, 100.0f);
  }
  return RoundNearest(points);
}

u32 CAsh::GetShipPowerAvailable(u32 shipId, int race) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  const int type = int(ship->shipType);
  i64 base = GetTechMiscStat(0, int(ship->coreComponent[4]), race, 1, type, int(ship->coreLevel[4]));
  if (ship->shipType == squadron) base *= ship->fighters;
  i64 percent = 0;
  for (int slot = 0; slot < 8; ++slot) {
    if (ship->specialKind[slot] != energyCondensators) continue;
    percent += GetTechMiscStat(4, 13, race, 1, type, int(ship->specialLevel[slot]));
  }
  return AddCondensators(base, percent);
}

u32 GetDesignPowerAvailable(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId), type = int(design.shipType);
  const i64 condensators = std::ranges::count(design.specials, energyCondensators);
  const i64 percent = condensators ? condensators * GetTechMiscStat(4, 13, race, 1, type) : 0;
  return AddCondensators(GetTechMiscStat(0, int(design.core[4]), race, 1, type), percent);
}

u32 CAsh::GetShipSensorRange(u32 shipId, int race) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  const int type = int(ship->shipType);
  i64 range = GetTechMiscStat(2, 1, race, 1, type, int(ship->coreLevel[1]));
  const u32* scanner = std::ranges::find(ship->specialKind, deepSpaceScanner);
  if (scanner != std::end(ship->specialKind)) {
    range *= GetTechMiscStat(6, 7, race, 1, type, int(ship->specialLevel[scanner - ship->specialKind]));
  }
  return u32(std::clamp<i64>(range, 0, INT32_MAX));
}

i32 GetComponentCapacity(u32 shipType, u32 level) {
  const double structure = listHulls[shipType].size;
  return RoundNearestInt(structure * level / 5 + structure * 0.5);
}
