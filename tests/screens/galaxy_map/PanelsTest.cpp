// A player at the map's panels: he selects, regroups and orders with the pointer alone.
#include <gmock/gmock.h>

#include <algorithm>

#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/orders/OrderChoice.h"
#include "screens/galaxy_map/orders/OrderRules.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/orders/PlanetOrders.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/system_panel/SystemSheet.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/StripEntries.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/PanelPlaces.h"
#include "screens/galaxy_map/windows/SavablePanels.h"
#include "support/GameFixture.h"
#include "support/Relations.h"

using namespace galaxyMapView;

namespace {

// A colony of another race with a ship of the player in its orbit.
struct ForeignColony {
  u32 planetId, shipId;
  int owner;
};

class PanelsTest : public GameFixture {
 protected:
  PanelsTest() {
    backBufferWidth = 1920;
    backBufferHeight = 1080;
    guiContext = {};
    StartNewGalaxy({.races = 3});
    game->preferences->SetBool("Preference_AutoSelectIdleTfs", false);
    view = MapState();
    systemPanel = SystemPanelState();
    FollowTaskForceIds();
    UpdateLayout();
    MakeMapWindows();
    for (u32 id = 1; id <= gameState.taskForceCount && !home; ++id) {
      const OBJ_DEF* lead = FindObject(taskForceTable[id - 1].ships[0]);
      if (taskForceTable[id - 1].owner == game->playerRaceId && IsShipClass(lead->shipType)) home = lead;
    }
    GalaxyView(int(home->sector), int(home->subSector));
    Frame();
  }
  ~PanelsTest() override {
    view = MapState();
    systemPanel = SystemPanelState();
  }

  void Frame(double seconds = 0.02) {
    ++frameNumber;
    frameSeconds = seconds;
    LayoutTaskForcePanel();
    LayoutShipList();
    if (view.planetPanelDirty) {
      UpdateSystemPanel(int(game->currentSector), int(game->currentSubSector), true, true);
    }
    if (view.overlayDirty) BuildOrdersMenu(view.selectedTaskForce, nullptr);
    view.overlayDirty = false;
    view.SystemPanel->Update(0);
  }

  void PointAt(Window& root, const GuiControl& target) {
    const Vector2 place = target.GetAbsolutePosition();
    cursorX = int(place.x + target.GetWidth() / 2);
    cursorY = int(place.y + target.GetHeight() / 2);
    root.OnMouseMove(cursorX, cursorY);
  }
  void Click(Window& root, const GuiControl& target) {
    PointAt(root, target);
    Press(root, true);
    Press(root, false);
    Frame();
  }
  void Press(Window& root, bool pressed, bool right = false) {
    guiContext.leftButtonHeld = pressed && !right;
    if (right) {
      root.OnRightButton(cursorX, cursorY, pressed, false);
    } else {
      root.OnLeftButton(cursorX, cursorY, pressed, false);
    }
  }

  Window& Panel() { return *view.taskForcePanelWindow; }
  GuiControl& Selector(u32 taskForceId) { return *FindTaskForceSelector(taskForceId); }
  GuiControl* Ship(u32 shipId) {
    for (const auto& child : static_cast<Window*>(Panel().FindChild("ShipInfo"))->GetChildren()) {
      if (child->GetName() == "Ship" && child->GetUserValue(0) == shipId) return child.get();
    }
    return nullptr;
  }
  GuiControl* Row(u32 planetId) {
    for (const auto& child : view.SystemPanel->FindChild("InfoPanel")->GetChildren()) {
      if (child->GetName().starts_with("linkArea") && child->GetUserValue(0) == planetId) return child.get();
    }
    return nullptr;
  }

