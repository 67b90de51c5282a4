// The ships that a colony builds: a row for each type, with the design, the number ordered and the next one's progress.
#include <algorithm>

#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "race/CRace.h"
#include "race/building/ShipQueueSlot.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/planet/BuildingTexts.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"

using namespace planetview_helpers;

namespace {

void DrawCount(PlanetPainter& painter, const ShipQueueSlot& slot, const ShipQueueLayout& layout) {
  const u32 count = slot.GetCount();
  const auto draw = [&](ArtCell cell, const IntRect& rect, bool enabled) {
    const ArtState look = painter.GetLook(rect, enabled);
    painter.Draw(ArtSheet::interface_components, GetCell(cell, look),
                 {float(rect.left), float(rect.top + (look == ArtState::normal ? 3 : 2)), 0.5f});
  };
  draw(ArtCell::QueueMinus, layout.minus, count > 0);
  draw(ArtCell::QueuePlus, layout.plus, count < mostShipsOrdered);
  constexpr int middle = 730;
  painter.CentredText(ToString(count), painter.textSize, middle, layout.nameY, valueColour);
}

void DrawDesign(PlanetPainter& painter, const ShipQueueSlot& slot, const ShipQueueLayout& layout) {
  constexpr int x = 774;
  const bool over = painter.IsOver(layout.row);
  std::string name = ReadText(slot.GetDesign().name);
  if (!over && slot.GetCount() > 0) name += FormatString("  (%1%%)", ToString(slot.GetPercentDone()));
  painter.ClickMark({x, layout.nameY}, painter.textSize, over);
  painter.Text(name, painter.textSize, {x, layout.nameY}, over ? whiteColour : labelColour);
  painter.Hover(layout.row, [&] {
    return GetQueuedDesignText(painter.planet.owner, slot.type, GetQueuedBranch(painter.planet, slot.type));
  });
}

void DrawProgress(PlanetPainter& painter, const ShipQueueSlot& slot, const ShipQueueLayout& layout) {
  if (slot.GetCount() == 0) return;
  const bool rushed = slot.IsRushed();
  const int turns = rushed ? 1 : slot.GetTurnsLeft();
  const float size = painter.textSize + GetLocaleSize("planetView_shipConstruction_turnsLeftFontSize", 0);
  const std::string left = FormatTurnsLeft(turns);
  IntPoint at = MoveByLocale({904, layout.nameY}, "planetView_shipConstruction_turnsLeftPosition");
  at.x = std::min(at.x, layout.rush.left - 3 - MeasureLine(painter.game, left, size));  // clear of the button
  painter.Text(left, size, at, orderHoverColour);
  if (!rushed && turns <= 1) return;
  const i32 price = slot.GetRushPrice();
  const i64 money = GetColonyMoney(painter.planet);
  const ArtState look = rushed ? ArtState::pressed : painter.IsOver(layout.rush) ? ArtState::hovered : ArtState::normal;
  painter.Draw(
      ArtSheet::interface_components, GetCell(ArtCell::RushButton, look),
      {float(layout.rush.left), float(layout.rush.top), 0.5f, 20, rushed || money >= price ? whiteTint : greyTint});
  painter.Hover(layout.rush, [&] { return GetProductionIncreaseText(rushed, money, price); });
}

void DrawPrice(PlanetPainter& painter, const ShipQueueSlot& slot, const ShipQueueLayout& layout) {
  const float size = GetLocaleSize("planetView_shipConstruction_textFontSize", 8);
  const auto write = [&](const std::string& text, int x, const char* key, u32 colour = valueColour) {
    painter.Text(text, size, MoveByLocale({x, layout.figureY}, key), colour);
  };
  const u32 cost = slot.GetDesign().cost;
  const bool isMissing = painter.IsOver(layout.plus) && GetColonyMoney(painter.planet) < cost;
  const int turns = slot.GetTurnsPerShip();
  write(shipBuildingTitles[ShipBuildingText::Cost], 779, "planetView_shipConstructionCostText");
  write(FormatMoney(cost), 809, "planetView_shipConstructionCostValue", isMissing ? redColour : valueColour);
  write(shipBuildingTitles[ShipBuildingText::Turns], 924, "planetView_shipConstructionTurnsText");
  write(turns > 999 ? "\u221e" : ToString(turns), 954, "planetView_shipConstructionTurnsValue");
}

}  // namespace

void DrawShipQueue(PlanetPainter& painter) {
  for (const ShipType type : allShipClasses) {
    const ShipQueueSlot slot(painter.planetId, type);
    if (!slot.IsOpen()) continue;
    const ShipQueueLayout& layout = shipQueueRows[type];
    DrawCount(painter, slot, layout);
    DrawDesign(painter, slot, layout);
    DrawProgress(painter, slot, layout);
    DrawPrice(painter, slot, layout);
  }
}
