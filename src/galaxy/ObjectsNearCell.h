#pragma once

#include <vector>

#include "foundation/Ids.h"
#include "galaxy/ObjectGrid.h"

// The objects around a sub-sector's centre; the radius counts sub-sectors. The list is emptied first.
void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out);

// The same in no fixed order, which is quicker.
NearObjects PeekObjectsNearCell(int sector, int subSector, float radius);
