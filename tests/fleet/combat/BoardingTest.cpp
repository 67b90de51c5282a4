#include "data/Technologies.h"
#include "fleet/FleetFixture.h"
#include "race/CRace.h"

namespace {

class Boarding : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    us = computerRaces[0];
    them = computerRaces[1];
    SetRelation(us, them, Relation::AtWar);
    boarder = MakeShip(us, ShipType::Cruiser, InEmptyCell(300, 300));
    target = MakeShip(them, ShipType::Cruiser, InEmptyCell(310, 300));
    OBJ_DEF& ship = Ship(boarder);
    ship.specialKind[0] = Special::AssaultShuttles;
    ship.specialStatus[0] = ComponentState::Working;
    ship.specialLevel[0] = 1;
    SetMayStillBoard(ship, true);
    ship.crew = 200;
    Ship(target).shieldFacing[2] = 0;
    Ship(target).coreState[CoreSlot::Engine] = ComponentState::Destroyed;  // it can't flee
    Ship(target).weaponDisplayValue = 0;
    tactical.selectedObject = boarder;
  }

  u32 UnitsAboard() {
    u32 units = 0;
    for (const auto& [race, group] : GetObjectExtension(target).boardingParties) {
      for (const BoardingRecord& party : group.parties) units += u32(party.amount);
    }
    return units;
  }

  int us, them;
  u32 boarder, target;
};

TEST_F(Boarding, AFifthOfTheCrewStaysAboard) {
  ASSERT_TRUE(game->BoardShip(target, boarder, true));
  EXPECT_EQ(UnitsAboard(), 160u);
  EXPECT_EQ(Ship(boarder).crew, 40u);
  EXPECT_FALSE(game->BoardShip(target, boarder, true)) << "once a round";
}

TEST_F(Boarding, WhatKeepsBoardersOut) {
  const auto refused = [&](auto change) {
    const OBJ_DEF ship = Ship(boarder), other = Ship(target);
    change(Ship(boarder), Ship(target));
    const bool result = !game->BoardShip(target, boarder, true);
    Ship(boarder) = ship;
    Ship(target) = other;
    GetObjectExtension(target).boardingParties.clear();
    return result;
  };
  EXPECT_TRUE(refused([](OBJ_DEF& ship, OBJ_DEF&) { ship.crew = 41; }));
  EXPECT_TRUE(refused([](OBJ_DEF& ship, OBJ_DEF&) { ship.specialStatus[0] = ComponentState::Damaged; }));
  EXPECT_TRUE(refused([](OBJ_DEF&, OBJ_DEF& other) { std::fill_n(other.shieldFacing, 4, 1); }));
  EXPECT_TRUE(refused([](OBJ_DEF&, OBJ_DEF& other) { other.coreState[CoreSlot::Engine] = ComponentState::Working; }));
  EXPECT_TRUE(refused([](OBJ_DEF&, OBJ_DEF& other) { other.positionX += 5000; }));
  EXPECT_TRUE(refused([](OBJ_DEF&, OBJ_DEF& other) { other.weaponDisplayValue = 1; }));
  EXPECT_FALSE(refused([](OBJ_DEF&, OBJ_DEF&) {}));
}

TEST_F(Boarding, EveryFightAboardEnds) {
  const std::pair<int, u32> sides[] = {{150, 100}, {8, 10}, {4, 3}, {2, 2}, {1, 2}, {1, 1}};
  for (u32 seed = 1; seed <= 30; ++seed) {
    const auto& [attackers, crew] = sides[seed % std::size(sides)];
    SeedDraws(seed);
    const u32 ship = MakeShip(them, ShipType::Cruiser, InEmptyCell(600, 400));
    auto& group = GetObjectExtension(ship).boardingParties[us];
    group.total = 1;
    group.parties = {{boarder, attackers, u32(attackers), Ship(boarder).guid}};
    Ship(ship).crew = crew;
    const GUID guid = Ship(ship).guid;
    int rounds = 0;
    const auto isFought = [&] {
      return FindLiveObject(ship) && IsEqualGuid(Ship(ship).guid, guid) && Ship(ship).owner == u32(them) &&
             !GetObjectExtension(ship).boardingParties[us].parties.empty();
    };
    while (isFought() && ++rounds < 50) game->ResolveBoardingFight(ship);
    EXPECT_LT(rounds, 50) << attackers << " against " << crew;
    if (FindLiveObject(ship)) game->DestroyShip(ship, 0, true);
  }
}

