#include <filesystem>

#include <gtest/gtest.h>

#include "data/Technologies.h"
#include "engine/SteamAchievementManager.h"
#include "foundation/Signals.h"
#include "support/GameFixture.h"

namespace {

TEST(Achievements, KeepsWhatThePlayerHasDone) {
  const std::string path = (std::filesystem::temp_directory_path() / "quorvex_achievements.txt").string();
  std::filesystem::remove(path);
  for (int run = 1; run <= 2; ++run) {
    SteamAchievementManager manager(path);
    manager.IncrementStat("stat_overallShipsBuilt");  // too early: the stored value replaces it
    manager.Update();
    EXPECT_EQ(manager.GetStat("stat_gameLaunched"), run);
    EXPECT_EQ(manager.GetStat("stat_overallShipsBuilt"), (run - 1) * 100);
    for (int i = 0; i < 100; ++i) manager.IncrementStat("stat_overallShipsBuilt");
    manager.IncrementStat("stat_unknown");
    EXPECT_TRUE(manager.SetAchievement("ach_ascension"));
    manager.Update();
  }
  platform::AchievementStore store(path);
  store.RequestStats();
  store.RunCallbacks();
  EXPECT_EQ(store.GetStat("stat_overallShipsBuilt"), 200);
  EXPECT_TRUE(store.IsAchieved("ach_ascension"));
  EXPECT_TRUE(store.IsAchieved("ach_starkApprentice"));
  EXPECT_FALSE(store.IsAchieved("ach_shipyardGuru"));
  std::filesystem::remove(path);
}

using ResearchAchievements = GameFixture;

TEST_F(ResearchAchievements, CountTheLastTechnologyOfAField) {
  const std::string path = testing::TempDir() + "quorvex_research_achievements.txt";
  std::filesystem::remove(path);
  StartNewGalaxy({.races = 2});
  GetTechRecord(Tech::TractorBeam).level[game->playerRaceId] = 10;
  SteamAchievementManager manager(path);
  manager.Update();
  InitAppSignals().turnEnded.Emit(gameState.turn);
  manager.Update();
  platform::AchievementStore store(path);
  store.RequestStats();
  store.RunCallbacks();
  EXPECT_TRUE(store.IsAchieved("ach_itAssociate"));
  std::filesystem::remove(path);
}

}  // namespace
