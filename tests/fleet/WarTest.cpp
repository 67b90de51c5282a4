#include <map>

#include "fleet/FleetFixture.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"
#include "race/CRace.h"

namespace {

// Computer races fight over one place and over each other's homes, year after year. Who loses its fleet gets a new one.
class War : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    for (const int a : computerRaces) {
      for (const int b : computerRaces) {
        if (a != b) SetRelation(a, b, Relation::AtWar);
      }
      SetRelation(a, int(game->playerRaceId), Relation::Alliance);
    }
    auto& signals = InitViewSignals();
    signals.combatStarted.Connect(this, [this](const auto&...) { ++begun; });
    signals.combatClosed.Connect(this, [this](const SubSector&) { ++ended; });
    InitObjectSignals().shipDestroyed.Connect(this, [this](u32) { ++lost; });
  }

  void TearDown() override {
    auto& signals = InitViewSignals();
    signals.combatStarted.Disconnect(this);
    signals.combatClosed.Disconnect(this);
    InitObjectSignals().shipDestroyed.Disconnect(this);
  }

  void Reinforce(int race) {
    std::map<ShipType, int> ships;
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      const OBJ_DEF* ship = FindLiveObject(id);
      if (ship && ship->owner == u32(race) && IsShipClass(ship->shipType)) ++ships[ship->shipType];
    }
    for (const ShipType type : {ShipType::Scout, ShipType::Cruiser, ShipType::Mothership}) {
      if (ships[type] >= 4) continue;
      const GalaxyPoint place = InEmptyCell(GameRand() % 1000 + 60, GameRand() % 500 + 40);
      const u32 ship = MakeShip(race, type, place);
      // Now and then a ship joins another's task force.
      const OBJ_DEF* other = FindLiveObject(ship - 1);
      if (other && other->owner == u32(race) && IsShipClass(other->shipType)) {
        quorvex_helpers::MoveShipToTaskForce(ship, other->taskForceId);
      }
    }
  }

  void GiveOrders(int race) {
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
      const TASKFORCE_DEF& force = *FindTaskForce(id);
      const OBJ_DEF* lead = FindLiveObject(force.ships[0]);
      if (force.owner != u32(race) || !lead || !IsShipClass(lead->shipType) || GameRand() % 2) continue;
      const CRace& enemy = *game->races[computerRaces[std::size_t(GameRand()) % computerRaces.size()]];
      const PLANET_DEF* colony = FindPlanet(enemy.colonyCount ? enemy.colonies[GameRand() % enemy.colonyCount] : 0);
      if (enemy.raceId != race && colony && GameRand() % 3 == 0) {
        SetTaskForceOrder(id, colony->planetObjectId, game->races[race], Order::DestroyColony, TargetKind::Object);
      } else {
        SetTaskForceOrder(id, empty.sector, game->races[race], Order::MoveToSector, empty.subSector);
      }
    }
  }

  void ExpectEachShipInOneTaskForce() {
    std::map<u32, std::vector<u32>> forces;
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
      const TASKFORCE_DEF& force = *FindTaskForce(id);
      ASSERT_GE(force.shipCount, 1u) << "task force " << id;
      for (u32 i = 0; i < force.shipCount; ++i) forces[force.ships[i]].push_back(id);
    }
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (FindLiveObject(id)) {
        ASSERT_THAT(forces[id], testing::ElementsAre(Ship(id).taskForceId)) << "ship " << id;
        ASSERT_EQ(ForceOf(id).owner, Ship(id).owner) << "ship " << id;
      } else {
        ASSERT_EQ(forces.count(id), 0u) << "destroyed ship " << id;
      }
    }
  }

  int begun = 0, ended = 0, lost = 0;
};

TEST_F(War, TwoHundredYearsOfItEndLikeAllOthers) {
  for (int turn = 1; turn <= 200; ++turn) {
    const std::vector<int> races = computerRaces;
    for (const int race : races) {
      if (!game->races[race]) std::erase(computerRaces, race);
    }
    if (computerRaces.size() < 2) break;
    for (const int race : computerRaces) {
      Reinforce(race);
      GiveOrders(race);
    }
    const u32 year = gameState.turn;
    game->StartTurn();
    PlayTacticalRounds();
    ASSERT_EQ(gameState.turn, year + 1);
    ASSERT_GT(tactical.tacticalRound, roundsPerTurn) << "the rounds of turn " << turn << " wait for somebody";
    ASSERT_EQ(begun, ended) << "turn " << turn;
    ExpectEachShipInOneTaskForce();
    if (HasFatalFailure()) FAIL() << "turn " << turn;
  }
  EXPECT_GT(begun, 50);
  EXPECT_GT(lost, 50);
}

}  // namespace
