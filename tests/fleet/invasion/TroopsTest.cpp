#include "fleet/invasion/Troops.h"

#include "fleet/FleetFixture.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"

namespace {

using quorvex_helpers::DescribeTaskForce;

class Troops : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    us = computerRaces[0];
    ally = computerRaces[1];
    enemy = computerRaces[2];
    SetRelation(us, ally, Relation::Alliance);
    for (const int race : {us, ally}) SetRelation(race, enemy, Relation::AtWar);
    planet = game->races[enemy]->capitalPlanet;
    for (u8& level : FindPlanet(planet)->defenceLevel) level = 0;
    FindPlanet(planet)->orbitalLevel[Orbital::Starbase] = 0;
    DestroyShips(enemy);
  }

  u32 MakeTransport(int race, GalaxyPoint at, u32 soldiers) {
    const u32 ship = MakeShip(race, ShipType::Transport, at);
    Ship(ship).soldiers = soldiers;
    return ship;
  }

  int us, ally, enemy;
  u32 planet;
};

TEST_F(Troops, AlliesLandTogetherWhereTheyAre) {
  const GalaxyPoint there = PlanetCentre(planet);
  MakeTransport(us, there, 5000);
  MakeTransport(ally, {there.x + 10, there.y}, 3000);
  MakeTransport(us, InEmptyCell(300, 300), 700);
  const int player = int(game->playerRaceId);
  SetRelation(us, player, Relation::Alliance);
  MakeTransport(player, there, 900);

  FindPlanet(planet)->defenceLevel[Defence::Beams] = 1;
  EXPECT_FALSE(quorvex_helpers::LandTroopsAtPlanet(us, planet));
  EXPECT_EQ(FindPlanet(planet)->troops[us], 0u);

  FindPlanet(planet)->defenceLevel[Defence::Beams] = 0;
  EXPECT_TRUE(quorvex_helpers::LandTroopsAtPlanet(us, planet));
  EXPECT_EQ(FindPlanet(planet)->troops[us], 5000u);
  EXPECT_EQ(FindPlanet(planet)->troops[ally], 3000u);
  EXPECT_EQ(FindPlanet(planet)->troops[player], 0u) << "he hasn't ordered it";
  EXPECT_EQ(quorvex_helpers::SumAlliedTroops(planet, us), 8000u);
}

TEST_F(Troops, LandBesideAlliesOnlyToFightTheirOwnEnemy) {
  const u32 ship = MakeTransport(ally, PlanetCentre(planet), 3000);
  for (const Relation relation : {Relation::Alliance, Relation::Neutral, Relation::AtWar}) {
    SetRelation(ally, enemy, relation);
    EXPECT_TRUE(quorvex_helpers::LandTroopsAtPlanet(us, planet));
    EXPECT_EQ(Ship(ship).soldiers, relation == Relation::AtWar ? 0u : 3000u) << int(relation);
  }
}

TEST_F(Troops, LandThoughACombatHasMovedTheirShipsSinceTheyArrived) {
  const GalaxyPoint there = PlanetCentre(planet);
  const u32 ship = MakeTransport(us, there, 5000), sentAgain = MakeTransport(us, there, 700);
  const u32 stopped = MakeTransport(us, InEmptyCell(300, 300), 3000);
  const u32 elsewhere = MakeTransport(us, InEmptyCell(600, 300), 2000);
  const u32 leaderless = MakeTransport(us, InEmptyCell(900, 300), 1000);
  const auto sendTo = [&](u32 id, u32 target) {
    SetTaskForceOrder(Ship(id).taskForceId, target, game->races[us], Order::InvadePlanet, TargetKind::Planet);
  };
  for (const u32 id : {ship, sentAgain, stopped, leaderless}) sendTo(id, planet);
  sendTo(elsewhere, game->races[ally]->capitalPlanet);
  SetTaskForceOrder(Ship(stopped).taskForceId, 0, game->races[us], Order::Stop, 0);
  for (const u32 id : {ship, sentAgain, elsewhere, leaderless}) AwaitLanding(Ship(id).taskForceId);
  for (const u32 id : {ship, sentAgain}) {
    game->SetShipPosition(id, there.x + 200, there.y);
    ASSERT_FALSE(game->IsShipInOrbit(planet, id, true));
  }
  for (const u32 id : {sentAgain, elsewhere}) sendTo(id, planet);  // as computer races do at the end of the year
  LandWaitingTroops(us, planet);
  EXPECT_EQ(FindPlanet(planet)->troops[us], 5700u);
  EXPECT_EQ(Ship(ship).soldiers + Ship(sentAgain).soldiers, 0u);
  EXPECT_EQ(Ship(stopped).soldiers, 3000u) << "it was stopped on the way";
  EXPECT_EQ(Ship(elsewhere).soldiers, 2000u) << "it has yet to come";
  EXPECT_EQ(Ship(leaderless).soldiers, 1000u) << "its order has ended on the way";
  quorvex_helpers::WithdrawTroops(us, planet);
  EXPECT_EQ(Ship(ship).soldiers + Ship(sentAgain).soldiers, 5700u) << "they go back where they came from";
}

