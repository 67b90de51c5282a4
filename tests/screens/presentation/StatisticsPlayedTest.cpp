
#include "gui/ManagedInterface.h"
#include "race/CRace.h"
#include "screens/common/LineChart.h"
#include "screens/presentation/StatisticsScreen.h"
#include "support/MapPlayer.h"

namespace {

// Twelve finished years and the one that runs; the races grow at their own pace.
void WriteHistory() {
  constexpr u32 years = 12;
  gameState.turn = firstYear + years;
  CRace& own = *pAsh->races[pAsh->playerRaceId];
  for (int race = 0; race < raceSlots; ++race) {
    if (race != own.raceId) own.relation[race] = race == 7 ? Relation::Unknown : Relation::Neutral;
    turnHistory[race].assign(years + 1, {});
    for (u32 year = 0; year <= years; ++year) {
      TurnHistoryRecord& record = turnHistory[race][year];
      record.turn = firstYear + year;
      record.fleetStrength = 1000 + year * year * u32(10 * race + 5);
      record.technologyScore = 50 * year + u32(race);
      record.income = u32(race * 100 - 300);
    }
  }
}

}  // namespace

TEST(PlayedStatistics, ComparesTheKnownRacesYearByYear) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      player.Run(WriteHistory);
      player.Tap(SDLK_F5);
      player.Frames(40);
      ASSERT_EQ(currentScreenId, Screen::Statistics);
      player.Screenshot("statistics" + name);

      LineChart *fleet = statsView::FindChart("Fleet"), *economy = statsView::FindChart("Economy");
      ASSERT_TRUE(fleet && economy);
      EXPECT_EQ(fleet->GetSeries().size(), 10u) << "race 7 isn't known";
      EXPECT_EQ(fleet->GetSeries()[0].points.size(), 12u) << "the running year doesn't count";
      EXPECT_EQ(economy->GetBounds().minY, -300e6f);
      EXPECT_EQ(int(statsView::FindTopWindow("Economy")->GetUserValue(0)), 10);

      EXPECT_TRUE(fleet->IsVisible());
      GuiControl* row = nullptr;
      VisitControlTree(&statsView::GetStatsWindow(), [&](GuiControl* control) {
        if (control->GetName() == economy->GetName() && control != economy) row = control;
        return true;
      });
      ASSERT_TRUE(player.Click(row));
      EXPECT_TRUE(economy->IsVisible());
      EXPECT_FALSE(fleet->IsVisible());
      player.Screenshot("statisticsEconomy" + name);

      ASSERT_TRUE(player.Click(statsView::GetStatsWindow().FindChild("RaceDetails")));
      player.Frames(30);
      EXPECT_TRUE(ManagedInterface::Instance()->IsShowing(ManagedInterface::RaceStatistics, false));
      player.Screenshot("statisticsRace" + name);
      player.Tap(SDLK_ESCAPE);
      player.Frames(30);
      player.Tap(SDLK_ESCAPE);
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    });
    EXPECT_EQ(code, 0);
  }
}
