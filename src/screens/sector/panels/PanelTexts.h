// Texts about an object that several panels, or their tooltips, show.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"

std::string GetMountedWeaponName(const OBJ_DEF& ship, int slot);

// A line for each lasting effect that weapons have left on it.
std::vector<std::string> DescribeLastingEffects(const OBJ_DEF& object);

namespace sectorView {

// Empty for no object.
std::string GetEffectsTooltipText(u32 objectId);
std::string GetPowerTooltipText(u32 objectId, u32 reserved);
std::string GetMovesTooltipText(u32 objectId);

}  // namespace sectorView
