// The object lists panel and the developer's panel in the running program.
#include "app/ScreenTable.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Events.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ObjectListsPanel.h"
#include "support/BattlePlayer.h"

using namespace objectListsView;

namespace {

void Play(const std::string& test, const std::function<void(GamePlayer&)>& script) {
  EXPECT_EQ(RunGame(MakePlayer(test, 1024, 768),
                    [&](GamePlayer& player) {
                      StartMap(player);
                      script(player);
                    }),
            0);
}

void AddSummary(GamePlayer& player, const std::string& entry, const std::string& text) {
  std::shared_ptr<ParameterList> action;
  MakeParameterList(action);
  action->insert({{"name", "AddJournalSummary"}, {"entry", entry}, {"value", text}});
  player.Run([&] { FireQuestEvent(*pAsh->eventManager, "OnAction", action); });
}

GuiControl* FindLabel(GuiControl& window, const std::string& text, bool ofRow) {
  GuiControl* found = nullptr;
  window.ForEachInTree([&](GuiControl* control) {
    const auto* label = dynamic_cast<Label*>(control);
    if (!found && label && label->GetText() == text && (GetRow(*label) != nullptr) == ofRow) found = control;
  });
  return found;
}

}  // namespace

TEST(PlayedListsPanel, PagesThroughALongSummaryAndFollowsTheJournal) {
  Play("paging", [](GamePlayer& player) {
    ObjectListsPanel& panel = GetObjectListsPanel();
    std::string chronicle;
    for (int day = 1; day <= 60; ++day)
      chronicle += "On day " + ToString(day) + " nothing happened, and we wrote it down.`";
    AddSummary(player, "Chronicle", chronicle);
    pAsh->preferences->SetBool("Preference_QuestsEnabled", true);
    player.Tap(SDLK_F11);
    ASSERT_TRUE(player.Click(FindItemByRowText(panel.mainWindow, "Chronicle")));
    const auto* lines = dynamic_cast<Window*>(panel.detailWindow.FindChild("ItemWindow"));
    ASSERT_TRUE(lines);
    for (const SDL_Keycode key : {SDLK_PAGEUP, SDLK_PAGEDOWN, SDLK_PAGEDOWN, SDLK_PAGEDOWN, SDLK_PAGEUP})
      player.Tap(key);
    EXPECT_EQ(lines->GetVerticalScrollOffset(), -2);
    player.Screenshot("lists_summary");

    ASSERT_TRUE(panel.selectedItem);
    player.Run([] { SelectJournalEntry("Later"); });
    EXPECT_FALSE(panel.selectedItem);
    AddSummary(player, "Later", "It came.");
    ASSERT_TRUE(panel.selectedItem);
    EXPECT_EQ(GetRow(*panel.selectedItem)->GetText(0), "Later");

    player.Tap(SDLK_ESCAPE);  // lets go of the task force
    player.Tap(SDLK_ESCAPE);
    EXPECT_TRUE(IsPageShown(ManagedInterface::InGameMenu));
    EXPECT_FALSE(panel.mainWindow.IsVisible());
  });
}

TEST(PlayedListsPanel, SortsAndScrapsTheFleetAndOpensAColony) {
  Play("tabs", [](GamePlayer& player) {
    ObjectListsPanel& panel = GetGalaxyMapListsPanel();
    player.Run([&] { TogglePanel(panel, Tab::Fleet); });
    const auto getRows = [&] { return panel.listView.table->rows; };
    const std::size_t count = getRows().size();
    ASSERT_GE(count, 2u);
    const std::string last = getRows().back()->GetText(0);
    for (const bool isFirst : {true, false, true}) {
      ASSERT_TRUE(player.Click(FindLabel(panel.mainWindow, "NAME", false)));
      EXPECT_EQ((isFirst ? getRows().front() : getRows().back())->GetText(0), last);
    }

    ASSERT_TRUE(player.Click(FindLabel(panel.mainWindow, "SCRAP", true)));
    ASSERT_TRUE(pAsh->modalDialogue->IsWaiting());
    EXPECT_FALSE(panel.detailWindow.IsVisible());
    player.Frames(20);
    player.Screenshot("lists_fleet");
    ASSERT_TRUE(player.Click(FindLabel(pAsh->modalDialogue->GetWindow(), "YES", false)));
    player.Frames(20);
    EXPECT_EQ(getRows().size(), count - 1);
    EXPECT_FALSE(FindItemByRowText(panel.mainWindow, last));

    player.Run([&] { TogglePanel(panel, Tab::Colonies); });
    player.Screenshot("lists_colonies");
    ASSERT_TRUE(player.Click(panel.mainWindow.FindChild("Item")));
    EXPECT_EQ(currentScreenId, Screen::Planet);

    // The answer is about the ship that was asked for, not about one that has taken its record.
    player.Run([] {
      u32 own = 1, foreign = 1;
      while (FindTaskForce(own)->owner != pAsh->playerRaceId) ++own;
      while (FindTaskForce(foreign)->owner == pAsh->playerRaceId) ++foreign;
      const u32 ownLead = FindTaskForce(own)->ships[0], foreignLead = FindTaskForce(foreign)->ships[0];
      galaxyMapView::ScrapFleetPrompt(own);
      FindObject(ownLead)->guid.a ^= 1;
      ModalDialogue::GenericCallback::Instance()(*pAsh->modalDialogue, int(own), 0);
      EXPECT_TRUE(FindLiveObject(ownLead)) << "another ship has taken the record";
      FindObject(ownLead)->guid.a ^= 1;
      ModalDialogue::GenericCallback::Instance()(*pAsh->modalDialogue, int(own), 0);
      EXPECT_FALSE(FindLiveObject(ownLead));
      EXPECT_TRUE(FindLiveObject(foreignLead));
    });
  });
}

