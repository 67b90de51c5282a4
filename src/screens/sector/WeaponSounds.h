// The cues of shots.
#pragma once

#include <string>

#include "game/DoorSignals.h"

// Returns the name.
std::string& MakeWeaponSoundName(Mount mount, WeaponSound sound, std::string& name, WeaponTech weaponTech);
