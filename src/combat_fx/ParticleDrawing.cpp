// How the particles of a pool look between two of its steps.
#include <algorithm>
#include <cmath>

#include "combat_fx/ParticleManager.h"
#include "foundation/Screen.h"

namespace {

using Particle = ParticleManager::Particle;
using Scaling = ParticleProperty::Scaling;

constexpr float widestReach = 210;  // of a blast's glare

IntRect GetFrame(const ParticleProperty& property, int frame) {
  const int shift = frame * (property.cell.right - property.cell.left);
  return {property.cell.left + shift, property.cell.top, property.cell.right + shift, property.cell.bottom};
}

// White hot at first, and drawn out by its speed.
void DrawSpark(Canvas& canvas, const Particle& spark, Vector2 at, float share) {
  const Tint& colour = spark.property->colour;
  const float heat = std::max(0.0f, share * 5 - 4);
  if (heat == 0) return canvas.Point(at, colour.With(share));
  const auto heated = [heat](int channel) { return channel + int(float(255 - channel) * heat * heat); };
  const Tint hot = {heated(colour.red), heated(colour.green), heated(colour.blue), share};
  canvas.Shine(Light::Trail, at - spark.velocity * (0.35f * heat), at, 1.3f, colour.With(share));
  canvas.Point(at, hot);
}

// One frame melts into the next.
void DrawFire(Canvas& canvas, const ParticleProperty& property, Vector2 at, float frames, float scale, float rotation) {
  const int frame = int(frames);
  if (frames < 0 || frame >= property.frameCount) return;
  const float progress = frames - float(frame);
  canvas.Sprite(GetFrame(property, frame), at, scale, rotation, 1 - progress * progress, false);
  if (frame + 1 == property.frameCount) return;
  canvas.Sprite(GetFrame(property, frame + 1), at, scale, rotation, progress * (2 - progress), false);
}

// The fire lights what is near, over three times its own radius. A great one billows out, behind a flash and a shock
// wave: six smaller fires drift away from it, each a little later, smaller and less far than the last, and the golden
// angle between them keeps them from forming a ring. The flash is over after a third of the time, and the wave always
// runs ahead of the fires.
void DrawBlast(Canvas& below, Canvas& above, const Particle& blast, Vector2 at, float ahead) {
  const ParticleProperty& property = *blast.property;
  const float frames = std::max(0.0f, float(blast.frame) + ahead);
  const float age = std::min(1.0f, frames / float(property.frameCount)), left = 1 - age;
  const float radius = blast.scale * float(property.cell.right - property.cell.left) / 2;
  below.Shine(Light::Glow, at, 3.2f * radius, property.glare.With(property.glare.alpha * left));
  if (property.hasShockWave) {
    const float spread = radius * (1 - left * left * left);
    for (u32 lobe = 0, angle = u32(std::abs(blast.place.x + blast.place.y)); lobe < 6; ++lobe, angle += 137) {
      const Vector2 way = degreeTable[angle % 360] * (spread * (0.95f - 0.08f * float(lobe)));
      DrawFire(above, property, at + way, frames * 1.2f - 0.25f * float(lobe), 0.5f + 0.05f * float(lobe), float(lobe));
    }
    const Vector2 wave = {0.5f * radius + 2.6f * spread, 0};
    below.Shine(Light::Shock, at - wave, at + wave, 0.6f * wave.x, {255, 190, 130, left * left});
    above.Shine(Light::Star, at, 3 * radius, {255, 240, 210, 1.2f - 4 * age});
  }
  DrawFire(above, property, at, frames, blast.scale, 0);
}

float Turn(Particle& particle) {
  particle.angle += float(frameSeconds) * particle.spin;
  particle.angle += particle.angle >= 360 ? -360 : particle.angle < 0 ? 360 : 0;
  return (particle.property->baseAngle - particle.angle) * radiansPerDegree;
}

void DrawSprite(Canvas& below, Canvas& above, Particle& particle, Vector2 at, float share) {
  const ParticleProperty& property = *particle.property;
  const bool shrinks = particle.scaling == Scaling::Shrinks, isMetal = property.rotates && !property.isLight;
  const float scale = particle.scale * (shrinks ? share : particle.scaling == Scaling::Grows ? 1 - share : 1);
  // Torn metal trails fire, and stays solid until it is nearly gone.
  if (isMetal) {
    const float burn = share * share;
    below.Shine(Light::Trail, at - particle.velocity * (0.35f * (1.2f - burn)), at + particle.velocity * 0.06f,
                3 + 5 * scale, {255, 130, 40, 1.5f * burn});
  }
  (shrinks ? below : above)
      .Sprite(GetFrame(property, particle.frame), at, scale, property.rotates ? Turn(particle) : 0,
              isMetal ? std::min(1.0f, 3 * share) : share, property.isLight);
}

}  // namespace

void ParticleManager::Draw(RenderBatch& batch, float zoom, Vector2 view) {
  if (particles_.empty()) return;
  Canvas below(batch, zoom, 0), above(batch, zoom, 1);
  for (Particle& particle : particles_) {
    const ParticleProperty& property = *particle.property;
    const float ahead = stepProgress - particle.bornAt;
    const Vector2 at = particle.place + particle.velocity * (0.1f * ahead) - view;
    if (particle.life <= 0 || !below.IsInView(at, widestReach)) continue;
    const float life = property.fades ? particle.life - 2.5f * ahead : particle.life;
    const float share = std::clamp(life / particle.lifeTotal, 0.0f, 1.0f);
    if (property.isPoint) {
      DrawSpark(above, particle, at, share);
    } else if (property.frameCount > 1 && !property.loops) {
      DrawBlast(below, above, particle, at, ahead);
    } else if (property.isFlame) {
      constexpr float halo = 1.7f;  // a flame's picture is mostly glow
      below.Streak(property.cell, at, particle.velocity * 0.1f, particle.scale * share * halo,
                   share * particle.alphaFactor);
    } else {
      DrawSprite(below, above, particle, at, share);
    }
  }
}
