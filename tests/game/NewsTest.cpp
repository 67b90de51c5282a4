#include <gmock/gmock.h>

#include <sstream>

#include "data/texts/TextTables.h"
#include "race/RaceNames.h"
#include "race/news/NewsProgramme.h"
#include "support/GameFixture.h"
#include "support/SavedGame.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using enum NewsPriority;

class News : public GameFixture {
 protected:
  void SetUp() override {
    StartNewGalaxy({.races = 3, .starsIdx = 0});
    SetLevel(2);
    game->newsQueue.clear();
    game->techReports.clear();
  }
  void SetLevel(int level) { game->preferences->SetString("Preference_DUDNewsFrequency", std::to_string(level)); }

  bool Queue(NewsPriority priority, const std::string& line) {
    NewsItem* item = QueueNewsItem(priority, NewsContent::Pictures);
    if (item) item->lines.push_back(line);
    return item;
  }
  std::string FirstLines() {
    std::string lines;
    for (const NewsItem& item : game->newsQueue) lines += item.lines.front();
    return lines;
  }
  std::vector<std::string> Broadcast() {
    std::vector<std::string> said;
    GreetViewers();
    while (const auto line = TakeNewsLine([] {})) said.push_back(*line);
    return said;
  }
  static auto IsOneOf(NewsText first, NewsText last) {
    std::vector<std::string> texts;
    for (auto row = ToNumber(first); row <= ToNumber(last); ++row) texts.push_back(newsMsgs[NewsText(row)]);
    return testing::AnyOfArray(texts);
  }

  // Race 1 leads in everything, but the player knows only race 0.
  void ReachTheYearOfStatistics() {
    gameState.turn = gameState.newsDueYear;
    Player().relation[0] = Relation::Neutral;
    Player().relation[1] = Relation::Unknown;
    for (const auto& [race, score] : {std::pair{4, 1u}, {0, 2u}, {1, 3u}}) {
      TurnHistoryRecord record{};
      record.fleetStrength = record.technologyScore = record.research = record.planetsOwned = record.income =
          record.population = score;
      turnHistory[race].assign(gameState.turn - firstYear + 1, record);
    }
  }
};

TEST_F(News, UrgentItemsComeFirstAndDropFillers) {
  EXPECT_TRUE(Queue(Filler, "f"));
  EXPECT_FALSE(Queue(Filler, "g"));
  for (const auto& [priority, line] :
       {std::pair{Event, "c"}, {Relations, "e"}, {Defeat, "a"}, {Event, "d"}, {Defeat, "b"}})
    EXPECT_TRUE(Queue(priority, line));
  EXPECT_EQ(FirstLines(), "abcde");

  SetLevel(0);
  EXPECT_FALSE(Queue(Event, "x"));
  EXPECT_TRUE(Queue(Defeat, "y"));
}

TEST_F(News, OnlyThePlayersWarsAndAlliancesAreReported) {
  Player().relation[0] = Player().relation[1] = Relation::Neutral;
  const struct {
    int race;
    Relation from, to;
    std::size_t lines;
  } cases[] = {{4, Relation::Hostile, Relation::AtWar, 3},
               {4, Relation::Neutral, Relation::AtWar, 2},
               {4, Relation::Friendly, Relation::Alliance, 2},
               {4, Relation::Neutral, Relation::Friendly, 0},
               {1, Relation::Alliance, Relation::AtWar, 0}};
  for (const auto& [race, from, to, lines] : cases) {
    game->newsQueue.clear();
    QueueRelationNews(race, to, 0, from);
    EXPECT_EQ(game->newsQueue.empty() ? 0 : game->newsQueue.front().lines.size(), lines);
  }
  game->newsQueue.clear();
  for (int time = 0; time < 2; ++time) {
    Player().RelationsChange(0, Relation::AtWar);
    game->races[0]->RelationsChange(Player().raceId, Relation::AtWar);
  }
  EXPECT_EQ(game->newsQueue.size(), 1u) << "a war that goes on is no news";
}

