// What a click would do where the pointer is: its shape, and the list in the middle of the bottom panel.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/movement/GalaxyGrid.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/SectorState.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "screens/sector/SectorSpace.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/Panels.h"
#include "screens/sector/panels/TargetingList.h"

using namespace sector_layout;
using namespace sector_panels;

namespace {

void ShowTargeting(const SectorPointer& pointer) {
  wantedCursorKind = pointer.controlsHover ? CursorKind::Arrow : CursorKind::Attack;
  DrawTargetingList(tactical.selectedObject, FindPointedTarget(pointer), pointer.centred);
}

void ShowMove(const SectorPointer& pointer) {
  const OBJ_DEF* ship = FindObject(tactical.selectedObject);
  if (!ship || !ship->taskForceId || tactical.sectorShipMayMove != 1) return;
  const auto corner = [](i32 point, u32 size, i32 scroll) {
    return point / viewPixelsPerUnit - (i32(size) - 1) / 32 + scroll;
  };
  const bool free = SeemsFree({corner(pointer.view.x, ship->width, sectorState.scrollX),
                               corner(pointer.view.y, ship->height, sectorState.scrollY)});
  wantedCursorKind = free ? CursorKind::Move : CursorKind::NoAction;
}

bool IsBoarding() {
  return combatAction.weaponFireSlot == 0 && combatAction.weaponFireStep == FireStep::Flight;
}

void DrawTaskForceList(int pointerY) {
  const u32 count =
      std::min<u32>(sectorState.sectorCombatTaskForceCount, std::size(sectorState.sectorCombatTaskForces));
  for (int row = 0; row < int(count); ++row) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(sectorState.sectorCombatTaskForces[row]);
    if (!taskForce) continue;
    std::string text = ReadText(taskForce->name);
    if (taskForce->engaged) text += FormatString(" [%1%]", sv_miscText[SectorText::InCombat]);
    Write(
        text, ListRow(row).left, ListRow(row).top,
        {.size = 10, .colour = FindListRow(pointerY) == row ? Rgb(192, 192, 192) : white, .layer = panel_layer::words});
  }
}

}  // namespace

void ShowWhatClickWouldDo(const SectorPointer& pointer) {
  const auto [x, y] = pointer.stretched;
  const bool waiting = tactical.tacticalPaused == 1;
  switch (combatAction.actionMode) {
    case ActionMode::None:
      if (!pAsh->GetSwitchableShipUnderCursor(x, y)) wantedCursorKind = CursorKind::NoAction;
      if (pointer.controlsHover || pAsh->IsTargetUnderCursor(x, y)) return ShowTargeting(pointer);
      if (pAsh->IsMoveCellUnderCursor(x, y)) ShowMove(pointer);
      return;
    case ActionMode::Attack:
      return ShowTargeting(pointer);
    case ActionMode::Communications:
      if (waiting) DrawTaskForceList(y);
      return;
    case ActionMode::Board:
      if (waiting) wantedCursorKind = IsBoarding() ? CursorKind::Boarding : CursorKind::Board;
      return;
    default:
      return;
  }
}
