// The window of last turn's events slides down from above the screen, and back.
#pragma once

namespace galaxyMapView {

void ComposeOffice();

}  // namespace galaxyMapView
