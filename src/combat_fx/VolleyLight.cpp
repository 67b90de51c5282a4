// The light that a volley sheds, in its pattern's colour: round beams, behind what flies, at the muzzle and where it
// strikes.
#include <algorithm>
#include <cmath>

#include "combat_fx/Volley.h"

namespace {

Tint Whiter(const Tint& tint) {
  return {(tint.red + 510) / 3, (tint.green + 510) / 3, (tint.blue + 510) / 3};
}

// A line of light along a beam, each of whose points lies as far to the side as `sway` says for its distance.
template <class Sway>
void DrawStrand(Volley& volley, Vector2 start, Vector2 end, float stride, const Tint& tint, const Sway& sway) {
  const Vector2 way = end - start, side = {-volley.direction.y, volley.direction.x};
  const int pieces = std::max(2, int(std::hypot(way.x, way.y) / stride));
  Vector2 last = start;
  for (int piece = 1; piece <= pieces; ++piece) {
    const float share = float(piece) / float(pieces);
    const Vector2 next = start + way * share + side * (piece < pieces ? sway(share * float(pieces) * stride) : 0);
    volley.canvas.Shine(Light::Stroke, last, next, 0.6f * volley.weight, tint);
    last = next;
  }
}

// Calls for each of the lights that run along a beam, so far apart.
template <class Draw>
void RunAlong(const Volley& volley, Vector2 start, Vector2 end, float spacing, const Draw& draw) {
  constexpr float pixelsPerStep = 5;
  const Vector2 way = end - start;
  const float length = std::hypot(way.x, way.y);
  for (float at = std::fmod(float(volley.step) * pixelsPerStep, spacing); at < length; at += spacing)
    draw(start + way * (at / length));
}

void DrawWeave(Volley& volley, Vector2 start, Vector2 end, float strength) {
  const float weight = volley.weight;
  const Tint aura = volley.pattern.aura.With(strength), pale = Whiter(aura).With(strength);
  switch (volley.pattern.weave) {
    case Weave::Spray:
      RunAlong(volley, start, end, 9, [&](Vector2 at) {
        const Vector2 off = volley.scatter.OnCircle(volley.scatter.Between(1, 5) * weight);
        volley.canvas.Shine(Light::Trail, at + off, at + off + volley.direction * 14, 1.2f * weight, pale);
      });
      break;
    case Weave::Arcs:
      for (int arc = 0; arc < 2; ++arc) {
        DrawStrand(volley, start, end, 8, pale, [&](float) { return volley.scatter.Between(-4.5f, 4.5f) * weight; });
      }
      break;
    case Weave::Waves:
      DrawStrand(volley, start, end, 4, pale, [&](float along) {
        return 5 * weight * std::sin(along * 0.3f - float(volley.step)) * std::sin(along * 0.06f);
      });
      break;
    case Weave::Helix:
      for (const float turn : {0.0f, 3.14159f}) {
        DrawStrand(volley, start, end, 4, pale, [&](float along) {
          return 4.5f * weight * std::sin(along * 0.13f - float(volley.step) * 0.5f + turn);
        });
      }
      break;
    case Weave::Beads:
      RunAlong(volley, start, end, 22, [&](Vector2 at) {
        volley.canvas.Shine(Light::Glow, at, 8 * weight, pale);
        volley.canvas.Shine(Light::Trail, at - volley.direction * 16, at, 2.5f * weight, aura);
      });
      break;
    case Weave::Rings:
      RunAlong(volley, start, end, 34, [&](Vector2 at) {
        volley.canvas.Shine(Light::Glow, at, 13 * weight, aura);
        volley.canvas.Shine(Light::Hoop, at, 8 * weight, pale);
      });
      break;
    default:
      volley.canvas.Shine(Light::Stroke, start, end, 1.4f * weight, pale.With(0.6f * strength));
  }
}

void DrawHead(Volley& volley, Vector2 head) {
  const float weight = volley.weight;
  const Tint aura = volley.pattern.aura, pale = Whiter(aura);
  Scatter& scatter = volley.scatter;
  switch (volley.pattern.weave) {
    case Weave::Spray:
    case Weave::Arcs:
      for (int spark = 0; spark < 4; ++spark) {
        const Vector2 off = scatter.OnCircle(scatter.Between(3, 7) * weight);
        volley.canvas.Shine(Light::Stroke, head, head + off, 0.5f * weight, pale);
      }
      break;
    case Weave::Shards:
      for (int shard = -1; shard <= 1; ++shard) {
        const Vector2 tip = head + volley.across * (float(shard) * 5 * weight);
        volley.canvas.Shine(Light::Trail, tip - volley.direction * (26 * weight), tip, 2 * weight, pale);
      }
      volley.canvas.Shine(Light::Star, head, 15 * weight, pale);
      break;
    case Weave::Flames:
      volley.canvas.Shine(Light::Glow, head, scatter.Between(18, 22) * weight, aura.With(0.8f));
      for (int lick = 0; lick < 3; ++lick) {
        const Vector2 tail =
            head - volley.direction * (scatter.Between(14, 30) * weight) + scatter.OnCircle(4 * weight);
        volley.canvas.Shine(Light::Trail, tail, head, 4 * weight, aura.With(0.8f));
      }
      break;
    case Weave::Rings:
      for (int ring = 0; ring < 3; ++ring) {
        volley.canvas.Shine(Light::Hoop, head - volley.direction * (float(ring) * 9 * weight),
                            float(9 - 2 * ring) * weight, pale.With(0.9f - 0.25f * float(ring)));
      }
      break;
    default:
      volley.canvas.Shine(Light::Stroke, head - volley.direction * (16 * weight), head, 1.1f * weight, pale);
  }
}

}  // namespace

