// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/planet/ColonyTexts.h"

std::string planetview_helpers::GetTreasuryTooltip() {
  return {};
}

int CAsh::PlanetView(u32, int, bool) {
  return 0;
}
