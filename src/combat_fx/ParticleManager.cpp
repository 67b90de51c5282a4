#include "combat_fx/ParticleManager.h"

#include <algorithm>
#include <cmath>

#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

using Scaling = ParticleProperty::Scaling;

float Between(float least, float most) {
  return float(RandomFloat(least, most, looksTwister));
}

// A speed in whole tenths, below a limit.
float Tenths(int count) {
  return float(RandomInt(0, count - 1, looksTwister)) / 10;
}

// 0 for what leaves no wreck.
float GetWreckSize(ShipType type) {
  switch (type) {
    using enum ShipType;
    case Scout:
      return 0.3f;
    case Transport:
      return 0.5f;
    case Cruiser:
    case Probe:
      return 0.7f;
    case Shipyard:
    case Station:
    case Stargate:
      return 1.2f;
    case Missile:
    case Squadron:
      return 0;
    default:
      return 1;
  }
}

}  // namespace

ParticleManager::Particle* ParticleManager::Spawn(const ParticleProperty& property, Vector2 at, float angle,
                                                  float speed, float life, u8 strength) {
  if (particles_.size() >= capacity) return nullptr;
  particles_.reserve(capacity);
  const float radians = angle * radiansPerDegree;
  return &particles_.emplace_back(Particle{.place = at,
                                           .velocity = Vector2{std::cos(radians), std::sin(radians)} * speed,
                                           .angle = angle,
                                           .life = life,
                                           .lifeTotal = life,
                                           .property = &property,
                                           .scale = property.scale,
                                           .spin = property.spin,
                                           .alphaFactor = 1,
                                           .bornAt = stepProgress,
                                           .burstTimer = 0,
                                           .burstStrength = strength,
                                           .frame = 0,
                                           .scaling = property.scaling});
}

bool ParticleManager::HasRoomOrLogs() {
  const bool isFull = particles_.size() >= capacity;
  if (isFull && !toldFull_) WriteLog(logs::errors, "Max particles reached", true);
  toldFull_ = isFull;
  return !isFull;
}

void ParticleManager::LogOnce(const std::string& fault) {
  if (std::ranges::find(toldFaults_, fault) != toldFaults_.end()) return;
  toldFaults_.push_back(fault);
  WriteLog(logs::critical, fault, true);
}

void ParticleManager::EmitEffect(Vector2 at, float angle, EffectKind kind) {
  using enum ParticleSet;
  static constexpr std::pair<ParticleSet, float> lives[] = {{ShieldFlash, 1},      {ShockRing, 200}, {Puff, 1024},
                                                            {PulseBurst, 1},       {Fireball, 1024}, {HitBurst, 1024},
                                                            {SmallHitBurst, 1024}, {SmallPuff, 1024}};
  const auto [set, life] = lives[int(kind) - 1];
  Spawn(GetParticleProperty(set), at, angle, set == ShockRing ? Tenths(300) : 0, life, 7);
}

void ParticleManager::EmitSpark(Vector2 at, float angle, SparkKind kind) {
  using enum ParticleSet;
  static constexpr ParticleSet sets[] = {SmallEmber, SmallEmber, OrangeSpark, GreenSpark, VioletSpark};
  Spawn(GetParticleProperty(sets[int(kind)]), at, angle, 30 + Tenths(200), kind == SparkKind::Lasting ? 60 : 30, 14);
}

void ParticleManager::EmitFragment(Vector2 at, float angle, FragmentKind kind) {
  struct Fragment {
    ParticleSet set;
    float life;
    i32 burstTimer;
    float leastSpeed, spread;
  };
  using enum ParticleSet;
  static constexpr Fragment fragments[] = {
      {SplittingEmber, 4, 200, 120, 1}, {Plate, 30, 0, 120, 1},         {Beam, 30, 0, 120, 1},
      {BurstingSpark, 200, 0, 2, 1},    {BurstingEmber, 30, 60, 30, 1}, {WreckSpark, 200, 0, 0, 7}};
  const Fragment& row = fragments[int(kind)];
  const float speed = row.leastSpeed + Tenths(50) * row.spread;
  if (Particle* made = Spawn(GetParticleProperty(row.set), at, angle, speed, row.life, 2))
    made->burstTimer = row.burstTimer;
}

