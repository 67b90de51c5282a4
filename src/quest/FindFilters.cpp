#include "quest/FindFilters.h"

#include "app/CAsh.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"

namespace {

// A filter on the record of a planet; an unknown planet never passes.
template <class Test>
PlanetQuery::Filter OnPlanet(Test test) {
  return [test](u32 id) {
    const PLANET_DEF* planet = FindPlanet(id);
    return planet && test(*planet);
  };
}

template <class Test>
PlanetQuery::Filter OnStar(Test test) {
  return OnPlanet([test](const PLANET_DEF& planet) {
    const STAR_DEF* star = FindStar(planet.starId);
    return star && test(*star);
  });
}

template <class T>
bool Contains(const std::vector<T>& list, const T& value) {
  return std::find(list.begin(), list.end(), value) != list.end();
}

void AppendPiece(std::string& text, const std::string& piece) {
  text += (text.empty() ? "" : ", ") + piece;
}

}  // namespace

PlanetQuery::Filter IsPlanetInGame() {
  return [](u32 id) { return id > 0 && pAsh && id <= pAsh->planetCount; };
}

PlanetQuery::Filter HasOwner(bool owned) {
  return OnPlanet([owned](const PLANET_DEF& planet) { return (planet.owner > -1) == owned; });
}

PlanetQuery::Filter IsOwnedBy(int race) {
  return OnPlanet([race](const PLANET_DEF& planet) { return planet.owner == race; });
}

PlanetQuery::Filter IsListeningPost(bool wanted) {
  return OnPlanet([wanted](const PLANET_DEF& planet) {
    return (planet.facilityLevel[Facility::Settlement] == outpostLevel) == wanted;
  });
}

PlanetQuery::Filter IsInSector(u32 sector) {
  return OnStar([sector](const STAR_DEF& star) { return star.sector == sector; });
}

PlanetQuery::Filter IsInSubSector(u32 subSector) {
  return OnStar([subSector](const STAR_DEF& star) { return star.subSector == subSector; });
}

PlanetQuery::Filter IsOfStar(u32 starId) {
  return OnPlanet([starId](const PLANET_DEF& planet) { return planet.starId == starId; });
}

PlanetQuery::Filter HasBuildings(std::vector<std::pair<Building, int>> levels) {
  return [levels = std::move(levels)](u32 id) {
    return std::all_of(levels.begin(), levels.end(), [id](const std::pair<Building, int>& wanted) {
      const int level = quorvex_helpers::GetBuildingLevel(id, wanted.first);
      return wanted.second < 0 ? level > 0 : level == wanted.second;
    });
  };
}

RaceQuery::Filter IsNoneOfRaces(std::vector<int> races) {
  return [races = std::move(races)](int race) { return !Contains(races, race); };
}

RaceQuery::Filter IsRaceInPlay() {
  return [](int race) { return pAsh && IsRaceListed(race); };
}

TechQuery::Filter IsOfFields(std::vector<ResearchField> fields) {
  return [fields = std::move(fields)](const TechEntry& tech) { return Contains(fields, tech.field); };
}

bool IsDiscoveredBy(const TechEntry& tech, int race) {
  return IsRaceSlot(race) && tech.record->level[race] >= 0;
}

std::string JoinPlanetIds(const std::vector<u32>& planets, std::string text) {
  for (const u32 id : planets) {
    if (text == "0") {
      text = ToString(id);
    } else {
      text += ", " + ToString(id);
    }
  }
  return text;
}

std::string JoinRaceIds(const std::vector<int>& races, std::string text) {
  for (const int race : races) AppendPiece(text, quorvex_helpers::RaceIdToScriptValue(race));
  return text;
}

std::string JoinTechEntries(const std::vector<TechEntry>& techs, std::string text) {
  for (const TechEntry& tech : techs) {
    AppendPiece(text, FormatString("{%1%:%2%}", ToString(tech.tech), ToString(ToNumber(tech.field))));
  }
  return text;
}
