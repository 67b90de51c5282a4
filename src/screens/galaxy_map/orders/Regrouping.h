#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

// All ships that fit.
void MergeIntoSelected(u32 taskForceId);

// Keeps the entries of the task force panel right until it is built anew: ids change, and ships end.
void FollowPanelEntries();

}  // namespace galaxyMapView