  // Another ship of the player beside the home fleet, in a task force of its own.
  u32 AddShip(ShipType shipType = ShipType::Scout) {
    const u32 id = ++gameState.objectCount;
    OBJ_DEF& ship = objectTable[id - 1];
    ship = *home;
    ship.shipType = shipType;
    CopyText(ship.name, "Ship " + ToString(id));
    ship.soldiers = 0;
    std::ranges::fill(ship.specialKind, Special::None);
    ship.taskForceId = CreateTaskforce(id, 0);
    view.taskForcePanelDirty = true;
    return id;
  }
  ForeignColony VisitForeignColony() {
    ForeignColony colony{0, AddShip(ShipType::Transport), 0};
    while (colony.owner == int(game->playerRaceId) || !game->races[colony.owner]) ++colony.owner;
    colony.planetId = game->races[colony.owner]->GetCapitalPlanet();
    PLANET_DEF& planet = *FindPlanet(colony.planetId);
    std::ranges::fill(planet.orbitalLevel, u8(0));
    std::ranges::fill(planet.defenceLevel, u8(0));
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (int(objectTable[id - 1].owner) == colony.owner && objectTable[id - 1].shipType < ShipType::Planet)
        objectTable[id - 1].order = ShipAction::Free;
    }
    const OBJ_DEF& centre = *FindObject(planet.planetObjectId);
    game->SetShipPosition(colony.shipId, centre.positionX, centre.positionY);
    game->FireArriveAtSector(colony.shipId);
    return colony;
  }
  static u32 TaskForceOf(u32 shipId) { return FindObject(shipId)->taskForceId; }
  static std::vector<OrderKind> Kinds(u32 taskForceId) {
    std::vector<OrderKind> kinds;
    for (const OfferedOrder& order : ListOrders(taskForceId)) kinds.push_back(order.kind);
    return kinds;
  }
  static std::string Refusal(u32 taskForceId, OrderKind kind) {
    for (const OfferedOrder& order : ListOrders(taskForceId)) {
      if (order.kind == kind) return order.refusal;
    }
    return "not listed";
  }
  static std::vector<std::string> InfoTexts() {
    std::vector<std::string> texts;
    for (const auto& child : view.taskForceInfoWindow->GetChildren()) {
      if (const auto* label = dynamic_cast<const Label*>(child.get())) texts.push_back(label->GetText());
    }
    return texts;
  }

  const OBJ_DEF* home = nullptr;
};

using testing::AllOf, testing::Contains, testing::HasSubstr, testing::Not;

TEST_F(PanelsTest, ClicksSelectAndRelease) {
  const u32 id = home->taskForceId;
  Click(Panel(), Selector(id));
  EXPECT_EQ(view.selectedTaskForce, id);
  EXPECT_TRUE(view.taskForcePanelHeader->FindChild("OrdersBtn"));
  EXPECT_TRUE(Ship(taskForceTable[id - 1].ships[0]));
  Click(Panel(), Selector(id));
  EXPECT_EQ(view.selectedTaskForce, 0u);
  EXPECT_FALSE(view.taskForcePanelHeader->FindChild("OrdersBtn"));
}

TEST_F(PanelsTest, PassesOverRefitsWhenItSelectsAnIdleTaskForce) {
  game->preferences->SetBool("Preference_AutoSelectIdleTfs", true);
  const u32 ships[] = {AddShip(), AddShip()};
  for (const u32 idle : ships) {
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (objectTable[id - 1].owner != game->playerRaceId) continue;
      GetObjectExtension(id).CancelRefit();
      if (id != idle) GetObjectExtension(id).StartRefit(quorvex_helpers::GetObjectDesign(id), 0);
    }
    Frame();
    AutoSelectIdleTaskForce();
    Frame();
    EXPECT_EQ(view.selectedTaskForce, TaskForceOf(idle));
  }
}

TEST_F(PanelsTest, CarriesAShipToAnotherTaskForceAndBack) {
  const u32 first = AddShip(), second = AddShip();
  Frame();
  Click(Panel(), Selector(TaskForceOf(second)));
  PointAt(Panel(), *Ship(second));
  Press(Panel(), true);
  ASSERT_TRUE(view.pickedUpShip);
  PointAt(Panel(), Selector(TaskForceOf(first)));
  Press(Panel(), false);
  Frame();
  EXPECT_FALSE(view.pickedUpShip);
  EXPECT_EQ(TaskForceOf(first), TaskForceOf(second));
  EXPECT_EQ(view.selectedTaskForce, TaskForceOf(first));
  EXPECT_EQ(FindTaskForce(TaskForceOf(first))->shipCount, 2u);
  PointAt(Panel(), *Ship(second));
  Press(Panel(), true, true);
  Press(Panel(), false, true);
  EXPECT_NE(TaskForceOf(first), TaskForceOf(second));
}

TEST_F(PanelsTest, NotesCoverNeitherTheTaskForcesNorTheSystem) {
  backBufferWidth = 1024;
  backBufferHeight = 768;
  view.SystemPanel->SetPosition(8, 12, true);
  view.topBarWindow->SetHeight(50);
  struct {
    float panel, note, height;
    const char* side;
  } const cases[] = {{348, 150, 60, "right"}, {348, 390, 60, "below"},  {600, 200, 60, "left"},
                     {8, 200, 60, "right"},   {348, 390, 350, "above"}, {348, 390, 500, "over it"}};
  for (const auto& [panel, width, height, side] : cases) {
    Panel().SetPosition(panel, 430, true);
    Window note;
    note.SetWidth(width);
    note.SetHeight(height);
    PlaceBesideTaskForcePanel(note);
    const Vector2 place = note.GetPosition();
    const char* found = place.x + width <= panel                ? "left"
                        : place.x >= panel + Panel().GetWidth() ? "right"
                        : place.y > 430 + 72                    ? "below"
                        : place.y + height < 430 + 5            ? "above"
                                                                : "over it";
    EXPECT_STREQ(found, side) << panel << ", " << width << ", " << height;
    EXPECT_GE(place.y, 50) << "over the top bar";
  }
}

