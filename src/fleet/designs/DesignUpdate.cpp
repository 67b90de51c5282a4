#include "fleet/designs/DesignUpdate.h"

#include <algorithm>

#include "data/Technologies.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/ShipFigures.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

bool Knows(int race, Technology technology) {
  return technology.tech && IsRaceSlot(race) && GetTechRecord(technology).level[race] > 0;
}

bool Fits(const SHIP_DESIGN& design) {
  return quorvex_helpers::GetDesignAvailableSpace(design) >= 0 &&
         i64(GetDesignPowerAvailable(design)) >= quorvex_helpers::GetDesignPowerUsage(false, design);
}

void UpdateWeapon(int race, SHIP_DESIGN& design, int slot) {
  const WeaponTech old = design.weaponTechs[slot];
  if (old == WeaponTech::None) return;
  const WeaponType type = GetWeaponRecord(old).type;
  const WeaponTech best = FindBestKnownWeapon(race, type, design.shipType);
  if (best == old) return;
  design.weaponTechs[slot] = best;
  if (best != WeaponTech::None && Fits(design)) return;
  design.weaponTechs[slot] = old;
  if (best == WeaponTech::None || !Knows(race, TechnologyOf(old))) EmptyWeaponSlot(design, slot);
}

// Better a few weapons less than a ship that can't leave its planet.
void MakeRoomForEngine(SHIP_DESIGN& design) {
  for (int slot = weaponSlots; slot-- > 0 && !Fits(design);) EmptyWeaponSlot(design, slot);
}

// Engine, generator and armour: the figure that decides is each one's first.
void UpdateCore(int race, SHIP_DESIGN& design, CoreSlot slot) {
  const u32 old = design.core[slot];
  const ResearchField field = GetCoreField(slot);
  if (!old) return;
  const ComponentKind kind = technologyTables[field][old].componentKind;
  const bool hasShields = HasSpecial(design, Special::Shields);
  u32 best = 0;
  i32 bestFigure = 0;
  for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
    const Technology candidate = TechnologyOf(slot, tech);
    if (GetTechRecord(candidate).componentKind != kind || !Knows(race, candidate)) continue;
    if (candidate == Tech::BioEnergyArmor && hasShields) continue;
    const i32 figure = GetTechMiscStat(candidate, race, TechStat::First, design.shipType);
    if (figure > bestFigure || (figure == bestFigure && tech == old)) best = tech, bestFigure = figure;
  }
  if (!best || best == old) return;
  design.core[slot] = best;
  const bool knowsOld = Knows(race, TechnologyOf(slot, old));
  if (slot == CoreSlot::Engine && !knowsOld) MakeRoomForEngine(design);
  if (!Fits(design)) design.core[slot] = knowsOld ? old : 0;
}

// The mean damage, and what else refined weapons do: beams hit more often, missiles and torpedoes hit harder. What more
// hits are worth was measured in fights.
float GetRefinedDamage(WeaponTech weapon, int race) {
  const i32 level = GetTechRecord(TechnologyOf(weapon)).level[race];
  const float damage = GetMeanWeaponDamage(weapon, race);
  switch (GetWeaponRecord(weapon).type) {
    case WeaponType::Beam:
      return damage * (level >= 9 ? 1.75f : level >= 6 ? 1.4f : 1.0f);
    case WeaponType::Projectile:
      return damage * (level >= 8 ? 2.0f : 1.0f);
    case WeaponType::Torpedo:
      return damage * (level >= 8 ? 1.5f : 1.0f);
    default:
      return damage;
  }
}

}  // namespace

float GetMeanWeaponDamage(WeaponTech weapon, int race, u32 level) {
  const i32 least = GetTechMiscStat(TechnologyOf(weapon), race, TechStat::LeastDamage, ShipType::Scout, int(level));
  const i32 most = GetTechMiscStat(TechnologyOf(weapon), race, TechStat::MostDamage, ShipType::Scout, int(level));
  return float(least) + (most > least ? float(most - least) / 2 : 0);
}

WeaponTech FindBestKnownWeapon(int race, WeaponType weaponType, ShipType shipType) {
  WeaponTech best = WeaponTech::None;
  float bestDamage = 0;
  for (const WeaponTech weapon : standardWeapons) {
    if (weapon == WeaponTech::EremaiDevice) continue;  // colonies can feed it only late, fighters never
    const WeaponRecord& record = GetWeaponRecord(weapon);
    if (record.type != weaponType || !Knows(race, TechnologyOf(weapon)) ||
        (IsShipClass(shipType) && !IsHullLargeEnough(shipType, record.size)))
      continue;
    const float damage = GetRefinedDamage(weapon, race);
    if (best != WeaponTech::None && damage <= bestDamage) continue;
    best = weapon;
    bestDamage = damage;
  }
  return best;
}

namespace quorvex_helpers {

void ModernizeDesign(int race, SHIP_DESIGN& design, bool) {
  for (Special& special : design.specials) {
    if (!Knows(race, TechnologyOf(special))) special = Special::None;
  }
  // Nothing fits without the power of a generator that the race knows, and its only engine goes before weapons.
  const auto isForeign = [&](CoreSlot slot) {
    return design.core[slot] && !Knows(race, TechnologyIn(design.core, slot));
  };
  if (isForeign(CoreSlot::Generator) || isForeign(CoreSlot::Engine)) {
    for (const CoreSlot slot : {CoreSlot::Generator, CoreSlot::Engine}) UpdateCore(race, design, slot);
  }
  for (int slot = 0; slot < weaponSlots; ++slot) UpdateWeapon(race, design, slot);
  // The generator first: the others need its power.
  for (const CoreSlot slot : {CoreSlot::Generator, CoreSlot::Engine, CoreSlot::Armor}) UpdateCore(race, design, slot);
}

}  // namespace quorvex_helpers
