// What a design is made of, and how two designs differ.
#include "fleet/designs/Designs.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "race/research/TechFigures.h"

int GetTechRace(u32 owner) {
  return int(owner < raceSlots ? owner : pAsh->playerRaceId);
}

namespace {

static_assert(weaponSlots == specialSlots, "one loop walks both");

void CopyWeapon(const SHIP_DESIGN& from, SHIP_DESIGN& to, int slot) {
  to.weaponTechs[slot] = from.weaponTechs[slot];
  to.mounts[slot] = from.mounts[slot];
  to.emplacements[slot] = from.emplacements[slot];
  to.ammo[slot] = from.ammo[slot];
}

void NumberSlots(RecordTable<SHIP_DESIGN>& designs, std::size_t groupSize) {
  for (std::size_t i = 0; i < designs.size(); ++i) designs[i].slot = u8(i % groupSize);
}

}  // namespace

namespace quorvex_helpers {

SHIP_DESIGN GetObjectDesign(u32 objectId) {
  SHIP_DESIGN design{};
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return design;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    design.weaponTechs[slot] = object->weaponComponent[slot];
    design.mounts[slot] = object->weaponMount[slot];
    design.emplacements[slot] = object->weaponShotsPerLoad[slot];
    design.ammo[slot] = object->weaponReloadsMax[slot];
  }
  design.core = object->coreComponent;
  std::ranges::copy(object->specialKind, design.specials);
  CopyText(design.name, ReadText(object->name));
  design.raceId = object->owner;
  design.shipType = object->shipType;
  design.role = object->role;
  design.initiative = object->initiative;
  design.imageIndex = object->pictureIndex;
  design.slot = ToNumber(object->designSlot);
  CopyGenericMark(*object, design);
  return design;
}

bool IsSameWeapon(const SHIP_DESIGN& a, const SHIP_DESIGN& b, int slot) {
  if (a.weaponTechs[slot] != b.weaponTechs[slot]) return false;
  return a.weaponTechs[slot] == WeaponTech::None ||
         (a.mounts[slot] == b.mounts[slot] && a.emplacements[slot] == b.emplacements[slot] &&
          a.ammo[slot] == b.ammo[slot]);
}

SHIP_DESIGN DiffDesigns(const SHIP_DESIGN& from, const SHIP_DESIGN& to) {
  SHIP_DESIGN parts{};
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (to.weaponTechs[slot] != WeaponTech::None && !IsSameWeapon(from, to, slot)) CopyWeapon(to, parts, slot);
    if (from.specials[slot] != to.specials[slot]) parts.specials[slot] = to.specials[slot];
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (from.core[slot] != to.core[slot]) parts.core[slot] = to.core[slot];
  }
  return parts;
}

SHIP_DESIGN BuildRefitDifferenceDesign(u32 shipId, const SHIP_DESIGN& design) {
  return DiffDesigns(GetObjectDesign(shipId), design);
}

void AddDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design) {
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (parts.weaponTechs[slot] != WeaponTech::None) CopyWeapon(parts, design, slot);
    if (parts.specials[slot] != Special::None) design.specials[slot] = parts.specials[slot];
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (parts.core[slot]) design.core[slot] = parts.core[slot];
  }
}

void RemoveDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design) {
  static constexpr SHIP_DESIGN empty{};
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (parts.weaponTechs[slot] != WeaponTech::None) CopyWeapon(empty, design, slot);
    if (parts.specials[slot] != Special::None) design.specials[slot] = Special::None;
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (parts.core[slot]) design.core[slot] = 0;
  }
}

u32 CountDesignParts(const SHIP_DESIGN& design) {
  u32 count = 0;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    count += (design.weaponTechs[slot] != WeaponTech::None) + (design.specials[slot] != Special::None);
  }
  for (const u32 component : design.core) count += component != 0;
  return count;
}

u32& MapDesignCoreComponent(SHIP_DESIGN& design, CoreSlot slot) {
  if (slot >= allCoreSlots.front() && slot <= allCoreSlots.back()) return design.core[slot];
  WriteLog(logs::critical, "Invalid core index in MapDesignCoreComponent", true);
  return design.core[CoreSlot::Armor];
}

void ResetSlotTable() {
  for (auto* designs : {&colonyDesigns, &stationDesigns, &shipyardsDesigns, &stargateDesigns, &missileDesigns,
                        &fighterDesigns, &probeDesigns}) {
    NumberSlots(*designs, raceSlots);
  }
  NumberSlots(shipDesigns, 4);
  NumberSlots(independentsDesigns, 4);
}

bool IsDesignArmed(const SHIP_DESIGN& design) {
  return AreArms(design.weaponTechs, design.specials);
}

std::string GetCoreComponentName(CoreSlot slot, u32 component) {
  const TECHFIELD* technology = component ? technologyTables[GetCoreField(slot)].Find(component) : nullptr;
  return technology ? ReadText(technology->name) : std::string();
}

i32 GetWeaponRange(WeaponTech weapon, Mount mount) {
  if (weapon == WeaponTech::None) return 0;
  const WeaponRecord& record = GetWeaponRecord(weapon);
  static constexpr FigureList<u32, allMounts.size(), Mount> beamReach = {{75, 100, 150, 200}};
  return record.type == WeaponType::Beam ? i32(u64(record.range) * beamReach[std::min(mount, Mount::Special)] / 100)
                                         : i32(record.range);
}

std::string GetWeaponName(WeaponTech weapon, bool generic) {
  const TECHFIELD* technology = GetTechMiscName(TechnologyOf(weapon).tech, ResearchField::Weapons);
  if (!technology) return {};
  return generic ? std::string(weaponTypeName[GetWeaponRecord(weapon).type]) : ReadText(technology->name);
}

u32 GetTurnStepCost(u32 engine, ShipType shipType, bool engaged) {
  if (!engaged) return listHulls[ShipType::Scout].rCost;
  const u32 cost = listHulls[shipType].rCost;
  const i32 agility = listEngines[GetTechRecord(TechnologyOf(CoreSlot::Engine, engine)).componentIndex].maneverability;
  return agility == 0 ? (cost * 3 + 1) / 2 : agility == 2 ? (cost + 1) / 2 : cost;
}

}  // namespace quorvex_helpers
