// The window in which the player has ships rebuilt to one of his race's designs: one row a ship, with the design, the
// turns and the price.
#include <algorithm>
#include <map>

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/tables/GridView.h"
#include "race/CRace.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/refit/RefitComparison.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

namespace managed_interface {

namespace {

// What the player has chosen for a ship. The rows are made anew when he sorts them; this stays.
struct RefitChoice {
  bool wanted = false;
  u32 design = 0;
};
using RefitChoices = std::map<u32, RefitChoice>;  // by ship

RefitChoices& GetChoices(ManagedInterface& interface) {
  constexpr const char* key = "__REFIT_CHOICES__";
  Attributes& showing = interface.GetAttributes();
  auto* choices = showing.Get<RefitChoices>(key);
  return choices ? *choices : *showing.Set(key, RefitChoices());
}

bool IsStation(u32 ship) {
  return FindObject(ship)->shipType == ShipType::Station;
}

bool IsRefitted(u32 ship) {
  return GetObjectExtension(ship).IsRefitPending();
}

// Where its work is done.
std::optional<u32> FindRefitSite(u32 ship) {
  return quorvex_helpers::FindNearestRefitSite(FindObject(ship)->taskForceId);
}

std::vector<u32> GetListedShips(ManagedInterface& interface) {
  std::vector<u32> ships;
  if (const auto* listed = interface.GetAttributes().Get<std::vector<u32>>("__REFIT_SHIPS_LIST__")) {
    ships = *listed;
  } else if (const auto* taskForce = interface.GetAttributes().Get<u32>("__REFIT_TF_ID__")) {
    ships = TaskForceHandle(*taskForce).GetShipIds();
  }
  std::erase_if(ships, [](u32 ship) {
    const OBJ_DEF* record = FindLiveObject(ship);
    return !record || record->owner >= u32(raceSlots) || (!IsShipClass(record->shipType) && !IsStation(ship));
  });
  return ships;
}

std::string FormatMoney(i64 amount) {
  return quorvex_helpers::FormatNumber(quorvex_helpers::moneyUnit, double(amount));
}

// --- One row

struct RefitTotals {
  i64 cost = 0;
  u32 turns = 0;
};

void Show(const GuiControl& row, const char* name, bool shown) {
  if (GuiControl* control = FindIn(&row, name)) control->SetVisible(shown);
}

void ShowProgress(ManagedInterface& interface, const GuiControl& row, u32 ship);

// What the row says, and its share of the totals.
void UpdateRefitRow(ManagedInterface& interface, DataRow& data, const GuiControl& row, u32 ship, RefitTotals& totals) {
  const RefitChoice& choice = GetChoices(interface)[ship];
  const std::optional<u32> site = FindRefitSite(ship);
  const bool pending = IsRefitted(ship), counts = site && (pending || choice.wanted);
  const u32 design = pending ? GetObjectExtension(ship).GetTargetDesignIndex() : choice.design;
  const SHIP_DESIGN& target = GetOfferedDesign(ship, design);
  const u32 turns = counts ? quorvex_helpers::GetDesignRefitTime(ship, target, *site) : 0;
  const u32 cost = counts && !pending ? quorvex_helpers::GetDesignRefitCost(ship, target) : 0;
  totals.cost += cost;
  totals.turns = std::max(totals.turns, turns);

  constexpr std::size_t turnsColumn = 4, costColumn = 5;
  data.cells[turnsColumn]->text = ToString(turns);
  data.cells[costColumn]->text = ToString(cost);
  if (counts) {  // else they fade out as they stand
    SetText(&row, "lblTime", ToString(turns));
    SetText(&row, "lblCost", FormatMoney(cost));
  }
  for (const char* figure : {"lblTime", "lblCost"}) FadeControl(FindIn(&row, figure), counts);
  if (GuiControl* list = FindIn(&row, "ddlDesigns")) {
    FadeControl(list, counts && !pending);
    list->SetEnabled(counts && !pending);
  }
  Show(row, "chkRefit", !pending);
  Show(row, "lblMessage", pending || !site);  // where the designs would be
  Show(row, "btnCancelRefit", pending);
  const char* refusal = galaxyOrderDisabledReasons[OrderRefusal::NoShipyard];
  if (pending) {
    ShowProgress(interface, row, ship);
  } else if (!site) {
    SetText(&row, "lblMessage", refusal);
  }
  if (GuiControl* box = FindIn(&row, "chkRefit")) {
    box->SetEnabled(site.has_value());
    box->SetDisabledTooltip(refusal, {}, std::nullopt, hoverDelay, standardFade);
  }
}

// --- The whole list

i64 GetMoneyLeft() {
  const CRace& player = GetPlayer();
  return i64{player.treasury} - player.GetTotalExpenses();
}

void EnableAccepting(ManagedInterface& interface, i64 cost) {
  auto* accept = interface.FindPageControl<GuiControl>("btnAccept");
  if (!accept) return;
  const i64 missing = cost - GetMoneyLeft();
  if (missing <= 0) return InterfaceButtonBuilder::Enable(*accept);
  InterfaceButtonBuilder::Disable(*accept);
  accept->SetDisabledTooltip(FormatString("%1% %2%", tooltipsText[TooltipText::ShortBy], FormatMoney(missing)), {},
                             std::nullopt, hoverDelay, standardFade);
}

bool RefreshRefitPanel(ManagedInterface& interface) {
  if (interface.GetInterfaceId() != ManagedInterface::RefitModal) return true;
  const auto* grid = interface.FindPageControl<GridView>("gvRefitList");
  if (!grid || !grid->table) return true;
  RefitTotals totals;
  for (const auto& row : grid->table->rows) {
    Window* const* window = row->Get<Window*>("__ROW_WINDOW__");
    if (window && *window) UpdateRefitRow(interface, *row, **window, *row->Get<u32>("shipId"), totals);
  }
  SetText(grid, "lblCostFooter", FormatMoney(totals.cost));
  SetText(grid, "lblTimeFooter", ToString(totals.turns));
  EnableAccepting(interface, totals.cost);
  return true;
}

bool CancelRefitClick(ManagedInterface& interface, u32 ship) {
  GetObjectExtension(ship).CancelRefit();
  GetChoices(interface)[ship].wanted = false;
  interface.frameTasks.insert(RefreshRefitPanel);
  return true;
}

void ShowProgress(ManagedInterface& interface, const GuiControl& row, u32 ship) {
  const std::string name = ReadText(GetOfferedDesign(ship, GetObjectExtension(ship).GetTargetDesignIndex()).name);
  SetText(&row, "lblMessage",
          IsStation(ship) ? tooltipsText[TooltipText::InProgress]
                          : FormatString("%1% - %2%", tooltipsText[TooltipText::InProgress], name));
  SetClick(FindIn(&row, "btnCancelRefit"),
           [&interface, ship](GuiControl*) { return CancelRefitClick(interface, ship); });
}

// --- Filling

void SetupRefitDesignList(ManagedInterface& interface, u32 ship, DropDownList& list) {
  constexpr u32 designsOfClass = 4;
  for (u32 design = 0; design < (IsStation(ship) ? 1 : designsOfClass); ++design)
    WatchOfferedDesign(interface, list.AddItem(ReadText(GetOfferedDesign(ship, design).name)), ship, design);
  list.SelectItem(GetChoices(interface)[ship].design);
  list.SetSelectionChangedHandler([&interface, ship](int design) {
    GetChoices(interface)[ship].design = u32(std::max(0, design));
    interface.frameTasks.insert(RefreshRefitPanel);
  });
}

void SetupRefitCheckBox(ManagedInterface& interface, u32 ship, CheckBox& box) {
  box.SetChecked(GetChoices(interface)[ship].wanted, true);
  SetChange(&box, [&interface, ship](GuiControl* changed) {
    GetChoices(interface)[ship].wanted = static_cast<CheckBox*>(changed)->IsChecked();
    interface.frameTasks.insert(RefreshRefitPanel);
  });
}

// Those that are to be refitted come first.
class RefitSort : public DataRowCollection::BaseSort {
 public:
  explicit RefitSort(ManagedInterface& window) : window_(window) {}
  bool operator()(const std::shared_ptr<DataRow>& a, const std::shared_ptr<DataRow>& b) const override {
    return IsWanted(*a) && !IsWanted(*b);
  }

