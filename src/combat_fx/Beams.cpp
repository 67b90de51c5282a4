// The fire of weapons whose beam stands from its first frame.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "combat_fx/Particles.h"
#include "combat_fx/Volley.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GameState.h"

namespace {

constexpr int perCell = 4;  // sparks, and flickering rings

// Beams fade no further than in their usual time.
int GetAge(const Volley& volley) {
  return std::min(volley.step, Volley::beamSteps - 1);
}

void DrawLines(Volley& volley, const Beam& beam, Vector2 start, Vector2 end) {
  for (const BeamLine& line : beam.lines) {
    const int lost = line.stepsPerLoss ? GetAge(volley) / line.stepsPerLoss : 0;
    volley.Line(start, end, line.shift, beam.colour.With(float(line.percent - lost) / 100));
  }
}

void DrawSparks(Volley& volley, const Beam& beam, Vector2 start, int age) {
  if (beam.sparkRadius == 0) return;
  const Tint tint = beam.sparks.With(float(100 - 5 * age / 4) / 100);
  for (int spark = 1; spark <= perCell * volley.cells; ++spark) {
    volley.canvas.Point(
        volley.Along(start, Volley::cell / perCell * float(spark)) + volley.scatter.OnCircle(beam.sparkRadius), tint);
  }
}

// Of light that has been laid on so many times.
float Thicken(float alpha, int times) {
  return 1 - std::pow(1 - alpha, float(times));
}

void DrawRings(Volley& volley, int count, float spacing, const Tint& tint) {
  for (int ring = 1; ring <= count; ++ring)
    volley.canvas.Hoop(volley.Along(volley.from, spacing * float(ring)), 2, 4, tint);
}

void DrawLight(Volley& volley, Vector2 end, float strength) {
  if (volley.shots == 0) return;
  volley.BeamLight(volley.from, end, strength);
  volley.MuzzleLight(strength);
}

void EmitSplinter(Volley& volley, Vector2 at) {
  battleParticles.effectParticles.EmitFragment(at + GetViewOrigin(), volley.ImpactAngle(), FragmentKind::Plate);
}

Vector2 JitteredEnd(Volley& volley) {
  return volley.FarEnd(volley.cells) + volley.scatter.Jitter(2);
}

// Gives the place where the shot ends.
Vector2 DrawFlashShot(Volley& volley, const Flash& flash, Vector2 muzzle) {
  const Vector2 end = flash.spreads ? JitteredEnd(volley) + muzzle - volley.from : JitteredEnd(volley);
  DrawSparks(volley, flash.beam, flash.sparksFromMuzzles ? muzzle : volley.from, std::min(volley.step, volley.cells));
  DrawLines(volley, flash.beam, muzzle, end);
  volley.DrawFlare(flash.flareAtFiringPoint ? volley.from : muzzle, flash.beam.flare);
  volley.DrawSparkle(end, flash.beam.sparkle);
  return end;
}

void EmitRingedBurst(Volley& volley, const RingedBeam& ringed, Vector2 lastEnd) {
  if (!volley.hits) return;
  if (!ringed.isDevice) volley.EmitEffect(lastEnd, EffectKind::PulseBurst);
  const Vector2 at = JitteredEnd(volley);
  if (volley.inFlight) {
    volley.EmitEffect(at, EffectKind::ShieldFlash);
  } else if (ringed.isDevice) {
    volley.ImpactBurst(at);
  } else {
    EmitSplinter(volley, at);
  }
}

// It begins some degrees clockwise of the target and turns back by one in two steps.
Vector2 GetSweptEnd(const Volley& volley) {
  const int lead = (20 - volley.shieldDepth) / 2 - volley.step / 2;
  const float angle = std::atan2(volley.direction.y, volley.direction.x) + float(lead) * radiansPerDegree;
  return volley.from + Vector2{std::cos(angle), std::sin(angle)} * volley.distance;
}

bool IsAimedAtPlayer(const Volley& volley) {
  const PLANET_DEF* planet = volley.targetKind == TargetKind::Planet ? FindPlanet(volley.targetId) : nullptr;
  const OBJ_DEF* object = volley.targetKind == TargetKind::Object ? FindObject(volley.targetId) : nullptr;
  return planet ? planet->owner == i32(pAsh->playerRaceId) : object && object->owner == pAsh->playerRaceId;
}

bool IsOnTarget(const Volley& volley, Vector2 at) {
  constexpr Vector2 field = {64 * Volley::cell, 34 * Volley::cell};
  if (at.x < 0 || at.y < 0 || at.x >= field.x || at.y >= field.y) return false;
  // During an attack the hit test passes over what is the player's, so that he can't aim at it.
  if (IsAimedAtPlayer(volley)) {
    const Vector2 off = at - volley.to, half = volley.GetTargetCells() * (Volley::cell / 2);
    return std::abs(off.x) <= half.x && std::abs(off.y) <= half.y;
  }
  const auto isTarget = [&](u32 id, TargetKind kind) { return id == volley.targetId && kind == volley.targetKind; };
  const ActionTarget found = pAsh->SectorHitTest(i32(at.x), i32(at.y), isTarget);
  return isTarget(found.id, found.kind);
}

void DrawSweptSparks(Volley& volley, const Beam& beam, Vector2 muzzle, Vector2 direction) {
  constexpr int spacing = 5, perPlace = 5;
  for (int place = 1; place <= int(volley.distance) / spacing + 1; ++place) {
    const Vector2 at = muzzle + direction * float(spacing * place);
    if (!volley.canvas.IsInView(at, Volley::cell)) continue;
    for (int spark = 0; spark < perPlace; ++spark)
      volley.canvas.Point(at + volley.scatter.OnCircle(beam.sparkRadius), beam.sparks);
  }
}

}  // namespace

