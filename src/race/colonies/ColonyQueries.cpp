#include "race/colonies/ColonyQueries.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "data/races/RaceTables.h"
#include "foundation/Log.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"

int GetSystemOwner(int race, u32 systemId) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star) return 0;
  int owner = -1;
  for (const u32 id : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet || planet->owner < 0) continue;
    if (race >= 0) {
      if (planet->owner == race) return race;
    } else if (owner == -1) {
      owner = planet->owner;
    } else if (owner != planet->owner) {
      return -2;
    }
  }
  return race >= 0 ? -1 : owner;
}

int GetPeople(const PLANET_DEF& planet, int asking) {
  const bool isInhabited = planet.population > 0 && planet.owner >= 0 && IsRaceSlot(planet.populationRace);
  return isInhabited ? planet.populationRace : asking;
}

u32 CountPeople(const PLANET_DEF& planet, int asking) {
  return GetPeople(planet, asking) == planet.populationRace ? planet.population : 0;
}

bool IsLikeHome(const PLANET_DEF& planet, int asking) {
  const int people = GetPeople(planet, asking);
  return IsRaceSlot(people) && GetHomeClimate(raceDefinitions[people]) == planet.climate;
}

float GetPlanetValue(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const double people = double(planet->population) * planet->workforcePercent / 2.1e7;
  double value = 0;
  for (const Building building : allBuildings) {
    const BuildingLevelRecord* best = FindBuildingLevel(building, int(GetBuildingTable(building).size()) - 1);
    const BuildingLevelRecord* level =
        FindBuildingLevel(building, quorvex_helpers::GetBuildingLevel(planetId, building));
    if (level && best && GetWorth(*best)) value += people * GetWorth(*level) / GetWorth(*best);
  }
  return float(value);
}

bool ReportMissingPlanet(u32 planetId, const char* operation) {
  if (FindPlanet(planetId)) return false;
  WriteLog(logs::errors, std::string("ERROR CRace::") + operation + "() received invalid planetNum", true);
  return true;
}

void AddPlanetAttacker(PLANET_DEF& planet, u32 objectId) {
  u32* end = planet.attackers + std::min<u32>(planet.attackerCount, std::size(planet.attackers));
  if (end == std::end(planet.attackers) || std::find(planet.attackers, end, objectId) != end) return;
  *end = objectId;
  ++planet.attackerCount;
}

std::optional<SubSector> FindCapital() {
  const CRace* player = FindRace(GetPlayerId());
  return player ? quorvex_helpers::FindSubSectorOfPlanet(player->GetCapitalPlanet()) : std::nullopt;
}

bool ShowCapital(CAsh& game) {
  const std::optional<SubSector> capital = FindCapital();
  if (!capital) return false;
  game.currentSector = capital->sector;
  game.currentSubSector = capital->subSector;
  return true;
}
