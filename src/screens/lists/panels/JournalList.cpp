// The quests' journal: its entries, what has happened in the one under the pointer, and the goals of the chosen one.
#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Markup.h"
#include "quest/QuestManager.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ListStyles.h"
#include "screens/lists/panels/ObjectListsPanel.h"

namespace objectListsView::Journal {

namespace {

const JournalEntry* FindEntry(const GuiControl& item) {
  const auto& journal = pAsh->questManager->GetJournal();
  const auto entry = journal.find(GetRow(item)->GetText(0));
  return entry == journal.end() ? nullptr : &entry->second;
}

bool IsUnread(const GuiControl& item) {
  const JournalEntry* entry = FindEntry(item);
  return entry && !entry->viewed;
}

std::optional<u32> GetJournalRowColour(const GuiControl& item) {
  constexpr u32 darkGold = 0x0b86b8;
  return IsUnread(item) ? std::optional(darkGold) : std::nullopt;
}

void Highlight(GuiControl& item, RowLook look) {
  HighlightRow(item, look, GetJournalRowColour(item));
}

// The latest news first.
std::vector<std::string> GetSummaryLines(const JournalEntry& entry) {
  constexpr std::size_t lineLength = 200;
  const std::string margin(21, ' '), separator = margin + "-----" + margin;
  std::vector<std::string> lines;
  for (auto summary = entry.summaries.rbegin(); summary != entry.summaries.rend(); ++summary) {
    if (!lines.empty()) lines.push_back(separator);
    for (std::size_t begin = 0; begin <= summary->size();) {
      const std::size_t end = std::min(summary->find('`', begin), summary->size());
      const std::string piece = quorvex_helpers::ReplaceScriptVariables(summary->substr(begin, end - begin));
      if (piece.empty()) lines.emplace_back();
      for (const std::string& line : WrapTextToLines(piece, lineLength))
        if (!piece.empty()) lines.push_back(quorvex_helpers::ExpandTabMarkers(line));
      begin = end + 1;
    }
  }
  return lines;
}

void ShowSummary(const GuiControl& item, ObjectListsPanel& panel) {
  if (!FindEntry(item)) return;
  const std::string name = GetRow(item)->GetText(0);
  const std::vector<std::string> lines = GetSummaryLines(pAsh->questManager->GetJournalEntry(name));
  pAsh->questManager->MarkJournalEntryViewed(name);
  if (lines.empty()) return panel.HideDetailWindow();
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Summary]);
  for (const std::string& line : lines) AddTextRow(*table, {line});
  panel.ShowDetailList(table);
}

void ShowGoals(const GuiControl& item, ObjectListsPanel& panel) {
  using quorvex_helpers::ReplaceScriptVariables;
  const JournalEntry* entry = FindEntry(item);
  if (!entry) return;
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Goal]);
  table->AddColumn(miscText[MiscText::Hint]);
  for (const JournalGoal& goal : entry->goals) {
    AddTextRow(*table, {ReplaceScriptVariables(goal.goal), ReplaceScriptVariables(goal.clue)});
  }
  panel.ShowAttachment(table, RemoveHighlight);
}

void MouseInCb(GuiControl& item) {
  ShowSummary(item, *GetRowPanel(item));
  GetRowPanel(item)->hoverCell = GetDataCell(item);
  Highlight(item, RowLook::Hovered);
}

void MouseOutCb(GuiControl& item) {
  if (NoteDeparture(item) != Departure::WithinRow) Highlight(item, RowLook::Normal);
}

void MouseBtnCb(GuiControl& item, bool pressed, bool clicked) {
  ObjectListsPanel& panel = *GetRowPanel(item);
  if (pressed) Highlight(item, RowLook::Pressed);
  if (clicked) Select(panel, panel.selectedItem == &item ? nullptr : &item);
}

void UpdateCb(GuiControl& item) {
  if (IsUnread(item)) SetRowTextColour(item);
}

}  // namespace

std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel) {
  static CellHandlers handlers(MouseInCb, MouseOutCb, MouseBtnCb, UpdateCb);
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Name]);
  for (const auto& [name, entry] : pAsh->questManager->GetJournal()) {
    AddListRow(*table, panel, handlers, {name}, {.dimmed = !entry.active});
  }
  return table;
}

void Select(ObjectListsPanel& panel, GuiControl* item) {
  if (GuiControl* before = std::exchange(panel.selectedItem, item)) Highlight(*before, RowLook::Normal);
  if (!item) return panel.HideAttachment();
  ShowGoals(*item, panel);
  Highlight(*item, RowLook::Normal);
}

bool KeyDownCb::operator()(GuiControl* control, u32) {
  const auto& window = dynamic_cast<Window&>(*control);
  if (key != Key::PageUp && key != Key::PageDown) return false;
  ScrollCallback* arrow = key == Key::PageUp ? window.GetScrollCallback3() : window.GetScrollCallback4();
  if (!arrow || !arrow->CanScroll()) return false;
  arrow->Scroll();
  return true;
}

}  // namespace objectListsView::Journal
