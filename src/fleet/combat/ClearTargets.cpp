// The end of hostilities between two races, as far as their ships and soldiers are concerned.
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/task_forces/Landings.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

void CAsh::ClearHostileTargets(int raceA, int raceB) {
  if (raceB < 0 || raceB >= maxOwners) return;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* object = FindObject(id);
    if (int(object->owner) != raceA) continue;
    object->provocation[raceB] = 0;
    // Planets stay: whoever has no goal counts as arrived. In hyperspace no way out is found without one.
    const OBJ_DEF* target = object->actionTargetKind == TargetKind::Object ? FindObject(object->actionTarget) : nullptr;
    if (target && int(target->owner) == raceB && !IsInHyperspace(*object)) ClearActionTarget(*object);
    if (object->shipType == ShipType::Missile && object->order != ShipAction::Free) DestroyShip(id, 0, true);
  }
  const CRace* other = FindRace(raceB);
  if (!IsRaceSlot(raceA) || !other) return;
  CallBackTroops(raceA, ColoniesOf(*other));
  CallOffAttacks(raceA, ColoniesOf(*other));
}
