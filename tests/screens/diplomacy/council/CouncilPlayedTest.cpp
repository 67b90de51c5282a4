#include <gmock/gmock.h>

#include "galaxy/DeveloperSwitches.h"
#include "game/CouncilSetup.h"
#include "gui/Drawing.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/diplomacy/council/CouncilScreen.h"
#include "screens/diplomacy/council/CouncilVoteWindow.h"
#include "support/Cutscenes.h"
#include "support/MapPlayer.h"

using namespace galacticAllianceView;
using testing::HasSubstr;

namespace {

constexpr int favourite = 0, rival = 1, human = 4;

// Opens a session in which five races vote for their ally and one for the rival; the others abstain.
void Convene(GamePlayer& player, int ally, u32 votesOfAlly) {
  player.Run([=] {
    SetCutscenesShown(false);
    SetAllRelations(Relation::Hostile);
    for (int race = 0; race < raceSlots; ++race) {
      SetVotes(race, race == favourite ? 1300 : race == rival ? 1200 : 100);
      if (race >= 5) SetRelation(race, race == 10 ? rival : ally, Relation::Alliance);
    }
    SetVotes(ally, votesOfAlly);
    gameState.councilSessionTurn = gameState.turn;
    SetScreen(Screen::BetweenPresentations);
    pAsh->PlayNextPresentation();
  });
}

void ClickHall(GamePlayer& player) {
  player.Click(30, backBufferHeight / 3);
}

void ReadUntil(GamePlayer& player, const std::function<bool()>& done) {
  for (int clicks = 0; clicks < 20 && !done(); ++clicks) {
    ClickHall(player);
    ASSERT_TRUE(screen.dialogueLabel);
    EXPECT_LE(MeasureWidth(screen.dialogueLabel->GetFont(), screen.dialogueLabel->GetText()),
              screen.dialogueLabel->GetWidth());
  }
  EXPECT_TRUE(done());
}

void HearOpening(GamePlayer& player) {
  ASSERT_EQ(currentScreenId, Screen::Council);
  EXPECT_FALSE(screen.AbstainButton->IsVisible());
  ReadUntil(player, [] { return screen.session->IsPlayersTurn(); });
}

void HearVotes(GamePlayer& player) {
  ReadUntil(player, [] { return screen.session->IsSessionComplete() || pAsh->modalDialogue->IsOpen(); });
}

std::string Hover(GamePlayer& player, Vector2 corner) {
  player.MoveTo(int(corner.x) + 25, int(corner.y) + 25);
  player.Frames(3);
  return pAsh->tooltip->GetText();
}

// The hall goes dark, the last film plays, and the map asks whether to play on.
void SeeTheEnd(GamePlayer& player) {
  player.Run([] { SetCutscenesShown(true); });
  ClickHall(player);
  player.Frames(40);
  EXPECT_EQ(currentScreenId, Screen::Council);
  EXPECT_GT(screen.ClosingProgress, 50);
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId != Screen::Council; }, 15));
  Look(player, "ending");
  for (int i = 0; i < 60 && !(currentScreenId == Screen::GalaxyMap && pAsh->modalDialogue->IsOpen()); ++i)
    ClickHall(player);
  EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
  EXPECT_TRUE(pAsh->modalDialogue->IsOpen());
  EXPECT_EQ(gameState.endingKind, EndingKind::Done);
}

void Play(const std::string& name, int width, int height, const std::function<void(GamePlayer&)>& script) {
  PreparePlayer(name, width, height);
  EXPECT_EQ(RunGame(name,
                    [&](GamePlayer& player) {
                      StartMap(player);
                      script(player);
                    }),
            0);
}

}  // namespace

TEST(PlayedCouncil, MeetsAtTheEndOfItsYearAndThePlayerAbstains) {
  Play("abstains", 1024, 768, [](GamePlayer& player) {
    IntRect rect{};
    CouncilVoteWindow->FindChild("UndecidedWindow")->GetScreenRect(rect);
    EXPECT_EQ(std::tuple(rect.left, rect.top, rect.right, rect.bottom), std::tuple(80, 532, 944, 608));

    player.Run([] {
      SetCutscenesShown(false);
      pAsh->preferences->SetBool("Preference_AutoEndTurn", false);
      SetAllRelations(Relation::Hostile);
      for (CRace* race : pAsh->races) std::fill_n(race->firstContactPending, raceSlots, 0);
      SetDeveloperSwitch(DeveloperSwitch::DiplomacyAi, true);  // nobody calls first
      gameState.councilSessionTurn = gameState.turn + 1;
    });
    player.KeyDown(SDLK_LSHIFT);
    player.Frames(2);
    player.Tap(SDLK_RETURN);
    player.KeyUp(SDLK_LSHIFT);
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Council; }, 300));
    player.Frames(2);
    EXPECT_EQ(screen.dialogueLabel->GetText(),
              "In the year 2152, the Galactic Council convenes to elect a new leader.");
    HearOpening(player);
    player.Tap(SDLK_F1);
    Look(player, "help");
    player.Tap(SDLK_ESCAPE);
    player.Frames(15);
    ASSERT_TRUE(player.Click(screen.AbstainButton.get()));
    EXPECT_THAT(screen.dialogueLabel->GetText(), HasSubstr("must abstain"));
    HearVotes(player);
    Look(player, "no-leader");
    ClickHall(player);
    EXPECT_NE(currentScreenId, Screen::Council);
    EXPECT_EQ(gameState.councilSessionTurn, 2172u);
    EXPECT_EQ(GetCouncilVote(human), nobody);

    player.Run([] {
      gameState.gameWon = true;
      gameState.councilSessionTurn = gameState.turn;
      SetScreen(Screen::BetweenPresentations);
      pAsh->PlayNextPresentation();
    });
    EXPECT_NE(currentScreenId, Screen::Council) << "there is nothing left to decide";
  });
}

