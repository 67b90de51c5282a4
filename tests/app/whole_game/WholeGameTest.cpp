// One run of the real program from the first logo to the credits, with mouse and keys alone.
//
// The tutorial brings the two oldest powers of the galaxy with it, whom nobody beats in an evening. So the player does
// what most do: he takes the lessons, and then sets up a small game of his own.
#include <iostream>

#include "app/whole_game/Chapters.h"

TEST(WholeGame, IsPlayedFromTheFirstLogoToTheCredits) {
  const std::string name = MakePlayer("whole");
  const int code = RunGame(name, [](GamePlayer& player) {
    Ruler ruler(player);
    try {
      for (const auto chapter : {WatchLogos, TakeTutorial, SetUpOwnGame, FoundColony, DesignWarship, ResearchTranslator,
                                 MeetRival, SignTreaty, SaveAndLoad, Arm, DeclareWar, Conquer, WatchCredits})
        chapter(ruler);
    } catch (const std::exception& error) {
      ADD_FAILURE() << error.what() << "\n" << ruler.chronicle.diary;
    }
    if (std::getenv("QUORVEX_SCREENSHOTS")) std::cout << ruler.chronicle.diary;
  });
  EXPECT_EQ(code, 0);
  for (const char* log : {"critical.txt", "questLog.txt"})
    EXPECT_EQ(ReadFile(GetDataFolder(name) + "Logs/" + log), "") << log;
}
