// Neutral stand-ins for what this folder still lacks.
#include "fleet/CombatAction.h"

[[gnu::weak]] void EndCombatAction() {
  combatAction.weaponFireSlot = -1;
}
