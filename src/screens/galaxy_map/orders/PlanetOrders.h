#pragma once

#include "foundation/Ids.h"
#include "screens/galaxy_map/orders/OrderKind.h"

namespace galaxyMapView {

bool IsPlanetOrder(OrderKind orderKind);  // waits for a click on a planet

// The pending order of the selected task force. It is confirmed, or refused with a reason and goes on waiting.
void OrderToPlanet(u32 planetId);
void OrderToStar(u32 systemId);  // to survey all of it

}  // namespace galaxyMapView
