// What a design costs, takes and needs. Figures come from the tables of technologies, hulls and mounts.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "data/TextTables.h"
#include "data/Worlds.h"
#include "fleet/Designs.h"
#include "fleet/ShipPlacement.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/TechFigures.h"

namespace {

constexpr u32 supplyBays = 1, cloak = 14, auxiliaryPods = 44;
constexpr float spaceSavedPerLevel = 0.05f;

enum WeaponType : u32 { bomb = 1, beam, projectile, torpedo, mine };

const WeaponRecord& GetWeapon(u32 weaponTech) {
  return listWeapons[technologyTables[5][weaponTech].componentIndex];
}

u32 LimitToU32(double value) {
  return u32(std::clamp(value, 0.0, 4294967295.0));
}

// A unit's figure for all emplacements of a weapon slot: beams take the mount's percent, the others pay for extra
// ammunition, projectiles and torpedoes half of a unit, bombs and mines a whole one.
u32 WeaponFigure(const SHIP_DESIGN& design, int slot, u32 unit, u32 MountRecord::*mountPercent) {
  if (!design.weaponTechs[slot]) return 0;
  const double base = double(design.emplacements[slot]) * unit, ammo = design.ammo[slot];
  switch (GetWeapon(design.weaponTechs[slot]).type) {
    case beam:
      return u32(u64(design.emplacements[slot]) * (mountTable[design.mounts[slot]].*mountPercent) * unit / 100);
    case projectile:
    case torpedo:
      return LimitToU32(base + ammo * 0.5 * base);
    case bomb:
    case mine:
      return LimitToU32((ammo + 1) * base);
    default:
      return 0;
  }
}

u32 SpecialCost(u32 special, int hullClass) {
  const SpecialRecord& record = listAllMisc[special];
  return special && record.field <= 6 ? GetTechCost(int(record.field), int(record.tech), hullClass) : 0;
}

u32 SpecialPower(u32 special, u32 percent) {
  const SpecialRecord& record = listAllMisc[special];
  return special && record.field <= 6 ? GetTechPower(int(record.field), int(record.tech), percent) : 0;
}

i32 KnownLevel(int field, u32 tech, int race) {
  const TECHFIELD* technology = tech ? technologyTables[field].Find(tech) : nullptr;
  return technology && race >= 0 && race < raceSlots ? technology->level[race] : 0;
}

}  // namespace

u32 CalculateDesignIndustry(int hullClass, const SHIP_DESIGN& design) {
  const u32 unit = listHulls[0].industry;
  u64 total = listHulls[hullClass].industry;
  for (int slot = 0; slot < 8; ++slot) {
    total += design.specials[slot] ? unit : 0;
    total += WeaponFigure(design, slot, unit, &MountRecord::industry);
  }
  return LimitToU32(std::max<double>(1, double(total)));
}

u32 CalculateDesignCost(const SHIP_DESIGN& design, int race, int hullClass, bool excludeHull) {
  i64 total = excludeHull ? 0 : listHulls[hullClass].cost;
  for (int slot = 0; slot < 8; ++slot) {
    if (design.core[slot]) total += GetTechCost(GetCoreField(slot), int(design.core[slot]), hullClass);
    total += SpecialCost(design.specials[slot], hullClass);
    const u32 weapon = design.weaponTechs[slot];
    if (weapon) total += WeaponFigure(design, slot, GetTechCost(5, int(weapon), hullClass), &MountRecord::cost);
  }
  constexpr int shipCostColumn = 6;
  if (race >= 0 && race < raceSlots) {
    total += total * GovernmentTypeModifiers[raceDefinitions[race].governmentType][shipCostColumn] / 100;
  }
  return LimitToU32(double(total));
}

u32 CalculateDesignSpace(const SHIP_DESIGN& design) {
  const int race = int(design.raceId), hull = int(design.shipType);
  u64 total = 0;
  for (int slot = 0; slot < 8; ++slot) {
    const SpecialRecord& special = listAllMisc[design.specials[slot]];
    if (design.specials[slot] && special.field <= 6) {
      total += GetTechSpace(int(special.field), int(special.tech), hull, race, 0, spaceSavedPerLevel);
    }
    const u32 weapon = design.weaponTechs[slot];
    if (!weapon) continue;
    const u32 unit = GetTechSpace(5, int(weapon), hull, race, 0, spaceSavedPerLevel);
    total += WeaponFigure(design, slot, unit, &MountRecord::space);
  }
  return LimitToU32(double(total));
}

namespace quorvex_helpers {

i32 GetDesignAvailableSpace(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId), hull = int(design.shipType);
  i64 space = 2 * i64(listHulls[hull].hullSpace);
  if (std::ranges::find(design.specials, auxiliaryPods) != std::end(design.specials)) {
    space += space * GetTechMiscStat(6, 8, race, 1) / 100;
  }
  space -= CalculateDesignSpace(design);
  for (int slot = 0; slot < 8; ++slot) {
    if (!design.core[slot]) continue;
    space -= GetTechSpace(GetCoreField(slot), int(design.core[slot]), hull, race, 0, spaceSavedPerLevel);
  }
  return i32(std::clamp<i64>(space, INT32_MIN, INT32_MAX));
}

