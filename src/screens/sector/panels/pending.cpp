// Neutral stand-ins for what this folder still lacks.
#include "screens/sector/panels/SectorInfo.h"

void SectorInfo(const SectorPointer&, bool, bool) {}
void SectorCombatMsgs(const SectorPointer&) {}
void SectorShowSelector(Vector2, Vector2, bool) {}
void SectorShowPlanetHover(Vector2, Vector2) {}
void OpenCommunicationsTab() {}
void HideSectorLists() {}
void DrawSectorLists(RenderBatch&, int) {}
GuiControl* GetSectorListsWindow() {
  return nullptr;
}
GuiControl* GetCombatMessageBox() {
  return nullptr;
}
bool IsCombatMessageBoxBusy() {
  return false;
}
