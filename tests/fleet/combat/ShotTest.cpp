#include <gmock/gmock.h>

#include "data/races/RaceTables.h"
#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/Launches.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Guid.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/SectorState.h"
#include "race/news/TurnMessages.h"

namespace {

class Shots : public BattleFixture {
 protected:
  // Two ships side by side, blue to the left of red.
  void Duel(const SHIP_DESIGN& attacker, const SHIP_DESIGN& defender) {
    shooter = Create(attacker);
    target = Create(defender);
    Put(shooter, 0, 0);
    Put(target, -40, 0);
    Ship(shooter).facing = Ship(target).facing = 0;
  }

  void Put(u32 id, i32 dx, i32 dy) {
    const OBJ_DEF& ship = Ship(shooter);
    game->SetShipPosition(id, id == shooter ? ship.positionX : ship.positionX + dx, ship.positionY + dy);
    Ship(id).positionX = Ship(shooter).positionX + dx;
    Ship(id).positionY = Ship(shooter).positionY + dy;
  }

  // The first weapon's turn begins.
  void BeginAttack() {
    tactical.selectedObject = shooter;
    combatAction = {};
    combatAction.actionMode = ActionMode::Attack;
    combatAction.actionTargetId = target;
    combatAction.actionTargetKind = TargetKind::Object;
    combatAction.weaponFireSlot = 0;
  }

  // All weapons of the shooter, as an unseen fight has them. The number of steps it took.
  int Attack() {
    BeginAttack();
    int steps = 0;
    while (combatAction.weaponFireSlot >= 0 && steps < 1000) game->SectorSelections(false, true), ++steps;
    return steps;
  }

  i64 Structure(u32 id) {
    i64 sum = 0;
    for (const u32 section : Ship(id).sectionStructure) sum += i32(section);
    return sum;
  }

  u32 shooter = 0, target = 0;
};

TEST_F(Shots, TheStruckSideDependsOnWhereTheTargetLooks) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  struct {
    i32 dx, dy;  // of the attacker from the target
    u32 facing;
    HullSide side;
  } cases[] = {{-50, 0, 0, HullSide::Front}, {50, 0, 0, HullSide::Rear},  {0, -50, 0, HullSide::Right},
               {0, 50, 0, HullSide::Left},   {-50, 0, 4, HullSide::Left}, {-50, 0, 8, HullSide::Rear},
               {-50, 0, 12, HullSide::Right}};
  for (const auto& c : cases) {
    Ship(target).facing = c.facing;
    Ship(shooter).positionX = Ship(target).positionX + c.dx;
    Ship(shooter).positionY = Ship(target).positionY + c.dy;
    EXPECT_EQ(GetStruckShieldSide(shooter, target, TargetKind::Object), c.side)
        << c.dx << ", " << c.dy << " facing " << c.facing;
  }
}

TEST_F(Shots, EachWeaponReachesOnlyWhatLiesInItsArc) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  const struct {
    i32 dx, dy;  // of the target; heading 0 looks to the left, so up is to the right
    int first;   // of the two weapons that reach it
  } places[] = {{-40, 0, 0}, {0, -40, 2}, {0, 40, 4}, {40, 0, 6}};
  for (const auto& [dx, dy, first] : places) {
    Put(target, dx, dy);
    for (int slot = 0; slot < weaponSlots; ++slot) {
      EXPECT_EQ(game->IsTargetInWeaponArc(shooter, NumberOfSlot(slot), target, TargetKind::Object),
                slot / 2 * 2 == first)
          << "slot " << slot << ", target at " << dx << ", " << dy;
    }
  }
  Put(target, -40, 0);
  Ship(shooter).weaponMount[7] = Mount::Light;  // light beams fire all around
  EXPECT_TRUE(game->IsTargetInWeaponArc(shooter, WeaponNumber::Last, target, TargetKind::Object));
  Ship(shooter).facing = 8;
  EXPECT_TRUE(game->IsTargetInWeaponArc(shooter, NumberOfSlot(6), target, TargetKind::Object));
  EXPECT_FALSE(game->IsTargetInWeaponArc(shooter, WeaponNumber::First, target, TargetKind::Object));
}

