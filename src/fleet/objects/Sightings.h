// What an object at some place and the foreign objects around it make out of each other.
#pragma once

#include <vector>

#include "galaxy/GalaxyGrid.h"

struct Sighting {
  u32 other;
  i32 given;              // to the other's visibility for the object's owner
  i32 received;           // to the object's visibility for the other's owner
  bool isLinked = false;  // for the caller to note
};

// Each pair of which one sees the other, once and in no fixed order, as GetDetectionValue values it. For an object
// whose owner is below maxOwners; `cloak` and `stealth` are its own. Draws a number for whoever hides within range.
void FindSightings(u32 shipId, GalaxyPoint place, i32 cloak, i32 stealth, std::vector<Sighting>& out);
