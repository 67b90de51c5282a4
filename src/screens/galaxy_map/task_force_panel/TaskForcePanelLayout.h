// Sizes and places of the task force panel, each frame.
#pragma once

#include <memory>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class GuiControl;

namespace galaxyMapView {

void LayoutTaskForcePanel();  // rebuilds it first when it is stale
std::shared_ptr<GuiControl> FindTaskForceSelector(u32 taskForceId);
bool GetOrdersMenuAnchor(const GuiControl& selector, Vector2& point);
void AutoSelectIdleTaskForce();
void RefreshOrdersMenu(bool clearPendingOrder);

}  // namespace galaxyMapView
