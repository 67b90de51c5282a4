#include "data/Technologies.h"
#include "fleet/FleetFixture.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/Reports.h"
#include "race/CRace.h"

namespace {

class Travel : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    ship = MakeShip(computerRaces[0], ShipType::Scout, InEmptyCell(100, 300));
    force = Ship(ship).taskForceId;
    ForceOf(ship).speed = 10;
    for (auto& sector : GetTaskForceExtension(force).supplyRange) sector.set();
  }

  // Two far planets of the ship's race get a stargate each.
  void OpenGates() {
    for (u32 id = 1; id <= game->planetCount && !gates[1]; ++id) {
      if (FindPlanet(id)->owner != -1) continue;
      if (gates[0] && MapDistance(PlanetCentre(gates[0]), PlanetCentre(id)) < 9000) continue;
      gates[gates[0] ? 1 : 0] = id;
    }
    ASSERT_TRUE(gates[1]);
    for (const u32 id : gates) {
      ASSERT_TRUE(game->ColonizePlanet(id, computerRaces[0]));
      FindPlanet(id)->orbitalLevel[Orbital::Stargate] = 1;
    }
  }

  u32 ship = 0, force = 0;
  u32 gates[2] = {};
};

TEST_F(Travel, TurnsByDistanceAndSupply) {
  const float speed = HasAbility(computerRaces[0], Ability::Transient) ? 400 : 200;
  const GalaxyPoint from = PositionOf(Ship(ship));
  EXPECT_FLOAT_EQ(game->GetTaskforceTravelTime(force, from.x, from.y), 0);
  EXPECT_FLOAT_EQ(game->GetTaskforceTravelTime(force, from.x + 300, from.y), 300 / speed);
  for (auto& sector : GetTaskForceExtension(force).supplyRange) sector.reset();
  int outside = 0, slowed = 0;
  EXPECT_FLOAT_EQ(game->GetTaskforceTravelTime(force, from.x + 300, from.y, {}, {}, &outside, &slowed), 600 / speed);
  EXPECT_GE(outside, 2);
  GetModifierRegistry().AddGlobalShipSpeedReport("Dust", 0.5f);
  EXPECT_FLOAT_EQ(game->GetTaskforceTravelTime(force, from.x + 300, from.y), 1200 / speed);
  ForceOf(ship).speed = 0;
  EXPECT_FLOAT_EQ(game->GetTaskforceTravelTime(force, from.x + 300, from.y), endlessTravel);
}

TEST_F(Travel, FleetsArriveWhenTheEstimateSays) {
  const int player = int(game->playerRaceId);
  const GalaxyCell from = CellOfStar(FindPlanet(Player().GetCapitalPlanet())->starId),
                   to{from.sector, from.subSector > 50 ? from.subSector - 40 : from.subSector + 40};
  for (const bool hasDrives : {false, true}) {
    Player().storyLineSpecials[StoryBonus::CrystalJumpDrives] = hasDrives;
    ship = MakeShip(player, ShipType::Scout, CellCentre(from));
    force = Ship(ship).taskForceId;
    SetTaskForceMoveOrder(force, to.sector, to.subSector);
    const u32 due =
        game->GetTaskforceETA(force, from.sector, from.subSector, to.sector, to.subSector, nullptr, nullptr);
    u32 years = 0;
    for (; GalaxyCell{Ship(ship).sector, Ship(ship).subSector} != to && years <= due; ++years) PlayTurns(1);
    EXPECT_EQ(years, due) << hasDrives;
  }
  ForceOf(ship).engaged = 1;
  game->ProcessMovement();
  EXPECT_FALSE(JumpsNext(Ship(ship))) << "in a fight it would show the enemy one side only";
}

TEST_F(Travel, GoodEnginesLoseLessNearABlackHole) {
  STAR_DEF& star = *FindStar(1);
  const GalaxyPoint origin = CellOrigin(CellOfStar(1));
  game->SetShipPosition(ship, origin.x + 100, origin.y + 300);
  game->FireArriveAtSector(ship);
  EngineRecord& engine =
      listEngines[GetTechRecord(TechnologyIn(Ship(ship).coreComponent, CoreSlot::Engine)).componentIndex];
  const EngineRecord before = engine;
  const auto getTime = [&](StarType type, i32 bonus) {
    star.starType = type;
    engine.anomalyBonus = bonus;
    return game->GetTaskforceTravelTime(force, origin.x + 400, origin.y + 300);
  };
  const float usual = getTime(StarType::G, 0), poor = getTime(StarType::BlackHole, 0),
              good = getTime(StarType::BlackHole, 40);
  engine = before;
  EXPECT_LT(usual, good);
  EXPECT_LT(good, poor);
}

