// The war, and the end of the game.
#include "app/whole_game/Chapters.h"

void Arm(Ruler& ruler) {
  ruler.RuleUntil(IsReadyForWar, "fleet", 60, [&] { Prepare(ruler); });
  Prepare(ruler);
  ruler.Select(FindOwnShips(ShipType::Cruiser).at(0));
  ruler.Picture("fleet");
}

void DeclareWar(Ruler& ruler) {
  ruler.RuleUntil([] { return GetOwnRace().IsAtWarWith(rival); }, "war", 10,
                  [&] {
                    ruler.Call(rival);
                    if (ruler.Say("Make a declaration") && ruler.Say("Declare war")) ruler.Picture("war");
                    ruler.HangUp();
                  });
}

void Conquer(Ruler& ruler) {
  ruler.RuleUntil([] { return gameState.gameWon; }, "victory", 30, [&] { Advance(ruler); });
  const Chronicle& chronicle = ruler.chronicle;
  EXPECT_GT(chronicle.movesByHand, 0);
  EXPECT_GT(chronicle.shotsByHand, 0);
  EXPECT_GT(chronicle.invasionsWon, 0);
  for (const Screen screen : {Screen::News, Screen::EndingVideo})
    EXPECT_TRUE(chronicle.screens.contains(screen)) << ToNumber(screen);
}

// He doesn't want one more turn. Without their film the credits are over at once.
void WatchCredits(Ruler& ruler) {
  ruler.Await(IsAsked, "no last question");
  ruler.Picture("won");
  ruler.Answer(1);
  if (currentScreenId == Screen::Credits) ruler.Picture("credits");
  if (currentScreenId == Screen::Credits) ruler.player.Tap(SDLK_SPACE);
  ruler.Await([] { return currentScreenId == Screen::MainMenu; }, "no menu");
  EXPECT_EQ(previousScreenId, Screen::Credits);
}
