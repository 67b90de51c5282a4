// What a design costs, takes and needs. Figures come from the tables of technologies, hulls and mounts.
#pragma once

#include "data/Records.h"

u32 CalculateDesignCost(const SHIP_DESIGN& design, int race, ShipType hullClass, bool excludeHull);
u32 CalculateDesignIndustry(ShipType hullClass, const SHIP_DESIGN& design);
u32 CalculateDesignSpace(const SHIP_DESIGN& design);  // of its weapons and special components

namespace quorvex_helpers {

i32 GetDesignAvailableSpace(const SHIP_DESIGN& design);
i32 GetDesignPowerUsage(bool leaveOutCloak, const SHIP_DESIGN& design);
u32 GetCorePower(u32 objectId);  // that its core components draw
float GetDesignTechLevel(const SHIP_DESIGN& design, int race);
u32 GetDesignRefitCost(u32 shipId, const SHIP_DESIGN& design);
u32 GetDesignRefitTime(u32 shipId, const SHIP_DESIGN& design, u32 siteObject);
u32 GetInstallationTime(const SHIP_DESIGN& parts, u32 siteObject);  // a turn also when parts are only taken out
i32 GetDesignUpkeep(const SHIP_DESIGN& design, int race);
i32 GetDesignUpkeep(u32 objectId, int race);
u32 GetDesignSupplyTurns(const SHIP_DESIGN& design);

}  // namespace quorvex_helpers
