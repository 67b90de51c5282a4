// Searches for planets, races and technologies by description. Each stores one hit at random, or all as a list.
#include <numeric>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Markup.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "quest/FindFilters.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/SharedRoutines.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

using quorvex_helpers::ParseRaceParameter;

namespace {

template <class T>
std::vector<T> CountFrom(T first, std::size_t count) {
  std::vector<T> ids(count);
  std::iota(ids.begin(), ids.end(), first);
  return ids;
}

bool WantsAll(const ActionCall& call) {
  return call.Get<bool>("findAll").value_or(false);
}

template <class T>
std::vector<T> FindAllOrOne(const ActionCall& call, const Query<T>& query) {
  const std::vector<T> hits = query.Execute();
  return hits.empty() || WantsAll(call) ? hits : std::vector<T>{PickAtRandom(hits)};
}

// --- Planets

void FilterByOwner(PlanetQuery& query, const std::string& owner) {
  if (owner == "any" || owner == "none") {
    query.AddFilter(HasOwner(owner == "any"));
  } else if (const int race = ParseRaceParameter(owner); ValidateRaceId(race, true)) {
    query.AddFilter(IsOwnedBy(race));
  }
}

PlanetQuery::Filter HasOccupancy(std::string criterion) {
  return [criterion = std::move(criterion)](u32 id) {
    const PLANET_DEF& planet = *FindPlanet(id);
    const u64 percent = planet.maxPopulation ? u64{planet.population} * 100 / planet.maxPopulation : 0;
    return CompareValues(ToString(percent), criterion);
  };
}

// "4:2, 0": a building with its level, or with any.
std::vector<std::pair<Building, int>> ParseBuildings(const std::string& text) {
  std::vector<std::pair<Building, int>> levels;
  for (const std::string& piece : Split(text, ',')) {
    const std::vector<std::string> parts = Split(piece, ':');
    if (parts.empty()) continue;
    levels.emplace_back(Building(StringToInt(parts[0])), parts.size() > 1 ? StringToInt(parts[1]) : -1);
  }
  return levels;
}

void AddPlanetFilters(PlanetQuery& query, const ActionCall& call) {
  if (const auto owner = call.Get("owner")) FilterByOwner(query, *owner);
  if (const auto criterion = call.Get("populationOccupancy")) query.AddFilter(HasOccupancy(*criterion));
  if (const auto wanted = call.Get<bool>("isListeningPost")) query.AddFilter(IsListeningPost(*wanted));
  if (const auto wanted = call.Get<bool>("isHomeworld")) {
    query.AddFilter([wanted](u32 id) { return IsCapital(id) == *wanted; });
  }
  if (const auto wanted = call.Get<bool>("isHomeSystem")) {
    query.AddFilter([wanted](u32 id) { return FindCapitalOwners(FindPlanet(id)->starId).empty() != *wanted; });
  }
  if (const auto buildings = call.Get("building")) query.AddFilter(HasBuildings(ParseBuildings(*buildings)));
  if (const auto sector = call.Get<unsigned>("sector")) query.AddFilter(IsInSector(*sector));
  if (const auto subSector = call.Get<unsigned>("subSector")) query.AddFilter(IsInSubSector(*subSector));
  if (const auto starId = call.Get<unsigned>("starId")) query.AddFilter(IsOfStar(*starId));
}

// --- Technologies

std::vector<TechEntry> ListTechnologiesInUse() {
  std::vector<TechEntry> entries;
  for (const ResearchField field : allTechnologyFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      const TECHFIELD& record = GetTechRecord({field, tech});
      if (record.level[0] > techNotAvailable) entries.push_back({tech, field, &record});
    }
  }
  return entries;
}

// The text lists races, and one of "any", "all" and "none".
TechQuery::Filter IsKnownTo(const std::string& text, bool discovered) {
  std::string rule = "any";
  std::vector<int> races;
  for (const std::string& piece : SplitScriptList(text)) {
    if (piece == "any" || piece == "all" || piece == "none") {
      rule = piece;
    } else if (const int race = ParseRaceParameter(piece); ValidateRaceId(race, true)) {
      races.push_back(race);
    }
  }
  if (races.empty()) races.assign(GetRaceList().begin(), GetRaceList().end());
  return [=](const TechEntry& tech) {
    const auto passing =
        std::ranges::count_if(races, [&](int race) { return IsDiscoveredBy(tech, race) == discovered; });
    return rule == "all" ? passing == std::ssize(races) : (passing > 0) == (rule == "any");
  };
}

}  // namespace

namespace action_listener {

void HandleFindPlanet(const ActionCall& call) {
  static const std::vector<u32> planets = CountFrom(1u, maxPlanets);
  const std::string storeAs = call.Need("storeAs");
  PlanetQuery query(planets);
  AddPlanetFilters(query.AddFilter(IsPlanetInGame()), call);
  Store(storeAs, JoinPlanetIds(FindAllOrOne(call, query), "0"));
}

void HandleFindRace(const ActionCall& call) {
  static const std::vector<int> races = CountFrom(0, raceSlots);
  std::vector<int> excluded;
  for (const std::string& piece : SplitScriptList(call.Get("notContainedIn").value_or(""))) {
    excluded.push_back(ParseRaceParameter(quorvex_helpers::ReplaceScriptVariables(piece)));
  }
  RaceQuery query(races);
  query.AddFilter(IsNoneOfRaces(excluded));
  if (!call.Get<bool>("allowInactive").value_or(false)) query.AddFilter(IsRaceInPlay());
  Store(call.Get("storeAs").value_or(""), JoinRaceIds(FindAllOrOne(call, query), ""));
}

void HandleFindTech(const ActionCall& call) {
  const std::vector<TechEntry> technologies = ListTechnologiesInUse();
  TechQuery query(technologies);
  if (const auto text = call.Get("techField")) {
    std::vector<ResearchField> fields;
    for (const std::string& piece : Split(*text, ',')) fields.push_back(ResearchField(StringToInt(piece)));
    query.AddFilter(IsOfFields(fields));
  }
  if (const auto races = call.Get("discoveredBy")) query.AddFilter(IsKnownTo(*races, true));
  if (const auto races = call.Get("notDiscoveredBy")) query.AddFilter(IsKnownTo(*races, false));
  const std::string storeAs = call.Get("storeAs").value_or(""), storeId = call.Get("storeTechId").value_or(""),
                    storeField = call.Get("storeTechField").value_or("");

  const std::vector<TechEntry> hits = FindAllOrOne(call, query);
  const bool single = !hits.empty() && !WantsAll(call);
  Store(storeAs, single ? "" : JoinTechEntries(hits, ""));
  Store(storeId, ToString(single ? hits[0].tech : -1));
  Store(storeField, ToString(ToNumber(single ? hits[0].field : ResearchField::None)));
}

}  // namespace action_listener
