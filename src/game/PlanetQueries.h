// Questions about one planet: its names, its buildings, who defends and who threatens it.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"

namespace quorvex_helpers {
std::string GetPlanetName(u32 planetId);
std::string GetPlanetTypeName(u32 planetId);
std::string GetPlanetFacilityName(int kind, int level);
std::string GetPlanetDefenceName(int kind, int level);
int GetPlanetAttribute(u32 planetId, int building);
bool IsPlanetAttributeInProgress(int building, u32 planetId);
bool IsPlanetAttributeBuilding(int building, u32 planetId);
bool IsSpecialPlanetType(u32 planetId);
std::string GetColonyKindIcon(int kind);

// Barracks, shipyards and a stargate alone do not defend.
bool IsPlanetDefended(u32 planetId, bool countAllies);
// 0 when nothing hostile is near or the planet is defended, else 1; a list gets all that threaten it.
int FindThreatsToPlanet(u32 planetId, std::vector<u32>* threats = nullptr);
}  // namespace quorvex_helpers