TEST_F(Shots, CrewsAptitudeAndSystemsDecideHowOftenOneHits) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  Ship(shooter).coreLevel[CoreSlot::Targeting] = 5;
  Ship(target).coreLevel[CoreSlot::Jammer] = 3;
  const OBJ_DEF shooterBefore = Ship(shooter), targetBefore = Ship(target);
  const RACE redBefore = raceDefinitions[red], blueBefore = raceDefinitions[blue];
  const auto countHits = [&] {
    SeedDraws(5);
    int sum = 0, hits = 0;
    for (int shot = 0; shot < 1000; ++shot) {
      RollVolleyHits(shooter, WeaponTech::LaserCannon, Mount::Regular, 1, WeaponNumber::First, target,
                     TargetKind::Object, hits);
      sum += hits;
    }
    return sum;
  };
  const int usual = countHits();
  ASSERT_GT(usual, 200);
  ASSERT_LT(usual, 800);
  const struct {
    const char* what;
    void (*change)(OBJ_DEF& shooter, OBJ_DEF& target);
    bool helps;
  } cases[] = {
      {"crew", [](OBJ_DEF& ship, OBJ_DEF&) { ship.experience = Experience::Heroic; }, true},
      {"target's crew", [](OBJ_DEF&, OBJ_DEF& other) { other.experience = Experience::Heroic; }, false},
      {"aptitude", [](OBJ_DEF&, OBJ_DEF&) { raceDefinitions[red].shipAttack += 40; }, true},
      {"target's aptitude", [](OBJ_DEF&, OBJ_DEF&) { raceDefinitions[blue].shipDefense += 40; }, false},
      {"targeting", [](OBJ_DEF& ship, OBJ_DEF&) { ship.coreLevel[CoreSlot::Targeting] += 2; }, true},
      {"damaged targeting",
       [](OBJ_DEF& ship, OBJ_DEF&) { ship.coreState[CoreSlot::Targeting] = ComponentState::Damaged; }, false},
      {"disrupted targeting", [](OBJ_DEF& ship, OBJ_DEF&) { ship.accuracyDrainRounds = 1, ship.accuracyDrain = 50; },
       false},
      {"target's jammer", [](OBJ_DEF&, OBJ_DEF& other) { other.coreLevel[CoreSlot::Jammer] += 2; }, false},
      {"target's damaged jammer",
       [](OBJ_DEF&, OBJ_DEF& other) { other.coreState[CoreSlot::Jammer] = ComponentState::Damaged; }, true},
      {"target's disrupted jammer",
       [](OBJ_DEF&, OBJ_DEF& other) { other.evasionDrainRounds = 1, other.evasionDrain = 50; }, true},
      {"target's stealth",
       [](OBJ_DEF&, OBJ_DEF& other) { other.specialKind[0] = Special::Stealth, other.specialLevel[0] = 3; }, false},
  };
  for (const auto& c : cases) {
    c.change(Ship(shooter), Ship(target));
    const int changed = countHits();
    EXPECT_TRUE(c.helps ? changed > usual : changed < usual) << c.what << ": " << changed << " in place of " << usual;
    Ship(shooter) = shooterBefore;
    Ship(target) = targetBefore;
    raceDefinitions[red] = redBefore;
    raceDefinitions[blue] = blueBefore;
  }
}

