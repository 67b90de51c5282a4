// The codes of ship weapons: which one, of what type, on what mount, in which place of the hull.
#pragma once

#include "data/codes/Technology.h"

// A ship weapon as ships and designs name it: by the number of its technology. The gap holds the soldiers' weapons.
enum class WeaponTech : u32 {
  None,
  LaserCannon,
  NeutronStreamer,
  IonCannon,
  CrystalCannon,
  PhotonDisruptor,
  NeutrinoCannon,
  PlasmaCannon,
  ParticleCannon,
  PulseCannon,
  AntimatterBoltCannon,
  ProtonTorpedoes,
  AntimatterTorpedoes,
  CrystalTorpedoes,
  NeutrinoTorpedoes,
  GravitonTorpedoes,
  NuclearMissiles,
  NeutronMissiles,
  PulsarMissiles,
  CrystalMissiles,
  AntimatterMissiles,
  FusionBomb,
  NeutronBomb,
  QuasarBomb,
  CrystalBomb,
  AntimatterBomb,
  EnergyMine,
  CrystalMine,
  NeutronMine,
  GravitonMine,
  AntimatterMine,
  EremaiDevice = 42,
};

constexpr Technology TechnologyOf(WeaponTech weapon) {
  return {ResearchField::Weapons, int(weapon)};
}
// None for a technology of another field.
constexpr WeaponTech WeaponOf(Technology technology) {
  return technology.field == ResearchField::Weapons ? WeaponTech(technology.tech) : WeaponTech::None;
}

// A row of listWeapons: the componentIndex of a weapon's technology, which isn't always its number.
enum class WeaponRow : u32 { None };

enum class WeaponType : u32 { None, Bomb, Beam, Projectile, Torpedo, Mine };  // projectiles fly as missiles

// Its shots hit or miss one by one.
constexpr bool IsGuided(WeaponType type) {
  return type == WeaponType::Projectile || type == WeaponType::Torpedo;
}

// What a weapon does beside its damage.
enum class WeaponEffect : u32 {
  None,
  CriticalStrike,
  Burn,
  Slow,
  DisruptTargeting,
  Enveloping,
  Explosive,
  WeakenArmor,
  DisruptEcm,
  ShieldPiercing,
  PowerLeak,
  Vorpal,
  WeakenEnergy
};
constexpr u32 weaponEffectLevel = 5;  // from this level on a weapon has its effect on ships

enum class Mount : u32 { Light, Regular, Heavy, Special };
inline constexpr auto allMounts = CodesFromTo<Mount::Light, Mount::Special>();

// A slot, 0 to 7, is the index of a weapon in a record. The rules of a shot count the same weapons from 1.
constexpr int weaponSlots = 8;
enum class WeaponNumber : int { Any, First, Last = weaponSlots };
inline constexpr auto allWeaponNumbers = CodesFromTo<WeaponNumber::First, WeaponNumber::Last>();

constexpr bool IsOneWeapon(WeaponNumber number) {
  return number >= WeaponNumber::First && number <= WeaponNumber::Last;
}
constexpr WeaponNumber NumberOfSlot(int slot) {
  return WeaponNumber(slot + 1);
}
constexpr int SlotOf(WeaponNumber number) {
  return int(number) - 1;
}
