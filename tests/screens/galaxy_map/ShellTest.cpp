#include "app/ScreenDoor.h"
#include "app/ScreenTable.h"
#include "data/texts/TextTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Events.h"
#include "foundation/MessageLink.h"
#include "game/saves/SaveGame.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/TreasuryTooltip.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/TextLinks.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapFixture.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/windows/ButtonBar.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/SavablePanels.h"
#include "screens/galaxy_map/windows/TopBar.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

using namespace galaxyMapView;

namespace {

class MapShell : public MapFixture {};

TEST_F(MapShell, ClickShowsTheCellButADragMovesTheMap) {
  Click(PixelOf(SubSector(2, 45)));
  EXPECT_EQ(Shown(), SubSector(2, 45));

  SetZoom(3, 2, 45, false);
  Frames(60);
  const IntPoint from = PixelOf(SubSector(2, 45));
  MoveTo(from);
  OnLButtonDown(from.x, from.y);
  for (int step = 1; step <= 5; ++step) MoveTo({from.x - 20 * step, from.y}, true);
  OnLButtonUp(from.x - 100, from.y);
  Frames(60);
  EXPECT_EQ(Shown(), SubSector(2, 45));
  EXPECT_NEAR(PixelOf(SubSector(2, 45)).x, from.x - 100, 2);
}

TEST_F(MapShell, WheelZoomsToTheCellUnderThePointer) {
  const IntPoint pixel = PixelOf(SubSector(5, 45));
  MoveTo(pixel);
  for (int notch = 0; notch < 4; ++notch) OnMouseWheel(120, pixel.x, pixel.y);
  Frames(60);
  EXPECT_EQ(camera.zoom, 3);
  EXPECT_EQ(FindSubSectorAt(backBufferWidth / 2, backBufferHeight / 2), SubSector(5, 45));
}

TEST_F(MapShell, PanelsKeepThePointerFromTheMap) {
  const SubSector before = Shown();
  const GuiControl* bar = view.buttonBarWindow->FindChild("Container");
  ASSERT_TRUE(bar);
  IntRect rect;
  bar->GetScreenRect(rect);
  Click({rect.left + 60, rect.bottom - 3});
  EXPECT_EQ(Shown(), before);
  // Pressed on the bar, let go on the map: neither.
  OnLButtonDown(rect.left + 60, rect.bottom - 3);
  const IntPoint cell = PixelOf(SubSector(1, 55));
  MoveTo(cell, true);
  OnLButtonUp(cell.x, cell.y);
  EXPECT_EQ(Shown(), before);
}

TEST_F(MapShell, TurnBeginsOnceWhenTheInterfaceIsGone) {
  const u32 year = gameState.turn;
  const GuiControl* turn = view.buttonBarWindow->FindChild("Turn");
  ASSERT_TRUE(turn);
  Click(PixelOf(*turn));
  Click(PixelOf(*turn));
  EXPECT_EQ(gameState.turn, year) << "the interface is still fading";
  Frames(30);
  EXPECT_EQ(gameState.turn, year + 1);
}

TEST_F(MapShell, KeyAsksTheNextFrameForATurnUnlessOneRuns) {
  const u32 year = gameState.turn;
  keyTable[ToNumber(Key::Shift)] = 0x80;
  view.turn = TurnState::Runs;
  game->GalaxyMapKeyEvent(Key::Enter, 0, true);
  EXPECT_EQ(view.turn, TurnState::Runs);
  view.turn = TurnState::Idle;
  game->GalaxyMapKeyEvent(Key::Enter, 0, true);
  keyTable[ToNumber(Key::Shift)] = 0;
  EXPECT_EQ(gameState.turn, year);
  Frames();
  EXPECT_EQ(gameState.turn, year + 1);
}

TEST_F(MapShell, LoadedGameOpensAtItsCapital) {
  const ScreenDoor door(*game);
  const SubSector capital = Shown(), elsewhere(capital.sector % 6 + 1, 45);
  ASSERT_TRUE(SaveGame(1, "Here", false));
  GalaxyView(int(elsewhere.sector), int(elsewhere.subSector));
  tactical.tacticalPaused = tactical.tacticalPausedSaved = 1;
  game->GalaxyMapView(-1, -1, false, 1);
  EXPECT_EQ(Shown(), elsewhere);
  EXPECT_EQ(tactical.tacticalPaused + tactical.tacticalPausedSaved, 0u);
  SetZoom(4, int(elsewhere.sector), int(elsewhere.subSector), false);
  Frames(60);
  ASSERT_TRUE(LoadGame(1, false));
  EXPECT_EQ(Shown(), capital);
  Frames();
  const IntPoint star = PixelOf(capital);  // beside the system panel, not behind it
  EXPECT_GT(star.x, view.SystemPanel->GetPosition().x + view.SystemPanel->GetWidth());
  EXPECT_LT(star.x, int(backBufferWidth));
  EXPECT_GT(star.y, 0);
  EXPECT_LT(star.y, int(backBufferHeight));
}

TEST_F(MapShell, OtherScreensOpenAndTheMapComesBackAsItWas) {
  Click(PixelOf(SubSector(3, 31)));
  SetZoom(2.5f, 3, 31, false);
  Frames(60);
  const GalaxyMapCamera before = camera;
  Screen opened = Screen::None;
  GetScreenHandlers(Screen::Relations).open = [&](CAsh&) { opened = currentScreenId; };
  GuiControl& races = *view.buttonBarWindow->FindChild("Races");
  Click(PixelOf(races));
  EXPECT_EQ(opened, Screen::Relations);
  GetScreenHandlers(Screen::Relations) = {};
  ResetCamera();
  gameState.turn = 2160;
  SetScreen(Screen::GalaxyMap);
  game->GalaxyMapView(-1, -1, true, 1);
  Frames(5);
  EXPECT_EQ(Shown(), SubSector(3, 31));
  EXPECT_EQ(camera.zoom, before.zoom);
  EXPECT_NEAR(camera.position.x, before.position.x, 0.01);
  EXPECT_NEAR(camera.position.y, before.position.y, 0.01);
}

TEST_F(MapShell, NextIdleTaskForceIsNotHiddenByTheReport) {
  processWindows.officeWindow = std::make_shared<Window>();
  SetOfficeWindowVisible(true);
  ASSERT_TRUE(processWindows.officeWindowOpen);
  Tap(Key::Period);
  EXPECT_FALSE(processWindows.officeWindowOpen);
  processWindows = {};
}

TEST_F(MapShell, OpenWindowsStayOverThePanelWhenTheMapComesBack) {
  const auto host = game->GetGalaxyMapInterface();
  const auto getLegend = [&] { return host->GetLayer(view.managedInterfaceLayer).get(); };
  if (getLegend() && getLegend()->IsVisible()) getLegend()->Hide(0);
  ShowLegendLayer();
  EXPECT_EQ(view.activeControl, getLegend()) << "opened, it lies on top";
  ToggleLists(1);
  const u32 ship = FindTaskForce(view.selectedTaskForce)->ships[0];
  for (const bool byRow : {false, true}) {
    if (byRow) {
      currentScreenId = Screen::Planet;
      FollowLink(*MakeShipLink(Screen::GalaxyMap, ship));
    } else {
      game->GalaxyMapView(-1, -1, false, 1);  // as at the end of a turn
    }
    const int panel = GetWindowLayer(view.taskForcePanelWindow.get()), legend = GetWindowLayer(getLegend());
    const int lists = GetWindowLayer(game->GetInterfaceWindow().get());
    EXPECT_GT(legend, panel) << byRow;
    EXPECT_GT(lists, legend) << byRow;
    EXPECT_GT(GetWindowLayer(view.objectListsButtonWindow.get()), lists) << byRow;
  }
  processWindows.officeWindow = std::make_shared<Window>();
  SetOfficeWindowVisible(true);
  game->GalaxyMapView(-1, -1, false, 1);
  EXPECT_GT(GetWindowLayer(game->GetInterfaceWindow().get()), GetWindowLayer(getLegend())) << "below the report too";
  processWindows = {};
}

TEST_F(MapShell, TreasuryTellsWhatTerraformingCosts) {
  const CRace& race = *game->races[game->playerRaceId];
  FindPlanet(race.GetCapitalPlanet())->environmentPolicy = EcologyPolicy::Terraform;
  ASSERT_GT(race.GetTerraformingCosts(), 0);
  const std::string line = "|Terraforming: " + planetview_helpers::FormatMoney(race.GetTerraformingCosts());
  EXPECT_NE(planetview_helpers::GetTreasuryTooltip().find(line), std::string::npos);
}

TEST_F(MapShell, OnlyTheTreasurysWarningItselfIsRed) {
  game->races[game->playerRaceId]->treasury = -100000;
  const std::string text = planetview_helpers::GetTreasuryTooltip(), warning = "(!)";
  const std::size_t last = text.rfind(warning);
  ASSERT_NE(last, std::string::npos);
  EXPECT_TRUE(text.substr(last + warning.size()).starts_with("{font colour='default'}")) << text;
}

TEST_F(MapShell, EscapeEndsTheSelectionBeforeItOpensTheMenu) {
  view.selectedTaskForce = 1;
  Tap(Key::Escape);
  EXPECT_EQ(view.selectedTaskForce, 0u);
  EXPECT_FALSE(ManagedInterface::Instance()->IsVisible());
  Tap(Key::Escape);
  EXPECT_EQ(ManagedInterface::Instance()->GetRequestedId(), ManagedInterface::InGameMenu);
  Tap(Key::Escape);
  EXPECT_FALSE(ManagedInterface::Instance()->IsShowing(ManagedInterface::InGameMenu, false));
  ManagedInterface::Instance()->Hide(0);
}

TEST_F(MapShell, RightButtonSendsTheSelectedTaskForce) {
  const SubSector home = Shown();
  ASSERT_NE(view.selectedTaskForce, 0u) << "an idle one is selected by itself";
  const u32 taskForceId = view.selectedTaskForce;
  const u32 column = (home.subSector - 1) % 10;
  const SubSector target(home.sector, column < 9 ? home.subSector + 1 : home.subSector - 1);
  MoveTo(PixelOf(home));
  OnRButtonDown(cursorX, cursorY);
  MoveTo(PixelOf(target));
  EXPECT_TRUE(view.orderTargeting);
  OnRButtonUp(cursorX, cursorY);
  Frames();
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  EXPECT_EQ(taskForce->order, Order::MoveToSector);
  EXPECT_EQ(SubSector(taskForce->targetSector, taskForce->targetSubSector), target);
  EXPECT_FALSE(view.orderTargeting);
}

TEST_F(MapShell, DoubleRightClickSendsOneTaskForce) {
  const SubSector home = Shown();
  const IntPoint cell = PixelOf(SubSector(home.sector, home.subSector % 10 ? home.subSector + 1 : home.subSector - 1));
  const u32 first = view.selectedTaskForce;
  RightDrag(cell, cell);
  const u32 next = view.selectedTaskForce;
  ASSERT_TRUE(next && next != first) << "the next idle one is selected by itself";
  RightDrag(cell, cell);
  EXPECT_EQ(FindTaskForce(first)->order, Order::MoveToSector);
  EXPECT_EQ(FindTaskForce(next)->order, Order::None);
  EXPECT_EQ(view.selectedTaskForce, next);
  EXPECT_EQ(view.pendingOrder, OrderKind::None);

  OnRButtonDown(cell.x, cell.y);
  Frames(30);
  OnRButtonUp(cell.x, cell.y);
  EXPECT_EQ(FindTaskForce(next)->order, Order::MoveToSector) << "the button was held to aim";
}

TEST_F(MapShell, DoubleRightClickOnTheLastShipSplitsOffOne) {
  const u32 fleet = view.selectedTaskForce;
  u32 joins = 0;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && IsMobileShip(*ship) && IsOwnTaskForce(ship->taskForceId) && ship->taskForceId != fleet) joins = id;
  }
  ASSERT_TRUE(DropShip(joins, fleet));
  Frames();
  const u32 taskForceId = FindObject(joins)->taskForceId;
  const IntPoint place = PixelOf(*FindShipStrip()->GetChildren()[1]);
  RightDrag(place, place);
  EXPECT_EQ(FindTaskForce(taskForceId)->shipCount, 1u);
  RightDrag(place, place);
  EXPECT_EQ(FindTaskForce(taskForceId)->order, Order::None) << "the map lies there now";
  EXPECT_EQ(view.selectedTaskForce, taskForceId);
}