// The last task force takes the id of one that ends: here the target does.
TEST_F(PanelsTest, ShipReachesATargetThatGetsAnotherId) {
  const u32 first = AddShip(), last = AddShip();
  ASSERT_EQ(TaskForceOf(last), gameState.taskForceCount);
  EXPECT_TRUE(DropShip(first, TaskForceOf(last)));
  EXPECT_EQ(TaskForceOf(first), TaskForceOf(last));
  const TASKFORCE_DEF& joined = *FindTaskForce(TaskForceOf(first));
  EXPECT_EQ(joined.shipCount, 2u);
  EXPECT_EQ(view.selectedTaskForce, TaskForceOf(first));
}

TEST_F(PanelsTest, CtrlClickMergesUntilTheTaskForceIsFull) {
  const u32 target = AddShip();
  for (int i = 0; i < 8; ++i) DropShip(AddShip(), TaskForceOf(target));
  const u32 a = AddShip(), b = AddShip();
  DropShip(b, TaskForceOf(a));
  Frame();
  Click(Panel(), Selector(TaskForceOf(target)));
  u8 keys[256] = {};
  keys[ToNumber(Key::Control)] = 0x80;
  view.keyState = keys;
  Click(Panel(), Selector(TaskForceOf(a)));
  view.keyState = nullptr;
  EXPECT_EQ(FindTaskForce(TaskForceOf(target))->shipCount, maxShipsPerTaskForce);
  EXPECT_NE(TaskForceOf(a), TaskForceOf(b));
  EXPECT_EQ(view.selectedTaskForce, TaskForceOf(target));
}

TEST_F(PanelsTest, RegroupingKeepsInSightWhatThePlayerHasScrolledTo) {
  backBufferWidth = 1280;
  const u32 fleet = AddShip();
  for (u32 i = 1; i < maxShipsPerTaskForce; ++i) DropShip(AddShip(), TaskForceOf(fleet));
  for (int i = 0; i < GetStripSlots(); ++i) AddShip();
  SelectTaskForce(TaskForceOf(fleet), false);
  Frame();
  Window &taskForces = *FindTaskForceStrip(), &ships = *FindShipStrip();
  taskForces.SetHorizontalScrollOffset(-3);
  ships.SetHorizontalScrollOffset(-2);
  DropShip(FindTaskForce(TaskForceOf(fleet))->ships[5], 0);
  Frame();
  EXPECT_EQ(taskForces.GetHorizontalScrollOffset(), -3);
  EXPECT_EQ(ships.GetHorizontalScrollOffset(), -2);

  std::vector<u32> entries;
  for (const auto& child : taskForces.GetChildren()) {
    if (child->GetName() == "TFSelector") entries.push_back(u32(child->GetUserValue(0)));
  }

  // Meanwhile the row shows the ships of the task force that gets this one.
  const u32 carried = FindTaskForce(TaskForceOf(fleet))->ships[4];
  PointAt(Panel(), *Ship(carried));
  Press(Panel(), true);
  PointAt(Panel(), Selector(entries[4]));
  Press(Panel(), false);
  Frame();
  EXPECT_EQ(TaskForceOf(carried), entries[4]);
  EXPECT_EQ(ships.GetHorizontalScrollOffset(), -1) << "eight are left, and seven fit";
  PointAt(Panel(), *ships.GetScrollArrow2());
  EXPECT_TRUE(Panel().OnLeftButton(cursorX, cursorY, true, false)) << "the map behind it would take the click";

  for (const auto& [entry, scroll] : {std::pair{4, -3}, {1, -1}, {8, -2}}) {
    SelectTaskForce(entries[std::size_t(entry)], false);
    Frame();
    EXPECT_EQ(taskForces.GetHorizontalScrollOffset(), scroll) << entry;
  }
  PointAt(Panel(), *ships.GetScrollArrow2());
  EXPECT_FALSE(Panel().OnLeftButton(cursorX, cursorY, true, false)) << "a single ship has no arrows beside it";
  game->preferences->SetBool("Preference_AutoSelectIdleTfs", true);
  AutoSelectIdleTaskForce();
  Frame();
  EXPECT_EQ(taskForces.GetHorizontalScrollOffset(), -2);
}

