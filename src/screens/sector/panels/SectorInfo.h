// What the sector screen draws over its field: headers, the mini-map, the lists, panels and bars at the bottom, the
// scan panel, the figures of damage and the rings. It only shows; clicks and keys are the screen's.
#pragma once

#include "foundation/Geometry.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/sector/SectorSpace.h"

class GuiControl;

// Once a drawn frame, after the objects. It also asks for the pointer's shape and notes the ship under it.
void SectorInfo(const SectorPointer& pointer, bool scanKey, bool phaseChanged);

// Updates and draws the list of combat messages.
void SectorCombatMsgs(const SectorPointer& pointer);
GuiControl* GetCombatMessageBox();  // null before the first message
bool IsCombatMessageBoxBusy();      // the player points into it or has opened it
// A click on the box attacks whom the pointer finds below it, unless the player has opened it.
bool IsAimingPastMessageBox(const SectorPointer& pointer);

// --- FieldMarks.cpp
// Rings round a pixel of the field, before the zoom. A preview has none.
void SectorShowSelector(Vector2 pixel, Vector2 scale, bool useFirstRing);
void SectorShowPlanetHover(Vector2 pixel, Vector2 scale);
