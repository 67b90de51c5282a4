#include "Chronicle.h"

#include <algorithm>
#include <iomanip>
#include <sstream>

#include "data/texts/TextTables.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/forces/RaceObjects.h"

using quorvex_helpers::GetPlanetName;
using quorvex_helpers::GetRacePluralName;

namespace {

// What lasts for years. Peace and alliances are told as relations.
constexpr Agreement lastingAgreements[] = {
    Agreement::TradeRoutes,     Agreement::FreeTrade,   Agreement::FreeTravel,    Agreement::IntelligenceSharing,
    Agreement::ResearchSharing, Agreement::Armistice,   Agreement::NonAggression, Agreement::Tribute,
    Agreement::MonetaryAid,     Agreement::SuppliesAid, Agreement::Embargo};

std::string NameBoth(std::pair<int, int> races) {
  return GetRacePluralName(races.first) + " and " + GetRacePluralName(races.second);
}

bool IsWar(Relation relation) {
  return relation >= Relation::AtWar;
}

int CountShips(const CRace& race) {
  return int(
      std::ranges::count_if(FindObjectsOf(race.raceId), [](u32 id) { return IsShipClass(FindObject(id)->shipType); }));
}

}  // namespace

Chronicle::Chronicle(const std::string& title) : last_(ReadState()), text_(title + "\n") {
  TellStandings();
}

Chronicle::State Chronicle::ReadState() {
  State state;
  for (u32 id = 1; id <= pAsh->planetCount; ++id) state.owners.push_back(FindPlanet(id)->owner);
  ForEachRace([&](const CRace& race) { state.races.insert(race.raceId); });
  ForEachPair([&](const CRace& race, const CRace& other) {
    const Pair pair(race.raceId, other.raceId);
    if (pair.first >= pair.second) return;
    state.relations[pair] = race.GetRelation(other.raceId);
    for (const Agreement agreement : lastingAgreements) {
      if (race.HasAgreement(other.raceId, agreement)) state.agreements.emplace(pair, agreement);
    }
  });
  return state;
}

void Chronicle::TellEvent(const std::string& event) {
  text_ += ToString(gameState.turn) + "  " + event + "\n";
}

void Chronicle::TellYear() {
  State now = ReadState();
  TellColonies(now);
  TellRelations(now);
  TellAgreements(now);
  for (const int race : last_.races) {
    if (!now.races.contains(race)) TellEvent(GetRacePluralName(race) + " are beaten");
  }
  last_ = std::move(now);
}

void Chronicle::TellColonies(const State& now) {
  for (std::size_t i = 0; i < now.owners.size(); ++i) {
    const int before = last_.owners[i], owner = now.owners[i];
    const std::string planet = GetPlanetName(u32(i + 1));
    if (before == owner) continue;
    if (before < 0) {
      TellEvent(GetRacePluralName(owner) + " settle " + planet);
    } else if (owner < 0) {
      TellEvent(GetRacePluralName(before) + " lose " + planet);
    } else {
      TellEvent(planet + " passes from " + GetRacePluralName(before) + " to " + GetRacePluralName(owner));
    }
  }
}

void Chronicle::TellRelations(const State& now) {
  for (const auto& [pair, relation] : now.relations) {
    const Relation before = last_.relations[pair];
    if (!IsInContact(before) && IsInContact(relation)) TellEvent(NameBoth(pair) + " meet");
    if (!IsWar(before) && IsWar(relation)) TellEvent(NameBoth(pair) + " go to war");
    if (IsWar(before) && !IsWar(relation)) TellEvent(NameBoth(pair) + " make peace");
    if (before != relation && relation == Relation::Alliance) TellEvent(NameBoth(pair) + " become allies");
  }
}

void Chronicle::TellAgreements(const State& now) {
  for (const auto& agreement : now.agreements) {
    if (!last_.agreements.contains(agreement))
      TellEvent(std::string(treatyNames[agreement.second]) + " between " + NameBoth(agreement.first));
  }
  for (const auto& agreement : last_.agreements) {
    if (!now.agreements.contains(agreement) && now.relations.contains(agreement.first))
      TellEvent("No more " + std::string(treatyNames[agreement.second]) + " between " + NameBoth(agreement.first));
  }
}

void Chronicle::TellStandings() {
  std::ostringstream table;
  table << "\n"
        << gameState.turn << "       colonies  millions  treasury  income  research  ships  strength  technology"
        << "  wars  treaties\n";
  ForEachRace([&](const CRace& race) {
    const auto concernsIt = [&](const auto& entry) {
      return entry.first.first == race.raceId || entry.first.second == race.raceId;
    };
    table << std::left << std::setw(10) << GetRacePluralName(race.raceId) << std::right;
    table << std::setw(9) << race.colonyCount << std::setw(10) << race.GetPopulationTotal() / 1000;
    table << std::setw(10) << race.treasury << std::setw(8) << race.turnIncome;
    table << std::setw(10) << race.GetTotalResearch() << std::setw(7) << CountShips(race);
    table << std::setw(10) << race.GetFleetStrength() << std::setw(12) << race.GetTechnologyScore();
    table << std::setw(6) << std::ranges::count_if(last_.relations, [&](const auto& entry) {
      return concernsIt(entry) && IsWar(entry.second);
    });
    table << std::setw(10) << std::ranges::count_if(last_.agreements, concernsIt) << "\n";
  });
  text_ += table.str() + "\n";
}
