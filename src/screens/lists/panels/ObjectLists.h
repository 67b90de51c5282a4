// The three object lists panels, for the screens: the main one, which holds the journal and can lie over every screen
// of the game, the galaxy map's second one, and the sector screen's with the communications list.
#pragma once

#include <string>

class GuiControl;
class ObjectListsPanel;
class RenderBatch;

namespace objectListsView {

enum class Tab { None = -1, Fleet, Communications, Colonies, Journal };
constexpr Tab journalTab = Tab::Journal;
constexpr int listsLayer = 250;  // over the windows of any screen

ObjectListsPanel& GetObjectListsPanel();
ObjectListsPanel& GetGalaxyMapListsPanel();
ObjectListsPanel& GetSectorListsPanel();

// Shows the panel with that list, or hides it when it shows the list already.
void TogglePanel(ObjectListsPanel& panel, Tab tab);

// For the main panel. After both its window has its size, so that a script can move it to an edge.
void TogglePanel(Tab tab);
void SelectJournalEntry(const std::string& name);  // as soon as the journal has such an entry

void DrawPanels(RenderBatch& batch, int layer);  // the main panel
void HidePanels();                               // the main and the second one

}  // namespace objectListsView

// The sector screen's panel.
void OpenCommunicationsTab();
void ShowSectorLists(bool shown);
inline void HideSectorLists() {
  ShowSectorLists(false);
}
void DrawSectorLists(RenderBatch& batch, int layer);
GuiControl* GetSectorListsWindow();

void RegisterObjectLists();
