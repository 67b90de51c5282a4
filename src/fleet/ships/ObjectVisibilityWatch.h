// Stands around a change of an object's place, owner or sensors, and tells at the end of its scope which races have
// come to see the object or have lost sight of it.
#pragma once

#include <bitset>

#include "data/Records.h"

class ObjectVisibilityWatch {
 public:
  explicit ObjectVisibilityWatch(u32 watched);
  ~ObjectVisibilityWatch() noexcept(false);
  ObjectVisibilityWatch(const ObjectVisibilityWatch&) = delete;
  ObjectVisibilityWatch& operator=(const ObjectVisibilityWatch&) = delete;

 private:
  u32 shipId;
  std::bitset<raceSlots> visibleBefore;
};
