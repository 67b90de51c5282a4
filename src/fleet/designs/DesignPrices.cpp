#include "fleet/designs/DesignPrices.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/ShipPlacement.h"
#include "galaxy/GameState.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"

namespace {

u32 LimitToU32(double value) {
  return u32(std::clamp(value, 0.0, 4294967295.0));
}

// A unit's figure for all emplacements of a weapon slot: beams take the mount's percent, the others pay for extra
// ammunition, projectiles and torpedoes half of a unit, bombs and mines a whole one.
u32 WeaponFigure(const SHIP_DESIGN& design, int slot, u32 unit, u32 MountRecord::*mountPercent) {
  if (design.weaponTechs[slot] == WeaponTech::None) return 0;
  const double base = double(design.emplacements[slot]) * unit, ammo = design.ammo[slot];
  switch (GetWeaponRecord(design.weaponTechs[slot]).type) {
    case WeaponType::Beam:
      return u32(u64(design.emplacements[slot]) * (mountTable[design.mounts[slot]].*mountPercent) * unit / 100);
    case WeaponType::Projectile:
    case WeaponType::Torpedo:
      return LimitToU32(base + ammo * 0.5 * base);
    case WeaponType::Bomb:
    case WeaponType::Mine:
      return LimitToU32((ammo + 1) * base);
    default:
      return 0;
  }
}

u32 SpecialCost(Special special, ShipType hullClass) {
  return special != Special::None ? GetTechCost(TechnologyOf(special), hullClass) : 0;
}

u32 SpecialPower(Special special, u32 percent) {
  return special != Special::None ? GetTechPower(TechnologyOf(special), percent) : 0;
}

i64 SumCorePower(const ByCoreSlot<u32>& core, u32 percent) {
  i64 power = 0;
  for (const CoreSlot slot : allCoreSlots) {
    if (slot != CoreSlot::Generator && core[slot]) power += GetTechPower(TechnologyIn(core, slot), percent);
  }
  return power;
}

i32 KnownLevel(Technology technology, int race) {
  return technology.tech && IsRaceSlot(race) ? GetTechRecord(technology).level[race] : 0;
}

}  // namespace

u32 CalculateDesignIndustry(ShipType hullClass, const SHIP_DESIGN& design) {
  const u32 unit = listHulls[ShipType::Scout].industry;
  u64 total = listHulls[hullClass].industry;
  for (const Special special : design.specials) total += special != Special::None ? unit : 0;
  for (int slot = 0; slot < weaponSlots; ++slot) total += WeaponFigure(design, slot, unit, &MountRecord::industry);
  return LimitToU32(std::max<double>(1, double(total)));
}

u32 CalculateDesignCost(const SHIP_DESIGN& design, int race, ShipType hullClass, bool excludeHull) {
  i64 total = excludeHull ? 0 : listHulls[hullClass].cost;
  for (const CoreSlot slot : allCoreSlots) {
    if (design.core[slot]) total += GetTechCost(TechnologyIn(design.core, slot), hullClass);
  }
  for (const Special special : design.specials) total += SpecialCost(special, hullClass);
  for (int slot = 0; slot < weaponSlots; ++slot) {
    const WeaponTech weapon = design.weaponTechs[slot];
    if (weapon == WeaponTech::None) continue;
    total += WeaponFigure(design, slot, GetTechCost(TechnologyOf(weapon), hullClass), &MountRecord::cost);
  }
  return LimitToU32(double(WithGovernmentPercent(total, race, GovernmentEffect::ShipCosts)));
}

u32 CalculateDesignSpace(const SHIP_DESIGN& design) {
  const int race = int(design.raceId);
  const ShipType hull = design.shipType;
  u64 total = 0;
  for (const Special special : design.specials) {
    if (special != Special::None) total += GetTechSpace(TechnologyOf(special), hull, race, 0, spaceSavedPerLevel);
  }
  for (int slot = 0; slot < weaponSlots; ++slot) {
    const WeaponTech weapon = design.weaponTechs[slot];
    if (weapon == WeaponTech::None) continue;
    const u32 unit = GetTechSpace(TechnologyOf(weapon), hull, race, 0, spaceSavedPerLevel);
    total += WeaponFigure(design, slot, unit, &MountRecord::space);
  }
  return LimitToU32(double(total));
}

