// The player's task forces: where they are, what they do and what they cost. Pointing at one shows its ships.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Log.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/Label.h"
#include "race/money/RaceMoney.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/lists/ManagementLists.h"

namespace managed_interface {

namespace {

constexpr const char* taskForceKey = "__TF_ID__";

bool IsListedFleet(const TASKFORCE_DEF& taskForce) {
  return taskForce.owner == pAsh->playerRaceId && taskForce.shipCount > 0 &&
         taskForce.tfType != TaskForceType::Missile && !IsStationary(taskForce.tfType);
}

std::vector<u32> GetShipsOf(const TASKFORCE_DEF& taskForce) {
  return {taskForce.ships, taskForce.ships + std::min<std::size_t>(taskForce.shipCount, std::size(taskForce.ships))};
}

const TASKFORCE_DEF* FindRowTaskForce(const DataRow& row) {
  const unsigned* id = row.Get<unsigned>(taskForceKey);
  const TASKFORCE_DEF* taskForce = id ? FindTaskForce(*id) : nullptr;
  return taskForce && IsListedFleet(*taskForce) ? taskForce : nullptr;  // a row may outlive its task force by a frame
}

// --- Giving a task force up

// The answer may come when the task force goes by another number, so its lead ship stands for it.
void ScrapFleetOf(u32 leadShip, const GUID& guid) {
  const OBJ_DEF* ship = FindLiveObject(leadShip);
  if (ship && IsEqualGuid(ship->guid, guid) && ship->owner == pAsh->playerRaceId)
    galaxyMapView::ScrapTaskForce(ship->taskForceId);
}

// --- The ships of the row under the pointer

void PlaceFleetHoverPanel(GuiControl& hover) {
  const Vector2 place = quorvex_helpers::PlaceNearCursor(hover.GetWidth(), hover.GetHeight(), 10, 24);
  const Vector2 origin = hover.GetParent() ? hover.GetParent()->GetAbsolutePosition() : Vector2{0, 0};
  hover.SetPosition(place.x - origin.x, place.y - origin.y, true);
}

std::shared_ptr<DataTable> ListShips(const TASKFORCE_DEF& taskForce) {
  const auto table = std::make_shared<DataTable>();
  for (const ShipColumnText column : CodesFromTo<ShipColumnText::Ship, ShipColumnText::Structure>())
    AddListColumn(*table, shipTfDetailHeaders[column]);
  for (const u32 id : GetShipsOf(taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    u32 structure = 0;
    for (const u32 section : ship->sectionStructure) structure += section;
    DataRow* row = table->rows.AddNew();
    for (const std::string& text : {ReadText(ship->name), ToString(ship->crew),
                                    std::string(reputationDef[ship->experience]), ToString(structure)})
      row->AddCell(gridViewHelpers::MakeItemCell(text));
  }
  return table;
}

void ShowFleetHoverPanel(ManagedInterface& interface, const std::shared_ptr<DataRow>& row) {
  auto* hover = dynamic_cast<GridView*>(interface.FindChild("gvFleetList_hover"));
  if (!hover) return;
  const TASKFORCE_DEF* taskForce = row ? FindRowTaskForce(*row) : nullptr;
  if (!taskForce) {
    if (hover->IsVisible()) hover->SetVisible(false);
    return;
  }
  hover->Clear(true, false);
  hover->table = ListShips(*taskForce);
  hover->LayoutRows();
  hover->SetVisible(true);
  PlaceFleetHoverPanel(*hover);
  const GenericCallback follow([](GuiControl* control) {
    PlaceFleetHoverPanel(*control);
    return true;
  });
  hover->SetUpdateCallback(hover->KeepCallback("___UPDATE_CB__", follow));
}

// --- Rows

std::string DescribeCommandPoints(u32 taskForceId) {
  if (!gameState.commandPointsEnabled) return "--";
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  return ToString(points ? points->GetTaskForceCommandPoints(taskForceId) : 0);
}

// For the columns whose width the layout limits, so that the list fits the smallest screen.
DataCell MakeShortenedCell(const std::string& text) {
  DataCell cell = gridViewHelpers::MakeItemCell(text);
  gridViewHelpers::SetControlHandler(cell.bindings["lblItem"],
                                     [](GuiControl* label) { label->SetAllowTruncation(true, false); });
  return cell;
}

// A target loses its beginning: where the way starts is told by the location, where and when it ends only here.
DataCell MakeTargetCell(const std::string& text) {
  DataCell cell = gridViewHelpers::MakeItemCell(text);
  gridViewHelpers::SetControlHandler(cell.bindings["lblItem"], [text](GuiControl* control) {
    auto* label = dynamic_cast<Label*>(control);
    if (!label) return;
    std::string shown = text;
    for (std::wstring rest = Utf8ToWide(text);
         !rest.empty() && MeasureWidth(label->GetFont(), shown) > label->GetWidth();) {
      shown = "..." + WideToUtf8(rest.erase(0, 1));
    }
    label->SetText(shown, false);
  });
  return cell;
}

void BindScrapButton(GuiControl* button, u32 taskForceId) {
  SetRowButtonClick(button, [taskForceId] { ScrapFleetPrompt(taskForceId); });
}

void AddFleetRow(DataTable& table, u32 id, const TASKFORCE_DEF& taskForce) {
  using gridViewHelpers::MakeItemCell;
  const std::vector<u32> ships = GetShipsOf(taskForce);
  const OBJ_DEF* lead = FindLiveObject(ships.front());
  if (!lead) return;
  const float strength = SumStrength(ships);
  const u32 system = quorvex_helpers::GetSystemInSubSector(lead->sector, lead->subSector);

  DataRow* row = table.rows.AddNew();
  row->Set(taskForceKey, unsigned(id));
  row->AddCell(MakeShortenedCell(FormatString("%1% (%2%)", ReadText(taskForce.name), ReadText(taskForce.identifier))))
      ->AddCell(MakeShortenedCell(quorvex_helpers::GetSystemName(system)))
      ->AddCell(MakeItemCell(FormatString("%1%, %2%", ToString(lead->sector), ToString(lead->subSector))))
      ->AddCell(MakeItemCell(ToString(taskForce.shipCount)))
      ->AddCell(MakeShortenedCell(ordersText[AnyShipBeingRefit(ships) ? Order::Refit : taskForce.order]))
      ->AddCell(MakeTargetCell(quorvex_helpers::GetTaskForceTargetText(taskForce, id)))
      ->AddCell(MakeItemCell(ToString(quorvex_helpers::GetTaskForceMaintenance(id, false)), FormatLargeNumberText))
      ->AddCell(MakeItemCell(FloatToStringTrimmed(strength), FormatNumberText))
      ->AddCell(MakeItemCell(DescribeCommandPoints(id)));
  DataCell scrap = MakeItemCell(fleetListColumnNames[FleetColumnText::Scrap]);
  gridViewHelpers::SetControlHandler(scrap.bindings["btnScrap"],
                                     [id](GuiControl* button) { BindScrapButton(button, id); });
  row->AddCell(scrap);
}

void FollowFleetRow(unsigned, const std::shared_ptr<DataRow>& row) {
  const TASKFORCE_DEF* taskForce = FindRowTaskForce(*row);
  if (taskForce) TextLinkCallback(MakeShipLink(Screen::GalaxyMap, taskForce->ships[0]))(nullptr, 1);
}

}  // namespace

void ScrapFleetPrompt(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const OBJ_DEF* lead = taskForce ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead || taskForce->owner != pAsh->playerRaceId) return;
  auto& answer = ModalDialogue::GenericCallback::Instance();
  answer.function = [ship = taskForce->ships[0], guid = lead->guid](ModalDialogue& dialogue, int, int button) {
    if (button == 0) ScrapFleetOf(ship, guid);
    dialogue.Show(false, 0.5f);
  };
  pAsh->modalDialogue->Setup(confirmFleetScrap[ConfirmationText::Title],
                             FormatString(confirmFleetScrap[ConfirmationText::Question], ReadText(taskForce->name),
                                          ReadText(taskForce->identifier)),
                             int(taskForceId), "", &answer, dialogueOptionText[DialogueOption::Yes],
                             dialogueOptionText[DialogueOption::No]);
  pAsh->modalDialogue->Show(true, 0.5f);
  if (guiContext.hideDetailWindows) guiContext.hideDetailWindows();
}

bool ConfigureFleetList(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureFleetList", "ManagedInterface_ManagementLists");
  GridView* grid = FindListGrid(interface, "gvFleetList");
  if (!grid) return true;
  const auto table = std::make_shared<DataTable>();
  const SortPredicate text, number = MakeSort(gridViewHelpers::NumericSort());
  const SortPredicate sector = MakeSort(ManagementLists::SectorSort());
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Name], text);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Location], text);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Sector], sector);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Units], number);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Orders], text);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Target], text);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Maintenance], number);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Strength], number);
  AddListColumn(*table, ToUpperCopy(specialAbilityEffectsText[AbilityEffectText::CommandPointsColumn]), number);
  AddListColumn(*table, fleetListColumnNames[FleetColumnText::Scrap], text);
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(id);
    if (taskForce && IsListedFleet(*taskForce)) AddFleetRow(*table, id, *taskForce);
  }
  grid->SetSelectionChangedHandler(FollowFleetRow);
  grid->hoverChanged = [&interface](unsigned, const std::shared_ptr<DataRow>& row) {
    ShowFleetHoverPanel(interface, row);
  };
  ShowListTable(*grid, table);
  return true;
}

}  // namespace managed_interface
