// How the time of whole turns grows with the game: the start of the year, all rounds and combats, and its end. It reads
// the processor's time, and compares only times of the same machine. The aims of a Release build are 30 ms with 1,100
// objects and 250 ms with 5,000.
#include <cstdio>
#include <ctime>

#include "data/designs/DesignTables.h"
#include "support/GameFixture.h"

namespace {

class TurnBenchmark : public GameFixture {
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

  // Milliseconds of a turn with so many objects.
  double MeasureTurn(u32 objects) {
    StartNewGalaxy({.races = 11, .seed = 3, .starsIdx = 4});
    PlayTurns(100);  // colonies, contacts and wars
    double total = 0;
    constexpr int turns = 5;
    for (int turn = 0; turn < turns; ++turn) {
      FillWithShips(objects);
      EXPECT_GE(CountObjects(), objects * 99 / 100);
      const std::clock_t start = std::clock();
      PlayTurns(1);
      total += 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC;
    }
    EXPECT_FALSE(gameState.gameOver);
    return total / turns;
  }

 private:
  u32 made_ = 0;
};

TEST_F(TurnBenchmark, WholeTurnsInTheLargestGalaxy) {
  const double few = MeasureTurn(1100), many = MeasureTurn(5000);
  std::printf("whole turn: %.1f ms with 1100 objects, %.1f ms with 5000\n", few, many);
  EXPECT_LT(many, 15 * few) << "who looks at everybody else would take 20 times as long";
}

}  // namespace
