// What the acting ship's next click on the battlefield means, and then which action runs.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ActionMode : u32 {
  None,
  Communications = 10,
  Scan = 11,
  Attack = 30,
  Raid = 33,     // boards; no command sets it
  Bombard = 34,  // no longer used
  Capture = 37,  // boards; no command sets it
  Board = 60
};
