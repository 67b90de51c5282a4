// What an object's scanners see, and how well its target hides.
#pragma once

#include <algorithm>
#include <optional>

#include "data/Records.h"
#include "galaxy/GalaxyGrid.h"

namespace quorvex_helpers {

i32 GetScanRange(u32 objectId, int& efficiency);
i32 GetCloakFigure(u32 objectId);
i32 GetStealthFigure(u32 objectId);
i32 GetDetectionValue(u32 target, u32 observer, i32 observerX, i32 observerY, i32 targetX, i32 targetY, i32 cloak,
                      i32 stealth);

}  // namespace quorvex_helpers

// Only then the sector view draws it, and the player can point at it. He knows of his friends' orbitals.
bool IsSeenByPlayer(const OBJ_DEF& object);

// The steps of GetDetectionValue, for who asks about many pairs at once.

bool IsKnownToAll(const OBJ_DEF& object);  // a home world

// How far objects see as they are and where they are; never farther than their `scanRange`. It looks up each owner's
// technology once, and a sub-sector once for neighbours in a row: make one for a pass, and keep none.
class DetectionRanges {
 public:
  // Of an owner below maxOwners.
  i64 Of(const OBJ_DEF& observer) {
    const bool isUnhindered = cell_ == GalaxyCell{observer.sector, observer.subSector} && cellPercent_ == 100 &&
                              anomalyBonus_[observer.owner] >= 0 && IsWorking(observer.coreState[CoreSlot::Sensors]);
    return isUnhindered ? i32(observer.scanRange) : Reckon(observer);
  }

 private:
  i64 Reckon(const OBJ_DEF& observer);

  std::optional<i32> anomalyBonus_[maxOwners];
  std::optional<GalaxyCell> cell_;
  u32 cellPercent_ = 0;
};

// Of something that doesn't hide.
inline i32 GetDetectionAt(double distance, const OBJ_DEF& observer, i64 range) {
  if (range <= 0 || distance > double(range)) return 0;
  return std::max(1, i32(double(observer.scanStrength) * (100 - 50 * distance / double(range)) / 10));
}
