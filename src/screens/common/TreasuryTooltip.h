// The text that explains the player's money, wherever it is shown.
#pragma once

#include <string>

namespace planetview_helpers {

std::string GetTreasuryTooltip();  // the player's money, with its sources and uses

}  // namespace planetview_helpers
