#include <gmock/gmock.h>

#include <sstream>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "ai/CommandPointRescue.h"
#include "ai/Reinforcements.h"
#include "ai/SituationPlan.h"
#include "ai/talks/TalkSupport.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Events.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/PlanetQueries.h"
#include "game/saves/SaveGame.h"
#include "race/colonies/ColonyQueries.h"
#include "support/GameFixture.h"

namespace {

using testing::ElementsAre;

class LongGame : public GameFixture {
 protected:
  void SetUp() override {
    InitViewSignals().combatStarted.Connect(this, [this](const auto&...) { ++combats; });
  }
  void TearDown() override { InitViewSignals().combatStarted.Disconnect(this); }

  void PlayYear() {
    std::vector<i32> owners;
    for (u32 id = 1; id <= game->planetCount; ++id) owners.push_back(FindPlanet(id)->owner);
    PlayTurns(1);
    CheckLoadedGame();
    CheckTaskForceLinks();
    for (u32 id = 1; id <= game->planetCount; ++id) {
      const i32 before = owners[id - 1], now = FindPlanet(id)->owner;
      conquests += before >= 0 && now >= 0 && game->races[now] && game->races[now]->IsAtWarWith(before);
    }
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
      const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
      if (taskForce.owner != game->playerRaceId) largestFleet = std::max(largestFleet, taskForce.shipCount);
    }
  }

  int combats = 0, conquests = 0;
  u32 largestFleet = 0;
};

TEST_F(LongGame, ComputerRacesGatherFleetsAttackAndInvade) {
  StartNewGalaxy({.races = 11, .seed = 3, .starsIdx = 2});
  for (int year = 0; year < 160 && !HasFatalFailure(); ++year) PlayYear();
  EXPECT_GE(combats, 20);
  EXPECT_GE(conquests, 3);
  EXPECT_GE(largestFleet, 5u);
}

class ComputerFleet : public GameFixture {
 protected:
  static constexpr int own = 0, enemy = 1;

  ComputerFleet() { StartNewGalaxy({.races = 4}); }

  CRace& Race(int id) { return *game->races[id]; }
  u32 CapitalObject(int race) { return FindPlanet(Race(race).GetCapitalPlanet())->planetObjectId; }
  u32 MakeShip(int race, ShipType type) {
    SHIP_DESIGN design = GetRaceDesign(race, type, DesignBranch::Offence);
    return game->CreateShip(design, Race(race).GetCapitalPlanet(), 0, 0, 0, 0, DesignBranch::Invasion, 0, 0,
                            TargetKind::None, nullptr);
  }
};

TEST_F(ComputerFleet, TargetsOfOneObjectAreToldApartByTheirOrder) {
  TargetList list;
  list.Add(5, 1, Order::DestroyColony, 2);
  list.Add(5, 2, TargetList::anyOrder, 2);
  EXPECT_EQ(list.Find(5, Order::DestroyColony)->rallyPlanet, 2u);
  list.Add(5, 1, Order::AttackColony, 3);
  list.Add(6, 1, Order::AttackColony, 1);
  std::vector<Order> orders;
  for (const TargetList::TargetTy& target : list) orders.push_back(target.order);
  EXPECT_THAT(orders, ElementsAre(Order::AttackColony, Order::DestroyColony, Order::AttackColony));
  list.Remove(5);
  EXPECT_EQ(list.Find(5, TargetList::anyOrder), nullptr);
  EXPECT_NE(list.Find(6, Order::AttackColony), nullptr);
}

TEST_F(ComputerFleet, TaskForcesOfADroppedTargetGoHome) {
  const std::vector<u32> ships = {MakeShip(own, ShipType::Cruiser), MakeShip(own, ShipType::Cruiser)};
  const u32 tfId = FindObject(ships[0])->taskForceId;
  quorvex_helpers::MoveShipToTaskForce(ships[1], tfId);
  BaseTactician& tactician = *Race(own).tactician;
  for (const bool inHyperspace : {false, true}) {
    tactician.AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
    tactician.targets.begin()->taskForces = {tfId};
    SetTaskForceOrder(tfId, CapitalObject(enemy), &Race(own), Order::DestroyColony, TargetKind::Object);
    FindTaskForce(tfId)->orderStep = 1;
    for (const u32 ship : ships) FindObject(ship)->order = ShipAction::Move;
    FindObject(ships[1])->locked = inHyperspace;
    tactician.RemoveRace(enemy);
    EXPECT_EQ(FindTaskForce(tfId)->order, Order::ReturnHome);
    EXPECT_EQ(FindTaskForce(tfId)->orderStep, 0u);
    EXPECT_EQ(FindObject(ships[0])->order, ShipAction::Idle);
    EXPECT_EQ(FindObject(ships[1])->order, inHyperspace ? ShipAction::Move : ShipAction::Idle);
  }
}

