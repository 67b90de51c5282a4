// Orders given with mouse and keys alone, along the way of the program's own input.
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "screens/galaxy_map/MapFixture.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "support/Relations.h"

using namespace galaxyMapView;

namespace {

class PlayedOrders : public MapFixture {
 protected:
  PlayedOrders() {
    game->preferences->SetBool("Preference_AutoSelectIdleTfs", false);
    for (u32 id = 1; id <= gameState.taskForceCount && !taskForce; ++id) {
      const OBJ_DEF* ship = FindObject(taskForceTable[id - 1].ships[0]);
      if (taskForceTable[id - 1].owner == game->playerRaceId && IsShipClass(ship->shipType)) taskForce = id;
    }
    lead = taskForceTable[taskForce - 1].ships[0];
    SelectTaskForce(taskForce, true);
    Frames(5);
    const u32 subSector = game->currentSubSector;
    neighbour = {game->currentSector, subSector % 10 == 0 ? subSector - 1 : subSector + 1};
  }

  void Choose(OrderKind kind) {
    MoveTo(PixelOf(*view.taskForcePanelHeader->FindChild("OrdersBtn")));
    Frames(30);
    ASSERT_TRUE(view.ordersWindow->IsVisible());
    ASSERT_FALSE(IsPointOverControl(view.ordersWindow.get(), cursorX, cursorY)) << "a click would choose an order";
    Click(PixelOf(*view.ordersWindow->FindChild(ToString(ToNumber(kind)))));
  }
  const TASKFORCE_DEF& Ordered() const { return *FindTaskForce(FindObject(lead)->taskForceId); }

