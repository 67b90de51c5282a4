#include "screens/sector/SectorGrid.h"

#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/rounds/ViewPoint.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"
#include "gui/FadeTimes.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/panels/SectorInfo.h"

namespace {

// The cells are searched again when one of these changes, and queued again when one of the look does.
struct Reach {
  u32 ship = 0, moves = 0;
  bool awaiting = false, targetShown = false;
  bool operator==(const Reach&) const = default;
};
struct Look {
  float fade = 0, scale = 0;
  IntPoint scroll;
  bool operator==(const Look&) const = default;
};

struct Grid {
  float fade = 0;  // 0 hidden to 1
  std::vector<GalaxyPoint> reachableCells;
  Reach reach;
  Look look;
};
Grid grid;

RenderBatch& GetSectorGridBatch() {
  return *pAsh->GetRenderBatch("SectorViewGrid");
}

RectStyle GetCellStyle(float alpha) {
  return {.fill = {1, 1, 1, alpha},
          .texture = pAsh->textureManager->GetTexturePtr(GetSheetFile(ArtSheet::interface_components)),
          .source = GetCell(ArtCell::GridCell)};
}

void AddCell(RenderBatch& batch, GalaxyPoint cell, const RectStyle& style) {
  const Vector2 from = SectorToScreenPoint(float(cell.x), float(cell.y));
  const Vector2 to = SectorToScreenPoint(float(cell.x + 1), float(cell.y + 1));
  batch.AddRectangle(from.x, from.y, to.x, to.y, style);
}

// The nearer the view, the fainter.
void AddSectorGridCells(RenderBatch& batch) {
  SectorCamera& camera = *pAsh->sectorCamera;
  const float strength = 0.3f + 0.2f * std::cos(std::numbers::pi_v<float> * (camera.zoom - 1) / (camera.maxZoom - 1));
  const RectStyle style = GetCellStyle(CosineEase(strength * grid.fade));
  for (const GalaxyPoint cell : grid.reachableCells) {
    if (camera.IsRectVisible(cell.x, cell.y, 1, 1, true, false)) AddCell(batch, cell, style);
  }
}

}  // namespace

std::vector<GalaxyPoint> SectorGridRebuildCells() {
  const u32 id = tactical.selectedObject;
  const OBJ_DEF* ship = FindLiveObject(id);
  std::vector<GalaxyPoint> cells;
  if (!ship || !pAsh->HasPowerForEngines(id)) return cells;
  const GalaxyPoint half = GetHalfSize(*ship);
  const i32 moves = std::min(i32(ship->movementPoints), subSectorHeight);
  for (i32 x = ship->positionX - moves; x < ship->positionX + moves; ++x) {
    for (i32 y = ship->positionY - moves; y < ship->positionY + moves; ++y) {
      const GalaxyPoint corner{x - half.x, y - half.y};
      if (pAsh->CanReachCursorCell(id, (corner.x - sectorState.scrollX) * viewPixelsPerUnit,
                                   (corner.y - sectorState.scrollY) * viewPixelsPerUnit) &&
          SeemsFree(corner)) {
        cells.push_back({x, y});
      }
    }
  }
  return cells;
}

void InitSectorGrid() {
  grid = {};
  GetSectorGridBatch().Clear();
}

void SectorGridUpdate(float elapsed, float scale) {
  const OBJ_DEF* ship = FindLiveObject(tactical.selectedObject);
  const Reach reach{tactical.selectedObject, ship ? ship->movementPoints : 0, tactical.tacticalPaused != 0,
                    sectorState.moveTargetShown != 0};
  const bool rebuilt = reach != grid.reach && reach.awaiting && ship && !ship->planetId;
  if (rebuilt) grid.reachableCells = SectorGridRebuildCells();
  grid.reach = reach;

  grid.fade = std::clamp(grid.fade + (reach.targetShown ? elapsed : -elapsed) / standardFade, 0.0f, 1.0f);
  const Look look{grid.fade, scale, {sectorState.scrollX, sectorState.scrollY}};
  if (!rebuilt && look == grid.look) return;
  grid.look = look;
  RenderBatch& batch = GetSectorGridBatch();
  batch.Clear();
  batch.zoom = scale;
  if (grid.fade > FloatEpsilon) AddSectorGridCells(batch);
}

void SectorGridDraw(float elapsed) {
  if (grid.fade > FloatEpsilon) GetSectorGridBatch().Render(elapsed);
}

void SectorMovePointer(const SectorPointer& pointer) {
  sectorState.moveTargetShown = 0;
  const u32 id = tactical.selectedObject;
  const OBJ_DEF* ship = FindLiveObject(id);
  const auto [x, y] = pointer.stretched;
  if (!ship || tactical.sectorShipMayMove != 1 || combatAction.actionMode != ActionMode::None ||
      pointer.controlsHover || IsCombatMessageBoxBusy() || pAsh->IsTargetUnderCursor(x, y) ||
      !pAsh->IsMoveCellUnderCursor(x, y)) {
    return;
  }
  const GalaxyPoint cell = GetUnitUnder(pointer.view.x, pointer.view.y);
  if (cell == PositionOf(*ship)) return;
  sectorState.moveTargetShown = 1;
  const GalaxyPoint half = GetHalfSize(*ship);
  if (!pAsh->CanReachCursorCell(id, (cell.x - half.x - sectorState.scrollX) * viewPixelsPerUnit,
                                (cell.y - half.y - sectorState.scrollY) * viewPixelsPerUnit) ||
      !pAsh->HasPowerForEngines(id)) {
    return;
  }
  for (int coat = 0; coat < 2; ++coat) AddCell(*pAsh->effectsBatch, cell, GetCellStyle(1));
}
