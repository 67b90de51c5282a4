// Traders and tourists that a race's colonies send to a planet.
#pragma once

#include <vector>

#include "fleet/movement/GalaxyGrid.h"

class CRace;
struct PLANET_DEF;

struct TrafficSource {
  const PLANET_DEF* colony;
  GalaxyPoint place;
};

// The race's colonies that nobody threatens: the same for all planets that they send somebody to.
std::vector<TrafficSource> FindTrafficSources(const CRace& race);
