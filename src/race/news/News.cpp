// Which news get into the queue, in which order, and how they are saved.
#include "race/news/News.h"

#include <algorithm>
#include <istream>

#include "app/CAsh.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/Scores.h"

using namespace quorvex_helpers;

namespace {

// Every other value of the setting counts as Events.
enum class NewsLevel { DefeatsOnly, Events, WithStatistics };

NewsLevel GetNewsLevel() {
  int level = 0;
  if (pAsh->preferences) pAsh->preferences->GetInt("Preference_DUDNewsFrequency", level);
  return NewsLevel(level);
}

// Rows of the table that are read one after the other.
struct Passage {
  NewsText first, last;
};

void AddLines(NewsItem& item, Passage passage, const std::string& first, const std::string& second) {
  for (auto row = ToNumber(passage.first); row <= ToNumber(passage.last); ++row)
    item.lines.push_back(FormatString(newsMsgs[NewsText(row)], first, second));
}

struct StatisticsNewsTopic {
  const char *chart, *ranking;  // children of the statistics window
  StatisticsText statistic;
  Passage text;
};
constexpr StatisticsNewsTopic statisticsNewsTopics[] = {
    {"FleetLineChart", "TopFleetWindow", StatisticsText::FleetScore, {NewsText::TopFleet, NewsText::TopFleet}},
    {"TechLineChart", "TopTechWindow", StatisticsText::TechScore, {NewsText::TopMinds, NewsText::TopTechnology}},
    {"ProductionLineChart",
     "TopProductionWindow",
     StatisticsText::ProductionScore,
     {NewsText::TopProductionOpening, NewsText::TopProduction}},
    {"ExpansionLineChart",
     "TopExpansionWindow",
     StatisticsText::ExpansionScore,
     {NewsText::TopExpansion, NewsText::TopExpansion}},
    {"EconomyLineChart",
     "TopEconomyWindow",
     StatisticsText::EconomyScore,
     {NewsText::TopEconomy, NewsText::TopEconomy}},
    {"PopulationLineChart",
     "TopPopulationWindow",
     StatisticsText::PopulationScore,
     {NewsText::TopPopulation, NewsText::TopPopulation}}};

std::optional<Passage> ChooseRelationText(Relation newRelation, Relation oldRelation) {
  if (newRelation == Relation::Alliance) return Passage{NewsText::RelationsImproved, NewsText::AllianceForged};
  if (newRelation != Relation::AtWar) return std::nullopt;
  if (oldRelation == Relation::Hostile) return Passage{NewsText::InevitableOpening, NewsText::InevitableWarDeclared};
  if (oldRelation != Relation::Alliance) return Passage{NewsText::RelationsWorsened, NewsText::WarBegun};
  return RandomInt(0, 1) == 0 ? Passage{NewsText::BetrayalWithoutWarning, NewsText::BetrayalWarBegun}
                              : Passage{NewsText::AllianceOver, NewsText::AllianceOverWarDeclared};
}

bool IsKnown(int race) {
  const CRace* player = FindRace(GetPlayerId());
  return player && player->GetRelation(race) != Relation::Unknown;
}

}  // namespace

NewsItem* CAsh::EnqueueNews(const NewsItem& item) {
  if (GetNewsLevel() == NewsLevel::DefeatsOnly && item.priority != NewsPriority::Defeat) return nullptr;
  if (!newsQueue.empty()) {
    if (item.priority <= NewsPriority::Filler) return nullptr;
    if (newsQueue.front().priority <= NewsPriority::Filler) newsQueue.clear();
  }
  const auto place =
      std::ranges::find_if(newsQueue, [&](const NewsItem& other) { return other.priority < item.priority; });
  return &*newsQueue.insert(place, item);
}

NewsItem* QueueNewsItem(NewsPriority priority, NewsContent contentKind) {
  NewsItem item;
  item.priority = priority;
  item.contentKind = contentKind;
  return pAsh->EnqueueNews(item);
}

