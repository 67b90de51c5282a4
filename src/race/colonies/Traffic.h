// Traders and tourists that a race's colonies send to a planet.
#pragma once

#include <vector>

#include "galaxy/GalaxyGrid.h"

class CRace;
struct PLANET_DEF;

// What a race sends out: the same for all planets that somebody goes to.
struct TrafficSources {
  struct Colony {
    const PLANET_DEF* planet;
    u32 population;
    GalaxyPoint place;
  };
  std::vector<Colony> colonies;        // those that nobody threatens
  i32 broadcastRange = 0;              // within it more set out
  i32 tradeGain = 0, tourismGain = 0;  // percent
};

TrafficSources FindTrafficSources(const CRace& race);

// Before what the planet offers and how its owner gets on with the race. Nobody goes to an enemy.
struct TrafficSums {
  i32 traders = 0, tourists = 0;
};

TrafficSums SumTraffic(const CRace& from, const PLANET_DEF& target, const TrafficSources& sources);
