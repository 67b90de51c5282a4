#include <functional>

#include "fleet/FleetFixture.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/GameSettings.h"
#include "foundation/Signals.h"
#include "galaxy/PlainDoor.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

class EngagementRules : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    game->preferences->SetBool("Preference_InstancedCombat", false);  // task forces fight where they meet
    us = computerRaces[0];
    them = computerRaces[1];
    hunter = MakeShip(us, ShipType::Cruiser, InEmptyCell(300, 300));
    prey = MakeShip(them, ShipType::Cruiser, InEmptyCell(350, 300));
    SeeEachOther(hunter, prey);
    Ship(hunter).scanRange = Ship(prey).scanRange = 1000;
    SetRelation(us, them, Relation::AtWar);
  }

  u32 Target() { return game->ChooseCombatTarget(hunter, 0, TargetKind::None).id; }

  int us, them;
  u32 hunter, prey;
};

TEST_F(EngagementRules, SquadronsAndArmedPlanetsFindTargetsWithTheFirstScanners) {
  ASSERT_EQ(game->races[us]->GetTechLevel(Tech::Scanners), 1);
  const u32 squadron =
      game->CreateShip(fighterDesigns[us], 0, 0, 0, 0, 0, DesignBranch::Invasion, hunter, 0, TargetKind::None, nullptr);
  const u32 capital = game->races[us]->GetCapitalPlanet();
  FindPlanet(capital)->defenceLevel[Defence::Beams] = 1;
  quorvex_helpers::RefitPlanetDefences(capital, us, Defence::Beams);
  for (const u32 attacker : {squadron, FindPlanet(capital)->planetObjectId}) {
    game->SetShipPosition(prey, Ship(attacker).positionX + 100, Ship(attacker).positionY);
    SeeEachOther(attacker, prey);
    EXPECT_EQ(game->ChooseCombatTarget(attacker, 0, TargetKind::None).id, prey) << ToNumber(Ship(attacker).shipType);
  }
}

TEST_F(EngagementRules, BombsArePointedAtPlanetsOnly) {
  OBJ_DEF& ship = Ship(hunter);
  const u32 colony = FindPlanet(game->races[them]->GetCapitalPlanet())->planetObjectId;
  std::ranges::fill(ship.weaponComponent, WeaponTech::None);
  ship.weaponShots[0] = 1;
  ship.weaponMount[0] = Mount::Regular;
  for (const WeaponTech weapon : {WeaponTech::LaserCannon, WeaponTech::FusionBomb}) {
    ship.weaponComponent[0] = weapon;
    EXPECT_TRUE(game->CanAnyWeaponEngage(hunter, colony));
    EXPECT_EQ(game->CanAnyWeaponEngage(hunter, prey), weapon == WeaponTech::LaserCannon);
  }
}

TEST_F(EngagementRules, WhoIsATarget) {
  EXPECT_EQ(Target(), prey);

  SetRelation(us, them, Relation::Neutral);
  EXPECT_EQ(Target(), 0u);
  Ship(prey).provocation[us] = 5;  // it has fired at us
  EXPECT_EQ(Target(), prey);
  Ship(prey).provocation[us] = 0;

  SetRelation(us, them, Relation::AtWar);
  game->races[us]->agreements[them].value[Agreement::Armistice] = 1;
  EXPECT_EQ(Target(), 0u);
  game->races[us]->agreements[them].value[Agreement::Armistice] = 0;

  Ship(prey).visibility.unsettled[us] = 0;
  EXPECT_EQ(Target(), 0u);
  Ship(prey).visibility.unsettled[us] = 1;
  Ship(prey).crew = 0;
  EXPECT_EQ(Target(), 0u);
  Ship(prey).crew = 10;
  game->SetShipPosition(prey, Ship(hunter).positionX + 201, Ship(hunter).positionY);
  Ship(prey).visibility.unsettled[us] = 1;
  EXPECT_EQ(Target(), 0u);
}

