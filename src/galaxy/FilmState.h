// Whether the player has seen a film that is shown once. Saved as it stands.
#pragma once

#include "foundation/Ids.h"

enum class FilmState : u8 { None, Due, Shown };
