// Texts about the ecology of the colony that the planet screen shows.
#pragma once

#include <string>

#include "foundation/Ids.h"

namespace planetview_helpers {

std::string GetEcologyTooltip();
std::string GetPollutionTooltip();
std::string GetTerraformTooltip();
std::string DescribePollution(u32 pollution);

}  // namespace planetview_helpers
