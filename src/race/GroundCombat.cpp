// The strength of a race's ground troops, its explanation, and two questions about its ships.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "fleet/CombatQueries.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

namespace {

constexpr u32 handWeapon = 8;  // componentKind of what soldiers carry

struct SoldierTech {
  int tech = 0;
  i32 value = 0;
};

// Mode 1 and 2 ask one figure of the weapon, mode 3 the mean of both.
SoldierTech FindBestSoldierTech(int race, int mode) {
  SoldierTech best;
  for (int tech = 1; mode >= 1 && mode <= 3 && tech <= static_cast<int>(technologyCounts[5]); ++tech) {
    const TECHFIELD& record = technologyTables[5][tech];
    if (record.componentKind != handWeapon || record.level[race] < 1) continue;
    const i32 first = quorvex_helpers::GetTechMiscStat(5, tech, race, 1);
    const i32 second = quorvex_helpers::GetTechMiscStat(5, tech, race, 2);
    const i32 value = mode == 1 ? first : mode == 2 ? second : (first + second) / 2;
    if (value > best.value) best = {tech, value};
  }
  return best;
}

}  // namespace

u32 CRace::GetBestSoldierTechBonus(int weaponMode) const {
  return static_cast<u32>(FindBestSoldierTech(raceId, weaponMode).value);
}

int CRace::GetBestSoldierTech(int weaponMode) const {
  return weaponMode == 3 ? 0 : FindBestSoldierTech(raceId, weaponMode).tech;
}

u32 CRace::GetGroundCombatBonus(bool defender, int climate, int weaponMode, bool withEquipment) const {
  const auto stat = [&](int field, int tech, int statistic) {
    return quorvex_helpers::GetTechMiscStat(field, tech, raceId, statistic);
  };
  const i32 aptitude = static_cast<i32>(Details().groundCombat) + 50;
  i32 strength = aptitude + stat(3, 1, 7) * aptitude / 100 + stat(3, 4, 7) * aptitude / 100;
  if (Has(AbilityParasitic)) {
    strength += 20;
  } else if (Has(AbilityWarrior)) {
    strength += 30;
  } else if (IsPlayer() && storyLineSpecials[2] == 1) {
    strength += 25;
  } else if (Has(AbilityFanatical)) {
    strength += 10;
  }
  if (defender) strength += 5;
  strength += stat(1, 2, 1) + stat(1, 5, 1) + stat(4, 5, 7) + static_cast<i32>(GetBestSoldierTechBonus(weaponMode));
  for (int tech = 14; withEquipment && tech <= 22; ++tech) strength += stat(4, tech, 1);
  if (static_cast<u32>(climate) != Details().planetType) strength = strength * 75 / 100;
  return static_cast<u32>(std::max(0, strength));
}

i32 CRace::GetPowerPerRound(u32 shipId) const {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->coreState[4] > 1) return 0;
  i32 power = quorvex_helpers::GetTechMiscStat(0, static_cast<int>(ship->coreComponent[4]), raceId, 2,
                                               static_cast<int>(ship->shipType), static_cast<int>(ship->coreLevel[4]));
  if (ship->coreState[4] == 1) power /= 2;
  return ship->shipType == 10 ? power * static_cast<i32>(ship->fighters) : power;
}

int CRace::GetEncounterReaction(u32 ownShip, u32 otherShip) const {
  constexpr int fight = 17, avoid = 23;
  const OBJ_DEF* ship = FindLiveObject(ownShip);
  const OBJ_DEF* other = FindLiveObject(otherShip);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!other || !taskForce) return fight;
  const u32 order = taskForce->order;
  if (order == 18 && taskForce->targetKind == 3 && taskForce->targetId == otherShip) return fight;
  if (IsCombatRunning() || order == 0 || (order >= 7 && order <= 12)) return fight;
  if (static_cast<int>(other->owner) == playerRaceId) return avoid;

  const i32 met = GetPresenceAt(-1, static_cast<int>(other->sector), static_cast<int>(other->subSector));
  int threshold = 100;
  if (met >= 0 && relation[met] >= RelationNeutral) threshold = relation[met] == RelationNeutral ? 50 : 25;
  if (temperament == 1) threshold += 25;
  return RandomInt(0, 100) > threshold ? avoid : fight;
}
