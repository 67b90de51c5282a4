#include <gtest/gtest.h>

#include <filesystem>
#include <numbers>

#include "combat_fx/ParticleManager.h"
#include "combat_fx/ThrusterZones.h"
#include "engine/RenderBatch.h"
#include "platform/Image.h"

namespace {

// Until nothing of it is alive.
int CountSteps(ParticleManager& pool) {
  int steps = 0;
  for (; std::ranges::any_of(pool.GetParticles(), [](const auto& particle) { return particle.life >= 1; }) &&
         steps < 1000;
       ++steps)
    pool.Update();
  return steps;
}

TEST(Particles, EachKindLivesItsTime) {
  for (const auto& [kind, steps] : {std::pair{EffectKind::ShieldFlash, 1},
                                    {EffectKind::Fireball, 8},
                                    {EffectKind::PulseBurst, 8},
                                    {EffectKind::ShockRing, 80}}) {
    ParticleManager pool;
    pool.EmitEffect({}, 0, kind);
    EXPECT_EQ(CountSteps(pool), steps);
    pool.Update();
    EXPECT_TRUE(pool.GetParticles().empty());
  }
}

TEST(Particles, ABurstSpraysSparksAndItsChildrenDieOut) {
  ParticleManager pool;
  pool.EmitFragment({-50, -50}, 0, FragmentKind::BurstingSpark);
  pool.Update();
  ASSERT_EQ(pool.GetParticles().size(), 201u);
  EXPECT_EQ(pool.GetParticles()[0].life, 0);
  EXPECT_NEAR(pool.GetParticles()[200].place.x, -50, 10);

  pool.Clear();
  pool.EmitFragment({}, 0, FragmentKind::Splitting);
  EXPECT_LT(CountSteps(pool), 1000);
}

TEST(Particles, AFullPoolTakesNothingMore) {
  ParticleManager pool;
  pool.EmitFragment({}, 0, FragmentKind::BurstingSpark);
  pool.EmitSparkSpray({}, {}, int(ParticleManager::capacity));
  pool.EmitDebris(ShipType::Cruiser, {}, 0, -1, 0);
  pool.EmitThruster({}, 0, 1, 1, false, 1);
  pool.Update();
  EXPECT_EQ(pool.GetParticles().size(), ParticleManager::capacity);
}

TEST(Particles, WhatHasNoLookIsNotMade) {
  ParticleManager pool;
  pool.EmitDebris(ShipType::Cruiser, {}, 0, 6, 1);
  pool.EmitDebris(ShipType::Cruiser, {}, 0, 11, 0);
  pool.EmitThruster({}, 0, 2, 1, false, 1);
  pool.EmitThruster({}, 0, 1, 0, false, 1);
  EXPECT_TRUE(pool.GetParticles().empty());
  for (const int engine : {1, 6, 7, 8, 9}) pool.EmitThruster({}, 0, engine, 1, false, 1);
  EXPECT_EQ(pool.GetParticles().size(), 5u);
}

TEST(Particles, TheyGlideFromStepToStep) {
  ParticleManager pool;
  const auto drawnAt = [&pool](float progress) {
    RenderBatch batch(1024, 768, nullptr);
    pool.stepProgress = progress;
    pool.Draw(batch, 1, {1000, 0});
    return batch.GetQuads(nullptr, true, 1).at(0).x;
  };
  pool.stepProgress = 0.5f;
  pool.EmitEffect({}, 0, EffectKind::ShieldFlash);  // its death moves the other, which then misses a step
  pool.EmitFragment({1100, 100}, 0, FragmentKind::Plate);
  EXPECT_EQ(drawnAt(0.5f), 100);
  for (int step = 0; step < 4; ++step) {
    const float before = drawnAt(1);
    EXPECT_GT(before, drawnAt(0.5f) + 5);
    pool.Update();
    EXPECT_NEAR(drawnAt(0), before, 0.5f);
  }
}

TEST(ThrusterZones, NozzlesArePairsOfMarksInTheirFrame) {
  constexpr int size = 32;
  platform::Image image{size, 2 * size, std::vector<u8>(size * 2 * size * 4)};
  const auto mark = [&image](int x, int y, std::array<u8, 4> texel) {
    std::ranges::copy(texel, &image.pixels[std::size_t(y * size + x) * 4]);
  };
  mark(10, 20, {255, 0, 255, 7}), mark(10, 30, {192, 0, 192, 7});
  mark(3, 3, {0, 255, 0, 7}), mark(8, 3, {0, 192, 0, 7});
  mark(1, 1, {192, 0, 192, 9});  // without its nozzle
  mark(5, size + 6, {255, 0, 255, 1}), mark(5, size + 1, {192, 0, 192, 1});
  const std::string path = testing::TempDir() + "zones" + std::to_string(getpid()) + ".png";
  ASSERT_TRUE(platform::WriteImage(path, image));

  const ThrusterPoints& first = GetThrusterPoints(path, {0, 0, size, size});
  ASSERT_EQ(first.size(), 2u);
  EXPECT_EQ(std::tuple(first[0].x, first[0].y, first[0].useMainPool), std::tuple(10, 20, false));
  EXPECT_FLOAT_EQ(first[0].angle, std::numbers::pi_v<float>);
  EXPECT_TRUE(first[1].useMainPool);
  const ThrusterPoints& second = GetThrusterPoints(path, {0, size, 4000, 4000});
  ASSERT_EQ(second.size(), 1u);
  EXPECT_EQ(second[0].y, 6);
  EXPECT_EQ(GetThrusterPoints(path, {0, 9 * size, size, 10 * size}).size(), 2u);

  std::filesystem::remove(path);
  EXPECT_EQ(GetThrusterPoints(path, {0, 0, size, size}).size(), 2u);
  EXPECT_TRUE(GetThrusterPoints(path, {size, 0, size, size}).empty());
}

}  // namespace
