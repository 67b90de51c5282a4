// The blocks of SectorInfo, for each other.
#pragma once

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"

struct SectorPointer;
struct WeaponDamagePopup;

// Runs from green to red and back, a step with every tick of the fastest timer.
class Pulse {
 public:
  Colour GetColour() const;
  void Step();

 private:
  float position_ = 100;
  bool rising_ = true;
};

// Lasts as long as the program: none of it belongs to a game.
struct SectorPanelsState {
  Pulse bannerPulse, panelPulse;
  bool scanInfoShown = false;
};
inline SectorPanelsState sectorPanels;

// --- SectorInfo.cpp
// Nothing over the controls.
ActionTarget FindPointedTarget(const SectorPointer& pointer);

// --- Banners.cpp
void DrawPreviewHeader(IntPoint pointer);
void DrawTurnBanner();

// --- MiniMap.cpp
void DrawMiniMap(IntPoint pointer);

// --- FieldMarks.cpp
void UpdateDamagePopups();
void SectorWeaponDmgInfo(const WeaponDamagePopup& popup);
void DrawRallyArrow(const OBJ_DEF& ship);
bool IsUnderWay(const OBJ_DEF& ship);  // to a place, with no other business

// --- ClickPreview.cpp
void ShowWhatClickWouldDo(const SectorPointer& pointer);

// --- ObjectPanel.cpp
void SectorPanelInfo(ActionTarget shown, int left, bool targetPanel, IntPoint pointer);

// --- Bars.cpp
void DrawPowerBar(const OBJ_DEF& ship, IntPoint pointer);
void DrawMovesBar(const OBJ_DEF& ship, IntPoint pointer);

// --- ScanPanel.cpp
void ShowObjectScanInfo(ActionTarget scanned, int x);
