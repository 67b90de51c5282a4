#include <gmock/gmock.h>

#include "data/Technologies.h"
#include "data/files/VideoPaths.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "gui/ScreenFade.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/NewsProgramme.h"
#include "screens/common/LineChart.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"
#include "support/Cutscenes.h"
#include "support/MapPlayer.h"
#include "support/Relations.h"
#include "support/Scripts.h"
#include "support/TurnPlayer.h"

namespace {

using testing::HasSubstr;

std::string GetSpokenLine() {
  std::string line;
  if (GuiControl* strip = BroadcastWindow->FindChild("wndNewsTextRows"))
    strip->ForEachInTree([&](GuiControl* control) {
      if (const auto* row = dynamic_cast<Label*>(control)) line += row->GetText() + " ";
    });
  return line;
}

bool ReachBroadcast(GamePlayer& player) {
  player.Run([] { SetCutscenesShown(false); });
  return PressTurnButton(player) && player.WaitFor([] { return currentScreenId == Screen::News; }, 300);
}

bool ListenUntil(GamePlayer& player, const std::string& words) {
  for (int i = 0; i < 20 && currentScreenId == Screen::News; ++i) {
    if (GetSpokenLine().find(words) != std::string::npos) return true;
    i % 2 ? player.Tap(SDLK_SPACE) : player.Click(backBufferWidth * 2 / 3, backBufferHeight / 3);
  }
  return false;
}

void QueueEveryKind() {
  CRace& own = *pAsh->races[pAsh->playerRaceId];
  SetRelation(own.raceId, 1, Relation::Hostile);
  QueueRelationNews(1, Relation::AtWar, own.raceId, Relation::Hostile);
  std::shared_ptr<ParameterList> report;
  MakeParameterList(report);
  report->SetRaw("name", "AddNewsReport");
  report->SetRaw("mainDisplayPath", "misc/other_reports/toxicPlanet.png");
  report->SetRaw("mainDisplayRect", "0,0,0,0");  // stands for the whole picture
  report->SetRaw("subDisplayPath", "races/Race02/emblem.dds");
  report->SetRaw("subDisplayRect", "0,0,256,256");
  report->SetRaw("value",
                 "A {font colour='FFCC33'}toxic{font colour='default'} world has been found, and nobody who went there "
                 "to see it has come back to tell us more of it, although the government has promised a reward.");
  FireQuestEvent(*pAsh->eventManager, "OnAction", report);
  StartScript("<Stage id='start'><Setup>" +
              Actions("SetGlobal key='what' value='A crane'; AddNewsReport value='$what$ has fallen.' "
                      "mainDisplayPath='misc/other_reports/constructionAccident.png'") +
              "</Setup></Stage>");
  pAsh->TransferAllColonies(7, 8);
  own.QueueTechReport(TurnMessageId::TechBreakthrough, ResearchField::Propulsion, 1);
  own.QueueTechReport(TurnMessageId::TechDiscovered, ResearchField::Weapons, 1);
}

void ReachTheYearOfStatistics() {
  gameState.turn = gameState.newsDueYear;
  for (int race = 0; race < raceSlots; ++race) {
    if (race != int(pAsh->playerRaceId)) pAsh->races[pAsh->playerRaceId]->relation[race] = Relation::NoContact;
    turnHistory[race].assign(gameState.turn - firstYear + 1, {});
    u32 score = 0;
    for (TurnHistoryRecord& record : turnHistory[race])
      record.fleetStrength = record.technologyScore = record.research = record.planetsOwned = record.income =
          record.population = score += u32(race + 1);
  }
}

void PlayAtEachSize(const std::string& test, const std::function<void(GamePlayer&, const std::string&)>& script) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = test + std::to_string(width);
    PreparePlayer(name, width, height);
    EXPECT_EQ(RunGame(name, [&](GamePlayer& player) { script(player, name); }), 0);
  }
}

}  // namespace

TEST(PlayedBroadcast, TellsTheNewsAndThenTheResearch) {
  PlayAtEachSize("news", [](GamePlayer& player, const std::string& name) {
    StartMap(player);
    player.Run(QueueEveryKind);
    ASSERT_TRUE(ReachBroadcast(player));
    EXPECT_TRUE(player.WaitFor([] { return pAsh->screenFade->current == 0; }, 200)) << "with its film or without";
    EXPECT_EQ(pAsh->musicQueue.back(), MusicTrack::NewsBackground);
    ASSERT_TRUE(ListenUntil(player, quorvex_helpers::GetGovernmentName(7)));
    Look(player, name + "-defeat");
    ASSERT_TRUE(ListenUntil(player, "A toxic world"));
    Look(player, name + "-toxic");
    ASSERT_TRUE(ListenUntil(player, "A crane has fallen."));
    Look(player, name + "-script");
    ASSERT_TRUE(ListenUntil(player, "would settle their differences"));
    Look(player, name + "-war");

    player.Tap(SDLK_ESCAPE);
    EXPECT_THAT(GetSpokenLine(), HasSubstr("breakthrough in Propulsion"));
    Look(player, name + "-lab");
    player.Click(BroadcastWindow->FindChild("TechDescription"));
    EXPECT_THAT(GetSpokenLine(), HasSubstr("new Weapons technology"));
    Look(player, name + "-weapon");
    EXPECT_TRUE(WaitForNextYear(player, firstYear));
  });
}