TEST_F(MapShell, RightButtonOnAPanelGivesNoOrder) {
  const u32 taskForceId = view.selectedTaskForce;
  ASSERT_NE(taskForceId, 0u);
  const SubSector home = Shown();
  SetZoom(3, int(home.sector), int(home.subSector), false);  // so that cells lie behind the panels
  Frames(60);
  const IntPoint cell = PixelOf(SubSector(home.sector, home.subSector % 10 ? home.subSector + 1 : home.subSector - 1));
  for (const GuiControl* panel :
       {static_cast<GuiControl*>(view.SystemPanel.get()), static_cast<GuiControl*>(view.topBarWindow.get()),
        view.buttonBarWindow->FindChild("Turn"), view.objectListsButtonWindow->GetChildren()[1].get()}) {
    const IntPoint place = PixelOf(*panel);
    ASSERT_TRUE(FindSubSectorAt(place.x, place.y)) << "a cell lies behind it";
    RightDrag(place, place);
    EXPECT_EQ(FindTaskForce(taskForceId)->order, Order::None);
    EXPECT_EQ(view.selectedTaskForce, taskForceId);
    EXPECT_FALSE(view.orderTargeting);
    RightDrag(cell, place);
    EXPECT_EQ(FindTaskForce(taskForceId)->order, Order::None);
    view.selectedTaskForce = taskForceId;
    view.overlayDirty = true;
    Frames();
  }
  RightDrag(cell, cell);
  EXPECT_EQ(FindTaskForce(taskForceId)->order, Order::MoveToSector);
}

