// The colours of the texts on the screens about other races; red in the lowest byte.
#pragma once

#include "foundation/Ids.h"

namespace diplomacyColours {

constexpr u32 captionColour = 0xbde7ff, textColour = 0xdfdfcd;

}  // namespace diplomacyColours