TEST_F(News, TheAnchorGreetsAndLeadsFromItemToItem) {
  Queue(Event, "one");
  Queue(Relations, "two");
  EXPECT_THAT(Broadcast(), ElementsAre(IsOneOf(NewsText::GreetingTrusted, NewsText::GreetingSpeedOfLight),
                                       IsOneOf(NewsText::SpecialReport, NewsText::BreakingNews), "one",
                                       IsOneOf(NewsText::InOtherNews, NewsText::NextStory), "two"));
  EXPECT_TRUE(game->newsQueue.empty());

  Queue(Filler, "later");
  EXPECT_FALSE(PrepareBroadcast());
  EXPECT_THAT(Broadcast(), ElementsAre());
  EXPECT_EQ(FirstLines(), "later");
}

TEST_F(News, StatisticsFillAQuietTimeEveryFifteenYears) {
  ReachTheYearOfStatistics();
  SetLevel(1);
  EXPECT_FALSE(PrepareBroadcast());
  SetLevel(2);
  ASSERT_TRUE(PrepareBroadcast());
  RestoreGame(StoreGame("", false));
  ASSERT_EQ(game->newsQueue.size(), 1u) << "a fresh one takes the saved one's place";
  EXPECT_THAT(Broadcast().back(), HasSubstr(quorvex_helpers::GetRacePluralName(0)));
  CloseNewsYear();
  EXPECT_EQ(gameState.newsDueYear, gameState.turn + 15);
  EXPECT_FALSE(PrepareBroadcast());
}

TEST_F(News, WaitingNewsSurviveASaveAndBadReportsDont) {
  Player().relation[0] = Relation::Neutral;
  QueueRelationNews(0, Relation::AtWar, 4, Relation::Hostile);
  Queue(Defeat, "gone");
  const NewsItem war = game->newsQueue.back();
  for (const auto& [field, tech] :
       {std::pair{ResearchField::Armor, 2u}, {ResearchField::Armor, 99u}, {ResearchField(77), 1u}})
    game->techReports.push_back({TurnMessageId::TechImproved, 4, field, tech, {}});
  gameState.endingKind = EndingKind(9);

  RestoreGame(StoreGame("", false));
  ASSERT_EQ(game->newsQueue.size(), 2u);
  const NewsItem& read = game->newsQueue.back();
  EXPECT_EQ(std::tie(read.priority, read.contentKind, read.lines, read.subDisplayPath, read.mainDisplayRect),
            std::tie(war.priority, war.contentKind, war.lines, war.subDisplayPath, war.mainDisplayRect));
  EXPECT_EQ(game->techReports.size(), 1u);
  EXPECT_EQ(gameState.endingKind, EndingKind::None);
}

TEST(NewsBlock, OlderVersionsEndSoonerAndShortOnesAreRefused) {
  NewsItem item;
  item.lines = {"line"};
  item.mainDisplayPath = "picture";
  item.mainDisplayRect = {1, 2, 3, 4};
  std::ostringstream out;
  item.Write(out);
  const auto read = [](const std::string& bytes, const GameVersion& version) {
    std::istringstream in(bytes);
    NewsItem found;
    return found.Read(in, version) ? std::optional(found) : std::nullopt;
  };
  EXPECT_EQ(read(out.str(), {0, 0, 4, 51}).value().mainDisplayPath, "");
  EXPECT_EQ(read(out.str(), {0, 0, 4, 61}).value().mainDisplayPath, "picture");
  EXPECT_EQ(read(out.str(), {0, 0, 4, 61}).value().mainDisplayRect, NewsItem().mainDisplayRect);
  for (std::size_t size = 0; size < out.str().size(); ++size)
    EXPECT_FALSE(read(out.str().substr(0, size), {1, 0, 0, 0}));
}

}  // namespace