TEST_F(ComputerFleet, WhoHasPromisedToRemoveHisShipsCallsThemHomeForTenYears) {
  const u32 ship = MakeShip(own, ShipType::Cruiser), colony = CapitalObject(enemy), tfId = TaskForceOf(ship);
  BaseTactician& tactician = *Race(own).tactician;
  const auto isAttacked = [&] {
    tactician.AddTarget(colony, Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
    tactician.targets.begin()->taskForces = {tfId};
    SetTaskForceOrder(tfId, colony, &Race(own), Order::DestroyColony, TargetKind::Object);
    tactician.Update(own);
    return FindTaskForce(tfId)->order == Order::DestroyColony;
  };
  const int sector = int(FindObject(colony)->sector), subSector = int(FindObject(colony)->subSector);
  Race(own).relation[enemy] = Race(enemy).relation[own] = Relation::AtWar;
  EXPECT_TRUE(isAttacked());
  Race(own).ApplyProposal(DiplomaticOption::RemoveShips, enemy, 1, sector, subSector, 0);
  EXPECT_TRUE(isAttacked()) << "the others have promised it";
  u32& soldiers = FindPlanet(Race(enemy).GetCapitalPlanet())->troops[own] = 100;
  Race(own).ApplyProposal(DiplomaticOption::RemoveShips, enemy, 1, sector, subSector, 1);
  EXPECT_EQ(FindTaskForce(tfId)->order, Order::ReturnHome) << "at once";
  EXPECT_EQ(soldiers, 0u);
  EXPECT_FALSE(isAttacked());
  Race(own).ClearAgreement(enemy, Agreement::RemoveShips);
  EXPECT_TRUE(isAttacked());
}

TEST_F(ComputerFleet, ScoutsAndColonyShipsKeepAwayFromAPromisedPlaceToo) {
  CRace& race = Race(own);
  const u32 tfId = TaskForceOf(MakeShip(own, ShipType::Scout));
  for (u32 id = 1; id <= game->starCount; ++id) race.MarkSystemExplored(id);
  for (u32 id = 1; id <= game->planetCount; ++id) FindPlanet(id)->specialId = Find::None;
  u32 planetId = 0;
  for (u32 worth = 1; const u32 better = race.FindColonisationTarget(tfId, worth); ++worth) planetId = better;
  ASSERT_NE(planetId, 0u);
  FindPlanet(planetId)->specialId = Find::Treasure;
  const u32 starId = FindPlanet(planetId)->starId, worth = race.GetPlanetWorth(planetId);
  const auto promise = [&](GalaxyCell place) {
    race.ApplyProposal(DiplomaticOption::RemoveShips, enemy, 1, int(place.sector), int(place.subSector), 1);
    return FindTaskForce(tfId)->order == Order::ReturnHome;
  };
  const auto findNext = [&](Order order) {
    race.systems[starId - 1].explored = order != Order::SurveyStar;
    race.systems[starId - 1].explorationOrderTurn = 0;
    if (order == Order::SurveyStar) return race.FindSystemToExplore(tfId);
    return order == Order::Dig ? race.FindPlanetToSurvey(tfId) : race.FindColonisationTarget(tfId, worth);
  };
  for (const Order order : {Order::SurveyStar, Order::Dig, Order::Colonize}) {
    race.ClearAgreement(enemy, Agreement::RemoveShips);
    const u32 next = findNext(order);
    EXPECT_EQ(next, order == Order::SurveyStar ? starId : planetId);
    SetTaskForceOrder(tfId, next, &race, order, 0);
    EXPECT_TRUE(promise(CellOfStar(starId))) << ToNumber(order);
    EXPECT_EQ(findNext(order), 0u) << ToNumber(order);
  }
  OBJ_DEF& scout = *FindObject(FindTaskForce(tfId)->ships[0]);
  const GalaxyCell home{scout.sector, scout.subSector}, there = CellOfStar(starId);
  for (const GalaxyCell place : {home, there}) {
    scout.sector = place.sector, scout.subSector = place.subSector;
    SetTaskForceOrder(tfId, 0, &race, Order::Stop, 0);
    EXPECT_EQ(promise(place), place == there) << "it may wait where its race lives";
  }
}

TEST_F(ComputerFleet, WhoHasPromisedToLeaveAPlaceNeitherDefendsNorPatrolsIt) {
  constexpr int ally = 2;
  CRace& race = Race(own);
  const u32 ship = MakeShip(own, ShipType::Cruiser), tfId = TaskForceOf(ship);
  FindObject(ship)->designSlot = DesignBranch::Defence;
  const u32 colony = Race(ally).GetCapitalPlanet();
  const GalaxyCell place = CellOfPlanet(colony);
  race.ApplyProposal(DiplomaticOption::DefendColony, ally, 1, int(colony));
  race.tactician->Update(own);
  EXPECT_EQ(FindTaskForce(tfId)->order, Order::Rally);
  EXPECT_EQ(FindTaskForce(tfId)->orbitPlanet, colony);
  race.ApplyProposal(DiplomaticOption::RemoveShips, enemy, 1, int(place.sector), int(place.subSector), 1);
  for (const bool patrols : {false, true}) {
    if (patrols) SetTaskForcePatrolOrder(tfId, place.sector, place.subSector);
    race.tactician->Update(own);
    EXPECT_EQ(FindTaskForce(tfId)->order, Order::ReturnHome) << patrols;
    EXPECT_EQ(FindTaskForce(tfId)->orbitPlanet, race.GetCapitalPlanet());
  }
}

TEST_F(ComputerFleet, FleetsDontGatherWhereTheirRaceHasPromisedToHaveNone) {
  CRace& race = Race(own);
  const u32 ship = MakeShip(own, ShipType::Cruiser), lostBase = Race(2).GetCapitalPlanet();
  FindObject(ship)->designSlot = DesignBranch::Offence;
  const GalaxyCell place = CellOfPlanet(lostBase);
  race.tactician->AddTarget(CapitalObject(enemy), lostBase, Order::DestroyColony, 3);
  race.tactician->Update(own);
  EXPECT_EQ(FindTaskForce(TaskForceOf(ship))->orbitPlanet, lostBase);
  race.ApplyProposal(DiplomaticOption::RemoveShips, enemy, 1, int(place.sector), int(place.subSector), 1);
  race.tactician->Update(own);
  EXPECT_EQ(FindTaskForce(TaskForceOf(ship))->orbitPlanet, race.GetCapitalPlanet());
}

TEST_F(ComputerFleet, WhatWasPromisedLastAboutAPlaceHolds) {
  constexpr int ally = 2;
  CRace& race = Race(own);
  const u32 colony = Race(enemy).GetCapitalPlanet();
  const GalaxyCell place = CellOfPlanet(colony);
  race.relation[enemy] = Race(enemy).relation[own] = Relation::AtWar;
  for (const auto& [request, agreement] : {std::pair{DiplomaticOption::AttackColony, Agreement::AttackAid},
                                           {DiplomaticOption::BlockadeColony, Agreement::Blockade}}) {
    race.ApplyProposal(DiplomaticOption::RemoveShips, ally, 1, int(place.sector), int(place.subSector), 1);
    race.ApplyProposal(request, ally, 1, int(colony));
    race.tactician->Update(own);
    EXPECT_NE(race.tactician->targets.Find(CapitalObject(enemy), TargetList::anyOrder), nullptr);
    EXPECT_FALSE(race.HasAgreement(ally, Agreement::RemoveShips));
    race.ApplyProposal(DiplomaticOption::RemoveShips, ally, 1, int(place.sector), int(place.subSector), 1);
    EXPECT_FALSE(race.HasAgreement(ally, agreement));
  }
}

struct Listener : ParameterizedEventListener {
  std::function<void()> act;
  bool OnEvent(std::shared_ptr<ParameterList>&, EventManager&) override {
    if (act) std::exchange(act, {})();
    return true;
  }
};

TEST_F(ComputerFleet, AQuestMayEndATargetAndDestroyShipsWhileTheyGather) {
  std::vector<u32> ships;
  for (int i = 0; i < 25; ++i) ships.push_back(MakeShip(own, ShipType::Mothership));
  for (const u32 ship : ships) FindObject(ship)->designSlot = DesignBranch::Offence;
  MakeShip(enemy, ShipType::Cruiser);
  BaseTactician& tactician = *Race(own).tactician;
  tactician.AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
  tactician.AddTarget(CapitalObject(2), 0, Order::DestroyColony, 2);
  const auto listener = std::make_shared<Listener>();
  listener->eventName = "OnTFDestroyed";
  listener->act = [&] {
    tactician.RemoveRace(enemy);
    for (int i = 0; i < 5; ++i) game->DestroyShip(ships[i], 0, true);
  };
  game->eventManager->Register(listener);
  tactician.Update(own);
  ASSERT_FALSE(listener->act);
  EXPECT_THAT(tactician.targets.begin()->taskForces, testing::IsEmpty());
  EXPECT_NO_THROW(CheckTaskForceLinks());
}

TEST_F(ComputerFleet, AnIdleCruiserAttacksAnOpenColony) {
  PLANET_DEF& colony = *FindPlanet(Race(enemy).GetCapitalPlanet());
  DestroyShips();
  game->DestroyShip(colony.stationObjectId, 0, true);
  colony.defenceLevel = {};
  colony.orbitalLevel = {};
  const u32 ship = MakeShip(own, ShipType::Cruiser);
  FindObject(ship)->designSlot = DesignBranch::Offence;
  Race(own).relation[enemy] = Race(enemy).relation[own] = Relation::AtWar;
  BaseTactician& tactician = *Race(own).tactician;
  const u32 outpost = FoundColony(own);  // where its fleets gather, and where it doesn't lie
  tactician.AddTarget(CapitalObject(enemy), outpost, Order::DestroyColony, 3);
  tactician.Update(own);
  EXPECT_EQ(FindTaskForce(FindObject(ship)->taskForceId)->order, Order::DestroyColony);
}

TEST_F(ComputerFleet, TooFewSoldiersWaitForTheOthers) {
  PLANET_DEF& colony = *FindPlanet(Race(enemy).GetCapitalPlanet());
  Race(own).relation[enemy] = Race(enemy).relation[own] = Relation::AtWar;
  std::ranges::fill(colony.troops, 0u);
  colony.troops[enemy] = 10000;
  Race(own).tactician->AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::InvadePlanet, 3);
  for (const auto& [arrived, landing] : {std::pair{2000u, 0u}, {50000u, 50000u}}) {
    colony.pendingTroops[own] = arrived;
    Race(own).tactician->Update(own);
    EXPECT_EQ(colony.pendingTroops[own], landing);
  }
}

