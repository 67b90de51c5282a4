#pragma once

#include "data/codes/Agreement.h"

class CRace;

void SetAgreement(CRace& race, int otherRace, Agreement type, int value, int target = 0);
// An ally was promised that the colony is attacked or blockaded.
bool HasPromisedAttack(const CRace& race, u32 planetId);
