// The grid of objects names the candidates around a place. Home worlds are known to all and seen from farther away, so
// they are looked up by themselves. A Lookout then values each pair by its distance, at once and in any order. Only
// pairs in which one hides wait for LookInTurn: they are decided by chance, and the draws must come in a fixed order.
#include "fleet/objects/Sightings.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/ships/Sensors.h"
#include "foundation/Prefetch.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectGrid.h"
#include "galaxy/RoughDistance.h"

using namespace quorvex_helpers;

namespace {

constexpr i32 visibilityReach = 12000;
constexpr i32 filingMargin = 64;  // at the galaxy's edge an object is filed a little further in than it stands

bool IsForeigner(const OBJ_DEF* object, u32 owner) {
  return object && object->owner != owner && object->owner < u32(maxOwners) && object->order != ShipAction::Free;
}

bool IsInReach(GalaxyPoint place, const OBJ_DEF& object) {
  return std::abs(object.positionX - place.x) <= visibilityReach &&
         std::abs(object.positionY - place.y) <= visibilityReach;
}

// Other owners' objects that may see one at this place or be seen from there, in no fixed order.
NearObjects FindCandidates(GalaxyPoint place, const OBJ_DEF& ship) {
  const i32 size = i32(ship.width / viewPixelsPerUnit);
  const i32 reach = i32(std::min<u32>(GetWidestScanRange(), visibilityReach - 1)) + 1;
  // Ranges reach about half as far up and down the map. A home world is seen from the whole square.
  const bool byRange = !IsKnownToAll(ship) && GetMisfiledObjects().empty();
  const i32 reachY = byRange ? i32(std::min<double>(reach, GetWidestScanRange() * mapAspect + filingMargin)) : reach;
  NearObjects near =
      GetObjectGrid().Query(f32(place.x - reach), f32(place.y - reachY), f32(2 * reach + size), f32(2 * reachY + size));
  u32* kept = near.begin();
  for (const u32 id : near) {
    *kept = id;
    kept += objectTable[id - 1].owner != ship.owner;
  }
  near.EndAt(kept);
  for (const u32 id : near) {
    const OBJ_DEF& other = objectTable[id - 1];
    Prefetch(other.order);
    Prefetch(other.positionX);
    Prefetch(other.scanRange);
    Prefetch(other.specialKind);
    Prefetch(other.coreState[CoreSlot::Sensors]);
    Prefetch(other.visibility.unsettled[ship.owner]);
  }
  return near;
}

// Home worlds are seen from farther away.
void FindHomeworlds(GalaxyPoint place, u32 owner, std::vector<u32>& out) {
  out.clear();
  for (const auto& [sector, star, orbit] : pAsh->homeworlds) {
    if (star - 1 >= pAsh->starCount || orbit - 1 >= 9) continue;
    const u32 planetId = gameState.stars[star - 1].planetIds[orbit - 1];
    if (planetId - 1 >= pAsh->planetCount) continue;
    const PLANET_DEF& planet = planetTable[planetId - 1];
    const OBJ_DEF* object = FindObject(planet.planetObjectId);
    if (planet.planetObjectFlag == WorldStatus::Homeworld && IsForeigner(object, owner) && IsInReach(place, *object) &&
        std::ranges::count(out, planet.planetObjectId) == 0)
      out.push_back(planet.planetObjectId);
  }
}

class Lookout {
 public:
  Lookout(u32 shipId, GalaxyPoint place, i32 cloak, i32 stealth, std::vector<Sighting>& out)
      : shipId_(shipId), ship_(*FindObject(shipId)), place_(place), cloak_(cloak), stealth_(stealth), out_(out) {}

  // Between most objects only the distance counts, and their order doesn't.
  [[gnu::always_inline]] void LookAt(u32 id, const OBJ_DEF& other, bool isOtherKnown) {
    const GalaxyPoint there{other.positionX, other.positionY};
    const double squared = SquaredMapDistance(place_, there),
                 reach = double(std::max<i64>(range_, other.scanRange) + 1);
    if (squared > reach * reach) return Note(id, isOtherKnown, isKnown_);
    if (isKnown_ || cloak_ + stealth_ > 0 || HasHidingDevice(other)) return inTurn_.push_back(id);
    const double distance = std::sqrt(squared);
    Note(id, isOtherKnown ? 1 : GetDetectionAt(distance, ship_, range_),
         distance > other.scanRange + 1.0 ? 0 : GetDetectionAt(distance, other, ranges_.Of(other)));
  }

  // Who hides is found by chance, and the draws must come in a fixed order.
  void LookInTurn() {
    std::ranges::sort(inTurn_);
    for (const u32 id : inTurn_) {
      const auto [x, y] = PositionOf(*FindObject(id));
      const i32 given =
          GetDetectionValue(id, shipId_, place_.x, place_.y, x, y, GetCloakFigure(id), GetStealthFigure(id));
      Note(id, given, GetDetectionValue(shipId_, id, x, y, place_.x, place_.y, cloak_, stealth_));
    }
  }

 private:
  [[gnu::always_inline]] void Note(u32 id, i32 given, i32 received) {
    if (given != 0 || received != 0) out_.push_back({id, given, received});
  }

  const u32 shipId_;
  const OBJ_DEF& ship_;
  const GalaxyPoint place_;
  const i32 cloak_, stealth_;
  std::vector<Sighting>& out_;
  DetectionRanges ranges_;
  const i64 range_ = ranges_.Of(ship_);
  const bool isKnown_ = IsKnownToAll(ship_);
  std::vector<u32> inTurn_;
};

}  // namespace

void FindSightings(u32 shipId, GalaxyPoint place, i32 cloak, i32 stealth, std::vector<Sighting>& out) {
  out.clear();
  const OBJ_DEF& ship = *FindObject(shipId);
  Lookout lookout(shipId, place, cloak, stealth, out);
  static std::vector<u32> homeworlds;
  FindHomeworlds(place, ship.owner, homeworlds);
  for (const u32 id : homeworlds) lookout.LookAt(id, *FindObject(id), true);
  for (const u32 id : FindCandidates(place, ship)) {
    const OBJ_DEF* other = FindObject(id);
    if (!IsForeigner(other, ship.owner)) continue;
    if (other->shipType == ShipType::Planet && std::ranges::count(homeworlds, id) > 0) continue;
    // FindHomeworlds has all home worlds in reach, which saves a look into the table of planets.
    const bool isKnown = other->shipType == ShipType::Planet && !IsInReach(place, *other) && IsKnownToAll(*other);
    lookout.LookAt(id, *other, isKnown);
  }
  lookout.LookInTurn();
}
