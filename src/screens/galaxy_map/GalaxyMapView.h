// What the rules tell the galaxy map's screen.
#pragma once

namespace galaxyMapView {

void UpdateTreasury();  // the player's money has changed

// Seconds during which the map takes no keys: it is opening a new game.
float GetInputDelay();

// A click while turns end by themselves: the next one waits for the player.
void HoldAutoEnd();

}  // namespace galaxyMapView
