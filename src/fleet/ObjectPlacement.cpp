// Whether the acting object could stand at a place of the galaxy.
#include "app/CAsh.h"
#include "fleet/CombatQueries.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/TacticalRound.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/SpatialIndex.h"

namespace {

// Whether that object keeps the acting one from standing where the two would overlap.
bool BlocksPlacement(const OBJ_DEF& acting, const OBJ_DEF& other) {
  if (IsOrbital(acting.shipType)) return IsOrbital(other.shipType);
  if (acting.shipType == ShipType::Squadron) return other.shipType == ShipType::Squadron;
  return other.shipType != ShipType::Planet && other.shipType != ShipType::Missile &&
         other.shipType != ShipType::Squadron;
}

}  // namespace

bool CAsh::SectorCanPlaceObject(i32 x, i32 y) {
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  if (!acting) return false;
  if (acting->shipType == ShipType::Missile) return true;
  const i32 width = acting->width / viewPixelsPerUnit, height = acting->height / viewPixelsPerUnit;
  if (x < 0 || y < 0 || x > galaxyWidth - width || y > galaxyHeight - height) return false;

  std::vector<u32> candidates;
  FindObjectsInArea(candidates, x, y, width, height);
  const bool combat = IsCombatRunning();
  for (const u32 id : candidates) {
    const OBJ_DEF* other = FindLiveObject(id);
    if (!other || id == tactical.selectedObject) continue;
    if (combat && !GetObjectExtension(id).inCombat) continue;
    if (BlocksPlacement(*acting, *other)) return false;
  }
  return true;
}
