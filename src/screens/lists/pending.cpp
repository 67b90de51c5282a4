// Neutral stand-ins for what this folder still lacks.
#include "screens/lists/ObjectLists.h"

void objectListsView::TogglePanel(int) {}
void objectListsView::DrawPanels(RenderBatch&, int) {}
void objectListsView::KeepJournalTab() {}
