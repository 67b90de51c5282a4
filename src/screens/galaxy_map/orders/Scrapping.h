// A task force that the player gives up.
#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

void ScrapFleetPrompt(u32 taskForceId);  // asks him first
void ScrapTaskForce(u32 taskForceId);

}  // namespace galaxyMapView
