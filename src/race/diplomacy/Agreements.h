#pragma once

#include "data/codes/Agreement.h"

class CRace;

void SetAgreement(CRace& race, int otherRace, Agreement type, int value, int target = 0);