i32 GetDesignPowerUsage(bool leaveOutCloak, const SHIP_DESIGN& design) {
  constexpr int generator = 4;
  const u32 percent = listHulls[design.shipType].power;
  i64 power = 0;
  for (int slot = 0; slot < 8; ++slot) {
    if (slot != generator && design.core[slot]) {
      power += GetTechPower(GetCoreField(slot), int(design.core[slot]), percent);
    }
    if (design.specials[slot] != cloak || !leaveOutCloak) power += SpecialPower(design.specials[slot], percent);
  }
  return i32(std::min<i64>(power, INT32_MAX));
}

u32 GetCoreComponentValues(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return 0;
  SHIP_DESIGN core{};
  core.shipType = object->shipType;
  std::ranges::copy(object->coreComponent, core.core);
  return u32(GetDesignPowerUsage(false, core));
}

float GetDesignTechLevel(const SHIP_DESIGN& design, int race) {
  i32 sum = 0, count = 0;
  const auto add = [&](i32 level) { sum += std::max(0, level), ++count; };
  for (int slot = 0; slot < 8; ++slot) {
    if (design.weaponTechs[slot]) add(KnownLevel(5, design.weaponTechs[slot], race));
    if (design.core[slot]) add(KnownLevel(GetCoreField(slot), design.core[slot], race));
    const SpecialRecord& special = listAllMisc[design.specials[slot]];
    const i32 level = special.field <= 6 ? KnownLevel(int(special.field), special.tech, race) : 0;
    if (design.specials[slot] && level > 1) add(level);
  }
  return count ? float(sum) / float(count) : 0;
}

u32 GetDesignRefitCost(u32 shipId, const SHIP_DESIGN& design) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  return CalculateDesignCost(BuildRefitDifferenceDesign(shipId, design), int(ship->owner), int(ship->shipType), true);
}

u32 GetDesignRefitTime(u32 shipId, const SHIP_DESIGN& design, u32 siteObject) {
  if (!FindObject(shipId)) return 0;
  const OBJ_DEF* site = FindObject(siteObject);
  const u32 parts = CountDesignParts(BuildRefitDifferenceDesign(shipId, design));
  return site && site->shipType == 5 ? parts : (parts + 1) / 2;
}

u32 GetScrapValue(const SHIP_DESIGN& design, int race) {
  return CalculateDesignCost(design, race, int(design.shipType), false) / 5;
}

i32 GetDesignUpkeep(const SHIP_DESIGN& design, int race) {
  if (design.shipType >= 4 && design.shipType <= 6) return 10 * i32(design.shipType) - 10;  // 30, 40 and 50
  const i64 hull = i64(listHulls[design.shipType].cost) * 20 / 100;
  const i64 refinement = std::max<i64>(1, i64(GetDesignTechLevel(design, race) * 0.25f));
  return i32(std::min<i64>(hull * refinement / 5, INT32_MAX));
}

i32 GetDesignUpkeep(u32 objectId, int race) {
  return FindObject(objectId) ? GetDesignUpkeep(GetObjectDesign(objectId), race) : 0;
}

u32 GetDesignSupplyTurns(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId);
  const i64 bays = std::ranges::count(design.specials, supplyBays);
  const i32 perBay = GetTechMiscStat(6, 1, race, 1, 0, std::max(1, KnownLevel(6, 1, race)));
  const u32 size = listHulls[design.shipType].size;
  return u32(std::max<i64>(0, GetTechMiscStat(2, 10, race, 1) + (size ? bays * perBay / size : 0)));
}

i32 GetWeaponMountValue(u32 weapon, u32 mount) {
  if (!weapon) return 0;
  const WeaponRecord& record = GetWeapon(weapon);
  static constexpr u32 beamReach[4] = {75, 100, 150, 200};
  return record.type == beam ? i32(u64(record.range) * beamReach[std::min(mount, 3u)] / 100) : i32(record.range);
}

std::string GetWeaponName(u32 weapon, bool generic) {
  if (!weapon || !technologyTables[5].Find(weapon)) return {};
  return generic ? std::string(weaponTypeName[GetWeapon(weapon).type]) : ReadText(technologyTables[5][weapon].name);
}

u32 GetTurnStepCost(u32 engine, u32 shipType, bool engaged) {
  if (!engaged) return listHulls[0].rCost;
  const u32 cost = listHulls[shipType].rCost;
  const i32 agility = listEngines[technologyTables[0][engine].componentIndex].maneverability;
  return agility == 0 ? (cost * 3 + 1) / 2 : agility == 2 ? (cost + 1) / 2 : cost;
}

}  // namespace quorvex_helpers
