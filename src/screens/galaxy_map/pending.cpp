// The galaxy map's screen is not built yet: it shows nothing.
#include "screens/galaxy_map/GalaxyMapView.h"

void galaxyMapView::UpdateTreasury() {}
