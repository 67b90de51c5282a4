// Whether an object, a design or a colony can fight.
#pragma once

#include <span>

#include "data/Records.h"

// Whether a ship or a design with these parts counts as armed.
bool AreArms(std::span<const WeaponTech> weapons, std::span<const Special> specials);
bool HasArmedDefences(const PLANET_DEF& planet);  // on the ground

namespace quorvex_helpers {

bool IsObjectArmed(u32 objectId);

}  // namespace quorvex_helpers