  u32 taskForce = 0, lead = 0;
  SubSector neighbour;
};

TEST_F(PlayedOrders, MoveIsChosenFromTheMenuAndGivenOnTheMap) {
  Choose(OrderKind::MoveTo);
  EXPECT_TRUE(view.orderTargeting);
  Click(PixelOf(neighbour));
  EXPECT_EQ(Ordered().order, Order::MoveToSector);
  EXPECT_EQ(SubSector(Ordered().targetSector, Ordered().targetSubSector), neighbour);
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
  EXPECT_FALSE(view.orderTargeting);
}

TEST_F(PlayedOrders, ListLeavesItsButtonFreeWhereverThePanelStands) {
  Window& panel = *view.taskForcePanelWindow;
  panel.SetLocked(true, 0);
  OBJ_DEF& ship = *FindObject(lead);
  ship.specialKind[0] = Special::TroopPods;
  ship.specialKind[1] = Special::ColonyPods;
  for (const float y : {60.0f, 340.0f, 600.0f}) {
    panel.SetPosition(backBufferWidth - panel.GetWidth(), y, true);
    SelectTaskForce(taskForce, true);
    Frames(5);
    ASSERT_NO_FATAL_FAILURE(Choose(OrderKind::Orbit)) << y;
    EXPECT_EQ(view.pendingOrder, OrderKind::Orbit) << y;
    Tap(Key::Escape);
  }
  panel.SetLocked(false, 0);
}

TEST_F(PlayedOrders, RightClickSendsTheTaskForce) {
  const IntPoint cell = PixelOf(neighbour);
  RightDrag(cell, cell);
  EXPECT_EQ(Ordered().order, Order::MoveToSector);
  EXPECT_EQ(SubSector(Ordered().targetSector, Ordered().targetSubSector), neighbour);
}

TEST_F(PlayedOrders, RightClickCancelsTheRenaming) {
  const std::string before = ReadText(Ordered().name);
  Choose(OrderKind::Rename);
  OnChar(u'x', 0);
  const IntPoint cell = PixelOf(neighbour);
  RightDrag(cell, cell);
  Click(cell);
  EXPECT_EQ(ReadText(Ordered().name), before);
}

TEST_F(PlayedOrders, RebuildCancelsTheRenaming) {
  const std::string before = ReadText(Ordered().name);
  Choose(OrderKind::Rename);
  OnChar(u'x', 0);
  view.taskForcePanelDirty = true;
  Frames(2);
  EXPECT_FALSE(view.keyboardFocusControl.lock());
  Click(PixelOf(neighbour));
  EXPECT_EQ(Shown(), neighbour);
  EXPECT_EQ(ReadText(Ordered().name), before);
}

TEST_F(PlayedOrders, TravelFiguresDoNotOutliveAVisit) {
  const SubSector home = Shown(), far(home.sector <= 3 ? 5 : 2, 55);
  const u32 turns = GetTravelFigures(taskForce, home, far).turns;
  ASSERT_LT(turns, endlessTravel);
  FindTaskForce(taskForce)->shipCount = 0;  // as in another game of the same year
  game->GalaxyMapView(-1, -1, false, 1);
  EXPECT_NE(GetTravelFigures(taskForce, home, far).turns, turns);
}

TEST_F(PlayedOrders, NewAlliesSupplyTheShipsInTheSameYear) {
  const auto countCells = [&] {
    std::size_t cells = 0;
    for (const auto& sector : GetTaskForceExtension(taskForce).supplyRange) cells += sector.count();
    return cells;
  };
  const std::size_t alone = countCells();
  for (int race = 0; race < raceSlots; ++race) SetRelation(int(game->playerRaceId), race, Relation::Alliance);
  game->GalaxyMapView(-1, -1, false, 1);
  EXPECT_GT(countCells(), alone);
}

TEST_F(PlayedOrders, AShipBeyondTheSupplyRangeHoldsNobodyBack) {
  const u32 second = ++gameState.objectCount;
  objectTable[second - 1] = *FindObject(lead);
  objectTable[second - 1].taskForceId = CreateTaskforce(second, 0);
  ASSERT_TRUE(DropShip(second, taskForce));
  const SubSector home = Shown();
  const GalaxyPoint far = CellOrigin({home.sector <= 3 ? 5u : 2u, 55});
  game->SetShipPosition(second, far.x + 100, far.y + 100);
  game->FireArriveAtSector(second);
  auto& range = GetTaskForceExtension(FindObject(lead)->taskForceId).supplyRange;
  range = {};
  for (const SubSector& cell : {home, neighbour}) range[cell.sector - 1].set(cell.subSector - 1);
  EXPECT_FALSE(LeavesSupplyRange(FindObject(lead)->taskForceId, neighbour));
}

TEST_F(PlayedOrders, LockedPanelComesBackOntoTheScreen) {
  Window& panel = *view.taskForcePanelWindow;
  panel.SetLocked(true, 0);
  panel.SetPosition(5000, 5000, true);
  view.SystemPanel->SetPosition(5000, 5000, true);
  Frames(2);
  EXPECT_LE(view.SystemPanel->GetPosition().x + view.SystemPanel->GetWidth(), backBufferWidth + 1);
  EXPECT_LE(panel.GetPosition().x + panel.GetWidth(), backBufferWidth + 1);
  EXPECT_LE(panel.GetPosition().y + panel.GetHeight(), backBufferHeight + 1);
  panel.SetLocked(false, 0);
}

TEST_F(PlayedOrders, NameIsTyped) {
  Choose(OrderKind::Rename);
  for (int i = 0; i < 64; ++i) OnChar(8, 0);
  for (const char16_t letter : std::u16string(u"First Light")) OnChar(letter, 0);
  Tap(Key::Enter);
  EXPECT_EQ(ReadText(Ordered().name), "First Light");
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
}

TEST_F(PlayedOrders, ShipDroppedOnTheMapLeavesItsTaskForce) {
  const u32 second = ++gameState.objectCount;
  objectTable[second - 1] = *FindObject(lead);
  objectTable[second - 1].taskForceId = CreateTaskforce(second, 0);
  ASSERT_TRUE(DropShip(second, taskForce));
  SelectTaskForce(FindObject(lead)->taskForceId, true);
  Frames(5);
  const IntPoint ship = PixelOf(*view.taskForcePanelWindow->FindChild("Ship"));
  MoveTo(ship);
  OnLButtonDown(ship.x, ship.y);
  Frames();
  ASSERT_TRUE(view.pickedUpShip);
  const IntPoint cell = PixelOf(SubSector(game->currentSector, game->currentSubSector));
  MoveTo(cell, true);
  OnLButtonUp(cell.x, cell.y);
  Frames(2);
  EXPECT_FALSE(view.pickedUpShip);
  EXPECT_NE(FindObject(lead)->taskForceId, FindObject(second)->taskForceId);
  EXPECT_EQ(Shown(), SubSector(FindObject(lead)->sector, FindObject(lead)->subSector));
}

TEST_F(PlayedOrders, PanelStaysWhereThePlayerDragsIt) {
  Window& panel = *view.taskForcePanelWindow;
  panel.SetLocked(false, 0);
  Frames(2);
  IntPoint grip = PixelOf(*view.taskForcePanelHeader);
  grip.x += 60;
  MoveTo(grip);
  OnLButtonDown(grip.x, grip.y);
  Frames(2);
  const Vector2 before = panel.GetPosition();
  const int dx = before.x > 600 ? -50 : 50, dy = before.y > 300 ? -40 : 40;
  for (int step = 1; step <= 4; ++step) MoveTo({grip.x + dx * step, grip.y + dy * step}, true);
  OnLButtonUp(grip.x + 4 * dx, grip.y + 4 * dy);
  Frames(5);
  EXPECT_NEAR(panel.GetPosition().x, before.x + 4 * float(dx), 1);
  EXPECT_NEAR(panel.GetPosition().y, before.y + 4 * float(dy), 1);
}

}  // namespace
