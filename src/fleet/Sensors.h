// What an object's scanners see, and how well its target hides.
#pragma once

#include "data/Records.h"

namespace quorvex_helpers {

i32 GetScanRange(u32 objectId, int& efficiency);
i32 GetSlotType14Stat(u32 objectId);  // cloaking device
i32 GetSlotType15Stat(u32 objectId);  // stealth device
i32 GetDetectionValue(u32 target, u32 observer, i32 observerX, i32 observerY, i32 targetX, i32 targetY, i32 cloak,
                      i32 stealth);

}  // namespace quorvex_helpers
