// The quests' journal, a window that can lie over every screen of the game.
#pragma once

#include <string>

class RenderBatch;

namespace objectListsView {

constexpr int journalTab = 3;
constexpr int listsLayer = 250;  // over the windows of any screen

void TogglePanel(int tab);  // the journal is its only list
// Chosen as if the player had clicked it, as soon as the journal has such an entry.
void SelectJournalEntry(const std::string& name);
void DrawPanels(RenderBatch& batch, int layer);

}  // namespace objectListsView

void RegisterObjectLists();
