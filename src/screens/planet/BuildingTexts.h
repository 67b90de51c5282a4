// What buildings do, cost to keep and bring when they grow; the same for a ship design that a colony builds.
#pragma once

#include <string>

#include "data/Records.h"
#include "data/rows/PlanetRows.h"

namespace planetview_helpers {

// What a building does, and what its next level brings.
std::string GetBuildingTooltipText(u32 planetId, Building kind);
std::string GetUpgradePreviewText(u32 planetId, Building kind);
const char* GetBuildingLabel(Building kind, BuildingText text);
// What a design in the ship queue costs to build and to keep.
std::string GetQueuedDesignText(int race, ShipType shipClass, DesignBranch branch);
std::string FormatTurnsLeft(int turns);
// For the button that finishes a project in one turn.
std::string GetProductionIncreaseText(bool isSet, i64 money, i32 price);

}  // namespace planetview_helpers
