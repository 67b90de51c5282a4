// What a click would do where the pointer is: its shape, and the list of weapons that could hit.
#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/ViewPoint.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "screens/sector/SectorSpace.h"
#include "screens/sector/panels/Panels.h"
#include "screens/sector/panels/TargetingList.h"

namespace {

void ShowTargeting(const SectorPointer& pointer) {
  wantedCursorKind = pointer.controlsHover ? CursorKind::Arrow : CursorKind::Attack;
  const bool isOnTarget = pAsh->IsTargetUnderCursor(pointer.stretched.x, pointer.stretched.y);
  DrawTargetingList(tactical.selectedObject, isOnTarget ? FindPointedTarget(pointer) : ActionTarget{}, pointer.centred);
}

void ShowMove(const SectorPointer& pointer) {
  const OBJ_DEF* ship = FindObject(tactical.selectedObject);
  if (!ship || !ship->taskForceId || tactical.sectorShipMayMove != 1) return;
  const GalaxyPoint middle = GetUnitUnder(pointer.view.x, pointer.view.y);
  const bool free = SeemsFree({middle.x - (i32(ship->width) - 1) / 32, middle.y - (i32(ship->height) - 1) / 32});
  wantedCursorKind = free ? CursorKind::Move : CursorKind::NoAction;
}

bool IsBoarding() {
  return combatAction.weaponFireSlot == 0 && combatAction.weaponFireStep == FireStep::Flight;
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
    case ActionMode::Board:
      if (waiting) wantedCursorKind = IsBoarding() ? CursorKind::Boarding : CursorKind::Board;
      return;
    default:
      return;
  }
}