TEST_F(PanelsTest, TaskForceThatIsScrolledOutOfSightStillTakesOrders) {
  while (FindTaskForceStrip()->GetMaximumScroll(false) < 3) {
    AddShip();
    Frame();
  }
  Window& strip = *FindTaskForceStrip();
  const auto isEntry = [](const auto& child) { return child->GetName() == "TFSelector"; };
  const auto first = std::ranges::find_if(strip.GetChildren(), isEntry);
  SelectTaskForce(u32((*first)->GetUserValue(0)), false);
  Frame();
  strip.SetHorizontalScrollOffset(-3);
  EXPECT_TRUE(PressOrderButton(OrderKind::MoveTo));
}

TEST_F(PanelsTest, FullTableLeavesTheShipWhereItIs) {
  const u32 a = AddShip(), b = AddShip();
  DropShip(b, TaskForceOf(a));
  const u32 count = gameState.taskForceCount;
  gameState.taskForceCount = maxTaskForces;
  DropShip(b, 0);
  gameState.taskForceCount = count;
  EXPECT_EQ(TaskForceOf(a), TaskForceOf(b));
  EXPECT_EQ(FindTaskForce(TaskForceOf(a))->shipCount, 2u);
}

TEST_F(PanelsTest, OffersWhatTheShipsCanDo) {
  const u32 id = AddShip();
  OBJ_DEF& ship = *FindObject(id);
  const u32 taskForce = TaskForceOf(id);
  EXPECT_THAT(Kinds(taskForce),
              AllOf(Contains(OrderKind::SurveyPlanet), Contains(OrderKind::MoveTo), Not(Contains(OrderKind::Colonize)),
                    Not(Contains(OrderKind::Invade)), Not(Contains(OrderKind::CancelRefit))));
  ship.specialKind[0] = Special::ColonyPods;
  const std::pair<ComponentState, std::optional<OrderRefusal>> cases[] = {
      {ComponentState::Working, {}},
      {ComponentState::Damaged, OrderRefusal::PodsDamaged},
      {ComponentState::Destroyed, OrderRefusal::PodsNeedRefit},
      {ComponentState::Used, OrderRefusal::PodsNeedRefit},
      {ComponentState::Recharging, OrderRefusal::NoColonizerPods}};
  for (const auto& [state, reason] : cases) {
    ship.specialStatus[0] = state;
    EXPECT_EQ(Refusal(taskForce, OrderKind::Colonize), reason ? galaxyOrderDisabledReasons[*reason] : "")
        << ToNumber(state);
  }
  ship.specialKind[1] = Special::TroopPods;
  EXPECT_EQ(Refusal(taskForce, OrderKind::Invade), galaxyOrderDisabledReasons[OrderRefusal::NoTroopsToUnload]);
  EXPECT_EQ(Refusal(taskForce, OrderKind::LoadTroops), "");
  ship.soldiers = 5000;
  EXPECT_EQ(Refusal(taskForce, OrderKind::Invade), "");
  EXPECT_EQ(Refusal(taskForce, OrderKind::LoadTroops), galaxyOrderDisabledReasons[OrderRefusal::NoTroopRoom]);
  ship.shipType = ShipType::Station;
  EXPECT_EQ(Kinds(taskForce), (std::vector<OrderKind>{OrderKind::Rename, OrderKind::Scrap, OrderKind::Refit}));
  EXPECT_EQ(Refusal(taskForce, OrderKind::Refit), "");
}

TEST_F(PanelsTest, RefitsAreOfferedInTheWholeSubSectorOfAStarbase) {
  const u32 id = AddShip();
  const GalaxyPoint centre = CellCentre({home->sector, home->subSector});
  for (const int side : {-1, 1}) {
    game->SetShipPosition(id, centre.x + side * 550, centre.y + side * 270);
    EXPECT_EQ(Refusal(TaskForceOf(id), OrderKind::Refit), "") << side;
  }
  game->SetShipPosition(id, centre.x + subSectorWidth, centre.y);
  game->FireArriveAtSector(id);
  EXPECT_EQ(Refusal(TaskForceOf(id), OrderKind::Refit), galaxyOrderDisabledReasons[OrderRefusal::NoShipyard]);
}

