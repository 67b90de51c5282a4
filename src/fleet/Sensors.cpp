#include "fleet/Sensors.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/Designs.h"
#include "fleet/GalaxyGrid.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "race/TechFigures.h"

namespace {

constexpr i32 fullySeen = 999999;

i32 GetHidingStat(u32 objectId, bool (*find)(int&, const OBJ_DEF&), int tech) {
  const OBJ_DEF* object = FindObject(objectId);
  int slot = -1;
  if (!object || !find(slot, *object)) return 0;
  return quorvex_helpers::GetTechMiscStat(2, tech, GetTechRace(object->owner), 2, int(object->shipType),
                                          int(object->specialLevel[slot]));
}

}  // namespace

namespace quorvex_helpers {

i32 GetScanRange(u32 objectId, int& efficiency) {
  efficiency = 0;
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return 0;
  efficiency = object->coreState[1] == 0 ? 100 : object->coreState[1] == 1 ? 50 : 0;
  const i64 bonus = 100 + GetTechMiscStat(2, 1, GetTechRace(object->owner), 3);
  const i64 factor = i64(pAsh->GetCellSensorPercent(object->sector, object->subSector)) * bonus;
  return i32(factor < 10000 ? i64(object->scanRange) * factor / 10000 : i64(object->scanRange));
}

i32 GetSlotType14Stat(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType14, 8);
}

i32 GetSlotType15Stat(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType15, 9);
}

i32 GetDetectionValue(u32 target, u32 observer, i32 observerX, i32 observerY, i32 targetX, i32 targetY, i32 cloak,
                      i32 stealth) {
  const OBJ_DEF* seen = FindObject(target);
  const OBJ_DEF* looking = FindObject(observer);
  if (!seen || !looking) return 0;
  if (seen->owner == looking->owner) return fullySeen;
  const PLANET_DEF* planet = FindPlanet(seen->planetId);
  if (planet && planet->planetObjectFlag == 1) return 1;  // everybody knows the homeworlds

  int efficiency = 0;
  const i64 range = i64(GetScanRange(observer, efficiency)) * efficiency / 100;
  const double distance = MapDistance({observerX, observerY}, {targetX, targetY});
  if (range <= 0 || distance > double(range)) return 0;
  const int hiding = std::min(100, cloak + stealth);
  if (hiding > 0 && RandomInt(0, 100) <= hiding) return 0;
  return std::max(1, i32(double(looking->scanStrength) * (100 - 50 * distance / double(range)) / 10));
}

}  // namespace quorvex_helpers
