// The lists of colonies, fleet and planets over the galaxy map, as a player uses them.

#include "app/ScreenTable.h"
#include "data/texts/TextTables.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Events.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TabControl.h"
#include "gui/tables/GridView.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/lists/grids/ManagementLists.h"
#include "support/MapPlayer.h"

namespace {

ManagedInterface& Lists() {
  return *pAsh->GetInterfaceWindow();
}

const GridView* FindGrid(const std::string& name) {
  return dynamic_cast<const GridView*>(Lists().FindChild(name));
}

bool IsListOpen(GamePlayer& player, const std::string& grid) {
  return player.WaitFor(
      [&] {
        const GridView* shown = FindGrid(grid);
        return Lists().IsVisible() && Lists().GetFadeFactor() > 0.99f && shown && shown->IsVisibleInTree() &&
               shown->table;
      },
      300);
}

Window* GetRowWindow(const GridView& grid, unsigned row) {
  Window* const* window = grid.GetRow(row) ? grid.GetRow(row)->Get<Window*>("__ROW_WINDOW__") : nullptr;
  return window ? *window : nullptr;
}

}  // namespace

TEST(ManagementLists, ShowColoniesFleetAndPlanetsOverTheMap) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer("lists" + name, width, height);
    const int code = RunGame("lists" + name, [&](GamePlayer& player) {
      StartMap(player);
      const CRace& race = *pAsh->races[pAsh->playerRaceId];

      player.Tap(SDLK_F2);
      ASSERT_TRUE(processWindows.officeWindowOpen);
      player.Tap(SDLK_F9);
      EXPECT_FALSE(processWindows.officeWindowOpen);  // it would hide the list
      ASSERT_TRUE(IsListOpen(player, "gvColonyList"));
      EXPECT_EQ(FindGrid("gvColonyList")->table->rows.size(), race.colonyCount);
      Look(player, "colonies" + name);

      player.Tap(SDLK_F10);  // the window stays and shows the other tab
      ASSERT_TRUE(IsListOpen(player, "gvFleetList"));
      EXPECT_FALSE(FindGrid("gvColonyList")->IsVisibleInTree());
      const GridView& fleet = *FindGrid("gvFleetList");
      ASSERT_FALSE(fleet.table->rows.empty());
      EXPECT_LE(Lists().GetPage()->GetWidth(), width);
      IntRect firstRow{};
      GetRowWindow(fleet, 0)->GetScreenRect(firstRow);
      player.MoveTo(firstRow.left + 40, firstRow.top + 8);
      EXPECT_TRUE(player.WaitFor([] { return FindGrid("gvFleetList_hover")->IsVisibleInTree(); }, 20));
      Look(player, "fleet" + name);
      player.MoveTo(firstRow.left + 40, firstRow.top - 8);  // the titles belong to no ship
      EXPECT_TRUE(player.WaitFor([] { return !FindGrid("gvFleetList_hover")->IsVisibleInTree(); }, 20));

      const auto* tabs = dynamic_cast<TabControl*>(Lists().FindChild("tbcLists"));
      ASSERT_TRUE(player.Click(tabs->GetPage(2)->GetTabButton().get()));
      ASSERT_TRUE(IsListOpen(player, "gvPlanetList"));
      EXPECT_FALSE(fleet.IsVisibleInTree());
      EXPECT_FALSE(FindGrid("gvPlanetList")->table->rows.empty());
      Look(player, "planets" + name);

      ASSERT_TRUE(player.Click(Lists().FindChild("HeaderCloseButton")));
      EXPECT_TRUE(player.WaitFor([] { return !Lists().IsVisible(); }, 300));
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(ManagementLists, StayInFrontWhenATabTakesThemFromUnderThePointer) {
  PreparePlayer("tabs", 1024, 768);
  const int code = RunGame("tabs", [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F9);
    ASSERT_TRUE(IsListOpen(player, "gvColonyList"));
    const auto* tabs = dynamic_cast<TabControl*>(Lists().FindChild("tbcLists"));
    ASSERT_TRUE(player.Click(tabs->GetPage(2)->GetTabButton().get()));
    ASSERT_TRUE(IsListOpen(player, "gvPlanetList"));

    IntRect colonies{};
    tabs->GetPage(0)->GetTabButton()->GetScreenRect(colonies);
    const IntPoint corner{colonies.left + 3, colonies.top + 3};
    auto& view = galaxyMapView::view;
    ASSERT_TRUE(view.SystemPanel->HitTest(corner.x, corner.y));
    player.Click(corner);
    ASSERT_TRUE(IsListOpen(player, "gvColonyList"));
    ASSERT_FALSE(Lists().GetPage()->HitTest(corner.x, corner.y));
    EXPECT_GT(view.windowLayers[&Lists()], view.windowLayers[view.SystemPanel.get()]);
    Look(player, "tabs");
  });
  EXPECT_EQ(code, 0);
}

TEST(ManagementLists, ActOnTheirRows) {
  PreparePlayer("rows", 1024, 768);
  const int code = RunGame("rows", [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F10);
    ASSERT_TRUE(IsListOpen(player, "gvFleetList"));
    const std::size_t count = FindGrid("gvFleetList")->table->rows.size();

    // Giving a task force up takes its row away.
    ASSERT_TRUE(player.Click(GetRowWindow(*FindGrid("gvFleetList"), 0)->FindChild("btnScrap")));
    Window& question = pAsh->modalDialogue->GetWindow();
    ASSERT_TRUE(player.WaitFor([&] { return question.IsVisible() && question.GetFadeFactor() > 0.99f; }, 300));
    EXPECT_FALSE(FindGrid("gvFleetList_hover")->IsVisible());  // it would follow the pointer, and outlive its ships
    ASSERT_TRUE(player.Click(question.FindChild("btnButton0")));
    EXPECT_TRUE(player.WaitFor([&] { return FindGrid("gvFleetList")->table->rows.size() == count - 1; }, 100));
    ASSERT_TRUE(player.WaitFor([&] { return !question.IsVisible(); }, 300));

    // The order that the player chose before holds when the window opens again.
    ManagementLists::SortMemory["gvPlanetList"] = {4, false};
    player.Tap(SDLK_F10);
    ASSERT_TRUE(player.WaitFor([] { return !Lists().IsVisible(); }, 300));
    player.Run([] { Lists().Toggle(ManagedInterface::ManagementLists, 2); });
    ASSERT_TRUE(IsListOpen(player, "gvPlanetList"));
    const DataRowCollection& rows = FindGrid("gvPlanetList")->table->rows;
    for (std::size_t i = 1; i < rows.size(); ++i)
      EXPECT_GE(std::stoll(rows[i - 1]->GetText(4)), std::stoll(rows[i]->GetText(4)));

    player.Run([] { dynamic_cast<GridView*>(Lists().FindChild("gvPlanetList"))->SetSortColumn(0, true); });
    player.Frames(3);
    EXPECT_GT(FindGrid("gvPlanetList")->FindChild("HeaderRow")->GetHeight(), 10);  // titles stay when rows change place

    // Ticking a free planet sends the colonizer there; unticking calls it back.
    const auto findBox = [&](bool enabled = true) -> GuiControl* {
      const GridView& grid = *FindGrid("gvPlanetList");
      for (unsigned i = 0; i < grid.table->rows.size(); ++i) {
        Window* row = GetRowWindow(grid, i);
        GuiControl* box = row ? row->FindChild("chkColonize") : nullptr;
        if (box && box->IsEnabled() == enabled) return box;
      }
      return nullptr;
    };
    const auto isColonising = [] {
      const CRace& race = *pAsh->races[pAsh->playerRaceId];
      for (u32 id = 1; id <= gameState.taskForceCount; ++id)
        if (FindTaskForce(id)->owner == u32(race.raceId) && FindTaskForce(id)->order == Order::Colonize) return true;
      return false;
    };
    ASSERT_TRUE(player.Click(findBox()));
    EXPECT_TRUE(player.WaitFor(isColonising, 20));
    player.Frames(5);
    ASSERT_TRUE(player.Click(findBox()));
    EXPECT_TRUE(player.WaitFor([&] { return !isColonising(); }, 20));

    // A grey box says what stands in the way.
    GridView& planets = *dynamic_cast<GridView*>(Lists().FindChild("gvPlanetList"));
    unsigned index = 0;
    while (GetRowWindow(planets, index)->FindChild("chkColonize") != findBox()) ++index;
    const u32 planetId = managed_interface::GetRowPlanet(*planets.GetRow(index));
    PLANET_DEF& planet = *FindPlanet(planetId);
    TASKFORCE_DEF& colonizer =
        *FindTaskForce(quorvex_helpers::FindColoniseTaskForce(int(pAsh->playerRaceId), planetId, false));
    const struct {
      TooltipText reason;
      int owner;
      Climate climate;
      Order order;
    } refusals[] = {{TooltipText::AlreadyColonized, int(pAsh->playerRaceId), planet.climate, Order::None},
                    {TooltipText::TerraformingRequired, -1, Climate::Volcanic, Order::None},
                    {TooltipText::NoColonizer, -1, planet.climate, Order::Patrol}};
    for (const auto& [reason, owner, climate, order] : refusals) {
      player.MoveTo(2, 2);
      planet.owner = owner;
      planet.climate = climate;
      colonizer.order = order;
      player.Run([&] { planets.LayoutRows(); });
      player.Frames(2);
      IntRect box{};
      GetRowWindow(planets, index)->FindChild("chkColonize")->GetScreenRect(box);
      player.MoveTo((box.left + box.right) / 2, (box.top + box.bottom) / 2);
      EXPECT_TRUE(player.WaitFor(
          [&] { return pAsh->tooltip->IsShown() && pAsh->tooltip->GetText().ends_with(tooltipsText[reason]); }, 100))
          << pAsh->tooltip->GetText();
    }

    // A row opens its planet, but not a click that was meant for a grey box.
    ASSERT_TRUE(player.Click(findBox(false)));
    player.Frames(20);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    IntRect row{};
    GetRowWindow(*FindGrid("gvPlanetList"), 0)->GetScreenRect(row);
    player.Click(row.left + 60, row.top + 8);
    EXPECT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Planet; }, 100));
  });
  EXPECT_EQ(code, 0);
}

