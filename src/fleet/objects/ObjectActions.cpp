// Small questions and steps of single objects: where they are going, whether they act by themselves, whom they carry.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatInstance.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Places.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"

using namespace quorvex_helpers;

namespace {

bool IsMissile(const OBJ_DEF& ship) {
  return ship.shipType == ShipType::Missile;
}

bool FindOperationalSpecial(Special kind, int& slot, const OBJ_DEF& ship) {
  while (++slot < specialSlots) {
    if (ship.specialKind[slot] == kind && IsWorking(ship.specialStatus[slot]) && ship.specialSwitchedOff[slot] == 0) {
      return true;
    }
  }
  return false;
}

// The cell for which a task force is bound by its order.
GalaxyCell FindDestination(const OBJ_DEF& ship, const TASKFORCE_DEF& taskForce, bool movingOn) {
  if (movingOn) return {ship.targetSector, ship.targetSubSector};
  const STAR_DEF* star = nullptr;
  if (taskForce.order == Order::SurveyStar || taskForce.order == Order::Colonize) {
    const PLANET_DEF* planet = taskForce.targetKind == TargetKind::Planet ? FindPlanet(taskForce.targetId) : nullptr;
    if (planet) {
      star = FindStar(planet->starId);
    } else if (taskForce.order == Order::SurveyStar && taskForce.targetKind == TargetKind::Star) {
      star = FindStar(taskForce.targetId);
    }
  }
  if (star) return {star->sector, star->subSector};
  return {taskForce.targetSector, taskForce.targetSubSector};
}

}  // namespace

bool ObjDef_Extension::IsMovingToOtherSector() const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && ::IsMovingToOtherSector(*ship);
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
  const Order order = taskForce->order;
  const bool moving = order == Order::MoveToSector || order == Order::SurveyStar || order == Order::Colonize ||
                      order == Order::Patrol || movingOn;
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

std::optional<ShipAction> ObjDef_Extension::GetPendingAction() const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return {};
  if (ship->order == ShipAction::Flee) return ShipAction::LeaveCombat;
  if (!readyFlag || !CanTakeMoveOrders()) return {};
  return IsInstancedCombatOn() ? ShipAction::Flee : ShipAction::ReturnHome;
}

void ObjDef_Extension::SetReady() {
  if (!CanTakeMoveOrders()) return;
  readyFlag = 1;
  InitAppSignals().turnStarted.Connect(this, [this](unsigned turn) { ReleaseReady(turn); });
}

void ObjDef_Extension::ReleaseReady(u32) {
  readyFlag = 0;
  fadeDirection = 0;
  InitAppSignals().turnStarted.Disconnect(this);
  InitAppSignals().frameMove.Disconnect(this);
}

void ObjDef_Extension::BeginFade() {
  fadeTimer.duration = 1;
  fadeTimer.remaining = 0;
  fadeDirection = -1;
  InitAppSignals().frameMove.Connect(this, [this](float seconds) { OnFadeFrame(seconds); });
  // The last to leave ends the combat. Then squadrons land, and this may be one.
  InitViewSignals().leftCombat.Emit(shipId);
}

void ObjDef_Extension::OnFadeFrame(float seconds) {
  if (fadeDirection == 0) return;
  fadeTimer.Update(f32(fadeDirection) * seconds);
  const f32 end = fadeDirection < 0 ? fadeTimer.duration : 0;
  if (std::fabs(fadeTimer.remaining - end) > FloatEpsilon && fadeTimer.duration > FloatEpsilon) return;
  fadeDirection = 0;
  InitAppSignals().frameMove.Disconnect(this);
}

bool ObjDef_Extension::IsOwnerShareLow() const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || ship->owner == pAsh->playerRaceId || ship->owner >= u32(raceSlots)) return false;
  const CRace* race = pAsh->races[ship->owner];
  if (!race || race->GetPresenceAt(int(ship->owner), int(ship->sector), int(ship->subSector)) != 0) return false;
  const auto [scores, empty] = InitViewSignals().teamScoresQuery.CallFirstSlot(int(ship->owner));
  if (empty || scores.own == 0) return true;
  return scores.enemy > 0 && scores.own / scores.enemy <= 0.2f;
}

u32 ObjDef_Extension::GetTroopCapacity() const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship ? ::GetTroopCapacity(*ship) : 0;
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

bool ObjDef_Extension::HasSpecial(Special kind, bool mustWork) const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  return mustWork ? HasWorking(*ship, kind) : std::ranges::count(ship->specialKind, kind) > 0;
}

u32 ObjDef_Extension::GetBoardingMix(bool ownSide) const {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  u32 mix = 0;  // bit 0: common peoples, bit 1: the stronger ones
  const auto add = [&](u32 owner) { mix |= IsOldRace(int(owner)) ? 2 : 1; };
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

bool FindOperationalSlotType14(int& slot, const OBJ_DEF& ship) {
  return FindOperationalSpecial(Special::Cloak, slot, ship);
}

bool FindOperationalSlotType15(int& slot, const OBJ_DEF& ship) {
  return FindOperationalSpecial(Special::Stealth, slot, ship);
}

bool ShipTypeOrder::operator()(u32 a, u32 b) const {
  const OBJ_DEF *first = FindObject(a), *second = FindObject(b);
  return first && (!second || first->shipType > second->shipType);
}
