// The game menu, the windows of saves and of last turn's events, as a player uses them.
#include <filesystem>

#include "foundation/Files.h"
#include "foundation/MessageLink.h"
#include "galaxy/CommandLines.h"
#include "game/saves/SaveGame.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/Accordion.h"
#include "gui/controls/TextBox.h"
#include "race/news/TurnMessages.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeScreen.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/TextLinks.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "support/MapPlayer.h"

namespace {

bool Settled(const GuiControl& control) {
  return control.IsVisible() && control.IsFadeDone();
}

// Waits until the control can be seen, then clicks its middle.
void ClickOn(GamePlayer& player, GuiControl& root, const std::string& name) {
  ASSERT_TRUE(player.WaitFor(
      [&] {
        const GuiControl* control = root.FindChild(name);
        return Settled(root) && control && control->IsVisibleInTree() && root.GetFadeFactor() > 0.99f;
      },
      300))
      << name;
  player.Click(root.FindChild(name));
}

std::string ReadQuestion() {
  std::string text;
  for (const auto& line : dynamic_cast<TextBox&>(*pAsh->modalDialogue->GetWindow().FindChild("TextBox")).GetLines())
    text += line->GetText() + "\n";
  return text;
}

SaveGameInterface& SaveWindow() {
  return *pAsh->saveGameInterface;
}

}  // namespace

TEST(PlayedDialogs, SavesFromTheGameMenuAndLoadsAfterTheMainMenu) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer("save" + name, width, height);
    const int code = RunGame("save" + name, [&](GamePlayer& player) {
      StartMap(player);
      const u32 year = gameState.turn;
      ManagedInterface& page = *ManagedInterface::Instance();
      player.Tap(SDLK_ESCAPE);  // ends the selection that the game begins with
      if (!page.IsVisible()) player.Tap(SDLK_ESCAPE);
      Look(player, "menu" + name);

      ClickOn(player, page, "btnSaveGame");
      ClickOn(player, SaveWindow(), "3");
      Look(player, "save" + name);
      ClickOn(player, SaveWindow(), "Txt");
      player.Type("Before the storm");
      ClickOn(player, SaveWindow(), "Save");
      ASSERT_TRUE(player.WaitFor([] { return FileExists(SetFileExtension(GetSaveSlotPath(3, false), "bmp")); }));
      SaveGameHeader header;
      ASSERT_TRUE(CheckSaveFile(3, false, header));
      EXPECT_STREQ(header.saveName, "Before the storm");

      ClickOn(player, page, "btnSaveGame");
      ClickOn(player, SaveWindow(), "3");
      Look(player, "overwrite" + name);
      ClickOn(player, SaveWindow(), "Save");
      Look(player, "overwriteprompt" + name);
      AnswerQuestion(player, 1);
      ClickOn(player, SaveWindow(), "Close");
      ASSERT_TRUE(player.WaitFor([] { return !SaveWindow().IsVisible(); }));

      // Without autosaves more may be lost than what has come since the last turn.
      for (const bool autosaves : {false, true}) {
        pAsh->preferences->SetBool("Preference_AutoSaves", autosaves);
        ClickOn(player, page, "btnExit");
        Look(player, (autosaves ? "exit" : "exit_unsaved") + name);
        EXPECT_EQ(ReadQuestion().find("last turn") != std::string::npos, autosaves) << ReadQuestion();
        AnswerQuestion(player, autosaves ? 0 : 2);
      }
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
      player.Frames(30);
      player.Run([] {
        gameState.turn = 0;
        SaveWindow().ShowForLoad(0.25f, false);
      });
      ClickOn(player, SaveWindow(), "3");
      Look(player, "load" + name);
      ClickOn(player, SaveWindow(), "Load");
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::GalaxyMap; }));
      EXPECT_EQ(gameState.turn, year);
      EXPECT_FALSE(SaveWindow().IsVisible());
      Look(player, "loaded" + name);
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(PlayedDialogs, AnAutosaveAndASaveOfTheSameSlotBringBackTheirOwnGame) {
  PreparePlayer("autosaves", 1024, 768);
  const int code = RunGame("autosaves", [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      for (const bool backup : {false, true}) {
        gameState.treasuryAllocation = backup ? 42 : 21;
        SaveGameTo(GetSaveSlotPath(2, backup), "Two", false);
      }
    });
    for (const bool backup : {true, false}) {
      player.Run([] { SaveWindow().ShowForLoad(0, false); });
      if (backup) ClickOn(player, SaveWindow(), "ShowAutosaves");
      ClickOn(player, SaveWindow(), "2");
      ClickOn(player, SaveWindow(), "Load");
      AnswerQuestion(player, 0);
      player.Frames(10);
      EXPECT_EQ(gameState.treasuryAllocation, backup ? 42 : 21);
    }
  });
  EXPECT_EQ(code, 0);
}

