// A movable window with one of four lists of the player's empire, a pop-up beside the pointer and a second grid under
// the list. It makes its windows anew when it is dirty. What the rows hold and do is the business of the lists
// (ListRows.h).
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gui/Window.h"
#include "gui/tables/DataGridView.h"
#include "screens/lists/panels/ObjectLists.h"

class ParameterizedEventListener;

class ObjectListsPanel {
 public:
  using Tab = objectListsView::Tab;

  ObjectListsPanel();
  ObjectListsPanel(const ObjectListsPanel&) = delete;
  ObjectListsPanel& operator=(const ObjectListsPanel&) = delete;

  bool SelectTab(Tab newTab);  // false when it is the selected one
  void Show(bool shown);
  void Reset();  // nothing of the last game stays
  void Rebuild();
  void Render(RenderBatch& batch, int layer);

  void ShowDetailList(const std::shared_ptr<DataTable>& table);
  void HideDetailWindow();
  void ShowAttachment(const std::shared_ptr<DataTable>& table, const std::function<void(DataGridView&)>& restyle);
  void HideAttachment();

  // A deferred entry, or one that the journal lacks, stays pending: false.
  bool SelectJournalEntry(const std::string& name, bool defer);

  static void ApplyDefaultStyles(DataGridView& view);

  bool framed = true, dirty = true;
  Tab tab = Tab::None;
  Window mainWindow, detailWindow;
  std::shared_ptr<Window> attachmentWindow;
  DataGridView listView, detailView, attachmentView;

  // They point into the list, and every rebuild clears them.
  const DataCell* hoverCell = nullptr;
  GuiControl* selectedItem = nullptr;  // of the journal

 private:
  void ListenToJournal();
  void BuildList();
  void BuildTitleBar();
  void Fit();
  Vector2 PlaceDetailWindow() const;
  void Close();

  bool placed_ = false;
  std::string pendingEntry_;
  std::weak_ptr<ParameterizedEventListener> journalListener_;  // it lives as long as the game's events
};