TEST_F(MapShell, GameMenuTakesThePointerAway) {
  ResetSelection();
  const IntPoint cell = PixelOf(Shown());
  MoveTo(cell);
  OnRButtonDown(cell.x, cell.y);
  EXPECT_TRUE(view.orderTargeting);
  Tap(Key::Escape);
  OnRButtonUp(cell.x, cell.y);
  EXPECT_FALSE(view.orderTargeting);
  Tap(Key::Escape);
  ManagedInterface::Instance()->Hide(0);
  const GuiControl* turn = view.buttonBarWindow->FindChild("Turn");
  MoveTo(PixelOf(*turn));
  ASSERT_TRUE(turn->IsMouseOver());
  Tap(Key::Escape);
  EXPECT_FALSE(turn->IsMouseOver()) << "its hover text would lie over the menu";
  ManagedInterface::Instance()->Hide(0);
}

TEST_F(MapShell, SecondOfTwoQuickClicksCountsToo) {
  const auto lists = game->GetInterfaceWindow();
  const IntPoint colonies = PixelOf(*view.objectListsButtonWindow->GetChildren()[1]);
  Click(colonies);
  EXPECT_EQ(lists->GetRequestedId(), ManagedInterface::ManagementLists);
  OnLButtonDBLCLK(colonies.x, colonies.y);
  EXPECT_EQ(lists->GetRequestedId(), ManagedInterface::Empty);
}

