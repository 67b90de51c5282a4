#include "screens/sector/SectorRounds.h"

#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/SectorState.h"
#include "platform/Clock.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorScreen.h"

namespace {

// Once a visit, when the rounds first wait.
void TellOfTacticalView() {
  if (sectorScreen.sectorEventFired) return;
  sectorScreen.sectorEventFired = true;
  const SectorCamera& camera = *pAsh->sectorCamera;
  const IntPoint point = camera.focusDone ? IntPoint{sectorState.scrollX, sectorState.scrollY} : camera.focusTarget;
  const GalaxyCell cell = CellOfPoint(point.x, point.y);
  if (IsInstancedCombatOn()) return;
  FireRaceEvent("OnTacticalView", {{"sector", ToString(cell.sector)}, {"subSector", ToString(cell.subSector)}});
}

// False when they wait for the player or for something that is being shown.
bool StepRounds() {
  if (sectorScreen.roundsOver) return false;
  if (IsInstancedCombatOn() && !IsPlayerInCombat() && tacticalMode != TacticalMode::SkipToEnd) {
    SkipTacticalCombatToEnd();
    return true;
  }
  if (IsPromptShown() || tactical.tacticalPaused == 1) TellOfTacticalView();
  return currentScreenId == Screen::Sector && StepTacticalRounds();
}

}  // namespace

// The rounds take as many steps as fit into a frame: were each phase to wait for the display, a turn without a fight
// would take seconds.
bool RunSectorRounds() {
  constexpr u32 longestRunMs = 30;
  const u32 start = platform::GetTickCount();
  while (currentScreenId == Screen::Sector && platform::GetTickCount() - start < longestRunMs) {
    if (!StepRounds()) return true;
  }
  return false;
}
