// Brings designs up to date with what their race knows.
#pragma once

#include "data/Records.h"

// The known weapon of a type that does most damage, as refined as it is, and fits the hull, if there is one. Never the
// Eremai Device.
WeaponTech FindBestKnownWeapon(int race, WeaponType weaponType, ShipType shipType);
float GetMeanWeaponDamage(WeaponTech weapon, int race, u32 level = 0);  // of one shot; level 0: the race's own

namespace quorvex_helpers {

// Brings a design up to date with what the race knows. `isPlayer` changes nothing.
void ModernizeDesign(int race, SHIP_DESIGN& design, bool isPlayer);

}  // namespace quorvex_helpers
