#include <gmock/gmock.h>

#include <sstream>

#include "fleet/BattleFixture.h"
#include "fleet/selection/RecordFilters.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GalaxyGrid.h"

namespace {

class TaskForces : public BattleFixture {};

TEST_F(TaskForces, WhatTheyRememberComesBackFromASave) {
  const u32 id = Ship(Create(MakeDesign(red, ShipType::Scout))).taskForceId;
  GetTaskForceExtension(id).displayName = "Lost Patrol";
  GetTaskForceExtension(id).troopTransferTurn = 2200;
  GetTaskForceExtension(id).fighterSupplyPlanet = 3;
  GetTaskForceExtension(maxTaskForces + 5).displayName = "remains";
  std::stringstream save;
  const u32 count = CountTaskForceExtensions();
  save.write(reinterpret_cast<const char*>(&count), sizeof count);
  SaveTaskForceExtensions(save);
  const std::string bytes = save.str();

  std::istringstream in(bytes);
  EXPECT_TRUE(LoadTaskForceExtensions(in, programVersion));
  EXPECT_EQ(GetTaskForceExtension(id).displayName, "Lost Patrol");
  EXPECT_EQ(GetTaskForceExtension(id).troopTransferTurn, 2200u);
  EXPECT_EQ(GetTaskForceExtension(id).fighterSupplyPlanet, 3u);
  EXPECT_EQ(GetTaskForceExtension(maxTaskForces + 5).displayName, "");

  for (std::size_t length = 0; length < bytes.size(); length += 7) {
    std::istringstream cut(bytes.substr(0, length));
    EXPECT_FALSE(LoadTaskForceExtensions(cut, programVersion)) << length;
  }
  std::istringstream old;
  EXPECT_TRUE(LoadTaskForceExtensions(old, {0, 0, 4, 42}));
}

TEST_F(TaskForces, SuppliesReachAsFarAsTheirRangeAroundOwnPlanets) {
  const u32 capital = game->races[red]->GetCapitalPlanet();
  const u32 id = Ship(game->CreateShip(MakeDesign(red, ShipType::Scout), capital, 0, 0, 0, 1, DesignBranch::Invasion, 0,
                                       0, TargetKind::None, nullptr))
                     .taskForceId;
  const GalaxyCell home = CellOfStar(FindPlanet(capital)->starId);
  TaskForceHandle taskForce(id);
  taskForce.RebuildSupplyRangeMap();
  const double range = quorvex_helpers::GetSupplyRange(id, false);
  for (u32 sector = 1; sector <= 6; ++sector) {
    for (u32 subSector = 1; subSector <= 100; ++subSector) {
      const GalaxyPoint a = CellCentre(home), b = CellCentre({sector, subSector});
      EXPECT_EQ(taskForce.extension->IsInSupplyRange(int(sector), int(subSector)), MapDistance(a, b) <= range + 1);
    }
  }
}

TEST_F(TaskForces, ThirdRacesJoinWhomTheyAreFriendsWith) {
  constexpr int green = 2;
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser)),
            c = Create(MakeDesign(green, ShipType::Cruiser));
  struct {
    Relation towardRed, towardBlue;
    std::vector<u32> attackers, defenders;
  } cases[] = {{Relation::Alliance, Relation::AtWar, {a, c}, {b}},
               {Relation::AtWar, Relation::Friendly, {a}, {b, c}},
               {Relation::Neutral, Relation::Neutral, {a}, {b}}};
  const auto find = [](const std::vector<u32>& ships, int race, bool notEngaged) {
    const auto found = quorvex_helpers::FindEngagements(ships, race, notEngaged);
    return std::map<int, Engagement>(found.begin(), found.end());
  };
  for (const auto& c3 : cases) {
    SetRelation(red, green, c3.towardRed);
    SetRelation(blue, green, c3.towardBlue);
    const auto engagements = find({a, b, c}, red, true);
    ASSERT_TRUE(engagements.contains(blue));
    EXPECT_THAT(engagements.at(blue).attackingShips, testing::ElementsAreArray(c3.attackers));
    EXPECT_THAT(engagements.at(blue).defendingShips, testing::ElementsAreArray(c3.defenders));
  }
  SetRelation(red, blue, Relation::Neutral);
  EXPECT_FALSE(find({a, b}, red, true).contains(blue));
  EXPECT_TRUE(find({a, b}, red, false).contains(blue)) << "ordered to engage";
}

TEST_F(TaskForces, AnArmisticeKeepsEnemiesApart) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  EXPECT_TRUE(ship_filters::IsHostileTo(a)(b));
  game->races[blue]->agreements[red].value[Agreement::Armistice] = 1;
  game->races[red]->agreements[blue].value[Agreement::Armistice] = 1;
  EXPECT_FALSE(ship_filters::IsHostileTo(a)(b));
  EXPECT_FALSE(ship_filters::IsHostileToRace(red)(b));
  EXPECT_TRUE(ship_filters::IsHostileToAll({})(b));
  EXPECT_FALSE(ship_filters::IsFriendlyToAny({})(b));
}

TEST_F(TaskForces, APlanetIsHeldWhileItsShipsMatchTheThreat) {
  const u32 planet = game->races[blue]->GetCapitalPlanet();
  EXPECT_TRUE(planet_filters::IsDefendedAtRatio(5)(planet));
  for (int i = 0; i < 3; ++i)
    game->CreateShip(MakeDesign(red, ShipType::Cruiser), planet, 0, 0, 0, 1, DesignBranch::Invasion, 0, 0,
                     TargetKind::None, nullptr);
  EXPECT_FALSE(planet_filters::IsDefendedAtRatio(0.9f)(planet));
  for (int i = 0; i < 3; ++i)
    game->CreateShip(MakeDesign(blue, ShipType::Cruiser), planet, 0, 0, 0, 1, DesignBranch::Invasion, 0, 0,
                     TargetKind::None, nullptr);
  EXPECT_TRUE(planet_filters::IsDefendedAtRatio(0.9f)(planet));
  EXPECT_FALSE(planet_filters::IsDefendedAtRatio(0)(0));
}

}  // namespace
