#include "game/GameState.h"

#include "foundation/Guid.h"

OBJ_DEF objectTable[maxObjects];
PLANET_DEF planetTable[maxPlanets];
TASKFORCE_DEF taskForceTable[maxTaskForces];
RaceStandings raceStandings;
std::vector<TurnHistoryRecord> turnHistory[raceSlots];
GameState gameState;
GameVersion loadedFileVersion = programVersion;

OBJ_DEF* FindSameObject(u32 shipId, const GUID& guid) {
  OBJ_DEF* object = FindLiveObject(shipId);
  return object && IsEqualGuid(object->guid, guid) ? object : nullptr;
}

SubSector CAsh::GetCurrentSubSector() const {
  return {currentSector, currentSubSector};
}
