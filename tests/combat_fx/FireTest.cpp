#include <gmock/gmock.h>

#include <cmath>
#include <fstream>

#include "combat_fx/Destruction.h"
#include "combat_fx/FirePatterns.h"
#include "combat_fx/Missiles.h"
#include "combat_fx/Particles.h"
#include "combat_fx/WeaponEffects.h"
#include "combat_fx/WeaponSounds.h"
#include "engine/RenderBatch.h"
#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "foundation/Timers.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorCamera.h"

namespace {

using enum WeaponTech;

// A cruiser fires at another, twenty cells to its right. A frame is one step.
class Fire : public BattleFixture {
 protected:
  Fire() : shooter(Create(MakeDesign(red, ShipType::Cruiser))), target(Create(MakeDesign(blue, ShipType::Cruiser))) {
    game->effectsBatch = std::make_shared<RenderBatch>(1024, 768, nullptr);
    game->sectorCamera = std::make_shared<SectorCamera>();
    tactical.selectedObject = shooter;
    tacticalMode = TacticalMode::Normal;
    frameSeconds = 0.01;
    sectorState.scrollX = Ship(shooter).positionX - 10;
    sectorState.scrollY = Ship(shooter).positionY - 10;
    PutTarget(20, 0);
    ClearParticles();
  }

  void PutTarget(i32 dx, i32 dy) {
    Ship(target).positionX = Ship(shooter).positionX + dx;
    Ship(target).positionY = Ship(shooter).positionY + dy;
  }
  void Arm(WeaponTech weapon, Mount mount, int shots) {
    Ship(shooter).weaponComponent[0] = weapon;
    Ship(shooter).weaponMount[0] = mount;
    Ship(shooter).weaponShots[0] = u8(shots);
  }
  void Begin(FireStep phase) {
    combatAction = {};
    combatAction.weaponFireStep = phase;
  }
  bool Frame(int damage = 5, bool shield = false) {
    game->effectsBatch->Clear();
    return DrawWeaponFire(WeaponNumber::First, damage, target, TargetKind::Object, shield);
  }
  // The frames that it takes.
  int Play(FireStep phase, int damage = 5, bool shield = false) {
    Begin(phase);
    int frames = 1;
    while (!Frame(damage, shield) && frames < endless) ++frames;
    return frames;
  }

  std::vector<platform::Quad> Drawn() const {
    std::vector<platform::Quad> all;
    for (const auto& [key, layer] : game->effectsBatch->layers) {
      for (const auto& group : layer.quadGroups) all.insert(all.end(), group.quads.begin(), group.quads.end());
    }
    return all;
  }
  static auto Particles() { return battleParticles.effectParticles.GetParticles(); }
  static long Count(ParticleSet set) {
    return std::ranges::count(Particles(), &GetParticleProperty(set), &ParticleManager::Particle::property);
  }
  // Of the first particle, to the right of the shooter's middle.
  float Reach() const {
    return Particles()[0].place.x - GetViewOrigin().x -
           quorvex_helpers::GetObjectViewPosition(shooter, TargetKind::Object).x;
  }

