#include <gmock/gmock.h>

#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/combat/CombatInstance.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/Launches.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Colour.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/PlainDoor.h"
#include "game/saves/SaveGame.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

namespace {

// Somebody sits before the screen, and only notes that he is asked.
class WatchedDoor : public PlainDoor {
 public:
  bool ShowInvadeBombardPrompt(bool, bool) override { return invasionOffered = true; }
  bool ShowCombatSelectionPrompt() override { return combatOffered = true; }

  bool invasionOffered = false, combatOffered = false;
};

class Combats : public BattleFixture {
 protected:
  // Asks the director as the rounds do when their twentieth is over. How many steps the search took.
  int ScanGalaxy() {
    tactical.tacticalRound = scanRound;
    int steps = 0;
    do {
      InitAppSignals().roundStarted.Emit(scanRound);
      ++steps;
    } while (InitViewSignals().scanPendingQuery.CallFirstSlot().value && steps < 100);
    return steps;
  }

  void Begin(const std::vector<u32>& attackers, const std::vector<u32>& defenders) {
    InitViewSignals().startCombat.Emit(attackers, defenders, SubSector(1, emptyCell), attackers.front(),
                                       defenders.front());
  }

  // All its planets become the race's. The objects that stand for them.
  std::vector<u32> SettleHomeSystem(int race) {
    std::vector<u32> colonies;
    for (const u32 id : PlanetsOf(*FindStar(FindPlanet(game->races[race]->GetCapitalPlanet())->starId))) {
      if (FindPlanet(id)->owner == -1) game->ColonizePlanet(id, race);
      colonies.push_back(FindPlanet(id)->planetObjectId);
    }
    EXPECT_GT(colonies.size(), 1u);
    return colonies;
  }

  // The first of them leads.
  std::vector<u32> SendTo(u32 colony, int race, const std::vector<ShipType>& types) {
    std::vector<u32> ships;
    for (const ShipType type : types) {
      ships.push_back(Create(MakeDesign(race, type)));
      game->SetShipPosition(ships.back(), Ship(colony).positionX + 20, Ship(colony).positionY);
      game->FireArriveAtSector(ships.back());
    }
    return ships;
  }

  CombatResults Results() {
    CombatResults results;
    InitViewSignals().combatResults.Emit(results);
    return results;
  }
};

TEST_F(Combats, APeacefulGalaxyIsSearchedInShortSteps) {
  EXPECT_EQ(ScanGalaxy(), 13);
  EXPECT_FALSE(IsCombatRunning());
}

TEST_F(Combats, EnemiesInOnePlaceFightUnlessTheOddsAreBad) {
  struct {
    Relation relation;
    u32 attackers, defenders;  // only the attackers can look for a fight
    bool fight;
  } cases[] = {{Relation::AtWar, 2, 2, true},
               {Relation::AtWar, 1, 2, false},
               {Relation::Neutral, 2, 2, false},
               {Relation::Alliance, 2, 2, false}};
  for (const auto& c : cases) {
    SetRelation(red, blue, c.relation);
    std::vector<u32> ships;
    for (u32 i = 0; i < c.attackers; ++i) ships.push_back(Create(MakeDesign(red, ShipType::Cruiser), 1));
    for (u32 i = 0; i < c.defenders; ++i) {
      ships.push_back(Create(MakeDesign(blue, ShipType::Cruiser), 2));
      Ship(ships.back()).coreComponent[CoreSlot::Engine] = 0;
    }
    InitAppSignals().turnStarted.Emit(gameState.turn);
    ScanGalaxy();
    EXPECT_EQ(IsCombatRunning(), c.fight) << "relation " << ToNumber(c.relation) << ", " << c.attackers;
    InitViewSignals().endCombat.Emit();
    for (const u32 ship : ships) game->DestroyShip(ship, 0, true);
  }
}

TEST_F(Combats, TheGameStandsStillMeanwhileAndGoesOnAfterwards) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  const std::vector<u32> order = tactical.tacticalShipOrder;
  tactical.tacticalRound = 9;
  tactical.tacticalPhase = 4;
  tactical.tacticalShipCursor = 2;
  Begin({a}, {b});
  ASSERT_TRUE(IsCombatRunning());
  EXPECT_EQ(tactical.tacticalRound, 1u);
  EXPECT_THAT(tactical.tacticalShipOrder, testing::ElementsAre(a, b));
  Begin({b}, {a});  // refused: the order of the game would be lost
  EXPECT_THAT(tactical.tacticalShipOrder, testing::ElementsAre(a, b));

