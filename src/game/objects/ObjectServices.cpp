// Steps on single objects that keep the tables of objects, task forces and planets consistent.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/SectorState.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/DoorSignals.h"
#include "game/GameServices.h"
#include "game/GameState.h"
#include "game/objects/ObjectExtension.h"

namespace {

// Kinds of task forces that single objects form by themselves, by ship type.
TaskForceType GetTaskForceType(ShipType shipType) {
  switch (shipType) {
    case ShipType::Shipyard:
      return TaskForceType::Shipyards;
    case ShipType::Station:
      return TaskForceType::Starbase;
    case ShipType::Stargate:
      return TaskForceType::Stargate;
    case ShipType::Planet:
      return TaskForceType::Planet;
    case ShipType::Missile:
      return TaskForceType::Missile;
    default:
      return TaskForceType::Ships;
  }
}

void ReturnCrew(const BoardingRecord& party) {
  OBJ_DEF* source = FindLiveObject(party.shipId);
  if (source && IsEqualGuid(source->guid, party.guid)) source->crew += u32(std::max(0, party.amount));
}

bool IsHullBroken(const OBJ_DEF& ship) {
  return std::any_of(ship.sectionStructure, ship.sectionStructure + 8, [](u32 points) { return i32(points) < 1; });
}

}  // namespace

u32 CreateTaskforce(u32 shipId, u32 homePlanet) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || gameState.taskForceCount >= u32(maxTaskForces)) return 0;
  const u32 id = ++gameState.taskForceCount;
  TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
  std::string identifier = ReadText(taskForce.identifier);
  taskForce = {};
  CopyText(taskForce.identifier, identifier);
  const PLANET_DEF* planet = ship->shipType == ShipType::Planet ? FindPlanet(ship->planetId) : nullptr;
  CopyText(taskForce.name, planet ? ReadText(planet->name) : ReadText(ship->name));
  taskForce.tfType = GetTaskForceType(ship->shipType);
  taskForce.reserved132 = 255;
  taskForce.owner = ship->owner;
  taskForce.shipCount = 1;
  taskForce.ships[0] = shipId;
  taskForce.orbitPlanet = homePlanet;
  taskForce.lastSupplyTurn = gameState.turn - 1;
  taskForce.speed = quorvex_helpers::GetTaskForceMinSpeed(id);
  TaskForceHandle(id).RebuildSupplyRangeMap();
  return id;
}

u32 GetMaxCombatRounds() {
  const auto [rounds, empty] = InitViewSignals().maxRoundQuery.CallFirstSlot();
  const bool fighting = InitViewSignals().combatActiveQuery.CallFirstSlot().value;
  return fighting && !empty ? u32(rounds) : roundsPerTurn;
}

void PlayCue(const std::string& cue) {
  GetDoorSignals().cueStarted.Emit(cue);
}

void CAsh::SettleShipRecords(u32 shipId) {
  ObjDef_Extension* extension = FindObjectExtension(shipId);
  if (!extension) return;
  for (const auto& [owner, group] : extension->boardingParties) {
    for (const BoardingRecord& party : group.parties) ReturnCrew(party);
  }
  extension->boardingParties.clear();
}

void CAsh::ApplyBurnDamage(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || GetLastBurnRound(*ship) == tactical.tacticalRound) return;
  SetLastBurnRound(*ship, tactical.tacticalRound);
  const PLANET_DEF* planet = FindPlanet(ship->planetId);
  const ActionTarget shown =
      planet ? ActionTarget{ship->planetId, planet->planetObjectId ? TargetKind::Planet : TargetKind::Object}
             : ActionTarget{shipId, TargetKind::Object};
  for (int slot = 0; slot < 8; ++slot) {
    if (ship->sectionWeakness[slot] == 0) continue;
    --ship->sectionWeakness[slot];
    const u32 damage = ship->sectionWeaknessValue[slot];
    const i32 structure = i32(ship->sectionStructure[slot]);
    if (structure > i64(damage)) {
      ship->sectionStructure[slot] = u32(structure) - damage;
      combatAction.weaponDamagePopups.push_back({0, damage, damage, WeaponEffect::Burn, shown.id, shown.kind});
    } else {
      const ObjDef_Extension* extension = FindObjectExtension(shipId);
      ship->sectionStructure[slot] = extension && extension->IsImmortal() ? 1 : 0;
      if (ship->planetId == 0 && IsHullBroken(*ship)) {
        if (IsShipInView(shipId)) {
          PlayCue("cmbShipDestroyed");
          GetDoorSignals().shipExploded.Emit(shipId);
        }
        DestroyShip(shipId, 0, false);
        return;
      }
    }
    ship->sectionWeaknessValue[slot] = u32(u64(damage) * 90 / 100);
  }
}
