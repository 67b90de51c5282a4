// Who sees whom, and what the player's objects scan. Every amount that an object adds somewhere is remembered, so that
// it can be taken back exactly.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/movement/GalaxyGrid.h"
#include "fleet/ships/ObjectVisibilityWatch.h"
#include "fleet/ships/Sensors.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/objects/ObjectExtension.h"
#include "game/objects/SpatialIndex.h"

using namespace quorvex_helpers;

namespace {

constexpr i32 visibilityReach = 12000;
constexpr i32 filingMargin = 64;  // at the galaxy's edge an object is filed a little further in than it stands

void Lower(i32& value, i32 amount) {
  value = i32(std::clamp<i64>(i64{value} - amount, 0, INT32_MAX));
}

void Raise(i32& value, i32 amount) {
  value = i32(std::min<i64>(fullySeen, i64{value} + amount));
}

// The link that answers one of that object's. A home world has links to most of the galaxy, so a search is only for
// links that have just been loaded.
VisibilityLink* FindBackLink(u32 shipId, const VisibilityLink& link, ObjDef_Extension& other) {
  std::vector<VisibilityLink>& links = other.nearObjects;
  if (link.back < links.size() && links[link.back].other == shipId) return &links[link.back];
  const auto found = std::ranges::find(links, shipId, &VisibilityLink::other);
  return found == links.end() ? nullptr : &*found;
}

// The objects that may see one at this place or be seen from there, in no fixed order.
void FindCandidates(int x, int y, const OBJ_DEF& ship, std::vector<u32>& out) {
  const i32 size = i32(ship.width / viewPixelsPerUnit);
  const i32 reach = i32(std::min<u32>(GetWidestScanRange(), visibilityReach - 1)) + 1;
  // Ranges reach about half as far up and down the map. A home world is seen from the whole square.
  const bool byRange = !IsKnownToAll(ship) && GetMisfiledObjects().empty();
  const i32 reachY = byRange ? i32(std::min<double>(reach, GetWidestScanRange() * mapAspect + filingMargin)) : reach;
  GetObjectIndex().Query(f32(x - reach), f32(y - reachY), f32(2 * reach + size), f32(2 * reachY + size), out);
}

// Home worlds are seen from farther away.
void FindHomeworlds(int x, int y, std::vector<u32>& out) {
  out.clear();
  for (const auto& [sector, star, orbit] : pAsh->homeworlds) {
    const STAR_DEF* system = FindStar(star);
    if (!system || orbit - 1 >= 9) continue;
    const PLANET_DEF* planet = FindPlanet(system->planetIds[orbit - 1]);
    const OBJ_DEF* object =
        planet && planet->planetObjectFlag == WorldStatus::Homeworld ? FindLiveObject(planet->planetObjectId) : nullptr;
    if (object && std::abs(object->positionX - x) <= visibilityReach &&
        std::abs(object->positionY - y) <= visibilityReach)
      out.push_back(planet->planetObjectId);
  }
}

OBJ_DEF* FindForeigner(u32 id, u32 owner) {
  OBJ_DEF* object = FindObject(id);
  const bool isForeign = object && object->owner != owner && object->owner < u32(maxOwners);
  return isForeign && object->order != ShipAction::Free ? object : nullptr;
}

inline void Link(ObjDef_Extension& own, OBJ_DEF& ship, u32 otherId, OBJ_DEF& other, i32 given, i32 received) {
  if (given == 0 && received == 0) return;
  Raise(other.visibility[ship.owner], given);
  Raise(ship.visibility[other.owner], received);
  std::vector<VisibilityLink>& otherLinks = GetObjectExtension(otherId).nearObjects;
  own.nearObjects.push_back({otherId, given, u32(otherLinks.size())});
  otherLinks.push_back({own.shipId, received, u32(own.nearObjects.size() - 1)});
}

// The last link takes its place.
void DropLink(ObjDef_Extension& own, VisibilityLink& link) {
  link = own.nearObjects.back();
  ObjDef_Extension* other = FindObjectExtension(link.other);
  if (other && link.back < other->nearObjects.size() && other->nearObjects[link.back].other == own.shipId) {
    other->nearObjects[link.back].back = u32(&link - own.nearObjects.data());
  }
  own.nearObjects.pop_back();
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
    VisibilityLink* back = FindBackLink(shipId, link, *other);
    if (!back) continue;
    if (alsoReceived && otherShip->owner != ship->owner && otherShip->owner < u32(maxOwners)) {
      Lower(ship->visibility[otherShip->owner], back->given);
    }
    DropLink(*other, *back);
  }
  nearObjects.clear();
}

void ObjDef_Extension::AddVisibility(int x, int y, int stat14, int stat15) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || ship->owner >= u32(maxOwners)) return;
  ship->visibility[ship->owner] = fullySeen;
  NoteScanRange(ship->scanRange);
  static std::vector<u32> candidates, inTurn;
  FindCandidates(x, y, *ship, candidates);
  FindHomeworlds(x, y, inTurn);

  // Between most objects only the distance counts, and their order doesn't.
  DetectionRanges ranges;
  const i64 range = ranges.Of(*ship);
  const bool isKnown = IsKnownToAll(*ship), hides = stat14 + stat15 > 0;
  for (const u32 id : candidates) {
    OBJ_DEF* other = FindForeigner(id, ship->owner);
    if (!other) continue;
    const GalaxyPoint there{other->positionX, other->positionY};
    const bool eitherKnown = isKnown || (other->shipType == ShipType::Planet && IsKnownToAll(*other));
    if (!eitherKnown && IsSurelyFarther({x, y}, there, double(std::max<i64>(range, other->scanRange)))) continue;
    if (eitherKnown || hides || HasHidingDevice(*other)) {
      inTurn.push_back(id);
      continue;
    }
    const double distance = MapDistance({x, y}, there);
    const i32 received = distance > other->scanRange ? 0 : GetDetectionAt(distance, *other, ranges.Of(*other));
    Link(*this, *ship, id, *other, GetDetectionAt(distance, *ship, range), received);
  }

  // Who hides is found by chance, and the draws must come in a fixed order.
  std::ranges::sort(inTurn);
  inTurn.erase(std::unique(inTurn.begin(), inTurn.end()), inTurn.end());
  for (const u32 id : inTurn) {
    OBJ_DEF* other = FindForeigner(id, ship->owner);
    if (!other) continue;
    const i32 given = GetDetectionValue(id, shipId, x, y, other->positionX, other->positionY, GetSlotType14Stat(id),
                                        GetSlotType15Stat(id));
    Link(*this, *ship, id, *other, given,
         GetDetectionValue(shipId, id, other->positionX, other->positionY, x, y, stat14, stat15));
  }
}

void ObjDef_Extension::RefileAt(int x, int y) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const f32 size = f32(ship.width / viewPixelsPerUnit);
  GetMisfiledObjects().erase(shipId);
  if (!GetObjectIndex().Move(f32(x), f32(y), size, size, shipId)) {
    WriteLog(logs::errors, "Invalid position in quad-tree", true);
  }
}

void ObjDef_Extension::OnPositionChanged(int x, int y) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  UpdateScanCoverage(x, y, false);
  RemoveVisibility(true);
  if (!TakesPart(*ship)) {
    GetMisfiledObjects().insert(shipId);
    return;
  }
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
