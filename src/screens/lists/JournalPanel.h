// The window of the quests' journal: its entries, what has happened in the one under the pointer, and the goals of the
// one that the player has chosen. It makes its rows anew when the journal has changed.
#pragma once

#include <memory>
#include <string>

#include "gui/Callbacks.h"
#include "gui/DataGridView.h"
#include "gui/Window.h"

class RenderBatch;

class JournalPanel {
 public:
  JournalPanel();
  JournalPanel(const JournalPanel&) = delete;
  JournalPanel& operator=(const JournalPanel&) = delete;

  void Toggle();
  void SelectEntry(const std::string& name) { pendingEntry_ = name; }
  void Draw(RenderBatch& batch, int layer);

  Window& GetWindow() { return window_; }
  Window& GetDetailWindow() { return detail_; }

 private:
  // Called by the rows' labels.
  void PointAt(GuiControl& label);
  void Leave(const GuiControl& label);
  void Click(GuiControl& label);
  void TintUnread(GuiControl& label) const;

  void Rebuild();
  std::shared_ptr<DataTable> ListEntries();
  void BuildFrame();
  void Fit();
  void ShowSummary(const std::string& name);
  void ShowGoals(const std::string& name);
  void Choose(const std::string& name);
  void ChoosePendingEntry();
  void ColourRows();

  Window window_, detail_;  // the latter follows the pointer
  std::shared_ptr<Window> goals_;
  DataGridView list_, detailList_, goalList_;
  GenericCallback enter_, leave_, update_;
  GenericClickCallback click_;
  std::string chosenEntry_, pointedEntry_, pendingEntry_;
  std::size_t shownJournal_ = 0;  // what the rows were made from
  bool built_ = false;
};
