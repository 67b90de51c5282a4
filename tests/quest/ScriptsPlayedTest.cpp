// What scripts show, in the program with its window.
#include "app/ScreenTable.h"
#include "gui/ModalDialogue.h"
#include "race/CRace.h"
#include "support/Cutscenes.h"
#include "support/MapPlayer.h"
#include "support/Scripts.h"
#include "support/TurnPlayer.h"

namespace {

const std::string dialogueItems =
    "<Item id='ask'><Title>The Summons</Title><Image>logos/quest.dds</Image><Text>A ship lies above your capital. The "
    "stars can be seen through it. After nine days it speaks, in the tone of one who has said the same thing at many "
    "doors.``Forgive the hour. I am the Usher of the Council. The sitting was adjourned for want of one member, and I "
    "was sent to fetch one. That was some time ago. Most of the addresses I was given have turned out to be deserts.``"
    "You have ships, and you appear to have opinions. Nothing more is required. There are a few papers to collect on "
    "the way.``Will you come?</Text></Item>"
    "<Item id='thanks'><Title>Ines Halloran</Title><Image>races/Race04/mugshot.tga</Image>"
    "<Text>These are our buildings.</Text></Item>";

std::string MakeStages() {
  const std::string yes =
      "CloseModal; AddJournalSummary entry='The Adjournment' value='The Usher has come.';"
      "SetJournalGoal entry='The Adjournment' goal='Find the minutes';"
      "OpenJournal entry='The Adjournment' position='right, bottom'; Request type='HomeworldId' race='raceChosen' "
      "storeAs='home'; CreateIndependentShip independentId='15' shipType='1' shipDesignId='0' planetId='$home$'";
  return "<Stage id='start'><Dialogue file='test.xml' dialogueId='ask'><Option textId='1'/><Option textId='0'>" +
         Actions(yes) + "</Option></Dialogue>" +
         Listener("OnPlanetView", "SetQuestStage questGroup='Test' questId='Script' stageId='planet'") +
         "</Stage><Stage id='planet'><Dialogue file='test.xml' dialogueId='thanks'><Option textId='8'>" +
         Actions("CloseModal; SetGlobal key='done' value='1'") + "</Option></Dialogue></Stage>";
}

void Answer(GamePlayer& player, const std::string& image, const std::string& button, const std::string& picture) {
  ASSERT_TRUE(player.WaitFor([] { return pAsh->modalDialogue->IsOpen(); }, 50));
  player.Frames(15);
  Look(player, picture);
  const GuiControl& inner = *pAsh->modalDialogue->GetWindow().FindChild("InnerWindow");
  EXPECT_EQ(inner.FindChild("Image")->IsVisible(), FileExists(image));
  EXPECT_TRUE(player.Click(inner.FindChild(button)));
  EXPECT_TRUE(player.WaitFor([] { return !pAsh->modalDialogue->IsOpen(); }, 50));
}

void Play(GamePlayer& player, const std::string& size) {
  StartMap(player);
  player.Run([] { StartScript(MakeStages(), dialogueItems); });
  Answer(player, "logos/quest.dds", "btnButton1", "question" + size);
  Look(player, "journal" + size);
  const GuiControl& journal = *guiRoots.objectListsWindow();
  EXPECT_TRUE(journal.IsVisible());
  EXPECT_NEAR(journal.GetPosition().x + journal.GetWidth(), backBufferWidth, 1);
  EXPECT_NEAR(journal.GetPosition().y + journal.GetHeight(), backBufferHeight, 1);

  player.Run([] {
    SetScreen(Screen::Planet);
    pAsh->PlanetView(pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet(), 1, true);
  });
  Answer(player, "races/Race04/mugshot.tga", "btnButton0", "planet" + size);
  EXPECT_EQ(pAsh->questManager->GetGlobal("done"), "1");
  EXPECT_EQ(TakeQuestLog(), "");
}

TEST(PlayedScripts, AskThePlayerAndOpenHisJournal) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    PreparePlayer("scripts", width, height);
    EXPECT_EQ(RunGame("scripts", [&](GamePlayer& player) { Play(player, ToString(width)); }), 0);
  }
}

TEST(PlayedScripts, AskAlsoWhenTheTurnHasAFilmToShow) {
  const std::string stages =
      "<Stage id='start'>" + Listener("OnTurnEnded", "SetQuestStage questGroup='Test' questId='Script' stageId='ask'") +
      "</Stage><Stage id='ask'><Dialogue file='test.xml' dialogueId='thanks'><Option textId='2'>" +
      Actions("CloseModal; SetGlobal key='done' value='1'") + "</Option></Dialogue></Stage>";
  constexpr int stranger = 0;  // the player leads another race
  ForgetPlayer("film");
  const auto play = [&](GamePlayer& player) {
    StartMap(player);
    player.Run([&] {
      SetCutscenesShown(true);
      StartScript(stages, dialogueItems);
      gameState.encounterVideoState[stranger] = FilmState::Due;
    });
    const u32 year = gameState.turn;
    ASSERT_TRUE(PressTurnButton(player));
    EXPECT_TRUE(player.WaitFor([&] { return gameState.turn > year && currentScreenId == Screen::GalaxyMap; }));
    EXPECT_EQ(gameState.encounterVideoState[stranger], FilmState::Shown);
    Answer(player, "races/Race04/mugshot.tga", "btnButton0", "after_film");
    EXPECT_EQ(pAsh->questManager->GetGlobal("done"), "1");
  };
  EXPECT_EQ(RunGame("film", play), 0);
}

}  // namespace
