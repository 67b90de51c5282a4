// Which orders a task force is offered, and why one of them can't be given now.
#pragma once

#include <string>
#include <vector>

#include "foundation/Ids.h"
#include "screens/galaxy_map/orders/OrderKind.h"

struct TASKFORCE_DEF;

// Name of an order kind of the map's menu in quest scripts; "" for those that need no target.
std::string OrderScriptKey(galaxyMapView::OrderKind orderKind);

namespace galaxyMapView {

struct OfferedOrder {
  OrderKind kind;
  std::string refusal;  // "": it can be given
};

std::vector<OfferedOrder> ListOrders(u32 taskForceId);

}  // namespace galaxyMapView