TEST_F(EngagementRules, OnlyTheOrderedColonyIsDestroyed) {
  const u32 neighbour = FindPlanet(game->races[them]->GetCapitalPlanet())->planetObjectId,
            goal = MakeShip(them, ShipType::Cruiser, InEmptyCell(340, 300));
  Ship(goal).shipType = ShipType::Planet;
  for (const u32 colony : {neighbour, goal}) {
    Disarm(colony);
    game->SetShipPosition(colony, Ship(hunter).positionX + 30, Ship(hunter).positionY);
    SeeEachOther(hunter, colony);
  }
  game->DestroyShip(prey, 0, true);
  EXPECT_EQ(Target(), 0u);
  SetTaskForceOrder(Ship(hunter).taskForceId, goal, game->races[us], Order::DestroyColony, TargetKind::Object);
  EXPECT_EQ(Target(), goal);
  Ship(goal).locked = 1;
  EXPECT_EQ(Target(), 0u) << "its neighbour is spared";
}

TEST_F(EngagementRules, AColonyIsOnlyDestroyedWhenNobodyFiresWhomTheShipCanHarm) {
  const u32 colony = FindPlanet(game->races[them]->GetCapitalPlanet())->planetObjectId;
  Disarm(colony);
  game->SetShipPosition(colony, Ship(hunter).positionX + 10, Ship(hunter).positionY);
  SeeEachOther(hunter, colony);
  SetTaskForceOrder(Ship(hunter).taskForceId, colony, game->races[us], Order::DestroyColony, TargetKind::Object);
  Ship(colony).provocation[us] = 5000;  // it had missiles once
  const OBJ_DEF attacker = Ship(hunter), enemy = Ship(prey);
  const struct {
    const char* what;
    std::function<void()> change;
    u32 target;
  } cases[] = {{"a new enemy", [] {}, prey},
               {"one who is out of range", [&] { std::ranges::fill(Ship(hunter).weaponRange, 20); }, prey},
               {"an enemy without arms", [&] { Disarm(prey); }, colony},
               {"one whose weapons are wrecked",
                [&] { std::ranges::fill(Ship(prey).weaponState, ComponentState::Destroyed); }, colony},
               {"one who has lost his generator",
                [&] { Ship(prey).coreState[CoreSlot::Generator] = ComponentState::Destroyed; }, colony},
               {"when all but the ship's bombs have been fired in this round",
                [&] {
                  Ship(hunter).weaponComponent[0] = WeaponTech::FusionBomb;
                  std::fill_n(Ship(hunter).weaponShots + 1, weaponSlots - 1, 0);
                  Ship(prey).provocation[us] = 500000;
                },
                colony},
               {"when all but its bombs are switched off",
                [&] {
                  Ship(hunter).weaponComponent[0] = WeaponTech::FusionBomb;
                  std::fill_n(Ship(hunter).weaponSelected + 1, weaponSlots - 1, 1);
                  Ship(prey).provocation[us] = 500000;
                },
                colony},
               {"when the ship has bombs, but no power for its beams",
                [&] {
                  Ship(hunter).weaponComponent[0] = WeaponTech::FusionBomb;
                  Ship(hunter).power = 0;
                },
                colony},
               {"with nothing but bombs",
                [&] {
                  for (WeaponTech& weapon : Ship(hunter).weaponComponent) {
                    if (weapon != WeaponTech::None) weapon = WeaponTech::FusionBomb;
                  }
                },
                colony}};
  for (const auto& [what, change, target] : cases) {
    change();
    EXPECT_EQ(Target(), target) << what;
    Ship(hunter) = attacker;
    Ship(prey) = enemy;
  }
}

TEST_F(EngagementRules, AFightBeginsAndEndsWithItsTarget) {
  EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::EngagedNow);
  EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::AlreadyEngaged);
  EXPECT_EQ(ForceOf(hunter).engagedTargetId, prey);
  SetRelation(us, them, Relation::Neutral);
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 1u) << "the present target stays one";
  Ship(prey).locked = 1;
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 0u);
}

