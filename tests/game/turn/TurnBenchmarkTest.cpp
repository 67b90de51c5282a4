// Prints how long whole turns take in a large game: the start of the year, all rounds and combats, and its end. It
// reads the processor's time and fails on no figure, since machines differ and are busy. Read the figures of a Release
// build; the aims are 30 ms with 1,100 objects and 250 ms with 5,000.
#include <cstdio>
#include <ctime>

#include "data/designs/DesignTables.h"
#include "support/GameFixture.h"

namespace {

class TurnBenchmark : public GameFixture, public testing::WithParamInterface<u32> {
 protected:
  static u32 CountObjects() {
    u32 count = 0;
    for (u32 id = 1; id <= gameState.objectCount; ++id) count += FindLiveObject(id) != nullptr;
    return count;
  }

  // Every race gets its share, spread over its colonies and a few foreign planets, and the means to keep it.
  void FillWithShips(u32 wanted) {
    gameState.commandPointsEnabled = false;
    for (u32 count = CountObjects(); count < wanted; ++count) {
      const u32 n = made_++, race = game->raceIdList[n % game->raceCount];
      const CRace& owner = *game->races[race];
      const u32 planet = n % 3 ? owner.colonies[n % std::max(1u, owner.colonyCount)] : n * 7 % game->planetCount + 1;
      SHIP_DESIGN design = shipDesigns[race * 16 + n % 16];
      game->CreateShip(design, planet, 0, 0, 0, 0, allDesignBranches[n % 4], 0, 0, TargetKind::None, nullptr);
    }
    for (u32 i = 0; i < game->raceCount; ++i) game->races[game->raceIdList[i]]->AdjustTreasury(1000000000);
  }

 private:
  u32 made_ = 0;
};

TEST_P(TurnBenchmark, WholeTurnsInTheLargestGalaxy) {
  StartNewGalaxy({.races = 11, .seed = 3, .starsIdx = 4});
  PlayTurns(100);  // colonies, contacts and wars
  int turns = 0;
  double slowest = 0, total = 0;
  for (; turns < 5 && !gameState.gameOver; ++turns) {
    FillWithShips(GetParam());
    ASSERT_GE(CountObjects(), GetParam() * 99 / 100);
    const std::clock_t start = std::clock();
    PlayTurns(1);
    const double time = 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC;
    slowest = std::max(slowest, time);
    total += time;
  }
  ASSERT_GT(turns, 0);
  std::printf("whole turn with %u objects: %.1f ms on average, %.1f ms at most\n", GetParam(), total / turns, slowest);
}

INSTANTIATE_TEST_SUITE_P(Objects, TurnBenchmark, testing::Values(1100u, 5000u));

}  // namespace
