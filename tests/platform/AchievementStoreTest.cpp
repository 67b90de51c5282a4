#include "platform/AchievementStore.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <vector>

#include "platform/FolderFixture.h"
#include "platform/Paths.h"

using namespace platform;
namespace fs = std::filesystem;

class AchievementStoreTest : public FolderTest {
 protected:
  AchievementStoreTest() { path = folder + "/deep/achievements.txt"; }

  std::string path;
};

TEST_F(AchievementStoreTest, KeepsWhatIsStoredAndTellsSoLater) {
  std::vector<std::string> told;
  {
    AchievementStore store(path);
    store.SetEvents({.onStatsReceived = [&](StoreResult r) { told.push_back(r == StoreResult::Ok ? "received" : "?"); },
                     .onStatsStored = [&](StoreResult r) { told.push_back(r == StoreResult::Ok ? "stored" : "?"); },
                     .onAchievementStored = [&] { told.push_back("achieved"); }});
    store.RequestStats();
    store.SetStat("stat_built", 25);
    store.SetAchieved("ach_first");
    store.ShowProgress("ach_half", 50, 100);
    store.ShowProgress("ach_whole", 100, 100);
    EXPECT_TRUE(store.Store());
    EXPECT_TRUE(store.Store());
    EXPECT_TRUE(told.empty());
    store.RunCallbacks();
  }
  EXPECT_EQ(told, (std::vector<std::string>{"received", "stored", "achieved", "achieved", "stored"}));
  const AchievementStore store(path);
  EXPECT_EQ(store.GetStat("stat_built"), 25);
  EXPECT_EQ(store.GetStat("stat_other"), 0);
  EXPECT_TRUE(store.IsAchieved("ach_first"));
  EXPECT_FALSE(store.IsAchieved("ach_half"));
  EXPECT_TRUE(store.IsAchieved("ach_whole"));
}

TEST_F(AchievementStoreTest, LosesNothingOfADamagedFile) {
  const std::string damaged = "stat a 5\nstat b x\nachievement c\nachie";
  ASSERT_TRUE(ReplaceFile(path, damaged));
  AchievementStore store(path);
  EXPECT_EQ(store.GetStat("a"), 5);
  EXPECT_TRUE(store.IsAchieved("c"));
  EXPECT_TRUE(store.Store());
  std::string bytes;
  ASSERT_TRUE(ReadWholeFile(path + ".damaged", bytes));
  EXPECT_EQ(bytes, damaged);
  ASSERT_TRUE(ReadWholeFile(path, bytes));
  EXPECT_EQ(bytes, "stat a 5\nachievement c\n");
}

TEST_F(AchievementStoreTest, ReportsAFailedStore) {
  fs::create_directories(path);  // a folder in its place
  AchievementStore store(path);
  EXPECT_FALSE(store.Store());
  EXPECT_TRUE(fs::is_directory(path));
}