TEST_F(EngagementRules, WhoIsFarAwayDoesNotEndTheFightOfTheOthers) {
  const u32 late = MakeShip(us, ShipType::Cruiser, InEmptyCell(700, 300));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(late, Ship(hunter).taskForceId));
  game->EngageTarget(hunter, prey);
  game->CheckTaskforceEngagement(late);
  EXPECT_TRUE(ForceOf(hunter).engaged);
  Ship(prey).locked = 1;
  game->CheckTaskforceEngagement(late);
  EXPECT_FALSE(ForceOf(hunter).engaged);
}

TEST_F(EngagementRules, WhoComesFirstIsNoTargetForWeaponsThatCannotHitHim) {
  std::ranges::fill(Ship(hunter).weaponComponent, WeaponTech::LaserCannon);
  std::ranges::fill(Ship(hunter).weaponMount, Mount::Heavy);
  std::ranges::fill(Ship(hunter).weaponShots, u8(1));
  const u32 fighters =
      game->CreateShip(fighterDesigns[them], 0, 0, 0, 0, 0, DesignBranch::Invasion, prey, 0, TargetKind::None, nullptr);
  SeeEachOther(hunter, fighters);
  Ship(fighters).provocation[us] = 100;
  for (const std::vector<u32>& order : {std::vector{fighters, prey}, std::vector{prey, fighters}}) {
    tactical.tacticalShipOrder = order;
    EXPECT_EQ(Target(), prey);
  }
}

TEST_F(EngagementRules, NobodyFightsOnAgainstAPartnerOrAFriendsNewColony) {
  const int third = computerRaces[2];
  const u32 colony = game->races[them]->GetCapitalPlanet(), guns = FindPlanet(colony)->planetObjectId;
  SetRelation(us, third, Relation::Friendly);
  Ship(prey).provocation[us] = Ship(guns).provocation[us] = 100;
  const struct {
    const char* what;
    u32 target;
    std::function<void()> happen;
  } cases[] = {{"an armistice", prey, [&] { game->ClearHostileTargets(us, them); }},
               {"an alliance", prey, [&] { game->races[us]->RelationsChange(them, Relation::Alliance); }},
               {"a system given to a friend", guns, [&] {
                  ASSERT_TRUE(game->LaunchMissile(hunter, WeaponTech::NuclearMissiles, 1, Mount::Regular, 1, colony,
                                                  TargetKind::Planet, false));
                  game->TransferColony(them, colony, third);
                }}};
  for (const auto& [what, target, happen] : cases) {
    ASSERT_EQ(game->EngageTarget(hunter, target), EngageResult::EngagedNow) << what;
    happen();
    EXPECT_FALSE(ForceOf(hunter).engaged) << what;
    SetRelation(us, them, Relation::AtWar);
  }
  EXPECT_EQ(Ship(guns).provocation[us], 0);
  EXPECT_EQ(Ship(gameState.objectCount).order, ShipAction::Expire) << "a missile on its way";
}

TEST_F(EngagementRules, ShipsWithoutArmsGoOnWithTheirOrders) {
  Disarm(hunter);
  std::ranges::fill(Ship(prey).weaponState, ComponentState::Destroyed);  // it only looks dangerous,
  Ship(prey).coreState[CoreSlot::Engine] = ComponentState::Destroyed;    // and stays there
  ASSERT_EQ(Target(), prey);
  ForceOf(hunter).engaged = 1;  // by an earlier version
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 0u);
  SetTaskForceMoveOrder(Ship(hunter).taskForceId, empty.sector, empty.subSector % 10 ? empty.subSector + 1 : 1);
  const GalaxyPoint start = PositionOf(Ship(hunter));
  PlayTurns(1);
  EXPECT_GT(MapDistance(PositionOf(Ship(hunter)), start), 50);

  EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::Impossible);
  const auto [x, y] = PositionOf(Ship(hunter));
  const u32 guard = MakeShip(us, ShipType::Cruiser, {x, y + 40});
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(guard, Ship(hunter).taskForceId));
  EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::EngagedNow) << "its escort fights";
}

