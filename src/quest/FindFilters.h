// How scripts search planets, races and technologies: the filters that a criterion stands for, and several results as
// one text.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "data/Records.h"
#include "data/codes/Building.h"
#include "quest/Query.h"

using PlanetQuery = Query<u32>;
using RaceQuery = Query<int>;

struct TechEntry {
  int tech;
  ResearchField field;
  const TECHFIELD* record;
};
using TechQuery = Query<TechEntry>;

PlanetQuery::Filter IsPlanetInGame();
PlanetQuery::Filter HasOwner(bool owned);
PlanetQuery::Filter IsOwnedBy(int race);
PlanetQuery::Filter IsListeningPost(bool wanted);
PlanetQuery::Filter IsInSector(u32 sector);
PlanetQuery::Filter IsInSubSector(u32 subSector);
PlanetQuery::Filter IsOfStar(u32 starId);

// Pairs of a building and its level; a negative level means any above 0.
PlanetQuery::Filter HasBuildings(std::vector<std::pair<Building, int>> levels);

RaceQuery::Filter IsNoneOfRaces(std::vector<int> races);
RaceQuery::Filter IsRaceInPlay();

TechQuery::Filter IsOfFields(std::vector<ResearchField> fields);

// A race has discovered what it has a level of.
bool IsDiscoveredBy(const TechEntry& tech, int race);

std::string JoinPlanetIds(const std::vector<u32>& planets, std::string text);  // in place of a text "0"
std::string JoinRaceIds(const std::vector<int>& races, std::string text);
std::string JoinTechEntries(const std::vector<TechEntry>& techs, std::string text);  // "{tech:field}"
