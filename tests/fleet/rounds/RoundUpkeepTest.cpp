#include "fleet/FleetFixture.h"

namespace {

class RoundUpkeep : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    ship = MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(300, 300));
  }

  u32 ship = 0;
};

TEST_F(RoundUpkeep, WeaponsReloadByTheirKind) {
  OBJ_DEF& record = Ship(ship);
  const auto load = [&](int slot, WeaponTech weapon, u8 shots, u32 reloads) {
    record.weaponComponent[slot] = weapon;
    record.weaponShots[slot] = shots;
    record.weaponShotsPerLoad[slot] = 4;
    record.weaponReloads[slot] = reloads;
  };
  load(0, WeaponTech::LaserCannon, 1, 0);      // a beam is always full again
  load(1, WeaponTech::NuclearMissiles, 0, 2);  // an empty launcher takes a load
  load(2, WeaponTech::NuclearMissiles, 1, 2);  // one with a shot left keeps it
  load(3, WeaponTech::ProtonTorpedoes, 0, 0);  // without loads it stays empty
  load(4, WeaponTech::EremaiDevice, 0, 0);     // its number is not that of its row
  game->ProcessMovement();
  EXPECT_EQ(record.weaponShots[0], 4);
  EXPECT_EQ(record.weaponShots[1], 4);
  EXPECT_EQ(record.weaponReloads[1], 1u);
  EXPECT_EQ(record.weaponShots[2], 1);
  EXPECT_EQ(record.weaponShots[3], 0);
  EXPECT_EQ(record.weaponShots[4], 4);
}

TEST_F(RoundUpkeep, ACloakTakesTwoRoundsAndCostsTheShields) {
  OBJ_DEF& record = Ship(ship);
  record.specialKind[0] = Special::Cloak;
  record.specialStatus[0] = ComponentState::Used;
  record.specialSwitchedOff[0] = 0;
  record.specialKind[1] = Special::Shields;
  record.specialStatus[1] = ComponentState::Working;
  record.specialSwitchedOff[1] = 0;
  record.shieldFacingMax = record.shieldFacing[2] = 50;
  game->ProcessMovement();
  EXPECT_EQ(record.specialStatus[0], ComponentState::Recharging);
  EXPECT_EQ(record.alpha, 255u);
  game->ProcessMovement();
  EXPECT_EQ(record.specialStatus[0], ComponentState::Working);
  EXPECT_EQ(record.alpha, 64u);
  EXPECT_EQ(record.shieldFacing[2], 0u);
  EXPECT_EQ(record.specialSwitchedOff[1], 1u);
}

TEST_F(RoundUpkeep, EffectsFadeAndBurningSectionsAreNotRepaired) {
  OBJ_DEF& record = Ship(ship);
  record.moveDrainRounds = 1;
  record.moveDrain = 10;
  record.armourDrainRounds = 2;
  record.armourDrain = 9;
  record.provocation[3] = -7;
  record.selfRepairPercent = 10;
  record.sectionStructureMax = 100;
  record.sectionStructure[0] = record.sectionStructure[1] = 50;
  record.sectionWeakness[1] = 2;
  game->ProcessMovement();
  EXPECT_EQ(record.moveDrain, 9u);
  EXPECT_EQ(record.moveDrainRounds, 0);
  EXPECT_EQ(record.armourDrain, 4u);
  EXPECT_EQ(record.provocation[3], -3);
  EXPECT_EQ(record.sectionStructure[0], 60u);
  EXPECT_EQ(record.sectionStructure[1], 50u);
}

TEST_F(RoundUpkeep, MissilesAndLostSquadronsHaveTheirTime) {
  const u32 missile = MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(500, 300));
  const u32 spent = MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(520, 300));
  Ship(missile).shipType = Ship(spent).shipType = ShipType::Missile;
  Ship(missile).roundsToLive = 2;
  Ship(spent).roundsToLive = 0;
  game->ProcessMovement();
  EXPECT_TRUE(FindLiveObject(missile));
  EXPECT_FALSE(FindLiveObject(spent));
  game->ProcessMovement();
  EXPECT_FALSE(FindLiveObject(missile));
}

TEST_F(RoundUpkeep, BurnDamageComesOnceARoundAndFades) {
  OBJ_DEF& record = Ship(ship);
  std::fill_n(record.sectionStructure, 8, 1000);
  record.sectionWeakness[0] = 3;
  record.sectionWeaknessValue[0] = 100;
  for (const u32 left : {900u, 810u, 729u, 729u}) {
    ++tactical.tacticalRound;
    game->ApplyBurnDamage(ship);
    game->ApplyBurnDamage(ship);
    EXPECT_EQ(record.sectionStructure[0], left);
  }
}

}  // namespace
