// What a place does to the ships in it.
#pragma once

#include "foundation/Ids.h"

// Nebulas halve the shields and sensors of ships.
bool IsSlowingCell(u32 sector, u32 subSector);