TEST_F(EngagementRules, AnEnemyWhoKeepsHisPlaceStopsNoConvoyForGood) {
  const struct {
    const char* what;
    i32 escort, transport;  // how far they are from him
    ComponentState weapons;
    bool transportLeads;
  } cases[] = {{"only the transport sees him", 220, 60, ComponentState::Working, false},
               {"only the escort sees him", 180, 280, ComponentState::Working, false},
               {"the transport leads", 190, 195, ComponentState::Working, true},
               {"the escort's weapons are lost", 70, 50, ComponentState::Destroyed, false}};
  for (const auto& [what, toEscort, toTransport, weapons, transportLeads] : cases) {
    DestroyShips();
    const u32 scout = MakeShip(them, ShipType::Scout, InEmptyCell(300, 300)),
              escort = MakeShip(us, ShipType::Cruiser, InEmptyCell(300 + toEscort, 300)),
              transport = MakeShip(us, ShipType::Transport, InEmptyCell(300 + toTransport, 300));
    for (const u32 unarmed : {scout, transport}) Disarm(unarmed);
    std::ranges::fill(Ship(escort).weaponState, weapons);
    ForceOf(scout).order = Order::WaitForTarget;
    const u32 lead = transportLeads ? transport : escort, follower = transportLeads ? escort : transport;
    ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(follower, Ship(lead).taskForceId));
    SetTaskForceMoveOrder(Ship(escort).taskForceId, empty.sector, empty.subSector % 10 ? empty.subSector + 1 : 1);
    const GalaxyPoint start = PositionOf(Ship(transport));
    PlayTurns(2);
    EXPECT_GT(MapDistance(PositionOf(Ship(transport)), start), 300) << what;
  }
}

TEST_F(EngagementRules, AnUnarmedOrbitalStopsNobodyOnHisWay) {
  game->DestroyShip(prey, 0, true);
  const u32 capital = game->races[them]->GetCapitalPlanet(), farAway = FindPlanet(capital)->planetObjectId;
  const u32 yards = game->CreateShip(shipyardsDesigns[them], capital, 0, 0, 0, 0, DesignBranch::Invasion, 0, 0,
                                     TargetKind::None, nullptr);
  game->SetShipPosition(yards, Ship(hunter).positionX + 50, Ship(hunter).positionY);
  game->FireArriveAtSector(yards);
  SeeEachOther(hunter, yards);
  const auto fightsOn = [&](Order order, u32 goal) {
    ForceOf(hunter).order = Order::None;
    EXPECT_EQ(game->CheckTaskforceEngagement(hunter), EngageResult::EngagedNow);
    ForceOf(hunter).order = order;
    ForceOf(hunter).targetId = goal;
    for (int round = 0; round < 30; ++round) game->CheckTaskforceEngagement(hunter);
    return std::exchange(ForceOf(hunter).engaged, 0) != 0;
  };
  for (const Order order : {Order::InvadePlanet, Order::MoveToSector, Order::Dock, Order::Patrol})
    EXPECT_FALSE(fightsOn(order, 0)) << ToNumber(order);
  for (const Order order : {Order::AttackColony, Order::DestroyColony, Order::DefendTarget}) {
    EXPECT_FALSE(fightsOn(order, farAway)) << ToNumber(order);
    EXPECT_TRUE(fightsOn(order, yards)) << ToNumber(order);
  }
  Ship(yards).shipType = ShipType::Station;
  Ship(yards).crew = 10;
  EXPECT_TRUE(fightsOn(Order::InvadePlanet, 0)) << "it keeps soldiers off";
}

