// What every object gets before a tactical round, and what the end of a turn does about relations and supply.
#include "data/Technologies.h"
#include "fleet/FleetFixture.h"
#include "galaxy/PlanetQueries.h"
#include "game/turn/EndOfTurn.h"
#include "race/news/TurnMessages.h"

namespace {

class Upkeep : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    ship = MakeShip(computerRaces[0], ShipType::Cruiser, InEmptyCell(300, 300));
  }

  u32 ship = 0;
};

TEST_F(Upkeep, WeaponsReloadByTheirKind) {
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

TEST_F(Upkeep, ACloakTakesTwoRoundsAndCostsTheShields) {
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

TEST_F(Upkeep, EffectsFadeAndBurningSectionsAreNotRepaired) {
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

TEST_F(Upkeep, MissilesAndLostSquadronsHaveTheirTime) {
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

TEST_F(Upkeep, BurnDamageComesOnceARoundAndFades) {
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

TEST_F(Upkeep, ShipsWithoutSupplyAreSlowUntilTheyAreBack) {
  const int race = computerRaces[0];
  GetTechRecord(Tech::Logistics).level[race] = techNotAvailable;  // no supplies beyond the own planets
  const OBJ_DEF& capital = *FindPlanetObject(game->races[race]->GetCapitalPlanet());
  const GalaxyPoint home = {capital.positionX, capital.positionY}, away = InEmptyCell(300, 300);
  ++gameState.turn;
  const auto gainAYearAt = [&](GalaxyPoint place) {
    game->SetShipPosition(ship, place.x, place.y);
    game->FireArriveAtSector(ship);
    Ship(ship).crew = 1;
    SettleSupply();
    Ship(ship).movementPoints = 0;
    game->ProcessMovement();
    return Ship(ship).movementPoints;
  };
  const u32 full = gainAYearAt(home);
  EXPECT_GT(Ship(ship).crew, 1u);
  ASSERT_GT(full, 1u);
  for (u32 year = 1; year <= 2; ++year) {
    EXPECT_EQ(gainAYearAt(away), full / 2);
    EXPECT_EQ(ForceOf(ship).turnsOutOfSupply, year);
    EXPECT_EQ(Ship(ship).crew, 1u);
  }
  EXPECT_EQ(gainAYearAt(home), full);
}

struct Drift {
  Relation relation;
  i32 tolerance;
  Relation newRelation;
};
class RelationDrift : public FleetFixture, public testing::WithParamInterface<Drift> {};

TEST_P(RelationDrift, FollowsToleranceOnBothSides) {
  const int a = computerRaces[0], b = int(game->playerRaceId);
  SetRelation(a, b, GetParam().relation);
  game->races[a]->tolerance[b] = GetParam().tolerance;
  game->races[a]->toleranceChanged[b] = 1;
  for (const auto& [race, other] : {std::pair{a, b}, {b, a}})
    game->races[race]->agreements[other].value[Agreement::NonAggression] = 1;
  std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Diplomacy];
  told.clear();
  game->UpdateRelationFromTolerance(a, b);
  EXPECT_EQ(game->races[a]->relation[b], GetParam().newRelation);
  EXPECT_EQ(game->races[b]->relation[a], GetParam().newRelation);
  EXPECT_EQ(game->races[a]->toleranceChanged[b], 0u);
  const bool turnsHostile = GetParam().newRelation == Relation::Hostile;
  EXPECT_EQ(game->races[a]->HasAgreement(b, Agreement::NonAggression), !turnsHostile);
  EXPECT_EQ(game->races[b]->HasAgreement(a, Agreement::NonAggression), !turnsHostile);
  EXPECT_EQ(std::ranges::count(told, TurnMessageId::PeaceTreatyEnded, &TurnMessage::id), turnsHostile);
}
INSTANTIATE_TEST_SUITE_P(
    Table, RelationDrift,
    testing::Values(Drift{Relation::Friendly, -19, Relation::Hostile},
                    Drift{Relation::Friendly, -18, Relation::Neutral},
                    Drift{Relation::Friendly, -10, Relation::Neutral},
                    Drift{Relation::Friendly, -9, Relation::Friendly}, Drift{Relation::Neutral, -10, Relation::Hostile},
                    Drift{Relation::Neutral, 10, Relation::Friendly}, Drift{Relation::Hostile, 10, Relation::Neutral},
                    Drift{Relation::Hostile, 20, Relation::Friendly}, Drift{Relation::AtWar, 100, Relation::AtWar},
                    Drift{Relation::NoContact, 100, Relation::NoContact}));

TEST_F(Upkeep, AnElectedLeaderFreezesRelations) {
  const int a = computerRaces[0], b = computerRaces[1];
  SetRelation(a, b, Relation::Friendly);
  game->races[a]->tolerance[b] = -50;
  game->races[a]->toleranceChanged[b] = 1;
  gameState.councilWinnerRace = a;
  game->UpdateRelationFromTolerance(a, b);
  EXPECT_EQ(game->races[a]->relation[b], Relation::Friendly);
  EXPECT_EQ(game->races[a]->toleranceChanged[b], 1u);
}

TEST_F(Upkeep, OnlyImportantMessagesHoldTheNextTurn) {
  game->preferences->SetBool("Preference_AutoEndUntilClick", false);
  game->preferences->SetBool("Preference_DisplayLowPriorityTurnMsg", false);
  bool urgent = false;
  gameState.autoEndBlocked = false;
  AddTurnMessage(MessageCategory::Military, {}, TurnMessageId::MinorNotice, std::string("hush"));
  EXPECT_EQ(game->FillOfficeCategory(MessageCategory::Military, urgent), 0);
  EXPECT_FALSE(gameState.autoEndBlocked);
  AddTurnMessage(MessageCategory::Military, {}, TurnMessageId::TreasuryNegative, std::string("-99999"));
  EXPECT_EQ(TurnMessages[MessageCategory::Military].back().text.substr(0, 16), ">> Our treasury ");
  EXPECT_EQ(game->FillOfficeCategory(MessageCategory::Military, urgent), 1);
  EXPECT_TRUE(gameState.autoEndBlocked);
  EXPECT_TRUE(urgent);
  EXPECT_TRUE(TurnMessages[MessageCategory::Military].empty());
  for (int time = 0; time < 2; ++time)
    AddDiplomaticTurnMessage(computerRaces[0], DiplomaticMessage::AllyUnhappy, Relation::Friendly, Relation::Neutral);
  EXPECT_EQ(TurnMessages[MessageCategory::Diplomacy].size(), 1u);
}

}  // namespace