TEST_F(ComputerFleet, ShipsOnTheirWayToAPromisedColonyGoOnWhenTheirOwnAreInDanger) {
  constexpr int ally = 2;
  DestroyShips();
  const u32 ship = MakeShip(own, ShipType::Cruiser), promised = Race(ally).GetCapitalPlanet();
  FindObject(ship)->designSlot = DesignBranch::Offence;
  Race(own).relation[ally] = Race(ally).relation[own] = Relation::Alliance;
  Race(own).ApplyProposal(DiplomaticOption::DefendColony, ally, 1, int(promised));
  const auto getDestination = [&] {
    Race(own).tactician->Update(own);
    return FindTaskForce(FindObject(ship)->taskForceId)->targetId;
  };
  ASSERT_EQ(getDestination(), promised);
  const u32 raider = MakeShip(enemy, ShipType::Cruiser);
  Race(own).relation[enemy] = Relation::AtWar;
  FindObject(raider)->visibility.unsettled[own] = 1;
  const GalaxyPoint home = PositionOf(*FindObject(CapitalObject(own))), there = PlanetCentre(promised);
  game->SetShipPosition(raider, home.x + 20, home.y + 20);
  game->SetShipPosition(ship, (home.x + there.x) / 2, (home.y + there.y) / 2);
  ASSERT_EQ(Race(own).GetColonyThreats(false, {}).size(), 1u);
  EXPECT_EQ(getDestination(), promised);
}

