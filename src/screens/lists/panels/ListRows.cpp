#include "screens/lists/panels/ListRows.h"

#include <numeric>

#include "data/texts/TextTables.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/ControlColour.h"
#include "gui/controls/Label.h"
#include "screens/lists/panels/ListStyles.h"
#include "screens/lists/panels/ObjectListsPanel.h"

namespace objectListsView {

namespace {

constexpr std::size_t rowOfCell = 4, panelOfRow = 0;
constexpr std::size_t idOfRow = 0, linkOfRow = 1, flagOfRow = 2;

GenericCallback::Function Adapt(CellHandlers::Handler handler) {
  return [handler](GuiControl* control) {
    if (handler) handler(*control);
    return true;
  };
}

template <class Function>
void ForEachLabelOfRow(GuiControl& control, Function function) {
  const DataRow* row = GetRow(control);
  if (!row || !control.GetParent()) return;
  for (const auto& child : control.GetParent()->GetChildren()) {
    auto* label = GetRow(*child) == row ? dynamic_cast<Label*>(child.get()) : nullptr;
    if (label) function(*label);
  }
}

void SetTextColour(Label& label, u32 colour) {
  label.SetColour(colour);
  label.SetHoverColour(colour);
  label.SetClickColour(colour);
}

}  // namespace

// --- Making rows

CellHandlers::CellHandlers(Handler enter, Handler leave, ButtonHandler button, Handler update)
    : enter_(Adapt(enter)), leave_(Adapt(leave)), update_(Adapt(update)) {
  button_.handler = button;
}

void CellHandlers::Attach(DataCell& cell) {
  std::size_t slot = 0;
  for (GuiControlCallback* callback :
       std::initializer_list<GuiControlCallback*>{&enter_, &leave_, &button_, &update_}) {
    cell.SetPointer(slot++, callback);
  }
}

bool CellHandlers::Button::operator()(GuiControl* control, u32) {
  if (button != MouseButton::Left || !(skipHitTest || control->HitTest(x, y))) return false;
  const bool down = pressed || doubleClick;
  handler(*control, down, !down && (skipHitTest || control->IsMouseDown()));
  return true;
}

DataRow& AddTextRow(DataTable& table, std::initializer_list<std::string> texts) {
  DataRow& row = *table.rows.AddNew();
  for (const std::string& text : texts) row.AddCell(DataCell(text));
  return row;
}

DataRow& AddListRow(DataTable& table, ObjectListsPanel& panel, CellHandlers& handlers,
                    std::initializer_list<std::string> texts, const RowContent& content) {
  DataRow& row = AddTextRow(table, texts);
  row.SetPointer(panelOfRow, &panel);
  row.SetValue(idOfRow, u32{content.id});
  if (content.link) row.SetValue(linkOfRow, std::make_shared<TextLinkCallback>(content.link));
  if (content.dimmed) row.SetValue(flagOfRow, false);
  for (const auto& cell : row.cells) {
    cell->SetPointer(rowOfCell, &row);
    handlers.Attach(*cell);
  }
  return row;
}

void AddColumn(DataTable& table, const std::string& name, const SortPredicate& sort, const Formatter& format) {
  DataColumn& column = table.AddColumn(name);
  if (sort) column.SetValue(0, SortPredicate(sort));
  if (format) column.SetValue(1, Formatter(format));
}

// --- From a cell's label

const DataCell* GetDataCell(const GuiControl& control) {
  return control.GetName() == "Item" ? reinterpret_cast<const DataCell*>(control.GetUserValue(0)) : nullptr;
}

DataRow* GetRow(const GuiControl& control) {
  const DataCell* cell = GetDataCell(control);
  return cell ? static_cast<DataRow*>(cell->GetPointer(rowOfCell)) : nullptr;
}

u32 GetRowId(const GuiControl& control) {
  DataRow* row = GetRow(control);
  const u32* id = row ? row->GetValue<u32>(idOfRow) : nullptr;
  return id ? *id : 0;
}

ObjectListsPanel* GetRowPanel(const GuiControl& control) {
  const DataRow* row = GetRow(control);
  return row ? static_cast<ObjectListsPanel*>(row->GetPointer(panelOfRow)) : nullptr;
}

std::shared_ptr<TextLinkCallback> GetRowLink(const GuiControl& control) {
  DataRow* row = GetRow(control);
  const auto* link = row ? row->GetValue<std::shared_ptr<TextLinkCallback>>(linkOfRow) : nullptr;
  return link ? *link : nullptr;
}

GuiControl* FindItemByRowText(GuiControl& window, const std::string& text) {
  for (const auto& child : window.GetChildren()) {
    const DataRow* row = GetRow(*child);
    if (row && row->GetText(0) == text) return child.get();
    if (GuiControl* item = FindItemByRowText(*child, text)) return item;
  }
  return nullptr;
}

void HighlightRow(GuiControl& control, RowLook look, std::optional<u32> textColour) {
  DataRow* row = GetRow(control);
  const ObjectListsPanel* panel = GetRowPanel(control);
  if (!row) return;
  DataGridViewCellStyle style;
  SetNormalCellStyle(style);
  if (const bool* flag = row->GetValue<bool>(flagOfRow); flag && !*flag) SetDimmedCellStyle(style);
  if (panel && panel->selectedItem && GetRow(*panel->selectedItem) == row) look = RowLook::Pressed;
  const bool pressed = look == RowLook::Pressed, hovered = look == RowLook::Hovered;
  const Colour ground = pressed ? style.backgroundPressed : hovered ? style.backgroundHighlighted : style.background;
  const Colour text = pressed ? style.textPressed : hovered ? style.textHighlighted : style.text;
  ForEachLabelOfRow(control, [&](Label& label) {
    label.SetBackgroundColour(ToControlColour(ground), true);
    label.SetBackgroundOpacity(ground.a * 100);
    SetTextColour(label, textColour.value_or(ToControlColour(text)));
  });
}

void SetRowTextColour(GuiControl& control) {
  constexpr u32 lightBlue = 0xffdbc4;
  ForEachLabelOfRow(control, [](Label& label) { SetTextColour(label, lightBlue); });
}

Departure NoteDeparture(GuiControl& control) {
  ObjectListsPanel* panel = GetRowPanel(control);
  if (!panel) return Departure::FromList;
  if (panel->hoverCell && panel->hoverCell != GetDataCell(control)) {
    return panel->hoverCell->GetPointer(rowOfCell) == GetRow(control) ? Departure::WithinRow : Departure::ToOtherRow;
  }
  panel->hoverCell = nullptr;
  panel->HideDetailWindow();
  return Departure::FromList;
}

void EnterRow(GuiControl& control) {
  if (ObjectListsPanel* panel = GetRowPanel(control)) panel->hoverCell = GetDataCell(control);
  HighlightRow(control, RowLook::Hovered);
}

void LeaveRow(GuiControl& control) {
  if (NoteDeparture(control) != Departure::WithinRow) HighlightRow(control, RowLook::Normal);
}

void FollowRowLink(GuiControl& control, bool pressed, bool clicked) {
  HighlightRow(control, pressed ? RowLook::Pressed : RowLook::Normal);
  const auto link = GetRowLink(control);
  if (!clicked || !link) return;
  GetRowPanel(control)->HideDetailWindow();
  (*link)(&control, 1);
}

// --- Task forces

void ShowTaskForceShips(ObjectListsPanel& panel, u32 taskForceId) {
  const TaskForceHandle taskForce(taskForceId);
  if (!taskForce.record || taskForce.record->tfType == TaskForceType::Planet) return panel.HideDetailWindow();
  const auto table = std::make_shared<DataTable>();
  for (const auto column : CodesFromTo<ShipColumnText::Ship, ShipColumnText::Structure>()) {
    table->AddColumn(shipTfDetailHeaders[column]);
  }
  for (const u32 id : taskForce.GetShipIds()) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    const u32 structure = std::accumulate(std::begin(ship->sectionStructure), std::end(ship->sectionStructure), 0u);
    AddTextRow(*table,
               {ReadText(ship->name), ToString(i32(ship->crew)), reputationDef[ship->experience], ToString(structure)});
  }
  panel.ShowDetailList(table);
}

std::string GetListedName(const TASKFORCE_DEF& taskForce) {
  const OBJ_DEF* lead = FindObject(taskForce.ships[0]);
  const u32 planetId = lead ? lead->planetId : 0;  // which may have got its name later, or have none of its own
  return FormatString("%1% (%2%)", planetId ? quorvex_helpers::GetPlanetName(planetId) : ReadText(taskForce.name),
                      ReadText(taskForce.identifier));
}

}  // namespace objectListsView
