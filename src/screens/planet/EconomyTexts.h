// Hover texts about the deposits, income and upkeep of the planet that the planet screen shows.
#pragma once

#include <string>

namespace planetview_helpers {

std::string GetSpecialTooltip();
std::string GetNetIncomeTooltip();
std::string GetMaintenanceTooltip();
std::string GetTaxTooltip();

}  // namespace planetview_helpers
