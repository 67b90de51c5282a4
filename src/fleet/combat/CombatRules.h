// The rules of a single shot: which weapon can fire at what, and which side is struck. They read records and change
// none.
#pragma once

#include "data/Records.h"
#include "foundation/Random.h"

bool IsObjectDestroyed(u32 objectId);  // one of its sections is gone; a planet's object never is

enum class HullSide { Front, Right, Rear, Left };
// Records list the left side before the rear.
constexpr int GetShieldFacing(HullSide side) {
  return side == HullSide::Rear ? 3 : side == HullSide::Left ? 2 : int(side);
}
// Each side has two.
constexpr int GetFirstSection(HullSide side) {
  return 2 * GetShieldFacing(side);
}

// The side of the target that looks at the attacker, or at the launcher of an attacking missile.
HullSide GetStruckShieldSide(u32 attacker, u32 target, TargetKind targetKind);
