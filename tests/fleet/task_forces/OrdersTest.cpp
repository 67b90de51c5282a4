#include "fleet/FleetFixture.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/PlayerOrders.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"

namespace {

using Orders = FleetFixture;

void PlayTurn(CAsh& game) {
  game.StartTurn();
  PlayTacticalRounds();
}

TEST_F(Orders, AShipGoesWhereItIsSentAndAwaitsNewOrders) {
  const u32 ship = MakeShip(int(game->playerRaceId), ShipType::Cruiser, InEmptyCell(600, 300));
  const GalaxyCell target{empty.sector, empty.subSector % 10 == 0 ? empty.subSector - 1 : empty.subSector + 1};
  SetTaskForceMoveOrder(Ship(ship).taskForceId, target.sector, target.subSector);
  const GUID guid = Ship(ship).guid;
  for (int turn = 0; turn < 30 && ForceOf(ship).order != Order::None; ++turn) {
    PlayTurn(*game);
    ASSERT_TRUE(FindLiveObject(ship) && IsEqualGuid(Ship(ship).guid, guid));
  }
  EXPECT_EQ((GalaxyCell{Ship(ship).sector, Ship(ship).subSector}), target);
  EXPECT_EQ(ForceOf(ship).order, Order::None);
}

TEST_F(Orders, ATurnEndsByItselfWithoutAWindow) {
  const u32 year = gameState.turn;
  for (int turn = 1; turn <= 5; ++turn) {
    PlayTurn(*game);
    EXPECT_EQ(gameState.turn, year + u32(turn));
    EXPECT_GT(tactical.tacticalRound, roundsPerTurn);
  }
}

TEST_F(Orders, SplittingGivesEachShipATaskForceOfItsOwn) {
  const int race = computerRaces[0];
  const u32 a = MakeShip(race, ShipType::Scout, InEmptyCell(100, 100)),
            b = MakeShip(race, ShipType::Scout, InEmptyCell(200, 100)),
            c = MakeShip(race, ShipType::Scout, InEmptyCell(300, 100));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(b, Ship(a).taskForceId));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(c, Ship(a).taskForceId));
  ASSERT_EQ(ForceOf(a).shipCount, 3u);
  const std::vector<u32> forces = SplitTaskforce(Ship(a).taskForceId);
  EXPECT_THAT(forces, testing::ElementsAre(Ship(a).taskForceId, Ship(c).taskForceId, Ship(b).taskForceId));
  for (const u32 ship : {a, b, c}) {
    EXPECT_EQ(ForceOf(ship).shipCount, 1u);
    EXPECT_EQ(ForceOf(ship).ships[0], ship);
  }
}

TEST_F(Orders, AShipThatIsSplitOffHasNoNewSupplies) {
  const u32 a = MakeShip(int(game->playerRaceId), ShipType::Transport, InEmptyCell(100, 100)),
            b = MakeShip(int(game->playerRaceId), ShipType::Transport, InEmptyCell(200, 100));
  ASSERT_TRUE(JoinTaskForce(b, Ship(a).taskForceId));
  ForceOf(a).turnsOutOfSupply = 3;
  GetTaskForceExtension(Ship(a).taskForceId).troopTransferTurn = gameState.turn + 5;  // soldiers have gone ashore
  ASSERT_TRUE(SplitShip(b));
  EXPECT_EQ(ForceOf(b).turnsOutOfSupply, 3u);
  EXPECT_EQ(GetTaskForceExtension(Ship(b).taskForceId).troopTransferTurn, gameState.turn + 5);
}

TEST_F(Orders, ThePlayersFleetStaysTogetherWhenItComesHome) {
  for (const int race : {int(game->playerRaceId), computerRaces[0]}) {
    const u32 a = MakeShip(race, ShipType::Scout, InEmptyCell(100, 100)),
              b = MakeShip(race, ShipType::Scout, InEmptyCell(200, 100));
    ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(b, Ship(a).taskForceId));
    ForceOf(a).order = Order::ReturnHome;
    ForceOf(a).orderStep = 1;  // the way
    UpdateTaskforceAction(a);
    EXPECT_EQ(ForceOf(a).order, Order::None);
    EXPECT_EQ(ForceOf(a).shipCount, race == int(game->playerRaceId) ? 2u : 1u);
  }
}

