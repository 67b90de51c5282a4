// Who sees whom, and what the player's objects scan. Every amount that an object adds somewhere is remembered, so that
// it can be taken back exactly.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/ObjectVisibilityWatch.h"
#include "fleet/Sensors.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "game/SpatialIndex.h"

using namespace quorvex_helpers;

namespace {

constexpr i32 visibilityReach = 12000;

void Lower(i32& value, i32 amount) {
  value = i32(std::clamp<i64>(i64{value} - amount, 0, INT32_MAX));
}

void Raise(i32& value, i32 amount) {
  value = i32(std::min<i64>(fullySeen, i64{value} + amount));
}

std::vector<VisibilityLink>::iterator FindLink(std::vector<VisibilityLink>& links, u32 other) {
  return std::find_if(links.begin(), links.end(), [&](const VisibilityLink& link) { return link.other == other; });
}

// The objects that may see one at this place or be seen from there. Home worlds are seen from farther away.
void FindCandidates(int x, int y, int size, std::vector<u32>& out) {
  const i32 reach = i32(std::min<u32>(GetWidestScanRange(), visibilityReach - 1)) + 1;
  FindObjectsInArea(out, f32(x - reach), f32(y - reach), f32(2 * reach + size), f32(2 * reach + size));
  for (const auto& [sector, star, orbit] : pAsh->homeworlds) {
    const STAR_DEF* system = FindStar(star);
    if (!system || orbit - 1 >= 9) continue;
    const PLANET_DEF* planet = FindPlanet(system->planetIds[orbit - 1]);
    const OBJ_DEF* object =
        planet && planet->planetObjectFlag == WorldStatus::Homeworld ? FindLiveObject(planet->planetObjectId) : nullptr;
    if (!object || std::abs(object->positionX - x) > visibilityReach ||
        std::abs(object->positionY - y) > visibilityReach)
      continue;
    const auto place = std::ranges::lower_bound(out, planet->planetObjectId);
    if (place == out.end() || *place != planet->planetObjectId) out.insert(place, planet->planetObjectId);
  }
}

bool TakesPart(const OBJ_DEF& ship) {
  return !ship.locked && ship.order != ShipAction::Free;
}

}  // namespace

void ObjDef_Extension::RemoveVisibility(bool alsoReceived) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  for (const VisibilityLink& link : nearObjects) {
    ObjDef_Extension* other = FindObjectExtension(link.other);
    OBJ_DEF* otherShip = FindObject(link.other);
    if (!other || !otherShip) continue;
    if (otherShip->owner != ship->owner && ship->owner < u32(maxOwners)) {
      Lower(otherShip->visibility[ship->owner], link.given);
    }
    const auto back = FindLink(other->nearObjects, shipId);
    if (back == other->nearObjects.end()) continue;
    if (alsoReceived && otherShip->owner != ship->owner && otherShip->owner < u32(maxOwners)) {
      Lower(ship->visibility[otherShip->owner], back->given);
    }
    *back = other->nearObjects.back();
    other->nearObjects.pop_back();
  }
  nearObjects.clear();
}

void ObjDef_Extension::AddVisibility(int x, int y, int stat14, int stat15) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || ship->owner >= u32(maxOwners)) return;
  ship->visibility[ship->owner] = fullySeen;
  NoteScanRange(ship->scanRange);
  static std::vector<u32> candidates;
  FindCandidates(x, y, int(ship->width / viewPixelsPerUnit), candidates);
  for (const u32 other : candidates) {
    const OBJ_DEF* otherShip = FindLiveObject(other);
    if (otherShip && otherShip->owner != ship->owner) LinkTo(other, x, y, stat14, stat15);
  }
}

void ObjDef_Extension::LinkTo(u32 other, int x, int y, int stat14, int stat15) {
  OBJ_DEF& ship = *FindObject(shipId);
  OBJ_DEF& otherShip = *FindObject(other);
  if (otherShip.owner >= u32(maxOwners)) return;
  const i32 given = GetDetectionValue(other, shipId, x, y, otherShip.positionX, otherShip.positionY,
                                      GetSlotType14Stat(other), GetSlotType15Stat(other));
  const i32 received = GetDetectionValue(shipId, other, otherShip.positionX, otherShip.positionY, x, y, stat14, stat15);
  if (given == 0 && received == 0) return;
  Raise(otherShip.visibility[ship.owner], given);
  Raise(ship.visibility[otherShip.owner], received);
  nearObjects.push_back({other, given});
  GetObjectExtension(other).nearObjects.push_back({shipId, received});
}