namespace quorvex_helpers {

i32 GetDesignAvailableSpace(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId);
  const ShipType hull = design.shipType;
  i64 space = 2 * i64(listHulls[hull].hullSpace);
  if (std::ranges::find(design.specials, Special::AuxiliaryPods) != std::end(design.specials)) {
    space += space * GetTechMiscStat(Tech::AuxiliaryPods, race, TechStat::First) / 100;
  }
  space -= CalculateDesignSpace(design);
  for (const CoreSlot slot : allCoreSlots) {
    if (!design.core[slot]) continue;
    space -= GetTechSpace(TechnologyIn(design.core, slot), hull, race, 0, spaceSavedPerLevel);
  }
  return i32(std::clamp<i64>(space, INT32_MIN, INT32_MAX));
}

i32 GetDesignPowerUsage(bool leaveOutCloak, const SHIP_DESIGN& design) {
  const u32 percent = listHulls[design.shipType].power;
  i64 power = SumCorePower(design.core, percent);
  for (const Special special : design.specials) {
    if (special != Special::Cloak || !leaveOutCloak) power += SpecialPower(special, percent);
  }
  return i32(std::min<i64>(power, INT32_MAX));
}

u32 GetCorePower(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return 0;
  return u32(std::min<i64>(SumCorePower(object->coreComponent, listHulls[object->shipType].power), INT32_MAX));
}

float GetDesignTechLevel(const SHIP_DESIGN& design, int race) {
  i32 sum = 0, count = 0;
  const auto add = [&](i32 level) { sum += std::max(0, level), ++count; };
  for (const WeaponTech weapon : design.weaponTechs) {
    if (weapon != WeaponTech::None) add(KnownLevel(TechnologyOf(weapon), race));
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (design.core[slot]) add(KnownLevel(TechnologyIn(design.core, slot), race));
  }
  for (const Special special : design.specials) {
    if (const i32 level = KnownLevel(TechnologyOf(special), race); level > 1) add(level);
  }
  return count ? float(sum) / float(count) : 0;
}

u32 GetDesignRefitCost(u32 shipId, const SHIP_DESIGN& design) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  return CalculateDesignCost(BuildRefitDifferenceDesign(shipId, design), int(ship->owner), ship->shipType, true);
}

u32 GetDesignRefitTime(u32 shipId, const SHIP_DESIGN& design, u32 siteObject) {
  return FindObject(shipId) ? GetInstallationTime(BuildRefitDifferenceDesign(shipId, design), siteObject) : 0;
}

u32 GetInstallationTime(const SHIP_DESIGN& parts, u32 siteObject) {
  const OBJ_DEF* site = FindObject(siteObject);
  const u32 count = CountDesignParts(parts);
  return std::max(1u, site && site->shipType == ShipType::Station ? count : (count + 1) / 2);
}

i32 GetDesignUpkeep(const SHIP_DESIGN& design, int race) {
  if (design.shipType == ShipType::Shipyard) return 30;
  if (design.shipType == ShipType::Station) return 40;
  if (design.shipType == ShipType::Stargate) return 50;
  const i64 hull = i64(listHulls[design.shipType].cost) * 20 / 100;
  const i64 refinement = std::max<i64>(1, i64(GetDesignTechLevel(design, race) * 0.25f));
  return i32(std::min<i64>(hull * refinement / 5, INT32_MAX));
}

i32 GetDesignUpkeep(u32 objectId, int race) {
  return FindObject(objectId) ? GetDesignUpkeep(GetObjectDesign(objectId), race) : 0;
}

u32 GetDesignSupplyTurns(const SHIP_DESIGN& design) {
  const int race = GetTechRace(design.raceId);
  const i64 bays = std::ranges::count(design.specials, Special::SupplyBays);
  const i32 perBay = GetTechMiscStat(Tech::SupplyBays, race, TechStat::First, ShipType::Scout,
                                     std::max(1, KnownLevel(Tech::SupplyBays, race)));
  const u32 size = listHulls[design.shipType].size;
  return u32(std::max<i64>(
      0, GetTechMiscStat(Tech::Logistics, race, TechStat::SupplyTurns) + (size ? bays * perBay / size : 0)));
}

}  // namespace quorvex_helpers