TEST_F(EngagementRules, BombersOnTheirWayFightColoniesAlone) {
  for (WeaponTech& weapon : Ship(hunter).weaponComponent) {
    if (weapon != WeaponTech::None) weapon = WeaponTech::FusionBomb;
  }
  const u32 colony = FindPlanet(game->races[them]->GetCapitalPlanet())->planetObjectId;
  SetTaskForceOrder(Ship(hunter).taskForceId, colony, game->races[us], Order::DestroyColony, TargetKind::Object);
  EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::Impossible);
  game->SetShipPosition(colony, Ship(hunter).positionX + 30, Ship(hunter).positionY);
  SeeEachOther(hunter, colony);
  EXPECT_EQ(game->EngageTarget(hunter, colony), EngageResult::EngagedNow);
}

TEST_F(EngagementRules, BoardersOnTheirWayFightOnlyWhomTheyCanBoard) {
  const u32 crew = Ship(hunter).crew;
  const struct {
    const char* what;
    Special gear;
    ComponentState engine;  // of the enemy
    u32 crew, shields;
    EngageResult result;
  } cases[] = {
      {"a ship that stands still", Special::AssaultShuttles, ComponentState::Destroyed, crew, 0,
       EngageResult::EngagedNow},
      {"a ship that moves", Special::AssaultShuttles, ComponentState::Working, crew, 0, EngageResult::Impossible},
      {"the same by transporter", Special::Transporters, ComponentState::Working, crew, 0, EngageResult::EngagedNow},
      {"through its shields", Special::Transporters, ComponentState::Working, crew, 9, EngageResult::Impossible},
      {"with nobody to spare", Special::Transporters, ComponentState::Working, 1, 0, EngageResult::Impossible}};
  Disarm(hunter);
  for (const auto& [what, gear, engine, left, shields, result] : cases) {
    ForceOf(hunter).engaged = 0;
    Ship(hunter).specialKind[0] = gear;
    Ship(hunter).specialStatus[0] = ComponentState::Working;
    Ship(hunter).crew = left;
    Ship(prey).coreState[CoreSlot::Engine] = engine;
    std::ranges::fill(Ship(prey).shieldFacing, shields);
    EXPECT_EQ(game->EngageTarget(hunter, prey), result) << what;
  }
}

TEST_F(EngagementRules, ACarrierFightsWithTheBaysThatAreLeft) {
  Disarm(hunter);
  Ship(hunter).fighters = 10;
  for (const int broken : {0, 1}) {
    for (const int slot : {0, 1}) {
      Ship(hunter).specialKind[slot] = Special::FighterBays;
      Ship(hunter).specialStatus[slot] = slot == broken ? ComponentState::Damaged : ComponentState::Working;
    }
    ForceOf(hunter).engaged = 0;
    EXPECT_EQ(game->EngageTarget(hunter, prey), EngageResult::EngagedNow) << broken;
  }
}

TEST_F(EngagementRules, TheFirstShotOfTheYearAtShipsWithoutArmsIsReported) {
  const int player = int(game->playerRaceId);
  const u32 convoy = MakeShip(player, ShipType::Transport, InEmptyCell(320, 300));
  Disarm(convoy);
  PlayTurns(1);  // the first year has no record
  TurnMessages.clear();
  for (int shot = 0; shot < 3; ++shot) ApplyOpeningFire({hunter, 0, {convoy, TargetKind::Object}, {}, false});
  EXPECT_EQ(std::ranges::count(TurnMessages[MessageCategory::Military], TurnMessageId::TheyOpenedFireInSector,
                               &TurnMessage::id),
            1);
}

