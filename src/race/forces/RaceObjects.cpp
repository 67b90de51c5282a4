#include "race/forces/RaceObjects.h"

#include "galaxy/GameState.h"

std::vector<u32> FindObjectsOf(int race) {
  std::vector<u32> objects;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    // The owner first: the records are large, and most are another's.
    const OBJ_DEF& object = objectTable[id - 1];
    if (int(object.owner) == race && object.order != ShipAction::Free) objects.push_back(id);
  }
  return objects;
}
