// The screen that compares the races the player knows, year by year: a chart for each score, one of them shown, and a
// legend. Hidden beside them stand the rankings, which the news show.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/rows/NewsRows.h"
#include "foundation/Ids.h"
#include "race/news/Scores.h"

class CAsh;
class CFontRender;
class LineChart;
class Window;

// Draws the scores anew from the history. The news do it too, without entering the screen.
void RefreshStatistics(CAsh& game);
void StatsView(CAsh& game);
void RegisterStatisticsScreen();

namespace statsView {

// A statistic's parts are found by their names: "Fleet" + "LineChart", "Top" + "Fleet" + "Window".
struct Statistic {
  const char* name;
  StatisticsText title;
  std::optional<StatisticsText> topTitle;  // of its ranking, if it has one
};
constexpr Statistic statistics[] = {{"Fleet", StatisticsText::FleetScore, StatisticsText::TopFleet},
                                    {"Tech", StatisticsText::TechScore, StatisticsText::TopTechnologist},
                                    {"Production", StatisticsText::ProductionScore, StatisticsText::TopProducer},
                                    {"Expansion", StatisticsText::ExpansionScore, StatisticsText::TopExpansionist},
                                    {"Economy", StatisticsText::EconomyScore, StatisticsText::TopEconomist},
                                    {"Population", StatisticsText::PopulationScore, StatisticsText::TopPopulation},
                                    {"Overall", StatisticsText::OverallScore, std::nullopt}};
constexpr int statisticCount = 7;

// --- StatisticsWindow.cpp

// Made on first use and kept, so that the chosen chart stays chosen.
Window& GetStatsWindow();
LineChart* FindChart(const std::string& statistic);
Window* FindTopWindow(const std::string& statistic);

// --- TopRaces.cpp

// Best first. The window's first user value becomes the leader's race, -1 without entries.
void FillTopWindow(CFontRender* titleFont, CFontRender* bodyFont, std::vector<RankEntry> entries, Window* window,
                   const std::string& title);

}  // namespace statsView
