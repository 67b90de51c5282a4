#include "screens/lists/grids/ManagementLists.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/MessageLink.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/TabControl.h"
#include "screens/common/PageTools.h"

namespace ManagementLists {
int ListSize = 0;
std::map<std::string, SortState> SortMemory;
PanelPosition SavedPanelPosition;
}  // namespace ManagementLists

namespace managed_interface {

namespace {

struct ListTab {
  const char* grid;
  bool (*configure)(ManagedInterface&);
};
constexpr ListTab listTabs[] = {
    {"gvColonyList", ConfigureColonyList}, {"gvFleetList", ConfigureFleetList}, {"gvPlanetList", ConfigurePlanetList}};

// In the middle of the screen, or where the player has put it. However wide the list is, its close button stays in
// reach.
void PlacePanel(Window& window) {
  const auto& saved = ManagementLists::SavedPanelPosition;
  if (saved.positionSaved && !window.IsLocked()) return;  // the player is about to choose another place
  const float roomX = float(backBufferWidth) - window.GetWidth();
  const float roomY = float(backBufferHeight) - window.GetHeight();
  const Vector2 place = saved.positionSaved ? Vector2{saved.x, saved.y} : Vector2{roomX / 2, roomY / 2};
  window.SetPosition(place, true);
}

// The window closes round the grid of the tab.
bool FitManagementListsPanel(ManagedInterface& interface) {
  const auto window = interface.GetPage();
  auto* tabs = interface.FindPageControl<TabControl>("tbcLists");
  const auto page = tabs ? tabs->GetSelectedPage() : nullptr;
  const std::size_t index = tabs ? tabs->GetSelectedIndex() : 0;
  auto* grid = page && index < std::size(listTabs) ? page->FindChild(listTabs[index].grid) : nullptr;
  if (!window || !grid) return true;
  const float margin = 10 * pageScale;
  const auto header = window->GetHeader();
  const float top = (header ? header->GetHeight() : 0) + margin;
  tabs->SetWidth(std::max(grid->GetWidth(), tabs->GetTabStrip()->GetWidth()));
  tabs->SetHeight(grid->GetHeight() + page->GetTabButton()->GetHeight() + margin);
  tabs->SetPosition(0, top, true);
  window->SetWidth(tabs->GetWidth() + 2 * margin);
  window->SetHeight(top + margin + tabs->GetHeight());
  if (header) header->SetWidth(window->GetWidth());
  grid->SetPosition(0, 0, true);
  PlacePanel(*window);
  return true;
}

void FollowSizeOfGrid(ManagedInterface& interface, GuiControl& grid) {
  grid.SetResizeCallback(GenericCallback([&interface](GuiControl*) {
    interface.frameTasks.insert(FitManagementListsPanel);
    return true;
  }));
}

void ConfigureTabPanel(ManagedInterface& interface, TabControl& tabs) {
  const std::string captions[] = {objectListViewTitles[ObjectListText::Colonies],
                                  objectListViewTitles[ObjectListText::Fleet],
                                  visitedPlanetList[PlanetColumnText::Planets]};
  for (std::size_t i = 0; i < std::size(captions); ++i) FindTabPage(&tabs, i, captions[i]);
  tabs.SetSelectionHandler([&interface](std::size_t index) {
    interface.SetActiveTab(unsigned(index));
    interface.frameTasks.insert(RefreshManagementLists);
  });
}

void ConfigureListSizeButtons(ManagedInterface& interface) {
  constexpr const char* images[] = {"imgLargeList", "imgSmallList"};
  for (int size = 0; size < 2; ++size) {
    auto* image = interface.FindPageControl<GuiControl>(images[size]);
    if (!image) continue;
    image->SetVisible(ManagementLists::ListSize == size);
    SetClick(image, [&interface](GuiControl*) {
      ManagementLists::ListSize = ManagementLists::ListSize == 0;
      interface.refreshRequested = true;
      return true;
    });
  }
}

void RememberPlace(Window& window) {
  window.SetLockChangedCallback(GenericCallback([](GuiControl* control) {
    ManagementLists::SavedPanelPosition = {control->GetPosition().x, control->GetPosition().y, true};
    return true;
  }));
}

}  // namespace

bool RefreshManagementLists(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::RefreshManagementLists", "ManagedInterface_ManagementLists");
  auto* tabs = interface.FindPageControl<TabControl>("tbcLists");
  if (!tabs) return true;
  const std::size_t index = interface.GetActiveTab().value_or(tabs->GetSelectedIndex());
  if (tabs->GetSelectedIndex() != index) tabs->SelectTab(index);
  if (index < std::size(listTabs)) {
    listTabs[index].configure(interface);
    FitManagementListsPanel(interface);
    if (auto* grid = interface.FindChild(listTabs[index].grid)) FollowSizeOfGrid(interface, *grid);
  }
  ConfigureListSizeButtons(interface);
  return true;
}

bool ConfigureManagementLists(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureManagementLists", "ManagedInterface_ManagementLists");
  const auto window = interface.GetPage();
  if (!window) return true;
  interface.SetBackgroundOpacity(0);
  window->SetLocked(true, 0);
  RememberPlace(*window);
  if (ImageButton* lock = window->GetLockButton()) {
    lock->SetTooltip(galaxyMapTooltips[MapTooltip::LockPanel], "", {}, hoverDelay, standardFade);
  }
  if (auto* tabs = interface.FindPageControl<TabControl>("tbcLists")) ConfigureTabPanel(interface, *tabs);
  SetClick(interface.FindPageControl<GuiControl>("HeaderCloseButton"), [&interface](GuiControl*) {
    interface.Hide(standardFade);
    return true;
  });
  return RefreshManagementLists(interface);
}

// --- What the three grids have in common

GridView* FindListGrid(ManagedInterface& interface, const std::string& name) {
  auto* grid = interface.FindPageControl<GridView>(name);
  if (grid) grid->maximumHeight = (ManagementLists::ListSize == 1 ? 150.0f : 300.0f) * pageScale;
  return grid;
}

void AddListColumn(DataTable& table, const std::string& header, const SortPredicate& sort) {
  DataColumn& column = gridViewHelpers::AddHeaderColumn(table, header);
  if (sort) column.Set("__sorting__", SortPredicate(sort));
}

void ShowListTable(GridView& grid, const std::shared_ptr<DataTable>& table) {
  grid.SetHoverRow(std::nullopt);  // another row may take its place
  grid.Clear(true, false);
  grid.table = table;
  const std::string name = grid.GetName();
  grid.sortChanged = [name](unsigned column, bool ascending) {
    ManagementLists::SortMemory[name] = {column, ascending};
  };
  const auto sort = ManagementLists::SortMemory.find(name);
  if (sort != ManagementLists::SortMemory.end()) {
    const ManagementLists::SortState state = sort->second;
    grid.SetSortColumn(state.column, state.ascending);
  }
  grid.LayoutRows();
}

DataCell MakeLocateCell(u32 planetId) {
  DataCell cell = gridViewHelpers::MakeItemCell(visitedPlanetList[PlanetColumnText::Locate]);
  gridViewHelpers::SetControlHandler(cell.bindings["btnLocate"], [planetId](GuiControl* button) {
    SetClick(button, [planetId](GuiControl*) {
      TextLinkCallback(MakePlanetLink(Screen::GalaxyMap, planetId))(nullptr, 1);
      return true;
    });
  });
  return cell;
}

void OpenPlanetOfRow(unsigned, const std::shared_ptr<DataRow>& row) {
  TextLinkCallback(MakePlanetLink(Screen::Planet, GetRowPlanet(*row)))(nullptr, 1);
}

constexpr const char* planetKey = "__PLANET_ID__";

void SetRowPlanet(DataRow& row, u32 planetId) {
  row.Set(planetKey, unsigned(planetId));
}

u32 GetRowPlanet(const DataRow& row) {
  const unsigned* planet = row.Get<unsigned>(planetKey);
  return planet ? *planet : 0;
}

}  // namespace managed_interface

u32 GetActiveObjectListsTab() {
  constexpr u32 none = 4;
  const auto lists = pAsh->GetInterfaceWindow();
  return lists ? lists->GetActiveTab().value_or(none) : none;
}
