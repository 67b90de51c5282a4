// The upkeep of every object before a tactical round: movement points, loads, power, shields, repairs, after-effects.
#include <algorithm>
#include <numeric>
#include <set>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "fleet/CombatQueries.h"
#include "fleet/Designs.h"
#include "fleet/TacticalRound.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

using namespace quorvex_helpers;

namespace {

enum : u32 { squadronType = 10, missileType = 8, probeType = 11 };
enum : u32 { shieldGenerator = 8, cloakingDevice = 14, stealthDevice = 15, repairDevice = 17 };
constexpr u32 cloakedAlpha = 64;
constexpr u32 beamWeapon = 2, mineWeapon = 5;

i32 GetSpecialStat(const OBJ_DEF& ship, int slot, int stat) {
  const SpecialRecord& special = listAllMisc[ship.specialKind[slot]];
  return GetTechMiscStat(int(special.field), int(special.tech), GetTechRace(ship.owner), stat, int(ship.shipType),
                         int(ship.specialLevel[slot]));
}

u32 GetShieldPower(const OBJ_DEF& ship) {
  const SpecialRecord& special = listAllMisc[shieldGenerator];
  return special.field <= 6 ? GetTechPower(int(special.field), int(special.tech), listHulls[ship.shipType].power) : 0;
}

u32 LessDrawn(u32 power, u32 drawn) {
  return power > drawn ? power - drawn : 0;
}

int FindSwitchedOn(const OBJ_DEF& ship, u32 kind) {
  for (int slot = 0; slot < 8; ++slot) {
    if (ship.specialKind[slot] == kind && ship.specialSwitchedOff[slot] == 0) return slot;
  }
  return -1;
}

void GainMovement(OBJ_DEF& ship) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool supplied = taskForce && taskForce->turnsOutOfSupply == 0;
  const u32 gained = pAsh->GetShipMovementPoints(ship.coreComponent[3], ship.coreLevel[3], int(ship.owner),
                                                 ship.shipType, int(ship.coreState[3]), supplied,
                                                 int(pAsh->GetCellMovementPercent(ship.sector, ship.subSector)), true);
  ship.movementPoints = std::min(ship.movementPoints + gained, ship.movementPointsMax);
  const bool travels = ship.shipType <= 3 || ship.shipType == squadronType || ship.shipType == probeType;
  if (travels && ship.artRace < u32(raceSlots) && HasAbility(int(ship.artRace), AbilityTransient)) ship.abilityFlag = 1;
}

void ReloadWeapons(OBJ_DEF& ship) {
  for (int slot = 0; slot < 8; ++slot) {
    const u32 type = listWeapons[ship.weaponComponent[slot]].type;
    if (type == 0 || type >= mineWeapon) continue;
    if (type == beamWeapon) {
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    } else if (ship.weaponShots[slot] == 0 && ship.weaponReloads[slot] > 0) {
      --ship.weaponReloads[slot];
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    }
  }
}

// A cloaked ship cannot hold its shields.
void DropShields(u32 shipId, OBJ_DEF& ship) {
  for (int slot = 0; slot < 8; ++slot) {
    if (ship.specialKind[slot] != shieldGenerator || ship.specialStatus[slot] != 0) continue;
    std::fill_n(ship.shieldFacing, 4, 0);
    if (ship.specialSwitchedOff[slot] == 0) {
      ship.specialSwitchedOff[slot] = 1;
      const u32 ceiling = LessDrawn(ship.powerCapacity, GetCoreComponentValues(shipId));
      ship.power = std::min(ship.power + GetShieldPower(ship), ceiling);
    }
    return;
  }
}

// Concealment takes two rounds to come into effect: 4, 5, then 0 while it works.
void AdvanceConcealment(u32 shipId, OBJ_DEF& ship, u32 kind) {
  const int slot = FindSwitchedOn(ship, kind);
  if (slot < 0) return;
  u32& status = ship.specialStatus[slot];
  if (status == 4) {
    status = 5;
    return;
  }
  const bool nowWorking = status == 5;
  if (nowWorking) status = 0;
  if (status != 0) return;
  if (kind == cloakingDevice) ship.alpha = cloakedAlpha;
  if (nowWorking) GetObjectExtension(shipId).RefreshVisibility();
  if (kind == cloakingDevice) DropShields(shipId, ship);
}