TEST_F(PanelsTest, OrderIsChosenFromTheListAndGivenOnAPlanet) {
  const u32 ship = AddShip();
  Frame();
  Click(Panel(), Selector(TaskForceOf(ship)));
  view.ordersWindow->SetVisible(true);
  Click(*view.ordersWindow, *view.ordersWindow->FindChild(ToString(ToNumber(OrderKind::Orbit))));
  ASSERT_EQ(view.pendingOrder, OrderKind::Orbit);
  EXPECT_THAT(InfoTexts(), Contains(GetOrderPrompt(OrderKind::Orbit)));
  const u32 planet = FindStar(quorvex_helpers::GetSystemInSubSector(home->sector, home->subSector))->planetIds[0];
  ASSERT_TRUE(Row(planet));
  Click(*view.SystemPanel, *Row(planet));
  const TASKFORCE_DEF& taskForce = *FindTaskForce(TaskForceOf(ship));
  EXPECT_EQ(taskForce.order, Order::Orbit);
  EXPECT_EQ(taskForce.targetId, planet);
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
  EXPECT_EQ(view.lastAcceptedOrder, OrderKind::Orbit);
}

TEST_F(PanelsTest, OrdersButtonTakesTheChoiceBackAndShowsTheShipsAgain) {
  const u32 ship = AddShip();
  Frame();
  Click(Panel(), Selector(TaskForceOf(ship)));
  SelectOrder(OrderKind::Orbit);
  Frame();
  EXPECT_FALSE(Ship(ship));
  Click(Panel(), *view.taskForcePanelHeader->FindChild("OrdersBtn"));
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
  EXPECT_TRUE(Ship(ship));
}

TEST_F(PanelsTest, LockedShipRefusesTheOrderAndKeepsItPending) {
  const u32 a = AddShip(), b = AddShip();
  DropShip(b, TaskForceOf(a));
  OBJ_DEF& first = *FindObject(a);
  FindObject(b)->locked = 1;
  first.order = ShipAction::Move;
  const u32 planet = FindStar(quorvex_helpers::GetSystemInSubSector(home->sector, home->subSector))->planetIds[0];
  view.selectedTaskForce = TaskForceOf(a);
  view.pendingOrder = OrderKind::Orbit;
  OrderToPlanet(planet);
  EXPECT_EQ(view.commandMessages, std::vector<std::string>{lockedShipMessage});
  EXPECT_THAT(InfoTexts(), AllOf(Contains(GetOrderPrompt(OrderKind::Orbit)), Contains(lockedShipMessage)));
  EXPECT_EQ(view.pendingOrder, OrderKind::Orbit);
  EXPECT_EQ(view.lastAcceptedOrder, OrderKind::None);
  EXPECT_EQ(first.order, ShipAction::Move);
  AcceptMove(SubSector(1, 1));
  EXPECT_EQ(first.order, ShipAction::Move);
  u32 unknown = 1;
  while (Player().IsSystemExplored(unknown)) ++unknown;
  for (const OrderKind kind : {OrderKind::Patrol, OrderKind::SurveySystem}) {
    view.pendingOrder = kind;
    OrderToCell({FindStar(unknown)->sector, FindStar(unknown)->subSector});
    EXPECT_EQ(view.commandMessages.back(), lockedShipMessage);
    EXPECT_EQ(view.pendingOrder, kind);
    EXPECT_EQ(first.order, ShipAction::Move) << "a refused order stops nobody";
  }
  EXPECT_EQ(view.selectedTaskForce, TaskForceOf(a));
}

TEST_F(PanelsTest, BombardingAsksUnlessTheColonyIsHostile) {
  game->modalDialogue = std::make_shared<ModalDialogue>();
  const ForeignColony colony = VisitForeignColony();
  const TASKFORCE_DEF& taskForce = *FindTaskForce(TaskForceOf(colony.shipId));
  const auto order = [&](Relation relation) {
    game->races[colony.owner]->relation[game->playerRaceId] = relation;
    view.selectedTaskForce = TaskForceOf(colony.shipId);
    view.pendingOrder = OrderKind::DestroyColony;
    OrderToPlanet(colony.planetId);
  };
  order(Relation::Neutral);
  EXPECT_EQ(taskForce.order, Order::None);
  EXPECT_EQ(view.pendingOrder, OrderKind::DestroyColony);
  BombardPlanetModalCallBack::instance(*game->modalDialogue, 0, 1);
  EXPECT_EQ(taskForce.order, Order::None);
  view.selectedTaskForce = home->taskForceId;  // the answer is for the one that was asked about
  BombardPlanetModalCallBack::instance(*game->modalDialogue, 0, 0);
  EXPECT_EQ(taskForce.order, Order::DestroyColony);
  EXPECT_EQ(taskForce.targetId, FindPlanet(colony.planetId)->planetObjectId);
  SetTaskForceOrder(TaskForceOf(colony.shipId), 0, &Player(), Order::Stop, 0);
  ShipAction& action = FindObject(colony.shipId)->order;
  action = ShipAction::Move;
  for (const bool armistice : {true, false}) {
    game->races[colony.owner]->agreements[game->playerRaceId].value[Agreement::Armistice] = armistice;
    order(Relation::AtWar);
    EXPECT_EQ(taskForce.order, armistice ? Order::None : Order::DestroyColony);
    EXPECT_EQ(action, armistice ? ShipAction::Move : ShipAction::Idle) << "it doesn't first go where it was going";
  }
}

