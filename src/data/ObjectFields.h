// What those fields of objects, planets, races and buildings mean whose names in the record don't say it.
#pragma once

#include <algorithm>

#include "data/Records.h"

constexpr i32 fullySeen = 999999;  // an object's visibility to its own owner

// Of a generic design: it can't be boarded, takes no system damage, and its weapons are named by their kind.
constexpr bool IsGeneric(const OBJ_DEF& object) {
  return object.weaponDisplayValue != 0;
}
constexpr void CopyGenericMark(const SHIP_DESIGN& from, OBJ_DEF& to) {
  to.weaponDisplayValue = from.isProtected;
}
constexpr void CopyGenericMark(const OBJ_DEF& from, SHIP_DESIGN& to) {
  to.isProtected = from.weaponDisplayValue;
}

// A ship boards once a round.
constexpr bool MayStillBoard(const OBJ_DEF& object) {
  return object.weaponGroupValue != 0;
}
constexpr void SetMayStillBoard(OBJ_DEF& object, bool may) {
  object.weaponGroupValue = may;
}

// The tactical round in which its burns last did their damage.
constexpr u32 GetLastBurnRound(const OBJ_DEF& object) {
  return object.spareB;
}
constexpr void SetLastBurnRound(OBJ_DEF& object, u32 round) {
  object.spareB = round;
}

// The next step of its move is a jump.
constexpr bool JumpsNext(const OBJ_DEF& object) {
  return object.abilityFlag != 0;
}
constexpr void SetJumpsNext(OBJ_DEF& object, bool jumps) {
  object.abilityFlag = jumps;
}

// It takes no orders, nobody sees it or fires at it, and it comes out by itself.
constexpr bool IsInHyperspace(const OBJ_DEF& object) {
  return object.locked != 0;
}

constexpr void ClearActionTarget(OBJ_DEF& object) {
  object.actionTarget = 0;
  object.actionTargetKind = TargetKind::None;
}

constexpr bool HasWorking(const OBJ_DEF& object, Special special) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (object.specialKind[slot] == special && IsWorking(object.specialStatus[slot])) return true;
  }
  return false;
}

// Its fighters are not launched by themselves.
constexpr bool IsHangarSwitchedOff(const OBJ_DEF& object) {
  return object.hangarSelected != 0;
}

// The design from which a colony builds ships of that class.
constexpr DesignBranch GetQueuedBranch(const PLANET_DEF& planet, ShipType shipClass) {
  return DesignBranch(planet.shipQueueDesign[shipClass]);
}
constexpr void SetQueuedBranch(PLANET_DEF& planet, ShipType shipClass, DesignBranch branch) {
  planet.shipQueueDesign[shipClass] = ToNumber(branch);
}

// The notice of its founding waits for the player.
constexpr bool IsNewColonyNoticeDue(const PLANET_DEF& planet) {
  return planet.auxValue != 0;
}
constexpr void SetNewColonyNoticeDue(PLANET_DEF& planet, bool due) {
  planet.auxValue = due;
}

// Surveying goes on until the sixth step.
constexpr bool IsSurveyed(const PLANET_DEF& planet, int race) {
  return planet.surveyLevel[race] >= 6;
}
constexpr void MarkSurveyed(PLANET_DEF& planet, int race) {
  planet.surveyLevel[race] = 6;
}

// How its last conqueror has treated its people.
constexpr bool IsSubjugated(const PLANET_DEF& planet) {
  return planet.integrationLocks[0] != 0;
}
constexpr bool IsLiberated(const PLANET_DEF& planet) {
  return planet.integrationLocks[1] != 0;
}
constexpr void MarkSubjugated(PLANET_DEF& planet) {
  planet.integrationLocks[0] = 1;
}
constexpr void MarkLiberated(PLANET_DEF& planet) {
  planet.integrationLocks[1] = 1;
}
// An extermination that a treaty has found: it angers nobody any more, as long as there is peace.
constexpr u8 beganBeforeTreaty = 2;
constexpr void ClearTreatment(PLANET_DEF& planet) {
  planet.exterminating = planet.integrationLocks[0] = planet.integrationLocks[1] = 0;
}

// The climate that the race's people are made for.
constexpr Climate GetHomeClimate(const RACE& race) {
  return race.planetType;
}

// What a level of a building adds to the worth of its colony.
constexpr i32 GetWorth(const BuildingLevelRecord& level) {
  return level.unused;
}

// Working or not.
inline bool HasHidingDevice(const OBJ_DEF& object) {
  static_assert(u32(Special::Stealth) == u32(Special::Cloak) + 1);
  u32 least = ~0u;
#pragma GCC unroll 8
  for (const Special special : object.specialKind) least = std::min(least, u32(special) - u32(Special::Cloak));
  return least <= 1;
}

constexpr bool IsMovingToOtherSector(const OBJ_DEF& object) {
  return object.order != ShipAction::Idle &&
         (object.targetSector != object.sector || object.targetSubSector != object.subSector);
}