void GainPower(u32 shipId, OBJ_DEF& ship) {
  const CRace* race = pAsh->races[GetTechRace(ship.owner)];
  const u64 filled = u64(ship.power) + u64(race ? std::max(0, race->GetPowerPerRound(shipId)) : 0);
  ship.power = ship.shipType == squadronType || filled > ship.powerCapacity ? ship.powerCapacity : u32(filled);
  ship.power = LessDrawn(ship.power, GetCoreComponentValues(shipId));
  if (ship.powerDrainRounds == 0) return;
  ship.power -= u32(u64(ship.power) * std::min<u32>(ship.powerDrain, 100) / 100);
  --ship.powerDrainRounds;
}

// Burning sections are not repaired.
void RepairSections(OBJ_DEF& ship, i64 percent) {
  if (percent <= 0) return;
  for (int section = 0; section < 8; ++section) {
    if (ship.sectionWeakness[section]) continue;
    const i64 repaired = i64(i32(ship.sectionStructure[section])) + i64(ship.sectionStructureMax) * percent / 100;
    ship.sectionStructure[section] = u32(i32(std::min<i64>(repaired, ship.sectionStructureMax)));
  }
}

i64 GetDeviceRepair(const OBJ_DEF& ship) {
  i64 percent = 0;
  for (int slot = 0; slot < 8; ++slot) {
    if (ship.specialKind[slot] == repairDevice && ship.specialStatus[slot] == 0)
      percent += GetSpecialStat(ship, slot, 1);
  }
  return percent;
}

void RegenerateShields(OBJ_DEF& ship) {
  for (int slot = 0; slot < 8; ++slot) {
    if (ship.specialKind[slot] != shieldGenerator || ship.specialStatus[slot] || ship.specialSwitchedOff[slot])
      continue;
    const i32 regeneration = ship.power >= GetShieldPower(ship) ? GetSpecialStat(ship, slot, 1) : 0;
    if (regeneration == 0) return;
    const double factor = pAsh->nebulaCellFlags[std::max(0, GetCellIndex(ship.sector, ship.subSector))] ? 0.5 : 1;
    const i32 gain = i32(factor * (double(regeneration) * ship.shieldFacingMax / 100));
    const i32 most = i32(ship.shieldFacingMax * factor);
    for (u32& facing : ship.shieldFacing) facing = u32(std::min(i32(facing) + gain, most));
    return;
  }
}

template <typename Count, typename Value>
void CountDown(Count& rounds, Value& value, u32 keptPercent) {
  if (rounds == 0) return;
  --rounds;
  value = Value(u64(value) * keptPercent / 100);
}

void AgeEffects(OBJ_DEF& ship) {
  if (ship.moveDrainRounds) ship.movementPoints = LessDrawn(ship.movementPoints, ship.moveDrain);
  CountDown(ship.moveDrainRounds, ship.moveDrain, 90);
  CountDown(ship.accuracyDrainRounds, ship.accuracyDrain, 90);
  CountDown(ship.evasionDrainRounds, ship.evasionDrain, 90);
  CountDown(ship.armourDrainRounds, ship.armourDrain, 50);
  CountDown(ship.armourDrainBRounds, ship.armourDrainB, 90);
  if (ship.shipType == missileType) return;
  for (i32& provocation : ship.provocation) provocation /= 2;
}

bool HasExpired(OBJ_DEF& ship) {
  const bool ages = ship.shipType == missileType || (ship.shipType == squadronType && ship.parentId == 0);
  if (!ages) return false;
  if (ship.roundsToLive > 0) --ship.roundsToLive;
  return ship.roundsToLive == 0;
}

// A combat's rounds are its combatants' alone: time stands still for all others.
std::vector<u32> FindRoundMembers() {
  std::vector<u32> members;
  if (IsCombatRunning()) {
    const std::set<u32> combatants(tactical.tacticalShipOrder.begin(), tactical.tacticalShipOrder.end());
    members.assign(combatants.begin(), combatants.end());
  } else {
    members.resize(gameState.objectCount);
    std::iota(members.begin(), members.end(), 1u);
  }
  return members;
}

}  // namespace

void CAsh::ProcessMovement() {
  for (const u32 id : FindRoundMembers()) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    ship->postponed = 0;
    ResolveBoardingFight(id);
    ship = FindLiveObject(id);
    if (!ship) continue;
    GainMovement(*ship);
    ReloadWeapons(*ship);
    AdvanceConcealment(id, *ship, cloakingDevice);
    AdvanceConcealment(id, *ship, stealthDevice);
    ship->weaponGroupValue = 1;
    GainPower(id, *ship);
    RepairSections(*ship, GetDeviceRepair(*ship));
    RepairSections(*ship, ship->selfRepairPercent);
    RegenerateShields(*ship);
    AgeEffects(*ship);
    if (HasExpired(*ship)) DestroyShip(id, 0, true);
  }
}
