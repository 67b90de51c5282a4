// What the sector screen draws over the field, and the windows that lie on it.
#pragma once

#include "screens/sector/SectorSpace.h"

class GuiControl;
class RenderBatch;

void SectorInfo(const SectorPointer& pointer, bool scanKey, bool phaseChanged);
void SectorCombatMsgs(const SectorPointer& pointer);

// Rings about a pixel, before the zoom.
void SectorShowSelector(Vector2 pixel, Vector2 scale, bool useFirstRing);
void SectorShowPlanetHover(Vector2 pixel, Vector2 scale);

void OpenCommunicationsTab();
void HideSectorLists();
void DrawSectorLists(RenderBatch& batch, int layer);
GuiControl* GetSectorListsWindow();
GuiControl* GetCombatMessageBox();
bool IsCombatMessageBoxBusy();
