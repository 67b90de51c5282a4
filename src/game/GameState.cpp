#include "game/GameState.h"

#include "app/CAsh.h"

OBJ_DEF objectTable[maxObjects];
PLANET_DEF planetTable[maxPlanets];
TASKFORCE_DEF taskForceTable[maxTaskForces];
RaceStandings raceStandings;
std::vector<TurnHistoryRecord> turnHistory[raceSlots];
GameState gameState;
GameVersion loadedFileVersion = programVersion;

OBJ_DEF* FindObject(u32 shipId) {
  return shipId - 1 < gameState.objectCount ? &objectTable[shipId - 1] : nullptr;
}

OBJ_DEF* FindLiveObject(u32 shipId) {
  OBJ_DEF* object = FindObject(shipId);
  return object && object->order != ShipAction::Free ? object : nullptr;
}

PLANET_DEF* FindPlanet(u32 planetId) {
  return pAsh && planetId - 1 < pAsh->planetCount ? &planetTable[planetId - 1] : nullptr;
}

TASKFORCE_DEF* FindTaskForce(u32 taskForceId) {
  return taskForceId - 1 < gameState.taskForceCount ? &taskForceTable[taskForceId - 1] : nullptr;
}

STAR_DEF* FindStar(u32 starId) {
  return pAsh && starId - 1 < pAsh->starCount ? &gameState.stars[starId - 1] : nullptr;
}

SubSector CAsh::GetCurrentSubSector() const {
  return {currentSector, currentSubSector};
}
