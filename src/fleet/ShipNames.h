// Names of what ships carry.
#pragma once

#include <string>

#include "foundation/Ids.h"

// The technology's name of a special component; "" for none.
std::string GetShipSpecialName(u32 special);
