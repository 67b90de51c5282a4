#include "fleet/movement/Stargates.h"

#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

u32 FindFriendlyStargatePlanet(u32 starId, int race) {
  const STAR_DEF* star = FindStar(starId);
  if (!star) return 0;
  for (const u32 planetId : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (planet && planet->orbitalLevel[Orbital::Stargate] > 0 && planet->owner >= 0 &&
        quorvex_helpers::AreAllied(race, planet->owner)) {
      return planetId;
    }
  }
  return 0;
}

u32 FindLinkedStar(u32 starId, int race) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || !FindStar(star->linkedStar)) return 0;
  const bool known = IsRaceSlot(race) && pAsh->races[race] && pAsh->races[race]->IsSystemExplored(starId);
  return known || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars) ? star->linkedStar : 0;
}
