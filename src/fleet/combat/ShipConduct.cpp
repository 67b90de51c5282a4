// How a race's ships fare in the tactical rounds: the power that they regain, and whether they fight whom they meet.
#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

i32 CRace::GetPowerPerRound(u32 shipId) const {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || !CanBeHarmed(ship->coreState[CoreSlot::Generator])) return 0;
  i32 power =
      quorvex_helpers::GetTechMiscStat(TechnologyIn(ship->coreComponent, CoreSlot::Generator), raceId,
                                       TechStat::Recharge, ship->shipType, int(ship->coreLevel[CoreSlot::Generator]));
  if (ship->coreState[CoreSlot::Generator] == ComponentState::Damaged) power /= 2;
  return ship->shipType == ShipType::Squadron ? power * i32(ship->fighters) : power;
}

Order CRace::GetEncounterReaction(u32 ownShip, u32 otherShip) const {
  constexpr Order fight = Order::AttackTarget, avoid = Order::ResumeMission;
  const OBJ_DEF* ship = FindLiveObject(ownShip);
  const OBJ_DEF* other = FindLiveObject(otherShip);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!other || !taskForce) return fight;
  const Order order = taskForce->order;
  if (order == Order::DestroyColony && taskForce->targetKind == TargetKind::Object && taskForce->targetId == otherShip)
    return fight;
  if (IsCombatRunning() || IsOnGuard(*taskForce)) return fight;
  if (int(other->owner) == playerRaceId) return avoid;

  const i32 met = GetPresenceAt(-1, int(other->sector), int(other->subSector));
  int threshold = 100;
  if (met >= 0 && relation[met] >= Relation::Neutral) threshold = relation[met] == Relation::Neutral ? 50 : 25;
  if (temperament == Temperament::Aggressive) threshold += 25;
  return RandomInt(0, 100) > threshold ? avoid : fight;
}
