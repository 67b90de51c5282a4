// The toggle over the displayed cell with which the player tells his ships to fight there.
#pragma once

namespace galaxyMapView {

void UpdateEngageSectorButton(int sector, int subSector);
void LayoutEngageSectorButton(int sector, int subSector);

}  // namespace galaxyMapView
