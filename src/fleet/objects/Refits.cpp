// Refits: paid whole when they are ordered, installed part by part at an orbital, paid back as far as not installed.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

using namespace quorvex_helpers;

namespace {

void Pay(u32 owner, i64 amount) {
  if (owner < u32(raceSlots) && pAsh->races[owner]) pAsh->races[owner]->AdjustTreasury(amount);
}

void TakeOutParts(OBJ_DEF& ship, const SHIP_DESIGN& parts) {
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (parts.weaponTechs[slot] != WeaponTech::None) {
      ship.weaponComponent[slot] = WeaponTech::None;
      ship.weaponMount[slot] = Mount::Light;
      ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot] = 0;
      ship.weaponReloads[slot] = ship.weaponReloadsMax[slot] = 0;
    }
    if (parts.specials[slot] == Special::Shields) {
      ship.shieldFacingMax = 0;
      std::ranges::fill(ship.shieldFacing, 0u);
    }
    if (parts.specials[slot] == Special::Cloak) ship.alpha = 255;
    if (parts.specials[slot] != Special::None) ship.specialKind[slot] = Special::None;
  }
}

// Soldiers who lose their pods go down to the colony that does the work.
void LandSoldiersWithoutRoom(OBJ_DEF& ship) {
  const u32 room = GetTroopCapacity(ship);
  PLANET_DEF* planet = FindPlanet(ship.actionTarget);
  if (ship.soldiers <= room || !planet || planet->owner != i32(ship.owner)) return;
  JoinGarrison(ship, ship.soldiers - room, *planet);
}

void InstallWeapon(OBJ_DEF& ship, const SHIP_DESIGN& parts, int slot) {
  ship.weaponComponent[slot] = parts.weaponTechs[slot];
  ship.weaponMount[slot] = parts.mounts[slot];
  ship.weaponShots[slot] = ship.weaponShotsPerLoad[slot] = parts.emplacements[slot];
  ship.weaponReloads[slot] = ship.weaponReloadsMax[slot] = parts.ammo[slot];
  ship.weaponLevel[slot] = 1;
}

// A task force that is named after its only ship stays so.
void RenameShip(OBJ_DEF& ship, const std::string& name) {
  TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  if (taskForce && taskForce->shipCount == 1 && ReadText(taskForce->name) == ReadText(ship.name)) {
    CopyText(taskForce->name, name);
  }
  CopyText(ship.name, name);
}

}  // namespace

void ObjDef_Extension::StartRefit(const SHIP_DESIGN& target, u32 orbitalId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return;
  CancelRefit();
  const SHIP_DESIGN current = GetObjectDesign(shipId);
  const int cost = int(GetDesignRefitCost(shipId, target));
  Set("RefitCostsRemaining", cost);
  Pay(ship->owner, -i64(cost));
  Set("RefitAtOrbital", unsigned(orbitalId));
  refitInstall = std::make_unique<SHIP_DESIGN>(DiffDesigns(current, target));
  refitRemove = std::make_unique<SHIP_DESIGN>(DiffDesigns(target, current));
  refitInstall->imageIndex = ship->owner == ship->artRace ? target.imageIndex : ship->pictureIndex;
  CopyText(refitInstall->name, ReadText(target.name));
}

int ObjDef_Extension::CancelRefit() {
  if (!IsRefitPending()) return 0;
  const int* remaining = Get<int>("RefitCostsRemaining");
  const int refund = remaining ? *remaining : 0;
  if (const OBJ_DEF* ship = FindObject(shipId)) Pay(ship->owner, refund);
  Erase("RefitCostsRemaining");
  Erase("RefitAtOrbital");
  refitInstall.reset();
  refitRemove.reset();
  return refund;
}

void ObjDef_Extension::InstallRefitParts(OBJ_DEF& ship, int budget) {
  SHIP_DESIGN& parts = *refitInstall;
  for (int slot = 0; slot < weaponSlots && budget > 0; ++slot) {
    if (parts.weaponTechs[slot] == WeaponTech::None) continue;
    InstallWeapon(ship, parts, slot);
    parts.weaponTechs[slot] = WeaponTech::None;
    --budget;
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (budget <= 0 || !parts.core[slot]) continue;
    ship.coreComponent[slot] = parts.core[slot];
    ship.coreState[slot] = ComponentState::Working;
    ship.coreLevel[slot] = 1;
    parts.core[slot] = 0;
    --budget;
  }
  for (int slot = 0; slot < specialSlots && budget > 0; ++slot) {
    if (parts.specials[slot] == Special::None) continue;
    ship.specialKind[slot] = parts.specials[slot];
    ship.specialStatus[slot] = ComponentState::Working;
    ship.specialLevel[slot] = 1;
    ship.specialSwitchedOff[slot] = 0;
    parts.specials[slot] = Special::None;
    --budget;
  }
}

