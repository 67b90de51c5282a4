#include "screens/lists/panels/ObjectListsPanel.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "fleet/combat/CombatAction.h"
#include "foundation/Events.h"
#include "foundation/Screen.h"
#include "gui/Decorations.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "quest/QuestManager.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ListStyles.h"

using namespace objectListsView;

namespace {

constexpr u32 groundColour = 0x2b1e17, captionColour = 0xffc6a4;

class OlvListener : public ParameterizedEventListener {
 public:
  explicit OlvListener(ObjectListsPanel& panel) : panel_(panel) { eventName = "OnJournalUpdated"; }
  bool OnEvent(std::shared_ptr<ParameterList>&, EventManager&) override { return panel_.dirty = true; }

 private:
  ObjectListsPanel& panel_;
};

void Paint(Window& window) {
  window.SetBackgroundColour(groundColour, true);
  window.SetBackgroundOpacity(95);
}

// The window becomes the ground of a grid.
void Wrap(Window& window, DataGridView& view, bool scrollBar) {
  window.RemoveAllChildren();
  view.Build(window, scrollBar);
  Paint(window);
  window.SetWidth(view.window->GetWidth());
  window.SetHeight(view.window->GetHeight());
}

// The pop-up flees the pointer, so that its arrows only tell that there is more; keys scroll it.
void AddScrollArrows(Window& items) {
  const int sheet = FindTexture(LocaleManager::Instance().GetLocalizedPath(GetSheetFile(ArtSheet::text_buttons)));
  constexpr IntRect up = GetCell(ArtCell::JournalUp), down = GetCell(ArtCell::JournalDown);
  for (ImageButton* arrow :
       {items.SetScrollArrow3(up, up, up, sheet), items.SetScrollArrow4(down, down, down, sheet)}) {
    arrow->SetWidth(arrow->GetWidth() * GetUiScale() / 4);
    arrow->SetHeight(arrow->GetHeight() * GetUiScale() / 4);
  }
  items.SetKeyDownCallback(Journal::KeyDownCb());
}

std::shared_ptr<DataTable> Populate(Tab tab, ObjectListsPanel& panel) {
  switch (tab) {
    case Tab::Fleet:
      return FleetList::Populate(panel);
    case Tab::Communications:
      return ComsList::Populate(panel);
    case Tab::Colonies:
      return ColonyList::Populate(panel);
    case Tab::Journal:
      return Journal::Populate(panel);
    default:
      return nullptr;
  }
}

}  // namespace

ObjectListsPanel::ObjectListsPanel() : attachmentWindow(std::make_shared<Window>()) {
  attachmentWindow->SetName("AttachmentWindow");
  attachmentWindow->SetHAnchor(Anchor::Centre);
  for (Window* window : {&mainWindow, &detailWindow, attachmentWindow.get()}) window->SetVisible(false);
}

bool ObjectListsPanel::SelectTab(Tab newTab) {
  if (newTab == tab) return false;
  tab = newTab;
  dirty = true;
  listView.SetSortColumn(0);
  HideDetailWindow();
  HideAttachment();
  return true;
}

void ObjectListsPanel::Show(bool shown) {
  if (shown == mainWindow.IsVisible()) return;
  dirty |= shown;  // the game has gone on meanwhile
  mainWindow.SetVisible(shown);
  HideDetailWindow();
}

void ObjectListsPanel::Reset() {
  Show(false);
  pendingEntry_.clear();
}

void ObjectListsPanel::Close() {
  if (tab == Tab::Communications) combatAction.actionMode = ActionMode::None;
  Show(false);
}

void ObjectListsPanel::Render(RenderBatch& batch, int layer) {
  if (!mainWindow.IsVisible()) return;
  Rebuild();
  const auto draw = [&](Window& window, int offset) {
    window.Update(float(frameSeconds));
    window.Render(pAsh->dirDraw.get(), 0, batch, u32(layer + offset));
  };
  draw(mainWindow, 0);
  if (!detailWindow.IsVisible()) return;
  detailWindow.SetPosition(PlaceDetailWindow());
  constexpr int above = 20;
  draw(detailWindow, above);
}