TEST_F(MapShell, NewGameBeginsWithoutTheListsOfTheLast) {
  const auto lists = game->GetInterfaceWindow();
  ToggleLists(0);
  Frames(30);
  ASSERT_TRUE(lists->IsVisible());
  gameState.newGameIntroTimer = 2;
  game->GalaxyMapView(-1, -1, true, 1);
  EXPECT_FALSE(lists->IsVisible());
}

TEST_F(MapShell, HoverTextGoesWithThePointer) {
  const GuiControl* turn = view.buttonBarWindow->FindChild("Turn");
  MoveTo(PixelOf(*turn));
  EXPECT_TRUE(turn->IsMouseOver());
  MoveTo(PixelOf(*view.objectListsButtonWindow->GetChildren()[1]));
  EXPECT_FALSE(turn->IsMouseOver());
}

TEST_F(MapShell, ScriptsHearOfANewGameOnce) {
  struct Listener : ParameterizedEventListener {
    bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
      const std::string* quests = parameters->Find("questsEnabled");
      heard += quests ? *quests : "?";
      return false;
    }
    std::string heard;
  };
  const auto listener = std::make_shared<Listener>();
  listener->eventName = "OnNewGameStart";
  game->eventManager->GetListeners("OnNewGameStart").listeners.push_back(listener);
  game->preferences->SetString("Preference_TutorialsEnabled", "TRUE");
  gameState.newGameStartPending = true;
  gameState.newGameIntroTimer = 1;
  Frames(20);
  EXPECT_EQ(listener->heard, "");
  EXPECT_GT(GetInputDelay(), 0);
  Frames(60);
  EXPECT_EQ(listener->heard, "TRUE");
  EXPECT_EQ(GetInputDelay(), 0);
}

