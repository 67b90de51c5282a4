// What the player should look at: the sector camera's way to ships, planets and places. A game without a window has no
// camera, and then nothing is in view.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/TacticalRound.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Timers.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "race/Relations.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorState.h"

namespace {

constexpr int sectorScreen = 5, galaxyMap = 18;

GalaxyPoint Shifted(GalaxyPoint point, i32 dx, i32 dy) {
  return {point.x + dx, point.y + dy};
}

bool IsBoxInView(SectorCamera& camera, const OBJ_DEF& object, i32 x, i32 y) {
  return camera.IsRectVisible(x, y, i32(object.width) / viewPixelsPerUnit, i32(object.height) / viewPixelsPerUnit, true,
                              false);
}

// The camera's corner that shows the target; nothing when it is in view or unknown.
std::optional<GalaxyPoint> FindViewCorner(const CAsh& game, u32 targetId, u32 kind) {
  switch (kind) {
    case 1: {
      if (!FindStar(targetId)) return std::nullopt;
      const GalaxyPoint point = Shifted(CellOrigin(CellOfStar(targetId)), 591, 305);
      return GalaxyPoint{point.x < 12 ? point.x : point.x - 12, point.y};
    }
    case 2: {
      if (!FindPlanet(targetId)) return std::nullopt;
      const GalaxyPoint corner = PlanetPictureCorner(targetId);
      return GalaxyPoint{corner.x < 18 ? corner.x : corner.x - 18, corner.y < 3 ? corner.y : corner.y - 3};
    }
    case 3: {
      const OBJ_DEF* object = FindObject(targetId);
      if (!object || IsBoxInView(*game.sectorCamera, *object, object->positionX, object->positionY))
        return std::nullopt;
      return Shifted(PositionOf(*object), -32, -17);
    }
    case 50:
      return Shifted(CellCentre({game.currentSector, game.currentSubSector}), -32, -24);
    default:
      return std::nullopt;
  }
}

void EnterSectorScreen(CAsh& game, int previewMode) {
  SectorCamera& camera = *game.sectorCamera;
  camera.Step(1.0f);
  game.LoadSector();
  SetScreen(sectorScreen);
  game.SectorView(previewMode);
  if (previousScreenId != galaxyMap) return;
  camera.SetZoom(1.0f, false, 1.0f);
  camera.SetZoom(3.0f, true, 0.5f);
}

}  // namespace

bool CAsh::FocusSectorCamera(u32 targetId, u32 kind, int previewMode) {
  if (!sectorCamera) return false;
  SectorInitCamera();
  if (const OBJ_DEF* object = kind == 3 ? FindObject(targetId) : nullptr; object && object->planetId) {
    targetId = object->planetId;
    kind = 2;
  }
  const std::optional<GalaxyPoint> corner = FindViewCorner(*this, targetId, kind);
  const bool isShown = currentScreenId == sectorScreen;
  if (!corner && isShown) return false;

  float seconds = isShown ? 0.4f : 0.0f;
  if (sectorState.instantCameraMove) seconds = 0;
  if (tacticalMode > 0) seconds = std::min(seconds, 0.2f);
  sectorState.instantCameraMove = false;
  const GalaxyPoint target = corner.value_or(GalaxyPoint{sectorState.scrollX, sectorState.scrollY});
  sectorCamera->MoveTo(target.x, target.y, seconds);
  if (!isShown) EnterSectorScreen(*this, previewMode);
  return corner.has_value();
}

bool CAsh::IsShipInView(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !sectorCamera) return false;
  if (tactical.autoResolveFading && tactical.autoResolveFade.remaining <= FloatEpsilon) return false;
  return IsBoxInView(*sectorCamera, *ship, ship->positionX, ship->positionY) ||
         IsBoxInView(*sectorCamera, *ship, ship->moveStartX, ship->moveStartY);
}

void CAsh::FocusFirstVisibleShipInSubSector() {
  const GalaxyCell cell{currentSector, currentSubSector};
  if (!cell.IsValid()) return;
  const bool showAll = IsDeveloperSwitchOn("ShowAllStarsCheckBox");
  tactical.selectedObject = 0;
  tactical.tacticalPaused = 1;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || GalaxyCell{object->sector, object->subSector} != cell) continue;
    if (!showAll && !quorvex_helpers::AreAllied(int(playerRaceId), int(object->owner))) continue;
    tactical.selectedObject = id;
    FocusSectorCamera(id, 3, 1);
    return;
  }
  FocusSectorCamera(0, 50, 1);
}
