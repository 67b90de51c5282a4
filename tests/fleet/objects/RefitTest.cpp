#include "fleet/FleetFixture.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/PlanetActions.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Text.h"
#include "race/CRace.h"

namespace {

class Refit : public FleetFixture {
 protected:
  void SetUp() override {
    FleetFixture::SetUp();
    race = computerRaces[0];
    ship = MakeShip(race, ShipType::Cruiser, InEmptyCell(300, 300));
    orbital = MakeShip(race, ShipType::Cruiser, InEmptyCell(340, 300));
    Ship(orbital).shipType = ShipType::Shipyard;
    game->races[race]->treasury = 100000;
    target = quorvex_helpers::GetObjectDesign(ship);
    CopyText(target.name, "Renewed");
  }

  ObjDef_Extension& Extension() { return *FindObjectExtension(ship); }

  int race = 0;
  u32 ship = 0, orbital = 0;
  SHIP_DESIGN target = {};
};

TEST_F(Refit, IsPaidWholeAndPaidBackWhenItIsCancelled) {
  target.weaponTechs[0] = WeaponTech::NeutronStreamer;
  target.weaponTechs[1] = WeaponTech::NeutronStreamer;
  Extension().StartRefit(target, orbital);
  const int paid = 100000 - game->races[race]->treasury;
  EXPECT_GT(paid, 0);
  Extension().StartRefit(target, orbital);
  EXPECT_EQ(game->races[race]->treasury, 100000 - paid) << "the first one is paid back";
  EXPECT_EQ(Extension().CancelRefit(), paid);
  EXPECT_EQ(game->races[race]->treasury, 100000);
  EXPECT_EQ(Extension().CancelRefit(), 0);
}

struct Yard {
  ShipType shipType;
  int steps;
};
class RefitAt : public Refit, public testing::WithParamInterface<Yard> {};

TEST_P(RefitAt, InstallsSoManyPartsATurn) {
  Ship(orbital).shipType = GetParam().shipType;
  for (int slot = 0; slot < 4; ++slot)
    target.weaponTechs[slot] =
        target.weaponTechs[slot] == WeaponTech::NeutronStreamer ? WeaponTech::LaserCannon : WeaponTech::NeutronStreamer;
  Extension().StartRefit(target, orbital);
  int steps = 0;
  for (; Extension().IsRefitPending() && steps < 20; ++steps) Extension().ProcessRefitStep();
  EXPECT_EQ(steps, GetParam().steps);
  EXPECT_EQ(quorvex_helpers::CountDesignParts(quorvex_helpers::BuildRefitDifferenceDesign(ship, target)), 0u);
  EXPECT_STREQ(Ship(ship).name, "Renewed");
}
INSTANTIATE_TEST_SUITE_P(Orbitals, RefitAt, testing::Values(Yard{ShipType::Shipyard, 2}, Yard{ShipType::Station, 4}));

TEST_F(Refit, RenamesATaskForceThatIsNamedAfterItsOnlyShip) {
  const std::string old = Ship(ship).name;
  for (const std::string& name : {old, std::string("Vanguard")}) {
    CopyText(Ship(ship).name, old);
    CopyText(ForceOf(ship).name, name);
    Extension().StartRefit(target, orbital);
    Extension().ProcessRefitStep();
    EXPECT_EQ(ReadText(ForceOf(ship).name), name == old ? "Renewed" : name);
  }
}

TEST_F(Refit, OnlyTakingPartsOutIsDoneAtOnce) {
  ASSERT_NE(target.weaponTechs[0], WeaponTech::None);
  target.weaponTechs[0] = WeaponTech::None;
  Extension().StartRefit(target, orbital);
  Extension().ProcessRefitStep();
  EXPECT_FALSE(Extension().IsRefitPending());
  EXPECT_EQ(Ship(ship).weaponComponent[0], WeaponTech::None);
}

TEST_F(Refit, ShieldsGoWithTheirGenerator) {
  const u32 home = game->races[race]->capitalPlanet;
  FindPlanet(home)->orbitalLevel[Orbital::Shipyards] = 1;
  const auto refit = [&](Special first, Special second) {
    target.specials[0] = first;
    target.specials[1] = second;
    Extension().StartRefit(target, orbital);
    for (int turn = 0; turn < 5 && Extension().IsRefitPending(); ++turn) {
      Ship(ship).actionTarget = home;
      UpgradeAtTarget(ship);
    }
    return Ship(ship).shieldFacing[2];
  };
  std::ranges::fill(target.specials, Special::None);
  const u32 full = refit(Special::Shields, Special::None);
  EXPECT_GT(full, 0u);
  EXPECT_EQ(refit(Special::None, Special::Shields), full) << "moved to another slot";
  EXPECT_EQ(refit(Special::None, Special::Cloak), 0u);
  Ship(ship).alpha = 64;
  Ship(ship).specialSwitchedOff[1] = 1;
  EXPECT_EQ(refit(Special::None, Special::Shields), full) << "in the place of a cloak";
  EXPECT_EQ(Ship(ship).alpha, 255u);
  EXPECT_EQ(Ship(ship).specialSwitchedOff[1], 0u);
  EXPECT_EQ(refit(Special::None, Special::None), 0u);
  Ship(ship).shieldFacingMax = full;
  UpgradeAtTarget(ship);
  EXPECT_EQ(Ship(ship).shieldFacing[2], 0u) << "kept by an older version";
}

TEST_F(Refit, IsPaidBackAndForgottenWhenTheShipChangesHands) {
  target.weaponTechs[0] = target.weaponTechs[1] = WeaponTech::NeutronStreamer;
  const int other = computerRaces[1], treasury = game->races[other]->treasury;
  Extension().StartRefit(target, orbital);
  quorvex_helpers::ChangeShipOwner(ship, other);
  EXPECT_FALSE(Extension().IsRefitPending());
  EXPECT_EQ(game->races[race]->treasury, 100000);
  EXPECT_EQ(game->races[other]->treasury, treasury);
}

// A "Transport" with soldiers becomes a "Colonizer" at a Starbase, and is called off after the first year.
TEST_F(Refit, TakesEffectAsFarAsItHasCome) {
  const u32 home = game->races[race]->capitalPlanet;
  PLANET_DEF& planet = *FindPlanet(home);
  planet.orbitalLevel[Orbital::Starbase] = 1;
  Ship(orbital).shipType = ShipType::Station;
  Ship(ship).specialKind[0] = Ship(ship).specialKind[1] = Ship(ship).specialKind[2] = Special::TroopPods;
  Ship(ship).soldiers = 3 * troopsPerPod;
  target = quorvex_helpers::GetObjectDesign(ship);
  target.specials[0] = Special::ColonyPods;
  target.specials[1] = Special::SupplyBays;
  const u32 garrison = planet.troops[race];
  Extension().StartRefit(target, orbital);
  Ship(ship).actionTarget = home;
  UpgradeAtTarget(ship);
  ASSERT_TRUE(Extension().IsRefitPending());
  Extension().CancelRefit();
  EXPECT_EQ(Ship(ship).soldiers, troopsPerPod);
  EXPECT_EQ(planet.troops[race], garrison + 2 * troopsPerPod);

  SetTaskForceColoniseOrder(Ship(ship).taskForceId, 1);
  ForceOf(ship).orderStep = 1;  // it has arrived
  UpdateTaskforceAction(ship);
  EXPECT_EQ(Ship(ship).order, ShipAction::Colonize);
}

TEST_F(Refit, LastsAsLongAsTheListOfShipsSays) {
  std::ranges::fill(Ship(ship).specialKind, Special::TroopPods);
  target = quorvex_helpers::GetObjectDesign(ship);
  for (const auto& [parts, told] : {std::pair{0, " [1 Turn]"}, {3, " [2 Turns]"}}) {
    std::ranges::fill(target.specials, Special::None);
    std::fill_n(target.specials, parts, Special::SupplyBays);
    EXPECT_EQ(quorvex_helpers::GetDesignRefitTime(ship, target, orbital), parts ? 2u : 1u);
    Extension().StartRefit(target, orbital);
    EXPECT_EQ(quorvex_helpers::DescribeTaskForce(ForceOf(ship)), told);
  }
}

TEST_F(Refit, GoesElsewhereOrEndsWhenItsYardIsLost) {
  target.weaponTechs[0] =
      target.weaponTechs[0] == WeaponTech::NeutronStreamer ? WeaponTech::LaserCannon : WeaponTech::NeutronStreamer;
  const u32 second = MakeShip(race, ShipType::Cruiser, InEmptyCell(380, 300));
  Ship(second).shipType = ShipType::Shipyard;
  Extension().StartRefit(target, orbital);
  game->DestroyShip(orbital, 0, true);
  EXPECT_EQ(Extension().GetRefitAtOrbital(), second);
  game->DestroyShip(second, 0, true);
  EXPECT_FALSE(Extension().IsRefitPending());
  EXPECT_EQ(game->races[race]->treasury, 100000);
}

}  // namespace
