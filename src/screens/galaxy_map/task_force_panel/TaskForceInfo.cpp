#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/InfoLines.h"
#include "screens/galaxy_map/task_force_panel/TaskForceStatus.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

namespace {

// --- The confirmation of an order

std::string DescribeAcceptedOrder() {
  if (view.lastAcceptedOrder != OrderKind::Invade) return GetOrderName(view.lastAcceptedOrder);
  const u32* planetId = view.orderFeedbackAttributes.Get<u32>("invadePlanetId");
  const bool* landed = view.orderFeedbackAttributes.Get<bool>("invadePlanetTroopsLanded");
  return FormatString(landed && *landed ? "Troops landed on %1%" : "Invade %1%",
                      quorvex_helpers::GetPlanetName(planetId ? *planetId : 0));
}

// False when it has just faded away.
bool ShowConfirmation(InfoLines& lines) {
  const float seconds = float(frameSeconds);
  if (view.orderFeedbackHold > epsilon) {
    view.orderFeedbackHold -= seconds;
  } else {
    view.orderFeedbackOpacity -= 150 * seconds;
    if (view.orderFeedbackOpacity < 5) {
      view.orderFeedbackOpacity = 0;
      return false;
    }
  }
  lines.AddTitle(galaxyMapMessages[MapMessage::OrdersReceived] + DescribeAcceptedOrder(), captionColour)
      .SetOpacity(view.orderFeedbackOpacity);
  return true;
}

// --- Notices

bool DrawTimedRecords(InfoLines& lines) {
  for (MapNotice& notice : view.mapNotices) {
    notice.Update(float(frameSeconds));
    lines.AddText(notice.text, refusalColour).SetOpacity(notice.GetOpacity() * 100);
  }
  std::erase_if(view.mapNotices, [](const MapNotice& notice) { return notice.IsOver(); });
  return !view.mapNotices.empty();
}

// --- What the next click must hit

std::string GetPrompt() {
  if (view.pendingOrder > allOrderKinds.back()) return "INVALID TASKFORCE ORDER SELECTED";
  const bool isHeld = view.pendingOrder == OrderKind::MoveTo && IsKeyHeld(keyTable, Key::RightMouse);
  return isHeld ? GetReleaseToMovePrompt() : GetOrderPrompt(view.pendingOrder);
}

void AddBlackHoleWarning(InfoLines& lines) {
  if (!view.orderTargeting) return;
  int outsideSupply = 0, slowed = 0;
  CountPathCellsOutsideSupply(view.selectedTaskForce,
                              SubSector(u32(view.lastHoveredSector), u32(view.lastHoveredSubSector)), outsideSupply,
                              slowed);
  if (slowed <= 0) return;
  lines.AddTitle("Passing through black hole sector(s)", valueColour);
  lines.AddTitle("speed will be reduced", valueColour);
}

void ShowPrompt(InfoLines& lines, u32 taskForceId) {
  lines.AddTitle(GetPrompt(), hintColour);
  AddBlackHoleWarning(lines);
  if (view.pendingOrder == OrderKind::Invade)
    lines.AddTitle("Ships in orbit will land troops immediately", valueColour);
  if (view.pendingOrder == OrderKind::RedeployTroops) AddTroopSummary(lines, taskForceId);
  if (view.pendingOrder != OrderKind::MoveTo) lines.AddTitle("Right Click to cancel", valueColour);
  AddRefusals(lines);
}

bool HasPrompt() {
  return view.pendingOrder != OrderKind::None && view.pendingOrder != OrderKind::Scrap &&
         view.pendingOrder != OrderKind::Refit && view.pendingOrder != OrderKind::CancelRefit;
}

// --- What it is about

u32 FindSubject(bool perFrame) {
  u32 subject = view.selectedTaskForce;
  const u32 hovered = view.hoveredTaskForce;
  if (!subject || (view.pickedUpShip && hovered)) subject = hovered;
  if (perFrame && hovered && !GetShips(hovered).empty()) subject = hovered;
  return subject;
}

// False: there is nothing to tell, and the window goes.
bool FillInfo(InfoLines& lines, bool perFrame) {
  if (!view.mapNotices.empty()) return DrawTimedRecords(lines);
  const u32 taskForceId = FindSubject(perFrame);
  if (!FindTaskForce(taskForceId) || GetShips(taskForceId).empty()) return false;
  if (HasPrompt()) {
    ShowPrompt(lines, taskForceId);
    return true;
  }
  if (!view.hoveredTaskForce) return false;
  AddStatusRows(lines, taskForceId);
  if (!IsOwnTaskForce(taskForceId)) {
    AddRelation(lines, taskForceId);
    return true;
  }
  return AddHints(lines, taskForceId, perFrame);
}

}  // namespace

void UpdateTaskForceInfo(bool perFrame) {
  const Window* strip = FindTaskForceStrip();
  if (!strip) return;
  Window& window = *view.taskForceInfoWindow;
  window.RemoveAllChildren();
  CopyPanelLook(*strip, window);
  InfoLines lines(window);
  if (view.orderFeedbackOpacity > epsilon && view.lastAcceptedOrder != OrderKind::None) {
    if (!ShowConfirmation(lines)) return;
  } else if (!FillInfo(lines, perFrame)) {
    window.SetVisible(false);
    return;
  }
  window.SetVisible(true);
  lines.Finish();
}

}  // namespace galaxyMapView
