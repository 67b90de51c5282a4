// The order in which the panels are drawn, and which of them a frame has.
#include "screens/sector/panels/SectorInfo.h"

#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "fleet/combat/CombatAction.h"
#include "foundation/Log.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/SectorState.h"
#include "gui/controls/TextBox.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/combat/CommandMessages.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/SectorSpace.h"
#include "screens/sector/panels/Panels.h"

namespace {

constexpr int focusPanelLeft = 305, targetPanelLeft = 667, scanPanelLeft = 50;

// The edges of the galaxy, where they are in view. The field's own zoom applies to them.
void DrawFieldBorder() {
  const float scale = GetSectorViewScale();
  const int halfWidth = int(virtualWidth / 2 / scale) + 1, halfHeight = int(virtualHeight / 2 / scale) + 1;
  const IntRect view{int(virtualWidth / 2) - halfWidth, int(virtualHeight / 2) - halfHeight,
                     int(virtualWidth / 2) + halfWidth, int(virtualHeight / 2) + halfHeight};
  const int left = -viewPixelsPerUnit * sectorState.scrollX, right = left + viewPixelsPerUnit * galaxyWidth - 1;
  const int top = -viewPixelsPerUnit * sectorState.scrollY, bottom = top + viewPixelsPerUnit * galaxyHeight - 1;
  const auto draw = [](int x1, int y1, int x2, int y2) {
    constexpr Colour teal{0, 0.8f, 0.8f, 1};
    pAsh->sectorBatch->AddLineInt(x1, y1, x2, y2, teal, teal, {.toScreen = true, .stretch = true},
                                  sector_layout::field_layer::border);
  };
  for (const int x : {left, right}) {
    if (x >= view.left && x <= view.right) draw(x, std::max(top, view.top), x, std::min(bottom, view.bottom));
  }
  for (const int y : {top, bottom}) {
    if (y >= view.top && y <= view.bottom) draw(std::max(left, view.left), y, std::min(right, view.right), y);
  }
}

bool IsAutoModeRunning() {
  return tactical.tacticalResume == 1 && !tactical.tacticalPaused && tacticalMode != TacticalMode::SkipToEnd;
}

void AnswerPointer(const SectorPointer& pointer, bool preview) {
  if (combatAction.actionMode == ActionMode::Attack && !sectorState.attackModeLatch) {
    combatAction.actionMode = ActionMode::None;
  }
  const ActionTarget hit = pAsh->SectorHitTest(pointer.view.x, pointer.view.y, {});
  if (pointer.controlsHover && !preview) return;
  if (hit.kind == TargetKind::Object) sectorScreen.sectorHoverShip = hit.id;
  if (!preview) return;
  DrawPreviewHeader(pointer.centred);
  if (hit.id) ShowObjectScanInfo(hit, pointer.centred.x);
}

// While a ship attacks or boards its target stays on show, wherever the pointer goes.
ActionTarget FindShownTarget(const SectorPointer& pointer) {
  const ActionTarget pointed = FindPointedTarget(pointer);
  if (combatAction.weaponFireSlot == -1) return pointed;
  const ActionTarget target{combatAction.actionTargetId, combatAction.actionTargetKind};
  const OBJ_DEF* object = target.kind == TargetKind::Object ? FindObject(target.id) : nullptr;
  return object && object->planetId ? ActionTarget{object->planetId, TargetKind::Planet} : target;
}

void Scan(ActionTarget target, bool scanning) {
  const bool changed = std::exchange(sectorPanels.scanInfoShown, scanning) != scanning;
  if (scanning) ShowObjectScanInfo(target, scanPanelLeft);
  if (changed) FireRaceEvent("OnScanEnabled", {{"enabled", scanning ? "true" : "false"}});
}

void DrawOrderPanels(const SectorPointer& pointer, bool scanKey) {
  UpdateDamagePopups();
  if (const OBJ_DEF* ship = FindObject(tactical.selectedObject)) DrawRallyArrow(*ship);
  ShowWhatClickWouldDo(pointer);

  const ActionTarget target = FindShownTarget(pointer);
  Scan(pointer.controlsHover ? ActionTarget{} : target, scanKey || combatAction.actionMode == ActionMode::Scan);
  SectorPanelInfo(target, targetPanelLeft, true, pointer.centred);
  SectorPanelInfo({tactical.cameraFocusTarget, tactical.cameraFocusKind}, focusPanelLeft, false, pointer.centred);
  if (const OBJ_DEF* ship = FindObject(tactical.selectedObject)) {
    DrawPowerBar(*ship, pointer.centred);
    DrawMovesBar(*ship, pointer.centred);
  }
}

}  // namespace

ActionTarget FindPointedTarget(const SectorPointer& pointer) {
  return pointer.controlsHover ? ActionTarget{} : pAsh->SectorHitTest(pointer.view.x, pointer.view.y, {});
}

void SectorInfo(const SectorPointer& pointer, bool scanKey, bool phaseChanged) {
  const CallStackMarker marker("SectorInfo", "sector_view");
  const bool preview = AreSectorControlsHidden();
  sectorScreen.sectorHoverShip = 0;
  if (tactical.tacticalPaused) AnswerPointer(pointer, preview);
  wantedCursorKind = CursorKind::Arrow;
  DrawFieldBorder();
  DrawMiniMap(pointer.centred);
  if (phaseChanged || (!preview && IsAutoModeRunning())) DrawTurnBanner();
  ShowSectorLists(combatAction.actionMode == ActionMode::Communications && !preview);
  if (!preview && !phaseChanged) DrawOrderPanels(pointer, scanKey);
}

void SectorCombatMsgs(const SectorPointer& pointer) {
  GuiControl* box = GetCombatMessageBox();
  if (!box) return;
  box->Update(float(sectorScreen.sectorFrameTime));
  // It grows upward from the mini-map's frame.
  const Vector2 foot = VirtualToScreen(0, 530, backBufferWidth, backBufferHeight, false);
  box->SetPosition(foot.x, foot.y - box->GetHeight(), true);
  constexpr int farAway = -100000;
  const bool isPassed = IsAimingPastMessageBox(pointer);
  box->OnMouseMove(isPassed ? farAway : pointer.raw.x, isPassed ? farAway : pointer.raw.y);
  box->Render(pAsh->dirDraw.get(), 0, *pAsh->renderBatch, sector_layout::panel_layer::buttons);
}

// An empty one would be a dark bar that takes clicks.
GuiControl* GetCombatMessageBox() {
  TextBox* box = processWindows.combatMessageBox.get();
  return box && !box->GetLines().empty() ? box : nullptr;
}

bool IsCombatMessageBoxBusy() {
  return GetCombatMessageBox() && !sectorHoverAllowed;
}

bool IsAimingPastMessageBox(const SectorPointer& pointer) {
  const GuiControl* box = GetCombatMessageBox();
  if (!box || box->GetAllowTruncation() || !box->HitTest(pointer.raw.x, pointer.raw.y)) return false;
  if (!pAsh->IsTargetUnderCursor(pointer.stretched.x, pointer.stretched.y)) return false;
  const OBJ_DEF* target = FindTargetObject(FindPointedTarget(pointer));
  return target && !IsFriendlyToPlayer(target->owner);
}
