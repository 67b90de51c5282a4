// What the player can tell the acting ship and the rounds, apart from a click on the battlefield. A command that needs
// a ship waiting for orders does nothing at any other time.
#pragma once

#include <vector>

#include "data/Records.h"
#include "fleet/rounds/ActionMode.h"
#include "galaxy/GalaxyGrid.h"

// --- The rounds

bool IsActionBeingShown();       // a shot, a move, a launch, a decloak or the pause after a camera move
void ResumeTacticalRound();      // on to the next ship
void SkipTacticalCombatToEnd();  // the rest is fought by itself, unseen
void TakeCommand();              // from now on they stop at the player's ships

// --- The ship's turn

void CommandWait(u32 shipId);           // it acts again in the last phase
void TurnToTaskForce(u32 taskForceId);  // the ship that waits acts at the end of the round
void CommandRetreat(u32 shipId);
void CommandRetreatAll();
void CommandFighters(u32 shipId);  // launches those aboard, or else recalls the others
void CommandEndRound();
void CommandTurnToward(GalaxyPoint cell);
void CommandMoveCentreTo(GalaxyPoint centre, bool wholeTaskForce);

// From an object's corner to the cell of its middle.
GalaxyPoint GetHalfSize(const OBJ_DEF& object);
// Only gives the order, in place of whatever the ships were about.
void OrderMoveTo(OBJ_DEF& acting, GalaxyPoint target, bool wholeTaskForce);

// --- What the next click on the battlefield means

void ToggleActionMode(ActionMode mode);
void CancelActionMode();
