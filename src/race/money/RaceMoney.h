// A race's income and expenses as the whole game reckons them.
#pragma once

#include "foundation/Ids.h"

namespace quorvex_helpers {

i32 GetRaceIncome(int race);
i32 GetFixedShareIncome(int race);
i32 GetPercentShareIncome(int race);
i32 GetFixedShareExpenses(int race);
i32 GetPercentShareExpenses(int race);
double GetMedianTreasury();
i32 GetRaceTableValue(int race);  // percent of its budget for security
float GetStarbaseCommandPoints(int race);

}  // namespace quorvex_helpers