TEST_F(Travel, StargatesShortenLongWays) {
  OpenGates();
  const GalaxyPoint from = StargatePoint(gates[0]), to = PlanetCentre(gates[1]);
  game->SetShipPosition(ship, from.x, from.y);
  game->FireArriveAtSector(ship);
  EXPECT_LT(game->GetTaskforceTravelTime(force, to.x, to.y), 2);

  Ship(ship).actionTarget = gates[1];
  Ship(ship).actionTargetKind = TargetKind::Planet;
  const u32 star = FindPlanet(gates[0])->starId;
  EXPECT_EQ(game->GetHyperspaceRoute(ship, star), HyperspaceRoute::Stargates);
  tactical.selectedObject = ship;
  EXPECT_TRUE(game->HyperspaceArrival(ship));
  EXPECT_EQ((GalaxyCell{Ship(ship).sector, Ship(ship).subSector}), CellOfStar(FindPlanet(gates[1])->starId));
  EXPECT_FALSE(game->HyperspaceArrival(ship)) << "it is there";
  Ship(ship).shipType = ShipType::Missile;
  EXPECT_EQ(game->GetHyperspaceRoute(ship, star), HyperspaceRoute::None);
}

TEST_F(Travel, AFleetGoesThroughTheGatesTogether) {
  OpenGates();
  const GalaxyPoint from = StargatePoint(gates[0]);
  const u32 other = MakeShip(computerRaces[0], ShipType::Scout, {from.x + 800, from.y + 20});
  game->SetShipPosition(ship, from.x + 40, from.y);
  game->FireArriveAtSector(ship);
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(other, force));
  SetTaskForceOrbitOrder(force, gates[1]);
  const GalaxyCell there = CellOfStar(FindPlanet(gates[1])->starId);
  const auto hasArrived = [&](u32 id) { return GalaxyCell{Ship(id).sector, Ship(id).subSector} == there; };
  int turns = 0;
  while (++turns < 8 && !(hasArrived(ship) && hasArrived(other))) {
    game->StartTurn();
    PlayTacticalRounds();
    ASSERT_TRUE(FindLiveObject(ship) && FindLiveObject(other));
    EXPECT_EQ(hasArrived(ship), hasArrived(other)) << "who is at the gate waits for the others";
  }
  EXPECT_LT(turns, 8);
  EXPECT_EQ(Ship(ship).locked, 0u);
  EXPECT_EQ(Ship(other).locked, 0u);
}

TEST_F(Travel, WhoIsInHyperspaceComesOutWhateverHappensMeanwhile) {
  OpenGates();
  const int us = computerRaces[0], them = computerRaces[1];
  const GalaxyPoint from = StargatePoint(gates[0]), far = PlanetCentre(gates[1]);
  const GalaxyCell here = CellOfStar(FindPlanet(gates[0])->starId), there = CellOfStar(FindPlanet(gates[1])->starId);
  const u32 escort = MakeShip(us, ShipType::Scout, {from.x + 60, from.y + 20});
  const u32 raider = MakeShip(them, ShipType::Scout, {from.x + 90, from.y + 20});
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(escort, force));
  u32 goal = 0;
  const struct {
    const char* what;
    std::function<void()> happen;
    GalaxyCell exit;
  } cases[] = {{"a fight of the escort",
                [&] { ASSERT_EQ(game->EngageTarget(escort, raider), EngageResult::EngagedNow); }, there},
               {"a peace", [&] { game->ClearHostileTargets(us, them); }, there},
               {"orders lost by an older version", [&] { Ship(ship).order = ShipAction::Idle; }, there},
               {"the end of its goal, and of the gate behind it",
                [&] {
                  FindPlanet(gates[0])->orbitalLevel[Orbital::Stargate] = 0;
                  game->DestroyShip(goal, 0, true);
                },
                here}};
  for (const auto& [what, happen, exit] : cases) {
    goal = MakeShip(them, ShipType::Scout, {far.x + 100, far.y});
    game->SetShipPosition(ship, from.x, from.y);
    game->FireArriveAtSector(ship);
    Ship(ship).actionTarget = goal;
    Ship(ship).actionTargetKind = TargetKind::Object;
    Ship(ship).order = ShipAction::EnterHyperspace;
    Ship(ship).locked = 1;
    happen();
    for (int turn = 0; turn < 3 && FindLiveObject(ship) && Ship(ship).locked; ++turn) {
      tactical.selectedObject = ship;
      game->ExecuteShipTurn(ship, false);
    }
    ASSERT_TRUE(FindLiveObject(ship)) << what;
    EXPECT_EQ(Ship(ship).locked, 0u) << what;
    EXPECT_EQ((GalaxyCell{Ship(ship).sector, Ship(ship).subSector}), exit) << what;
  }
}

}  // namespace
