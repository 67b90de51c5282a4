// A pool of short-lived things: flashes, sparks, blasts, wreckage and exhaust. They move and age in steps of a tenth of
// a second, and are drawn where they would be between two steps. Places are view pixels of the whole galaxy; angles are
// degrees, 0 to the right and 90 down. A full pool takes nothing more.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "combat_fx/ParticleProperty.h"
#include "data/Records.h"

class RenderBatch;

enum class EffectKind { ShieldFlash = 1, ShockRing, Puff, PulseBurst, Fireball, HitBurst, SmallHitBurst, SmallPuff };
enum class SparkKind { Lasting, Ember, Orange, Green, Violet };
enum class FragmentKind { Splitting, Plate, Beam, BurstingSpark, BurstingEmber, Spark };

class ParticleManager {
 public:
  static constexpr std::size_t capacity = 220000;

  struct Particle {
    Vector2 place, velocity;
    float angle;
    float life, lifeTotal;  // gone below 1
    const ParticleProperty* property;
    float scale, spin;  // wreckage and flames have their own
    float alphaFactor;
    float bornAt;  // how much of a step had gone by
    i32 burstTimer;
    u8 burstStrength;  // hundreds of sparks; children have half
    u8 frame;
    ParticleProperty::Scaling scaling;
  };

  void EmitEffect(Vector2 at, float angle, EffectKind kind);
  void EmitSpark(Vector2 at, float angle, SparkKind kind);
  void EmitFragment(Vector2 at, float angle, FragmentKind kind);
  void EmitDebris(ShipType objectType, Vector2 at, float angle, int raceId, u32 version);
  void EmitThruster(Vector2 at, float angle, int engineType, float scale, bool fast, float alpha);
  void EmitSparkSpray(Vector2 at, Vector2 baseVelocity, int count);

  void Update();
  // The view is the place of the screen's corner.
  void Draw(RenderBatch& batch, float zoom, Vector2 view);
  void Clear();

  std::span<const Particle> GetParticles() const { return particles_; }

  float stepProgress = 0;  // 0 to 1, from the last step to the next

 private:
  Particle* Spawn(const ParticleProperty& property, Vector2 at, float angle, float speed, float life, u8 strength);
  bool HasRoomOrLogs();
  void LogOnce(const std::string& fault);
  void BurstParticle(Particle& parent);
  void ScatterChild(Particle& child);

  std::vector<Particle> particles_;  // reserved whole, so that a burst may add to it in the middle of a step
  bool toldFull_ = false;
  std::vector<std::string> toldFaults_;
};
