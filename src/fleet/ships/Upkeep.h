// What a race's ships cost it a year, and all its expenses with them.
#pragma once

#include "foundation/Ids.h"

namespace quorvex_helpers {

i32 GetPlayerExpenses(int race);  // of any race
i32 GetFleetUpkeep(int race);
i32 GetTaskForceMaintenance(u32 tfId, bool mobileOnly);

}  // namespace quorvex_helpers
