#include <gmock/gmock.h>

#include <map>
#include <set>

#include "galaxy/Places.h"
#include "support/GameFixture.h"
#include "support/SavedGame.h"

namespace {

class TurnCycle : public GameFixture {
 protected:
  void ExpectColoniesMatchPlanets() {
    std::map<int, std::set<u32>> owned;
    for (u32 id = 1; id <= game->planetCount; ++id) {
      if (planetTable[id - 1].owner >= 0) owned[planetTable[id - 1].owner].insert(id);
    }
    for (int race = 0; race < raceSlots; ++race) {
      const CRace* own = game->races[race];
      if (!own) continue;
      const std::set<u32> listed(own->colonies, own->colonies + own->colonyCount);
      EXPECT_EQ(listed, owned[race]) << "race " << race;
      EXPECT_EQ(listed.size(), own->colonyCount) << "race " << race;
    }
  }

  void ExpectEachObjectInOneTaskForce() {
    std::map<u32, std::vector<u32>> listedBy;
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
      const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
      for (u32 k = 0; k < taskForce.shipCount; ++k) listedBy[taskForce.ships[k]].push_back(id);
    }
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (!FindLiveObject(id)) {
        EXPECT_EQ(listedBy.count(id), 0u) << "free object " << id;
      } else {
        EXPECT_THAT(listedBy[id], testing::ElementsAre(objectTable[id - 1].taskForceId)) << "object " << id;
      }
    }
  }
};

TEST_F(TurnCycle, ElevenRacesPlayAHundredYears) {
  StartNewGalaxy({.races = 11, .seed = 42});
  ASSERT_EQ(game->raceCount, 11u);
  for (int decade = 0; decade < 10; ++decade) {
    PlayTurns(10);
    ExpectColoniesMatchPlanets();
    ExpectEachObjectInOneTaskForce();
    EXPECT_NO_THROW(CheckLoadedGame());
    if (HasFailure()) FAIL() << "in the year " << gameState.turn;
  }
  EXPECT_EQ(gameState.turn, 2251u);
}

TEST_F(TurnCycle, TheSameSeedGivesTheSameGame) {
  StartNewGalaxy({.races = 5, .seed = 7});
  PlayTurns(20);
  const std::string first = StoreBodyWithoutGuids();
  StartNewGalaxy({.races = 5, .seed = 7});
  PlayTurns(20);
  EXPECT_EQ(FindDifference(first, StoreBodyWithoutGuids()), -1);
  StartNewGalaxy({.races = 5, .seed = 8});
  PlayTurns(20);
  EXPECT_NE(FindDifference(first, StoreBodyWithoutGuids()), -1);
}

TEST_F(TurnCycle, ADefeatedRaceLeavesTheGame) {
  StartNewGalaxy({.races = 4});
  const u32 loser = game->raceIdList[0];
  ASSERT_NE(loser, game->playerRaceId);
  game->TransferAllColonies(int(loser), int(game->raceIdList[1]));
  EXPECT_EQ(game->races[loser]->colonyCount, 0u);
  ExpectColoniesMatchPlanets();
  PlayTurns(1);
  EXPECT_EQ(game->raceCount, 3u);
  for (u32 i = 0; i < game->raceCount; ++i) EXPECT_NE(game->raceIdList[i], loser);
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    EXPECT_FALSE(FindLiveObject(id) && objectTable[id - 1].owner == loser);
  }
  EXPECT_FALSE(game->DefeatRace(11));
}

}  // namespace
