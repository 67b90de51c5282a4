#include "fleet/Strength.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "data/Technologies.h"
#include "fleet/Designs.h"
#include "fleet/ShipPlacement.h"
#include "fleet/ShipQueries.h"
#include "game/GameState.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

constexpr u32 troopPods = 3, shields = 8, transporters = 19, fighterBay = 33, armory = 41, shuttles = 42;
constexpr u32 missile = 8, mine = 9, squadron = 10;
constexpr float boardingGear = 10;

// What the weapons of one slot add: bombs count half, since ships are out of their reach, and mines don't go anywhere.
float SlotAttack(u32 weapon, u32 mount, u32 shots, u32 loads, u32 level, int race) {
  const u32 type = listWeapons[technologyTables[5][weapon].componentIndex].type;
  float attack = float(shots) * GetMeanWeaponDamage(weapon, race, level);
  if (type == 2) return attack * float(mountTable[mount].dmgRatio) / 100;
  if (type == 5) return 0;
  if (type == 1) attack /= 2;
  return attack * float(std::min(loads, 4u)) / 4;
}

float FighterDamage(int race) {
  const SHIP_DESIGN& design = fighterDesigns[race];
  const auto weapon = std::ranges::find_if(design.weaponTechs, [](u32 tech) { return tech != 0; });
  if (weapon == std::end(design.weaponTechs)) return 0;
  return GetMeanWeaponDamage(*weapon, race, u32(std::max(1, technologyTables[5][*weapon].level[race])));
}

float GetAttack(const OBJ_DEF& object) {
  const int race = GetTechRace(object.owner);
  const bool isSquadron = object.shipType == squadron;
  float attack = isSquadron ? 0 : float(object.fighters) * FighterDamage(race);
  for (int slot = 0; slot < 8; ++slot) {
    if (object.weaponComponent[slot] && !object.weaponState[slot]) {
      const u32 shots = isSquadron ? object.fighters : object.weaponShotsPerLoad[slot];
      const u32 loads = object.weaponReloads[slot] + (object.weaponShots[slot] > 0);
      attack += SlotAttack(object.weaponComponent[slot], object.weaponMount[slot], shots, loads,
                           std::max(1u, object.weaponLevel[slot]), race);
    }
    const u32 special = object.specialKind[slot];
    if ((special == transporters || special == shuttles) && !object.specialStatus[slot]) attack += boardingGear;
  }
  return attack;
}

float GetEndurance(const OBJ_DEF& object) {
  float structure = 0;
  if (object.shipType == squadron) {
    structure = float(std::max(0, i32(object.sectionStructure[0])));
    if (object.fighters > 1) structure += float(object.fighters - 1) * float(object.sectionStructureMax);
  } else {
    for (const u32 section : object.sectionStructure) structure += float(std::max(0, i32(section))) / 8;
  }
  const int shieldSlot = quorvex_helpers::FindComponentSlot(u32(&object - objectTable) + 1, shields);
  if (shieldSlot >= 0 && !object.specialStatus[shieldSlot]) structure += float(object.shieldFacingMax);
  return structure * float(100 + object.armourPercent) / 100;
}

i32 LevelOf(int field, u32 tech, int race) {
  return std::max(1, technologyTables[field][tech].level[race]);
}

}  // namespace

namespace quorvex_helpers {

float GetObjectStrength(u32 objectId, bool, bool) {
  const OBJ_DEF* object = FindLiveObject(objectId);
  if (!object || object->shipType == missile || object->shipType == mine || !IsObjectArmed(objectId)) return 0;
  return std::sqrt(GetAttack(*object) * GetEndurance(*object));
}

float GetDesignStrength(const SHIP_DESIGN& design) {
  if (!IsDesignArmed(design) || design.shipType == missile || design.shipType == mine) return 0;
  const int race = GetTechRace(design.raceId);
  float attack = 0, structure = 2 * float(listHulls[design.shipType].size);
  for (int slot = 0; slot < 8; ++slot) {
    if (const u32 weapon = design.weaponTechs[slot]) {
      attack += SlotAttack(weapon, design.mounts[slot], design.emplacements[slot], design.ammo[slot] + 1,
                           u32(LevelOf(5, weapon, race)), race);
    }
    const u32 special = design.specials[slot];
    if (special == transporters || special == shuttles) attack += boardingGear;
    if (special == fighterBay) attack += 5 * FighterDamage(race);
    if (special == shields) {
      const SpecialRecord& record = listAllMisc[shields];
      structure += float(GetComponentCapacity(design.shipType, u32(LevelOf(int(record.field), record.tech, race))));
    }
  }
  i32 armour = 0;
  if (design.core[2]) {
    armour = GetTechMiscStat(1, int(design.core[2]), race, 1, int(design.shipType), LevelOf(1, design.core[2], race));
  }
  return std::sqrt(attack * structure * float(100 + armour) / 100);
}

u32 GetTroopStrength(u32 sourceShip, bool defending, bool ownCrew, int opposingMix) {
  const OBJ_DEF* ship = FindObject(sourceShip);
  const int race = ship ? GetTechRace(ship->owner) : -1;
  if (!ship || !pAsh->races[race]) return 0;

  i64 strength = pAsh->races[race]->Details().boardingCombat + 50;
  strength += strength * (SumTechStats(3, 6, race) + SumTechStats(4, 6, race)) / 100;
  strength += HasAbility(race, AbilityParasitic)   ? 20
              : HasAbility(race, AbilityWarrior)   ? 30
              : HasAbility(race, AbilityFanatical) ? 10
                                                   : 0;
  if (defending) {
    strength += ownCrew ? GetTechMiscStat(4, 1, race, 2, int(ship->shipType), int(ship->coreLevel[5])) : 5;
  }
  strength += GetTechMiscStat(1, 2, race, 1) + GetTechMiscStat(1, 5, race, 1);
  strength += pAsh->races[race]->GetBestSoldierTechBonus(opposingMix);
  if (const int slot = FindComponentSlot(sourceShip, armory); slot >= 0 && !ship->specialStatus[slot]) {
    const SpecialRecord& record = listAllMisc[armory];
    strength += GetTechMiscStat(int(record.field), int(record.tech), race, 1, 0, int(ship->specialLevel[slot]));
  }
  return u32(std::clamp<i64>(strength, 0, UINT32_MAX));
}

}  // namespace quorvex_helpers

u32 CountGroundTroops(u32* count, const std::vector<u32>& objects, bool carried,
                      const std::function<bool(u32)>& filter) {
  u64 sum = 0;
  if (count) *count = 0;
  for (const u32 id : objects) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || (filter && !filter(id))) continue;
    u32 troops = object->soldiers;
    if (carried) {
      troops = 5000 * u32(std::ranges::count(object->specialKind, troopPods));
    } else if (const PLANET_DEF* planet = FindPlanet(object->planetId)) {
      troops = object->owner < raceSlots ? planet->troops[object->owner] : 0;
    }
    if (troops && count) ++*count;
    sum += troops;
  }
  return u32(std::min<u64>(sum, UINT32_MAX));
}
