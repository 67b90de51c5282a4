#pragma once

#include "data/codes/TargetKind.h"
#include "foundation/Ids.h"

// What the acting object's picture or an order points at.
struct ActionTarget {
  u32 id = 0;
  TargetKind kind = TargetKind::None;
  bool operator==(const ActionTarget&) const = default;
};