TEST_F(EngagementRules, AStationFightsWhomItCanHarm) {
  Disarm(hunter);
  OBJ_DEF& station = Ship(prey);
  station.shipType = ShipType::Station;
  const auto arm = [&](WeaponTech weapon, u32 range, u32 reloads, u32 fighters) {
    Disarm(prey);
    station.weaponComponent[0] = weapon;
    station.weaponRange[0] = range;
    station.weaponShots[0] = 0;  // it has fired in this round
    station.weaponReloads[0] = reloads;
    station.specialKind[0] = Special::FighterBays;
    station.fighters = fighters;
  };
  const struct {
    WeaponTech weapon;
    u32 range, reloads, fighters;
    bool fights;
  } cases[] = {{WeaponTech::LaserCannon, 100, 0, 0, true},
               {WeaponTech::LaserCannon, 10, 0, 0, false},
               {WeaponTech::ProtonTorpedoes, 100, 1, 0, true},
               {WeaponTech::ProtonTorpedoes, 100, 0, 0, false},
               {WeaponTech::None, 0, 0, 5, true},
               {WeaponTech::None, 0, 0, 0, false}};
  for (const auto& [weapon, range, reloads, fighters, fights] : cases) {
    arm(weapon, range, reloads, fighters);
    quorvex_helpers::DisengageTaskForce(Ship(prey).taskForceId, false);
    game->CheckTaskforceEngagement(prey);
    EXPECT_EQ(ForceOf(prey).engaged, u32(fights)) << ToNumber(weapon) << ", " << range << ", " << reloads;
  }
}

// Somebody sits before the screen.
class WatchingDoor : public PlainDoor {
 public:
  bool ShowsRounds() const override { return true; }
};

TEST_F(EngagementRules, TheYearStopsOnlyForThePlayersShipsThatAreThreatenedOrCommanded) {
  game->door = std::make_unique<WatchingDoor>();
  const int player = int(game->playerRaceId);
  SetRelation(player, them, Relation::AtWar);
  const u32 colony = FindPlanet(Player().GetCapitalPlanet())->planetObjectId;
  Disarm(colony);
  game->EngageTarget(hunter, colony);
  EXPECT_EQ(tactical.tacticalManualMode, 0u) << "it takes no orders";

  const u32 convoy = MakeShip(player, ShipType::Transport, InEmptyCell(320, 300)),
            far = MakeShip(player, ShipType::Cruiser, InEmptyCell(1000, 500));
  Disarm(convoy);
  SeeEachOther(prey, convoy);
  ForceOf(convoy).order = Order::MoveToSector;
  game->EngageTarget(prey, convoy);
  EXPECT_EQ(tactical.tacticalManualMode, 0u) << "it is on its way";
  ForceOf(convoy).order = Order::None;
  Ship(colony).sector = empty.sector;
  Ship(colony).subSector = empty.subSector;
  gameState.focusTaskForce = Ship(colony).taskForceId;  // somebody has come near it
  game->EngageTarget(prey, convoy);
  EXPECT_EQ(tactical.tacticalManualMode, 1u);
  EXPECT_TRUE(game->IsShipInFocus(convoy)) << "it is attacked";
  game->DestroyShip(convoy, prey, false);

  const SubSector here(empty.sector, empty.subSector), elsewhere(6, 100);
  const struct {
    const char* what;
    std::set<SubSector> engaged;
    bool instanced, stops;
  } cases[] = {{"nothing", {}, false, false},
               {"another sector", {elsewhere}, false, false},
               {"its sector", {here}, false, true},
               {"a battle of its own", {}, true, true}};
  for (const auto& [what, engaged, instanced, stops] : cases) {
    game->preferences->SetBool("Preference_InstancedCombat", instanced);
    Player().engageSectors = engaged;
    gameState.focusTaskForce = 0;
    EXPECT_EQ(game->IsShipInFocus(far), stops) << what;
  }
}

