// The two upright bars of the acting ship: its power and the moves that it has left.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/designs/DesignPrices.h"
#include "foundation/Numbers.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/PanelTexts.h"
#include "screens/sector/panels/Panels.h"

using namespace sector_panels;

namespace {

struct Bar {
  IntRect rect;
  Colour high, middle, low;
  bool fullWhenEmpty;  // as an alarm
};
constexpr Bar powerBar{{247, 554, 264, 752}, Rgba(0, 255, 0, 128), Rgba(255, 255, 0, 128), Rgba(255, 0, 0, 128), true};
constexpr Bar movesBar{
    {274, 554, 291, 752}, Rgba(192, 192, 192, 128), Rgba(192, 192, 192, 128), Rgba(128, 128, 128, 128), false};

void Draw(const Bar& bar, u32 amount, u32 whole) {
  if (!whole) return;
  const int height = bar.rect.bottom - bar.rect.top, percent = RoundNearestInt(100.0 * amount / whole);
  IntRect rect = bar.rect;
  if (percent > 0 || !bar.fullWhenEmpty) {
    rect.top = rect.bottom - std::min(height, RoundNearestInt(double(height) * amount / whole));
  }
  const bool low = percent <= 33;
  DrawBox(rect,
          low            ? bar.low
          : percent > 67 ? bar.high
                         : bar.middle,
          low ? bar.low : Colour{}, sector_layout::panel_layer::marks);
}

// When a planet acts the camera's focus holds the planet's id, which names no object.
u32 GetFocusedObject() {
  return tactical.cameraFocusKind == TargetKind::Object ? tactical.cameraFocusTarget : tactical.selectedObject;
}

}  // namespace

void DrawPowerBar(const OBJ_DEF& ship, IntPoint pointer) {
  u32 reserved = quorvex_helpers::GetCorePower(tactical.selectedObject);
  if (ship.powerCapacity > reserved) {
    const u32 spare = ship.powerCapacity - reserved;
    if (ship.power > spare) reserved = spare;
    Draw(powerBar, ship.power, ship.powerCapacity - reserved);
  }
  ShowHoverText(*pAsh, sectorView::GetPowerTooltipText(GetFocusedObject(), reserved),
                sector_layout::Contains(powerBar.rect, pointer));
}

void DrawMovesBar(const OBJ_DEF& ship, IntPoint pointer) {
  Draw(movesBar, ship.movementPoints, ship.movementPointsMax);
  ShowHoverText(*pAsh, sectorView::GetMovesTooltipText(GetFocusedObject()),
                sector_layout::Contains(movesBar.rect, pointer));
}
