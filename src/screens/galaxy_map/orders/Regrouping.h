#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

// All ships that fit.
void MergeIntoSelected(u32 taskForceId);

// Keeps the entries of the task force panel right until it is built anew: ids change, and ships end.
void FollowPanelEntries();

// Target 0: a task force of its own. True: it is where it was dropped.
bool DropShip(u32 shipId, u32 targetTaskForce);
void ReleasePickedUpShip();

}  // namespace galaxyMapView