TEST_F(ComputerFleet, ATreatyOfPeaceIsKeptWhateverWasPlanned) {
  Race(own).relation[enemy] = Relation::Neutral;
  BaseAdvisor& advisor = *Race(own).advisor;
  advisor.AddWarIntent(enemy, WarReason::OwnGoal);
  const auto makesWar = [&] {
    advisor.AssessSituation(own, enemy, {});
    return std::ranges::any_of(advisor.plansByRace[enemy],
                               [](const auto& plan) { return plan->GetTypeId() == SituationPlanType::WarStrategy; });
  };
  EXPECT_TRUE(makesWar());
  for (const Agreement treaty : {Agreement::Peace, Agreement::NonAggression}) {
    Race(own).agreements[enemy].value[treaty] = 1;
    EXPECT_FALSE(makesWar());
    Race(own).agreements[enemy].value[treaty] = 0;
    EXPECT_TRUE(makesWar());
  }
}

TEST_F(ComputerFleet, TaskForcesOfOthersGetNoOrders) {
  const u32 tfId = FindObject(MakeShip(2, ShipType::Scout))->taskForceId;
  BaseTactician& tactician = *Race(own).tactician;
  tactician.AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
  tactician.targets.begin()->taskForces = {tfId};
  tactician.Update(own);
  EXPECT_EQ(FindTaskForce(tfId)->order, Order::None);
}

TEST_F(ComputerFleet, WhatNamesNothingIsDroppedOnLoading) {
  BaseTactician& tactician = *Race(own).tactician;
  tactician.AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
  tactician.targets.begin()->taskForces = {0, 1, 9000};
  tactician.AddTarget(9000, 1, Order::DestroyColony, 1);
  Race(own).advisor->warIntents[11] = {WarReason::OwnGoal};
  Race(own).toleranceModifiers.modifiers = {{1, 5, 11}, {NAN, 5, 1}, {2, 5, 1}};
  RestoreGame(StoreGame("", false));
  const TargetList& targets = Race(own).tactician->targets;
  ASSERT_EQ(targets.end() - targets.begin(), 1);
  EXPECT_THAT(targets.begin()->taskForces, ElementsAre(1u));
  EXPECT_FALSE(Race(own).advisor->HasWarIntents());
  EXPECT_EQ(Race(own).toleranceModifiers.modifiers.size(), 1u);
}

// Ten task forces become one, and each that goes gives its id to another.
TEST_F(ComputerFleet, WaitingShipsBecomeOneTaskForce) {
  std::vector<u32> ships;
  for (int i = 0; i < 12; ++i) ships.push_back(MakeShip(own, i < 2 ? ShipType::Mothership : ShipType::Cruiser));
  BaseTactician& tactician = *Race(own).tactician;
  tactician.AddTarget(CapitalObject(enemy), Race(own).GetCapitalPlanet(), Order::DestroyColony, 3);
  TargetList::TargetTy& target = *tactician.targets.begin();
  target.taskForces = {FindObject(ships[11])->taskForceId};
  const u32 forces = gameState.taskForceCount;
  const std::vector<u32> all = ships;
  SendReinforcements(own, tactician.targets, target.targetId, target.order, false, Climate::Terran, 1e9f, ships);
  EXPECT_EQ(ships.size(), 2u);
  EXPECT_EQ(gameState.taskForceCount, forces - 9);
  const u32 tfId = FindObject(all[0])->taskForceId;
  EXPECT_EQ(FindTaskForce(tfId)->shipCount, 10u);
  EXPECT_EQ(FindTaskForce(tfId)->tfType, TaskForceType::Attack);
  EXPECT_THAT(target.taskForces, testing::Contains(tfId).Times(1));
  for (const u32 assigned : target.taskForces) EXPECT_EQ(FindTaskForce(assigned)->owner, u32(own));
}

