// Where a task force without orders goes to be repaired, refitted and rearmed, or to take on troops.
#pragma once

#include "foundation/Ids.h"

class CRace;

// The planet where the task force should be repaired, refitted or rearmed, or take on troops; 0 none.
u32 CheckIfOrderToDock(CRace& race, u32 tfId);
u32 CheckIfOrderToResupplySoldiers(CRace& race, u32 tfId);
