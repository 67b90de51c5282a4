// The task force panel in a frame, with what goes along with it: the information beside it, its orders, the ship that
// the player carries, and the button that engages the cell.
#pragma once

namespace galaxyMapView {

void ComposeTaskForcePanel(int sector, int subSector);

}  // namespace galaxyMapView
