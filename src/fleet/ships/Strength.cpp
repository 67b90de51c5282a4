#include "fleet/ships/Strength.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/ShipFigures.h"
#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/forces/SoldierAbilities.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

constexpr float boardingGear = 10;

// What the weapons of one slot add: bombs count half, since ships are out of their reach, and mines don't go anywhere.
float SlotAttack(WeaponTech weapon, Mount mount, u32 shots, u32 loads, u32 level, int race) {
  const WeaponType type = GetWeaponRecord(weapon).type;
  float attack = float(shots) * GetMeanWeaponDamage(weapon, race, level);
  if (type == WeaponType::Beam) return attack * float(mountTable[mount].dmgRatio) / 100;
  if (type == WeaponType::Mine) return 0;
  if (type == WeaponType::Bomb) attack /= 2;
  return attack * float(std::min(loads, 4u)) / 4;
}

i32 LevelOf(Technology technology, int race) {
  return std::max(1, GetTechRecord(technology).level[race]);
}

float FighterDamage(int race) {
  const SHIP_DESIGN& design = fighterDesigns[race];
  const auto weapon =
      std::ranges::find_if(design.weaponTechs, [](WeaponTech tech) { return tech != WeaponTech::None; });
  if (weapon == std::end(design.weaponTechs)) return 0;
  return GetMeanWeaponDamage(*weapon, race, u32(LevelOf(TechnologyOf(*weapon), race)));
}

float GetAttack(const OBJ_DEF& object) {
  const int race = GetTechRace(object.owner);
  const bool isSquadron = object.shipType == ShipType::Squadron;
  float attack = isSquadron || object.fighters == 0 ? 0 : float(object.fighters) * FighterDamage(race);
  for (int slot = 0; slot < 8; ++slot) {
    if (object.weaponComponent[slot] != WeaponTech::None && IsWorking(object.weaponState[slot])) {
      const u32 shots = isSquadron ? object.fighters : object.weaponShotsPerLoad[slot];
      const u32 loads = object.weaponReloads[slot] + (object.weaponShots[slot] > 0);
      attack += SlotAttack(object.weaponComponent[slot], object.weaponMount[slot], shots, loads,
                           std::max(1u, object.weaponLevel[slot]), race);
    }
    const Special special = object.specialKind[slot];
    if (IsBoardingGear(special) && IsWorking(object.specialStatus[slot])) attack += boardingGear;
  }
  return attack;
}

float GetEndurance(const OBJ_DEF& object) {
  float structure = 0;
  if (object.shipType == ShipType::Squadron) {
    structure = float(std::max(0, i32(object.sectionStructure[0])));
    if (object.fighters > 1) structure += float(object.fighters - 1) * float(object.sectionStructureMax);
  } else {
    for (const u32 section : object.sectionStructure) structure += float(std::max(0, i32(section))) / 8;
  }
  const int shieldSlot = quorvex_helpers::FindComponentSlot(u32(&object - objectTable) + 1, Special::Shields);
  if (shieldSlot >= 0 && IsWorking(object.specialStatus[shieldSlot])) structure += float(object.shieldFacingMax);
  return structure * float(100 + object.armourPercent) / 100;
}

}  // namespace

namespace quorvex_helpers {

float GetObjectStrength(u32 objectId, bool, bool) {
  const OBJ_DEF* object = FindLiveObject(objectId);
  if (!object || object->shipType == ShipType::Missile || object->shipType == ShipType::Mine ||
      !IsObjectArmed(objectId))
    return 0;
  return std::sqrt(GetAttack(*object) * GetEndurance(*object));
}

float GetDesignStrength(const SHIP_DESIGN& design) {
  if (!IsDesignArmed(design) || design.shipType == ShipType::Missile || design.shipType == ShipType::Mine) return 0;
  const int race = GetTechRace(design.raceId);
  float attack = 0, structure = 2 * float(listHulls[design.shipType].size);
  for (int slot = 0; slot < 8; ++slot) {
    if (const WeaponTech weapon = design.weaponTechs[slot]; weapon != WeaponTech::None) {
      attack += SlotAttack(weapon, design.mounts[slot], design.emplacements[slot], design.ammo[slot] + 1,
                           u32(LevelOf(TechnologyOf(weapon), race)), race);
    }
    const Special special = design.specials[slot];
    if (IsBoardingGear(special)) attack += boardingGear;
    if (special == Special::FighterBays) attack += fightersPerBay * FighterDamage(race);
    if (special == Special::Shields) {
      structure += float(GetComponentCapacity(design.shipType, u32(LevelOf(Tech::Shields, race))));
    }
  }
  i32 armour = 0;
  if (design.core[CoreSlot::Armor]) {
    const Technology plating = TechnologyIn(design.core, CoreSlot::Armor);
    armour = GetTechMiscStat(plating, race, TechStat::Absorption, design.shipType, LevelOf(plating, race));
  }
  return std::sqrt(attack * structure * float(100 + armour) / 100);
}

u32 GetTroopStrength(u32 sourceShip, bool defending, bool ownCrew, int opposingMix) {
  const OBJ_DEF* ship = FindObject(sourceShip);
  const int race = ship ? GetTechRace(ship->owner) : -1;
  if (!ship || !pAsh->races[race]) return 0;

  i64 strength = pAsh->races[race]->Details().boardingCombat + 50;
  strength += strength *
              (SumTechStats(ResearchField::BioTech, TechStat::BoardingCombat, race) +
               SumTechStats(ResearchField::Construction, TechStat::BoardingCombat, race)) /
              100;
  strength += HasAbility(race, Ability::Parasitic)   ? parasiticStrength
              : HasAbility(race, Ability::Warrior)   ? warriorStrength
              : HasAbility(race, Ability::Fanatical) ? fanaticalStrength
                                                     : 0;
  if (defending) {
    strength += ownCrew ? GetTechMiscStat(Tech::LifeSupportSystems, race, TechStat::BoardingDefence, ship->shipType,
                                          int(ship->coreLevel[CoreSlot::LifeSupport]))
                        : 5;
  }
  strength += GetTechMiscStat(Tech::CombatSuit, race, TechStat::GroundStrength) +
              GetTechMiscStat(Tech::PersonalShields, race, TechStat::GroundStrength);
  strength += pAsh->races[race]->GetBestSoldierTechBonus(opposingMix);
  if (const int slot = FindComponentSlot(sourceShip, Special::ShipArmory);
      slot >= 0 && IsWorking(ship->specialStatus[slot])) {
    strength +=
        GetTechMiscStat(Tech::ShipArmory, race, TechStat::First, ShipType::Scout, int(ship->specialLevel[slot]));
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
      troops = GetTroopCapacity(*object);
    } else if (const PLANET_DEF* planet = FindPlanet(object->planetId)) {
      troops = object->owner < raceSlots ? planet->troops[object->owner] : 0;
    }
    if (troops && count) ++*count;
    sum += troops;
  }
  return u32(std::min<u64>(sum, UINT32_MAX));
}

float SumStrength(const std::vector<u32>& ships) {
  float sum = 0;
  for (const u32 ship : ships) sum += quorvex_helpers::GetObjectStrength(ship);
  return sum;
}
