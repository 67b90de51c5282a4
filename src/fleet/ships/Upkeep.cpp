#include "fleet/ships/Upkeep.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"

namespace quorvex_helpers {

i32 GetPlayerExpenses(int race) {
  const CRace* own = FindRace(race);
  if (!own) return 0;
  i64 sum = 0;
  for (const u32 planetId : ColoniesOf(*own)) sum += GetPlanetUpkeep(planetId);
  sum += i64{own->GetTerraformingCosts()} + GetFleetUpkeep(race);
  if (pAsh->commandPointCollector) sum += pAsh->commandPointCollector->GetOverdraftPenalty(race);
  sum += i64{GetAidExpenses(race)} + GetTributeExpenses(race) + own->GetReportedIncomeKind1();
  return ClampToInt(sum);
}

i32 GetFleetUpkeep(int race) {
  i64 sum = 0;
  for (const u32 id : TaskForcesOf(race)) sum += GetTaskForceMaintenance(id, true);
  return ClampToInt(sum);
}

i32 GetTaskForceMaintenance(u32 tfId, bool mobileOnly) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce) return 0;
  const int owner = int(taskForce->owner);
  i64 sum = 0;
  for (const u32 id : ShipsOf(*taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && (!mobileOnly || IsShipClass(ship->shipType))) sum += GetDesignUpkeep(id, owner);
  }
  return ClampToInt(std::max<i64>(0, WithGovernmentPercent(sum, owner, GovernmentEffect::MaintenanceCosts)));
}

}  // namespace quorvex_helpers
