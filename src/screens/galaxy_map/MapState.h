// What the parts of the galaxy map's screen share: the selection and the order that waits for its target, the windows,
// the batches, and what is to be rebuilt. It lives for the whole process and is in no save. The displayed place is
// CAsh::currentSector and CAsh::currentSubSector.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Attributes.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "foundation/Timers.h"
#include "screens/galaxy_map/MapNotice.h"
#include "screens/galaxy_map/orders/OrderKind.h"

class GuiControl;
class ImageButton;
class Label;
class RenderBatch;
class Window;

namespace galaxyMapView {

// Below this a time or a size counts as nothing.
constexpr float epsilon = 1.1920929e-7f;

inline constexpr const char* noContactMessage = "Communication unavailable: in transit, out of com range.";
inline constexpr const char* lockedShipMessage = "The task force can not take orders now";

enum class TurnState {
  Idle,
  Entered,    // the next frame may start a turn without being asked
  Requested,  // it starts when the interface is gone
  Runs,       // since its start the map has not been entered again
};

struct MapState {
  // --- Selection and orders. The ids are 0 for none.
  u32 selectedTaskForce = 0, hoveredTaskForce = 0, hoveredShip = 0;
  OrderKind pendingOrder = OrderKind::None;  // waits for its target
  bool orderTargeting = false;               // a movement order shows its path to the pointer
  std::shared_ptr<GuiControl> pickedUpShip;  // entry of the task force panel; its user value 0 is the ship's id
  u32 taskForceToSelect = 0;                 // the panel selects it when it is rebuilt next
  float shipScroll = 0;                      // of the selected task force's ships; others may show for a moment
  std::vector<std::string> commandMessages;  // why the last command was refused
  std::vector<MapNotice> mapNotices;
  OrderKind lastAcceptedOrder = OrderKind::None;  // shown as a confirmation
  float orderFeedbackOpacity = 0;                 // percent
  float orderFeedbackHold = 0;                    // seconds
  Attributes orderFeedbackAttributes;             // "invadePlanetId", "invadePlanetTroopsLanded"

  // --- Pointer
  bool mapLeftButtonDown = false;  // went down on the bare map
  bool mapDragging = false;        // the camera follows the pointer
  bool pointerOverPanel = false, pointerOverInfoPanel = false, pointerOverOrders = false;
  Vector2 pointerPosition;
  int lastHoveredSector = -1, lastHoveredSubSector = -1;
  std::optional<SubSector> lastRightMove;          // where the right button sent a task force or split off a ship last
  u32 lastRightMoveTick = 0;                       // and when
  std::weak_ptr<GuiControl> keyboardFocusControl;  // gets typed characters

  // --- To be rebuilt
  bool overlayDirty = false, planetPanelDirty = false, taskForcePanelDirty = false;

  // --- Switches
  bool showAllTaskforces = false, showAllStars = false;  // debugging
  bool showStarNames = false, showShipNames = false, showGrid = false;
  bool showLocalTrade = false, showMinorTrade = false, showMajorTrade = false;

  // --- The visit
  CountdownTimer interfaceFadeTimer;  // its progress is the interface's opacity
  int interfaceFadeDirection = 1;     // +1 appears, -1 goes, 0 still
  TurnState turn = TurnState::Idle;
  bool thumbnailCapturePending = false;
  bool newGameFirstView = false;
  u32 lastDispQuadrant = 0, lastDispSector = 0;  // shown last in this game, for callers without a place
  const u8* keyState = nullptr;                  // of the frame, by virtual-key code; null before the first one
  float guiScale = 1;                            // height / 768
  double mapClockSeconds = 0;

  // --- Windows, made once
  std::shared_ptr<Window> SystemPanel, taskForcePanelWindow, ordersWindow;
  std::shared_ptr<Window> buttonBarWindow, topBarWindow, objectListsButtonWindow;
  std::shared_ptr<Window> taskForceInfoWindow, shipDetailWindow;
  std::shared_ptr<Window> taskForcePanelHeader;  // of the task force panel, with "OrdersBtn"
  std::shared_ptr<Label> engageSectorButton, reasonLabel;
  std::shared_ptr<ImageButton> legendToggleButton;
  std::shared_ptr<GuiControl> lastTurnEventsButton;
  float buttonBarFullWidth = 0;
  float legendWindowHeight = 0;  // expanded
  std::map<GuiControl*, u32> windowLayers;
  GuiControl* activeControl = nullptr;  // raised last; only compared
  GuiControl* pressedWindow = nullptr;  // took the left button's press; only compared
  int interfaceComponentsTexture = 0;
  std::size_t managedInterfaceLayer = 0;  // of the map's interface: the legend
  bool managedInterfaceLayerNew = true;

  // --- The orders menu. Countdowns in seconds, -1 while idle.
  float ordersCloseDelay = -1, ordersOpenDelay = -1, reasonHideDelay = -1, reasonShowDelay = -1;
  float ordersButtonWidth = 0;
  Vector2 taskForcePanelOffset;  // the player's
  bool taskForcePanelPositionRestored = false;

  // --- Batches, in the order in which they are drawn
  std::shared_ptr<RenderBatch> mapBatch, panelFrameBatch, overlayBatch, interfaceBatch;
  float gameMenuBackdrop = 0;  // percent
  CountdownTimer officeSlideTimer;

  MapState();
};

extern MapState view;

// Makes the windows that don't exist yet, empty.
void MakeMapWindows();

}  // namespace galaxyMapView
