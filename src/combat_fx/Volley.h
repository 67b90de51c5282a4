// One frame of the acting ship's shot: its geometry, worked out once, its clock, and the pieces that the pictures of
// all weapons share. Places are view pixels. What lasts from frame to frame stands in CombatAction.
#pragma once

#include "combat_fx/FirePatterns.h"
#include "data/Records.h"

class Volley {
 public:
  static constexpr int mostShots = 9, strikeSteps = 30, beamSteps = 40;
  static constexpr float cell = 16;

  // A shield counts only for a shot that hits.
  Volley(const OBJ_DEF& shooter, u32 targetId, TargetKind targetKind, int shots, bool hits, bool meetsShield,
         const FirePattern& pattern);

  // --- Geometry

  void AimAt(Vector2 place);
  Vector2 Along(Vector2 start, float length) const { return start + direction * length; }
  Vector2 Muzzle(int shot) const;
  static Vector2 Formation(int shot);  // of torpedoes, bombs and missiles, from its middle
  // Shields stop a shot some steps early, unless it has no more than those.
  int LessShield(int steps) const { return steps > shieldDepth ? steps - shieldDepth : steps; }
  Vector2 FarEnd(int reach) const { return onShield ? Along(from, cell * float(reach)) : to; }

  // --- The clock. Each moves it on, and is true when the phase is over.

  bool EndFlight(int steps) const;
  bool EndImpact(int steps) const;

  // --- Pieces

  void Line(Vector2 start, Vector2 end, int shift, const Tint& tint);
  void ParallelHalo(Vector2 start, Vector2 end, int cores, const Tint& tint);
  void FanHalo(Vector2 start, Vector2 end, const Tint& tint);
  void Pellet(Vector2 at, int leastRadius, int mostRadius, float alpha);
  void DrawFlare(Vector2 at, const Flare& flare);
  void DrawSparkle(Vector2 at, const Sparkle& sparkle);  // on a hull that is hit
  void ShieldGlow(int spent);                            // percent of its light
  void ShieldRing();                                     // all round the target

  // The light that a shot sheds, in its pattern's colour and by the weight of its mount. Strengths run from 0 to 1.
  void BeamLight(Vector2 start, Vector2 end, float strength);
  void TrailLight(Vector2 head, float length);
  void MuzzleLight(float strength);
  void ImpactLight(Vector2 at, float strength);
  float Fading(int steps) const { return 1 - float(step) / float(steps + 1); }

  // --- Particles, thrown back toward the shooter

  float ImpactAngle();
  void EmitEffect(Vector2 at, EffectKind kind);
  void ImpactBurst(Vector2 at);  // of a hit: a flash on a shield, else the pattern's spark
  Vector2 GetTargetCells() const;

  Canvas canvas;
  Scatter scatter;
  const FirePattern& pattern;
  const OBJ_DEF& shooter;
  const u32 targetId;
  const TargetKind targetKind;
  const int shots;
  const bool hits, onShield, inFlight;
  const int step;
  const int shieldDepth;
  const float weight;
  Vector2 from, to, direction;
  Vector2 across;  // a step sideways, along an axis
  float distance = 0;
  int cells = 0;  // of its way, by the pattern's rule, less the shield

 private:
  Vector2 GetTargetSize() const;
  void DrawShield(Vector2 toward, int spent, float share);
};

// One for each kind of picture: draws the frame and is true when the phase is over.
// --- Projectiles.cpp
bool Draw(Volley& volley, const Dash& dash);
bool Draw(Volley& volley, const Pellets& pellets);
bool Draw(Volley& volley, const Bolt& bolt);
bool Draw(Volley& volley, const Torpedo& torpedo);
bool Draw(Volley& volley, const Bombs& bombs);
// --- Streams.cpp
bool Draw(Volley& volley, const Stream& stream);
// --- Beams.cpp
bool Draw(Volley& volley, const Flash& flash);
bool Draw(Volley& volley, const RingedBeam& ringed);
bool Draw(Volley& volley, const Sweep& sweep);
