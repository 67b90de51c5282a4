// The tutorial without a window: played through, skipped and left alone.
#include "quest/ShippedQuests.h"

using testing::UnorderedElementsAre;

namespace {

class Tutorial : public ShippedQuests {
 protected:
  Tutorial() { Begin({.tutorial = true}); }

  std::string Stage() { return StageOf("Tutorials", "Lessons"); }
  void Read(const std::string& lesson) {
    if (!IsAsked()) Fire("OnGalaxyMapView");
    ASSERT_EQ(Stage(), lesson);
    Answer(0);
  }
  void ExpectOver() {
    EXPECT_EQ(game->questManager->CountActiveQuests("Tutorials"), 0);
    EXPECT_FALSE(Player().IsTutorialRunning());
    EXPECT_FALSE(game->questManager->GetJournalEntry("First Steps").active);
    EXPECT_EQ(CountQuestShips(), 0);
    EXPECT_EQ(Get("age"), "0");
    QuietYear();
    EXPECT_EQ(Get("age"), "1");
  }
  // Up to the pirate. The tasks of lessons 3 and 10 are done before she asks.
  void PlayToTheFight() {
    const std::pair<const std::string, std::string> own{"race", "raceChosen"};
    Read("lesson1");
    Fire("OnTechFieldFocus", {own, {"enabled", "true"}});
    Fire("OnShipDesignView");
    Fire("OnPlanetView", {{"isHomeworld", "true"}, {"owner", "raceChosen"}});
    Read("lesson2");
    Fire("OnShipAddedToQueue", {{"shipType", "0"}});
    Read("lesson4");
    Fire("OnShipBuilt", {{"race", "6"}, {"shipType", "0"}});
    EXPECT_EQ(Stage(), "lesson4") << "another race's ship";
    Fire("OnShipBuilt", {own, {"shipType", "0"}});
    Read("lesson5");
    Fire("OnArriveAtSector", {own});
    Read("lesson6");
    Fire("OnShipBuilt", {own, {"canColonize", "true"}});
    Read("lesson7");
    Fire("OnResult", {{"id", "Notes.start.secondWorld"}, {"result", "true"}});
    Read("lesson8");
    for (int year = 0; year < 10; ++year) QuietYear();
    Read("lesson11");  // without a second colony nobody can build its farm
    EXPECT_EQ(Group("tutorialProbe").size(), 1u);
    Fire("OnObjectScanned", {{"shipType", "11"}});
    Fire("OnGalaxyMapView");
    EXPECT_TRUE(Group("tutorialProbe").empty());
  }
  void BeginAt(int lesson) {
    Begin({.tutorial = true});
    for (int earlier = 1; earlier < lesson; ++earlier) Set("lessonDone" + ToString(earlier), "true");
    Answer(0);
    if (lesson == 1) return;
    game->questManager->SetQuestStage("Tutorials", "Lessons", "between");
    Read("lesson" + ToString(lesson));
  }
};

TEST_F(Tutorial, PlayedThroughItLeavesOutWhatIsDone) {
  EXPECT_TRUE(Player().IsTutorialRunning());
  PlayToTheFight();
  Read("lesson12");
  Fire("OnQuestMobEngaged", {{"group", "tutorialPirate"}});
  Read("battle");
  const i64 money = Player().treasury;
  Defeat("tutorialPirate");
  EXPECT_EQ(Player().treasury, money + 300);
  Read("lesson13");
  EXPECT_THAT(earned, UnorderedElementsAre("ach_gameStartWithMissions", "ach_tutorialCompleted"));
  ExpectOver();
}

TEST_F(Tutorial, SkippedAtOnce) {
  Answer(1);
  EXPECT_THAT(earned, UnorderedElementsAre("ach_gameStartWithMissions", "ach_tutorialCompletelySkipped"));
  ExpectOver();
}

TEST_F(Tutorial, SkippedLateItTakesItsPirateAlongAndPaysNothing) {
  PlayToTheFight();
  const i64 money = Player().treasury;
  Answer(1);
  EXPECT_EQ(Player().treasury, money);
  EXPECT_THAT(earned, UnorderedElementsAre("ach_gameStartWithMissions"));
  ExpectOver();
}

TEST_F(Tutorial, ALessonThatWaitedInVainTakesAlongThoseThatBuildOnIt) {
  const std::pair<int, const char*> cases[] = {{1, "lesson3"},  {2, "lesson3"},  {4, "lesson6"},
                                               {6, "lesson10"}, {7, "lesson10"}, {8, "lesson10"}};
  for (const auto& [missed, next] : cases) {
    SCOPED_TRACE(missed);
    BeginAt(missed);
    for (int year = 0; year < 10; ++year) QuietYear();
    EXPECT_EQ(Stage(), next);
  }
}

TEST_F(Tutorial, AProbeThatIsShotNeedsNoLook) {
  BeginAt(11);
  game->DestroyShip(Group("tutorialProbe").at(0), 0, true);
  Read("lesson12");
}

TEST_F(Tutorial, WhereNobodyAsksHowToProceedTheLessonOnFightsTellsHowToCommand) {
  game->preferences->SetBool("Preference_InstancedCombat", false);
  BeginAt(11);
  Fire("OnObjectScanned", {{"shipType", "11"}});
  Read("lesson12Map");
  Defeat("tutorialPirate");
  Read("lesson13");
  ExpectOver();
}

TEST_F(Tutorial, LeftAloneItEndsIn2211) {
  while (Stage() != "lesson13" && gameState.turn < 2230 && !gameState.gameOver) {
    if (IsAsked()) Answer(0);
    Year();
  }
  EXPECT_EQ(gameState.turn, 2211u);
  Read("lesson13");
  EXPECT_TRUE(earned.contains("ach_tutorialCompleted"));
  ExpectOver();
}

}  // namespace
