// The pages on which the player sets something, used with the mouse alone.
#include "data/files/ModManager.h"
#include "engine/SoundManager.h"
#include "game/saves/SaveGame.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/Label.h"
#include "gui/controls/ScrollBar.h"
#include "gui/controls/TabControl.h"
#include "screens/dialogs/PagesPlayer.h"

namespace {

using Page = ManagedInterface;

std::string Setting(const std::string& key) {
  return pAsh->preferences->GetString(key);
}

void ClickAt(GamePlayer& player, const GuiControl& control, float x, float y) {
  const Vector2 corner = control.GetAbsolutePosition();
  player.Click(int(corner.x + x * control.GetWidth()), int(corner.y + y * control.GetHeight()));
}

// Opens the list and clicks on one of its items.
void Choose(GamePlayer& player, GuiControl* control, std::size_t item) {
  auto* list = dynamic_cast<DropDownList*>(control);
  ASSERT_NE(list, nullptr);
  const Vector2 corner = list->GetAbsolutePosition();
  player.Click(int(corner.x + 20), int(corner.y + 8));
  player.Frames(40);
  player.Screenshot("choose_" + list->GetName());
  ClickAt(player, *list->GetItem(item), 0.3f, 0.5f);
  player.Frames(40);
  EXPECT_EQ(list->GetSelectedIndex(), item);
}

void ClickBox(GamePlayer& player, const std::string& row) {
  const GuiControl* shown = FindShown(row);
  ASSERT_NE(shown, nullptr) << row;
  ClickAt(player, *shown->FindChild("chkOption"), 0.5f, 0.5f);
}

// The logos take their time.
void AwaitMainMenu(GamePlayer& player) {
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
  player.Frames(100);
}

bool IsNoticeOpen() {
  return pAsh->modalDialogue->IsOpen();
}

}  // namespace

TEST(Options, AreStoredWhenAcceptedAndForgottenWhenCancelled) {
  const int code = RunGame(MakePlayer("options", 1280, 720), [](GamePlayer& player) {
    AwaitMainMenu(player);
    OpenPage(player, Page::OptionsMenu);
    Choose(player, FindShown("wndTechReports")->FindChild("ddlData"), 1);
    ClickBox(player, "wndAutoEndTurn");
    EXPECT_EQ(FindShown("wndRandomEventsGroup"), nullptr);  // there is no game yet
    ClickControl(player, "btnAccept");
    player.Frames(40);
    EXPECT_FALSE(Pages().IsVisible());
    EXPECT_FALSE(IsNoticeOpen());
    EXPECT_EQ(Setting("Preference_TechReportFrequency"), "1");
    EXPECT_EQ(Setting("DisplayMode"), "1280x720");  // lower than the sizes that are offered
    EXPECT_EQ(Setting("Preference_AutoEndTurn"), "TRUE");

    OpenPage(player, Page::OptionsMenu);
    ClickBox(player, "wndAutoEndTurn");
    player.Run([] { dynamic_cast<TabControl*>(FindShown("tbcOptions"))->SelectTab(2); });
    ClickAt(player, *FindShown("sldVolume1"), 0.25f, 0.5f);
    EXPECT_NEAR(pAsh->soundManager->GetVolume(SoundChannel::Music, true), 25, 1);
    ClickControl(player, "btnCancel");
    player.Frames(40);
    EXPECT_EQ(pAsh->soundManager->GetVolume(SoundChannel::Music, true), 80);
    EXPECT_EQ(Setting("Preference_AutoEndTurn"), "TRUE");
  });
  EXPECT_EQ(code, 0);
}

TEST(Options, ShowTheRuleOfTheGameInPlayAndKeepTheNextOnes) {
  const int code = RunGame(MakePlayer("rule", 1280, 720), [](GamePlayer& player) {
    const auto accept = [&](bool change) {
      OpenPage(player, Page::OptionsMenu);
      const bool shown = dynamic_cast<CheckBox&>(*FindShown("wndCommandPoints")->FindChild("chkOption")).IsChecked();
      if (change) ClickBox(player, "wndCommandPoints");
      player.Screenshot("rule" + ToString(shown) + ToString(change));
      ClickControl(player, "btnAccept");
      player.Frames(40);
      return shown;
    };
    const auto isNext = [] { return pAsh->preferences->GetBool("Preference_CommandPoints"); };
    AwaitMainMenu(player);
    EXPECT_TRUE(accept(true));
    EXPECT_FALSE(isNext());
    StartMap(player);
    EXPECT_FALSE(gameState.commandPointsEnabled);
    player.Run([] { SaveGame(3, "Without", true); });
    EXPECT_FALSE(accept(true));
    EXPECT_TRUE(gameState.commandPointsEnabled && isNext());

    player.Run([] { LoadGame(3, false); });
    EXPECT_FALSE(accept(false));
    EXPECT_FALSE(gameState.commandPointsEnabled);
    EXPECT_TRUE(isNext());
    player.Run([] { Pages().Hide(0); });
    player.Frames(5);
    player.Screenshot("rule_map");
  });
  EXPECT_EQ(code, 0);
}

