#include "combat_fx/Volley.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "combat_fx/Particles.h"
#include "data/Worlds.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Numbers.h"
#include "foundation/Timers.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace {

struct Hull {
  float muzzleSpread;
  int shieldDepth;  // steps
};
// By ShipType.
constexpr Hull hulls[] = {{1, 0}, {2, 1}, {3, 2}, {4, 3}, {0, 0}, {4, 4},
                          {0, 0}, {8, 0}, {0, 0}, {0, 0}, {0, 0}, {3, 2}};
constexpr int planetShieldDepth = 4;

Hull GetHull(const OBJ_DEF* object) {
  return object && std::size_t(object->shipType) < std::size(hulls) ? hulls[std::size_t(object->shipType)] : Hull{};
}

int GetShieldDepth(u32 id, TargetKind kind) {
  return kind == TargetKind::Planet ? planetShieldDepth
                                    : GetHull(kind == TargetKind::Object ? FindObject(id) : nullptr).shieldDepth;
}

Vector2 GetRoundedPlace(u32 id, TargetKind kind) {
  const Vector2 place = quorvex_helpers::GetObjectViewPosition(id, kind);
  return {float(RoundNearestInt(place.x)), float(RoundNearestInt(place.y))};
}

float GetWeight(Mount mount) {
  return mount == Mount::Light ? 1.25f : mount == Mount::Regular ? 1.7f : 2.4f;
}

u32 Advance(int limit, int step) {
  constexpr double stepMs = 10;
  return combatAction.weaponFireTimer = u32(AdvanceByElapsedTime(&combatAction.sectorAnimTime, limit, step, stepMs));
}

}  // namespace

Volley::Volley(const OBJ_DEF& shooter, u32 targetId, TargetKind targetKind, int shots, bool hits, bool meetsShield,
               const FirePattern& pattern)
    : canvas(*pAsh->effectsBatch),
      pattern(pattern),
      shooter(shooter),
      targetId(targetId),
      targetKind(targetKind),
      shots(std::clamp(shots, 0, mostShots)),
      hits(hits),
      onShield(hits && meetsShield),
      inFlight(combatAction.weaponFireStep == FireStep::Flight),
      step(int(combatAction.weaponFireTimer)),
      shieldDepth(onShield ? GetShieldDepth(targetId, targetKind) : 0),
      weight(GetWeight(pattern.mount)),
      from(shooter.planetId ? GetRoundedPlace(shooter.planetId, TargetKind::Planet)
                            : GetRoundedPlace(tactical.selectedObject, TargetKind::Object)) {
  AimAt(GetRoundedPlace(targetId, targetKind));
}

void Volley::AimAt(Vector2 place) {
  to = place;
  const Vector2 way = to - from;
  distance = std::hypot(way.x, way.y);
  direction = distance > 0 ? way * (1 / distance) : Vector2{};
  across = std::abs(way.y) >= std::abs(way.x) ? Vector2{1, 0} : Vector2{0, 1};
  const int whole = int(distance / cell);
  cells = LessShield(pattern.travel == Travel::CellsLessOne      ? std::max(0, whole - 1)
                     : pattern.travel == Travel::CellsAtLeastOne ? std::max(1, whole)
                                                                 : whole);
}

Vector2 Volley::Muzzle(int shot) const {
  static constexpr Vector2 block[mostShots] = {{0, 0}, {-1, 0}, {1, 0},   {0, 1}, {-1, 1},
                                               {1, 1}, {0, -1}, {-1, -1}, {1, -1}};
  return from + block[shot] * GetHull(&shooter).muzzleSpread;
}

Vector2 Volley::Formation(int shot) {
  static constexpr Vector2 places[mostShots] = {{0, 0},  {-16, 16}, {16, 16}, {-16, -16}, {16, -16},
                                                {0, 32}, {0, -32},  {-32, 0}, {32, 0}};
  return places[std::min(shot, mostShots - 1)];
}

