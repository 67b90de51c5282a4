// Neutral stand-ins for what this folder still lacks.
#include "screens/planet/ColonyTexts.h"

std::string planetview_helpers::GetTreasuryTooltip() {
  return {};
}
