// The part of the frame that moves: selectors, panels and windows, in their order.
#pragma once

#include "engine/AnimationSet.h"
#include "foundation/Ids.h"

namespace galaxyMapView {

void RebuildAnimatedTopBatch(int sector, int subSector);

// The selector around the displayed cell arrives anew.
void RestartLocationSelector();
extern AnimationSet locationSelectorAnimation;

void BuildSystemLanes();  // the trade lanes that the player knows

}  // namespace galaxyMapView
