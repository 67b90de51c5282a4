// The game's random events, each forced and answered.
#include <numeric>

#include "fleet/task_forces/TaskForceOrders.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/PlanetQueries.h"
#include "quest/ShippedQuests.h"
#include "race/money/RaceMoney.h"

namespace {

enum class Figure { Growth, Trade, Tourism, People, Morale, Speed, Income, Expense };

// What an event does in each of its years.
struct Effect {
  Figure figure;
  double percent;
  int credits = 0;
};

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
      planet.facilityLevel[Facility::Trade] = 1;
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
    ReportsManager& reports = GetModifierRegistry();
    for (u32 i = 0; i < Player().colonyCount; ++i) {
      if (reports.BuildColonyModifierText(Player().colonies[i]).find(name) != std::string::npos) return true;
    }
    for (const auto& list : {reports.GetRaceReportsKind0(Player().raceId), reports.GetRaceReportsKind1(Player().raceId),
                             reports.GetGlobalShipSpeedReports()}) {
      if (std::ranges::count(list, name, &ReportsManager::Report::GetReportName) > 0) return true;
    }
    return false;
  }
  // In which a transport sets out for the other half of the galaxy.
  void Year() {
    const OBJ_DEF& home = *FindPlanetObject(Player().GetCapitalPlanet());
    OBJ_DEF& ship = *std::find_if(objectTable, objectTable + maxObjects, [&](const OBJ_DEF& object) {
      return object.owner == home.owner && object.shipType == ShipType::Transport;
    });
    const u32 id = u32(&ship - objectTable) + 1;
    game->SetShipPosition(id, home.positionX, home.positionY);
    game->FireArriveAtSector(id);
    ship.facing = 4;
    SetTaskForceOrder(ship.taskForceId, home.sector > 3 ? home.sector - 3 : home.sector + 3, &Player(),
                      Order::MoveToSector, home.subSector);
    const GalaxyPoint start = PositionOf(ship);
    ShippedQuests::Year();
    way = MapDistance(start, PositionOf(ship));
  }
  double GetIncome() { return quorvex_helpers::GetRaceIncome(Player().raceId); }

  // The change that the rules work with in this year.
  double Measure(Figure figure, u32 planetId) {
    ReportsManager& reports = GetModifierRegistry();
    const PLANET_DEF* planet = FindPlanet(planetId);
    switch (figure) {
      case Figure::Growth:
        return SumAttribute<float>(reports.GetPopulationGrowthReports(planetId));
      case Figure::Trade:
        return planet->traderTraffic - planet->traderTrafficBase;
      case Figure::Tourism:
        return planet->tourismTraffic - planet->tourismTrafficBase;
      case Figure::People:
        return SumAttribute<int>(reports.GetPopulationReports(planetId));
      case Figure::Morale:
        return planet->morale;
      case Figure::Speed:
        return 100 * way / usualWay;
      case Figure::Income:
        return Player().GetReportedIncome();
      case Figure::Expense:
        return Player().GetReportedIncomeKind1();
    }
    return 0;
  }
  // What an effect's percent is taken of, before the year begins.
  double GetWhole(Figure figure, u32 planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    switch (figure) {
      case Figure::Trade:
        return planet->traderTrafficBase;
      case Figure::Tourism:
        return planet->tourismTrafficBase;
      case Figure::People:
        return double(planet->population);
      case Figure::Income:
      case Figure::Expense:
        return GetIncome() - Player().GetReportedIncome();
      default:
        return 100;
    }
  }
  void ExpectYearWith(const std::vector<Effect>& effects, u32 planetId) {
    std::vector<double> wholes;
    for (const Effect& effect : effects) wholes.push_back(GetWhole(effect.figure, planetId));
    Year();
    for (std::size_t i = 0; i < effects.size(); ++i) {
      const double share = wholes[i] * effects[i].percent / 100;
      EXPECT_GT(std::abs(share), 1) << "too small to tell";
      const double tolerance = effects[i].figure == Figure::Speed ? 3 : 0.501;  // turning takes the same time
      EXPECT_NEAR(Measure(effects[i].figure, planetId), share + effects[i].credits, tolerance);
    }
  }

  i64 CountResearchGifts() {
    return std::accumulate(std::begin(Player().researchBonus), std::end(Player().researchBonus), i64{0});
  }

  double way = 0, usualWay = 0;  // of the transport in a year
};

