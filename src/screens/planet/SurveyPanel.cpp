// A planet as the player's race knows it, whoever owns it; and the notice that an outpost stands on it.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "quest/QuestItems.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"
#include "screens/common/PlanetTexts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/planet/EcologyTexts.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScreen.h"

namespace {

constexpr u32 reportColour = 0xffff55, findColour = 0x65ff55, linkColour = 0x3030ff, noticeColour = 0xfff8f0;
constexpr int lineHeight = 20;

std::string GetTitle(const PlanetPainter& painter, const CRace& player) {
  const std::string name = quorvex_helpers::GetPlanetName(painter.planetId) + "  -  ";
  if (painter.owner) {
    return name + painter.owner->governmentName + " " + worldTypes[painter.owner->GetColonyKind(painter.planetId)];
  }
  if (painter.planet.owner >= 0)
    return name + quorvex_helpers::GetRaceName(painter.planet.owner) + " " + worldTypes[ColonyKind{}];
  const PlanetMiscText text = player.CanLivePlanet(painter.planetId)        ? PlanetMiscText::Colonizable
                              : painter.planet.climate != Climate::GasGiant ? PlanetMiscText::RequiresTerraforming
                                                                            : PlanetMiscText::NotColonizable;
  return FormatString("%1%[ %2% ]", name, planetMiscTitles[text]);
}

void DrawEntry(PlanetPainter& painter, int x, int row, const char* label, const std::string& value) {
  const int y = 164 + 30 * row;
  painter.Text(label, painter.textSize, {x, y}, labelColour);
  painter.Text(value, painter.textSize, {x + 4, y + 14}, valueColour);
}

std::string PercentOrNone(i32 percent) {
  return percent != 0 ? ToString(percent) + "%" : std::string(planetMiscTitles[PlanetMiscText::None]);
}

// How far a percentage is from the usual.
std::string DescribeChange(int percent, bool moreIsBetter) {
  if (percent == 100) return planetMiscTitles[PlanetMiscText::Normal];
  if (percent == 0) return planetMiscTitles[PlanetMiscText::None];
  const char* word =
      planetMiscTitles[(percent > 100) == moreIsBetter ? PlanetMiscText::Bonus : PlanetMiscText::Penalty];
  return FormatString("%1%% %2%", ToString(std::abs(percent - 100)), word);
}

void DrawOutlook(PlanetPainter& painter, const CRace& player) {
  const u32 planetId = painter.planetId;
  const int life = MoveByLocale({170, 0}, "planetView_surveyCol2").x;
  const std::string capacity = GetCapacityInTheEnd(player, planetId) > 0
                                   ? DescribeCapacity(player, planetId)
                                   : planetMiscTitles[PlanetMiscText::Uninhabitable];
  const int farming = std::max(MoveByLocale({305, 0}, "planetView_surveyCol3").x,
                               life + MeasureLine(painter.game, capacity, painter.textSize) + 15);
  DrawEntry(painter, life, 0, planetInfoTitles[PlanetInfoText::HabitableArea],
            PercentOrNone(player.GetHabitability(planetId, false)));
  DrawEntry(painter, life, 1, planetInfoTitles[PlanetInfoText::PopulationCapacity], capacity);
  DrawEntry(painter, life, 2, planetInfoTitles[PlanetInfoText::PopulationGrowth],
            DescribeChange(RoundNearestInt(player.GetPopulationGrowthPercent(planetId)), true));
  const bool solid = painter.planet.climate != Climate::GasGiant;
  if (solid)
    DrawEntry(painter, life, 3, govBuildingTitles[BuildingText::CivilianBuildings],
              ToString(GetPlanetMaxBuildings(planetId)));

  const i32 efficiency = player.GetWorkforceLimit(planetId);  // what the climate allows, colony or not
  DrawEntry(painter, farming, 0, planetInfoTitles[PlanetInfoText::Farming], DescribeSoil(player, painter.planet));
  DrawEntry(painter, farming, 1, planetInfoTitles[PlanetInfoText::FarmingEfficiency], PercentOrNone(efficiency));
  DrawEntry(painter, farming, 2, planetInfoTitles[PlanetInfoText::Maintenance],
            DescribeChange(quorvex_helpers::GetMaintenancePercent(planetId), false));
}

// --- Reports

void DrawReport(PlanetPainter& painter, SurveyText heading, SurveyText anchor, const std::string& text, u32 colour) {
  constexpr int longestLine = 70, width = 380;
  const PlacedText& title = planetViewSurveyText[heading];
  const PlacedText& body = planetViewSurveyText[anchor];
  painter.Text(ReadText(title.name), painter.reportSize, {title.x, title.y}, colour);
  const int length = quorvex_helpers::MeasureWrappedText(text, longestLine, width, painter.reportSize, false);
  int y = body.y;
  for (const std::string& line : WrapTextToLines(text, std::size_t(length))) {
    if (!line.empty()) painter.Text(line, painter.reportSize, {body.x, y += lineHeight}, colour);
  }
}

void DrawVideoLink(PlanetPainter& painter) {
  if (!HasHomeworldVideo(painter.planetId)) return;
  constexpr int markWidth = 14;  // of the arrow on the frame
  const PlacedText& link = planetViewSurveyText[SurveyText::VideoLink];
  painter.Text(ReadText(link.name), painter.reportSize, {link.x + markWidth, link.y},
               painter.IsOver(videoReportLinkRect) ? whiteColour : linkColour);
}

void DrawSpecials(PlanetPainter& painter) {
  const std::vector<QuestItem>* items = FindQuestItemList("planetary", ToString(painter.planetId));
  if (!items || items->empty()) return;
  painter.Draw(ArtSheet::win_components, GetCell(ArtCell::SpecialsGround),
               {float(specialsReportRect.left - 40), float(specialsReportRect.top - 20), 0.95f, 1});
  const PlacedText &title = planetViewSurveyText[SurveyText::SpecialsTitle],
                   &body = planetViewSurveyText[SurveyText::SpecialsBody];
  painter.Text(ReadText(title.name), painter.reportSize, {title.x, title.y}, reportColour);
  constexpr std::size_t longestLine = 39;
  int y = body.y;
  for (const QuestItem& item : *items) {
    for (const std::string& line : WrapTextToLines(item.description, longestLine))
      painter.Text(line, painter.reportSize, {body.x, y += lineHeight}, findColour);
  }
}

void DrawFrames(PlanetPainter& painter) {
  const auto frame = [&](IntPoint at, float scale) {
    painter.Draw(ArtSheet::win_components, GetCell(ArtCell::SurveyFrame),
                 {float(at.x - 48), float(at.y - 16), scale, 1});
  };
  frame(surveyPoint, 1);
  frame(planetReportPoint, 0.9f);
  frame(archaeologyReportPoint, 0.9f);
  if (HasHomeworldVideo(painter.planetId))
    painter.Draw(ArtSheet::win_components, GetCell(ArtCell::VideoLinkFrame),
                 {float(videoReportLinkRect.left - 18), float(videoReportLinkRect.top - 8), 1, 1});
}

void DrawDetails(PlanetPainter& painter) {
  const PLANET_DEF& planet = painter.planet;
  DrawEntry(painter, 30, 1, planetInfoTitles[PlanetInfoText::Resources], planetResources[planet.mineralRichness]);
  DrawEntry(painter, 30, 2, planetInfoTitles[PlanetInfoText::Pollution],
            planetview_helpers::DescribePollution(planet.pollution));
  const SurveyText kind = IsLiving(planet.deposit)    ? SurveyText::BiologicalTitle
                          : IsMineral(planet.deposit) ? SurveyText::MineralsTitle
                                                      : SurveyText::PlanetaryTitle;
  DrawReport(painter, kind, SurveyText::ReportBody, listSpecialsSurveyNames[planet.deposit], reportColour);
  DrawReport(painter, SurveyText::ArchaeologicalTitle, SurveyText::ArchaeologicalBody, DescribeSite(planet),
             findColour);
  DrawSpecials(painter);
}

void DrawUnknown(PlanetPainter& painter) {
  const std::string unknown = planetInfoTitles[PlanetInfoText::RequiresSurvey];
  DrawEntry(painter, 30, 1, planetInfoTitles[PlanetInfoText::Resources], unknown);
  DrawEntry(painter, 30, 2, planetInfoTitles[PlanetInfoText::Pollution], unknown);
  DrawReport(painter, SurveyText::PlanetaryTitle, SurveyText::ReportBody, unknown, reportColour);
  DrawReport(painter, SurveyText::ArchaeologicalTitle, SurveyText::ArchaeologicalBody, unknown, findColour);
}

}  // namespace

