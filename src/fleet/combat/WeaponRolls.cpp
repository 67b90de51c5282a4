#include "fleet/combat/WeaponRolls.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/Designs.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

float groundCombatScale = 200;
bool quickGroundCombat = false;

namespace {

i64 Percent(i64 value, i64 percent) {
  return value * percent / 100;
}

i64 StateFactor(ComponentState state) {
  return IsWorking(state) ? 100 : state == ComponentState::Damaged ? 50 : 0;
}

// A find of the player's race helps it against the largest targets and the smallest.
i64 GetPlayerBonus(const OBJ_DEF& firing, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  const CRace* player = FindRace(GetPlayerId());
  if (!target || firing.owner != pAsh->playerRaceId || !player ||
      player->storyLineSpecials[StoryBonus::HowToFightLegends] != 1)
    return 0;
  const ShipType type = target->shipType;
  return type == ShipType::Mothership || type == ShipType::Stargate || type == ShipType::Squadron ? 50 : 0;
}

i32 FindHidingStat(const OBJ_DEF& target, Special special, bool damagedToo) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (target.specialKind[slot] != special || target.specialSwitchedOff[slot]) continue;
    const ComponentState status = target.specialStatus[slot];
    if (damagedToo ? IsBroken(status) : !IsWorking(status)) return 0;
    return GetTechMiscStat(TechnologyOf(special), GetTechRace(target.owner), TechStat::HidingJamming, target.shipType,
                           int(target.specialLevel[slot]));
  }
  return 0;
}

i64 GetJamming(const OBJ_DEF& target) {
  const i32 cloaked = FindHidingStat(target, Special::Cloak, false);
  return cloaked ? cloaked : FindHidingStat(target, Special::Stealth, true);
}

i64 GetTargeting(const OBJ_DEF& firing) {
  i64 figure = GetTechMiscStat(Tech::TargetingSystems, GetTechRace(firing.owner), TechStat::First, firing.shipType,
                               int(firing.coreLevel[CoreSlot::Targeting]));
  figure = Percent(figure, StateFactor(firing.coreState[CoreSlot::Targeting]));
  return firing.accuracyDrainRounds ? figure - Percent(figure, firing.accuracyDrain) : figure;
}

i64 GetEvasion(const OBJ_DEF& target) {
  i64 figure = GetTechMiscStat(Tech::EcmSystems, GetTechRace(target.owner), TechStat::First, target.shipType,
                               int(target.coreLevel[CoreSlot::Jammer]));
  figure = Percent(figure, StateFactor(target.coreState[CoreSlot::Jammer]));
  return target.evasionDrainRounds ? std::max<i64>(0, figure - Percent(figure, target.evasionDrain)) : figure;
}

i64 GetHitChance(const OBJ_DEF& firing, const OBJ_DEF& target, WeaponType kind, Mount mount, int level, i64 bonus) {
  i64 attack = i64(crewLevelTable[firing.experience].attackBonus) +
               raceDefinitions[GetTechRace(firing.owner)].shipAttack / 4 + GetTargeting(firing);
  attack += Percent(attack, bonus);
  i64 evasion = GetEvasion(target);
  if (kind == WeaponType::Beam) {
    attack = Percent(attack, level >= 9 ? 150 : level >= 6 ? 125 : 100);
    attack = Percent(attack, mountTable[mount].hitRatio);
  } else if (IsGuided(kind)) {
    evasion = Percent(evasion, level >= 9 ? 50 : level >= 6 ? 75 : 100);
  }
  const i64 defence = i64(crewLevelTable[target.experience].defenceBonus) +
                      raceDefinitions[GetTechRace(target.owner)].shipDefense / 4 + evasion + GetJamming(target);
  return std::max<i64>(attack - defence, level);
}

}  // namespace

int EstimateVolleyDamage(WeaponTech weapon, TargetKind targetKind, int level, int count) {
  const WeaponRecord& record = GetWeaponRecord(weapon);
  const i64 spread = i64(record.maxDmg) - record.minDmg;
  const i64 damage = std::min<i64>(spread / 2 + record.minDmg + i64(record.perLvl) * level * count + 4, INT32_MAX);
  return targetKind == TargetKind::Object   ? int(damage)
         : targetKind != TargetKind::Planet ? 4
                                            : int(record.type == WeaponType::Beam ? damage / 2 : damage);
}

