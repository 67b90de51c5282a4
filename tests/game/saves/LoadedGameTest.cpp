// A save holds all of a game: another process plays on from it exactly as the one that never stopped.
#include <cstdlib>
#include <filesystem>
#include <random>

#include "data/designs/DesignTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Files.h"
#include "foundation/Guid.h"
#include "foundation/Signals.h"
#include "support/GameFixture.h"
#include "support/SavedGame.h"

namespace {

constexpr const char* folderVariable = "QUORVEX_PLAY_ON_IN";

class LoadedGame : public GameFixture {
 protected:
  LoadedGame() {
    InitViewSignals().combatStarted.Connect(this, [this](const auto&...) { ++combats; });
  }
  ~LoadedGame() override { InitViewSignals().combatStarted.Disconnect(this); }

  // Each year's deeds and draws follow from the year alone. Answers the save at the end.
  std::string PlayWar(int turns) {
    for (; turns > 0; --turns) {
      SeedDraws(gameState.turn);
      choice.seed(gameState.turn);
      GiveOrders();
      StoreBody();  // it would load, between turns as well
      PlayYear();
    }
    return StoreBodyWithoutGuids();
  }

  void DeclareWar(int race) {
    for (const auto& [from, to] : {std::pair(race, Player().raceId), std::pair(Player().raceId, race)}) {
      game->races[from]->MakeContact(to);
      game->races[from]->RelationsChange(to, Relation::AtWar);
    }
  }

  int combats = 0;

 private:
  // Whenever the rounds stop at one of his ships he lets it fight by itself.
  void PlayYear() {
    game->StartTurn();
    PlayTacticalRounds();
    for (int stops = 0; turnHistory[game->playerRaceId].back().turn != gameState.turn; ++stops) {
      ASSERT_LT(stops, 1000) << "the rounds never ended";
      game->ToggleTacticalAutoMode();
      PlayTacticalRounds();
    }
  }

  template <typename Filter>
  u32 Choose(Filter filter) {
    std::vector<u32> ids;
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (FindLiveObject(id) && filter(*FindObject(id))) ids.push_back(id);
    }
    return ids.empty() ? 0 : ids[choice() % ids.size()];
  }

  u32 ChooseOwnShip() {
    return Choose([&](const OBJ_DEF& ship) { return ship.owner == game->playerRaceId && IsShipClass(ship.shipType); });
  }

  // He builds, regroups, refits and attacks.
  void GiveOrders() {
    Player().treasury = 100000000;  // he pays dearly for ships beyond his command points
    const SHIP_DESIGN& design = GetRaceDesign(Player().raceId, ShipType::Cruiser, DesignBranch::Offence);
    const u32 built = game->CreateShip(design, Player().GetCapitalPlanet(), 0, 0, 0, 0, DesignBranch::Offence, 0, 0,
                                       TargetKind::None, nullptr);
    ASSERT_NE(built, 0u);
    gameState.focusTaskForce = FindObject(built)->taskForceId;
    const OBJ_DEF& joined = *FindObject(ChooseOwnShip());
    if (joined.subSector == FindObject(built)->subSector)
      quorvex_helpers::MoveShipToTaskForce(built, joined.taskForceId);

    const u32 station = FindPlanet(Player().GetCapitalPlanet())->stationObjectId;
    if (station && choice() % 3 == 0) {
      SHIP_DESIGN refitted = quorvex_helpers::GetObjectDesign(built);
      refitted.specials[0] = Special::FighterBays;
      GetObjectExtension(built).StartRefit(refitted, station);
      SetTaskForceOrder(FindObject(built)->taskForceId, Player().GetCapitalPlanet(), &Player(), Order::Refit, 0);
    }
    const u32 colony = Choose([&](const OBJ_DEF& object) {
      return object.planetId && object.owner < raceSlots && Player().IsAtWarWith(int(object.owner));
    });
    const u32 sent = FindObject(ChooseOwnShip())->taskForceId;
    if (colony) SetTaskForceOrder(sent, colony, &Player(), Order::AttackColony, TargetKind::Object);
  }

  std::mt19937 choice;
};

TEST_F(LoadedGame, GoesOnInANewProcessAtTwentyPointsOfAWar) {
  constexpr int turnsCompared = 3;
  if (const char* folder = std::getenv(folderVariable)) {
    std::string save;
    ASSERT_TRUE(ReadWholeFile(CombinePath(folder, "before"), save));
    SeedGuids("the new process");
    RestoreGame(save);
    ASSERT_TRUE(ReplaceFile(CombinePath(folder, "after"), PlayWar(turnsCompared)));
    return;
  }
  const std::string folder = GetUserDataFolder();
  const std::string command = std::filesystem::read_symlink("/proc/self/exe").string();
  StartNewGalaxy({.races = 11, .seed = 3});
  PlayTurns(70);
  DeclareWar(0);
  DeclareWar(7);
  for (int point = 0; point < 20; ++point) {
    ASSERT_TRUE(ReplaceFile(CombinePath(folder, "before"), StoreGame("", false)));
    setenv(folderVariable, folder.c_str(), 1);
    setenv("QUORVEX_TEST_PROGRAM", command.c_str(), 1);
    const int failed = std::system("\"$QUORVEX_TEST_PROGRAM\" --gtest_filter=LoadedGame.GoesOnInANew* >/dev/null");
    unsetenv(folderVariable);
    std::string there;
    ASSERT_TRUE(!failed && ReadWholeFile(CombinePath(folder, "after"), there));
    const std::string here = PlayWar(turnsCompared);
    if (here != there) ReplaceFile(CombinePath(folder, "expected"), here);
    ASSERT_EQ(FindDifference(here, there), -1) << "in the year " << gameState.turn << "; the files are in " << folder;
  }
  EXPECT_GE(combats, 20);
}

TEST_F(LoadedGame, HasNothingOfTheGalaxyBefore) {
  StartNewGalaxy({.races = 5, .seed = 4});
  DeclareWar(0);
  PlayWar(10);
  const u32 layout = game->galaxyLayout;
  const std::string save = StoreGame("", false), played = PlayWar(5);
  for (u32 seed = 5; game->galaxyLayout == layout; ++seed) StartNewGalaxy({.races = 8, .seed = seed});
  PlayTurns(15);
  RestoreGame(save);
  EXPECT_EQ(game->galaxyLayout, layout);
  EXPECT_EQ(FindDifference(played, PlayWar(5)), -1);
}

}  // namespace
