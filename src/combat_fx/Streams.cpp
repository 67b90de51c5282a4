// The fire of weapons whose beam grows toward the target: laser, neutron streamer and ion cannon.
#include <algorithm>

#include "combat_fx/Volley.h"

namespace {

constexpr int cell = int(Volley::cell), spacing = 4;  // of pellets and beads
constexpr Tint beadColour = {0, 200, 0};

void DrawBody(Volley& volley, const Stream& stream, Vector2 tail, Vector2 head, const Tint& core) {
  if (stream.haloFans && !volley.inFlight) {
    volley.FanHalo(tail, head, stream.halo);
  } else {
    volley.ParallelHalo(tail, head, stream.cores, stream.halo);
  }
  for (int shift = 0; shift < stream.cores; ++shift) volley.Line(tail, head, shift, core);
}

// What is strung along a shot between two distances from its muzzle.
void DrawString(Volley& volley, const Stream& stream, Vector2 muzzle, int nearest, int farthest) {
  const bool hasBeads = stream.beads == Stream::Beads::String;
  if (!hasBeads && stream.mostPellet == 0) return;
  for (int length = nearest; length <= farthest; length += spacing) {
    const Vector2 at = volley.Along(muzzle, float(length));
    if (!volley.canvas.IsInView(at, cell)) continue;
    if (hasBeads) {
      for (const float size : {2.0f, 3.0f}) volley.canvas.Spot(at, size, beadColour.With(0.3f));
    } else if (volley.inFlight) {
      volley.Pellet(at, stream.leastPellet, stream.mostPellet, 1);
    } else {
      volley.Pellet(at + volley.scatter.Jitter(2), stream.leastPellet, stream.mostPellet, stream.impactPelletAlpha);
    }
  }
}

float GetBrightness(const Volley& volley, const Stream& stream) {
  return volley.shots == 0 ? 0 : stream.cores ? 1 : 0.45f;
}

bool Grow(Volley& volley, const Stream& stream) {
  const int length = cell * (volley.step + 1);
  const Vector2 head = volley.Along(volley.from, float(length));
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 muzzle = volley.Muzzle(shot);
    DrawBody(volley, stream, muzzle, head, stream.core);
    DrawString(volley, stream, muzzle, spacing, length);
    volley.canvas.Spots(muzzle, stream.muzzleGlow);
    volley.DrawFlare(muzzle, stream.flightFlare);
  }
  volley.BeamLight(volley.from, head, GetBrightness(volley, stream));
  volley.MuzzleLight(1);
  if (volley.shots) volley.TrailLight(head, cell);
  return volley.EndFlight(volley.cells);
}

// Gives the place where it strikes.
Vector2 Hold(Volley& volley, const Stream& stream) {
  Vector2 end = volley.to;
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 muzzle = volley.Muzzle(shot);
    end = volley.FarEnd(volley.cells) + volley.scatter.Jitter(4);
    DrawBody(volley, stream, muzzle, end, stream.impactCore(volley.step));
    volley.canvas.Spots(muzzle, stream.muzzleGlow);
    volley.DrawFlare(muzzle, stream.impactFlare);
    volley.DrawSparkle(end, stream.sparkle);
  }
  volley.BeamLight(volley.from, end, GetBrightness(volley, stream));
  volley.MuzzleLight(1);
  return end;
}

Vector2 Retract(Volley& volley, const Stream& stream) {
  const int drawnIn = std::min(volley.step, volley.cells - 1), nearest = cell * (drawnIn + 1),
            farthest = cell * volley.cells;
  const Vector2 end = volley.Along(volley.from, float(farthest));
  const Tint core = stream.impactCore ? stream.impactCore(drawnIn) : stream.core;
  for (int shot = 0; shot < volley.shots; ++shot) {
    const Vector2 muzzle = volley.Muzzle(shot);
    DrawBody(volley, stream, volley.Along(muzzle, float(nearest)) + volley.scatter.Jitter(2), end, core);
    DrawString(volley, stream, muzzle, nearest, farthest - spacing);
    volley.DrawSparkle(end, stream.sparkle);
    if (stream.beads != Stream::Beads::Trail) continue;
    for (int length = nearest; length <= farthest; length += cell) {
      for (const float size : {5.0f, 6.0f})
        volley.canvas.Spot(volley.Along(muzzle, float(length)), size, beadColour.With(0.1f));
    }
  }
  if (nearest < farthest)
    volley.BeamLight(volley.Along(volley.from, float(nearest)), end, GetBrightness(volley, stream));
  return end;
}

}  // namespace

bool Draw(Volley& volley, const Stream& stream) {
  if (volley.inFlight) return Grow(volley, stream);
  volley.ShieldGlow(volley.step);
  const Vector2 end = stream.holds ? Hold(volley, stream) : Retract(volley, stream);
  volley.ImpactLight(end, stream.holds ? 1 : volley.Fading(Volley::strikeSteps));
  volley.ImpactBurst(end);
  return volley.EndImpact(Volley::strikeSteps);
}
