// The four lists of the object lists panels, and what their rows share. A cell's label leads to its cell, the cell to
// its row, and the row to its panel, its id and its link; whatever is missing on that way gives null or 0.
#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <string>

#include "gui/Callbacks.h"
#include "gui/tables/DataGridView.h"

class ObjectListsPanel;
struct TASKFORCE_DEF;

namespace objectListsView {

// --- Making rows

// What a list's cells do, once for the whole program. A release counts as a click when the press began on the cell.
class CellHandlers {
 public:
  using Handler = void (*)(GuiControl& cell);
  using ButtonHandler = void (*)(GuiControl& cell, bool pressed, bool clicked);
  CellHandlers(Handler enter, Handler leave, ButtonHandler button, Handler update = nullptr);

  void Attach(DataCell& cell);

 private:
  class Button : public MouseButtonEventCallback {
   public:
    bool operator()(GuiControl* control, u32) override;
    ButtonHandler handler = nullptr;
  };
  GenericCallback enter_, leave_, update_;
  Button button_;
};

struct RowContent {
  u32 id = 0;
  std::shared_ptr<MessageLink> link = {};
  bool dimmed = false;
};
DataRow& AddTextRow(DataTable& table, std::initializer_list<std::string> texts);
DataRow& AddListRow(DataTable& table, ObjectListsPanel& panel, CellHandlers& handlers,
                    std::initializer_list<std::string> texts, const RowContent& content);

using Formatter = std::function<std::string(const std::string&)>;
void AddColumn(DataTable& table, const std::string& name, const SortPredicate& sort = {}, const Formatter& format = {});

// --- From a cell's label

const DataCell* GetDataCell(const GuiControl& control);
DataRow* GetRow(const GuiControl& control);
u32 GetRowId(const GuiControl& control);
ObjectListsPanel* GetRowPanel(const GuiControl& control);
std::shared_ptr<TextLinkCallback> GetRowLink(const GuiControl& control);
GuiControl* FindItemByRowText(GuiControl& window, const std::string& text);  // by the row's first cell

enum class RowLook { Normal, Hovered, Pressed };
void HighlightRow(GuiControl& control, RowLook look, std::optional<u32> textColour = {});
void SetRowTextColour(GuiControl& control);  // of a journal entry that hasn't been read

// The pointer has left the cell. Where to decides whether the row goes dark and the pop-up away.
enum class Departure { WithinRow, ToOtherRow, FromList };
Departure NoteDeparture(GuiControl& control);

// What the fleet list and the colony list do alike.
void EnterRow(GuiControl& control);
void LeaveRow(GuiControl& control);
void FollowRowLink(GuiControl& control, bool pressed, bool clicked);

// --- Task forces

void ShowTaskForceShips(ObjectListsPanel& panel, u32 taskForceId);
std::string GetListedName(const TASKFORCE_DEF& taskForce);

// --- The lists: FleetList.cpp, ColonyList.cpp, ComsList.cpp and JournalList.cpp

namespace FleetList {
std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel);
}
namespace ColonyList {
std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel);
}
namespace ComsList {
std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel);
void MarkActiveTaskForce(DataGridView& view);
}  // namespace ComsList

namespace Journal {
std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel);
void Select(ObjectListsPanel& panel, GuiControl* item);  // null: none

// Page Up and Page Down scroll the window that has it.
class KeyDownCb : public KeyEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override;
};
}  // namespace Journal

}  // namespace objectListsView
