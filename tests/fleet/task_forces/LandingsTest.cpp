#include "fleet/task_forces/Landings.h"

#include "fleet/FleetFixture.h"
#include "fleet/task_forces/TaskForceOrders.h"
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
    const GalaxyPoint origin = CellOrigin(CellOfStar(Planet().starId));
    transport = MakeShip(us, ShipType::Transport, {origin.x + 20, origin.y + 20});
    Ship(transport).soldiers = 5000;
    SetTaskForceOrder(Ship(transport).taskForceId, planetId, &Player(), Order::InvadePlanet, TargetKind::Planet);
  }

  PLANET_DEF& Planet() { return *FindPlanet(planetId); }

  bool IsReported() const {
    return std::ranges::any_of(TurnMessages[MessageCategory::Military], [](const TurnMessage& message) {
      return message.id == TurnMessageId::AwaitsOrders || message.id == TurnMessageId::ArrivedAtDestination;
    });
  }

  int us = 0, enemy = 0;
  u32 planetId = 0, transport = 0;
};

TEST_F(Landings, AnOrderToInvadeIsCarriedOutUnlessThingsHaveChanged) {
  const struct {
    const char* what;
    std::function<void()> happen;
    u32 landed, aboard;
  } cases[] = {
      {"nothing", [] {}, 5000, 0},
      {"its soldiers' end", [&] { Ship(transport).soldiers = 0; }, 0, 0},
      {"new defences", [&] { Planet().defenceLevel[Defence::Beams] = 1; }, 0, 5000},
      {"an alliance", [&] { SetRelation(us, enemy, Relation::Alliance); }, 0, 5000},
      {"an armistice", [&] { Player().ApplyProposal(DiplomaticOption::Armistice, enemy, 1, 0, 0, 0, 0); }, 0, 5000},
      {"a peace", [&] { Player().ApplyProposal(DiplomaticOption::Peace, enemy, 1, 0, 0, 0, 0); }, 0, 5000}};
  for (const auto& [what, happen, landed, aboard] : cases) {
    SetUp();
    happen();
    TurnMessages.clear();
    for (int turn = 0; turn < 9 && ForceOf(transport).order != Order::None; ++turn) PlayTurns(1);
    EXPECT_EQ(Planet().troops[us], landed) << what;
    EXPECT_EQ(Ship(transport).soldiers, aboard) << what;
    EXPECT_EQ(IsReported(), !landed) << what;
  }
}

}  // namespace
