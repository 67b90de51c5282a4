#pragma once

#include <SDL_keyboard.h>

namespace platform {

// The Windows virtual-key code of a key, by what it means in the user's layout; letters that aren't Latin by their
// place. 0 for keys that have none.
unsigned GetVirtualKey(const SDL_Keysym& key);

}  // namespace platform
