// A shot at an object: what shields and armour leave of it, and the weapon's own effect.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/CombatAction.h"
#include "fleet/CombatRules.h"
#include "fleet/ShipQueries.h"
#include "fleet/WeaponShot.h"
#include "foundation/Random.h"
#include "game/GameState.h"

namespace {

constexpr u32 missileType = 8, squadron = 10, probe = 11, shields = 8;
constexpr u32 titanium = 1, bioMechanical = 6, bioEnergy = 9;

enum Special : u32 {
  bleeding = 2,
  slowness = 3,
  targetingDisrupt = 4,
  armourWeaken = 7,
  jammerDisrupt = 8,
  powerLeak = 10,
  vorpal = 11,
  energyWeaken = 12
};

u32 Share(u64 value, u64 percent) {
  return u32(value * std::min<u64>(percent, 100) / 100);
}

u8 Rounds(u32 rounds) {
  return u8(std::min(rounds, 255u));
}

bool IsSmallCraft(const OBJ_DEF& target) {
  return target.shipType == squadron || target.shipType == missileType;
}

// Shields hold back most of missiles and torpedoes: percent of the damage that counts against them.
u32 GetShieldShare(u32 kind, u32 level) {
  return kind == missiles ? 25 : kind == torpedoes ? (level < 10 ? 25 : 50) : 100;
}

int FindWorkingShields(const OBJ_DEF& target) {
  for (int slot = 0; slot < 8; ++slot) {
    if (target.specialKind[slot] == shields && target.specialStatus[slot] == 0) return slot;
  }
  return -1;
}

// What passes. The rest is taken off the facing that was struck.
u32 PassShields(OBJ_DEF& target, u32 side, u32 damage, u32 share) {
  static constexpr u32 quadrants[4] = {0, 1, 3, 2};
  u32& shield = target.shieldFacing[quadrants[side]];
  shield = u32(std::max(0, i32(shield)));
  damage = Share(damage, share);
  if (shield >= damage) {
    shield -= damage;
    combatAction.shotShieldAbsorbed = damage;
    if (shield == 0) FireShieldWeakness(target);
    return 0;
  }
  FireShieldWeakness(target);
  combatAction.shotShieldAbsorbed = shield;
  damage -= shield;
  shield = 0;
  return u32(u64(damage) * 100 / share);
}

// What armour leaves. Strong weapons find a way past it at times.
u32 PassArmour(const OBJ_DEF& target, const WeaponRecord& weapon, u32 level, u32 damage) {
  const u32 armour = target.coreComponent[2], full = std::min(target.armourPercent, 100u);
  const u32 energyPercent = target.armourDrainBRounds ? full - Share(full, target.armourDrainB) : full;
  const u32 percent = target.armourDrainRounds ? full - Share(full, target.armourDrain) : energyPercent;
  const bool canBypass = level >= 8 && weapon.type != missiles && weapon.type != torpedoes;
  if (canBypass && RandomInt(0, 100) < (armour == titanium ? 12 : 25)) {
    return armour == bioEnergy ? damage - Share(damage, energyPercent) / 2 : damage;
  }
  return damage - Share(damage, percent);
}

void Bleed(OBJ_DEF& target, const WeaponRecord& weapon, u32 side, u32 damage) {
  static constexpr int pairs[4] = {0, 2, 6, 4};
  const u32 factor = target.coreComponent[2] == bioMechanical ? 2 : 1;
  for (int section = pairs[side]; section < pairs[side] + 2; ++section) {
    target.sectionWeakness[section] = Rounds(weapon.stat3 * factor);
    target.sectionWeaknessValue[section] = u32(u64(damage) * weapon.stat2 * factor / 100);
  }
}

// The weapon's effect beside the damage; returns the damage, which one of them raises.
u32 ApplySpecial(OBJ_DEF& target, const WeaponRecord& weapon, u32 special, u32 side, u32 damage) {
  static constexpr u32 rolled[] = {bleeding,      slowness,  targetingDisrupt, armourWeaken,
                                   jammerDisrupt, powerLeak, vorpal,           energyWeaken};
  if (std::ranges::find(rolled, special) == std::end(rolled)) return damage;
  const bool hasBioEnergy = target.coreComponent[2] == bioEnergy;
  if ((special == armourWeaken && hasBioEnergy) || (special == energyWeaken && !hasBioEnergy)) return damage;
  if (GameRand() % 100 >= int(weapon.stat1)) return damage;

  const u8 rounds = Rounds(weapon.stat3);
  const u32 percent = std::min(weapon.stat2, 100u);
  switch (special) {
    case bleeding:
      Bleed(target, weapon, side, damage);
      break;
    case slowness:
      target.moveDrainRounds = rounds;
      target.moveDrain = Share(target.movementPointsMax, percent);
      target.movementPoints -= std::min(target.movementPoints, target.moveDrain);
      break;
    case targetingDisrupt:
      target.accuracyDrainRounds = rounds;
      target.accuracyDrain = percent;
      break;
    case armourWeaken:
      target.armourDrain = std::min(100u, percent + (target.armourDrainRounds ? target.armourDrain : 0));
      target.armourDrainRounds = rounds;
      break;
    case energyWeaken:
      target.armourDrainB = u8(std::min(100u, percent + (target.armourDrainBRounds ? target.armourDrainB : 0u)));
      target.armourDrainBRounds = rounds;
      break;
    case jammerDisrupt:
      target.evasionDrainRounds = rounds;
      target.evasionDrain = percent;
      break;
    case powerLeak:
      target.powerDrainRounds = rounds;
      target.powerDrain = u8(percent);
      target.power -= Share(target.power, percent);
      break;
    case vorpal:
      damage = u32(std::min<u64>(u64(damage) * weapon.stat2, INT32_MAX));
      break;
  }
  return damage;
}

// Weapons that have passed the shields strike the hull.
void StrikeHull(const Shot& shot, OBJ_DEF& target, u32 side) {
  const OBJ_DEF& ship = shot.Ship();
  const WeaponRecord& weapon = GetWeaponRecord(ship.weaponComponent[shot.slot]);
  const u32 level = ship.weaponLevel[shot.slot], passed = combatAction.shotDamage;
  if (IsSmallCraft(target)) {
    combatAction.shotHullDamage = passed;
    i32& structure = reinterpret_cast<i32&>(target.sectionStructure[0]);
    structure = structure > i64(passed) ? structure - i32(passed) : IsEssential(shot.target.id) ? 1 : 0;
    return;
  }
  const u32 special = level >= 5 ? weapon.special : 0;
  const u32 damage = ApplySpecial(target, weapon, special, side, PassArmour(target, weapon, level, passed));
  combatAction.shotHullDamage = damage;
  DamageSections(shot, damage, special);
}

}  // namespace

