// The text that explains a race's command points, wherever they are shown.
#pragma once

#include "app/CAsh.h"
#include "fleet/ships/CommandPoints.h"
#include "screens/common/HoverTexts.h"

inline std::string GetCommandPointsTooltip(int race) {
  return planetview_helpers::FormatForTooltip(pAsh->commandPointCollector->BuildBreakdownText(race), 0);
}
