#include <random>

#include "fleet/FleetFixture.h"
#include "fleet/objects/Visibility.h"
#include "fleet/ships/Sensors.h"
#include "foundation/Signals.h"
#include "support/SavedGame.h"

namespace {

class Visibility : public FleetFixture {
 protected:
  i32 Seen(u32 ship, int race) const { return FindObject(ship)->visibility.unsettled[race]; }

  i64 CoverageSum() const {
    i64 sum = 0;
    for (const i32 value : game->cellCounters) sum += value;
    return sum;
  }
};

TEST_F(Visibility, WhoComesNearSeesAndIsSeenAndWhoLeavesIsForgotten) {
  const int own = computerRaces[0], other = computerRaces[1];
  const u32 a = MakeShip(own, ShipType::Cruiser, InEmptyCell(300, 300)),
            b = MakeShip(other, ShipType::Cruiser, InEmptyCell(330, 300));
  EXPECT_EQ(Seen(a, own), 999999);
  EXPECT_GT(Seen(a, other), 0);
  EXPECT_GT(Seen(b, own), 0);
  const i32 before = Seen(a, other);
  for (int trip = 0; trip < 3; ++trip) {
    game->SetShipPosition(b, InEmptyCell(300, 300).x + 9000, InEmptyCell(300, 300).y);
    EXPECT_EQ(Seen(a, other), 0);
    EXPECT_EQ(Seen(b, own), 0);
    game->SetShipPosition(b, InEmptyCell(330, 300).x, InEmptyCell(330, 300).y);
    EXPECT_EQ(Seen(a, other), before);
  }
}

TEST_F(Visibility, IsTheSumOfWhatEachObserverDetectsAfterAnyMoves) {
  std::mt19937 draw(5);
  const auto anywhere = [&] { return InEmptyCell(50 + i32(draw() % 1100), 50 + i32(draw() % 550)); };
  std::vector<u32> ships;
  for (int n = 0; n < 45; ++n) {
    ships.push_back(MakeShip(computerRaces[n % 3], ShipType::Cruiser, anywhere()));
    Ship(ships.back()).scanRange = 150 + 10 * u32(n);
    if (n % 7 == 0) Ship(ships.back()).coreState[CoreSlot::Sensors] = ComponentState::Damaged;
  }
  for (const u32 id : ships) GetObjectExtension(id).RefreshVisibility();
  for (int move = 0; move < 500; ++move) {
    const GalaxyPoint place = anywhere();
    game->SetShipPosition(ships[draw() % ships.size()], place.x, place.y);
  }
  for (const u32 id : ships) {
    i32 sums[maxOwners] = {};
    for (u32 observer = 1; observer <= gameState.objectCount; ++observer) {
      const OBJ_DEF* from = FindLiveObject(observer);
      if (!from || from->owner >= u32(maxOwners) || from->owner == Ship(id).owner) continue;
      sums[from->owner] += quorvex_helpers::GetDetectionValue(id, observer, from->positionX, from->positionY,
                                                              Ship(id).positionX, Ship(id).positionY, 0, 0);
    }
    sums[Ship(id).owner] = fullySeen;
    EXPECT_THAT(Ship(id).visibility.unsettled, testing::ElementsAreArray(sums)) << "ship " << id;
  }
}

// Steps leave it open who sees whom until somebody asks.
TEST_F(Visibility, AGameGoesTheSameWayHoweverOftenOneAsks) {
  const auto play = [this](bool asks) {
    StartNewGalaxy({.races = 8, .seed = 12, .blackHoles = 3});
    gameState.commandPointsEnabled = false;
    for (u32 n = 0; n < 300; ++n) {
      SHIP_DESIGN design = shipDesigns[game->raceIdList[n % game->raceCount] * 16 + n % 16];
      if (n % 5 == 0) design.specials[0] = n % 2 ? Special::Stealth : Special::Cloak;
      const u32 ship = game->CreateShip(design, n * 7 % game->planetCount + 1, 0, 0, 0, 0, DesignBranch::Invasion, 0, 0,
                                        TargetKind::None, nullptr);
      Ship(ship).specialLevel[0] = 3;
    }
    if (asks) InitObjectSignals().objectArrived.Connect(this, [](u32, const SubSector&) { SettleVisibility(); });
    PlayTurns(8);
    InitObjectSignals().objectArrived.Disconnect(this);
    return StoreBodyWithoutGuids();
  };
  const std::string seldom = play(false);
  EXPECT_EQ(FindDifference(seldom, play(true)), -1);
}

TEST_F(Visibility, WhoComesNearACloakedShipOftenMissesIt) {
  const u32 lurker = MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(300, 300)),
            comer = MakeShip(computerRaces[1], ShipType::Cruiser, InEmptyCell(330, 300));
  const auto countSightings = [&] {
    int sightings = 0;
    for (int trip = 0; trip < 100; ++trip) {
      game->SetShipPosition(comer, InEmptyCell(300, 300).x + 9000, InEmptyCell(300, 300).y);
      game->SetShipPosition(comer, InEmptyCell(330, 300).x, InEmptyCell(330, 300).y);
      sightings += Seen(lurker, computerRaces[1]) > 0;
    }
    return sightings;
  };
  EXPECT_EQ(countSightings(), 100);
  Ship(lurker).specialKind[0] = Special::Cloak;
  Ship(lurker).specialLevel[0] = 3;
  const int sightings = countSightings();
  EXPECT_GT(sightings, 0);
  EXPECT_LT(sightings, 90);
}