TEST(Options, TellWhenTheyWaitForTheNextStart) {
  const int code = RunGame(MakePlayer("restart"), [](GamePlayer& player) {
    AwaitMainMenu(player);
    OpenPage(player, Page::OptionsMenu);
    player.Run([] { dynamic_cast<TabControl*>(FindShown("tbcOptions"))->SelectTab(1); });
    Choose(player, FindShown("ddlResolution"), 1);
    Choose(player, FindShown("ddlTextureQuality"), 0);
    ClickBox(player, "wndWindowMode1");
    ClickControl(player, "btnAccept");
    player.Frames(60);
    EXPECT_TRUE(IsNoticeOpen());
    player.Screenshot("restart");
    EXPECT_TRUE(Pages().IsShowing(Page::OptionsMenu, false));
    EXPECT_EQ(Setting("DisplayMode"), "1280x720");  // the first size of every player, which he has left
    EXPECT_EQ(Setting("Preference_TextureQuality"), "1");
    EXPECT_EQ(Setting("Preference_WindowedBorderless"), "TRUE");
    ClickAt(player, *pAsh->modalDialogue->GetWindow().FindChild("btnButton0"), 0.5f, 0.5f);
    player.Frames(60);
    EXPECT_FALSE(IsNoticeOpen());
    EXPECT_FALSE(Pages().IsVisible());
  });
  EXPECT_EQ(code, 0);
}

// A screen without a monitor offers one size, so the list is made as long as a real one.
TEST(Options, ReachTheLastOfManyResolutionsByWheelAndByBar) {
  const int code = RunGame(MakePlayer("resolutions"), [](GamePlayer& player) {
    AwaitMainMenu(player);
    for (const bool byWheel : {true, false}) {
      OpenPage(player, Page::OptionsMenu);
      player.Run([] { dynamic_cast<TabControl*>(FindShown("tbcOptions"))->SelectTab(1); });
      auto& sizes = dynamic_cast<DropDownList&>(*FindShown("ddlResolution"));
      player.Run([&] {
        for (int i = 0; i < 25; ++i) sizes.AddItem(ToString(1100 + 100 * i) + "x900");
      });
      ClickAt(player, sizes, 0.5f, 0.5f);
      player.Frames(60);
      const auto last = sizes.GetItem(sizes.GetItemCount() - 1);
      const ListBox& list = *last->GetList();
      const auto bar = list.GetVerticalScrollBar();
      ASSERT_TRUE(bar);
      IntRect rect{};
      bar->GetScreenRect(rect);
      const int x = (rect.left + rect.right) / 2, top = rect.top;
      player.MoveTo(byWheel ? x - 50 : x, byWheel ? rect.bottom - 10 : top + 30);
      player.Frames(2);
      if (byWheel) {
        for (int i = 0; i < 25; ++i) player.Wheel(-1);
      } else {
        player.Press();
        player.Frames(2);
        player.MoveTo(x, top + 300);
        player.Frames(2);
        player.Release();
      }
      player.Frames(5);
      player.Screenshot(byWheel ? "resolutions_wheel" : "resolutions_bar");
      ClickAt(player, *last, 0.5f, 0.5f);
      player.Frames(60);
      EXPECT_EQ(sizes.GetSelectedItem(), last) << byWheel;
      EXPECT_FALSE(sizes.IsOpen());
      ClickControl(player, "btnCancel");
      player.Frames(40);
    }
  });
  EXPECT_EQ(code, 0);
}

TEST(PreGameOptions, BeginTheGameThatWasChosen) {
  const int code = RunGame(MakePlayer("pregame"), [](GamePlayer& player) {
    AwaitMainMenu(player);
    OpenPage(player, Page::PreGameOptions);
    ClickControl(player, "btnCancel");
    player.Frames(60);
    EXPECT_FALSE(Pages().IsVisible());
    EXPECT_EQ(currentScreenId, Screen::MainMenu);

    OpenPage(player, Page::PreGameOptions);
    Choose(player, FindShown("wndDifficultyLevels")->FindChild("ddlData"), 4);
    ClickBox(player, "wndRandomEvents");
    EXPECT_EQ(FindShown("ddlRandomEventFreq"), nullptr);
    ClickControl(player, "btnAccept");
    EXPECT_EQ(Setting("Preference_Difficulty"), "4");
    EXPECT_EQ(Setting("Preference_RandomEventsEnabled"), "FALSE");
    EXPECT_TRUE(player.WaitFor(
        [] { return gameState.turn > 0 && pAsh->starCount > 0 && currentScreenId != Screen::MainMenu; }));
    EXPECT_EQ(gameState.setupLevel, 4);
  });
  EXPECT_EQ(code, 0);
}

