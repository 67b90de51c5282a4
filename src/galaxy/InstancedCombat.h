#pragma once

// The setting: ships that meet as enemies fight on their own, round after round, while the rest of the galaxy waits.
bool IsInstancedCombatOn();
