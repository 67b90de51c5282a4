// A shot at an object: what shields and armour leave of it, and the weapon's own effect.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/ships/Decloak.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"

namespace {

Technology GetArmour(const OBJ_DEF& ship) {
  return TechnologyIn(ship.coreComponent, CoreSlot::Armor);
}

u32 Share(u64 value, u64 percent) {
  return u32(value * std::min<u64>(percent, 100) / 100);
}

u8 Rounds(u32 rounds) {
  return u8(std::min(rounds, 255u));
}

bool IsSmallCraft(const OBJ_DEF& target) {
  return target.shipType == ShipType::Squadron || target.shipType == ShipType::Missile;
}

// Shields hold back most of missiles and torpedoes: percent of the damage that counts against them.
u32 GetShieldShare(WeaponType kind, u32 level) {
  return kind == WeaponType::Projectile ? 25 : kind == WeaponType::Torpedo ? (level < 10 ? 25 : 50) : 100;
}

int FindWorkingShields(const OBJ_DEF& target) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (target.specialKind[slot] == Special::Shields && IsWorking(target.specialStatus[slot])) return slot;
  }
  return -1;
}

// What passes. The rest is taken off the facing that was struck; at 0 it is down.
u32 PassShields(u32& shield, u32 damage, u32 share) {
  shield = u32(std::max(0, i32(shield)));
  damage = Share(damage, share);
  combatAction.shotShieldAbsorbed = std::min(shield, damage);
  shield -= combatAction.shotShieldAbsorbed;
  return u32(u64(damage - combatAction.shotShieldAbsorbed) * 100 / share);
}

// What armour leaves. Strong weapons find a way past it at times.
u32 PassArmour(const OBJ_DEF& target, const WeaponRecord& weapon, u32 level, u32 damage) {
  const Technology armour = GetArmour(target);
  const u32 full = std::min(target.armourPercent, 100u);
  const u32 energyPercent = target.armourDrainBRounds ? full - Share(full, target.armourDrainB) : full;
  const u32 percent = target.armourDrainRounds ? full - Share(full, target.armourDrain) : energyPercent;
  const bool canBypass = level >= 8 && !IsGuided(weapon.type);
  if (canBypass && RandomInt(0, 100) < (armour == Tech::TitaniumArmor ? 12 : 25)) {
    return armour == Tech::BioEnergyArmor ? damage - Share(damage, energyPercent) / 2 : damage;
  }
  return damage - Share(damage, percent);
}

void Bleed(OBJ_DEF& target, const WeaponRecord& weapon, HullSide side, u32 damage) {
  const u32 factor = GetArmour(target) == Tech::BioMechanicalArmor ? 2 : 1;
  for (int section = GetFirstSection(side); section < GetFirstSection(side) + 2; ++section) {
    target.sectionWeakness[section] = Rounds(weapon.stat3 * factor);
    target.sectionWeaknessValue[section] = u32(u64(damage) * weapon.stat2 * factor / 100);
  }
}

