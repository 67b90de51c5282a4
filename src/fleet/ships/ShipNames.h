// Names of what ships carry.
#pragma once

#include <string>

#include "data/codes/Special.h"

// The technology's name of a special component; "" for none.
std::string GetShipSpecialName(Special special);
