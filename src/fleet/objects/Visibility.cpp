// Who sees whom, and what the player's objects scan.
//
// An object's `visibility` has a figure for each owner: the sum of what his objects add to it. Above 0 he sees the
// object. Two objects of which one sees the other are linked, and the links remember what each has added, so that it
// can be taken back exactly. When an object moves, RenewVisibility
//   - finds the pairs at its new place (FindSightings),
//   - takes back what its links remember, and drops those of pairs that are out of sight (KeepLinksInSight),
//   - adds the new amounts and links the new pairs (Give).
// A ship takes up to twenty steps a turn, and hardly anybody asks in between. So steps that no hiding device has a part
// in are left open, and SettleVisibility makes up for the last one of each ship when somebody wants the figures.
#include "fleet/objects/Visibility.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Sightings.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ObjectVisibilityWatch.h"
#include "fleet/ships/Sensors.h"
#include "foundation/Log.h"
#include "foundation/Prefetch.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RoughDistance.h"
#include "galaxy/SpatialIndex.h"

using namespace quorvex_helpers;

namespace {

void Lower(i32& value, i32 amount) {
  value = i32(std::clamp<i64>(i64{value} - amount, 0, INT32_MAX));
}

void Raise(i32& value, i32 amount) {
  value = i32(std::min<i64>(fullySeen, i64{value} + amount));
}

// The link that answers one of that object's. A home world has links to most of the galaxy, so a search is only for
// links that have just been loaded.
inline VisibilityLink* FindBackLink(u32 shipId, const VisibilityLink& link, ObjDef_Extension& other) {
  std::vector<VisibilityLink>& links = other.nearObjects;
  if (link.back < links.size() && links[link.back].other == shipId) return &links[link.back];
  const auto found = std::ranges::find(links, shipId, &VisibilityLink::other);
  return found == links.end() ? nullptr : &*found;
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

// Takes back what the link has given. Returns the link that answers it, null without one.
[[gnu::always_inline]] inline VisibilityLink* TakeBack(u32 shipId, OBJ_DEF& ship, const VisibilityLink& link,
                                                       ObjDef_Extension* other) {
  OBJ_DEF* otherShip = FindObject(link.other);
  if (!other || !otherShip || link.other == shipId) return nullptr;
  const u32 owner = ship.owner, otherOwner = otherShip->owner;
  if (otherOwner != owner && owner < u32(maxOwners)) Lower(otherShip->visibility.unsettled[owner], link.given);
  VisibilityLink* back = FindBackLink(shipId, link, *other);
  if (back && otherOwner != owner && otherOwner < u32(maxOwners)) {
    Lower(ship.visibility.unsettled[otherOwner], back->given);
  }
  return back;
}

// Takes back all amounts. The links to those who are still in sight stay and get the new ones; the others go.
void KeepLinksInSight(ObjDef_Extension& own, OBJ_DEF& ship, std::vector<Sighting>& sightings) {
  static u16 placeOf[maxObjects + 1];  // by id; what earlier calls have left fails the check below
  for (std::size_t i = 0; i < sightings.size(); ++i) placeOf[sightings[i].other] = u16(i);
  for (u32 i = 0; i < own.nearObjects.size();) {
    VisibilityLink& link = own.nearObjects[i];
    ObjDef_Extension* other = FindObjectExtension(link.other);
    VisibilityLink* back = TakeBack(own.shipId, ship, link, other);
    Sighting* seen = back && placeOf[link.other] < sightings.size() ? &sightings[placeOf[link.other]] : nullptr;
    if (seen && seen->other == link.other && !seen->isLinked) {
      seen->isLinked = true;
      link.given = seen->given;
      link.back = u32(back - other->nearObjects.data());
      *back = {own.shipId, seen->received, i++};
    } else {
      if (back) DropLink(*other, *back);
      DropLink(own, link);
    }
  }
}

void Give(ObjDef_Extension& own, OBJ_DEF& ship, const std::vector<Sighting>& sightings) {
  ship.visibility.unsettled[ship.owner] = fullySeen;
  for (const Sighting& seen : sightings) {
    OBJ_DEF& other = objectTable[seen.other - 1];
    Raise(other.visibility.unsettled[ship.owner], seen.given);
    Raise(ship.visibility.unsettled[other.owner], seen.received);
    if (seen.isLinked) continue;
    std::vector<VisibilityLink>& otherLinks = GetObjectExtension(seen.other).nearObjects;
    own.nearObjects.push_back({seen.other, seen.given, u32(otherLinks.size())});
    otherLinks.push_back({own.shipId, seen.received, u32(own.nearObjects.size() - 1)});
  }
}

// RemoveVisibility() and AddVisibility in one. After a step most links are the same as before.
void RenewVisibility(ObjDef_Extension& own, OBJ_DEF& ship, GalaxyPoint place) {
  if (ship.owner >= u32(maxOwners)) return own.RemoveVisibility();
  NoteEquipment(own.shipId);
  for (const VisibilityLink& link : own.nearObjects) {
    const ObjDef_Extension* other = FindObjectExtension(link.other);
    if (other && link.back < other->nearObjects.size()) Prefetch(other->nearObjects[link.back]);
  }
  static std::vector<Sighting> sightings;
  FindSightings(own.shipId, place, GetCloakFigure(own.shipId), GetStealthFigure(own.shipId), sightings);
  KeepLinksInSight(own, ship, sightings);
  Give(own, ship, sightings);
}

bool TakesPart(const OBJ_DEF& ship) {
  return !IsInHyperspace(ship) && ship.order != ShipAction::Free;
}

void Refile(u32 shipId, const OBJ_DEF& ship, GalaxyPoint place) {
  const f32 size = f32(ship.width / viewPixelsPerUnit);
  if (!FileObject(shipId, f32(place.x), f32(place.y), size)) {
    WriteLog(logs::errors, "Invalid position in quad-tree", true);
  }
}

// Whether hiding has a part in what the object would see and show there. Each step is a new chance to be found.
bool IsHidingNear(const OBJ_DEF& ship, GalaxyPoint place) {
  return HasHidingDevice(ship) || std::ranges::any_of(GetHidingObjects(), [&](u32 id) {
           const OBJ_DEF* other = FindLiveObject(id);
           return other && other->owner != ship.owner && !IsSurelyFarther(place, PositionOf(*other), ship.scanRange);
         });
}

// Steps that have left open what they change, in their order. Of each object only the last one counts.
struct Step {
  u32 shipId;
  GalaxyCell from;  // what it sees depends on where it has come from, until somebody else moves
};
std::vector<Step> openSteps;
u32 lastStepOf[maxObjects + 1];  // its place in openSteps
constexpr u32 noStep = ~0u;

// Only while the objects act: other rules change too much of what it depends on.
bool CanWait(const OBJ_DEF& ship, GalaxyPoint place) {
  return tactical.selectedObject && TakesPart(ship) && !IsHidingNear(ship, place);
}

void LeaveOpen(u32 shipId, const OBJ_DEF& ship) {
  lastStepOf[shipId] = u32(openSteps.size());
  openSteps.push_back({shipId, {ship.sector, ship.subSector}});
}

bool HasOpenStep(u32 shipId) {
  const u32 last = lastStepOf[shipId];
  return last < openSteps.size() && openSteps[last].shipId == shipId;
}

// Whether the observer certainly sees the object himself, without a look at what is open between others.
bool SurelySees(const OBJ_DEF& observer, const OBJ_DEF& object) {
  const u32 observerId = u32(&observer - objectTable) + 1, objectId = u32(&object - objectTable) + 1;
  if (HasOpenStep(observerId) || HasOpenStep(objectId)) {
    // Then neither hides, and no place takes more than half of the range. But who is filed elsewhere is overlooked.
    return GetMisfiledObjects().empty() && IsWorking(observer.coreState[CoreSlot::Sensors]) &&
           std::sqrt(SquaredMapDistance(PositionOf(observer), PositionOf(object))) + 1 < observer.scanRange / 2;
  }
  if (object.visibility.unsettled[observer.owner] <= 0) return false;
  const ObjDef_Extension* extension = FindObjectExtension(observerId);
  const auto sees = [&](const VisibilityLink& link) { return link.other == objectId && link.given > 0; };
  return extension && std::ranges::any_of(extension->nearObjects, sees);
}

}  // namespace

bool IsSeenBy(const OBJ_DEF& object, u32 owner) {
  SettleVisibility();
  return object.visibility.unsettled[owner] > 0;
}

bool IsSeenBy(const OBJ_DEF& object, u32 owner, const OBJ_DEF& observer) {
  return (observer.owner == owner && SurelySees(observer, object)) || IsSeenBy(object, owner);
}

void SettleVisibility() {
  if (openSteps.empty()) return;
  const std::vector<Step> steps = std::exchange(openSteps, {});
  for (u32 i = 0; i < steps.size(); ++i) {
    const auto& [shipId, from] = steps[i];
    if (lastStepOf[shipId] != i) continue;
    OBJ_DEF& ship = *FindObject(shipId);
    const ObjectVisibilityWatch watch(shipId);
    const GalaxyCell now{std::exchange(ship.sector, from.sector), std::exchange(ship.subSector, from.subSector)};
    RenewVisibility(GetObjectExtension(shipId), ship, PositionOf(ship));
    ship.sector = now.sector;
    ship.subSector = now.subSector;
  }
}

void ForgetOpenStep(u32 shipId) {
  lastStepOf[shipId] = noStep;
}

void ForgetOpenSteps() {
  openSteps.clear();
}

void ObjDef_Extension::RemoveVisibility() {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  for (const VisibilityLink& link : nearObjects) {
    ObjDef_Extension* other = FindObjectExtension(link.other);
    if (VisibilityLink* back = TakeBack(shipId, *ship, link, other)) DropLink(*other, *back);
  }
  nearObjects.clear();
}

void ObjDef_Extension::AddVisibility(int x, int y, int stat14, int stat15) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || ship->owner >= u32(maxOwners)) return;
  NoteEquipment(shipId);
  std::vector<Sighting> sightings;
  FindSightings(shipId, {x, y}, stat14, stat15, sightings);
  Give(*this, *ship, sightings);
}