  const u32 newcomer = Create(MakeDesign(red, ShipType::Scout));
  EXPECT_THAT(tactical.tacticalShipOrder, testing::ElementsAre(a, b, newcomer));
  const u32 stranger = game->CreateShip(MakeDesign(blue, ShipType::Scout), 0, 2, 1, 1, 1, DesignBranch::Invasion, 0, 0,
                                        TargetKind::None, nullptr);
  game->DestroyShip(b, a, false);
  EXPECT_FALSE(IsCombatRunning()) << "one side has nothing left";
  EXPECT_EQ(tactical.tacticalRound, 9u);
  EXPECT_EQ(tactical.tacticalPhase, 4u);
  EXPECT_EQ(tactical.tacticalShipCursor, 2u);
  EXPECT_THAT(tactical.tacticalShipOrder, testing::IsSupersetOf(order));
  EXPECT_THAT(tactical.tacticalShipOrder, testing::IsSupersetOf({newcomer, stranger}));
}

TEST_F(Combats, ANewGameKnowsNothingOfTheOldOnesCombat) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  Begin({a}, {b});
  StartNewGalaxy({.races = 4, .seed = 8});
  EXPECT_FALSE(IsCombatRunning());
  EXPECT_EQ(ScanGalaxy(), 13);
}

TEST_F(Combats, AShipOutsideACombatStillActsAfterASaveFromIt) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser)),
            other = Create(MakeDesign(red, ShipType::Scout));
  Begin({a}, {b});
  ASSERT_TRUE(SaveGame(7, "In battle", false));
  ASSERT_TRUE(LoadGame(7, false));
  EXPECT_FALSE(IsCombatRunning());
  EXPECT_THAT(tactical.tacticalShipOrder, testing::IsSupersetOf({a, b, other}));
}

TEST_F(Combats, TheAccountNamesWhatWasLostAndWhatChangedHands) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser)),
            c = Create(MakeDesign(blue, ShipType::Scout));
  Begin({a}, {b, c});
  const GUID lost = Ship(b).guid;
  game->DestroyShip(b, a, false);
  const CombatResults results = Results();
  ASSERT_EQ(results.destroyed.size(), 1u);
  EXPECT_TRUE(IsEqualGuid(results.destroyed[0].guid, lost));
  EXPECT_NE(results.destroyed[0].order, ShipAction::Free) << "as it was before";
  EXPECT_EQ(results.survivors.size(), 2u);
  EXPECT_THAT(results.attackerRaces, testing::ElementsAre(red));
  const auto scores = InitViewSignals().teamScoresQuery.CallFirstSlot(blue).value;
  EXPECT_GT(scores.enemy, scores.own);
}

TEST_F(Combats, ItEndsAfterTheFiftiethRound) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  Begin({a}, {b});
  InitAppSignals().roundEnded.Emit(49);
  EXPECT_TRUE(IsCombatRunning());
  InitAppSignals().roundEnded.Emit(50);
  EXPECT_FALSE(IsCombatRunning());
}

TEST_F(Combats, WhoFleesGoesHomeWhenHisSideHasNothingLeft) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  TASKFORCE_DEF& taskForce = *FindTaskForce(Ship(b).taskForceId);
  taskForce.targetId = FindPlanet(game->races[red]->GetCapitalPlanet())->planetObjectId;
  taskForce.targetKind = TargetKind::Object;
  Begin({a}, {b});
  GetObjectExtension(b).SetReady();
  GetObjectExtension(b).BeginFade();
  EXPECT_FALSE(IsCombatRunning());
  EXPECT_EQ(taskForce.order, Order::ReturnHome);
  EXPECT_EQ(taskForce.targetId, 0u) << "an invasion there is no concern of his any more";
  EXPECT_EQ(FindPlanet(taskForce.orbitPlanet)->owner, blue);
}

TEST_F(Combats, WhoFleesDoesNotTakeTheWinnersHome) {
  const u32 cruiser = Create(MakeDesign(red, ShipType::Cruiser)),
            transport = Create(MakeDesign(red, ShipType::Transport)),
            enemy = Create(MakeDesign(blue, ShipType::Cruiser));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(transport, Ship(cruiser).taskForceId));
  Begin({cruiser, transport}, {enemy});
  GetObjectExtension(transport).SetReady();
  GetObjectExtension(transport).BeginFade();
  ASSERT_TRUE(IsCombatRunning());
  game->DestroyShip(enemy, cruiser, false);
  EXPECT_FALSE(IsCombatRunning());
  EXPECT_EQ(FindTaskForce(Ship(cruiser).taskForceId)->order, Order::None);
}