TEST_F(MapShell, TopBarFollowsTheMoney) {
  const ScreenDoor door(*game);  // carries the news of the money to the map
  const auto read = [](const char* name) { return dynamic_cast<Label*>(view.topBarWindow->FindChild(name)); };
  ASSERT_TRUE(read("Text") && read("NetIncome"));
  const std::string before = read("Text")->GetText();
  Player().AdjustTreasury(5000);
  EXPECT_NE(read("Text")->GetText(), before);
  EXPECT_EQ(read("NetIncome")->GetText().substr(0, 2), "(+");
  const std::size_t children = view.topBarWindow->GetChildren().size();
  BuildTopBar();
  EXPECT_EQ(view.topBarWindow->GetChildren().size(), children);
}

TEST_F(MapShell, DraggedPanelStandsThereTheNextTime) {
  const auto panel = std::make_shared<Window>();
  panel->SetHeader(std::make_shared<Window>());
  MakePanelSavable(*panel, planetPanelKeys);
  panel->SetPosition(412.5f, 300);
  panel->GetHeader()->SetPressed(true);
  panel->GetHeader()->SetPressed(false);
  panel->SetLocked(true, false);
  EXPECT_EQ(game->preferences->GetString(planetPanelKeys.x), "412.5");
  EXPECT_EQ(game->preferences->GetString(planetPanelKeys.y), "300");
  game->preferences->SetString(planetPanelKeys.x, "");
  const SavedPanelPlace place = ReadPanelPlace(planetPanelKeys, 7, 8);
  EXPECT_EQ(place.x, 7);
  EXPECT_EQ(place.y, 300);
  EXPECT_TRUE(place.locked);
}

TEST_F(MapShell, JournalHasAButtonOnlyWithQuests) {
  EXPECT_EQ(objectListsButtons.size(), 4u);
  game->preferences->SetBool("Preference_QuestsEnabled", true);
  BuildObjectListsButtons();
  EXPECT_EQ(objectListsButtons.size(), 5u);
}

}  // namespace
