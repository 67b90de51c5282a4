#include <gtest/gtest.h>

#include <sstream>

#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "galaxy/Reports.h"
#include "quest/FindFilters.h"
#include "quest/WeightedChoices.h"

namespace {

const int classicLocale = setenv("LC_ALL", "C", 1);

class ReportsTest : public ::testing::Test {
 protected:
  ReportsManager reports;
};

TEST_F(ReportsTest, AreFoundByWhomTheyConcern) {
  reports.AddIncomeReport("gift", -300, 4);
  reports.AddIncomeReport("gift", 50, 5);
  reports.AddPopulationReport("gift", 4, 7);
  EXPECT_EQ(SumAttribute<int>(reports.GetRaceReportsKind0(4)), 300);
  EXPECT_TRUE(reports.GetRaceReportsKind1(4).empty());
  EXPECT_EQ(reports.RemoveReports("gift", 0), 2u);
  EXPECT_EQ(reports.RemoveReports("gift", std::nullopt), 1u);
}

TEST_F(ReportsTest, OnlyCostOverridesOutliveATurnAndComeBackFromASave) {
  reports.AddTechResearchCostOverride("relic", 4, 2, ResearchField::Armor, 10);
  reports.AddGlobalShipSpeedReport("storm", 0.5f);
  reports.AddColonyMoraleOverrideReport("feast", 9, 80);
  reports.PurgeNonPersistent(false);
  std::stringstream save;
  reports.Save(save);
  ReportsManager loaded;
  loaded.AddIncomeReport("old", 1, 1);
  loaded.Load(programVersion, save);
  EXPECT_TRUE(save.good());
  EXPECT_EQ(SumAttribute<u32>(loaded.GetTechResearchCostOverrides(4, 2, ResearchField::Armor)), 10u);
  EXPECT_TRUE(loaded.GetTechResearchCostOverrides(4, 1, ResearchField::Electronics).empty());
  EXPECT_TRUE(loaded.GetGlobalShipSpeedReports().empty() && loaded.GetRaceReportsKind0(1).empty());
  loaded.RemoveTechResearchCostOverrides(4, 2, ResearchField::Armor);
  EXPECT_TRUE(loaded.GetTechResearchCostOverrides(4, 2, ResearchField::Armor).empty());

  const std::string whole = save.str();
  for (std::size_t size = 0; size < whole.size(); ++size) {
    std::istringstream in(whole.substr(0, size));
    loaded.Load(programVersion, in);
    EXPECT_TRUE(in.fail()) << size;
  }
}

TEST_F(ReportsTest, TellWhatChangesAColony) {
  ASSERT_EQ(classicLocale, 0);
  EXPECT_EQ(reports.BuildColonyModifierText(3), "");
  reports.AddPopulationReport("N", 3, 3);
  reports.AddTradeTrafficReport("N", -2, 3);
  reports.AddPopulationGrowthReport("N", 5, 3);
  reports.AddColonyMoraleOverrideReport("A", 3, 80);
  reports.AddColonyMoraleOverrideReport("A", 4, 10);
  EXPECT_EQ(reports.BuildColonyModifierText(3),
            " {font colour='FFCC33'}A`|Morale: 80%`` {font colour='FFCC33'}N`|Population Growth: +5%"
            "`|Trader Traffic: -2`|Population: +3k");
}

TEST(WeightedChoices, AreReadFromTheirTexts) {
  const auto parse = [](const std::string& choices, const std::string& updates = "") {
    std::string text;
    for (const auto& [name, weight] :
         ParseWeightedChoices(Split(choices, ','), ParseWeightUpdates(Split(updates, ',')))) {
      text += name + "=" + ToStringTrimmed(weight) + " ";
    }
    return text;
  };
  EXPECT_EQ(parse("a, b{3}, c{0}"), "a=1 b=3 ");
  EXPECT_EQ(parse("x{many}, a{1}b{2}, y{}"), "x=1 a=1 y{}=1 ");
  EXPECT_EQ(parse("a{2}, b, c", "a{5}, b, c {7}"), "a=5 c=1 ");
  PickList list = {{1, "a"}, {3, "b"}};
  NormalizeChoiceWeights(list, 4);
  const ChoiceIntervals intervals = BuildChoiceIntervals(list);
  EXPECT_EQ(intervals.find({30, 30})->second, "b");
  EXPECT_EQ(intervals.find({24.9, 24.9})->second, "a");
  EXPECT_EQ(intervals.find({100, 100}), intervals.end());
}

TEST(FoundResults, AreJoinedToOneText) {
  EXPECT_EQ(JoinPlanetIds({12, 40}, "0"), "12, 40");
  EXPECT_EQ(JoinPlanetIds({}, "0"), "0");
  EXPECT_EQ(JoinRaceIds({1, 2}, ""), "1, 2");
  EXPECT_EQ(JoinTechEntries({{3, ResearchField::Armor, nullptr}, {7, ResearchField::Electronics, nullptr}}, ""),
            "{3:1}, {7:2}");
}

}  // namespace
