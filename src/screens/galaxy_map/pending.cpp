// The galaxy map's screen is not built yet: it shows nothing.
#include "screens/galaxy_map/GalaxyMapView.h"

void galaxyMapView::UpdateTreasury() {}
// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"

int CAsh::GalaxyMapView(int, int, bool, float) { return 0; }