TEST_F(EngagementRules, TheYearStopsForNobodyWhoIsNotInAFight) {
  const int player = int(game->playerRaceId);
  const u32 fleet = MakeShip(player, ShipType::Cruiser, InEmptyCell(340, 300)),
            beside = MakeShip(player, ShipType::Scout, InEmptyCell(900, 300));
  SeeEachOther(fleet, prey);
  const struct {
    const char* what;
    Relation relation;
    i32 distance;
    bool armed, fights;
    Order order;
    bool stops;
  } cases[] = {{"an enemy", Relation::AtWar, 50, true, true, Order::None, true},
               {"a stranger", Relation::Neutral, 50, true, true, Order::None, false},
               {"a friend", Relation::Alliance, 50, true, true, Order::None, false},
               {"an enemy whom it would attack unasked", Relation::AtWar, 50, true, false, Order::Dock, true},
               {"an enemy whom it may pass by", Relation::AtWar, 50, true, false, Order::MoveToSector, false},
               {"a distant enemy", Relation::AtWar, 250, true, true, Order::None, false},
               {"a helpless enemy", Relation::AtWar, 50, false, true, Order::None, false}};
  for (const auto& [what, relation, distance, armed, fights, order, stops] : cases) {
    ForceOf(fleet).order = order;
    SetRelation(player, them, relation);
    game->SetShipPosition(prey, Ship(fleet).positionX + distance, Ship(fleet).positionY);
    SeeEachOther(fleet, prey);
    if (!armed) Disarm(prey);
    ForceOf(prey).engaged = fights;
    EXPECT_EQ(IsCommanded(fleet), stops) << what;
    EXPECT_EQ(IsCommanded(beside), stops && fights) << what;
  }

  const u32 convoy = MakeShip(player, ShipType::Transport, InEmptyCell(500, 300)),
            enemy = MakeShip(them, ShipType::Cruiser, InEmptyCell(600, 300));
  Disarm(convoy);
  SeeEachOther(convoy, enemy);
  SetRelation(player, them, Relation::AtWar);
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(convoy, Ship(fleet).taskForceId));
  ForceOf(fleet).order = Order::Dock;
  EXPECT_FALSE(IsCommanded(convoy)) << "it attacks nobody, and its escort is out of his sight";
}

TEST_F(EngagementRules, ParkedShipsAreCommandedUnderFireAndReliefGoesOnUntilItFights) {
  const int player = int(game->playerRaceId);
  SetRelation(player, them, Relation::AtWar);
  const u32 convoy = MakeShip(player, ShipType::Transport, InEmptyCell(340, 300)),
            relief = MakeShip(player, ShipType::Cruiser, InEmptyCell(1000, 300));
  Disarm(convoy);
  for (const u32 ship : {convoy, relief}) SeeEachOther(ship, prey);
  ForceOf(prey).order = Order::AttackColony;  // so it isn't engaged
  EXPECT_FALSE(IsCommanded(convoy));
  Ship(prey).provocation[player] = 5;
  EXPECT_TRUE(IsCommanded(convoy));
  EXPECT_TRUE(IsCommanded(relief)) << "it has nothing else to do";
  ForceOf(relief).order = Order::Orbit;
  EXPECT_FALSE(IsCommanded(relief)) << "it is on its way";
  game->SetShipPosition(relief, Ship(prey).positionX + 30, Ship(prey).positionY);
  EXPECT_TRUE(IsCommanded(relief));
}

TEST_F(EngagementRules, AFightIsFollowedInPlaceOfAStrangerAndUntilItIsOver) {
  game->door = std::make_unique<WatchingDoor>();
  const int player = int(game->playerRaceId);
  for (const int race : {us, them}) SetRelation(player, race, Relation::AtWar);
  SetRelation(player, computerRaces[2], Relation::Neutral);
  const u32 fleet = MakeShip(player, ShipType::Cruiser, InEmptyCell(320, 300)),
            home = MakeShip(player, ShipType::Cruiser, InEmptyCell(320 + subSectorWidth, 300)),
            stranger = MakeShip(computerRaces[2], ShipType::Cruiser, InEmptyCell(340 + subSectorWidth, 300));
  SeeEachOther(home, stranger);
  tactical.tacticalManualMode = 1;  // there was a fight before
  EXPECT_TRUE(game->IsShipInFocus(home)) << "he is shown";
  ASSERT_EQ(gameState.focusTaskForce, Ship(home).taskForceId);

  SeeEachOther(fleet, hunter);
  game->EngageTarget(hunter, fleet);
  EXPECT_EQ(gameState.focusTaskForce, Ship(fleet).taskForceId);

  game->SetShipPosition(prey, Ship(home).positionX + 30, Ship(home).positionY);
  SeeEachOther(home, prey);
  game->EngageTarget(prey, home);
  EXPECT_FALSE(game->IsShipInFocus(home)) << "the first fight goes on";
  gameState.focusTaskForce = Ship(home).taskForceId;
  EXPECT_FALSE(game->IsShipInFocus(fleet)) << "he has switched to the second";
  gameState.focusTaskForce = Ship(fleet).taskForceId;
  const u32 wing = MakeShip(player, ShipType::Cruiser, InEmptyCell(310, 320));
  SeeEachOther(wing, hunter);
  game->EngageTarget(wing, hunter);
  tactical.shipBeforeChoice = fleet;
  game->DestroyShip(fleet, hunter, false);
  EXPECT_FALSE(game->IsShipInFocus(home)) << "another one fights on there";
  EXPECT_EQ(gameState.focusTaskForce, Ship(wing).taskForceId);
  game->DestroyShip(hunter, wing, false);
  EXPECT_TRUE(game->IsShipInFocus(home));
  EXPECT_EQ(gameState.focusTaskForce, Ship(home).taskForceId);
}