void ObjDef_Extension::RefileAt(int x, int y) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const f32 size = f32(ship.width / viewPixelsPerUnit);
  GetObjectIndex().Remove(shipId);
  if (!GetObjectIndex().Insert(f32(x), f32(y), size, size, shipId)) {
    WriteLog("Logs/errorlog.txt", "Invalid position in quad-tree", true);
  }
}

void ObjDef_Extension::OnPositionChanged(int x, int y) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  UpdateScanCoverage(x, y, false);
  RemoveVisibility(true);
  if (!TakesPart(*ship)) return;
  AddVisibility(x, y, GetSlotType14Stat(shipId), GetSlotType15Stat(shipId));
  RefileAt(x, y);
}

void ObjDef_Extension::RefreshVisibility() {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !TakesPart(*ship)) return;
  const ObjectVisibilityWatch watch(shipId);
  RemoveVisibility(true);
  AddVisibility(ship->positionX, ship->positionY, GetSlotType14Stat(shipId), GetSlotType15Stat(shipId));
  RefileAt(ship->positionX, ship->positionY);
}

void ObjDef_Extension::ChangeOwner(int newOwner) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || newOwner < 0 || newOwner >= maxOwners || ship->owner == u32(newOwner)) return;
  const u32 oldOwner = ship->owner;
  InitObjectSignals().ownerChanging.Emit(shipId, int(oldOwner), newOwner);
  const ObjectVisibilityWatch watch(shipId);
  RemoveVisibility(true);
  if (oldOwner < u32(maxOwners)) ship->visibility[oldOwner] = 0;
  ship->visibility[newOwner] = fullySeen;

  // The links and the coverage are the new owner's. He gets the record only from the caller.
  ship->owner = u32(newOwner);
  UpdateScanCoverage(ship->positionX, ship->positionY, false);
  if (TakesPart(*ship)) {
    AddVisibility(ship->positionX, ship->positionY, GetSlotType14Stat(shipId), GetSlotType15Stat(shipId));
  }
  ship->owner = oldOwner;

  Clear();
  RelocateRefits(shipId, int(oldOwner));
}

void ObjDef_Extension::UpdateScanCoverage(int x, int y, bool skipAdd) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  for (const auto& [cell, value] : scanCells) Lower(pAsh->cellCounters[cell], value);
  scanCells.clear();
  if (skipAdd || ship->owner != pAsh->playerRaceId || !TakesPart(*ship)) return;
  int efficiency = 0;
  const i32 range = GetScanRange(shipId, efficiency);
  if (efficiency >= 100) AddScanCoverage(x, y, range);
}

void ObjDef_Extension::AddScanCoverage(int x, int y, int range) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const auto clip = [](i64 value, i32 size) { return i32(value < 1 ? 0 : std::min<i64>(value, size - 1)); };
  const GalaxyCell low = CellOfPoint(clip(i64(x) - range, galaxyWidth), clip(i64(y) - range, galaxyHeight));
  const GalaxyCell high = CellOfPoint(clip(i64(x) + range, galaxyWidth), clip(i64(y) + range, galaxyHeight));
  const GalaxyCell own = CellOfPoint(clip(x, galaxyWidth), clip(y, galaxyHeight));
  const bool oneSector = low.sector == high.sector;
  for (u32 sector = low.sector; sector <= high.sector; ++sector) {
    const u32 last = oneSector ? high.subSector : 100;
    for (u32 subSector = oneSector ? low.subSector : 1; subSector <= last; ++subSector) {
      const GalaxyCell cell = {sector, subSector};
      double value = double(range) * ship.scanStrength / 100;
      if (!(cell == own)) {
        const double dx = (x / subSectorWidth - i32(CellColumn(cell))) * double(subSectorWidth);
        const double dy = (y / subSectorHeight - i32(CellRow(cell))) * double(subSectorHeight) / mapAspect;
        const double squared = dx * dx + dy * dy;
        if (squared > double(range) * range || squared == 0) continue;
        value = double(range) * ship.scanStrength / std::sqrt(squared);
      }
      const i32 amount = i32(std::min(value, 1e6));
      if (amount == 0) continue;
      const u32 index = u32(GetCellIndex(sector, subSector));
      pAsh->cellCounters[index] = std::max(0, pAsh->cellCounters[index] + amount);
      scanCells[index] = amount;
    }
  }
}
