// The upkeep of every object before a tactical round: movement points, loads, power, shields, repairs, after-effects.
#include <algorithm>
#include <numeric>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/Sensors.h"
#include "fleet/ships/ShipFigures.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 cloakedAlpha = 64;

i32 GetSpecialStat(const OBJ_DEF& ship, int slot, TechStat stat) {
  return GetTechMiscStat(TechnologyOf(ship.specialKind[slot]), GetTechRace(ship.owner), stat, ship.shipType,
                         int(ship.specialLevel[slot]));
}

u32 GetShieldPower(const OBJ_DEF& ship) {
  const Technology shields = TechnologyOf(Special::Shields);
  return IsTechnologyField(shields.field) ? GetTechPower(shields, listHulls[ship.shipType].power) : 0;
}

u32 LessDrawn(u32 power, u32 drawn) {
  return power > drawn ? power - drawn : 0;
}

int FindSwitchedOn(const OBJ_DEF& ship, Special kind) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] == kind && ship.specialSwitchedOff[slot] == 0) return slot;
  }
  return -1;
}

u32 GetMovementGain(const OBJ_DEF& ship) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool supplied = taskForce && taskForce->turnsOutOfSupply == 0;
  return pAsh->GetShipMovementPoints(ship.coreComponent[CoreSlot::Engine], ship.coreLevel[CoreSlot::Engine],
                                     int(ship.owner), ship.shipType, ship.coreState[CoreSlot::Engine], supplied,
                                     int(pAsh->GetCellMovementPercent(ship.sector, ship.subSector)), true);
}

// A following wind gives more points than the engine alone can, so it raises their limit, too.
void GainMovement(OBJ_DEF& ship, float tailwind) {
  const u32 most = RoundNearest(float(ship.movementPointsMax) * tailwind);
  const u32 gained = ship.movementPoints < most ? GetMovementGain(ship) : 0;
  ship.movementPoints = std::min(ship.movementPoints + gained, most);
  const bool travels = IsShipOrProbe(ship.shipType) || ship.shipType == ShipType::Squadron;
  SetJumpsNext(ship, travels && JumpsInRound(ship));
}

void ReloadWeapons(OBJ_DEF& ship) {
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship.weaponShots[slot] != 0 && ship.weaponShots[slot] == ship.weaponShotsPerLoad[slot]) continue;
    if (ship.weaponComponent[slot] == WeaponTech::None) continue;
    const WeaponType type = GetWeaponRecord(ship.weaponComponent[slot]).type;
    if (type == WeaponType::None || type >= WeaponType::Mine) continue;
    if (type == WeaponType::Beam) {
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    } else if (ship.weaponShots[slot] == 0 && ship.weaponReloads[slot] > 0) {
      --ship.weaponReloads[slot];
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot];
    }
  }
}

// A cloaked ship cannot hold its shields.
void DropShields(u32 shipId, OBJ_DEF& ship) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != Special::Shields || !IsWorking(ship.specialStatus[slot])) continue;
    std::fill_n(ship.shieldFacing, 4, 0);
    if (ship.specialSwitchedOff[slot] == 0) {
      ship.specialSwitchedOff[slot] = 1;
      const u32 ceiling = LessDrawn(ship.powerCapacity, GetCorePower(shipId));
      ship.power = std::min(ship.power + GetShieldPower(ship), ceiling);
    }
    return;
  }
}

// Concealment takes two rounds to come into effect.
void AdvanceConcealment(u32 shipId, OBJ_DEF& ship, Special kind) {
  const int slot = FindSwitchedOn(ship, kind);
  if (slot < 0) return;
  ComponentState& status = ship.specialStatus[slot];
  if (status == ComponentState::Used) {
    status = ComponentState::Recharging;
    return;
  }
  const bool nowWorking = status == ComponentState::Recharging;
  if (nowWorking) status = ComponentState::Working;
  if (!IsWorking(status)) return;
  if (kind == Special::Cloak) ship.alpha = cloakedAlpha;
  if (nowWorking) GetObjectExtension(shipId).RefreshVisibility();
  if (kind == Special::Cloak) DropShields(shipId, ship);
}

// What the core components of objects draw. Most objects share their type and core with many others, so it remembers
// its answers: make one for a round, and keep none.
class CoreDraws {
 public:
  u32 Of(u32 shipId, const OBJ_DEF& ship) {
    u32 hash = u32(ToNumber(ship.shipType));
    for (const u32 component : ship.coreComponent) hash = hash * 37 + component;
    Answer& last = last_[hash % std::size(last_)];
    if (last.round != round_ || last.type != ship.shipType || !std::ranges::equal(last.core, ship.coreComponent)) {
      last = {round_, ship.shipType, ship.coreComponent, GetCorePower(shipId)};
    }
    return last.draw;
  }

