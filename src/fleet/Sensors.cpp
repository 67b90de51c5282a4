#include "fleet/Sensors.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/Designs.h"
#include "fleet/GalaxyGrid.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "race/TechFigures.h"

namespace {

i32 GetHidingStat(u32 objectId, bool (*find)(int&, const OBJ_DEF&), Technology device) {
  const OBJ_DEF* object = FindObject(objectId);
  int slot = -1;
  if (!object || !find(slot, *object)) return 0;
  return quorvex_helpers::GetTechMiscStat(device, GetTechRace(object->owner), TechStat::HidingJamming, object->shipType,
                                          int(object->specialLevel[slot]));
}

}  // namespace

namespace quorvex_helpers {

i32 GetScanRange(u32 objectId, int& efficiency) {
  efficiency = 0;
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return 0;
  const ComponentState sensors = object->coreState[CoreSlot::Sensors];
  efficiency = IsWorking(sensors) ? 100 : sensors == ComponentState::Damaged ? 50 : 0;
  const i64 bonus = 100 + GetTechMiscStat(Tech::Scanners, GetTechRace(object->owner), TechStat::SensorsInAnomalies);
  const i64 factor = i64(pAsh->GetCellSensorPercent(object->sector, object->subSector)) * bonus;
  return i32(factor < 10000 ? i64(object->scanRange) * factor / 10000 : i64(object->scanRange));
}

i32 GetSlotType14Stat(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType14, Tech::CloakingDevice);
}

i32 GetSlotType15Stat(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType15, Tech::StealthDevice);
}

i32 GetDetectionValue(u32 target, u32 observer, i32 observerX, i32 observerY, i32 targetX, i32 targetY, i32 cloak,
                      i32 stealth) {
  const OBJ_DEF* seen = FindObject(target);
  const OBJ_DEF* looking = FindObject(observer);
  if (!seen || !looking) return 0;
  if (seen->owner == looking->owner) return fullySeen;
  const PLANET_DEF* planet = FindPlanet(seen->planetId);
  if (planet && planet->planetObjectFlag == WorldStatus::Homeworld) return 1;  // everybody knows the homeworlds

  int efficiency = 0;
  const i64 range = i64(GetScanRange(observer, efficiency)) * efficiency / 100;
  const double distance = MapDistance({observerX, observerY}, {targetX, targetY});
  if (range <= 0 || distance > double(range)) return 0;
  const int hiding = std::min(100, cloak + stealth);
  if (hiding > 0 && RandomInt(0, 100) <= hiding) return 0;
  return std::max(1, i32(double(looking->scanStrength) * (100 - 50 * distance / double(range)) / 10));
}

}  // namespace quorvex_helpers
