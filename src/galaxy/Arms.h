// Whether an object or a design can fight.
#pragma once

#include <span>

#include "data/Records.h"

// Whether a ship or a design with these parts counts as armed.
bool AreArms(std::span<const WeaponTech> weapons, std::span<const Special> specials);

namespace quorvex_helpers {

bool IsObjectArmed(u32 objectId);

}  // namespace quorvex_helpers
