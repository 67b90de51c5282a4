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

// Nothing over the controls.
ActionTarget FindPointedTarget(const SectorPointer& pointer);

void DrawPreviewHeader(IntPoint pointer);
void DrawTurnBanner();
void DrawMiniMap(IntPoint pointer);

void UpdateDamagePopups();
void SectorWeaponDmgInfo(const WeaponDamagePopup& popup);
void DrawRallyArrow(const OBJ_DEF& ship);
bool IsUnderWay(const OBJ_DEF& ship);  // to a place, with no other business
void ShowWhatClickWouldDo(const SectorPointer& pointer);

void SectorPanelInfo(ActionTarget shown, int left, bool targetPanel, IntPoint pointer);
void DrawPowerBar(const OBJ_DEF& ship, IntPoint pointer);
void DrawMovesBar(const OBJ_DEF& ship, IntPoint pointer);

void ShowObjectScanInfo(ActionTarget scanned, int x);
