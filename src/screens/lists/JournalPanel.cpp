#include "screens/lists/JournalPanel.h"

#include <algorithm>
#include <functional>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/Decorations.h"
#include "gui/GuiContext.h"
#include "gui/ImageButton.h"
#include "gui/Label.h"
#include "gui/Textures.h"
#include "quest/QuestManager.h"
#include "screens/galaxy_map/MapWindows.h"
#include "screens/lists/ObjectLists.h"

namespace {

constexpr u32 journalColour = 0x2b1e17, frameColour = 0x754e35, captionColour = 0xffc6a4;
constexpr u32 unreadColour = 0xffdbc4;
constexpr const char* componentSheet = "screens/interface/interface_components.tga";

Colour MakeColour(int red, int green, int blue, float alpha) {
  return {static_cast<float>(red) / 255, static_cast<float>(green) / 255, static_cast<float>(blue) / 255, alpha};
}

// --- Looks

DataGridViewCellStyle MakeRowStyle(bool dimmed) {
  DataGridViewCellStyle style;
  const float margin = 10 * GetUiScale();
  style.font = guiContext.GetFont(8.5f);
  style.verticalAlignment = Alignment::Centre;
  style.margins = {margin, 0, margin, 0};
  style.background = MakeColour(23, 30, 43, dimmed ? 0 : 0.5f);
  style.backgroundHighlighted = MakeColour(33, 67, 118, 0.95f);
  style.backgroundPressed = MakeColour(91, 109, 136, 0.95f);
  style.text = dimmed ? MakeColour(64, 64, 64, 1) : Colour{0.5f, 0.6f, 0.7f, 1};
  style.textHighlighted = style.textPressed = dimmed ? style.text : Colour{1, 1, 1, 1};
  return style;
}

DataGridViewCellStyle MakeHeaderStyle() {
  DataGridViewCellStyle style = MakeRowStyle(false);
  const float margin = 14 * GetUiScale();
  style.labelFlag = true;
  style.margins = {margin, 0, margin, 0};
  style.background = style.backgroundHighlighted = style.backgroundPressed = MakeColour(33, 67, 118, 0);
  style.text = style.textHighlighted = style.textPressed = MakeColour(240, 248, 255, 1);
  style.texture = FindTexture(componentSheet);
  style.textureRect = {1480, 711, 1627, 770};
  return style;
}

// The rows only tell something: they don't light up.
void RemoveHighlight(DataGridViewCellStyle& style) {
  style.backgroundHighlighted = style.backgroundPressed = style.background;
  style.textHighlighted = style.textPressed = style.text;
}

void BuildGrid(DataGridView& view, const std::shared_ptr<DataTable>& table, Window& parent, bool lightsUp) {
  view.SetTable(table);
  for (std::size_t c = 0; c < table->columns.size(); ++c)
    view.GetHeaderStyle(c) = std::make_shared<DataGridViewCellStyle>(MakeHeaderStyle());
  for (const auto& row : table->rows) {
    for (const auto& cell : row->cells) {
      *cell->style = MakeRowStyle(!GetRowFlag(row));
      if (!lightsUp) RemoveHighlight(*cell->style);
    }
  }
  view.Build(parent, true);
  view.window->SetBorderColour(frameColour);
  view.window->SetBorderSize(1);
}

void PaintPanel(Window& window) {
  window.SetBackgroundColour(journalColour, true);
  window.SetBackgroundOpacity(95);
}

void AddRow(DataTable& table, std::initializer_list<std::string> texts) {
  DataRow* row = table.rows.AddNew();
  for (const std::string& text : texts) row->AddCell(DataCell(text));
}

// --- The journal

// Changes with everything that the rows, the summaries or the goals show.
std::size_t GetJournalFingerprint(const QuestManager& quests) {
  std::size_t all = 1;
  const auto add = [&all](const std::string& text) { all = all * 31 + std::hash<std::string>()(text); };
  for (const auto& [name, entry] : quests.GetJournal()) {
    add(name + (entry.active ? "+" : "-"));
    for (const std::string& summary : entry.summaries) add(summary);
    for (const JournalGoal& goal : entry.goals) add(goal.goal + "|" + goal.clue);
  }
  return all;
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

const std::string& GetEntryName(const GuiControl& label) {
  return reinterpret_cast<const DataCell*>(label.GetUserValue(0))->text;
}

void* AsPointer(GuiControlCallback& callback) {
  return &callback;
}

}  // namespace

JournalPanel::JournalPanel()
    : goals_(std::make_shared<Window>()),
      enter_([this](GuiControl* label) {
        PointAt(*label);
        return true;
      }),
      leave_([this](GuiControl* label) {
        Leave(*label);
        return true;
      }),
      update_([this](GuiControl* label) {
        TintUnread(*label);
        return true;
      }),
      click_({}, [this](GuiControl* label, MouseEvent*) {
        Click(*label);
        return true;
      }) {
  goals_->SetName("AttachmentWindow");
  goals_->SetVisible(false);
  window_.SetVisible(false);
  detail_.SetVisible(false);
  detail_.SetInteractive(false);
  list_.sortColumn = 0;
  list_.ascending = true;
}

void JournalPanel::Toggle() {
  detail_.SetVisible(false);
  window_.SetVisible(!window_.IsVisible());
  if (window_.IsVisible() && currentScreenId == Screen::GalaxyMap) galaxyMapView::SetActiveControl(&window_);
}

void JournalPanel::Draw(RenderBatch& batch, int layer) {
  if (!window_.IsVisible() || !pAsh->questManager) return;
  const std::size_t journal = GetJournalFingerprint(*pAsh->questManager);
  if (!built_ || list_.dirty || journal != shownJournal_) Rebuild();
  shownJournal_ = journal;
  ChoosePendingEntry();
  const auto draw = [&](Window& window, int offset) {
    window.Update(static_cast<float>(frameSeconds));
    window.Render(pAsh->dirDraw.get(), 0, batch, static_cast<u32>(layer + offset));
  };
  draw(window_, 0);
  if (!detail_.IsVisible()) return;
  const Vector2 place = quorvex_helpers::PlaceNearCursor(detail_.GetWidth(), detail_.GetHeight(), 10, 24);
  detail_.SetPosition(place.x, place.y);
  constexpr int above = 20;
  draw(detail_, above);
}

// --- Building

std::shared_ptr<DataTable> JournalPanel::ListEntries() {
  constexpr std::size_t activeFlag = 2;
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Name]);
  for (const auto& [name, entry] : pAsh->questManager->GetJournal()) {
    DataRow* row = table->rows.AddNew();
    row->SetValue(activeFlag, bool(entry.active));
    row->AddCell(DataCell(name));
    DataCell& cell = *row->cells[0];
    cell.SetPointer(0, AsPointer(enter_));
    cell.SetPointer(1, AsPointer(leave_));
    cell.SetPointer(2, AsPointer(click_));
    cell.SetPointer(3, AsPointer(update_));
  }
  return table;
}

