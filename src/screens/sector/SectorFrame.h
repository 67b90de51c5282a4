// A frame of the sector screen: the camera and the rounds go on, then it is drawn.
#pragma once

void RunSectorFrame(int pointerX, int pointerY);  // pixels

// Forgets all that is queued for this screen.
void ClearSectorBatches();
