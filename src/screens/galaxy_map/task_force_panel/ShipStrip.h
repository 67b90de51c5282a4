// The strip of ships below the task forces: those of the selected one, or of the one that the pointer rests on.
#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

void RefreshShipList(u32 taskForceId);  // 0: empty
void LayoutShipList();

}  // namespace galaxyMapView
