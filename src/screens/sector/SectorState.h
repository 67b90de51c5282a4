// What the sector screen shows and which action of a ship it is carrying out. The rules of combat and movement run on
// these words too, whether the screen is open or not.
#pragma once

#include "foundation/Ids.h"

struct SectorState {
  // The view
  i32 previewMode = 0;                             // 1: opened from the galaxy map to look at it, no combat
  i32 scrollX = 0, scrollY = 0;                    // galaxy units at the view's left and top
  u8 loadedSector = 0, loadedSubSector = 0;        // whose contents are loaded; 0 forces a reload
  u32 focusPauseActive = 0, focusPauseFrames = 0;  // a pause after a camera move, in frames
  u32 moveTargetShown = 0;                         // the pointer is on a legal cell
  bool instantCameraMove = false;                  // the next camera move takes no time
  u32 sectorCombatTaskForces[10] = {}, sectorCombatTaskForceCount = 0;

  // The acting ship's command
  u32 actionMode = 0;                            // 0 none, 10 and 11 lists, 30 weapons, 33, 37 and 60 boarding
  u8 commandPanelPage = 0;                       // cleared with the mode
  bool attackModeLatch = false;                  // attack mode came from the command
  u32 actionTargetId = 0, actionTargetKind = 0;  // 1 star system, 2 planet, 3 object

  // The attack that runs
  i32 weaponFireSlot = -1;  // 0..7, -1 none
  u32 weaponFireDelay = 0, weaponFireStep = 0, weaponFireTimer = 0;
  u32 shotDamage = 0, shotHullDamage = 0, shotShieldAbsorbed = 0;
  double sectorAnimTime = 0;  // seconds not yet turned into steps

  // The move that is shown
  u32 shipMoveActive = 0;
  u32 shipMoveMode = 0;     // 0 idle, 1 jump, 2 start, 3 turn, 4 glide, 5 arrived, 6 end
  u32 shipMoveCounter = 0;  // units glided
  u32 shipMoveObject = 0;
  i32 shipMoveDestX = 0, shipMoveDestY = 0;
  i32 turnBudget = 0;  // facing steps that the turn may still take
  u32 decloakActive = 0, decloakProgress = 0;

  // The fighter launch that is shown
  u32 launchFightersActive = 0, launchCarrier = 0, launchPhase = 0;
};
extern SectorState sectorState;