TEST_F(Orders, WithoutItsSlowestShipATaskForceIsFasterAndReachesFartherAtOnce) {
  const u32 fast = MakeShip(computerRaces[0], ShipType::Scout, InEmptyCell(100, 100)),
            slow = MakeShip(computerRaces[0], ShipType::Scout, InEmptyCell(200, 100));
  const u32 taskForce = Ship(fast).taskForceId, speed = Ship(fast).movementPointsMax;
  Ship(slow).movementPointsMax = speed / 4;
  const auto countCells = [&] {
    std::size_t cells = 0;
    for (const auto& sector : GetTaskForceExtension(taskForce).supplyRange) cells += sector.count();
    return cells;
  };
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(slow, taskForce));
  ASSERT_EQ(ForceOf(fast).speed, speed / 4);
  const std::size_t before = countCells();
  RemoveShipFromTaskForce(slow);
  EXPECT_EQ(ForceOf(fast).speed, speed);
  EXPECT_GT(countCells(), before);
}

TEST_F(Orders, AStarbaseWithColonyPodsIsRefittedWhereItStands) {
  const u32 home = Player().GetCapitalPlanet(), starbase = FindPlanet(home)->stationObjectId;
  SHIP_DESIGN target = quorvex_helpers::GetObjectDesign(starbase);
  target.specials[0] = Special::ColonyPods;
  for (const Special added : {Special::Shields, Special::SurveyInstruments}) {
    target.specials[1] = added;
    GetObjectExtension(starbase).StartRefit(target, starbase);
    for (int turn = 0; turn < 10 && GetObjectExtension(starbase).IsRefitPending(); ++turn) PlayTurn(*game);
    EXPECT_FALSE(GetObjectExtension(starbase).IsRefitPending());
    EXPECT_EQ(Ship(starbase).specialKind[1], added);
  }
}

TEST_F(Orders, APatrolAtHomeGetsWhatOthersDockFor) {
  const u32 home = Player().GetCapitalPlanet();
  FindPlanet(home)->defenceLevel[Defence::Barracks] = 1;
  const u32 ship = MakeShip(Player().raceId, ShipType::Cruiser, PlanetCentre(home));
  Ship(ship).specialKind[0] = Special::FighterBays;
  Ship(ship).specialKind[1] = Special::TroopPods;
  Ship(ship).specialStatus[0] = Ship(ship).specialStatus[1] = ComponentState::Working;
  Ship(ship).fighters = Ship(ship).soldiers = Ship(ship).coreLevel[CoreSlot::Armor] = 0;
  SetTaskForcePatrolOrder(Ship(ship).taskForceId, Ship(ship).sector, Ship(ship).subSector);
  for (int turn = 0; turn < 2; ++turn) PlayTurn(*game);
  EXPECT_EQ(quorvex_helpers::CheckIfShipNeedsFighters(ship), 0);
  EXPECT_GT(Ship(ship).soldiers, 0u);
  EXPECT_GT(Ship(ship).coreLevel[CoreSlot::Armor], 0u);
  EXPECT_EQ(ForceOf(ship).order, Order::Patrol);
}

TEST_F(Orders, NobodyServesAPatrolInABattle) {
  const GalaxyPoint home = PlanetCentre(Player().GetCapitalPlanet());
  const u32 ship = MakeShip(Player().raceId, ShipType::Cruiser, home),
            enemy = MakeShip(computerRaces[0], ShipType::Scout, home);
  SetTaskForcePatrolOrder(Ship(ship).taskForceId, Ship(ship).sector, Ship(ship).subSector);
  Ship(ship).coreLevel[CoreSlot::Armor] = Ship(ship).scanRange = 0;  // it sees nobody to fight
  InitViewSignals().startCombat.Emit({ship}, {enemy}, SubSector(Ship(ship).sector, Ship(ship).subSector), ship, enemy);
  ForceOf(ship).orderStep = 2;
  UpdateTaskforceAction(ship);
  EXPECT_EQ(ForceOf(ship).orderStep, 0u) << "the patrol hasn't begun anew";
  EXPECT_EQ(Ship(ship).coreLevel[CoreSlot::Armor], 0u);
}

