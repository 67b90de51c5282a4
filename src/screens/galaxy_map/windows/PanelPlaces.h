// Where the map's panels stand. What the player has dragged stands where he left it (SavablePanels.h).
#pragma once

class Window;

namespace galaxyMapView {

// A cell's edge in the middle of its top or its bottom, in pixels.
struct CellAnchor {
  float x, y;
};
CellAnchor GetCellAnchor(int sector, int subSector, bool bottom);

// The panel of task forces, at the displayed cell.
void PlaceTaskForcePanel(int sector, int subSector);

// A window at the task force panel's left, or at its right where the system panel is or there is no room; else it goes
// below or above.
void PlaceBesideTaskForcePanel(Window& window);

}  // namespace galaxyMapView
