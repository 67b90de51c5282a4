// Which of the map's windows lies over which, and the light on its bodies.
#pragma once

#include <utility>
#include <vector>

#include <memory>
#include "foundation/Ids.h"

class GuiControl;
class Window;

namespace galaxyMapView {

void SetActiveControl(GuiControl* window);                                   // raises it
void CollectWindowLayers(std::vector<std::pair<GuiControl*, u32>>& layers);  // highest first
void ToggleLists(int tab);  // they open over the panels, but under the buttons that close them again
void SetupMapLighting();
bool IsPointOverControl(const GuiControl* control, int x, int y);  // a visible one, edges included

bool IsShown(const std::shared_ptr<Window>& window);  // it is made and visible

}  // namespace galaxyMapView