// The weapon's effect beside the damage; returns the damage, which one of them raises.
u32 ApplySpecial(OBJ_DEF& target, const WeaponRecord& weapon, WeaponEffect effect, HullSide side, u32 damage) {
  static constexpr WeaponEffect rolled[] = {
      WeaponEffect::Burn,       WeaponEffect::Slow,      WeaponEffect::DisruptTargeting, WeaponEffect::WeakenArmor,
      WeaponEffect::DisruptEcm, WeaponEffect::PowerLeak, WeaponEffect::Vorpal,           WeaponEffect::WeakenEnergy};
  if (std::ranges::find(rolled, effect) == std::end(rolled)) return damage;
  const bool hasBioEnergy = GetArmour(target) == Tech::BioEnergyArmor;
  if ((effect == WeaponEffect::WeakenArmor && hasBioEnergy) || (effect == WeaponEffect::WeakenEnergy && !hasBioEnergy))
    return damage;
  if (GameRand() % 100 >= int(weapon.stat1)) return damage;

  const u8 rounds = Rounds(weapon.stat3);
  const u32 percent = std::min(weapon.stat2, 100u);
  switch (effect) {
    case WeaponEffect::Burn:
      Bleed(target, weapon, side, damage);
      break;
    case WeaponEffect::Slow:
      target.moveDrainRounds = rounds;
      target.moveDrain = Share(target.movementPointsMax, percent);
      target.movementPoints -= std::min(target.movementPoints, target.moveDrain);
      break;
    case WeaponEffect::DisruptTargeting:
      target.accuracyDrainRounds = rounds;
      target.accuracyDrain = percent;
      break;
    case WeaponEffect::WeakenArmor:
      target.armourDrain = std::min(100u, percent + (target.armourDrainRounds ? target.armourDrain : 0));
      target.armourDrainRounds = rounds;
      break;
    case WeaponEffect::WeakenEnergy:
      target.armourDrainB = u8(std::min(100u, percent + (target.armourDrainBRounds ? target.armourDrainB : 0u)));
      target.armourDrainBRounds = rounds;
      break;
    case WeaponEffect::DisruptEcm:
      target.evasionDrainRounds = rounds;
      target.evasionDrain = percent;
      break;
    case WeaponEffect::PowerLeak:
      target.powerDrainRounds = rounds;
      target.powerDrain = u8(percent);
      target.power -= Share(target.power, percent);
      break;
    case WeaponEffect::Vorpal:
      damage = u32(std::min<u64>(u64(damage) * weapon.stat2, INT32_MAX));
      break;
    default:
      break;
  }
  return damage;
}

// Weapons that have passed the shields strike the hull.
void StrikeHull(const Shot& shot, OBJ_DEF& target, HullSide side) {
  const OBJ_DEF& ship = shot.Ship();
  const WeaponRecord& weapon = GetWeaponRecord(ship.weaponComponent[shot.slot]);
  const u32 level = ship.weaponLevel[shot.slot], passed = combatAction.shotDamage;
  if (IsSmallCraft(target)) {
    combatAction.shotHullDamage = passed;
    i32& structure = reinterpret_cast<i32&>(target.sectionStructure[0]);
    structure = structure > i64(passed) ? structure - i32(passed) : IsEssential(shot.target.id) ? 1 : 0;
    return;
  }
  const WeaponEffect effect = level >= weaponEffectLevel ? weapon.special : WeaponEffect::None;
  const u32 damage = ApplySpecial(target, weapon, effect, side, PassArmour(target, weapon, level, passed));
  combatAction.shotHullDamage = damage;
  DamageSections(shot, damage, effect);
}

}  // namespace

bool DamageObject(const Shot& shot) {
  OBJ_DEF& target = *FindObject(shot.target.id);
  OBJ_DEF& ship = shot.Ship();
  const WeaponTech weapon = ship.weaponComponent[shot.slot];
  const u32 level = ship.weaponLevel[shot.slot];
  if (combatAction.shotDamage > 0) {
    if (DropCloakUnderFire(shot.target.id, shot.animate)) return false;
    DropStealth(shot.target.id);
  }
  if (ship.shipType != ShipType::Missile && target.owner < u32(maxOwners)) {
    const i64 provoked = ship.provocation[target.owner];
    const int estimate = EstimateVolleyDamage(weapon, TargetKind::Object, int(level), ship.weaponShots[shot.slot]);
    ship.provocation[target.owner] = i32(std::min<i64>(provoked + estimate, INT32_MAX));
  }
  const HullSide side = GetStruckShieldSide(shot.shipId, shot.target.id, TargetKind::Object);
  combatAction.shotShieldAbsorbed = combatAction.shotHullDamage = 0;
  if (!combatAction.shotPierces && FindWorkingShields(target) >= 0) {
    const u32 share = GetShieldShare(GetWeaponRecord(weapon).type, level);
    u32& shield = target.shieldFacing[GetShieldFacing(side)];
    combatAction.shotDamage = PassShields(shield, combatAction.shotDamage, share);
    if (shield == 0 && !FireShieldWeakness(shot)) {
      combatAction.shotDamage = 0;
      return true;
    }
  }
  if (combatAction.shotDamage > 0) StrikeHull(shot, target, side);
  if (ship.shipType != ShipType::Missile && target.shipType != ShipType::Probe) ApplyOpeningFire(shot);
  return true;
}