 private:
  struct Answer {
    u64 round;  // 0 none
    ShipType type;
    ByCoreSlot<u32> core;
    u32 draw;
  };
  static inline Answer last_[251];
  static inline u64 rounds_ = 0;
  const u64 round_ = ++rounds_;  // older answers no longer hold
};

void GainPower(u32 shipId, OBJ_DEF& ship, CoreDraws& draws) {
  const CRace* race = pAsh->races[GetTechRace(ship.owner)];
  const u64 filled = u64(ship.power) + u64(race ? std::max(0, race->GetPowerPerRound(shipId)) : 0);
  ship.power = ship.shipType == ShipType::Squadron || filled > ship.powerCapacity ? ship.powerCapacity : u32(filled);
  ship.power = LessDrawn(ship.power, draws.Of(shipId, ship));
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
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] == Special::AutoRepairBots && IsWorking(ship.specialStatus[slot]))
      percent += GetSpecialStat(ship, slot, TechStat::First);
  }
  return percent;
}

void RegenerateShields(OBJ_DEF& ship) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (ship.specialKind[slot] != Special::Shields || !IsWorking(ship.specialStatus[slot]) ||
        ship.specialSwitchedOff[slot])
      continue;
    const double factor = pAsh->nebulaCellFlags[std::max(0, GetCellIndex(ship.sector, ship.subSector))] ? 0.5 : 1;
    const i32 most = i32(ship.shieldFacingMax * factor);
    if (std::ranges::all_of(ship.shieldFacing, [most](u32 facing) { return i32(facing) == most; })) return;
    const i32 regeneration = ship.power >= GetShieldPower(ship) ? GetSpecialStat(ship, slot, TechStat::First) : 0;
    if (regeneration == 0) return;
    const i32 gain = i32(factor * (double(regeneration) * ship.shieldFacingMax / 100));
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
  if (ship.shipType == ShipType::Missile) return;
  static constexpr i32 none[maxOwners] = {};
  if (std::ranges::equal(ship.provocation, none)) return;
  for (i32& provocation : ship.provocation) provocation /= 2;
}

bool HasExpired(OBJ_DEF& ship) {
  const bool ages = ship.shipType == ShipType::Missile || (ship.shipType == ShipType::Squadron && ship.parentId == 0);
  if (!ages) return false;
  if (ship.roundsToLive > 0) --ship.roundsToLive;
  return ship.roundsToLive == 0;
}

// A combat's rounds are its combatants' alone: time stands still for all others.
std::vector<u32> FindRoundMembers() {
  std::vector<u32> members;
  if (IsCombatRunning()) {
    members.assign(tactical.tacticalShipOrder.begin(), tactical.tacticalShipOrder.end());
    std::ranges::sort(members);
    members.erase(std::unique(members.begin(), members.end()), members.end());
  } else {
    members.resize(gameState.objectCount);
    std::iota(members.begin(), members.end(), 1u);
  }
  return members;
}

}  // namespace

void CAsh::ProcessMovement() {
  CoreDraws draws;
  const float tailwind = std::max(1.0f, GetGlobalSpeedFactor());
  if (!IsCombatRunning()) tactical.phasesInUse.reset();
  for (const u32 id : FindRoundMembers()) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    ship->postponed = 0;
    NoteInitiative(*ship);
    ResolveBoardingFight(id);
    ship = FindLiveObject(id);
    if (!ship) continue;
    GainMovement(*ship, tailwind);
    ReloadWeapons(*ship);
    const bool equipped = std::ranges::any_of(ship->specialKind, [](Special kind) { return kind != Special::None; });
    if (equipped && HasHidingDevice(*ship)) {
      AdvanceConcealment(id, *ship, Special::Cloak);
      AdvanceConcealment(id, *ship, Special::Stealth);
    }
    SetMayStillBoard(*ship, true);
    GainPower(id, *ship, draws);
    if (equipped) RepairSections(*ship, GetDeviceRepair(*ship));
    RepairSections(*ship, ship->selfRepairPercent);
    if (equipped) RegenerateShields(*ship);
    AgeEffects(*ship);
    if (HasExpired(*ship)) DestroyShip(id, 0, true);
  }
}
