#pragma once

#include <SDL_keyboard.h>

#include "platform/Key.h"

namespace platform {

// The Windows virtual-key code of a key, by what it means in the user's layout; letters that aren't Latin by their
// place. None for keys that have none.
Key GetVirtualKey(const SDL_Keysym& key);

}  // namespace platform
