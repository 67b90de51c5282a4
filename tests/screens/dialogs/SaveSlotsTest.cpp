#include "screens/dialogs/saves/SaveSlots.h"

#include <gtest/gtest.h>
#include <sys/inotify.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "foundation/Files.h"
#include "foundation/Text.h"
#include "foundation/Time.h"
#include "game/saves/SaveGame.h"
#include "screens/dialogs/saves/ScreenCapture.h"
#include "support/GameFixture.h"

namespace {

class Saves : public testing::Test {
 protected:
  void SetUp() override { std::filesystem::remove_all(ResolvePath(CombinePath(GetUserDataFolder(), "Saves"))); }

  static void Write(u32 slot, bool backup, i64 time, const GameVersion& version = programVersion) {
    SaveGameHeader header{};
    header.version = version;
    header.savedAt = time;
    ReplaceFile(GetSaveSlotPath(slot, backup), std::string(reinterpret_cast<const char*>(&header), sizeof header));
  }
  // The times of the backups of the autosave; 0 where there is none.
  static std::vector<i64> ReadBackups() {
    std::vector<i64> times;
    for (const SaveSlot& slot : ReadSaveSlots(true)) times.push_back(slot.used ? slot.header.savedAt : 0);
    return times;
  }
};

}  // namespace

TEST_F(Saves, MovesOlderAutosavesOnAndLosesOnlyTheLast) {
  Write(0, false, 100);
  for (u32 i = 0; i < saveSlotCount; ++i) Write(i, true, 90 - i);
  RotateAutosave(GetSaveSlotPath(0, false), 0);
  EXPECT_EQ(ReadBackups(), (std::vector<i64>{100, 90, 89, 88, 87, 86, 85, 84, 83, 82}));
  EXPECT_FALSE(FileExists(GetSaveSlotPath(0, false)));
}

TEST_F(Saves, FillsAGapAmongTheBackups) {
  Write(0, false, 100);
  Write(0, true, 90);
  Write(2, true, 80);
  RotateAutosave(GetSaveSlotPath(0, false), 0);
  EXPECT_EQ(ReadBackups(), (std::vector<i64>{100, 90, 80, 0, 0, 0, 0, 0, 0, 0}));
}

TEST_F(Saves, ContinuesTheLatestThatCanBeRead) {
  EXPECT_EQ(FindMostRecentSaveSlot(), -1);
  EXPECT_FALSE(CanContinueMostRecentSave());
  Write(7, false, 50);
  Write(4, false, 50);
  Write(9, false, 40);
  ReplaceFile(GetSaveSlotPath(2, false), "cut short");
  EXPECT_EQ(FindMostRecentSaveSlot(), 4);
  Write(0, false, 50);
  EXPECT_EQ(FindMostRecentSaveSlot(), 0);
  Write(0, false, 49);

  // Made while the clock was ahead
  const i64 future = GetCalendarTime() + 10000;
  Write(6, false, future);
  EXPECT_EQ(FindMostRecentSaveSlot(), 4);
  for (const u32 slot : {0u, 4u, 7u, 9u}) DeleteFileForced(GetSaveSlotPath(slot, false));
  Write(3, false, future - 1);
  EXPECT_EQ(FindMostRecentSaveSlot(), 6);
  for (const u32 slot : {3u, 6u}) DeleteFileForced(GetSaveSlotPath(slot, false));

  const std::pair<GameVersion, bool> versions[] = {
      {programVersion, true}, {{1, 0, 1, 200}, true}, {{1, 0, 2, 140}, false},
      {{1, 0, 3, 5}, false},  {{1, 1, 0, 0}, false},  {{0, 0, 4, 53}, true},
      {{0, 0, 4, 54}, false}, {{0, 0, 4, 58}, false}, {{0, 0, 4, 59}, true}};
  for (const auto& [version, playable] : versions) {
    Write(4, false, 50, version);
    EXPECT_EQ(CanContinueMostRecentSave(), playable) << FormatGameVersion(version);
  }
}

class Autosaves : public GameFixture {};

TEST_F(Autosaves, LeaveTheOldOneInItsSlotUntilTheNewOneIsWhole) {
  std::filesystem::remove_all(ResolvePath(CombinePath(GetUserDataFolder(), "Saves")));
  StartNewGalaxy({.races = 2});
  game->preferences->SetBool("Preference_AutoSaves", true);
  const auto readYears = [] {
    std::vector<u32> years;
    for (const bool backup : {false, true}) {
      SaveGameHeader header{};
      years.push_back(CheckSaveFile(0, backup, header) ? header.turn : 0);
    }
    return years;
  };
  Autosave();
  ++gameState.turn;
  const std::filesystem::path slot = ResolvePath(GetSaveSlotPath(0, false));
  const int watch = inotify_init1(IN_NONBLOCK);
  ASSERT_GE(inotify_add_watch(watch, slot.parent_path().c_str(), IN_MOVED_FROM | IN_DELETE), 0);
  Autosave();
  char events[4096];
  const std::string gone(events, std::size_t(std::max<ssize_t>(read(watch, events, sizeof events), 0)));
  EXPECT_EQ(gone.find(slot.filename().string() + '\0'), std::string::npos) << "for a moment there was no autosave";
  close(watch);
  EXPECT_EQ(readYears(), (std::vector<u32>{2152, 2151}));
  ++gameState.turn;
  const std::string inTheWay = ResolvePath(GetSaveSlotPath(0, false)) + ".new/x";  // as a full disk would be
  std::filesystem::create_directories(inTheWay);
  Autosave();
  EXPECT_EQ(readYears(), (std::vector<u32>{2152, 2151}));
}

TEST(SavePicture, ShowsTheMiddleOfTheScreen) {
  const struct {
    int width, height, cutWidth, cutHeight;
  } cases[] = {{1920, 1080, 1440, 1080}, {1280, 1024, 1280, 960}, {1024, 768, 1024, 768}};
  for (const auto& size : cases) {
    platform::Image frame{size.width, size.height, {}};
    frame.pixels.resize(std::size_t(size.width * size.height) * 4);
    const int left = (size.width - size.cutWidth) / 2, top = (size.height - size.cutHeight) / 2;
    frame.pixels[std::size_t(top * size.width + left) * 4] = 200;
    const platform::Image cut = CutSavePicture(frame);
    EXPECT_EQ(cut.width, size.cutWidth);
    EXPECT_EQ(cut.height, size.cutHeight);
    ASSERT_EQ(cut.pixels.size(), std::size_t(size.cutWidth * size.cutHeight) * 4);
    EXPECT_EQ(cut.pixels[0], 200);
  }
}
