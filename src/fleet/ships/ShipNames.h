// Names of ships and of what they carry.
#pragma once

#include <string>

#include "data/Records.h"
#include "data/codes/Special.h"

// The technology's name of a special component; "" for none.
std::string GetShipSpecialName(Special special);

// For lines that name the owner before the ship: independents call theirs "Pirate 3", which would be "Pirate Pirate 3".
std::string GetNameAfterOwner(const OBJ_DEF& ship);
