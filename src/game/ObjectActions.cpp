// Small questions and steps of single objects: where they are going, whether they act by themselves, whom they carry.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/RaceTemplates.h"
#include "engine/AnimationSet.h"
#include "fleet/CombatInstance.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/ShipQueries.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 missileType = 8, troopPod = 3, troopsPerPod = 5000;

bool IsMissile(const OBJ_DEF& ship) {
  return ship.shipType == missileType;
}

bool FindOperationalSpecial(u32 kind, int& slot, const OBJ_DEF& ship) {
  while (++slot < 8) {
    if (ship.specialKind[slot] == kind && ship.specialStatus[slot] == 0 && ship.specialSwitchedOff[slot] == 0) {
      return true;
    }
  }
  return false;
}

// The cell for which a task force is bound by its order.
GalaxyCell FindDestination(const OBJ_DEF& ship, const TASKFORCE_DEF& taskForce, bool movingOn) {
  if (movingOn) return {ship.targetSector, ship.targetSubSector};
  const STAR_DEF* star = nullptr;
  if (taskForce.order == 4 || taskForce.order == 5) {
    const PLANET_DEF* planet = taskForce.targetKind == 2 ? FindPlanet(taskForce.targetId) : nullptr;
    if (planet) {
      star = FindStar(planet->starId);
    } else if (taskForce.order == 4 && taskForce.targetKind == 1) {
      star = FindStar(taskForce.targetId);
    }
  }
  if (star) return {star->sector, star->subSector};
  return {taskForce.targetSector, taskForce.targetSubSector};
}

}  // namespace

bool ObjDef_Extension::IsMovingToOtherSector() const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && ship->order != 0 && (ship->targetSector != ship->sector || ship->targetSubSector != ship->subSector);
}

bool ObjDef_Extension::CanTakeMoveOrders() const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && !IsShipBusy(shipId) && !IsMissile(*ship);
}

bool ObjDef_Extension::IsMovingTowardRace(int race, bool ignoreOwner) const {
  const OBJ_DEF* ship = FindObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return false;
  const bool movingOn = IsMovingToOtherSector();
  const u32 order = taskForce->order;
  const bool moving = order == 2 || order == 4 || order == 5 || order == 11 || movingOn;
  if (int(taskForce->owner) == race || ignoreOwner) return moving;
  const GalaxyCell place = FindDestination(*ship, *taskForce, movingOn);
  const u32 system = GetSystemInSubSector(place.sector, place.subSector);
  return FindStar(system) && GetSystemOwner(race, system) == race && moving;
}

SubSector ObjDef_Extension::GetDestination() const {
  const OBJ_DEF* ship = FindObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return {};
  const GalaxyCell place = FindDestination(*ship, *taskForce, IsMovingToOtherSector());
  return {place.sector, place.subSector};
}

Vector2 ObjDef_Extension::GetTaskForceMoveTarget() const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return {};
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount > 0 ? FindObject(taskForce->ships[0]) : nullptr;
  if (lead) ship = lead;
  return {f32(ship->moveTargetX), f32(ship->moveTargetY)};
}

std::optional<int> ObjDef_Extension::GetPendingAction() const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return {};
  if (ship->order == 14) return 13;
  if (!readyFlag || !CanTakeMoveOrders()) return {};
  return std::get<instancedCombatQuery>(InitViewSignals()).CallFirstSlot().value ? 14 : 4;
}

void ObjDef_Extension::SetReady() {
  if (!CanTakeMoveOrders()) return;
  readyFlag = 1;
  std::get<TurnStartedSignal>(InitAppSignals()).Connect(this, [this](unsigned turn) { ReleaseReady(turn); });
}

void ObjDef_Extension::ReleaseReady(u32) {
  readyFlag = 0;
  fadeDirection = 0;
  std::get<TurnStartedSignal>(InitAppSignals()).Disconnect(this);
  std::get<FrameMoveSignal>(InitAppSignals()).Disconnect(this);
}

void ObjDef_Extension::BeginFade() {
  std::get<LeftCombatSignal>(InitViewSignals()).Emit(shipId);
  readyFlag = 0;
  fadeTimer.duration = 1;
  fadeTimer.remaining = 0;
  fadeDirection = -1;
  std::get<FrameMoveSignal>(InitAppSignals()).Connect(this, [this](float seconds) { OnFadeFrame(seconds); });
}

