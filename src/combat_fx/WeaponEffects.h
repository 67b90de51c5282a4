// What is seen of the acting ship's shot. Each function draws one frame of the phase that CombatAction is in, into
// effectsBatch, and is true when that phase is over; what can't be shown is over at once.
#pragma once

#include "data/codes/TargetKind.h"
#include "data/codes/Weapons.h"

// The hit result is the volley's damage, 0 for a miss.
bool DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind, bool shieldHit);
bool DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit);
bool DrawBoardingShuttles(u32 targetId, TargetKind targetKind, int shuttles);