TEST(ManagementLists, FleetFitsTheSmallestScreenAndFollowsLosses) {
  PreparePlayer("losses", 1024, 768);
  const int code = RunGame("losses", [&](GamePlayer& player) {
    StartMap(player);
    const u32 id = galaxyMapView::view.selectedTaskForce;
    TASKFORCE_DEF* taskForce = FindTaskForce(id);
    ASSERT_TRUE(taskForce);
    CopyText(taskForce->name, "WWWW Wandering Watch Of Wolves");
    const u32 subSector = pAsh->currentSubSector;
    ClickCell(player, pAsh->currentSector, subSector > 10 ? subSector - 10 : subSector + 10, SDL_BUTTON_RIGHT);
    ASSERT_EQ(taskForce->order, Order::MoveToSector);
    Look(player, "fleet_path");
    CopyText(FindStar(quorvex_helpers::GetSystemInSubSector(pAsh->currentSector, subSector))->name, "Alpha Centauri");
    player.Tap(SDLK_F10);
    ASSERT_TRUE(IsListOpen(player, "gvFleetList"));
    IntRect window{};
    Lists().GetPage()->GetScreenRect(window);
    EXPECT_GE(window.left, 0);
    EXPECT_LE(window.right, 1024);
    EXPECT_LE(window.right - window.left, 960);  // a screen of 5 : 4 is this wide for its height
    // The title of two lines sorts like the others.
    player.Run([&] { Lists().OnLeftButton(window.right - 95, window.top + 75, true, true); });
    player.Click(window.right - 95, window.top + 75);
    EXPECT_EQ(ManagementLists::SortMemory["gvFleetList"].column, 8u);
    Look(player, "fleet_long");

    // The last task force, another race's, takes the id of the lost one.
    const std::size_t count = FindGrid("gvFleetList")->table->rows.size();
    player.Run([=] { quorvex_helpers::DeleteTaskforce(id); });
    EXPECT_TRUE(player.WaitFor([&] { return FindGrid("gvFleetList")->table->rows.size() == count - 1; }, 10));
  });
  EXPECT_EQ(code, 0);
}