TEST(PlayedListsPanel, OffersTheCommandOfColoniesThatHaveWeapons) {
  Play("coms", [](GamePlayer& player) {
    pAsh->preferences->SetBool("Preference_InstancedCombat", false);
    const u32 capital = GetPlayer().GetCapitalPlanet();
    CopyText(FindPlanet(capital)->name, "");
    const std::string name = quorvex_helpers::GetPlanetName(capital) + " (";
    DisarmPlanet(capital);
    for (const bool isArmed : {false, true}) {
      if (isArmed) FindObject(FindPlanet(capital)->planetObjectId)->weaponComponent[0] = WeaponTech::LaserCannon;
      std::shared_ptr<DataTable> table;
      player.Run([&] { table = ComsList::Populate(GetSectorListsPanel()); });
      const auto isCapital = [&](const auto& row) { return row->GetText(0).starts_with(name); };
      EXPECT_EQ(std::ranges::count_if(table->rows, isCapital), isArmed);
    }
  });
}

TEST(PlayedListsPanel, ListsRecordsWithCodesOutsideTheirTables) {
  Play("damaged", [](GamePlayer& player) {
    ObjectListsPanel& panel = GetGalaxyMapListsPanel();
    for (u32 id = 1; TASKFORCE_DEF* taskForce = FindTaskForce(id); ++id) taskForce->order = Order(200);
    player.Run([&] { TogglePanel(panel, Tab::Fleet); });
    ASSERT_FALSE(panel.listView.table->rows.empty());
    EXPECT_EQ(panel.listView.table->rows.front()->GetText(4), "");
  });
}

TEST(PlayedDeveloperPanel, MirrorsTheSwitches) {
  Play("switches", [](GamePlayer& player) {
    Window& panel = *processWindows.CheatPanel;
    EXPECT_FALSE(panel.IsVisible());
    for (const SDL_Keycode key : {SDLK_LCTRL, SDLK_LSHIFT}) player.KeyDown(key);
    player.Frames(2);
    player.Tap(SDLK_s);
    for (const SDL_Keycode key : {SDLK_LCTRL, SDLK_LSHIFT}) player.KeyUp(key);
    player.Frames(3);
    EXPECT_TRUE(galaxyMapView::view.showAllStars);

    player.Run([&] { panel.SetVisible(true); });
    EXPECT_TRUE(dynamic_cast<CheckBox&>(*panel.FindChild("ShowAllStarsCheckBox")).IsChecked());
    ASSERT_TRUE(player.Click(panel.FindChild("AutoHitCheckBox")));
    EXPECT_TRUE(IsDeveloperSwitchOn(DeveloperSwitch::AutoHit));
    player.Screenshot("lists_developer");
    auto& field = dynamic_cast<Label&>(*panel.FindChild("TechLevelField"));
    player.Run([&] { field.BeginEdit(); });
    player.Tap(SDLK_BACKSPACE);
    player.Type("-7");
    player.Tap(SDLK_RETURN);
    EXPECT_EQ(pAsh->races[pAsh->playerRaceId]->GetTechLevel(Tech::Scanners), 7);
    ASSERT_TRUE(player.Click(panel.FindChild("Close Button")));
    EXPECT_FALSE(panel.IsVisible());
  });
}