  static constexpr int endless = 500;
  const u32 shooter, target;
};

TEST_F(Fire, EveryShotEndsAndLeavesTheGameAlone) {
  SeedDraws(5);
  for (u32 weapon = 0; weapon <= 43; ++weapon) {
    for (const Mount mount : allMounts) {
      for (const IntPoint way : {IntPoint{0, 0}, {1, 0}, {-7, 9}}) {
        for (const int shots : {0, 12}) {
          SCOPED_TRACE(testing::Message() << weapon << " on " << int(mount) << " at " << way.x << " with " << shots);
          PutTarget(way.x, way.y);
          Arm(WeaponTech(weapon), mount, shots);
          frameSeconds = shots ? 0.016 : 3;
          for (const FireStep phase : {FireStep::Flight, FireStep::Impact}) {
            ASSERT_LT(Play(phase, 5, way.y != 0), endless);
            for (const platform::Quad& quad : Drawn())
              ASSERT_TRUE(std::isfinite(quad.x + quad.y + quad.rightX + quad.downY));
          }
        }
      }
    }
  }
  const auto next = std::pair(GameRand(), gameTwister());
  SeedDraws(5);
  EXPECT_EQ(next, std::pair(GameRand(), gameTwister()));
}

TEST_F(Fire, EachKindTakesItsTimeAndLeavesItsSparks) {
  using enum ParticleSet;
  struct {
    WeaponTech weapon;
    Mount mount;
    int flight, impact;
    ParticleSet thrown;
    int count;
  } cases[] = {{LaserCannon, Mount::Light, 19, 30, OrangeSpark, 60},
               {LaserCannon, Mount::Special, 19, 30, OrangeSpark, 30},
               {IonCannon, Mount::Regular, 19, 30, GreenSpark, 30},
               {CrystalCannon, Mount::Heavy, 18, 30, OrangeSpark, 30},
               {PhotonDisruptor, Mount::Heavy, 1, 40, VioletSpark, 40},
               {PhotonDisruptor, Mount::Regular, 1, 21, VioletSpark, 21},
               {NeutrinoCannon, Mount::Light, 19, 30, VioletSpark, 60},
               {PulseCannon, Mount::Regular, 1, 20, Plate, 20},
               {PulseCannon, Mount::Heavy, 19, 20, PulseBurst, 39},
               {ProtonTorpedoes, Mount::Regular, 19, 30, OrangeSpark, 60},
               {FusionBomb, Mount::Light, 79, 4, Puff, 4},
               {EremaiDevice, Mount::Light, 19, 20, GreenSpark, 20}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << int(c.weapon) << " on " << int(c.mount));
    ClearParticles();
    Arm(c.weapon, c.mount, 4);
    EXPECT_EQ(Play(FireStep::Flight), c.flight);
    EXPECT_EQ(Play(FireStep::Impact), c.impact);
    EXPECT_EQ(Count(c.thrown), c.count);
  }
}

TEST_F(Fire, AShieldStopsAShotShortAndAMissLeavesNothing) {
  struct {
    WeaponTech weapon;
    float reach;
  } cases[] = {{LaserCannon, 18 * 16}, {PlasmaCannon, 18 * 16}, {FusionBomb, 78 * 4 + 12}};
  for (const auto& c : cases) {
    ClearParticles();
    Arm(c.weapon, Mount::Light, 1);
    EXPECT_EQ(Play(FireStep::Impact, 5, true), 30);
    EXPECT_EQ(Count(ParticleSet::ShieldFlash), 30);
    EXPECT_NEAR(Reach(), c.reach, 1);
  }
  ClearParticles();
  Arm(LaserCannon, Mount::Heavy, 1);
  Play(FireStep::Impact, 0, true);
  EXPECT_TRUE(Particles().empty());
  EXPECT_FALSE(Drawn().empty());
}

TEST_F(Fire, TheHeavyPulseEndsThoughItsLengthChanges) {
  Arm(PulseCannon, Mount::Heavy, 1);
  Begin(FireStep::Impact);
  combatAction.weaponFireTimer = 19;
  EXPECT_TRUE(Frame(5, true));
}

TEST_F(Fire, ASweepingBeamStrikesOnlyWhileItCrossesTheTarget) {
  game->SetShipPosition(target, Ship(shooter).positionX + 40, Ship(shooter).positionY);
  GetObjectExtension(target).inCombat = true;
  Arm(NeutrinoCannon, Mount::Heavy, 1);
  EXPECT_EQ(Play(FireStep::Impact), 40);
  EXPECT_THAT(Count(ParticleSet::OrangeSpark), testing::AllOf(testing::Gt(10), testing::Lt(30)));
}

TEST_F(Fire, FightersShowOnlyLightMounts) {
  Ship(shooter).shipType = ShipType::Squadron;
  for (const Mount mount : allMounts) {
    Arm(IonCannon, mount, 1);
    EXPECT_EQ(Play(FireStep::Flight) > 1, mount == Mount::Light);
    EXPECT_EQ(Drawn().empty(), mount != Mount::Light);
  }
}

