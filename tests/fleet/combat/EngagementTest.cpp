#include "fleet/FleetFixture.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/GameSettings.h"
#include "foundation/Signals.h"
#include "race/CRace.h"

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

TEST_F(EngagementRules, WhoCannotHarmEachOtherPassBy) {
  const auto disarm = [](u32 ship) {
    std::ranges::fill(Ship(ship).weaponComponent, WeaponTech::None);
    std::ranges::fill(Ship(ship).specialKind, Special::None);
  };
  disarm(hunter);
  ASSERT_EQ(Target(), prey);
  EXPECT_EQ(game->CheckTaskforceEngagement(hunter), EngageResult::EngagedNow) << "it will be shot at";
  disarm(prey);
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 0u) << "nobody could end this fight";
  EXPECT_EQ(game->CheckTaskforceEngagement(hunter), EngageResult::Impossible);

  const u32 guard = MakeShip(us, ShipType::Cruiser, InEmptyCell(300, 350));
  ASSERT_TRUE(quorvex_helpers::MoveShipToTaskForce(guard, Ship(hunter).taskForceId));
  EXPECT_EQ(game->CheckTaskforceEngagement(hunter), EngageResult::EngagedNow) << "its escort can";
}

TEST_F(EngagementRules, AStationHoldsWhomItCanHarm) {
  std::ranges::fill(Ship(hunter).weaponComponent, WeaponTech::None);
  std::ranges::fill(Ship(hunter).specialKind, Special::None);
  OBJ_DEF& station = Ship(prey);
  station.shipType = ShipType::Station;
  const auto arm = [&station](WeaponTech weapon, u32 range, u32 reloads, u32 fighters) {
    std::ranges::fill(station.weaponComponent, WeaponTech::None);
    std::ranges::fill(station.specialKind, Special::None);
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
    bool holds;
  } cases[] = {{WeaponTech::LaserCannon, 100, 0, 0, true},
               {WeaponTech::LaserCannon, 10, 0, 0, false},
               {WeaponTech::ProtonTorpedoes, 100, 1, 0, true},
               {WeaponTech::ProtonTorpedoes, 100, 0, 0, false},
               {WeaponTech::None, 0, 0, 5, true},
               {WeaponTech::None, 0, 0, 0, false}};
  for (const auto& [weapon, range, reloads, fighters, holds] : cases) {
    arm(weapon, range, reloads, fighters);
    quorvex_helpers::DisengageTaskForce(Ship(hunter).taskForceId, false);
    game->CheckTaskforceEngagement(hunter);
    EXPECT_EQ(ForceOf(hunter).engaged, u32(holds)) << ToNumber(weapon) << ", " << range << ", " << reloads;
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
