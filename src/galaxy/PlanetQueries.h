// Questions about one planet: its names and its buildings.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"
#include "data/codes/Building.h"
#include "data/codes/ColonyKind.h"
#include "galaxy/ActionTarget.h"

namespace quorvex_helpers {
std::string GetPlanetName(u32 planetId);
std::string GetPlanetTypeName(u32 planetId);
std::string GetPlanetFacilityName(Facility kind, int level);
std::string GetPlanetDefenceName(Defence kind, int level);
int GetBuildingLevel(u32 planetId, Building building);
bool IsWorkedOn(Building building, u32 planetId);
bool IsSpecialPlanetType(u32 planetId);
std::string GetColonyKindIcon(ColonyKind kind);

}  // namespace quorvex_helpers

// The live object that stands for the planet, null when it has none.
OBJ_DEF* FindPlanetObject(u32 planetId);
// Its id as the planet has noted it, 0 for none.
u32 GetPlanetObjectId(u32 planetId);
// The object that is aimed at, or that stands for the planet that is. Stars and planets without a colony have none.
const OBJ_DEF* FindTargetObject(ActionTarget target);