TEST_F(Shots, AWeaponOfAHigherLevelIsNoWeakerAtAnyDistance) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  const struct {
    WeaponType type;
    int percentOfLevel7;  // from level 8 on
  } cases[] = {{WeaponType::Beam, 100}, {WeaponType::Projectile, 200}, {WeaponType::Torpedo, 150}};
  Ship(shooter).weaponRange[0] = 200;
  for (const auto& c : cases) {
    const WeaponTech weapon = FindWeapon(c.type);
    const auto sumDamage = [&](int level, i32 distance) {
      Put(target, -distance, 0);
      SeedDraws(5);
      int sum = 0;
      for (int volley = 0; volley < 100; ++volley) {
        sum += RollVolleyDamage(shooter, weapon, WeaponNumber::First, Mount::Regular, level, target, TargetKind::Object,
                                1);
      }
      return sum;
    };
    const int before = sumDamage(7, 40);
    for (const int level : {8, 9, 10}) {
      const int near = sumDamage(level, 40);
      EXPECT_NEAR(near * 100.0 / before, c.percentOfLevel7, 15) << "type " << ToNumber(c.type) << ", level " << level;
      EXPECT_EQ(sumDamage(level, 140), near) << "type " << ToNumber(c.type) << ", level " << level;
    }
  }
}

TEST_F(Shots, EachFighterOfASquadronTakesAsMuchAsTheFirst) {
  SHIP_DESIGN carrier = MakeDesign(blue, ShipType::Mothership);
  carrier.specials[0] = Special::FighterBays;
  Duel(MakeDesign(red, ShipType::Cruiser), carrier);
  game->SectorBeginLaunchFighters(target, false);
  FinishFighterLaunch();
  target = Ship(target).squadronIds[0];
  ASSERT_TRUE(FindLiveObject(target));
  Put(target, -40, 0);
  const u32 whole = Ship(target).sectionStructure[0];
  const GUID squadron = Ship(target).guid;
  int lost = 0;
  for (int volley = 0; volley < 1000 && FindSameObject(target, squadron); ++volley) {
    BeginAttack();
    Ship(shooter).power = 1000000;
    Ship(shooter).weaponShots[0] = 1;
    const u32 fighters = Ship(target).fighters, structure = Ship(target).sectionStructure[0];
    game->SectorSelections(false, true);
    const u32 damage = combatAction.shotHullDamage;
    const bool isDestroyed = damage >= structure;
    lost += isDestroyed;
    if (!FindSameObject(target, squadron)) break;
    EXPECT_EQ(Ship(target).fighters, fighters - isDestroyed);
    EXPECT_EQ(Ship(target).sectionStructure[0], isDestroyed ? whole : structure - damage);
  }
  EXPECT_EQ(lost, int(fightersPerBay));
}

TEST_F(Shots, TheShieldThatFacesTheShooterWeakens) {
  SHIP_DESIGN shielded = MakeDesign(blue, ShipType::Mothership);
  shielded.specials[0] = Special::Shields;
  Duel(MakeDesign(red, ShipType::Cruiser), shielded);
  const struct {
    i32 dx, dy;  // of the shooter from the target, which looks to the left
    int facing;  // records have front, right, left, rear
  } cases[] = {{-50, 0, 0}, {0, -50, 1}, {0, 50, 2}, {50, 0, 3}};
  for (const auto& c : cases) {
    Ship(shooter).positionX = Ship(target).positionX + c.dx;
    Ship(shooter).positionY = Ship(target).positionY + c.dy;
    std::ranges::fill(Ship(target).shieldFacing, 100u);
    combatAction.shotDamage = 30;
    combatAction.shotPierces = false;
    ASSERT_TRUE(DamageObject({shooter, 0, {target, TargetKind::Object}, {}, false}));
    u32 expected[4] = {100, 100, 100, 100};
    expected[c.facing] = 70;
    EXPECT_THAT(Ship(target).shieldFacing, testing::ElementsAreArray(expected)) << c.dx << ", " << c.dy;
  }
}