 private:
  bool IsWanted(DataRow& row) const { return GetChoices(window_)[*row.Get<u32>("shipId")].wanted; }

  ManagedInterface& window_;
};

std::string DescribePlace(const OBJ_DEF& ship) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  if (taskForce && ship.shipType == ShipType::Station) return quorvex_helpers::GetPlanetName(taskForce->orbitPlanet);
  if (const u32 system = quorvex_helpers::GetSystemInSubSector(ship.sector, ship.subSector))
    return quorvex_helpers::GetSystemName(system);
  return FormatString("%1% %2%,%3%", GxyTitles[GalaxyTitle::Sector], ToString(ship.sector), ToString(ship.subSector));
}

// Ships of one design in one place differ by their task forces.
std::string DescribeShip(const OBJ_DEF& ship) {
  const std::string name = ReadText(ship.name), place = DescribePlace(ship);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  if (!taskForce || ship.shipType == ShipType::Station) return FormatString("%1% (%2%)", name, place);
  return FormatString("%1% (%2%, %3%)", name, ReadText(taskForce->identifier), place);
}

void AddShipRow(ManagedInterface& interface, DataTable& table, u32 ship) {
  const OBJ_DEF& record = *FindObject(ship);
  DataCell refit = gridViewHelpers::MakeItemCell(""), design = refit;
  gridViewHelpers::SetControlHandler(refit.bindings["chkRefit"], [&interface, ship](GuiControl* control) {
    auto* box = dynamic_cast<CheckBox*>(control);
    if (!box) return ReportMissingControl(control->GetParent(), "chkRefit");
    SetupRefitCheckBox(interface, ship, *box);
  });
  gridViewHelpers::SetControlHandler(design.bindings["ddlDesigns"], [&interface, ship](GuiControl* control) {
    auto* list = dynamic_cast<DropDownList*>(control);
    if (!list) return ReportMissingControl(control->GetParent(), "ddlDesigns");
    SetupRefitDesignList(interface, ship, *list);
  });
  DataRow* row = table.rows.AddNew();
  row->Set("shipId", u32{ship});
  row->AddCell(gridViewHelpers::MakeItemCell(DescribeShip(record)));
  row->AddCell(gridViewHelpers::MakeItemCell(shipTypes[record.shipType]))->AddCell(refit)->AddCell(design);
  row->AddCell(gridViewHelpers::MakeItemCell(""))->AddCell(gridViewHelpers::MakeItemCell(""));
}

// There are parts to install, or some to take out, which costs nothing.
bool DiffersFrom(const SHIP_DESIGN& design, u32 ship) {
  using namespace quorvex_helpers;
  const SHIP_DESIGN present = GetObjectDesign(ship);
  return CountDesignParts(DiffDesigns(present, design)) + CountDesignParts(DiffDesigns(design, present)) > 0;
}

void ChooseAtFirst(ManagedInterface& interface, const std::vector<u32>& ships) {
  const bool* all = interface.GetAttributes().Get<bool>("__REFIT_SELECT_ALL__");
  RefitChoices& choices = GetChoices(interface);
  choices.clear();
  for (const u32 ship : ships) {
    const u32 design = IsStation(ship) ? 0 : std::min(3u, GetObjectExtension(ship).GetDesignIndex());
    const bool canBegin = !IsRefitted(ship) && FindRefitSite(ship);
    choices[ship] = {all && *all && canBegin && DiffersFrom(GetOfferedDesign(ship, design), ship), design};
  }
}

void ConfigureRefitShipsList(ManagedInterface& interface) {
  auto* grid = interface.FindPageControl<GridView>("gvRefitList");
  if (!grid) return;
  const std::vector<u32> ships = GetListedShips(interface);
  ChooseAtFirst(interface, ships);
  const auto table = std::make_shared<DataTable>();
  const SortPredicate sorts[] = {MakeSort(grid_view::StandardSort()),      MakeSort(grid_view::StandardSort()),
                                 MakeSort(RefitSort(interface)),           MakeSort(gridViewHelpers::NullSort()),
                                 MakeSort(gridViewHelpers::NumericSort()), MakeSort(gridViewHelpers::NumericSort())};
  for (std::size_t column = 0; column < std::size(sorts); ++column)
    gridViewHelpers::AddHeaderColumn(*table, refitWindowText[RefitText(column)])
        .Set("__sorting__", SortPredicate(sorts[column]));
  for (const u32 ship : ships) AddShipRow(interface, *table, ship);
  SortRows(table->rows, grid_view::StandardSort(), true);
  grid->Clear(true, false);
  grid->table = table;
  grid->layoutDone = [&interface](GridView*) { interface.frameTasks.insert(RefreshRefitPanel); };
  grid->SetSelectionChangedHandler([grid](unsigned, const std::shared_ptr<DataRow>&) { grid->ResetSelection(true); });
  grid->LayoutRows();
}

// The panel is as large as its list, and stands in the middle of the screen with the comparison below it.
void FitPanel(ManagedInterface& interface) {
  auto* panel = interface.FindPageControl<Window>("wndRefitPanel");
  const auto* grid = interface.FindPageControl<GridView>("gvRefitList");
  const auto* accept = interface.FindPageControl<GuiControl>("btnAccept");
  if (!panel || !grid || !accept) return;
  const float margin = 12 * float(backBufferHeight) / 768;
  panel->SetWidth(std::max(panel->GetWidth(), grid->GetWidth() + 2 * margin));
  panel->SetHeight(grid->GetPosition().y + grid->GetHeight() + accept->GetHeight() + 3 * margin);
  if (const auto header = panel->GetHeader()) header->SetWidth(panel->GetWidth());
  auto* both = interface.FindPageControl<GuiControl>("wndAlignment");
  auto* comparison = interface.FindPageControl<GuiControl>("wndTooltipDesign");
  if (!both || !comparison) return;
  comparison->SetPosition(comparison->GetPosition().x, panel->GetHeight() + 15 * GetUiScale());
  both->SetWidth(std::max(panel->GetWidth(), comparison->GetWidth()));
  both->SetHeight(comparison->GetPosition().y + comparison->GetHeight());
}

// --- Closing

bool CloseRefitModal(ManagedInterface& interface) {
  if (currentScreenId == Screen::GalaxyMap) galaxyMapView::RefreshOrdersMenu(true);
  interface.Hide(standardFade);
  return true;
}

bool OrderSelectedRefits(ManagedInterface& interface) {
  const auto* taskForce = interface.GetAttributes().Get<u32>("__REFIT_TF_ID__");
  if (taskForce && !quorvex_helpers::FindNearestRefitSite(*taskForce)) return false;
  for (const auto& [ship, choice] : GetChoices(interface)) {
    const std::optional<u32> site = FindLiveObject(ship) ? FindRefitSite(ship) : std::nullopt;
    if (!choice.wanted || !site || IsRefitted(ship)) continue;
    GetObjectExtension(ship).StartRefit(GetOfferedDesign(ship, choice.design), *site);
    GetObjectExtension(ship).SetTargetDesignIndex(choice.design);
  }
  if (currentScreenId == Screen::GalaxyMap) {
    galaxyMapView::AcceptCommand(galaxyMapView::OrderKind::Refit);
  } else {
    guiContext.PlaySound("uiCommandValid");
  }
  return CloseRefitModal(interface);
}

}  // namespace

const SHIP_DESIGN& GetOfferedDesign(u32 ship, u32 design) {
  const OBJ_DEF& record = *FindObject(ship);
  if (IsStation(ship)) return stationDesigns[record.owner];
  return shipDesigns[std::size_t(ShipDesignIndex(int(record.owner), record.shipType, DesignBranch(design)))];
}

bool ConfigureRefitModal(ManagedInterface& interface) {
  ConfigureRefitShipsList(interface);
  FitPanel(interface);
  SetText(interface.GetPage().get(), "Title",
          refitWindowText[GetListedShips(interface).empty() ? RefitText::NoShips : RefitText::SelectShipsToRefit]);
  SetClick(interface.FindPageControl<GuiControl>("btnAccept"),
           [&interface](GuiControl*) { return OrderSelectedRefits(interface); });
  for (const char* name : {"btnCancel", "HeaderCloseButton"})
    SetClick(interface.FindPageControl<GuiControl>(name),
             [&interface](GuiControl*) { return CloseRefitModal(interface); });
  RefreshRefitPanel(interface);
  interface.frameTasks.insert(UpdateDesignTooltip);
  return true;
}

}  // namespace managed_interface
