// The end of a task force's order: what the player hears of it, what quests hear of it, and what comes next.
#pragma once

#include "foundation/Ids.h"

// For task forces of a race slot.
void CompleteOrder(u32 taskForceId);
// Tells the player so when it is his.
void ReportAwaitingOrders(u32 taskForceId);
void TakeBackAwaitingOrders(u32 taskForceId);  // it has got new ones before he could read it
