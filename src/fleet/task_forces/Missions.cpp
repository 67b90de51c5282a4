#include "fleet/task_forces/Missions.h"

#include "race/CRace.h"

std::vector<u32> FindTaskForces(int race, TaskForceType mission) {
  std::vector<u32> result;
  std::ranges::copy_if(TaskForcesOf(race), std::back_inserter(result),
                       [mission](u32 id) { return FindTaskForce(id)->tfType == mission; });
  return result;
}

void CRace::CountScoutMissions() {
  scoutMissions = i32(FindTaskForces(raceId, TaskForceType::Explorer).size());
}

void CRace::CountColonyShipMissions() {
  const std::vector<u32> missions = FindTaskForces(raceId, TaskForceType::Colonizer);
  colonyShipMissions = i32(std::count_if(missions.begin(), missions.end(), [](u32 id) {
    return CountShips(*FindTaskForce(id), [](const OBJ_DEF& ship) { return ship.role == ShipRole::Colonizer; }) > 0;
  }));
}
