#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

struct TroopWidget;

// The count, and the arrows that can do something now.
void ShowTroopArrows(const TroopWidget& widget, u32 taskForceId);

}  // namespace galaxyMapView
