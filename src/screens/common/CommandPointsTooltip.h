// The text that explains a race's command points, wherever they are shown.
#pragma once

#include "app/CAsh.h"
#include "fleet/ships/CommandPoints.h"
#include "gui/controls/TextGrid.h"

inline std::string GetCommandPointsTooltip(int race) {
  constexpr float textSize = 12;
  const TextGrid grid{pAsh->commandPointCollector->BuildBreakdownText(race)};
  return grid.Format(pAsh->GetFont(textSize, {.scaleToScreen = true}), 2);
}
