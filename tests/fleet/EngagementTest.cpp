#include "fleet/FleetFixture.h"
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
    hunter = MakeShip(us, 2, InEmptyCell(300, 300));
    prey = MakeShip(them, 2, InEmptyCell(350, 300));
    SeeEachOther(hunter, prey);
    Ship(hunter).scanRange = Ship(prey).scanRange = 1000;
    SetRelation(us, them, RelationAtWar);
  }

  u32 Target() { return game->ChooseCombatTarget(hunter, 0, 0).id; }

  int us, them;
  u32 hunter, prey;
};

TEST_F(EngagementRules, WhoIsATarget) {
  EXPECT_EQ(Target(), prey);

  SetRelation(us, them, RelationNeutral);
  EXPECT_EQ(Target(), 0u);
  Ship(prey).provocation[us] = 5;  // it has fired at us
  EXPECT_EQ(Target(), prey);
  Ship(prey).provocation[us] = 0;

  SetRelation(us, them, RelationAtWar);
  game->races[us]->agreements[them].value[AgreementArmistice] = 1;
  EXPECT_EQ(Target(), 0u);
  game->races[us]->agreements[them].value[AgreementArmistice] = 0;

  Ship(prey).visibility[us] = 0;
  EXPECT_EQ(Target(), 0u);
  Ship(prey).visibility[us] = 1;
  Ship(prey).crew = 0;
  EXPECT_EQ(Target(), 0u);
  Ship(prey).crew = 10;
  game->SetShipPosition(prey, Ship(hunter).positionX + 201, Ship(hunter).positionY);
  Ship(prey).visibility[us] = 1;
  EXPECT_EQ(Target(), 0u);
}

TEST_F(EngagementRules, AFightBeginsAndEndsWithItsTarget) {
  EXPECT_EQ(game->EngageTarget(hunter, prey), 2);
  EXPECT_EQ(game->EngageTarget(hunter, prey), 1);
  EXPECT_EQ(ForceOf(hunter).engagedTargetId, prey);
  SetRelation(us, them, RelationNeutral);
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 1u) << "the present target stays one";
  Ship(prey).locked = 1;
  game->CheckTaskforceEngagement(hunter);
  EXPECT_EQ(ForceOf(hunter).engaged, 0u);
}

TEST_F(EngagementRules, FleetsFightOnlyInCombatsOfTheirOwnWhenThoseAreOn) {
  auto& isOn = std::get<instancedCombatQuery>(InitViewSignals());
  isOn.DisconnectAll();
  isOn.Connect(this, [] { return true; });
  EXPECT_EQ(Target(), 0u);
  isOn.Disconnect(this);
}

TEST_F(EngagementRules, WeaponsReachAndFit) {
  Ship(hunter).weaponRange[0] = 60;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, 1, prey, 3), 50);
  Ship(hunter).weaponRange[0] = 49;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, 1, prey, 3), -1);
  Ship(hunter).weaponRange[0] = 60;
  Ship(hunter).weaponState[0] = 1;
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, 1, prey, 3), -1);
  EXPECT_EQ(game->GetWeaponTargetDistance(hunter, 9, prey, 3), -1);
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
