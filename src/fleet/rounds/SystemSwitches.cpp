#include "fleet/rounds/SystemSwitches.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/Decloak.h"
#include "fleet/ships/ShipFacts.h"
#include "galaxy/GameState.h"
#include "race/research/TechParts.h"

namespace {

u32 GetPowerNeed(const OBJ_DEF& ship, int slot) {
  return GetTechPower(TechnologyOf(ship.specialKind[slot]), listHulls[ship.shipType].power);
}

bool Switch(u32 shipId, int slot, bool on) {
  return pAsh->ToggleShipSystemPower(shipId, u32(slot), GetPowerNeed(*FindObject(shipId), slot), on);
}

// The ship is asked for orders again when the fade is over.
void Decloak(u32 shipId, int slot) {
  pAsh->SectorInitiateDecloak(shipId, u32(slot), true);
  tactical.tacticalPaused = 0;
}

void SwitchOn(u32 shipId, OBJ_DEF& ship, int slot) {
  if (!Switch(shipId, slot, true)) return;
  const Special kind = ship.specialKind[slot];
  if (kind != Special::Shields && kind != Special::Cloak) return;
  const bool isShields = kind == Special::Shields;
  std::ranges::fill(ship.shieldFacing, isShields ? GetRaisedShield(ship) : 0);
  for (const int other : ListSpecialRows(ship)) {
    if (ship.specialKind[other] != (isShields ? Special::Cloak : Special::Shields)) continue;
    if (ship.specialSwitchedOff[other]) continue;
    if (isShields) Decloak(shipId, other);
    Switch(shipId, other, false);
  }
}

void SwitchOff(u32 shipId, OBJ_DEF& ship, int slot) {
  Switch(shipId, slot, false);
  const Special kind = ship.specialKind[slot];
  if (kind == Special::Shields) std::ranges::fill(ship.shieldFacing, 0u);
  if (kind == Special::Cloak) Decloak(shipId, slot);
  if (kind == Special::Stealth) GetObjectExtension(shipId).RefreshVisibility();
}

}  // namespace

std::vector<int> ListWeaponRows(const OBJ_DEF& ship) {
  std::vector<int> slots;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship.weaponComponent[slot] != WeaponTech::None) slots.push_back(slot);
  }
  return slots;
}

std::vector<int> ListSpecialRows(const OBJ_DEF& ship) {
  std::vector<int> slots;
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != Special::None) slots.push_back(slot);
  }
  return slots;
}

void SwitchOnForBattle(OBJ_DEF& ship) {
  std::ranges::fill(ship.weaponSelected, 0u);
  ship.hangarSelected = 0;
  const std::vector<int> specials = ListSpecialRows(ship);
  const auto isCloak = [&](int slot) {
    return ship.specialKind[slot] == Special::Cloak && !ship.specialSwitchedOff[slot] &&
           !IsBroken(ship.specialStatus[slot]);
  };
  if (std::ranges::any_of(specials, isCloak)) return;
  for (const int slot : specials) {
    const Special kind = ship.specialKind[slot];
    if (kind == Special::Shields || kind == Special::Stealth) ship.specialSwitchedOff[slot] = 0;
  }
}

void SectorWeaponSelect(int row) {
  OBJ_DEF* ship = FindLiveObject(tactical.selectedObject);
  if (!ship || row < 0) return;
  const std::vector<int> slots = ListWeaponRows(*ship);
  if (row < std::ssize(slots)) {
    u32& switchedOff = ship->weaponSelected[slots[std::size_t(row)]];
    switchedOff = !switchedOff;
  } else if (row == std::ssize(slots) && quorvex_helpers::HasFighterBay(tactical.selectedObject)) {
    ship->hangarSelected = !ship->hangarSelected;
  }
}

void SectorSpecialSelect(int row) {
  const u32 shipId = tactical.selectedObject;
  OBJ_DEF* ship = FindLiveObject(shipId);
  const std::vector<int> slots = ship ? ListSpecialRows(*ship) : std::vector<int>{};
  if (row < 0 || row >= std::ssize(slots)) return;
  const int slot = slots[std::size_t(row)];
  const ComponentState state = ship->specialStatus[slot];
  if (!GetPowerNeed(*ship, slot) || state == ComponentState::Damaged || state == ComponentState::Destroyed) return;
  if (ship->specialSwitchedOff[slot]) {
    SwitchOn(shipId, *ship, slot);
  } else {
    SwitchOff(shipId, *ship, slot);
  }
}

bool CAsh::ToggleShipSystemPower(u32 shipId, u32 slot, u32 powerNeed, bool on) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || slot >= specialSlots || (ship->specialSwitchedOff[slot] == 0) == on) return false;
  const i64 ceiling = std::max<i64>(0, i64(ship->powerCapacity) - quorvex_helpers::GetCorePower(shipId));
  const i64 power = i32(ship->power), need = powerNeed;
  if (on && power < need) return false;
  ship->specialSwitchedOff[slot] = !on;
  ship->power = u32(std::min(ceiling, on ? power - need : power + need));
  return true;
}
