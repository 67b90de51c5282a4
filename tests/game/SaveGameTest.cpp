#include "game/SaveGame.h"

#include <gmock/gmock.h>

#include <cstring>

#include "foundation/Files.h"
#include "game/ObjectExtension.h"
#include "game/TurnMessages.h"
#include "support/GameFixture.h"
#include "support/SavedGame.h"

namespace {

constexpr u32 slot = 7;

class SaveGames : public GameFixture {
 protected:
  SaveGames() { DeleteFileForced(GetSaveSlotPath(slot, false)); }

  static void WriteSlot(const std::string& bytes) { ASSERT_TRUE(ReplaceFile(GetSaveSlotPath(slot, false), bytes)); }
};

TEST_F(SaveGames, SavingWhatWasLoadedGivesTheSameBytes) {
  StartNewGalaxy({.races = 6, .seed = 5});
  PlayTurns(8);
  AddTurnMessage("Colony", MakeTechLink(7, 3, 2), 37, std::string("A line"));
  GetObjectExtension(1).boardingParties[4] = {1, {{2, 30, 12, objectTable[1].guid}}};
  Player().engageSectors.insert(SubSector(3, 44));
  const std::string saved = StoreBody();
  RestoreGame(StoreGame("Tuesday", true));
  EXPECT_EQ(FindDifference(saved, StoreBody()), -1);
  EXPECT_EQ(gameState.turn, 2159u);
}

TEST_F(SaveGames, ALoadedGameGoesOnLikeTheOriginal) {
  StartNewGalaxy({.races = 4, .seed = 9});
  PlayTurns(3);
  const std::string saved = StoreGame("", false);
  SeedDraws(77);
  PlayTurns(10);
  const std::string played = StoreBodyWithoutGuids();
  RestoreGame(saved);
  SeedDraws(77);
  PlayTurns(10);
  EXPECT_EQ(FindDifference(played, StoreBodyWithoutGuids()), -1);
}

TEST_F(SaveGames, TheHeaderTellsWhatTheListShows) {
  StartNewGalaxy({.races = 3});
  ASSERT_TRUE(SaveGame(slot, "A name that is far too long for the sixty-three bytes that a header has for it", true));
  SaveGameHeader header;
  ASSERT_TRUE(CheckSaveFile(slot, false, header));
  EXPECT_EQ(header.turn, 2151u);
  EXPECT_EQ(header.opponents, 2u);
  EXPECT_EQ(header.playerRaceId, game->playerRaceId);
  EXPECT_EQ(std::strlen(header.saveName), 63u);
  EXPECT_FALSE(CheckSaveFile(slot, true, header));
  WriteSlot("short");
  EXPECT_FALSE(CheckSaveFile(slot, false, header));
}

TEST_F(SaveGames, AMissingFileChangesNothing) {
  StartNewGalaxy({.races = 3});
  const std::string before = StoreBody();
  EXPECT_FALSE(LoadGame(slot, false));
  EXPECT_EQ(FindDifference(before, StoreBody()), -1);
}

struct Damage {
  const char* name;
  std::function<void(std::string&)> apply;
};

template <typename T>
void Put(std::string& save, std::size_t offset, T value) {
  std::memcpy(save.data() + offset, &value, sizeof value);
}

constexpr std::size_t stateBlock = sizeof(SaveGameHeader) + 4;

class DamagedSaves : public SaveGames, public testing::WithParamInterface<Damage> {};

TEST_P(DamagedSaves, AreRefusedAndTheGameGoesOn) {
  StartNewGalaxy({.races = 3, .seed = 2});
  std::string damaged = StoreGame("", false);
  GetParam().apply(damaged);
  WriteSlot(damaged);
  StartNewGalaxy({.races = 5, .seed = 3});
  PlayTurns(2);
  const std::string running = StoreBody();
  EXPECT_FALSE(LoadGame(slot, false));
  EXPECT_EQ(FindDifference(running, StoreBody()), -1);
}

const Damage damages[] = {
    {"Empty", [](std::string& save) { save.clear(); }},
    {"OnlyHalfAHeader", [](std::string& save) { save.resize(256); }},
    {"OnlyAHeader", [](std::string& save) { save.resize(512); }},
    {"HalfTheFile", [](std::string& save) { save.resize(save.size() / 2); }},
    {"OneByteShort", [](std::string& save) { save.pop_back(); }},
    {"NewerVersion", [](std::string& save) { Put<u32>(save, 0, 2); }},
    {"BodyElsewhere", [](std::string& save) { Put<u32>(save, 244, 0xffffff00); }},
    {"PlayerOutsideTheRaces", [](std::string& save) { Put<u32>(save, 252, 11); }},
    {"TooLargeBlock", [](std::string& save) { Put<u32>(save, 512, 0xffffffff); }},
    {"TooManyObjects", [](std::string& save) { Put<u32>(save, stateBlock + 4, 11001); }},
    {"TooManyTaskForces", [](std::string& save) { Put<u32>(save, stateBlock + 24, 0x7fffffff); }},
    {"StarInNoSector", [](std::string& save) { Put<u32>(save, stateBlock + 54060 + 68, 7); }},
    {"PlanetOfNoStar", [](std::string& save) { Put<u32>(save, stateBlock + 54060 + 76, 2699); }},
};
INSTANTIATE_TEST_SUITE_P(All, DamagedSaves, testing::ValuesIn(damages),
                         [](const testing::TestParamInfo<Damage>& info) { return info.param.name; });

}  // namespace
