#include "fleet/FleetFixture.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "race/news/TurnMessages.h"

namespace {

using Destruction = FleetFixture;

TEST_F(Destruction, NobodyKeepsADestroyedTarget) {
  const int attacker = computerRaces[0], victim = computerRaces[1];
  const u32 target = MakeShip(victim, ShipType::Cruiser, InEmptyCell(300, 300)),
            hunter = MakeShip(attacker, ShipType::Cruiser, InEmptyCell(400, 300)),
            reserve = MakeShip(attacker, ShipType::Cruiser, InEmptyCell(500, 300));
  SetTaskForceOrder(Ship(reserve).taskForceId, target, game->races[attacker], Order::DestroyColony, TargetKind::Object);
  Ship(hunter).order = ShipAction::Attack;
  Ship(hunter).actionTarget = target;
  Ship(hunter).actionTargetKind = TargetKind::Object;
  TASKFORCE_DEF& force = ForceOf(hunter);
  force.engaged = 1;
  force.engagedTargetId = force.targetId = target;
  force.engagedTargetKind = force.targetKind = TargetKind::Object;
  force.order = Order::AttackColony;

  EXPECT_TRUE(game->DestroyShip(target, hunter, false));
  EXPECT_FALSE(FindLiveObject(target));
  EXPECT_EQ(Ship(hunter).actionTargetKind, TargetKind::None);
  EXPECT_EQ(Ship(hunter).order, ShipAction::Idle);
  EXPECT_EQ(ForceOf(hunter).engaged, 0u);
  for (const u32 id : {hunter, reserve}) {
    EXPECT_EQ(ForceOf(id).order, Order::None);
    EXPECT_EQ(ForceOf(id).targetKind, TargetKind::None) << "a new ship may get this id";
  }
  EXPECT_FALSE(game->DestroyShip(target, hunter, false));
}

TEST_F(Destruction, TheOthersOfTheTaskForceStayInIt) {
  const int race = computerRaces[0];
  const u32 a = MakeShip(race, ShipType::Scout, InEmptyCell(100, 100)),
            b = MakeShip(race, ShipType::Scout, InEmptyCell(200, 100)),
            c = MakeShip(race, ShipType::Scout, InEmptyCell(300, 100));
  quorvex_helpers::MoveShipToTaskForce(b, Ship(a).taskForceId);
  quorvex_helpers::MoveShipToTaskForce(c, Ship(a).taskForceId);
  EXPECT_FALSE(game->DestroyShip(a, 0, true));
  ASSERT_EQ(ForceOf(b).shipCount, 2u);
  EXPECT_EQ(ForceOf(b).ships[0], c);
  EXPECT_EQ(ForceOf(b).ships[1], b);
}

// Whoever hears of the end may build something new, which takes the record at once.
TEST_F(Destruction, ARecordMayBeTakenAgainBeforeTheEndIsOver) {
  const int race = computerRaces[0];
  const u32 old = MakeShip(race, ShipType::Scout, InEmptyCell(100, 100));
  const u32 forces = gameState.taskForceCount;
  u32 built = 0;
  int owner = 0;
  InitObjectSignals().shipDestroyed.Connect(&owner, [&](u32) {
    if (!built) built = MakeShip(race, ShipType::Cruiser, InEmptyCell(500, 100));
  });
  EXPECT_TRUE(game->DestroyShip(old, 0, true));
  InitObjectSignals().shipDestroyed.Disconnect(&owner);
  ASSERT_EQ(built, old);
  EXPECT_TRUE(FindLiveObject(built));
  EXPECT_EQ(gameState.taskForceCount, forces);
  EXPECT_EQ(ForceOf(built).shipCount, 1u);
  EXPECT_EQ(ForceOf(built).ships[0], built);
}

TEST_F(Destruction, TheReportLeadsToItsPlaceAndNoLongerAwaitsOrders) {
  using enum TurnMessageId;
  TurnMessages.clear();
  std::vector<TurnMessage>& report = TurnMessages[MessageCategory::Military];
  const auto build = [&](const std::string& name) {
    const u32 ship = MakeShip(int(game->playerRaceId), ShipType::Scout, InEmptyCell(100, 100));
    CopyText(ForceOf(ship).name, name);
    for (const TurnMessageId line : {ArrivedAtDestination, AwaitsOrders, Upgraded}) {
      AddTurnMessage(MessageCategory::Military, MakeShipLink(Screen::GalaxyMap, ship), line,
                     ReadText(ForceOf(ship).identifier), name);
    }
    return ship;
  };
  const u32 lost = build("Lost");
  build("Other");
  officeLines[MessageCategory::Military] = {{"last year", MessagePriority::Usual, MakeShipLink(Screen::Sector, lost)}};
  game->DestroyShip(lost, 0, false);

  const auto isPlace = [&](const MessageLink& link) {
    return link.type == LinkType::Sector && GalaxyCell{u32(link.sector), u32(link.subSector)} == empty;
  };
  const std::pair<TurnMessageId, bool> expected[] = {{Upgraded, true},
                                                     {ArrivedAtDestination, false},
                                                     {AwaitsOrders, false},
                                                     {Upgraded, false},
                                                     {TaskForceDestroyed, true}};
  ASSERT_EQ(report.size(), std::size(expected));
  for (std::size_t i = 0; i < report.size(); ++i) {
    EXPECT_EQ(std::pair(report[i].id, isPlace(*report[i].link)), expected[i]) << report[i].text;
  }
  EXPECT_TRUE(isPlace(*officeLines[MessageCategory::Military][0].link));
}

TEST_F(Destruction, SquadronsFlyOnWithoutTheirCarrier) {
  const int race = computerRaces[0];
  const u32 carrier = MakeShip(race, ShipType::Mothership, InEmptyCell(300, 300)),
            squadron = MakeShip(race, ShipType::Scout, InEmptyCell(400, 300));
  Ship(squadron).shipType = ShipType::Squadron;
  Ship(squadron).parentId = carrier;
  Ship(squadron).parentGuid = Ship(carrier).guid;
  Ship(carrier).squadronIds[2] = squadron;
  Ship(carrier).squadronGuids[2] = Ship(squadron).guid;
  tactical.tacticalRound = 5;
  game->DestroyShip(carrier, 0, true);
  EXPECT_EQ(Ship(squadron).parentId, 0u);
  EXPECT_EQ(Ship(squadron).roundsToLive, 16);
}

TEST_F(Destruction, ACapturedShipLeavesItsTaskForce) {
  const int from = computerRaces[0], to = computerRaces[1];
  const u32 a = MakeShip(from, ShipType::Scout, InEmptyCell(100, 100)),
            b = MakeShip(from, ShipType::Scout, InEmptyCell(200, 100));
  quorvex_helpers::MoveShipToTaskForce(b, Ship(a).taskForceId);
  quorvex_helpers::ChangeShipOwner(b, to);
  EXPECT_EQ(Ship(b).owner, u32(to));
  EXPECT_EQ(ForceOf(b).owner, u32(to));
  EXPECT_EQ(ForceOf(b).shipCount, 1u);
  EXPECT_EQ(ForceOf(a).shipCount, 1u);
  EXPECT_NE(Ship(a).taskForceId, Ship(b).taskForceId);
}

}  // namespace
