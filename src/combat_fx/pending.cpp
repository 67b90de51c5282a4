// Neutral stand-ins for what this folder still lacks.
#include "combat_fx/Destruction.h"
#include "combat_fx/Particles.h"
#include "combat_fx/WeaponEffects.h"

void CreateShipExplosion(u32) {}

int DrawWeaponFire(WeaponNumber, int, u32, TargetKind, bool) {
  return 1;
}
int DrawMissileStrike(u32, TargetKind, bool) {
  return 1;
}
int DrawBombFire(u32, TargetKind, bool, int, int) {
  return 1;
}
void EmitShipSmoke(u32) {}
void ClearParticles() {}