TEST_F(PanelsTest, InvadersInOrbitLandAtOnceUnlessDefencesOrAnArmisticeForbidIt) {
  const ForeignColony colony = VisitForeignColony();
  OBJ_DEF& ship = *FindObject(colony.shipId);
  PLANET_DEF& planet = *FindPlanet(colony.planetId);
  ship.specialKind[0] = Special::TroopPods;
  ship.soldiers = 4000;
  FindObject(AddShip(ShipType::Transport))->soldiers = 100;  // at home
  const TASKFORCE_DEF& bombers = *FindTaskForce(TaskForceOf(AddShip(ShipType::Cruiser)));
  SetTaskForceOrder(TaskForceOf(bombers.ships[0]), planet.planetObjectId, &Player(), Order::DestroyColony,
                    TargetKind::Object);
  view.selectedTaskForce = TaskForceOf(colony.shipId);
  view.pendingOrder = OrderKind::Invade;
  i32& armistice = game->races[planet.owner]->agreements[game->playerRaceId].value[Agreement::Armistice];
  armistice = 1;
  OrderToPlanet(colony.planetId);
  EXPECT_EQ(ship.soldiers, 4000u);
  EXPECT_THAT(view.commandMessages, Contains(HasSubstr("can not be attacked during the armistice")));
  armistice = 0;
  planet.defenceLevel[Defence::Beams] = 1;
  OrderToPlanet(colony.planetId);
  EXPECT_EQ(ship.soldiers, 4000u);
  EXPECT_THAT(view.commandMessages, Contains(HasSubstr("can not be invaded while defended")));
  planet.defenceLevel[Defence::Beams] = 0;
  OrderToPlanet(colony.planetId);
  EXPECT_EQ(ship.soldiers, 0u);
  EXPECT_EQ(planet.troops[game->playerRaceId], 4000u);
  EXPECT_EQ(view.lastAcceptedOrder, OrderKind::Invade);
  EXPECT_EQ(FindTaskForce(TaskForceOf(colony.shipId))->order, Order::None) << "nobody is left to land";
  EXPECT_EQ(bombers.order, Order::MoveToSector) << "the colony is to be taken now, not destroyed";
}

TEST_F(PanelsTest, InvadersInOrbitLandWhereTheirLastOrderSends) {
  const ForeignColony colony = VisitForeignColony();
  const u32 neighbour = colony.planetId == 1 ? 2 : 1;
  OBJ_DEF& ship = *FindObject(colony.shipId);
  const u32 otherId = AddShip(ShipType::Transport);
  OBJ_DEF& other = *FindObject(otherId);
  game->SetShipPosition(otherId, ship.positionX, ship.positionY);
  game->FireArriveAtSector(otherId);
  other.soldiers = 4000;
  const auto send = [&](u32 shipId) {
    view.selectedTaskForce = TaskForceOf(shipId);
    view.pendingOrder = OrderKind::Invade;
    OrderToPlanet(colony.planetId);
  };
  const u32 capital = Player().GetCapitalPlanet();
  const GalaxyCell away = CellOfPlanet(capital);
  const struct {
    Order order;
    u32 target, extra;
  } others[] = {{Order::MoveToSector, away.sector, away.subSector},
                {Order::SurveyStar, FindPlanet(capital)->starId, 0},
                {Order::Colonize, neighbour, 0},
                {Order::UnloadTroops, capital, 0},
                {Order::DestroyColony, FindPlanet(capital)->planetObjectId, ToNumber(TargetKind::Object)},
                {Order::InvadePlanet, neighbour, 0}};
  for (const auto& [order, target, extra] : others) {
    SetTaskForceOrder(other.taskForceId, target, &Player(), order, extra);
    ship.soldiers = 4000;
    send(colony.shipId);
    EXPECT_EQ(ship.soldiers, 0u);
    EXPECT_EQ(other.soldiers, 4000u) << "they are for another place: order " << ToNumber(order);
  }
  send(otherId);
  EXPECT_EQ(other.soldiers, 0u);
  EXPECT_EQ(FindTaskForce(other.taskForceId)->order, Order::None) << "the empty ships would go there all the same";
}

