// What the player should look at, and what is in view.
#include "app/CAsh.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Numbers.h"
#include "foundation/Timers.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/diplomacy/Relations.h"

bool CAsh::FocusSectorCamera(u32 targetId, TargetKind kind, int previewMode) {
  return door->FocusCamera(targetId, kind, previewMode);
}

bool CAsh::IsShipInView(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  if (tactical.autoResolveFading && tactical.autoResolveFade.remaining <= FloatEpsilon) return false;
  const i32 width = i32(ship->width) / viewPixelsPerUnit, height = i32(ship->height) / viewPixelsPerUnit;
  return door->IsAreaInView(ship->positionX, ship->positionY, width, height) ||
         door->IsAreaInView(ship->moveStartX, ship->moveStartY, width, height);
}

void CAsh::FocusFirstVisibleShipInSubSector() {
  const GalaxyCell cell{currentSector, currentSubSector};
  if (!cell.IsValid()) return;
  const bool showAll = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
  tactical.selectedObject = 0;
  tactical.tacticalPaused = 1;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || GalaxyCell{object->sector, object->subSector} != cell) continue;
    if (!showAll && !quorvex_helpers::AreAllied(GetPlayerId(), int(object->owner))) continue;
    tactical.selectedObject = id;
    FocusSectorCamera(id, TargetKind::Object, 1);
    return;
  }
  FocusSectorCamera(0, TargetKind::Place, 1);
}
