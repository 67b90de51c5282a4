// One frame of the galaxy map: what is due, the drawing in its fixed order, and the start of the turn.
#pragma once

namespace galaxyMapView {

// Seconds during which the map takes no keys: it is opening a new game.
float GetInputDelay();
// A click while turns end by themselves: the next one waits for the player.
void HoldAutoEnd();
// While the pointer belongs to a window over the screen, nothing of the map is under it.
void GiveUpPointer();

}  // namespace galaxyMapView
