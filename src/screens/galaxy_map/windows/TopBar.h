// The strip at the upper edge: the year, command points, money, and the buttons for events, statistics and the menu.
#pragma once

namespace galaxyMapView {

void BuildTopBar();
void ComposeTopBar(int layer);  // in a frame
void UpdateTreasuryTooltip();
void UpdateCommandPoints();
void UpdateTreasury();  // the player's money has changed

}  // namespace galaxyMapView