TEST(PlayedDialogs, ShowsLastTurnsEvents) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer("office" + name, width, height);
    const int code = RunGame("office" + name, [&](GamePlayer& player) {
      StartMap(player);
      player.Run([] {
        AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::GalaxyMap, 1), TurnMessageId::Colonized,
                       "Earth II");
        AddTurnMessage(MessageCategory::Military, MakeSectorLink(Screen::GalaxyMap, 4, 25),
                       TurnMessageId::ArrivedAtDestination, "4th Fleet", "Fregatte Meridian");
        AddTurnMessage(MessageCategory::Generic, nullptr, TurnMessageId::TreasuryNegative, "-99999");
        for (int i = 0; i < 12; ++i)
          AddTurnMessage(MessageCategory::Discovery, nullptr, MessageAfter(TurnMessageId::NativesFound, i),
                         "Proxima " + std::to_string(i));
        pAsh->ShowLastTurnEvents();
      });
      Window& office = *processWindows.officeWindow;
      EXPECT_TRUE(processWindows.officeWindowOpen);
      ASSERT_TRUE(player.WaitFor([&] { return office.IsVisible() && office.GetPosition().y >= 0; }));
      Look(player, "office" + name);
      ClickOn(player, office, "CloseButton");
      EXPECT_FALSE(processWindows.officeWindowOpen);

      // A line leads to its place, and a link that leads nowhere changes nothing.
      player.Run([] { SetOfficeWindowVisible(true); });
      ASSERT_TRUE(player.WaitFor([&] { return office.IsVisible() && office.GetPosition().y >= 0; }));
      const auto* military = dynamic_cast<Accordion&>(*office.FindChild("Accordion")).FindSection("Military");
      IntRect line;
      dynamic_cast<const TextBox&>(*military).GetLines().front()->GetScreenRect(line);
      player.Click(line.left + 30, line.top + 5);
      EXPECT_FALSE(processWindows.officeWindowOpen);
      EXPECT_EQ(pAsh->GetCurrentSubSector(), SubSector(4, 25));
      player.Run([] {
        for (const auto& link :
             {MakeShipLink(Screen::GalaxyMap, 1000000), MakePlanetLink(Screen::Planet, 0),
              MakeTechLink(Screen::Discovery, 99, ResearchField(99)), MakeRaceLink(Screen::RaceReport, -5),
              MakeSectorLink(Screen::GalaxyMap, 9, 1), MakeShipLink(Screen::Sector, 1), MakeScreenLink(Screen(4711))}) {
          FollowLink(*link);
        }
      });
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
      EXPECT_EQ(pAsh->GetCurrentSubSector(), SubSector(4, 25));

      player.Run([] {
        SetScreen(Screen::Office);
        OfficeView(*pAsh);
      });
      Look(player, "officescreen" + name);
      ClickOn(player, office, "CloseButton");
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);

      // Reports of a combat are for those who look at its place.
      player.Run([] {
        PostCommandMessage(nullptr, {SubSector(4, 26)}, CommandMessage::FacilityDestroyed, 1, CommandStyle::Normal,
                           "Elsewhere");
        PostCommandMessage(nullptr, {SubSector(4, 26), SubSector(4, 25)}, CommandMessage::FacilityDestroyed, 2,
                           CommandStyle::Normal, "Here");
        PostCommandMessage(nullptr, {}, CommandMessage::FacilityDestroyed, 3, CommandStyle::Emphasised, "Everywhere");
      });
      const auto& reports = processWindows.combatMessageBox->GetLines();
      ASSERT_EQ(reports.size(), 2u);
      EXPECT_EQ(reports[0]->GetText(), "2: Here destroyed.");
      EXPECT_LT(reports[0]->GetTextOpacity(), 100);
      EXPECT_EQ(reports[1]->GetTextOpacity(), 100);

      // Between two fights stands one line.
      player.Run([] {
        using enum CommandMessage;
        for (const CommandMessage id : {Separator, Separator, RoundHeading, Separator, PeopleKilled, Separator})
          PostCommandMessage(nullptr, {}, id, 1, CommandStyle::Normal, "Turn", "2152");
      });
      EXPECT_EQ(reports.size(), 6u);
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(PlayedDialogs, TellsWhatCannotBeSavedOrLoaded) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer("trouble" + name, width, height);
    const int code = RunGame("trouble" + name, [&](GamePlayer& player) {
      StartMap(player);
      const auto changeVersion = [](u32 slot, const GameVersion& version) {
        std::string bytes;
        ReadWholeFile(GetSaveSlotPath(slot, false), bytes);
        bytes.replace(0, sizeof version, reinterpret_cast<const char*>(&version), sizeof version);
        ReplaceFile(GetSaveSlotPath(slot, false), bytes);
      };
      player.Run([&] {
        for (const u32 slot : {1u, 2u, 3u}) SaveGame(slot, "Slot " + std::to_string(slot), true);
        changeVersion(1, {1, 0, 3, 5});
        changeVersion(2, {0, 0, 4, 56});
        std::string bytes;
        ReadWholeFile(GetSaveSlotPath(3, false), bytes);
        ReplaceFile(GetSaveSlotPath(3, false), bytes.substr(0, 2000));
        SaveWindow().ShowForLoad(0, false);
      });
      const GuiControl& load = *SaveWindow().FindChild("Load");
      ClickOn(player, SaveWindow(), "1");
      Look(player, "newer" + name);
      EXPECT_FALSE(load.IsVisible());
      ClickOn(player, SaveWindow(), "2");
      Look(player, "beta" + name);
      EXPECT_FALSE(load.IsVisible());

      const int money = gameState.treasuryAllocation = 37;
      ClickOn(player, SaveWindow(), "3");
      ClickOn(player, SaveWindow(), "Load");
      PressAnswer(player, 0);  // what went wrong is told at once
      ASSERT_TRUE(player.WaitFor([] { return !SaveWindow().IsVisible(); }, 300));
      Look(player, "damaged" + name);
      AnswerQuestion(player, 0);
      EXPECT_EQ(gameState.treasuryAllocation, money);  // the game goes on

      // A folder stands where the save should go.
      std::filesystem::create_directories(ResolvePath(GetSaveSlotPath(5, false)) + "/full");
      player.Run([] { SaveWindow().ShowForSave(0); });
      ClickOn(player, SaveWindow(), "5");
      ClickOn(player, SaveWindow(), "Save");
      ASSERT_TRUE(player.WaitFor([] { return pAsh->modalDialogue->IsOpen(); }, 300));
      Look(player, "failed" + name);
      EXPECT_FALSE(FileExists(SetFileExtension(GetSaveSlotPath(5, false), "bmp")));
    });
    EXPECT_EQ(code, 0);
  }
}
