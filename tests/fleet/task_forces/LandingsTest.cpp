#include "fleet/task_forces/Landings.h"

#include "fleet/FleetFixture.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

class Landings : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    us = int(game->playerRaceId);
    enemy = computerRaces[0];
    SetRelation(us, enemy, Relation::AtWar);
    planetId = 1;
    while (Planet().owner != -1 || FindStar(Planet().starId)->homeRace != -1) ++planetId;
    ASSERT_TRUE(game->ColonizePlanet(planetId, enemy));
    GalaxyPoint beside = CellOrigin(CellOfStar(Planet().starId));
    beside.x += beside.x ? -100 : subSectorWidth + 20;
    transport = MakeShip(us, ShipType::Transport, {beside.x, beside.y + 20});
    Ship(transport).soldiers = 5000;
    const u32 escort = MakeShip(us, ShipType::Scout, {beside.x + 40, beside.y + 20});
    ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(escort, Ship(transport).taskForceId));
  }

  PLANET_DEF& Planet() { return *FindPlanet(planetId); }

  void Send(Order order) {
    const bool bombards = order == Order::DestroyColony;
    SetTaskForceOrder(Ship(transport).taskForceId, bombards ? Planet().planetObjectId : planetId, &Player(), order,
                      bombards ? TargetKind::Object : TargetKind::Planet);
  }

  static int CountReports() {
    return int(std::ranges::count_if(TurnMessages[MessageCategory::Military], [](const TurnMessage& message) {
      return message.id == TurnMessageId::AwaitsOrders || message.id == TurnMessageId::ArrivedAtDestination;
    }));
  }

  int us = 0, enemy = 0;
  u32 planetId = 0, transport = 0;
};

TEST_F(Landings, AnOrderIsCarriedOutUnlessThingsHaveChanged) {
  const auto makePeace = [&] { Player().ApplyProposal(DiplomaticOption::Peace, enemy, 1, 0, 0, 0, 0); };
  const auto coolDown = [&] { Player().RelationsChange(enemy, Relation::Neutral); };
  const auto endAlliance = [&] {
    SetRelation(us, enemy, Relation::Alliance);
    coolDown();
  };
  const auto giveTo = [&](int race) {
    if (race != us) SetRelation(us, race, Relation::Alliance);
    game->TransferColony(enemy, planetId, race);
  };
  const auto resettle = [&](int race) {
    game->DestroyShip(Planet().planetObjectId, 0, true);
    ASSERT_TRUE(game->ColonizePlanet(planetId, race));
  };
  const struct {
    Order order;
    const char* what;
    std::function<void()> happen;
    u32 landed, aboard;
  } cases[] = {{Order::InvadePlanet, "nothing", [] {}, 5000, 0},
               {Order::InvadePlanet, "its soldiers' end", [&] { Ship(transport).soldiers = 0; }, 0, 0},
               {Order::InvadePlanet, "new defences", [&] { Planet().defenceLevel[Defence::Beams] = 1; }, 0, 5000},
               {Order::InvadePlanet, "an alliance", [&] { SetRelation(us, enemy, Relation::Alliance); }, 0, 5000},
               {Order::InvadePlanet, "an armistice",
                [&] { Player().ApplyProposal(DiplomaticOption::Armistice, enemy, 1, 0, 0, 0, 0); }, 0, 5000},
               {Order::InvadePlanet, "a peace", makePeace, 0, 5000},
               {Order::InvadePlanet, "a neutral race's new colony", [&] { resettle(computerRaces[1]); }, 0, 5000},
               {Order::InvadePlanet, "the enemy's new colony", [&] { resettle(enemy); }, 5000, 0},
               {Order::UnloadTroops, "nothing", [] {}, 5000, 0},
               {Order::UnloadTroops, "new defences", [&] { Planet().defenceLevel[Defence::Beams] = 1; }, 0, 5000},
               {Order::UnloadTroops, "a peace", makePeace, 0, 5000},
               {Order::UnloadTroops, "an alliance's end", endAlliance, 0, 5000},
               {Order::DestroyColony, "a peace", makePeace, 0, 5000},
               {Order::DestroyColony, "a better mood", coolDown, 0, 5000},
               {Order::DestroyColony, "its transfer to an ally", [&] { giveTo(computerRaces[1]); }, 0, 5000},
               {Order::DestroyColony, "its transfer to him", [&] { giveTo(us); }, 0, 5000},
               {Order::SurveyPlanet, "a peace", makePeace, 0, 5000}};
  for (const auto& [order, what, happen, landed, aboard] : cases) {
    SCOPED_TRACE(testing::Message() << what << " during order " << int(order));
    SetUp();
    Send(order);
    for (const u32 id : {transport, ForceOf(transport).ships[1]}) UpdateTaskforceAction(id);  // they set out
    happen();
    TurnMessages.clear();
    int reports = 0;
    for (int turn = 0; turn < 9 && ForceOf(transport).order != Order::None; ++turn) {
      PlayTurns(1);
      reports += CountReports();
    }
    EXPECT_EQ(ForceOf(transport).order, Order::None);
    EXPECT_EQ((GalaxyCell{Ship(transport).sector, Ship(transport).subSector}), CellOfStar(Planet().starId));
    EXPECT_EQ(Planet().troops[us], landed);
    EXPECT_EQ(Ship(transport).soldiers, aboard);
    EXPECT_EQ(reports, landed ? 0 : 1);
  }
}

TEST_F(Landings, AnAttackOnAnAllyOutlivesTheAlliance) {
  SetRelation(us, enemy, Relation::Alliance);
  Send(Order::DestroyColony);
  Player().RelationsChange(enemy, Relation::Neutral);
  EXPECT_EQ(ForceOf(transport).order, Order::DestroyColony);
}

TEST_F(Landings, WhoBesiegesAColonyAwaitsOrdersWhenOthersInvadeIt) {
  for (const u32 id : {transport, ForceOf(transport).ships[1]})
    std::ranges::fill(Ship(id).weaponComponent, WeaponTech::None);
  Send(Order::DestroyColony);
  for (int turn = 0; turn < 9 && Ship(transport).order != ShipAction::Attack; ++turn) PlayTurns(1);
  ASSERT_EQ(Ship(transport).order, ShipAction::Attack) << "no combat has begun";
  const u32 invader = MakeShip(us, ShipType::Transport, InEmptyCell(300, 300));
  SetTaskForceOrder(Ship(invader).taskForceId, planetId, &Player(), Order::InvadePlanet, TargetKind::Planet);
  PlayTurns(1);
  EXPECT_EQ(ForceOf(transport).order, Order::None);
}

TEST_F(Landings, WhoHasBeenStoppedStaysWhenOthersInvade) {
  Send(Order::DestroyColony);
  SetTaskForceOrder(Ship(transport).taskForceId, 0, &Player(), Order::Stop, 0);
  const u32 invader = MakeShip(us, ShipType::Transport, InEmptyCell(300, 300));
  SetTaskForceOrder(Ship(invader).taskForceId, planetId, &Player(), Order::InvadePlanet, TargetKind::Planet);
  EXPECT_EQ(ForceOf(transport).order, Order::None);
}

TEST_F(Landings, WhoIsSentOnAtOnceAwaitsNoOrders) {
  TurnMessages.clear();
  ReportAwaitingOrders(Ship(transport).taskForceId);
  SetTaskForceOrder(Ship(transport).taskForceId, 0, &Player(), Order::Stop, 0);
  EXPECT_EQ(CountReports(), 1);
  Send(Order::SurveyPlanet);
  EXPECT_EQ(CountReports(), 0);
}

}  // namespace
