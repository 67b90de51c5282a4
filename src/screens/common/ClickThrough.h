#pragma once

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// But for the few pixels that a hand moves while it clicks.
bool IsPointerStillAt(IntPoint place);

// The last click that led on, to the next line, film or answer. Whoever clicks through them clicks once too often, and
// hits what has just appeared under the pointer. Such a click must come to nothing.
class ClickThrough {
 public:
  void Note();
  // True for a click at the same place, before anybody can have read what stands there now.
  bool SwallowsClick() const;

 private:
  IntPoint place_;
  u32 tick_ = 0;
};
