// The player's two switches of the tactical rounds: run by themselves or stop at his ships, and follow one task force.
#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"

namespace {

// The task force of the object that acts, or of the player's last object beside it.
u32 FindTaskForceToFollow() {
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (!acting) return 0;
  if (acting->owner == pAsh->playerRaceId) return acting->taskForceId;
  for (u32 id = gameState.objectCount; id > 0; --id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && object->owner == pAsh->playerRaceId && object->sector == acting->sector &&
        object->subSector == acting->subSector)
      return object->taskForceId;
  }
  return 0;
}

}  // namespace

void CAsh::ToggleTacticalAutoMode() {
  if (tactical.tacticalManualMode == 0) {
    GetDoorSignals().autoModeDisengaged.Emit();
    TakeCommand();
    if (gameState.focusTaskForce == 0 && tactical.tacticalPaused == 0)
      gameState.focusTaskForce = FindTaskForceToFollow();
    return;
  }
  tactical.tacticalManualMode = 0;
  tactical.tacticalResume = 1;
  if (tactical.tacticalPaused == 0) return;
  combatAction.actionMode = ActionMode::None;
  combatAction.commandPanelPage = 0;
  sectorState.attackModeLatch = false;
  ExecuteShipTurn(tactical.selectedObject, true);
}

void CAsh::ToggleTacticalFocusLock() {
  if (tactical.tacticalPaused == 0 || tactical.tacticalFocusLockPending) return;
  tactical.tacticalFocusLock = !tactical.tacticalFocusLock;
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (tactical.tacticalFocusLock && acting) gameState.focusTaskForce = acting->taskForceId;
}