// --- Building

void ObjectListsPanel::Rebuild() {
  if (tab == Tab::Journal) ListenToJournal();
  if (!dirty && !listView.dirty) return;
  dirty = false;
  // The rows go before their table: they are told that the pointer has left them.
  listView.window->RemoveAllChildren();
  mainWindow.RemoveAllChildren();
  hoverCell = nullptr;
  selectedItem = nullptr;
  HideDetailWindow();
  attachmentWindow->SetVisible(false);
  Paint(mainWindow);
  if (framed) BuildTitleBar();
  BuildList();
  Fit();
  if (!std::exchange(placed_, true)) {
    mainWindow.SetPosition((float(backBufferWidth) - mainWindow.GetWidth()) / 2,
                           (float(backBufferHeight) - mainWindow.GetHeight()) / 2);
  }
  if (tab == Tab::Journal && !pendingEntry_.empty()) SelectJournalEntry(std::string(pendingEntry_), false);
}

void ObjectListsPanel::ListenToJournal() {
  if (!journalListener_.expired()) return;
  const auto listener = std::make_shared<OlvListener>(*this);
  pAsh->eventManager->Register(listener);
  journalListener_ = listener;
  dirty = true;
}

void ObjectListsPanel::BuildList() {
  listView.SetTable(Populate(tab, *this));
  if (listView.table) ApplyDefaultStyles(listView);
  if (tab == Tab::Journal) {
    listView.sortColumn = 0;
    listView.ascending = true;
    RemoveHeaderHighlight(listView);
  }
  if (tab == Tab::Communications) ComsList::MarkActiveTaskForce(listView);
  listView.Build(mainWindow, true);
  const float gap = framed ? 10 * GetUiScale() : 0;
  listView.window->SetPosition(gap, framed ? mainWindow.GetHeader()->GetHeight() + gap : 0);
  mainWindow.AddChild(attachmentWindow);
}

void ObjectListsPanel::BuildTitleBar() {
  constexpr float headerHeight = 30;
  const float scale = GetUiScale(), artScale = 0.75f * float(backBufferHeight) / 1080;
  const int sheet = FindTexture(GetSheetFile(ArtSheet::interface_components));
  const bool locked = mainWindow.IsLocked();
  mainWindow.SetBorderColour(frameColour);
  mainWindow.SetBorderSize(1);
  mainWindow.SetMobile(true);
  mainWindow.SetDragArea({0, 0, backBufferWidth, backBufferHeight});
  const auto header = std::make_shared<Window>();
  header->SetHeight(headerHeight * std::max(scale, 1.0f));
  Paint(*header);
  SetControlBackgroundImage(*header, sheet, headerPlate, headerPlate, nullptr, nullptr, true);
  mainWindow.SetHeader(header);

  const auto caption = std::make_shared<Label>(tab == Tab::None ? "" : objectListViewTitles[ObjectListText(tab)],
                                               guiContext.GetFont(9), captionColour);
  caption->SizeToText();
  caption->SetVAnchor(Anchor::Centre);
  caption->SetPosition(15 * scale, 0);
  header->AddChild(caption);

  const auto close =
      std::make_shared<ImageButton>(GetCell(ArtCell::CloseCross), GetCell(ArtCell::CloseCross, ArtState::hovered),
                                    GetCell(ArtCell::CloseCross, ArtState::pressed), sheet);
  close->SetName("TopClose");
  close->SetWidth(close->GetWidth() * artScale);
  close->SetHeight(close->GetHeight() * artScale);
  close->SetHAnchor(Anchor::Right);
  close->SetVAnchor(Anchor::Centre);
  close->SetPosition(-5 * scale, 0);
  close->SetLayerOffset(2);
  SetClick(close.get(), [this](GuiControl*) {
    Close();
    return true;
  });
  header->AddChild(close);

  mainWindow.SetLockChangedCallback(nullptr);
  mainWindow.SetLocked(locked, false);
  ImageButton* lock = mainWindow.CreateLockButton();
  lock->SetPosition(-close->GetWidth() - 10 * scale, 0);
  lock->SetVisible(false);
  mainWindow.SetLockChangedCallback(GenericCallback([](GuiControl*) {
    guiContext.PlaySound("uiPanelLock");
    return true;
  }));
  AddFrameDecorations(mainWindow, true);
}

