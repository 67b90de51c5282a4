// The tutorial and the end of the story in the program with its window.
#include "support/Lessons.h"

TEST(PlayedTutorial, IsFinishedByDoingWhatItSays) {
  const int code = RunGame(MakePlayer("tutorial"), [](GamePlayer& player) {
    Pupil pupil(player);
    try {
      TakeLessons(pupil);
    } catch (const std::runtime_error& error) {
      ADD_FAILURE() << error.what();
    }
    EXPECT_FALSE(GetOwnRace().IsTutorialRunning());
    EXPECT_EQ(TakeQuestLog(), "");
  });
  EXPECT_EQ(code, 0);
}

TEST(PlayedStory, TheLastVoteEndsTheGame) {
  const int code = RunGame(MakePlayer("story"), [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      pAsh->questManager->SetGlobal("storyMargin", "0");
      pAsh->questManager->SetQuestStage("Missions", "Adjournment", "keepingSpeech");
    });
    for (const char* stage : {"keepingSpeech", "question", "asked"}) {
      player.Frames(60);
      ASSERT_EQ(pAsh->questManager->GetQuestStage("Missions", "Adjournment"), stage);
      player.Screenshot(stage);
      ASSERT_TRUE(player.Click(pAsh->modalDialogue->GetWindow().FindChild("btnButton0")));
    }
    player.Frames(60);
    ClickEndTurn(player);
    EXPECT_TRUE(player.WaitFor([] { return gameState.gameWon; }, 600));
    player.Frames(30);
    EXPECT_EQ(TakeQuestLog(), "");
  });
  EXPECT_EQ(code, 0);
}