TEST_F(RandomEvents, EachHasItsSizeForItsYearsAndNoLonger) {
  using enum Figure;
  constexpr int unasked = -1;
  const struct {
    const char* event;
    int button;
    const char* report = "nothing";
    int years = 0;
    std::vector<Effect> effects = {};
    struct {
      int credits = 0, percent = 0;
    } price = {};
    bool teaches = false;
  } cases[] = {{"FatYears", unasked, "Fat Years", 5, {{Growth, 100}}},
               {"Fashion", unasked, "A Fashion", 8, {{Trade, 30}}},
               {"Comet", unasked, "The Comet", 5, {{Tourism, 50}}},
               {"Jubilee", 0, "Jubilee", 5, {{Morale, 140}}, {0, 30}},
               {"Jubilee", 1},
               {.event = "WrongResult", .button = 0, .teaches = true},
               {.event = "WrongResult", .button = 1, .teaches = true},
               {.event = "WrongResult", .button = 2, .teaches = true},
               {"DormantAccount", unasked, "The Dormant Account", 10, {{Income, 5, 50}}},
               {.event = "Strangers", .button = 0, .price = {100, 20}},
               {"Strangers", 1},
               {"FollowingWind", unasked, "Following Wind", 5, {{Speed, 150}}},
               {"Lifeboat", 0},
               {.event = "Lifeboat", .button = 1, .teaches = true},
               {"Dust", unasked, "Dust", 3, {{Speed, 75}}},
               {"GrayCough", 0, "Gray Cough", 5, {{Trade, -50}}},
               {"GrayCough", 1, "Gray Cough", 3, {{People, -2}}},
               {.event = "ToolsDown", .button = 0, .price = {0, 50}},
               {"ToolsDown", 1, "Tools Down", 5, {{Morale, 70}}},
               {"Audit", unasked, "The Audit", 5, {{Expense, 10}}},
               {.event = "Toll", .button = 0, .price = {0, 40}},
               {"Toll", 1, "The Toll", 10, {{Trade, -25}}},
               {"Raiders", unasked, "Raiders", 10, {{Trade, -50}, {Growth, -100}}},
               {"FirstRaid", unasked, "Raiders", 10, {{Trade, -50}, {Growth, -100}}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.event + ToString(c.button));
    BeginGrown();
    Year();
    usualWay = way;
    const i64 money = Player().treasury, research = CountResearchGifts();
    const double price = c.price.credits + GetIncome() * c.price.percent / 100;
    Force(c.event);
    ASSERT_NE(Stage(), "end");
    if (c.button != unasked) Answer(c.button);
    ASSERT_FALSE(IsAsked());
    EXPECT_NEAR(double(money - Player().treasury), price, 0.501);
    EXPECT_EQ(CountResearchGifts() > research, c.teaches);
    const bool hitsCapital = std::set<std::string>{"Jubilee", "Toll"}.contains(c.event);
    const u32 planet = hitsCapital ? Player().GetCapitalPlanet() : u32(StringToInt(Get("eventPlanet")));
    for (int year = 1; year <= c.years; ++year) {
      SCOPED_TRACE(year);
      ExpectYearWith(c.effects, planet);
      EXPECT_TRUE(IsFelt(c.report));
    }
    Year();
    EXPECT_FALSE(IsFelt(c.report));
    for (const Effect& effect : c.effects) {
      EXPECT_EQ(Measure(effect.figure, planet), effect.figure == Morale || effect.figure == Speed ? 100 : 0);
    }
    EXPECT_EQ(Stage(), "end");
    EXPECT_EQ(CountQuestShips(), 0);
  }
}

TEST_F(RandomEvents, FatYearsComeOnlyWherePeopleHaveRoom) {
  BeginGrown();
  const auto fill = [](u32 planetId, u32 percent) {
    PLANET_DEF& planet = *FindPlanet(planetId);
    planet.population = planet.maxPopulation * percent / 100;
  };
  for (u32 i = 0; i < Player().colonyCount; ++i) fill(Player().colonies[i], 100);
  Force("FatYears");
  EXPECT_EQ(Stage(), "end") << "another event is drawn";
  for (const u32 roomy : {Player().GetCapitalPlanet(), u32(Player().colonies[2])}) {
    fill(roomy, 50);
    game->questManager->SetQuestStage("RandomEvents", "Event", "end");
    Force("FatYears");
    EXPECT_EQ(Get("eventPlanet"), ToString(roomy));
  }
}

TEST_F(RandomEvents, BeatenRobbersPayAndLeaveTradeAlone) {
  for (const auto& [event, group, credits, percent] : {std::tuple{"Toll", "tollPirates", 300, 30},
                                                       {"Raiders", "raiders", 500, 50},
                                                       {"FirstRaid", "firstRaiders", 500, 50}}) {
    BeginGrown();
    Year();
    Force(event);
    if (IsAsked()) Answer(1);
    const i64 money = Player().treasury;
    Defeat(group);
    EXPECT_NEAR(double(Player().treasury - money), credits + GetIncome() * percent / 100, 0.501);
    EXPECT_EQ(Stage(), "end");
  }
}

TEST_F(RandomEvents, TheFirstRaidComesOnceAsSoonAsItCan) {
  BeginGrown();
  Set("RANDOMEVENTSFREQ", "0");
  Set("age", "43");
  const auto settle = [this](u32 level) {
    for (u32 i = 0; i < Player().colonyCount; ++i) {
      if (Player().colonies[i] != Player().GetCapitalPlanet())
        FindPlanet(Player().colonies[i])->facilityLevel[Facility::Settlement] = level;
    }
  };
  const auto isRaidedAfterYear = [this] {
    QuietYear();
    return Stage() == "firstRaided";
  };
  EXPECT_FALSE(isRaidedAfterYear()) << "events are off, and the age is 44";
  Set("RANDOMEVENTSENABLED", "true");
  Set("age", "43");
  EXPECT_FALSE(isRaidedAfterYear());
  const u32 colonies = std::exchange(Player().colonyCount, 2);
  EXPECT_FALSE(isRaidedAfterYear()) << "two colonies";
  Player().colonyCount = colonies;
  settle(outpostLevel);
  EXPECT_FALSE(isRaidedAfterYear()) << "listening posts";
  settle(colonyLevel);
  Force("WrongResult");
  EXPECT_FALSE(isRaidedAfterYear()) << "another event runs";
  Answer(0);
  EXPECT_TRUE(isRaidedAfterYear());
  Defeat("firstRaiders");
  EXPECT_FALSE(isRaidedAfterYear()) << "once only";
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
  std::vector<std::string> order;
  for (int year = 1; year <= 400; ++year) {
    QuietYear();
    if (year < 15) {
      ASSERT_EQ(Get("lastEvent"), "none");
    }
    const std::string last = Get("lastEvent");
    met.insert(last);
    if (order.empty() || order.back() != last) {
      EXPECT_EQ(std::count(order.end() - std::min<i64>(5, std::ssize(order)), order.end(), last), 0) << "too soon";
      order.push_back(last);
    }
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