TEST_F(PanelsTest, OnlyAlliesUnloadAtADefendedColony) {
  const ForeignColony colony = VisitForeignColony();
  const auto isTaken = [&](u32 planetId) {
    FindPlanet(planetId)->defenceLevel[Defence::Beams] = 1;
    SetTaskForceOrder(TaskForceOf(colony.shipId), 0, &Player(), Order::Stop, 0);
    view.selectedTaskForce = TaskForceOf(colony.shipId);
    view.pendingOrder = OrderKind::UnloadTroops;
    OrderToPlanet(planetId);
    return FindTaskForce(TaskForceOf(colony.shipId))->order == Order::UnloadTroops;
  };
  EXPECT_TRUE(isTaken(Player().GetCapitalPlanet()));
  for (const Relation relation : {Relation::Alliance, Relation::Friendly, Relation::Neutral, Relation::AtWar}) {
    SetRelation(colony.owner, Player().raceId, relation);
    EXPECT_EQ(isTaken(colony.planetId), relation == Relation::Alliance) << int(relation);
  }
}

TEST_F(PanelsTest, TroopArrowsMoveOneBatch) {
  const u32 planetId = Player().GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 id = AddShip(ShipType::Transport);
  OBJ_DEF& ship = *FindObject(id);
  ship.specialKind[0] = ship.specialKind[1] = Special::TroopPods;
  ship.soldiers = 7000;
  planet.troops[game->playerRaceId] = 1000;
  if (!game->IsShipInOrbit(planetId, id, true)) {
    const OBJ_DEF& centre = *FindObject(planet.planetObjectId);
    game->SetShipPosition(id, centre.positionX, centre.positionY);
  }
  ASSERT_TRUE(game->IsShipInOrbit(planetId, id, true));
  Frame();
  Click(Panel(), Selector(TaskForceOf(id)));
  SelectOrder(OrderKind::RedeployTroops);
  Frame();
  ASSERT_TRUE(systemPanel.troopWidgets.contains(planetId));
  Click(*view.SystemPanel, *systemPanel.troopWidgets[planetId].unloadArrow);
  EXPECT_EQ(ship.soldiers, 2000u);
  EXPECT_EQ(planet.troops[game->playerRaceId], 6000u);
  Click(*view.SystemPanel, *systemPanel.troopWidgets[planetId].loadArrow);
  EXPECT_EQ(ship.soldiers, 7000u);
  EXPECT_EQ(view.pendingOrder, OrderKind::RedeployTroops);
}

TEST_F(PanelsTest, RenamesWithShipNamesHidden) {
  const u32 ship = AddShip();
  Frame();
  Click(Panel(), Selector(TaskForceOf(ship)));
  SelectOrder(OrderKind::Rename);
  const auto label = std::dynamic_pointer_cast<Label>(view.keyboardFocusControl.lock());
  ASSERT_TRUE(label);
  for (int i = 0; i < 20; ++i) label->OnChar(8, 0);
  for (const char16_t letter : u"Vanguard") {
    if (letter) label->OnChar(letter, 0);
  }
  label->OnKeyDown(Key::Enter, 0);
  EXPECT_EQ(ReadText(FindTaskForce(TaskForceOf(ship))->name), "Vanguard");
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
  EXPECT_FALSE(view.keyboardFocusControl.lock());
}

TEST_F(PanelsTest, ScrappingEndsTheSelection) {
  const u32 ship = AddShip(), other = AddShip();
  Frame();
  Click(Panel(), Selector(TaskForceOf(ship)));
  ScrapTaskForce(TaskForceOf(ship));
  EXPECT_FALSE(FindLiveObject(ship));
  EXPECT_EQ(view.selectedTaskForce, 0u);
  Frame();
  EXPECT_TRUE(FindTaskForceSelector(TaskForceOf(other)));
}

TEST_F(PanelsTest, InformationFollowsThePointerAndTheAnswer) {
  const u32 id = home->taskForceId;
  PointAt(Panel(), Selector(id));
  EXPECT_EQ(view.hoveredTaskForce, id);
  UpdateTaskForceInfo(true);
  EXPECT_TRUE(view.taskForceInfoWindow->IsVisible());
  EXPECT_THAT(InfoTexts(), AllOf(Contains(std::string("Order")), Contains(HasSubstr("awaiting order")),
                                 Not(Contains(std::string("0 turns")))));
  FindTaskForce(id)->turnsOutOfSupply = 1;
  UpdateTaskForceInfo(true);
  EXPECT_THAT(InfoTexts(), Contains(std::string("0 turns"))) << "it has no supplies left";
  frameSeconds = 1;
  AcceptCommand(OrderKind::Dig);
  UpdateTaskForceInfo(true);
  EXPECT_THAT(InfoTexts(), testing::ElementsAre("ORDERS RECEIVED: Dig"));
  for (int i = 0; i < 4; ++i) UpdateTaskForceInfo(true);
  EXPECT_THAT(InfoTexts(), Not(Contains(HasSubstr("RECEIVED"))));
}

