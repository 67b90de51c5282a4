#include "fleet/ships/ShipFacts.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/Visibility.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/research/TechParts.h"

namespace {

void Improve(ComponentState& state, bool complete) {
  if (IsBroken(state)) state = complete ? ComponentState::Working : AfterRepair(state);
}

void RefillWeapons(OBJ_DEF& ship, bool complete) {
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship.weaponComponent[slot] == WeaponTech::None) continue;
    const WeaponType type = GetWeaponRecord(ship.weaponComponent[slot]).type;
    if (type == WeaponType::Bomb || IsGuided(type)) {
      ship.weaponReloads[slot] = ship.weaponReloadsMax[slot];
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    }
    Improve(ship.weaponState[slot], complete);
  }
}

void MendSpecials(OBJ_DEF& ship, bool complete) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (IsPod(ship.specialKind[slot]) && ship.specialStatus[slot] == ComponentState::Destroyed)
      continue;  // what was aboard is lost
    Improve(ship.specialStatus[slot], complete);
  }
}

void MendHull(OBJ_DEF& ship, bool complete) {
  const i64 whole = ship.sectionStructureMax;
  if (IsBroken(ship.coreState[CoreSlot::Sensors])) SettleVisibility();
  for (ComponentState& state : ship.coreState) Improve(state, complete);
  for (int slot = 0; slot < 8; ++slot) {
    const i64 structure = i32(ship.sectionStructure[slot]);
    if (structure < whole)
      ship.sectionStructure[slot] = u32(complete ? whole : std::min(whole, structure + whole / 10));
  }
}

}  // namespace

u32 GetTroopCapacity(const OBJ_DEF& ship) {
  return troopsPerPod * u32(std::ranges::count(ship.specialKind, Special::TroopPods));
}

namespace quorvex_helpers {

int GetObjectOwner(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object ? int(object->owner) : -1;
}

bool HasUsableWeapons(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object || !object->planetId) return false;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (object->weaponComponent[slot] != WeaponTech::None && object->weaponState[slot] != ComponentState::Destroyed)
      return true;
  }
  return false;
}

bool IsShipBusy(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  if (IsStationary(ship->shipType) || ship->shipType == ShipType::Probe) return true;
  return pAsh->GetShipMovementPoints(ship->coreComponent[CoreSlot::Engine], ship->coreLevel[CoreSlot::Engine],
                                     GetTechRace(ship->owner), ship->shipType, ComponentState::Working, true, 100,
                                     false) == 0;
}

bool CanShipBoard(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || (!IsShipClass(ship->shipType) && ship->shipType != ShipType::Station)) return false;
  const u32 owner = ship->owner;
  return owner <= 14 || owner == 22 || (owner >= 24 && owner <= 26);
}

bool ShipNeedsRepair(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship->weaponComponent[slot] != WeaponTech::None && IsBroken(ship->weaponState[slot])) return true;
    const ComponentState status = ship->specialStatus[slot];
    if (ship->specialKind[slot] != Special::None && (IsBroken(status) || status == ComponentState::Used)) return true;
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (ship->coreComponent[slot] && IsBroken(ship->coreState[slot])) return true;
  }
  return false;
}

bool ShipNeedsRefit(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const int race = GetTechRace(ship->owner);
  const auto isOld = [race](Technology technology, u32 level) {
    return GetTechRecord(technology).level[race] > i32(level);
  };
  for (int slot = 0; slot < weaponSlots; ++slot) {
    const WeaponTech weapon = ship->weaponComponent[slot];
    if (weapon != WeaponTech::None && isOld(TechnologyOf(weapon), ship->weaponLevel[slot])) return true;
    const Special special = ship->specialKind[slot];
    if (special != Special::None && isOld(TechnologyOf(special), ship->specialLevel[slot])) return true;
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (ship->coreComponent[slot] && isOld(TechnologyIn(ship->coreComponent, slot), ship->coreLevel[slot])) return true;
  }
  return false;
}

int FindComponentSlot(u32 shipId, Special special) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return -1;
  const Special* found = std::ranges::find(ship->specialKind, special);
  return found == std::end(ship->specialKind) ? -1 : int(found - ship->specialKind);
}

bool HasFighterBay(u32 shipId) {
  return FindComponentSlot(shipId, Special::FighterBays) >= 0;
}

u32 GetFighterCapacity(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship ? fightersPerBay * u32(std::ranges::count(ship->specialKind, Special::FighterBays)) : 0;
}

i32 CheckIfShipNeedsFighters(u32 shipId) {
  OBJ_DEF* ship = FindObject(shipId);
  // A squadron has no bay: the correction below would take all the fighters of one that has lost its carrier.
  if (!ship || ship->shipType == ShipType::Squadron) return 0;
  const u32 capacity = GetFighterCapacity(shipId);
  if (capacity == 0 && ship->fighters == 0) return 0;
  i64 missing = i64(capacity) - ship->fighters;
  for (int slot = 0; slot < specialSlots; ++slot) {
    const OBJ_DEF* squadron = FindSameObject(ship->squadronIds[slot], ship->squadronGuids[slot]);
    if (squadron) missing -= squadron->fighters;
  }
  if (missing >= 0) return i32(missing);
  ship->fighters = u32(std::max<i64>(0, i64(ship->fighters) + missing));
  WriteLog(logs::errors,
           FormatString("CheckIfShipNeedsFighters: Encountered a negative fighters balance, corrected. ShipId: %1% "
                        "TaskforceId: %2%",
                        ToString(shipId), ToString(ship->taskForceId)),
           true);
  return 0;
}

u32 GetShipTechPower(u32 shipId) {
  const int slot = FindComponentSlot(shipId, Special::Transporters);
  const OBJ_DEF* ship = FindObject(shipId);
  if (slot < 0 || !IsWorking(ship->specialStatus[slot])) return 0;
  return GetTechPower(TechnologyOf(Special::Transporters), listHulls[ship->shipType].power);
}

bool CanUseTransporters(u32 shipId) {
  const int slot = FindComponentSlot(shipId, Special::Transporters);
  const OBJ_DEF* ship = FindObject(shipId);
  return slot >= 0 && IsWorking(ship->specialStatus[slot]) && ship->power >= GetShipTechPower(shipId);
}

void UpdateShipMovement(u32 shipId, bool resupply, bool newTurn) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  const int repair = FindComponentSlot(shipId, Special::AutoRepairBots);
  const bool complete = repair >= 0 && IsWorking(ship->specialStatus[repair]);
  if (newTurn && ship->movementPointsMax) {
    const u32 gained =
        pAsh->GetShipMovementPoints(ship->coreComponent[CoreSlot::Engine], ship->coreLevel[CoreSlot::Engine],
                                    GetTechRace(ship->owner), ship->shipType, ComponentState::Working, true,
                                    int(pAsh->GetCellMovementPercent(ship->sector, ship->subSector)), false);
    ship->movementPoints = std::min(ship->movementPointsMax, ship->movementPoints + gained);
  }
  if (newTurn && resupply) ship->crew = listHulls[ship->shipType].crew;
  if (resupply) {
    RefillWeapons(*ship, complete);
    MendSpecials(*ship, complete);
  }
  MendHull(*ship, complete);
}

}  // namespace quorvex_helpers
