// Texts about the ecology of a colony.
#pragma once

#include <string>

#include "foundation/Ids.h"

namespace planetview_helpers {

std::string GetEcologyTooltip();
std::string GetPollutionTooltip(u32 planetId);
std::string GetTerraformTooltip(u32 planetId);
std::string DescribePollution(u32 pollution);

}  // namespace planetview_helpers