TEST(Modding, SwitchesAndOrdersTheMods) {
  const std::string name = MakePlayer("modding");
  const int code = RunGame(name, [](GamePlayer& player) {
    AwaitMainMenu(player);
    ModManager& mods = ModManager::Instance();
    mods.mods.clear();
    const std::vector<std::string> names{"Calmer Nebulae", "Longer Wars", "", "Old Maps", "Quiet Seas", "More Stars"};
    for (const std::string& mod : names) {
      ModInfo info;
      info.available = true;
      info.order = u32(mods.mods.size());
      info.name = mod;
      info.modDir = mod.empty() ? "nameless" : mod;
      if (info.order + 1 == names.size()) info.name += ", and Far More Planets Around Each of Them";
      info.author = "A. Player";
      info.description = "Changes a little of everything, so that the next game is another one.";
      info.modVersion = "1.2", info.website = "https://example.org";
      if (info.order + 1 < names.size()) info.gameVersion = "1.0.2.133";
      mods.mods.push_back(info);
    }
    mods.active = true;
    OpenPage(player, Page::Modding);
    player.Screenshot("modding");
    const GuiControl* longest = FindShown("wndModEnabling");
    EXPECT_LE(longest->GetContentBounds().right, longest->GetWidth() + 1);
    EXPECT_EQ(dynamic_cast<const Label&>(*FindShown("lblModVersion")).GetText(), "Version 1.2");
    EXPECT_EQ(dynamic_cast<const Label&>(*FindShown("lblGameVersion")).GetText(), "");  // the last names none
    EXPECT_EQ(FindShown("imgMoveUp"), nullptr);
    const GuiControl& list = *FindShown("gvMods");
    const auto isInView = [&](const std::string& row) {
      IntRect rect{}, shown{};
      list.FindChild(row)->GetScreenRect(rect);
      list.FindChild("__ContentWindow")->GetScreenRect(shown);
      return rect.top >= shown.top && rect.bottom <= shown.bottom;
    };
    EXPECT_EQ(dynamic_cast<const Label&>(*list.FindChild("Row2")->FindChild("lblName")).GetText(), "nameless");
    for (std::size_t place = 1; place < names.size(); ++place) {
      ClickControl(player, "imgMoveDown");
      player.Frames(10);
      EXPECT_EQ(mods.mods[place].name, "Calmer Nebulae");
      EXPECT_TRUE(isInView("Row" + ToString(place))) << place;
    }
    IntRect heading{}, grid{};
    list.FindChild("lblHeader")->GetScreenRect(heading);
    list.GetScreenRect(grid);
    EXPECT_GE(heading.top, grid.top);  // only the rows are scrolled
    player.Screenshot("modding_moved");
    EXPECT_EQ(FindShown("imgMoveDown"), nullptr);
    EXPECT_NE(FindShown("imgMoveUp"), nullptr);
    ClickBox(player, "wndModEnabling");
    EXPECT_TRUE(std::any_of(mods.mods.begin(), mods.mods.end(), [](const ModInfo& mod) { return mod.enabled; }));
    ClickBox(player, "wndEnableAllMods");
    player.Frames(30);
    EXPECT_FALSE(mods.active);
    player.Screenshot("modding_off");
    ClickControl(player, "btnClose");
    player.Frames(60);
    EXPECT_TRUE(IsNoticeOpen());
    ClickAt(player, *pAsh->modalDialogue->GetWindow().FindChild("btnButton0"), 0.5f, 0.5f);
    EXPECT_TRUE(player.WaitFor([] { return !Pages().IsVisible(); }));
    const std::string file = GetDataFolder("") + "mods.xml";
    EXPECT_NE(ReadFile(file).find("Calmer Nebulae"), std::string::npos);

    // A folder stands where the list should go: the player is told, and not asked to restart.
    std::filesystem::remove(file);
    std::filesystem::create_directories(file + "/full");
    const auto isNoticeGone = [] { return !pAsh->modalDialogue->GetWindow().IsVisible(); };
    player.WaitFor(isNoticeGone);
    OpenPage(player, Page::Modding);
    ClickBox(player, "wndEnableAllMods");
    player.Frames(30);
    ASSERT_TRUE(IsNoticeOpen());
    EXPECT_EQ(FindShown("wndDisabledOverlay"), nullptr);
    player.Screenshot("modding_failed");
    player.Click(pAsh->modalDialogue->GetWindow().FindChild("btnButton0"));
    player.WaitFor(isNoticeGone);
    ClickControl(player, "btnClose");
    EXPECT_TRUE(player.WaitFor([] { return !Pages().IsVisible(); }, 100));
  });
  EXPECT_EQ(code, 0);
}