TEST_F(Orders, AnUnknownOrderOrRoleHarmsNobody) {
  const u32 ship = MakeShip(computerRaces[0], ShipType::Scout, InEmptyCell(100, 100));
  ForceOf(ship).order = Order(4000000000u);
  ForceOf(ship).orderStep = 77;
  Ship(ship).role = ShipRole::Probe;
  UpdateTaskforceAction(ship);
  EXPECT_EQ(Ship(ship).order, ShipAction::Idle);
  Ship(ship).taskForceId = 0;
  EXPECT_EQ(UpdateTaskforceAction(ship), -1);
  EXPECT_FALSE(game->ExecuteShipTurn(ship, false));
}

TEST_F(Orders, FollowersTrailTheirLeadAndItWaitsForThem) {
  const int race = computerRaces[0];
  const u32 lead = MakeShip(race, ShipType::Scout, InEmptyCell(600, 300)),
            other = MakeShip(race, ShipType::Scout, InEmptyCell(590, 300));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(other, Ship(lead).taskForceId));
  for (const u32 ship : {lead, other}) Ship(ship).movementPoints = Ship(ship).movementPointsMax;
  Ship(lead).order = ShipAction::Move;
  Ship(lead).moveTargetX = 4321;
  EXPECT_EQ(game->SetMoveDestination(other, 1, TargetKind::Star), MoveResult::FollowsShip);
  EXPECT_EQ(Ship(other).moveTargetX, 4321);
  game->SetShipPosition(other, Ship(lead).positionX - 10 * i32(Ship(lead).movementPointsMax) - 100, 300);
  EXPECT_EQ(game->SetMoveDestination(lead, 1, TargetKind::Star), MoveResult::StaysPut);
}

TEST_F(Orders, AShipThatFallsBehindArrivesWhereTheOthersDo) {
  const GalaxyCell target{2, empty.subSector};
  const int player = int(game->playerRaceId);
  for (const bool joins : {false, true}) {
    // The lead goes just over the border, the other one would stop before it.
    const u32 lead = MakeShip(player, ShipType::Scout, InEmptyCell(20, 300)),
              other = MakeShip(player, ShipType::Scout, InEmptyCell(-100, 300));
    ASSERT_TRUE(joins || quorvex_helpers::MoveShipToTaskForce(other, Ship(lead).taskForceId));
    SetTaskForceOrder(Ship(lead).taskForceId, target.sector, &Player(), Order::MoveToSector, target.subSector);
    PlayTurn(*game);
    ASSERT_EQ(ForceOf(lead).order, Order::MoveToSector) << "still on the way";
    if (joins) {
      ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(other, Ship(lead).taskForceId));
    } else {
      ClearActionTarget(Ship(other));
      Ship(other).order = ShipAction::Idle;
      Ship(other).actionParamA = Ship(other).actionParamB = 0;
    }
    for (int turn = 0; turn < 30 && ForceOf(lead).order != Order::None; ++turn) PlayTurn(*game);
    for (const u32 ship : {lead, other}) EXPECT_EQ((GalaxyCell{Ship(ship).sector, Ship(ship).subSector}), target);
  }
}

TEST_F(Orders, DeletingATaskForceGivesItsIdToTheLastOne) {
  const int race = computerRaces[0];
  const u32 a = MakeShip(race, ShipType::Scout, InEmptyCell(100, 100)),
            b = MakeShip(race, ShipType::Scout, InEmptyCell(200, 100)),
            c = MakeShip(race, ShipType::Scout, InEmptyCell(300, 100));
  GetTaskForceExtension(Ship(c).taskForceId).displayName = "Third";
  const u32 freed = Ship(a).taskForceId, other = Ship(b).taskForceId, count = gameState.taskForceCount;
  EXPECT_TRUE(game->DestroyShip(a, 0, true));
  EXPECT_EQ(gameState.taskForceCount, count - 1);
  EXPECT_EQ(Ship(b).taskForceId, other);
  EXPECT_EQ(Ship(c).taskForceId, freed);
  EXPECT_EQ(GetTaskForceExtension(freed).displayName, "Third");
}

}  // namespace