void DrawSurvey(PlanetPainter& painter) {
  const CRace& player = GetPlayer();
  const PLANET_DEF& planet = painter.planet;
  DrawFrames(painter);
  const bool isNamed =
      painter.game.textEntry.textEntryActive && planetScreen.nameEntryTarget == planetScreen.planetName;
  if (!isNamed) painter.Text(GetTitle(painter, player), painter.subtitleSize, surveyPoint, valueColour);
  if (planet.populationRace >= 0)
    painter.Text(quorvex_helpers::GetRaceName(planet.populationRace) + " " + colonyTypes[planet.planetObjectFlag],
                 painter.textSize, {surveyPoint.x, 140}, valueColour);
  DrawEntry(painter, 30, 0, planetInfoTitles[PlanetInfoText::Class],
            FormatString("%1% %2%", planetSizes[planet.size], planetTypes[planet.climate]));
  DrawOutlook(painter, player);
  DrawVideoLink(painter);
  const bool known = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars) || planet.climate == Climate::GasGiant ||
                     player.CanSeePlanetDetails(painter.planetId);
  known ? DrawDetails(painter) : DrawUnknown(painter);
}

void DrawColonyNotice(PlanetPainter& painter) {
  constexpr int middle = 512;
  constexpr float size = 16, smallSize = 12;
  const std::string text = std::string(planetViewNewColonyText[NewColonyText::OutpostBuiltOn]) + " " +
                           quorvex_helpers::GetPlanetName(painter.planetId);
  painter.CentredText(text, size, middle, 40, noticeColour, true);
  // From green to the colour of plain texts and back, a hundredth each frame.
  const float t = std::abs(float(frameNumber % 200) / 100 - 1);
  const u32 colour = ToControlColour(0.7373f - 0.4863f * t, 0.8824f + 0.1176f * t, 0.898f - 0.6471f * t);
  painter.CentredText(planetViewNewColonyText[NewColonyText::ClickToContinue], smallSize, middle,
                      GetLineHeight(painter.game, size, true) + 45, colour, true);
}
