// The twelve buildings of a colony: what stands, what is under way with its button to finish it at once, or what may
// come next and what that costs.
#include "data/texts/TextTables.h"
#include "fleet/invasion/Troops.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/planet/BuildingTexts.h"
#include "screens/planet/EconomyTexts.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScreen.h"

using namespace planetview_helpers;
using quorvex_helpers::FormatNumber;

namespace {

// How a group writes its orders. A language may change the sizes and move the price and the turns.
struct OrderStyle {
  float titleSize, textSize, smallSize, rushScale;
  const char *costLabel, *cost, *turnsLabel, *turns;
};

OrderStyle GetOrderStyle(const PlanetPainter& painter, const ColonyBuilding& building) {
  if (building.IsCivilian()) {
    return {painter.subtitleSize,
            painter.textSize + GetLocaleSize("planetView_building_textFontSize", 0),
            GetLocaleSize("planetView_buildings_textFontSizeSub", 8),
            0.5f,
            "planetView_buildingsCostText",
            "planetView_buildingsCostValue",
            "planetView_buildingsTurnsText",
            "planetView_buildingsTurnsValue"};
  }
  if (building.IsOrbital()) {
    const float size = painter.textSize + GetLocaleSize("planetView_orbitals_titleFontSize", 0);
    return {size,
            size,
            GetLocaleSize("planetView_orbitals_textFontSize", 8),
            0.75f,
            "planetView_orbitalsCostText",
            "planetView_orbitalsCostValue",
            "planetView_orbitalsTurnsText",
            "planetView_orbitalsTurnsValue"};
  }
  const float size = painter.textSize + GetLocaleSize("planetView_defense_titleFontSize", 0);
  return {size,
          size,
          GetLocaleSize("planetView_defense_textFontSize", 8),
          0.75f,
          "planetView_defenseCostText",
          "planetView_defenseCostValue",
          "planetView_defenseTurnsText",
          "planetView_defenseTurnsValue"};
}

// --- The figures of the civilian buildings

struct Figure {
  const char* label;
  std::string value;
  bool isBad = false;
  bool isFitted = true;
};
using Figures = std::vector<Figure>;

// A count, which is never shortened.
Figure Count(const char* label, std::string value) {
  return {.label = label, .value = std::move(value), .isFitted = false};
}

std::string Signed(i64 amount) {
  return (amount < 0 ? "" : "+") + FormatMoney(double(amount));
}

Figures GetTradeFigures(const ColonyBuilding& building) {
  if (building.GetLevel() == 0 && building.planet.traderTraffic == 0) return {};
  return {Count(tradeBuildingTitles[BuildingText::TraderTraffic], " " + FormatNumber(1, building.planet.traderTraffic)),
          {tradeBuildingTitles[BuildingText::TraderIncome], Signed(building.owner.GetTraderIncome(building.planetId))}};
}

Figures GetFarmingFigures(const ColonyBuilding& building) {
  const i32 produced = building.owner.GetFoodProduced(building.planetId);
  const u32 consumed = building.owner.GetFoodConsumption(building.planetId);
  const i32 trade = building.owner.GetFoodTrade(building.planetId);
  if (building.GetLevel() == 0 && produced == 0 && consumed == 0 && trade == 0) return {};
  return {{agricultureBuildingTitles[BuildingText::FoodProduced], FormatNumber(6, produced)},
          {agricultureBuildingTitles[BuildingText::FoodConsumed], FormatNumber(6, consumed)},
          {agricultureBuildingTitles[BuildingText::FoodTrade], Signed(trade), trade < 0}};
}

Figures GetResearchFigures(const ColonyBuilding& building) {
  const i32 points = building.owner.GetTotalResearch(building.planetId);
  if (building.GetLevel() == 0 && points == 0) return {};
  return {Count(researchBuildingTitles[BuildingText::Projects], FormatNumber(0, points))};
}

Figures GetIndustryFigures(const ColonyBuilding& building) {
  const i32 capacity = TruncateToInt(building.owner.GetWorkerProductionRatio(building.planetId).ratio);
  const i32 goods = TruncateToInt(building.owner.GetGoodsProduced(building.planetId).goods);
  if (building.GetLevel() == 0 && capacity == 0 && goods == 0) return {};
  const i32 trade = TruncateToInt(building.owner.GetGoodsTrade(building.planetId).income);
  return {Count(industryBuildingTitles[BuildingText::IndustrialCapacity], FormatNumber(1, capacity)),
          {industryBuildingTitles[BuildingText::GoodsProduced], FormatNumber(6, goods)},
          {industryBuildingTitles[BuildingText::GoodsTrade], Signed(trade)}};
}

Figures GetGovernmentFigures(const ColonyBuilding& building) {
  if (building.planet.facilityLevel[Facility::Settlement] < colonyLevel) return {};
  const i32 tax = TruncateToInt(building.owner.GetTaxIncome(building.planetId).total);
  const i32 most = GetPlanetMaxBuildings(building.planetId);
  const i32 used = most - quorvex_helpers::GetFreeBuildingSlots(building.planetId);
  return {{govBuildingTitles[BuildingText::TaxIncome], FormatMoney(tax)},
          Count(govBuildingTitles[BuildingText::CivilianBuildings],
                most > 0 ? ToString(used) + "/" + ToString(most) : ToString(most))};
}

Figures GetEntertainmentFigures(const ColonyBuilding& building) {
  if (building.GetLevel() == 0 && building.planet.tourismTraffic == 0) return {};
  return {Count(entertainmentBuildingTitles[BuildingText::TourismTraffic],
                " " + FormatNumber(1, building.planet.tourismTraffic)),
          {entertainmentBuildingTitles[BuildingText::TourismIncome],
           Signed(building.owner.GetTourismIncome(building.planetId))}};
}

void DrawFigures(PlanetPainter& painter, const ColonyBuilding& building, const BuildingColumnLayout& layout,
                 float size) {
  struct Column {
    Figures (*getFigures)(const ColonyBuilding&);
    const char* localeKey;
  };
  constexpr ByFacility<Column> columns = {{{GetTradeFigures, "planetView_tradeCol2"},
                                           {GetFarmingFigures, "planetView_farmingCol2"},
                                           {GetResearchFigures, "planetView_researchCol2"},
                                           {GetIndustryFigures, "planetView_IndustryCol2"},
                                           {GetGovernmentFigures, "planetView_governmentCol2"},
                                           {GetEntertainmentFigures, "planetView_entertainmentCol2"}}};
  constexpr int lineHeight = 15, figureWidth = 75;
  const Column& column = columns[FacilityOf(building.kind)];
  IntPoint at = layout.firstFigure;
  for (const Figure& figure : column.getFigures(building)) {
    painter.Text(figure.label, size, at, valueColour);
    const int x = MoveByLocale({at.x + layout.figureColumn, at.y}, column.localeKey).x;
    const std::string value = figure.isFitted ? FitLine(figure.value, size, figureWidth) : figure.value;
    painter.Text(value, size, {x, at.y}, figure.isBad ? redColour : valueColour);
    at.y += lineHeight;
  }
}

void DrawSoldiers(PlanetPainter& painter, const ColonyBuilding& building, const BuildingColumnLayout& layout,
                  float size) {
  if (planetScreen.planetViewRightButtonDown && painter.IsOver(layout.slot)) return;
  const u32 soldiers = quorvex_helpers::SumAlliedTroops(building.planetId, building.planet.owner);
  painter.Text(defenseBuildingTitles[DefenceBuildingText::Soldiers], size, layout.firstFigure, valueColour);
  painter.Text(FormatNumber(0, soldiers), size, {layout.firstFigure.x + 5, layout.firstFigure.y + 15}, valueColour);
}

// --- The order

class OrderPanel {
 public:
  OrderPanel(PlanetPainter& painter, const ColonyBuilding& building)
      : painter_(painter),
        building_(building),
        layout_(GetBuildingLayout(building.kind)),
        style_(GetOrderStyle(painter, building)),
        money_(GetColonyMoney(building.planet)) {}

