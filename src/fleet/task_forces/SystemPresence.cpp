// Where races know other races to be.
#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace {

void Mark(CAsh& game, int observer, const STAR_DEF& star, int race, bool present) {
  const int cell = GetCellIndex(star.sector, star.subSector);
  if (IsRaceSlot(observer) && game.races[observer] && cell >= 0) game.races[observer]->presence[cell][race] = present;
}

// Every race with an object in the system sees what happens there.
void MarkForWitnesses(CAsh& game, const STAR_DEF& star, int race, bool present) {
  const int cell = GetCellIndex(star.sector, star.subSector);
  if (cell < 0) return;
  bool witnesses[raceSlots] = {};
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF& object = objectTable[id - 1];
    if (object.subSector != star.subSector || object.sector != star.sector) continue;
    if (FindLiveObject(id) && object.owner < raceSlots) witnesses[object.owner] = true;
  }
  for (int observer = 0; observer < raceSlots; ++observer) {
    if (witnesses[observer]) Mark(game, observer, star, race, present);
  }
}

}  // namespace

void CAsh::SetSystemPresenceFlags(u32 starId, int race, int observer) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || !IsRaceSlot(race)) return;
  MarkForWitnesses(*this, *star, race, true);
  Mark(*this, observer, *star, race, true);
}

// The colony that is lost has left the race's list.
void CAsh::ClearSystemPresenceFlags(u32 starId, int race) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || !IsRaceSlot(race)) return;
  const auto isHere = [starId](u32 planetId) { return FindPlanet(planetId)->starId == starId; };
  if (races[race] && std::ranges::any_of(ColoniesOf(*races[race]), isHere)) return;
  MarkForWitnesses(*this, *star, race, false);
  Mark(*this, race, *star, race, false);
}
