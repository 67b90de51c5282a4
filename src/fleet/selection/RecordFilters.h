// Filters over copies of records, as the results of a battle hold them, and over planets.
#pragma once

#include <functional>
#include <vector>

#include "data/Records.h"

using ObjectFilter = std::function<bool(const OBJ_DEF&)>;
using PlanetRecordFilter = std::function<bool(const PLANET_DEF&)>;
using PlanetFilter = std::function<bool(u32 planetId)>;

namespace objdef_filters {

ObjectFilter IsOfType(ShipType shipType);
ObjectFilter IsArmed();
ObjectFilter OwnedByRace(int race);
ObjectFilter OwnedByAnyRace(std::vector<int> races);
ObjectFilter Or(ObjectFilter first, ObjectFilter second);

}  // namespace objdef_filters

namespace planet_filters {

PlanetRecordFilter OwnedByRace(int race);
// The planet's own and allied ships beside it have at least this share of the strength of the hostile ones.
PlanetFilter IsDefendedAtRatio(float ratio);
u32 ToPlanetId(int id);

}  // namespace planet_filters