// Each task force that goes is an event, at which a quest may give any of the ships to another race.
TEST_F(ComputerFleet, NoShipIsGatheredThatAQuestHasGivenAway) {
  const u32 home = Race(own).GetCapitalPlanet();
  const auto targets = [&]() -> TargetList& { return Race(own).tactician->targets; };
  std::vector<u32> ships;
  const auto reinforce = [&] {
    std::vector<u32> free = ships;
    SendReinforcements(own, targets(), CapitalObject(enemy), Order::DestroyColony, false, Climate::Terran, 1e9f, free);
    const std::vector<u32>& sent = targets().begin()->taskForces;
    return sent.empty() ? 0 : sent.front();
  };
  const auto assemble = [&] {
    ShipRequest request;
    request.ships[ShipType::Cruiser] = u32(ships.size());
    return Race(own).AssembleTaskForce(TaskForceType::Attack, request, home).taskForceId;
  };
  const auto plan = [&] {
    Race(own).tactician->Update(own);
    return TaskForceOf(ships[1]);
  };
  for (const std::function<u32()>& gather : {std::function<u32()>(reinforce), std::function<u32()>(assemble), {plan}}) {
    for (const u32 given : {0u, 4u}) {
      StartNewGalaxy({.races = 4});
      targets() = {};
      Race(own).tactician->AddTarget(CapitalObject(enemy), home, Order::DestroyColony, 3);
      ships.clear();
      for (int i = 0; i < 5; ++i) ships.push_back(MakeShip(own, ShipType::Cruiser));
      for (const u32 ship : ships) FindObject(ship)->designSlot = DesignBranch::Offence;
      const auto listener = std::make_shared<Listener>();
      listener->eventName = "OnTFDestroyed";
      listener->act = [&] { quorvex_helpers::ChangeShipOwner(ships[given], enemy); };
      game->eventManager->Register(listener);
      const u32 gathered = gather();
      ASSERT_FALSE(listener->act);
      EXPECT_TRUE(!gathered || FindTaskForce(gathered)->owner == u32(own));
      for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
        for (const OBJ_DEF& ship : LiveShipsOf(*FindTaskForce(id))) EXPECT_EQ(ship.owner, FindTaskForce(id)->owner);
      }
      EXPECT_EQ(FindTaskForce(FindObject(ships[given])->taskForceId)->order, Order::None);
    }
  }
}

TEST_F(ComputerFleet, AShipOnTheEdgeStandsInOneSubSector) {
  const u32 ship = MakeShip(own, ShipType::Cruiser);
  game->SetShipPosition(ship, 2 * subSectorWidth - 1, 2 * subSectorHeight - 1);
  std::vector<int> places;
  std::vector<u32> near;
  for (const int subSector : {12, 13, 22, 23}) {  // it reaches into all four
    QueryObjectsNearCell(1, subSector, 0.5f, near);
    if (std::ranges::count(near, ship)) places.push_back(subSector);
  }
  EXPECT_THAT(places, ElementsAre(12));
}

TEST_F(ComputerFleet, TheWeakestShipsMakeRoomForOthers) {
  const CommandPointCollector& points = *game->commandPointCollector;
  std::vector<u32> ships;
  while (points.GetCommandPointsUsed(own) < 2 * points.GetCommandPointCapacity(own)) {
    ships.push_back(MakeShip(own, ShipType::Cruiser));
    ASSERT_LT(ships.size(), 1000u);
  }
  const u32 strongest = ships[ships.size() / 2];
  for (const u32 ship : ships) {
    if (ship != strongest) FindObject(ship)->armourPercent = 0;
  }
  FindObject(strongest)->armourPercent = 90;
  RescueCommandPoints(own);
  EXPECT_LE(points.GetCommandPointsUsed(own), points.GetCommandPointCapacity(own));
  EXPECT_NE(FindLiveObject(strongest), nullptr);
  const int used = points.GetCommandPointsUsed(own);
  RescueCommandPoints(own);
  EXPECT_EQ(points.GetCommandPointsUsed(own), used);
}

TEST_F(ComputerFleet, UnarmedShipsAreQueuedWithoutCommandPoints) {
  const DesignBranch unarmed = DesignBranch::Exploration, armed = DesignBranch::Offence;
  ASSERT_EQ(GetDesignCommandPoints(GetRaceDesign(own, ShipType::Scout, unarmed)), 0);
  ASSERT_GT(GetDesignCommandPoints(GetRaceDesign(own, ShipType::Cruiser, armed)), 0);
  while (game->commandPointCollector->GetCommandPointsAvailable(own) >= 0) MakeShip(own, ShipType::Cruiser);
  CRace& race = Race(own);
  const u32 scouts = race.buildQueues[ShipType::Scout].count, cruisers = race.buildQueues[ShipType::Cruiser].count;
  i32 budget = 100000000, committed = 0;
  race.QueueShipBuilds({0, {0, 0, 1, 0}}, armed, budget, committed);
  EXPECT_EQ(race.buildQueues[ShipType::Cruiser].count, cruisers);
  race.QueueShipBuilds({0, {1, 0, 0, 0}}, unarmed, budget, committed);
  EXPECT_EQ(race.buildQueues[ShipType::Scout].count, scouts + 1);
}

