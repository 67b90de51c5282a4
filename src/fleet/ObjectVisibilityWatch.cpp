#include "fleet/ObjectVisibilityWatch.h"

#include "app/CAsh.h"
#include "foundation/Signals.h"
#include "game/GameState.h"

namespace {

std::bitset<raceSlots> WhoSees(u32 shipId) {
  std::bitset<raceSlots> races;
  const OBJ_DEF* object = FindObject(shipId);
  for (int race = 0; object && race < raceSlots; ++race) races[std::size_t(race)] = object->visibility[race] > 0;
  return races;
}

}  // namespace

ObjectVisibilityWatch::ObjectVisibilityWatch(u32 shipId) : shipId_(shipId), visibleBefore_(WhoSees(shipId)) {}

ObjectVisibilityWatch::~ObjectVisibilityWatch() noexcept(false) {
  const std::bitset<raceSlots> now = WhoSees(shipId_);
  for (std::size_t race = 0; race < raceSlots; ++race) {
    if (now[race] == visibleBefore_[race] || !pAsh->races[race]) continue;
    std::get<ObjectVisibilityChangedSignal>(InitObjectSignals()).Emit(shipId_, int(race), now[race]);
  }
}
