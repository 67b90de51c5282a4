// Which of the map's windows lies over which, what the pointer is on, and the light on the map's bodies.
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "foundation/Ids.h"

class GuiControl;
class Window;

namespace galaxyMapView {

void SetActiveControl(GuiControl* window);                                   // raises it
void CollectWindowLayers(std::vector<std::pair<GuiControl*, u32>>& layers);  // highest first
void ToggleLists(int tab);
void RaiseOpenWindows();  // the legend and the lists: when the map comes back, they stay in the player's reach

// Notes in the view which kind of panel lies uppermost at a place.
void FindPanelUnderPointer(int x, int y);
// No panel is there, or only that of the task forces, which makes way while an order looks for its target.
bool IsMapUnderPointer();

void SetupMapLighting();
bool IsPointOverControl(const GuiControl* control, int x, int y);  // a visible one, edges included

bool IsShown(const std::shared_ptr<Window>& window);  // it is made and visible

}  // namespace galaxyMapView
