// How the races compare, by the history of their turns. The statistics and the news tell the same.
#pragma once

#include <span>
#include <vector>

#include "data/rows/NewsRows.h"

struct TurnHistoryRecord;

double GetScore(const TurnHistoryRecord& record, StatisticsText statistic);

// The player's own race among them.
std::vector<int> FindKnownRaces();

// The turn that runs is left out.
std::span<const TurnHistoryRecord> GetFinishedYears(int race);

struct RankEntry {
  int race;
  double value;
};
// The known races by their last finished year, best first.
std::vector<RankEntry> RankRaces(StatisticsText statistic);