bool RollVolleyHits(u32 firing, WeaponTech weapon, Mount mount, int level, WeaponNumber weaponNumber, u32 targetId,
                    TargetKind targetKind, int& hits) {
  hits = 0;
  const OBJ_DEF* ship = FindObject(firing);
  if (!ship || !IsOneWeapon(weaponNumber)) return false;
  const WeaponType kind = GetWeaponRecord(weapon).type;
  const bool countsShots = IsGuided(kind);
  const int shots = countsShots ? ship->weaponShots[SlotOf(weaponNumber)] : 1;
  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  if (!target) {
    hits = targetKind == TargetKind::Object ? 0 : shots;
    return targetKind != TargetKind::Object;
  }
  const i64 chance = GetHitChance(*ship, *target, kind, mount, level, GetPlayerBonus(*ship, targetId, targetKind));
  for (int shot = 0; shot < shots && chance >= 1; ++shot) hits += RandomInt(0, 100) <= chance;
  return hits > 0;
}

int RollVolleyDamage(u32 firing, WeaponTech weapon, WeaponNumber weaponNumber, Mount mount, int level, u32 targetId,
                     TargetKind targetKind, int hits) {
  const OBJ_DEF* ship = FindObject(firing);
  const int shots = ship && IsOneWeapon(weaponNumber) ? ship->weaponShots[SlotOf(weaponNumber)] : 0;
  if (shots == 0) return 0;
  const int race = GetTechRace(ship->owner);
  const i32 least = GetTechMiscStat(TechnologyOf(weapon), race, TechStat::LeastDamage, ShipType::Scout, level);
  const i32 most = GetTechMiscStat(TechnologyOf(weapon), race, TechStat::MostDamage, ShipType::Scout, level);
  i64 damage = i64(shots) * (most > least ? least + GameRand() % (most - least + 1) : least);
  damage += Percent(damage, GetPlayerBonus(*ship, targetId, targetKind));

  const WeaponType kind = GetWeaponRecord(weapon).type;
  if (kind == WeaponType::Beam) damage = Percent(damage, mountTable[mount].dmgRatio);
  if (kind == WeaponType::Projectile && level >= 8) damage *= 2;
  if (kind == WeaponType::Torpedo && level >= 8) damage = Percent(damage, 150);

  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  if (targetKind == TargetKind::Planet || (target && target->planetId)) {
    damage = kind == WeaponType::Bomb ? damage : kind == WeaponType::Mine || kind == WeaponType::None ? 0 : damage / 2;
  }
  if (IsGuided(kind)) return RoundNearestInt(double(damage) / shots * hits);
  return int(std::min<i64>(damage, INT32_MAX));
}

GroundLosses RollGroundCombatRound(u32 firstTroops, u32 secondTroops, u32 firstStrength, u32 secondStrength,
                                   bool quick) {
  const auto limit = [](u32 strength) { return strength == 0 ? 2 : std::min(strength, 32767u); };
  const u64 a = limit(firstStrength), b = limit(secondStrength);
  const u64 most =
      quick ? std::min(firstTroops, secondTroops)
            : u64(std::max(0, RoundNearestInt(float(std::log(float(secondTroops) + 10) * (groundCombatScale + 1)))));
  const u64 first = u64(GameRand()) % b * most / std::max(a, b) + 1;
  const u64 second = u64(GameRand()) % a * most / std::max(a, b) + 1;
  return {u32(first), u32(second)};
}

bool RollShieldPiercing(u32 attacker, WeaponNumber weaponNumber) {
  const OBJ_DEF* ship = FindObject(attacker);
  if (!ship || !IsOneWeapon(weaponNumber)) return false;
  const WeaponRecord& weapon = GetWeaponRecord(ship->weaponComponent[SlotOf(weaponNumber)]);
  return ship->weaponLevel[SlotOf(weaponNumber)] >= weaponEffectLevel &&
         weapon.special == WeaponEffect::ShieldPiercing && RandomInt(0, 100) < int(weapon.stat1);
}