bool DamageObject(const Shot& shot) {
  OBJ_DEF& target = *FindObject(shot.target.id);
  OBJ_DEF& ship = shot.Ship();
  const u32 weapon = ship.weaponComponent[shot.slot], level = ship.weaponLevel[shot.slot];
  if (combatAction.shotDamage > 0) {
    if (DropCloakUnderFire(shot.target.id, shot.animate)) return false;
    DropStealth(shot.target.id);
  }
  if (ship.shipType != missileType && target.owner < u32(maxOwners)) {
    const i64 provoked = ship.provocation[target.owner];
    const int estimate = EstimateVolleyDamage(int(weapon), 3, int(level), ship.weaponShots[shot.slot]);
    ship.provocation[target.owner] = i32(std::min<i64>(provoked + estimate, INT32_MAX));
  }
  const u32 side = GetStruckShieldSide(shot.shipId, shot.target.id, 3);
  const bool pierces = RollShieldPiercing(shot.shipId, shot.WeaponNumber());
  combatAction.shotShieldAbsorbed = combatAction.shotHullDamage = 0;
  if (!pierces && FindWorkingShields(target) >= 0) {
    const u32 share = GetShieldShare(GetWeaponRecord(weapon).type, level);
    combatAction.shotDamage = PassShields(target, side, combatAction.shotDamage, share);
  }
  if (combatAction.shotDamage > 0) StrikeHull(shot, target, side);
  if (ship.shipType != missileType && target.shipType != probe) ApplyOpeningFire(shot);
  return true;
}
