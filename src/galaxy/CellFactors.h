// What a place does to the ships in it.
#pragma once

#include "foundation/Ids.h"

// Nebulas slow ships and halve their shields and sensors.
bool IsSlowingCell(u32 sector, u32 subSector);