  void Draw() {
    DrawTitle();
    if (building_.IsDormant()) return;
    const bool damaged = building_.IsDamaged();
    if (building_.IsBusy()) {
      DrawWork();
    } else if (damaged || building_.HasNextLevel()) {
      DrawBuildOffer();
      if (!damaged)
        painter_.Hover(layout_.lower, [&] { return GetUpgradePreviewText(building_.planetId, building_.kind); });
    }
  }

 private:
  void DrawTitle() {
    const int level = building_.GetLevel();
    if (level > 0 || building_.IsCivilian())
      painter_.Text(ReadText(building_.GetRecord().name), style_.titleSize, layout_.title, labelColour);
    if (building_.IsCivilian()) DrawFigures(painter_, building_, layout_, style_.textSize);
    if (building_.kind == Building::Barracks && level > 0) DrawSoldiers(painter_, building_, layout_, style_.titleSize);
    if (level > 0 || building_.IsBusy()) {
      const bool over = painter_.IsOver(layout_.cross);
      painter_.Text("x", painter_.subtitleSize, layout_.crossPoint, over ? orderColour : labelColour, over);
    }
    const bool isKnown = level > 0 || building_.IsBusy() || building_.IsAllowed();
    if (isKnown && (building_.IsCivilian() || !building_.IsBusy()))
      painter_.Hover(layout_.description, [&] { return Describe(); });
  }

