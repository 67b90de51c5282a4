// The small window with a check box for each overlay of the map. The game never opens it: its legend is the page
// MapLegend (ButtonBar.h). Its body is made with the windows that lie over the game; the map gives it a header, folds
// it up and keeps it clear of the bars.
#pragma once

namespace galaxyMapView {

constexpr const char* legendExpandedSetting = "GalaxyMap_LegendsWindowExpanded";

void SetLegendExpanded(bool expand);
void RestoreLegendWindow();
void PlaceLegendWindow();  // each frame: clear of the bars
void ConnectLegendCloseButton();

}  // namespace galaxyMapView