void JournalPanel::Rebuild() {
  const float scale = GetUiScale();
  list_.ascending = true;
  list_.sortColumn = 0;
  window_.RemoveAllChildren();
  if (!built_) BuildFrame();
  BuildGrid(list_, ListEntries(), window_, true);
  list_.window->SetPosition(10 * scale, window_.GetHeader()->GetHeight() + 10 * scale);
  window_.AddChild(goals_);
  detail_.SetVisible(false);
  pointedEntry_.clear();
  Choose(pAsh->questManager->GetJournal().contains(chosenEntry_) ? chosenEntry_ : "");
  if (built_) return;
  built_ = true;
  window_.SetPosition((static_cast<float>(backBufferWidth) - window_.GetWidth()) / 2,
                      (static_cast<float>(backBufferHeight) - window_.GetHeight()) / 2);
}

void JournalPanel::BuildFrame() {
  constexpr float headerHeight = 30;
  const float scale = GetUiScale(), artScale = static_cast<float>(backBufferHeight) / 1080;
  PaintPanel(window_);
  window_.SetBorderColour(frameColour);
  window_.SetBorderSize(1);
  window_.SetMobile(true);
  window_.SetDragArea({0, 0, backBufferWidth, backBufferHeight});
  const auto header = std::make_shared<Window>();
  header->SetHeight(headerHeight * std::max(scale, 1.0f));
  PaintPanel(*header);
  const IntRect plate{1480, 711, 1627, 770};
  SetControlBackgroundImage(*header, FindTexture(componentSheet), plate, plate, nullptr, nullptr, true);
  window_.SetHeader(header);

  const auto caption =
      std::make_shared<Label>(objectListViewTitles[ObjectListText::Journal], guiContext.GetFont(9), captionColour);
  caption->SizeToText();
  caption->SetVAnchor(Anchor::Centre);
  caption->SetPosition(15 * scale, 0);
  header->AddChild(caption);

  const auto close =
      std::make_shared<ImageButton>(GetCell(ArtCell::CloseCross), GetCell(ArtCell::CloseCross, ArtState::hovered),
                                    GetCell(ArtCell::CloseCross, ArtState::pressed), FindTexture(componentSheet));
  close->SetName("TopClose");
  close->SetWidth(close->GetWidth() * artScale * 0.75f);
  close->SetHeight(close->GetHeight() * artScale * 0.75f);
  close->SetHAnchor(Anchor::Right);
  close->SetVAnchor(Anchor::Centre);
  close->SetPosition(-5 * scale, 0);
  const GenericClickCallback hide({}, [this](GuiControl*, MouseEvent*) {
    Toggle();
    return true;
  });
  close->SetMouseButtonCallback(close->KeepCallback("__CLICK_CB__", hide));
  header->AddChild(close);
  AddFrameDecorations(window_, true);
}

