#include "combat_fx/Missiles.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "combat_fx/Volley.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace {

struct SalvoLook {
  WeaponTech weapon;
  Tint streak;
  float sideOffset;
  Tint cross;
  float crossSize;
  Tint glow, glowStep;
};
constexpr SalvoLook looks[] = {
    {WeaponTech::NuclearMissiles, {255, 255, 0}, 2, whiteTint, 2, {255, 255, 0}, {25, 25, 0, 0}},
    {WeaponTech::NeutronMissiles, {0, 255, 0}, 1, {128, 128, 255}, 2, {0, 255, 0}, {0, 25, 0, 0}},
    {WeaponTech::PulsarMissiles, {255, 0, 0}, 1, {255, 100, 100}, 1, whiteTint, {0, 25, 25, 0}},
};

constexpr Vector2 formationMiddle = {32, 32};  // from the object's corner

Vector2 GetAim(const OBJ_DEF& missile, Vector2 corner) {
  if (missile.actionTargetKind < TargetKind::Star || missile.actionTargetKind > TargetKind::Object) return {1, 0};
  return quorvex_helpers::GetObjectViewPosition(missile.actionTarget, missile.actionTargetKind) -
         Vector2{float(missile.width / 2), float(missile.height / 2)} - corner;
}

bool AimsAtActingShip(const OBJ_DEF& missile) {
  if (missile.actionTargetKind == TargetKind::Object) return missile.actionTarget == tactical.selectedObject;
  const PLANET_DEF* planet =
      missile.actionTargetKind == TargetKind::Planet ? FindPlanet(missile.actionTarget) : nullptr;
  return planet && planet->planetObjectId == tactical.selectedObject;
}

// It dims from frame to frame, and flares up again when it has gone out.
float GetGlowAlpha(const OBJ_DEF& missile, u32 frame) {
  const i64 fade = i64(frame) * (AimsAtActingShip(missile) ? 3 : 2);
  return float(u8((20 - fade) * 255 / 100)) / 255;
}

void DrawStreak(Canvas& canvas, const SalvoLook& look, Vector2 tail, Vector2 direction, float glowAlpha) {
  constexpr float length = 10, alpha = 0.6f;
  const Vector2 head = tail + direction * length;
  const Vector2 side =
      (std::abs(direction.y) >= std::abs(direction.x) ? Vector2{1, 0} : Vector2{0, 1}) * look.sideOffset;
  canvas.Shine(Light::Trail, tail - direction * (5 * length), tail + direction * 3, 7, look.streak.With(alpha));
  canvas.Shine(Light::Trail, tail - direction * (2 * length), tail + direction * 3, 3, whiteTint.With(alpha));
  canvas.Shine(Light::Glow, tail, 17, look.streak.With(alpha));
  canvas.Spots(tail, {10, look.glow.With(glowAlpha), look.glowStep});
  canvas.Line(tail - side, head, look.streak.With(alpha));
  canvas.Line(tail + side, head, look.streak.With(alpha));
  canvas.Line(tail, head, whiteTint);
  for (const Vector2 arm : {Vector2{1, 1}, {1, -1}}) {
    canvas.Line(tail - arm * look.crossSize, tail + arm * look.crossSize, look.cross.With(alpha));
  }
}

}  // namespace

bool DrawMissile(u32 missileId, Vector2 viewCorner, u32 frame) {
  const OBJ_DEF* missile = FindObject(missileId);
  const SalvoLook* look =
      missile ? std::ranges::find(looks, missile->weaponComponent[0], &SalvoLook::weapon) : std::end(looks);
  if (look == std::end(looks) || !pAsh->effectsBatch) return false;
  const bool hasStruck = missileId == tactical.selectedObject && combatAction.weaponFireStep >= FireStep::Impact;
  const Vector2 aim = GetAim(*missile, viewCorner);
  const float distance = std::hypot(aim.x, aim.y);
  if (hasStruck || distance == 0) return true;

  Canvas canvas(*pAsh->effectsBatch);
  for (int shot = 0; shot < std::min<int>(missile->weaponShots[0], Volley::mostShots); ++shot) {
    DrawStreak(canvas, *look, viewCorner + formationMiddle + Volley::Formation(shot), aim * (1 / distance),
               GetGlowAlpha(*missile, frame));
  }
  return true;
}
