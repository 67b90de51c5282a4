// Which drawing shows a thing in the object panels. The empty text when there is none.
#pragma once

#include <string>

#include "data/Records.h"

std::string GetStarScanPicture(StarType type);
std::string GetPlanetScanPicture(const PLANET_DEF& planet);
std::string GetObjectScanPicture(const OBJ_DEF& object);
