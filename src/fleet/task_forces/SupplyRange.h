// Where task forces are supplied from, and which sub-sectors lie within reach of their supplies.
#pragma once

#include <array>
#include <bitset>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "fleet/planets/ThreatenedPlanets.h"
#include "galaxy/GalaxyGrid.h"

using SupplyRangeMap = std::array<std::bitset<100>, 6>;  // by sector, then sub-sector

// A sub-sector on the map of the galaxy, where all are squares.
struct MapPlace {
  i32 column, row;
};

// The planets that supply each owner: its own, its allies' and those of races that give it Supplies Aid, unless
// somebody hostile is near. It looks at the galaxy once and remembers the answers: make one for a whole pass over the
// task forces, and keep none.
class SupplySources {
 public:
  u32 GetDistance(u32 owner, GalaxyCell from);  // map distance to the nearest; 999999 when there is none
  const SupplyRangeMap& GetRangeMap(u32 owner, u32 range);

 private:
  bool Supplies(u32 planetId, u32 owner);
  const std::vector<MapPlace>& GetPlaces(u32 owner);

  ThreatenedPlanets threatened_;
  std::optional<std::vector<MapPlace>> places_[maxOwners];
  std::map<std::pair<u32, u32>, SupplyRangeMap> maps_;  // by owner and range: many task forces share one
};

// The maps of all task forces of an owner, or of every one.
void RebuildSupplyRangeMaps(std::optional<u32> owner = {});