TEST_F(Combats, AFleetThatRetreatsLeavesTogether) {
  std::vector<u32> fleet;
  for (int i = 0; i < 6; ++i) fleet.push_back(Create(MakeDesign(red, ShipType::Cruiser)));
  Begin(fleet, {Create(MakeDesign(int(game->playerRaceId), ShipType::Scout))});
  for (const u32 ship : fleet) GetObjectExtension(ship).SetReady();
  int rounds = 0;
  InitAppSignals().roundEnded.Connect(&rounds, [&](unsigned) { rounds += IsCombatRunning(); });
  PlayTacticalRounds();
  InitAppSignals().roundEnded.Disconnect(&rounds);
  EXPECT_EQ(rounds, 1) << "they turn away in the first and are gone in the second";
}

TEST_F(Combats, NobodyWaitsForAnotherFleetWhenTheChosenOneIsLost) {
  std::vector<u32> own;
  for (int i = 0; i < 4; ++i) own.push_back(Create(MakeDesign(int(game->playerRaceId), ShipType::Cruiser)));
  const u32 enemy = Create(MakeDesign(red, ShipType::Cruiser));
  Begin(own, {enemy});
  game->SetShipPosition(own[2], Ship(enemy).positionX + 20, Ship(enemy).positionY);  // whom the rounds follow then
  tactical.tacticalShipOrder = {own[0], enemy, own[1], own[2], own[3]};
  TakeCommand();
  PlayTacticalRounds();
  ASSERT_EQ(tactical.selectedObject, own[0]);
  gameState.focusTaskForce = Ship(own[3]).taskForceId;
  tactical.tacticalFocusLockPending = true;
  game->DestroyShip(own[3], enemy, false);
  ResumeTacticalRound();
  PlayTacticalRounds();
  EXPECT_EQ(tactical.selectedObject, own[1]);
}

TEST_F(Combats, WhoSkipsToTheEndLosesNoTurn) {
  const u32 own = Create(MakeDesign(int(game->playerRaceId), ShipType::Cruiser)),
            enemy = Create(MakeDesign(red, ShipType::Cruiser));
  Begin({own}, {enemy});
  TakeCommand();
  PlayTacticalRounds();
  ASSERT_EQ(tactical.selectedObject, own);
  const u32 power = Ship(own).power;
  SkipTacticalCombatToEnd();
  EXPECT_LT(Ship(own).power, power) << "it has fired";
}

TEST_F(Combats, ItDrawsTheShipsTogetherFaceToFace) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser)),
            c = Create(MakeDesign(blue, ShipType::Scout));
  const GalaxyPoint middle = CellCentre({1, emptyCell});
  game->SetShipPosition(b, middle.x, middle.y);
  for (const i32 away : {300, 20}) {
    game->SetShipPosition(a, middle.x + away, middle.y);
    game->SetShipPosition(c, middle.x, middle.y + 250);
    Begin({a}, {b, c});
    EXPECT_NEAR(MapDistance(CentreOf(Ship(a)), CentreOf(Ship(b))), 80, 3) << "from " << away;
    EXPECT_LE(MapDistance(CentreOf(Ship(c)), CentreOf(Ship(b))), 30);
    EXPECT_EQ(Ship(a).facing, *HeadingToward(PositionOf(Ship(a)), CentreOf(Ship(b))));
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, AMissileStrikesTheSideThatItComesFrom) {
  const u32 target = Create(MakeDesign(blue, ShipType::Cruiser)), launcher = Create(MakeDesign(red, ShipType::Cruiser));
  const GalaxyPoint at = PositionOf(Ship(target));
  for (const GalaxyPoint way : {GalaxyPoint{-40, 0}, {40, 0}, {0, -40}, {0, 40}}) {
    game->SetShipPosition(launcher, at.x + way.x, at.y + way.y);
    ASSERT_TRUE(game->LaunchMissile(launcher, WeaponTech::NuclearMissiles, 1, Mount::Regular, 1, target,
                                    TargetKind::Object, false));
    const u32 missile = gameState.objectCount;
    ASSERT_EQ(Ship(missile).shipType, ShipType::Missile);
    game->SetMoveDestination(missile, target, TargetKind::Object);
    game->SetShipPosition(missile, Ship(missile).moveTargetX, Ship(missile).moveTargetY);
    EXPECT_EQ(GetStruckShieldSide(missile, target, TargetKind::Object),
              GetStruckShieldSide(launcher, target, TargetKind::Object));
  }
}

