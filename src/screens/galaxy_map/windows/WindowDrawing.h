// One window's share of a frame: its update, and its picture in the interface's batch.
#pragma once

class GuiControl;

namespace galaxyMapView {

int GetWindowLayer(GuiControl* window);
void Draw(GuiControl* control, int layer);
void DrawInItsLayer(GuiControl* window);

}  // namespace galaxyMapView
