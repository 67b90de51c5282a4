// Texts about colonies and money, mostly for hover texts. Those without arguments tell of the planet that the planet
// screen shows, and most of them of a colony.
#pragma once

#include <string>

#include "data/Records.h"
#include "data/rows/PlanetRows.h"
#include "gui/controls/TextGrid.h"

namespace planetview_helpers {

std::string GetTreasuryTooltip();  // the player's money, with its sources and uses

std::string GetSpecialTooltip();
std::string GetNetIncomeTooltip();
std::string GetMaintenanceTooltip();
std::string GetTaxTooltip();

std::string GetEcologyTooltip();
std::string GetPollutionTooltip();
std::string GetTerraformTooltip();

// What a building does, and what its next level brings.
std::string GetBuildingTooltipText(Building kind);
std::string GetUpgradePreviewText(Building kind);
const char* GetBuildingLabel(Building kind, BuildingText text);
// What a design in the ship queue costs to build and to keep.
std::string GetQueuedDesignText(int race, ShipType shipClass, DesignBranch branch);

std::string FormatTurnsLeft(int turns);
// For the button that finishes a project in one turn.
std::string GetProductionIncreaseText(bool isSet, i64 money, i32 price);

std::string FormatMoney(double amount);
std::string DescribePollution(u32 pollution);

// Measured with the font of the hover text.
std::string FormatForTooltip(const TextGrid& grid, int spacing);

}  // namespace planetview_helpers
