#include "screens/lists/panels/ObjectLists.h"

#include "app/ScreenTable.h"
#include "foundation/Connections.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/GuiContext.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/panels/ObjectListsPanel.h"

using namespace objectListsView;

namespace {

struct Panels {
  Panels() {
    // Rows name task forces by their ids, and those have just changed.
    connections.Add(GetTaskForceSignals().deleted, [this](unsigned) { ForgetTaskForces(); });
    connections.Add(GetTaskForceSignals().renumbered, [this](unsigned, unsigned) { ForgetTaskForces(); });
    connections.Add(InitAppSignals().gameReset, [this] {
      for (ObjectListsPanel* panel : {&objectListsPanel, &galaxyMapListsPanel, &sectorListsPanel}) panel->Reset();
    });
  }

  void ForgetTaskForces() {
    for (ObjectListsPanel* panel : {&objectListsPanel, &galaxyMapListsPanel, &sectorListsPanel})
      panel->dirty |= panel->tab != Tab::Journal;
  }

  ObjectListsPanel objectListsPanel, galaxyMapListsPanel, sectorListsPanel;
  Connections connections;
};

Panels& GetPanels() {
  static Panels panels;
  return panels;
}

}  // namespace

ObjectListsPanel& objectListsView::GetObjectListsPanel() {
  return GetPanels().objectListsPanel;
}
ObjectListsPanel& objectListsView::GetGalaxyMapListsPanel() {
  return GetPanels().galaxyMapListsPanel;
}
ObjectListsPanel& objectListsView::GetSectorListsPanel() {
  return GetPanels().sectorListsPanel;
}

void objectListsView::TogglePanel(ObjectListsPanel& panel, Tab tab) {
  panel.Show(panel.SelectTab(tab) || !panel.mainWindow.IsVisible());
  if (panel.mainWindow.IsVisible() && currentScreenId == Screen::GalaxyMap) {
    galaxyMapView::SetActiveControl(&panel.mainWindow);
  }
}

void objectListsView::TogglePanel(Tab tab) {
  TogglePanel(GetObjectListsPanel(), tab);
  if (GetObjectListsPanel().mainWindow.IsVisible()) GetObjectListsPanel().Rebuild();
}

void objectListsView::SelectJournalEntry(const std::string& name) {
  GetObjectListsPanel().SelectJournalEntry(name, true);
  if (GetObjectListsPanel().mainWindow.IsVisible()) GetObjectListsPanel().Rebuild();
}

void objectListsView::DrawPanels(RenderBatch& batch, int layer) {
  ObjectListsPanel& panel = GetObjectListsPanel();
  if (panel.mainWindow.IsVisible() && currentScreenId != Screen::GalaxyMap) panel.SelectTab(Tab::Journal);
  panel.Render(batch, layer);
}

void objectListsView::HidePanels() {
  GetObjectListsPanel().Show(false);
  GetGalaxyMapListsPanel().Show(false);
}

void OpenCommunicationsTab() {
  GetSectorListsPanel().SelectTab(Tab::Communications);
  GetSectorListsPanel().dirty = true;
}

void ShowSectorLists(bool shown) {
  GetSectorListsPanel().Show(shown);
}

void DrawSectorLists(RenderBatch& batch, int layer) {
  GetSectorListsPanel().Render(batch, layer);
}

GuiControl* GetSectorListsWindow() {
  return &GetSectorListsPanel().mainWindow;
}

void RegisterObjectLists() {
  guiRoots.objectListsWindow = [] { return &GetObjectListsPanel().mainWindow; };
  guiRoots.objectListsDetail = [] { return &GetObjectListsPanel().detailWindow; };
  guiContext.hideDetailWindows = [] {
    GetObjectListsPanel().HideDetailWindow();
    GetGalaxyMapListsPanel().HideDetailWindow();
  };
}