// The window closes round the list and the goals below it.
void JournalPanel::Fit() {
  const float gap = 10 * GetUiScale(), narrowest = 150 * GetUiScale();
  float width = std::max(list_.window->GetWidth(), narrowest);
  float bottom = list_.window->GetPosition().y + list_.window->GetHeight();
  if (goals_->IsVisible()) {
    goals_->SetPosition(gap, bottom + gap);
    width = std::max(width, goals_->GetWidth());
    bottom += gap + goals_->GetHeight();
  }
  window_.SetWidth(width + 2 * gap);
  window_.SetHeight(bottom + gap);
  window_.GetHeader()->SetWidth(window_.GetWidth());
}

// --- Entries

void JournalPanel::ShowSummary(const std::string& name) {
  const auto& journal = pAsh->questManager->GetJournal();
  const auto entry = journal.find(name);
  if (entry == journal.end()) return;
  pAsh->questManager->MarkJournalEntryViewed(name);
  const std::vector<std::string> lines = GetSummaryLines(entry->second);
  detail_.SetVisible(!lines.empty());
  if (lines.empty()) return;
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Summary]);
  for (const std::string& line : lines) AddRow(*table, {line});
  detail_.RemoveAllChildren();
  BuildGrid(detailList_, table, detail_, false);
  PaintPanel(detail_);
  detail_.SetWidth(detailList_.window->GetWidth());
  detail_.SetHeight(detailList_.window->GetHeight());
}

void JournalPanel::ShowGoals(const std::string& name) {
  const JournalEntry entry = pAsh->questManager->GetJournalEntry(name);
  goals_->SetVisible(!entry.goals.empty());
  if (entry.goals.empty()) return;
  const auto table = std::make_shared<DataTable>();
  table->AddColumn(miscText[MiscText::Goal]);
  table->AddColumn(miscText[MiscText::Hint]);
  for (const JournalGoal& goal : entry.goals)
    AddRow(*table,
           {quorvex_helpers::ReplaceScriptVariables(goal.goal), quorvex_helpers::ReplaceScriptVariables(goal.clue)});
  goals_->RemoveAllChildren();
  BuildGrid(goalList_, table, *goals_, false);
  PaintPanel(*goals_);
  goals_->SetWidth(goalList_.window->GetWidth());
  goals_->SetHeight(goalList_.window->GetHeight());
}

void JournalPanel::Choose(const std::string& name) {
  chosenEntry_ = name;
  ShowGoals(name);
  ColourRows();
  Fit();
}

void JournalPanel::ChoosePendingEntry() {
  if (pendingEntry_.empty() || !pAsh->questManager->GetJournal().contains(pendingEntry_)) return;
  pAsh->questManager->MarkJournalEntryViewed(pendingEntry_);
  Choose(std::exchange(pendingEntry_, ""));
}

// The chosen row keeps the look of a pressed one.
void JournalPanel::ColourRows() {
  list_.window->ForEachInTree([this](GuiControl* control) {
    if (control->GetName() != "Item") return;
    const auto& cell = *reinterpret_cast<const DataCell*>(control->GetUserValue(0));
    const Colour colour = cell.text == chosenEntry_ ? cell.style->backgroundPressed : cell.style->background;
    control->SetBackgroundColour(ToControlColour(colour.r, colour.g, colour.b));
    control->SetBackgroundOpacity(colour.a * 100);
  });
}

// --- The pointer

void JournalPanel::PointAt(GuiControl& label) {
  pointedEntry_ = GetEntryName(label);
  ShowSummary(pointedEntry_);
}

void JournalPanel::Leave(const GuiControl& label) {
  if (pointedEntry_ != GetEntryName(label)) return;
  pointedEntry_.clear();
  detail_.SetVisible(false);
}

void JournalPanel::Click(GuiControl& label) {
  const std::string name = GetEntryName(label);
  Choose(name == chosenEntry_ ? "" : name);
}

void JournalPanel::TintUnread(GuiControl& label) const {
  const auto& cell = *reinterpret_cast<const DataCell*>(label.GetUserValue(0));
  const auto& journal = pAsh->questManager->GetJournal();
  const auto entry = journal.find(cell.text);
  if (entry == journal.end()) return;
  const bool lit = label.IsMouseOver() || cell.text == chosenEntry_;
  const Colour& text = lit ? cell.style->textHighlighted : cell.style->text;
  label.SetColour(entry->second.viewed ? ToControlColour(text.r, text.g, text.b) : unreadColour);
}

// --- For every screen

static JournalPanel& GetJournalPanel() {
  static JournalPanel panel;
  return panel;
}

void objectListsView::TogglePanel(int tab) {
  if (tab == journalTab) GetJournalPanel().Toggle();
}

void objectListsView::SelectJournalEntry(const std::string& name) {
  GetJournalPanel().SelectEntry(name);
}

void objectListsView::DrawPanels(RenderBatch& batch, int layer) {
  GetJournalPanel().Draw(batch, layer);
}

void RegisterObjectLists() {
  guiRoots.objectListsWindow = [] { return &GetJournalPanel().GetWindow(); };
  guiRoots.objectListsDetail = [] { return &GetJournalPanel().GetDetailWindow(); };
}
