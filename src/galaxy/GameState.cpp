#include "galaxy/GameState.h"

#include "app/CAsh.h"
#include "foundation/Guid.h"

OBJ_DEF objectTable[maxObjects];
PLANET_DEF planetTable[maxPlanets];
TASKFORCE_DEF taskForceTable[maxTaskForces];
RaceStandings raceStandings;
std::vector<TurnHistoryRecord> turnHistory[raceSlots];
GameState gameState;
GameVersion loadedFileVersion = programVersion;

PLANET_DEF* FindPlanet(u32 planetId) {
  return pAsh && planetId - 1 < pAsh->planetCount ? &planetTable[planetId - 1] : nullptr;
}

STAR_DEF* FindStar(u32 starId) {
  return pAsh && starId - 1 < pAsh->starCount ? &gameState.stars[starId - 1] : nullptr;
}

OBJ_DEF* FindSameObject(u32 shipId, const GUID& guid) {
  OBJ_DEF* object = FindLiveObject(shipId);
  return object && IsEqualGuid(object->guid, guid) ? object : nullptr;
}

SubSector CAsh::GetCurrentSubSector() const {
  return {currentSector, currentSubSector};
}
