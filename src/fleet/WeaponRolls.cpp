// Whether a volley hits and what it does; and the losses of a round on the ground.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "fleet/CombatRules.h"
#include "fleet/Designs.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

float groundCombatScale = 200;
bool quickGroundCombat = false;

namespace {

constexpr int electronics = 2, targetingTech = 2, jammerTech = 3, cloakTech = 8, stealthTech = 9;
constexpr int jammer = 6, targeting = 7;  // core positions
constexpr u32 cloak = 14, stealth = 15;

i64 Percent(i64 value, i64 percent) {
  return value * percent / 100;
}

i64 StateFactor(u32 state) {
  return state == 0 ? 100 : state == 1 ? 50 : 0;
}

// A find of the player's race helps it against the largest targets and the smallest.
i64 GetPlayerBonus(const OBJ_DEF& firing, u32 targetId, int targetKind) {
  const OBJ_DEF* target = targetKind == 3 ? FindObject(targetId) : nullptr;
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  if (!target || firing.owner != pAsh->playerRaceId || !player || player->storyLineSpecials[0] != 1) return 0;
  return target->shipType == 3 || target->shipType == 6 || target->shipType == 10 ? 50 : 0;
}

i32 FindHidingStat(const OBJ_DEF& target, u32 special, int tech, bool damagedToo) {
  for (int slot = 0; slot < 8; ++slot) {
    if (target.specialKind[slot] != special || target.specialSwitchedOff[slot]) continue;
    const u32 status = target.specialStatus[slot];
    if (damagedToo ? status == 1 || status == 2 : status != 0) return 0;
    return GetTechMiscStat(electronics, tech, GetTechRace(target.owner), 2, int(target.shipType),
                           int(target.specialLevel[slot]));
  }
  return 0;
}

i64 GetJamming(const OBJ_DEF& target) {
  const i32 cloaked = FindHidingStat(target, cloak, cloakTech, false);
  return cloaked ? cloaked : FindHidingStat(target, stealth, stealthTech, true);
}

i64 GetTargeting(const OBJ_DEF& firing) {
  i64 figure = GetTechMiscStat(electronics, targetingTech, GetTechRace(firing.owner), 1, int(firing.shipType),
                               int(firing.coreLevel[targeting]));
  figure = Percent(figure, StateFactor(firing.coreState[targeting]));
  return firing.accuracyDrainRounds ? figure - Percent(figure, firing.accuracyDrain) : figure;
}

i64 GetEvasion(const OBJ_DEF& target) {
  i64 figure = GetTechMiscStat(electronics, jammerTech, GetTechRace(target.owner), 1, int(target.shipType),
                               int(target.coreLevel[jammer]));
  figure = Percent(figure, StateFactor(target.coreState[jammer]));
  return target.evasionDrainRounds ? std::max<i64>(0, figure - Percent(figure, target.evasionDrain)) : figure;
}

i64 GetHitChance(const OBJ_DEF& firing, const OBJ_DEF& target, u32 kind, int mount, int level, i64 bonus) {
  i64 attack = crewLevelTable[firing.experience].attackBonus +
               raceDefinitions[GetTechRace(firing.owner)].shipAttack / 4 + GetTargeting(firing);
  attack += Percent(attack, bonus);
  i64 evasion = GetEvasion(target);
  if (kind == beams) {
    attack = Percent(attack, level >= 9 ? 150 : level >= 6 ? 125 : 100);
    attack = Percent(attack, mountTable[mount].hitRatio);
  } else if (kind == missiles || kind == torpedoes) {
    evasion = Percent(evasion, level >= 9 ? 50 : level >= 6 ? 75 : 100);
  }
  const i64 defence = crewLevelTable[target.experience].defenceBonus +
                      raceDefinitions[GetTechRace(target.owner)].shipDefense / 4 + evasion + GetJamming(target);
  return std::max<i64>(attack - defence, level);
}

// Damage that is left after the way, for weapons that know how far they reach.
i64 FallOff(i64 damage, u32 kind, int mount, int level, i64 distance, i64 range) {
  i64 lost = 0;
  if (kind == beams && (level == 8 || level == 9)) {
    const i64 near = Percent(range, mountTable[mount].range) / 2;
    if (distance > near) lost = Percent(distance - near, damage);
  } else if (kind == torpedoes && level >= 8 && distance > range / 2) {
    lost = 2 * Percent(distance - range / 2, damage);
  }
  return std::max<i64>(0, damage - lost);
}

}  // namespace