TEST_F(Boarding, CaptorsManTheirPrizeAndTheOthersGoBack) {
  Ship(boarder).crew = 40;
  const int theirFriend = computerRaces[2];
  SetRelation(us, theirFriend, Relation::Friendly);
  SetRelation(them, theirFriend, Relation::AtWar);
  const u32 helper = MakeShip(theirFriend, ShipType::Cruiser, InEmptyCell(610, 400));
  bool captured = false;
  for (u32 seed = 1; seed <= 40 && !captured; ++seed) {  // most destroy themselves
    SeedDraws(seed);
    target = MakeShip(them, ShipType::Cruiser, InEmptyCell(600, 400));
    Ship(target).crew = 1;
    Ship(target).soldiers = 5000;
    GetObjectExtension(target).SetReady();
    ASSERT_EQ(game->EngageTarget(helper, target), EngageResult::EngagedNow);
    auto& group = GetObjectExtension(target).boardingParties[us];
    group.total = 1;
    group.parties = {{boarder, 160, 160, Ship(boarder).guid}};
    for (int round = 0; round < 10 && FindLiveObject(target) && !captured; ++round) {
      game->ResolveBoardingFight(target);
      captured = FindLiveObject(target) && Ship(target).owner == u32(us);
    }
    if (!captured && FindLiveObject(target)) game->DestroyShip(target, 0, true);
  }
  ASSERT_TRUE(captured);
  EXPECT_EQ(Ship(target).crew, 40u);
  EXPECT_EQ(Ship(target).soldiers, 0u);
  EXPECT_FALSE(GetObjectExtension(target).GetPendingAction()) << "it no longer flees from them";
  EXPECT_FALSE(FindTaskForce(Ship(helper).taskForceId)->engaged) << "he would fire at his friends";
  EXPECT_EQ(Ship(helper).actionTarget, 0u);
  EXPECT_GT(Ship(boarder).crew, 40u);
  EXPECT_TRUE(GetObjectExtension(target).boardingParties.empty());
}

TEST_F(Boarding, WhoFindsNobodyAboardGoesBack) {
  Ship(target).crew = 0;
  ASSERT_TRUE(game->BoardShip(target, boarder, true));
  game->ResolveBoardingFight(target);
  EXPECT_EQ(Ship(boarder).crew, 200u);
  EXPECT_EQ(UnitsAboard(), 0u);
  EXPECT_EQ(Ship(target).owner, u32(them));
}

TEST_F(Boarding, SoldiersCountTheWeaponsThatWorkAgainstTheOtherSide) {
  StartNewGalaxy({.races = 11, .seed = 7});
  boarder = MakeShip(us, ShipType::Cruiser, InEmptyCell(300, 300));
  // Of 1200 opponents, who always outnumber our 1000.
  const auto countKilled = [&](Technology weapon, int opponent, bool defends) {
    for (TECHFIELD& record : technologyTables[ResearchField::Weapons]) {
      if (record.componentKind == ComponentKind::HandWeapon) record.level[us] = 0;
    }
    technologyTables[ResearchField::Weapons][weapon.tech].level[us] = 1;
    const u32 ship = MakeShip(defends ? us : opponent, ShipType::Cruiser, InEmptyCell(600, 400));
    const u32 other = MakeShip(opponent, ShipType::Cruiser, InEmptyCell(700, 400));
    Ship(ship).crew = defends ? 1 : 1200;
    auto& groups = GetObjectExtension(ship).boardingParties;
    groups[us] = {.total = !defends, .parties = {{boarder, 1000, 1000, Ship(boarder).guid}}};
    if (defends) groups[opponent] = {.total = 1, .parties = {{other, 1200, 1200, Ship(other).guid}}};
    SeedDraws(3);
    game->ResolveBoardingFight(ship);
    return 1200 - int(defends ? groups[opponent].parties[0].amount : i32(Ship(ship).crew));
  };
  for (const bool defends : {false, true}) {
    EXPECT_GT(countKilled(Tech::CoilRifle, them, defends), countKilled(Tech::SonicProjector, them, defends));
    EXPECT_LT(countKilled(Tech::CoilRifle, harkanRace, defends),
              countKilled(Tech::SonicProjector, harkanRace, defends));
  }
}

}  // namespace
