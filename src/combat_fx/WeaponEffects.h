// What is seen of a shot. Each drawing function is called once a frame and answers not 0 when its picture is over; what
// can't be shown is over at once.
#pragma once

#include "data/codes/TargetKind.h"
#include "data/codes/Weapons.h"

int DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind, bool shieldHit);
int DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit);
int DrawBombFire(u32 targetId, TargetKind targetKind, bool shieldHit, int shots,
                 int colourScheme);  // 8: boarding shuttles
void EmitShipSmoke(u32 objectId);