TEST_F(EngagementRules, AnAttackOnWhoNeverActsHidesNoFight) {
  game->door = std::make_unique<WatchingDoor>();
  const int player = int(game->playerRaceId);
  for (const int race : {us, them}) SetRelation(player, race, Relation::AtWar);
  const u32 target = MakeShip(player, ShipType::Cruiser, InEmptyCell(320, 300)),
            fleet = MakeShip(player, ShipType::Cruiser, InEmptyCell(320 + subSectorWidth, 300));
  game->SetShipPosition(hunter, Ship(fleet).positionX + 30, Ship(fleet).positionY);
  SeeEachOther(hunter, fleet);
  SeeEachOther(prey, target);
  const struct {
    ShipType type;
    u32 crew;
  } cases[] = {{ShipType::Shipyard, 0}, {ShipType::Cruiser, 0}, {ShipType::Missile, 0}};
  for (const auto& [type, crew] : cases) {
    Ship(target).shipType = type;
    Ship(target).crew = crew;
    gameState.focusTaskForce = 0;
    game->EngageTarget(prey, target);
    game->EngageTarget(hunter, fleet);
    EXPECT_TRUE(game->IsShipInFocus(fleet)) << ToNumber(type);
  }
}

TEST_F(EngagementRules, FleetsFightOnlyInCombatsOfTheirOwnWhenThoseAreOn) {
  auto& isOn = InitViewSignals().instancedCombatQuery;
  isOn.DisconnectAll();
  isOn.Connect(this, [] { return true; });
  EXPECT_EQ(Target(), 0u);
  isOn.Disconnect(this);
}

TEST_F(EngagementRules, WeaponsReachAndFit) {
  Ship(hunter).weaponRange[0] = 60;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, WeaponNumber::First, prey, TargetKind::Object), 50);
  Ship(hunter).weaponRange[0] = 49;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, WeaponNumber::First, prey, TargetKind::Object), -1);
  Ship(hunter).weaponRange[0] = 60;
  Ship(hunter).weaponState[0] = ComponentState::Damaged;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, WeaponNumber::First, prey, TargetKind::Object), -1);
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, NumberOfSlot(weaponSlots), prey, TargetKind::Object), -1);
}

TEST_F(EngagementRules, PowerOfASystemIsTakenAndGivenBack) {
  OBJ_DEF& ship = Ship(hunter);
  ship.powerCapacity = 100000;
  ship.power = 50;
  ship.specialSwitchedOff[3] = 1;
  EXPECT_FALSE(game->ToggleShipSystemPower(hunter, 3, 51, true));
  EXPECT_TRUE(game->ToggleShipSystemPower(hunter, 3, 50, true));
  EXPECT_EQ(ship.power, 0u);
  EXPECT_TRUE(game->ToggleShipSystemPower(hunter, 3, 50, false));
  EXPECT_FALSE(game->ToggleShipSystemPower(hunter, 3, 50, false));
  EXPECT_EQ(ship.power, 50u);
}

}  // namespace
