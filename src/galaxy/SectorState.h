// The state of the sector view that the rules read and write. What a ship does in battle just now stands
// in fleet/combat/CombatAction.h, the state of the rounds in fleet/rounds/TacticalRound.h.
#pragma once

#include "foundation/Ids.h"

struct SectorState {
  i32 scrollX = 0, scrollY = 0;                    // galaxy units at the view's left and top
  u8 loadedSector = 0, loadedSubSector = 0;        // whose contents are loaded; 0 forces a reload
  u32 focusPauseActive = 0, focusPauseFrames = 0;  // a pause after a camera move, in frames
  i32 sectorTurnBudget = 0;                        // facing steps that the turn which runs may still take
  u32 moveTargetShown = 0;                         // the pointer is on a legal cell
  bool attackModeLatch = false;                    // attack mode came from the command
  bool instantCameraMove = false;                  // the next camera move takes no time
};
extern SectorState sectorState;