// Hiding is a matter of chance, and a draw more or less would change the rest of the game.
TEST_F(Visibility, AShipThatIsGivenACloakHidesFromLaterStepsOnly) {
  const int own = computerRaces[0], other = computerRaces[1];
  const auto drawAfterRefit = [&](bool asks) {
    const u32 ship = MakeShip(own, ShipType::Cruiser, InEmptyCell(300, 300)),
              watcher = MakeShip(other, ShipType::Cruiser, InEmptyCell(330, 300));
    SeedDraws(3);
    tactical.selectedObject = watcher;
    game->SetShipPosition(watcher, InEmptyCell(340, 300).x, InEmptyCell(340, 300).y);
    if (asks) SettleVisibility();
    SHIP_DESIGN hidden = quorvex_helpers::GetObjectDesign(ship);
    hidden.specials[0] = Special::Stealth;
    GetObjectExtension(ship).StartRefit(hidden, 0);
    while (GetObjectExtension(ship).IsRefitPending()) GetObjectExtension(ship).ProcessRefitStep();
    SettleVisibility();
    tactical.selectedObject = 0;
    for (const u32 id : {ship, watcher}) game->DestroyShip(id, 0, true);
    return gameTwister();
  };
  EXPECT_EQ(drawAfterRefit(false), drawAfterRefit(true));
}

// Out of hyperspace a ship is overlooked until it moves, also by the quick answer.
TEST_F(Visibility, TheQuickAnswerIsTheSame) {
  const int own = computerRaces[0], other = computerRaces[1];
  const u32 watcher = MakeShip(own, ShipType::Cruiser, InEmptyCell(300, 300)),
            passer = MakeShip(other, ShipType::Cruiser, InEmptyCell(600, 300));
  const GalaxyPoint away{InEmptyCell(300, 300).x + 9000, InEmptyCell(300, 300).y};
  Ship(watcher).locked = 1;
  game->SetShipPosition(watcher, away.x, away.y);
  Ship(watcher).locked = 0;
  tactical.selectedObject = passer;
  game->SetShipPosition(passer, away.x + 30, away.y);
  const bool quick = IsSeenBy(Ship(passer), u32(own), Ship(watcher));
  EXPECT_EQ(quick, IsSeenBy(Ship(passer), u32(own)));
  tactical.selectedObject = 0;
}

TEST_F(Visibility, AnIdThatIsUsedAgainInheritsNothing) {
  const int own = computerRaces[0], other = computerRaces[1];
  const u32 watcher = MakeShip(own, ShipType::Cruiser, InEmptyCell(300, 300));
  const u32 lost = MakeShip(other, ShipType::Cruiser, InEmptyCell(330, 300));
  game->DestroyShip(lost, 0, true);
  const u32 reborn = MakeShip(other, ShipType::Cruiser, InEmptyCell(350, 300));
  ASSERT_EQ(reborn, lost);
  const i32 seen = Seen(reborn, own);
  EXPECT_GT(seen, 0);
  game->SetShipPosition(watcher, InEmptyCell(301, 300).x, InEmptyCell(301, 300).y);
  EXPECT_GT(Seen(reborn, own), 0);
  EXPECT_LT(std::abs(Seen(reborn, own) - seen), seen);
}

TEST_F(Visibility, ANewOwnerTakesSightAndCoverageWithHim) {
  const int player = int(game->playerRaceId), other = computerRaces[0];
  const u32 ship = MakeShip(player, ShipType::Scout, InEmptyCell(600, 300));
  const i64 covered = CoverageSum();
  ObjDefHandle(ship).extension->ChangeOwner(other);
  Ship(ship).owner = u32(other);
  EXPECT_EQ(Seen(ship, other), 999999);
  EXPECT_EQ(Seen(ship, player), 0);
  EXPECT_LT(CoverageSum(), covered);
  EXPECT_FALSE(ObjDefHandle(0));
  EXPECT_FALSE(ObjDefHandle(gameState.objectCount + 1));
}

TEST_F(Visibility, DamagedScannersCoverNothing) {
  const u32 ship = MakeShip(int(game->playerRaceId), ShipType::Scout, InEmptyCell(600, 300));
  const i64 covered = CoverageSum();
  Ship(ship).coreState[CoreSlot::Sensors] = ComponentState::Damaged;
  ObjDefHandle(ship).extension->UpdateScanCoverage(Ship(ship).positionX, Ship(ship).positionY, false);
  EXPECT_LT(CoverageSum(), covered);
  EXPECT_TRUE(ObjDefHandle(ship).extension->scanCells.empty());
}

}  // namespace
