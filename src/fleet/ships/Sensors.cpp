#include "fleet/ships/Sensors.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Random.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "galaxy/RoughDistance.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

namespace {

i32 GetHidingStat(u32 objectId, bool (*find)(int&, const OBJ_DEF&), Technology device) {
  const OBJ_DEF* object = FindObject(objectId);
  int slot = -1;
  if (!object || !HasHidingDevice(*object) || !find(slot, *object)) return 0;
  return quorvex_helpers::GetTechMiscStat(device, GetTechRace(object->owner), TechStat::HidingJamming, object->shipType,
                                          int(object->specialLevel[slot]));
}

int GetScanEfficiency(const OBJ_DEF& object) {
  const ComponentState sensors = object.coreState[CoreSlot::Sensors];
  return IsWorking(sensors) ? 100 : sensors == ComponentState::Damaged ? 50 : 0;
}

i32 GetAnomalyBonus(u32 owner) {
  return quorvex_helpers::GetTechMiscStat(Tech::Scanners, GetTechRace(owner), TechStat::SensorsInAnomalies);
}

i32 ScaleScanRange(const OBJ_DEF& object, u32 cellPercent, i32 anomalyBonus) {
  const i64 factor = i64(cellPercent) * (100 + anomalyBonus);
  return i32(factor < 10000 ? i64(object.scanRange) * factor / 10000 : i64(object.scanRange));
}

}  // namespace

namespace quorvex_helpers {

i32 GetScanRange(u32 objectId, int& efficiency) {
  efficiency = 0;
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return 0;
  efficiency = GetScanEfficiency(*object);
  return ScaleScanRange(*object, pAsh->GetCellSensorPercent(object->sector, object->subSector),
                        GetAnomalyBonus(object->owner));
}

i32 GetCloakFigure(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType14, Tech::CloakingDevice);
}

i32 GetStealthFigure(u32 objectId) {
  return GetHidingStat(objectId, FindOperationalSlotType15, Tech::StealthDevice);
}

i32 GetDetectionValue(u32 target, u32 observer, i32 observerX, i32 observerY, i32 targetX, i32 targetY, i32 cloak,
                      i32 stealth) {
  const OBJ_DEF* seen = FindObject(target);
  const OBJ_DEF* looking = FindObject(observer);
  if (!seen || !looking) return 0;
  if (seen->owner == looking->owner) return fullySeen;
  if (IsKnownToAll(*seen)) return 1;
  const GalaxyPoint from{observerX, observerY}, to{targetX, targetY};
  if (IsSurelyFarther(from, to, looking->scanRange)) return 0;

  int efficiency = 0;
  const i64 range = GetScanRange(observer, efficiency);
  const i32 value = GetDetectionAt(MapDistance(from, to), *looking, range * efficiency / 100);
  const int hiding = std::min(100, cloak + stealth);
  return value > 0 && hiding > 0 && RandomInt(0, 100) <= hiding ? 0 : value;
}

}  // namespace quorvex_helpers

bool IsSeenByPlayer(const OBJ_DEF& object) {
  const int player = GetPlayerId();
  const bool isSeen = IsSeenBy(object, u32(player)) || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces);
  if (IsOrbital(object.shipType)) return isSeen || quorvex_helpers::AreAllied(int(object.owner), player);
  return isSeen && !IsInHyperspace(object);
}

bool IsKnownToAll(const OBJ_DEF& object) {
  const PLANET_DEF* planet = FindPlanet(object.planetId);
  return planet && planet->planetObjectFlag == WorldStatus::Homeworld;
}

i64 DetectionRanges::Reckon(const OBJ_DEF& observer) {
  std::optional<i32>& bonus = anomalyBonus_[observer.owner];
  if (!bonus) bonus = GetAnomalyBonus(observer.owner);
  if (const GalaxyCell cell{observer.sector, observer.subSector}; cell != cell_) {
    cell_ = cell;
    cellPercent_ = pAsh->GetCellSensorPercent(cell.sector, cell.subSector);
  }
  return i64(ScaleScanRange(observer, cellPercent_, *bonus)) * GetScanEfficiency(observer) / 100;
}
