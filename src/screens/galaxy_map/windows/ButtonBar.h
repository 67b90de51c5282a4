// The bar at the lower edge: Turn, Races, Techs, Design, and the switch of the legend.
#pragma once

namespace galaxyMapView {

void BuildButtonBar();
void ComposeButtonBar();  // in a frame
bool ShowLegendLayer();   // shows or hides the legend
void SyncLegendToggle();  // the toggle follows the legend

}  // namespace galaxyMapView
