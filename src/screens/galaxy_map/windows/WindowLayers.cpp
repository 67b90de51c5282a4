#include "screens/galaxy_map/windows/WindowLayers.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/RenderBatch.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "platform/Device.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

void CollectWindowLayers(std::vector<std::pair<GuiControl*, u32>>& layers) {
  layers.assign(view.windowLayers.begin(), view.windowLayers.end());
  std::stable_sort(layers.begin(), layers.end(), [](const auto& a, const auto& b) { return a.second > b.second; });
}

void SetActiveControl(GuiControl* window) {
  constexpr u32 lowest = 11, step = 20, second = 391, top = 411;
  if (!window || window == view.activeControl) return;
  std::vector<std::pair<GuiControl*, u32>> layers;
  CollectWindowLayers(layers);
  u32 layer = lowest;
  for (auto entry = layers.rbegin(); entry != layers.rend(); ++entry, layer += step) {
    // However many windows there are, none comes between the two on top.
    view.windowLayers[entry->first] = std::min(layer, second - 1);
  }
  GuiControl* office = processWindows.officeWindow.get();
  if (office && (processWindows.officeWindowOpen || window == office)) {
    view.windowLayers[view.topBarWindow.get()] = top;
    view.windowLayers[office] = second;
  } else if (window == view.taskForcePanelWindow.get() || window == view.ordersWindow.get()) {
    view.windowLayers[view.ordersWindow.get()] = top;
    view.windowLayers[view.taskForcePanelWindow.get()] = second;
  } else {
    view.windowLayers[window] = top;
  }
  view.activeControl = window;
}

// Over the panels, but under the buttons that close them again.
static void RaiseLists() {
  const auto lists = pAsh->GetInterfaceWindow();
  if (!lists || !lists->IsVisible()) return;
  SetActiveControl(lists.get());
  for (const auto& bar : {view.topBarWindow, view.objectListsButtonWindow}) {
    view.windowLayers[bar.get()] = view.windowLayers[lists.get()] + 1;
  }
}

void ToggleLists(int tab) {
  const auto lists = pAsh->GetInterfaceWindow();
  if (!lists) return;
  lists->Toggle(ManagedInterface::ManagementLists, tab);
  SetOfficeWindowVisible(false);  // it would cover them
  RaiseLists();
}

void RaiseOpenWindows() {
  const auto host = pAsh->GetGalaxyMapInterface();
  const auto legend = host ? host->GetLayer(view.managedInterfaceLayer) : nullptr;
  GuiControl* journal = guiRoots.objectListsWindow ? guiRoots.objectListsWindow() : nullptr;
  for (GuiControl* window : {static_cast<GuiControl*>(legend.get()), journal}) {
    if (window && window->IsVisible()) SetActiveControl(window);
  }
  RaiseLists();
}

// The bar at the lower edge and the panel of task forces are as large as all that they hold; between it is the map.
// The panel counts where it stood also while it makes way.
static bool Covers(const GuiControl& window, int x, int y) {
  if (&window != view.buttonBarWindow.get() && &window != view.taskForcePanelWindow.get()) return window.HitTest(x, y);
  return std::ranges::any_of(window.GetChildren(),
                             [=](const auto& part) { return IsPointOverControl(part.get(), x, y); });
}

void FindPanelUnderPointer(int x, int y) {
  std::vector<std::pair<GuiControl*, u32>> layers;
  CollectWindowLayers(layers);
  const auto found = std::ranges::find_if(layers, [=](const auto& layer) { return Covers(*layer.first, x, y); });
  const GuiControl* panel = found != layers.end() ? found->first : nullptr;
  view.pointerOverInfoPanel =
      panel ? panel == view.taskForcePanelWindow.get() : IsPointOverControl(view.taskForceInfoWindow.get(), x, y);
  const bool underMenu = IsShown(processWindows.gameMenuWindow) || IsShown(processWindows.CheatPanel);
  view.pointerOverPanel = panel || view.pointerOverInfoPanel || underMenu;
}

bool IsMapUnderPointer() {
  return view.pointerOverInfoPanel ? view.orderTargeting : !view.pointerOverPanel;
}

void SetupMapLighting() {
  if (view.mapBatch) view.mapBatch->lightPosition = {20, 20, 20};
  platform::SetCulling(platform::Culling::CounterClockwise);
}

bool IsPointOverControl(const GuiControl* control, int x, int y) {
  if (!control || !control->IsVisible()) return false;
  IntRect rect;
  control->GetScreenRect(rect);
  return x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom;
}

bool IsShown(const std::shared_ptr<Window>& window) {
  return window && window->IsVisible();
}

}  // namespace galaxyMapView
