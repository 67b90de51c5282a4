// What a design is made of, and how two designs differ.
#include "fleet/Designs.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "data/Technologies.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "game/GameState.h"

int GetTechRace(u32 owner) {
  return int(owner < raceSlots ? owner : pAsh->playerRaceId);
}

int GetCoreField(int position) {
  static constexpr int fields[8] = {2, 2, 1, 0, 0, 4, 2, 2};
  return position >= 0 && position < 8 ? fields[position] : 4;
}

namespace {

void CopyWeapon(const SHIP_DESIGN& from, SHIP_DESIGN& to, int slot) {
  to.weaponTechs[slot] = from.weaponTechs[slot];
  to.mounts[slot] = from.mounts[slot];
  to.emplacements[slot] = from.emplacements[slot];
  to.ammo[slot] = from.ammo[slot];
}

bool IsSameWeapon(const SHIP_DESIGN& a, const SHIP_DESIGN& b, int slot) {
  return a.weaponTechs[slot] == b.weaponTechs[slot] && a.mounts[slot] == b.mounts[slot] &&
         a.emplacements[slot] == b.emplacements[slot] && a.ammo[slot] == b.ammo[slot];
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
  for (int slot = 0; slot < 8; ++slot) {
    design.weaponTechs[slot] = object->weaponComponent[slot];
    design.mounts[slot] = object->weaponMount[slot];
    design.emplacements[slot] = object->weaponShotsPerLoad[slot];
    design.ammo[slot] = object->weaponReloadsMax[slot];
  }
  std::ranges::copy(object->coreComponent, design.core);
  std::ranges::copy(object->specialKind, design.specials);
  CopyText(design.name, ReadText(object->name));
  design.raceId = object->owner;
  design.shipType = object->shipType;
  design.role = object->role;
  design.initiative = object->initiative;
  design.imageIndex = object->pictureIndex;
  design.slot = object->designSlot;
  design.isProtected = object->weaponDisplayValue;
  return design;
}

SHIP_DESIGN DiffDesigns(const SHIP_DESIGN& from, const SHIP_DESIGN& to) {
  SHIP_DESIGN parts{};
  for (int slot = 0; slot < 8; ++slot) {
    if (to.weaponTechs[slot] && !IsSameWeapon(from, to, slot)) CopyWeapon(to, parts, slot);
    if (from.core[slot] != to.core[slot]) parts.core[slot] = to.core[slot];
    if (from.specials[slot] != to.specials[slot]) parts.specials[slot] = to.specials[slot];
  }
  return parts;
}

SHIP_DESIGN BuildRefitDifferenceDesign(u32 shipId, const SHIP_DESIGN& design) {
  return DiffDesigns(GetObjectDesign(shipId), design);
}

void AddDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design) {
  for (int slot = 0; slot < 8; ++slot) {
    if (parts.weaponTechs[slot]) CopyWeapon(parts, design, slot);
    if (parts.core[slot]) design.core[slot] = parts.core[slot];
    if (parts.specials[slot]) design.specials[slot] = parts.specials[slot];
  }
}

void RemoveDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design) {
  static constexpr SHIP_DESIGN empty{};
  for (int slot = 0; slot < 8; ++slot) {
    if (parts.weaponTechs[slot]) CopyWeapon(empty, design, slot);
    if (parts.core[slot]) design.core[slot] = 0;
    if (parts.specials[slot]) design.specials[slot] = 0;
  }
}

u32 CountDesignParts(const SHIP_DESIGN& design) {
  u32 count = 0;
  for (int slot = 0; slot < 8; ++slot) {
    count += (design.weaponTechs[slot] != 0) + (design.core[slot] != 0) + (design.specials[slot] != 0);
  }
  return count;
}

u32& MapDesignCoreComponent(SHIP_DESIGN& design, int position) {
  if (position >= 0 && position < 8) return design.core[position];
  WriteLog("Logs/critical.txt", "Invalid core index in MapDesignCoreComponent", true);
  return design.core[2];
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
  const auto isWeapon = [](u32 special) { return special == 19 || special == 33 || special == 42; };
  return std::ranges::any_of(design.weaponTechs, [](u32 weapon) { return weapon != 0; }) ||
         std::ranges::any_of(design.specials, isWeapon);
}

std::string GetCoreComponentName(int position, u32 component) {
  const TECHFIELD* technology = component ? technologyTables[GetCoreField(position)].Find(component) : nullptr;
  return technology ? ReadText(technology->name) : std::string();
}

}  // namespace quorvex_helpers
