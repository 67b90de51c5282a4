// The window beside the task force panel that tells the player what an order expects, why a command was refused, and
// how the task force under the pointer fares. It is filled anew at every call.
#pragma once

namespace galaxyMapView {

void UpdateTaskForceInfo(bool perFrame);

}  // namespace galaxyMapView