void Volley::BeamLight(Vector2 start, Vector2 end, float strength) {
  const Vector2 beyond = direction * (2 * weight);
  const float girth = weight * (1 + 0.3f * float(std::min(shots - 1, 4))) * scatter.Between(0.9f, 1.1f);
  canvas.Shine(Light::Haze, start - beyond, end + beyond, 10 * girth, pattern.aura.With(0.6f * strength));
  canvas.Shine(Light::Stroke, start, end, 0.7f * girth, Whiter(pattern.aura).With(strength));
  if (strength > 0) DrawWeave(*this, start, end, strength);
}

// The head is white in a halo of the weapon's colour, so that it stays bright over a hull of that colour. The tail is
// no longer than the way that lies behind it, and begins before the head, where it is widest.
void Volley::TrailLight(Vector2 head, float length) {
  const float flown = cell * float(step + 1);
  canvas.Shine(Light::Trail, Along(head, -std::min(1.6f * length, flown)), Along(head, 3 * weight), 6 * weight,
               pattern.aura.With(0.8f));
  canvas.Shine(Light::Glow, head, 20 * weight, pattern.aura.With(0.5f));
  canvas.Shine(Light::Glow, head, 8 * weight, Whiter(pattern.aura).With(0.8f));
  DrawHead(*this, head);
}

void Volley::MuzzleLight(float strength) {
  canvas.Stain(from, 14 * weight, pattern.aura.With(strength));
  canvas.Shine(Light::Glow, from, 16 * weight, pattern.aura.With(0.7f * strength));
  canvas.Shine(Light::Star, from, scatter.Between(12, 15) * weight, Whiter(pattern.aura).With(strength));
}

// The hull darkens under the light, or a white one would swallow its colour. The rays fly back toward the shooter and
// grow longer as they fade: they are seen as sparks, where a glow alone looks like a lamp.
void Volley::ImpactLight(Vector2 at, float strength) {
  if (!hits) return;
  const Tint colour = onShield ? Tint{60, 180, 255} : pattern.aura;
  canvas.Stain(at, 22 * weight, {colour.red * 2 / 3, colour.green / 2, colour.blue / 2, 1.5f * strength});
  canvas.Shine(Light::Glow, at, 34 * weight, colour.With(0.7f * strength));
  for (int ray = 0; ray < int(4 * weight); ++ray) {
    const Vector2 way = scatter.OnCircle(scatter.Between(6, 20) * weight) - direction * (7 * weight);
    canvas.Shine(Light::Trail, at + way * 0.3f, at + way * (1.8f - strength), 1.6f, Whiter(colour).With(strength));
  }
  canvas.Shine(Light::Star, at, scatter.Between(18, 27) * weight, Whiter(colour).With(strength));
  // Waves run outward, one in so many steps.
  constexpr int waveSteps = 15;
  const float gone = float(step % waveSteps) / waveSteps;
  canvas.Shine(Light::Shock, at, (8 + 20 * gone) * weight, colour.With((1 - gone) * strength));
}
