// Prints how long the end of a turn takes in a large game. Read the figure of a Release build; the aim is 50 ms.
#include <chrono>
#include <cstdio>

#include "data/DesignTables.h"
#include "support/GameFixture.h"

namespace {

class EndOfTurnBenchmark : public GameFixture {
 protected:
  // Every race gets its share, spread over its colonies and a few foreign planets.
  void FillWithShips(u32 wanted) {
    for (u32 n = 0; gameState.objectCount < wanted; ++n) {
      const u32 race = game->raceIdList[n % game->raceCount];
      const CRace& owner = *game->races[race];
      const u32 planet = n % 3 ? owner.colonies[n % std::max(1u, owner.colonyCount)] : n * 7 % game->planetCount + 1;
      SHIP_DESIGN design = shipDesigns[race * 16 + n % 16];
      if (!game->CreateShip(design, planet, 0, 0, 0, 0, allDesignBranches[n % 4], 0, 0, TargetKind::None, nullptr))
        return;
    }
  }
};

TEST_F(EndOfTurnBenchmark, FiveThousandObjectsInTheLargestGalaxy) {
  StartNewGalaxy({.races = 11, .seed = 1, .starsIdx = 4, .scenario = 1});
  FillWithShips(5000);
  ASSERT_GE(gameState.objectCount, 5000u);
  constexpr int turns = 10;
  double slowest = 0, total = 0;
  for (int turn = 0; turn < turns; ++turn) {
    ++gameState.turn;
    for (u32 i = 0; i < game->raceCount; ++i) game->races[game->raceIdList[i]]->AdjustTreasury(1000000000);
    const auto start = std::chrono::steady_clock::now();
    game->EndTurn();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    slowest = std::max(slowest, time.count());
    total += time.count();
  }
  ASSERT_EQ(game->raceCount, 11u);
  std::printf("end of turn: %.1f ms on average, %.1f ms at most, %u objects, %u planets\n", total / turns, slowest,
              gameState.objectCount, game->planetCount);
}

}  // namespace