TEST_F(Combats, ABattleOfEqualsCostsShips) {
  int lost = 0;
  InitObjectSignals().shipDestroyed.Connect(&lost, [&](unsigned) { ++lost; });
  for (const int race : {red, blue, red, blue}) {
    SHIP_DESIGN gunship = MakeDesign(race, ShipType::Cruiser);
    std::ranges::fill(gunship.emplacements, u8(6));
    Create(gunship);
  }
  game->StartTurn();
  PlayTacticalRounds();
  InitObjectSignals().shipDestroyed.Disconnect(&lost);
  EXPECT_GT(lost, 0);
  EXPECT_FALSE(IsCombatRunning());
}

TEST_F(Combats, WhomThePlayerAttacksInPeaceIsAnEnemyForThatCombat) {
  constexpr int green = 2;
  const int player = int(game->playerRaceId);
  const auto make = [&](int race) {
    SHIP_DESIGN gunship = MakeDesign(race, ShipType::Cruiser);
    std::ranges::fill(gunship.emplacements, u8(6));
    return Create(gunship);
  };
  const auto findTarget = [&](u32 ship) { return game->ChooseCombatTarget(ship, 0, TargetKind::None).id; };
  SetRelation(red, blue, Relation::Neutral);
  for (const int race : {red, blue, green}) SetRelation(player, race, Relation::Neutral);
  const u32 own = make(player), other = make(red), victim = make(blue), guest = make(green);
  Begin({other}, {victim});
  EXPECT_EQ(findTarget(other), 0u) << "computer races keep their peace";
  InitViewSignals().endCombat.Emit();

  EXPECT_EQ(findTarget(own), 0u);
  Begin({own}, {victim, guest});
  EXPECT_EQ(findTarget(own), victim) << "not who only stands by him";
  EXPECT_EQ(findTarget(victim), own);
  const GUID first = Ship(own).guid, second = Ship(victim).guid;
  PlayTacticalRounds();
  EXPECT_FALSE(FindSameObject(own, first) && FindSameObject(victim, second)) << "no draw without a shot";
}