  // The right button shows what the government's income is made of, and clears the view of two others.
  std::string Describe() const {
    if (planetScreen.planetViewRightButtonDown) {
      if (building_.kind == Building::Settlement) return GetTaxTooltip(building_.planetId);
      if (building_.kind == Building::Research || building_.kind == Building::Industry) return {};
    }
    return GetBuildingTooltipText(building_.planetId, building_.kind);
  }

  void DrawWork() {
    const bool damaged = building_.IsDamaged();
    const int turns = building_.IsRushed() ? 1 : building_.GetTurnsLeft();
    painter_.Text(FormatTurnsLeft(turns), style_.textSize, layout_.status, damaged ? orderColour : orderHoverColour);
    DrawName(damaged ? 0 : 1);
    if (turns <= 1 && !building_.IsRushed()) return;
    const i32 price = building_.GetRushPrice();
    const bool affordable = building_.IsRushed() || money_ >= price, over = painter_.IsOver(layout_.rush);
    const ArtState look = building_.IsRushed() ? ArtState::pressed : over ? ArtState::hovered : ArtState::normal;
    painter_.Draw(ArtSheet::interface_components, GetCell(ArtCell::RushButton, look),
                  {float(layout_.rushPoint.x), float(layout_.rushPoint.y), style_.rushScale, 20,
                   affordable ? whiteTint : greyTint});
    painter_.Hover(layout_.rush, [&] { return GetProductionIncreaseText(building_.IsRushed(), money_, price); });
  }

  void DrawName(int levelOffset) {
    constexpr int narrow = 60;
    std::string name = ReadText(building_.GetRecord(levelOffset).name);
    if (!building_.IsCivilian()) name = FitLine(name, style_.titleSize, narrow);
    if (building_.kind == Building::Trade && levelOffset > 0) name += ' ';
    painter_.Text(FormatString("%1% (%2%%)", name, ToString(building_.GetPercentDone())), style_.textSize, layout_.name,
                  labelColour);
  }

  void DrawBuildOffer() {
    const bool damaged = building_.IsDamaged();
    const i32 price = building_.GetPrice();
    const bool affordable = money_ >= price, over = painter_.IsOver(layout_.slot);
    const bool highlighted = affordable && over;
    const float size = GetLocaleSize("planetView_subTitle2Size", building_.IsCivilian() ? 9 : style_.titleSize);
    const char* order = planetMiscTitles[damaged                    ? PlanetMiscText::Repair
                                         : building_.GetLevel() > 0 ? PlanetMiscText::Upgrade
                                                                    : PlanetMiscText::Build];
    constexpr u32 unavailable = 0x404040;
    const u32 colour = !damaged && !building_.HasRoom() ? unavailable : highlighted ? orderHoverColour : orderColour;
    painter_.Text(order, size, {layout_.status.x + 10, layout_.status.y}, colour);
    painter_.ClickMark({layout_.status.x + 10, layout_.status.y}, size + 1, highlighted);
    if (damaged) {
      DrawName(0);
    } else {
      painter_.Text(ReadText(building_.GetRecord(1).name), size, layout_.name, labelColour);
    }
    DrawPrice(FormatMoney(price), over && !affordable);
  }

  void DrawPrice(const std::string& price, bool isMissing) {
    const auto titles = [&](BuildingText text) { return GetBuildingLabel(building_.kind, text); };
    const auto write = [&](const std::string& text, IntPoint at, const char* key, u32 colour = valueColour) {
      painter_.Text(text, style_.smallSize, MoveByLocale(at, key), colour);
    };
    const IntPoint cost = layout_.cost, turns = layout_.turns;
    const int count = building_.GetTurnsLeft();
    write(titles(BuildingText::Cost), cost, style_.costLabel);
    write(price, {cost.x + layout_.costColumn, cost.y}, style_.cost, isMissing ? redColour : valueColour);
    write(titles(BuildingText::Turns), turns, style_.turnsLabel);
    write(count > 999 ? "\u221e" : ToString(count), {turns.x + layout_.turnsColumn, turns.y}, style_.turns);
  }

  PlanetPainter& painter_;
  const ColonyBuilding& building_;
  const BuildingColumnLayout layout_;
  const OrderStyle style_;
  const i64 money_;
};

}  // namespace

void DrawBuildings(PlanetPainter& painter) {
  for (const Building kind : allBuildings) {
    const ColonyBuilding building(painter.planetId, kind);
    OrderPanel(painter, building).Draw();
  }
}
