// The orders button on the header of the task force panel, and the list that drops from it.
#pragma once

#include "screens/galaxy_map/orders/OrderKind.h"

namespace galaxyMapView {

void BuildOrdersMenu(int taskForceId, const float* anchorX);
bool PressOrderButton(OrderKind orderKind);  // the entry of the orders menu, as if the player clicked it

}  // namespace galaxyMapView
