// The cues of shots.
#pragma once

#include <string>

#include "galaxy/DoorSignals.h"

// Such as "wpnIonCannonHit_NormalMount". Empty for a weapon that has no sounds.
std::string MakeWeaponSoundName(Mount mount, WeaponSound sound, WeaponTech weaponTech);
