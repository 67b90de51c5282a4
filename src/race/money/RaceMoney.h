// A race's income and expenses as the whole game reckons them.
#pragma once

#include "data/codes/RaceTraits.h"
#include "foundation/Ids.h"

constexpr int monetaryAidPercent = 10;  // of the giver's income

// What the race's government makes of an amount.
i64 WithGovernmentPercent(i64 amount, int race, GovernmentEffect effect);

namespace quorvex_helpers {

i32 GetRaceIncome(int race);
i32 GetAidIncome(int race);
i32 GetTributeIncome(int race);
i32 GetAidExpenses(int race);
i32 GetTributeExpenses(int race);
double GetMedianTreasury();
i32 GetSecurityShare(int race);  // percent of its budget for security
float GetStarbaseCommandPoints(int race);

}  // namespace quorvex_helpers
