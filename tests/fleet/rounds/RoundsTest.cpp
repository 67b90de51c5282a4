#include <set>

#include "fleet/FleetFixture.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Signals.h"
#include "foundation/Timers.h"
#include "game/saves/SaveGame.h"
#include "race/news/TurnMessages.h"

namespace {

class Rounds : public FleetFixture {
 protected:
  int player() const { return int(game->playerRaceId); }
};

TEST_F(Rounds, TheyStopAtThePlayersShipsWhileHeCommandsThem) {
  const u32 a = MakeShip(player(), ShipType::Scout, InEmptyCell(300, 300)),
            b = MakeShip(player(), ShipType::Cruiser, InEmptyCell(340, 300));
  tactical.tacticalManualMode = 1;
  gameState.focusTaskForce = Ship(a).taskForceId;
  game->StartTurn();
  PlayTacticalRounds();
  std::set<u32> stoppedAt;
  for (int stop = 0; stop < 6; ++stop) {
    ASSERT_EQ(tactical.tacticalPaused, 1u);
    ASSERT_EQ(tactical.sectorShipMayMove, 1u);
    EXPECT_FALSE(StepTacticalRounds()) << "they wait for him";
    ASSERT_EQ(Ship(tactical.selectedObject).owner, game->playerRaceId);
    stoppedAt.insert(tactical.selectedObject);
    game->RunTacticalRound();  // he lets the ship be
    PlayTacticalRounds();
  }
  EXPECT_EQ(stoppedAt, (std::set<u32>{a, b})) << "only those of the task force that he follows, and beside it";

  const u32 year = gameState.turn;
  tacticalMode = TacticalMode::SkipToEnd;
  game->RunTacticalRound();
  PlayTacticalRounds();
  EXPECT_GT(tactical.tacticalRound, roundsPerTurn);
  EXPECT_EQ(gameState.turn, year);
}

TEST_F(Rounds, AFightHoldsUpNoUnarmedShipsThatAreOnTheirWay) {
  game->preferences->SetBool("Preference_InstancedCombat", false);
  const u32 guard = MakeShip(player(), ShipType::Cruiser, InEmptyCell(300, 300)),
            convoy = MakeShip(player(), ShipType::Transport, InEmptyCell(320, 300));
  MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(340, 300));
  SetRelation(player(), computerRaces[0], Relation::AtWar);
  Disarm(convoy);
  const struct {
    bool isEngaged, isAutomaticOff, commandsAll;
  } cases[] = {{false, false, false}, {false, true, true}, {true, false, true}};
  for (const auto& [isEngaged, isAutomaticOff, commandsAll] : cases) {
    if (isEngaged) Player().engageSectors.insert(GetObjectSubSector(convoy));
    SetTaskForceMoveOrder(Ship(convoy).taskForceId, empty.sector, empty.subSector % 10 ? empty.subSector + 1 : 1);
    const GalaxyPoint start = PositionOf(Ship(convoy));
    tactical.tacticalManualMode = !isAutomaticOff;
    gameState.focusTaskForce = Ship(guard).taskForceId;
    std::set<u32> stoppedAt;
    game->StartTurn();
    if (isAutomaticOff) game->ToggleTacticalAutoMode();
    PlayTacticalRounds();
    while (tactical.tacticalRound <= 3) {
      stoppedAt.insert(tactical.selectedObject);
      game->RunTacticalRound();  // he lets the ship be
      PlayTacticalRounds();
    }
    EXPECT_EQ(stoppedAt, commandsAll ? (std::set<u32>{guard, convoy}) : std::set<u32>{guard});
    EXPECT_EQ(PositionOf(Ship(convoy)) != start, !commandsAll);
  }
}

TEST_F(Rounds, WhomThePlayerLeavesForAnotherTaskForceIsAskedAgain) {
  for (const i32 x : {300, 340, 380}) MakeShip(player(), ShipType::Cruiser, InEmptyCell(x, 300));
  tactical.tacticalManualMode = 1;
  gameState.focusTaskForce = Ship(gameState.objectCount).taskForceId;
  game->StartTurn();
  PlayTacticalRounds();
  const u32 first = tactical.selectedObject;
  ResumeTacticalRound();
  const u32 second = tactical.selectedObject;
  const auto turnTo = [](u32 ship) {
    tactical.tacticalFocusLockPending = true;
    TurnToTaskForce(Ship(ship).taskForceId);
  };
  turnTo(first);
  const u32 third = tactical.selectedObject;
  EXPECT_TRUE(third != first && third != second) << "the first has acted, and nobody acts unasked";
  turnTo(second);
  EXPECT_EQ(tactical.selectedObject, second);
  EXPECT_EQ(tactical.tacticalPhase, lastPhase);
  turnTo(third);
  EXPECT_EQ(tactical.selectedObject, third);
  ResumeTacticalRound();
  EXPECT_EQ(tactical.selectedObject, second) << "at the end of the round, too";
  EXPECT_EQ(tactical.tacticalRound, 1u);

  ResumeTacticalRound();
  PlayTacticalRounds();
  std::vector<u32> own{first, second, third};
  std::ranges::sort(own, {}, [](u32 id) { return std::ranges::find(tactical.tacticalShipOrder, id); });
  ASSERT_EQ(tactical.selectedObject, own[0]);
  turnTo(own[2]);
  for (const u32 ship : {own[2], own[0], own[1]}) {
    EXPECT_EQ(tactical.selectedObject, ship) << "nor does anybody between them act unasked";
    ResumeTacticalRound();
  }
}