void ObjDef_Extension::OnFadeFrame(float seconds) {
  if (fadeDirection == 0) return;
  fadeTimer.Update(f32(fadeDirection) * seconds);
  const f32 end = fadeDirection < 0 ? fadeTimer.duration : 0;
  if (std::fabs(fadeTimer.remaining - end) > FloatEpsilon && fadeTimer.duration > FloatEpsilon) return;
  fadeDirection = 0;
  std::get<FrameMoveSignal>(InitAppSignals()).Disconnect(this);
}

bool ObjDef_Extension::IsOwnerShareLow() const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || ship->owner == pAsh->playerRaceId || ship->owner >= u32(raceSlots)) return false;
  const CRace* race = pAsh->races[ship->owner];
  if (!race || race->GetPresenceAt(int(ship->owner), int(ship->sector), int(ship->subSector)) != 0) return false;
  const auto [scores, empty] = std::get<TeamScoresQuery>(InitViewSignals()).CallFirstSlot(int(ship->owner));
  if (empty || scores.own == 0) return true;
  return scores.enemy > 0 && scores.own / scores.enemy <= 0.2f;
}

u32 ObjDef_Extension::GetTroopCapacity() const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship ? troopsPerPod * u32(std::count(ship->specialKind, ship->specialKind + 8, troopPod)) : 0;
}

void ObjDef_Extension::LoadTroops(u32 planetId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  PLANET_DEF* planet = FindPlanet(planetId);
  const u32 capacity = GetTroopCapacity();
  if (!ship || !planet || ship->owner >= u32(raceSlots) || capacity <= ship->soldiers) return;
  if (ship->planetId != planetId && !pAsh->IsShipInOrbit(planetId, shipId, false)) return;
  u32& available = planet->troops[ship->owner];
  const u32 taken = std::min(capacity - ship->soldiers, available);
  ship->soldiers += taken;
  available -= taken;
}

bool ObjDef_Extension::HasSpecial(u32 kind, bool mustWork) const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const u32* found = std::find(ship->specialKind, ship->specialKind + 8, kind);
  return found != ship->specialKind + 8 && (!mustWork || ship->specialStatus[found - ship->specialKind] == 0);
}

u32 ObjDef_Extension::GetBoardingMix(bool ownSide) const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  u32 mix = 0;  // bit 0: common peoples, bit 1: the stronger ones
  const auto add = [&](u32 owner) { mix |= owner == 3 || owner == 6 || owner == 10 ? 2 : 1; };
  if (ownSide) add(ship->owner);
  for (const auto& [owner, group] : boardingParties) {
    if ((group.total == 0) != ownSide) continue;
    for (const BoardingRecord& party : group.parties) {
      const OBJ_DEF* source = FindObject(party.shipId);
      if (party.amount != 0) add(source ? source->owner : u32(owner));
    }
  }
  return mix;
}

std::string ObjDef_Extension::GetThrusterZonePath(int artRace, int shipType, u32 objectId) const {
  const OBJ_DEF* ship = FindObject(objectId);
  const AnimationSet* picture =
      ship ? pAsh->FindShipAnimation(u32(artRace), u32(shipType), ship->pictureIndex) : nullptr;
  if (!picture || picture->fileName.empty()) return "";
  const std::string folder = artRace < raceSlots ? GetRaceFolder(artRace) : "";
  const std::string path = CombinePath(CombinePath(folder, "ships\\Thruster Zones"), GetFileName(picture->fileName));
  return FileExists(path) ? path : "";
}

bool FindOperationalSlotType14(int& slot, const OBJ_DEF& ship) {
  return FindOperationalSpecial(14, slot, ship);
}

bool FindOperationalSlotType15(int& slot, const OBJ_DEF& ship) {
  return FindOperationalSpecial(15, slot, ship);
}

bool ShipTypeOrder::operator()(u32 a, u32 b) const {
  const OBJ_DEF *first = FindObject(a), *second = FindObject(b);
  return first && (!second || first->shipType > second->shipType);
}