int EstimateVolleyDamage(int weaponType, int targetKind, int level, int count) {
  const WeaponRecord& weapon = GetWeaponRecord(u32(weaponType));
  const i64 spread = i64(weapon.maxDmg) - weapon.minDmg;
  const i64 damage = std::min<i64>(spread / 2 + weapon.minDmg + i64(weapon.perLvl) * level * count + 4, INT32_MAX);
  return targetKind == 3 ? int(damage) : targetKind != 2 ? 4 : int(weapon.type == beams ? damage / 2 : damage);
}

bool RollVolleyHits(u32 firing, int weaponType, int mount, int level, int weaponNumber, u32 targetId, int targetKind,
                    int& hits) {
  hits = 0;
  const OBJ_DEF* ship = FindObject(firing);
  if (!ship || weaponNumber < 1 || weaponNumber > 8) return false;
  const u32 kind = GetWeaponRecord(u32(weaponType)).type;
  const bool countsShots = kind == missiles || kind == torpedoes;
  const int shots = countsShots ? ship->weaponShots[weaponNumber - 1] : 1;
  const OBJ_DEF* target = targetKind == 3 ? FindObject(targetId) : nullptr;
  if (!target) {
    hits = targetKind == 3 ? 0 : shots;
    return targetKind != 3;
  }
  const i64 chance = GetHitChance(*ship, *target, kind, mount, level, GetPlayerBonus(*ship, targetId, targetKind));
  for (int shot = 0; shot < shots && chance >= 1; ++shot) hits += RandomInt(0, 100) <= chance;
  return hits > 0;
}

int RollVolleyDamage(u32 firing, int weaponType, int weaponNumber, int mount, int level, u32 targetId, int targetKind,
                     int hits) {
  const OBJ_DEF* ship = FindObject(firing);
  const int shots = ship && weaponNumber >= 1 && weaponNumber <= 8 ? ship->weaponShots[weaponNumber - 1] : 0;
  if (shots == 0) return 0;
  const int race = GetTechRace(ship->owner);
  const i32 least = GetTechMiscStat(5, weaponType, race, 2, 0, level);
  const i32 most = GetTechMiscStat(5, weaponType, race, 3, 0, level);
  i64 damage = i64(shots) * (most > least ? least + GameRand() % (most - least + 1) : least);
  damage += Percent(damage, GetPlayerBonus(*ship, targetId, targetKind));

  const u32 kind = GetWeaponRecord(u32(weaponType)).type;
  if (kind == beams) damage = Percent(damage, mountTable[mount].dmgRatio);
  if (kind == missiles && level > 8) damage *= 2;
  if (kind == torpedoes && level > 8) damage = Percent(damage, 150);
  const i64 distance = std::max(0, pAsh->GetWeaponTargetDistance(firing, weaponNumber, targetId, u32(targetKind)));
  damage = FallOff(damage, kind, mount, level, distance, GetTechMiscStat(5, weaponType, race, 4, 0, level));

  const OBJ_DEF* target = targetKind == 3 ? FindObject(targetId) : nullptr;
  if (targetKind == 2 || (target && target->planetId)) {
    damage = kind == bombs ? damage : kind == mines || kind == noWeapon ? 0 : damage / 2;
  }
  if (kind == missiles || kind == torpedoes) return RoundNearestInt(double(damage) / shots * hits);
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
