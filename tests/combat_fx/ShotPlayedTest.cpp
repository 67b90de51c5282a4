// A broadside that the player orders with the mouse, from its first flash to the wreck.
#include <gmock/gmock.h>

#include <set>

#include "combat_fx/Particles.h"
#include "fleet/combat/CombatAction.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/DoorSignals.h"
#include "screens/dialogs/PagesPlayer.h"
#include "support/BattlePlayer.h"

namespace {

bool Shows(ParticleSet set) {
  return std::ranges::count(battleParticles.effectParticles.GetParticles(), &GetParticleProperty(set),
                            &ParticleManager::Particle::property);
}

struct Duel {
  u32 own = 0, enemy = 0;
};

// A mothership with several kinds of weapon, and a cruiser behind shields.
Duel ArrangeDuel() {
  using enum WeaponTech;
  const SubSector cell = FindDeepSpace();
  DeclareWarOnEnemy();
  SHIP_DESIGN gunship = MakeWarship(int(pAsh->playerRaceId), ShipType::Mothership);
  std::ranges::copy(std::array{NuclearMissiles, LaserCannon, ProtonTorpedoes, PhotonDisruptor}, gunship.weaponTechs);
  std::ranges::fill(gunship.emplacements, 3);
  std::ranges::fill(gunship.ammo, 5);
  const Duel duel{PlaceShip(gunship, cell, {-22, 0}, 8),
                  PlaceShip(MakeWarship(GetEnemyRace(), ShipType::Cruiser, {Special::Shields}), cell, {4, 2}, 0)};
  std::ranges::fill(FindObject(duel.own)->sectionStructure, FindObject(duel.own)->sectionStructureMax = 400);
  PlaceShip(MakeWarship(GetEnemyRace(), ShipType::Mothership), cell, {10, 20}, 0);  // the fight goes on
  return duel;
}

void PlayBroadside(GamePlayer& player) {
  StartMap(player);
  Duel duel;
  std::set<std::string> cues;
  player.Run([&] {
    pAsh->preferences->SetBool("Preference_InstancedCombat", true);
    duel = ArrangeDuel();
    GetDoorSignals().cueStarted.Connect(&cues, [&](const std::string& cue) { cues.insert(cue); });
  });
  ClickEndTurn(player);
  ASSERT_TRUE(player.WaitFor([] { return FindShown("btnEngage") && FindShown("btnEngage")->GetFadeFactor() >= 1; }));
  player.Frames(8);
  ClickControl(player, "btnEngage");
  ASSERT_TRUE(player.WaitFor(AreOrdersAwaited));
  ASSERT_EQ(tactical.selectedObject, duel.own);

  OBJ_DEF &own = *FindObject(duel.own), &enemy = *FindObject(duel.enemy);
  SetDeveloperSwitch(DeveloperSwitch::AutoHit, true);
  own.power = 1000000;
  std::ranges::fill(enemy.shieldFacing, 100000u);
  own.facing = 8;
  player.Run([&] { pAsh->SetShipPosition(duel.enemy, own.positionX + 28, own.positionY - 2); });
  player.Tap(SDLK_a);
  ClickField(player, CentreOf(enemy));
  ASSERT_TRUE(player.WaitFor([] { return combatAction.weaponFireSlot == 1 && Shows(ParticleSet::ShieldFlash); }));
  player.Screenshot("broadside_shield");
  ASSERT_TRUE(player.WaitFor([] { return combatAction.weaponFireSlot == 2; }));

  std::ranges::fill(enemy.shieldFacing, 0u);
  std::ranges::fill(enemy.sectionStructure, 1u);
  ASSERT_TRUE(player.WaitFor([] { return Shows(ParticleSet::OrangeSpark); }));
  player.Screenshot("broadside_hull");
  ASSERT_TRUE(player.WaitFor([] { return Shows(ParticleSet::Fireball); }));
  player.Frames(3);
  player.Screenshot("broadside_blast");
  player.Frames(15);
  player.Screenshot("broadside_wreck");
  EXPECT_THAT(cues, testing::IsSupersetOf({"wpnNuclearMissileFire", "wpnLaserCannonFire_NormalMount", "cmbShieldHit",
                                           "wpnProtonTorpedoHit", "cmbShipDestroyed"}));
  GetDoorSignals().cueStarted.Disconnect(&cues);
}

TEST(ShownEffects, ABroadsideIsSeenAndHeard) {
  ForgetPlayer("captain");
  EXPECT_EQ(RunGame("captain", PlayBroadside), 0);
  EXPECT_EQ(ReadFile(GetDataFolder("captain") + "Logs/critical.txt"), "");
}

}  // namespace
