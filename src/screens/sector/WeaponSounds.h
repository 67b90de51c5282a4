// The cues of shots.
#pragma once

#include <string>

#include "foundation/Ids.h"

// Kind 0 fire, 1 hit, 2 miss. Returns the name.
std::string& MakeWeaponSoundName(int mount, int kind, std::string& name, u32 weaponTech);
