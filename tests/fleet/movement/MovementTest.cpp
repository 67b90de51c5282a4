#include "fleet/FleetFixture.h"

#include "fleet/combat/CombatAction.h"
#include "fleet/movement/ShipMovement.h"

namespace {

class Movement : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    ship = MakeShip(int(game->playerRaceId), ShipType::Cruiser, InEmptyCell(300, 300));
    tactical.selectedObject = ship;
    Ship(ship).facing = 8;
    SetJumpsNext(Ship(ship), false);
  }

  bool Step(i32 dx, i32 dy, u32 points) {
    Ship(ship).movementPoints = points;
    Ship(ship).moveTargetX = Ship(ship).positionX + dx;
    Ship(ship).moveTargetY = Ship(ship).positionY + dy;
    start = PositionOf(Ship(ship));
    return game->StepShipMove(ship, false);
  }

  GalaxyPoint Moved() { return {Ship(ship).positionX - start.x, Ship(ship).positionY - start.y}; }

  u32 ship = 0;
  GalaxyPoint start;
};

TEST_F(Movement, AWholeStepCostsItsLengthOnTheMap) {
  EXPECT_TRUE(Step(10, 0, 100));
  EXPECT_EQ(Moved(), (GalaxyPoint{10, 0}));
  EXPECT_EQ(Ship(ship).movementPoints, 90u);

  Ship(ship).facing = 12;
  EXPECT_TRUE(Step(0, 10, 100));  // 18.82 long
  EXPECT_EQ(Moved(), (GalaxyPoint{0, 10}));
  EXPECT_EQ(Ship(ship).movementPoints, 82u);
}

TEST_F(Movement, WhoCannotPayTheWayGoesAsFarAsItCan) {
  EXPECT_FALSE(Step(20, 0, 8));
  EXPECT_EQ(Moved(), (GalaxyPoint{8, 0}));
  EXPECT_EQ(Ship(ship).movementPoints, 0u);
}

TEST_F(Movement, TurningCostsPointsToo) {
  const u32 perStep = game->GetTurnStepsCost(ship, 1);
  ASSERT_GT(perStep, 0u);
  EXPECT_EQ(game->GetTurnCostToward(ship, Ship(ship).positionX - 50, Ship(ship).positionY), 8 * perStep);
  EXPECT_TRUE(Step(-10, 0, 100));
  EXPECT_EQ(Ship(ship).movementPoints, 100 - 10 - 8 * perStep);
  EXPECT_EQ(Ship(ship).facing, 0u);

  EXPECT_FALSE(Step(50, 0, 3 * perStep));  // only turns, and is done for this round
  EXPECT_EQ(Moved(), (GalaxyPoint{0, 0}));
  EXPECT_EQ(Ship(ship).movementPoints, 0u);
  EXPECT_NE(Ship(ship).facing, 0u);
}

TEST_F(Movement, ATransientShipJumpsOncePerRoundForNothing) {
  SetJumpsNext(Ship(ship), true);
  EXPECT_FALSE(Step(200, 0, 50));
  EXPECT_EQ(Moved(), (GalaxyPoint{50, 0}));
  EXPECT_EQ(Ship(ship).movementPoints, 50u);
  EXPECT_FALSE(JumpsNext(Ship(ship)));
}

TEST_F(Movement, ABlockedPlaceIsNotEntered) {
  const u32 other =
      MakeShip(int(game->playerRaceId), ShipType::Cruiser, {Ship(ship).positionX + 30, Ship(ship).positionY});
  tactical.selectedObject = ship;
  Step(30, 0, 200);
  const i32 size = i32(Ship(ship).width) / 16;
  const bool apart = std::abs(Ship(ship).positionX - Ship(other).positionX) >= size ||
                     std::abs(Ship(ship).positionY - Ship(other).positionY) >= size;
  EXPECT_TRUE(apart);
  EXPECT_NE(Moved(), (GalaxyPoint{0, 0}));
}

// Only a faster ship could reach over them.
TEST_F(Movement, WhoIsBlockedNearItsTargetHasArrived) {
  const i32 size = i32(Ship(ship).width) / 16, apart = 2 * size - 1;  // there is no room between them
  for (i32 column = 0; column < 3; ++column)
    for (i32 row = -3; row <= 3; ++row)
      MakeShip(computerRaces[0], ShipType::Cruiser,
               {Ship(ship).positionX + size + column * apart, Ship(ship).positionY + row * apart});
  tactical.selectedObject = ship;
  const struct {
    i32 way;
    u32 points;
    bool arrives;
  } steps[] = {{40, 28, true}, {60, 28, false}, {40, 5, false}};
  for (const auto& [way, points, arrives] : steps) {
    EXPECT_EQ(Step(way, 0, points), arrives) << way << " with " << points;
    EXPECT_EQ(Moved(), (GalaxyPoint{0, 0}));
  }
  Ship(ship).coreComponent[CoreSlot::Engine] = u32(Tech::GravitonEngines.tech);
  Ship(ship).coreLevel[CoreSlot::Engine] = 1;
  const u32 round = MovementPointsPerRound(ship);
  EXPECT_LE(round, 20u);
  EXPECT_TRUE(Step(45, 0, round)) << "the slowest ships never get nearer to a crowded planet";
}

TEST_F(Movement, NothingLeavesTheGalaxy) {
  game->SetShipPosition(ship, galaxyWidth - 3, -50);
  EXPECT_EQ(Ship(ship).positionX, galaxyWidth - i32(Ship(ship).width) / 16);
  EXPECT_EQ(Ship(ship).positionY, 0);
}

TEST_F(Movement, AMoveThatNobodyCanShowIsOverAtOnce) {
  Ship(ship).movementPoints = 100;
  Ship(ship).power = Ship(ship).powerCapacity = 100000;
  Ship(ship).moveTargetX = Ship(ship).positionX + 40;
  Ship(ship).moveTargetY = Ship(ship).positionY;
  start = PositionOf(Ship(ship));
  EXPECT_TRUE(game->ExecuteMoveOrder(ship));
  EXPECT_EQ(combatAction.shipMoveActive, 0u);
  EXPECT_EQ(Moved(), (GalaxyPoint{40, 0}));
  EXPECT_LT(Ship(ship).power, 100000u);
  Ship(ship).power = 0;
  Ship(ship).moveTargetX += 10;
  EXPECT_FALSE(game->ExecuteMoveOrder(ship));
}

TEST_F(Movement, ArrivalsKeepTheCountOfEachSubSector) {
  const auto count = [&](GalaxyCell cell) {
    return gameState.RaceLocationCount[GetCellIndex(cell.sector, cell.subSector)][game->playerRaceId].objects;
  };
  const GalaxyCell next = CellOfPoint(Ship(ship).positionX + subSectorWidth, Ship(ship).positionY);
  const u32 here = count(empty), there = count(next);
  game->SetShipPosition(ship, Ship(ship).positionX + subSectorWidth, Ship(ship).positionY);
  game->FireArriveAtSector(ship);
  game->FireArriveAtSector(ship);
  EXPECT_EQ(count(empty), here - 1);
  EXPECT_EQ(count(next), there + 1);
  EXPECT_EQ((GalaxyCell{Ship(ship).sector, Ship(ship).subSector}), next);
}

}  // namespace
