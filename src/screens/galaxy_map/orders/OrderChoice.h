// What happens when the player has chosen an order from the menu.
#pragma once

#include "screens/galaxy_map/orders/OrderKind.h"

namespace galaxyMapView {

void SelectOrder(OrderKind kind);

}  // namespace galaxyMapView