TEST_F(PanelsTest, SystemPanelStaysAwayOutsideTheGrid) {
  for (int move = 0; move < 2; ++move) {
    UpdateSystemPanel(-1, -1, false, true);
    EXPECT_FALSE(view.SystemPanel->IsVisible());
  }
  UpdateSystemPanel(int(home->sector), int(home->subSector), false, true);
  EXPECT_TRUE(view.SystemPanel->IsVisible());
}

TEST_F(PanelsTest, SavedPlacesHoldFromTheStartWithoutASound) {
  for (const SavablePanelKeys& keys : {taskForcePanelKeys, planetPanelKeys}) {
    game->preferences->SetString(keys.x, "300");
    game->preferences->SetString(keys.y, "20");
    game->preferences->SetBool(keys.locked, true);
  }
  std::vector<std::string> cues;
  guiContext.playSound = [&](const std::string& cue) { cues.push_back(cue); };
  view = MapState();
  systemPanel = SystemPanelState();
  MakeMapWindows();
  GalaxyView(int(home->sector), int(home->subSector));
  Frame();
  Frame();
  EXPECT_EQ(Panel().FindChild("ShipInfo")->GetHeight(), 72);  // with no ship listed
  for (const Window* panel : {&Panel(), view.SystemPanel.get()}) {
    EXPECT_EQ(panel->GetPosition().x, 300);
    EXPECT_EQ(panel->GetPosition().y, 20);
  }
  EXPECT_THAT(cues, Not(Contains("uiPanelLock")));
  Click(Panel(), *Panel().GetLockButton());
  EXPECT_THAT(cues, Contains("uiPanelLock"));
  guiContext.playSound = {};
}

TEST_F(PanelsTest, NobodyDefendsAPlanetWithoutAnOwner) {
  const u32 planetId = Player().GetCapitalPlanet();
  FindPlanet(planetId)->troops[game->playerRaceId] = 500;
  EXPECT_THAT(DescribePopulation(planetId), HasSubstr("Defenders"));
  FindPlanet(planetId)->owner = -1;
  EXPECT_THAT(DescribePopulation(planetId), AllOf(HasSubstr("Population"), Not(HasSubstr("Soldiers"))));
}

TEST_F(PanelsTest, VisitedSystemListsItsPlanetsBeforeTheyAreSurveyed) {
  CRace& player = *pAsh->races[pAsh->playerRaceId];
  u32 planetId = 1;
  while (FindPlanet(planetId) && player.IsSystemExplored(FindPlanet(planetId)->starId)) ++planetId;
  ASSERT_TRUE(FindPlanet(planetId));
  const u32 system = FindPlanet(planetId)->starId;
  const STAR_DEF& star = *FindStar(system);
  for (const bool known : {false, true}) {
    player.systems[system - 1].known = known;
    UpdateSystemPanel(int(star.sector), int(star.subSector), true, true);
    const auto& rows = view.SystemPanel->FindChild("InfoPanel")->GetChildren();
    EXPECT_EQ(std::ranges::any_of(rows, [](const auto& row) { return row->GetName().starts_with("linkArea"); }), known);
  }
}

TEST_F(PanelsTest, SystemPanelFitsEveryCell) {
  for (const int height : {768, 1080, 1440}) {
    backBufferHeight = height;
    for (int sector = 1; sector <= 6; ++sector) {
      for (int subSector = 1; subSector <= 100; subSector += 7) {
        UpdateSystemPanel(sector, subSector, false, true);
        const GuiControl& info = *view.SystemPanel->FindChild("InfoPanel");
        for (const auto& child : info.GetChildren()) {
          if (child->IsClipExempt()) continue;
          EXPECT_LE(child->GetPosition().x + child->GetWidth(), info.GetWidth() + 1) << sector << "/" << subSector;
          EXPECT_LE(child->GetPosition().y + child->GetHeight(), info.GetHeight() + 1) << sector << "/" << subSector;
        }
      }
    }
  }
  UpdateSystemPanel(7, 1, false, true);
  EXPECT_FALSE(view.SystemPanel->IsVisible());
}

}  // namespace
