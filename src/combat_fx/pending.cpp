// Neutral stand-ins for what this folder still lacks.
#include "combat_fx/Destruction.h"
#include "combat_fx/Missiles.h"
#include "combat_fx/Particles.h"
#include "combat_fx/Thrusters.h"
#include "combat_fx/WeaponEffects.h"
#include "screens/sector/WeaponSounds.h"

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
void DrawAndStepParticles() {}
bool DrawMissile(u32, Vector2, u32) {
  return false;
}
void EmitShipThrusters(u32, const IntRect&, Vector2, Vector2, bool, const Colour&) {}
std::string& MakeWeaponSoundName(Mount, WeaponSound, std::string& name, WeaponTech) {
  name.clear();
  return name;
}