// By then what he chooses has only just appeared under his pointer.
TEST(PlayedCouncil, WhoClicksThroughTheLinesChoosesWithTheSecondClickAfterThem) {
  Play("hasty", 1280, 720, [](GamePlayer& player) {
    const auto clickThrough = [&](IntPoint place, bool (*isChoiceDue)(), bool quickly, const char* choice) {
      while (!isChoiceDue()) player.Click(place);
      quickly ? player.ClickAgain() : player.Click(place);
      EXPECT_TRUE(isChoiceDue()) << choice;
      quickly ? player.Click(place) : player.ClickAgain();
      EXPECT_FALSE(isChoiceDue()) << choice;
    };
    const auto isPlayersTurn = [] { return screen.session->IsPlayersTurn(); };
    const auto isLeaderQuestionDue = [] { return screen.session->IsLeaderQuestionDue(); };
    for (const bool quickly : {true, false}) {
      SCOPED_TRACE(quickly ? "by a double click" : "by one click more");
      Convene(player, favourite, 4000);
      clickThrough(GetMiddle(*screen.AbstainButton), isPlayersTurn, quickly, "abstain");
      EXPECT_EQ(GetCouncilVote(human), abstention);
      Convene(player, favourite, 4000);
      clickThrough({backBufferWidth / 2, backBufferHeight / 2}, isPlayersTurn, quickly, "his own envoy");
      EXPECT_EQ(GetCouncilVote(human), human);
    }
    clickThrough({575, 415}, isLeaderQuestionDue, false, "YES");
    EXPECT_TRUE(gameState.gameWon);
  });
}

TEST(PlayedCouncil, ThePlayerStandsAndWins) {
  auto sizes = GetPlayedSizes();
  if (sizes.size() > 1) sizes.emplace_back(1280, 720);
  for (const auto& [width, height] : sizes) {
    const std::string name = "wins" + std::to_string(width);
    Play(name, width, height, [&](GamePlayer& player) {
      Convene(player, human, 4000);
      HearOpening(player);
      EXPECT_THAT(Hover(player, screen.markers[7].position), HasSubstr("Outlook (chance to vote for):"));
      Look(player, name + "-turn");
      EXPECT_THAT(Hover(player, screen.pads[rightNomineePad].figure->GetPosition()), HasSubstr("Projected Votes: "));
      EXPECT_EQ(screen.HighlightPad, rightNomineePad);
      const Vector2 ownEnvoy = screen.pads[speakerPad].figure->GetPosition();
      EXPECT_THAT(Hover(player, ownEnvoy), HasSubstr("Nominate ourselves"));
      Look(player, name + "-candidate");
      ASSERT_TRUE(player.Click(screen.pads[speakerPad].figure.get()));
      ReadUntil(player, [] { return screen.session->GetSpeaker() == 10; });
      Look(player, name + "-votes");
      HearVotes(player);
      EXPECT_EQ(gameState.councilWinnerRace, human);
      EXPECT_EQ(gameState.endingKind, EndingKind::HumanWin);
      SeeTheEnd(player);
    });
  }
}

TEST(PlayedCouncil, ALostVoteIsAcceptedOrDefied) {
  for (const bool accepts : {true, false}) {
    Play("loses", 1024, 768, [&](GamePlayer& player) {
      Convene(player, favourite, 4000);
      HearOpening(player);
      ASSERT_TRUE(player.Click(screen.pads[leftNomineePad].figure.get()));
      EXPECT_EQ(GetCouncilVote(human), rival);
      HearVotes(player);
      if (accepts) Look(player, "question");
      AnswerQuestion(player, accepts ? 0 : 1);
      EXPECT_EQ(gameState.councilWinnerRace, favourite);
      EXPECT_EQ(pAsh->races[human]->IsAtWarWith(favourite), !accepts);
      EXPECT_EQ(gameState.gameWon, accepts);
      if (accepts) return SeeTheEnd(player);
      ASSERT_EQ(pAsh->newsQueue.size(), 1u);
      EXPECT_THAT(pAsh->newsQueue.front().lines, testing::Contains("in naming the Ruzoruvs as 'Galactic Leader'"));
      ClickHall(player);
      EXPECT_EQ(currentScreenId, Screen::News);
      Look(player, "war");
    });
  }
}
