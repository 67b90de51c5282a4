// What task forces can do in a fight, in space and on the ground.
#pragma once

#include <functional>

#include "data/Records.h"

float GetTaskForceStrength(u32 tfId, bool flag, const std::function<bool(u32)>& filter);  // the flag changes nothing
ByShipClass<float> GetTaskForceStrengthByType(u32 tfId, float divisor);
float GetTaskForceTroopStrength(u32 tfId, bool defender, Climate climate, bool useCapacity,
                                const std::function<bool(u32)>& filter);
ByShipClass<float> GetTaskForceTroopStrengthByType(u32 tfId, Climate climate, float divisor, bool useCapacity);
std::function<bool(u32)> IsShipOfTypeFilter(ShipType shipType);
