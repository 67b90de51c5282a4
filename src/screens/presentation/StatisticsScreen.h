// The screen that compares the races the player knows, year by year: a chart for each score, one of them shown, and a
// legend. Hidden beside them stand the rankings, which the news show.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/Ids.h"

class CAsh;
class CFontRender;
class LineChart;
class Window;

// Draws the scores anew from the history. The news call it too, without the screen.
void StatsView(CAsh& game);
void RegisterStatisticsScreen();

namespace statsView {

// A statistic's parts are found by their names: "Fleet" + "LineChart", "Top" + "Fleet" + "Window".
struct Statistic {
  const char* name;
  std::size_t title, topTitle;  // of guiMsgs
  bool isRanked;
};
constexpr Statistic statistics[] = {{"Fleet", 0, 12, true},     {"Tech", 1, 13, true},    {"Production", 2, 14, true},
                                    {"Expansion", 3, 15, true}, {"Economy", 4, 16, true}, {"Population", 5, 17, true},
                                    {"Overall", 6, 0, false}};
constexpr int statisticCount = 7;

// Made on first use and kept, so that the chosen chart stays chosen.
Window& GetStatsWindow();
LineChart* FindChart(const std::string& statistic);
Window* FindTopWindow(const std::string& statistic);

struct RankEntry {
  int race;
  double value;
};
// Best first. The window's first user value becomes the leader's race, -1 without entries.
void FillTopWindow(CFontRender* titleFont, CFontRender* bodyFont, std::vector<RankEntry> entries, Window* window,
                   const std::string& title);

}  // namespace statsView
