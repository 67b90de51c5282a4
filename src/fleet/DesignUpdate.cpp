// Brings designs up to date with what their race knows.
#include <algorithm>

#include "data/Technologies.h"
#include "fleet/Designs.h"
#include "fleet/ShipPlacement.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

constexpr u32 shields = 8, bioEnergyArmour = 9;
constexpr int armourPosition = 2, enginePosition = 3, generatorPosition = 4;

// The weapons that designs are built with, whatever else can be researched.
constexpr u32 standardWeapons[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 16, 17, 18, 21, 22, 23, 42};

bool Knows(int race, int field, u32 tech) {
  const TECHFIELD* technology = tech ? technologyTables[field].Find(tech) : nullptr;
  return technology && race >= 0 && race < raceSlots && technology->level[race] > 0;
}

bool KnowsSpecial(int race, u32 special) {
  const SpecialRecord& record = listAllMisc[special];
  return record.field <= 6 && Knows(race, int(record.field), record.tech);
}

bool Fits(const SHIP_DESIGN& design) {
  return quorvex_helpers::GetDesignAvailableSpace(design) >= 0 &&
         i64(GetDesignPowerAvailable(design)) >= quorvex_helpers::GetDesignPowerUsage(false, design);
}

void EmptyWeaponSlot(SHIP_DESIGN& design, int slot) {
  design.weaponTechs[slot] = design.mounts[slot] = design.ammo[slot] = 0;
  design.emplacements[slot] = 0;
}

void UpdateWeapon(int race, SHIP_DESIGN& design, int slot) {
  const u32 old = design.weaponTechs[slot];
  if (!old) return;
  const u32 type = listWeapons[technologyTables[5][old].componentIndex].type;
  const u32 best = FindBestKnownWeapon(race, type, design.shipType);
  if (best == old) return;
  design.weaponTechs[slot] = best;
  if (best && Fits(design)) return;
  design.weaponTechs[slot] = old;
  if (!best || !Knows(race, 5, old)) EmptyWeaponSlot(design, slot);
}

// Engine, generator and armour: the figure that decides is each one's first.
void UpdateCore(int race, SHIP_DESIGN& design, int position) {
  const u32 old = design.core[position];
  const int field = GetCoreField(position);
  if (!old) return;
  const u32 kind = technologyTables[field][old].componentKind;
  const bool hasShields = std::ranges::find(design.specials, shields) != std::end(design.specials);
  u32 best = 0;
  i32 bestFigure = 0;
  for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
    if (technologyTables[field][tech].componentKind != kind || !Knows(race, field, tech)) continue;
    if (position == armourPosition && tech == bioEnergyArmour && hasShields) continue;
    const i32 figure = GetTechMiscStat(field, int(tech), race, 1, int(design.shipType));
    if (figure > bestFigure || (figure == bestFigure && tech == old)) best = tech, bestFigure = figure;
  }
  if (!best || best == old) return;
  design.core[position] = best;
  if (!Fits(design)) design.core[position] = Knows(race, field, old) ? old : 0;
}

}  // namespace

float GetMeanWeaponDamage(u32 weapon, int race, u32 level) {
  const i32 least = GetTechMiscStat(5, int(weapon), race, 2, 0, int(level));
  const i32 most = GetTechMiscStat(5, int(weapon), race, 3, 0, int(level));
  return float(least) + (most > least ? float(most - least) / 2 : 0);
}

u32 FindBestKnownWeapon(int race, u32 weaponType, u32 shipType) {
  u32 best = 0;
  float bestDamage = 0;
  for (const u32 weapon : standardWeapons) {
    const WeaponRecord& record = listWeapons[technologyTables[5][weapon].componentIndex];
    if (record.type != weaponType || !Knows(race, 5, weapon) || (shipType <= 3 && record.size > shipType)) continue;
    const float damage = GetMeanWeaponDamage(weapon, race);
    if (best && damage <= bestDamage) continue;
    best = weapon;
    bestDamage = damage;
  }
  return best;
}

namespace quorvex_helpers {

void BuildTechTree(int race, SHIP_DESIGN& design, bool) {
  for (u32& special : design.specials) {
    if (special && !KnowsSpecial(race, special)) special = 0;
  }
  for (int slot = 0; slot < 8; ++slot) UpdateWeapon(race, design, slot);
  for (const int position : {enginePosition, generatorPosition, armourPosition}) UpdateCore(race, design, position);
}

}  // namespace quorvex_helpers