TEST_F(Shots, WhatAShotDoesIsFoundAgainInShieldsAndHull) {
  SHIP_DESIGN shielded = MakeDesign(blue, ShipType::Cruiser);
  shielded.specials[0] = Special::Shields;
  Duel(MakeDesign(red, ShipType::Cruiser), shielded);
  Ship(shooter).power = 1000000;
  i64 fired = 0;
  for (int volley = 0; volley < 30 && FindLiveObject(target); ++volley) {
    BeginAttack();
    Ship(shooter).weaponShots[0] = 1;
    const OBJ_DEF before = Ship(target);
    const i64 structure = Structure(target);
    game->SectorSelections(false, true);
    if (!FindLiveObject(target) || Ship(target).order == ShipAction::Free) break;
    i64 shieldsLost = 0;
    for (int side = 0; side < 4; ++side) {
      shieldsLost += i64(i32(before.shieldFacing[side])) - i32(Ship(target).shieldFacing[side]);
    }
    if (IsWorking(Ship(target).specialStatus[0])) {
      EXPECT_EQ(shieldsLost, combatAction.shotShieldAbsorbed);
    }
    EXPECT_EQ(structure - Structure(target), combatAction.shotHullDamage);
    const u32 passed = combatAction.shotDamage, armour = before.armourPercent;
    EXPECT_EQ(combatAction.shotHullDamage, passed - passed * armour / 100);
    EXPECT_EQ(Ship(shooter).weaponShots[0], 0);
    fired += combatAction.shotShieldAbsorbed + combatAction.shotHullDamage;
  }
  EXPECT_GT(fired, 0);
}

TEST_F(Shots, WeaponsOfTheFifthLevelHaveAnEffectOfTheirOwn) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Mothership));
  const OBJ_DEF shooterBefore = Ship(shooter), targetBefore = Ship(target);
  WeaponRecord& weapon = listWeapons[WeaponRow(GetTechRecord(TechnologyOf(WeaponTech::LaserCannon)).componentIndex)];
  const WeaponRecord original = weapon;
  weapon.stat1 = 100;
  weapon.stat2 = 40;
  weapon.stat3 = 300;  // rounds, more than a record can hold
  struct {
    WeaponEffect special;
    Technology armour;
    u32 (*effect)(const OBJ_DEF&);
    u32 expected;
  } cases[] = {
      {WeaponEffect::Slow, Tech::TitaniumArmor,
       [](const OBJ_DEF& ship) { return ship.moveDrain * 100 / ship.movementPointsMax; }, 40},
      {WeaponEffect::Slow, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return u32(ship.moveDrainRounds); }, 255},
      {WeaponEffect::DisruptTargeting, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return ship.accuracyDrain; }, 40},
      {WeaponEffect::WeakenArmor, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return ship.armourDrain; }, 40},
      {WeaponEffect::WeakenArmor, Tech::BioEnergyArmor, [](const OBJ_DEF& ship) { return ship.armourDrain; }, 0},
      {WeaponEffect::WeakenEnergy, Tech::BioEnergyArmor, [](const OBJ_DEF& ship) { return u32(ship.armourDrainB); },
       40},
      {WeaponEffect::WeakenEnergy, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return u32(ship.armourDrainB); }, 0},
      {WeaponEffect::DisruptEcm, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return ship.evasionDrain; }, 40},
      {WeaponEffect::PowerLeak, Tech::TitaniumArmor, [](const OBJ_DEF& ship) { return ship.power; }, 600},
      {WeaponEffect::Burn, Tech::TitaniumArmor,
       [](const OBJ_DEF& ship) { return u32(*std::ranges::max_element(ship.sectionWeakness)); }, 255},
  };
  for (const auto& c : cases) {
    weapon.special = c.special;
    bool hit = false;
    for (int volley = 0; volley < 50 && !hit; ++volley) {
      Ship(shooter) = shooterBefore;
      Ship(target) = targetBefore;
      Ship(shooter).power = 1000000;
      Ship(shooter).weaponLevel[0] = 5;
      Ship(target).power = 1000;
      Ship(target).movementPointsMax = 100;
      Ship(target).coreComponent[CoreSlot::Armor] = u32(c.armour.tech);
      BeginAttack();
      game->SectorSelections(false, true);
      hit = combatAction.shotHullDamage > 0;
    }
    ASSERT_TRUE(hit);
    EXPECT_EQ(c.effect(Ship(target)), c.expected) << "special " << ToNumber(c.special) << ", armour " << c.armour.tech;
  }
  weapon = original;
}