// The window closes round the list and what is attached below it, leaves room for its caption and stays on the screen.
void ObjectListsPanel::Fit() {
  const float gap = framed ? 10 * GetUiScale() : 0, narrowest = framed ? 150 * GetUiScale() : 0;
  const Window& list = *listView.window;
  float width = std::max(list.GetWidth(), narrowest), bottom = list.GetPosition().y + list.GetHeight();
  if (attachmentWindow->IsVisible()) {
    attachmentWindow->SetPosition(0, bottom + gap);
    width = std::max(width, attachmentWindow->GetWidth());
    bottom += gap + attachmentWindow->GetHeight();
  }
  mainWindow.SetWidth(width + 2 * gap);
  mainWindow.SetHeight(bottom + gap);
  if (mainWindow.GetHeader()) mainWindow.GetHeader()->SetWidth(mainWindow.GetWidth());
}

// --- The pop-up and the attachment

void ObjectListsPanel::ShowDetailList(const std::shared_ptr<DataTable>& table) {
  detailWindow.SetVisible(true);
  detailView.SetTable(table);
  ApplyDefaultStyles(detailView);
  Wrap(detailWindow, detailView, false);
  if (auto* items = dynamic_cast<Window*>(detailView.window->FindChild("ItemWindow"))) AddScrollArrows(*items);
}

// Near the pointer, but clear of the goals of a journal's entry where there is room below or above the list's window.
Vector2 ObjectListsPanel::PlaceDetailWindow() const {
  const float height = detailWindow.GetHeight();
  Vector2 place = quorvex_helpers::PlaceNearCursor(detailWindow.GetWidth(), height, 10, 24);
  if (!attachmentWindow->IsVisible()) return place;
  const float gap = 5 * GetUiScale(), top = mainWindow.GetPosition().y - gap,
              bottom = top + mainWindow.GetHeight() + 2 * gap;
  if (bottom + height <= float(backBufferHeight)) {
    place.y = std::max(place.y, bottom);
  } else if (top >= height) {
    place.y = top - height;
  }
  return place;
}

void ObjectListsPanel::HideDetailWindow() {
  detailWindow.SetVisible(false);
}

void ObjectListsPanel::ShowAttachment(const std::shared_ptr<DataTable>& table,
                                      const std::function<void(DataGridView&)>& restyle) {
  if (table->columns.empty() || table->rows.empty()) return HideAttachment();
  attachmentView.SetTable(table);
  ApplyDefaultStyles(attachmentView);
  if (restyle) restyle(attachmentView);
  Wrap(*attachmentWindow, attachmentView, true);
  attachmentWindow->SetVisible(true);
  Fit();
}

void ObjectListsPanel::HideAttachment() {
  attachmentWindow->SetVisible(false);
  Fit();
}

bool ObjectListsPanel::SelectJournalEntry(const std::string& name, bool defer) {
  pendingEntry_ = name;
  dirty |= defer;
  GuiControl* item = defer ? nullptr : FindItemByRowText(*listView.window, name);
  if (!item) return false;
  pendingEntry_.clear();
  pAsh->questManager->MarkJournalEntryViewed(name);
  Journal::Select(*this, item);
  return true;
}