TEST_F(Rounds, WhoWaitsActsLast) {
  const u32 first = MakeShip(player(), ShipType::Scout, InEmptyCell(300, 300)),
            second = MakeShip(player(), ShipType::Scout, InEmptyCell(400, 300));
  Ship(first).initiative = 3;
  Ship(second).initiative = 9;
  tactical.tacticalManualMode = 1;
  game->StartTurn();
  while (tactical.selectedObject != first) game->RunTacticalRound();
  EXPECT_EQ(tactical.tacticalPhase, 3u);
  EXPECT_EQ(IsLastOfTaskForceToAct(first), true);
  Ship(first).postponed = 1;
  do game->RunTacticalRound();
  while (tactical.selectedObject != second);
  EXPECT_EQ(tactical.tacticalPhase, 9u);
  do game->RunTacticalRound();
  while (tactical.selectedObject != first);
  EXPECT_EQ(tactical.tacticalPhase, lastPhase);
  do game->RunTacticalRound();
  while (tactical.selectedObject != first);
  EXPECT_EQ(tactical.tacticalPhase, 3u) << "in the next round it is as before";
}

// A mod may give a hull any initiative, and the others wait for who is let go first.
TEST_F(Rounds, WhoIsTooSlowForEveryPhaseActsInTheLast) {
  for (const i32 x : {300, 340, 380}) MakeShip(player(), ShipType::Cruiser, InEmptyCell(x, 300));
  const u32 slow = gameState.objectCount;
  Ship(slow).initiative = lastPhase + 5;
  tactical.tacticalManualMode = 1;
  gameState.focusTaskForce = Ship(slow).taskForceId;
  game->StartTurn();
  PlayTacticalRounds();
  ASSERT_NE(tactical.selectedObject, slow);
  tactical.tacticalFocusLockPending = true;
  TurnToTaskForce(Ship(slow).taskForceId);
  EXPECT_EQ(tactical.selectedObject, slow);
  EXPECT_EQ(tactical.tacticalPhase, lastPhase);
  EXPECT_EQ(tactical.tacticalRound, 1u);
}

// A damaged save was chosen while they ran.
TEST_F(Rounds, AGameThatIsPutBackBeginsThemAnew) {
  MakeShip(player(), ShipType::Scout, InEmptyCell(300, 300));
  tactical.tacticalManualMode = 1;
  game->StartTurn();
  RestoreGame(StoreGame("", false));
  game->RunTacticalRound();
  EXPECT_EQ(tactical.tacticalPaused, 1u);
  EXPECT_EQ(tactical.tacticalRound, 1u);
}

TEST_F(Rounds, ShipsWithoutACrewAndOrbitalsNeverAct) {
  const u32 manned = MakeShip(player(), ShipType::Scout, InEmptyCell(300, 300)),
            ghost = MakeShip(player(), ShipType::Scout, InEmptyCell(400, 300)),
            shipyard = MakeShip(player(), ShipType::Scout, InEmptyCell(500, 300)),
            stargate = MakeShip(player(), ShipType::Scout, InEmptyCell(600, 300));
  Ship(ghost).crew = 0;
  Ship(shipyard).shipType = ShipType::Shipyard;
  Ship(stargate).shipType = ShipType::Stargate;
  tactical.tacticalManualMode = 1;
  gameState.focusTaskForce = Ship(manned).taskForceId;  // the rounds stop at all that act around it
  game->StartTurn();
  PlayTacticalRounds();
  for (int stop = 0; stop < 5; ++stop) {
    ASSERT_EQ(tactical.tacticalPaused, 1u);
    EXPECT_EQ(tactical.selectedObject, manned);
    game->RunTacticalRound();
    PlayTacticalRounds();
  }
}

TEST_F(Rounds, TheUnseenWayPlaysAllRoundsToo) {
  int rounds = 0;
  InitAppSignals().roundEnded.Connect(this, [&](unsigned) { ++rounds; });
  const u32 ship = MakeShip(computerRaces[0], ShipType::Scout, InEmptyCell(200, 300));
  SetTaskForceMoveOrder(Ship(ship).taskForceId, empty.sector, empty.subSector % 10 ? empty.subSector + 1 : 1);
  const GalaxyPoint start = PositionOf(Ship(ship));
  game->ProcessMovement();
  game->ResolveTacticalRoundsUnseen();
  InitAppSignals().roundEnded.Disconnect(this);
  EXPECT_EQ(rounds, 20);
  EXPECT_FALSE(PositionOf(Ship(ship)) == start);
  EXPECT_EQ(tacticalMode, TacticalMode::Normal);
}

TEST_F(Rounds, TheLossOfAFleetIsReportedToThePlayerOnce) {
  const u32 a = MakeShip(player(), ShipType::Scout, InEmptyCell(300, 300)),
            b = MakeShip(player(), ShipType::Scout, InEmptyCell(400, 300));
  const std::size_t before = TurnMessages[MessageCategory::Military].size();
  game->DestroyShip(a, 0, true);
  EXPECT_EQ(TurnMessages[MessageCategory::Military].size(), before);
  game->DestroyShip(b, 0, false);
  ASSERT_EQ(TurnMessages[MessageCategory::Military].size(), before + 1);
  EXPECT_EQ(TurnMessages[MessageCategory::Military].back().id, TurnMessageId::TaskForceDestroyed);
}

}  // namespace
