// What the player reads of his colony: its name, its people and their work, its money and its environment.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/Upkeep.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Reports.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/Habitability.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"
#include "screens/common/CommandPointsTooltip.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TreasuryTooltip.h"
#include "screens/planet/EcologyTexts.h"
#include "screens/planet/EconomyTexts.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScreen.h"

using namespace planetview_helpers;
using quorvex_helpers::FormatNumber;

namespace {

constexpr float headingSize = 10;
constexpr int planetColumn = 30, peopleColumn = 170, workerColumn = 305, moneyColumn = 420, ecologyColumn = 520;
constexpr int firstRow = 164, rowHeight = 30, valueDrop = 14, valueIndent = 4;

std::string GetHeading(const PlanetPainter& painter) {
  const std::string name = quorvex_helpers::GetPlanetName(painter.planetId);
  if (!painter.owner) return name;
  return FormatString("%1%  -  %2% %3%", name, painter.owner->governmentName,
                      worldTypes[painter.owner->GetColonyKind(painter.planetId)]);
}

// The rectangle of a label with its value below.
IntRect GetEntryRect(const PlanetPainter& painter, int x, int row, const char* label, const std::string& value) {
  const int y = firstRow + row * rowHeight;
  const int width = std::max(MeasureLine(painter.game, label, painter.textSize),
                             valueIndent + MeasureLine(painter.game, value, painter.textSize));
  return {x - 5, y - 5, x + width + 5, y + valueDrop + GetLineHeight(painter.game, painter.textSize)};
}

// Gives its rectangle.
IntRect DrawEntry(PlanetPainter& painter, int x, int row, const char* label, const std::string& value,
                  u32 colour = valueColour, int hang = 0) {
  const int y = firstRow + row * rowHeight;
  painter.Text(label, painter.textSize, {x, y}, labelColour);
  painter.Text(value, painter.textSize, {x + valueIndent - hang, y + valueDrop}, colour);
  return GetEntryRect(painter, x, row, label, value);
}

// --- The heading and its buttons

void DrawModifiers(PlanetPainter& painter, int x, int y) {
  const std::string modifiers = GetModifierRegistry().BuildColonyModifierText(painter.planetId);
  if (modifiers.empty()) return;
  painter.Draw(ArtSheet::win_two_components, GetCell(ArtCell::ModifiersIcon), {float(x), float(y), 0.25f});
  painter.Hover({x, y, x + 30, y + 29}, [&] { return modifiers; });
}

void DrawCommandPoints(PlanetPainter& painter) {
  if (!gameState.commandPointsEnabled || !painter.game.commandPointCollector) return;
  constexpr IntRect place{842, 59, 869, 86};
  painter.Draw(ArtSheet::diplomacy, GetCell(ArtCell::CommandPoints), {place.left, place.top, 0.2f});
  painter.Hover(place, [&] { return GetCommandPointsTooltip(painter.planet.owner); });
}

void DrawHeading(PlanetPainter& painter) {
  const std::string heading = GetHeading(painter);
  const bool over = painter.IsWithin(GetColonyNameRect(painter));
  painter.ClickMark(planetTitlePoint, headingSize, over);
  painter.Text(heading, headingSize, planetTitlePoint, over ? whiteColour : valueColour);

  const IntRect button = GetSurveyViewButtonRect(painter);
  painter.Draw(ArtSheet::interface_components, GetCell(ArtCell::SurveyViewButton, painter.GetLook(button)),
               {float(button.left), float(button.top), 0.33f});
  painter.Hover(button, [] { return std::string(planetviewTooltips[PlanetTooltip::SurveyReport]); });
  DrawModifiers(painter, button.left + 33, button.top - 5);
  DrawCommandPoints(painter);
}

// --- Who lives here

std::string GetPeopleLine(const PLANET_DEF& planet) {
  const std::string occupied = planetMiscTitles[PlanetMiscText::UnderOccupation];
  std::string text = quorvex_helpers::GetRaceName(planet.populationRace) + " " + colonyTypes[planet.planetObjectFlag];
  const bool free = !planet.exterminating && !IsSubjugated(planet) && !IsLiberated(planet);
  if (planet.owner != planet.populationRace && free && planet.integration < 100)
    text += occupied + ToString(planet.integration) + planetMiscTitles[PlanetMiscText::Assimilated];
  if (IsSubjugated(planet)) text += occupied + planetMiscTitles[PlanetMiscText::Enslaved];
  if (planet.exterminating) text += occupied + planetMiscTitles[PlanetMiscText::Genocide];
  return text;
}

std::string Percent(u32 value) {
  return ToString(value) + "%";
}

void DrawPlanetColumn(PlanetPainter& painter) {
  const PLANET_DEF& planet = painter.planet;
  DrawEntry(painter, planetColumn, 0, planetInfoTitles[PlanetInfoText::Class],
            FormatString("%1% %2%", planetSizes[planet.size], planetTypes[planet.climate]));
  DrawEntry(painter, planetColumn, 1, planetInfoTitles[PlanetInfoText::Resources],
            planetResources[planet.mineralRichness]);
  constexpr int lineHeight = 16, width = 130;
  IntPoint at{planetColumn + valueIndent, 224};
  const auto write = [&](const std::string& text) {
    painter.Text(FitLine(text, painter.textSize, width), painter.textSize, at, valueColour);
    at.y += lineHeight;
  };
  if (planet.deposit != Deposit::None) {
    const std::string deposit = planetSpecialsName[planet.deposit];
    const IntRect area{25, 210, at.x + MeasureLine(painter.game, deposit, painter.textSize),
                       at.y + GetLineHeight(painter.game, painter.textSize)};
    painter.Hover(area, [&] { return GetSpecialTooltip(painter.planetId); });
    write(deposit);
  }
  if (planet.specialCategory != Site::None) write(planetArtifactsSurveyName[planet.specialCategory]);
}

void DrawPeopleColumns(PlanetPainter& painter) {
  const PLANET_DEF& planet = painter.planet;
  const i32 growth = planet.populationChange;
  // The record counts thousands.
  const std::string population = FormatNumber(1, double(planet.population) * 1000);
  const std::string change = FormatNumber(1, double(growth) * 1000);
  const u32 workforce = planet.population ? planet.workforcePercent : 0;
  const auto share = [&](u32 percent) { return Percent(workforce ? percent : 0); };
  DrawEntry(painter, peopleColumn, 0, planetInfoTitles[PlanetInfoText::Population],
            FormatString(growth < 0 ? "%1% (%2%)" : "%1% (+%2%)", population, change));
  DrawEntry(painter, peopleColumn, 1, planetInfoTitles[PlanetInfoText::Workforce], Percent(workforce));
  DrawEntry(painter, peopleColumn, 2, planetInfoTitles[PlanetInfoText::Morale],
            quorvex_helpers::GetMoraleText(int(planet.morale)));
  DrawEntry(painter, workerColumn, 0, planetInfoTitles[PlanetInfoText::Farmers], share(planet.farmerPercent));
  const std::string workers = FitLine(planetInfoTitles[PlanetInfoText::IndustryWorkers], painter.textSize, 130);
  DrawEntry(painter, workerColumn, 1, workers.c_str(), share(planet.workerPercent));
  DrawEntry(painter, workerColumn, 2, planetInfoTitles[PlanetInfoText::Scientists], share(planet.scientistPercent));
}

// --- Money

void DrawTreasury(PlanetPainter& painter) {
  const CRace& owner = *painter.owner;
  const double available = double(owner.treasury) - owner.GetTotalExpenses();
  const double net =
      double(quorvex_helpers::GetRaceIncome(owner.raceId)) - quorvex_helpers::GetPlayerExpenses(owner.raceId);
  const bool bankrupt = available < lowestTreasury;
  const char* label = planetInfoTitles[PlanetInfoText::Treasury];
  IntRect area = DrawEntry(painter, moneyColumn, 0, label,
                           bankrupt ? std::string(planetMiscTitles[PlanetMiscText::Bankrupt]) : FormatMoney(available));
  if (!bankrupt && available + net < 0) {
    const int x = moneyColumn + MeasureLine(painter.game, label, painter.textSize);
    const int y = firstRow - GetLineHeight(painter.game, painter.textSize) + 2;
    painter.Draw(ArtSheet::win_two_components, GetCell(ArtCell::WarningIcon), {float(x), float(y), 0.2f});
    area.right = std::max(area.right, x + 29);
  }
  painter.Hover(area, GetTreasuryTooltip);
}

void DrawMoneyColumn(PlanetPainter& painter) {
  constexpr int plusHang = 3;  // to the left of the column
  DrawTreasury(painter);
  const i32 net = painter.owner->GetPlanetNetIncome(painter.planetId);
  painter.Hover(
      DrawEntry(painter, moneyColumn, 1, planetInfoTitles[PlanetInfoText::NetIncome],
                (net < 0 ? "" : "+") + FormatMoney(net), net < 0 ? redColour : valueColour, net < 0 ? 0 : plusHang),
      [&] { return GetNetIncomeTooltip(painter.planetId); });
  painter.Hover(DrawEntry(painter, moneyColumn, 2, planetInfoTitles[PlanetInfoText::Maintenance],
                          FormatMoney(GetPlanetUpkeep(painter.planetId))),
                [&] { return GetMaintenanceTooltip(painter.planetId); });
}

// --- The environment

std::string GetEcologySetting(const PLANET_DEF& planet) {
  const std::string setting = lmrButton[planet.environmentPolicy];
  if (planet.environmentPolicy != EcologyPolicy::Terraform) return setting;
  return FormatString("%1% (%2%/%3%)", setting, FormatMoney(TerraformingCost(planet)),
                      ToLowerCopy(GxyTitles[GalaxyTitle::Turn]));
}

void DrawEcologyControl(PlanetPainter& painter) {
  const bool over = painter.Hover(GetEcologyControlRect(painter), GetEcologyTooltip);
  painter.ClickMark({ecologyColumn + valueIndent, firstRow + valueDrop}, painter.subtitleSize, over);
  DrawEntry(painter, ecologyColumn, 0, planetInfoTitles[PlanetInfoText::EcologyControl],
            GetEcologySetting(painter.planet), over ? whiteColour : valueColour);
}

void DrawEcologyColumn(PlanetPainter& painter) {
  const PLANET_DEF& planet = painter.planet;
  DrawEcologyControl(painter);
  painter.Hover(DrawEntry(painter, ecologyColumn, 1, planetInfoTitles[PlanetInfoText::Pollution],
                          DescribePollution(planet.pollution)),
                [&] { return GetPollutionTooltip(painter.planetId); });
  const bool changes = planet.terraformProgress != 0 || planet.environmentPolicy == EcologyPolicy::Terraform;
  const Climate aim = GetPlanetHabitabilityClass(painter.planetId, planet.owner);
  painter.Hover(DrawEntry(painter, ecologyColumn, 2, planetMiscTitles[PlanetMiscText::Terraforming],
                          changes ? FormatString("%1%% -> %2%", ToString(planet.terraformProgress), planetTypes[aim])
                                  : std::string(planetMiscTitles[PlanetMiscText::None])),
                [&] { return GetTerraformTooltip(painter.planetId); });
}

}  // namespace