// The pointer still rests on TURN, and nobody knows which line is the last.
TEST(PlayedBroadcast, OneClickTooManyEndsNoYear) {
  PlayAtEachSize("hasty", [](GamePlayer& player, const std::string&) {
    StartMap(player);
    const auto clickAgain = [&player] {
      player.Frames(10);
      PressTurnButton(player);
    };
    const auto clickThroughTheNews = [&] {
      player.Run([] {
        pAsh->races[pAsh->playerRaceId]->QueueTechReport(TurnMessageId::TechDiscovered, ResearchField::Weapons, 1);
      });
      ASSERT_TRUE(ReachBroadcast(player));
      for (int line = 0; line < 20 && currentScreenId == Screen::News; ++line) clickAgain();
      ASSERT_EQ(currentScreenId, Screen::GalaxyMap);
    };
    clickThroughTheNews();
    const u32 year = gameState.turn;
    clickAgain();
    EXPECT_FALSE(WaitForNextYear(player, year, 100));

    clickThroughTheNews();
    clickAgain();
    player.Frames(5);
    player.ClickAgain();
    EXPECT_TRUE(WaitForNextYear(player, year + 1)) << "the one before came to nothing";
  });
}

TEST(PlayedBroadcast, BorrowsAChartAndGivesItBack) {
  PlayAtEachSize("ranking", [](GamePlayer& player, const std::string& name) {
    StartMap(player);
    player.Run(ReachTheYearOfStatistics);
    player.Run([] { pAsh->PlayNextPresentation(); });
    ASSERT_EQ(currentScreenId, Screen::News);
    ASSERT_TRUE(ListenUntil(player, quorvex_helpers::GetRacePluralName(10)));
    Look(player, name);
    const GuiControl* chart = statsView::GetStatsWindow().FindChild(pAsh->newsQueue.front().mainDisplayPath, false);
    ASSERT_TRUE(chart);
    EXPECT_EQ(chart->GetParent(), BroadcastWindow.get());

    player.Tap(SDLK_ESCAPE);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    EXPECT_EQ(chart->GetParent(), &statsView::GetStatsWindow());
    EXPECT_NEAR(chart->GetWidth(), statsView::FindChart("Overall")->GetWidth(), 1);
    EXPECT_EQ(gameState.newsDueYear, gameState.turn + 15);
  });
}

TEST(PlayedBroadcast, OtherRacesHaveTheirOwnScientist) {
  PlayAtEachSize("alien", [](GamePlayer& player, const std::string& name) {
    StartMap(player);
    player.Run([] {
      pAsh->playerRaceId = 0;
      // The one that takes the most room
      Technology longest = Tech::Tanks;
      const auto length = [](Technology tech) { return std::string(GetTechRecord(tech).description).size(); };
      for (const ResearchField field : allResearchFields)
        for (int tech = 1; tech <= int(technologyCounts[field]); ++tech)
          if (length({field, tech}) > length(longest)) longest = {field, tech};
      GetTechRecord(longest).level[0] = 1;
      pAsh->techReports.push_back({TurnMessageId::TechDiscovered, 0, longest.field, u32(longest.tech), {}});
      pAsh->PlayNextPresentation();
    });
    EXPECT_TRUE(BroadcastWindow->FindChild("AlienDisplayed"));
    Look(player, name);
  });
}

TEST(PlayedBroadcast, TheDefeatedPlayerHearsOfItAndEndsOnTheMenu) {
  PreparePlayer("defeated", 1024, 768);
  const int code = RunGame("defeated", [](GamePlayer& player) {
    StartMap(player);
    player.Run([] { pAsh->TransferAllColonies(int(pAsh->playerRaceId), 0); });
    ASSERT_TRUE(PressTurnButton(player));
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::News; }, 300));
    ASSERT_TRUE(ListenUntil(player, quorvex_helpers::GetGovernmentName(int(pAsh->playerRaceId))));
    Look(player, "defeated");
    player.Tap(SDLK_SPACE);
    if (FileExists(quorvex_helpers::GetVideoPath("Final_Defeat.ogv"))) {
      EXPECT_EQ(currentScreenId, Screen::EndingVideo);
      player.Tap(SDLK_SPACE);
    }
    EXPECT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }, 20));
  });
  EXPECT_EQ(code, 0);
  const std::string log = ReadFile(GetDataFolder("defeated") + "Logs/system.txt");
  EXPECT_THAT(log, HasSubstr("Final_Defeat.ogv"));
  EXPECT_THAT(log, HasSubstr("Vantor.ogv")) << "the first logo";
}

TEST(PlayedBroadcast, ADefeatThatIsNoNewsEndsOnTheMenuToo) {
  PreparePlayer("eliminated", 1024, 768);
  const int code = RunGame("eliminated", [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      SetCutscenesShown(false);
      pAsh->DefeatRace(int(pAsh->playerRaceId));
      pAsh->races[pAsh->playerRaceId]->lossRecord.lossReason = LossReason::Silent;
    });
    ASSERT_TRUE(PressTurnButton(player));
    EXPECT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }, 300));
  });
  EXPECT_EQ(code, 0);
}

TEST(PlayedFilms, AColonysCaptionShowsWithItsFilmOrWithout) {
  PreparePlayer("colony", 1024, 768);
  const int code = RunGame("colony", [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      const u32 capital = pAsh->races[pAsh->playerRaceId]->capitalPlanet;
      const u32 lost = capital == 1 ? 2 : 1;
      for (const u32 planet : {capital, lost}) FindPlanet(planet)->colonisedThisTurn = 1;
      pAsh->PlayNextPresentation();
    });
    ASSERT_EQ(currentScreenId, Screen::ColonyNews);
    EXPECT_TRUE(player.WaitFor([] { return pAsh->screenFade->current == 0; }, 200));
    Look(player, "colony");
    player.Tap(SDLK_SPACE);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
  });
  EXPECT_EQ(code, 0);
}