TEST_F(Fire, ASalvoShowsAtMostNineMissilesUntilItStrikes) {
  const auto draw = [&](WeaponTech weapon, int shots) {
    Arm(weapon, Mount::Regular, shots);
    game->effectsBatch->Clear();
    return DrawMissile(shooter, {100, 100}, 0) ? int(Drawn().size()) : -1;
  };
  const int one = draw(NuclearMissiles, 1);
  EXPECT_GT(one, 0);
  EXPECT_EQ(draw(PulsarMissiles, 12), 9 * one);
  EXPECT_EQ(draw(LaserCannon, 1), -1);
  Begin(FireStep::Impact);
  EXPECT_EQ(draw(NeutronMissiles, 1), 0);

  PutTarget(0, 0);
  int frames = 1;
  while (!DrawMissileStrike(target, TargetKind::Object, true) && frames < endless) ++frames;
  EXPECT_EQ(frames, 30);
  EXPECT_NEAR(Particles()[0].angle, 180, 30);
}

TEST_F(Fire, AnObjectLeavesWhatBelongsToItsKind) {
  using enum ParticleSet;
  struct {
    ShipType type;
    u32 owner, generic;
    ParticleSet flash;
    long sparks;
    bool ownPieces;
  } cases[] = {{ShipType::Cruiser, 1, 0, Fireball, 180, true},   {ShipType::Mothership, 6, 0, Fireball, 180, true},
               {ShipType::Cruiser, 15, 0, Fireball, 180, false}, {ShipType::Cruiser, 1, 1, Fireball, 180, false},
               {ShipType::Missile, 1, 0, Puff, 180, false},      {ShipType::Squadron, 1, 0, SmallPuff, 0, false}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << int(c.type) << " of " << c.owner);
    ClearParticles();
    Ship(target).shipType = c.type;
    Ship(target).owner = c.owner;
    Ship(target).weaponDisplayValue = c.generic;
    CreateShipExplosion(target);
    const auto countPieces = [](int race) {
      long count = 0;
      for (const auto& piece : GetDebrisProperties(race))
        count += std::ranges::count(Particles(), &piece, &ParticleManager::Particle::property);
      return count;
    };
    EXPECT_EQ(Count(c.flash), !c.generic);
    EXPECT_EQ(Count(WreckSpark), c.sparks);
    EXPECT_EQ(countPieces(int(c.owner)) >= 2, c.ownPieces);
    EXPECT_LE(countPieces(int(c.owner)) + countPieces(-1), IsShipClass(c.type) ? 20 : 0);
    EXPECT_GE(countPieces(-1), c.owner >= raceSlots ? 2 : 0);
  }
}

TEST_F(Fire, SomeRacesShipsDoNotSmoke) {
  for (u32 owner = 0; owner < 12; ++owner) {
    ClearParticles();
    Ship(target).owner = owner;
    Ship(target).shipType = owner % 2 ? ShipType::Transport : ShipType::Cruiser;
    EmitShipSmoke(target);
    EXPECT_EQ(Count(owner % 2 ? ParticleSet::SmallHitBurst : ParticleSet::HitBurst),
              owner != 3 && owner != 6 && owner != 10);
  }
}

TEST_F(Fire, SoundsAreNamedByWeaponKindAndMount) {
  EXPECT_EQ(MakeWeaponSoundName(Mount::Light, WeaponSound::Fire, LaserCannon), "wpnLaserCannonFire_LiteMount");
  EXPECT_EQ(MakeWeaponSoundName(Mount(5), WeaponSound::Hit, ParticleCannon), "wpnParticleBeamHit_NormalMount");
  EXPECT_EQ(MakeWeaponSoundName(Mount::Heavy, WeaponSound::Miss, NuclearMissiles), "wpnNuclearMissileMiss");
  EXPECT_EQ(MakeWeaponSoundName(Mount::Heavy, WeaponSound::Fire, WeaponTech(99)), "");
}

TEST_F(Fire, EveryWeaponThatCanBeBuiltHasItsSounds) {
  std::string sounds;
  std::getline(std::ifstream("map_sfx.ini"), sounds, '\0');
  for (const WeaponTech weapon : standardWeapons) {
    for (const Mount mount : allMounts) {
      for (const WeaponSound sound : {WeaponSound::Fire, WeaponSound::Hit, WeaponSound::Miss}) {
        EXPECT_THAT(sounds, testing::HasSubstr("\n" + MakeWeaponSoundName(mount, sound, weapon) + "=sfx/"));
      }
    }
  }
}

}  // namespace