void ParticleManager::EmitDebris(ShipType objectType, Vector2 at, float angle, int raceId, u32 version) {
  const float size = GetWreckSize(objectType);
  if (!HasRoomOrLogs() || size == 0) return;
  const std::span<const ParticleProperty> versions = GetDebrisProperties(raceId);
  if (version >= versions.size()) {
    return LogOnce(FormatString("Debris property not initialized before use. Race: %1% Version %2%", ToString(raceId),
                                ToString(version)));
  }
  Particle& piece = *Spawn(versions[version], at, angle, Between(50, 100), 200, 64);
  piece.life = Between(100, 200);
  piece.spin = Between(-5, 5);
  const bool comesNearer = RandomInt(0, 1, looksTwister);
  piece.scaling = comesNearer ? Scaling::Grows : Scaling::Shrinks;
  piece.scale = (comesNearer ? Between(1, 2) : Between(0.1f, 0.3f)) * size;
}

void ParticleManager::EmitThruster(Vector2 at, float angle, int engineType, float scale, bool fast, float alpha) {
  if (engineType == 0 || !HasRoomOrLogs() || !(scale > 0)) return;
  const ParticleProperty* property = FindThrusterProperty(engineType);
  if (!property) {
    return LogOnce(
        FormatString("Thruster property not initialized before use. Engine type: %1%", ToString(engineType)));
  }
  Particle& flame = *Spawn(*property, at, angle, fast ? Between(50, 80) : Between(20, 30), fast ? 25 : 20, 100);
  flame.life = Between(flame.lifeTotal / 2, flame.lifeTotal);
  flame.scale = scale;
  flame.alphaFactor = alpha;
}

void ParticleManager::EmitSparkSpray(Vector2 at, Vector2 baseVelocity, int count) {
  Scatter scatter;
  for (int i = 0; i < count; ++i) {
    const Vector2 place = at + Vector2{5, 5} - scatter.Jitter(10);
    const float speed = float(scatter.Below(20));
    Particle* spark = Spawn(GetParticleProperty(ParticleSet::SpraySpark), place, float(scatter.Below(360)), speed,
                            1024 - 51.2f * speed, 1);
    if (!spark) return;
    spark->velocity = spark->velocity + baseVelocity;
    spark->burstTimer = 1000;
  }
}

void ParticleManager::BurstParticle(Particle& parent) {
  EmitSparkSpray(parent.place, {std::trunc(parent.velocity.x), parent.velocity.y}, 100 * parent.burstStrength);
  for (int i = 0; i < parent.property->childCount && particles_.size() < capacity; ++i) {
    ScatterChild(particles_.emplace_back(parent));
  }
  parent.life = 0;
}

void ParticleManager::ScatterChild(Particle& child) {
  Scatter scatter;
  child.velocity.x *= float(1 + scatter.Below(2));
  child.velocity.y = float(1 + scatter.Below(5)) * (scatter.Coin() ? -1 : 1);
  child.burstStrength /= 2;
  if (child.burstStrength < 1) child.life = 0;
}

void ParticleManager::Update() {
  for (std::size_t i = 0; i < particles_.size(); ++i) {
    Particle& particle = particles_[i];
    if (particle.life < 1) {
      particle = particles_.back();
      particle.bornAt -= 1;  // it misses this step, and must not be seen to jump back for that
      particles_.pop_back();
      continue;
    }
    const ParticleProperty& property = *particle.property;
    particle.velocity = particle.velocity * 0.99f;
    particle.place = particle.place + particle.velocity * 0.1f;
    if (property.fades) particle.life = std::max(0.0f, particle.life - 2.5f);
    if (particle.burstTimer == 0 && property.bursts) BurstParticle(particle);
    if (particle.burstTimer >= 0) --particle.burstTimer;
    if (property.frameCount <= 1) continue;
    if (particle.frame + 1 < property.frameCount) {
      ++particle.frame;
    } else if (property.loops) {
      particle.frame = 0;
    } else {
      particle.life = 0;
    }
  }
}

void ParticleManager::Clear() {
  particles_.clear();
  toldFull_ = false;
}