bool Draw(Volley& volley, const Flash& flash) {
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 muzzle = volley.Muzzle(shot);
    volley.canvas.Spots(muzzle, flash.beam.muzzleGlow);
    volley.canvas.Line(muzzle - Vector2{0, 2}, muzzle + Vector2{0, 2}, flash.muzzleMark);
  }
  if (volley.inFlight) return true;

  const int steps = flash.pulses ? volley.cells : Volley::beamSteps;
  volley.ShieldGlow(flash.pulses ? 100 * volley.step / steps : volley.step);
  if (flash.pulses) {
    const Tint ring = volley.step % 2 ? Tint{0, 0, 0, 0.5f} : whiteTint.With(0.2f);
    DrawRings(volley, perCell * volley.cells, Volley::cell / perCell, ring.With(Thicken(ring.alpha, 2 * volley.shots)));
  }
  Vector2 end = flash.pulses ? volley.Along(volley.from, Volley::cell * float(volley.cells)) : volley.to;
  for (int shot = 0; shot < volley.shots; ++shot) end = DrawFlashShot(volley, flash, volley.Muzzle(shot));
  DrawLight(volley, volley.FarEnd(volley.cells), volley.Fading(steps));
  volley.ImpactLight(volley.FarEnd(volley.cells), volley.Fading(steps));
  if (flash.pulses && volley.hits && !volley.onShield) {
    EmitSplinter(volley, end);
  } else {
    volley.ImpactBurst(end);
  }
  if (volley.EndImpact(steps)) return true;
  if (flash.hurries) ++combatAction.weaponFireTimer;
  return false;
}

bool Draw(Volley& volley, const RingedBeam& ringed) {
  const Beam& beam = ringed.beam;
  volley.ShieldGlow(volley.inFlight ? 0 : 100 * volley.step / volley.cells);
  DrawSparks(volley, beam, volley.from, GetAge(volley));
  Vector2 end = volley.Along(volley.from, Volley::cell * float(volley.cells));
  for (int shot = 0; shot < volley.shots; ++shot) {
    end = JitteredEnd(volley);
    DrawLines(volley, beam, volley.Muzzle(shot), end);
    volley.canvas.Spots(volley.Muzzle(shot), beam.muzzleGlow);
    volley.DrawSparkle(end, beam.sparkle);
  }
  if (volley.inFlight) DrawRings(volley, volley.step, Volley::cell, whiteTint.With(Thicken(0.2f, 2)));
  volley.DrawFlare(volley.from, beam.flare);
  const float strength = volley.inFlight ? 1 : volley.Fading(volley.cells);
  DrawLight(volley, volley.FarEnd(volley.cells), strength);
  volley.ImpactLight(volley.FarEnd(volley.cells), strength);
  EmitRingedBurst(volley, ringed, end);

  if (volley.inFlight) return volley.EndFlight(volley.cells);
  if (ringed.isDevice) return volley.EndImpact(volley.cells);
  ++combatAction.weaponFireTimer;
  return volley.step >= volley.cells - 1;
}

bool Draw(Volley& volley, const Sweep& sweep) {
  if (volley.inFlight) return true;
  const Vector2 end = GetSweptEnd(volley), way = end - volley.from;
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 muzzle = volley.Muzzle(shot);
    DrawSweptSparks(volley, sweep.beam, muzzle, way * (1 / volley.distance));
    DrawLines(volley, sweep.beam, muzzle, muzzle + way);
    volley.canvas.Spots(muzzle, sweep.beam.muzzleGlow);
  }
  DrawLight(volley, end, 1);
  if (volley.hits && IsOnTarget(volley, end)) {
    volley.ShieldRing();
    volley.ImpactLight(end, 1);
    volley.ImpactBurst(end);
  }
  return volley.EndImpact(Volley::beamSteps);
}