TEST_F(Shots, AnAttackEndsWhateverItsMode) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  sectorState.attackModeLatch = true;
  EXPECT_LE(Attack(), 10);
  ASSERT_TRUE(FindLiveObject(target));
  EXPECT_EQ(combatAction.actionMode, ActionMode::None) << "the next click moves the ship";
  EXPECT_FALSE(sectorState.attackModeLatch);
  for (const ActionMode mode : {ActionMode::None, ActionMode::Communications, ActionMode::Bombard, ActionMode{99},
                                ActionMode::Board, ActionMode::Raid}) {
    BeginAttack();
    combatAction.actionMode = mode;
    combatAction.weaponFireStep = FireStep::Flight;
    int steps = 0;
    while (combatAction.weaponFireSlot >= 0 && steps < 100) game->SectorSelections(true, false), ++steps;
    EXPECT_LT(steps, 100) << "mode " << ToNumber(mode);
  }
}

TEST_F(Shots, AWatchedFightGoesLikeAnUnseenOne) {
  SHIP_DESIGN shielded = MakeDesign(blue, ShipType::Mothership);
  shielded.specials[0] = Special::Shields;
  SHIP_DESIGN gunship = MakeDesign(red, ShipType::Cruiser);
  std::ranges::fill(gunship.mounts, Mount::Light);  // light beams all reach the target
  Duel(gunship, shielded);
  Ship(shooter).power = 1000000;
  const OBJ_DEF shooterBefore = Ship(shooter), targetBefore = Ship(target);
  OBJ_DEF after[2];
  for (const bool watched : {false, true}) {
    Ship(shooter) = shooterBefore;
    Ship(target) = targetBefore;
    SeedDraws(11);
    BeginAttack();
    for (int step = 0; step < 1000 && combatAction.weaponFireSlot >= 0; ++step) {
      game->SectorSelections(watched, !watched);
    }
    after[watched] = Ship(target);
  }
  EXPECT_THAT(after[1].sectionStructure, testing::ElementsAreArray(after[0].sectionStructure));
  EXPECT_THAT(after[1].shieldFacing, testing::ElementsAreArray(after[0].shieldFacing));
  EXPECT_THAT(after[0].shieldFacing, testing::Not(testing::ElementsAreArray(targetBefore.shieldFacing)));
  EXPECT_FALSE(combatAction.weaponDamagePopups.empty());
}

TEST_F(Shots, AMissileThatIsShotDownDoesNotSoundLikeALostShip) {
  std::vector<std::string> cues;
  GetDoorSignals().cueStarted.Connect(&cues, [&](const std::string& cue) { cues.push_back(cue); });
  for (const ShipType type : {ShipType::Missile, ShipType::Cruiser}) {
    Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
    const GUID guid = Ship(target).guid;
    Ship(target).shipType = type;
    cues.clear();
    for (int volley = 0; volley < 100 && FindSameObject(target, guid); ++volley) {
      BeginAttack();
      Ship(shooter).power = 1000000;
      std::ranges::fill(Ship(target).sectionStructure, 1u);
      for (int step = 0; step < 100 && combatAction.weaponFireSlot >= 0; ++step) game->SectorSelections(true, false);
    }
    EXPECT_FALSE(FindSameObject(target, guid));
    EXPECT_EQ(std::ranges::count(cues, "cmbShipDestroyed"), type == ShipType::Cruiser);
  }
  GetDoorSignals().cueStarted.Disconnect(&cues);
}

TEST_F(Shots, AShipWithoutReachOrPowerDoesNotFire) {
  Duel(MakeDesign(red, ShipType::Cruiser), MakeDesign(blue, ShipType::Cruiser));
  const i64 whole = Structure(target);
  Ship(shooter).power = 0;
  Attack();
  EXPECT_EQ(Structure(target), whole);
  EXPECT_EQ(Ship(shooter).weaponShots[0], 1);
}

