// The panel of the displayed cell in a frame: its controls, and the star and planets that turn over them.
#pragma once

namespace galaxyMapView {

void ComposeSystemPanel();
void DrawSystemBodies();

}  // namespace galaxyMapView
