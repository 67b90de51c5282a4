#include "combat_fx/WeaponEffects.h"

#include "app/CAsh.h"
#include "combat_fx/Volley.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GameState.h"

namespace {

constexpr FirePattern missileStrike = {.aura = {255, 170, 80}, .weave = Weave::Spray, .picture = Pellets{}};
constexpr FirePattern shuttleFlight = {.aura = {120, 150, 255}, .picture = Bombs{BombColours::Shuttles}};

const OBJ_DEF* FindShooter() {
  return pAsh->effectsBatch ? FindObject(tactical.selectedObject) : nullptr;
}

bool DrawPattern(Volley&& volley) {
  if (volley.distance == 0) return true;
  return std::visit([&volley](const auto& picture) { return Draw(volley, picture); }, volley.pattern.picture);
}

}  // namespace

bool DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind, bool shieldHit) {
  const OBJ_DEF* ship = IsOneWeapon(weaponNumber) ? FindShooter() : nullptr;
  const int slot = SlotOf(weaponNumber);
  const FirePattern* pattern = ship ? FindFirePattern(ship->weaponComponent[slot], ship->weaponMount[slot]) : nullptr;
  if (!pattern) return true;

  const bool isDevice = pattern->weapon == WeaponTech::EremaiDevice;
  const bool needsHull = isDevice || pattern->mount == Mount::Regular || pattern->mount == Mount::Heavy;
  if (needsHull && ship->shipType == ShipType::Squadron) return true;
  constexpr int deviceBeams = 4;
  const bool hits = hitResult != 0 || std::holds_alternative<Bombs>(pattern->picture);
  return DrawPattern(
      {*ship, targetId, targetKind, isDevice ? deviceBeams : ship->weaponShots[slot], hits, shieldHit, *pattern});
}

bool DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit) {
  const OBJ_DEF* missile = FindShooter();
  if (!missile) return true;
  Volley volley(*missile, targetId, targetKind, 1, true, shieldHit, missileStrike);
  if (volley.distance == 0) volley.AimAt(volley.to + Vector2{1, 0});
  volley.ShieldRing();
  volley.ImpactLight(volley.to, volley.Fading(Volley::strikeSteps));
  volley.EmitEffect(volley.to, EffectKind::ShieldFlash);
  return volley.EndImpact(Volley::strikeSteps);
}

bool DrawBoardingShuttles(u32 targetId, TargetKind targetKind, int shuttles) {
  const OBJ_DEF* ship = FindShooter();
  return !ship || DrawPattern({*ship, targetId, targetKind, shuttles, true, false, shuttleFlight});
}