TEST_F(Shots, AMissileWithoutRoomStaysInItsTube) {
  SHIP_DESIGN launcher = MakeDesign(red, ShipType::Cruiser);
  std::ranges::fill(launcher.weaponTechs, FindWeapon(WeaponType::Projectile));
  Duel(launcher, MakeDesign(blue, ShipType::Cruiser));
  Ship(shooter).power = 1000000;
  const u32 before = gameState.objectCount;
  while (
      game->LaunchMissile(shooter, launcher.weaponTechs[0], 1, Mount::Regular, 1, target, TargetKind::Object, false)) {
  }
  ASSERT_GT(gameState.objectCount, before);
  EXPECT_EQ(Attack(), weaponSlots);
  EXPECT_THAT(Ship(shooter).weaponShots, testing::Each(1));
}

TEST_F(Shots, AShotFollowsItsDecloakThoughThePowerHasGone) {
  SHIP_DESIGN lurker = MakeDesign(red, ShipType::Cruiser);
  lurker.specials[0] = Special::Cloak;
  lurker.emplacements[0] = 200;
  Duel(lurker, MakeDesign(blue, ShipType::Mothership));
  Ship(shooter).specialStatus[0] = ComponentState::Working;
  Ship(shooter).power = 1000000;
  combatAction = {};
  const Shot shot{shooter, 0, {target, TargetKind::Object}, {}, true};
  ASSERT_EQ(FireWeapon(shot), FireResult::waits);
  Ship(shooter).power = 0;
  EXPECT_EQ(FireWeapon(shot), FireResult::fired);
  EXPECT_EQ(FireWeapon(shot), FireResult::impossible);
}

TEST_F(Shots, AShotThatIsSeenToPierceAShieldLeavesItWhole) {
  SHIP_DESIGN gunship = MakeDesign(red, ShipType::Cruiser), shielded = MakeDesign(blue, ShipType::Mothership);
  gunship.weaponTechs[0] = WeaponTech::NeutrinoCannon;
  shielded.specials[0] = Special::Shields;
  Duel(gunship, shielded);
  Ship(shooter).power = 1000000;
  Ship(shooter).weaponLevel[0] = weaponEffectLevel;
  std::ranges::fill(Ship(target).shieldFacing, 100000u);
  const OBJ_DEF whole = Ship(target);
  const Shot shot{shooter, 0, {target, TargetKind::Object}, {}, true};
  int pierced = 0, held = 0;
  for (int volley = 0; volley < 200; ++volley) {
    Ship(target) = whole;
    ASSERT_EQ(FireWeapon(shot), FireResult::fired);
    if (!combatAction.shotDamage) continue;
    const bool seenOnShield = MeetsShield(shot);
    DamageObject(shot);
    EXPECT_EQ(combatAction.shotShieldAbsorbed > 0, seenOnShield);
    ++(seenOnShield ? held : pierced);
  }
  EXPECT_GT(std::min(pierced, held), 0);
}

TEST_F(Shots, AMissileLeavesItsShipAndCarriesTheShot) {
  SHIP_DESIGN launcher = MakeDesign(red, ShipType::Cruiser);
  launcher.weaponTechs[0] = FindWeapon(WeaponType::Projectile);
  launcher.emplacements[0] = 4;
  Duel(launcher, MakeDesign(blue, ShipType::Cruiser));
  Ship(shooter).power = 1000000;
  const u32 before = gameState.objectCount;
  Attack();
  ASSERT_GT(gameState.objectCount, before);
  const OBJ_DEF& missile = Ship(before + 1);
  EXPECT_EQ(missile.shipType, ShipType::Missile);
  EXPECT_EQ(missile.weaponShots[0], 4);
  EXPECT_EQ(missile.parentId, shooter);
  EXPECT_EQ(FindTaskForce(missile.taskForceId)->targetId, target);
  EXPECT_GT(missile.roundsToLive, 0);
  EXPECT_EQ(Ship(shooter).weaponShots[0], 0);
}

