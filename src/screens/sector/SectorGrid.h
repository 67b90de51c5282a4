// Where the acting ship could go: faint squares on all cells in its reach, and a bright one under the pointer.
#pragma once

#include <vector>

#include "galaxy/GalaxyGrid.h"
#include "screens/sector/SectorSpace.h"

void InitSectorGrid();
void SectorGridUpdate(float elapsed, float scale);
void SectorGridDraw(float elapsed);  // at once

// The cells on which the middle of the acting ship could come to rest in this round.
std::vector<GalaxyPoint> SectorGridRebuildCells();

void SectorMovePointer(const SectorPointer& pointer);
