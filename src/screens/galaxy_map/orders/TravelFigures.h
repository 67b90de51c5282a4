// Travel times and what lies on the way, kept for the turn: the panels ask for the same figures every frame.
#pragma once

#include "foundation/Ids.h"
#include "galaxy/GalaxyGrid.h"

namespace galaxyMapView {

struct TravelFigures {
  u32 turns = 0;
  int outsideSupply = 0, slowed = 0;  // sub-sectors on the way
};

TravelFigures GetTravelFigures(u32 taskForceId, const SubSector& from, const SubSector& to);
void ForgetTravelFigures();  // task forces have changed

}  // namespace galaxyMapView
