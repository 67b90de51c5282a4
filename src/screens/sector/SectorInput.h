// Mouse and keys on the sector screen. A click acts on its release. Points are pixels.
#pragma once

#include "app/ScreenTable.h"

void SectorLSelectionDown(int x, int y);
void SectorLSelectionUp(int x, int y);
void SectorRSelectionUp(int x, int y);
void SectorMouseDragPan(unsigned buttons);
void SectorMouseWheel(int delta, int x, int y);

void SectorKeyDown(Key key);
void SectorRefresh(const u8* keyboard);  // the arrow keys that are held
