// How a colony's people grow, starve or are done away with.
#pragma once

#include "foundation/Ids.h"

class CRace;

void ComputePopulationChange(CRace& race, u32 planetId);

namespace quorvex_helpers {

u32 GetExterminationLoss(u32 planetId);

}  // namespace quorvex_helpers
