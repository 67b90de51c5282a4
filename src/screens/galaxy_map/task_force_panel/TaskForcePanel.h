// The panel of the displayed cell's task forces: which of them its strip lists.
#pragma once

#include <memory>

#include "foundation/Ids.h"

class Label;

namespace galaxyMapView {

void RebuildTaskForcePanel(int sector, int subSector);
// The name over a task force's entry; it is made when names are hidden.
std::shared_ptr<Label> ShowNameLabel(u32 taskForceId);

}  // namespace galaxyMapView
