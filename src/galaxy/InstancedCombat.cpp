#include "galaxy/InstancedCombat.h"

#include "foundation/Signals.h"

bool IsInstancedCombatOn() {
  return InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
}