TEST_F(ComputerFleet, WithoutTheRuleOfCommandPointsWarshipsHaveNoLimit) {
  while (Race(own).GetSpareCommandPoints() > 0) MakeShip(own, ShipType::Cruiser);
  gameState.commandPointsEnabled = false;
  EXPECT_EQ(Race(own).GetSpareCommandPoints(), 999);
}

TEST_F(ComputerFleet, NothingIsOrderedForAnOrbitUnderBlockade) {
  const u32 colony = FoundColony(own), enemyShip = MakeShip(enemy, ShipType::Cruiser);
  const BuildState& starbase = FindPlanet(colony)->orbitalBuildState[Orbital::Starbase];
  const GalaxyPoint place = PositionOf(*FindObject(FindPlanet(colony)->planetObjectId));
  game->SetShipPosition(enemyShip, place.x + 20, place.y + 20);
  for (const Relation relation : {Relation::AtWar, Relation::Neutral}) {
    Race(own).relation[enemy] = Race(enemy).relation[own] = relation;
    Race(own).BuyOrbitals(100000000, 0);
    EXPECT_EQ(starbase, relation == Relation::AtWar ? BuildState::Idle : BuildState::Building);
  }

  PLANET_DEF& capital = *FindPlanet(Race(own).GetCapitalPlanet());
  capital.facilityLevel[Facility::Industry] = 1;
  capital.orbitalLevel[Orbital::Starbase] = 0;
  ++gameState.turn;
  const GalaxyPoint home = PositionOf(*FindObject(capital.planetObjectId));
  game->SetShipPosition(enemyShip, home.x + 20, home.y + 20);
  for (const Relation relation : {Relation::AtWar, Relation::Neutral}) {
    Race(own).relation[enemy] = Race(enemy).relation[own] = relation;
    Race(own).treasury = 100000000;
    Race(own).ProcessAiTurn();
    EXPECT_EQ(capital.orbitalBuildState[Orbital::Starbase] == BuildState::Idle, relation == Relation::AtWar);
  }
}

TEST_F(ComputerFleet, OnlyShipsThatCanSoonBeThereThreatenAColony) {
  const u32 ship = MakeShip(enemy, ShipType::Cruiser);
  Race(own).relation[enemy] = Relation::AtWar;
  FindObject(ship)->visibility.unsettled[own] = 1;
  EXPECT_THAT(Race(own).GetColonyThreats(false, {}), testing::IsEmpty());
  const GalaxyPoint colony = PositionOf(*FindObject(CapitalObject(own)));
  game->SetShipPosition(ship, colony.x + 20, colony.y + 20);
  const std::vector<ColonyThreat> threats = Race(own).GetColonyThreats(false, {});
  ASSERT_EQ(threats.size(), 1u);
  EXPECT_THAT(threats[0].objects, ElementsAre(ship));
  EXPECT_GT(threats[0].worryStrength, 0);
}

TEST_F(ComputerFleet, PlansAndTargetsAreSaved) {
  BaseAdvisor advisor;
  advisor.AddWarIntent(enemy, WarReason::AttackAid);
  const auto plan = CreateSituationPlan(SituationPlanType::Conquest);
  plan->stage = 1;
  plan->advice = planActions::GoToWar(50);
  plan->advice->actedTurn = 2160;
  advisor.plansByRace[enemy] = {plan};
  advisor.OfferAdvice(enemy, plan->advice);
  advisor.OfferAdvice(2, planActions::GoToWar(5));
  BaseTactician tactician;
  tactician.AddTarget(7, 8, Order::InvadePlanet, 2);
  tactician.AddThreat(9, 10, 3);
  std::stringstream stream;
  advisor.Save(stream);
  tactician.Save(stream);

  BaseAdvisor read;
  BaseTactician readTactician;
  read.Load(stream, programVersion);
  read.CheckAdviceOnLoad(own);
  readTactician.Load(stream, programVersion);
  ASSERT_TRUE(stream.good());
  ASSERT_EQ(read.plansByRace[enemy].size(), 1u);
  EXPECT_EQ(read.plansByRace[enemy][0]->stage, 1u);
  EXPECT_EQ(read.GetAdvice(enemy), read.plansByRace[enemy][0]->advice);
  EXPECT_EQ(read.GetAdvice(enemy)->actedTurn, 2160);
  EXPECT_NE(read.GetAdvice(enemy)->Get<AiDialogOption>("DialogOption"), nullptr);
  EXPECT_EQ(read.GetAdvice(2), nullptr) << "no plan stands behind it";
  EXPECT_TRUE(read.HasWarIntentAgainst(enemy));
  EXPECT_EQ(readTactician.targets.Find(7, Order::InvadePlanet)->rallyPlanet, 8u);
  EXPECT_NE(readTactician.threats.Find(9, Order::DefendTarget), nullptr);
}

