// Texts about colonies and money, mostly for hover texts. Those without arguments tell of the planet that the planet
// screen shows, and most of them of a colony.
#pragma once

#include <string>

#include "foundation/Ids.h"
#include "gui/TextGrid.h"

namespace planetview_helpers {

std::string GetTreasuryTooltip();  // the player's money, with its sources and uses

std::string GetSpecialTooltip();
std::string GetNetIncomeTooltip();
std::string GetMaintenanceTooltip();
std::string GetTaxTooltip();

std::string GetEcologyTooltip();
std::string GetPollutionTooltip();
std::string GetTerraformTooltip();

// What a building does, and what its next level brings. Kinds are those of PlanetBuildingKind; the ship queue's text
// tells of a design by type and number.
std::string GetBuildingTooltipText(int kind, u32 shipType = 0, u32 design = 0);
std::string GetUpgradePreviewText(int kind);

std::string FormatTurnsLeft(int turns);
// For the button that finishes a project in one turn.
std::string GetProductionIncreaseText(bool isSet, i64 money, i32 price);

std::string FormatMoney(double amount);
std::string DescribePollution(u32 pollution);

// Measured with the font of the hover text.
std::string FormatForTooltip(const TextGrid& grid, int spacing);

}  // namespace planetview_helpers
