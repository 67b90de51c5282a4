// The trade lanes that the map can show: which star systems trade with the player's capital, and what travels on them.
// The renderer draws the lanes and moves their dots, which is why a lane keeps its state while it exists.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "foundation/Colour.h"
#include "foundation/Ids.h"

struct LaneDot {
  float age = 0;  // seconds
  int line = 0;
};

// A lane without either flag goes to a race with which the player has a trade agreement.
struct ListPairState {
  float spawnTimerOut = 0, spawnTimerIn = 0;  // seconds since a dot was last tried; out: to the capital
  float rateOut = 0.5f, rateIn = 0.5f;        // tries a second on each line
  int laneCount = 8;                          // parallel lines
  Colour colour = {75 / 255.0f, 0, 0, 1};
  bool local = false;  // the player has a colony there
  bool minor = false;  // others trade without an agreement
  std::vector<LaneDot> dotsOut, dotsIn;
};

struct SystemTradeSummary {
  float tradeValue = 0;
  i64 traffic = 0;
  std::set<int> owners;
};

namespace galaxyMapView {

extern std::map<u32, ListPairState> systemLanes;  // by star system

// Figures of that race's colonies only, or of all with race -1.
SystemTradeSummary SummarizeSystemTrade(u32 systemId, int race);

void BuildSystemLanes();  // the trade lanes that the player knows

}  // namespace galaxyMapView
