// What surveys have found on a planet, as small pictures with a text each.
#pragma once

#include <string>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

struct PlanetReportIcon {
  int texture = -1;
  FLOATRECT rect;
  std::string tooltip;
};

// With recompute it is looked up whether the race sees the planet's details; otherwise canSee tells.
std::vector<PlanetReportIcon> BuildPlanetReportIcons(int race, u32 planetId, bool canSee, bool recompute);
