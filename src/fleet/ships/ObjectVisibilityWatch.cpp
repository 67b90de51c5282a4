#include "fleet/ships/ObjectVisibilityWatch.h"

#include "app/CAsh.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"

namespace {

std::bitset<raceSlots> WhoSees(u32 shipId) {
  const OBJ_DEF* object = FindObject(shipId);
  u32 races = 0;
  for (u32 race = 0; object && race < raceSlots; ++race) races |= u32(object->visibility.unsettled[race] > 0) << race;
  return races;
}

}  // namespace

ObjectVisibilityWatch::ObjectVisibilityWatch(u32 watched) : shipId(watched), visibleBefore(WhoSees(watched)) {}

ObjectVisibilityWatch::~ObjectVisibilityWatch() noexcept(false) {
  const std::bitset<raceSlots> now = WhoSees(shipId);
  if (now == visibleBefore) return;
  for (std::size_t race = 0; race < raceSlots; ++race) {
    if (now[race] == visibleBefore[race] || !pAsh->races[race]) continue;
    InitObjectSignals().objectVisibilityChanged.Emit(shipId, int(race), now[race]);
  }
}
