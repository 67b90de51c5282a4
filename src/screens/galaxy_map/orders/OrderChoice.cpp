#include "screens/galaxy_map/orders/OrderChoice.h"

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/refit/RefitPrompt.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/OrderRules.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/StripEntries.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

static bool FinishRename(u32 taskForceId, Label* label, bool cancelled) {
  if (!label) return false;
  const std::string name = label->GetText();
  label->SetPressed(false);
  label->SetEditable(false);
  label->SetInteractive(false);
  TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!cancelled && taskForce) CopyText(taskForce->name, name);
  SelectOrder(OrderKind::None);
  view.taskForcePanelDirty = true;
  view.keyboardFocusControl.reset();
  return true;
}

static void BeginRename() {
  const TASKFORCE_DEF* taskForce = FindTaskForce(view.selectedTaskForce);
  const auto label = taskForce ? ShowNameLabel(view.selectedTaskForce) : nullptr;
  if (!label) return;
  label->SetInteractive(true);
  label->SetEditable(true);
  label->SetMaxLength(sizeof(taskForce->name) - 1);
  label->SetEditEndedHandler(
      [getTaskForce = FollowTaskForce(view.selectedTaskForce)](Label* edited, bool reverted, bool) {
        return FinishRename(getTaskForce(), edited, reverted);
      });
  label->SetPressed(true);
  view.keyboardFocusControl = label;
}

static void CancelRefits() {
  u32 total = 0;  // each refit has paid its rest back
  CancelTaskForceRefits(GetShips(view.selectedTaskForce), total);
  AcceptCommand(OrderKind::CancelRefit);
  RefreshOrdersMenu(true);
}

static void AnnounceOrder(OrderKind kind) {
  const u32 system = quorvex_helpers::GetSystemInSubSector(pAsh->currentSector, pAsh->currentSubSector);
  FireRaceEvent("OnTFOrderSelected",
                {{"name", OrderScriptKey(kind)}, {"systemName", quorvex_helpers::GetSystemName(system)}});
}

void SelectOrder(OrderKind kind) {
  const bool isMovement = kind == OrderKind::Patrol || kind == OrderKind::SurveySystem || kind == OrderKind::MoveTo;
  view.pendingOrder = kind;
  if (kind == OrderKind::Rename) BeginRename();
  view.overlayDirty = true;
  UpdateTaskForceInfo(false);
  const bool keepsShips = isMovement || kind == OrderKind::Scrap || kind == OrderKind::Refit;
  RefreshShipList(keepsShips ? view.selectedTaskForce : 0);
  if (!keepsShips) view.orderTargeting = false;
  if (isMovement) view.orderTargeting = CanSelectedTaskForceReceiveOrders();
  if (kind == OrderKind::Scrap) ScrapFleetPrompt(view.selectedTaskForce);
  if (kind == OrderKind::Refit) quorvex_helpers::ShowRefitForTaskForce(view.selectedTaskForce);
  if (kind == OrderKind::CancelRefit) CancelRefits();
  RefreshSystemPanel();
  AnnounceOrder(kind);
  MarkListsStale();
}

}  // namespace galaxyMapView