TEST(ManagementLists, LieOverTheColonysScreenAndMarkTheColony) {
  PreparePlayer("planet", 1024, 768);
  const int code = RunGame("planet", [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F9);
    ASSERT_TRUE(IsListOpen(player, "gvColonyList"));
    IntRect row{};
    GetRowWindow(*FindGrid("gvColonyList"), 0)->GetScreenRect(row);
    player.Click(row.left + 40, row.top + 8);
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Planet; }, 100));
    EXPECT_TRUE(IsListOpen(player, "gvColonyList"));
    EXPECT_TRUE(player.WaitFor([] { return FindGrid("gvColonyList")->selectedRow == 0u; }, 100));

    ASSERT_TRUE(player.Click(Lists().FindChild("HeaderCloseButton")));
    EXPECT_TRUE(player.WaitFor([] { return !Lists().IsVisible(); }, 300));
    EXPECT_EQ(currentScreenId, Screen::Planet);
    EXPECT_TRUE(ManagedInterface::Instance()->IsVisible());  // the governor's strip stays
  });
  EXPECT_EQ(code, 0);
}

TEST(Journal, TellsOfQuestsAndTheirGoals) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer("journal" + name, width, height);
    const int code = RunGame("journal" + name, [&](GamePlayer& player) {
      StartMap(player);
      const auto act = [&](std::initializer_list<std::pair<const char*, const char*>> values) {
        std::shared_ptr<ParameterList> action;
        MakeParameterList(action);
        for (const auto& [key, value] : values) action->SetRaw(key, value);
        player.Run([&] { FireQuestEvent(*pAsh->eventManager, "OnAction", action); });
      };
      const auto findRow = [](const std::string& entry) {
        GuiControl* row = nullptr;
        guiRoots.objectListsWindow()->ForEachInTree([&](GuiControl* control) {
          const auto* label = dynamic_cast<Label*>(control);
          if (label && control->GetName() == "Item" && label->GetText() == entry) row = control;
        });
        return row;
      };
      act({{"name", "AddJournalSummary"},
           {"entry", "The Signal"},
           {"value", "A signal was heard.`Nobody knows whose."}});
      act({{"name", "AddJournalSummary"}, {"entry", "The Signal"}, {"value", "It came from beyond the rim."}});
      act({{"name", "SetJournalGoal"},
           {"entry", "The Signal"},
           {"goal", "Find its source"},
           {"clue", "Look at old maps"}});
      act({{"name", "AddJournalSummary"}, {"entry", "A Debt"}, {"value", "It was paid."}});
      act({{"name", "CompleteJournalEntry"}, {"entry", "A Debt"}});
      pAsh->preferences->SetBool("Preference_QuestsEnabled", true);

      player.Tap(SDLK_F2);
      player.Tap(SDLK_F11);
      EXPECT_FALSE(processWindows.officeWindowOpen);
      ASSERT_TRUE(guiRoots.objectListsWindow()->IsVisible());
      player.Frames(3);
      EXPECT_TRUE(pAsh->questManager->HasUnviewedJournalEntries());
      ASSERT_TRUE(player.Click(findRow("The Signal")));
      EXPECT_TRUE(guiRoots.objectListsDetail()->IsVisible());
      const GuiControl* goals = guiRoots.objectListsWindow()->FindChild("AttachmentWindow");
      EXPECT_TRUE(goals->IsVisible());
      EXPECT_GE(guiRoots.objectListsDetail()->GetPosition().y, goals->GetAbsolutePosition().y + goals->GetHeight());
      EXPECT_TRUE(pAsh->questManager->GetJournalEntry("The Signal").viewed);
      Look(player, "journal" + name);
      EXPECT_LT(findRow("The Signal")->GetPosition().y, findRow("A Debt")->GetPosition().y);  // what is over comes last

      ASSERT_TRUE(player.Click(guiRoots.objectListsWindow()->FindChild("TopClose")));
      EXPECT_FALSE(guiRoots.objectListsWindow()->IsVisible());

      player.Run([] { BuildObjectListsButtons(); });
      player.Tap(SDLK_F9);
      ASSERT_TRUE(IsListOpen(player, "gvColonyList"));
      ASSERT_TRUE(player.Click(objectListsButtons.back().control));
      EXPECT_TRUE(guiRoots.objectListsWindow()->IsVisible());
      const auto& layers = galaxyMapView::view.windowLayers;
      EXPECT_GT(layers.at(guiRoots.objectListsWindow()), layers.at(&Lists()));  // what was opened last lies on top
    });
    EXPECT_EQ(code, 0);
  }
}
