#include "combat_fx/ParticleProperty.h"

#include <array>

#include "data/Records.h"
#include "data/Technologies.h"
#include "data/codes/RaceTraits.h"
#include "engine/ArtCells.h"

namespace {

using enum ParticleProperty::Scaling;

constexpr Tint sparkColour = {255, 178, 43};
constexpr Tint fireGlare = {255, 140, 50, 0.75f}, coldGlare = {90, 150, 255, 0.12f};

constexpr ParticleProperty Point(bool bursts) {
  return {.bursts = bursts, .fades = true, .isPoint = true, .colour = sparkColour};
}
constexpr ParticleProperty BurstingEmber(int children) {
  return {.childCount = children,
          .bursts = true,
          .frameCount = 1,
          .cell = GetCell(ArtCell::Ember),
          .rotates = true,
          .baseAngle = -90,
          .isLight = true};
}
constexpr ParticleProperty Splinter(ArtCell cell) {
  return {.fades = true, .frameCount = 1, .cell = GetCell(cell), .rotates = true, .baseAngle = -90, .scale = 0.666f};
}
constexpr ParticleProperty Glow(const IntRect& cell, float scale) {
  return {.fades = true, .frameCount = 1, .cell = cell, .scale = scale, .isLight = true};
}

constexpr ParticleProperty Spark(ArtCell cell) {
  return {.fades = true, .frameCount = 1, .cell = GetCell(cell), .scaling = Shrinks};
}
constexpr ParticleProperty Flame(ArtCell cell) {
  return {.fades = true, .frameCount = 1, .cell = GetCell(cell), .scaling = Shrinks, .isFlame = true};
}

constexpr int blastFrames = 8;
constexpr IntRect FirstFrame(ArtCell strip) {
  const IntRect all = GetCell(strip);
  return {all.left, all.top, all.left + (all.right - all.left) / blastFrames, all.bottom};
}
constexpr ParticleProperty Blast(ArtCell strip, float scale, Tint glare, bool hasShockWave = false) {
  return {.frameCount = blastFrames,
          .cell = FirstFrame(strip),
          .scale = scale,
          .glare = glare,
          .hasShockWave = hasShockWave};
}

// In the order of ParticleSet.
constexpr ParticleProperty sets[] = {
    Point(false),
    {.childCount = 3, .frameCount = 1, .cell = GetCell(ArtCell::Ember), .isLight = true},
    BurstingEmber(3),
    Splinter(ArtCell::SplinterA),
    Splinter(ArtCell::SplinterB),
    Point(true),
    BurstingEmber(0),
    Point(false),
    Glow(GetCell(ArtCell::Ember), 0.5f),
    Spark(ArtCell::SparkOrange),
    Spark(ArtCell::SparkGreen),
    Spark(ArtCell::SparkViolet),
    Glow(FirstFrame(ArtCell::PulseBurst), 0.25f),
    Blast(ArtCell::Puff, 1, fireGlare, true),
    Blast(ArtCell::Puff, 0.25f, fireGlare),
    Blast(ArtCell::PulseBurst, 0.25f, coldGlare),
    Blast(ArtCell::Fireball, 1, fireGlare, true),
    Blast(ArtCell::HitBurst, 0.25f, fireGlare),
    Blast(ArtCell::HitBurst, 0.125f, fireGlare),
    {.fades = true,
     .frameCount = 1,
     .cell = GetCell(ArtCell::ShockRing),
     .rotates = true,
     .spin = 5,
     .scaling = Grows,
     .isLight = true},
};
static_assert(std::size(sets) == std::size_t(ParticleSet::ShockRing) + 1);

// Two pieces lie in a row of the sheet, ten frames each.
template <std::size_t count>
constexpr std::array<ParticleProperty, count> MakeDebris(ArtCell block) {
  constexpr int size = 64, frames = 10;
  std::array<ParticleProperty, count> pieces;
  for (int piece = 0; piece < int(count); ++piece) {
    const int left = GetCell(block).left + piece % 2 * size * frames, top = GetCell(block).top + piece / 2 * size;
    pieces[std::size_t(piece)] = {.fades = true,
                                  .frameCount = frames,
                                  .cell = {left, top, left + size, top + size},
                                  .loops = true,
                                  .rotates = true};
  }
  return pieces;
}
constexpr auto commonDebris = MakeDebris<4>(ArtCell::WreckAny);
constexpr auto raceDebris = MakeDebris<2 * raceSlots>(ArtCell::WreckRace);

// In the order of the engines' table, from its row 1.
constexpr ParticleProperty flames[] = {Flame(ArtCell::FlameOrganic), Flame(ArtCell::FlameNuclear),
                                       Flame(ArtCell::FlameAntimatter), Flame(ArtCell::FlameGraviton),
                                       Flame(ArtCell::FlameFusion)};

}  // namespace

const ParticleProperty& GetParticleProperty(ParticleSet set) {
  return sets[std::size_t(set)];
}

std::span<const ParticleProperty> GetDebrisProperties(int raceId) {
  if (raceId == -1) return commonDebris;
  if (!IsRaceSlot(raceId)) return {};
  const std::size_t pieces = raceId == rezidivRace ? 1 : 2;
  return std::span(raceDebris).subspan(2 * std::size_t(raceId), pieces);
}

const ParticleProperty* FindThrusterProperty(int engineType) {
  for (std::size_t row = std::size(flames); row >= 1; --row) {
    if (listEngines[row].type == engineType) return &flames[row - 1];
  }
  return nullptr;
}