IntRect GetColonyNameRect(const PlanetPainter& painter) {
  const IntPoint at = planetTitlePoint;
  return {at.x - 5, at.y - 5, at.x - 4 + MeasureLine(painter.game, GetHeading(painter), headingSize), at.y + 20};
}

IntRect GetSurveyViewButtonRect(const PlanetPainter& painter) {
  const int x = planetTitlePoint.x + MeasureLine(painter.game, GetHeading(painter), headingSize) + 10;
  const int y = planetTitlePoint.y - GetLineHeight(painter.game, headingSize) / 2;
  return {x, y, x + 23, y + 21};
}

IntRect GetEcologyControlRect(const PlanetPainter& painter) {
  return GetEntryRect(painter, ecologyColumn, 0, planetInfoTitles[PlanetInfoText::EcologyControl],
                      GetEcologySetting(painter.planet));
}

void DrawColonyPanel(PlanetPainter& painter) {
  const bool isNamed =
      painter.game.textEntry.textEntryActive && planetScreen.nameEntryTarget == planetScreen.planetName;
  if (!isNamed) DrawHeading(painter);
  if (painter.planet.populationRace >= 0)
    painter.Text(GetPeopleLine(painter.planet), painter.textSize, {planetTitlePoint.x, 140}, valueColour);
  DrawPlanetColumn(painter);
  DrawPeopleColumns(painter);
  DrawMoneyColumn(painter);
  DrawEcologyColumn(painter);
}