void ObjDef_Extension::OnPositionChanged(int x, int y) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  UpdateScanCoverage(x, y, false);
  if (CanWait(*ship, {x, y})) {
    LeaveOpen(shipId, *ship);
  } else {
    ForgetOpenStep(shipId);  // this one takes its place
    SettleVisibility();
    if (!TakesPart(*ship)) {
      RemoveVisibility();
      GetMisfiledObjects().insert(shipId);
      return;
    }
    RenewVisibility(*this, *ship, {x, y});
  }
  Refile(shipId, *ship, {x, y});
}

void ObjDef_Extension::RefreshVisibility() {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !TakesPart(*ship)) return;
  SettleVisibility();
  const ObjectVisibilityWatch watch(shipId);
  RenewVisibility(*this, *ship, PositionOf(*ship));
  Refile(shipId, *ship, PositionOf(*ship));
}

void ObjDef_Extension::ChangeOwner(int newOwner) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || newOwner < 0 || newOwner >= maxOwners || ship->owner == u32(newOwner)) return;
  const u32 oldOwner = ship->owner;
  SettleVisibility();
  InitObjectSignals().ownerChanging.Emit(shipId, int(oldOwner), newOwner);
  const ObjectVisibilityWatch watch(shipId);
  RemoveVisibility();
  if (oldOwner < u32(maxOwners)) ship->visibility.unsettled[oldOwner] = 0;
  ship->visibility.unsettled[newOwner] = fullySeen;

  // The links and the coverage are the new owner's. He gets the record only from the caller.
  ship->owner = u32(newOwner);
  UpdateScanCoverage(ship->positionX, ship->positionY, false);
  if (TakesPart(*ship)) {
    AddVisibility(ship->positionX, ship->positionY, GetCloakFigure(shipId), GetStealthFigure(shipId));
  }
  ship->owner = oldOwner;
  NoteOwner(shipId, u32(newOwner));

  CancelRefit();  // who paid for the parts gets the rest back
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