TEST_F(Shots, ACarrierSendsItsFightersInSquadronsOfFive) {
  SHIP_DESIGN carrier = MakeDesign(red, ShipType::Mothership);
  carrier.specials[0] = carrier.specials[1] = carrier.specials[2] = Special::FighterBays;
  const u32 id = Create(carrier);
  Ship(id).fighters = 12;
  const u32 before = gameState.objectCount;
  ASSERT_EQ(game->SectorBeginLaunchFighters(id, false), 1);
  for (int calls = 0; calls < 20 && combatAction.launchFightersActive; ++calls) game->SectorLaunchSelections();
  EXPECT_EQ(combatAction.launchFightersActive, 0u);
  ASSERT_EQ(gameState.objectCount, before + 3);
  EXPECT_EQ(Ship(id).fighters, 0u);
  const u32 fighters[] = {Ship(before + 1).fighters, Ship(before + 2).fighters, Ship(before + 3).fighters};
  EXPECT_THAT(fighters, testing::ElementsAre(5u, 5u, 2u));
  EXPECT_EQ(Ship(id).squadronIds[2], before + 3);
}

TEST_F(Shots, BombsWearDownAPlanetUntilItsColonyIsGone) {
  const u32 planetId = game->races[blue]->GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  SHIP_DESIGN bomber = MakeDesign(red, ShipType::Mothership);
  for (int slot = 0; slot < 8; ++slot)
    bomber.weaponTechs[slot] = FindWeapon(WeaponType::Bomb), bomber.emplacements[slot] = 19;
  shooter = game->CreateShip(bomber, planetId, 0, 0, 0, 3, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  ASSERT_NE(shooter, 0u);
  const Vector2 at = {float(FindObject(planet.planetObjectId)->positionX),
                      float(FindObject(planet.planetObjectId)->positionY)};
  target = planet.planetObjectId;
  const u32 people = planet.population;
  ASSERT_GT(people, 0u);
  int rounds = 0;
  while (planet.population && rounds < 2000) {
    OBJ_DEF& ship = Ship(shooter);
    game->SetShipPosition(shooter, i32(at.x), i32(at.y));
    ship.power = 1000000;
    std::ranges::fill(ship.weaponShots, u8(19));
    Attack();
    ++rounds;
  }
  EXPECT_EQ(planet.population, 0u);
  EXPECT_EQ(planet.defenceLevel[Defence::Missiles] + planet.defenceLevel[Defence::Beams] +
                planet.defenceLevel[Defence::Barracks],
            0);
  const CRace& owner = *game->races[blue];
  EXPECT_EQ(std::count(owner.colonies, owner.colonies + owner.colonyCount, planetId), 0);
}

TEST_F(Shots, TheReportTellsOnceWhoHasDestroyedAColonyWithoutWeapons) {
  const int player = int(game->playerRaceId);
  const u32 planetId = game->races[player]->GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  target = planet.planetObjectId;
  std::ranges::fill(Ship(target).weaponComponent, WeaponTech::None);
  planet.population = 20000;
  SHIP_DESIGN bomber = MakeDesign(red, ShipType::Mothership);
  std::ranges::fill(bomber.weaponTechs, FindWeapon(WeaponType::Bomb));
  shooter = game->CreateShip(bomber, planetId, 0, 0, 0, 3, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  game->SetShipPosition(shooter, Ship(target).positionX, Ship(target).positionY);
  TurnMessages.clear();
  for (int round = 0; round < 50 && planet.owner == player; ++round) {
    Ship(shooter).power = 1000000;
    std::ranges::fill(Ship(shooter).weaponShots, u8(1));
    Attack();
  }
  ASSERT_EQ(planet.owner, -1);
  const auto& military = TurnMessages[MessageCategory::Military];
  ASSERT_EQ(military.size(), 1u) << "and nothing of the planet's own task force";
  EXPECT_EQ(military[0].id, TurnMessageId::TheyOpenedFireInSystem);
}

}  // namespace
