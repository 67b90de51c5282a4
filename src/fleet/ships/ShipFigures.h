// Figures of a ship that follow from its technology: speed, power, sensors, shields.
#pragma once

#include "data/Records.h"

// Strength of one facing of the shields that a hull of this type carries.
i32 GetComponentCapacity(ShipType shipType, u32 level);
u32 GetDesignPowerAvailable(const SHIP_DESIGN& design);

// What scripts make of the speed of all ships; 1 when they leave it alone.
float GetGlobalSpeedFactor();