Vector2 Volley::GetTargetSize() const {
  if (const PLANET_DEF* planet = targetKind == TargetKind::Planet ? FindPlanet(targetId) : nullptr) {
    const float size = float(planetSizeTable[planet->size].width);
    return {size, size};
  }
  const OBJ_DEF* object = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  return object ? Vector2{float(object->width), float(object->height)} : Vector2{10, 10};
}

Vector2 Volley::GetTargetCells() const {
  const Vector2 size = GetTargetSize();
  return {std::floor(size.x / cell), std::floor(size.y / cell)};
}

bool Volley::EndFlight(int steps) const {
  return int(Advance(steps, step)) >= steps - 1;
}

bool Volley::EndImpact(int steps) const {
  return int(Advance(steps, step)) >= steps;
}

void Volley::Line(Vector2 start, Vector2 end, int shift, const Tint& tint) {
  canvas.Line(start + across * float(shift), end + across * float(shift), tint);
}

constexpr int haloLines = 4;  // to each side, fainter and fainter

void Volley::ParallelHalo(Vector2 start, Vector2 end, int cores, const Tint& tint) {
  for (int line = 0; line < haloLines; ++line) {
    const Tint fainter = tint.With(tint.alpha * float(haloLines - line) / haloLines);
    Line(start, end, std::max(cores, 1) + line, fainter);
    Line(start, end, -1 - line, fainter);
  }
}

void Volley::FanHalo(Vector2 start, Vector2 end, const Tint& tint) {
  for (int line = 0; line < haloLines; ++line) {
    const Tint fainter = tint.With(tint.alpha * float(haloLines - line) / haloLines);
    canvas.Line(start, end + across * float(1 + line), fainter);
    canvas.Line(start, end - across * float(1 + line), fainter);
  }
}

void Volley::Pellet(Vector2 at, int leastRadius, int mostRadius, float alpha) {
  for (int radius = leastRadius; radius <= mostRadius; ++radius) {
    canvas.Point(at + scatter.OnCircle(float(radius)), {50, 255 - radius, 50, alpha});
  }
}

void Volley::DrawFlare(Vector2 at, const Flare& flare) {
  canvas.Spots(at, flare.spots);
  for (const Vector2 corner : {Vector2{1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) canvas.Point(at + corner, flare.corners);
  canvas.Point(at, flare.centre);
}

void Volley::DrawSparkle(Vector2 at, const Sparkle& sparkle) {
  if (!hits || onShield) return;
  for (int round = 1; round <= sparkle.rounds; ++round) {
    for (int index = 0; index < round; ++index) {
      canvas.Spot(
          sparkle.jitters ? at + scatter.Jitter(2) : at, float(sparkle.size == Sparkle::Size::Round ? round : index),
          float(sparkle.size == Sparkle::Size::Index ? index : round), sparkle.first.Darker(sparkle.step, index));
    }
  }
}

void Volley::DrawShield(Vector2 toward, int spent, float share) {
  if (!onShield) return;
  const Vector2 size = GetTargetSize();
  canvas.ShieldGlow(to, 1.1f * std::max(size.x, size.y) / 2, toward,
                    {1, 200, 255, share * 2 * float(100 - spent) / 255});
}

void Volley::ShieldGlow(int spent) {
  DrawShield(from, spent, 1);
}

void Volley::ShieldRing() {
  constexpr float share = 0.6f;  // their light adds up where they overlap
  for (const Vector2 corner : {Vector2{-1, 1}, {1, -1}, {1, 1}, {-1, -1}}) DrawShield(to + corner, step, share);
}

float Volley::ImpactAngle() {
  return std::atan2(direction.y, direction.x) / radiansPerDegree + 180 + scatter.Sway(30);
}

void Volley::EmitEffect(Vector2 at, EffectKind kind) {
  battleParticles.effectParticles.EmitEffect(at + GetViewOrigin(), ImpactAngle(), kind);
}

void Volley::ImpactBurst(Vector2 at) {
  if (onShield) {
    EmitEffect(at, EffectKind::ShieldFlash);
  } else if (hits) {
    battleParticles.effectParticles.EmitSpark(at + GetViewOrigin(), ImpactAngle(), pattern.spark);
  }
}
