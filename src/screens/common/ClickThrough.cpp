#include "screens/common/ClickThrough.h"

#include <cstdlib>

#include "app/Input.h"
#include "foundation/Screen.h"

bool IsPointerStillAt(IntPoint place) {
  constexpr int unsteadiness = 10;  // pixels
  return std::abs(cursorX - place.x) <= unsteadiness && std::abs(cursorY - place.y) <= unsteadiness;
}

void ClickThrough::Note() {
  place_ = {cursorX, cursorY};
  tick_ = currentTick;
}

bool ClickThrough::SwallowsClick() const {
  constexpr u32 haste = 800;  // milliseconds
  if (currentTick - tick_ >= haste || !IsPointerStillAt(place_)) return false;
  LoseClick();
  return true;
}
