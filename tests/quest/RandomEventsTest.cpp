// The game's random events, each forced and answered.
#include <numeric>

#include "ShippedQuests.h"

namespace {

class RandomEvents : public ShippedQuests {
 protected:
  std::string Stage() { return StageOf("RandomEvents", "Event"); }
  void Force(const std::string& event) {
    game->questManager->SetQuestStage("RandomEvents", "Event", event);
    Fire("OnGalaxyMapView");
  }

  // Four colonies like the capital, money, a neighbor and a past: every event's condition holds.
  void BeginGrown() {
    Begin({});
    Set("age", "70");
    PLANET_DEF& capital = *FindPlanet(Player().GetCapitalPlanet());
    capital.facilityLevel[Facility::Trade] = capital.facilityLevel[Facility::Entertainment] = 1;
    for (u32 id = 1; Player().colonyCount < 4; ++id) {
      PLANET_DEF& planet = *FindPlanet(id);
      if (planet.owner >= 0 || planet.climate == Climate::GasGiant) continue;
      planet.owner = planet.populationRace = Player().raceId;
      planet.population = capital.population;
      planet.maxPopulation = capital.maxPopulation;
      planet.facilityLevel[Facility::Settlement] = 2;
      Player().colonies[Player().colonyCount++] = id;
    }
    Player().treasury = 1000000;
    for (const int other : {6, 10}) {
      game->races[other]->RelationsChange(Player().raceId, Relation::Neutral);
      Player().RelationsChange(other, Relation::Neutral);
    }
  }

  // As the colonies' pages, the treasury and the ships see it.
  bool IsFelt(const std::string& name) {
    ReportsManager& reports = ReportsManager::Instance();
    for (u32 i = 0; i < Player().colonyCount; ++i) {
      if (reports.BuildColonyModifierText(Player().colonies[i]).find(name) != std::string::npos) return true;
    }
    for (const auto& list : {reports.GetRaceReportsKind0(Player().raceId), reports.GetRaceReportsKind1(Player().raceId),
                             reports.GetGlobalShipSpeedReports()}) {
      if (std::ranges::count(list, name, &ReportsManager::Report::GetReportName) > 0) return true;
    }
    return false;
  }
  i64 CountResearchGifts() {
    return std::accumulate(std::begin(Player().researchBonus), std::end(Player().researchBonus), i64{0});
  }
};

TEST_F(RandomEvents, EachLastsItsYearsAndNoLonger) {
  constexpr int unasked = -1;
  const struct {
    const char* event;
    int button;
    const char* report = "nothing";
    int years = 0;
    bool costs = false, teaches = false;
  } cases[] = {{"FatYears", unasked, "Fat Years", 5},
               {"Fashion", unasked, "A Fashion", 8},
               {"Comet", unasked, "The Comet", 5},
               {"Jubilee", 0, "Jubilee", 5, true},
               {"Jubilee", 1},
               {"WrongResult", 0, "nothing", 0, false, true},
               {"WrongResult", 1, "nothing", 0, false, true},
               {"WrongResult", 2, "nothing", 0, false, true},
               {"DormantAccount", unasked, "The Dormant Account", 10},
               {"Strangers", 0, "nothing", 0, true},
               {"Strangers", 1},
               {"FollowingWind", unasked, "Following Wind", 5},
               {"Lifeboat", 0},
               {"Lifeboat", 1, "nothing", 0, false, true},
               {"Dust", unasked, "Dust", 3},
               {"GrayCough", 0, "Gray Cough", 5},
               {"GrayCough", 1, "Gray Cough", 3},
               {"ToolsDown", 0, "nothing", 0, true},
               {"ToolsDown", 1, "Tools Down", 5},
               {"Audit", unasked, "The Audit", 5},
               {"Toll", 0, "nothing", 0, true},
               {"Toll", 1, "The Toll", 10},
               {"Raiders", unasked, "Raiders", 10}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.event + ToString(c.button));
    BeginGrown();
    Year();
    const i64 money = Player().treasury, research = CountResearchGifts();
    Force(c.event);
    ASSERT_NE(Stage(), "end");
    if (c.button != unasked) Answer(c.button);
    ASSERT_FALSE(IsAsked());
    EXPECT_EQ(Player().treasury < money, c.costs);
    EXPECT_EQ(CountResearchGifts() > research, c.teaches);
    for (int year = 1; year <= c.years + 1; ++year) {
      Year();
      EXPECT_EQ(IsFelt(c.report), year <= c.years) << year;
    }
    EXPECT_EQ(Stage(), "end");
    EXPECT_EQ(CountQuestShips(), 0);
  }
}

TEST_F(RandomEvents, BeatenRobbersPayAndLeaveTradeAlone) {
  for (const auto& [event, group] : {std::pair{"Toll", "tollPirates"}, {"Raiders", "raiders"}}) {
    BeginGrown();
    Force(event);
    if (IsAsked()) Answer(1);
    const i64 money = Player().treasury;
    Defeat(group);
    EXPECT_GE(Player().treasury, money + 300);
    EXPECT_EQ(Stage(), "end");
  }
}

TEST_F(RandomEvents, AQuestionThatWasLostIsAskedAgain) {
  Begin({});
  Force("WrongResult");
  GetDoorSignals().dialogueDismissed.Emit();
  Year();
  Answer(0);
  EXPECT_EQ(Stage(), "end");
}

TEST_F(RandomEvents, AYoungEmpireIsSparedAndTheSwitchStopsTheDraws) {
  Begin({.events = true});
  Set("RANDOMEVENTSFREQ", "100");
  std::set<std::string> met;
  for (int year = 1; year <= 400; ++year) {
    QuietYear();
    if (year < 15) {
      ASSERT_EQ(Get("lastEvent"), "none");
    }
    met.insert(Get("lastEvent"));
    if (IsAsked()) Answer(0);
  }
  EXPECT_GE(met.size(), 8u);
  for (const char* harsh : {"GrayCough", "ToolsDown", "Audit", "Toll", "Raiders"}) EXPECT_FALSE(met.contains(harsh));
  Set("RANDOMEVENTSENABLED", "false");
  for (int year = 1; year <= 30; ++year) {
    QuietYear();
    if (year > 10) {
      ASSERT_EQ(Stage(), "end");
    }
  }
}

}  // namespace
