#include "race/news/Scores.h"

#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

double GetScore(const TurnHistoryRecord& record, StatisticsText statistic) {
  const auto sum = [](auto... figures) { return (double(figures) + ...); };
  switch (statistic) {
    case StatisticsText::FleetScore:
      return record.fleetStrength;
    case StatisticsText::TechScore:
      return record.technologyScore;
    case StatisticsText::ProductionScore:
      return sum(record.tradeTraffic, record.foodFigure, record.goodsProduced, record.research, record.tourismTraffic);
    case StatisticsText::ExpansionScore:
      return record.planetsOwned;
    case StatisticsText::EconomyScore:
      return i32(record.income) * 1e6;
    case StatisticsText::PopulationScore:
      return record.population * 1e3;
    default:
      return sum(record.technologyScore, record.fleetStrength, record.planetValue);
  }
}

std::vector<int> FindKnownRaces() {
  const CRace* player = FindRace(GetPlayerId());
  std::vector<int> known;
  for (int race = 0; player && race < raceSlots; ++race)
    if (pAsh->races[race] && player->GetRelation(race) != Relation::Unknown) known.push_back(race);
  return known;
}

std::span<const TurnHistoryRecord> GetFinishedYears(int race) {
  const std::span<const TurnHistoryRecord> history = turnHistory[race];
  return history.first(std::min<std::size_t>(history.size(), gameState.turn - std::min(gameState.turn, firstYear)));
}

std::vector<RankEntry> RankRaces(StatisticsText statistic) {
  std::vector<RankEntry> ranking;
  for (const int race : FindKnownRaces()) {
    const auto years = GetFinishedYears(race);
    if (turnHistory[race].size() >= 2 && !years.empty()) ranking.push_back({race, GetScore(years.back(), statistic)});
  }
  std::ranges::stable_sort(ranking, std::greater(), &RankEntry::value);
  return ranking;
}
