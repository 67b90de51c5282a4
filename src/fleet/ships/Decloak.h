// Ships come out of hiding: to fire, or because they are hit.
#pragma once

#include "data/Records.h"

// The strength at which shields come up: half, and a quarter inside a nebula.
u32 GetRaisedShield(const OBJ_DEF& ship);
// Switches the cloak off for a hit. True while a fade is shown.
bool DropCloakUnderFire(u32 shipId, bool animate);
// Once its device has been used or hit, a ship is no longer hidden by it.
void DropStealth(u32 shipId);
