// Texts about colonies and money that several screens show.
#pragma once

#include <string>

namespace planetview_helpers {

std::string GetTreasuryTooltip();  // the player's money, with its sources and uses

}  // namespace planetview_helpers
