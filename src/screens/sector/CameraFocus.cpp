#include "screens/sector/CameraFocus.h"

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Screen.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorCamera.h"

namespace {

GalaxyPoint Shifted(GalaxyPoint point, i32 dx, i32 dy) {
  return {point.x + dx, point.y + dy};
}

// All of it, and not behind the control bar. What a battle's first, wide view shows may soon be at its edge or beyond.
bool IsObjectInView(SectorCamera& camera, const OBJ_DEF& object) {
  return !camera.IsZoomingIn() &&
         camera.IsRectVisible(object.positionX, object.positionY, i32(object.width) / viewPixelsPerUnit,
                              i32(object.height) / viewPixelsPerUnit, false, true);
}

// The camera's corner that shows the target; nothing when it is in view or unknown.
std::optional<GalaxyPoint> FindViewCorner(const CAsh& game, u32 targetId, TargetKind kind) {
  switch (kind) {
    case TargetKind::Star: {
      if (!FindStar(targetId)) return std::nullopt;
      const GalaxyPoint point = Shifted(CellOrigin(CellOfStar(targetId)), 591, 305);
      return GalaxyPoint{point.x < 12 ? point.x : point.x - 12, point.y};
    }
    case TargetKind::Planet: {
      if (!FindPlanet(targetId)) return std::nullopt;
      const GalaxyPoint corner = PlanetPictureCorner(targetId);
      return GalaxyPoint{corner.x < 18 ? corner.x : corner.x - 18, corner.y < 3 ? corner.y : corner.y - 3};
    }
    case TargetKind::Object: {
      const OBJ_DEF* object = FindObject(targetId);
      if (!object || IsObjectInView(*game.sectorCamera, *object)) return std::nullopt;
      return Shifted(PositionOf(*object), -32, -17);
    }
    case TargetKind::Place:
      return Shifted(CellCentre({game.currentSector, game.currentSubSector}), -32, -24);
    default:
      return std::nullopt;
  }
}

void EnterSectorScreen(CAsh& game, int previewMode) {
  SectorCamera& camera = *game.sectorCamera;
  camera.Step(1.0f);
  game.LoadSector();
  SetScreen(Screen::Sector);
  game.SectorView(previewMode);
  camera.SetZoom(1.0f, false, 1.0f);
  camera.SetZoom(3.0f, true, 0.5f);
}

}  // namespace

bool MoveCameraToTarget(CAsh& game, u32 targetId, TargetKind kind, int previewMode) {
  game.SectorInitCamera();
  if (const OBJ_DEF* object = kind == TargetKind::Object ? FindObject(targetId) : nullptr; object && object->planetId) {
    targetId = object->planetId;
    kind = TargetKind::Planet;
  }
  const std::optional<GalaxyPoint> corner = FindViewCorner(game, targetId, kind);
  const bool isShown = currentScreenId == Screen::Sector;
  if (!corner && isShown) return false;

  float seconds = isShown ? 0.4f : 0.0f;
  if (sectorState.instantCameraMove) seconds = 0;
  if (tacticalMode != TacticalMode::Normal) seconds = std::min(seconds, 0.2f);
  sectorState.instantCameraMove = false;
  const GalaxyPoint target = corner.value_or(GalaxyPoint{sectorState.scrollX, sectorState.scrollY});
  game.sectorCamera->MoveTo(target.x, target.y, seconds);
  if (!isShown) EnterSectorScreen(game, previewMode);
  return corner.has_value();
}
