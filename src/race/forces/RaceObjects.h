// Everything that a race has on the map: ships, orbitals and the objects of its planets.
#pragma once

#include <vector>

#include "foundation/Ids.h"

std::vector<u32> FindObjectsOf(int race);  // the live ones, by id
