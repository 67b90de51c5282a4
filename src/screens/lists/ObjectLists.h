// The object lists panel, which can lie over every screen of the game.
#pragma once

class ObjectListsPanel;
class RenderBatch;

namespace objectListsView {

void TogglePanel(int tab);  // of the main panel
void DrawPanels(RenderBatch& batch, int layer);
void KeepJournalTab();  // each frame: away from the galaxy map only the journal is shown

}  // namespace objectListsView
