#include "screens/lists/ObjectLists.h"

#include "app/ScreenTable.h"
#include "foundation/Connections.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/GuiContext.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/ObjectListsPanel.h"

using namespace objectListsView;

namespace {

struct Panels {
  Panels() {
    // Rows name task forces by their ids, and those have just changed.
    connections.Add(GetTaskForceSignals().deleted, [this](unsigned) { ForgetTaskForces(); });
    connections.Add(GetTaskForceSignals().renumbered, [this](unsigned, unsigned) { ForgetTaskForces(); });
    connections.Add(InitAppSignals().gameReset, [this] {
      for (ObjectListsPanel* panel : {&main, &second, &sector}) panel->Reset();
    });
  }

  void ForgetTaskForces() {
    for (ObjectListsPanel* panel : {&main, &second, &sector}) panel->dirty |= panel->tab != Tab::Journal;
  }

  ObjectListsPanel main, second, sector;
  Connections connections;
};

Panels& GetPanels() {
  static Panels panels;
  return panels;
}

}  // namespace

ObjectListsPanel& objectListsView::GetMainPanel() {
  return GetPanels().main;
}
ObjectListsPanel& objectListsView::GetSecondPanel() {
  return GetPanels().second;
}
ObjectListsPanel& objectListsView::GetSectorPanel() {
  return GetPanels().sector;
}

void objectListsView::TogglePanel(ObjectListsPanel& panel, Tab tab) {
  panel.Show(panel.SelectTab(tab) || !panel.mainWindow.IsVisible());
  if (panel.mainWindow.IsVisible() && currentScreenId == Screen::GalaxyMap) {
    galaxyMapView::SetActiveControl(&panel.mainWindow);
  }
}

void objectListsView::TogglePanel(Tab tab) {
  TogglePanel(GetMainPanel(), tab);
  if (GetMainPanel().mainWindow.IsVisible()) GetMainPanel().Rebuild();
}

void objectListsView::SelectJournalEntry(const std::string& name) {
  GetMainPanel().SelectJournalEntry(name, true);
  if (GetMainPanel().mainWindow.IsVisible()) GetMainPanel().Rebuild();
}

void objectListsView::DrawPanels(RenderBatch& batch, int layer) {
  ObjectListsPanel& panel = GetMainPanel();
  if (panel.mainWindow.IsVisible() && currentScreenId != Screen::GalaxyMap) panel.SelectTab(Tab::Journal);
  panel.Render(batch, layer);
}

void objectListsView::HidePanels() {
  GetMainPanel().Show(false);
  GetSecondPanel().Show(false);
}

void OpenCommunicationsTab() {
  GetSectorPanel().SelectTab(Tab::Communications);
  GetSectorPanel().dirty = true;
}

void ShowSectorLists(bool shown) {
  GetSectorPanel().Show(shown);
}

void DrawSectorLists(RenderBatch& batch, int layer) {
  GetSectorPanel().Render(batch, layer);
}

GuiControl* GetSectorListsWindow() {
  return &GetSectorPanel().mainWindow;
}

void RegisterObjectLists() {
  guiRoots.objectListsWindow = [] { return &GetMainPanel().mainWindow; };
  guiRoots.objectListsDetail = [] { return &GetMainPanel().detailWindow; };
  guiContext.hideDetailWindows = [] {
    GetMainPanel().HideDetailWindow();
    GetSecondPanel().HideDetailWindow();
  };
}