TEST_F(ComputerFleet, APlanThatChangesItsMindWithdrawsItsStrongerAdvice) {
  BaseAdvisor& advisor = *Race(own).advisor;
  const std::vector<AiDialogOption> options = {AiDialogOption(DialogMenu::Threats, 6),
                                               AiDialogOption(DialogMenu::Declarations, 2)};
  const Situation situation{own, enemy, advisor, options};
  const auto plan = CreateSituationPlan(SituationPlanType::HostileLowTolerance);
  plan->MatchAdvice(MakeAdvice(options[0], 4, 5), situation);
  const auto other = CreateSituationPlan(SituationPlanType::Conquest);
  other->MatchAdvice(planActions::GoToWar(50), situation);
  EXPECT_EQ(advisor.GetAdvice(enemy), plan->advice) << "another plan's weaker advice waits";
  plan->MatchAdvice(planActions::GoToWar(5), situation);
  EXPECT_EQ(advisor.GetAdvice(enemy), plan->advice);
  EXPECT_EQ(plan->advice->optionType, DiplomaticOption::DeclareWar);
}

TEST_F(ComputerFleet, AConquerorTurnsToThoseWhoAreLeft) {
  constexpr int lost = 2;
  for (const auto& [race, votes] : {std::pair{own, 100}, {lost, 100}, {enemy, 300}}) {
    turnHistory[race].assign(2, {});
    turnHistory[race][0].planetValue = votes;  // he wants the one that is most like him
    Race(race).relation[own] = Relation::Hostile;
  }
  Race(own).relation[own] = Relation::Alliance;
  Race(own).relation[enemy] = Relation::Neutral;
  FindPlanet(Race(enemy).GetCapitalPlanet())->climate = FindPlanet(Race(own).GetCapitalPlanet())->climate;
  const u32 ship = MakeShip(own, ShipType::Cruiser);
  for (auto& sector : GetTaskForceExtension(FindObject(ship)->taskForceId).supplyRange) sector.set();
  const std::vector<AiDialogOption> demands = {AiDialogOption(DialogMenu::Demands, 11),
                                               AiDialogOption(DialogMenu::Demands, 12)};
  BaseAdvisor& advisor = *Race(own).advisor;
  const auto plan = CreateSituationPlan(SituationPlanType::Conquest);
  const auto isDemanding = [&] {
    for (int turn = 0; turn < 50; ++turn) plan->Process({own, enemy, advisor, demands});  // not in every turn
    return advisor.GetAdvice(enemy) != nullptr;
  };
  EXPECT_FALSE(isDemanding());
  game->DefeatRace(lost);
  EXPECT_TRUE(isDemanding());
}

TEST_F(ComputerFleet, ItsBudgetsFollowItsPhilosophyAndWhatWasSaved) {
  constexpr i32 million = 1000000;
  const struct {
    const char* name;
    bool atWar;
    i32 income, savedForColonies;
    std::array<double, 4> percent;  // of the money: for colonies, security, war, development
  } cases[] = {{"peace", false, million, 0, {30, 20, 5, 45}},
               {"savings count like income", false, million, million, {65, 10, 2.5, 22.5}},
               {"debts don't", false, million, -million, {30, 20, 5, 45}},
               {"without income only savings count", false, -million, million, {100, 0, 0, 0}},
               {"war, which takes a quarter of the security", true, million, 0, {15, 22.5, 47.5, 15}}};
  for (const auto& row : cases) {
    StartNewGalaxy({.races = 4});
    gameState.turn = 2160;
    CRace& race = Race(own);
    raceDefinitions[own].philosophy = Philosophy::Expansionist;
    race.temperament = Temperament::Passive;
    if (row.atWar) race.relation[enemy] = Relation::AtWar;
    race.turnIncome = row.income;
    race.treasury = 100 * million;
    race.scoutMissionLimit = 99;  // else what its scouts don't need goes into development
    const std::array budgets = {&race.colonisationBudget, &race.securityBudget, &race.warBudget,
                                &race.developmentBudget};
    for (i32* budget : budgets) *budget = 0;
    race.colonisationBudget = row.savedForColonies;
    race.ProcessAiTurn();
    const std::array spent = {race.colonisationSpent, race.securitySpent, race.warSpent, race.developmentSpent};
    for (std::size_t i = 0; i < budgets.size(); ++i) {
      EXPECT_NEAR((*budgets[i] + spent[i]) / double(million), row.percent[i], 0.5) << row.name << " " << i;
    }
  }
}

TEST_F(ComputerFleet, AStronglyHeldColonyIsBombardedUntilTheTroopsSuffice) {
  const u32 colony = Race(enemy).GetCapitalPlanet(), object = CapitalObject(enemy);
  const u32 ship = MakeShip(own, ShipType::Cruiser);
  for (auto& sector : GetTaskForceExtension(FindObject(ship)->taskForceId).supplyRange) sector.set();
  const auto plan = [&] {
    CreateSituationPlan(SituationPlanType::WarStrategy)->Process({own, enemy, *Race(own).advisor, {}});
    std::vector<Order> orders;
    for (const TargetList::TargetTy& target : Race(own).tactician->targets) {
      if (target.targetId == object) orders.push_back(target.order);
    }
    return orders;
  };
  const auto isInvasion = testing::UnorderedElementsAre(Order::AttackColony, Order::InvadePlanet);
  const auto isBombardment = ElementsAre(Order::DestroyColony);
  FindPlanet(colony)->troops[enemy] = 1000;
  EXPECT_THAT(plan(), isInvasion);
  FindPlanet(colony)->troops[enemy] = 100000;
  EXPECT_THAT(plan(), isBombardment);

  std::vector<u32> transports;
  while (transports.size() < 40) {
    transports.push_back(MakeShip(own, ShipType::Transport));
    FindObject(transports.back())->specialKind[0] = Special::TroopPods;
  }
  EXPECT_THAT(plan(), isBombardment) << "it has only begun";
  gameState.turn += 50;
  EXPECT_THAT(plan(), isInvasion);
  gameState.turn += 50;
  EXPECT_THAT(plan(), isBombardment) << "the invasion has led to nothing";
}

