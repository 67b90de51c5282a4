// Where planets, stars and objects are, for rules and for screens. The grid itself stands in galaxy/GalaxyGrid.h.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class CAsh;

// Index 0..599 of a cell in the tables of cells; -1 outside the galaxy.
constexpr int GetCellIndex(u32 sector, u32 subSector) {
  return sector - 1 < 6u && subSector - 1 < 100u ? int((sector - 1) * 100 + subSector - 1) : -1;
}

// The drawing place of a planet in galaxy units. Rules that want the plain position pass (id, 1, true).
Vector2 GetPlanetPosition(u32 planetId, int zoomLevel, bool centre);
Vector2 GetPlanetViewPosition(u32 planetId);
Vector2 GetStarMapPosition(u32 systemId);
Vector2 GetStarViewPosition(u32 systemId);

// Whether a planet is the home world of a race slot.
bool IsHomeworld(u32 planetId);

std::string GetCellNumbers(u32 sector, u32 subSector);    // "5, 12"
std::string GetCellName(u32 sector, u32 subSector);       // "Sector 5, 12"
std::string GetSubSectorName(u32 sector, u32 subSector);  // the system in it, if there is one
SubSector GetObjectSubSector(u32 objectId);
std::optional<u32> FindNearestShip(const std::vector<u32>& ships, u32 shipId,
                                   const std::function<bool(u32)>& filter = {});

namespace quorvex_helpers {
u32 GetSystemInSubSector(u32 sector, u32 subSector);
std::string GetSystemName(u32 systemId);
std::optional<SubSector> FindSubSectorOfPlanet(u32 planetId);
double GetObjectDistance(u32 objectA, u32 objectB);
Vector2 GetObjectViewPosition(u32 id, TargetKind viewKind);
i32 FindNearestPlanet(u32 objectId, const std::function<bool(u32 planetId)>& filter = {});  // -1 if there is none
u32 FindObjectByGuid(const GUID& guid);
}  // namespace quorvex_helpers