TEST_F(Troops, LandWhereTheyHaveArrivedThoughTheyHaveTheirNextOrder) {
  const u32 ship = MakeTransport(us, PlanetCentre(planet), 5000), force = Ship(ship).taskForceId;
  const auto sendTo = [&](u32 target) {
    SetTaskForceOrder(force, target, game->races[us], Order::InvadePlanet, TargetKind::Planet);
  };
  sendTo(planet);
  AwaitLanding(force);
  sendTo(planet == 1 ? 2 : 1);
  LandWaitingTroops(us, planet);
  EXPECT_EQ(FindPlanet(planet)->troops[us], 5000u);
}

TEST_F(Troops, StayAboardWhenNobodyIsLeftToFight) {
  const int player = int(game->playerRaceId);
  u32 empty = 1;
  while (FindPlanet(empty)->owner != -1) ++empty;
  const u32 ship = MakeTransport(player, PlanetCentre(empty), 5000);
  FindPlanet(empty)->pendingTroops[player] = 1;
  game->EndTurn();
  EXPECT_EQ(Ship(ship).soldiers, 5000u);
  EXPECT_EQ(FindPlanet(empty)->troops[player], 0u);
}

TEST_F(Troops, StayAboardDuringAnArmistice) {
  const GalaxyPoint there = PlanetCentre(planet);
  const u32 ship = MakeTransport(us, there, 5000), allies = MakeTransport(ally, {there.x + 10, there.y}, 3000);
  game->races[enemy]->agreements[ally].value[Agreement::Armistice] = 1;
  for (const bool armistice : {true, false}) {
    game->races[enemy]->agreements[us].value[Agreement::Armistice] = armistice;
    FindPlanet(planet)->pendingTroops[us] = 5000;
    LandWaitingTroops(us, planet);
    EXPECT_EQ(Ship(ship).soldiers, armistice ? 5000u : 0u);
    EXPECT_EQ(Ship(allies).soldiers, 3000u) << "their own armistice lasts";
  }
}

TEST_F(Troops, WhereATaskForceIsGoing) {
  const u32 ship = MakeShip(us, ShipType::Scout, InEmptyCell(300, 300));
  TASKFORCE_DEF& force = ForceOf(ship);
  EXPECT_EQ(DescribeTaskForce(force), "");
  const std::string here = "Sector 1, " + std::to_string(empty.subSector);
  force.order = Order::MoveToSector;
  force.targetKind = TargetKind::Place;
  force.targetSector = 1;
  force.targetSubSector = empty.subSector;
  EXPECT_EQ(DescribeTaskForce(force), " [" + here + "]");
  force.targetSector = 5;
  EXPECT_THAT(DescribeTaskForce(force), testing::StartsWith(" [" + here + "->"));
  force.speed = 0;
  EXPECT_THAT(quorvex_helpers::GetTaskForceTargetText(force, Ship(ship).taskForceId),
              testing::EndsWith(" [Not Available]"));
  SetTaskForcePlanetOrder(Ship(ship).taskForceId, planet, Order::LoadTroops);
  EXPECT_EQ(DescribeTaskForce(force), " [" + quorvex_helpers::GetPlanetName(planet) + "]");
  force.order = Order::DestroyColony;
  force.targetId = FindPlanet(planet)->planetObjectId;
  force.targetKind = TargetKind::Object;
  EXPECT_EQ(DescribeTaskForce(force), " [" + quorvex_helpers::GetPlanetName(planet) + "]");
}

TEST_F(Troops, SupplyRangeGrowsWithSpeed) {
  const u32 ship = MakeShip(us, ShipType::Cruiser, InEmptyCell(300, 300));
  const u32 force = Ship(ship).taskForceId;
  ForceOf(ship).speed = 10;
  const u32 turns = quorvex_helpers::GetSupplyRange(force, true);
  EXPECT_GT(turns, 0u);
  EXPECT_EQ(quorvex_helpers::GetSupplyRange(force, false) % (200 * turns), 0u);
  ForceOf(ship).speed = 4000000000u;
  EXPECT_EQ(quorvex_helpers::GetSupplyRange(force, false), 0xffffffffu);
}

}  // namespace
