#pragma once

#include <span>
#include <vector>

#include "foundation/Ids.h"

// The objects around a sub-sector's centre; the radius counts sub-sectors. The list is emptied first.
void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out);

// The same in no fixed order, as ObjectGrid::Query lends them.
std::span<u32> PeekObjectsNearCell(int sector, int subSector, float radius);
