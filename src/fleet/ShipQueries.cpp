#include "fleet/ShipQueries.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/Designs.h"
#include "foundation/Guid.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/TechFigures.h"

namespace {

constexpr u32 colonyPods = 2, troopPods = 3, repairDevice = 17, transporters = 19, fighterBay = 33;
constexpr u32 fightersPerBay = 5;

// The race's level of a technology, 0 outside the tables.
i32 KnownLevel(u32 field, u32 tech, int race) {
  return field < technologyFields ? technologyTables[field][tech].level[race] : 0;
}

void Improve(u32& state, bool complete) {
  if (state == 1 || state == 2) state = complete ? 0 : state - 1;
}

void RefillWeapons(OBJ_DEF& ship, bool complete) {
  for (int slot = 0; slot < 8; ++slot) {
    if (!ship.weaponComponent[slot]) continue;
    const u32 type = listWeapons[technologyTables[5][ship.weaponComponent[slot]].componentIndex].type;
    if (type == 1 || type == 3 || type == 4) {
      ship.weaponReloads[slot] = ship.weaponReloadsMax[slot];
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    }
    Improve(ship.weaponState[slot], complete);
  }
}

void MendSpecials(OBJ_DEF& ship, bool complete) {
  for (int slot = 0; slot < 8; ++slot) {
    const bool isPod = ship.specialKind[slot] == colonyPods || ship.specialKind[slot] == troopPods;
    if (isPod && ship.specialStatus[slot] == 2) continue;  // what was aboard is lost
    Improve(ship.specialStatus[slot], complete);
  }
}

void MendHull(OBJ_DEF& ship, bool complete) {
  const i64 whole = ship.sectionStructureMax;
  for (int slot = 0; slot < 8; ++slot) {
    Improve(ship.coreState[slot], complete);
    const i64 structure = i32(ship.sectionStructure[slot]);
    if (structure < whole)
      ship.sectionStructure[slot] = u32(complete ? whole : std::min(whole, structure + whole / 10));
  }
}

}  // namespace

namespace quorvex_helpers {

bool IsObjectArmed(u32 objectId) {
  return FindObject(objectId) && IsDesignArmed(GetObjectDesign(objectId));
}

bool HasUsableWeapons(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object || !object->planetId) return false;
  for (int slot = 0; slot < 8; ++slot) {
    if (object->weaponComponent[slot] && object->weaponState[slot] != 2) return true;
  }
  return false;
}

bool IsShipBusy(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  if ((ship->shipType >= 4 && ship->shipType <= 7) || ship->shipType == 11) return true;
  return pAsh->GetShipMovementPoints(ship->coreComponent[3], ship->coreLevel[3], GetTechRace(ship->owner),
                                     ship->shipType, 0, true, 100, false) == 0;
}

bool IsShipClass(u32 shipType) {
  return shipType <= 3 || shipType == 11;
}

bool CanShipBoard(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || (ship->shipType > 3 && ship->shipType != 5)) return false;
  const u32 owner = ship->owner;
  return owner <= 14 || owner == 22 || (owner >= 24 && owner <= 26);
}

bool ShipNeedsRepair(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const auto isBroken = [](u32 state) { return state == 1 || state == 2; };
  for (int slot = 0; slot < 8; ++slot) {
    if (ship->weaponComponent[slot] && isBroken(ship->weaponState[slot])) return true;
    if (ship->coreComponent[slot] && isBroken(ship->coreState[slot])) return true;
    const u32 status = ship->specialStatus[slot];
    if (ship->specialKind[slot] && (isBroken(status) || status == 4)) return true;
  }
  return false;
}

bool ShipNeedsRefit(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const int race = GetTechRace(ship->owner);
  const auto isOld = [race](u32 field, u32 tech, u32 level) { return KnownLevel(field, tech, race) > i32(level); };
  for (int slot = 0; slot < 8; ++slot) {
    const u32 weapon = ship->weaponComponent[slot], core = ship->coreComponent[slot];
    if (weapon && isOld(5, weapon, ship->weaponLevel[slot])) return true;
    if (core && isOld(u32(GetCoreField(slot)), core, ship->coreLevel[slot])) return true;
    const SpecialRecord& special = listAllMisc[ship->specialKind[slot]];
    if (ship->specialKind[slot] && isOld(special.field, special.tech, ship->specialLevel[slot])) return true;
  }
  return false;
}

int FindComponentSlot(u32 shipId, u32 special) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return -1;
  const u32* found = std::ranges::find(ship->specialKind, special);
  return found == std::end(ship->specialKind) ? -1 : int(found - ship->specialKind);
}

bool HasFighterBay(u32 shipId) {
  return FindComponentSlot(shipId, fighterBay) >= 0;
}

u32 GetFighterCapacity(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship ? fightersPerBay * u32(std::ranges::count(ship->specialKind, fighterBay)) : 0;
}

i32 CheckIfShipNeedsFighters(u32 shipId) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  i64 missing = i64(GetFighterCapacity(shipId)) - ship->fighters;
  for (int slot = 0; slot < 8; ++slot) {
    const OBJ_DEF* squadron = FindLiveObject(ship->squadronIds[slot]);
    if (squadron && IsEqualGuid(squadron->guid, ship->squadronGuids[slot])) missing -= squadron->fighters;
  }
  if (missing >= 0) return i32(missing);
  ship->fighters = u32(std::max<i64>(0, i64(ship->fighters) + missing));
  WriteLog("Logs/errorlog.txt",
           FormatString("CheckIfShipNeedsFighters: Encountered a negative fighters balance, corrected. ShipId: %1% "
                        "TaskforceId: %2%",
                        ToString(shipId), ToString(ship->taskForceId)),
           true);
  return 0;
}

u32 GetShipTechPower(u32 shipId) {
  const int slot = FindComponentSlot(shipId, transporters);
  const OBJ_DEF* ship = FindObject(shipId);
  if (slot < 0 || ship->specialStatus[slot]) return 0;
  const SpecialRecord& record = listAllMisc[transporters];
  return GetTechPower(int(record.field), int(record.tech), listHulls[ship->shipType].power);
}

bool CanUseTransporters(u32 shipId) {
  const int slot = FindComponentSlot(shipId, transporters);
  const OBJ_DEF* ship = FindObject(shipId);
  return slot >= 0 && !ship->specialStatus[slot] && ship->power >= GetShipTechPower(shipId);
}

void UpdateShipMovement(u32 shipId, bool resupply, bool newTurn) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  const int repair = FindComponentSlot(shipId, repairDevice);
  const bool complete = repair >= 0 && !ship->specialStatus[repair];
  if (newTurn && ship->movementPointsMax) {
    const u32 gained = pAsh->GetShipMovementPoints(
        ship->coreComponent[3], ship->coreLevel[3], GetTechRace(ship->owner), ship->shipType, 0, true,
        int(pAsh->GetCellMovementPercent(ship->sector, ship->subSector)), false);
    ship->movementPoints = std::min(ship->movementPointsMax, ship->movementPoints + gained);
    if (resupply) ship->crew = listHulls[ship->shipType].crew;
  }
  if (resupply) {
    RefillWeapons(*ship, complete);
    MendSpecials(*ship, complete);
  }
  MendHull(*ship, complete);
}

}  // namespace quorvex_helpers
