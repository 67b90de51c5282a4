// The end of hostilities between two races, as far as their ships and soldiers are concerned.
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/invasion/Troops.h"
#include "fleet/task_forces/Landings.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

// Those of the one race on the other's planets, and those that were to land this year.
static void CallBackTroops(int race, int other) {
  const CRace* owner = FindRace(other);
  if (!IsRaceSlot(race) || !owner) return;
  for (const u32 planetId : ColoniesOf(*owner)) {
    quorvex_helpers::WithdrawTroops(race, planetId);
    FindPlanet(planetId)->pendingTroops[race] = 0;
  }
}

void CAsh::ClearHostileTargets(int raceA, int raceB) {
  if (raceB < 0 || raceB >= maxOwners) return;
  CallBackTroops(raceA, raceB);
  const auto belongsToB = [raceB](u32 id, TargetKind kind) {
    const OBJ_DEF* object = kind == TargetKind::Object ? FindObject(id) : nullptr;
    const PLANET_DEF* planet = kind == TargetKind::Planet ? FindPlanet(id) : nullptr;
    return (object && int(object->owner) == raceB) || (planet && planet->owner == raceB);
  };
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* object = FindObject(id);
    if (int(object->owner) != raceA) continue;
    object->provocation[raceB] = 0;
    const bool aimsAtB = belongsToB(object->actionTarget, object->actionTargetKind);
    if (aimsAtB && !IsInHyperspace(*object)) ClearActionTarget(*object);  // without it no way out is found
    if (object->shipType == ShipType::Missile && object->order != ShipAction::Free) DestroyShip(id, 0, true);
  }
  CallOffInvasions(raceA, raceB);
}
