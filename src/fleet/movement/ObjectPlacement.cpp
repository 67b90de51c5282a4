// Whether the acting object could stand at a place of the galaxy.
#include "fleet/movement/ObjectPlacement.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/Sensors.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectGrid.h"

namespace {

constexpr i32 mapReach = 500;  // from the end of the way

// Whether that object keeps the acting one from standing where the two would overlap.
bool BlocksPlacement(const OBJ_DEF& acting, const OBJ_DEF& other) {
  if (IsOrbital(acting.shipType)) return IsOrbital(other.shipType);
  if (acting.shipType == ShipType::Squadron) return other.shipType == ShipType::Squadron;
  return other.shipType != ShipType::Planet && other.shipType != ShipType::Missile &&
         other.shipType != ShipType::Squadron;
}

// Across the way: which of the axes is searched, and how far.
struct Sideways {
  i32 dx, dy, limit;
};

Sideways GetSideways(GalaxyPoint from, GalaxyPoint cell, u32 radius) {
  const i32 alongX = std::abs(cell.x - from.x), alongY = std::abs(cell.y - from.y);
  const bool searchX = alongY > alongX;
  return {searchX, !searchX, radius ? i32(radius) : std::max(alongX, alongY)};
}

bool IsInTheWay(u32 id, const OBJ_DEF& acting, bool combat) {
  const OBJ_DEF* other = FindLiveObject(id);
  if (!other || id == tactical.selectedObject) return false;
  return (!combat || GetObjectExtension(id).inCombat) && BlocksPlacement(acting, *other);
}

bool CanPlace(GalaxyPoint place, bool onlyBesideSeen) {
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  if (!acting) return false;
  if (acting->shipType == ShipType::Missile) return true;
  const i32 width = acting->width / viewPixelsPerUnit, height = acting->height / viewPixelsPerUnit;
  if (place.x < 0 || place.y < 0 || place.x > galaxyWidth - width || place.y > galaxyHeight - height) return false;

  NearObjects others = GetObjectGrid().Query(f32(place.x), f32(place.y), f32(width), f32(height));
  if (std::ranges::empty(others)) return true;
  const bool combat = IsCombatRunning();
  return std::ranges::none_of(others, [&](u32 id) {
    return IsInTheWay(id, *acting, combat) && (!onlyBesideSeen || IsSeenByPlayer(*FindObject(id)));
  });
}

}  // namespace

bool CAsh::SectorCanPlaceObject(i32 x, i32 y) {
  return CanPlace({x, y}, false);
}

bool SeemsFree(GalaxyPoint place) {
  return CanPlace(place, true);
}

GalaxyPoint CAsh::FindFreeCellBeside(GalaxyPoint from, GalaxyPoint cell, u32 radius) {
  return SectorCanPlaceObject(cell.x, cell.y) ? cell : FreePlaces(from, cell, radius).FindBeside(from, cell, radius);
}

// The map holds only places that keep the object inside the galaxy.
FreePlaces::FreePlaces(GalaxyPoint from, GalaxyPoint to, u32 radius) {
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  if (!acting || acting->shipType == ShipType::Missile) return;
  const auto [dx, dy, limit] = GetSideways(from, to, radius);
  const i32 side = std::min(limit, mapReach);
  const i32 x = std::clamp(from.x, to.x - mapReach, to.x + mapReach);
  const i32 y = std::clamp(from.y, to.y - mapReach, to.y + mapReach);
  const GalaxyPoint low{std::min(x, to.x) - side * dx - 2, std::min(y, to.y) - side * dy - 2};
  const GalaxyPoint high{std::max(x, to.x) + side * dx + 2, std::max(y, to.y) + side * dy + 2};
  const i32 width = acting->width / viewPixelsPerUnit, height = acting->height / viewPixelsPerUnit;
  origin_ = {std::max(0, low.x), std::max(0, low.y)};
  width_ = std::max(0, std::min(high.x, galaxyWidth - width) - origin_.x + 1);
  height_ = std::max(0, std::min(high.y, galaxyHeight - height) - origin_.y + 1);
  wordsPerRow_ = (width_ + 63) / 64;
  taken_.resize(std::size_t(wordsPerRow_) * height_);

  const ObjectGrid& grid = GetObjectGrid();
  const bool combat = IsCombatRunning();
  for (const u32 id : grid.Query(f32(origin_.x), f32(origin_.y), f32(width_ - 1 + width), f32(height_ - 1 + height))) {
    if (!IsInTheWay(id, *acting, combat)) continue;
    const auto [x0, y0, x1, y1] = *grid.Find(id);
    MarkTaken(i32(x0) - width + 1 - origin_.x, i32(y0) - height + 1 - origin_.y, i32(x1) - origin_.x,
              i32(y1) - origin_.y);
  }
}

bool FreePlaces::IsFree(GalaxyPoint place) const {
  const i32 x = place.x - origin_.x, y = place.y - origin_.y;
  if (u32(x) >= u32(width_) || u32(y) >= u32(height_)) return pAsh->SectorCanPlaceObject(place.x, place.y);
  return !(taken_[y * wordsPerRow_ + u32(x) / 64] >> u32(x) % 64 & 1);
}

GalaxyPoint FreePlaces::FindBeside(GalaxyPoint from, GalaxyPoint cell, u32 radius) const {
  if (IsFree(cell)) return cell;
  const auto [dx, dy, limit] = GetSideways(from, cell, radius);
  for (i32 i = 1; i < limit; ++i) {
    if (const GalaxyPoint point{cell.x + i * dx, cell.y + i * dy}; IsFree(point)) return point;
    if (const GalaxyPoint point{cell.x - i * dx, cell.y - i * dy}; IsFree(point)) return point;
  }
  return cell;
}

// Places of the map from (x0, y0) up to but without (x1, y1).
void FreePlaces::MarkTaken(i32 x0, i32 y0, i32 x1, i32 y1) {
  x1 = std::min(x1, width_);
  y1 = std::min(y1, height_);
  for (i32 x = std::max(0, x0); x < x1; x = (x / 64 + 1) * 64) {
    const u64 bits = ~u64{0} >> (64 - std::min(64, x1 - x)) << x % 64;
    for (i32 y = std::max(0, y0); y < y1; ++y) taken_[y * wordsPerRow_ + x / 64] |= bits;
  }
}
