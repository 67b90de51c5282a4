// What a kind of particle looks like and how it behaves.
#pragma once

#include <cstddef>
#include <span>

#include "combat_fx/Canvas.h"

struct ParticleProperty {
  enum class Scaling : u8 { Fixed, Shrinks, Grows };  // by its life, from or to the particle's scale

  int childCount = 0;   // of a burst
  bool bursts = false;  // when its burst timer runs out
  bool fades = false;
  bool isPoint = false;
  Tint colour = {};  // of a point
  int frameCount = 0;
  IntRect cell = {};   // of the first frame; the others follow to its right
  bool loops = false;  // else it dies at its last frame
  bool rotates = false;
  float baseAngle = 0, spin = 0;  // degrees, and degrees a second
  Scaling scaling = Scaling::Fixed;
  float scale = 1;
  bool isFlame = false;       // drawn out along its flight, so that a row of them makes a plume
  bool isLight = false;       // added to the scene
  Tint glare = {0, 0, 0, 0};  // what a blast throws on its surroundings
  bool hasShockWave = false;
};

enum class ParticleSet {
  SpraySpark,
  Ember,
  SplittingEmber,
  Plate,
  Beam,
  BurstingSpark,
  BurstingEmber,
  WreckSpark,
  SmallEmber,
  OrangeSpark,
  GreenSpark,
  VioletSpark,
  ShieldFlash,
  Puff,
  SmallPuff,
  PulseBurst,
  Fireball,
  HitBurst,
  SmallHitBurst,
  ShockRing,
};
const ParticleProperty& GetParticleProperty(ParticleSet set);

// The pieces of a race's wrecks; race -1 has those that anybody may leave. Empty for another number.
std::span<const ParticleProperty> GetDebrisProperties(int raceId);
// Null for an engine type that no engine has.
const ParticleProperty* FindThrusterProperty(int engineType);
