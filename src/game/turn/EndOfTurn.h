// Parts of a turn's end that stand in files of their own. They run only from CAsh::EndTurn.
#pragma once

#include "foundation/Ids.h"

// --- TurnHistory.cpp

// Fills the record of the year that ends, for every race, and opens the next.
void RecordHistory();

// --- FinishedWorks.cpp

// Ships and orbitals that a planet has finished appear there.
void PlaceFinishedObjects(u32 planetId);

// --- Supply.cpp

// Which task forces are in supply, and what their ships get; then their reports to the player.
void SettleSupply();
