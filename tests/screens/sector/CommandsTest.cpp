// What the player's commands do to the acting ship.
#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/Launches.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/SystemSwitches.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/SectorState.h"

namespace {

class Commands : public BattleFixture {
 protected:
  u32 Command(std::vector<Special> specials = {}) {
    SHIP_DESIGN design = MakeDesign(int(game->playerRaceId), ShipType::Mothership);
    std::ranges::copy(specials, design.specials);
    tactical.selectedObject = Create(design);
    tactical.tacticalPaused = tactical.tacticalPausedSaved = 1;
    return tactical.selectedObject;
  }
};

}  // namespace

TEST_F(Commands, ChooseOneActionModeAtATime) {
  Command();
  ToggleActionMode(ActionMode::Attack);
  ToggleActionMode(ActionMode::Scan);
  EXPECT_EQ(combatAction.actionMode, ActionMode::Scan);
  EXPECT_TRUE(sectorState.attackModeLatch);
  ToggleActionMode(ActionMode::Scan);
  EXPECT_EQ(combatAction.actionMode, ActionMode::None);
  EXPECT_FALSE(sectorState.attackModeLatch);
  tactical.tacticalPaused = 0;
  ToggleActionMode(ActionMode::Board);
  CommandWait(tactical.selectedObject);
  EXPECT_EQ(combatAction.actionMode, ActionMode::None);
  EXPECT_FALSE(Ship(tactical.selectedObject).postponed);
}

TEST_F(Commands, TurnAShipWhereItStands) {
  OBJ_DEF& ship = Ship(Command());
  const GalaxyPoint place = PositionOf(ship);
  ship.facing = 8;
  ship.movementPoints = 100;
  ship.moveStartX = place.x + 50;  // left over from before it was repositioned
  CommandTurnToward({place.x, place.y + 40});
  EXPECT_EQ(ship.facing, 12u);
  EXPECT_EQ(PositionOf(ship), place);
  EXPECT_LT(ship.movementPoints, 100u);
}

TEST_F(Commands, KeepShieldsAndCloakApart) {
  constexpr int shields = 0, cloak = 1;
  OBJ_DEF& ship = Ship(Command({Special::Shields, Special::Cloak}));
  ship.power = ship.powerCapacity = 100000;
  ship.shieldFacingMax = 40;
  ship.specialSwitchedOff[shields] = 0;
  ship.specialSwitchedOff[cloak] = 1;
  ship.specialStatus[cloak] = ComponentState::Damaged;
  SectorSpecialSelect(cloak);
  EXPECT_TRUE(ship.specialSwitchedOff[cloak]);

  ship.specialStatus[cloak] = ComponentState::Working;
  SectorSpecialSelect(cloak);
  EXPECT_FALSE(ship.specialSwitchedOff[cloak]);
  EXPECT_TRUE(ship.specialSwitchedOff[shields]);
  EXPECT_EQ(ship.shieldFacing[0], 0u);

  Create(MakeDesign(red, ShipType::Cruiser), 2);
  ship.specialLevel[cloak] = 10;
  const auto look = [] { GetObjectExtension(tactical.selectedObject).RefreshVisibility(); };
  look();
  for (int chances = 100; IsSeenBy(ship, red) && chances > 0; --chances) look();
  ASSERT_FALSE(IsSeenBy(ship, red));
  SectorSpecialSelect(shields);
  EXPECT_TRUE(IsSeenBy(ship, red)) << "before anybody moves or fires";
  EXPECT_TRUE(ship.specialSwitchedOff[cloak]);
  EXPECT_EQ(ship.shieldFacing[3], 20u);
  EXPECT_TRUE(combatAction.decloakActive);
  EXPECT_EQ(tactical.tacticalPaused, 0u);
}

TEST_F(Commands, LeaveAMissileWithoutATargetToExpire) {
  const u32 launcher = Create(MakeDesign(red, ShipType::Cruiser)),
            target = Create(MakeDesign(blue, ShipType::Cruiser), 2);
  game->LaunchMissile(launcher, WeaponTech::NuclearMissiles, 1, Mount::Regular, 1, target, TargetKind::Object, false);
  const u32 missile = gameState.objectCount;
  ASSERT_EQ(Ship(missile).shipType, ShipType::Missile);
  game->ExecuteShipTurn(missile, false);
  ASSERT_TRUE(FindLiveObject(missile));
  game->DestroyShip(target, 0, true);
  game->ExecuteShipTurn(missile, false);
  EXPECT_FALSE(FindLiveObject(missile));
}

TEST_F(Commands, AreNotAskedForBecauseStrangersFight) {
  const u32 attacker = Create(MakeDesign(red, ShipType::Cruiser)),
            target = Create(MakeDesign(blue, ShipType::Cruiser), 2);
  tactical.tacticalResume = 0;
  tactical.tacticalManualMode = gameState.focusTaskForce = 0;
  game->EngageTarget(attacker, target);
  EXPECT_EQ(gameState.focusTaskForce, 0u);
  EXPECT_EQ(tactical.tacticalManualMode, 0u);
}

TEST_F(Commands, LeaveASquadronItsFightersWhenTheCarrierIsLost) {
  for (const bool captured : {false, true}) {
    const u32 carrier = Command({Special::FighterBays});
    CommandFighters(carrier);
    FinishFighterLaunch();
    const u32 squadron = Ship(carrier).squadronIds[0];
    ASSERT_TRUE(FindLiveObject(squadron));
    if (captured) {
      quorvex_helpers::ChangeShipOwner(carrier, red);
    } else {
      game->DestroyShip(carrier, 0, true);
    }
    EXPECT_EQ(quorvex_helpers::CheckIfShipNeedsFighters(squadron), 0);
    EXPECT_EQ(Ship(squadron).fighters, fightersPerBay);
    EXPECT_EQ(Ship(squadron).parentId, 0u) << "it must not land on what the enemy has captured";
    EXPECT_GT(Ship(squadron).roundsToLive, 0u);
    EXPECT_EQ(Ship(carrier).squadronIds[0], 0u);
  }
}
