// What the rules tell the galaxy map's screen.
#pragma once

namespace galaxyMapView {

void UpdateTreasury();  // the player's money has changed

}