TEST_F(Combats, AnAttackOnAPartnerEndsTheTreaty) {
  constexpr int green = 2;
  const int player = int(game->playerRaceId);
  using enum DiplomaticOption;
  const struct {
    const char* what;
    int attacker, defender;
    DiplomaticOption treaty;
    int councilLeader;
    bool ends, told;
  } cases[] = {{"the player's attack", player, blue, Armistice, -1, true, true},
               {"an attack on the player", red, player, Alliance, -1, true, true},
               {"one among others", red, blue, Alliance, -1, true, false},
               {"an ally, while relations are frozen", player, blue, Alliance, blue, false, false}};
  for (const auto& [what, attacker, defender, treaty, councilLeader, ends, told] : cases) {
    SCOPED_TRACE(what);
    const auto sign = [&](int a, int b) {
      SetRelation(a, b, treaty == Alliance ? Relation::Neutral : Relation::AtWar);
      game->races[a]->ApplyProposal(treaty, b, 1, 0);
      game->races[b]->ApplyProposal(treaty, a, 1, 0);
    };
    const auto isInForce = [&](int a, int b) {
      return treaty == Alliance ? quorvex_helpers::AreAllied(a, b) && quorvex_helpers::AreAllied(b, a)
                                : quorvex_helpers::HasArmistice(a, b) && quorvex_helpers::HasArmistice(b, a);
    };
    gameState.councilWinnerRace = -1;
    sign(attacker, defender);
    sign(attacker, green);
    ASSERT_TRUE(isInForce(attacker, defender));
    gameState.councilWinnerRace = councilLeader;
    TurnMessages.clear();
    Begin({Create(MakeDesign(attacker, ShipType::Cruiser))},
          {Create(MakeDesign(defender, ShipType::Cruiser)), Create(MakeDesign(green, ShipType::Cruiser))});
    EXPECT_EQ(isInForce(attacker, defender), !ends);
    EXPECT_TRUE(isInForce(attacker, green)) << "who only takes part keeps his";
    EXPECT_EQ(std::ranges::count(TurnMessages[MessageCategory::Diplomacy], TurnMessageId::Deal, &TurnMessage::id),
              told);
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, NobodyLandsBeneathAStationThatStillFires) {
  game->door = std::make_unique<WatchedDoor>();
  auto& door = static_cast<WatchedDoor&>(*game->door);
  const u32 planet = FindPlanet(game->races[blue]->GetCapitalPlanet())->planetObjectId;
  std::ranges::fill(Ship(planet).weaponComponent, WeaponTech::None);
  const u32 transport = Create(MakeDesign(int(game->playerRaceId), ShipType::Transport));
  Ship(transport).soldiers = 5000;
  const u32 station = Create(MakeDesign(blue, ShipType::Cruiser));
  Ship(station).shipType = ShipType::Station;
  for (const bool isArmed : {true, false}) {
    if (!isArmed) std::ranges::fill(Ship(station).weaponComponent, WeaponTech::None);
    Begin({transport}, {planet, station});
    InitViewSignals().combatOver.Emit();
    EXPECT_EQ(door.invasionOffered, !isArmed);
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, NobodyLandsOnAnAlly) {
  game->door = std::make_unique<WatchedDoor>();
  auto& door = static_cast<WatchedDoor&>(*game->door);
  const int player = int(game->playerRaceId);
  SetRelation(player, red, Relation::Alliance);
  gameState.councilWinnerRace = red;  // the fight doesn't end the alliance
  const u32 transport = Create(MakeDesign(player, ShipType::Transport));
  Ship(transport).soldiers = 5000;
  const u32 allied = game->races[red]->GetCapitalPlanet(), hostile = game->races[blue]->GetCapitalPlanet();
  std::vector<u32> defenders;
  for (const u32 planet : {allied, hostile}) {
    defenders.push_back(FindPlanet(planet)->planetObjectId);
    std::ranges::fill(Ship(defenders.back()).weaponComponent, WeaponTech::None);
    Begin({transport}, defenders);
    InitViewSignals().combatOver.Emit();
    EXPECT_EQ(door.invasionOffered, planet == hostile);
    InitViewSignals().endCombat.Emit();
  }
  EXPECT_EQ(FindOpenPlanet(defenders), hostile);
}

TEST_F(Combats, ThePlayerIsAskedAboutHisEnemiesBeforeHisFriends) {
  constexpr int green = 2;
  const int player = int(game->playerRaceId);
  SetRelation(player, red, Relation::Alliance);
  SetRelation(player, blue, Relation::AtWar);
  SetRelation(player, green, Relation::Neutral);
  for (const int race : {player, player, player, red, blue, green}) Create(MakeDesign(race, ShipType::Cruiser));
  const auto& groups = *InitViewSignals().pendingGroupsQuery.CallFirstSlot().value;
  for (u32 seed = 1; seed <= 5; ++seed) {
    SeedDraws(seed);
    InitAppSignals().turnStarted.Emit(gameState.turn);
    game->races[player]->engageSectors.insert(SubSector(1, emptyCell));
    InitAppSignals().roundStarted.Emit(1);
    std::vector<int> races;
    for (const CombatantGroup& group : groups) races.push_back(int(Ship(group.defenderShip).owner));
    EXPECT_THAT(races, testing::ElementsAre(blue, green, red)) << "seed " << seed;
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, ThePlayerIsAskedFirstAboutTheColonyThatHisShipsAreSentTo) {
  const int player = int(game->playerRaceId);
  SetRelation(player, blue, Relation::AtWar);
  const std::vector<u32> colonies = SettleHomeSystem(blue);
  const std::vector<u32> ships = SendTo(colonies[0], player, {ShipType::Transport, ShipType::Cruiser});
  Ship(ships[0]).soldiers = 4000;
  const auto& groups = *InitViewSignals().pendingGroupsQuery.CallFirstSlot().value;
  game->door = std::make_unique<WatchedDoor>();
  for (const bool bombs : {true, false}) {
    for (const u32 colony : colonies) {
      SetTaskForceOrder(Ship(ships[1]).taskForceId, colony, &Player(), bombs ? Order::DestroyColony : Order::Stop,
                        TargetKind::Object);
      const u32 neighbour = colonies[colonies[0] == colony];  // the bombers would destroy it, too
      SetTaskForceOrder(Ship(ships[0]).taskForceId, Ship(bombs ? neighbour : colony).planetId, &Player(),
                        Order::InvadePlanet, TargetKind::Planet);
      for (const int year : {1, 2}) {
        InitAppSignals().turnStarted.Emit(gameState.turn);
        ScanGalaxy();
        ASSERT_EQ(groups.size(), colonies.size()) << "its neighbours may be what the others have come for";
        EXPECT_EQ(groups[0].defenderShip, colony) << bombs << " in year " << year;
        // The colony has held out, and their order ends.
        SetTaskForceOrder(Ship(ships[0]).taskForceId, 0, &Player(), Order::Stop, 0);
      }
    }
  }
}

TEST_F(Combats, AComputerRaceAttacksTheColonyThatItIsToDestroy) {
  const std::vector<u32> colonies = SettleHomeSystem(blue);
  const u32 bomber = SendTo(colonies[0], red, std::vector(9, ShipType::Cruiser)).back();
  const auto& groups = *InitViewSignals().pendingGroupsQuery.CallFirstSlot().value;
  for (const u32 colony : colonies) {
    SetTaskForceOrder(Ship(bomber).taskForceId, colony, game->races[red], Order::DestroyColony, TargetKind::Object);
    InitAppSignals().turnStarted.Emit(gameState.turn);
    ScanGalaxy();
    ASSERT_TRUE(IsCombatRunning());
    EXPECT_EQ(groups.back().defenderShip, colony);
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, ThePlayerIsAskedAboutAColonyThatOnlyAStationDefends) {
  game->door = std::make_unique<WatchedDoor>();
  auto& door = static_cast<WatchedDoor&>(*game->door);
  const int player = int(game->playerRaceId);
  SetRelation(player, blue, Relation::AtWar);
  DestroyShips(blue);
  const PLANET_DEF& colony = *FindPlanet(game->races[blue]->GetCapitalPlanet());
  OBJ_DEF& planet = Ship(colony.planetObjectId);
  std::ranges::fill(planet.weaponComponent, WeaponTech::None);
  const u32 cruiser = Create(MakeDesign(player, ShipType::Cruiser));
  game->SetShipPosition(cruiser, planet.positionX + 20, planet.positionY);
  game->FireArriveAtSector(cruiser);
  for (const bool hasStation : {true, false}) {
    if (!hasStation) game->DestroyShip(colony.stationObjectId, 0, true);
    door.combatOffered = false;
    InitAppSignals().turnStarted.Emit(gameState.turn);
    ScanGalaxy();
    EXPECT_EQ(door.combatOffered, hasStation);
  }
}

TEST_F(Combats, ThePlayerIsAskedOnlyWhereAnAttackCanDoSomething) {
  game->door = std::make_unique<WatchedDoor>();
  auto& door = static_cast<WatchedDoor&>(*game->door);
  const int player = int(game->playerRaceId);
  SetRelation(player, blue, Relation::AtWar);
  const u32 own = Create(MakeDesign(player, ShipType::Scout)), other = Create(MakeDesign(blue, ShipType::Scout), 2);
  for (const u32 id : {own, other}) std::ranges::fill(Ship(id).weaponComponent, WeaponTech::None);
  const struct {
    const char* what;
    WeaponTech weapon;
    u32 soldiers;
    Order order;
    bool engaged, asked;
  } cases[] = {{"nothing", WeaponTech::None, 0, Order::None, false, false},
               {"a weapon", WeaponTech::LaserCannon, 0, Order::None, false, true},
               {"a weapon that flees", WeaponTech::LaserCannon, 0, Order::ReturnHome, false, false},
               {"soldiers", WeaponTech::None, 5000, Order::None, false, false},
               {"his order", WeaponTech::None, 0, Order::None, true, true}};
  for (const auto& c : cases) {
    Ship(own).weaponComponent[0] = c.weapon;
    Ship(own).soldiers = c.soldiers;
    FindTaskForce(Ship(own).taskForceId)->order = c.order;
    if (c.engaged) Player().engageSectors.insert(SubSector(1, emptyCell));
    door.combatOffered = false;
    InitAppSignals().turnStarted.Emit(gameState.turn);
    ScanGalaxy();
    EXPECT_EQ(door.combatOffered, c.asked) << c.what;
  }
  Ship(own).soldiers = 5000;
  const GalaxyPoint colony = PlanetCentre(game->races[blue]->GetCapitalPlanet());
  game->SetShipPosition(own, colony.x + 20, colony.y);
  game->FireArriveAtSector(own);
  door.combatOffered = false;
  InitAppSignals().turnStarted.Emit(gameState.turn);
  ScanGalaxy();
  EXPECT_TRUE(door.combatOffered) << "they can land there";
}

TEST_F(Combats, ASecondBattleInAYearOwesNothingToTheFirst) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  Begin({a}, {b});
  GetObjectExtension(a).SetReady();
  ASSERT_TRUE(GetObjectExtension(a).GetPendingAction());
  Ship(a).weaponShots[0] = 0;
  Ship(a).movementPoints = 0;
  tactical.tacticalFocusLock = true;
  InitViewSignals().endCombat.Emit();

  Begin({a}, {b});
  EXPECT_FALSE(GetObjectExtension(a).GetPendingAction()) << "it doesn't flee again";
  EXPECT_FALSE(tactical.tacticalFocusLock) << "the player commands all his ships again";
  EXPECT_EQ(Ship(a).weaponShots[0], Ship(a).weaponShotsPerLoad[0]);
  EXPECT_GT(Ship(a).movementPoints, 0u);
  InitViewSignals().endCombat.Emit();

  int begun = 0;
  InitViewSignals().combatStarted.Connect(&begun,
                                          [&](const auto&, const auto&, const auto&, unsigned, unsigned) { ++begun; });
  Ship(b).crew = 1;
  GetObjectExtension(b).boardingParties[red] = {.total = 1, .parties = {{a, 160, 160, Ship(a).guid}}};
  Begin({a}, {b});
  InitViewSignals().combatStarted.Disconnect(&begun);
  EXPECT_FALSE(IsCombatRunning()) << "who is still aboard takes the last ship before a shot is fired";
  EXPECT_EQ(begun, 0);
}

TEST_F(Combats, AnOrderAgainstWhatIsDestroyedDoesNotComeBack) {
  SetRelation(int(game->playerRaceId), blue, Relation::AtWar);
  const u32 own = Create(MakeDesign(int(game->playerRaceId), ShipType::Cruiser)),
            colony = FindPlanet(game->races[blue]->GetCapitalPlanet())->planetObjectId;
  for (const bool isDestroyed : {false, true}) {
    SetTaskForceOrder(Ship(own).taskForceId, colony, &Player(), Order::DestroyColony, TargetKind::Object);
    InitViewSignals().combatChosen.Emit(
        {own, colony, SubSector(1, emptyCell), {{int(game->playerRaceId), {own}}}, {{blue, {colony}}}}, true);
    ASSERT_TRUE(IsCombatRunning());
    if (isDestroyed) game->DestroyShip(colony, own, false);
    InitViewSignals().combatOver.Emit();
    const TASKFORCE_DEF& taskForce = *FindTaskForce(Ship(own).taskForceId);
    EXPECT_EQ(taskForce.order, isDestroyed ? Order::None : Order::DestroyColony);
    EXPECT_EQ(taskForce.targetId, isDestroyed ? 0 : colony) << "a new ship may get this id";
  }
}

TEST_F(Combats, FightersComeAboardWhenItIsOver) {
  SHIP_DESIGN design = MakeDesign(red, ShipType::Mothership);
  design.specials[0] = Special::FighterBays;
  const u32 carrier = Create(design), lost = Create(design), enemy = Create(MakeDesign(blue, ShipType::Cruiser), 2);
  const auto launch = [&](u32 from) {
    game->SectorBeginLaunchFighters(from, false);
    FinishFighterLaunch();
    return Ship(from).squadronIds[0];
  };
  Begin({carrier, lost}, {enemy});
  const u32 squadron = launch(carrier), orphan = launch(lost);
  ASSERT_TRUE(FindLiveObject(squadron) && FindLiveObject(orphan));
  game->DestroyShip(lost, enemy, false);
  InitViewSignals().endCombat.Emit();
  EXPECT_FALSE(FindLiveObject(squadron));
  EXPECT_EQ(Ship(carrier).fighters, fightersPerBay);
  EXPECT_TRUE(FindLiveObject(orphan));
  game->ProcessMovement();
  EXPECT_FALSE(FindLiveObject(orphan)) << "it has nowhere to land";

  Begin({carrier}, {enemy});
  const u32 last = launch(carrier);
  for (const u32 id : {carrier, last}) {  // the squadron ends the combat by leaving it
    GetObjectExtension(id).SetReady();
    GetObjectExtension(id).BeginFade();
  }
  EXPECT_FALSE(IsCombatRunning());
  EXPECT_FALSE(FindLiveObject(last));
  EXPECT_EQ(Ship(carrier).fighters, fightersPerBay);
}

TEST_F(Combats, CarriersSendTheirFightersAgainstShipsNotPlanets) {
  SHIP_DESIGN design = MakeDesign(red, ShipType::Mothership);
  design.specials[0] = Special::FighterBays;
  const u32 carrier = Create(design), ship = Create(MakeDesign(blue, ShipType::Cruiser), 2),
            planet = FindPlanet(game->races[blue]->GetCapitalPlanet())->planetObjectId;
  std::ranges::fill(Ship(planet).weaponComponent, WeaponTech::None);  // or it would flee
  FindTaskForce(Ship(carrier).taskForceId)->order = Order::DestroyColony;
  for (const u32 target : {planet, ship}) {
    Begin({carrier}, {target});
    game->EngageTarget(carrier, target);
    game->ExecuteShipTurn(carrier, false);
    ASSERT_EQ(Ship(carrier).order, ShipAction::Attack);
    EXPECT_EQ(Ship(carrier).squadronIds[0] != 0, target == ship);
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, EveryBattleBeginsWithAllWeaponsShieldsAndStealth) {
  SHIP_DESIGN design = MakeDesign(red, ShipType::Cruiser);
  design.specials[0] = Special::Shields;
  design.specials[1] = Special::Stealth;
  const u32 a = Create(design), b = Create(MakeDesign(blue, ShipType::Cruiser));
  const auto switchOff = [&] {
    Ship(a).weaponSelected[2] = Ship(a).hangarSelected = 1;
    Ship(a).specialSwitchedOff[0] = Ship(a).specialSwitchedOff[1] = 1;
  };
  const auto isOff = [&] {
    return Ship(a).weaponSelected[2] || Ship(a).hangarSelected || Ship(a).specialSwitchedOff[0] ||
           Ship(a).specialSwitchedOff[1];
  };
  switchOff();
  Begin({a}, {b});
  EXPECT_FALSE(isOff());
  InitViewSignals().endCombat.Emit();

  for (const bool instanced : {true, false}) {
    game->preferences->SetBool("Preference_InstancedCombat", instanced);
    for (const bool stillFights : {true, false}) {
      switchOff();
      std::ranges::fill(Ship(a).shieldFacing, 0u);
      FindTaskForce(Ship(a).taskForceId)->engaged = stillFights;
      InitAppSignals().turnStarted.Emit(gameState.turn);
      EXPECT_EQ(isOff(), stillFights);
      for (u32 round = 0; round < roundsPerTurn; ++round) game->ProcessMovement();
      EXPECT_EQ(Ship(a).shieldFacing[0], stillFights ? 0 : Ship(a).shieldFacingMax);
    }
  }
}

TEST_F(Combats, ShieldsAreLeftOffOnlyForACloakThatCanHideTheShip) {
  SHIP_DESIGN design = MakeDesign(red, ShipType::Cruiser);
  design.specials[0] = Special::Shields;
  design.specials[1] = Special::Cloak;
  const u32 a = Create(design), b = Create(MakeDesign(blue, ShipType::Cruiser));
  for (const ComponentState cloak : {ComponentState::Working, ComponentState::Damaged}) {
    Ship(a).specialSwitchedOff[0] = 1;
    Ship(a).specialStatus[1] = cloak;
    Begin({a}, {b});
    EXPECT_EQ(Ship(a).specialSwitchedOff[0], u32(IsWorking(cloak)));
    InitViewSignals().endCombat.Emit();
  }
}

TEST_F(Combats, WhatTakesNoPartIsHidden) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser)),
            watcher = Create(MakeDesign(red, ShipType::Scout));
  Begin({a}, {b});
  for (const u32 id : {a, watcher}) {
    Colour colour{1, 1, 1, 1};
    InitObjectSignals().objectColour.Emit(id, colour);
    EXPECT_EQ(colour.a, id == a ? 1.0f : 0.0f);
  }
}

TEST_F(Combats, ShipsStandWhereTheyWereOnceTheTurnIsOver) {
  const u32 a = Create(MakeDesign(red, ShipType::Cruiser)), b = Create(MakeDesign(blue, ShipType::Cruiser));
  const GalaxyPoint before = PositionOf(Ship(a));
  Begin({a}, {b});
  game->SetShipPosition(a, before.x, before.y);
  Ship(a).moveTargetX += 500;
  Ship(a).facing = 9;
  InitViewSignals().endCombat.Emit();
  InitAppSignals().turnEnded.Emit(gameState.turn);
  EXPECT_EQ(PositionOf(Ship(a)), before);
  EXPECT_EQ(Ship(a).moveTargetX, before.x);
  EXPECT_EQ(Ship(a).facing, 0u);
}

}  // namespace
