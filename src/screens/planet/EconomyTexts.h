// Hover texts about the deposits, income and upkeep of a planet.
#pragma once

#include <string>

#include "foundation/Ids.h"

namespace planetview_helpers {

std::string GetSpecialTooltip(u32 planetId);
std::string GetNetIncomeTooltip(u32 planetId);
std::string GetMaintenanceTooltip(u32 planetId);
std::string GetTaxTooltip(u32 planetId);

}  // namespace planetview_helpers