void QueueRaceNews(NewsPriority priority, int race, const char* picture, const std::deque<std::string>& lines) {
  NewsItem* item = QueueNewsItem(priority, NewsContent::Pictures);
  if (!item) return;
  const std::string emblem = CombinePath(GetRaceFolder(race), "emblem.dds");
  if (picture) {
    item->mainDisplayPath = picture;
    item->subDisplayPath = emblem;
    item->subDisplayRect = {0, 0, 256, 256};
  } else {
    item->mainDisplayPath = emblem;
    item->mainDisplayRect = {0, 0, 256, 256};
  }
  item->lines = lines;
}

void QueueRelationNews(int otherRace, Relation newRelation, int race, Relation oldRelation) {
  const int player = GetPlayerId();
  if ((race != player && otherRace != player) || !IsKnown(race) || !IsKnown(otherRace)) return;
  const std::optional<Passage> text = ChooseRelationText(newRelation, oldRelation);
  if (!text) return;
  NewsItem* item = QueueNewsItem(NewsPriority::Relations, NewsContent::RelationReport);
  if (!item) return;
  item->mainDisplayPath = CombinePath(GetRaceFolder(race), "emblem.dds");
  item->subDisplayPath = CombinePath(GetRaceFolder(otherRace), "emblem.dds");
  item->mainDisplayRect = item->subDisplayRect = {0, 0, 256, 256};
  AddLines(*item, *text, GetGovernmentName(race), GetGovernmentName(otherRace));
}

// The item only names its chart and its ranking, in place of the pictures' paths; the broadcast borrows them.
void QueueStatisticsNews() {
  const auto isForeign = [](int race) { return race != GetPlayerId(); };
  if (GetNewsLevel() != NewsLevel::WithStatistics || std::ranges::none_of(FindKnownRaces(), isForeign)) return;
  const StatisticsNewsTopic& topic =
      statisticsNewsTopics[RandomInt(0, std::size(statisticsNewsTopics) - 1, looksTwister)];
  NewsItem* item = QueueNewsItem(NewsPriority::Filler, NewsContent::Statistics);
  if (!item) return;
  item->mainDisplayPath = topic.chart;
  item->subDisplayPath = topic.ranking;
  const std::vector<RankEntry> ranking = RankRaces(topic.statistic);
  if (!ranking.empty()) AddLines(*item, topic.text, GetRacePluralName(ranking[0].race), GetRaceName(ranking[0].race));
}

void NewsItem::Write(std::ostream& stream) const {
  WriteValue(stream, priority);
  WriteValue(stream, contentKind);
  WriteString(stream, videoName);
  WriteValue(stream, u32(lines.size()));
  for (const std::string& line : lines) WriteString(stream, line);
  WriteString(stream, mainDisplayPath);
  WriteString(stream, subDisplayPath);
  WriteBytes(stream, &mainDisplayRect, sizeof mainDisplayRect);
  WriteBytes(stream, &subDisplayRect, sizeof subDisplayRect);
}

bool NewsItem::Read(std::istream& stream, const GameVersion& version) {
  constexpr GameVersion pathsVersion = {0, 0, 4, 52}, rectanglesVersion = {0, 0, 4, 62};
  u32 count = 0;
  if (!ReadValue(stream, priority) || !ReadValue(stream, contentKind) || !ReadString(stream, videoName) ||
      !ReadValue(stream, count) || u64(count) * sizeof(u32) > BytesLeft(stream))
    return false;
  lines.clear();
  for (; count > 0; --count)
    if (!ReadString(stream, lines.emplace_back())) return false;
  if (version < pathsVersion) return true;
  if (!ReadString(stream, mainDisplayPath) || !ReadString(stream, subDisplayPath)) return false;
  return version < rectanglesVersion || (ReadBytes(stream, &mainDisplayRect, sizeof mainDisplayRect) &&
                                         ReadBytes(stream, &subDisplayRect, sizeof subDisplayRect));
}

bool CAsh::IsNewsBroadcastDue() {
  if (newsQueue.empty()) return false;
  return gameState.newsDueYear <= gameState.turn || newsQueue.front().priority >= NewsPriority::Relations;
}
