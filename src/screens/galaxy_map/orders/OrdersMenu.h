// The orders button on the header of the task force panel, and the list that drops from it.
#pragma once

#include "foundation/Ids.h"
#include "screens/galaxy_map/orders/OrderKind.h"

class GuiControl;

namespace galaxyMapView {

void BuildOrdersMenu(u32 taskForceId, const float* anchorX);  // 0: none
void ComposeOrdersMenu(int layer);                            // opens, closes and draws it in a frame
GuiControl* FindOrdersButton();                               // null without a selection
// False while the target of an order is looked for under the panel.
bool IsInformationShown();
bool PressOrderButton(OrderKind orderKind);  // the entry of the orders menu, as if the player clicked it

}  // namespace galaxyMapView