void ObjDef_Extension::ProcessRefitStep() {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || !IsRefitPending()) return;
  SettleVisibility();  // the ship may get a device that hides it
  const SHIP_DESIGN before = GetObjectDesign(shipId);
  SetDesignIndex(GetTargetDesignIndex());
  if (refitRemove) TakeOutParts(*ship, *refitRemove);
  refitRemove.reset();
  if (!refitInstall) refitInstall = std::make_unique<SHIP_DESIGN>();

  const OBJ_DEF* orbital = FindObject(GetRefitAtOrbital().value_or(0));
  ship->pictureIndex = refitInstall->imageIndex;
  RenameShip(*ship, ReadText(refitInstall->name));
  InstallRefitParts(*ship, orbital && orbital->shipType == ShipType::Station ? 1 : 2);
  LandSoldiersWithoutRoom(*ship);

  const SHIP_DESIGN after = GetObjectDesign(shipId);
  Set("RefitCostsRemaining",
      int(CalculateDesignCost(DiffDesigns(after, *refitInstall), int(ship->owner), ship->shipType, true)));
  if (std::ranges::count(ship->specialKind, Special::ColonyPods) > 0) ship->role = ShipRole::Colonizer;
  if (CountDesignParts(*refitInstall) == 0) CancelRefit();
  if (TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId)) {
    taskForce->speed = GetTaskForceMinSpeed(ship->taskForceId);
    TaskForceHandle(ship->taskForceId).RebuildSupplyRangeMap();
  }
  InitObjectSignals().shipDesignChanged.Emit(shipId, &before, &after);
}

std::optional<SHIP_DESIGN> ObjDef_Extension::GetRefitResultDesign() const {
  if (!IsRefitPending()) return {};
  SHIP_DESIGN design = GetObjectDesign(shipId);
  if (refitRemove) RemoveDesignParts(*refitRemove, design);
  if (refitInstall) AddDesignParts(*refitInstall, design);
  return design;
}

std::optional<unsigned> ObjDef_Extension::GetRefitAtOrbital() const {
  const unsigned* orbital = Get<unsigned>("RefitAtOrbital");
  return orbital ? std::optional(*orbital) : std::nullopt;
}

void ObjDef_Extension::SetDesignIndex(unsigned index) {
  Set("DesignIndex", index);
}

void ObjDef_Extension::SetTargetDesignIndex(unsigned index) {
  Set("TargetDesignIndex", index);
}

unsigned ObjDef_Extension::GetDesignIndex() const {
  const unsigned* index = Get<unsigned>("DesignIndex");
  return index ? *index : 0;
}

unsigned ObjDef_Extension::GetTargetDesignIndex() const {
  const unsigned* index = Get<unsigned>("TargetDesignIndex");
  return index ? *index : GetDesignIndex();
}

void RelocateRefits(u32 orbitalId, int owner) {
  const OBJ_DEF* orbital = FindObject(orbitalId);
  if (!orbital || (orbital->shipType != ShipType::Shipyard && orbital->shipType != ShipType::Station)) return;
  for (const u32 id : TaskForcesOf(owner)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    const std::vector<u32> ships = TaskForceHandle(id).GetShipIds();
    if (!AnyShipRefittingAt(ships, orbitalId)) continue;
    const std::optional<u32> next = taskForce.tfType == TaskForceType::Starbase
                                        ? std::nullopt
                                        : FindNearestRefitSite(id, [&](u32 object) { return object != orbitalId; });
    for (const u32 ship : ships) {
      ObjDef_Extension& extension = GetObjectExtension(ship);
      const std::optional<SHIP_DESIGN> design = extension.GetRefitResultDesign();
      if (next && design) {
        extension.StartRefit(*design, *next);
      } else {
        extension.CancelRefit();
      }
    }
  }
}