TEST_F(ComputerFleet, APromisedAttackStaysATargetOffTheWay) {
  const auto isFarther = [&](u32 a, u32 b) {
    const GalaxyPoint home = PositionOf(*FindObject(CapitalObject(own)));
    return MapDistance(PositionOf(*FindPlanetObject(a)), home) > MapDistance(PositionOf(*FindPlanetObject(b)), home);
  };
  std::vector<u32> colonies;
  for (u32 id = 1; id <= game->planetCount && colonies.size() < 6; ++id) {
    if (GetSystemOwner(-1, FindPlanet(id)->starId) == -1 && game->ColonizePlanet(id, enemy)) colonies.push_back(id);
  }
  std::ranges::sort(colonies, isFarther);
  const u32 ship = MakeShip(own, ShipType::Cruiser);
  for (auto& sector : GetTaskForceExtension(FindObject(ship)->taskForceId).supplyRange) sector.set();
  const auto follow = [&] {
    CreateSituationPlan(SituationPlanType::WarStrategy)->Process({own, enemy, *Race(own).advisor, {}});
  };
  const TargetList& targets = Race(own).tactician->targets;
  const u32 farthest = FindPlanet(colonies.front())->planetObjectId;
  const auto isTarget = [&] { return targets.Find(farthest, TargetList::anyOrder) != nullptr; };
  Race(own).ApplyProposal(DiplomaticOption::AttackColony, 2, 1, int(colonies.front()));
  follow();
  EXPECT_TRUE(isTarget());
  Race(own).agreements[2].value[Agreement::AttackAid] = 0;
  follow();
  EXPECT_FALSE(isTarget());
}

TEST_F(ComputerFleet, APromisedBlockadeSendsShipsForTwentyTurns) {
  constexpr int ally = 2;
  const u32 capital = Race(enemy).GetCapitalPlanet();
  const TargetList& targets = Race(own).tactician->targets;
  const auto isTarget = [&] { return targets.Find(CapitalObject(enemy), Order::AttackColony) != nullptr; };
  const auto promise = [&] { Race(own).ApplyProposal(DiplomaticOption::BlockadeColony, ally, 1, int(capital)); };
  promise();
  EXPECT_TRUE(isTarget());
  EXPECT_FALSE(Race(own).advisor->HasWarIntents());
  EXPECT_EQ(Race(own).GetAgreementTurnsLeft(ally, Agreement::Blockade), 20);
  Race(own).ClearAgreement(ally, Agreement::Blockade);
  EXPECT_FALSE(isTarget());
  promise();
  const int player = int(game->playerRaceId);
  Race(own).ApplyProposal(DiplomaticOption::AttackColony, player, 1, int(capital));
  Race(own).ClearAgreement(player, Agreement::AttackAid);
  EXPECT_TRUE(isTarget()) << "the other ally still counts on it";
  Race(own).ApplyProposal(DiplomaticOption::BlockadeColony, ally, 1, int(Race(player).GetCapitalPlanet()));
  EXPECT_FALSE(isTarget()) << "one blockade for each ally";
  promise();
  Race(own).ApplyProposal(DiplomaticOption::LiftBlockade, enemy, 0, 0);  // he has talked them out of it
  EXPECT_FALSE(isTarget());
  EXPECT_EQ(Race(own).GetBlockadeTarget(ally), 0u);
}

TEST_F(ComputerFleet, APlanOfUnknownKindSpoilsTheSave) {
  std::stringstream stream;
  for (const u32 value : {0u, 1u, 1u, 1u}) stream.write(reinterpret_cast<const char*>(&value), 4);
  stream.put(1);
  for (const u32 value : {77u, 0u}) stream.write(reinterpret_cast<const char*>(&value), 4);
  BaseAdvisor().Load(stream, programVersion);
  EXPECT_TRUE(stream.fail());
}

TEST_F(ComputerFleet, AdviceExpiresAfterItsTurns) {
  const struct {
    i32 acted, duration;
    u32 turn;
    bool expired;
  } cases[] = {{0, 5, 2300, false},   {2160, -1, 2300, false}, {2160, 5, 2165, false},
               {2160, 5, 2166, true}, {2160, 0, 2160, false},  {2160, 0, 2161, true}};
  for (const auto& entry : cases) {
    Advice advice;
    advice.actedTurn = entry.acted;
    advice.duration = entry.duration;
    gameState.turn = entry.turn;
    EXPECT_EQ(advice.HasExpired(), entry.expired) << entry.acted << " + " << entry.duration << " in " << entry.turn;
  }
}

}  // namespace
