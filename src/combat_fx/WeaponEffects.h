// What is seen of a shot. Each drawing function is called once a frame and answers not 0 when its picture is over; what
// can't be shown is over at once.
#pragma once

#include "foundation/Ids.h"

int DrawWeaponFire(int slot, int hitResult, u32 targetId, int targetKind, bool shieldHit);
int DrawMissileStrike(u32 targetId, int targetKind, bool shieldHit);
int DrawBombFire(u32 targetId, int targetKind, bool shieldHit, int shots, int colourScheme);  // 8: boarding shuttles
void EmitShipSmoke(u32 objectId);
