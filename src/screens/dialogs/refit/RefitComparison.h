// What a refit would change: the ship as it is beside the design under the pointer, in the window of refits.
#pragma once

#include <memory>

#include "foundation/Ids.h"

class GuiControl;
class ManagedInterface;
struct SHIP_DESIGN;

namespace managed_interface {

// An entry of a ship's list of designs. Entries that have gone are forgotten.
void WatchOfferedDesign(const ManagedInterface& interface, const std::shared_ptr<GuiControl>& entry, u32 ship,
                        u32 design);
// A frame task: shows and hides the comparison as the pointer moves. True when the window of refits has gone.
bool UpdateDesignTooltip(ManagedInterface& interface);

// --- RefitPage.cpp

const SHIP_DESIGN& GetOfferedDesign(u32 ship, u32 design);

}  // namespace managed_interface
